/*
 * Fills the interception field with carriages and checks which can be seen. The field keeps ten of
 * them on the road, players' first and traders' in the places left over, and takes a longer list
 * in turns. The filters by kind and by guild work side by side: a carriage shows when neither of
 * them hides it.
 */
#include "features/pvp/intercept/Interceptfield.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

class InterceptfieldTest : public ScreenTest {
 protected:
  InterceptfieldTest() {
    PutWorldTables();
    Object& scene = Object::Make("Scene");
    scene.Attach<Panel>();
    LayerMgr::GetInstance().AddChild(scene, LayerType::Scene);
    field = scene.Attach<Interceptfield>(scene);
  }

  /// Returns a carriage that is under way for an hour.
  static HorseData Carriage(std::string uid, int cid, int guild = 0) {
    // The time of arrival lies an hour ahead, so no carriage drops out during a test. The uid also
    // serves as the name.
    return {uid, cid, int(ServerNow().value) + 3600, uid, 0, guild};
  }

  /// The players' carriages that can be seen, or those of the traders.
  static std::multiset<std::string> InSight(bool ofTraders = false) {
    std::multiset<std::string> uids;
    for (const Ref<ItemHorse>& horse : Engine::Get().Root3D().Below<ItemHorse>()) {
      // A carriage from 100 onwards counts as out of sight, though its object still exists. A
      // multiset keeps a player who would be driving twice visible.
      if (horse->GetObject().Position().z < 100 && HorseData::IsNpc(horse->data().uid) == ofTraders)
        uids.insert(horse->data().uid);
    }
    return uids;
  }

  Ref<Interceptfield> field;
};

TEST_F(InterceptfieldTest, ALordWhoIsListedTwiceDrivesOnceAmongNineTraders) {
  field->AddHorseList({Carriage("7", 1), Carriage("7", 1), Carriage("8", Interceptfield::NPCcid)});
  EXPECT_EQ(InSight(), (std::multiset<std::string>{"7", "8"}));
  EXPECT_EQ(Engine::Get().Root3D().Below<ItemHorse>().size(), 10u);
}

TEST_F(InterceptfieldTest, ALongListIsGoneThroughWithTenCarriages) {
  std::vector<HorseData> list;
  for (int i = 0; i < 12; ++i) list.push_back(Carriage(std::to_string(i), 5));
  field->AddHorseList(list);
  std::set<std::string> seen;
  // Collects whoever passes during 25 seconds of game time. All twelve must take a turn with ten
  // objects in total, counting the inactive ones, so the objects are used again.
  for (const double end = Time().GameTime() + 25; Time().GameTime() < end; game.Step()) {
    for (const std::string& uid : InSight()) seen.insert(uid);
  }
  EXPECT_EQ(seen.size(), 12u);
  EXPECT_EQ(Engine::Get().Root3D().Below<ItemHorse>(Sweep::All).size(), 10u);
}

TEST_F(InterceptfieldTest, EachFilterHidesItsOwn) {
  using Uids = std::multiset<std::string>;
  GetModel<UserModel>().UnionId = 4;
  field->AddHorseList(
      {Carriage("low", 1), Carriage("mate", 3, 4), Carriage("both", 2, 4), Carriage("other", 3)});
  EXPECT_EQ(InSight(true).size(), 6u);
  // The second part of the setting lists the kinds to hide, here 1 and 2, and that removes low and
  // both.
  field->HideHorse(ParseInts(TextParts(ClientConfig::GetString("carryHide"), '|').Text(1), ':'),
                   true);
  EXPECT_EQ(InSight(), (Uids{"mate", "other"}));
  EXPECT_EQ(InSight(true), Uids()) << "they drive the plainest carts";
  // Adds the filter for the player's own guild, which takes mate away.
  field->HideHorse2(true);
  EXPECT_EQ(InSight(), Uids{"other"});
  // Lifting the first filter brings back low, but not both, whose guild is still hidden.
  field->HideHorse({1, 2}, false);
  EXPECT_EQ(InSight(), (Uids{"low", "other"}));
  GetModel<UserModel>().UnionId = 0;  // those without a guild are no comrades
  field->HideHorse2(true);
  EXPECT_EQ(InSight().size(), 4u);
}

}  // namespace

}  // namespace game
