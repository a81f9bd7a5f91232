#pragma once
#include "features/campaign_map/points/PointDialogs.h"

namespace game {

/// A supply heals all who stand a little; a revival heals the one who is chosen wholly. Arguments:
/// the `BattleMembers`, the `PointKind`, the hint of a supply.
class PanelBattlePointRelive final : public PanelBase {
 public:
  static constexpr DialogSpec spec = PointDialogSpec(
      PanelName::PanelBattlePointRelive, "Game/Battle/BattleMain/PanelBattlePointRelive", false);
  /// Called with the chosen record, and whether he had fallen, once his bar is full.
  std::function<void(int, bool)> reliveCallBack;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowMembers();
  void Supply(const std::string& hint);
  void PointDieBack();

  BattleMembers battleMemberList;
  int selected = -1;  // -1 in a supply, and once the revival has begun

  Part<Label> lblTitle{this, "Title/Label"}, lblTip{this, "tips"};
  Part<Object> btnTrue{this, "BtnTrue"}, closeHint{this, "CloseHint"};
  Copies<MemberCell> grid{this, "grid"};
};

}  // namespace game
