#include "features/guild/model/ArmGroupModel.h"
#include "features/guild/model/ByDay.h"
#include "features/guild/model/Salary.h"
#include "features/guild/model/TechStudy.h"
#include "features/guild/model/UnionShopPropInfo.h"
#include "features/guild/model/UnionUwLvInfo.h"
#include "model/PlayerTest.h"
#include "net/messages/Guild.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

using GuildModelTest = PlayerTest;

TEST_F(GuildModelTest, ApplicationsLightTheDotOnlyForManagers) {
  auto& guild = GetModel<ArmGroupModel>();
  const UserModel& user = GetModel<UserModel>();
  guild.ApplyNum = -3;
  EXPECT_EQ(guild.ApplyNum, 0);
  guild.ApplyNum = 5;
  EXPECT_FALSE(user.hasApplyAddUnion);
  guild.MyPost = ArmPost::Mamager;

  guild.selfMgrApplyNum = true;
  guild.NoticeUnionMemChange(UnionMemChange::Applied, "2");
  EXPECT_EQ(guild.ApplyNum, 5);
  guild.NoticeUnionMemChange(UnionMemChange::Applied, "2");
  EXPECT_EQ(guild.ApplyNum, 3);
  EXPECT_TRUE(user.hasApplyAddUnion);
}

TEST_F(GuildModelTest, WhatHeHasSeenStaysDark) {
  auto& guild = GetModel<ArmGroupModel>();
  guild.HadBoss = ArmGroupModel::kHintSeen;
  Resselfunion_Pb own;
  guild.MyUnionInfoReflesh(own);
  own.set_boss(1);
  own.set_uw_hints(1);
  own.set_donate_hints(1);
  guild.MyUnionInfoReflesh(own);
  EXPECT_EQ(guild.HadBoss, ArmGroupModel::kHintSeen);
  EXPECT_EQ(guild.IsDonate, 1);
  EXPECT_EQ(guild.IsUnionWar, 0);
  guild.IsUnionWarBox = 1;
  EXPECT_TRUE(GetModel<UserModel>().hasUnionWar);
}

TEST_F(GuildModelTest, AWholeListForgetsOthersAndKeepsLevels) {
  auto& guild = GetModel<ArmGroupModel>();
  guild.UpdateUnionMem({{.uid = "1", .mem_lv = 4}, {.uid = "gone", .post = ArmPost::Mamager}});
  guild.ReplaceUnionMem({{.uid = "1", .user_lv = 9},
                         {.uid = "2", .user_lv = 9},
                         {.uid = "3", .user_lv = 1, .post = ArmPost::Mamager},
                         {.uid = "0", .user_lv = 10}});
  std::string order;
  for (const UnionMember& member : guild.MembersInOrder())
    order += member.uid + std::to_string(member.mem_lv) + " ";
  EXPECT_EQ(order, "31 01 21 14 ");
  EXPECT_EQ(guild.ManagerNum(), 1);
  guild.NoticeUnionMemChange(UnionMemChange::SelfLeft, "1");
  EXPECT_TRUE(guild.UnionMemDic.empty());
}

TEST(GuildRules, BandsOfADivision) {
  using enum BandState;
  const UnionUwLvInfo full{.up_rank = {1, 3}, .keep_rank = {4, 8}, .down_rank = {9, 10}};
  for (const auto& [rank, state] : {std::pair(1, Promoted),
                                    {3, Promoted},
                                    {4, Kept},
                                    {9, Relegated},
                                    {20, Relegated},
                                    {0, Relegated}}) {
    EXPECT_EQ(full.StateOf(rank), state) << rank;
  }
  EXPECT_EQ((UnionUwLvInfo{.keep_rank = {4, 8}, .down_rank = {9, 10}}.StateOf(5)), NoBand);
  EXPECT_EQ((UnionUwLvInfo{.up_rank = {1, 3}, .keep_rank = {4, 8}}.StateOf(9)), NoBand);
}

TEST(GuildRules, ASalaryIsRoundedDown) {
  const Items raised = RaisedSalary(ParseItems("1:0:100|2:0:50"), 15);
  EXPECT_EQ(raised[0].num, 115);
  EXPECT_EQ(raised[1].num, 57);
}

TEST(GuildRules, EachNewDateGetsATitle) {
  const std::vector<std::string> times{"2026-01-02 10:00:00", "2026-01-02 09:00:00",
                                       "2026-01-01 23:59:59", "2026-01-02 08:00:00", "no date"};
  std::string titles;
  for (const auto& line : ByDay(times, std::identity(), {.first = "MM/dd"}))
    titles += line.entry ? "." : line.title;
  EXPECT_EQ(titles, "01/02..2026-01-01.2026-01-02.no.");
}

TEST(GuildRules, TechsStandInPairsUnderTheirGroup) {
  const std::vector<UnionTechInfo> techs{{.id = 1, .type = "a", .is_study = true},
                                         {.id = 2, .type = "b"},
                                         {.id = 3, .type = "a", .is_study = true},
                                         {.id = 4, .type = "a", .is_study = true}};
  const auto lines = [&](bool isUserStudy) {
    std::string text;
    for (const UnionTechItem& line : SwitchInfoToItem(techs, isUserStudy)) {
      text += " " + line.title;
      for (const UnionTechInfo& tech : line.techs) text += std::to_string(tech.id);
    }
    return text;
  };
  EXPECT_EQ(lines(true), " a 13 4");
  EXPECT_EQ(lines(false), " a 13 4 b 2");
}

TEST(GuildRules, SoldOutGoodsComeLast) {
  const auto goods = [](SellKind kind, int limit, int place) {
    UnionShopPropInfo row;
    row.sell_type = kind, row.sell_num = limit, row.show_sort = place;
    return row;
  };
  const auto endless = goods(SellUnlimited, 0, 9), daily = goods(SellDaily, 2, 2),
             once = goods(SellInAll, 1, 1);
  EXPECT_LT(daily.PlaceOnShelf(1), endless.PlaceOnShelf(50));
  EXPECT_LT(endless.PlaceOnShelf(50), daily.PlaceOnShelf(2));
  EXPECT_LT(daily.PlaceOnShelf(2), once.PlaceOnShelf(1));
}

}  // namespace

}  // namespace game
