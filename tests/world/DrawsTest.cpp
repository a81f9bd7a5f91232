#include "net/messages/Cards.pb.h"
#include "net/messages/Draw.pb.h"
#include "world/RealmTest.h"

namespace game::world {
namespace {

using WorldDrawsTest = RealmTest;

TEST_F(WorldDrawsTest, WhatCannotBeDrawnCostsNothing) {
  constexpr int kOver = 3002, kNotFree = 3003, kTooFewLuckyPoints = 3004;
  Visit veteran = Begin("s2");
  const auto purses = [&] {
    return std::tuple(veteran.Has(ItemType::Gold), veteran.Has({ItemType::Prop, 3001, 1}),
                      veteran.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem_size());
  };
  EXPECT_EQ(Send(veteran.role, Msg::Requsecardbag_Pb, "id: 2 free: 1"), NoReport);
  EXPECT_EQ(Send(veteran.role, Msg::Reqdodraw_Pb, "free: 1 is_serial: 0"), NoReport);
  const auto before = purses();
  EXPECT_EQ(Send(veteran.role, Msg::Requsecardbag_Pb, "id: 2 free: 1"), kNotFree);
  EXPECT_EQ(Send(veteran.role, Msg::Requsecardbag_Pb, "id: 1 free: 1 is_serial: 1"), kNotFree);
  EXPECT_EQ(Send(veteran.role, Msg::Requsecardbag_Pb, "id: 9 free: 0"), kOver);
  EXPECT_EQ(Send(veteran.role, Msg::Reqdodraw_Pb, "free: 1 is_serial: 0"), kNotFree);
  EXPECT_EQ(Send(veteran.role, Msg::Reqdodraw_Pb, "free: 1 is_serial: 1"), kNotFree);
  EXPECT_EQ(Send(veteran.role, Msg::Reqdodrawtargetreward_Pb, "id: 100"), NotEarnedYet);
  EXPECT_EQ(Send(veteran.role, Msg::Requselucky, "id: 1"), kOver);
  EXPECT_EQ(Send(veteran.role, Msg::Requselucky, "id: 46007"), kTooFewLuckyPoints);
  EXPECT_EQ(purses(), before);
}

}  // namespace
}  // namespace game::world
