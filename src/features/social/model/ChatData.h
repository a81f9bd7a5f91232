#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace game {

/// The sender of the chat server's own lines.
inline constexpr std::string_view kChatServerUid = "0";

inline constexpr int Channel_World = 0, Channel_Country = 1, Channel_Union = 2, Channel_Private = 3;

/// A player as the chat shows him.
struct Speaker {
  std::string uid, uName;
  int uCountry = 0, uHeadQuality = 0;
  std::string uHead;
};

/// One line of a chat.
struct ChatData : Speaker {
  int channel = Channel_World;
  bool isSystem = false;
  int64_t time = 0;  // server seconds
  std::string content;
  std::string data;    // the raw line, of system lines that are read again
  std::string target;  // whom a private line is for
  bool isStateWars = false;

  static ChatData System(int channel, std::string content, int64_t time);

  /// Reads what a player has sent: "name^country^head quality^head^text". Returns nothing if it is
  /// broken.
  static std::optional<ChatData> Parse(int channel, std::string_view uid, std::string_view payload);
  std::string Payload() const;

  bool IsOwn() const;
  bool IsRedGift() const { return isSystem && data.starts_with("red"); }
  bool IsGuildStage() const { return isSystem && data.starts_with("stage"); }
};

/// Somebody with whom the player talks in private.
struct Talker {
  std::string uid, name;
  int gid = 0, quality = 0;
  bool isspec = false;
  bool isFromStateWar = false;

  static Talker Of(const Speaker& speaker, bool isFromStateWar = false);
};

/// The fields of the line "red|sender|...|id|kind|message[|1]".
struct RedGift {
  explicit RedGift(std::string_view line);
  std::string sender, message;
  int id = 0;
  bool isLucky = false, isTaken = false;
};

/// Makes another player's words safe to send and to show: one line of valid UTF-8, of a bounded
/// length, without separators and without the brackets of a label's marks.
std::string PlainLine(std::string_view words);
std::string PlainName(std::string_view name);

}  // namespace game
