#include <gmock/gmock.h>

#include "net/messages/Battle.pb.h"
#include "world/RealmTest.h"
#include "world/handlers/state_war/StateWarHandlers.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

constexpr int kChengDu = 6, kYongAn = 8, kWuLing = 13, kLuoYang = 1;

/// A player of Shu who has entered the war and stands in YongAn.
class StateWar : public RealmTest {
 protected:
  StateWar() {
    AddWarHandlers(war);
    Ask(WarMsg::Reqgetusermain_Pb, PBCountry::Reqgetusermain_Pb());
    EXPECT_EQ(March("8"), 0);
  }

  /// Returns the reason of a refusal, or 0.
  int Ask(int request, const Message& body) {
    Visit visit(*realm, player.role);
    player.role.Commit();
    war.Run(request, &body, visit);
    if (visit.refused) player.role.Undo();
    return visit.refused.value_or(NoReport);
  }
  int March(const std::string& route) {
    PBCountry::Reqmovetocity_Pb move;
    move.set_move_ids(route);
    return Ask(WarMsg::Reqmovetocity_Pb, move);
  }
  int Attack(int city, const std::string& uid) {
    PBCountry::Reqgetdfdcorps_Pb attack;
    attack.set_id(city);
    attack.set_dfd_uid(uid);
    return Ask(WarMsg::Reqstartwar_Pb, attack);
  }
  int Report(const std::string& uid, const char* stars) {
    PBCountry::Reqendwar_Pb report;
    report.set_id(uid);
    report.mutable_endwar_pb()->set_star(stars);
    return Ask(WarMsg::Reqendwar_Pb, report);
  }

  Visit player = Begin();
  Handlers war{realm->war.protocol, realm->hooks};
  const std::string guard = Garrison(player, kWuLing).front()->uid;
};

TEST_F(StateWar, WhatIsRefusedCostsNothing) {
  EXPECT_EQ(March("9"), 2901) << "no road";
  EXPECT_EQ(March("13|9"), 2901) << "through an enemy";
  EXPECT_EQ(Attack(kChengDu, "0"), 2902);
  EXPECT_EQ(Attack(kLuoYang, guard), 2903);
  EXPECT_EQ(Attack(kWuLing, Garrison(player, kLuoYang).front()->uid), 2905);
  EXPECT_EQ(Attack(kWuLing, "0"), 2906);
  EXPECT_EQ(Report(guard, "3"), CannotBeDone) << "never begun";
  EXPECT_EQ(ActionPoints(player), 30);
  EXPECT_EQ(MovePoints(player).move(), 19);

  EXPECT_EQ(Attack(kWuLing, guard), 0);
  EXPECT_EQ(Report(guard, "3"), 0);
  EXPECT_EQ(Report(guard, "3"), CannotBeDone) << "reported twice";
  EXPECT_EQ(CityState(player, kWuLing).hp(), 200);

  EXPECT_EQ(Attack(kWuLing, Garrison(player, kWuLing).front()->uid), 0);
  PlayersCity(player) = kChengDu;
  EXPECT_EQ(Report(Garrison(player, kWuLing).front()->uid, "3"), 2914);
}

TEST_F(StateWar, PointsRunOut) {
  for (int step = 0; step < 19; ++step) ASSERT_EQ(March(step % 2 ? "8" : "6"), 0);
  EXPECT_EQ(March("8"), 2908);
  SetClock(kNoon + 11 * kMinute);
  EXPECT_EQ(MovePoints(player).move(), 2);
  EXPECT_EQ(MovePoints(player).move_time(), kNoon + 15 * kMinute);
  EXPECT_EQ(March("8"), 0);
  player.role.today.Number(kActionUsed) = 29;
  EXPECT_EQ(Attack(kWuLing, guard), 2907);
}

TEST_F(StateWar, ThreeDefeatsSendHimBackToHisCapital) {
  for (const int cityAfter : {kYongAn, kYongAn, kChengDu}) {
    Attack(kWuLing, guard);
    EXPECT_EQ(Report(guard, "0"), 0);
    EXPECT_EQ(PlayersCity(player), cityAfter);
  }
  EXPECT_EQ(CityState(player, kWuLing).hp(), 240);
  RepairCities(player);
  EXPECT_EQ(CityState(player, kWuLing).hp(), 300);
}

TEST_F(StateWar, WhatADayHasEarnedAndNobodyFetchedComesByMail) {
  Attack(kWuLing, guard);
  Report(guard, "3");
  SetClock(kNoon + kDay);
  CatchUp(player);
  const std::string text = MailsOf(player).front().text;
  EXPECT_THAT(text, testing::HasSubstr("<br>州战俸禄：战功×2"));
  EXPECT_THAT(text, testing::HasSubstr("<br>州战差事：战功×50、铜钱×5000"));
  EXPECT_EQ(Ask(WarMsg::Reqdogetdayreward, PBCountry::Reqgetusermain_Pb()), 0);
  SetClock(kNoon + 2 * kDay);
  CatchUp(player);
  EXPECT_THAT(MailsOf(player).front().text, testing::Not(testing::HasSubstr("州战俸禄")));
}

TEST_F(StateWar, EachWeekBeginsWithItsCitiesAndWithoutMedals) {
  for (const int city : {1, 2, 3, 4, 5, 10, 11, 12, 13}) {
    PBCountry::Citys taken = CityState(player, city);
    taken.set_country(WarCountryOf(player));
    KeepCity(player, taken);
  }
  player.role.notes.Number(kMedals) = 1000;
  SetClock(kNoon + kDay);
  CatchUp(player);
  EXPECT_EQ(CitiesHeldBy(player, 2), 12) << "whoever has taken all loses one each night";
  const auto ranked = [&] {
    const std::vector<Ranked> ranking = MedalRanking(player, 0);
    return std::ranges::find(ranking, nullptr, &Ranked::lord)->rank;
  };
  EXPECT_EQ(ranked(), 1);
  SetClock(kNoon + 6 * kDay);
  EXPECT_GT(ranked(), 1) << "the lords have gone on";
  SetClock(kNoon + 7 * kDay);
  CatchUp(player);
  EXPECT_EQ(CitiesHeldBy(player, 2), 4);
  EXPECT_GT(ranked(), 30);
  EXPECT_EQ(Ask(WarMsg::Reqgetrankreward, PBCountry::Reqgetusermain_Pb()), 0);
  EXPECT_GT(player.Has(ItemType::Feats), 0) << "for the week that is over";
}

}  // namespace
}  // namespace game::world
