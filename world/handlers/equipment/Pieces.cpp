/*
 * Lets cards wear pieces of equipment, refines and enchants these, and adds what they give to the
 * card's record. A worn piece is noted twice, as an id in the card's slot and as the card's id in
 * the piece, and PutPiece keeps the two in step. Refining and enchanting take a copy of the piece,
 * change it and send it with TellPiece. They leave lists of "attribute:value" in it, which
 * AddPieceBonus later reads together with the piece's row.
 */
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"
#include "world/rules/cards/Worn.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kNoSuchPiece{2306}, kCannotWearIt{2307}, kEnchantDoesNotFit{2308},
    kEnchantIsUsedUp{2309};

/// A copy of one of his pieces; refuses and returns nothing if he has no such piece.
std::optional<Newequipitem> OwnedPiece(int record, Visit& visit) {
  if (const Newequipitem* piece = PieceOf(record, visit)) return *piece;
  visit.Refuse(kNoSuchPiece);
  return std::nullopt;
}

// A handler changes a copy of the piece, so without this call the change is lost.
void TellPiece(const Newequipitem& piece, Visit& visit) {
  Resupnewequipitem_Pb news;
  news.set_is_new(0);
  *news.add_newequipitem() = piece;
  visit.Tell(Msg::Resupnewequipitem_Pb, news);
}

/// "0" holds every number.
bool Names(const std::string& list, int number) {
  // Just the bare text "0" is the wildcard; a 0 within a longer list matches the number 0 and
  // nothing else.
  return list == "0" || std::ranges::count(ParseInts(list), number) > 0;
}

// --- Wearing

/// Puts a piece, or 0, into a slot from 1. The one that was there becomes unworn.
void PutPiece(int card, int slot, int record, Visit& visit) {
  // The card must be his, which the callers check first. It is looked up anew on each call,
  // because WearPieces may fill several slots of it in one request.
  const int old = WornBy(*OwnCard(card, visit)).at(size_t(slot - 1));
  // With piece 7 in the slot, 9 coming and card 3, piece 7 gets wearer 0 and piece 9 gets wearer
  // 3. Ids for which there is no piece are passed over, so the same loop serves taking off and
  // empty slots.
  for (const auto& [id, wearer] : {std::pair(old, 0), {record, card}}) {
    if (!PieceOf(id, visit)) continue;
    Newequipitem change;
    change.set_id(id);
    change.set_c_id(wearer);
    TellPiece(change, visit);
  }
  Gbagitem change;
  change.set_id(card);
  // The setters stand in the order of the slots, so slot 1 is entry 0. The change carries the
  // card's id and this one slot.
  constexpr std::array kSetters{&Gbagitem::set_new_e_1, &Gbagitem::set_new_e_2,
                                &Gbagitem::set_new_e_3, &Gbagitem::set_new_e_4};
  std::invoke(kSetters[size_t(slot - 1)], change, record);
  visit.ChangeCard(change);
}

void WearPieces(const Requsenewequip_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  const int profession =
      visit.realm.rows.Find("DB/general_list", GeneralOf(card->c_id())).value().Int("profession");
  for (const int entry : asked.s_id()) {
    // The request names records of the bag, and the content of such a record is the id of the
    // piece.
    const auto piece = OwnedPiece(visit.Record(entry).content(), visit);
    if (!piece) return;
    // A worn piece must be taken off first. PutPiece empties the slot it fills, but not a slot on
    // another card that still holds this piece.
    if (piece->c_id() > 0) return visit.Refuse(kPieceIsWorn);
    const Row row = RowOfPiece(*piece, visit);
    // A reborn card is free of the level condition, whatever its present level.
    const bool hasLevel = card->lv() >= row.Int("need_lv") || RebirthOf(card->c_id()) > 0;
    if (!hasLevel || !Names(row.Text("profession"), profession) || IsMaterial(*card, visit))
      return visit.Refuse(kCannotWearIt);
    PutPiece(card->id(), row.Int("pos"), piece->id(), visit);
  }
  visit.Answer(Msg::Resusenewequip_Pb, Granted());
}

void TakeOffPiece(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto piece = OwnedPiece(asked.id(), visit);
  if (!piece || !OwnCard(piece->c_id(), visit)) return;
  // The request names just the piece; card and slot follow from the piece itself and its row.
  PutPiece(piece->c_id(), RowOfPiece(*piece, visit).Int("pos"), 0, visit);
  visit.Answer(Msg::Resdotakeoffnewequip, Granted());
}

void TakeOffAllPieces(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (!OwnCard(asked.id(), visit)) return;
  for (int slot = 1; slot <= kWornSlots; ++slot) PutPiece(asked.id(), slot, 0, visit);
  visit.Answer(Msg::Resdotakeoffcardnewequip, Granted());
}

// --- Refining

int ValueIn(const std::string& attributes, int attribute) {
  // An attribute that is not listed counts as 0, so a piece that was never refined needs no
  // special case in the sums.
  for (const TextParts& entry : TextParts::Entries(attributes)) {
    if (entry.Int(0) == attribute) return entry.Int(1);
  }
  return 0;
}

