#pragma once
#include "engine/widgets/PictureWidget.h"
#include "engine/widgets/text/Label.h"
#include "features/home/model/GoddessInfo.h"
#include "ui/lists/Copies.h"

namespace game {

/// A goddess as an icon: her head, her stars and her name. Its skin is "Common/Goddess".
class ItemGoddess final : public Row {
 public:
  /// She never shows fewer stars than she begins with. One who is not won yet is grey.
  void Show(const GoddessInfo& goddess, int star, bool isUnlock = true) {
    constexpr int kMostStars = 5;
    icon->SetPath(goddess.HeadPath());
    icon->SetLook(isUnlock ? Look() : Look{.kind = Look::Grey});
    goddessName->SetText(goddess.name);
    stars.Show(std::min(std::max(star, goddess.init_star), kMostStars), [](Row&, int) {});
  }
  void SetTip(bool shown) { tip->SetActive(shown); }

 private:
  Part<PictureWidget> icon{this, "icon"};
  Copies<Row> stars{this, "starPanel/stars"};
  Part<Label> goddessName{this, "name", Optional};
  Part<Object> tip{this, "shengxingtishi", Optional};
};

}  // namespace game
