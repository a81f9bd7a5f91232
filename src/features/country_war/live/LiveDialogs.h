#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/country_war/model/CountryWarTables.h"
#include "features/country_war/model/WarCommand.h"
#include "features/shared/growth/ProcessBarTween.h"
#include "ui/Toolkit.h"

namespace game {

/// The barracks: trains the side's soldiers, or sends the player's line-up down a road as a boss.
/// Arguments: the war soul, the soldiers' level, their progress as "has|needs".
class PanelCWCamp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWCamp,
                                   .skin = "Game/CampWar/PanelCWCamp",
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ShowProgress();
  void TakeTraining(int spent);
  void CallBoss(int road);
  float ShareOf(int progress) const { return allVal > 0 ? float(progress) / float(allVal) : 0; }

  int soulNum = 0;
  int curVal = 0, allVal = 0;
  int addExp = 0;  // what one training costs, and the progress that it adds
  int bossPrice = 0;

  Part<Label> level{this, "PanelContent/Item1/NameLabel"};
  Part<Label> trainingNeed{this, "PanelContent/Item1/Need"};
  Part<ProgressBar> bar{this, "PanelContent/Item1/ProcessBar"};
  Part<ProcessBarTween> barTween{this, "PanelContent/Item1/ProcessBar"};
  Part<Label> progress{this, "PanelContent/Item1/ProcessBar/value"};
  Part<Label> bossNeed{this, "PanelContent/Item2/Need"};
};

/// Buffs for war soul. Arguments: the war soul, the `WarBuffs` that the player has.
class PanelCWBuff final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWBuff,
                                   .skin = "Game/CampWar/PanelCWBuff",
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

  Event<int, int, int> bought;  // the buff, its stacks now, and its price

 private:
  struct BuffRow : Row {
    Part<Label> name{this, "NameLabel"};
    Part<Label> desc{this, "Desc"};
    Part<Sprite> headIcon{this, "headIcon"};
    Part<Label> need{this, "Need"};
    Part<Object> levelUp{this, "levelUp"};
    Part<Label> num{this, "levelUp/num"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Fill(BuffRow& row, const country_war_buff_Info& buff);
  void TakePurchase(int id);

  int soulNum = 0;
  WarBuffs numDic;

  List<BuffRow> buffs{this, "PanelMove/Warp", {.wrapType = UpSide}};
};

/// Who has beaten the most soldiers. Argument: the slot.
class PanelCWRank final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWRank,
                                   .skin = "Game/CampWar/PanelCWRank",
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  struct KillRow : Row {
    Part<Label> name{this, "NameLabel"};
    Part<Label> score{this, "ScoreValue"};
    Part<Label> kills{this, "Kill"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  List<KillRow> list{this, "PanelMove/Warp", {.wrapType = UpSide}};
};

/// The end of a war. Arguments: each side as "country:verdict:health", then the slot.
class PanelCWResult final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelCWResult,
                                   .skin = "Game/CampWar/PanelCWResult",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

  std::function<void()> closeBack;

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  Part<Label> title{this, "Title"};
  Part<Label> countries{this, "LabelText"};
  Parts<PictureWidget> seals{this, "textResult{0}", 1, 2};
  Parts<Sprite> capitals{this, "Capital{0}", 1, 2};
  Part<Label> labelM{this, "labelM"};
  Part<Label> labelS{this, "labelS"};
};

}  // namespace game
