/*
 * Fills the rows that present a bond: the heads of the generals it needs and the words for its
 * skill and its passive effect. Both kinds of row share ShowGenerals and hand it their own test of
 * which generals are there. GeneralFriendItem dims what does not hold and stacks its two labels,
 * so GetBottomY gives the right value after SetGeneralFriend has run. ComboSkillItem joins the
 * words in one label.
 */
#include "battle/screens/formation/BondRows.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/home/model/HandbookModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

// A skill id of 0 means a bond without a skill. The callers treat null, also from a missing row,
// as no skill.
const SkillInfo* SkillOfBond(const ComboPassiveInfo& bond) {
  return bond.skill_id != 0 ? SkillInfoList::GetSkillInfoById(bond.skill_id) : nullptr;
}

void ShowBondText(Label& label, const std::string& text, bool holds) {
  constexpr float kDimmed = 0.6f;
  label.SetText(holds ? text : DimmedText(text));
  label.GetObject().SetAlpha(holds ? 1 : kDimmed);
}

}  // namespace

// Keeps the title with its colour up to the first "[-]" and strips the listed marks from the rest:
// "[ffff00]Oath[-] adds [00ff00]5[-]" becomes "[ffff00]Oath[-] adds 5". Without an end mark there
// is no title, and the whole text is stripped. Colours not listed stay.
std::string DimmedText(const std::string& text) {
  constexpr std::string_view kEnd = "[-]";
  const size_t titleEnd = text.find(kEnd);
  const size_t kept = titleEnd == std::string::npos ? 0 : titleEnd + kEnd.size();
  std::string rest = text.substr(kept);
  for (std::string_view mark : {"[-]", "[ffff00]", "[00ff00]", "[ffc90e]", "[ffff80]"}) {
    for (size_t at; (at = rest.find(mark)) != std::string::npos;) rest.erase(at, mark.size());
  }
  return text.substr(0, kept) + rest;
}

bool BondRow::ShowGenerals(const ComboPassiveInfo& bond, const std::function<bool(int)>& has) {
  lableName->SetText(bond.name);
  spriteHeads.Show(bond.need_general, [&](Head& head, int id) {
    const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(id);
    head.GetObject().SetName(Format("Head_{0}", head.index));
    head.spriteHead->SetAtlas(has(id)
                                  ? ResourceMgr::GetUIAtlas(ResourceType::IconGHead)
                                  : LogicCommon::GetUIAtlas(LogicCommon::AtlasType::IconGHeadGray));
    // A general without a row gets an empty sprite name, but his head keeps its place.
    head.spriteHead->SetSpriteName(general ? std::to_string(general->pic) : "");
    LogicItem::CreateCardTipByGeneralId(id, *head.spriteHead);
  });
  // A bond that needs nobody counts as complete.
  return std::ranges::all_of(bond.need_general, has);
}

void GeneralFriendItem::SetGeneralFriend(const ComboPassiveInfo& bond, bool hasSkill) {
  constexpr float kGap = 10;
  const bool isCollected =
      ShowGenerals(bond, [](int general) { return GetModel<HandbookModel>().Contains(general); });
  const SkillInfo* skill = SkillOfBond(bond);
  labelSkill->GetObject().SetActive(skill != nullptr);
  if (skill) ShowBondText(*labelSkill, skill->desc, hasSkill);
  ShowBondText(*labelPassive, bond.desc, isCollected);
  Vector3 place = labelSkill->GetObject().Position();
  // The label's height depends on its text, so this follows ShowBondText. With the skill at y -20
  // and 40 high, the passive text goes to -70; without a skill it takes the skill's place.
  if (skill) place.y -= float(labelSkill->Height()) + kGap;
  labelPassive->GetObject().SetPosition(place);
}

float GeneralFriendItem::GetBottomY() {
  constexpr float kMargin = 12, kBelowHeads = -112;
  const float belowWords = labelPassive->GetObject().Position().y - float(labelPassive->Height());
  // Downwards is negative, so the minimum is the lower edge. Words ending at -90 lie above the
  // heads' edge and give -124; words ending at -150 give -162.
  return std::min(belowWords, kBelowHeads) - kMargin;
}

void ComboSkillItem::SetComboSkill(const std::vector<const GeneralInfo*>& handbookGens,
                                   const ComboPassiveInfo& bond) {
  ShowGenerals(bond, [&](int general) {
    return std::ranges::count(handbookGens, general, &GeneralInfo::id) > 0;
  });
  const SkillInfo* skill = SkillOfBond(bond);
  labelDes->SetText(skill ? skill->desc + "\n" + bond.desc : bond.desc);
}

}  // namespace game
