/*
 * Answers questions about equipment from the player's list of pieces and the slots of his cards. A
 * slot holds the number of a piece's record; the piece leads on to its table row and its wearer.
 * The uses of enchants are kept apart from this, in the notes.
 */
#include "world/rules/cards/Worn.h"

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "world/rules/Claims.h"

namespace game::world {

const ProtocolBuf::Newequipitem* PieceOf(int record, const Visit& visit) {
  const auto& pieces = visit.role.game.Read(Msg::ReqgetNewEquip).newequipitem();
  const auto found = std::ranges::find(pieces, record, &ProtocolBuf::Newequipitem::id);
  return found == pieces.end() ? nullptr : &*found;
}

Row RowOfPiece(const ProtocolBuf::Newequipitem& piece, const Visit& visit) {
  // Needs a table row for the piece: value() throws without one.
  return visit.realm.rows.Item(ItemType::CardNewEquip, piece.e_id()).value();
}

bool IsWorn(const ProtocolBuf::Storageitem& record, const Visit& visit) {
  // For this type of item the content is the piece's record number. Other types are not looked up,
  // as their content could match a piece by chance.
  const auto* piece = record.item_type() == int(ItemType::CardNewEquip)
                          ? PieceOf(record.content(), visit)
                          : nullptr;
  return piece && piece->c_id() > 0;
}

int& LearnedNote(const Row& enchant, Visit& visit) {
  return visit.role.notes.Number("equipment/enchant/" + enchant.Text("id"));
}

void LearnEnchant(const Row& enchant, int scrolls, Visit& visit) {
  int& note = LearnedNote(enchant, visit);
  // The first scroll lifts 0 to 1 before it adds. Two scrolls of 10 uses give 21, which is 20 uses
  // left; one more gives 31.
  note = std::max(note, 1) + scrolls * enchant.Int("num");
}

std::array<int, kWornSlots> WornBy(const ProtocolBuf::Gbagitem& card) {
  std::array records{card.new_e_1(), card.new_e_2(), card.new_e_3(), card.new_e_4()};
  // Turns negative numbers into 0, so that callers have one value for an empty slot.
  for (int& record : records) record = std::max(record, 0);
  return records;
}

bool IsIdle(const ProtocolBuf::Gbagitem& card) {
  // A slot that is listed with 0 holds no stone.
  const bool hasStones = std::ranges::any_of(TextParts::Entries(card.stone()),
                                             [](const TextParts& slot) { return slot.Int(1) > 0; });
  const bool isAway = !TextParts::Entries(card.corps()).empty() || card.is_explore() > 0;
  return !hasStones && !isAway && std::ranges::max(WornBy(card)) == 0;
}

std::string SuitsOf(const ProtocolBuf::Gbagitem& card, const Visit& visit) {
  // The map sorts the suits by id. Three pieces of suit 4 and one of suit 7 give "4:3|7:1"; pieces
  // without a suit are counted under 0 and left out.
  std::map<int, int> counts;
  for (const int record : WornBy(card)) {
    if (const auto* piece = PieceOf(record, visit))
      ++counts[RowOfPiece(*piece, visit).Int("suit_id")];
  }
  std::string text;
  for (const auto& [suit, count] : counts) {
    if (suit != 0) Append(text, engine::Format("{0}:{1}", suit, count));
  }
  return text;
}

}  // namespace game::world
