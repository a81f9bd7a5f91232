#include "app/text/TextParts.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/handlers/home/Home.h"
#include "world/rules/GeneralOfMonth.h"
#include "world/rules/cards/Worn.h"

// Selling, using, opening and choosing; the changes of the bag go out behind the answers.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kCardBagIsFull{2009};

std::optional<Row> RowOf(const Storageitem& record, Visit& visit) {
  if (record.id() == 0) return {};
  return visit.realm.rows.Item(ItemType(record.item_type()), record.item_id());
}

void Sell(const Reqsellitem_Pb& asked, Visit& visit) {
  const Storageitem record = visit.Record(asked.id());
  const auto row = RowOf(record, visit);
  if (IsWorn(record, visit)) return visit.Refuse(kPieceIsWorn);
  if (!row || !visit.TakeFromRecord(asked.id(), asked.num())) return visit.Refuse(TooFewItems);
  const int price = row->Int("sell_price") * asked.num();
  visit.Give({ItemType::Coin, 1, price});
  Ressellcom_Pb answer;
  answer.set_coin(price);
  visit.Answer(Msg::Ressellitem_Pb, answer);
}

/// How many of so many uses have room for the cards that each of them brings.
int UsesThatFit(int count, const Items& gains, const Visit& visit) {
  int cards = 0;
  for (const ItemData& item : gains) cards += item.type == ItemType::Card ? item.num : 0;
  if (cards < 1) return count;
  const int owned = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size();
  return std::min(count, (visit.Has(ItemType::CardLibCapacity) - owned) / cards);
}

/// What an item does when it is used is what its row lists under "effect".
void Use(const Reqstorageuse_Pb& asked, Visit& visit) {
  const Storageitem record = visit.Record(asked.id());
  const auto row = RowOf(record, visit);
  // Who opens all chests asks for as many as he has keys, however few chests there are.
  int count = std::min(asked.num(), record.item_num());
  if (!row || count < 1) return visit.Refuse(TooFewItems);
  constexpr int kEgg = 5, kLetter = 9;
  const int func = row->Int("func");
  const Items each =
      func == kLetter ? Items{{ItemType::Card, 0, 1}} : ParseItems(row->Text("effect"));
  count = UsesThatFit(count, each, visit);
  if (count < 1) return visit.Refuse(kCardBagIsFull);
  if (visit.Level() < row->Int("need_lv")) return visit.Refuse(TooLowLevel);
  if (!visit.Pay(Times(row->ItemsIn("need"), count))) return;
  visit.TakeFromRecord(asked.id(), count);
  Resstorageuse_Pb answer;
  if (func == kEgg) {
    HatchEggs(record.item_id(), count, visit);
    return visit.Answer(Msg::Resstorageuse_Pb, answer);
  }
  if (const auto enchant = visit.realm.rows.Find("DB/enchant", record.item_id(), "study_need")) {
    LearnEnchant(*enchant, count, visit);
    answer.set_enchant_id(enchant->Int("id"));
  }
  for (const ItemData& item : func == kLetter ? OpenLetters(count, visit) : Times(each, count)) {
    visit.Give(item);
    WriteItem(item, *answer.add_storageget());
  }
  visit.Answer(Msg::Resstorageuse_Pb, answer);
}

void Choose(const Reqstorageuseselect_Pb& asked, Visit& visit) {
  const auto row = RowOf(visit.Record(asked.id()), visit);
  const Items offered = row ? ParseItems(row->Text("effect")) : Items();
  const auto chosen = std::ranges::find_if(offered, [&](const ItemData& item) {
    return int(item.type) == asked.item_type() && item.id == asked.item_id();
  });
  if (chosen != offered.end() && UsesThatFit(asked.num(), {*chosen}, visit) < asked.num()) {
    return visit.Refuse(kCardBagIsFull);
  }
  if (chosen == offered.end() || !visit.TakeFromRecord(asked.id(), asked.num())) {
    return visit.Refuse(TooFewItems);
  }
  visit.Give(Times({*chosen}, asked.num()));
}

/// Equipment is taken apart into what its row lists.
void TakeApart(const Reqbatchsellitem_Pb& asked, Visit& visit) {
  Resdodecompose_Pb answer;
  for (const int id : asked.sell()) {
    const auto row = RowOf(visit.Record(id), visit);
    if (IsWorn(visit.Record(id), visit)) return visit.Refuse(kPieceIsWorn);
    if (!row || !visit.TakeFromRecord(id, 1)) continue;
    for (const ItemData& item : ParseItems(row->Text("decompose"))) {
      visit.Give(item);
      WriteItem(item, *answer.mutable_getitems_pb()->add_iteminfo());
    }
  }
  visit.Answer(Msg::Resbatchsellitem_Pb, answer);
}

/// Chips of a skin become the skin: the row says which, and how many it takes.
void ComposeSkin(const Reqgeneralshape_Pb& asked, Visit& visit) {
  const auto row = RowOf(visit.Record(asked.id()), visit);
  const TextParts effect(row ? row->Text("effect") : "", ':');
  if (effect.Int(0) == 0 || !visit.TakeFromRecord(asked.id(), effect.Int(1))) {
    return visit.Refuse(TooFewItems);
  }
  if (visit.Has({ItemType::Skin, effect.Int(0), 1})) return visit.Refuse(HadAlready);
  visit.Give({ItemType::Skin, effect.Int(0), 1});
}

}  // namespace

void AddBag(Handlers& handlers) {
  handlers.On(Msg::Reqsellitem_Pb, Sell);
  handlers.On(Msg::Reqstorageuse_Pb, Use);
  handlers.On(Msg::Reqstorageuseselect_Pb, Choose);
  handlers.On(Msg::Reqbatchsellitem_Pb, TakeApart);
  handlers.On(Msg::ReqComposeShape, ComposeSkin);
}

}  // namespace game::world
