#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "net/MessageCodec.h"

namespace game {

/// One row of a protocol table: a request and its answer, or a message that comes unasked.
struct ProtocolInfo {
  enum class ProtocolType {
    Free,         // always sent
    LosePackage,  // dropped while the same request is under way
    Stack,        // queued behind it
  };

  int reqId = 0, resId = 0;          // 0 = this row has no such message
  const Message* reqType = nullptr;  // an empty message of the class; null = sent without a body
  const Message* resType = nullptr;
  ProtocolType type = ProtocolType::Free;
  bool busyness = false;  // the player sees that the client waits
  float timeout = 0;      // seconds without a byte before the request has failed

  /// Returns whether a body is what this request takes.
  bool RequestMatching(const Message* body) const;
};

/// What a server speaks: every message by its number. Requests and answers share the numbers, so a
/// row is found by either.
class ProtocolInfoList {
 public:
  /// Reads a table that ships with the client. One that is broken stays empty and says why.
  explicit ProtocolInfoList(const std::string& resource);

  const ProtocolInfo* Find(int id) const;
  const std::vector<ProtocolInfo>& All() const { return rows; }

 private:
  std::vector<ProtocolInfo> rows;
  std::unordered_map<int, size_t> places;
};

}  // namespace game
