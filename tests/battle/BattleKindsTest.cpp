/*
 * Battles are started, ended and cloned here by kind, and the messages they send and the fields
 * they change are compared with what is expected. A battle filled with a different value per field
 * goes through its kind's start, so a request built from the wrong field shows in its text.
 * Replies are planted in answers under the id of the request, StepUntilQuiet lets the exchange run
 * out, and Asked then returns what was sent. A reply has to be planted before the battle asks for
 * it.
 */
#include "BattleScreenTest.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/units/NpcInfo.h"
#include "features/campaign/model/StageInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

class BattleKinds : public BattleScreenTest {
 protected:
  // StateWarServer keeps an address of its own, which has to point at the test's web before the
  // WarMsg requests are sent.
  BattleKinds() { StateWarServer::GetInstance().url = web.Address(); }

  /// Makes a battle with something in the fields of every kind.
  static PlayerData FilledBattle(PlayerType type) {
    PlayerData battle(type, 1);
    auto dungeon = std::make_shared<UnionStageInfo>();
    dungeon->id = 13;
    battle.pveStageInfo = game::Find<StageInfo>(10101);
    battle.unionStageInfo = dungeon;
    battle.sportAtkUID = "arena";
    // Escort sends this as id '3', without the letters, and horseIsNpc as npc: 1.
    battle.atkUid = "npc3";
    battle.horseIsNpc = true;
    battle.bestKingAtkUid = "rival";
    battle.cityId = 6;
    battle.countryUID = "lane";
    battle.atkFriendUid = "friend";
    battle.pvpUnionWarUid = "guild";
    battle.ebId = 20;
    battle.eilteId = 21;
    battle.hellId = 23;
    battle.pveStar = 2;
    return battle;
  }

  /// Returns what the battle field would be handed.
  std::optional<StartReplies> StartOf(PlayerData& battle) {
    // The callback writes to locals by reference, so StepUntilQuiet has to finish the exchange
    // before this returns. A failed start calls back with null and leaves handed empty.
    Owner asker;
    std::optional<StartReplies> handed;
    int calls = 0;
    StartRequest request{asker, battle, [&](const StartReplies* replies) {
                           ++calls;
                           if (replies) handed = *replies;
                         }};
    battle.kind().start(request);
    StepUntilQuiet();
    EXPECT_EQ(calls, 1);
    return handed;
  }

  template <class Server, class Body, class Reply>
  void ExpectStart(PlayerType type, RequestId<Server, Body, Reply> request, const char* body) {
    SCOPED_TRACE(KindOf(type).name);
    PlayerData battle = FilledBattle(type);
    // An earlier kind may have left a reply under the same request, as PveNormal does for
    // PveBiography, and the first try must find none.
    answers.erase(request);
    EXPECT_FALSE(StartOf(battle)) << "without a reply";
    // The text is parsed as the first reply type of the request, so that type must have a
    // warcorpsinfo_pb field.
    answers[request] = ReplyOf(
        {Said(ReplyId<Server, Reply>(request.replies[0]), "warcorpsinfo_pb {atkinfo {order: 2}}")});
    const auto handed = StartOf(battle);
    ASSERT_TRUE(handed);
    EXPECT_EQ(handed->warcorpsinfo_pb->atkinfo().order(), 2);
    // Of the kinds tried, PveBattle and Country alone also hand on their own reply message.
    EXPECT_EQ(bool(handed->resstartbattlewar_Pb), type == PlayerType::PveBattle);
    EXPECT_EQ(bool(handed->rescwstartwar_Pb), type == PlayerType::Country);
    // This battle has asked twice, and the last request is compared. Protobuf prints both sides,
    // so the spelling of the expected text does not matter.
    EXPECT_EQ(Asked(request).back().ShortDebugString(), MessageFrom<Body>(body).ShortDebugString());
  }
};

