#include <gmock/gmock.h>

#include <climits>
#include <nlohmann/json.hpp>

#include "engine/storage/Files.h"
#include "net/messages/Rewards.pb.h"
#include "net/messages/StateWar.pb.h"
#include "world/RealmTest.h"
#include "world/rules/Calendar.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/Growth.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using engine::Files;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

TEST_F(RealmTest, EachStartOwnsWhatStandsInTheTables) {
  for (const auto& [zone, level, generals] :
       {std::tuple("s1", 1, 2), {"s2", 60, 5}, {"s3", 10, 3}}) {
    Visit visit = Begin(zone);
    EXPECT_EQ(visit.Level(), level);
    EXPECT_EQ(visit.Main().head(), "g_41");
    const Side side = SideOf(visit);
    EXPECT_EQ(std::ssize(side.generals), generals);
    EXPECT_EQ(visit.role.game.Read(Msg::Requsercorps_Pb).score(), side.power.score);
    for (const auto& item : visit.role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
      EXPECT_TRUE(realm->rows.Item(ItemType(item.item_type()), item.item_id())) << item.item_id();
    }
  }
  EXPECT_EQ(SideOf(Begin("s1", 3)).generals[0].c_id(), 16002);
  EXPECT_EQ(Begin("s2").DaysOpen(), 4);
}

TEST_F(RealmTest, EveryKindOfItemIsGivenAndTaken) {
  Visit visit = Begin("s1");
  const std::map<int, int> ids{{8, 301},  {10, 44005}, {11, 1001}, {12, 601}, {14, 242},
                               {19, 801}, {24, 1},     {27, 701},  {28, 1001}};
  for (const Row& kind : realm->rows.All("DB/item_type")) {
    const int type = kind.Int("id");
    if (type == int(ItemType::VipTime) || type == int(ItemType::Skin)) continue;
    const ItemData item(type, ids.contains(type) ? ids.at(type) : 0, 2);
    SCOPED_TRACE(item.ToString());
    const int before = visit.Has(item);
    visit.Give(item);
    EXPECT_EQ(visit.Has(item), before + 2);
    EXPECT_TRUE(visit.Take({item}));
    EXPECT_EQ(visit.Has(item), before);
  }
  visit.Give({{ItemType::Skin, 4401, 1}, {ItemType::VipTime, 7, 2}, {ItemType::Coin, 0, INT_MAX}});
  EXPECT_EQ(visit.Has({ItemType::Skin, 4401, 1}), 1);
  EXPECT_EQ(visit.role.game.Read(Msg::Requserprivilege_Pb).p_7_time(), kNoon + 14 * kDay);
  EXPECT_EQ(visit.Has(ItemType::Coin), INT_MAX);
}

TEST_F(RealmTest, WhoCannotPayAllPaysNothing) {
  Visit visit = Begin();
  for (const auto& [costs, why] : {std::pair("1:0:1|2:0:2001", TooLittleGold),
                                   {"1:0:30000|1:1:30000", TooFewCoins},
                                   {"1:0:1|8:301:3|8:301:3", TooFewItems},
                                   {"1:0:1|10:41003:1", TooFewItems},  // he stands in the line-up
                                   {"1:0:1|9:0:-5", TooLittleStamina}}) {
    EXPECT_FALSE(visit.Pay(ParseItems(costs))) << costs;
    EXPECT_EQ(visit.refused, why) << costs;
    EXPECT_EQ(visit.Has(ItemType::Coin), 50000) << costs;
  }
}

TEST_F(RealmTest, LevelsBringStaminaAndRoom) {
  Visit visit = Begin("s1");
  visit.Give({ItemType::Exp, 0, 100 + 250 + 450 + 700 + 5});
  EXPECT_EQ(visit.Level(), 5);
  EXPECT_EQ(visit.Has(ItemType::Exp), 5);
  EXPECT_EQ(visit.Has(ItemType::Action), 52 + 40);
  EXPECT_EQ(visit.Has(ItemType::CardLibCapacity), 65);
}

