#pragma once
#include "features/activities/model/ActivityModel.h"
#include "features/campaign/model/ChapterInfo.h"
#include "net/messages/Shops.pb.h"
#include "ui/Toolkit.h"

namespace game {

/// One cell of the hub: a chapter of an expedition, or a mode of another feature.
struct HubCell {
  ActivityRecord activity;  // of daily chapters and lasting modes: only the kind
  const ChapterInfo* chapter = nullptr;
  int times = 0;  // attempts left in a daily chapter

  ActivityId Kind() const { return ActivityId(activity->a_id()); }
};

class ItemActivity final : public Row {
 public:
  void SetActivityItem(const HubCell& cell);

  Part<Object> btnEnter{this, "BtnEnter"};

 private:
  void ShowChapter(const HubCell& cell);
  void ShowMode(const HubCell& cell);
  /// A count shows as a number, no count as a marker.
  void ShowBadge(bool isShown, std::optional<int> count, bool hasMarker = false);

  Part<Sprite> ground{this, "BtnEnter/Ground"}, icon{this, "BtnEnter/Icon"};
  Part<Label> name{this, "BtnEnter/Name"}, time{this, "BtnEnter/Time"};
  Part<Label> desc{this, "BtnEnter/Desc"};
  Part<Object> btnEffect{this, "BtnEnter/Particle"};
  Part<Object> badge{this, "BtnEnter/NumSprite"}, marker{this, "BtnEnter/NumSprite/Sprite"};
  Part<Label> number{this, "BtnEnter/NumSprite/Label"};
};

/// The hub behind the home's war button: today's expeditions, running events and the lasting modes.
class SceneActivity final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneActivity,
                                  .skin = "Game/Activity/SceneActivity",
                                  .music = "scene_02home_music"};

  void RefreshCells() { mItems.Refresh(); }

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;
  void AskForAttempts();
  std::vector<HubCell> Cells() const;
  void FillCell(ItemActivity& item, const HubCell& cell);

  std::vector<ActivityRecord> mActivityList;
  bool isShown = false;  // the cells have come
  List<ItemActivity> mItems{
      this, "PanelMove/Items", {.perLine = 2, .disableDragIfFits = true, .wrapContent = false}};
  GuideButton guideBack{this, BtnId::SceneActivity_Back};
  GuideButton guideBtnActivityFirst{this, BtnId::SceneActivity_First};
  GuideButton guideBtnActivityBoss{this, BtnId::SceneActivity_Boss};
  GuideButton guideBtnActivityExplore{this, BtnId::SceneActivity_Explore};
  GuideButton guideBtnActivityLotStarBattle{this, BtnId::SceneActivity_LotStarBattle};
};

}  // namespace game
