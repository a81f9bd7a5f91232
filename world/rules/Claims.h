#pragma once
#include "app/text/TextParts.h"
#include "net/messages/Common.pb.h"
#include "world/Visit.h"

namespace game::world {

/// The reply of a request that needs no more than a yes.
inline ProtocolBuf::Rescommon_Pb Granted() {
  ProtocolBuf::Rescommon_Pb yes;
  yes.set_is_ok(1);
  return yes;
}

/// Answers the request that is being handled with a plain yes.
void AnswerGranted(Visit& visit);
/// Gives the items, and answers the request with their list.
void AnswerWithItems(const Items& items, Visit& visit);

/// Appends to a packed list such as "3|5".
inline void Append(std::string& list, const std::string& entry) {
  list += (list.empty() ? "" : "|") + entry;
}

/// Rewards that are each claimed once, by a key.
struct Ladder {
  struct Rung {
    std::string key;
    bool isEarned = false;
    Items reward;
  };

  /// The rungs "key:items" that an event's value lists, earned up to the key `reached`.
  static Ladder OfText(const std::string& text, int reached, std::string note);
  /// Rows with a column "reward", earned up to the key `reached`.
  static Ladder OfRows(const std::vector<Row>& rows, const char* key, int reached,
                       std::string note);

  // Lists of keys as replies carry them: "3|5", or "0" for an empty list.
  std::string Claimed(const Visit& visit) const;
  std::string Claimable(const Visit& visit) const;

  bool IsClaimed(const std::string& key, const Visit& visit) const;
  bool HasClaim(const Visit& visit) const { return Claimable(visit) != "0"; }
  bool IsAllClaimed(const Visit& visit) const;

  /// Gives the reward and answers yes, or refuses.
  void Claim(const std::string& key, Visit& visit) const;
  void Claim(int key, Visit& visit) const { Claim(std::to_string(key), visit); }
  /// Marks a reward as claimed and returns it, for an answer that lists it; or refuses.
  Items Take(const std::string& key, Visit& visit) const;
  /// Marks all that is earned as claimed, and returns the rewards that he had not claimed before.
  Items TakeMissed(Visit& visit) const;

  std::string note;  // lists the claimed keys
  std::vector<Rung> rungs;
};

}  // namespace game::world
