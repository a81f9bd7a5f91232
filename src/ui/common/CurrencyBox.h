#pragma once
#include "app/text/ItemData.h"
#include "engine/widgets/text/Label.h"
#include "ui/Part.h"
#include "ui/common/ShortNumber.h"

namespace game {

/// How much of one kind of money there is; a resting finger tells exactly, and what it is good for.
///
///     CurrencyBox money{this, "PanelContent/Corps", ItemType::UnionShare, {100000, Suffix199}};
///     money.Show(guild.money);
class CurrencyBox {
 public:
  /// The path is that of the label, or of something above its only label.
  CurrencyBox(PartOwner* owner, std::string path, ItemType type, ShortRule rule = {},
              PartNeed need = PartNeed::Required)
      : part(owner, std::move(path), need), type(type), rule(rule) {}

  void Show(int amount);
  /// Changes only the tip: the label is about to follow by itself.
  void Tell(int amount);
  Label& Words();

 private:
  Part<Object> part;
  const ItemType type;
  const ShortRule rule;
};

}  // namespace game
