#include "app/session/Session.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "support/AppTest.h"

namespace game {
namespace {

using ProtocolBuf::Resupstorageitem_Pb;

class PropWarehouseTest : public AppTest {
 protected:
  PropWarehouseTest() {
    listener.On(bag.PropModelAdd, [this](const PropRecords& records) {
      news.push_back("added " + std::to_string(records.size()));
    });
    listener.On(bag.PropModelRemove, [this](const PropRecords& records) {
      news.push_back("removed " + std::to_string(records.size()));
    });
    listener.On(bag.PropModelUpdate, [this](const PropRecord& record) {
      news.push_back("updated " + std::to_string(record->id));
    });
    Merge({{1, 301, 3}, {2, 302, 1}, {3, 301, 4}});
    news.clear();
  }

  struct Change {
    int id, item, num;
  };
  void Merge(const std::vector<Change>& changes, const std::vector<int>& gone = {}) {
    Resupstorageitem_Pb message;
    message.set_is_new(1);
    for (const Change& change : changes) {
      auto& item = *message.add_storageitem();
      item.set_id(change.id);
      item.set_item_id(change.item);
      item.set_item_type(int(ItemType::Prop));
      item.set_item_num(change.num);
    }
    message.mutable_del()->Add(gone.begin(), gone.end());
    bag.Merge(message);
  }

  PropWarehouseModel& bag = GetModel<PropWarehouseModel>();
  Owner listener;
  std::vector<std::string> news;
};

using News = std::vector<std::string>;

TEST_F(PropWarehouseTest, OnlyTheCountOfAKnownRecordChanges) {
  const PropRecord record = bag.GetPropById(2);
  listener.On(record->item_num,
              [&](int before, int now) { news.push_back(Format("{0}>{1}", before, now)); });
  Merge({{2, 999, 5}});
  Merge({{2, 302, PropWarehouseModel::kUnchanged}});
  EXPECT_EQ(news, News({"1>5", "updated 2", "updated 2"}));
  EXPECT_EQ(record->item_id, 302);
  EXPECT_EQ(record->item_num, 5);
  EXPECT_EQ(bag.GetPropList().size(), 3u);  // a complete list drops nothing either

  Merge({{9, 303, PropWarehouseModel::kUnchanged}});
  EXPECT_EQ(bag.GetPropById(9)->item_num, 0) << "there was no count to keep";
}

TEST_F(PropWarehouseTest, WhatIsThereTwiceOrNotAtAllIsSkipped) {
  Merge({{7, 303, 1}, {7, 304, 1}}, {1, 99});
  EXPECT_EQ(news, News({"added 2", "removed 1"}));
  EXPECT_EQ(bag.GetPropById(7)->item_id, 303);
  EXPECT_EQ(bag.GetPropById(1), nullptr);
  std::vector<int> order;
  for (const PropRecord& record : bag.GetPropList()) order.push_back(record->id);
  EXPECT_EQ(order, std::vector({2, 3, 7}));
}

TEST_F(PropWarehouseTest, CountsGoOverAllRecordsOfAnItem) {
  EXPECT_EQ(bag.GetPropNum({ItemType::Prop, 301, 0}), 7);
  EXPECT_TRUE(bag.ItemEnough(ItemType::Prop, 301, 7));
  EXPECT_FALSE(bag.ItemEnough(ItemType::Prop, 301, 8));
  EXPECT_FALSE(bag.ItemEnough(ItemType::Chest, 301, 1));
  EXPECT_EQ(bag.GetPropByItemId(301, ItemType::Prop)->id, 1);
  EXPECT_EQ(bag.GetPropByItemIds(ItemType::Prop, 301).size(), 2u);

  PropInfo row;
  row.id = 302;
  EXPECT_EQ(bag.GetPropListByTF({&row, &row}).size(), 2u);
}

}  // namespace
}  // namespace game
