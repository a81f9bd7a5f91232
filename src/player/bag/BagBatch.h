#pragma once
#include <map>

#include "net/ServerLink.h"
#include "player/bag/BagView.h"
#include "ui/common/SendSeries.h"

namespace game {

/// Sells, opens or takes apart one chosen record after another.
class BagBatch final {
 public:
  explicit BagBatch(Owner* owner);

  /// What the records bring in coins.
  static int64_t Proceeds(const std::vector<int>& records, BagTab tab);

  void Sell(const std::vector<int>& records, BagTab tab);
  void Open(const std::vector<int>& records);
  void Decompose(const std::vector<int>& records);
  void Stop();
  bool IsRunning() const { return series.IsRunning() || ending.IsPending(); }

  Event<> finished;  // a moment after the last one

 private:
  enum Deed { Nothing, Selling, Opening, Decomposing };
  void Start(Deed deed, const std::vector<int>& records, std::function<bool(int)> send);
  void Answered(Deed deed);
  void End();
  bool SendSale(int record);
  bool SendOpening(int record);

  Owner& owner;
  ServerLink server{&owner};
  SendSeries series{&owner};
  Call ending;
  Deed doing = Nothing;
  std::map<int, int64_t> prices;  // of one; a sold record may be gone before the answer comes
  int64_t allMoney = 0;
};

}  // namespace game
