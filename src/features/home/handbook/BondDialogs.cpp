/*
 * Fills two dialogs that list bonds between generals. One shows a single general's description
 * with his own bonds under it, the other shows the whole bond table. Both hand their bonds to
 * StackBonds, which places rows of unequal height, and then have the scroll view measure itself
 * again.
 */
#include "features/home/handbook/BondDialogs.h"

#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/home/LogicHandbook.h"
#include "features/home/model/HandbookModel.h"

namespace game {
namespace {

constexpr float kBetweenBonds = 10;

/// Each row hangs below the one before, as far down as its words reach.
void StackBonds(Copies<ComboSkillItem>& rows, const std::vector<ComboPassiveInfo>& bonds,
                const std::vector<const GeneralInfo*>& collected) {
  constexpr float kBelowHeads = -116;
  // Offsets run downwards as negative numbers. A row whose bottom is at -90 still counts as -116,
  // so the next starts at -126. If that one reaches -150, the third starts at -126 - 160 = -286.
  float top = 0;
  rows.Show(bonds, [&](ComboSkillItem& row, const ComboPassiveInfo& bond) {
    Object& object = row.GetObject();
    object.SetName(std::to_string(row.index));
    object.SetPosition({0, top, 0});
    // The skill part is hidden both for id 0 and for an id that the skill table doesn't know.
    object.Find("comboSkill")
        ->SetActive(bond.skill_id != 0 && SkillInfoList::GetSkillInfoById(bond.skill_id));
    // Fills the row before its bottom is read below, since the height depends on the words.
    row.SetComboSkill(collected, bond);
    top += std::min(row.GetBottomY(), kBelowHeads) - kBetweenBonds;
  });
}

}  // namespace

void PanelGeneralAbout::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  On(GetModel<HandbookModel>().updateList, [this] { Fill(); });
}

void PanelGeneralAbout::OnSetArgs(const Args&) {
  Fill();
  GetLogic<LogicHandbook>().Refresh();
}

// Runs for new arguments and again at each list update, so it reads the general from the stored
// arguments. Bond ids without a table row are skipped.
void PanelGeneralAbout::Fill() {
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(args().Int(0));
  if (!general) return Close();
  labelDes->SetText(general->desc);
  std::vector<ComboPassiveInfo> bonds;
  for (const int id : general->all_general_friend) {
    if (auto bond = ComboPassiveInfoList::GetComboPassiveInfoById(id)) bonds.push_back(*bond);
  }
  // The lower edge of the description: with the label at -20 and 200 high this gives -220, and the
  // bonds begin at -230.
  const float belowText = labelDes->GetObject().Position().y - float(labelDes->Height());
  comboGO->SetPosition({0, belowText - kBetweenBonds, 0});
  StackBonds(comboSkillItems, bonds, GetModel<HandbookModel>().CollectedGenerals());
  view->Remeasure();
}

void PanelComboSkills::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelComboSkills::OnSetArgs(const Args& args) {
  StackBonds(table, ComboPassiveInfoList::GetComboPassiveList(),
             args.Value<std::vector<const GeneralInfo*>>(0));
  view->Remeasure();
}

}  // namespace game