TEST_F(RealmTest, FirstClearsBringTheLevelsOfThreeChaptersAndLaterOnesWaitForLevels) {
  constexpr int kLevelOfThirdChapter = 20, kMostLevelsBetween = 2;
  for (const int ownPart : {2, 3, 4}) {
    Visit visit = Begin("s1");
    int fought = 0, level = 1;
    for (const int part : {1, ownPart, 5}) {
      for (auto stage = realm->rows.Stage(part * 10000 + 101); stage; ++fought) {
        const int before = std::exchange(level, stage->Int("lv"));
        EXPECT_LE(level, before + kMostLevelsBetween) << stage->Int("id");
        if (level <= kLevelOfThirdChapter) EXPECT_GE(visit.Level(), level) << stage->Int("id");
        EXPECT_TRUE(visit.Take({{ItemType::Action, 0, stage->Int("need_action")}}));
        visit.Give(stage->ItemsIn("reward_show"));
        visit.Give(stage->ItemsIn("first_reward_show"));
        visit.role.news.clear();
        stage = realm->rows.Stage(stage->Int("next_stage"));
      }
    }
    EXPECT_EQ(fought, 48);
  }
}

TEST_F(RealmTest, StaminaComesBackAndTheDayTurnsOnce) {
  int days = 0;
  handlers->OnNewDay([&](Visit&) { ++days; });
  Visit visit = Begin();
  CatchUp(visit);
  ASSERT_TRUE(visit.Take({{ItemType::Action, 0, 80}}));
  visit.role.today.Number("test") = 1;
  // seconds since noon, stamina, skill points, days turned
  for (const auto& [later, stamina, points, turned] : {std::tuple(299, 0, 10, 0),
                                                       {300, 1, 10, 0},
                                                       {1500, 5, 12, 0},
                                                       {12 * kHour - 1, 70, 20, 0},
                                                       {12 * kHour, 70, 20, 1},
                                                       {9 * kDay, 70, 20, 2}}) {
    SetClock(kNoon + later);
    CatchUp(visit);
    EXPECT_EQ(visit.Has(ItemType::Action), stamina) << later;
    EXPECT_EQ(visit.Has(ItemType::SkillPoint), points) << later;
    EXPECT_EQ(days, turned) << later;
    EXPECT_EQ(visit.role.today.Number("test"), int(turned == 0)) << later;
  }
}

