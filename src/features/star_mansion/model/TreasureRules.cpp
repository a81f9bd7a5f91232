#include "features/star_mansion/model/TreasureRules.h"

#include "app/session/Session.h"
#include "battle/model/line_ups/CorpsListModel.h"

namespace game {
namespace {

std::shared_ptr<CorpsModel> TreasureLineUp() {
  return GetModel<CorpsListModel>().GetCorpsModel(CorpsType::KINGRICHES);
}

}  // namespace

float LifeInRun(const CardModel& card, int run) {
  return card.treasure_atk_num == run ? float(card.treasure_red) / CardModel::kFullLife : 1;
}

bool IsDefeatedInRun(const CardModel& card, int run) {
  return card.treasure_atk_num == run && card.treasure_red == 0;
}

void SortByWounds(CardRecords& cards, GROUP_TYPE grouping, int run) {
  SortForPicker(cards, grouping);
  std::ranges::stable_sort(cards, {}, [run](const CardRecord& card) {
    return card->treasure_atk_num == run ? std::pair(0, card->treasure_red) : std::pair(1, 0);
  });
}

void DropDefeatedFromLineUp(int run) {
  const auto lineUp = TreasureLineUp();
  if (!lineUp) return;
  if (lineUp->num() == 0) return lineUp->ClearMember();
  for (const CorpsMember& member : std::vector(lineUp->corpsMembers())) {
    const CardModel* card = member.cardModel();
    if (!card || IsDefeatedInRun(*card, run)) lineUp->RemoveMember(member.cardIndex);
  }
}

void ClearTreasureLineUp() {
  if (const auto lineUp = TreasureLineUp()) lineUp->ClearMember();
}

int TreasureProgress::MapOffset() const {
  constexpr int64_t kPerStage = -45, kFurthest = -1136;
  return int(std::clamp<int64_t>((int64_t(Target()) - 1) * kPerStage, kFurthest, 0));
}

std::optional<float> ChestRoll::Step(int64_t elapsed) {
  constexpr int max_speed = 16, min_speed = 2, add_param = 2;
  constexpr int max_speed_time = 2;  // seconds of speeding up
  if (elapsed <= max_speed_time || speed == 0) {
    if (speed < max_speed) speed += add_param;
  } else if (speed > min_speed) {
    speed -= add_param;
  } else if (index == ranIndex) {
    return {};
  }
  return 1.f / float(speed);
}

}  // namespace game
