#pragma once
#include <chrono>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "net/ProtocolInfo.h"

namespace game::world {

/// What a server answers as long as no player has changed it: one text file for each request, named
/// by its number. A message that comes unasked has a file under its own.
class Answers {
 public:
  /// `table` is the protocol table of the client and `root` the folder world/. The files lie in
  /// `answers/` and in each folder of `starts/`, behind the prefix.
  Answers(const std::string& table, std::string root, std::string prefix = "")
      : protocol(table), root(std::move(root)), prefix(std::move(prefix)) {}

  /// The number under which a message is kept: that of its request, if it has one.
  int KeyOf(int id) const;
  /// The number under which the answer to a request travels; 0 when it depends.
  int ReplyTo(int request) const;

  /// Returns whether a class of message is kept under a number.
  bool IsKnown(int key) const;
  /// Makes an empty message of the class that is kept under a number. Throws for an unknown number.
  std::unique_ptr<Message> Make(int key) const;
  enum FieldCheck { AllKnown, SkipUnknown };
  /// Reads a message as the files hold it. Throws with the place of a mistake in `source`.
  std::unique_ptr<Message> Parse(int key, const std::string& text, const std::string& source,
                                 FieldCheck check = AllKnown) const;
  /// The message in the start's file or else in the plain one; null if there is neither. A file
  /// that was changed is read again within a second, so that an answer can be tried out while the
  /// client runs.
  const Message* Find(int key, const std::string& start);

  const ProtocolInfoList protocol;

 private:
  struct File {
    std::filesystem::file_time_type written;
    const Message* message = nullptr;  // there is no such file
    std::chrono::steady_clock::time_point nextLook;
  };
  const Message* FindIn(const std::string& folder, int key);

  const std::string root, prefix;
  std::map<std::string, File> files;               // by path
  std::vector<std::unique_ptr<Message>> messages;  // old ones too: somebody may be reading them
};

std::string ToText(const Message& message);

}  // namespace game::world
