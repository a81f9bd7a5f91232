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

/// Appends to a packed list such as "3|5".
inline void Append(std::string& list, const std::string& entry) {
  list += (list.empty() ? "" : "|") + entry;
}

/// Lists a key in the note of that name. Returns false if it was there already.
inline bool ListOnce(const std::string& note, const std::string& key, Visit& visit) {
  std::string& list = visit.role.notes.Text(note);
  if (std::ranges::count(SplitText(list), key) > 0) return false;
  Append(list, key);
  return true;
}

/// Gives a reward once and lists its key in the note of that name, which replies can carry as it
/// is. Refuses, and returns false, if it is not earned or has been had.
inline bool ClaimOnce(const std::string& note, const std::string& key, bool isEarned,
                      const Items& reward, Visit& visit) {
  const bool isHad = std::ranges::count(SplitText(visit.role.notes.Text(note)), key) > 0;
  if (isHad || !isEarned) {
    visit.Refuse(isHad ? HadAlready : NotEarnedYet);
    return false;
  }
  Append(visit.role.notes.Text(note), key);
  visit.Give(reward);
  return true;
}

}  // namespace game::world
