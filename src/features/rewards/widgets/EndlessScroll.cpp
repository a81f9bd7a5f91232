#include "features/rewards/widgets/EndlessScroll.h"

#include "engine/motion/Tween.h"
#include "login/model/RandomTexts.h"

namespace game {

void EndlessScroll::InitData(std::vector<std::string> texts) {
  const auto labels = ItemList->Below<Label>(Sweep::All);
  if (labels.empty()) return Log::Error("没有Item");
  if (texts.empty()) return;

  auto rollNext = [labels, texts = std::move(texts), count = size_t(0)]() mutable {
    Label& label = *labels[count % labels.size()];
    label.SetText(texts[count++ % texts.size()]);
    Object& line = label.GetObject();
    line.SetActive(true);
    Tween::Move(line, {0, maxHeight, 0},
                {.from = Vector3(0, minHeight, 0), .seconds = eachTimeSpan, .finished = [&line] {
                   line.SetPosition({0, minHeight, 0});
                   line.SetActive(false);
                 }});
  };
  rolling = screen.Every(0, eachWaitTime, std::move(rollNext));
}

void EndlessScroll::RollClaimers(TextId<1> line, std::vector<std::string> names) {
  constexpr int kMadeUpNames = 30;
  std::generate_n(std::back_inserter(names), kMadeUpNames, GetRandomNickName);
  for (std::string& name : names) name = Text(line, name);
  InitData(std::move(names));
}

}  // namespace game
