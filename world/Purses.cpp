// What a player owns, and how each kind of item is given and taken.
#include <google/protobuf/descriptor.h>

#include <climits>

#include "engine/base/Log.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"
#include "world/Visit.h"
#include "world/rules/Calendar.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Wardrobe.h"
#include "world/rules/cards/Worn.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

/// A count that stands in a field of a kept answer, and the message that tells a new count.
struct Purse {
  ItemType type;
  int answer;
  const char* field;
  int news;  // 0 = the client counts along
};
constexpr Purse kPurses[] = {
    {ItemType::Coin, Msg::Requsermain_Pb, "coin", Msg::Resusercoin_Pb},
    {ItemType::Gold, Msg::Requsermain_Pb, "gold", Msg::Resusergold_Pb},
    {ItemType::RechargeGold, Msg::Requsermain_Pb, "gold", Msg::Resusergold_Pb},
    {ItemType::Action, Msg::Requsermain_Pb, "action", Msg::Resuseraction_Pb},
    {ItemType::Friendship, Msg::Requsermain_Pb, "f_value", Msg::Resuserfvalue_Pb},
    {ItemType::SkillPoint, Msg::Requsermain_Pb, "skill_point", Msg::Resuserskillpoint_Pb},
    {ItemType::GeneralSoul, Msg::Requsermain_Pb, "general_return", 0},
    {ItemType::Exp, Msg::Requsermain_Pb, "exp", 0},
    {ItemType::Lv, Msg::Requsermain_Pb, "lv", 0},
    {ItemType::VipExp, Msg::Requsermain_Pb, "vip_exp", 0},
    {ItemType::VipLv, Msg::Requsermain_Pb, "vip_lv", 0},
    {ItemType::Feats, Msg::Requserfeat_Pb, "feat", Msg::Resuserfeat_Pb},
    {ItemType::CarnivalCoin, Msg::Reqgetusercarnivalcoin, "carnival_coin",
     Msg::Resgetusercarnivalcoin},
    {ItemType::CardLibCapacity, Msg::Reqgeneralbag_Pb, "num", Msg::Resgeneralbag_Pb},
};

const Purse* PurseOf(ItemType type) {
  const auto found = std::ranges::find(kPurses, type, &Purse::type);
  return found == std::end(kPurses) ? nullptr : found;
}

/// The note that counts any other currency.
std::string NoteOf(ItemType type) { return "purse/" + NameOf(type); }

int Clamped(int64_t count) { return int(std::clamp<int64_t>(count, 0, INT_MAX)); }

const google::protobuf::FieldDescriptor* FieldNamed(const Message& message, const char* name) {
  return message.GetDescriptor()->FindFieldByName(name);
}

void SetNumber(Message& message, const char* field, int value) {
  message.GetReflection()->SetInt32(&message, FieldNamed(message, field), value);
}

void AddToPurse(ItemType type, int count, Visit& visit) {
  const int total = Clamped(int64_t(visit.Has(type)) + count);
  const Purse* purse = PurseOf(type);
  if (!purse) {
    visit.role.notes.Number(NoteOf(type)) = total;
    return;
  }
  Message& answer = visit.role.game.Own(purse->answer);
  SetNumber(answer, purse->field, total);
  if (type == ItemType::CardLibCapacity) {
    visit.role.game.Change(Msg::Reqgetgeneralbagnum).set_num(total);
  }
  if (!purse->news) return;
  const auto news = visit.realm.game.Make(visit.realm.game.KeyOf(purse->news));
  CopyShared(answer, *news);
  visit.role.Tell(purse->news, *news);
}

// --- Levels and privileges

std::optional<Row> LevelRow(int level, const Visit& visit) {
  return visit.realm.rows.Find("DB/user_lv", level, "lv");
}

/// A level brings stamina and places for cards. Returns false at the highest.
bool RaiseLevel(Visit& visit) {
  const auto now = LevelRow(visit.Level(), visit), next = LevelRow(visit.Level() + 1, visit);
  if (!now || !next) return false;
  visit.ChangeMain().set_lv(visit.Level() + 1);
  visit.Give({ItemType::Action, 0, next->Int("get_action")});
  visit.Give({ItemType::CardLibCapacity, 0, next->Int("g_s_num") - now->Int("g_s_num")});
  return true;
}

