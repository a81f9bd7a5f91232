#include "player/bag/BagBatch.h"

#include "app/session/Session.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "player/LogicCardNEquip.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr int kMostAtOnce = 9999;

PropRecord RecordOf(int id) { return GetModel<PropWarehouseModel>().GetPropById(id); }

/// How many units can be opened: all of them, or as many as there are keys for.
int CountToOpen(const PropModel& record) {
  const PropInfo* row = Find<PropInfo>(record.item_id);
  if (!row || row->needs.empty()) return record.item_num;
  int count = kMostAtOnce;
  for (const ItemData& need : row->needs) {
    const int held = GetModel<PropWarehouseModel>().GetPropNum(need);
    count = std::min(count, held / std::max(need.num, 1));
  }
  return count;
}

}  // namespace

BagBatch::BagBatch(Owner* owner) : owner(*owner) {
  // A refused record does not keep the others waiting.
  server.OnAny(Msg::Ressellitem_Pb, [this](const Ressellcom_Pb* sold, const Answer& answer) {
    const auto& asked = answer.Asked<Reqsellitem_Pb>();
    if (doing == Selling && sold) allMoney += prices[asked.id()] * asked.num();
    Answered(Selling);
  });
  server.OnAny(Msg::Resstorageuse_Pb, [this](const Resstorageuse_Pb*) { Answered(Opening); });
  server.OnAny(Msg::Resbatchsellitem_Pb,
               [this](const Resdodecompose_Pb*) { Answered(Decomposing); });
}

int64_t BagBatch::Proceeds(const std::vector<int>& records, BagTab tab) {
  int64_t sum = 0;
  for (const int id : records) {
    if (const PropRecord record = RecordOf(id)) {
      sum += int64_t(UnitPrice(*record, tab)) * record->item_num;
    }
  }
  return sum;
}

void BagBatch::Sell(const std::vector<int>& records, BagTab tab) {
  prices.clear();
  allMoney = 0;
  for (const int id : records) {
    if (const PropRecord record = RecordOf(id)) prices[id] = UnitPrice(*record, tab);
  }
  Start(Selling, records, [this](int record) { return SendSale(record); });
}

void BagBatch::Open(const std::vector<int>& records) {
  Start(Opening, records, [this](int record) { return SendOpening(record); });
}

void BagBatch::Decompose(const std::vector<int>& records) {
  Start(Decomposing, records, [](int record) {
    if (!RecordOf(record)) return false;
    GetLogic<LogicCardNEquip>().ReqRelaseEq({record});
    return true;
  });
}

void BagBatch::Start(Deed deed, const std::vector<int>& records, std::function<bool(int)> send) {
  ending.Cancel();
  doing = deed;
  series.Start(records, {.send = std::move(send), .end = [this] { End(); }});
}

void BagBatch::Stop() {
  series.Stop();
  ending.Cancel();
  doing = Nothing;
}

void BagBatch::Answered(Deed deed) {
  if (doing == deed) series.Next();
}

void BagBatch::End() {
  constexpr double kUntilDone = 0.5;
  if (doing == Selling && allMoney > 0) {
    ShowRewards({{ItemType::Coin, 1, int(std::min<int64_t>(allMoney, INT_MAX))}});
  }
  doing = Nothing;
  ending = owner.After(kUntilDone, [this] { finished.Raise(); });
}

bool BagBatch::SendSale(int id) {
  const PropRecord record = RecordOf(id);
  if (!record) return false;
  Reqsellitem_Pb request;
  request.set_id(id);
  request.set_num(record->item_num);
  server.Send(Msg::Reqsellitem_Pb, request);
  return true;
}

bool BagBatch::SendOpening(int id) {
  const PropRecord record = RecordOf(id);
  const int count = record ? CountToOpen(*record) : 0;
  if (count < 1) return false;
  Reqstorageuse_Pb request;
  request.set_id(id);
  request.set_num(count);
  server.Send(Msg::Reqstorageuse_Pb, request);
  return true;
}

}  // namespace game