/// Returns the row of refining that a piece stands in, or nothing if it cannot be refined.
std::optional<Row> StepOf(const Newequipitem& piece, const Visit& visit) {
  // A refining_id of 0 means not refined yet, and then the piece's row names the first step.
  const int id =
      piece.refining_id() > 0 ? piece.refining_id() : RowOfPiece(piece, visit).Int("refining_id");
  return visit.realm.rows.Find("DB/new_equip_refining", id, "refining_id");
}

// The row depends on the slot and on the present refining level. Callers must therefore ask before
// they change that level. There must be a row for every level at which they ask, since value()
// throws without one.
Items RefiningItems(const char* column, const Newequipitem& piece, const Visit& visit) {
  const int slot = RowOfPiece(piece, visit).Int("pos");
  return visit.realm.rows
      .FindWhere("DB/new_equip_refining_need", {{"pos", slot}, {"lv", piece.r_lv()}})
      .value()
      .ItemsIn(column);
}

/// A level adds to those attributes that the piece has.
void RefineOnce(Newequipitem& piece, const Row& step, const Visit& visit) {
  // The list is built anew from the attributes in the piece's row. With own attributes 1 and 2, a
  // gain so far of "1:10" and a step that adds "1:5|3:9", attribute 1 gets 15, attribute 2 gets 0,
  // and 3 is left out.
  std::string added;
  for (const TextParts& own : TextParts::Entries(RowOfPiece(piece, visit).Text("eft"))) {
    const int attribute = own.Int(0);
    Append(added, engine::Format(
                      "{0}:{1}", attribute,
                      ValueIn(piece.r_eft(), attribute) + ValueIn(step.Text("add"), attribute)));
  }
  piece.set_r_eft(added);
  piece.set_r_score(piece.r_score() + step.Int("add_score"));
  piece.set_r_lv(piece.r_lv() + 1);
  // Matters for the first refining, when the piece had no step of its own, and for RaiseRefining,
  // which passes in the next step.
  piece.set_refining_id(step.Int("refining_id"));
}

void RefinePiece(const Reqdonewenhanced_Pb& asked, Visit& visit) {
  auto piece = OwnedPiece(asked.id(), visit);
  if (!piece) return;
  const auto step = StepOf(*piece, visit);
  if (!step || piece->r_lv() >= step->Int("max_lv")) return visit.Refuse(kAtItsHighest);
  if (!visit.Pay(RefiningItems("need", *piece, visit))) return;
  // The first level is already paid for when the loop starts. Later rounds ask for the price
  // again, because the level has risen, and a failed Take ends the loop without a refusal. The
  // piece is sent once, with all the levels gained.
  do {
    RefineOnce(*piece, *step, visit);
  } while (asked.all() == 1 && piece->r_lv() < step->Int("max_lv") &&
           visit.Take(RefiningItems("need", *piece, visit)));
  TellPiece(*piece, visit);
  visit.Answer(Msg::resdonewenhanced, Granted());
  CountDeed(Deed::ImproveEquipment, visit);
}

void RaiseRefining(const Reqdonewupquality_Pb& asked, Visit& visit) {
  auto piece = OwnedPiece(asked.id(), visit);
  if (!piece) return;
  const auto step = StepOf(*piece, visit);
  // The counterpart of RefinePiece: the step must be completed before the next one opens.
  if (!step || piece->r_lv() < step->Int("max_lv")) return visit.Refuse();
  const auto next =
      visit.realm.rows.Find("DB/new_equip_refining", step->Int("next_refining_id"), "refining_id");
  if (!next) return visit.Refuse(kAtItsHighest);
  if (!visit.Pay(RefiningItems("need", *piece, visit))) return;
  // Going to the next step is itself a refining with that step's gains. The level is not reset: a
  // step that ends at 10 leads to level 11 in the next.
  RefineOnce(*piece, *next, visit);
  TellPiece(*piece, visit);
  visit.Answer(Msg::resdonewupquality, Granted());
}

void ResetRefining(const Reqdonewupquality_Pb& asked, Visit& visit) {
  auto piece = OwnedPiece(asked.id(), visit);
  if (!piece) return;
  if (piece->r_lv() < 1) return visit.Refuse();
  // Must come before the level is cleared, because the level selects the row of what is returned.
  // The enchantment of the piece stays.
  visit.Give(RefiningItems("recycled", *piece, visit));
  piece->set_r_eft("0");
  piece->set_r_score(0);
  piece->set_r_lv(0);
  piece->set_refining_id(0);
  TellPiece(*piece, visit);
  visit.Answer(Msg::resresetnewequipment, Granted());
}

// --- Enchanting

void TellEnchants(Visit& visit) {
  Resupenchantitem_Pb reply;
  reply.set_is_new(1);
  for (const Row& enchant : visit.realm.rows.All("DB/enchant")) {
    // The note holds the uses left plus one, so that 0 can mean not learned. A note of 1 is a
    // learned enchant with no uses left, and a note of 3 has two.
    if (LearnedNote(enchant, visit) == 0) continue;
    Enchantitem& learned = *reply.add_enchantitem();
    learned.set_s_id(enchant.Int("id"));
    learned.set_num(LearnedNote(enchant, visit) - 1);
    learned.set_check_num(enchant.Int("num") > 0);
  }
  visit.Answer(Msg::Resupenchantitem_Pb, reply);
}

