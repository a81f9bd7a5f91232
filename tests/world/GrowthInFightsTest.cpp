// What the player does to one general reaches that general's next fight, and nobody else's.
#include <google/protobuf/text_format.h>

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Equipment.pb.h"
#include "world/RealmTest.h"
#include "world/rules/cards/Banners.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Worn.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

class GrowthInFightsTest : public RealmTest {
 protected:
  // Generals of the veteran's line-up.
  static constexpr int kHealer = 1, kWarrior = 2, kOtherWarrior = 4;

  /// Returns the number of the refusal's text, or 0.
  template <class Body, class... Replies>
  int Send(RequestId<GameServer, Body, Replies...> request, const std::string& text) {
    Body body;
    EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &body));
    realm->roles.Save(veteran.role);
    Visit visit(*realm, veteran.role);
    handlers->Run(request, &body, visit);
    if (visit.refused) veteran.role.Undo();
    return visit.refused.value_or(NoReport);
  }

  /// Sends a request, and tells what it adds in the next fight: "2: life +0, attack +30".
  template <class Request>
  std::string Gain(Request request, const std::string& text) {
    const Side before = SideOf(veteran);
    EXPECT_EQ(Send(request, text), NoReport) << text;
    const Side after = SideOf(veteran);
    EXPECT_GT(after.power.score, before.power.score) << text;
    std::string gains;
    for (size_t i = 0; i < after.generals.size(); ++i) {
      const Generalinfo_Pb &was = before.generals[i], &is = after.generals[i];
      if (was.SerializePartialAsString() == is.SerializePartialAsString()) continue;
      gains += Format("{0}{1}: life +{2}, attack +{3}", gains.empty() ? "" : "; ", is.id(),
                      is.red() - was.red(), is.atk() - was.atk());
    }
    return gains;
  }

  /// Gives him one more, and returns its record of the bag.
  Storageitem Given(ItemType type, int id) {
    veteran.Give({type, id, 1});
    Storageitem newest;
    for (const auto& record : veteran.role.game.Read(Msg::Requpstorageitem_Pb).storageitem()) {
      if (record.item_type() == int(type) && record.item_id() == id) newest = record;
    }
    return newest;
  }
  std::string Wearing(int card, int piece) {
    return Format("id: {0} s_id: {1}", card, Given(ItemType::CardNewEquip, piece).id());
  }
  std::string Setting(int card, int slot, int stone) {
    return Format("id: {0} pos: {1} s_id: {2}", card, slot, Given(ItemType::Stone, stone).id());
  }

  Visit veteran = Begin("s2");
};

TEST_F(GrowthInFightsTest, PiecesAddUpToASuitAndAreRefinedAndEnchanted) {
  EXPECT_EQ(Gain(Msg::Requsenewequip_Pb, Wearing(kHealer, 1002)), "1: life +400, attack +0");
  EXPECT_EQ(Gain(Msg::Requsenewequip_Pb, Wearing(kHealer, 1003)), "1: life +900, attack +0");
  EXPECT_EQ(Gain(Msg::Requsenewequip_Pb, Wearing(kHealer, 1004)), "1: life +300, attack +140");

  const int boots = veteran.Card(kHealer)->new_e_4();
  EXPECT_TRUE(Gain(Msg::reqdonewenhanced, Format("id: {0} all: 0", boots)).ends_with("attack +2"));
  const std::string enchanted = Gain(Msg::Requseenchant_Pb, Format("id: {0} s_id: 1", boots));
  const int rolled = TextParts(PieceOf(boots, veteran)->s_eft(), ':').Int(1);
  EXPECT_EQ(enchanted, Format("1: life +0, attack +{0}", rolled));
}

TEST_F(GrowthInFightsTest, TheThirdStoneAddsItsRuneWord) {
  EXPECT_EQ(Gain(Msg::Reqaddstone_Pb, Setting(kHealer, 1, 1003)), "1: life +0, attack +70");
  EXPECT_EQ(Gain(Msg::Reqaddstone_Pb, Setting(kHealer, 2, 1013)), "1: life +600, attack +0");
  EXPECT_EQ(Gain(Msg::Reqaddstone_Pb, Setting(kHealer, 3, 1023)), "1: life +0, attack +96");
}

TEST_F(GrowthInFightsTest, EachAwakeningOpensAPlaceForAStone) {
  for (const auto& [quality, open] : std::map<int, int>{{3, 0}, {4, 1}, {7, 2}, {11, 3}, {13, 3}}) {
    const int card = veteran.GiveCard(CardId(42, quality));
    for (int place = 1; place <= 4; ++place) {
      EXPECT_EQ(Send(Msg::Reqaddstone_Pb, Setting(card, place, 1003)), place <= open ? 0 : 2304)
          << place << " of quality " << quality;
    }
  }
}

