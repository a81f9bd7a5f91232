/*
 * Feeds the card store and the card rules with small hand-written records and compares the outcome
 * with values worked out by hand. The fixture puts the world tables in place, then listens to the
 * store's add, remove and change events and notes their names in the order they fire. A merge
 * clears those notes first, so an expectation after it sees one message's events. Tests share the
 * fixture's references to the store and the player, and several steps build on the state left by
 * the step before, so their order matters.
 */
#include <google/protobuf/text_format.h>

#include "app/tools/OrderBy.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/choosing/CardBagRules.h"
#include "cards/model/choosing/CardGroups.h"
#include "cards/model/choosing/CardSelector.h"
#include "cards/model/choosing/GuideCards.h"
#include "cards/model/growth/CardLevels.h"
#include "cards/model/growth/CardNeeds.h"
#include "cards/model/growth/Feeding.h"
#include "cards/model/skills/SkillLvInfo.h"
#include "features/draws/model/CardBagDataList.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"
#include "support/Cards.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Builds a message from protobuf text format. A parse failure is reported by EXPECT_TRUE, which
// does not stop the test, so a mistyped text still returns a record, possibly half filled, and
// later expectations may fail as a consequence.
template <class Record>
Record Written(const std::string& text) {
  google::protobuf::TextFormat::Parser parser;
  // The texts name just the fields a test cares about. Without this, a text that leaves out a
  // required field would be rejected by the parser.
  parser.AllowPartialMessage(true);
  Record record;
  EXPECT_TRUE(parser.ParseFromString(text, &record));
  return record;
}

class CardStoreTest : public AppTest {
 protected:
  // Member initialisers run before this body, so the store reference and the listener already
  // exist when the handlers are attached.
  CardStoreTest() {
    PutWorldTables();
    On(store.onAddCard, "add");
    On(store.onRemoveCard, "remove");
    On(store.RefleshUI, "changed");
  }
  // The handler keeps the bare pointer, not a copy of the text, so the name must outlive the
  // subscription. String literals do.
  void On(auto& event, const char* name) {
    listener.On(event, [this, name] { heard.emplace_back(name); });
  }
  // Clears the noted events before merging, then hands back what the store returns, which the
  // delta test reads as the newly arrived cards.
  CardRecords Merge(const std::string& news) {
    heard.clear();
    return store.Merge(Written<ProtocolBuf::Resupgbagitem_Pb>(news));
  }

  CardLibraryModel& store = GetModel<CardLibraryModel>();
  UserModel& user = GetModel<UserModel>();
  Owner listener;
  std::vector<std::string> heard;
};

