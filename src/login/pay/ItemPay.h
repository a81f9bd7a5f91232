#pragma once
#include <set>

#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "login/model/PayInfo.h"
#include "ui/lists/Row.h"

namespace game {

/// Something that is bought with real money, in the list of them.
class ItemPay final : public Row {
 public:
  /// `bought` are the items that the player has bought before.
  void SetData(const PayInfo& item, const std::set<int>& bought);

 private:
  void ShowBadge(const PayInfo& item, bool isFirstTime);

  Part<Sprite> icon{this, "icon"}, statusExtra{this, "status"};
  Part<Label> lab_Name{this, "name"}, lab_Price{this, "price"}, content{this, "content"},
      statusExtraLabel{this, "statusLab"};
};

}  // namespace game
