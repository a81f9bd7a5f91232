#pragma once
#include "cards/growth/CardGrowthScene.h"
#include "cards/model/growth/Feeding.h"
#include "cards/widgets/CardItem.h"
#include "cards/widgets/ExpBar.h"

namespace game {

/// Feeding: a general gains levels from other cards, which are used up. Each pick shows where he
/// would stand and what it costs.
class SceneComposition final : public CardGrowthScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneComposition,
                                  .skin = "Game/Composition/SceneComposition",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  struct Attributes {
    int red = 0, atk = 0;
  };
  /// What was shown when a request left; the store may change before its answer is heard.
  struct Expected {
    int lvBefore = 0;
    std::optional<Attributes> after;  // if a new level was previewed
  };
  /// A value, and the mark beside it that tells what it would rise to.
  struct ValueLine {
    ValueLine(PartOwner* owner, const std::string& value, const std::string& mark)
        : now(owner, "PanelBack/InfoSprite/" + value),
          up(owner, "PanelBack/InfoSprite/" + mark),
          next(owner, "PanelBack/InfoSprite/" + mark + "/Label") {}
    Part<Label> now;
    Part<Object> up;
    Part<Label> next;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void AskAttributes(bool hasRisen);
  void InitData();
  void ShowAttributes();
  void InitItem(bool newData);
  void OnChange(ItemMoveMgr::Outcome outcome);
  void ShowSelection();
  void ShowMaxTip();

  void Feed();
  void Send();
  void YeildCompostitonBox(const Resaddgeneralexp_Pb& reply, const Expected& expected);

  ItemMoveMgr mItemMoveMgr;
  FeedOrder mType = FeedOrder::Quality;
  std::optional<Attributes> cardAttribute;  // empty until the server has told them
  std::optional<Attributes> previewed;
  bool isClickCompostionNoBack = false;  // a request is under way
  Call maxTip, levelEffect;

  Part<Object> mCardInfo{this, "PanelBack/CardInfo"};
  ValueLine level{this, "LvNum", "LvUpSprite"};
  ValueLine power{this, "PowerNum", "ProUpSprite"};
  ValueLine hp{this, "HPNum", "HPUpSprite"};
  ValueLine attack{this, "AttNum", "AttUpSprite"};
  ExpBar progress{this, "PanelBack/InfoSprite/ProgressSprite"};
  Part<Object> expNew{this, "PanelBack/InfoSprite/ProgressSprite/ExpNewSprite"};
  Part<Object> capHint{this, "PanelBack/InfoSprite/LvNum/Btn_Tip"};
  Part<Object> levelUp{this, "PanelBack/3_1_LvUp"};
  Tabs tabs{this, "SceneComposition.wBtn", {"BtnQua", "BtnLevel", "BtnCamp", "BtnPro"}};
  List<CardItem> wrap{this, "PanelMove/Items", {.perLine = 5, .cells = "Cards"}};
  EmptyNote promptDialog{this, "PanelBack", {130, 0}};
  Part<Label> chosenCount{this, "PanelConten/ChooseNumSprite/Label"};
  Part<Label> price{this, "PanelConten/PriceNumSprite/Label"};
  Part<Object> btnChoose{this, "PanelConten/BtnChoose"};
  GuideButton guideFeed{this, BtnId::SceneComposition_Compose, "PanelConten/BtnComposition"};
  GuideButton guideQuick{this, BtnId::SceneComposition_QuickSelect, "PanelConten/BtnChoose"};
  GuideButton guideBack{this, BtnId::SceneComposition_Back};
};

}  // namespace game