void GiveLevels(int levels, int experience, Visit& visit) {
  // The client adds the places of a level itself, so the totals have to come behind the level.
  const size_t first = visit.role.news.size();
  while (levels > 0 && RaiseLevel(visit)) --levels;
  int left = Clamped(int64_t(visit.Main().exp()) + experience);
  auto next = LevelRow(visit.Level() + 1, visit);
  while (next && left >= next->Int("need_exp") && RaiseLevel(visit)) {
    left -= next->Int("need_exp");
    next = LevelRow(visit.Level() + 1, visit);
  }
  visit.ChangeMain().set_exp(next ? left : 0);
  visit.role.Tell(Msg::Resuserexp_Pb, *visit.PartOfMain(Msg::Resuserexp_Pb));
  auto& news = visit.role.news;
  std::rotate(news.begin() + first, news.end() - 1, news.end());
}

void GiveVip(int levels, int experience, Visit& visit) {
  Resusermain_Pb& main = visit.ChangeMain();
  main.set_vip_exp(Clamped(int64_t(main.vip_exp()) + experience));
  while (const auto next = visit.realm.rows.Find("DB/vip_info", main.vip_lv() + 1, "lv")) {
    const int needed = next->Int("need_money");
    if (levels-- > 0) main.set_vip_exp(std::max(main.vip_exp(), needed));
    if (main.vip_exp() < needed) break;
    main.set_vip_lv(main.vip_lv() + 1);
  }
}

/// The id is the card's length in days; 999 is for good.
void GivePrivilege(const ItemData& card, Visit& visit) {
  Resuserprivilege_Pb until = visit.role.game.Read(Msg::Requserprivilege_Pb);
  const auto longer = [&](int end) {
    return Clamped(std::max(visit.Now(), end) + int64_t(card.num) * card.id * kDay);
  };
  // A card that only begins now counts as claimed until yesterday, so that no earlier day is paid.
  // One that has ended since the device's midnight still owes him those.
  const int midnight = visit.Now() - (visit.Now() + visit.realm.clock.DeviceZone()) % kDay;
  const auto claimed = [&](int last, bool runs) {
    return runs ? last : std::max(last, visit.Now() - kDay);
  };
  if (card.id == 7) {
    until.set_p_7_get_time(claimed(until.p_7_get_time(), until.p_7_time() >= midnight));
    until.set_p_7_time(longer(until.p_7_time()));
  } else if (card.id == 30) {
    until.set_p_30_get_time(claimed(until.p_30_get_time(), until.p_30_time() >= midnight));
    until.set_p_30_time(longer(until.p_30_time()));
  } else if (card.id == 999) {
    until.set_p_999_get_time(claimed(until.p_999_get_time(), until.p_999_time() != 0));
    until.set_p_999_time(visit.Now());
  }
  visit.Tell(Msg::Resuserprivilege_Pb, until);
}

// --- The bag

const auto& BagOf(const Visit& visit) {
  return visit.role.game.Read(Msg::Requpstorageitem_Pb).storageitem();
}

bool Holds(const Storageitem& record, const ItemData& item) {
  return record.item_type() == int(item.type) && record.item_id() == item.id;
}

/// The number of a record that is gone is not used again: the client may still be asking for it.
int NewRecord(const auto& records, const char* note, Visit& visit) {
  int& last = visit.role.notes.Number(note);
  for (const auto& record : records) last = std::max(last, record.id());
  return ++last;
}

void SetCount(const Storageitem& record, int count, Visit& visit) {
  Resupstorageitem_Pb news;
  news.set_is_new(0);
  if (count > 0) {
    Storageitem& changed = *news.add_storageitem();
    changed.set_id(record.id());
    changed.set_item_num(count);
  } else {
    news.add_del(record.id());
    if (record.item_type() == int(ItemType::CardNewEquip)) {
      Resupnewequipitem_Pb gone;
      gone.set_is_new(0);
      gone.add_del(record.content());
      visit.Tell(Msg::Resupnewequipitem_Pb, gone);
    }
  }
  visit.Tell(Msg::Resupstorageitem_Pb, news);
}

