/*
 * Holds the state of one ball from its birth to its leaving the row. `StartFly` times the flight
 * from the ball's slot, so the slot must be set first, and `EndBorn` lands it. The setters raise
 * their events only on a real change, so the row can be numbered and linked anew as often as
 * needed without false news.
 */
#include "battle/control/SkillBallModel.h"

#include "battle/model/BallRow.h"
#include "battle/unit/Person.h"

namespace game {

void SkillBallModel::SetIndex(int value) {
  if (std::exchange(slot, value) != value) indexChange.Raise();
}

void SkillBallModel::SetConnectedPrev(const SkillBallModel* ball) {
  if (std::exchange(prev, ball) != ball) connectedPrevChange.Raise();
}

void SkillBallModel::SetConnectedNext(const SkillBallModel* ball) {
  if (std::exchange(next, ball) != ball) connectedNextChange.Raise();
}

bool SkillBallModel::IsGreatSkill() const { return skillDetailInfo->isActive1(); }
bool SkillBallModel::HasLivingOwner() const { return Living(owner); }
bool SkillBallModel::canUse() const { return !owner->personModel.forbidSkill(); }

// A ball in flight links with nothing, and neither does one that converts. The rest need the same
// owner and the same skill row, compared by address.
bool SkillBallModel::Connect(const SkillBallModel& other) const {
  if (flying || other.flying || type == Type::Convert || other.type == Type::Convert) return false;
  return owner == other.owner && skillDetailInfo == other.skillDetailInfo &&
         skillDetailInfo->isActive2();
}

void SkillBallModel::Convert(const SkillBallModel& source) {
  if (IsGreatSkill()) return;
  type = Type::Normal;
  owner = source.owner;
  skillDetailInfo = source.skillDetailInfo;
  onConvert.Raise();
}

void SkillBallModel::StartFly() {
  const float seconds = BallRow::FlightSeconds(slot);
  if (seconds <= 0) return EndBorn();
  flyTimer.interval = seconds;
  On(flyTimer.onTimer, [this] { EndBorn(); });
  if (!paused) flyTimer.Play();
}

void SkillBallModel::EndBorn() {
  const auto keep = shared_from_this();  // auto battle may use it as it lands
  flyTimer.Stop();
  // The exchange lets a second call pass without raising the event again.
  if (std::exchange(flying, false)) bornningChange.Raise();
}

void SkillBallModel::Pause() {
  paused = true;
  flyTimer.Stop();
}

void SkillBallModel::Unpause() {
  // A ball that has landed keeps its timer stopped.
  if (std::exchange(paused, false) && flying) flyTimer.Play();
}

void SkillBallModel::Destroy() {
  flyTimer.Stop();
  for (Event<>* news :
       {&indexChange, &connectedPrevChange, &connectedNextChange, &onConvert, &bornningChange}) {
    news->Clear();
  }
}

}  // namespace game
