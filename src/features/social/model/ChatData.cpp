/*
 * Turns chat lines from their wire form into ChatData and back, and cleans the words of players on
 * the way. Parse and Payload both pass names and text through PlainWords, so a '^' typed by a
 * player cannot shift the fields. System builds the lines that no player has sent, and Talker and
 * RedGift read the smaller packed texts.
 */
#include "features/social/model/ChatData.h"

#include "app/Toolkit.h"
#include "app/start/AppData.h"
#include "engine/text/Utf8.h"

namespace game {
namespace {

constexpr size_t kLongestLine = 100, kLongestName = 14;  // characters

// Dropped separators do not count towards `most`, while replaced characters do: "a^b[c" becomes
// the four characters "ab［c".
std::string PlainWords(std::string_view words, size_t most) {
  std::string plain;
  for (size_t count = 0; !words.empty() && count < most;) {
    char32_t character = engine::TakeCharacter(words);
    if (character == '^' || character == '|') continue;
    if (character < ' ') character = ' ';
    if (character == '[') character = U'［';
    if (character == ']') character = U'］';
    engine::AppendCharacter(plain, character);
    ++count;
  }
  return plain;
}

}  // namespace

std::string PlainLine(std::string_view words) { return PlainWords(words, kLongestLine); }
std::string PlainName(std::string_view name) { return PlainWords(name, kLongestName); }

ChatData ChatData::System(int channel, std::string content, int64_t time) {
  ChatData line;
  line.channel = channel;
  line.isSystem = true;
  line.content = std::move(content);
  line.time = time;
  return line;
}

std::optional<ChatData> ChatData::Parse(int channel, std::string_view uid,
                                        std::string_view payload) {
  const TextParts fields(payload, '^');
  // Further fields are ignored. The time is not part of the payload and stays 0 until the caller
  // sets it.
  if (uid.empty() || fields.Count() < 5 || !fields.IsInt(1) || !fields.IsInt(2)) return {};
  ChatData line;
  line.channel = channel;
  line.uid = uid;
  line.uName = PlainName(fields.Text(0));
  line.uCountry = fields.Int(1);
  line.uHeadQuality = fields.Int(2);
  line.uHead = PlainName(fields.Text(3));
  line.content = PlainLine(fields.Text(4));
  return line;
}

std::string ChatData::Payload() const {
  return Format("{0}^{1}^{2}^{3}^{4}", PlainName(uName), uCountry, uHeadQuality, PlainName(uHead),
                PlainLine(content));
}

bool ChatData::IsOwn() const { return uid == AppData::Get().uid; }

// The head is split at '_': "g_12" gives gid 12 with isspec false, and another first part gives
// isspec true.
Talker Talker::Of(const Speaker& speaker, bool isFromStateWar) {
  const TextParts head(speaker.uHead, '_');
  return {speaker.uid,          speaker.uName,       head.Int(1),
          speaker.uHeadQuality, head.Text(0) != "g", isFromStateWar};
}

// "red|Ann|x|7|1|Hi" gives id 7, lucky and not taken. With "|1" at its end, field 6 exists and
// marks the gift as taken.
RedGift::RedGift(std::string_view line) {
  const TextParts fields(line, '|');
  sender = fields.Text(1);
  id = fields.Int(3);
  isLucky = fields.Text(4) == "1";
  message = PlainLine(fields.Text(5));
  isTaken = fields.Text(6) == "1";
}

}  // namespace game
