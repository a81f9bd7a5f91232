/*
 * Checks how line-ups are read, written, scored and led. They are compared as texts with the
 * leader first and then the members in their order: "2|3|2|1" is leader 2 with members 3, 2 and 1.
 * PVE changes by canned answers, which are set before the request and arrive in StepUntilQuiet,
 * while PVE_BOSS is kept in PlayerPrefsHelper.
 */
#include "BattleScreenTest.h"
#include "app/start/PlayerPrefsHelper.h"
#include "features/campaign/model/PveElitesModel.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

class LineUps : public BattleScreenTest {
 protected:
  // The word none tells a missing entry from one stored empty, as ClearMember leaves it.
  static std::string Stored(const char* kind) {
    return PlayerPrefsHelper::GetString(std::string("Corps_") + kind, true).value_or("none");
  }
  static std::string Written(const CorpsModel& corps) {
    return CorpsListModel::WriteLocalCropsToString(corps);
  }
};

TEST_F(LineUps, TheServersMembersStandByReachAndTheirNumbersFollowTheCards) {
  EXPECT_EQ(Written(LineUp()), "2|3|2|1");
  EXPECT_THAT(LineUp().LeaderFirst(), testing::ElementsAre(2, 3, 1));
  EXPECT_EQ(LineUp().score, 600);
  EXPECT_EQ(LineUp().priority, 6);
  // otherScore counts once for each of the three members: 600 + 3 × 50 = 750. Raising card 1 to
  // 130 then adds 30.
  GetModel<UserModel>().otherScore = 50;
  EXPECT_EQ(LineUp().score, 750);
  const CardRecord card = GetModel<CardLibraryModel>().GetCard(1);
  card->corps = "1";
  card->SetScore(130);
  EXPECT_EQ(LineUp().score, 780);

  // The server's 1000 takes the place of the cards' sum, and 3 × 50 still comes on top. The new
  // member belongs to c_id 99, not to 7, so the count stays 3.
  answers[Msg::Requsercorps_Pb] =
      ReplyOf({Said(Msg::Resusercorps_Pb, "id: 7 type: 1 score: 1000"),
               Said(Msg::Resupcorpsmem_Pb, "corpsmem {c_id: 99 card_id: 4}")});
  GetLogic<LogicCorps>().RefreshCorpsPve();
  StepUntilQuiet();
  EXPECT_EQ(LineUp().score, 1150);
  EXPECT_EQ(LineUp().num(), 3);
}

TEST_F(LineUps, ThoseOfTheDeviceBeginAsCopiesAndAreWrittenAtEachEdit) {
  EXPECT_EQ(Stored("PVE_BOSS"), "none");
  CorpsModel& boss = LineUp(CorpsType::PVE_BOSS);
  EXPECT_EQ(Stored("PVE_BOSS"), "2|3|2|1");
  boss.SetCorpsMember(std::vector{1, 4, 3});
  EXPECT_EQ(Stored("PVE_BOSS"), "4|3|4|1") << "the strongest leads";
  boss.SetCorpsLeader(1);
  // Card 2 is no longer a member, so this call leaves the leader at 1.
  boss.SetCorpsLeader(2);
  EXPECT_EQ(Stored("PVE_BOSS"), "1|3|4|1");
  GetModel<CardLibraryModel>().RemoveCard({1});
  EXPECT_EQ(Written(LineUp(CorpsType::PVE_BOSS)), "4|3|4");
  EXPECT_EQ(boss.score, 700);
  boss.ClearMember();
  EXPECT_EQ(Stored("PVE_BOSS"), "");
  EXPECT_EQ(Stored("PVE"), "none");
}

TEST_F(LineUps, AStoredTextKeepsItsOrderAndLosesWhatIsNotOwned) {
  // Card 9 is not owned, so it is dropped and 2 leads instead; a doubled member is kept once, and
  // a leader without members reads as empty.
  for (const auto& [stored, read] : std::initializer_list<std::pair<const char*, const char*>>{
           {"1|1|4|2", "1|1|4|2"}, {"9|9|1|2", "2|1|2"}, {"1|1|1", "1|1"}, {"", ""}, {"3", ""}}) {
    EXPECT_EQ(Written(*CorpsListModel::ReadLocalCropsFromString(stored, CorpsType::COUNTRY)), read);
  }
}

TEST_F(LineUps, ALeaderChangesOnlyWithTheServersWord) {
  LogicCorps& logic = GetLogic<LogicCorps>();
  // The refusal has to come first: after a grant the leader would no longer be 2 ahead of the
  // answer.
  for (const int granted : {0, 1}) {
    answers[Msg::Reqcorpschangeorder_Pb] =
        ReplyOf({Said(Msg::Rescorpschangeorder_Pb, Format("is_ok: {0}", granted))});
    logic.ReqSetLeader(3, CorpsType::PVE);
    EXPECT_EQ(LineUp().leaderCard, 2);
    StepUntilQuiet();
    EXPECT_EQ(LineUp().leaderCard, granted ? 3 : 2);
  }

  PveElitesModel& elites = GetModel<PveElitesModel>();
  elites.corpsModel = LineUp().Clone(CorpsType::ELITES);
  elites.nowpid = 4;
  answers[Msg::reqelitechangeorder] = ReplyOf({Said(Msg::reselitechangeorder, "is_ok: 0")});
  logic.ReqSetEliteLeader(1);
  StepUntilQuiet();
  EXPECT_EQ(Asked(Msg::reqelitechangeorder).at(0).part(), 4);
  EXPECT_EQ(elites.corpsModel->leaderCard, 1);

  // The clone's new leader has not touched this line-up, which still begins with 3. The refusal
  // keeps it whole; the grant takes out 3 and makes 1 the leader.
  for (const auto& [reply, left] :
       {std::pair("is_ok: 0", "3|3|2|1"), {R"(is_ok: 1 neworder: "1|1" neworder: "x")", "1|2|1"}}) {
    answers[Msg::Reqcorpsdelallmem_Pb] = ReplyOf({Said(Msg::Rescorpsdelallmem_Pb, reply)});
    ServerLink(&logic).Send(Msg::Reqcorpsdelallmem_Pb, MessageFrom<Reqcorpsdelallmem_Pb>("id: 3"));
    StepUntilQuiet();
    EXPECT_EQ(Written(LineUp()), left);
  }
}

TEST_F(LineUps, TheHintIsLitWhileAnIdleGeneralCouldJoin) {
  UserHintModel& hints = GetModel<UserHintModel>();
  hints.UpdateHintCorps(LineUp());
  EXPECT_TRUE(hints[hintCorps]);
  // Card 4 was the idle one. Card 5 replaces it, yet the hint goes out, so owning a card outside
  // the line-up isn't enough.
  GetModel<CardLibraryModel>().RemoveCard({4});
  GetModel<CardLibraryModel>().AddCard({CardModel::Make({.id = 5, .cardid = 42003})});
  hints.UpdateHintCorps(LineUp());
  EXPECT_FALSE(hints[hintCorps]);
}

}  // namespace
}  // namespace game
