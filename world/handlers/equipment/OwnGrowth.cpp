/*
 * Raises a general's skills and the level and quality of the pieces he is born with. The three
 * handlers take the same path: find the card, load its Growth as a copy, read the row with price
 * and limits, pay, change the copy and store it with SetGrowth. A refusal before that last step
 * leaves the stored growth as it was. EnhanceOwnPiece lifts a piece to the highest level of its
 * quality, and from there RaiseOwnPiece starts it anew in the next one.
 */
#include "world/handlers/cards/CardHandlers.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCardIsTooLow{2303};

void RaiseSkill(const Requpgeneralskill_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  Growth growth = GrowthOf(visit, *card);
  const auto skills = SkillsOf(visit.realm.rows, card->c_id(), growth);
  const auto skill = std::ranges::find(skills, asked.s_id(), &OwnSkill::id);
  if (skill == skills.end()) return visit.Refuse(kCardIsTooLow);
  // The price and the needed card level stand in the row of the level to be reached, so a skill at
  // level 4 reads row 5.
  const auto next = SkillLevelRow(visit.realm.rows, skill->lv + 1, RebirthOf(card->c_id()));
  if (!next) return visit.Refuse(kAtItsHighest);
  if (card->lv() < next->Int("need_lv")) return visit.Refuse(kCardIsTooLow);
  if (!visit.Pay({{ItemType::Coin, 0, next->Int("need_coin")},
                  {ItemType::SkillPoint, 0, next->Int("need_point")}}))
    return;
  // The stored list may be shorter than the list of skills, and a skill without an entry is at
  // level 1. Two stored levels and four skills become four entries, the last two being 1. The
  // maximum keeps a longer list from being cut, and the resize must come before the index is used.
  growth.skillLevels.resize(std::max(growth.skillLevels.size(), skills.size()), 1);
  ++growth.skillLevels[size_t(skill - skills.begin())];
  SetGrowth(visit, card->id(), growth);
  visit.Answer(Msg::Resupgeneralskill_Pb, Granted());
  CountDeed(Deed::RaiseSkill, visit);
}

/// One level, or as many as he can pay.
void EnhanceOwnPiece(const Reqenhanced_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  if (asked.pos() < 1 || asked.pos() > kOwnSlots) return visit.Refuse();
  Growth growth = GrowthOf(visit, *card);
  // A reference into the copy, so changes to the piece reach SetGrowth with the rest.
  Growth::Piece& piece = growth.equipment[size_t(asked.pos() - 1)];
  const Row row = PieceRow(visit.realm.rows, asked.pos() - 1, piece).value();
  if (piece.lv >= row.Int("max_lv")) return visit.Refuse(kAtItsHighest);
  // A piece as good as its card may still be enhanced; RaiseOwnPiece refuses at equality, since it
  // would lift the piece above the card.
  if (piece.quality > QualityOf(card->c_id())) return visit.Refuse(kCardIsTooLow);
  if (!visit.Pay(row.ItemsIn("need"))) return;
  const int before = piece.lv++;
  // The first level goes through Pay, which decides whether the request succeeds at all. For
  // further levels a failed Take just ends the loop, and the levels already paid for stay. Each
  // one costs the same, because the row is not read again.
  while (asked.all() == 1 && piece.lv < row.Int("max_lv") && visit.Take(row.ItemsIn("need")))
    ++piece.lv;
  SetGrowth(visit, card->id(), growth);
  Resenhanced_Pb reply;
  reply.set_num(piece.lv - before);
  visit.Answer(Msg::Resenhanced_Pb, reply);
  CountDeed(Deed::ImproveEquipment, visit);
}

void RaiseOwnPiece(const Reqequipupqua_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  if (asked.pos() < 1 || asked.pos() > kOwnSlots) return visit.Refuse();
  Growth growth = GrowthOf(visit, *card);
  Growth::Piece& piece = growth.equipment[size_t(asked.pos() - 1)];
  const Row row = PieceRow(visit.realm.rows, asked.pos() - 1, piece).value();
  if (row.Int("next_id") == 0) return visit.Refuse(kAtItsHighest);
  if (piece.lv < row.Int("max_lv")) return visit.Refuse();
  if (piece.quality >= QualityOf(card->c_id())) return visit.Refuse(kCardIsTooLow);
  if (!visit.Pay(row.ItemsIn("next_need"))) return;
  // Replaces the whole piece, so its level falls back to the default of a new one.
  piece = {.quality = QualityOfPiece(row.Int("next_id"))};
  SetGrowth(visit, card->id(), growth);
  visit.Answer(Msg::Resequipupqua_Pb, Granted());
}

}  // namespace

void AddOwnGrowth(Handlers& handlers) {
  handlers.On(Msg::Requpgeneralskill_Pb, RaiseSkill);
  handlers.On(Msg::Reqenhanced_Pb, EnhanceOwnPiece);
  handlers.On(Msg::Reqequipupqua_Pb, RaiseOwnPiece);
}

}  // namespace game::world
