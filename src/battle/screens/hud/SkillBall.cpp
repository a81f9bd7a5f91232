/*
 * Draws the skill balls and the preview of the next one. A SkillBall follows its model: events of
 * the model rename it, restyle it or show its links, while Frame moves it towards the slot that
 * its index gives. A tap goes through the controller, which decides whether the ball is used.
 * NextSkillBall listens to the launcher instead, for the next owner and the countdown.
 */
#include "battle/screens/hud/SkillBall.h"

#include "app/sound/SoundMgr.h"
#include "battle/control/SkillLauncher.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/PlayerDef.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/screens/hud/UnitHead.h"

namespace game {
namespace {

/// A summoned unit has the colour of the general who called it.
int ColourOf(const Person& unit) {
  // Follows the creators up to a unit that was not summoned, whose index then picks the colour.
  // The remainder keeps the result below PERSON_NUM for indexes of 0 and up.
  return unit.isCall() ? ColourOf(*unit.creator) : unit.index % PlayerDef::PERSON_NUM;
}

}  // namespace

void SkillBall::Created() {
  SkillBallModel& model = *skillBallModel;
  const auto rename = [this] { GetObject().SetName(std::to_string(skillBallModel->index())); };
  On(model.indexChange, rename);
  On(model.onConvert, [this] { UpdateView(); });
  On(model.connectedPrevChange, [this] { UpdateConnected(); });
  On(model.connectedNextChange, [this] { UpdateConnected(); });
  On(model.bornningChange, [this] { OnLanded(); });
  On(PointerEvents::Of(GetObject()).click, [this] { OnClickSkillButton(); });
  rename();
  UpdateView();
}

// Balls glide only to the right. The step is capped at the target, so the ball lands on it exactly
// and the comparison above the step ends the movement; a ball that is already beyond its target is
// put there at once.
void SkillBall::Frame() {
  Vector3 at = GetObject().Position();
  const float target = BallRow::GetPosX(skillBallModel->index());
  if (at.x == target) return;
  at.x = std::min(at.x + BallRow::ballSpeed * float(Time().FrameTime()), target);
  GetObject().SetPosition(at);
}

void SkillBall::UpdateView() {
  struct Face {
    const char* sprite;
    int size;
    float turn, seconds;  // of one round
  };
  // The last two values are the turn in degrees and the seconds it takes: a great ball goes round
  // once in 4 seconds, a convert ball the other way in 2, and a plain one not at all.
  constexpr Face plain{"label_61_{0}", 92, 0, 1}, great{"label_62_{0}", 107, -360, 4},
      convert{"label_88_{0}", 107, 360, 2};
  const SkillBallModel& model = *skillBallModel;
  const Face& face = model.type == SkillBallModel::Type::Convert ? convert
                     : model.IsGreatSkill()                      ? great
                                                                 : plain;
  const int colour = ColourOf(*model.owner);
  iconBg->SetSpriteName(Format(face.sprite, colour));
  iconBg->SetSize(face.size, face.size);
  connectedPrev->SetSpriteName(Format("label_63_{0}", colour));
  const auto repeat = face.turn != 0 ? TweenRepeat::Loop : TweenRepeat::Once;
  Tween::Turn(iconBg->GetObject(), {0, 0, face.turn},
              {.from = Vector3(0), .seconds = face.turn != 0 ? face.seconds : 0, .repeat = repeat});
  // UpdateView runs again on a conversion, so the old listeners go first. Otherwise they would
  // pile up, and a former owner's death could still redraw the icon.
  onOwner.Clear();
  FollowHead(onOwner, *icon, *model.owner);
}

void SkillBall::UpdateConnected() {
  effectConnnectting->SetActive(skillBallModel->connected());
  Object& link = connectedPrev->GetObject();
  // The link's own visibility serves as the memory of the last state, so it must be read before
  // SetActive changes it. Sound and notice thus come once per new link, not on each update.
  const bool isNew = skillBallModel->connectedPrev() && !link.IsActive();
  link.SetActive(skillBallModel->connectedPrev());
  if (!isNew) return;
  controller->fight().PlaySound("UI/SkillBallLink");
  TellGuideInFight("SkillBallConnect");
}

void SkillBall::UpdatePTime(int seconds) {
  timeLabel->SetText(seconds);
  timeLabel->GetObject().SetActive(seconds > 0);
}

void SkillBall::OnLanded() const {
  if (skillBallModel->type == SkillBallModel::Type::Convert) {
    TellGuideInFight("SkillBallCreate_Convert");
  } else if (skillBallModel->IsGreatSkill()) {
    TellGuideInFight("SkillBallCreate_Active1");
  }
}

void SkillBall::TellGuideInFight(const char* notice) const {
  const Battlefield3D& fight = controller->fight();
  if (fight.playerData.type == PlayerType::PveNormal && fight.state() == BattleState::Fighting) {
    TellGuide(notice);
  }
}

void SkillBall::OnClickSkillButton() {
  if (controller->auto_()) return;
  const SkillBallModel& model = *skillBallModel;
  const int taken = controller->UseSkillBall(model.index(), false);
  // Zero means that nothing was used, so no sound follows. For an ordinary ball the number also
  // picks the sound: 2 plays UI/Click_ActiveSkill2_2.
  if (taken == 0) return;
  Service<SoundMgr>().PlaySound(model.type == SkillBallModel::Type::Convert ? "UI/Click_ChangeSkill"
                                : model.IsGreatSkill()
                                    ? "UI/Click_ActiveSkill1"
                                    : Format("UI/Click_ActiveSkill2_{0}", taken));
}

// --- The preview

void NextSkillBall::Init(SkillLauncher& launcher) {
  On(launcher.onCDChange, [this](float counted, float full) { OnLaunchCDChange(counted, full); });
  On(launcher.onNextChange, [this](Person& owner) {
    iconBg->SetSpriteName(Format("label_61_{0}", ColourOf(owner)));
    onOwner.Clear();
    FollowHead(onOwner, *icon, owner);
  });
}

// With 1.2 of 3 seconds counted, 1.8 are left: the fill is 0.6 and the label says 2, as seconds
// are rounded up.
void NextSkillBall::OnLaunchCDChange(float counted, float full) {
  const float left = std::max(full - counted, 0.f);
  pct->SetFillAmount(full > 0 ? left / full : 0);
  const int seconds = ToInt32(std::ceil(left));
  // The fill changes on each call, the text only with the whole second. The initial -1 matches no
  // countdown, so the first call writes the label.
  if (std::exchange(shownSeconds, seconds) == seconds) return;
  label->SetText(full > 0 ? std::to_string(seconds) : "");
}

}  // namespace game
