#pragma once
#include <unordered_map>
#include <unordered_set>

#include "app/session/Session.h"
#include "app/text/TextId.h"
#include "engine/text/Format.h"

namespace game {

/// Numbered texts in the player's language, read from lines such as `12=攻击\n防御`.
class TextTable {
 public:
  virtual ~TextTable() = default;

  /// `source` names the file in the log.
  void Read(std::string_view content, const std::string& source);

  /// Returns null for an unknown number.
  virtual const std::string* FindText(int number);
  /// An unknown number is logged as an error, once, and returns a text that names the number.
  template <class... Args>
  std::string GetLang(int number, const Args&... args) {
    const std::string* text = FindText(number);
    if (!text) return Missing(number);
    if constexpr (sizeof...(args) == 0) return *text;
    return Format(*text, args...);
  }

 protected:
  virtual bool Load() = 0;  // false while its file is not there yet

 private:
  std::string Missing(int number);
  void ReadLine(std::string_view line, const std::string& source, int lineNumber);
  std::unordered_map<int, std::string> texts;
  std::unordered_set<int> missed;
  bool loaded = false;
};

/// The texts of all features, from the downloaded tables. They are read anew in each session. What
/// they lack, as all does before the first update, may have shipped with the client.
class LogicLocalization final : public Controller, public TextTable {
 public:
  const std::string* FindText(int number) override;

 private:
  bool Load() override;
};

/// The few texts that ship with the client, for the time before the tables are there.
class LogicLocalizationSrc final : public Controller, public TextTable {
 private:
  bool Load() override;
};

/// Returns the text of a number that comes from a table or a reply.
template <class... Args>
std::string TextOf(int number, const Args&... args) {
  return GetLogic<LogicLocalization>().GetLang(number, args...);
}

/// Returns a text with its arguments filled in: `Text(kAskSellForCoins, coins)`.
template <int Arguments, class... Args>
std::string Text(TextId<Arguments> text, const Args&... args) {
  static_assert(sizeof...(Args) == Arguments, "this text takes another number of arguments");
  return TextOf(text.number, args...);
}

}  // namespace game