TEST_F(CardStoreTest, DeltasChangeOnlyWhatTheyName) {
  // With is_new at 1 the message is a complete list, and its del entry is ignored: card 1 is
  // listed and deleted at once, and it stays.
  Merge(R"(is_new: 1 gbagitem {id: 1 c_id: 42004 lv: 7 corps: "1|1003" score: 100} del: 1)");
  const CardRecord card = store.GetCard(1);
  ASSERT_TRUE(card) << "a complete list removes nothing";
  EXPECT_EQ(card->star, 0) << "what a new record leaves out";
  EXPECT_THAT(card->corpsTypes, ElementsAre(CorpsType::PVE, CorpsType::PVE_BATTLE));

  // The smallest int and the text "null" mean "not told": level 7 and the line-ups survive, while
  // the named c_id is taken over. The update reaches the record already held in card, so holders
  // of it need not fetch it again.
  Merge(R"(is_new: 0 gbagitem {id: 1 c_id: 42005 lv: -2147483648 corps: "null"})");
  EXPECT_THAT(heard, ElementsAre("changed"));
  EXPECT_EQ(card->cardInfo->quality, 5);
  EXPECT_EQ(card->lv, 7);
  EXPECT_TRUE(card->InPveCorps());

  // An empty corps text is a real value, unlike "null", and takes card 1 out of its line-ups. Card
  // 2 is unknown so far, so it alone is returned as an arrival, and "add" is heard before the
  // single "changed" that closes the message.
  const auto arrivals =
      Merge(R"(is_new: 0 gbagitem {id: 1 corps: ""} gbagitem {id: 2 c_id: 43002})");
  EXPECT_THAT(RecordsOf(arrivals), ElementsAre(2));
  EXPECT_THAT(heard, ElementsAre("add", "changed"));
  EXPECT_FALSE(card->InCorps());

  // In a delta the del entry does count. A message that just removes is announced by "remove"
  // without a "changed" after it.
  Merge("is_new: 0 del: 2");
  EXPECT_THAT(heard, ElementsAre("remove"));
  EXPECT_EQ(store.cardNum, 1);
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(CardStoreTest, NewsThatDoesNotFitCostsALineAndNoCard) {
  const CardRecord card = Own({{.id = 1, .cardid = 42004, .lv = 7}})[0];
  for (const char* news : {"is_new: 1 gbagitem {id: 1 c_id: 43002 lv: 1}",  // known already
                           "is_new: 0 gbagitem {id: 1 c_id: 777004}",       // no such row
                           "is_new: 0 gbagitem {id: 2 c_id: 777004}", "is_new: 0 del: 5"}) {
    Merge(news);
    // Exchanging empties the warnings, so every round counts its own single line and not those of
    // earlier rounds.
    EXPECT_EQ(std::exchange(warnings, {}).size(), 1u) << news;
    EXPECT_EQ(store.GetCardList(), CardRecords{card}) << news;
    EXPECT_EQ(card->cardid, 42004);
    EXPECT_EQ(card->lv, 7);
  }
}

// Both texts are normalised when they are set, so readers of the card need not deal with
// half-filled forms.
TEST_F(CardStoreTest, StonesAndTreasureAreTidied) {
  const CardRecord card = CardModel::Make({.cardid = 42004});
  // A stone text is kept as it came if some slot holds a stone, empty slots included. With no
  // stone in any slot, without slots or when empty, it is stored as "0", which is the form
  // HadStone takes for none.
  for (const auto& [text, stored] : std::vector<std::pair<std::string, std::string>>{
           {"1:0|2:3005", "1:0|2:3005"}, {"1:0|2:0", "0"}, {"100", "0"}, {"", "0"}}) {
    card->cardStone = text;
    EXPECT_EQ(card->cardStone.Get(), stored);
    EXPECT_EQ(card->HadStone(), stored != "0");
  }
  // The text is fights, then life. If either part is missing or the fights are 0, the whole text
  // is discarded: "0|500" gives 0 fights and the default life of 10000, not 500.
  for (const auto& [text, fights, life] : std::vector<std::tuple<std::string, int, int>>{
           {"3|500", 3, 500}, {"0|500", 0, 10000}, {"|500", 0, 10000}, {"3", 0, 10000}}) {
    card->SetTreasure(text);
    EXPECT_EQ(std::pair(card->treasure_atk_num, card->treasure_red), std::pair(fights, life))
        << text;
  }
}

TEST_F(CardStoreTest, PowerMovesTheLineUpAndAFullBagLightsItsDot) {
  const auto lineUp = std::make_shared<CorpsModel>(CorpsType::PVE, 1);
  GetModel<CorpsListModel>().AddCorpsModel(lineUp);
  const CardRecord card = Own({{.id = 1, .cardid = 42004, .corps = "1", .score = 100}})[0];
  user.otherScore = 7;
  // This is deliberately not the sum of the members' scores. The result 450 therefore shows that
  // the change of 50, from 100 to 150, was added to 400 and that the line-up was not counted anew.
  lineUp->score = 400;
  card->SetScore(150);
  EXPECT_EQ(lineUp->score, 450);
  // The card's own 150 plus the player's otherScore of 7. That share is added on reading and does
  // not enter the line-up's change above.
  EXPECT_EQ(card->score(), 157);

  // One card is owned, so a limit of 1 makes the bag full and a limit of 2 leaves room. Assigning
  // the limit is enough to bring the hint up to date.
  store.cardMaxGrid = 1;
  EXPECT_TRUE(GetModel<UserHintModel>()[hintGeneral]);
  store.cardMaxGrid = 2;
  EXPECT_FALSE(GetModel<UserHintModel>()[hintGeneral]);
}

TEST_F(CardStoreTest, EachListHasItsOrder) {
  CardRecords cards = Own({{.id = 1, .cardid = CardOf(kExperienceCard, 7)},
                           {.id = 2, .cardid = CardOf(kUniversalCard, 7)},
                           {.id = 3, .cardid = CardOf(kGuanYu, 4), .lv = 9},
                           {.id = 4, .cardid = CardOf(kGuanYu, 4), .lv = 9},
                           {.id = 5, .cardid = CardOf(kCaoCao, 7)},
                           {.id = 6, .cardid = CardOf(kCaoCao, 13)},
                           {.id = 7, .cardid = CardOf(kLiuBei, 2), .corps = "1"}});
  // Sorts the shared list in place, so the guide checks further down work on the order left by the
  // last call here.
  const auto sorted = [&](auto sort, GROUP_TYPE grouping) {
    sort(cards, grouping);
    return RecordsOf(cards);
  };
  // The picker goes by falling quality with materials at the end, and fielding a card does not
  // lift it: card 7 stays behind. Of the equal cards 3 and 4 the higher id comes first, the
  // reverse of the bag.
  EXPECT_THAT(sorted(SortForPicker, GROUP_TYPE::Quality), ElementsAre(6, 5, 4, 3, 7, 2, 1));
  EXPECT_THAT(sorted(SortForBag, GROUP_TYPE::Level), ElementsAre(7, 6, 3, 4, 5, 2, 1));
  // In the bag the fielded card 7 leads in spite of its low quality. The rest follow by falling
  // quality, equal cards by rising id, then the universal card and the experience card.
  EXPECT_THAT(sorted(SortForBag, GROUP_TYPE::Quality), ElementsAre(7, 6, 5, 3, 4, 2, 1));
  EXPECT_EQ(GetGuideCard(cards, 3, 1), 7) << "who fights comes before who rests";
  // The list now reads 7, 6, 5, 3, 4, 2, 1. Skipping the first element drops the fielded card, and
  // the last three are 4, 2, 1, so a change of the sort above changes what these calls are given.
  EXPECT_EQ(GetGuideCard({cards.begin() + 1, cards.end()}, 3, 1), 6);
  EXPECT_EQ(GetGuideCard({cards.begin() + 1, cards.end()}, 3, 20), 3) << "who can advance now";
  EXPECT_EQ(GetGuideCard({cards.end() - 3, cards.end()}, 3, 1), 4)
      << "a material cannot be improved";
  EXPECT_EQ(GetGuideStoneCard(cards), 6);
  EXPECT_EQ(GetGuideRecordCard(cards), 6);

  std::vector<std::string> lines;
  // A line holds two places and a group's heading takes one of them. Three 蜀 cards therefore split
  // into 1 and 2, and two 魏 cards into 1 and 1, the continuation line having an empty title.
  for (const auto& line : GroupCards(cards, GROUP_TYPE::Country, 2)) {
    lines.push_back(line.title + std::to_string(line.cms.size()));
  }
  EXPECT_THAT(lines, ElementsAre("魏1", "1", "蜀1", "2", HasSubstr("群"), "1"));

  ItemMoveMgr food;
  food.InitItem(FeedOrder::Quality, 3, true);
  // Card 3 is the one to be fed, 7 is fielded and 2 is a universal card, so these are no food. The
  // experience card comes first, then the others by rising quality, so that the least valuable are
  // used up first.
  EXPECT_THAT(RecordsOf(food.Candidates()), ElementsAre(1, 4, 5, 6));

  cards = Own({{.id = 8, .cardid = CardOf(kGuanYu, 4), .corps = "1"},
               {.id = 9, .cardid = CardOf(kGuanYu, 5)},
               {.id = 10, .cardid = CardOf(kLiuBei, 2)}});
  // Card 9 is of higher quality than 10, but it is the same general as the fielded card 8 and is
  // passed over.
  EXPECT_EQ(GetGuideRecordCard(cards), 10) << "nobody takes the field twice";

  // The comparison cuts the difference to a whole number, so values less than one apart are equal:
  // 1.2 moves ahead of 3.5 but stops behind 1.8. Such equality is not transitive, which std::sort
  // forbids, while an insertion sort still gives a definite result.
  std::vector reaches{3.5f, 1.8f, 1.2f};
  InsertionSort(reaches, [](float a, float b) { return int(a - b) < 0; });
  EXPECT_THAT(reaches, ElementsAre(1.8f, 1.2f, 3.5f));
}

TEST_F(CardStoreTest, TheFirstLimitThatIsBrokenIsNamed) {
  const CardRecord card = CardModel::Make({.cardid = CardOf(kGuanYu, 5), .lv = 20});
  // The limits include their bounds, as the first row shows with 5 to 5 and 20 to 20. The second
  // row breaks both gender and country and gets the gender text, so the order of the checks is
  // part of the result. In the last row an upper level without a lower one does not limit.
  const std::vector<std::pair<CardSelector, std::string>> cases{
      {{.gender = 1, .country = {2}, .qltMin = 5, .qltMax = 5, .lvMin = 20, .lvMax = 20}, ""},
      {{.gender = 2, .country = {1}}, "只能选择女性武将"},
      {{.country = {1, 3}}, "只能选择魏吴的武将"},
      {{.qltMin = 6}, "武将品质须达到6阶"},
      {{.qltMax = 4}, "武将品质不能高于4阶"},
      {{.lvMin = 21, .lvMax = 30}, "武将须达到21级"},
      {{.lvMin = 1, .lvMax = 19}, "武将不能高于19级"},
      {{.lvMax = 19}, ""}};
  for (const auto& [limits, warning] : cases) {
    EXPECT_EQ(limits.FilterString(*card).value_or(""), warning);
    // True means that the card is filtered out, not that it passes.
    EXPECT_EQ(limits.Filter(*card), !warning.empty());
  }
}

TEST_F(CardStoreTest, WhatTheBagRefuses) {
  using enum CardBagMode;
  const int general = CardOf(kGuanYu, 4), food = CardOf(kExperienceCard, 5);
  // The first row has a card that is both fielded and set with a stone, and the line-up is the
  // reason given. For inheriting, quality 3 is refused and 4 accepted. Materials can be sold, but
  // they have refusals of their own in the other modes.
  const std::vector<std::tuple<CardValues, CardBagMode, std::string>> cases{
      {{.cardid = general, .corps = "1", .cardStone = "1:5"}, Sell, "阵中的武将不能出售"},
      {{.cardid = general, .cardStone = "1:5"}, Release, "镶有宝石的武将不能遣散"},
      {{.cardid = general, .newEquips = {0, 0, 0, 4}}, Reset, "佩有装备的武将不能重置"},
      {{.cardid = food}, Sell, ""},
      {{.cardid = food}, Release, "经验卡不能遣散"},
      {{.cardid = CardOf(kUniversalCard, 7)}, Reset, "英魂不能重置"},
      {{.cardid = general}, Inherit, ""},
      {{.cardid = CardOf(kGuanYu, 3)}, Inherit, "蓝色或更高品质的武将才能传承"},
      {{.cardid = food}, Inherit, "经验卡和英魂不能传承"},
      {{.cardid = general, .cardStone = "1:5"}, Inherit, "请先卸下这位武将的宝石和装备"}};
  for (const auto& [values, mode, warning] : cases) {
    EXPECT_EQ(WhyNotChosen(*CardModel::Make(values), mode).value_or(""), warning);
  }

  // What cannot be had back is asked about: purple and better, advanced, or with stars.
  const std::vector<std::pair<CardValues, bool>> precious{
      {{.cardid = CardOf(kGuanYu, 2)}, false},         {{.cardid = general, .lv = 14}, false},
      {{.cardid = general, .lv = 15}, true},            // the last level of the quality before
      {{.cardid = CardOf(kGuanYu, 5), .lv = 1}, true},  // reset since
      {{.cardid = general, .star = 1}, true},          {{.cardid = CardOf(kGuanYu, 7)}, true},
      {{.cardid = CardOf(kUniversalCard, 7)}, false}};
  for (const auto& [values, asks] : precious) {
    EXPECT_EQ(IsPrecious(*CardModel::Make(values)), asks) << values.cardid << " at " << values.lv;
  }

  const CardRecord away = CardModel::Make({.cardid = CardOf(kGuanYu, 2)});
  EXPECT_TRUE(IsCommonCard(*away));
  // The delta names just the id and the flag, so the card keeps its general. This path changes an
  // existing record; the check below covers a record built from a full message.
  away->Apply(Written<ProtocolBuf::Gbagitem>("id: 1 is_explore: 1"));
  EXPECT_EQ(WhyNotChosen(*away, Sell).value_or(""), "探索中的武将不能出售");
  EXPECT_FALSE(IsCommonCard(*away)) << "nothing picks him by itself";
  EXPECT_TRUE(
      CardModel::Make(Written<ProtocolBuf::Gbagitem>("id: 1 c_id: 42004 is_explore: 1"))->isAway)
      << "nor after the next login";

  const CardRecord giver = CardModel::Make({.id = 1, .cardid = CardOf(kGuanYu, 9)});
  // An heir may equal the giver's quality 9 but not exceed it. The last row carries the giver's
  // own id, so a card cannot inherit from itself.
  const std::vector<std::pair<CardValues, bool>> heirs{
      {{.cardid = CardOf(kCaoCao, 9)}, true},
      {{.cardid = CardOf(kCaoCao, 10)}, false},
      {{.cardid = CardOf(kZhangFei, 4)}, false},  // less rare
      {{.cardid = CardOf(kCaoCao, 4), .corps = "1"}, false},
      {{.cardid = CardOf(kUniversalCard, 7)}, false},
      {{.id = 1, .cardid = CardOf(kGuanYu, 9)}, false}};
  for (const auto& [values, fits] : heirs) {
    EXPECT_EQ(CanInherit(*giver, *CardModel::Make(values)), fits) << values.cardid;
  }
}

TEST_F(CardStoreTest, EquipmentAndSkillsCountByTheirRows) {
  // The pieces: of a higher quality, at the top of this one, below that top, of a lower one,
  // without a row.
  const auto details = Written<ProtocolBuf::Resgetgeneral_Pb>(
      "c_id: 42002 e_1: 103 e_lv_1: 1 e_2: 202 e_lv_2: 5 e_3: 302 e_lv_3: 4 e_4: 401 e_lv_4: 1 "
      "e_5: 9 e_lv_5: 5");
  // Piece 103 counts for its higher quality and 202 for standing at level 5, the top. Piece 302
  // stops at level 4, 401 is of lower quality and 9 has no row, so none of these counts.
  EXPECT_EQ(CountReadyEquipment(details, 2), 2);
  const auto plain = Written<ProtocolBuf::Resgetgeneral_Pb>(
      "c_id: 42002 e_1: 101 e_2: 201 e_3: 301 e_4: 401 e_5: 501");
  // The counter is raised inside the call, so the first number belongs to quality 1. The results
  // climb in steps, 1, 4, 7, 11 and 12: quality 5 gives 7 and quality 8 gives 11.
  for (int quality = 0; const int needed : {1, 4, 4, 4, 7, 7, 7, 11, 11, 11, 11, 12}) {
    EXPECT_EQ(QualityOfReadyEquipment(plain, ++quality), needed) << quality;
  }
  EXPECT_EQ(UpgradedEquipment(details).size(), 3u);
  EXPECT_EQ(CountReadySkills("1:10|2:9|3:11", 10), 2);
  // Text that lists no skills counts as none, even though the required level of 0 would be met by
  // anything.
  EXPECT_EQ(CountReadySkills(" 0 ", 0), 0);
  EXPECT_EQ(SkilllvList::GetMaxLv(0), 100);
  EXPECT_EQ(SkilllvList::GetMaxLv(7), 0);

  // The refund is read from the table, so the expectation follows the table's numbers. Skills 1
  // and 3 stand at level 5 and skill 2 at 0, hence two refunds, joined into one coin item.
  const int ofSkill = ParseItems(SkilllvList::GetSkillLvInfoByLv(5, 0)->reset_get)[0].num;
  EXPECT_EQ(ResetReturns(1, 0, {}, "1:5|2:0|3:5"), (Items{{ItemType::Coin, 0, 2 * ofSkill}}));
}

TEST_F(CardStoreTest, FeedingStopsAtThePlayersLevel) {
  using Levels = General_CardInfo_Lv_Info;
  using enum ItemMoveMgr::Outcome;
  user.lv = 10;
  const CardRecord card = CardModel::Make({.id = 99, .cardid = 42004, .lv = 8, .cardExp = 5});
  // What is still missing to fill the bar from level 8, given the 5 points the card already has.
  const int toNext = Levels::NeedExp(9, 0) - 5;
  const auto preview = [&](int gain) {
    const LevelPreview found = PreviewFeeding(*card, float(gain));
    return std::tuple(found.rises, found.lv, found.exp);
  };
  // Filling the bar exactly does not raise the level; it takes one point more, which then starts
  // the next bar at 1. A huge gain stops at the player's level 10 with a full bar. The totals
  // below keep the same border.
  EXPECT_EQ(preview(toNext), std::tuple(false, 8, toNext + 5));
  EXPECT_EQ(preview(toNext + 1), std::tuple(true, 9, 1));
  EXPECT_EQ(preview(1000000), std::tuple(true, 10, Levels::NeedExp(11, 0)));
  EXPECT_EQ(Levels::GetCardInfoByExp(Levels::TotalExp(9, 0))->Lv, 9);
  EXPECT_EQ(Levels::GetCardInfoByExp(Levels::TotalExp(9, 0) + 1)->Lv, 10);

  std::vector<CardValues> values{{.id = 100, .cardid = 43002}};
  for (int id = 1; id <= 25; ++id)
    values.push_back({.id = id, .cardid = CardOf(kExperienceCard, 3)});
  // The ordinary card 100 is first in the list, so index 0 is that card and the experience cards
  // start at index 1.
  const CardRecords cards = Own(values);
  ItemMoveMgr food;
  food.InitItem(FeedOrder::Quality, card->id, true);
  food.InitCardModel(*card);
  EXPECT_EQ(food.Toggle(cards[0]), Changed);
  EXPECT_EQ(food.Toggle(cards[1]), Enough) << "the one that overshoots still joins";
  // Once there is enough, a further card is refused: the answer is the same as before, but the
  // selection stays at two.
  EXPECT_EQ(food.Toggle(cards[2]), Enough);
  EXPECT_EQ(food.Selection().size(), 2u);
  EXPECT_EQ(food.QuickSelectContent(), Enough);
  EXPECT_FALSE(food.IsSelected(100)) << "only experience cards";

  // With the player at level 90 the level no longer ends the selection, so the number of cards
  // does: 20 of the 25 experience cards are taken.
  user.lv = 90;
  food.InitCardModel(*card);
  EXPECT_EQ(food.QuickSelectContent(), Changed);
  EXPECT_EQ(food.Selection().size(), 20u);
  food.maxSeleNums = 20;
  EXPECT_EQ(food.Toggle(cards[0]), TooMany);

  // The player's level is now below the card's 8, so not even the first card is accepted.
  user.lv = 7;
  food.InitCardModel(*card);
  EXPECT_EQ(food.Toggle(cards[0]), Full);
}

TEST_F(CardStoreTest, APacksLimitGoesByItsKind) {
  Time().SetZoneOffset(0);
  // With a zone offset of 0 this moment lies 100 seconds after midnight on the fifth day, so
  // adding whole days never lands near a change of date.
  constexpr int kDay = 86400, kFifth = 4 * kDay + 100;
  // The record always shows 2 purchases and the player has VIP level 1. A limit of 2 is thus used
  // up and "1:3" leaves one, while "9:5" shuts the player out before anything is counted. Kind 1
  // ignores its limit text altogether.
  const std::vector<std::tuple<int, std::string, int, int, bool>> cases{
      // kind, limit, last purchase, now, limited
      {1, "9:1", kFifth, kFifth, false},
      {3, "9:5", 0, kFifth, true},  // for a higher VIP level
      {3, "2", 0, kFifth, false},
      {3, "2", kFifth, kFifth + kDay, true},
      {3, "1:3", kFifth, kFifth, false},
      {2, "2", kFifth, kFifth + kDay, false},
      {2, "2", kFifth, kFifth + 31 * kDay, true}};
  for (const auto& [kind, limit, bought, now, isLimited] : cases) {
    CardBagDataList pack;
    pack.sell_type = kind;
    pack.sell_num = limit;
    const auto record = Written<ProtocolBuf::Usercb>(Format("buy_num: 2 buy_time: {0}", bought));
    EXPECT_EQ(pack.CheckIsLimit(record, 1, now), isLimited) << kind << " " << limit;
  }
}

}  // namespace
}  // namespace game
