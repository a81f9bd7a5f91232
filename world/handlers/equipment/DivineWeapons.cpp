/*
 * Keeps the player's divine weapons: activating, cultivating, skills, quenching, washing and
 * wearing, and the bonus for the card that wears one. A weapon's level comes from cultivating its
 * positions, and that level sets the caps of its skills, the points to spend and how far it may be
 * quenched. Quenching adds one property per level. A wash rolls new values into a note, which
 * replace the old ones when the player confirms. Handlers check first, then pay, then change the
 * stored weapon.
 */
#include "engine/text/Format.h"
#include "world/handlers/cards/CardHandlers.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

namespace game::world {

// The weapons are kept in the answer to the request for their list. Who wears one stands in his
// card.
namespace {

using namespace ProtocolBuf;

constexpr Report kWeaponSleeps{2311}, kSkillCannotRise{2312}, kWeaponTooLow{2313};
constexpr int kQuenchingMaterial = 8;  // a prop's `func`
// A confirmation of any other type drops the washed values.
constexpr int kTakeWashedValues = 2, kMaterialsOfLock = 4;

Row RowOfWeapon(int id, const Visit& visit) {
  // Throws if the table has no such weapon, so an id from the client has to be checked first, as
  // ActivateWeapon does, or belong to a weapon in the list.
  return visit.realm.rows.Find("DB/weapon_info", id).value();
}

const Getweaponinfo* FindWeapon(int id, const Visit& visit) {
  const auto& weapons = visit.role.game.Read(Msg::Reqgetweaponinfo_Pb).getweaponinfo();
  const auto found = std::ranges::find(weapons, id, &Getweaponinfo::weapon_id);
  return found == weapons.end() ? nullptr : &*found;
}

/// Returns a weapon to write to. Refuses and returns null if it is not activated.
Getweaponinfo* OwnWeapon(int id, Visit& visit) {
  for (Getweaponinfo& weapon :
       *visit.role.game.Change(Msg::Reqgetweaponinfo_Pb).mutable_getweaponinfo()) {
    // The pointer leads into the stored list, so what a caller sets through it is kept without a
    // further step.
    if (weapon.weapon_id() == id) return &weapon;
  }
  visit.Refuse(kWeaponSleeps);
  return nullptr;
}

int WearerOf(int weapon, const Visit& visit) {
  const auto& cards = visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  // Cards without a weapon carry 0, so this must be asked with a real weapon id. Otherwise it
  // would find the first card that wears nothing.
  const auto found = std::ranges::find(cards, weapon, &Gbagitem::weapon_id);
  if (found != cards.end()) return found->id();
  for (const Gbagitem& card : BannerCards(visit)) {
    if (card.weapon_id() == weapon) return card.id();
  }
  return 0;
}

// Puts back together what SplitText took apart, after a caller has replaced some entries.
std::string JoinedEntries(const std::vector<std::string>& entries) {
  std::string text;
  for (const std::string& entry : entries) Append(text, entry);
  return text;
}

// --- Skills

using WeaponSkillLevels = std::array<int, 2>;

WeaponSkillLevels SkillLevelsOf(const Getweaponinfo& weapon) {
  // An entry of skill_info has four numbers, written by SetSkillLevels: the third is the level,
  // the fourth the cap.
  const auto skills = TextParts::Entries(weapon.skill_info());
  return {skills.at(0).Int(2), skills.at(1).Int(2)};
}

/// Sets the levels, and works out the caps and the unspent points from the weapon's level.
void SetSkillLevels(Getweaponinfo& weapon, WeaponSkillLevels levels, const Visit& visit) {
  const Row row = RowOfWeapon(weapon.weapon_id(), visit);
  std::string text;
  for (size_t i = 0; const TextParts& skill : TextParts::Entries(row.Text("skill"))) {
    int cap = 0;
    for (const TextParts& rise : TextParts::Entries(skill.Text(2), 'c', 'a')) {
      // The last rise that the level has reached sets the cap, so the table must list them
      // upwards. Caps replace one another, while the points below add up.
      if (weapon.lv() >= rise.Int(0)) cap = rise.Int(1);
    }
    Append(text,
           engine::Format("{0}:{1}:{2}:{3}", skill.Int(0), skill.Int(1), levels.at(i++), cap));
  }
  int earned = 0;
  for (const TextParts& step : TextParts::Entries(row.Text("skill_point")))
    earned += weapon.lv() >= step.Int(0) ? step.Int(1) : 0;
  weapon.set_skill_info(text);
  // A skill level costs one point. With steps of 1 point at level 10 and 1 at level 20, a weapon
  // of level 20 has earned 2, and skill levels 1 and 0 leave 1 to spend.
  weapon.set_skill_point(earned - levels[0] - levels[1]);
}

void LearnWeaponSkill(const Reqcultivateweapon_Pb& asked, Visit& visit) {
  Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  if (asked.pos() != 1 && asked.pos() != 2) return visit.Refuse();
  const auto place = size_t(asked.pos() - 1);
  WeaponSkillLevels levels = SkillLevelsOf(*weapon);
  const TextParts opensAt(RowOfWeapon(asked.weapon_id(), visit).Text("activate_skill_lv"), '|');
  // The needed level depends on the order of learning, not on the place. With "10|30", the skill
  // learnt first opens at 10, and the other at 30 once the first has a level.
  if (weapon->lv() < opensAt.Int(levels[1 - place] > 0)) return visit.Refuse(kWeaponTooLow);
  const int cap = TextParts::Entries(weapon->skill_info())[place].Int(3);
  // The level is raised in the local copy, so a refusal here leaves the weapon as it was.
  if (weapon->skill_point() < 1 || ++levels[place] > cap) return visit.Refuse(kSkillCannotRise);
  SetSkillLevels(*weapon, levels, visit);
  visit.Answer(Msg::RescultivateweaponSkill_Pb, Granted());
}

void RecastWeapon(const Reqactivateweapon_Pb& asked, Visit& visit) {
  Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  // With no level to take back there is nothing to recast, and he is refused before he pays.
  if (SkillLevelsOf(*weapon) == WeaponSkillLevels()) return visit.Refuse();
  if (!visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("recast_weapon_need_gold")}}))
    return;
  // Levels of zero turn all points earned so far back into unspent ones.
  SetSkillLevels(*weapon, {}, visit);
  Resrecastweapon_Pb reply;
  reply.set_skill_point(weapon->skill_point());
  visit.Answer(Msg::Resrecastweapon_Pb, reply);
}

