#pragma once
#include <memory>
#include <string>

#include "engine/base/WhileAlive.h"
#include "features/state_war/WarFight.h"
#include "features/state_war/map/CountryLottery.h"
#include "features/state_war/map/PointCounters.h"
#include "features/state_war/map/WarMapView.h"

namespace game {

/// The map of the state war, from which the player marches, attacks and opens the war's windows.
/// Argument 0 is 1 if he has no country yet.
class SceneStateWar final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneStateWar,
                                  .skin = "Game/StateWars/SceneStateWars",
                                  .music = "scene_battle",
                                  .recorder = false};

  /// Returns null while another scene is shown.
  static Ref<SceneStateWar> Current();

  /// Begins the battle against one of a city's defenders.
  void EntryFight(int city, const std::string& uid);
  /// Asks how the battle for JingZhou stands.
  void ReqJZInfo();

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;

  void WireMenu();
  void Begin(bool isShowRandom);
  void ReqUserMain();
  void TakeUser(const PBCountry::Resgetusermain_Pb& user);
  void setMain(const PBCountry::Resgetusermain_Pb& user);
  void ShowHead();
  void ShowMorale(int hp);
  void ChatUpdate();
  void ReqPanelDataBack();
  void TakeJingZhou(std::shared_ptr<const PBCountry::Resgetbattlerank_Pb> contest);
  void ClickJingZhou();

  // SceneStateWarCities.cpp
  void WireCities();
  void TakeCities(const PBCountry::Resgetcitylist_Pb& list);
  void UpdateCityHP(const TextParts& line);
  void HelpCity(int city);
  void OKMove(const WarMap::Route& route);
  void ServerMoveEnd(int city);
  void ClickCity(int city);
  void LookCity(int city);
  void LookBorderTown(std::shared_ptr<const PBCountry::Resgetcityuser_Pb> defenders, int city);
  void EmptyAtkCity(int city);
  void EndwarResultHandler(const PBCountry::Resendwar_Pb* result);

  WarLink war{this};
  WarMap map{All<CityInfo>()};
  bool isFirstGetMain = false;  // his data has been shown
  bool isFirstPostion = false;  // the map has been centred on him
  bool showDlalog = true;       // a move asks first
  int attackedCity = 0;
  bool isEmpty = false;  // it had no defender
  std::shared_ptr<const PBCountry::Resgetbattlerank_Pb> currentRank;
  WarFight fight{this};

  WarMapView view{this, map};
  CountryLottery lottery{this};
  PointCounters points{this};
  Part<Object> head{this, "Head/CommonHead"};
  Part<Sprite> headIcon{this, "Head/CommonHead/icon_01_head"};
  Part<Sprite> headFrame{this, "Head/CommonHead/bg_01_Item"};
  Part<Sprite> markerIcon{this, "Map/stateWarMap/You/icon"};
  Part<Sprite> seal{this, "Head/Seal"};
  Part<Label> post{this, "Head/labelName"};
  Part<Label> medals{this, "Head/power_value"};
  Part<ProgressBar> morale{this, "Head/click_morale"};
  Part<Label> moraleWords{this, "Head/click_morale/label"};
  Part<Object> btnHelp{this, "Coin/btnHelp"};
  Part<Object> countryRed{this, "Button/Grid/Btn03Country/icon"};
  Part<Object> taskRed{this, "Button/Grid/Btn08Task/icon"};
  Part<Object> chatRed{this, "Button/BtnChat/icon"};
  Part<Object> jingZhouOpen{this, "Map/stateWarMap/BtnJingZhou/can_atk"};
  Part<Label> jingZhouWords{this, "Map/stateWarMap/BtnJingZhou/label"};
};

}  // namespace game
