#include "world/handlers/home/Home.h"

#include "app/text/Fields.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "world/rules/LineUp.h"

// The home scene, the tutorial, the city, goddesses and the handbook.
namespace game::world {
namespace {

using namespace ProtocolBuf;

// --- Goddesses

void SendGoddessToWar(const Reqonlyidint_Pb& asked, Visit& visit) {
  auto& owned = *visit.role.game.Change(Msg::Reqgetgoddess_Pb).mutable_goddesslist();
  if (asked.id() != 0 && std::ranges::count(owned, asked.id(), &Goddesslist::g_id) == 0) {
    return visit.Refuse();
  }
  for (Goddesslist& goddess : owned) goddess.set_is_war(goddess.g_id() == asked.id());
}

void BringGoddess(const Visit& visit, Side& side) {
  for (const Goddesslist& owned : visit.role.game.Read(Msg::Reqgetgoddess_Pb).goddesslist()) {
    if (owned.is_war() != 1) continue;
    Goddess& goddess = side.goddess.emplace();
    goddess.set_g_id(owned.g_id());
    goddess.set_lv(owned.lv());
    goddess.set_star(owned.star());
  }
}

// --- The handbook

bool HasCollected(int general, const Visit& visit) {
  const auto& pages = visit.role.game.Read(Msg::Reqgeneralhandbook_Pb).ghandbook();
  return std::ranges::count(pages, general, &Ghandbook::g_id) > 0;
}

/// Enters the general of each card that he has now.
void Collect(Visit& visit) {
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem()) {
    const int general = card.c_id() / 1000;
    if (HasCollected(general, visit)) continue;
    Ghandbook& page = *visit.role.game.Change(Msg::Reqgeneralhandbook_Pb).add_ghandbook();
    page.set_g_id(general);
    page.set_g_b_id(0);
    page.set_add_priority_value(0);
    page.set_add_priority_num(0);
  }
}

/// A bond strengthens each of its generals once all of them have been collected.
void AddBonds(const Visit& visit, const Gbagitem& card, Generalinfo_Pb& record, Power&) {
  for (const Row& bond : visit.realm.rows.All("DB/general_friend")) {
    const std::vector<int> generals = ParseInts(bond.Text("need_general"));
    if (std::ranges::count(generals, card.c_id() / 1000) > 0 &&
        std::ranges::all_of(generals, [&](int general) { return HasCollected(general, visit); })) {
      AddAttributes(record, bond.Text("add_eft"));
    }
  }
}

}  // namespace

void AddHome(Handlers& handlers) {
  AddEggs(handlers);
  handlers.On(Msg::Reqdosetwar_Pb, SendGoddessToWar);
  handlers.AddSideBonus(BringGoddess);

  handlers.On(Msg::Reqgeneralhandbook_Pb, Collect);
  handlers.OnGain([](const ItemData& item, Visit& visit) {
    if (item.type == ItemType::Card) Collect(visit);
  });
  handlers.AddBonus(AddBonds);
}

}  // namespace game::world
