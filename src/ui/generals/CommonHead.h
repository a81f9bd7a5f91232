#pragma once
#include <span>

#include "engine/widgets/Sprite.h"
#include "ui/lists/Row.h"

namespace game {

/// The head of a general in the frame of a quality.
class CommonHead final : public Row {
 public:
  /// Id 0 is nobody. A special frame is the head's own.
  void InitData(int id, int quality, bool isSpecial = false);
  Sprite& GetHeadBg() { return *headBg; }

  int id() const { return headId; }
  int quality() const { return headQuality; }
  bool isSpecial() const { return special; }

 private:
  Part<Sprite> userHead{this, "icon_01_head"}, headBg{this, "bg_01_Item"};
  Ref<Atlas> frames;  // of the usual frames
  int headId = 0, headQuality = 1;
  bool special = false;
};

/// A head that a player can choose.
struct HeadInfo {
  static constexpr int kSpecialFrame = -1;
  int id = 0;
  int quality = 0;
};

/// A row of heads that its skin lays out.
class CommonHeadGroup final : public Component {
 public:
  /// Places without a head stay empty.
  void InitData(std::span<const HeadInfo> infos);
};

}  // namespace game
