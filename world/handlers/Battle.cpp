#include "net/messages/Campaign.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/LineUps.h"
#include "world/rules/Cast.h"
#include "world/rules/LineUp.h"

// Line-ups, helpers, and the fight on a stage: it costs stamina at its start, and pays when won.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr const char* kStageUnderWay = "battle/stage";
constexpr int kHelpersOffered = 6;

// --- Helpers: lords of his own level, each once a day

int& TimesHelped(const Lord& lord, Visit& visit) {
  return visit.role.today.Number("battle/helped/" + lord.uid);
}

/// Empty for one who is not his friend.
// TODO(social): keep "friends/UID" for each friend, as the friendship + 1.
std::optional<int> FriendshipWith(const Lord& lord, const Visit& visit) {
  const int noted = std::as_const(visit.role.notes).Number("friends/" + lord.uid);
  return noted > 0 ? std::optional(noted - 1) : std::nullopt;
}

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

// --- Stages

void StartStage(const Reqstartwar_Pb& asked, Visit& visit) {
  const auto stage = visit.realm.rows.Stage(asked.id());
  const Side ours = SideOf(visit);
  if (!stage || ours.generals.empty()) return visit.Refuse();
  if (visit.Level() < stage->Int("lv")) return visit.Refuse(TooLowLevel);
  std::optional<Generalinfo_Pb> helper;
  if (!asked.uid().empty()) {
    const Lord* lord = visit.realm.cast.Find(asked.uid());
    if (!lord || TimesHelped(*lord, visit)++ > 0) return visit.Refuse();
    helper = HelperOf(*lord, visit);
  }
  if (!visit.Pay({{ItemType::Action, 0, stage->Int("need_action")}})) return;
  visit.role.notes.Number(kStageUnderWay) = asked.id();
  Resstartwar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(ours, {}, helper ? &*helper : nullptr);
  visit.Answer(Msg::Resstartwar_Pb, answer);
}

/// The client credits only the last of several experiences, so equal items are told as one.
Items Summed(const Items& items) {
  Items sums;
  for (const ItemData& item : items) {
    const auto same = std::ranges::find_if(
        sums, [&](const ItemData& sum) { return sum.type == item.type && sum.id == item.id; });
    same == sums.end() ? sums.push_back(item) : void(same->num += item.num);
  }
  return sums;
}

// TODO(campaign): refuse a stage that is not open; keep stars, the part's last stage and the day's
// fights; name the chapters and parts that open.
void EndStage(const Reqendwar_Pb& asked, Visit& visit) {
  const auto stage = visit.realm.rows.Stage(asked.id());
  if (!stage || std::exchange(visit.role.notes.Number(kStageUnderWay), 0) != asked.id()) {
    return visit.Refuse();
  }
  Resendwar_Pb answer;
  Items pay = stage->ItemsIn("reward_show");
  if (visit.role.notes.Once("battle/won/" + std::to_string(asked.id()))) {
    std::ranges::copy(stage->ItemsIn("first_reward_show"), std::back_inserter(pay));
    if (const int next = stage->Int("next_stage")) answer.add_stage(next);
    if (asked.id() == visit.realm.rows.Setting("vip1_need_stage") && visit.Main().vip_lv() == 0) {
      visit.ChangeMain().set_vip_lv(1);
    }
  }
  pay = Summed(pay);
  WriteItems(pay, *answer.mutable_waritem());
  visit.Answer(Msg::Resendwar_Pb, answer);
  visit.Give(pay);
}

}  // namespace

void AddBattle(Handlers& handlers) {
  AddLineUps(handlers);
  handlers.On(Msg::Reqgethelp_Pb, OfferHelpers);
  handlers.On(Msg::Reqstartwar_Pb, StartStage);
  handlers.On(Msg::Reqendwar_Pb, EndStage);
}

}  // namespace game::world
