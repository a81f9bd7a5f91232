/*
 * Drives the bag from its model up to the buttons of the warehouse scene. Tests fill
 * PropWarehouseModel, open the scene, click records and buttons by name, then look at the requests
 * that reached the test server and at what the screen shows. An answer has to be laid out before
 * the click that asks for it, otherwise the server replies with no messages. BagView and
 * BagChoices are also checked alone, without the scene.
 */
#include "app/session/Session.h"
#include "engine/widgets/text/Label.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Equipment.pb.h"
#include "net/messages/Player.pb.h"
#include "player/LogicWarehouse.h"
#include "player/PlayerScreens.h"
#include "player/bag/BagView.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {
namespace {

using enum ItemType;

/// Stands for the shop of another feature, and tells what it was asked for.
struct QuickShop final : PanelBase {
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelShortcutShop, .maskStyle = None};
  static inline std::vector<int> asked;
  void OnSetArgs(const Args& args) override { asked = {args.Int(0), args.Int(1), args.Int(2)}; }
};

class BagTest : public ScreenTest {
 protected:
  BagTest() {
    AddPlayerScreens(Screens::All());
    Screens::All().Add<QuickShop>();
    GetModel<UserModel>().lv = 10;
    GetLogic<LogicWarehouse>();
  }

  // One bag record in short form. id is the record's own number; item counts within its type, so
  // stone 1001 and equipment 1001 are different things.
  struct Held {
    int id;
    ItemType type;
    int item, num, content = 0;
  };
  // Builds a change as the server sends it, with is_new 0 for a part rather than a whole bag. A
  // record with a known id takes the place of the old one, and gone lists the ids to delete.
  static Resupstorageitem_Pb Bag(const std::vector<Held>& held, const std::vector<int>& gone = {}) {
    Resupstorageitem_Pb bag;
    bag.set_is_new(0);
    for (const Held& one : held) {
      Storageitem& item = *bag.add_storageitem();
      item.set_id(one.id);
      item.set_item_type(int(one.type));
      item.set_item_id(one.item);
      item.set_item_num(one.num);
      item.set_content(one.content);
    }
    for (const int id : gone) bag.add_del(id);
    return bag;
  }
  // Puts a change straight into the model, without the network. The event is raised by hand after
  // the merge, so that an open screen looks at the bag when the change is complete.
  void Fill(const std::vector<Held>& held, const std::vector<int>& gone = {}) {
    GetModel<PropWarehouseModel>().Merge(Bag(held, gone));
    GetModel<PropWarehouseModel>().UpdateFinish.Raise();
  }

  void OpenWarehouse() {
    SwitchTo(SceneType::SceneWarehouse);
    game.Step(2);
  }
  // Passes over objects of the same name that are hidden, by themselves or by a parent. When none
  // is left the test fails but goes on, and the root is returned because a reference must refer to
  // something.
  Object& Shown(const std::string& name) {
    for (const Ref<Object>& object : game.UiRoot().Descendants()) {
      if (object->Name() == name && object->IsActiveInTree()) return *object;
    }
    ADD_FAILURE() << "no " << name << " is shown";
    return game.UiRoot();
  }
  bool IsShown(const std::string& name) {
    return std::ranges::any_of(game.UiRoot().Descendants(), [&](const auto& object) {
      return object->Name() == name && object->IsActiveInTree();
    });
  }
  std::string WordsOf(const std::string& name) { return Shown(name).Get<Label>()->Text(); }
};

std::vector<int> Ids(const PropRecords& records) {
  std::vector<int> ids;
  for (const PropRecord& record : records) ids.push_back(record->id);
  return ids;
}

