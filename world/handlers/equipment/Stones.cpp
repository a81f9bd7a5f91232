/*
 * Puts stones into the slots of a card, takes them out, merges them into higher ones and adds
 * their effect to the card's record. A card keeps its stones as text; SettingOf turns it into an
 * array by slot and SetStones writes it back. The stones together may form a rune word, which
 * depends on their order and adds a bonus of its own. At login, stones in slots that the card does
 * not have go back to the bag.
 */
#include "engine/text/Format.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kStoneSlotIsShut{2304}, kStoneIsAnothers{2305};
constexpr const char* kStones = "DB/general_stone";
constexpr int kOwnStone = 2;  // the type that exchanges a skill of one general

/// The stones of a card by slot; 0 for an empty one.
using Setting = std::array<int, 3>;

// The text "1:501|3:77" becomes 501, 0, 77. Entries for slots outside 1 to 3 are ignored, which
// also covers the "0" of a card without stones.
Setting SettingOf(const Gbagitem& card) {
  Setting stones{};
  for (const TextParts& entry : TextParts::Entries(card.stone())) {
    if (entry.Int(0) >= 1 && entry.Int(0) <= std::ssize(stones))
      stones[size_t(entry.Int(0) - 1)] = entry.Int(1);
  }
  return stones;
}

// An empty slot, or a stone without a row, takes part as "0". The affixes are joined by slot and
// the whole text must match, so the same stones in another order are another word or none.
std::optional<Row> RuneWordOf(const Setting& stones, Rows& rows) {
  std::string affixes;
  for (const int stone : stones) {
    const auto row = rows.Find(kStones, stone);
    Append(affixes, row ? row->Text("affix") : "0");
  }
  for (const Row& word : rows.All("DB/rune_word")) {
    if (word.Text("affix") == affixes) return word;
  }
  return std::nullopt;
}

void SetStones(const Gbagitem& card, const Setting& stones, Visit& visit) {
  std::string text;
  for (size_t i = 0; i < stones.size(); ++i) {
    // Empty slots are left out and the slot number is written along, so the others keep their
    // places when read again.
    if (stones[i] != 0) Append(text, engine::Format("{0}:{1}", i + 1, stones[i]));
  }
  Gbagitem change;
  change.set_id(card.id());
  change.set_stone(text.empty() ? "0" : text);
  visit.ChangeCard(change);
}

/// Puts a stone, or 0, into a slot from 1. The one that was there returns to the bag.
Setting PutStone(const Gbagitem& card, int slot, int stone, Visit& visit) {
  Setting stones = SettingOf(card);
  // The new stone must already be out of the bag, since just the old one is handled here. An empty
  // slot gives nothing back.
  if (const int old = std::exchange(stones.at(size_t(slot - 1)), stone))
    visit.Give({ItemType::Stone, old, 1});
  SetStones(card, stones, visit);
  return stones;
}

/// In older saves a card may hold more stones than its quality has slots. They return to the bag.
void EmptyClosedSlots(Visit& visit) {
  const auto& bag = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  // The cards are copied into a list of their own, because the loop changes cards while it walks
  // over them.
  std::vector<Gbagitem> cards = BannerCards(visit);
  cards.insert(cards.end(), bag.begin(), bag.end());
  for (const Gbagitem& card : cards) {
    const Setting before = SettingOf(card);
    const auto row = visit.realm.rows.Card(card.c_id());
    if (before == Setting() || !row) continue;
    Setting stones = before;
    // Slots count from 0 here, so a card with two slots starts at index 2, its third and closed
    // one.
    for (size_t slot = size_t(row->Int("rune_num")); slot < stones.size(); ++slot) {
      if (const int stone = std::exchange(stones[slot], 0)) visit.Give({ItemType::Stone, stone, 1});
    }
    // Cards that lost nothing are not written, and they do not cause the lists to be withheld.
    if (stones == before) continue;
    SetStones(card, stones, visit);
    // The client is about to load both lists anew.
    visit.Withhold(Msg::Resupgbagitem_Pb);
    visit.Withhold(Msg::Resupstorageitem_Pb);
  }
}

