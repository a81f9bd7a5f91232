/*
 * Applies the rules of a treasure run: wounds, the line-up, the map's position and the roll of a
 * chest. A card's wounds count only while its treasure_atk_num equals the current run. Cards that
 * leave the line-up are noted in the stored preferences, until CallBackTreasureLineUp puts them
 * back and empties the note.
 */
#include "features/star_mansion/model/TreasureRules.h"

#include "app/session/Session.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/TextParts.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "engine/text/Format.h"

namespace game {
namespace {

std::shared_ptr<CorpsModel> TreasureLineUp() {
  return GetModel<CorpsListModel>().GetCorpsModel(CorpsType::KINGRICHES);
}

/// The records of those who have left the line-up in this run, the first one first: "41|42".
constexpr const char* kOutOfHunt = "OutOfTreasureHunt";

std::vector<int> OutOfHunt() {
  return ParseInts(PlayerPrefsHelper::GetString(kOutOfHunt, true).value_or(""));
}

void NoteOutOfHunt(const std::vector<int>& records) {
  std::string text;
  // Replaces the whole note, so callers that add to it read OutOfHunt first.
  for (const int record : records) text += Format("{0}{1}", text.empty() ? "" : "|", record);
  PlayerPrefsHelper::SetString(kOutOfHunt, text, true);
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
  // Cards without a fight in this run share one key, and the stable sort leaves them in the
  // picker's order. That is why SortForPicker must come first.
  std::ranges::stable_sort(cards, {}, [run](const CardRecord& card) {
    return card->treasure_atk_num == run ? std::pair(0, card->treasure_red) : std::pair(1, 0);
  });
}

void DropDefeatedFromLineUp(int run) {
  const auto lineUp = TreasureLineUp();
  if (!lineUp) return;
  if (lineUp->num() == 0) return lineUp->ClearMember();
  std::vector<int> out = OutOfHunt();
  // Loops over a copy, because RemoveMember changes the line-up's own list.
  for (const CorpsMember& member : std::vector(lineUp->corpsMembers())) {
    const CardModel* card = member.cardModel();
    if (card && !IsDefeatedInRun(*card, run)) continue;
    out.push_back(member.cardIndex);
    lineUp->RemoveMember(member.cardIndex);
  }
  NoteOutOfHunt(out);
}

void ClearTreasureLineUp() {
  const auto lineUp = TreasureLineUp();
  if (!lineUp) return;
  std::vector<int> out = OutOfHunt();
  // Noted before ClearMember, which empties the line-up; the leader goes first and so comes back
  // ahead of the others.
  std::ranges::copy(lineUp->LeaderFirst(), std::back_inserter(out));
  NoteOutOfHunt(out);
  lineUp->ClearMember();
}

void CallBackTreasureLineUp() {
  const auto lineUp = TreasureLineUp();
  std::vector<int> records = OutOfHunt();
  if (!lineUp || records.empty()) return;
  // Those who left go ahead of those still present, so they get the places first when there are
  // too few.
  std::ranges::copy(lineUp->LeaderFirst(), std::back_inserter(records));
  std::vector<int> members, generals;
  for (const int record : records) {
    const CardRecord card = GetModel<CardLibraryModel>().GetCard(record);
    if (!card || members.size() == CorpsDef::CORPS_SLEF_GENERAL_NUM ||
        std::ranges::count(generals, card->generalInfo->id) > 0)
      continue;
    members.push_back(record);
    generals.push_back(card->generalInfo->id);
  }
  // Empties the note, so that the next run starts without the cards of this one.
  NoteOutOfHunt({});
  lineUp->SetCorpsMember(members);
  if (!lineUp->leader() && !members.empty()) lineUp->SetCorpsLeader(members.front());
}

int TreasureProgress::MapOffset() const {
  constexpr int64_t kPerStage = -45, kFurthest = -1136;
  // Target 5 gives 4 * -45 = -180. Target 27 would give -1170 and is held at -1136.
  return int(std::clamp<int64_t>((int64_t(Target()) - 1) * kPerStage, kFurthest, 0));
}

std::optional<float> ChestRoll::Step(int64_t elapsed) {
  constexpr int max_speed = 16, min_speed = 2, add_param = 2;
  constexpr int max_speed_time = 2;  // seconds of speeding up
  // The test for speed 0 makes even a late first call speed up, which keeps the division below
  // from meeting 0.
  if (elapsed <= max_speed_time || speed == 0) {
    if (speed < max_speed) speed += add_param;
  } else if (speed > min_speed) {
    // Slows by 2 a call down to 2 slots a second, then keeps that pace until Advance has brought
    // the frame to ranIndex. The index must therefore lie within the slots, or the roll never
    // ends.
    speed -= add_param;
  } else if (index == ranIndex) {
    return {};
  }
  return 1.f / float(speed);
}

}  // namespace game
