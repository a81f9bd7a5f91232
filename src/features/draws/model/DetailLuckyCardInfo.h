#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A card that a bag can yield. The server draws; the client only lists the generals.
struct DetailLuckyCardInfo {
  static constexpr TableSpec spec{.name = "general_card_prob", .key = "b_id"};
  int b_id = 0;
  int quality = 0;
  int c_id = 0;
  int prob = 0, show_prob = 0;
  int must_prob = 0;  // its weight in a guaranteed draw

  void Parse(Columns& row) {
    row("b_id", b_id);
    row("quality", quality);
    row("c_id", c_id);
    row("prob", prob);
    row("show_prob", show_prob);
    row("must_prob", must_prob);
  }
};

struct DetailLuckyCardInfoList {
  static std::vector<DetailLuckyCardInfo> GetLuckyCardListByBid(int bag) {
    return Where(&DetailLuckyCardInfo::b_id, bag);
  }
};

}  // namespace game
