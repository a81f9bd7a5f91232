#pragma once
#include "engine/input/Input.h"
#include "features/campaign_map/points/PointDialogs.h"

namespace game {

/// Chooses the line-up of the next fight among the run's living generals. Argument 0: the records
/// of the present line-up.
class PanelBattleWarCardSelect final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBattleWarCardSelect,
                                   .skin = "Game/Battle/BattleMain/PanelBattleWarCardSelect",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};
  std::function<void(const std::vector<int>&)> battleInWarSelectBack;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowCards();
  void Choose(int member);
  void GiveBack(int member);
  void FlyCardToTarget(int member, Vector3 from, Vector3 to, std::function<void()> landed = {});
  void Answer();

  BattleMembers memberList;
  std::vector<int> hadSelectList;  // places in `memberList`, in the order of choosing
  std::optional<InputBlock> inFlight;

  Copies<MemberCell> cardgrid{this, "Cardgrid"}, selectgrid{this, "HadSelectPool"};
  Part<Object> target{this, "target"}, flying{this, "Fly/Item"};
};

}  // namespace game
