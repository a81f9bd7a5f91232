#pragma once
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Social.pb.h"
#include "world/handlers/Handlers.h"

// The parts of the feature "social" beside the chat, and what they share.
namespace game::world {

inline constexpr Report kNoSuchLord{2501};

void AddMail(Handlers& handlers);
void AddFriends(Handlers& handlers);
/// The leaderboards, and the cards of players and guilds.
void AddBoards(Handlers& handlers);

inline void AnswerYes(Visit& visit, ReplyId<GameServer, ProtocolBuf::Rescommon_Pb> reply) {
  ProtocolBuf::Rescommon_Pb yes;
  yes.set_is_ok(1);
  visit.Answer(reply, yes);
}

/// Returns a page of a list. Pages count from 1.
template <class Entry>
std::span<const Entry> PageOfList(const std::vector<Entry>& all, int page, int size) {
  const auto startOf = [&](int64_t number) {
    return all.begin() + std::clamp<int64_t>(number * std::max(size, 0), 0, int64_t(all.size()));
  };
  return {startOf(int64_t(page) - 1), startOf(page)};
}

}  // namespace game::world
