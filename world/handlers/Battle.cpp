#include "net/messages/Campaign.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Helpers.h"
#include "world/handlers/LineUps.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Cast.h"
#include "world/rules/lords/Friendship.h"

// Line-ups, and the helpers that lords send along to a stage.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr int kHelpersOffered = 6;

// --- Helpers: lords of his own level, each once a day

int& TimesHelped(const Lord& lord, Visit& visit) {
  return visit.role.today.Number("battle/helped/" + lord.uid);
}

/// Offers the lords who are nearest to the player's level. A friend's general is stronger.
void OfferHelpers(Visit& visit) {
  Resgethelp_Pb answer;
  for (const Lord* lord : visit.realm.cast.Near(visit.Level(), kHelpersOffered)) {
    const std::optional<int> friendship = FriendshipWith(*lord, visit);
    Helplist& offer = *answer.add_helplist();
    offer.set_uid(lord->uid);
    offer.set_is_use(TimesHelped(*lord, visit) > 0);
    offer.set_name(lord->name);
    offer.set_lv(lord->level);
    offer.set_score(ParStrength(visit.realm.rows, lord->generals.front(), lord->level).power.score);
    offer.set_order(lord->Card());
    offer.set_order_lv(lord->level);
    offer.set_is_friend(friendship.has_value());
    offer.set_f_value(friendship.value_or(0));
  }
  visit.Answer(Msg::Resgethelp_Pb, answer);
}

Generalinfo_Pb HelperOf(const Lord& lord, Visit& visit) {
  Generalinfo_Pb general = SideOf(visit, lord).generals.front();
  general.set_id(0);  // no record of the player's
  std::string bonus;
  for (const Row& step : visit.realm.rows.All("DB/friend_eft")) {
    if (step.Int("min_val") <= FriendshipWith(lord, visit).value_or(-1))
      bonus = step.Text("add_eft");
  }
  AddAttributes(general, bonus);
  return general;
}

}  // namespace

std::optional<Generalinfo_Pb> CallHelper(const std::string& uid, Visit& visit) {
  const Lord* lord = visit.realm.cast.Find(uid);
  if (!lord || TimesHelped(*lord, visit)++ > 0) return {};
  return HelperOf(*lord, visit);
}

void AddBattle(Handlers& handlers) {
  AddLineUps(handlers);
  handlers.On(Msg::Reqgethelp_Pb, OfferHelpers);
}

}  // namespace game::world