TEST_F(GrowthInFightsTest, StonesOfPlacesThatHaveClosedReturnToTheBag) {
  constexpr int kStones[] = {1003, 1013, 1023};
  const auto countStones = [&] {
    std::vector<int> counts;
    for (const int stone : kStones) counts.push_back(veteran.Has({ItemType::Stone, stone, 0}));
    return counts;
  };
  const auto give = [&](int card, const char* stones) {
    Gbagitem change;
    change.set_id(veteran.GiveCard(card));
    change.set_stone(stones);
    veteran.ChangeCard(change);
    return change.id();
  };
  const int old = give(42004, "1:1003|2:1013|3:1023"), twin = give(42004, "1:1003");
  const int green = give(41003, "1:1013"), banner = give(43007, "2:1003|3:1023");
  MoveToBanner(banner, veteran);
  std::vector<int> expected = countStones();
  expected[1] += 2;
  expected[2] += 2;
  for (int login = 0; login < 2; ++login) {
    veteran.role.news.clear();
    Visiting(*realm, veteran.role, [this](Visit& visit) {
      for (const auto& step : realm->hooks.logins) step(visit);
    });
    EXPECT_EQ(countStones(), expected);
  }
  EXPECT_EQ(veteran.Card(old)->stone(), "1:1003");
  EXPECT_EQ(veteran.Card(old)->score(), veteran.Card(twin)->score());
  EXPECT_EQ(veteran.Card(green)->stone(), "0");
  EXPECT_EQ(BannerCard(banner, veteran)->stone(), "2:1003");
}

TEST_F(GrowthInFightsTest, TheForgeServesAllOfOneProfessionWhoWearThatPart) {
  for (const int card : {kHealer, kWarrior, kOtherWarrior})
    Gain(Msg::Requsenewequip_Pb, Wearing(card, 1001));
  EXPECT_EQ(Gain(Msg::Reqdoforge, "id: 1 pos: 1"), "2: life +0, attack +2; 4: life +0, attack +2");
}

TEST_F(GrowthInFightsTest, AWeaponServesOnlyItsWearer) {
  const std::string bare = SideOf(veteran).generals[0].SerializePartialAsString();
  EXPECT_EQ(Gain(Msg::Reqwearweapon_Pb, "weapon_id: 1 record_id: 1"), "1: life +1220, attack +100");
  EXPECT_EQ(Gain(Msg::Reqcultivateweapon_Pb, "weapon_id: 1 pos: 1"), "1: life +0, attack +20");

  EXPECT_EQ(Send(Msg::ReqcultivateweaponSkill_Pb, "weapon_id: 1 pos: 1"), NoReport);
  EXPECT_EQ(Send(Msg::Reqwearweapon_Pb, "weapon_id: 1 record_id: 2"), NoReport);
  const Side side = SideOf(veteran);
  EXPECT_EQ(side.generals[0].SerializePartialAsString(), bare);
  EXPECT_TRUE(side.generals[1].weaponinfo().skill_info().starts_with("1:230001:1:"));
  EXPECT_EQ(side.generals[1].weaponinfo().exclusively_skill(), 230011);
}

TEST_F(GrowthInFightsTest, QuenchingTakesNoMoreThanTheWeaponWillNeed) {
  constexpr int kWater = 2306, kNeeded = 12;  // for the three levels that the first weapon lacks
  veteran.Give({ItemType::Prop, kWater, 50});
  const int water = Given(ItemType::Prop, kWater).id(),
            had = veteran.Has({ItemType::Prop, kWater, 0});
  EXPECT_EQ(Send(Msg::Reqquenchingweapon_Pb, Format("weapon_id: 1 prop: '{0}|{1}'", water, had)),
            NoReport);
  EXPECT_EQ(veteran.Has({ItemType::Prop, kWater, 0}), had - kNeeded);
}

TEST_F(GrowthInFightsTest, QuenchingGoesOnWhenTheWeaponReachesTheLevelThatItWaitedFor) {
  const auto quenched = [this] {
    return veteran.role.game.Read(Msg::Reqgetweaponinfo_Pb).getweaponinfo(0).quenching_lv();
  };
  veteran.Give({ItemType::Prop, 2306, 7});
  const int water = Given(ItemType::Prop, 2306).id();
  EXPECT_EQ(Send(Msg::Reqquenchingweapon_Pb, Format("weapon_id: 1 prop: '{0}|7'", water)),
            NoReport);
  EXPECT_EQ(quenched(), 3);
  EXPECT_EQ(Send(Msg::Reqcultivateweapon_Pb, "weapon_id: 1 pos: 1"), NoReport);
  EXPECT_EQ(quenched(), 3);
  EXPECT_EQ(Send(Msg::Reqcultivateweapon_Pb, "weapon_id: 1 pos: 2"), NoReport);
  EXPECT_EQ(quenched(), 4);
}

TEST_F(GrowthInFightsTest, APieceHasOneWearerWhoIsNoMeansOfPayment) {
  const ItemData card{ItemType::Card, 42004, 1};
  const int spare = veteran.GiveCard(card.id), spares = veteran.Has(card);
  const int sword = Given(ItemType::CardNewEquip, 1001).id();
  EXPECT_EQ(Send(Msg::Requsenewequip_Pb, Format("id: {0} s_id: {1}", spare, sword)), NoReport);
  EXPECT_EQ(Send(Msg::Requsenewequip_Pb, Format("id: 1 s_id: {0}", sword)), kPieceIsWorn);
  EXPECT_EQ(veteran.Has(card), spares - 1);
}

}  // namespace
}  // namespace game::world
