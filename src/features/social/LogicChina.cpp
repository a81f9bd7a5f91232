/*
 * Checks and masks text against the patterns of the table "bagwords", which both public methods
 * load on first use and then share.
 */
#include "features/social/LogicChina.h"

#include "app/assets/AssetMgr.h"
#include "engine/objects/Engine.h"

namespace game {

void LogicChina::InitBagWords() {
  // An empty list is loaded again on the next call, so a table that was missing at first can still
  // be picked up.
  if (!bagWords.empty()) return;
  const auto table = Service<AssetMgr>().CreateXMLDocument(ClientDB, "bagwords");
  if (!table) return;
  for (const Xml& row : table->Children()) {
    // An empty pattern would match everywhere.
    if (row.Text().empty()) continue;
    if (auto word = Pattern::Compile(row.Text(), Pattern::AnyCase)) bagWords.push_back(*word);
  }
}

std::string LogicChina::ReplaceGagWord(std::string_view input) {
  static const Pattern kBlankEnds = Pattern::Compile(R"(^\s+|\s+$)").value();
  InitBagWords();
  std::string text = kBlankEnds.Replace(input, "");
  for (const Pattern& word : bagWords) text = word.Replace(text, "*");
  return text;
}

std::optional<std::string> LogicChina::FindGagWord(std::string_view input) {
  static const Pattern kFillers =
      Pattern::Compile(R"([\s/*＊&＆$@＠!！#＃%％^;=._\-(（）)。「」『』〖〗【】)"
                       R"(《》｛｝¨,｜；‘"'’~～`“”、·ˉ‖－])")
          .value();
  InitBagWords();
  // "b.a d" becomes "bad" before the search, so a find is the joined word and not the text as
  // typed.
  const std::string text = kFillers.Replace(input, "");
  for (const Pattern& word : bagWords) {
    if (auto found = word.Find(text); found && !found->empty()) return found;
  }
  return {};
}

}  // namespace game
