#pragma once
#include <algorithm>
#include <cstdint>
#include <string>

namespace game {

/// The attackers come from the left, the defenders from the right.
enum class Team { Attack = 1, Defend = 2 };

constexpr Team OtherTeam(Team team) { return team == Team::Attack ? Team::Defend : Team::Attack; }

/// A team as seen from one unit.
enum class Side { Self = 1, Other = 2, All = 3 };

/// Holy damage passes every defence.
enum class DamageType { Physical = 1, Magic = 2, Holy = 3 };

/// A hit or a healing comes from a normal attack or from a skill.
enum class AttackStyle { Attack = 1, Skill = 2 };

/// What a unit is doing. It counts as dead from `Die` on; `Died` follows when it has fallen.
enum class PersonState { None, Idle, Move, Attack, SkillRise, SkillLoop, Die, Died };

/// `Running` lasts from the start of a wave to the first contact.
enum class BattleState { Running, Fighting, End };

/// Words that float over a unit. A cue without content is not shown.
struct TextCue {
  std::string content;
  bool useful = false;  // shown as a benefit rather than a harm
};

/// The clips that every figure has.
struct ActionName {
  static constexpr char Idle[] = "idle", Move[] = "run", Hurt[] = "hurt", Die[] = "dead",
                        Cheer[] = "cheer", Coma[] = "coma", Dread[] = "dread";
};

/// The render layers of a battle.
struct SystemLayer {
  static constexpr int BackGround = 8, Battlefield3D = 9, BattlefieldHighLight = 10,
                       FrontGround = 11, GameUI = 15;
};

/// The state of one unit when a battle ends.
struct CardStatus {
  int id = 0;  // the card index of an owned card, the NPC id of an NPC
  int cardId = 0;
  int hp = 0, hpMax = 0;
  int mp = 0, mpMax = 0;

  // Returns the life in ten-thousandths of the whole. Whoever lives has at least 1.
  int LifeParts() const { return hp < 1 ? 0 : std::max(Parts(hp, hpMax), 1); }
  int SpiritParts() const { return Parts(mp, mpMax); }

  static int Parts(int left, int whole) {
    return whole < 1 ? 0 : int(int64_t{left} * 10000 / whole);
  }
  friend bool operator==(const CardStatus&, const CardStatus&) = default;
};

}  // namespace game
