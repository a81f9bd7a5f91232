#pragma once
#include "app/start/AppData.h"
#include "app/tables/Tables.h"
#include "app/text/TextId.h"

namespace game {

inline constexpr TextId<1> kPriceInMoney{2122};

/// Something that is bought with real money. Only those of the own package are offered.
struct PayInfo {
  static constexpr TableSpec spec{.name = "pay_prop", .key = "id"};
  int id = 0;
  std::string name, pic, desc;
  float price = 0;
  std::string get_item;  // "kind:id:count|...", a card that lasts so many days begins with "7:"
  int status = 0;        // its badge; 0 = no badge
  int tag = 0;
  std::string first_send, no_first_send;  // what comes with the first purchase, or "0"
  std::string product_id, bundle_id;
  int consume_type = 0;  // `kPrivilege`: not while the player's card is for good
  static constexpr int kPrivilege = 2;
  std::string remark;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("pic", pic);
    row("desc", desc);
    row("price", price);
    row("get_item", get_item);
    row("status", status);
    row("tag", tag);
    row("first_send", first_send);
    row("no_first_send", no_first_send);
    row("product_id", product_id);
    row("bundle_id", bundle_id);
    row("consume_type", consume_type);
    row("remark", remark);
  }
};

struct PayInfoList {
  static std::optional<PayInfo> GetPayInfoById(int id) { return Find<PayInfo>(id); }
  /// What this package offers.
  static std::vector<PayInfo> GetPayInfoList() {
    auto rows = All<PayInfo>();
    std::erase_if(rows,
                  [](const PayInfo& row) { return row.bundle_id != AppData::Get().goodsBundleId; });
    return rows;
  }
};

}  // namespace game
