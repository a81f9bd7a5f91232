/*
 * Checks which units a battle puts up, wave by wave, from its own data, the world's tables and the
 * server's replies. The fixture holds one battle and one set of replies; a test changes them and
 * asks PrepareData_Defend or PrepareData_Attack for orders. The orders are run into models and
 * these written as short texts of ids, so that a wrong source, order or life shows in the
 * comparison. The last tests build single units from records.
 */
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/model/units/UnitMaker.h"
#include "battle/model/units/Waves.h"
#include "cards/model/GeneralInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/pvp/model/BestKingNpcInfo.h"
#include "features/pvp/model/CarryNPCInfo.h"
#include "net/messages/StateWar.pb.h"
#include "support/AppTest.h"
#include "support/LineUps.h"

namespace game {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using Type = PlayerType;

/// The NPCs 8601 to 8618 stand for any foes.
class WavesOfBattles : public AppTest {
 protected:
  WavesOfBattles() {
    PutWorldTables();
    // The bar in a member list has no fixed meaning: in battle_npc_mem_101, where a colon joins
    // units of one wave, and in country_war_npc it parts the waves, while 8611|8612 in
    // treasure_npc makes a single wave of two.
    std::vector<std::pair<std::string, std::string>> rows = {
        {"battle_npc_mem_101",
         "<id>10105</id><mem>8601|8602|8603|8604:8605|8606</mem>"
         "<show_mem/><reward/>"},
        {"boss", "<id>1</id><name/><show_skill/><npc>8607</npc><rand>1</rand><bg_id>1</bg_id>"},
        {"union_boss_list",
         "<id>1</id><name/><npcid>8608</npcid><desc/><need_union_lv>1</need_union_lv>"
         "<bg_id>1</bg_id><need_action>1</need_action><show_reward/>"},
        {"country_war_npc",
         "<id>4</id><name/><country>1</country><lv>1</lv><npc_lv>1</npc_lv><pic/>"
         "<mem>8609|8610</mem><damage>1</damage><road>1</road>"},
        {"treasure_npc",
         "<id>6</id><name/><country>1</country><union/><s_id>1</s_id><pic/><pic_qua>1</pic_qua>"
         "<lv>1</lv><score>1</score><mem>8611|8612</mem><goddess_id>0</goddess_id>"
         "<goddess_star>0</goddess_star><rand>0</rand>"}};
    const std::string bundle = Folders::Bundles() + "/DB.assetbundle";
    std::vector<std::pair<std::string, std::string>> files;
    for (const auto& [name, row] : rows)
      files.emplace_back(name + ".xml", "<t><r>" + row + "</r></t>");
    const auto world = Archive::Open(bundle);
    // The bundle's other tables are copied beside these rows; a name already listed is skipped, so
    // that the stored table does not come in next to the one written here.
    for (const std::string& name : world->Names()) {
      const auto own = &std::pair<std::string, std::string>::first;
      if (!std::ranges::count(files, name, own)) files.emplace_back(name, *world->Read(name));
    }
    PutBundle("DB", files);
  }