// --- Levels of quenching

/// The values of a wash that wait for his choice.
std::string& PendingWash(int weapon, Visit& visit) {
  // An empty text means that no wash is waiting. The reference is also used to write and to clear
  // the note.
  return visit.role.notes.Text(engine::Format("equipment/wash/{0}", weapon));
}

/// The property of a quenching level has that level's number.
std::string RollProperty(int level, Visit& visit) {
  const Row row = visit.realm.rows.Find("DB/weapon_wash_info", level, "q_lv").value();
  // The + 1 counts both ends of the range: from 10 to 20 there are 11 values to draw from.
  const int value =
      row.Int("min_value") + visit.Chance(row.Int("max_value") - row.Int("min_value") + 1);
  return engine::Format("{0}:{1}:{2}", level, row.Int("id"), value);
}

void AddProperty(Getweaponinfo& weapon, Visit& visit) {
  // The level rises first, because the new property carries the new level's number. This keeps the
  // properties in the order of their levels, which WashWeapon relies on to find them by position.
  weapon.set_quenching_lv(weapon.quenching_lv() + 1);
  const std::string property = RollProperty(weapon.quenching_lv(), visit);
  Append(*weapon.mutable_quenching_value(), property);
  // A waiting wash replaces the whole text when it is confirmed. Without the new property in it,
  // that would lose the property.
  if (std::string& washed = PendingWash(weapon.weapon_id(), visit); !washed.empty())
    Append(washed, property);
}