TEST_F(RealmTest, OneStartWithAWrongClockLeavesNothingBehind) {
  constexpr int kPlayed = 20 * kMinute;
  for (const double wrong : {kNoon + 8.0 * kHour, kNoon - 8.0 * kHour, kNoon - 400.0 * kDay,
                             1'360'000'000.0, 30.0, 2'110'000'000.0, 2'500'000'000.0}) {
    SetClock(kNoon);
    Visit visit = Begin();
    CatchUp(visit);
    const int days = visit.Main().login_day();
    for (const int later : {0, kPlayed}) {
      SetClock(wrong + later);
      CatchUp(visit);
      EXPECT_GT(visit.Now(), kNoon - kDay) << wrong;
      EXPECT_LT(visit.Now(), kNoon + kDay) << wrong;
    }
    ASSERT_TRUE(visit.Take({{ItemType::Action, 0, visit.Has(ItemType::Action)}}));
    for (const int later : {kHour, kHour + kPlayed, 37 * kHour}) {
      SetClock(kNoon + later);
      CatchUp(visit);
      EXPECT_EQ(visit.Now(), kNoon + later) << wrong;
    }
    EXPECT_EQ(visit.Has(ItemType::Action), 70) << wrong;
    EXPECT_EQ(visit.Main().login_day(), days + 1) << wrong;
  }
}

TEST_F(RealmTest, ADayThatAWrongClockBeganTooEarlyBeginsAgain) {
  Visit visit = Begin("s2");
  const auto comeAt = [&](int hours) {
    SetClock(kNoon + 2 * kDay + hours * kHour);  // the last day of a round of events
    CatchUp(visit);
  };
  const auto pay = [&] {
    for (const auto& payment : realm->hooks.payments) payment(100000, visit);
  };
  comeAt(0);
  pay();
  comeAt(20);
  comeAt(1);
  for (const Mail& mail : MailsOf(visit)) DeleteMail(visit, mail.id);
  visit.role.today.Number("test") = 1;
  pay();
  comeAt(13);
  EXPECT_EQ(visit.role.today.Number("test"), 0);
  std::string mailed;
  for (const Mail& mail : MailsOf(visit)) mailed += mail.text;
  EXPECT_THAT(mailed, HasSubstr("单笔充值")) << "what he earned in the evening";
  EXPECT_THAT(mailed, Not(HasSubstr("已经揭榜"))) << "ranks are paid once";
}

TEST_F(RealmTest, AClockThatWasFarAheadStopsNoTimeAndDaysAwayMakeUpForIt) {
  Visit visit = Begin();
  SetClock(kNoon + 10 * kDay);
  CatchUp(visit);
  const int firstDay = DayOf(visit.Now()), days = visit.Main().login_day();
  const auto comeBack = [&](int day) {  // and play for an hour
    ASSERT_TRUE(visit.Take({{ItemType::Action, 0, visit.Has(ItemType::Action)}}));
    for (const int later : {0, kMinute, kHour}) {
      SetClock(kNoon + day * kDay + later);
      CatchUp(visit);
      EXPECT_EQ(visit.Now() % kDay, (kNoon + later) % kDay) << "the hour";
    }
  };
  comeBack(0);
  EXPECT_EQ(DayOf(visit.Now()), firstDay);
  for (int day = 1; day <= 3; ++day) {
    comeBack(day);
    EXPECT_EQ(DayOf(visit.Now()), firstDay + day);
    EXPECT_EQ(visit.Main().login_day(), days + day);
    EXPECT_GE(visit.Has(ItemType::Action), 70);
  }
  comeBack(7);
  EXPECT_EQ(DayOf(visit.Now()), firstDay + 4);
  comeBack(14);
  EXPECT_EQ(visit.Now(), kNoon + 14 * kDay + kHour);
}

TEST_F(RealmTest, WhatAWrongClockAddedToAnOldSaveGoesAndWhatCodesSkippedStays) {
  Visit visit = Begin();
  int& skipped = visit.role.notes.Number(kSecondsAhead);
  skipped = 58 * kWeek + kDay;
  CatchUp(visit);
  visit.role.notes.Number("world/secondsAhead") = std::exchange(skipped, 0);
  CatchUp(visit);
  EXPECT_EQ(visit.Now(), kNoon + 58 * kWeek + kDay);

  ProtocolBuf::Reqonlyuid_Pb asked;
  asked.set_id("SUPPORT");
  handlers->Run(Msg::Requseexchange, &asked, visit);
  const int toMonday = 5 * kDay + 12 * kHour + kMinute;
  CatchUp(visit);
  EXPECT_EQ(visit.Now(), kNoon + 58 * kWeek + kDay + toMonday);
  SetClock(kNoon + 60 * kWeek);
  CatchUp(visit);
  EXPECT_EQ(visit.Now(), kNoon + 60 * kWeek + kDay + toMonday);
}

TEST_F(RealmTest, AVipRegainsSkillPointsUpToHisHigherLimit) {
  Visit visit = Begin();
  visit.ChangeMain().set_vip_lv(3);
  CatchUp(visit);
  SetClock(kNoon + kDay);
  CatchUp(visit);
  EXPECT_EQ(visit.Has(ItemType::SkillPoint), 26);
}

TEST_F(RealmTest, ThreeCodesPutTheClockAhead) {
  for (const auto& [code, country, ahead] : {std::tuple("TOMORROW", 1, kDay),
                                             {"SUPPORT", 1, 6 * kDay + 12 * kHour + kMinute},
                                             {"SIGNUP", 1, kDay + 18 * kHour - 5 * kMinute},
                                             {"SIGNUP", 3, 3 * kDay + 18 * kHour - 5 * kMinute}}) {
    Visit visit = Begin("s3", country);
    ProtocolBuf::Reqonlyuid_Pb asked;
    asked.set_id(code);
    handlers->Run(Msg::Requseexchange, &asked, visit);
    EXPECT_EQ(visit.Now(), kNoon + ahead) << code;
  }
}

TEST_F(RealmTest, TheBeatComesOnceASecondToThoseWhoArePresent) {
  handlers->OnBeat([](Visit& visit) { ++visit.role.notes.Number("beats"); });
  Role &present = Begin().role, &absent = Begin().role;
  present.isPresent = true;
  for (const int second : {0, 0, 1}) {
    SetClock(kNoon + second);
    Beat(*realm);
  }
  EXPECT_EQ(present.notes.Number("beats"), 2);
  EXPECT_EQ(absent.notes.Number("beats"), 0);
}

TEST_F(RealmTest, WhoPlaysIsSentToTheLoginOnceWhenHisClockIsPutBackOrHasCaughtUp) {
  Visit visit = Begin();
  visit.role.isPresent = true;
  CatchUp(visit);
  int second = 0;
  for (const auto& [hours, reports] : {std::pair(-5, 1), {-5 - 400 * 24, 1}, {24, 1}, {48, 0}}) {
    visit.role.news.clear();
    for (int i = 0; i < 3; ++i) {
      SetClock(kNoon + hours * 3600.0 + ++second);
      Beat(*realm);
    }
    CatchUp(visit);
    EXPECT_EQ(std::ranges::count(visit.role.news, Msg::Resreport_Pb.id,
                                 [](auto& one) { return one.first; }),
              reports)
        << hours;
  }
}

TEST_F(RealmTest, FeaturesShareARequestAndHearWhatWasNotRefused) {
  using ProtocolBuf::Reqonlyuid_Pb;
  std::vector<std::string> heard;
  handlers->OnSome(
      Msg::Requseexchange, [](auto& asked) { return asked.id().starts_with("MINE"); },
      [](auto& asked, Visit& visit) {
        if (visit.Pay({{ItemType::Friendship, 0, asked.id() == "MINE" ? 1 : INT_MAX}})) {
          visit.Give({ItemType::Coin, 0, 7});
        }
      });
  handlers->After(Msg::Requseexchange,
                  [&](const Reqonlyuid_Pb& asked, Visit&) { heard.push_back(asked.id()); });
  Role& role = Begin().role;
  Visit(*realm, role).Give({ItemType::Friendship, 0, 1});
  handlers->OnGain(
      [&](const ItemData& item, Visit&) { heard.push_back(std::to_string(item.num)); });
  for (const char* code : {"MINE", "MINE TOO DEAR", "KEYS", "NOBODY'S"}) {
    Visit visit(*realm, role);
    Reqonlyuid_Pb asked;
    asked.set_id(code);
    handlers->Run(Msg::Requseexchange, &asked, visit);
  }
  EXPECT_THAT(heard, ElementsAre("-1", "7", "MINE", "2", "KEYS"));
}

TEST_F(RealmTest, NewsGoesAheadOfTheAnswerOrIsWithheld) {
  Visit visit = Begin();
  visit.Give(ParseItems("1:0:5|2:0:5"));
  visit.Withhold(Msg::Resusergold_Pb);
  visit.SendNews();
  EXPECT_THAT(visit.replies, ElementsAre(testing::Key(Msg::Resusercoin_Pb.id)));
  EXPECT_TRUE(visit.role.news.empty());
  EXPECT_EQ(visit.Has(ItemType::Gold), 2005);
}

TEST_F(RealmTest, AChangeThatFailsIsTakenBackWhole) {
  Visit visit = Begin();
  Visiting(*realm, visit.role, [](Visit& failing) {
    failing.Give(ParseItems("1:0:5|32:0:5|8:301:1"));
    throw std::runtime_error("half-way");
  });
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("half-way")));
  EXPECT_EQ(visit.Has(ItemType::Coin), 50000);
  EXPECT_EQ(visit.Has(ItemType::HonorPoint), 0);
  EXPECT_EQ(visit.Has({ItemType::Prop, 301, 0}), 5);
  EXPECT_TRUE(visit.role.news.empty());
}

