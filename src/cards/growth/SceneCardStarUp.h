/*
 * Declares the scene in which a card gains stars by using up others. The cards on offer are in
 * allCms and the picked ones in selectCM, while `star` decides whether another star can be
 * reached. Server stats enter through InitData, and each change of the choice ends in updateExp.
 */
#pragma once
#include "cards/growth/CardGrowthScene.h"
#include "cards/widgets/CardItem.h"
#include "cards/widgets/ExpBar.h"

namespace game {

/// Star-up: a general gains stars from other cards of himself, or from universal ones.
class SceneCardStarUp final : public CardGrowthScene {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCardStarUp,
                                  .skin = "Game/Composition/SceneCardStarUp",
                                  .music = "scene_02home_music",
                                  .recorder = false};
  static constexpr int perRows = 5;

 private:
  /// A bonus now and with one more star.
  struct Bonus {
    // The name is the prefix of two labels: "Att" finds AttUpNum and AttNextUpNum.
    Bonus(PartOwner* owner, const std::string& name)
        : now(owner, "PanelBack/InfoSprite/" + name + "UpNum"),
          next(owner, "PanelBack/InfoSprite/" + name + "NextUpNum") {}
    Part<Label> now, next;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  void AskAttributes();
  void InitData(const Generalinfo_Pb& stats);
  void ShowBonus(Bonus& bonus, int fromStar, const std::string& now, const std::string& next);
  void getHeroData();
  void updateExp();

  // Reads mModel, so it may be called only after TakeCard has returned true.
  bool IsAtTop() const { return star >= mModel->cardInfo->max_star; }
  // Stops at max_star, so no row beyond it is looked up: with a maximum of 5, star 4 gives 5 and
  // star 5 gives 5 again.
  int NextStar() const { return std::min(star + 1, mModel->cardInfo->max_star); }
  bool IsSelected(const CardRecord& card) const { return std::ranges::count(selectCM, card) > 0; }
  void onClickHeroItem(const CardItem& tile);
  void QuickSelect();
  void StarUp();
  void Send();

  int star = 0;  // as the server last told it
  // Both are emptied after a star-up; getHeroData fills allCms again once the new stats are in.
  CardRecords allCms, selectCM;

  Part<Label> level{this, "PanelBack/InfoSprite/LvNum"};
  Part<Label> power{this, "PanelBack/InfoSprite/PowerNum"};
  Part<Label> hp{this, "PanelBack/InfoSprite/HPNum"};
  Part<Label> attack{this, "PanelBack/InfoSprite/AttNum"};
  Part<Label> priority{this, "PanelBack/InfoSprite/FirstNum"};
  Bonus attackBonus{this, "Att"};
  Bonus hpBonus{this, "Hp"};
  Bonus priorityBonus{this, "First"};
  Part<Label> starCount{this, "PanelBack/InfoSprite/starNumText"};
  ExpBar progress{this, "PanelBack/InfoSprite/ProgressSprite"};
  Part<Object> nowFace{this, "PanelBack/InfoSprite/nowmodel"};
  Part<Object> nextFace{this, "PanelBack/InfoSprite/nextmodel"};
  List<CardItem> wrap{this, "panel_scrollview/drag", {.perLine = perRows, .cells = "Cards"}};
  Part<Object> noCards{this, "PanelBack/noTips"};
  Part<Label> chosenCount{this, "PanelConten/ChooseNumSprite/Label"};
  Part<Object> effect{this, "PanelConten/Zhuangbeitupo"};
};

}  // namespace game