/// Returns nothing after the last quenching.
std::optional<Row> NextQuenching(const Getweaponinfo& weapon, const Visit& visit) {
  return visit.realm.rows.Find("DB/weapon_quenching_lv", weapon.quenching_lv() + 1, "lv");
}

/// Quenches the weapon as far as its experience and its own level allow. Returns how many times.
int RiseByQuenching(Getweaponinfo& weapon, Visit& visit) {
  int times = 0;
  // Experience beyond a level is carried over: 250 against needs of 100 and 120 gives two
  // quenchings and leaves 30. The next row is looked up anew each time, since AddProperty has
  // moved the level.
  for (auto next = NextQuenching(weapon, visit); next && weapon.lv() >= next->Int("need_lv") &&
                                                 weapon.quenching_exp() >= next->Int("need_exp");
       next = NextQuenching(weapon, visit), ++times) {
    weapon.set_quenching_exp(weapon.quenching_exp() - next->Int("need_exp"));
    AddProperty(weapon, visit);
  }
  return times;
}

// --- Activating, cultivating and wearing

Getweaponinfo& GiveWeapon(const Row& row, Visit& visit) {
  Getweaponinfo& weapon = *visit.role.game.Change(Msg::Reqgetweaponinfo_Pb).add_getweaponinfo();
  weapon.set_weapon_id(row.Int("id"));
  weapon.set_cultivate(row.Text("cultivate"));
  weapon.set_lv(0);
  weapon.set_exclusively_skill(0);
  weapon.set_quenching_lv(0);
  weapon.set_quenching_exp(0);
  weapon.set_quenching_value("");
  // Comes after the id and the level are set, because it looks up the row by the one and works out
  // caps and points from the other.
  SetSkillLevels(weapon, {}, visit);
  return weapon;
}

void TellWeapons(Visit& visit) {
  // The wearer is filled into a copy. Storing him here as well would give two records of one fact,
  // which could drift apart.
  Resgetweaponinfo_Pb reply = visit.role.game.Read(Msg::Reqgetweaponinfo_Pb);
  for (Getweaponinfo& weapon : *reply.mutable_getweaponinfo())
    weapon.set_record_id(WearerOf(weapon.weapon_id(), visit));
  visit.Answer(Msg::Resgetweaponinfo_Pb, reply);
}

void ActivateWeapon(const Reqactivateweapon_Pb& asked, Visit& visit) {
  const auto row = visit.realm.rows.Find("DB/weapon_info", asked.weapon_id());
  if (!row) return visit.Refuse();
  if (FindWeapon(asked.weapon_id(), visit)) return visit.Refuse(HadAlready);
  // Paying comes after the other checks, so that an unknown weapon or one he already has costs him
  // nothing.
  if (!visit.Pay(row->ItemsIn("activate_need"))) return;
  GiveWeapon(*row, visit);
  visit.Answer(Msg::Resactivateweapon_Pb, Granted());
}

Row RowOfPosition(const Getweaponinfo& weapon, int pos, const Visit& visit) {
  return visit.realm.rows
      .Find("DB/weapon_cultivate",
            TextParts::Entries(weapon.cultivate()).at(size_t(pos - 1)).Int(1))
      .value();
}

void RaisePosition(Getweaponinfo& weapon, int pos, const Visit& visit) {
  std::vector<std::string> positions = SplitText(weapon.cultivate());
  // Moves the position on to its next row. A next_id of 0 marks the end, so a caller must make
  // sure that there is a next row.
  positions[size_t(pos - 1)] =
      engine::Format("{0}:{1}", pos, RowOfPosition(weapon, pos, visit).Int("next_id"));
  weapon.set_cultivate(JoinedEntries(positions));
  // Any position raised is one level for the weapon, so its level is the number of raises so far.
  weapon.set_lv(weapon.lv() + 1);
  // The skill levels stay as they are, but the new weapon level may lift their caps and bring
  // points.
  SetSkillLevels(weapon, SkillLevelsOf(weapon), visit);
}

