#pragma once
#include "net/LogicBase.h"

namespace game {

/// Keeps the skins that the player owns and his generals wear, and presents new ones.
class LogicSkin final : public LogicBase {
 public:
  LogicSkin();

  Event<> onRefreshSkinsFinish;  // the complete list has arrived
  void RefreshSkins();

  void BuySkin(int skin);
  /// Puts a skin on its general, or takes it off if he wears it.
  void UseSkin(int skin);

 private:
  void TakeSkins(const Resupshape_Pb& news);
  void PresentNext();

  std::deque<int> gained;  // skins that wait for the dialog
};

}  // namespace game
