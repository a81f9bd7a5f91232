/*
 * Keeps the forge levels that a player has for a profession, not for a single card, and turns them
 * into attributes of his cards. The levels are stored as row ids in the role's own message:
 * ForgedOf decodes one profession's ids into four numbers and SetForged encodes four numbers back.
 * Both handlers work on such a copy and store it once the payment has gone through. The bonus
 * reads the same levels for the profession of the card's general, so one forging improves every
 * card of that profession that wears a piece in the part's slot.
 */
#include "engine/text/Numbers.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/equipment/EquipmentHandlers.h"
#include "world/rules/Claims.h"
#include "world/rules/cards/ForgeIds.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"
#include "world/rules/cards/Worn.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kNothingForged{2310};

/// The levels of one profession's parts.
using Forged = std::array<int, kWornSlots>;

bool IsForgedProfession(int profession) {
  return profession >= 1 && profession <= kForgedProfessions;
}

// The profession must have passed IsForgedProfession, or come from a general's row, because entry
// 0 of the list belongs to profession 1.
Forged ForgedOf(int profession, const Visit& visit) {
  const Forgeitem& ids = visit.role.game.Read(Msg::Reqgetuserforge).forgeitem().at(profession - 1);
  return {ForgeLevelOf(ids.forge_1()), ForgeLevelOf(ids.forge_2()), ForgeLevelOf(ids.forge_3()),
          ForgeLevelOf(ids.forge_4())};
}

// Writes four parts at once, so a caller that changes one level must pass the other three as
// ForgedOf read them. Parts count from 1 here; part 0 is what AddForgeBonus uses for the rows of
// the master table.
void SetForged(int profession, const Forged& levels, Visit& visit) {
  Forgeitem& ids =
      visit.role.game.Change(Msg::Reqgetuserforge).mutable_forgeitem()->at(profession - 1);
  ids.set_forge_1(ForgeId(profession, 1, levels[0]));
  ids.set_forge_2(ForgeId(profession, 2, levels[1]));
  ids.set_forge_3(ForgeId(profession, 3, levels[2]));
  ids.set_forge_4(ForgeId(profession, 4, levels[3]));
}

std::optional<Row> ForgeRow(int profession, int part, int level, const Visit& visit) {
  return visit.realm.rows.Find("DB/new_equip_forge", ForgeId(profession, part, level));
}

void ForgeOnce(const Reqdoforge_Pb& asked, Visit& visit) {
  if (!IsForgedProfession(asked.id()) || asked.pos() < 1 || asked.pos() > kWornSlots)
    return visit.Refuse();
  Forged levels = ForgedOf(asked.id(), visit);
  // The copy is raised first, so this is the row of the level to be reached: at level 3 the row of
  // level 4 gives the price. A missing row means that there is no higher level.
  const auto next = ForgeRow(asked.id(), asked.pos(), ++levels[size_t(asked.pos() - 1)], visit);
  if (!next) return visit.Refuse(kAtItsHighest);
  if (!visit.Pay(next->ItemsIn("need_prop"))) return;
  SetForged(asked.id(), levels, visit);
  visit.Answer(Msg::Resdoforge, Granted());
}

void ResetForge(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (!IsForgedProfession(asked.id())) return visit.Refuse();
  const Forged levels = ForgedOf(asked.id(), visit);
  // Four zeros mean that nothing was forged. This has to come before the payment, or he would pay
  // gold for an empty reset.
  if (levels == Forged()) return visit.Refuse(kNothingForged);
  if (!visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("forge_reset_need_gold")}})) return;
  Items back;
  // The refund is read from the row of the part's present level alone, so reset_back must hold the
  // sum for the levels below it too. Parts at level 0 are looked up as well and need a row of
  // their own.
  for (int part = 1; part <= kWornSlots; ++part) {
    for (const ItemData& item : ForgeRow(asked.id(), part, levels[size_t(part - 1)], visit)
                                    .value()
                                    .ItemsIn("reset_back")) {
      const auto same = std::ranges::find(back, item.type, &ItemData::type);
      if (same != back.end()) same->num += item.num;
      if (same == back.end()) back.push_back(item);
    }
  }
  visit.Give(back);
  SetForged(asked.id(), {}, visit);
  Resdodecompose_Pb reply;
  WriteItems(back, *reply.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::Resresetforge, reply);
}

/// The second field of the entry of "part:value|..." for a part.
std::string MasterEntry(const std::string& list, int part) {
  for (const TextParts& entry : TextParts::Entries(list)) {
    if (entry.Int(0) == part) return entry.Text(1);
  }
  return "";
}

/// A part's level improves the piece that is worn there, and does nothing for an empty slot.
void AddForgeBonus(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power& power) {
  const auto worn = WornBy(card);
  if (std::ranges::max(worn) == 0) return;
  const int profession =
      visit.realm.rows.Find("DB/general_list", GeneralOf(card.c_id())).value().Int("profession");
  const Forged levels = ForgedOf(profession, visit);
  // The four levels are summed even if the card leaves some slots empty. The division rounds down,
  // so the master level rises at full multiples.
  const int masterLevel = (levels[0] + levels[1] + levels[2] + levels[3]) / kForgeLevelsOfMaster;
  const Row master =
      visit.realm.rows.Find("DB/new_equip_forge_master", ForgeId(profession, 0, masterLevel))
          .value();
  // The meter must be made before the first attribute is added, so that Gained covers the whole
  // loop.
  const PowerMeter meter(record);
  for (int part = 1; part <= kWornSlots; ++part) {
    const int level = levels[size_t(part - 1)];
    if (level == 0 || worn[size_t(part - 1)] == 0) continue;
    const TextParts eft(ForgeRow(profession, part, level, visit).value().Text("eft"), ':');
    // The master entry is a percentage on top: a value of 33 with 10 percent gives 33 * 110 / 100
    // = 36, the fraction being dropped. Dividing first would lose far more.
    AddAttribute(record, eft.Int(0),
                 eft.Int(1) * (100 + engine::ToInt(MasterEntry(master.Text("eft"), part))) / 100);
    // The underscore separates attribute and value because the colon already ends the part:
    // "2:5_300" gives part 2 attribute 5 with 300.
    const TextParts special(MasterEntry(master.Text("eft_extra"), part), '_');
    AddAttribute(record, special.Int(0), special.Int(1));
  }
  power.score += meter.Gained();
}

}  // namespace

void AddForge(Handlers& handlers) {
  handlers.On(Msg::Reqdoforge, ForgeOnce);
  handlers.On(Msg::Reqresetforge, ResetForge);
  handlers.AddBonus(AddForgeBonus);
}

}  // namespace game::world
