#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/rewards/model/OnlineRewardInfo.h"
#include "features/rewards/widgets/Claiming.h"
#include "features/rewards/widgets/SkillShow.h"
#include "features/shared/events/ClaimButton.h"
#include "ui/generals/GPreview.h"

namespace game {

/// One step of the day. The step that is due counts down, and then offers its reward.
class ItemOnlineReward final : public ClaimRow {
 public:
  void InitData(const OnlineRewardInfo& step, const Resonlinereward_Pb& state,
                const std::function<void()>& claim);

 private:
  Countdown timer{this};
  Part<Label> time{this, "Locked/Label"};
  GuideButton guideFirst{this, BtnId::SceneOnlineReward_First, "BtnGet"};
};

/// Rewards for staying online in the first days, beside the general or goddess whom they lead to.
class SceneOnlineReward final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneOnlineReward,
                                  .skin = "Game/OnlineReward/SceneOnlineReward",
                                  .music = "scene_02home_music"};

 private:
  using Attributes = std::vector<std::pair<std::string, std::string>>;

  struct Property : Row {
    Part<Label> name{this, "propertyLabel"};
    Part<Label> value{this, "propertyValue"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override { server.Send(Msg::Reqonlinereward_Pb); }
  void ShowSteps(const Resonlinereward_Pb& state);
  void TakeClaim(const Resonlinereward_Pb& state);
  void ShowFeatured();
  void ShowGeneral(int cardId);
  void ShowGoddess(int goddessId);
  void ShowAttributes(const Attributes& attributes);

  std::vector<OnlineRewardInfo> OnlineRewardInfos;  // the steps of the day
  Ref<GPreview> preview;

  List<ItemOnlineReward> steps{this, "List/Items"};
  Part<Sprite> daySprite{this, "panelCommon/day"};
  Part<Label> labelTitle{this, "panelCommon/labelTitle"};
  Part<Object> generalPlace{this, "panelCommon/gen"};
  Part<PictureWidget> goddessPicture{this, "panelCommon/pic"};
  Copies<Property> propertyList{this, "panelCommon/propertyList"};
  Part<Object> goddessSkill{this, "panelCommon/GoddessSkill"};
  Part<Sprite> goddessSkillIcon{this, "panelCommon/GoddessSkill/skillBG"};
  Part<Label> goddessSkillDesc{this, "panelCommon/GoddessSkill/skillDesc"};
  SkillShow skills{this, "panelCommon/Skills"};
  GuideButton guideBack{this, BtnId::SceneOnlineReward_Back};
};

}  // namespace game
