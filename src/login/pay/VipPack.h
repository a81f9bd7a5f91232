#pragma once
#include "app/text/TextId.h"
#include "features/activities/model/ShopInfo.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// A pack that a VIP level entitles to, with what is in it and what it costs.
class VipPack {
 public:
  struct Words {
    const char* level;  // the label that names the level
    TextId<> soldOut, waits;
  };
  VipPack(PartOwner* owner, const std::string& path, Words words);

  void Show(int vipLevel, const ShopInfo& goods);
  void ShowStock(bool isSoldOut);
  /// Nothing is shown or sold here until the next `Show` that finds its rows.
  void Withdraw();
  /// Returns what is sold here now; empty before the first `Show`.
  const std::optional<ShopInfo>& Goods() const { return goods; }
  Object& Button() { return *btnGo; }

 private:
  void MarkRebirths();

  const Words words;
  std::optional<ShopInfo> goods;
  Part<Label> level, backPrice, nowPrice, nowPriceStr, limitLabel;
  Part<Sprite> line;
  Part<Object> oldPrice, newPrice, btnGo, get;
  ItemStrip list;
};

}  // namespace game
