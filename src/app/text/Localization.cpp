#include "app/text/Localization.h"

#include "app/assets/AssetMgr.h"
#include "app/log/Debugger.h"
#include "engine/base/Log.h"
#include "engine/storage/Resources.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

/// Takes the next line off the text: control characters before it are no part of it.
std::optional<std::string_view> TakeLine(std::string_view& rest, int& lineNumber) {
  size_t begin = 0;
  while (begin < rest.size() && static_cast<unsigned char>(rest[begin]) < ' ') {
    if (rest[begin++] == '\n') ++lineNumber;
  }
  if (begin == rest.size()) return {};
  const size_t end = std::min(rest.find_first_of("\r\n", begin), rest.size());
  const std::string_view line = rest.substr(begin, end - begin);
  rest.remove_prefix(end);
  return line;
}

std::string WithLineBreaks(std::string_view value) {
  std::string text;
  for (size_t i = 0; i < value.size(); ++i) {
    const bool isBreak = value.substr(i, 2) == "\\n";
    text += isBreak ? '\n' : value[i];
    i += isBreak;
  }
  return text;
}

}  // namespace

void TextTable::Read(std::string_view content, const std::string& source) {
  if (content.starts_with("\xEF\xBB\xBF")) content.remove_prefix(3);
  int lineNumber = 1;
  while (const auto line = TakeLine(content, lineNumber)) {
    if (!line->starts_with("//")) ReadLine(*line, source, lineNumber);
  }
}

void TextTable::ReadLine(std::string_view line, const std::string& source, int lineNumber) {
  const size_t equals = line.find('=');
  if (equals == 0 || equals >= line.size() - 1) return;  // nothing on one of the sides
  const std::string_view key = Trimmed(line.substr(0, equals));
  const auto number = ParseInt(key);
  if (!number) {
    return Log::Warn(Format("{0}:{1}: \"{2}\" is no text number", source, lineNumber, key));
  }
  if (texts.contains(*number)) Log::Warn(Format("重复定义,key={0}", key));
  texts[*number] = WithLineBreaks(Trimmed(line.substr(equals + 1)));
}

const std::string* TextTable::FindText(int number) {
  if (!loaded) loaded = Load();
  const auto found = texts.find(number);
  return found == texts.end() ? nullptr : &found->second;
}

std::string TextTable::Missing(int number) {
  if (missed.insert(number).second) Log::Error(Format("there is no text {0}", number));
  return Format("undefined error [{0}] in localization.xml", number);
}

bool LogicLocalization::Load() {
  if (!AssetMgr::HasBundle(ClientDB)) return false;
  Debugger::Log("实例化语言包");
  const auto asset = Service<AssetMgr>().LoadAsset(ClientDB, "localization");
  if (asset) Read(asset->Text(), "localization");
  Debugger::Log("实例化语言包完成");
  return true;
}

const std::string* LogicLocalization::FindText(int number) {
  const std::string* text = TextTable::FindText(number);
  return text ? text : GetLogic<LogicLocalizationSrc>().FindText(number);
}

bool LogicLocalizationSrc::Load() {
  if (const auto text = Resources::ReadText("localization_src")) Read(*text, "localization_src");
  return true;
}

}  // namespace game
