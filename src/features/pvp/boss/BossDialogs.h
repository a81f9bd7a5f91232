#pragma once
#include "features/pvp/PvpScreens.h"
#include "features/shared/players/RankMark.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Base of the two lists that the world boss and the guild boss share. Argument 0: true for the
/// guild's.
class BossListDialog : public PvpDialog {
 public:
  std::function<void()> onClosePanel;

 protected:
  EmptyNote promptDialog{this, "PanelMenu"};

 private:
  void OnDestroyFront() override {
    if (onClosePanel) onClosePanel();
  }
};

/// Who has hurt the boss most.
class PanelBossBattleRanking final : public BossListDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBossBattleRanking, "Game/BossBattle/PanelBossBattleRanking",
             CenterScaleBigNomal);

 private:
  struct RankRow : Row {
    RankMark mark{this, "TopSprite", "TopLabel", "Bg"};
    Part<Label> name{this, "NameLabel"};
    Part<Label> damage{this, "JiLabel"};
  };

  void OnSetArgs(const Args& args) override;
  void Show(const Resbossrank_Pb& reply);

  List<RankRow> mItems{this, "PanelMove/Items"};
};

/// What the ranks are given.
class PanelBossBattleRankReward final : public BossListDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelBossBattleRankReward, "Game/BossBattle/PanelBossBattleRankReward",
             CenterScaleBigNomal);

 private:
  struct BandRow : Row {
    RankMark mark{this, "TopSprite", "RankLabel"};
    ItemStrip list{this, "List", {.scale = 0.8f, .perLine = 0}};
  };

  void OnSetArgs(const Args& args) override;

  List<BandRow> mItems{this, "PanelMove/Items"};
  Part<Label> tip{this, "PanelMenu/Labeltip"};
};

}  // namespace game