void GiveToBag(const ItemData& item, int content, Visit& visit) {
  for (const Storageitem& record : BagOf(visit)) {
    if (content != 0 || !Holds(record, item)) continue;
    return SetCount(record, Clamped(int64_t(record.item_num()) + item.num), visit);
  }
  Resupstorageitem_Pb news;
  news.set_is_new(0);
  Storageitem& fresh = *news.add_storageitem();
  fresh.set_id(NewRecord(BagOf(visit), "world/lastItem", visit));
  fresh.set_item_type(int(item.type));
  fresh.set_item_id(item.id);
  fresh.set_item_num(item.num);
  fresh.set_content(content);
  fresh.set_end_time(0);
  visit.Tell(Msg::Resupstorageitem_Pb, news);
}

void TakeFromBag(const ItemData& cost, Visit& visit) {
  int left = cost.num;
  for (const Storageitem& record : std::vector(BagOf(visit).begin(), BagOf(visit).end())) {
    const int taken = Holds(record, cost) ? std::min(left, record.item_num()) : 0;
    if (taken > 0) SetCount(record, record.item_num() - taken, visit);
    left -= taken;
  }
}

/// A piece of equipment has a record of its own, for which one of the bag stands.
void GiveEquipment(int id, Visit& visit) {
  Resupnewequipitem_Pb news;
  news.set_is_new(0);
  Newequipitem& fresh = *news.add_newequipitem();
  for (const char* number : {"s_id", "s_score", "c_id", "r_score", "r_lv", "refining_id"}) {
    SetNumber(fresh, number, 0);
  }
  const auto& owned = visit.role.game.Read(Msg::ReqgetNewEquip).newequipitem();
  fresh.set_id(NewRecord(owned, "world/lastEquipment", visit));
  fresh.set_e_id(id);
  fresh.set_r_eft("0");
  visit.Tell(Msg::Resupnewequipitem_Pb, news);
  GiveToBag({ItemType::CardNewEquip, id, 1}, fresh.id(), visit);
}

// --- Cards

const auto& CardsOf(const Visit& visit) {
  return visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
}

/// The records of the cards of one kind that are idle.
std::vector<int> SpareCards(int card, const Visit& visit) {
  std::vector<int> spare;
  for (const Gbagitem& owned : CardsOf(visit)) {
    if (owned.c_id() == card && IsIdle(owned)) spare.push_back(owned.id());
  }
  return spare;
}

/// The first cost that he cannot pay, with all that is asked of the same item.
std::optional<ItemData> Lacking(const Items& costs, const Visit& visit) {
  for (const ItemData& cost : costs) {
    int64_t asked = 0;
    for (const ItemData& other : costs) {
      const bool isSameId = other.id == cost.id || !ItemData::IDValid(cost.type);
      if (other.type == cost.type && isSameId) asked += other.num;
    }
    if (cost.num < 0 || visit.Has(cost) < asked) return cost;
  }
  return {};
}

Report ReasonFor(ItemType lacking) {
  if (lacking == ItemType::Coin) return TooFewCoins;
  if (lacking == ItemType::Gold) return TooLittleGold;
  return lacking == ItemType::Action ? TooLittleStamina : TooFewItems;
}

void GiveByKind(const ItemData& item, Visit& visit) {
  switch (item.type) {
    case ItemType::Exp:
      return GiveLevels(0, item.num, visit);
    case ItemType::Lv:
      return GiveLevels(item.num, 0, visit);
    case ItemType::VipExp:
      return GiveVip(0, item.num, visit);
    case ItemType::VipLv:
      return GiveVip(item.num, 0, visit);
    case ItemType::VipTime:
      return GivePrivilege(item, visit);
    case ItemType::Skin:
      return GiveSkin(item.id, visit);
    case ItemType::Card:
      for (int i = 0; i < item.num; ++i) visit.GiveCard(item.id);
      return;
    case ItemType::CardNewEquip:
      for (int i = 0; i < item.num; ++i) GiveEquipment(item.id, visit);
      return;
    default:
      if (ItemData::IDValid(item.type)) return GiveToBag(item, 0, visit);
      return AddToPurse(item.type, item.num, visit);
  }
}

}  // namespace

Items Times(Items items, int count) {
  for (ItemData& item : items) {
    item.num = int(std::clamp<int64_t>(int64_t(item.num) * count, -1, INT_MAX));
  }
  return items;
}