  static PersonModels Made(const UnitOrders& orders) {
    PersonModels models;
    for (const UnitOrder& order : orders) {
      if (const auto model = order()) models.push_back(model);
    }
    return models;
  }
  /// Returns "8601 8602|42*": waves of NPC ids or generals, with a star for the leader and the
  /// percentage of life where some is missing.
  static std::string Describe(const PersonModels& models) {
    std::string text;
    for (const auto& unit : models) {
      text += Format("{0}{1}{2}{3}", text.empty() ? "" : " ",
                     unit->isNpc() ? unit->npcId() : unit->generalInfo->id,
                     unit->isLeader ? "*" : "", unit->isHelper ? "+" : "");
      if (unit->hpPrt() < 1) text += Format("({0})", RoundHalfAway(unit->hpPrt() * 100));
    }
    return text;
  }
  std::string AllWaves() {
    // Round 0 comes first because roundMax is read after that call; nothing here sets it when a
    // test changes the battle's type.
    std::string text = Describe(Made(PrepareData_Defend(battle, replies, 0)));
    for (int round = 1; round < battle.roundMax; ++round) {
      text += "|" + Describe(Made(PrepareData_Defend(battle, replies, round)));
    }
    return text;
  }
  static std::string SkillsOf(const PersonModel& model) {
    std::string text;
    for (const SkillRow& skill : model.skillDetailInfos) {
      text += Format("{0}:{1} ", skill->id, skill->skillLv);
    }
    return text;
  }
  // Sets up a battle on row 10105 that goes on from the text: the wave reached, a comma, then
  // entries that begin with an id and its life in ten-thousandths.
  void Carry(const std::string& text) {
    auto reply = std::make_shared<ProtocolBuf::Resstartbattlewar_Pb>();
    reply->set_war(10105);
    reply->set_npc_info(text);
    replies.resstartbattlewar_Pb = reply;
    battle.type = Type::PveBattle;
  }
  template <class Row>
  static std::shared_ptr<Row> WithWaves(NpcTeams waves) {
    auto row = std::make_shared<Row>();
    row->npcTeams = std::move(waves);
    return row;
  }

  PlayerData battle{Type::LocalNpcs, 1};
  StartReplies replies;
};

// The sources are filled at once, each with ids of its own, so a type that read the wrong one
// would give itself away.
TEST_F(WavesOfBattles, EachKindFindsItsDefenders) {
  replies = ReplyWith(LineUpsOf({41}, {43, 42}));
  const auto stage = WithWaves<StageInfo>({{8601, 8602}, {8603}});
  battle.pveStageInfo = stage.get();
  battle.pveEliteStageInfo = WithWaves<EliteStageInfo>({{8604}});
  battle.pveHellStageInfo = WithWaves<EliteStageInfo>({{8605}, {8606}});
  battle.unionStageInfo = WithWaves<UnionStageInfo>({{8613}, {8614}});
  battle.carryNPCInfo = WithWaves<CarryNPCInfo>({{8615}});
  const auto rival = std::make_shared<BestKingNpcInfo>();
  rival->npcTeam = {8616, 8617};
  battle.bestKingNpcInfo = rival;
  battle.npcTeams = {{8618}};
  battle.localNpcsDefenders = {{11, 12}, {13}};
  // Both tables have a row 1, but it names 8607 for the boss and 8608 for the union boss, which
  // tells the two lookups apart.
  battle.bossId = battle.unionBossId = 1;

  const std::string player = "43* 42";
  const std::pair<std::vector<Type>, std::string> cases[] = {
      {{Type::LocalNpcs}, "11 12|13"},
      {{Type::PveNormal, Type::PveBiography, Type::PveEvt1, Type::PveEvt2}, "8601 8602|8603"},
      {{Type::PveNormalElites}, "8604"},
      {{Type::PveNormalHell}, "8605|8606"},
      {{Type::BossBattle}, "8607"},
      {{Type::UnionBoss}, "8608"},
      {{Type::ArmGroup}, "8613|8614"},
      {{Type::PveEightbattle}, "8618"},
      {{Type::StateWar, Type::JingZhouWar, Type::SportAttack, Type::FriendFight, Type::PvPUnionWar,
        Type::Escort, Type::BestKing, Type::Country, Type::KingRiches},
       player},
      {{Type::SportDefend, Type::PveNormalSetting, Type::PveBattle}, ""}};
  for (const auto& [types, waves] : cases) {
    for (const Type type : types) {
      battle.type = type;
      EXPECT_EQ(AllWaves(), waves) << int(type);
    }
  }

  // Four of the types that faced a player now face NPCs. For Country the reply's npc_id 4 picks
  // the row with 8609 and 8610; cur_info gives 8609 a life of 5000, hence 50 percent, and 8610 is
  // not named there and stays whole.
  battle.horseIsNpc = battle.bestKingIsNpc = true;
  battle.npcWarId = 6;
  auto soldier = std::make_shared<ProtocolBuf::Rescwstartwar_Pb>();
  soldier->set_is_npc(1);
  soldier->set_npc_id("4");
  soldier->set_cur_info("0,8609:5000:0");
  replies.rescwstartwar_Pb = soldier;
  for (const auto& [type, waves] : {std::pair(Type::Escort, "8615"),
                                    {Type::BestKing, "8616 8617"},
                                    {Type::Country, "8609(50)|8610"},
                                    {Type::KingRiches, "8611 8612"}}) {
    battle.type = type;
    EXPECT_EQ(AllWaves(), waves) << int(type);
  }
  EXPECT_TRUE(PrepareData_Defend(battle, replies, 1).empty());
  EXPECT_THAT(TakeErrors(), ElementsAre("只有1回合！"));
}

TEST_F(WavesOfBattles, AnEarlierBattleIsCarriedOn) {
  Carry("0");
  EXPECT_EQ(AllWaves(), "8601|8602|8603|8604 8605|8606");
  // Wave 2, counted from 0, is the one reached. The first wave now consists of the listed units
  // that still live: 8601 has 0 and drops out, 8602 comes in from an earlier wave, and 8699
  // belongs to none and is logged. Waves 3 and 4 follow untouched.
  Carry("2,8601:0:0|8602:2500:0|8699:9000:0|8603:1:0");
  EXPECT_EQ(AllWaves(), "8602(25) 8603(0)|8604 8605|8606");
  EXPECT_EQ(battle.roundOffset, 2);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("8699")));
  // The row has the waves 0 to 4, so 5 is just past the end; the last text holds the greatest int,
  // where adding 1 would overflow. Each leaves no defenders and a single error.
  for (const char* text : {"5,8601:1:0", "-1,8601:1:0", "x,8601:1:0", "2147483647,"}) {
    Carry(text);
    EXPECT_EQ(AllWaves(), "") << text;
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("does not fit")));
  }

  battle.type = Type::KingRiches;
  replies = ReplyWith(LineUpsOf({41}, {43, 42, 44}));
  // The survivors set both the choice and the order: 44 comes first with half its life, 43 has
  // none left, and 42 is whole. The leader's star goes with 43 and is not passed on.
  battle.treasureSurvivors = {{{44002, 5000}, {43002, 0}, {42002, 10000}}};
  EXPECT_EQ(AllWaves(), "44(50) 42");
  battle.npcIds = "8611:0|8612:7500";
  EXPECT_EQ(AllWaves(), "8612(75)");
}

