#pragma once
#include "engine/widgets/ProgressBar.h"
#include "features/star_mansion/model/TreasureTables.h"
#include "ui/Toolkit.h"
#include "ui/generals/CommonCard.h"
#include "ui/generals/ItemGoddess.h"

namespace game {

/// One of the guards, with the life that earlier attempts have left him.
struct ItemKingChapterNpc final : Row {
  CommonCard& Card() { return card->GetOrAttach<CommonCard>(); }

  Part<Object> card{this, "Card"};
  Part<ProgressBar> progress{this, "progress"};
};

/// Who guards a fort of the treasure hunt: a team of NPCs or another player's line-up. Argument 0:
/// the stage's id.
class PanelKingChapter final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelKingChapter,
                                   .skin = "Game/KingRiches/PanelKingChapter",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void TakeDefender(const Restreasureupwarstage_Pb& reply, int stageId);
  void ShowDefender(const TreasureNpcInfo& info, int stageId);
  void ShowTeam(const std::vector<int>& npcIds);
  void ShowLineUp(std::string_view cards);

  Part<Object> content{this, "panelContent"};
  Part<Label> name{this, "panelContent/player"};
  Part<Label> count{this, "panelContent/count"};
  Part<Label> level{this, "panelContent/lvl"};
  Part<Label> guild{this, "panelContent/corps"};
  Part<Object> guildCaption{this, "panelContent/CorpsName"};
  Part<Sprite> head{this, "panelContent/item_model/SpriteHead"};
  Part<Sprite> frame{this, "panelContent/item_model/SpriteQuality"};
  Part<ItemGoddess> goddess{this, "panelContent/GoddessItem"};
  Copies<ItemKingChapterNpc> members{this, "panelContent/Members"};
};

}  // namespace game