TEST_F(BagTest, EachPageShowsItsKindsInOrder) {
  Fill({{1, Prop, 301, 5},
        {2, Prop, 303, 1},
        {3, Prop, 402, 20},
        {4, Chest, 501, 2},
        {5, Chest, 502, 1},
        {6, Stone, 1001, 4},
        {7, Stone, 1012, 1},
        {8, Stone, 1002, 1},
        {9, CarrySupply, 1, 3},
        {10, CardNewEquip, 1001, 1, 1},
        {11, StrengthenCard, 601, 9}});
  struct Case {
    BagTab tab;
    BagMode mode;
    std::vector<int> shown;
  };
  // The lists hold record ids, not item ids: 2 stands for prop 303. The stones come as 8, 7, 6
  // among everything but as 7, 8, 6 on their own page.
  const Case cases[] = {
      {BagTab::All, BagMode::Browse, {2, 3, 1, 8, 7, 6, 11, 5, 4, 9, 10}},
      {BagTab::Props, BagMode::Browse, {2, 3, 1, 11, 9}},
      {BagTab::Props, BagMode::Sell, {2, 1, 11}},  // neither what nobody buys nor supplies
      {BagTab::Treasure, BagMode::Browse, {5, 4}},
      {BagTab::Treasure, BagMode::Open, {4}},  // in the other one somebody has to choose
      {BagTab::Equipment, BagMode::Browse, {10}},
      {BagTab::Stone, BagMode::Browse, {7, 8, 6}},  // by what they raise, then the highest level
  };
  const PropRecords& all = GetModel<PropWarehouseModel>().GetPropList();
  for (const Case& one : cases) {
    EXPECT_EQ(Ids(BagView(all, one.tab, one.mode)), one.shown)
        << int(one.tab) << " " << int(one.mode);
  }
}

TEST_F(BagTest, ChoicesKeepTheOrderOfTheirLines) {
  BagChoices choices;
  for (const auto& [line, record] : {std::pair(2, 20), {0, 1}, {2, 21}, {1, 10}}) {
    choices.Add(line, record);
  }
  EXPECT_EQ(choices.All(), std::vector({20, 21, 1, 10}));
  EXPECT_EQ(choices.FirstOfLines(), std::vector({20, 1, 10}));
  choices.Remove(1);
  EXPECT_FALSE(choices.HasLine(0));
  choices.Add(0, 2);
  EXPECT_EQ(choices.All(), std::vector({20, 21, 2, 10})) << "the line keeps its place";
}

TEST_F(BagTest, SeveralKindsAreSoldOneAfterAnotherForOneSum) {
  Fill({{21, Prop, 301, 5}, {22, Prop, 303, 1}, {23, Prop, 310, 2}});
  OpenWarehouse();
  Click("BtnProps");
  Click("BtnAllSell");
  for (const char* record : {"23", "22"}) Click(record);
  // The server takes a record from the bag before its client hears of the sale.
  Ressellcom_Pb sold;
  sold.set_coin(1);
  // Record 23 is sold first, and the answer takes 22 from the bag along with it, so the second
  // sale finds nothing to sell.
  answers[Msg::Reqsellitem_Pb] = ReplyOf(
      {{Msg::Resupstorageitem_Pb, Encode(Bag({}, {22, 23}))}, {Msg::Ressellitem_Pb, Encode(sold)}});
  Click("BtnAllSell");
  EXPECT_TRUE(IsShown("PanelAlert")) << "one of them is precious";
  Click("BtnOK");
  Pass(0.3);
  EXPECT_NE(WordsOf("LabelText").find("61600"), std::string::npos) << WordsOf("LabelText");
  EXPECT_TRUE(Asked(Msg::Reqsellitem_Pb).empty());
  Click("BtnOK");
  Pass(1.5);
  const auto sales = Asked(Msg::Reqsellitem_Pb);
  ASSERT_EQ(sales.size(), 1u) << "the other one had gone by itself";
  EXPECT_EQ(sales[0].id(), 23);
  EXPECT_EQ(sales[0].num(), 2);
  EXPECT_TRUE(IsShown("PanelCommonReward"));
  // The question named 61600 for both records; the two pieces of 310 in record 23 make 1600 of it.
  // The reward shows that sum and not the 1 from the server's answer.
  EXPECT_EQ(WordsOf("number"), "1600");
}