void CultivateWeapon(const Reqcultivateweapon_Pb& asked, Visit& visit) {
  Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  // Positions count from 1, and the lookup below would throw on one that the weapon does not have.
  if (asked.pos() < 1 || asked.pos() > std::ssize(SplitText(weapon->cultivate())))
    return visit.Refuse();
  const Row position = RowOfPosition(*weapon, asked.pos(), visit);
  if (position.Int("next_id") == 0) return visit.Refuse(kAtItsHighest);
  if (!visit.Pay(position.ItemsIn("next_need"))) return;
  RaisePosition(*weapon, asked.pos(), visit);
  Rescultivateweapon_Pb reply;
  CopyShared(*weapon, *reply.mutable_cultivateweapon());
  // The stored weapon does not keep its wearer, so he is looked up for the reply.
  reply.mutable_cultivateweapon()->set_record_id(WearerOf(asked.weapon_id(), visit));
  visit.Answer(Msg::Rescultivateweapon_Pb, reply);
  // It may have waited for this level to be quenched, which that answer has no field for.
  if (RiseByQuenching(*weapon, visit) > 0) TellWeapons(visit);
}

void WearWeapon(const Reqwearweapon_Pb& asked, Visit& visit) {
  const auto card =
      OwnWeapon(asked.weapon_id(), visit) ? OwnCard(asked.record_id(), visit) : std::nullopt;
  if (!card) return;
  if (IsMaterial(*card, visit)) return visit.Refuse(kWrongKindOfCard);
  // The old wearer gives the weapon up before the new one takes it. If both are the same card, it
  // ends with the weapon, while the other order would leave it bare. A weapon that the new card
  // wore before is replaced and then has no wearer.
  for (const auto& [record, weapon] :
       {std::pair(WearerOf(asked.weapon_id(), visit), 0), {card->id(), asked.weapon_id()}}) {
    // Nobody wore the weapon, so there is no card to take it from.
    if (record == 0) continue;
    Gbagitem change;
    change.set_id(record);
    change.set_weapon_id(weapon);
    visit.ChangeCard(change);
  }
  visit.Answer(Msg::Reswearweapon_Pb, Granted());
}

// --- Quenching and washing

/// Returns the experience that a weapon can still take, up to its last quenching.
int QuenchingLeft(const Getweaponinfo& weapon, const Visit& visit) {
  // With needs of 100, 200 and 300, a weapon at quenching level 1 that holds 50 can still take 200
  // + 300 - 50 = 450.
  int left = -weapon.quenching_exp();
  for (const Row& level : visit.realm.rows.All("DB/weapon_quenching_lv")) {
    if (level.Int("lv") > weapon.quenching_lv()) left += level.Int("need_exp");
  }
  return std::max(left, 0);
}

/// Takes no more material than the weapon will ever need.
void QuenchWeapon(const Reqquenchingweapon_Pb& asked, Visit& visit) {
  Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  const auto next = NextQuenching(*weapon, visit);
  if (!next) return visit.Refuse(kAtItsHighest);
  if (weapon->lv() < next->Int("need_lv")) return visit.Refuse(kWeaponTooLow);
  for (const std::string& entry : asked.prop()) {
    // An entry names a record of the store and how many to use of it.
    const TextParts material(entry, '|');
    const Storageitem record = visit.Record(material.Int(0));
    const auto row = visit.realm.rows.Item(ItemType(record.item_type()), record.item_id());
    if (!row || row->Int("func") != kQuenchingMaterial || material.Int(1) < 1 ||
        record.item_num() < material.Int(1))
      return visit.Refuse(TooFewItems);
    // Rounds up, so that the last piece may overshoot: 450 left at 100 each makes 5 useful. It is
    // worked out again for each entry, because the ones before have already added experience.
    const int each = row->Int("effect"), useful = (QuenchingLeft(*weapon, visit) + each - 1) / each;
    const int count = std::min(material.Int(1), useful);
    if (count > 0) visit.TakeFromRecord(record.id(), count);
    // Experience may run ahead of the weapon's own level. It then waits until CultivateWeapon
    // raises that level and quenches again.
    weapon->set_quenching_exp(weapon->quenching_exp() + each * count);
  }
  Resquenchingweapon_Pb reply;
  // Has to come before the next two fields, which report the values and the experience left after
  // the rises.
  reply.set_num(RiseByQuenching(*weapon, visit));
  reply.set_quenching_value(weapon->quenching_value());
  reply.set_exp(weapon->quenching_exp());
  visit.Answer(Msg::Resquenchingweapon_Pb, reply);
}

