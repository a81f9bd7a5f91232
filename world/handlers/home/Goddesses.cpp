/*
 * Keeps the list of goddesses that lies in the player's save under Reqgetgoddess_Pb. The request
 * handlers add an entry or raise one of its counters: they find her, look up the row of the value
 * to be reached, check and charge for it, and write the new value only after the payment has gone
 * through. SendGoddessToWar marks the one who fights. BringGoddess and AddBlessings are called
 * back when a side or a card is reckoned, and they only read the list.
 */
#include "app/text/TextParts.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "world/handlers/home/Home.h"
#include "world/rules/cards/LineUp.h"

// Each goddess that he has won strengthens all his cards; one of them joins his fights.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kSheRisesNoHigher{2202}, kSheIsNotReady{2203};

/// Refuses, and returns null, if he has not won her.
Goddesslist* WonGoddess(int id, Visit& visit) {
  // The pointer returned leads into the saved list, so what a handler sets through it changes the
  // save itself.
  auto& owned = *visit.role.game.Change(Msg::Reqgetgoddess_Pb).mutable_goddesslist();
  const auto found = std::ranges::find(owned, id, &Goddesslist::g_id);
  if (found != owned.end()) return &*found;
  visit.Refuse();
  return nullptr;
}

/// Charges for a step, if there is one and she has the stars and the `level` that it asks for.
bool PayGoddessStep(const std::optional<Row>& step, int stars, int level, Visit& visit) {
  // No row for the next value means that she stands at the end of the table; the tables set the
  // limit, not a constant here.
  if (!step) {
    visit.Refuse(kSheRisesNoHigher);
  } else if (stars < step->Int("need_star") || level < step->Int("need_lv")) {
    visit.Refuse(kSheIsNotReady);
  } else {
    // Payment comes last, so a refusal for stars or level takes nothing from him.
    return visit.Pay(step->ItemsIn("need"));
  }
  return false;
}

// Finds the one row that fits both the goddess and the step; `key` names the column that counts
// the steps, "lv" or "star". The result is empty if there is no such row.
std::optional<Row> GoddessRow(const char* table, int id, const char* key, int step,
                              const Visit& visit) {
  return visit.realm.rows.FindWhere(table, {{"id", id}, {key, step}});
}

void WinGoddess(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto row = visit.realm.rows.Find("DB/goddess_list", asked.id());
  auto& owned = *visit.role.game.Change(Msg::Reqgetgoddess_Pb).mutable_goddesslist();
  if (!row) return visit.Refuse();
  // Checked before the payment, so asking twice for the same goddess neither charges again nor
  // adds a second entry.
  if (std::ranges::count(owned, asked.id(), &Goddesslist::g_id)) return visit.Refuse(HadAlready);
  if (!visit.Pay(row->ItemsIn("get_need"))) return;
  Goddesslist& goddess = *owned.Add();
  goddess.set_g_id(asked.id());
  goddess.set_lv(1);
  goddess.set_star(row->Int("init_star"));
  goddess.set_is_war(0);
  // Support starts at 0, which AddBlessings takes for no support at all, while her level starts at
  // 1 and counts at once.
  goddess.set_sup_lv(0);
  goddess.set_sup_enhanced(0);
}

void RaiseGoddessLevel(const Reqonlyidint_Pb& asked, Visit& visit) {
  Goddesslist* her = WonGoddess(asked.id(), visit);
  if (!her) return;
  // She may reach his level but not pass it: for a player of level 30 she rises from 29 to 30, and
  // at 30 she is refused.
  if (her->lv() >= visit.Level()) return visit.Refuse(TooLowLevel);
  // The cost and the demands stand in the row of the level to be reached, so from level 4 the row
  // of level 5 is read.
  const auto step = GoddessRow("DB/goddess_lv", her->g_id(), "lv", her->lv() + 1, visit);
  if (PayGoddessStep(step, her->star(), her->lv(), visit)) her->set_lv(her->lv() + 1);
}

void RaiseGoddessStar(const Reqonlyidint_Pb& asked, Visit& visit) {
  Goddesslist* her = WonGoddess(asked.id(), visit);
  if (!her) return;
  const auto step = GoddessRow("DB/goddess_star", her->g_id(), "star", her->star() + 1, visit);
  if (PayGoddessStep(step, her->star(), her->lv(), visit)) her->set_star(her->star() + 1);
}

void RaiseGoddessSupport(const Reqonlyidint_Pb& asked, Visit& visit) {
  Goddesslist* her = WonGoddess(asked.id(), visit);
  if (!her) return;
  const auto step = GoddessRow("DB/goddess_sup_lv", her->g_id(), "lv", her->sup_lv() + 1, visit);
  if (PayGoddessStep(step, her->star(), her->lv(), visit)) her->set_sup_lv(her->sup_lv() + 1);
}

