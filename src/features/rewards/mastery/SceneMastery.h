#pragma once
#include <map>

#include "features/rewards/model/MasteryInfo.h"
#include "features/rewards/widgets/Claiming.h"
#include "ui/common/CurrencyBox.h"

namespace game {

/// One node of the board.
class ItemMastery final : public Row {
 public:
  /// `level` is empty while the node is locked.
  void SetData(const MasteryInfo& info, std::optional<int> level);

  Part<Sprite> btnSkill{this, "BtnSkill"};

 private:
  Part<Sprite> skillBg{this, "skillbg"};
  Part<Object> maxbg{this, "maxbg"};
  Part<Label> labelMax{this, "maxbg/max"};
  Part<Label> labelMasteryName{this, "Prop/label"};
  Part<Label> lockedWords{this, "Prop/lock"};
  Part<Label> effects{this, "Prop/unlock"};
};

/// Three boards of nodes, whose levels are bought with mastery points and strengthen generals.
class SceneMastery final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneMastery,
                                  .skin = "Game/Activity/SceneMastery",
                                  .music = "scene_02home_music"};

 private:
  enum class ResetWith { Coin = 1, Gold = 2 };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  /// Loads the points, and then the nodes.
  void InitData() { server.Send(Msg::Reqgetmastery_Pb); }
  void TakePoints(const Resgetmastery_Pb& reply);
  void AskForNodes();
  void ShowNodes(int type, const Resgetmasterylist_Pb& reply);
  void ShowLines(int type, const std::map<int, int>& levels);
  void ShowNeed(int points);
  void LevelUp(const MasteryInfo& info, int level);
  void OfferReset(int type, const Resgetmasteryreset_Pb& prices);
  void Reset(ResetWith money);
  int SelectedType() const { return tabs.Selected() + 1; }

  int masteryValue = 0, masteryNeedValue = 0;  // the player's points, and the cost of a level
  std::map<int, int> masteryLv;                // the levels invested in each type
  int resetType = 0, resetMoney = 0, resetCoin = 0;

  Tabs tabs{this,
            "SceneMastery.Types",
            {"PanelContent/Mastery1", "PanelContent/Mastery2", "PanelContent/Mastery3"}};
  Parts<Label> upnum{this, "PanelContent/Mastery{0}/upnum", 1, MasteryInfo::kTypes};
  CurrencyBox points{this, "PanelContent/Mastery/Count", ItemType::Mastery};
  Part<Label> needLabel{this, "PanelContent/MasteryValue/value"};
  Part<Object> board{this, "PanelScrollView"};
  Part<Object> lines{this, "PanelScrollView/Lines"};
  Copies<ItemMastery> itemMasterys{this, "PanelScrollView/Nodes"};
  Part<Object> upEffect{this, "PanelScrollView/Zhuangbeitupo"};

  Part<Object> resetDialog{this, "PanelReset"};
  Part<Object> resetMask{this, "PanelReset/Texture"};
  Part<Label> resetLevels{this, "PanelReset/lv"};
  Part<Label> goldPrice{this, "PanelReset/BtnMoney/Label"};
  Part<Label> coinPrice{this, "PanelReset/BtnCoin/Label"};
};

}  // namespace game
