#include "player/PanelUnlockTips.h"

#include "app/Toolkit.h"
#include "player/model/Unlock.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

constexpr TextId<1> kFeatureOpened{1289};

}  // namespace

void PanelUnlockTips::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnGo", [this] {
    GetLogic<LogicController>().ExecuteController(feature->go);
    CloseImmediate();
  });
}

void PanelUnlockTips::OnSetArgs(const Args& args) {
  feature = args.Value<const UnlockInfo*>(0);
  if (!feature) return btnGo->SetActive(false);
  const bool isOpen = CheckUnlock(feature);
  const bool leadsOn = isOpen && !feature->go.empty();
  picture->SetPath(Format("ImgUnlock/{0}", feature->pic));
  lock->SetSpriteName(isOpen ? "label_lock_2" : "label_lock_1");
  words->SetText(isOpen ? Text(kFeatureOpened, feature->name)
                        : Text(kOpensWhen) + GetUnlockConditionDes(*feature, LevelAndStage));
  btnGo->SetActive(leadsOn);
  Vector3 place = btnClose->Position();
  place.x = leadsOn ? -btnGo->Position().x : 0;
  btnClose->SetPosition(place);
}

/// What has opened may have moved the home screen's buttons, which shows this one anew.
void PanelUnlockTips::OnDestroyFront() {
  GuideButtons::All().UnregisteBtn(BtnId::PanelHead_Achievement);
}

}  // namespace game