TEST_F(BagTest, WhoLeavesTheSaleAtOnceIsNotAsked) {
  Fill({{21, Prop, 301, 5}});
  OpenWarehouse();
  for (const char* name : {"BtnProps", "BtnAllSell", "21"}) Click(name);
  // The handlers are called directly, so that no more than 0.125 lies between the sale and its
  // cancelling. The 0.5 afterwards leaves time for a question that is still on its way.
  PointerEvents::Of(Shown("BtnAllSell")).onClick();
  Pass(0.125);
  PointerEvents::Of(Shown("BtnAllCancel")).onClick();
  Pass(0.5);
  EXPECT_FALSE(IsShown("PanelAlert"));
}

TEST_F(BagTest, AsManyChestsAreOpenedAsThereAreKeys) {
  Fill({{21, Chest, 501, 9}, {22, Chest, 503, 2}, {23, Prop, 304, 3}});
  OpenWarehouse();
  Click("BtnTreasure");
  Click("BtnAllOpen");
  for (const char* record : {"21", "22"}) Click(record);
  answers[Msg::Reqstorageuse_Pb] = ReplyOf({{28, ""}});
  Click("BtnAllOpen");
  Click("BtnAllOpen");  // it is at it already
  Pass(1.5);
  const auto opened = Asked(Msg::Reqstorageuse_Pb);
  ASSERT_EQ(opened.size(), 2u);
  // Nine chests 501 meet three keys 304, so 3 are opened. The chests 503 take none of these keys,
  // and both are opened.
  EXPECT_EQ(opened[0].num(), 3);
  EXPECT_EQ(opened[1].num(), 2);
  EXPECT_TRUE(IsShown("BtnAllOpen"));
  EXPECT_FALSE(IsShown("BtnAllCancel")) << "it is over";
}

TEST_F(BagTest, APaneOffersWhatCanBeDone) {
  Fill({{21, Prop, 303, 3}, {22, Chest, 503, 1}, {23, Chest, 501, 3}, {24, Prop, 304, 2}});
  OpenWarehouse();
  Click("21");
  EXPECT_FALSE(IsShown("BtnUse"));
  EXPECT_EQ(Shown("BtnSell").Position().x, -340);
  EXPECT_FALSE(IsShown("Nums") && IsShown("BtnCeiling")) << "one at a time";

  Click("22");
  EXPECT_TRUE(IsShown("Limit")) << "the player's level is too low";
  EXPECT_FALSE(IsShown("BtnUse"));

  Click("23");
  EXPECT_EQ(Shown("Num").Get<Label>()->GetColor(), Color(1, 1, 1));
  // One chest is within the two keys held. The ceiling is all 3, one more than the keys allow, so
  // the number turns red and the use button leads to the shop for the 1 missing key 304 instead of
  // to the server.
  Click("BtnCeiling");
  EXPECT_EQ(WordsOf("Num"), "3");
  EXPECT_EQ(Shown("Num").Get<Label>()->GetColor(), Color(1, 0, 0)) << "a key is missing";
  Click("BtnUse");
  EXPECT_EQ(QuickShop::asked, std::vector({304, 8, 1}));
  EXPECT_TRUE(Asked(Msg::Reqstorageuse_Pb).empty());

  Fill({}, {23});
  EXPECT_FALSE(IsShown("PanelWarehouseInfo")) << "what it told of is gone";
}

TEST_F(BagTest, APaneKnowsWhatHappenedWhileAnotherWasShown) {
  Fill({{21, Chest, 501, 5}, {22, Stone, 1001, 1}, {23, Prop, 304, 1}});
  OpenWarehouse();
  for (const char* record : {"21", "22"}) Click(record);
  // Both changes concern the pane of record 21 while the stone's is in front: 5 chests become 4,
  // and the one key goes.
  Fill({{21, Chest, 501, 4}}, {23});
  Pass(0.1);
  Click("21");
  EXPECT_EQ(ScreenTest::WordsOf(Shown("PropDetail_Prop"), "Count"), "4");
  EXPECT_EQ(Shown("Num").Get<Label>()->GetColor(), Color(1, 0, 0)) << "the key is gone";
}

