#pragma once
#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/Unlocks.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

// What the arena, the ladder, the world boss and the escort share.

namespace game::world {

void AddArena(Handlers& handlers);
void AddLadder(Handlers& handlers);
void AddHonorShop(Handlers& handlers);
void AddWorldBoss(Handlers& handlers);
void AddEscort(Handlers& handlers);
void AddEscortRanking(Handlers& handlers);
void AddRobberies(Handlers& handlers);

inline constexpr Report kNoFightIsOn{2701}, kLineUpIsEmpty{2702};

/// The note that counts the tiers that the player has risen.
inline constexpr const char* kLadderPromotions = "ladder/promotions";

/// A fight that was lost or given up has no stars.
inline bool IsWon(const ProtocolBuf::Endwar_Pb& result) { return engine::ToInt(result.star()) > 0; }

/// The player's cards whose records a request names.
inline Side SideNamed(const google::protobuf::RepeatedField<int>& records, const Visit& visit) {
  return SideOf(visit, std::span(records.data(), size_t(records.size())));
}

/// Returns "card:level|card:level".
inline std::string PackedLineUp(const Lord& lord) {
  std::string packed;
  for (const int general : lord.generals) {
    Append(packed, engine::Format("{0}:{1}", CardId(general, lord.quality), lord.level));
  }
  return packed;
}

/// Writes a side's generals into records with a card, a level and a mark for the leader.
void WriteMembers(const Side& side, auto& records) {
  for (const ProtocolBuf::Generalinfo_Pb& general : side.generals) {
    auto& member = *records.Add();
    member.set_c_id(general.c_id());
    member.set_lv(general.lv());
    member.set_is_order(general.id() == side.leader);
  }
}

/// The last twenty lines of a log, the newest first, in one of the player's notes.
class Chronicle {
 public:
  Chronicle(Visit& visit, const char* name) : note(visit.role.notes.Text(name)) {}

  std::vector<std::string> Lines() const { return SplitText(note, kSeparator); }

  void Add(const std::string& line) {
    std::string kept = line;
    for (const std::string& old : Lines() | std::views::take(kLength - 1)) kept += kSeparator + old;
    note = kept;
  }

  void WriteTo(auto& texts) const {
    for (const std::string& line : Lines()) *texts.Add() = line;
  }

 private:
  static constexpr char kSeparator = '^';
  static constexpr int kLength = 20;
  std::string& note;
};

}  // namespace game::world
