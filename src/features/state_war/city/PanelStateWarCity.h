#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/state_war/WarWidgets.h"
#include "features/state_war/city/MemberHeads.h"
#include "features/state_war/model/WarMap.h"

namespace game {

/// One of the players who stand in a city.
struct ItemStateWarCityUser final : Row {
  /// Only an enemy has the button to fight him.
  void Show(const PBCountry::Users& user, bool isEnemy);

  Part<Object> bg{this, "BG"};
  Part<Object> btnDo{this, "btnDo"};
  Part<Label> labelName{this, "Name"};
  Part<Sprite> rankSprite{this, "Icon"};
  Part<Label> labelPower{this, "Power"};
  MemberHeads heads{this, "Head"};
};

/// A city and those who stand in it. Arguments: its id and its `LiveCity`; for an enemy's also the
/// first page of its defenders, and optionally the city in which the player stands.
class PanelStateWarCity final : public WarPanel {
 public:
  static constexpr DialogSpec spec =
      WarDialog(PanelName::PanelStateWarCity, "Game/StateWars/PanelStateWarCity");

  /// Called when the player wants to march to this city of his country.
  std::function<void(int city)> clickBack;

  /// Takes news of a city; it closes if its own has changed hands.
  void FightBackSet(int city, int country, int hp);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void InitInfo();
  void ShowHp(int hp);
  void InitData(const PBCountry::Resgetcityuser_Pb& page);
  void ShowPageNumber();
  void AskPage(bool canAttack = false);
  void TurnPage(Object& button, int by);
  void ClickBtnFind();
  void LookAt(const std::string& uid);
  void Fight(int city, const std::string& uid);

  int mCityId = 0, selfCityId = 0;
  LiveCity mServerInfo;
  CityInfo mCityInfo;
  bool isSelfCountry = false;
  int currentPage = 1, maxPage = 1;

  Part<Label> cityName{this, "PanelContent/CityInfo/label_Name"};
  Part<Sprite> cityModel{this, "PanelContent/CityInfo/sprite_CityModel"};
  Part<ProgressBar> cityValueProcess{this, "PanelContent/CityInfo/scroll_CityValue"};
  Part<Label> cityValue{this, "PanelContent/CityInfo/scroll_CityValue/value"};
  Part<Label> labelCountry{this, "PanelContent/CityInfo/label_Country"};
  Part<Label> labelPlayers{this, "PanelContent/CityInfo/label_PlayerNum"};
  Part<Label> labelInfo{this, "PanelContent/CityInfo/label_Info"};
  Part<Object> btnDO{this, "PanelContent/CityInfo/btnFind"};
  Part<Label> btnWords{this, "PanelContent/CityInfo/btnFind/Label"};
  Part<Label> labelPage{this, "PanelContent/Page/label"};
  Part<Object> btnLeft{this, "PanelContent/Page/btn_left"};
  Part<Object> btnRight{this, "PanelContent/Page/btn_right"};
  Part<Object> tipTran{this, "PanelContent/tipLabel"};
  List<ItemStateWarCityUser> wrap{this, "PanelMove/Warp", {.wrapType = UpSide}};
};

}  // namespace game
