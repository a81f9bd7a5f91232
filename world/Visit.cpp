#include "world/Visit.h"

#include <google/protobuf/descriptor.h>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

/// What is counted on the player's own page, and the message that tells a new count; 0 when the
/// client counts along.
struct Purse {
  ItemType type;
  const char* field;
  int news;
};
constexpr Purse kPurses[] = {
    {ItemType::Coin, "coin", Msg::Resusercoin_Pb},
    {ItemType::Gold, "gold", Msg::Resusergold_Pb},
    {ItemType::Action, "action", Msg::Resuseraction_Pb},
    {ItemType::Friendship, "f_value", Msg::Resuserfvalue_Pb},
    {ItemType::SkillPoint, "skill_point", Msg::Resuserskillpoint_Pb},
    {ItemType::GeneralSoul, "general_return", 0},
};

const Purse* PurseOf(ItemType type) {
  const auto found = std::ranges::find(kPurses, type, &Purse::type);
  return found == std::end(kPurses) ? nullptr : found;
}

int CountIn(const Purse& purse, const Message& main) {
  return main.GetReflection()->GetInt32(main, main.GetDescriptor()->FindFieldByName(purse.field));
}

void SetNumber(Message& message, const char* field, int value) {
  const auto* found = message.GetDescriptor()->FindFieldByName(field);
  message.GetReflection()->SetInt32(&message, found, value);
}

bool LiesInBag(ItemType type) {
  switch (type) {
    case ItemType::Prop:
    case ItemType::Stone:
    case ItemType::StrengthenCard:
    case ItemType::Chest:
    case ItemType::SkinChip:
    case ItemType::CarrySupply:
    case ItemType::CardLevelUpStone:
      return true;
    default:
      return false;
  }
}

}  // namespace

void Visit::AnswerByNumber(int reply, const Message& message) {
  answered = true;
  replies.emplace_back(reply, message.SerializePartialAsString());
}

void Visit::Refuse(Report why) {
  answered = true;
  refused = why;
}

const Resusermain_Pb& Visit::Main() const { return role.game.Read(Msg::Requsermain_Pb); }
Resusermain_Pb& Visit::ChangeMain() { return role.game.Change(Msg::Requsermain_Pb); }

std::unique_ptr<Message> Visit::PartOfMain(int reply) const {
  auto part = realm.game.Make(realm.game.KeyOf(reply));
  CopyShared(Main(), *part);
  return part;
}

int Visit::Has(const ItemData& item) const {
  if (const Purse* purse = PurseOf(item.type)) return CountIn(*purse, Main());
  int count = 0;
  for (const Storageitem& record : role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
    const bool fits = record.item_type() == int(item.type) && record.item_id() == item.id;
    if (fits) count += record.item_num();
  }
  return count;
}

void Visit::Give(const Items& items) {
  for (const ItemData& item : items) Give(item);
}

void Visit::Give(const ItemData& item) {
  if (const Purse* purse = PurseOf(item.type)) {
    Resusermain_Pb& main = ChangeMain();
    SetNumber(main, purse->field, CountIn(*purse, main) + item.num);
    if (purse->news) role.Tell(purse->news, *PartOfMain(purse->news));
  } else if (item.type == ItemType::Exp) {
    GiveExperience(item.num);
  } else if (item.type == ItemType::Card) {
    for (int i = 0; i < item.num; ++i) GiveCard(item.id);
  } else if (item.type == ItemType::CardNewEquip) {
    for (int i = 0; i < item.num; ++i) GiveEquipment(item.id);
  } else if (LiesInBag(item.type)) {
    GiveToBag(item);
  } else {
    engine::Log::Warn("the local world cannot give " + item.ToString());
  }
}

