/*
 * Lays out the bonds it is given in one column, those that hold first. The work is done in
 * OnSetArgs: it takes its own copy of the list, sorts it into two groups, and fills the rows one
 * after the other, each placed by the bottom of the row before.
 */
#include "battle/screens/formation/PanelGeneralFriendInFormation.h"

#include "app/log/Debugger.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/home/model/HandbookModel.h"

namespace game {
namespace {

constexpr int kBondHelp = 3;

// A bond that needs no generals holds too, as all_of is true for an empty list.
bool PassiveEnable(const ComboPassiveInfo& bond) {
  return std::ranges::all_of(
      bond.need_general, [](int general) { return GetModel<HandbookModel>().Contains(general); });
}

// Without a battle there is no player to ask, and the answer is false.
bool HasComboSkill(const ComboPassiveInfo& bond) {
  const Ref<Player> battle = LogicPlayer::player();
  return battle && std::ranges::count(battle->playerData.attackComboSkills, bond.skill_id,
                                      &SkillInfo::id) > 0;
}

}  // namespace

void PanelGeneralFriendInFormation::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnHelp", [] {
    PanelMgr::GetInstance().ShowPanelInLayer(PanelName::PanelHelp, LayerType::PanelUpperPlayer,
                                             Args(kBondHelp));
  });
}

void PanelGeneralFriendInFormation::OnSetArgs(const Args& args) {
  constexpr float kGap = 10;
  auto bonds = args.Value<std::vector<ComboPassiveInfo>>(0);
  if (bonds.empty()) Debugger::LogError("PanelGeneralFriendInFormation 参数错误!");
  // The stable form keeps the given order within both groups.
  std::ranges::stable_partition(bonds, PassiveEnable);
  float top = 0;
  generalFriendItems.Show(bonds, [&](GeneralFriendItem& item, const ComboPassiveInfo& bond) {
    item.SetGeneralFriend(bond, HasComboSkill(bond));
    item.GetObject().SetName(Format("Bond{0}", item.index));
    item.GetObject().SetPosition({0, top, 0});
    // The bottom is added to top, so it counts from the row's own origin: a bottom of -90 takes
    // top from 0 to -100.
    top += item.GetBottomY() - kGap;
  });
  view->ResetPosition();
}

}  // namespace game
