/*
 * Turns the server's text about a running war into checked values. A chat line is split at "|",
 * matched to a table row by its first word and tested against the shapes of that row. Soldier
 * records go through CWNpcData::Parse, which SortSoldierStr uses to fill the road lists;
 * CombineList flattens those into one order of arrival.
 */
#include "features/country_war/model/WarCommand.h"

#include <algorithm>

namespace game {
namespace {

/// Returns whether the fields from `first` on are as a shape says: 'n' a number, 't' a text, '.'
/// anything.
bool HasShape(const TextParts& fields, std::string_view shape, int first = 0) {
  // Fields beyond the shape are not looked at, so longer lines still pass.
  for (int at = first; const char wanted : shape) {
    if (wanted == 'n' && !fields.IsInt(at)) return false;
    if (wanted == 't' && fields.Text(at).empty()) return false;
    ++at;
  }
  return true;
}

struct CommandSyntax {
  std::string_view word;
  WarCommand::Kind kind;
  std::string_view shape;
  // Entry 0 belongs to field 1 and entry 1 to field 2; an empty shape means the field is not
  // split.
  std::array<std::string_view, 2> inner = {};  // of fields 1 and 2, which are split at ":"
};
constexpr CommandSyntax kCommandSyntax[] = {
    {"addnpc", WarCommand::AddNpc, "nt"},
    {"addboss", WarCommand::AddBoss, "nt"},
    {"killnpc", WarCommand::KillNpc, "nt"},
    {"upnpc", WarCommand::UpNpc, ".t", {"", "tn"}},
    {"npcinwar", WarCommand::NpcInWar, "tn"},
    {"npcoutwar", WarCommand::NpcOutWar, "t"},
    {"buildatk", WarCommand::BuildAtk, "nt", {"", "nnnn"}},
    {"addnum", WarCommand::AddNum, ".n"},
    {"upnpclv", WarCommand::UpNpcLv, "nnnn"},
    {"gameover", WarCommand::GameOver, "tt", {"ntt", "ntt"}},
};

}  // namespace

std::optional<WarCommand> WarCommand::Parse(std::string_view line) {
  TextParts fields(line, '|');
  const auto syntax = std::ranges::find(kCommandSyntax, fields.Text(0), &CommandSyntax::word);
  if (syntax == std::end(kCommandSyntax) || !HasShape(fields, syntax->shape, 1)) return {};
  for (int at = 1; const std::string_view inner : syntax->inner) {
    // For "upnpc|1|r7:40" field 1 has no inner shape, and field 2 splits into the text "r7" and
    // the number 40, as "tn" asks.
    if (!inner.empty() && !HasShape(TextParts(fields.Text(at), ':'), inner)) return {};
    ++at;
  }
  return WarCommand{syntax->kind, std::move(fields)};
}

std::optional<CWNpcData> CWNpcData::Parse(const TextParts& record, int country) {
  CWNpcData npc{.record_id = record.Text(0), .id = record.Int(2), .country = country};
  if (record.Text(1) == "npc" && HasShape(record, "ttnnnn")) {
    npc.red = record.Int(3);
    npc.begin_time = record.Int(4);
    npc.road = record.Int(5);
  } else if (record.Text(1) == "boss" && HasShape(record, "ttntnnnnn")) {
    npc.isBoss = true;
    npc.name = record.Text(3);
    npc.lv = record.Int(4);
    npc.red = record.Int(5);
    npc.begin_time = record.Int(6);
    npc.end_time = record.Int(7);
    npc.road = record.Int(8);
  }
  // A record of another kind or a broken shape still has road 0 and is refused here too. Callers
  // rely on this range when they index with road - 1.
  if (npc.road < 1 || npc.road > kLaneRoads) return {};
  return npc;
}

RoadLists SortSoldierStr(int country, std::string_view records, char separator) {
  std::vector<TextParts> pieces = TextParts::Entries(records, separator);
  // Reversing puts the last soldier first, and inserting each boss at the front turns the bosses
  // round again. On one road, s1, b1, s2, b2 becomes b1, b2, s2, s1.
  std::ranges::reverse(pieces);
  RoadLists roads;
  for (const TextParts& piece : pieces) {
    const auto npc = CWNpcData::Parse(piece, country);
    if (!npc) continue;
    std::vector<CWNpcData>& road = roads[size_t(npc->road - 1)];
    road.insert(npc->isBoss ? road.begin() : road.end(), *npc);
  }
  return roads;
}

std::vector<CWNpcData> CombineList(const RoadLists& roads) {
  std::vector<CWNpcData> all;
  const size_t longest = std::max({roads[0].size(), roads[1].size(), roads[2].size()});
  // Roads holding (a, b), (c) and nothing give a, c, b; a road that has run out is skipped.
  for (size_t turn = 0; turn < longest; ++turn) {
    for (const auto& road : roads) {
      if (turn < road.size()) all.push_back(road[turn]);
    }
  }
  return all;
}

int LatestWaveOf(std::string_view records) {
  int latest = 0;
  for (const TextParts& record : TextParts::Entries(records)) {
    // Field 4 is the start time for soldiers only; in a boss record it is the level, so bosses are
    // passed over.
    if (record.Text(1) == "npc") latest = std::max(latest, record.Int(4));
  }
  return latest;
}

WarBuffs ParseWarBuffs(std::string_view text) {
  const std::vector<TextParts> entries = TextParts::Entries(text);
  WarBuffs buffs;
  // If the first entry lacks a second field, the whole text counts as no buffs. Later broken
  // entries are skipped one by one.
  if (entries.empty() || entries.front().Count() < 2) return buffs;
  for (const TextParts& entry : entries) {
    // emplace keeps an existing key, so "3:2|3:5" leaves buff 3 with 2 stacks.
    if (HasShape(entry, "nn")) buffs.emplace(entry.Int(0), entry.Int(1));
  }
  return buffs;
}

}  // namespace game
