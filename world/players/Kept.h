#pragma once
#include <map>

#include "net/Messages.h"
#include "world/players/Answers.h"

namespace game::world {

/// What one server knows of one player: the answers that are the player's own by now. All others
/// are still those of the files.
class Kept {
 public:
  Kept(Answers& answers, std::string start) : answers(answers), start(std::move(start)) {}

  /// Returns what the server would answer now, or null if it has no answer at all.
  const Message* Find(int key) const;

  /// What a request would be answered now; empty when there is no answer.
  template <class Server, class Body, class Reply, class... Others>
  const Reply& Read(RequestId<Server, Body, Reply, Others...> request) const {
    return Read(ReplyId<Server, Reply>(request.replies[0]));
  }
  /// The same by the reply's name, which is all that a message has that comes unasked.
  template <class Server, class Reply>
  const Reply& Read(ReplyId<Server, Reply> reply) const {
    const Message* found = Find(answers.KeyOf(reply));
    return found ? dynamic_cast<const Reply&>(*found) : Reply::default_instance();
  }

  /// The same to write to: the answer is the player's own from now on.
  template <class Server, class Body, class Reply, class... Others>
  Reply& Change(RequestId<Server, Body, Reply, Others...> request) {
    return Change(ReplyId<Server, Reply>(request.replies[0]));
  }
  template <class Server, class Reply>
  Reply& Change(ReplyId<Server, Reply> reply) {
    return dynamic_cast<Reply&>(Own(answers.KeyOf(reply)));
  }
  Message& Own(int key);

  /// A message that the player is told changes what the server knows: lists of changes are merged,
  /// whole states replace the old ones.
  void Learn(int id, const Message& news);

  /// Returns whether anything was handed out for writing since the last `Commit`, which `Undo`
  /// returns to.
  bool HasChanged() const { return !before.empty(); }
  void Commit() { before.clear(); }
  void Undo();

  const std::map<int, std::unique_ptr<Message>>& All() const { return own; }
  void Put(int key, std::unique_ptr<Message> message) { own[key] = std::move(message); }

 private:
  Answers& answers;
  const std::string start;
  std::map<int, std::unique_ptr<Message>> own;
  std::map<int, std::unique_ptr<Message>> before;  // null for what was not his own yet
};

/// Copies what both messages know under the same name.
void CopyShared(const Message& from, Message& to);

}  // namespace game::world
