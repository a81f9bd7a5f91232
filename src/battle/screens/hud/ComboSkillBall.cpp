/*
 * Runs the button of a combo skill and the box that describes it. The trigger's events switch the
 * button's looks through `SetEnable`, while `FixedStep` lets the ring climb. A tap fires a full
 * skill and otherwise opens the shared box.
 */
#include "battle/screens/hud/ComboSkillBall.h"

#include "app/assets/ResourceMgr.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "cards/model/skills/SkillInfo.h"

namespace game {
namespace {

constexpr float kDetailSeconds = 2;

}  // namespace

void ComboSkillDetails::Show(const SkillInfo& skill, float buttonX) {
  constexpr int kMargin = 18, kNameHeight = 34;
  GetObject().SetActive(true);
  // Keeps half the box and a margin left of x = 0: for a width of 300 the limit is -168, so a
  // button at -100 gets the box at -168 and one at -400 keeps it above itself.
  const float x = std::min(buttonX, -float(bg->Width()) / 2 - kMargin);
  GetObject().SetPosition({x, GetObject().Position().y, 0});
  name->SetText(skill.name);
  txt->SetText(skill.desc);
  // The height is read after the text is set, as the box is built up from it: for a text 50 high,
  // the text goes to 68, the name to 102, and the box is 120 high.
  const int top = kMargin + txt->Height();
  txt->GetObject().SetPosition({txt->GetObject().Position().x, top, 0});
  name->GetObject().SetPosition({name->GetObject().Position().x, top + kNameHeight, 0});
  bg->SetHeight(top + kNameHeight + kMargin);
  hide = After(kDetailSeconds, [this] { GetObject().SetActive(false); });
}

void ComboSkillBall::Init(TeamController& controller, ComboSkillDetails& details) {
  SkillTriggerCombo& combo = *controller.comboSkillList[size_t(index)];
  skillTriggerCombo = combo;
  ResourceMgr::SetUISprite(icon, ResourceType::IconSkill, combo.skillDetailInfo->skillInfo()->pic);
  On(combo.comboPrtChange, [this] { SetEnable(); });
  On(combo.comboLightChange, [this] { SetEnable(); });
  On(PointerEvents::Of(GetObject()).click,
     [this, &controller, &details] { OnClickSkillButton(controller, details); });
  SetEnable();
}

/// The ring drops at once, and rises in `FixedStep`.
void ComboSkillBall::SetEnable() {
  // Fullness comes from the trigger, not from the ring, so the full look can appear while the ring
  // is still climbing.
  const bool isLit = skillTriggerCombo->skillLight(),
             isFull = isLit && skillTriggerCombo->prtFull();
  fg->SetFillAmount(isLit ? std::min(fg->FillAmount(), skillTriggerCombo->comboSkillPrt()) : 0);
  parGameObject->SetActive(isFull);
  bg1->SetActive(!isFull);
  hideBG->SetActive(!isLit);
}

void ComboSkillBall::FixedStep() {
  constexpr float kShareAStep = 0.02f, kNearEnough = 0.002f;
  if (!skillTriggerCombo || !skillTriggerCombo->skillLight()) return;
  const float ratio = skillTriggerCombo->comboSkillPrt(), way = ratio - fg->FillAmount();
  // Each step covers a fiftieth of the rest, as from 0.5 towards 1: 0.51, then 0.5198. That alone
  // would never arrive, so the last bit is jumped.
  if (way > 0) fg->SetFillAmount(way < kNearEnough ? ratio : fg->FillAmount() + way * kShareAStep);
}

void ComboSkillBall::OnClickSkillButton(TeamController& controller, ComboSkillDetails& details) {
  if (!skillTriggerCombo->skillLight()) return;
  if (skillTriggerCombo->prtFull()) {
    controller.UseComboSkill(index);
    return;
  }
  const double now = Time().RealTime();
  // Real time keeps this wait the same at any game speed. Each button has its own `preTime`, so
  // tapping another one shows its text at once.
  if (preTime && now - *preTime < kDetailSeconds) return;
  preTime = now;
  details.Show(*skillTriggerCombo->skillDetailInfo->skillInfo(), GetObject().Position().x);
}

}  // namespace game
