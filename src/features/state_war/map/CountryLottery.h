#pragma once
#include <functional>

#include "ui/Toolkit.h"

namespace game {

/// The draw that gives a newcomer to the state war his country.
class CountryLottery {
 public:
  explicit CountryLottery(SpriteBase* screen) : screen(*screen) {}

  /// Shows the three banners. `draw` has the server draw one.
  void Open(std::function<void()> draw);
  /// Runs the light over the banners and stops it on one. `accepted` runs when he has seen that.
  void Reveal(int country, std::function<void()> accepted);
  void Hide() { all->SetActive(false); }
  bool IsRevealing() const { return isRevealing; }

 private:
  static constexpr int kCountries = 3;

  void Finish(int country, std::function<void()> accepted);

  SpriteBase& screen;
  bool isRevealing = false;
  Call hopping;
  Part<Object> all{&screen, "Random"};
  Part<Object> close{&screen, "Random/Close"};
  Part<Object> btnRandom{&screen, "Random/btnRandom"};
  Part<Label> buttonWords{&screen, "Random/btnRandom/Label"};
  Part<Object> light{&screen, "Random/Choose"};
  Parts<Object> banners{&screen, "Random/country/{0}", 1, kCountries};
};

}  // namespace game
