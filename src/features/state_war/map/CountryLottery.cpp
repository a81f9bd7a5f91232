/*
 * Runs the draw of a country: Open shows the banners, Reveal sends a light over them, and Finish
 * enlarges the drawn one and waits for a tap. The shared button changes its task at each stage,
 * from drawing to nothing to accepting.
 */
#include "features/state_war/map/CountryLottery.h"

#include "app/text/ButtonTexts.h"

namespace game {

void CountryLottery::Open(std::function<void()> draw) {
  all->SetActive(true);
  screen.OnTap(close, [] { SwitchTo(SceneType::SceneHome); });
  screen.OnTap(btnRandom, std::move(draw));
}

void CountryLottery::Reveal(int country, std::function<void()> accepted) {
  constexpr double kHop = 0.2;  // seconds
  constexpr int kRounds = 2;
  country = std::clamp(country, 1, kCountries);
  isRevealing = true;
  Open([] {});
  light->SetActive(true);
  hopping = screen.Every(0, kHop, [=, this, hop = 0]() mutable {
    // For country 2 the last hop is 2 * 3 + 2 = 8. Hop 7 already lights index 1, so the light
    // rests there for a beat before Finish.
    const bool isLast = hop == kRounds * kCountries + country;
    light->PutUnder(*banners[isLast ? country - 1 : hop++ % kCountries]);
    if (isLast) Finish(country, accepted);
  });
}

void CountryLottery::Finish(int country, std::function<void()> accepted) {
  constexpr float kSeconds = 0.5f;
  hopping.Cancel();
  for (int i = 0; i < kCountries; ++i) banners[i]->SetActive(i == country - 1);
  Object& drawn = *banners[country - 1];
  Tween::Grow(drawn, drawn.Scale() * 1.5f, {.seconds = kSeconds});
  Tween::Move(drawn, {}, {.seconds = kSeconds});
  close->SetActive(false);
  buttonWords->SetText(Text(kOkText));
  screen.OnTap(btnRandom, [this, accepted = std::move(accepted)] {
    // Until this is cleared, the scene drops further replies with the player's data.
    isRevealing = false;
    Hide();
    accepted();
  });
}

}  // namespace game