TEST_F(RealmTest, CardsThatAreAlikeAreReckonedOnce) {
  Visit visit = Begin();
  const int first = visit.GiveCard(CardId(41, kLowestQuality)),
            grown = visit.GiveCard(CardId(41, kLowestQuality));
  for (int i = 1; i <= 200; ++i) {
    ProtocolBuf::Gbagitem fed;
    fed.set_id(visit.GiveCard(CardId(41, kLowestQuality)));
    fed.set_exp(i);
    visit.ChangeCard(fed);
  }
  SetGrowth(visit, grown, {.equipment = {{{3, 5}, {3, 5}, {3, 5}, {3, 5}, {3, 5}}}});
  int reckoned = 0;
  handlers->AddBonus([&](auto&, auto&, auto&, auto&) { ++reckoned; });
  RetellCards(visit);
  EXPECT_LT(reckoned, 20);
  EXPECT_EQ(visit.Card(first)->score(), StrengthOf(visit, *visit.Card(first)).power.score);
  EXPECT_EQ(visit.Card(grown + 100)->score(), visit.Card(first)->score());
  EXPECT_GT(visit.Card(grown)->score(), visit.Card(first)->score());
}

TEST_F(RealmTest, ABonusReachesPowerAndFights) {
  Visit visit = Begin();
  const Strength before = StrengthOf(visit, *visit.Card(1));
  EXPECT_EQ(visit.Card(1)->score(), before.power.score);
  handlers->AddBonus([](auto&, auto&, auto& record, Power& power) {
    AddAttributes(record, "1:100|2:7");
    power.score += 50;
  });
  RetellCards(visit);
  EXPECT_EQ(visit.Card(1)->score(), before.power.score + 50);

  const Lord& lord = realm->cast.Lords().back();
  const auto fight = Fight(SideOf(visit, std::vector{1, 1, 99, 2}), SideOf(visit, lord));
  EXPECT_TRUE(fight.IsInitialized());
  ASSERT_EQ(fight.atkinfo().generalinfo_pb_size(), 2);
  EXPECT_EQ(fight.atkinfo().generalinfo_pb(0).red(), before.record.red() + 100);
  EXPECT_EQ(fight.atkinfo().generalinfo_pb(0).atk(), before.record.atk() + 7);
  EXPECT_EQ(fight.dfdinfo().score(), lord.score);
  PBCountry::Warcorpsinfo_Pb copy;
  CopyForWarServer(fight, copy);
  EXPECT_EQ(copy.dfdinfo().generalinfo_pb(4).atk(), fight.dfdinfo().generalinfo_pb(4).atk());
}

