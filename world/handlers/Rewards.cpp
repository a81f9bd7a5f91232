// The red dots of the reward hubs and of the home scene. Each family of rewards has its file in
// rewards/.
#include "net/messages/Shops.pb.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/handlers/home/Home.h"
#include "world/handlers/rewards/RewardHandlers.h"

namespace game::world {
namespace {

Resgetactivityhints_Pb RevenueDots(Visit& visit) {
  Resgetactivityhints_Pb dots;
  LightPayDots(dots, visit);
  LightRankingDots(dots, visit);
  LightGameDots(dots, visit);
  return dots;
}

Resgetwonderfulactivityhints_Pb WelfareDots(Visit& visit) {
  constexpr int kInheritance = 31;
  Resgetwonderfulactivityhints_Pb dots;
  LightWelfareDots(dots, visit);
  dots.set_first_stage(HasFirstClearReward(visit));
  const auto& plan = visit.role.game.Read(Msg::ReqGetvipinherit);
  // Before the inheritance is used, can_inherit alone decides. Afterwards the dot waits for a paid
  // day that is not yet claimed, up to and including the day of end_time: with use_day 2 and
  // pay_day 3 it can be lit, with 3 and 3 it is not.
  const bool waits = plan.is_use() == 0 ? plan.can_inherit() != 0
                                        : plan.use_day() < plan.pay_day() &&
                                              DayOf(visit.Now()) <= DayOf(plan.end_time());
  dots.set_vip_inherit(waits && RunningActivity(visit, kInheritance));
  return dots;
}

// ListFields returns only the fields that are set, so no list of the dots is needed here. GetInt32
// demands that each of them is a single int32; a text or a repeated field in such a message would
// break it. Only the value 1 counts as lit.
bool IsAnyDotLit(const Message& dots) {
  std::vector<const google::protobuf::FieldDescriptor*> fields;
  dots.GetReflection()->ListFields(dots, &fields);
  return std::ranges::any_of(
      fields, [&](const auto* field) { return dots.GetReflection()->GetInt32(dots, field) == 1; });
}

void LightHomeDots(Visit& visit) {
  if (visit.role.uid.empty()) return;
  Resusermain_Pb& main = visit.ChangeMain();
  // Both messages are built anew with the functions that also answer the hubs' own requests, so
  // the home scene agrees with what a hub shows when it is opened.
  main.set_activity_hints(IsAnyDotLit(RevenueDots(visit)));
  main.set_wonderful_activity_hints(IsAnyDotLit(WelfareDots(visit)) || HasDayAction(visit));
  main.set_buy_coin_hints(HasLuckyCatReward(visit));
  main.set_sign_hints(HasSignReward(visit));
  main.set_achi_hints(AchievementsWaiting(visit));
  main.set_goddess_hints(CanRaiseGoddess(visit));
}

}  // namespace

void AddRewards(Handlers& handlers) {
  handlers.After(Msg::Requsermain_Pb, LightHomeDots);
  handlers.On(Msg::Reqgetactivityhints_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resgetactivityhints_Pb, RevenueDots(visit)); });
  handlers.On(Msg::Reqgetwonderfulactivityhints_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resgetwonderfulactivityhints_Pb, WelfareDots(visit));
  });

  AddPayRewards(handlers);
  AddRewardRankings(handlers);
  AddGamesOfLuck(handlers);
  AddWelfare(handlers);
  AddSignIn(handlers);
  AddAchievements(handlers);
  AddMastery(handlers);
}

}  // namespace game::world