void EnchantPiece(const Requseenchant_Pb& asked, Visit& visit) {
  auto piece = OwnedPiece(asked.id(), visit);
  if (!piece) return;
  const auto enchant = visit.realm.rows.Find("DB/enchant", asked.s_id());
  // An unknown enchant and one for another slot get the same refusal.
  if (!enchant || !Names(enchant->Text("can_pos"), RowOfPiece(*piece, visit).Int("pos")))
    return visit.Refuse(kEnchantDoesNotFit);
  // An enchant with a study_need of 0 is not counted. For the others a use lowers the note by one,
  // so a note of 3 becomes 2 and one use remains.
  if (enchant->Int("study_need") != 0 && --LearnedNote(*enchant, visit) < 1)
    return visit.Refuse(kEnchantIsUsedUp);
  if (!visit.Pay(enchant->ItemsIn("need_item"))) return;
  std::string rolled;
  for (const TextParts& range : TextParts::Entries(enchant->Text("eft"))) {
    // An entry is attribute, lowest and highest value. For "4:10:15" Chance is asked for one of 6
    // values; the added 1 is what lets the highest be rolled.
    Append(rolled, engine::Format("{0}:{1}", range.Int(0),
                                  range.Int(1) + visit.Chance(range.Int(2) - range.Int(1) + 1)));
  }
  // The new enchantment takes the place of the former one. Its score comes from the row and does
  // not depend on the roll.
  piece->set_s_id(asked.s_id());
  piece->set_s_eft(rolled);
  piece->set_s_score(enchant->Int("score"));
  TellPiece(*piece, visit);
  Resuseenchant_Pb reply;
  reply.set_new_eft(rolled);
  visit.Answer(Msg::Resuseenchant_Pb, reply);
}

// --- What the pieces add

/// A piece's second and third attribute count once it is refined far enough.
void AddPieceBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  for (const int id : WornBy(card)) {
    const Newequipitem* piece = id != 0 ? PieceOf(id, visit) : nullptr;
    if (!piece) continue;
    const Row row = RowOfPiece(*piece, visit);
    // One refining level for each attribute line, the first being open from the start. With 5 and
    // 10 in the row, a piece at level 7 counts two lines. Lines after the third are not read.
    const std::array opensAt{0, row.Int("deputy_unlock_lv"), row.Int("deputy_unlock_2_lv")};
    const auto lines = TextParts::Entries(row.Text("eft"));
    for (size_t i = 0; i < std::min(lines.size(), opensAt.size()); ++i) {
      const int attribute = lines[i].Int(0);
      // Gains of a line that is still shut are already kept in r_eft, so they count in full as
      // soon as it opens.
      if (piece->r_lv() >= opensAt[i])
        AddAttribute(record, attribute, lines[i].Int(1) + ValueIn(piece->r_eft(), attribute));
    }
    AddAttributes(record, piece->s_eft());
    // The score is the sum of three stored numbers and takes no account of lines that are shut.
    power.score += row.Int("score") + piece->s_score() + piece->r_score();
  }
}

/// Each tier that is reached adds its attribute; the highest of them states the power of all.
void AddSuitBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  if (std::ranges::max(WornBy(card)) == 0) return;
  // An entry holds a suit and how many of its pieces are worn.
  for (const TextParts& worn : TextParts::Entries(SuitsOf(card, visit))) {
    const Row suit = visit.realm.rows.Find("DB/new_equip_suit", worn.Int(0)).value();
    // With four pieces worn, tiers for two and for four both add their attribute.
    for (const TextParts& tier : TextParts::Entries(suit.Text("eft"))) {
      if (worn.Int(1) >= tier.Int(0)) AddAttribute(record, tier.Int(1), tier.Int(2));
    }
    int score = 0;
    // Here a later tier replaces the earlier one: "2:100|4:250" with four pieces gives 250, not
    // 350. The tiers must therefore stand in rising order.
    for (const TextParts& tier : TextParts::Entries(suit.Text("score"))) {
      if (worn.Int(1) >= tier.Int(0)) score = tier.Int(1);
    }
    power.score += score;
  }
}

}  // namespace

void AddPieces(Handlers& handlers) {
  handlers.On(Msg::Requsenewequip_Pb, WearPieces);
  handlers.On(Msg::Reqdotakeoffnewequip, TakeOffPiece);
  handlers.On(Msg::Reqdotakeoffcardnewequip, TakeOffAllPieces);
  handlers.On(Msg::reqdonewenhanced, RefinePiece);
  handlers.On(Msg::reqdonewupquality, RaiseRefining);
  handlers.On(Msg::reqresetnewequipment, ResetRefining);
  handlers.On(Msg::Requpenchantitem_Pb, TellEnchants);
  handlers.On(Msg::Requseenchant_Pb, EnchantPiece);
  handlers.AddBonus(AddPieceBonus);
  handlers.AddBonus(AddSuitBonus);
}

}  // namespace game::world
