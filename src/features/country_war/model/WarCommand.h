#pragma once
#include <array>
#include <map>
#include <optional>

#include "app/text/TextParts.h"

// What the server says about a running war: the lines of its chat channel and the texts in them.
namespace game {

inline constexpr int kLaneRoads = 3;
inline constexpr int kLaneBuildings =
    kLaneRoads + 1;  // the home is 0, a tower has its road's number

/// A line "word|field|field" whose fields are all there.
struct WarCommand {
  enum Kind {
    AddNpc,     // country, records joined by "-"
    AddBoss,    // country, records joined by "-"
    KillNpc,    // country, record id
    UpNpc,      // country, "record id:health"
    NpcInWar,   // record id, when the fight began
    NpcOutWar,  // record id
    BuildAtk,   // country, the health of its four buildings joined by ":"
    AddNum,     // country, war soul
    UpNpcLv,    // country, level, progress, progress needed
    GameOver    // each side as "country:verdict:health"
  };

  /// Returns nothing for an unknown word, and for a line that is too short or has a broken field.
  static std::optional<WarCommand> Parse(std::string_view line);

  Kind kind;
  TextParts fields;  // the word is field 0
};

/// A soldier or a boss on the lanes.
struct CWNpcData {
  std::string record_id;  // unique in the war
  int id = 0;             // a row of "country_war_npc", or the card of a boss
  int red = 0;            // percent of life
  int country = 0;
  int road = 0;        // 1 to 3
  int begin_time = 0;  // when he set out
  bool isBoss = false;
  std::string name = {};
  int lv = 0;
  int end_time = 0;  // when a boss leaves

  /// Returns nothing for a broken record, or one of another kind or road.
  static std::optional<CWNpcData> Parse(const TextParts& record, int country);
};

using RoadLists = std::array<std::vector<CWNpcData>, kLaneRoads>;

/// Sorts records by road: the bosses first, as they are written, then the soldiers, the last first.
RoadLists SortSoldierStr(int country, std::string_view records, char separator);
/// Takes one from each road in turn.
std::vector<CWNpcData> CombineList(const RoadLists& roads);
/// Returns when the last of these soldiers set out; 0 if the list is empty.
int LatestWaveOf(std::string_view records);

using WarBuffs = std::map<int, int>;  // stacks by buff
/// Reads "buff:stacks|...". Of a buff that repeats the first entry holds.
WarBuffs ParseWarBuffs(std::string_view text);

}  // namespace game
