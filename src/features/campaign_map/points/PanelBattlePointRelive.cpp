/*
 * Runs one dialog in two modes, told apart by `selected`. A supply has no choice: it fills the
 * bars of the wounded and then permits closing. A revival keeps one row chosen until the button or
 * the auto mode confirms it, fills that bar and only then calls back. `OnSetArgs` settles the list
 * first, because the grid, `Supply` and `PointDieBack` all use places in it.
 */
#include "features/campaign_map/points/PanelBattlePointRelive.h"

#include "cards/model/CardLibraryModel.h"
#include "features/campaign_map/run/LogicBattleRobot.h"
#include "features/shared/growth/ProcessBarTween.h"

namespace game {
namespace {

constexpr TextId kSupplyTitle{3144}, kReviveTitle{3145}, kChooseWhomToRevive{3146}, kSupplied{3147};

ProcessBarTween& FillerOf(MemberCell& cell) {
  return cell.life->GetObject().GetOrAttach<ProcessBarTween>();
}

}  // namespace

void PanelBattlePointRelive::OnInitDone() {
  OnButton("BtnTrue", [this] {
    if (!LogicBattleRobot::GetInstance().IsRobotOpen()) PointDieBack();
  });
}

void PanelBattlePointRelive::OnSetArgs(const Args& args) {
  battleMemberList = args.Value<BattleMembers>(0);
  // `MemberCell::Show` hides the row of a card that is no longer owned, and such a row must not
  // become the preselected place 0.
  std::erase_if(battleMemberList, [](const BattleMemberData& member) {
    return !GetModel<CardLibraryModel>().GetCard(member.cardrecordId);
  });
  // The lowest life comes first, so the default choice is the worst off: 0.6, 0, 0.3 become 0,
  // 0.3, 0.6.
  std::ranges::stable_sort(battleMemberList, {}, &BattleMemberData::red);
  const bool isSupply = PointKind(args.Int(1)) == PointKind::Supply;
  selected = isSupply || battleMemberList.empty() ? -1 : 0;
  ShowMembers();
  btnTrue->SetActive(!isSupply);
  if (isSupply) return Supply(args.Text(2));

  lblTitle->SetText(Text(kReviveTitle));
  lblTip->SetText(Text(kChooseWhomToRevive));
  settings.isCloseWhenClick = battleMemberList.empty();
  LogicBattleRobot::AfterPause(*this, [this] { PointDieBack(); });
}

void PanelBattlePointRelive::ShowMembers() {
  grid.Show(battleMemberList, [this](MemberCell& cell, const BattleMemberData& member) {
    cell.GetObject().SetName(std::to_string(cell.index));
    cell.Show(member, cell.index == selected);
    cell.OnTap(cell.card, [this, place = cell.index] {
      if (selected < 0) return;
      selected = place;
      ShowMembers();
    });
  });
}

void PanelBattlePointRelive::Supply(const std::string& hint) {
  constexpr float kRestored = 0.2f;
  lblTitle->SetText(Text(kSupplyTitle));
  lblTip->SetText(hint);
  bool isAnyWounded = false;
  for (int place = 0; place < grid.Count(); ++place) {
    const float red = battleMemberList[size_t(place)].red;
    // The fallen and the unhurt get nothing: of the lives 0, 0.5 and 1 only the middle one is
    // filled.
    if (red <= 0 || red >= 1) continue;
    isAnyWounded = true;
    FillerOf(grid[place]).PlayAdd(kRestored, kRestored);
  }
  const auto allowClosing = [this] {
    settings.isCloseWhenClick = true;
    closeHint->SetActive(true);
  };
  After(isAnyWounded ? 1.5 : 0.5, [this, allowClosing] {
    Done(kSupplied);
    if (!LogicBattleRobot::GetInstance().IsRobotOpen()) return allowClosing();
    After(LogicBattleRobot::Pause(), [this] {
      LogicBattleRobot::GetInstance().RobotCallBack();
      Close();
    });
  });
}

void PanelBattlePointRelive::PointDieBack() {
  if (selected < 0) return;
  // Clearing the choice makes a second confirmation return above and makes later taps do nothing.
  const int place = std::exchange(selected, -1);
  const BattleMemberData member = battleMemberList[size_t(place)];
  SetLook(btnTrue, "btn_1", ButtonLook::Disabled);
  ShowMembers();
  // This must follow `ShowMembers`, which would show the mark of a fallen member again.
  grid[place].dead->SetActive(false);
  ProcessBarTween& filler = FillerOf(grid[place]);
  filler.PlayBack = [this, member] {
    if (reliveCallBack) reliveCallBack(member.cardrecordId, member.IsFallen());
    Close();
  };
  filler.Play(1);
}

}  // namespace game
