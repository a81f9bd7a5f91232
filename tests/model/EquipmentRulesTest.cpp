#include "app/session/Session.h"
#include "cards/model/CardLibraryModel.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/DivineTroopsModel.h"
#include "features/equipment/model/EquipRules.h"
#include "features/equipment/model/EquipTipText.h"
#include "features/equipment/model/Forge.h"
#include "features/equipment/model/Stones.h"
#include "features/equipment/model/WeaponRules.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"

namespace game {
namespace {

using namespace ProtocolBuf;

class EquipmentRulesTest : public AppTest {
 protected:
  EquipmentRulesTest() { PutWorldTables(); }

  /// The records count from 1.
  void Own(std::initializer_list<int> rows) {
    Resupnewequipitem_Pb list;
    for (const int row : rows) {
      Newequipitem& piece = *list.add_newequipitem();
      piece.set_id(list.newequipitem_size());
      piece.set_e_id(row);
    }
    pieces.Merge(list);
  }
  NEQModel& Piece(int record) { return *pieces.NEQModelDic.at(record); }
  static CardRecord GuanYu(int level, int quality = 7) {
    return CardModel::Make({.id = 1, .cardid = 42000 + quality, .lv = level});
  }

  CardNEquipModel& pieces = GetModel<CardNEquipModel>();
};

TEST_F(EquipmentRulesTest, LevelsOfAttributesBecomeRates) {
  Generalinfo_Pb stats;
  stats.set_crit(1000);
  stats.set_crit_damage(375);
  stats.set_def(600);
  CardInfo card;
  card.crit = 0.05f;
  const auto lines = SecondaryAttributes(stats, card);
  EXPECT_EQ(lines[0].say, "暴击率 30%");
  EXPECT_EQ(lines[1].say, "暴击造成163%伤害");  // linear, and a half is rounded up
  EXPECT_EQ(lines[6].say, "物理伤害降低 50%");
  EXPECT_EQ(lines[9].say, "格挡减伤 30%");
  for (const auto& [reach, name] :
       {std::pair(26200, "近战"), {26201, "中程"}, {45400, "中程"}, {45401, "远程"}}) {
    EXPECT_EQ(ReachName(reach), name);
  }
}

TEST_F(EquipmentRulesTest, OnlyTheRaisedSkillChangesAndTheLineUpIsPagedAsItStands) {
  EXPECT_EQ(WithSkillLevel("5:1|15:10", 5, 2), "5:2|15:10");
  EXPECT_EQ(WithSkillLevel("5:1", 7, 2), "5:1|7:2");
  EXPECT_EQ(InStandingOrder({10, 11, 12}), (std::vector{12, 10, 11}));
  EXPECT_EQ(InStandingOrder({10, 11, 12, 13, 14}), (std::vector{14, 12, 10, 11, 13}));
}

TEST_F(EquipmentRulesTest, StonesSpellARuneWordOnlyInItsOrder) {
  const WornStones spelt = WornStones::Parse("3:1021|1:1002|2:1014|4:1001|2:0");
  ASSERT_TRUE(spelt.RuneWord());
  EXPECT_FLOAT_EQ(spelt.ValueOf(*spelt.RuneWord()), 80);
  const WornStones mixed = WornStones::Parse("1:1011|2:1001|3:1021");
  EXPECT_FALSE(mixed.RuneWord());
  EXPECT_EQ(mixed.Candidates().size(), 4u);
  EXPECT_TRUE(WornStones::Parse("0").Candidates().empty());
}

TEST_F(EquipmentRulesTest, TheLibraryGroupsBySlotWithTheBestQualityFirst) {
  Own({1001, 1015, 1006, 1006, 1009, 1003, 1006, 1006, 1008, 9999});
  std::string shape;
  for (const GroupNeqLib& line : GroupBySlot(pieces.GetAllNoCardNeqModel(), 5)) {
    shape += line.title;
    for (const EquipRecord& piece : line.neq) shape += std::to_string(piece->recordid);
    shape += " ";
  }
  EXPECT_EQ(shape, "铠甲 26534 78 武器 91 ");
}

TEST_F(EquipmentRulesTest, RefiningMarksAPieceAsBetterButIsNotWornByOneKey) {
  Own({1001, 1001, 1013, 1011});
  Piece(2).rscore = 5;
  const EquipRecords unworn{pieces.GetNEQModelById(2), pieces.GetNEQModelById(3),
                            pieces.GetNEQModelById(4)};
  EXPECT_EQ(CheckNEQStatus(Piece(2), *GuanYu(30), &Piece(1)), EquipStatus::Better);
  EXPECT_EQ(CheckNEQStatus(Piece(1), *GuanYu(30), &Piece(1)), EquipStatus::Usable);
  EXPECT_EQ(CheckNEQStatus(Piece(3), *GuanYu(30), nullptr), EquipStatus::Unusable);  // level
  EXPECT_EQ(CheckNEQStatus(Piece(4), *GuanYu(30), nullptr), EquipStatus::Unusable);  // profession
  EXPECT_EQ(BestForSlot(1, &Piece(1), unworn, *GuanYu(30)), nullptr);
  EXPECT_EQ(BestForSlot(1, &Piece(1), unworn, *GuanYu(10, 13)), &Piece(3));  // reborn
}

TEST_F(EquipmentRulesTest, AnAnswerForAnotherGeneralOrAGonePieceChangesNoSlot) {
  Own({1001, 1002});
  pieces.CurrentCardRecordId = 7;
  pieces.PutOn(8, {1});
  pieces.PutOn(7, {2, 99});
  pieces.TakeOff(1);
  pieces.TakeOffAll(8);
  EXPECT_EQ(pieces.CurrentGNEquip, (std::array{0, 2, 0, 0}));
}

TEST_F(EquipmentRulesTest, RefiningGoesByLevelsThenByQuality) {
  Own({1002});
  struct Case {
    int rid, rlv, star, target;
    bool raisesQuality;
  };
  for (const Case& one :
       {Case{0, 0, 0, 1, false}, {1, 4, 1, 1, false}, {1, 5, 1, 2, true}, {5, 25, 5, 0, true}}) {
    Piece(1).rid = one.rid;
    Piece(1).rlv = one.rlv;
    const RefiningStep step(Piece(1));
    EXPECT_EQ(std::tuple(step.star, step.target ? step.target->id : 0, step.raisesQuality),
              std::tuple(one.star, one.target, one.raisesQuality));
  }
}

TEST_F(EquipmentRulesTest, TheTipCountsTheSuitAndTheForgeOfTheWearer) {
  Own({1002, 1003});
  GetModel<CardLibraryModel>().AddCard({GuanYu(30)});
  pieces.CurrentCardRecordId = Piece(1).cardRecordId = 1;
  pieces.CurrentGNEquip = {0, 1, 2, 0};
  for (int part = 1; part <= 4; ++part) ForgeLevels::Set(Near_Phy, part, 10);
  const EquipTipText worn(*Piece(1).eqInfo, &Piece(1), EquipPress::Worn);
  EXPECT_TRUE(worn.head.starts_with("战力  150\n")) << worn.head;
  for (const char* words : {"银龙套装(2/3)", "生命 +120（+6）", "法防 +3"})
    EXPECT_NE(worn.attributes.find(words), std::string::npos) << worn.attributes;
  EXPECT_NE(EquipTipText(*Piece(1).eqInfo, nullptr, EquipPress::Reward).attributes.find("(0/3)"),
            std::string::npos);
}

TEST_F(EquipmentRulesTest, TheForgeMasterRisesWithEveryFortyLevels) {
  for (const auto& [levels, master, goal, lowest] :
       {std::tuple(ForgeLevels{{10, 10, 10, 9}}, 0, 10, 4),
        {{{10, 10, 10, 10}}, 1, 20, 1},
        {{{5, 3, 3, 7}}, 0, 10, 2},
        {{{100, 100, 100, 99}}, 9, 100, 4},
        {{{100, 100, 100, 100}}, 10, 100, 1}}) {
    EXPECT_EQ(std::tuple(levels.MasterLevel(), levels.Goal(), levels.LowestPart()),
              std::tuple(master, goal, lowest));
  }
}

TEST_F(EquipmentRulesTest, QuenchedValuesAreGradedByTheirPlaceInTheRange) {
  WeaponWashInfo row;
  row.min_value = 100, row.max_value = 200;
  for (const auto& [value, grade] :
       {std::pair(99, 0), {110, 0}, {111, 1}, {130, 2}, {150, 3}, {189, 4}, {200, 5}, {201, 0}}) {
    EXPECT_EQ((QuenchedValue{row, value}.Grade()), grade) << value;
  }
}

TEST_F(EquipmentRulesTest, WeaponSchedulesAndTextsAreRead) {
  const WeaponInfoProp weapon = *WeaponInfoPropInfoList::GetInfo(1);
  EXPECT_EQ(NextCapLevel(weapon, 12), 24);
  EXPECT_FALSE(NextCapLevel(weapon, 36));
  EXPECT_EQ(NextSkillPoints(weapon, 3).lv, 14);
  EXPECT_EQ(NextSkillPoints(weapon, 10).lv, 2);
  EXPECT_EQ(LocalSkillText("伤害{x}点|攻击+:等级*(2+0.5)", 3), "伤害攻击+7.5点");
  EXPECT_EQ(LocalSkillText("伤害{x}点|(等级", 3), "伤害{x}点");
}

TEST_F(EquipmentRulesTest, AWashStaysWithItsWeaponAndAGeneralWearsOne) {
  Resgetweaponinfo_Pb list;
  for (const int id : {1, 2}) {
    Getweaponinfo& weapon = *list.add_getweaponinfo();
    weapon.set_weapon_id(id);
    weapon.set_record_id(10 + id);
    weapon.set_quenching_value("1:1:20");
  }
  auto& weapons = GetModel<DivineTroopsModel>();
  weapons.UpdateResgetweaponinfo(list);
  weapons.UpdateReswashweapon(1, "1:1:70");
  weapons.UpdateResconfirmwashweapon(2, WashChoice::TakeNew);
  EXPECT_EQ(weapons.GetCDivineTroopsById(2)->quenching_value(), "1:1:20");
  weapons.UpdateResconfirmwashweapon(1, WashChoice::TakeNew);
  EXPECT_EQ(weapons.GetCDivineTroopsById(1)->quenching_value(), "1:1:70");
  weapons.UpdateReqwearweapon(1, 12);
  EXPECT_EQ(weapons.GetDivineTroopsById(12)->weapon_id(), 1);
  EXPECT_EQ(weapons.GetCDivineTroopsById(2)->record_id(), 0);
}

}  // namespace

}  // namespace game
