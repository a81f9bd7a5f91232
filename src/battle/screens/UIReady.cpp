/*
 * Requests the start of a battle and holds the fight back until two things are done: the call to
 * arms and the preparation of the first wave. They may finish in either order; both report to
 * TryReadyDone, and the later one starts the fight. A refused request or a failed preparation goes
 * back through ReadyFaild.
 */
#include "battle/screens/UIReady.h"

#include "app/log/Debugger.h"
#include "battle/field/Battlefield.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/model/kinds/BattleRequests.h"
#include "battle/screens/Player.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

constexpr TextId kNobodyToFight{90001};
constexpr float kCallSeconds = 1;

}  // namespace

UIReady::UIReady(Player& player) : player(player) {
  SetMainSkinPath("Game/Player/UIReady/UIReady");
}

void UIReady::ReqFight() {
  const BattleKind& kind = player.playerData.kind();
  if (!kind.start) {
    Debugger::LogError(Format("战场不支持该类型的战斗，type={0}", kind.name));
    return player.ReadyFaild();
  }
  StartRequest request{*this, player.playerData, [this](const StartReplies* replies) {
                         replies ? StartFight(*replies) : player.ReadyFaild();
                       }};
  kind.start(request);
}

void UIReady::StartFight(const StartReplies& replies) {
  // A second reply would subscribe the handlers twice and prepare the field again.
  if (std::exchange(answered, true)) return;
  // TryReadyDone reads this state as its flag, so it is set before Prepare can report completion.
  fightAnimation->SetActive(true);
  After(kCallSeconds, [this] {
    fightAnimation->SetActive(false);
    TryReadyDone();
  });
  Battlefield& field = *player.battlefield;
  On(field.OnPrepareComplete, [this] {
    prepareCompelted = true;
    TryReadyDone();
  });
  On(field.OnPrepareFailed, [this] {
    Warn(kNobodyToFight);
    player.ReadyFaild();
  });
  field.replies = replies;
  // Comes last because the replies and both handlers must be in place if the field reports during
  // this call.
  field.Prepare(0);
}

void UIReady::TryReadyDone() {
  if (prepareCompelted && !fightAnimation->IsActive()) player.StartFight();
}

}  // namespace game
