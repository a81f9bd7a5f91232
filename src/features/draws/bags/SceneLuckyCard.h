#pragma once
#include "features/draws/bags/CardBagItem.h"

namespace game {

/// The scene in which the player draws generals: the bags, two a page, with the events that bear on
/// them.
class SceneLuckyCard final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneLuckyCard,
                                  .skin = "Game/LuckyCard/SceneLuckyCard",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;

  void ShowRound();
  void AllDiscount();
  void InitCallBtn();
  void InitGuideTeamBtn();

  void TakeRecords(const Resgetusercardbag_Pb& records);
  void InitWarp();
  void FillCell(CardBagItem& cell, const CardBagItemData& bag);
  int PageCount() const { return int(listData.size() + 1) / 2; }
  void SetCurrentPageIndex(int page);
  void ClickScroll(int pages);

  void TakeDraw(const Resusecardbag_Pb& reply, const Requsecardbag_Pb& asked);

  std::vector<CardBagItemData> listData;
  Vipinfo mVipinfo;
  float disCountValue = kNoDiscount;
  int currentPageIndex = 0;

  Part<Object> content{this, "PanelContent"};
  List<CardBagItem> warp{this,
                         "PanelMove/WarpContent",
                         {.wrapType = RightSide, .perLine = 2, .disableDragIfFits = true}};
  Copies<Row> pagePoints{this, "PanelContent/GroupPagePoint"};
  Part<Object> left{this, "PanelContent/TranLR/left"};
  Part<Object> right{this, "PanelContent/TranLR/right"};
  Part<Object> discountBanner{this, "PanelContent/TranDiscount"};
  Part<Label> discountText{this, "PanelContent/TranDiscount/label"};
  Part<Object> callBtnTran{this, "PanelContent/btnLuckCardActive"};
  Part<Object> btnCardCall{this, "PanelContent/btnLuckCardActive/btnCardCall"};
  Part<Label> endTime{this, "PanelContent/btnLuckCardActive/label_endTime"};
  Part<Label> luckyValue{this, "PanelContent/btnLuckCardActive/label_barValue"};
  Part<Object> btnGuideTeam{this, "PanelContent/BtnGuideTeam"};
  Countdown callClock{this};
  GuideButton guideBack{this, BtnId::SceneLuckyCard_Back};
  GuideButton guideFirstBag{this, BtnId::SceneLuckyCard_Btn2};
  GuideButton guideSecondBag{this, BtnId::SceneLuckyCard_Btn1};
};

}  // namespace game