Reswashweapon_Pb WashOf(int weapon, Visit& visit) {
  Reswashweapon_Pb reply;
  reply.set_quenching_value(PendingWash(weapon, visit));
  return reply;
}

void WashWeapon(const Reqdowashweapon_Pb& asked, Visit& visit) {
  const Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  // These are the quenching levels to roll anew. The others count as locked and keep their values.
  const std::vector<int> unlocked = ParseInts(asked.lv());
  std::vector<std::string> properties = SplitText(weapon->quenching_value());
  const int count = int(properties.size());
  int locks = count;
  for (int level = 1; level <= count; ++level) {
    // Going through the weapon's own levels makes a repeated number count once, and numbers
    // outside the range have no effect.
    if (std::ranges::count(unlocked, level) == 0) continue;
    properties[size_t(level - 1)] = RollProperty(level, visit);
    --locks;
  }
  // A wash with nothing to roll is refused, which covers a weapon without properties. So is one
  // while an earlier wash waits, as it would overwrite values he has paid for.
  if (locks == count || !PendingWash(asked.weapon_id(), visit).empty()) return visit.Refuse();
  const TextParts material(visit.realm.rows.SettingText("weapon_wash_use"), '_');
  // Costs one for each property and four more for each locked one: three properties with one
  // locked cost 3 + 4 = 7.
  if (!visit.Pay({{material.Int(0), material.Int(1), count + kMaterialsOfLock * locks}})) return;
  // The rolls are kept from here on, after the payment. The weapon itself still has its old
  // values.
  PendingWash(asked.weapon_id(), visit) = JoinedEntries(properties);
  visit.Answer(Msg::Resdowashweapon_Pb, WashOf(asked.weapon_id(), visit));
}

void ConfirmWash(const Reqconfirmwashweapon_Pb& asked, Visit& visit) {
  Getweaponinfo* weapon = OwnWeapon(asked.weapon_id(), visit);
  if (!weapon) return;
  // The note is emptied whichever way he chooses, so a wash can be decided once and the next one
  // may begin.
  const std::string washed = std::exchange(PendingWash(asked.weapon_id(), visit), "");
  if (washed.empty()) return visit.Refuse();
  if (asked.type() == kTakeWashedValues) weapon->set_quenching_value(washed);
  visit.Answer(Msg::Resconfirmwashweapon, Granted());
}

// --- What a weapon adds to its wearer

void AddWeaponBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record,
                    Power& power) {
  const Getweaponinfo* weapon =
      card.weapon_id() > 0 ? FindWeapon(card.weapon_id(), visit) : nullptr;
  if (!weapon) return;
  Rows& rows = visit.realm.rows;
  for (int pos = 1; pos <= std::ssize(SplitText(weapon->cultivate())); ++pos) {
    const Row position = RowOfPosition(*weapon, pos, visit);
    AddAttributes(record, position.Text("add"));
    // The score of a position comes ready from its row, not from the attributes it adds.
    power.score += position.Int("all_score");
  }
  // Made after the positions have been added, so that it measures the gain of the quenching
  // properties alone. Made earlier, it would count the positions a second time.
  const PowerMeter meter(record);
  for (const TextParts& property : TextParts::Entries(weapon->quenching_value())) {
    AddAttribute(record, rows.Find("DB/weapon_wash_info", property.Int(1)).value().Int("effect_id"),
                 property.Int(2));
  }
  power.score += meter.Gained();
  // A level without a row of its own adds no priority.
  if (const auto strike = rows.Find("DB/weapon_priority_lv", weapon->lv(), "lv"))
    power.priority += strike->Int("priority_value");

  Weaponinfo& worn = *record.mutable_weaponinfo();
  CopyShared(*weapon, worn);
  for (const TextParts& exclusive :
       TextParts::Entries(RowOfWeapon(card.weapon_id(), visit).Text("exclusively"))) {
    // This skill depends on who wears the weapon, so it is set in the wearer's record, and the
    // stored weapon keeps the 0 from GiveWeapon.
    if (exclusive.Int(1) == GeneralOf(card.c_id())) worn.set_exclusively_skill(exclusive.Int(0));
  }
}

/// The veteran has worked on the first weapon, and has yet to spend its points and give it away.
void GiveVeteransWeapon(Visit& visit) {
  constexpr int kLevelsOfEach = 3, kPositions = 4, kProperties = 2;
  if (!visit.role.IsVeteran()) return;
  Getweaponinfo& weapon = GiveWeapon(RowOfWeapon(1, visit), visit);
  // Twelve steps go round positions 1 to 4 three times, which brings the weapon to level 12. The
  // skill levels stay 0, so the points earned on the way remain unspent.
  for (int step = 0; step < kLevelsOfEach * kPositions; ++step)
    RaisePosition(weapon, step % kPositions + 1, visit);
  // Written out instead of calling AddProperty, which would roll. Here each value is half of the
  // greatest, rounded down: 25 gives 12.
  while (weapon.quenching_lv() < kProperties) {
    weapon.set_quenching_lv(weapon.quenching_lv() + 1);
    const Row row =
        visit.realm.rows.Find("DB/weapon_wash_info", weapon.quenching_lv(), "q_lv").value();
    Append(*weapon.mutable_quenching_value(),
           engine::Format("{0}:{1}:{2}", weapon.quenching_lv(), row.Int("id"),
                          row.Int("max_value") / 2));
  }
}

}  // namespace

void AddDivineWeapons(Handlers& handlers) {
  handlers.On(Msg::Reqgetweaponinfo_Pb, TellWeapons);
  handlers.On(Msg::Reqactivateweapon_Pb, ActivateWeapon);
  handlers.On(Msg::Reqcultivateweapon_Pb, CultivateWeapon);
  // Shares its message type with cultivating. There pos is a position of the weapon, here it is
  // the first or second skill.
  handlers.On(Msg::ReqcultivateweaponSkill_Pb, LearnWeaponSkill);
  handlers.On(Msg::Reqrecastweapon_Pb, RecastWeapon);
  handlers.On(Msg::Reqwearweapon_Pb, WearWeapon);
  handlers.On(Msg::Reqquenchingweapon_Pb, QuenchWeapon);
  // Shows a waiting wash again without rolling or paying. The text is empty if none waits.
  handlers.On(Msg::Reqwashweapon_Pb, [](const Reqactivateweapon_Pb& asked, Visit& visit) {
    visit.Answer(Msg::Reswashweapon_Pb, WashOf(asked.weapon_id(), visit));
  });
  handlers.On(Msg::Reqdowashweapon_Pb, WashWeapon);
  handlers.On(Msg::Reqconfirmwashweapon, ConfirmWash);
  // The bonus is worked out from the worn card when power is counted, so wearing a weapon changes
  // no stored attributes.
  handlers.AddBonus(AddWeaponBonus);
  handlers.OnStart(GiveVeteransWeapon);
}

}  // namespace game::world
