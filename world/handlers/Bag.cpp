#include "app/text/Fields.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"

// Selling, using, opening and choosing; the changes of the bag go out behind the answers.
namespace game::world {
namespace {

using namespace ProtocolBuf;

std::string TableOf(const Storageitem& record) {
  if (record.item_type() == int(ItemType::Stone)) return "DB/general_stone";
  if (record.item_type() != int(ItemType::CardNewEquip)) return "DB/prop_list";
  return "DB/new_equip_list_" + std::to_string(record.item_id()).substr(0, 1);
}

std::optional<Row> RowOf(const Storageitem& record, Visit& visit) {
  if (record.id() == 0) return {};
  return visit.realm.rows.Find(TableOf(record), record.item_id());
}

Items Times(Items items, int count) {
  for (ItemData& item : items) item.num *= count;
  return items;
}

/// Tells the client of something won, in one of the records that answers have for it.
void Write(const ItemData& item, auto& record) {
  record.set_type(int(item.type));
  record.set_id(item.id);
  record.set_num(item.num);
}

void Sell(const Reqsellitem_Pb& asked, Visit& visit) {
  const Storageitem record = visit.Record(asked.id());
  const auto row = RowOf(record, visit);
  if (!row || !visit.TakeFromRecord(asked.id(), asked.num())) return visit.Refuse(TooFewItems);
  const int price = row->Int("sell_price") * asked.num();
  visit.Give({ItemType::Coin, 1, price});
  Ressellcom_Pb answer;
  answer.set_coin(price);
  visit.Answer(Msg::Ressellitem_Pb, answer);
}

/// What an item does when it is used is what its row lists under "effect".
void Use(const Reqstorageuse_Pb& asked, Visit& visit) {
  const Storageitem record = visit.Record(asked.id());
  const auto row = RowOf(record, visit);
  if (!row || asked.num() < 1 || record.item_num() < asked.num()) return visit.Refuse(TooFewItems);
  if (!visit.Take(Times(ParseItems(row->Text("need")), asked.num()))) {
    return visit.Refuse(TooFewItems);
  }
  visit.TakeFromRecord(asked.id(), asked.num());
  Resstorageuse_Pb answer;
  for (const ItemData& item : Times(ParseItems(row->Text("effect")), asked.num())) {
    visit.Give(item);
    Write(item, *answer.add_storageget());
  }
  visit.Answer(Msg::Resstorageuse_Pb, answer);
}

void Choose(const Reqstorageuseselect_Pb& asked, Visit& visit) {
  const auto row = RowOf(visit.Record(asked.id()), visit);
  const Items offered = row ? ParseItems(row->Text("effect")) : Items();
  const auto chosen = std::ranges::find_if(offered, [&](const ItemData& item) {
    return int(item.type) == asked.item_type() && item.id == asked.item_id();
  });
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
    if (!row || !visit.TakeFromRecord(id, 1)) continue;
    for (const ItemData& item : ParseItems(row->Text("decompose"))) {
      visit.Give(item);
      Write(item, *answer.mutable_getitems_pb()->add_iteminfo());
    }
  }
  visit.Answer(Msg::Resbatchsellitem_Pb, answer);
}

/// Chips of a skin become the skin: the row says which, and how many it takes.
void ComposeSkin(const Reqgeneralshape_Pb& asked, Visit& visit) {
  const auto row = RowOf(visit.Record(asked.id()), visit);
  const Fields effect(row ? row->Text("effect") : "", ':');
  if (effect.Int(0) == 0 || !visit.TakeFromRecord(asked.id(), effect.Int(1))) {
    return visit.Refuse(TooFewItems);
  }
  Resupshape_Pb news;
  news.set_is_new(0);
  news.add_new_shape(effect.Int(0));
  visit.Tell(Msg::Resupshape_Pb, news);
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
