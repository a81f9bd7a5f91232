#pragma once
#include <map>

#include "world/handlers/country_war/Theaters.h"

namespace game::world {

/// The war of one slot. It begins when the player enters it and lasts five minutes at most. Each
/// minute both sides send a soldier down each road; those who arrive strike a building every five
/// seconds. Halfway the player's enemy calls a boss, and that is his whole lead.
class LaneWar {
 public:
  struct Trooper {
    std::string id;
    int npc = 0;  // a row of "country_war_npc", or the card of a boss
    int road = 0;
    int setOut = 0;
    int damage = 0;  // of one strike
    int red = 100;
    std::string wounds = "0";   // of his troop, as the start of a fight tells them
    std::string boss = {};      // the name of a boss
    std::string lord = {};      // the uid of an enemy boss
    int level = 0, leaves = 0;  // of a boss
    int arrives = 0;            // at the building that he strikes next
    bool isPastTower = false;

    std::string Record() const;
  };

  struct Army {
    int country = 0;
    std::array<int, 4> health{};  // the home, then the towers
    int level = 1, progress = 0;
    std::vector<Trooper> troopers = {};
  };

  /// What a member has in this war.
  struct Member {
    int souls = 0, kills = 0, coins = 0, feats = 0;
    int revives = 0;  // when he may fight again
    std::map<int, int> buffs = {};
    std::string opponent = {};  // during a fight
    int fightBegan = 0;
  };

  /// All that is saved.
  struct State {
    int week = 0, theater = 0, slot = 0;
    int began = 0, at = 0;  // `at` is the last second that has been played
    int serial = 0;
    int side = 0;  // the player's, or the left where his country rests
    bool isMember = false, isOver = false;
    std::array<Army, 2> armies = {};
    Member member = {};
  };

  /// Returns the war that was last fought in a slot, brought up to now; nothing if there has not
  /// been any.
  static std::optional<LaneWar> Resume(int slot, Visit& visit);
  static LaneWar Begin(const Theater& theater, int slot, Visit& visit);
  /// Saves the war and says what has happened on its channel. Not before a refusal.
  void Keep();

  State state;
  bool HasNews() const { return !commands.empty(); }
  void Say(std::string command) { commands.push_back(std::move(command)); }
  int Setting(const std::string& name) const;
  /// The row of "country_war_lv_list" of an army's level.
  Row LevelOf(const Army& army) const;

  Army& Own() { return state.armies[size_t(state.side)]; }
  Army& Enemy() { return state.armies[size_t(1 - state.side)]; }
  /// Returns null if he is gone.
  Trooper* EnemyTrooper(const std::string& id);
  void CallBoss(Army& army, Trooper boss);
  void Kill(Army& army, const std::string& id);

 private:
  explicit LaneWar(Visit& visit) : visit(visit) {}

  void Advance();
  void SendWave(Army& army);
  void CallEnemyBoss();
  Trooper& Enlist(Army& army, Trooper trooper);
  void Strike(Army& attackers, Army& defenders);
  void End();

  Visit& visit;
  std::vector<std::string> commands;
};

}  // namespace game::world
