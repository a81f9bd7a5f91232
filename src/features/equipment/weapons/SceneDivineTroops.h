#pragma once
#include "cards/widgets/CostCell.h"
#include "engine/widgets/PictureWidget.h"
#include "features/equipment/weapons/WeaponTab.h"
#include "ui/carousel/RoundAllItem.h"

namespace game {

/// The divine weapons on their wheel. The one in front can be activated, given to a general, taught
/// skills, and worked on in three tabs. It always opens at the first weapon.
class SceneDivineTroops final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneDivineTroops,
                                  .skin = "Game/DivineTroops/SceneDivineTroops",
                                  .music = "scene_02home_music"};

 private:
  enum View { Cultivation, Quenching, Washing };
  struct SkillSlot {
    SkillSlot(PartOwner* owner, const std::string& path)
        : all(owner, path), icon(owner, path + "/icon"), state(owner, path + "/state") {}
    /// Hides the slot for a skill without a row.
    void Show(int skill, const std::string& words);
    Part<Object> all;
    Part<Sprite> icon;
    Part<Label> state;
  };

  void OnInitDone() override;
  void OnShowDone() override;
  void BindModel();
  /// Returns an empty row if the table has no weapons.
  const WeaponInfoProp& Front() const;
  const DivineTroopsModel::Weapon* Owned() const {
    return DTModel.GetCDivineTroopsById(Front().id);
  }

  void ColourWheel();
  void BringToFront(int index);
  void ShowOverview();
  void ShowActivated(const DivineTroopsModel::Weapon& weapon);
  void ShowDormant();
  int ExclusiveSkillOfWearer() const;
  void ChooseView(int view);
  void ShowView(int view);
  void OpenSkill(int slot);
  void Recast(int weapon);

  DivineTroopsModel& DTModel = GetModel<DivineTroopsModel>();
  const std::vector<WeaponInfoProp> listDtInfo = WeaponInfoPropInfoList::GetList();
  int nowIndex = 0, nowView = Cultivation;
  std::vector<Ref<WeaponTab>> views;

  Part<RoundAllItem> wheel{this, "Wheel"};
  Part<PictureWidget> picture{this, "Weapon/Picture"};
  Part<Label> name{this, "Weapon/Slip/Name"};
  Part<Label> desc{this, "Weapon/Desc"};
  Part<Object> souls{this, "Souls"};
  Part<Label> level{this, "Info/Level"};
  Part<Label> progress{this, "Info/Progress"};
  SkillSlot skills[3]{{this, "Info/BtnSkill0"}, {this, "Info/BtnSkill1"}, {this, "Info/BtnSkill2"}};
  Part<Object> activated{this, "Activated"};
  Part<Label> points{this, "Activated/Points"};
  Part<Label> priority{this, "Activated/Priority"};
  Part<Label> skillHint{this, "Activated/Hint"};
  Part<Object> wearer{this, "Activated/BtnOpenSelect/Head"};
  Part<Object> dormant{this, "Dormant"};
  Copies<CostCell> costs{this, "Dormant/Costs"};
  Tabs tabs{this, "SceneDivineTroops.tabs", {"BtnView0", "BtnView1", "BtnView2"}};
  Parts<Object> viewPlaces{this, "Views/View{0}", Cultivation, Washing};
  GuideButton guideActivate{this, BtnId::SceneDivineTroops_btnDoActive, "Dormant/BtnDoActive"};
  GuideButton guideRecast{this, BtnId::SceneDivineTroops_btnRestart, "Activated/BtnRestart"};
  GuideButton guideWearer{this, BtnId::SceneDivineTroops_btnOpenSelect, "Activated/BtnOpenSelect"};
};

}  // namespace game
