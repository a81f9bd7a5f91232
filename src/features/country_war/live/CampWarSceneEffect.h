#pragma once
#include "engine/draw/cameras/Camera.h"
#include "features/country_war/live/ItemSoldier.h"
#include "features/country_war/live/LaneBuilding.h"

namespace game {

/// The lanes of a war as the player sees them: two camps and three roads, two screens wide. It
/// draws what its model says, and lies on the skin of the live scene.
class CampWarSceneEffect final : public Row {
 public:
  LaneModel model{LaneRules::FromTable()};

  Event<const CWNpcData&> onPersonClicked;  // a member has tapped an enemy

  void InitInfo(int countryA, int countryB, int war, int playersCountry);
  void InitData(const Cwgames& state, bool member);
  /// Soon points at the first enemy of each road for some seconds, with copies of `tip`.
  void InitReadyTip(bool isRight, Object& tip);
  /// False pauses the field for the player's fight, true takes it up again.
  void SetSoldierFight(bool active);

 private:
  /// The label over a soldier's head.
  struct NpcTop : Row {
    Part<Label> value{this, "value"};
    Part<Sprite> bg{this, "bg"};
    int healthUpdates = 0;
    bool isBoss = false;
  };
  struct Soldier {
    Ref<ItemSoldier> actor;
    Ref<NpcTop> top;
  };

  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Destroyed() override;
  void LateFrame() override {
    PlaceBesiegers();
    ThinOutTops();
  }

  void Init3DUI();
  void Init2DUI();
  void FitCameras();
  void ScrollTo(float x);
  void SetCamera();
  void TakeDrags(Object& object);

  LaneBuilding& BuildingOf(const LaneModel::Army& army, int index);
  void initRedUI();
  void TakeHits(const LaneModel::Army& army);
  void SendOnFromFallenTowers(const LaneModel::Army& army);
  void ResetTowerNum();
  void ShowBalance();
  void ClickRanking(const LaneModel::Army& army);

  // CampWarSoldiers.cpp
  void ShowSoldier(const CWNpcData& npc, bool runsIn);
  Ref<Object> CreateNpcObj(const CWNpcData& npc);
  NpcTop& CreatePersonTop(const CWNpcData& npc);
  void WriteTop(NpcTop& top, const CWNpcData& npc) const;
  void PlaceBesiegers();
  void ThinOutTops();
  void HideSoldier(const std::string& id);
  Soldier SoldierOf(const std::string& id) const;
  void deleteTip();

  int warid = 0, myCountry = 0;
  bool isMember = false;
  float scrolled = 0;  // pixels from the left end

  Ref<Object> campWarField3D, npc_3DUI;
  Ref<Camera> camera3D;
  std::map<std::string, Soldier> npcModelDic;
  std::vector<Ref<Object>> tips;

  Parts<Object> aReds{this, "Field2D/leftUI/{0}", 0, kLaneRoads};
  Parts<Object> bReds{this, "Field2D/rightUI/{0}", 0, kLaneRoads};
  Part<Object> campWarField2D{this, "Field2D"};
  Part<Object> fieldBG{this, "FieldBG"};
  Part<Object> npc_2DUI{this, "Field2D/npcUI"};
  Part<Camera> camera2D{this, "Field2D/Camera"};
  Part<Camera> cameraBG{this, "FieldBG/Camera"};
  Part<Object> dragWidget{this, "FieldBG/Background"};
  Part<ProgressBar> balance{this, "SceneUI/Balance"};
  Part<Sprite> balanceA{this, "SceneUI/Balance/A"}, balanceB{this, "SceneUI/Balance/B"};
  Part<Sprite> sealA{this, "SceneUI/Balance/SealA"}, sealB{this, "SceneUI/Balance/SealB"};
};

}  // namespace game