TEST_F(BattleKinds, EachStartsWithItsOwnRequest) {
  using enum PlayerType;
  ExpectStart(PveNormal, Msg::Reqstartwar_Pb, "id: 10101 uid: ''");
  ExpectStart(PveBiography, Msg::Reqstartwar_Pb, "id: 10101 uid: ''");
  // The leader goes first: the fixture's reply lists the cards as 1, 3, 2, and the request must
  // say 2, 3, 1.
  ExpectStart(PveEvt1, Msg::Reqseniorwar_Pb, "id: 10101 atk_id: [2, 3, 1]");
  ExpectStart(PveEvt2, Msg::Reqseniorwar_Pb, "id: 10101 atk_id: [2, 3, 1]");
  ExpectStart(PveBattle, Msg::Reqstartbattlewar_Pb, "help: 0 atk: [2, 3, 1]");
  ExpectStart(StateWar, WarMsg::Reqstartwar_Pb, "id: 6 dfd_uid: 'rival'");
  ExpectStart(JingZhouWar, WarMsg::ReqgetbattleStartWar, "id: 6 dfd_uid: 'rival'");
  ExpectStart(SportAttack, Msg::Reqstartsports_Pb, "id: 'arena' atk_id: [2, 3, 1]");
  ExpectStart(BossBattle, Msg::Reqstartboss_Pb, "atk: [2, 3, 1]");
  ExpectStart(UnionBoss, Msg::Reqstartunionboss_Pb, "atk: [2, 3, 1]");
  ExpectStart(ArmGroup, Msg::Requnionstartwar_Pb, "id: 13");
  ExpectStart(Escort, Msg::Reqstartintercept_Pb, "id: '3' npc: 1 atk_id: [2, 3, 1]");
  ExpectStart(BestKing, Msg::Reqmultsportstartwar, "id: 'rival'");
  ExpectStart(Country, Msg::Reqcwstartwar_Pb, "id: 'lane' atk_id: [2, 3, 1]");
  ExpectStart(KingRiches, Msg::Reqstarttreasurewar_Pb, "atk: [2, 3, 1]");
  ExpectStart(FriendFight, Msg::Reqfriendstartwar_Pb, "id: 'friend'");
  ExpectStart(PveEightbattle, Msg::ReqEightbattleformationStartWar, "id: 20 uid: '0'");
  // Two kinds share this request and differ in the field that gives the id: eilteId 21 here,
  // hellId 23 below.
  ExpectStart(PveNormalElites, Msg::reqeltestartwar, "id: 21");
  ExpectStart(PveNormalHell, Msg::reqeltestartwar, "id: 23");
  ExpectStart(PvPUnionWar, Msg::ReqUwarStartwar, "id: 'guild' atk_id: [2, 3, 1]");
}

TEST_F(BattleKinds, ABossReplyWithoutLineUpsFailsButNamesTheBoss) {
  PlayerData battle(PlayerType::BossBattle, 1);
  // Without warcorpsinfo_pb the start fails with one error, but boss and add are stored all the
  // same. add counts in percent, so 20 becomes 0.2.
  answers[Msg::Reqstartboss_Pb] = ReplyOf({Said(Msg::Resstartboss_Pb, "boss: 3 add: 20")});
  EXPECT_FALSE(StartOf(battle));
  EXPECT_EQ(battle.bossId, 3);
  EXPECT_FLOAT_EQ(battle.bossBonus, 0.2f);
  EXPECT_EQ(TakeErrors().size(), 1u);
  EXPECT_STREQ(battle.lostMusic(), "panel_win_music");
}

