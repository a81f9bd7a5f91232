/*
 * Shows a unit's life as stacked bars and lets a paler trail sink after each loss. `SetPerson`
 * binds the unit's events to `UpdateHp`, which works out the current bar and restyles the sprites
 * only when its number changes. `Frame` then draws the trail down to the bar.
 */
#include "battle/screens/hud/BossStatus.h"

#include "battle/screens/hud/UnitHead.h"
#include "engine/draw/Palette.h"

namespace game {

BossStatus::Tier BossStatus::TierOf(int hp, double hpOfOne) {
  if (hp <= 0 || hpOfOne <= 0) return {};
  // With 100 per bar, 250 gives bar 3, half full. The small subtraction keeps 200 at a full bar 2
  // should rounding push the quotient just above 2, and the lower bound keeps a tiny rest in bar
  // 1.
  const double tier = std::max(std::ceil(hp / hpOfOne - 1e-9), 1.0);
  return {ToInt32(tier), float(hp / hpOfOne - (tier - 1))};
}

Color BossStatus::TierColor(int tier) {
  constexpr const char* kAboveLast[] = {"amber", "shu", "blue", "purple"};
  // Above the first bar the four colours repeat: bar 2 is amber, 5 purple, 6 amber again.
  const char* name = tier <= 1 ? "cinnabar" : kAboveLast[size_t(tier - 2) % std::size(kAboveLast)];
  return Service<Palette>().Find(name).value();
}

void BossStatus::SetPerson(Person* unit) {
  if (std::exchange(person, unit) == unit) return;
  onPerson.Clear();
  if (!unit) return;
  PersonModel& model = unit->personModel;
  bossLevelHp = double(model.hpMax()) / std::max(model.bossLevel(), 1);
  // No bar has the number -1, so the coming `UpdateHp` is sure to restyle the bars for the new
  // unit.
  crtTier = -1;
  GetObject().SetActive(true);
  onPerson.On(unit->PersonEvent.Destroy, [this] { GetObject().SetActive(false); });
  onPerson.On(model.PersonModelEvent.Hp, [this] { UpdateHp(); });
  onPerson.On(model.PersonModelEvent.HpMax, [this] { UpdateHp(); });
  FollowHead(onPerson, *icon, *unit);
  UpdateHp();
  labelLv->SetText(Format("Lv {0}", model.lv));
  labelName->SetText(model.generalInfo->name);
  iconBG->SetSpriteName(Format("g_q_{0}", model.quality()));
}

void BossStatus::UpdateHp() {
  const PersonModel& model = person->personModel;
  const Tier tier = model.isBoss() ? TierOf(model.hp(), bossLevelHp) : Tier{1, model.hpPrt()};
  if (std::exchange(crtTier, tier.number) != tier.number) ShowTier(tier.number);
  hpBar->SetFillAmount(tier.fill);
  // After a heal the trail is lifted along, so it never lies below the bar.
  hpBarBg->SetFillAmount(std::max(hpBarBg->FillAmount(), hpBar->FillAmount()));
}

void BossStatus::ShowTier(int tier) {
  constexpr int kMostTold = 30;
  constexpr float kTrailAlpha = 0.6f;
  hpLabel->GetObject().SetActive(tier > 1);
  hpLabel->SetText("×" + (tier > kMostTold ? "??" : std::to_string(tier)));
  hpBarNext->GetObject().SetActive(tier > 1);
  hpBarNext->SetColor(TierColor(tier - 1));
  hpBar->SetColor(TierColor(tier));
  hpBarBg->SetColor(TierColor(tier).WithAlpha(kTrailAlpha));
  // On a new bar the trail starts full and sinks from there.
  hpBarBg->SetFillAmount(1);
}

void BossStatus::Frame() {
  constexpr float kDropAFrame = 0.015f;
  hpBarBg->SetFillAmount(std::max(hpBarBg->FillAmount() - kDropAFrame, hpBar->FillAmount()));
}

}  // namespace game
