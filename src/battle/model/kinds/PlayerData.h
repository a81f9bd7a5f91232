#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/model/kinds/PlayerType.h"
#include "engine/base/Event.h"
#include "net/messages/Classes.h"

namespace game {

class CorpsModel;
class PersonModel;
struct BattleKind;
struct BestKingNpcInfo;
struct CarryNPCInfo;
struct EliteStageInfo;
struct GoddessStarInfo;
struct NpcInfo;
struct SkillDetailInfo;
struct SkillInfo;
struct StageInfo;
struct UnionStageInfo;

/// All that is known about one battle. A feature fills the fields of its kind and starts it with a
/// `BattleRun`; the battle adds what it builds.
class PlayerData {
 public:
  using Waves = std::vector<std::vector<int>>;  // the NPC ids of each wave

  /// Takes the line-up that belongs to the kind.
  PlayerData(PlayerType type, int sceneId);
  /// A fresh record for fighting the same battle again.
  PlayerData Clone() const;

  PlayerType type;
  int sceneId;  // the place
  std::shared_ptr<CorpsModel> corpsModel;

  // --- Set by the feature, each by the kinds that need it

  const StageInfo* pveStageInfo = nullptr;
  int pveStar = 0;      // the stars that the stage has already
  bool pveTalk = true;  // plays the stage's story
  int warNum = 0;       // fights already made on a biography stage

  int eilteId = 0, eiltePartId = 0, hellId = 0, hellPartId = 0;
  std::shared_ptr<const EliteStageInfo> pveEliteStageInfo, pveHellStageInfo;

  std::vector<int> localGoddessAttacker, localGoddessDefender;  // id, star, spirit; or empty
  std::vector<int> localAttackSkillBalls;  // whose balls come, by place from 1; empty = by chance
  std::vector<int> localNpcsAttackers;
  Waves localNpcsDefenders;

  std::optional<std::vector<int>> helperNpcList;  // those offered on the campaign map
  std::string sportAtkUID;
  std::shared_ptr<const UnionStageInfo> unionStageInfo;
  std::string pvpUnionWarUid;
  std::string atkFriendUid, atkFriendName;

  std::string atkUid;  // of a carriage; "npc3" for one without a player
  bool horseIsNpc = false;
  std::shared_ptr<const CarryNPCInfo> carryNPCInfo;

  std::string bestKingAtkUid;  // the opponent on the ladder and in the state war
  bool bestKingIsNpc = false;
  std::shared_ptr<const BestKingNpcInfo> bestKingNpcInfo;
  int cityId = 0;

  /// What is left of a player who guards a treasure: card id and life in ten-thousandths. Without a
  /// list all his generals are whole.
  std::optional<std::vector<std::pair<int, int>>> treasureSurvivors;

  std::string countryUID;
  bool countryIsCalled = false;  // the opponent is a called boss

  int ebId = 0, ebSkillId = 0, ebPropSkillId = 0;  // the tower's floor, its skill, the prop's skill
  Waves npcTeams;

  // --- What a feature does for the battle, where it has such a thing

  enum class Story { Before = 1, After = 2 };
  /// Tells a stage's story and calls `done` at its end.
  std::function<void(int stageId, Story when, std::function<void()> done)> storyteller;
  /// Has the story told if one is due, and calls `done` after it or at once.
  void TellStory(Story when, std::function<void()> done) const;

  using Cards = std::vector<int>;  // card indexes
  /// Opens a picker of the feature's own in place of the general one.
  std::function<void(const Cards& members, std::function<void(const Cards&)> chosen)> pickCards;
  bool isRobotOpen = false;  // the fight begins as soon as the line-up stands

  // --- From the start reply

  int bossId = 0, unionBossId = 0;
  float bossBonus = 0;  // what the world boss's inspiration adds to our damage, as a share of 1
  int npcWarId = 0;
  std::string npcIds;  // the treasure hunt's survivors

  // --- The helper

  engine::Event<> helperChanged;
  const std::shared_ptr<const ProtocolBuf::Helplist>& appointHelperPlayer() const {
    return helperPlayer;
  }
  const NpcInfo* appointHelperNpc() const { return helperNpc; }
  void SetAppointHelperPlayer(std::shared_ptr<const ProtocolBuf::Helplist> helper);
  void SetAppointHelperNpc(const NpcInfo* helper);
  const NpcInfo* npcHelperInfo() const;  // the one that the stage provides
  bool hasNpcHelper() const { return npcHelperInfo() != nullptr; }
  bool allowSelectHelper() const;

  // --- Built by the battle

  std::vector<std::shared_ptr<PersonModel>> attackers, defenders;  // of the present wave
  int roundMax = 0;                                                // waves to fight
  int roundOffset = 0;  // waves cleared in earlier battles

  std::vector<const SkillInfo*> attackComboSkills, defendComboSkills;
  engine::Event<> attackComboSkillsChanged;
  /// Finds the combo skills of the generals who stand on our side.
  void UpdateComboSkillsForAttack(std::vector<int> generalIds);
  std::string attackComboStr() const;
  bool HaveGeneralInAttackers(int generalId) const;
  bool HaveGeneralInDefenders(int generalId) const;
  bool HasBossInRound() const;

  std::shared_ptr<const GoddessStarInfo> attackGoddessStarInfo, defendGoddessStarInfo;
  std::shared_ptr<SkillDetailInfo> attackGoddessSkill, defendGoddessSkill;
  int attackGoddessMp = 0, defendGoddessMp = 0;
  /// A goddess without a row or a skill stays away.
  void InitAttackGoddess(int id, int star, int mp);
  void InitDefendGoddess(int id, int star, int mp);

  // --- What follows from the kind

  const BattleKind& kind() const;
  bool IsPVP() const;
  bool IsStarInWar() const;
  bool fightEnabled() const;
  int repressLv() const;  // the stage's level; 0 where levels do not count
  const char* music() const;
  const char* winMusic() const;
  const char* lostMusic() const;

 private:
  std::shared_ptr<const ProtocolBuf::Helplist> helperPlayer;
  const NpcInfo* helperNpc = nullptr;
  std::vector<int> attackGenerals;
};

}  // namespace game
