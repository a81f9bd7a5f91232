#pragma once
#include "features/country_war/live/LaneFight.h"
#include "features/country_war/model/CountryWarTables.h"

namespace game {

/// One running war. Its events come as commands over the chat; a member fights and buys, anybody
/// else watches. Arguments: the theater, the slot.
class SceneCampWar final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCampWar,
                                  .skin = "Game/CampWar/SceneCampWar",
                                  .music = "scene_02home_music",
                                  .recorder = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnShowDone() override;
  void WireControls();
  void WireFights();
  bool IsOwnCamp(std::string_view button) const;

  void TakeEntry(const Rescwaddgameswar_Pb& entry);
  void TakeMembership(const Cwguser& user, const Cwgames& state);
  void ReciveCWMessage(std::string_view line);
  void TakeCommand(WarCommand::Kind kind, const TextParts& fields);
  void TakeLevel(const TextParts& fields);
  void EndWar(const TextParts& fields);
  void ShowResult();
  void FightBack(bool win, const Rescwendwar_Pb* gains);

  // SceneCampWarSigns.cpp
  void WireCounterTips();
  void ShowCounters();
  void IsEnd();
  void SetRefNpcTime(int lastWave);
  void WaitToRevive(UnixSeconds until);
  void IsSage();
  void ShowBossUI();
  void StartRiver();

  int theaterId = 0, warId = 0;
  country_war_theaterInfo theater;
  int myCo = 0;
  bool isMember = false, hadInitStage = false;
  int CoinNum = 0, FeatNum = 0;  // gained in this war
  int SoulNum = 0;
  int EnemLv = 0, npcLv = 0;
  std::string npcExp = " ";  // "progress|needed"
  WarBuffs buffDic;
  UnixSeconds reliveAt;
  std::optional<TextParts> verdict;  // of the war, until the player's own fight lets it be shown
  Countdown overTime{this}, refleshTime{this}, ReLiveTime{this};
  Call bossWarning;

  Ref<CampWarSceneEffect> field;
  std::optional<LaneFight> fights;

  Part<Object> lookUI{this, "SceneUI/TranLookUI"};
  Part<Label> lookWords{this, "SceneUI/TranLookUI/Top/Label"};
  Part<Object> fightUI{this, "SceneUI/TranFightUI"};
  Part<Object> campA{this, "Field2D/CampA"}, campB{this, "Field2D/CampB"};
  Part<Label> overTip{this, "SceneUI/OverTip"};
  Part<Label> waveTime{this, "SceneUI/RefleshTime"};
  Part<Object> bossShow{this, "SceneUI/Boss_Show"};
  Part<Label> reliveTime{this, "SceneUI/TranFightUI/ReliveTime"};
  Part<Label> reliveWords{this, "SceneUI/TranFightUI/ReliveTime/BtnRelive/Label"};
  Part<Label> enemyLevel{this, "SceneUI/TranFightUI/TopCoin/DiBing/DB"};
  Part<Label> souls{this, "SceneUI/TranFightUI/TopCoin/ZhanHun/ZH"};
  Part<Label> coins{this, "SceneUI/TranFightUI/TopCoin/JinBi/JB"};
  Part<Label> feats{this, "SceneUI/TranFightUI/TopCoin/GongXun/GX"};
  Part<Label> counterTip{this, "SceneUI/TranFightUI/TopCoin/Tips"};
  Part<Sprite> counterTipPlate{this, "SceneUI/TranFightUI/TopCoin/Tips/bg"};
  Part<Object> readyTip{this, "Field2D/ReadyTip"};
  Part<Sprite> background{this, "FieldBG/Background/scene1"};
};

}  // namespace game
