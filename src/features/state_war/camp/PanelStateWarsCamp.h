#pragma once
#include "features/state_war/WarWidgets.h"

namespace game {

/// How the player's country stands in this season, and his reward of the day. Once the season is
/// over, closing it leaves the war.
class PanelStateWarsCamp final : public WarPanel {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelStateWarsCamp,
                                   .skin = "Game/StateWars/PanelStateWarsCamp",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};

  /// Called after it has closed, unless the season is over.
  std::function<void()> closeBack;

  void Close() override;

 private:
  void OnInitDone() override;
  void OnShowDone() override { war.Send(WarMsg::Reqgetcountryinfo); }
  void ShowCountry(const PBCountry::Resgetcountryinfo_Pb& camp);
  void ShowDay(const PBCountry::Resgetcountryinfo_Pb& camp);
  void MarkRankReward(bool waits);

  bool rankRewardWaits = false;
  Part<Sprite> countryIcon{this, "Country/Icon"};
  Part<Sprite> tents{this, "Country/Camp"};
  Part<Label> countryName{this, "Country/Name"};
  Part<Label> season{this, "Country/Season"};
  Part<Label> cities{this, "Country/Cities/Value"};
  Part<Label> countryMedals{this, "Country/CountryMedals/Value"};
  Part<Label> ownMedals{this, "Country/OwnMedals/Value"};
  Part<Object> over{this, "Country/Over"};
  Parts<Label> captions{this, "Day/Line{0}/Name", 1, 4};  // three deeds, and their sum
  Parts<Label> deeds{this, "Day/Line{0}/Value", 1, 3};
  Parts<Label> bonuses{this, "Day/Line{0}/Add", 1, 4};
  Part<Sprite> rewardIcon{this, "Day/Reward/icon"};
  Part<Label> baseLine{this, "Day/Base"};
  Part<Label> bonusLine{this, "Day/Bonus"};
  Part<Label> totalLine{this, "Day/Total"};
  Part<Object> btnGetReward{this, "BtnGetReward"};
  Part<Object> rankRewardDot{this, "BtnOpenReward/Dot"};
  GuideButton guideRank{this, BtnId::PanelStateWars_Camp_BtnOpenRank, "BtnOpenRank"};
  GuideButton guideReward{this, BtnId::PanelStateWars_Camp_BtnOpenReward, "BtnOpenReward"};
  GuideButton guideClaim{this, BtnId::PanelStateWars_Camp_BtnGetReward, "BtnGetReward"};
  GuideButton guideClose{this, BtnId::PanelStateWars_Camp_BtnClose, "BtnClose"};
};

}  // namespace game