TEST_F(BattleKinds, EachEndBringsItsRewardsAndOnlyTheLastExperience) {
  using enum PlayerType;
  // Format puts the field's name for {0} and single braces for the doubled ones.
  const std::string two = "{0} {{type: 3 num: 5}} {0} {{type: 3 num: 7}}";
  const struct {
    PlayerType type;
    int request;
    std::pair<int, std::string> reply;
    // Experience after the end, counted from 0. Type 3 is experience, and 7 is the last entry, not
    // the sum of 12. KingRiches returns the same rewards but leaves it at 0.
    int gain;
  } cases[] = {
      {PveNormal, Msg::Reqendwar_Pb, Said(Msg::Resendwar_Pb, Format(two, "waritem")), 7},
      {PveEvt1, Msg::Reqendseniorwar_Pb, Said(Msg::Resendseniorwar_Pb, Format(two, "waritem")), 7},
      {PveNormalHell, Msg::reqelteendtwar, Said(Msg::reselteendtwar, Format(two, "waritem")), 7},
      {ArmGroup, Msg::Requnionendwar_Pb, Said(Msg::Resunionendwar_Pb, Format(two, "unionwaritem")),
       7},
      {PveEightbattle, Msg::ReqEightbattleformationStartEnd,
       Said(Msg::ResEightbattleformationStartEnd, Format(two, "towerwaritem")), 7},
      {KingRiches, Msg::Reqendtreasurewar_Pb,
       Said(Msg::Resendtreasurewar_Pb, "getitems_pb {" + Format(two, "iteminfo") + "}"), 0},
  };
  const auto result = MessageFrom<Endwar_Pb>("star: '2'");
  for (const auto& one : cases) {
    SCOPED_TRACE(KindOf(one.type).name);
    answers = {{one.request, ReplyOf({one.reply})}};
    GetModel<UserModel>().exp = 0;
    Owner asker;
    Items rewards;
    EndRequest request{
        asker,
        10101,
        result,
        {{.id = 2, .hp = 1, .hpMax = 3}, {.id = 3, .hp = 0, .hpMax = 10}},
        {{.id = 900, .hp = 5, .hpMax = 10}, {.id = 1, .cardId = 42002, .hp = 1, .hpMax = 1}},
        [&](const BattleEnd* end) { rewards = end->rewards; }};
    KindOf(one.type).end(request);
    StepUntilQuiet();
    EXPECT_EQ(rewards, ParseItems("3:0:5|3:0:7"));
    EXPECT_EQ(GetModel<UserModel>().exp, one.gain);
  }
  EXPECT_EQ(Asked(Msg::Reqendwar_Pb).at(0).id(), 10101);
  EXPECT_EQ(Asked(Msg::Reqendwar_Pb).at(0).endwar_pb().star(), "2");
  // Life is sent as ten-thousandths, rounded down: 1 of 3 gives 3333.
  EXPECT_EQ(Asked(Msg::Reqendtreasurewar_Pb).at(0).atk(), "2:3333|3:0");
  // A foe with a cardId goes by it, so id 1 appears as 42002, while 900 has none and keeps its id.
  EXPECT_EQ(Asked(Msg::Reqendtreasurewar_Pb).at(0).dfd(), "900:5000|42002:10000");
}

TEST_F(BattleKinds, ARetryCarriesOnlyWhatItsKindNeeds) {
  PlayerData stage = FilledBattle(PlayerType::PveNormal);
  stage.SetAppointHelperNpc(NpcInfoList::GetNpcInfo(21000));
  EXPECT_EQ(stage.Clone().pveStar, 2);
  EXPECT_EQ(stage.Clone().pveStageInfo, stage.pveStageInfo);
  // The helper and the fields of other kinds stay behind in a clone.
  EXPECT_EQ(stage.Clone().appointHelperNpc(), nullptr);
  EXPECT_EQ(stage.Clone().sportAtkUID, "");
  EXPECT_EQ(FilledBattle(PlayerType::PveNormalElites).Clone().eilteId, 21);
  EXPECT_EQ(FilledBattle(PlayerType::StateWar).Clone().bestKingAtkUid, "rival");
  EXPECT_FALSE(PlayerData(PlayerType::LocalNpcs, 1).corpsModel);
}

}  // namespace
}  // namespace game