TEST_F(RealmTest, TheCastIsSixtyLordsInSixGuilds) {
  const Cast& cast = realm->cast;
  std::set<std::string> names;
  for (const Lord& lord : cast.Lords()) {
    names.insert(lord.name);
    EXPECT_EQ(std::set(lord.generals.begin(), lord.generals.end()).size(), 5u) << lord.name;
  }
  EXPECT_EQ(names.size(), 60u);
  EXPECT_EQ(std::ranges::count(cast.Lords(), 3, &Lord::country), 20);
  EXPECT_EQ(cast.MembersOf(6).size(), 10u);
  EXPECT_EQ(cast.Near(30, 3)[0], cast.Find("9028"));
  const auto ranking = cast.Ranking([](const Lord& lord) { return lord.level; }, 60);
  EXPECT_EQ(std::ranges::find(ranking, nullptr, &Ranked::lord)->rank, 3);
}

TEST_F(RealmTest, SavesSurviveUnknownFieldsAndDamage) {
  const std::string players = data.Path() + "/world/players/";
  Visiting(*realm, Begin("s2").role, [](Visit& visit) { visit.role.notes.Text("word") = "龙\n"; });
  Begin();
  const std::string account = realm->accounts.Register("name", "password").id;
  std::string kept = *Files::Read(players + "10001.txt"), cut = *Files::Read(players + "10002.txt");
  kept.insert(kept.find("coin:"), "dropped_field: 1\n");
  cut.resize(cut.find("coin:"));
  ASSERT_TRUE(Files::Write(players + "10001.txt", kept) &&
              Files::Write(players + "10002.txt", cut));
  ASSERT_TRUE(Files::Write(players + "../accounts.json", "{"));
  ASSERT_TRUE(Files::Write(players + "notes.txt", "the player's own") &&
              Files::Write(players + "old copy/10001.txt", cut));

  Restart();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("accounts.json.unreadable"),
                                        HasSubstr("10002.txt.unreadable")));
  EXPECT_EQ(Files::Read(players + "10002.txt.unreadable"), cut);
  EXPECT_TRUE(Files::Exists(players + "notes.txt"));
  Restart();
  Role& veteran = *realm->roles.Find("10001");
  EXPECT_TRUE(veteran.IsVeteran());
  EXPECT_EQ(veteran.notes.Text("word"), "龙\n");
  EXPECT_EQ(Visit(*realm, veteran).Has(ItemType::Coin), 8765432);
  EXPECT_EQ(Begin().role.uid, "10003");
  EXPECT_NE(realm->accounts.Register("another", "password").id, account);
  EXPECT_THROW(Realm(InSources("world"), data.Path() + "/world"), std::runtime_error);
}

