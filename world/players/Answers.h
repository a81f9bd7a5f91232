#pragma once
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
  /// `table` is the protocol table of the client, `folder` holds the files.
  Answers(const std::string& table, std::string folder)
      : protocol(table), folder(std::move(folder)) {}

  /// The number under which a message is kept: that of its request, if it has one.
  int KeyOf(int id) const;
  /// The number under which the answer to a request travels; 0 when it depends.
  int ReplyTo(int request) const;

  /// An empty message of the class that is kept under a number. Throws when there is none.
  std::unique_ptr<Message> Make(int key) const;
  /// Reads a message as the files hold it. Throws with the place of a mistake in `source`.
  std::unique_ptr<Message> Parse(int key, const std::string& text, const std::string& source) const;
  /// The message in the file, or none when there is no file. A file that was changed is read again,
  /// so that an answer can be tried out while the client runs.
  const Message* Find(int key);

  const ProtocolInfoList protocol;

 private:
  struct File {
    std::filesystem::file_time_type written;
    const Message* message;
  };
  const std::string folder;
  std::map<int, File> files;
  std::vector<std::unique_ptr<Message>> messages;  // old ones too: somebody may be reading them
};

std::string ToText(const Message& message);

}  // namespace game::world