void EnhanceGoddess(const Reqonlyidint_Pb& asked, Visit& visit) {
  Goddesslist* her = WonGoddess(asked.id(), visit);
  if (!her) return;
  const int next = her->sup_enhanced() + 1;
  // This table has no column for the goddess: its steps are the same for all of them, so it is
  // searched by "lv" alone.
  const auto step = visit.realm.rows.Find("DB/goddess_sup_enhanced", next, "lv");
  // Her support level is passed in place of her level, so "need_lv" is measured against sup_lv
  // here.
  if (PayGoddessStep(step, her->star(), her->sup_lv(), visit)) her->set_sup_enhanced(next);
}

void SendGoddessToWar(const Reqonlyidint_Pb& asked, Visit& visit) {
  // Id 0 skips the search for her and then matches no entry below, which calls everyone back.
  if (asked.id() != 0 && !WonGoddess(asked.id(), visit)) return;
  // Every entry is written, not just hers, so that at most one is left with the flag.
  for (Goddesslist& her : *visit.role.game.Change(Msg::Reqgetgoddess_Pb).mutable_goddesslist()) {
    her.set_is_war(her.g_id() == asked.id());
  }
}

void BringGoddess(const Visit& visit, Side& side) {
  for (const Goddesslist& owned : visit.role.game.Read(Msg::Reqgetgoddess_Pb).goddesslist()) {
    if (owned.is_war() != 1) continue;
    // A side has room for one goddess: a second emplace would replace the first, so this relies on
    // the single flag that SendGoddessToWar leaves.
    Goddess& goddess = side.goddess.emplace();
    goddess.set_g_id(owned.g_id());
    goddess.set_lv(owned.lv());
    goddess.set_star(owned.star());
  }
}

/// Her enhancement multiplies what her level gives; her support adds its own.
void AddBlessings(const Visit& visit, const Gbagitem&, Generalinfo_Pb& record, Power& power) {
  // The meter has to be made before the first attribute is added and read after the last, or part
  // of the blessings would be missing from the score.
  const PowerMeter meter(record);
  const auto bless = [&](const std::optional<Row>& row, float factor) {
    if (!row) return;
    const std::string effects = row->Text("eft");
    for (const TextParts& effect : TextParts::Entries(effects, '|', ':', 2)) {
      // Each product is cut to a whole number by itself: with factor 1.25 an effect of 101 gives
      // 126, not 126.25.
      AddAttribute(record, effect.Int(0), int(factor * float(effect.Int(1))));
    }
    power.priority += int(factor * float(row->Int("priority")));
  };
  for (const Goddesslist& her : visit.role.game.Read(Msg::Reqgetgoddess_Pb).goddesslist()) {
    const auto boost = visit.realm.rows.Find("DB/goddess_sup_enhanced", her.sup_enhanced(), "lv");
    // "add_value" counts in ten-thousandths: 2500 makes the factor 1.25. Without a row for her
    // enhancement the factor stays 1.
    bless(GoddessRow("DB/goddess_lv", her.g_id(), "lv", her.lv(), visit),
          1 + (boost ? boost->Float("add_value") / 10000 : 0));
    if (her.sup_lv() == 0) continue;
    bless(GoddessRow("DB/goddess_sup_lv", her.g_id(), "lv", her.sup_lv(), visit), 1);
  }
  power.score += meter.Gained();
}

}  // namespace

// Goes through all goddesses in the table. For one not yet won it looks at the price of winning
// her, for one he has at the price of her next star; steps of level, support and enhancement do
// not count.
bool CanRaiseGoddess(const Visit& visit) {
  const auto& owned = visit.role.game.Read(Msg::Reqgetgoddess_Pb).goddesslist();
  return std::ranges::any_of(visit.realm.rows.All("DB/goddess_list"), [&](const Row& row) {
    const auto her = std::ranges::find(owned, row.Int("id"), &Goddesslist::g_id);
    const bool isWon = her != owned.end();
    const auto step =
        isWon ? GoddessRow("DB/goddess_star", her->g_id(), "star", her->star() + 1, visit)
              : std::optional(row);
    // At her highest star there is no row, and the empty list then makes the answer false before
    // front() is reached.
    const Items need = step ? step->ItemsIn(isWon ? "need" : "get_need") : Items();
    return !need.empty() && visit.Has(need.front()) >= need.front().num;
  });
}

void AddGoddesses(Handlers& handlers) {
  handlers.On(Msg::Reqdoactivate_Pb, WinGoddess);
  handlers.On(Msg::Reqdouplv_Pb, RaiseGoddessLevel);
  handlers.On(Msg::Reqdoupstar_Pb, RaiseGoddessStar);
  handlers.On(Msg::reqdoUpSupLv, RaiseGoddessSupport);
  handlers.On(Msg::reqdoUpSupEnhanced, EnhanceGoddess);
  handlers.On(Msg::Reqdosetwar_Pb, SendGoddessToWar);
  handlers.AddSideBonus(BringGoddess);
  handlers.AddBonus(AddBlessings);
}

}  // namespace game::world
