#pragma once
#include <map>

#include "world/players/Answers.h"

namespace game::world {

/// What one server knows of one player: the answers that are the player's own by now. All others
/// are still those of the files.
class Kept {
 public:
  explicit Kept(Answers& answers) : answers(answers) {}

  /// What the server would answer now; none when it has no answer at all.
  const Message* Find(int key) const;

  /// The same by class, empty when there is no answer. Keys are numbers of requests.
  template <class T>
  const T& Read(int key) const {
    const Message* found = Find(key);
    return found ? dynamic_cast<const T&>(*found) : T::default_instance();
  }
  /// Is the player's own from now on.
  template <class T>
  T& Change(int key) {
    return dynamic_cast<T&>(Own(key));
  }
  Message& Own(int key);

  /// A message that the player is told changes what the server knows: lists of changes are merged,
  /// whole states replace the old ones.
  void Learn(int id, const Message& news);

  bool TakeChanged() { return std::exchange(changed, false); }
  const std::map<int, std::unique_ptr<Message>>& All() const { return own; }
  void Put(int key, std::unique_ptr<Message> message) { own[key] = std::move(message); }

 private:
  Answers& answers;
  std::map<int, std::unique_ptr<Message>> own;
  bool changed = false;
};

/// Copies what both messages know under the same name.
void CopyShared(const Message& from, Message& to);

}  // namespace game::world
