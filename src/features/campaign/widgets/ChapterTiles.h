#pragma once
#include "features/campaign/model/ChapterInfo.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemReward.h"

// Small tiles that the campaign offers to skins (Game/Pve/Tiles/). No screen fills them yet.
namespace game {

/// A chapter in a list of chapters.
class ChapterView final : public Row {
 public:
  static constexpr int kPerfect = 100;  // in place of the stars

  /// `texture` is a sprite of the tile's atlas.
  void Show(int chapterIndex, const std::string& name, const std::string& texture);
  void SetState(bool isLocked, int stars, bool showRewardBox);

 private:
  Part<Sprite> picture{this, ""};
  Part<TapBox> area{this, ""};
  Part<Label> title{this, "Title"}, label{this, "Label"};
  Part<Object> lock{this, "Lock"}, perfect{this, "Perfect"}, box{this, "Box"};
};

/// A chapter's star boxes in a strip. Holding one shows what it holds; a tap claims up to it.
class ChapterRewardTips final : public Row {
 public:
  /// The first `reachable` boxes are earned, the first `claimed` taken.
  void InitData(int chapterId, int reachable, int claimed, std::vector<ChapterReward> rewards);

 private:
  void ShowTips(const Row& box, bool isHeld);
  Routine OpenBoxes(int last);

  ServerLink server{this};
  int chapterId = 0, reachable = 0, claimed = 0;
  std::vector<ChapterReward> rewards;

  Copies<Row> boxes{this, "Boxes"};
  Part<Object> tips{this, "tips"};
  Part<Label> number{this, "tips/label/number"};
  Copies<ItemReward> items{this, "tips/grid"};
};

/// A biography's stage as a badge. Its state is its stars: 0 while it is open, below 0 while
/// locked.
class itemBioPass final : public Row {
 public:
  void InitData(int id, int state);
  void SetState(int value);

  int Id = 0;
  int State() const { return state; }
  int Index() { return ToInt(label->Text()) - 1; }

 private:
  int state = 0;
  Part<Label> label{this, "label"};
  Copies<Row> stars{this, "star"};
  Part<Object> lock{this, "lock"};
  Part<TapBox> area{this, ""};
};

/// A general who stands over the seal of his country, with his name.
class itemGeneral final : public Row {
 public:
  void InitData(int team) { generalDown->SetSpriteName(Format("label_13_{0}", team)); }
  void InitModel(int gid, const std::string& generalName);

 private:
  Part<Label> name{this, "name"};
  Part<Sprite> nameGround{this, "nameBg"}, generalDown{this, "generalDown"};
  Part<Object> generalModel{this, "generalModel"};
};

}  // namespace game