int Visit::Has(const ItemData& item) const {
  if (const Purse* purse = PurseOf(item.type)) {
    const Message* answer = role.game.Find(purse->answer);
    return answer ? answer->GetReflection()->GetInt32(*answer, FieldNamed(*answer, purse->field))
                  : 0;
  }
  if (item.type == ItemType::Card) return int(SpareCards(item.id, *this).size());
  if (item.type == ItemType::Skin) return HasSkin(item.id, *this);
  if (!ItemData::IDValid(item.type)) return std::as_const(role.notes).Number(NoteOf(item.type));
  int count = 0;
  for (const Storageitem& record : BagOf(*this)) {
    if (Holds(record, item)) count += record.item_num();
  }
  return count;
}

void Visit::Give(const Items& items) {
  for (const ItemData& item : items) Give(item);
}

void Visit::Give(const ItemData& item) {
  if (item.num == 0) return;
  const bool lacksRow = ItemData::IDValid(item.type) && !realm.rows.Item(item.type, item.id);
  if (item.num < 0 || item.type == ItemType::Genre || lacksRow) {
    return engine::Log::Error("the local world cannot give " + item.ToString());
  }
  GiveByKind(item, *this);
  for (const auto& gain : realm.hooks.gains) gain(item, *this);
}

bool Visit::Take(const Items& costs) {
  if (Lacking(costs, *this)) return false;
  for (const ItemData& cost : costs) {
    if (cost.num == 0) continue;
    if (cost.type == ItemType::Card) {
      for (int i = 0; i < cost.num; ++i) TakeCard(SpareCards(cost.id, *this).back());
    } else if (ItemData::IDValid(cost.type)) {
      TakeFromBag(cost, *this);
    } else {
      AddToPurse(cost.type, -cost.num, *this);
    }
    for (const auto& gain : realm.hooks.gains) gain({cost.type, cost.id, -cost.num}, *this);
  }
  return true;
}

bool Visit::Pay(const Items& costs) {
  if (const auto lacking = Lacking(costs, *this)) Refuse(ReasonFor(lacking->type));
  return Take(costs);
}

Storageitem Visit::Record(int record) const {
  const auto found = std::ranges::find(BagOf(*this), record, &Storageitem::id);
  return found == BagOf(*this).end() ? Storageitem() : *found;
}

bool Visit::TakeFromRecord(int number, int count) {
  const Storageitem record = Record(number);
  if (record.id() == 0 || count < 1 || record.item_num() < count) return false;
  SetCount(record, record.item_num() - count, *this);
  return true;
}

const Gbagitem* Visit::Card(int record) const {
  const auto& cards = CardsOf(*this);
  const auto found = std::ranges::find(cards, record, &Gbagitem::id);
  return found == cards.end() ? nullptr : &*found;
}

int Visit::GiveCard(int card, int level) {
  Gbagitem fresh;
  fresh.set_id(NewRecord(CardsOf(*this), "world/lastCard", *this));
  fresh.set_c_id(card);
  fresh.set_lv(level);
  fresh.set_treasure("");
  fresh.set_corps("0");
  fresh.set_stone("0");
  for (const char* number : {"score", "exp", "is_explore", "new_e_1", "new_e_2", "new_e_3",
                             "new_e_4", "weapon_id", "priority_value", "star"}) {
    SetNumber(fresh, number, 0);
  }
  ChangeCard(fresh);
  return fresh.id();
}

void Visit::ChangeCard(const Gbagitem& change) {
  // A better card of the general on his portrait betters its frame.
  const bool isPortrayed = Main().head() == "g_" + std::to_string(GeneralOf(change.c_id()));
  const int quality = QualityOf(change.c_id());
  if (isPortrayed && quality > Main().head_quality()) ChangeMain().set_head_quality(quality);
  if (ChangeBannerCard(change, *this)) return;
  Resupgbagitem_Pb news;
  news.set_is_new(0);
  *news.add_gbagitem() = change;
  Tell(Msg::Resupgbagitem_Pb, news);
}

bool Visit::TakeCard(int record) {
  if (!Card(record)) return false;
  Resupgbagitem_Pb news;
  news.set_is_new(0);
  news.add_del(record);
  Tell(Msg::Resupgbagitem_Pb, news);
  return true;
}

}  // namespace game::world