void SetStone(const Reqaddstone_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  // The number of open slots comes from the card's row and must not exceed the three places of a
  // Setting.
  if (asked.pos() < 1 || asked.pos() > RowOfCard(*card, visit).Int("rune_num"))
    return visit.Refuse(kStoneSlotIsShut);
  const Storageitem record = visit.Record(asked.s_id());
  const auto stone = visit.realm.rows.Find(kStones, record.item_id());
  if (!stone || record.item_type() != int(ItemType::Stone) || !visit.TakeFromRecord(record.id(), 1))
    return visit.Refuse(TooFewItems);
  // A stone of this type fits one general. The comparison uses GeneralOf, as g_id names the
  // general and not the card.
  if (stone->Int("type") == kOwnStone && stone->Int("g_id") != GeneralOf(card->c_id()))
    return visit.Refuse(kStoneIsAnothers);
  // The word is sought among the stones as they are after the change; the reply says 0 if they
  // form none.
  const auto word =
      RuneWordOf(PutStone(*card, asked.pos(), record.item_id(), visit), visit.realm.rows);
  Resaddstone_Pb reply;
  reply.set_new_rune(word ? word->Int("id") : 0);
  visit.Answer(Msg::Resaddstone_Pb, reply);
}

void TakeOutStone(const Reqdelstone_Pb& asked, Visit& visit) {
  const auto card = OwnCard(asked.id(), visit);
  if (!card) return;
  const Setting stones = SettingOf(*card);
  // The range is tested first, because the last condition uses the slot as an index.
  if (asked.pos() < 1 || asked.pos() > std::ssize(stones) || stones[size_t(asked.pos() - 1)] == 0)
    return visit.Refuse();
  PutStone(*card, asked.pos(), 0, visit);
  visit.Answer(Msg::Resdelstone_Pb, Granted());
}

void ComposeStones(const Reqstonemake_Pb& asked, Visit& visit) {
  const auto stone = visit.realm.rows.Find(kStones, asked.id());
  // The number must be positive, as both the price and the stones given are multiplied by it.
  if (!stone || asked.num() < 1) return visit.Refuse();
  if (stone->Int("next_id") == 0) return visit.Refuse(kAtItsHighest);
  // The price of one new stone. If the setting were 4, making 3 would take 12 stones and three
  // times the coins.
  const Items each{
      {ItemType::Stone, asked.id(), visit.realm.rows.Setting("general_stone_make_need")},
      {ItemType::Coin, 0, stone->Int("next_need_coin")}};
  if (!visit.Pay(Times(each, asked.num()))) return;
  visit.Give({ItemType::Stone, stone->Int("next_id"), asked.num()});
  visit.Answer(Msg::Resstonemake_Pb, Granted());
}

void AddStoneBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  const Setting stones = SettingOf(card);
  if (stones == Setting()) return;
  // The stones' rune_add values are summed to scale the rune word. Stones with 300, 300 and 500
  // make 1100, so a word worth 200 adds 200 * 1100 / 1000 = 220, rounded down.
  int thousandths = 0;
  for (const int id : stones) {
    const auto stone = visit.realm.rows.Find(kStones, id);
    if (!stone) continue;
    if (stone->Int("type") == kOwnStone) {
      // This type adds no attribute but names a skill for the record. If a card had two of them,
      // the one in the later slot would count. Its score and rune_add are added like those of the
      // others.
      record.set_stone_skill(stone->Text("value"));
    } else {
      AddAttribute(record, stone->Int("effect"), stone->Int("value"));
    }
    power.score += stone->Int("score");
    thousandths += stone->Int("rune_add");
  }
  // Must follow the loop, because the word's effect needs the finished sum.
  if (const auto word = RuneWordOf(stones, visit.realm.rows)) {
    AddAttribute(record, word->Int("effect"), word->Int("value") * thousandths / 1000);
    power.score += word->Int("score") * thousandths / 1000;
  }
}

}  // namespace

void AddStones(Handlers& handlers) {
  handlers.On(Msg::Reqaddstone_Pb, SetStone);
  handlers.On(Msg::Reqdelstone_Pb, TakeOutStone);
  handlers.On(Msg::Reqstonemake_Pb, ComposeStones);
  handlers.OnLogin(EmptyClosedSlots);
  handlers.AddBonus(AddStoneBonus);
}

}  // namespace game::world