// Each step adds a helper that ranks above the one before, which stays set: the stage's NPC, then
// the appointed one, then the general in the reply's help record.
TEST_F(WavesOfBattles, TheFirstHelperThatAppliesJoins) {
  const auto attackers = [&] { return Describe(Made(PrepareData_Attack(battle, replies))); };
  auto lineUps = LineUpsOf({42, 41});
  replies = ReplyWith(lineUps);
  StageInfo stage;
  battle.type = Type::PveNormal;
  battle.pveStageInfo = &stage;
  EXPECT_EQ(attackers(), "42* 41");
  stage.helpNpc = 8601;
  EXPECT_EQ(attackers(), "42* 41 8601+");
  battle.SetAppointHelperNpc(NpcInfoList::GetNpcInfo(8602));
  EXPECT_EQ(attackers(), "42* 41 8602+");
  lineUps.mutable_helpinfo()->set_type(1);
  *lineUps.mutable_helpinfo()->mutable_generalinfo_pb() = RecordOf(44);
  PBCountry::Warcorpsinfo_Pb ofTheWar;
  ofTheWar.ParsePartialFromString(lineUps.SerializePartialAsString());
  replies.SetLineUps(ofTheWar);
  EXPECT_EQ(attackers(), "42* 41 44+");

  // The help record is still in the replies, yet nobody joins this kind of battle. The extra skill
  // occurs once a side: after 4201 and 4206 on ours, where 4201 remains the first active skill,
  // and in front on theirs.
  battle.type = Type::PveEightbattle;
  battle.ebPropSkillId = 4301;
  battle.ebSkillId = 4302;
  battle.npcTeams = {{8601, 8601}};
  const PersonModels ours = Made(PrepareData_Attack(battle, replies));
  const PersonModels theirs = Made(PrepareData_Defend(battle, replies, 0));
  ASSERT_EQ(ours.size(), 2);
  EXPECT_EQ(SkillsOf(*ours[0]) + SkillsOf(*ours[1]), "4201:1 4206:1 4301:1 4101:1 4106:1 ");
  EXPECT_EQ(ours[0]->activeSkill1->id, 4201);
  EXPECT_EQ(SkillsOf(*theirs[0]) + SkillsOf(*theirs[1]), "4302:1 8601:1 8601:1 ");
}