TEST_F(RealmTest, AnAccountOutlivesItsFileInTheRolesAndOneThatIsNotKeptIsRefused) {
  const std::string file = data.Path() + "/world/accounts.json",
                    id = realm->accounts.Register(" 孔明 ", "a|b").id;
  BeginRole(*realm, {id, "s3"}, "孔明", 2);
  engine::Saves::Finish();
  ASSERT_TRUE(Files::Write(file, "{"));
  Restart();
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_EQ(realm->accounts.LogIn("孔明", "a|b").id, id);
  EXPECT_EQ(realm->accounts.LogIn("孔明", "a").ret, Accounts::kWrongPassword);

  // On another machine he had an account of the same name, and brings its roles along.
  realm->accounts.Restore("elsewhere", realm->accounts.LoginOf(id));
  BeginRole(*realm, {"elsewhere", "s3"}, "诸葛", 2);
  engine::Saves::Finish();
  const std::string players = data.Path() + "/world/players/";
  std::filesystem::rename(players + "10002.txt", players + "10012.txt");
  Restart();
  EXPECT_EQ(Visit(*realm, *realm->roles.Find("10012")).Main().uid(), "10012");
  realm->roles.Join(realm->accounts.LogIn("孔明", "a|b"));
  EXPECT_EQ(realm->roles.In("s3", id).size(), 2u);

  Role& played = BeginRole(*realm, {"guest-1", "s3"}, "甲", 2);
  BeginRole(*realm, {"guest-1", "s5"}, "乙", 2);
  realm->roles.Move(played.account, id);
  EXPECT_EQ(realm->roles.In("s5", id).size(), 1u) << "a guest takes all of his roles along";

  // Earlier clients had registered "龙😀" like this.
  const std::string garbled = realm->accounts.Register("龙\uFFAD\uFFF2", "a").id;
  EXPECT_EQ(realm->accounts.LogIn("龙😀", "a").id, garbled);
  EXPECT_EQ(realm->accounts.LogIn("龙😀", "b").ret, Accounts::kWrongPassword);
  EXPECT_EQ(realm->accounts.LogIn("龙龙龙", "a").ret, Accounts::kNoSuchName);
  EXPECT_EQ(realm->accounts.Register("龙😀", "a").ret, Accounts::kNameTaken);
  const std::string again = realm->accounts.Register("龙\uFFAE\uFFF2", "a").id;
  EXPECT_THAT(realm->accounts.LogIn("龙😀", "a").twins, ElementsAre(again));
  // A later one let the whole name be registered beside them.
  auto login = nlohmann::json::parse(realm->accounts.LoginOf(again));
  login["name"] = "龙😀";
  realm->accounts.Restore("whole", login.dump());
  EXPECT_EQ(realm->accounts.LogIn("龙😀", "a").id, "whole");
  EXPECT_THAT(realm->accounts.LogIn("龙😀", "a").twins, ElementsAre(garbled, again));

  engine::Saves::Finish();
  std::filesystem::remove(file);
  std::filesystem::create_directories(file + "/in the way");
  EXPECT_EQ(realm->accounts.Register("周瑜", "x").ret, Accounts::kNotKept);
  EXPECT_EQ(realm->accounts.LogIn("周瑜", "x").ret, Accounts::kNoSuchName);
  engine::Saves::Finish();
  engine::Log::DeliverFromThreads();
  EXPECT_THAT(TakeErrors(), testing::Each(HasSubstr("accounts.json")));
}

}  // namespace
}  // namespace game::world
