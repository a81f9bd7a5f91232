#pragma once
#include <memory>

#include "net/MessageCodec.h"

namespace game {

/// A message from a server together with the request whose reply brought it. What a reply is about
/// is read from that request, never from what the screen shows by now.
struct Answer {
  int id = 0;
  std::shared_ptr<const Message> reply;    // null if the expected one did not come
  std::shared_ptr<const Message> request;  // null if it had no body
  uint64_t exchange = 0;

  /// The message, when it is of this class.
  template <class T>
  const T* As() const {
    return dynamic_cast<const T*>(reply.get());
  }

  /// The answered request. An empty one when another request's reply brought this message.
  template <class T>
  const T& Asked() const {
    const auto* asked = dynamic_cast<const T*>(request.get());
    return asked ? *asked : T::default_instance();
  }

  /// Shares a record of the reply, which stays in memory as long.
  template <class T>
  std::shared_ptr<const T> Keep(const T& record) const {
    return {reply, &record};
  }
};

}  // namespace game