TEST_F(WavesOfBattles, ARecordBecomesAUnit) {
  auto record = RecordOf(42);
  record.set_red(7);
  record.set_atk_distance(19000);
  record.set_sunder(3000);
  record.set_stone_skill("4201:4205");
  // The stone turns 4201 into 4205, which takes over the level 3 given for 4201. The weapon adds
  // 4302 at its own level 2, not the 9 listed here; 4303 has level 0 and is left out, and the
  // second 4302 is ignored. The exclusive skill 4301 comes last, yet becomes the first active one.
  record.set_skill_lv("4201:3|4206:4|4302:9");
  auto& weapon = *record.mutable_weaponinfo();
  weapon.set_weapon_id(1);
  weapon.set_skill_info("1:4302:2|2:4303:0|3:4302:5");
  weapon.set_exclusively_skill(4301);
  const auto unit = CreatePersonModel(Team::Defend, record, false);
  EXPECT_EQ(SkillsOf(*unit), "4205:3 4206:4 4302:2 4301:1 ");
  EXPECT_EQ(std::pair(unit->activeSkill1->id, unit->activeSkill2->id), std::pair(4301, 4206));
  EXPECT_EQ(std::tuple(unit->hp(), unit->hpMax(), unit->attackDistance, unit->mpMax),
            std::tuple(7, record.max_red(), 1.9f, 100));
  EXPECT_EQ(unit->WholePart(PersonAttriKeyWrite::PhysicalResistanceBreakLevelBsc), 3000);
  EXPECT_EQ(unit->hit(), unit->cardInfo->hit);

  // Made runs the orders within this expression, while the temporary replies still exist.
  PersonModels side = Made(PrepareData_Defend(battle = PlayerData(Type::SportAttack, 1),
                                              ReplyWith(LineUpsOf({}, {46, 44, 43, 42})), 0));
  SortPersonModelByDistance(side);
  EXPECT_EQ(Describe(side), "43 42 44 46*");
}

TEST_F(WavesOfBattles, WhatCannotFightStaysOut) {
  auto record = RecordOf(42);
  // A stone that leads to an unknown skill costs the old one too: 4201 is gone and 4206 alone
  // remains.
  record.set_stone_skill("4201:77");
  EXPECT_EQ(SkillsOf(*CreatePersonModel(Team::Attack, record, false)), "4206:1 ");
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("the skill 77 stays out")));

  // An unknown general, a negative greatest life and an NPC with an unknown general each yield
  // null and one line, the three counted below.
  EXPECT_EQ(CreatePersonModel(Team::Attack, RecordOf(777), false), nullptr);
  record = RecordOf(42);
  record.set_max_red(-5);
  EXPECT_EQ(CreatePersonModel(Team::Attack, record, false), nullptr);
  NpcInfo stranger;
  stranger.g_id = 777;
  EXPECT_EQ(CreatePersonModel(Team::Defend, stranger), nullptr);
  EXPECT_THAT(TakeErrors(), Contains(HasSubstr("stays out of the battle")).Times(3));
}

}  // namespace
}  // namespace game
