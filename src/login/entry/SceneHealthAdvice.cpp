#include "login/entry/SceneHealthAdvice.h"

#include "engine/motion/Tween.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"

namespace game {

void SceneHealthAdvice::OnShowDone() {
  const Ref<Tween> fade = Tween::Find(*label, TweenKind::Alpha);
  fade ? fade->SetFinished(TweenFinish) : TweenFinish();
}

void SceneHealthAdvice::TweenFinish() {
  SwitchTo(SceneType::ScenePortal);
  Open(PanelName::PanelUpdate);
}

}  // namespace game
