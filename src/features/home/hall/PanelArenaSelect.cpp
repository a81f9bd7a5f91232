/*
 * Shows the conditions of both choices and enters the chosen one if it is unlocked. The arena
 * opens directly, the ladder only after a reply from the server.
 */
#include "features/home/hall/PanelArenaSelect.h"

#include "net/messages/Common.pb.h"
#include "player/model/Unlock.h"

namespace game {
namespace {

constexpr TextId kLadderIsClosed{14179};

}  // namespace

void PanelArenaSelect::OnInitDone() {
  // The order must match Btn1 and Btn2, because the index also picks the locks and labels.
  constexpr UnlockId kChoices[] = {UnlockId::Arena, UnlockId::SceneBestKing};
  for (int i = 0; i < locks.Count(); ++i) {
    const bool isLocked = !CheckUnlock(kChoices[i]);
    locks[i]->SetActive(isLocked);
    conditions[i]->SetActive(isLocked);
    levels[i]->SetText(GetUnlockConditionDes(kChoices[i], LevelOnly));
    stages[i]->SetText(GetUnlockConditionDes(kChoices[i], StageOnly));
  }

  OnButton("BtnClose", [this] { Close(); });
  OnButton("Btn1", [this] {
    if (CheckUnlock(UnlockId::Arena, true)) Enter(SceneType::SceneArena);
  });
  OnButton("Btn2", [this] {
    if (CheckUnlock(UnlockId::SceneBestKing, true)) server.Send(Msg::Reqgetmultserverurl);
  });
  // The unlock was checked before the request; any is_ok other than 1 leaves the panel open with a
  // warning.
  server.On(Msg::Resgetmultserverurl, [this](const Rescommon_Pb& reply) {
    reply.is_ok() == 1 ? Enter(SceneType::SceneBestKing) : Warn(kLadderIsClosed);
  });
}

void PanelArenaSelect::Enter(SceneType scene) {
  SwitchTo(scene);
  Close();
}

}  // namespace game