bool Visit::Take(const Items& costs) {
  const auto lacks = [this](const ItemData& cost) { return Has(cost) < cost.num; };
  if (std::ranges::any_of(costs, lacks)) return false;
  for (const ItemData& cost : costs) {
    if (PurseOf(cost.type)) {
      Give({cost.type, cost.id, -cost.num});
      continue;
    }
    int left = cost.num;
    const auto bag = role.game.Read(Msg::Requpstorageitem_Pb);  // a copy, since it changes
    for (const Storageitem& record : bag.storageitem()) {
      if (record.item_type() != int(cost.type) || record.item_id() != cost.id) continue;
      const int taken = std::min(left, record.item_num());
      if (taken > 0) SetCount(record, record.item_num() - taken);
      left -= taken;
    }
  }
  return true;
}

Storageitem Visit::Record(int record) const {
  for (const Storageitem& one : role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
    if (one.id() == record) return one;
  }
  return {};
}

bool Visit::TakeFromRecord(int id, int count) {
  const Storageitem record = Record(id);
  if (record.id() == 0 || count < 1 || record.item_num() < count) return false;
  SetCount(record, record.item_num() - count);
  return true;
}

void Visit::SetCount(const Storageitem& record, int count) {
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
      Tell(Msg::Resupnewequipitem_Pb, gone);
    }
  }
  Tell(Msg::Resupstorageitem_Pb, news);
}

/// A piece of equipment has a record of its own, for which one of the bag stands.
void Visit::GiveEquipment(int id) {
  int free = 1;
  for (const Newequipitem& owned : role.game.Read(Msg::ReqgetNewEquip).newequipitem()) {
    free = std::max(free, owned.id() + 1);
  }
  Resupnewequipitem_Pb news;
  news.set_is_new(0);
  Newequipitem& fresh = *news.add_newequipitem();
  for (const char* number : {"s_id", "s_score", "c_id", "r_score", "r_lv", "refining_id"}) {
    SetNumber(fresh, number, 0);
  }
  fresh.set_id(free);
  fresh.set_e_id(id);
  Tell(Msg::Resupnewequipitem_Pb, news);
  GiveToBag({ItemType::CardNewEquip, id, 1}, free);
}

void Visit::GiveToBag(const ItemData& item, int content) {
  int free = 1;
  for (const Storageitem& record : role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
    if (content == 0 && record.item_type() == int(item.type) && record.item_id() == item.id) {
      return SetCount(record, record.item_num() + item.num);
    }
    free = std::max(free, record.id() + 1);
  }
  Resupstorageitem_Pb news;
  news.set_is_new(0);
  Storageitem& fresh = *news.add_storageitem();
  fresh.set_id(free);
  fresh.set_item_type(int(item.type));
  fresh.set_item_id(item.id);
  fresh.set_item_num(item.num);
  fresh.set_content(content);
  fresh.set_end_time(0);
  Tell(Msg::Resupstorageitem_Pb, news);
}

void Visit::GiveCard(int card) {
  int free = 1;
  for (const Gbagitem& owned : role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    free = std::max(free, owned.id() + 1);
  }
  Resupgbagitem_Pb news;
  news.set_is_new(0);
  Gbagitem& fresh = *news.add_gbagitem();
  fresh.set_id(free);
  fresh.set_c_id(card);
  fresh.set_lv(1);
  for (const char* text : {"treasure", "corps", "stone"}) {
    fresh.GetReflection()->SetString(&fresh, fresh.GetDescriptor()->FindFieldByName(text), "");
  }
  for (const char* number : {"score", "exp", "is_explore", "new_e_1", "new_e_2", "new_e_3",
                             "new_e_4", "weapon_id", "priority_value", "star"}) {
    SetNumber(fresh, number, 0);
  }
  Tell(Msg::Resupgbagitem_Pb, news);
}

void Visit::GiveExperience(int amount) {
  Resusermain_Pb& main = ChangeMain();
  main.set_exp(main.exp() + amount);
  while (const auto next = realm.rows.Find("DB/user_lv", main.lv() + 1, "lv")) {
    const int needed = next->Int("need_exp");
    if (needed <= 0 || main.exp() < needed) break;
    main.set_exp(main.exp() - needed);
    main.set_lv(main.lv() + 1);
  }
  role.Tell(Msg::Resuserexp_Pb, *PartOfMain(Msg::Resuserexp_Pb));
}

}  // namespace game::world
