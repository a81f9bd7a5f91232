/*
 * Shows the head, level, life and energy of one unit. `SetPerson` swaps the listeners and fills in
 * everything once, after which the events keep the bars current. Null only unbinds and leaves the
 * last picture standing.
 */
#include "battle/screens/hud/GStatus.h"

#include "battle/screens/hud/UnitHead.h"

namespace game {

void GStatus::SetPerson(Person* unit) {
  if (std::exchange(person, unit) == unit) return;
  onPerson.Clear();
  if (!unit) return;
  PersonModel& model = unit->personModel;
  onPerson.On(model.PersonModelEvent.Hp, [this] { UpdateHp(); });
  onPerson.On(model.PersonModelEvent.HpMax, [this] { UpdateHp(); });
  onPerson.On(model.PersonModelEvent.Mp, [this] { UpdateMp(); });
  FollowHead(onPerson, *icon, *unit);
  UpdateHp();
  UpdateMp();
  labelLv->SetText(Format("Lv {0}", model.lv));
  iconBG->SetSpriteName(Format("g_q_{0}", model.quality()));
  leader->SetActive(model.isLeader);
}

void GStatus::UpdateHp() {
  constexpr float kLow = 0.3f;
  const float life = person->personModel.hpPrt();
  hpBar->SetFillAmount(life);
  // Warns from just above 0 up to and including 0.3, so a dead unit gives no warning.
  warning->SetActive(life > 0 && life <= kLow);
}

void GStatus::UpdateMp() {
  const PersonModel& model = person->personModel;
  // The casts keep the fraction, so 50 of 200 gives 0.25; a unit without a maximum shows an empty
  // bar.
  mpBar->SetFillAmount(model.mpMax > 0 ? float(model.mp()) / float(model.mpMax) : 0);
}

}  // namespace game
