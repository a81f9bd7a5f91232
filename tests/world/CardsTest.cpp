#include "engine/text/Format.h"
#include "net/messages/Cards.pb.h"
#include "world/RealmTest.h"
#include "world/rules/cards/Growth.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

class WorldCardsTest : public RealmTest {
 protected:
  /// Returns the number of the refusal's text, or 0. A refusal must leave everything as it was.
  int Send(auto request, const std::string& text) {
    const std::string before = Belongings();
    const int refusal = RealmTest::Send(role, request, text);
    if (refusal != NoReport) EXPECT_EQ(Belongings(), before) << text;
    return refusal;
  }
  std::string Belongings() {
    return role.game.Read(Msg::Resupgbagitem_Pb).SerializePartialAsString() +
           veteran.Main().SerializePartialAsString();
  }

  Visit veteran = Begin("s2");
  Role& role = veteran.role;
};

// His first five cards stand in the line-up.
TEST_F(WorldCardsTest, NoCardIsUsedUpThatShouldNotBe) {
  using engine::Format;
  const int spare = veteran.GiveCard(42004), other = veteran.GiveCard(49004);
  const int food = veteran.GiveCard(90003);
  EXPECT_EQ(Send(Msg::Reqsellbag_Pb, Format("sell: {0} sell: 1", spare)), 2002);
  EXPECT_EQ(Send(Msg::Reqsellbag_Pb, Format("sell: {0} sell: {0}", spare)), 2001);
  EXPECT_EQ(Send(Msg::Reqdodecompose_Pb, Format("sell: {0}", food)), 2003);
  EXPECT_EQ(Send(Msg::Reqaddgeneralexp_Pb, Format("id: {0} use_ids: {0}", spare)), 2001);
  EXPECT_EQ(Send(Msg::reqaddgeneralstarexp, Format("id: {0} use_ids: {1}", spare, other)), 2003);
  EXPECT_EQ(Send(Msg::Reqaddgeneralqua_Pb, Format("id: {0}", spare)), 2006);
  EXPECT_EQ(Send(Msg::ReqresetGeneral_Pb, "id: 1"), 2002);
  EXPECT_EQ(Send(Msg::Reqgeneralinherit_PbBack, Format("c_id: {0} j_id: {0}", spare)), 2008);

  ASSERT_TRUE(veteran.Take({{ItemType::Coin, 0, veteran.Has(ItemType::Coin)}}));
  EXPECT_EQ(Send(Msg::Reqaddgeneralexp_Pb, Format("id: {0} use_ids: {1}", spare, food)),
            TooFewCoins);
}

TEST_F(WorldCardsTest, AResetReturnsWhatWasSpentOnlyOnce) {
  constexpr int kGrown = 7;  // at level 60, with equipment and skills
  const int gold = veteran.Has(ItemType::Gold), coins = veteran.Has(ItemType::Coin);
  EXPECT_EQ(Send(Msg::ReqresetGeneral_Pb, "id: 7"), 0);
  EXPECT_EQ(veteran.Has(ItemType::Gold), gold - 120);
  const int returned = veteran.Has(ItemType::Coin) - coins;
  EXPECT_GT(returned, 0);
  EXPECT_EQ(GrowthOf(veteran, *veteran.Card(kGrown)).equipment[0].quality, 1);
  EXPECT_EQ(Send(Msg::ReqresetGeneral_Pb, "id: 7"), 2014);
  EXPECT_EQ(veteran.Has(ItemType::Coin), coins + returned);
}

TEST_F(WorldCardsTest, ABannerCardIsOutOfTheBagUntilItIsTakenDown) {
  const int spare = veteran.GiveCard(42004), food = veteran.GiveCard(90003);
  const std::string feed = engine::Format("id: {0} use_ids: {1}", spare, food);
  EXPECT_EQ(Send(Msg::Reqinbanner_Pb, "id: 1"), 2204);
  ASSERT_EQ(Send(Msg::Reqinbanner_Pb, engine::Format("id: {0}", spare)), 0);
  EXPECT_FALSE(veteran.Card(spare));
  EXPECT_EQ(Send(Msg::Reqsellbag_Pb, engine::Format("sell: {0}", spare)), 2002);
  EXPECT_EQ(Send(Msg::Reqaddgeneralexp_Pb, feed), 0);
  ASSERT_EQ(Send(Msg::Reqoutbanner_Pb, "id: 42"), 0);
  ASSERT_TRUE(veteran.Card(spare));
  EXPECT_GT(veteran.Card(spare)->lv(), 1);
}

TEST_F(WorldCardsTest, APortraitIsFramedAsTheBestCardOfItsGeneral) {
  veteran.ChangeMain().set_head("g_42");
  veteran.ChangeMain().set_head_quality(3);
  const int flag = veteran.GiveCard(42004);
  EXPECT_EQ(veteran.Main().head_quality(), 4);
  ASSERT_EQ(Send(Msg::Reqinbanner_Pb, engine::Format("id: {0}", flag)), 0);
  Gbagitem better;
  better.set_id(flag);
  better.set_c_id(42005);
  veteran.ChangeCard(better);
  for (const int card : {42004, 49006}) veteran.GiveCard(card);
  EXPECT_EQ(veteran.Main().head_quality(), 5);
}

TEST_F(WorldCardsTest, OnlyAsManyCardsAreMadeAsTheBagHasRoomFor) {
  constexpr int kManual = 601, kLeft = 3;
  const auto& bag = role.game.Read(Msg::Resupgbagitem_Pb);
  const int size = veteran.Has(ItemType::CardLibCapacity);
  const ItemData manual(ItemType::StrengthenCard, kManual, size - bag.gbagitem_size() + kLeft);
  ASSERT_TRUE(veteran.Take({{manual.type, manual.id, veteran.Has(manual)}}));
  veteran.Give(manual);
  const int record = role.game.Read(Msg::Requpstorageitem_Pb).storageitem().rbegin()->id();
  const std::string useAll = engine::Format("id: {0} num: {1}", record, manual.num);
  EXPECT_EQ(Send(Msg::Reqstorageuse_Pb, useAll), 0);
  EXPECT_EQ(bag.gbagitem_size(), size);
  EXPECT_EQ(veteran.Has(manual), kLeft);
  EXPECT_EQ(Send(Msg::Reqstorageuse_Pb, useAll), 2009);
}

}  // namespace
}  // namespace game::world
