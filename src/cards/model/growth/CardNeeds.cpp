/*
 * Works out from table rows and a message with a card's details how ready the card is for its next
 * step and what that step changes. Both equipment checks build on OwnEquipment, which joins piece
 * ids and levels with their rows. The score and awakening functions compare the row before with
 * the row after. No state is kept between calls.
 */
#include "cards/model/growth/CardNeeds.h"

#include "net/messages/Equipment.pb.h"

namespace game {

// Rows are looked up at the card's own rebirth. Skipped pieces leave no gap, so an index in the
// result need not match the slot. An unknown card gives an empty list.
std::vector<OwnPiece> OwnEquipment(const ProtocolBuf::Resgetgeneral_Pb& details) {
  const CardInfo* card = CardInfoList::GetCardInfoById(details.c_id());
  if (!card) return {};
  const std::array<std::pair<int, int>, kOwnPieces> slots{{{details.e_1(), details.e_lv_1()},
                                                           {details.e_2(), details.e_lv_2()},
                                                           {details.e_3(), details.e_lv_3()},
                                                           {details.e_4(), details.e_lv_4()},
                                                           {details.e_5(), details.e_lv_5()}}};
  std::vector<OwnPiece> pieces;
  for (const auto& [id, lv] : slots) {
    if (auto row = EquipmentInfoList::GetEquipInfoById(id, card->rebirth)) {
      pieces.push_back({std::move(*row), lv});
    }
  }
  return pieces;
}

// With quality 3 asked, a piece of quality 4 counts even at level 1, one of quality 3 only at its
// max_lv.
int CountReadyEquipment(const ProtocolBuf::Resgetgeneral_Pb& details, int quality) {
  return int(std::ranges::count_if(OwnEquipment(details), [quality](const OwnPiece& piece) {
    return piece.row.quality > quality ||
           (piece.row.quality == quality && piece.lv == piece.row.max_lv);
  }));
}

int QualityOfReadyEquipment(const ProtocolBuf::Resgetgeneral_Pb& details, int quality) {
  const auto pieces = OwnEquipment(details);
  const auto least =
      std::ranges::min_element(pieces, {}, [](const OwnPiece& piece) { return piece.row.quality; });
  if (least == pieces.end()) return quality;
  EquipmentInfo row = least->row;
  // Climbs along next_id: from quality 2 with 3 asked, a next piece of quality 4 gives 4.
  while (row.quality < quality) {
    auto next = EquipmentInfoList::GetEquipInfoById(row.next_id, row.rebirth);
    // Demanding a strict rise also ends the loop if the rows form a circle.
    if (!next || next->quality <= row.quality) return quality;
    row = std::move(*next);
  }
  return row.quality;
}

int CountReadySkills(std::string_view skills, int level) {
  return int(
      std::ranges::count_if(TextParts::Entries(Trimmed(skills)),
                            [level](const TextParts& skill) { return skill.Int(1) >= level; }));
}

// Text without a colon, such as "0", counts as free and is not parsed.
Items UpgradeCost(const CardInfo& card) {
  return card.up_q_need.find(':') == std::string::npos ? Items() : ParseItems(card.up_q_need);
}

const CardInfo* NextRow(const CardInfo& card) {
  return card.up_q_id == 0 ? nullptr : CardInfoList::GetCardInfoById(card.up_q_id);
}

// Growth counts from level 2 on: at level 11, a score_add that rises from 10 to 12 brings 2 * 10 =
// 20.
int ScoreAfter(const CardModel& card, const CardInfo& next, int level) {
  const CardInfo& now = *card.cardInfo;
  return card.score() - now.score + next.score + (next.score_add - now.score_add) * (level - 1);
}

const SkillInfo* AwakenedSkill(const CardInfo& before, const CardInfo& after) {
  const GeneralInfo* general = after.generalInfo();
  if (before.rebirth != 0 || !general) return nullptr;
  const auto skills = general->GetSkillConditionsByRebirth(after.rebirth);
  // The quality must match exactly; a skill of a lower or higher one is not taken.
  const auto found = std::ranges::find(skills, after.quality, &SkillCondition::quality);
  return found == skills.end() ? nullptr : SkillInfoList::GetSkillInfoById(found->skillId);
}

bool AwakensStoneSlot(const CardInfo& before, const CardInfo& after) {
  return before.rebirth == 0 && before.rune_num < after.rune_num;
}

}  // namespace game
