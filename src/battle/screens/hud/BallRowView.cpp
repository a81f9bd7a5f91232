/*
 * Mirrors our team's row of skill balls. The controller's events drive it: a born ball is appended
 * to `skillBallList`, and used slots are removed from it, so that an index in the list stays equal
 * to the slot in the model. Each change of the list also decides anew whether the preview of the
 * next ball shows. `Init` must come before `BornComboSkillBall`, which reads the controller that
 * it stores.
 */
#include "battle/screens/hud/BallRowView.h"

#include "app/assets/ResourceMgr.h"
#include "battle/control/SkillLauncher.h"
#include "battle/model/BallRow.h"

namespace game {
namespace {

constexpr float kUseSeconds = 0.5f, kConvertSeconds = 5;

}  // namespace

void BallRowView::Init(TeamController& ours, Event<Object&>& greatSkillLanded) {
  constexpr float kBesideGoddess = 568, kCentred = 482;
  controller = ours;
  GetObject().SetPosition({ours.goddess ? kBesideGoddess : kCentred, GetObject().Position().y, 0});
  nextSkillBall->Init(*ours.skillLauncher);
  On(ours.bornSkillBall, [this, &greatSkillLanded](const TeamController::Ball& model) {
    OnBornSkillBall(model, greatSkillLanded);
  });
  On(ours.useSkillBall, [this](const std::vector<int>& slots) { OnUseSkillBall(slots); });
  On(ours.prioritySkillBall, [this](int seconds) {
    for (const Ref<SkillBall>& ball : skillBallList) ball->UpdatePTime(seconds);
  });
  UpdateNextSkillVisible();
}

void BallRowView::BornComboSkillBall() {
  comboSkillBallList.Show(int(controller->comboSkillList.size()),
                          [this](ComboSkillBall& ball, int i) {
                            ball.GetObject().SetName(Format("Combo{0}", i));
                            ball.GetObject().SetPosition({BallRow::GetPosX(i), 0, 0});
                            ball.Init(*controller, *details);
                          });
}

void BallRowView::OnBornSkillBall(const TeamController::Ball& model,
                                  Event<Object&>& greatSkillLanded) {
  Object& object = *ResourceMgr::CreateGameObject("Game/Player/UIFighting/SkillBall", balls,
                                                  {BallRow::GetBornPosX(), 0, 0});
  SkillBall& ball = object.Attach<SkillBall>(*controller, model);
  // The priority event reaches only balls already in the list, so a new one is given the present
  // value by hand.
  ball.UpdatePTime(controller->nowPriority());
  skillBallList.push_back(ball);
  // The listener belongs to the ball, not to the row, as it refers to the ball's own object.
  if (model->IsGreatSkill())
    ball.On(model->bornningChange, [&] { greatSkillLanded.Raise(object); });
  UpdateNextSkillVisible();
}

void BallRowView::OnUseSkillBall(const std::vector<int>& slots) {
  // The first slot speaks for the whole use, so `slots` must not be empty. It is looked up before
  // the loop below erases that ball.
  if (skillBallList[size_t(slots.front())]->skillBallModel->type == SkillBallModel::Type::Convert) {
    skillBallConvert->SetActive(true);
    hideConvert = After(kConvertSeconds, [this] { skillBallConvert->SetActive(false); });
  }
  // Goes from the last slot to the first, which needs ascending slots. With 2, 3, 4, erasing 2
  // first would move the ball of slot 3 to 2, and the next step would hit the wrong one.
  for (auto slot = slots.rbegin(); slot != slots.rend(); ++slot) {
    Object& ball = skillBallList[size_t(*slot)]->GetObject();
    ShowUse(ball.Position());
    ball.Destroy();
    skillBallList.erase(skillBallList.begin() + *slot);
  }
  UpdateNextSkillVisible();
}

void BallRowView::ShowUse(Vector3 place) {
  auto free =
      std::ranges::find_if(skillBallUsePool, [](auto& effect) { return !effect->IsActive(); });
  // When every effect is busy the pool grows by one. `insert` may move the storage, so its
  // returned iterator replaces the old one.
  if (free == skillBallUsePool.end()) {
    free = skillBallUsePool.insert(
        free, ResourceMgr::CreateGameObject("Game/Player/UIFighting/SkillBallUse", GetObject()));
  }
  const Ref<Object> effect = *free;
  effect->SetPosition({place.x, place.y, -1});
  effect->SetActive(true);
  // The effect is captured by value, so the call hides this very one even if the pool has grown
  // meanwhile. Hiding it makes it free again.
  After(kUseSeconds, [effect] { effect->SetActive(false); });
}

void BallRowView::UpdateNextSkillVisible() {
  // A full row has no place for a next ball, and without a cooldown there is nothing to preview.
  nextSkillBall->GetObject().SetActive(controller->skillLauncher->cd() != 0 &&
                                       skillBallList.size() < BallRow::kLength);
}

}  // namespace game
