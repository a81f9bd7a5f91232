#include "ui/tips/ReportTexts.h"

#include "app/assets/AssetMgr.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

void ReplaceAll(std::string& text, const std::string& what, const std::string& with) {
  for (size_t at = text.find(what); at != std::string::npos; at = text.find(what, at)) {
    text.replace(at, what.size(), with);
    at += with.size();
  }
}

}  // namespace

void ReportTexts::Load() {
  const auto root = Service<AssetMgr>().CreateXMLDocument(AssetType::DB, "lang");
  if (!root) return;
  for (const Xml& entry : root->Children()) {
    const auto key = ParseInt(entry.Get("id"));
    if (!key || !texts.try_emplace(*key, entry.Text()).second) {
      Log::Warn(Format("lang: line {0} has no key of its own", entry.Line()));
    }
  }
}

const std::string* ReportTexts::Find(int key) {
  if (texts.empty()) Load();
  const auto found = texts.find(key);
  return found == texts.end() ? nullptr : &found->second;
}

std::string ReportTexts::Get(int key, const std::vector<std::string>& args) {
  const std::string* found = Find(key);
  if (!found) return Format("undefined error [{0}]  in lang.xml", key);
  std::string text = *found;
  for (size_t i = 0; i < args.size(); ++i) {
    ReplaceAll(text, "%" + std::to_string(i), "[ff0000]" + args[i] + "[-]");
  }
  return text;
}

std::string ReportTexts::Get(int key) {
  const std::string* found = Find(key);
  return found ? *found : Format("undefined error [{0}] in lang.xml", key);
}

}  // namespace game
