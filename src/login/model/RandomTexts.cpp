#include "login/model/RandomTexts.h"

#include "engine/objects/Engine.h"

namespace game {
namespace {

std::string Draw(const std::vector<std::string>& texts) {
  return texts.empty() ? "" : texts[size_t(Random().Int(0, int(texts.size()) - 1))];
}

}  // namespace

std::string GetRandomNickName() {
  auto parts = All<NickNameInfo>();
  if (!parts.empty()) parts.pop_back();
  std::vector<std::string> first, second;
  for (const NickNameInfo* part : parts) {
    if (part->type == NickNameInfo::First) first.push_back(part->content);
    if (part->type == NickNameInfo::Second) second.push_back(part->content);
  }
  const std::string beginning = Draw(first);  // drawn first, whatever order a sum is computed in
  return beginning + Draw(second);
}

std::string GetRandomTip(const std::string& shown) {
  std::vector<std::string> tips;
  for (const LoadingTip* tip : All<LoadingTip>()) {
    if (tip->text != shown) tips.push_back(tip->text);
  }
  return tips.empty() ? shown : Draw(tips);
}

}  // namespace game