TEST_F(BagTest, OutOfABoxComesWhatWasChosenOnceTheServerGrantsIt) {
  OpenWarehouse();
  GetModel<UserModel>().general_return = 10;
  // The choices are type:item:number, parted by bars. Grid/1 is the second one, 20:0:5, which adds
  // 5 to general_return, so 10 becomes 15.
  Open(PanelName::PanelSelectUse, 7, "8:301:10|20:0:5");
  Pass(0.3);
  Click("Grid/1");
  // An is_ok of 0 is a refusal: nothing is granted and the panel stays open, so the same button
  // can be clicked again.
  answers[Msg::Reqstorageuseselect_Pb] =
      ReplyOf({{Msg::Resstorageuseselect_Pb, Encode(Common(0))}});
  Click("BtnTrue");
  EXPECT_FALSE(IsShown("PanelCommonReward"));
  EXPECT_EQ(GetModel<UserModel>().general_return, 10);

  answers[Msg::Reqstorageuseselect_Pb] =
      ReplyOf({{Msg::Resstorageuseselect_Pb, Encode(Common(1))}});
  Click("BtnTrue");
  EXPECT_TRUE(IsShown("PanelCommonReward"));
  EXPECT_FALSE(IsShown("PanelSelectUse"));
  EXPECT_EQ(GetModel<UserModel>().general_return, 15);
  const auto asked = Asked(Msg::Reqstorageuseselect_Pb);
  EXPECT_EQ(asked.back().id(), 7);
  EXPECT_EQ(asked.back().item_type(), 20);
}

TEST_F(BagTest, APreciousItemIsSoldOnlyAfterTheQuestion) {
  Fill({{21, Prop, 303, 1}});
  EXPECT_GE(GetModel<PropWarehouseModel>().GetPropById(21)->quality(), 7);
  OpenWarehouse();
  Click("21");
  Click("BtnSell");
  EXPECT_TRUE(Asked(Msg::Reqsellitem_Pb).empty());
  Click("PanelAlert/BtnOK");
  EXPECT_EQ(Asked(Msg::Reqsellitem_Pb).size(), 1u);
}

TEST_F(BagTest, ChosenEquipmentIsDecomposedPieceByPiece) {
  Fill({{21, CardNewEquip, 1001, 1, 1}, {22, CardNewEquip, 1001, 1, 2}});
  OpenWarehouse();
  Click("BtnEquipment");
  Click("BtnAllResolve");
  for (const char* record : {"21", "22"}) Click(record);
  Click("BtnAllResolve");
  // The test holds with or without a question. Records 21 and 22 hold the same item, yet are sent
  // as two requests.
  if (IsShown("PanelAlert")) Click("BtnOK");
  Pass(1.5);
  EXPECT_EQ(Asked(Msg::Reqbatchsellitem_Pb).size(), 2u);
}

TEST_F(BagTest, AUsedDayRewardCountsThoughThePaneShowsAnotherRecordByThen) {
  const_cast<PropInfo*>(Find<PropInfo>(301))->func = PropFunc::DayReward;
  Fill({{21, Prop, 301, 1}, {22, Prop, 303, 1}});
  OpenWarehouse();
  Click("21");
  answers[Msg::Reqstorageuse_Pb] = ReplyOf({{Msg::Resstorageuse_Pb, ""}});
  // Both handlers run without a frame between them, so the answer to the use of 21 arrives when
  // the pane already shows 22.
  for (const char* name : {"BtnUse", "22"}) PointerEvents::Of(Shown(name)).onClick();
  Pass(0.2);
  EXPECT_EQ(GetModel<UserModel>().dayRewards, 1);
}

}  // namespace
}  // namespace game
