#pragma once
#include "battle/BattleRun.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/shared/events/IncomeBanner.h"
#include "features/star_mansion/model/KingRichesModel.h"
#include "features/star_mansion/model/TreasureRules.h"
#include "features/star_mansion/model/TreasureTables.h"
#include "ui/Toolkit.h"
#include "ui/common/BoxTopTitle.h"

namespace game {

/// A stage on the map: a fort or a chest.
struct ItemKingRiches final : Row {
  void Show(const TreasureStageInfo& info, TreasureProgress progress);

  Part<Object> chapter{this, "chapter"};
  Part<Sprite> fort{this, "chapter/icon"};
  Part<Object> select{this, "chapter/select"};
  Part<Object> box{this, "box"};
  Part<Sprite> chest{this, "box/icon"};
  Part<Object> shine{this, "box/The treasure chest to receive"};
};

/// The map of the treasure hunt. Wounds last from fort to fort until the run is begun anew.
class SceneKingRiches final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneKingRiches,
                                  .skin = "Game/KingRiches/SceneKingRiches",
                                  .music = "scene_02home_music"};

  /// Returns null while another scene is shown.
  static Ref<SceneKingRiches> Shown();

  /// Fights the guards of the present stage.
  void Fight();
  /// While a chest is open, the purses keep quiet and the chest tells what comes and goes.
  void SetShowChange(bool value);
  /// Does nothing but for coins and gold.
  void ShowDifference(ItemType money, int change);

 private:
  void OnInitDone() override;
  void OnShowDone() override;

  void AskForState() { server.Send(Msg::Reqtreasuregetusertreasure_Pb); }
  void TakeState(const Restreasuregetusertreasure_Pb& reply);
  void OnPlayerOver(bool won);
  void AskToReset();
  void Reset();

  void Refresh();
  void ShowStages();
  TreasureProgress Progress() const;

  KingRichesModel& hunt = GetModel<KingRichesModel>();
  BattleRun fight{this};
  int resetNum = 0;                  // free resets left
  int buy_num = 0, maxResetNum = 0;  // paid resets used, and allowed
  std::vector<TreasureStageInfo> treasureStageInfos;
  Ref<BoxTopTitle> topBar;

  Part<Object> content{this, "PanelContent"};
  Part<Object> difference{this, "Difference"};
  Part<Label> differenceLabel{this, "Difference/Label"};
  CurrencyBox supply{this, "PanelContent/Supply/Count", ItemType::KingSupply};
  CurrencyBox tab{this, "PanelContent/Tab/Count", ItemType::KingTab};
  Part<Label> resetLabel{this, "PanelContent/ResetNumlabel"};
  IncomeBanner banner{this, "PanelContent/PanelDouble"};
  Part<ScrollView> map{this, "PanelScrollView"};
  Copies<ItemKingRiches> stages{this, "PanelScrollView/Child"};
  Part<Object> cloud{this, "PanelScrollView/fg"};
};

}  // namespace game
