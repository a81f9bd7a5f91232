#include "client/play/BattleSteps.h"

#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/control/AutoChoice.h"
#include "battle/control/TeamController.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/screens/Player.h"
#include "battle/screens/hud/BallRowView.h"
#include "engine/play/Play.h"
#include "engine/play/TestInput.h"
#include "features/campaign/model/StageInfo.h"

namespace game {
namespace {

/// Stands in for the screen from which a stage is started.
struct StageStarter final : Owner {
  BattleRun fight{this};
};

void StartStage(PlayLine& line) {
  const int id = ToInt(line.Word());
  const StageInfo* stage = Find<StageInfo>(id);
  if (!stage) throw PlayFailure("there is no such stage");
  PlayerData battle(PlayerType::PveNormal, stage->sceneId);
  battle.pveStageInfo = stage;
  Service<StageStarter>().fight.Start(battle,
                                      {.over = [id](bool won) { BattleRun::ShowResult(won, id); }});
}

/// Our side while its balls can be tapped, else null.
TeamController* SideInFight() {
  const Ref<Player> battle = LogicPlayer::player();
  const Ref<Battlefield3D> fight = battle ? battle->battlefield->bf3D : nullptr;
  if (!fight || fight->state() != BattleState::Fighting) return nullptr;
  const Ref<Object> bottom = battle->GetObject().FirstBelow<BallRowView>()->GetObject().Parent();
  return bottom->Position().y == 0 ? fight->attackController.Get() : nullptr;
}

bool IsWanted(const SkillBallModel& ball, const std::string& kind) {
  if (ball.borning() || !ball.HasLivingOwner()) return false;
  if (kind == "chain") return ball.connectedPrev() && ball.connectedNext();
  return kind == "great" ? ball.IsGreatSkill() : ball.type == SkillBallModel::Type::Convert;
}

/// Waits for each ball to lie still, so that the tap meets the one that was meant.
void CastBall(Play& play, const std::string& kind) {
  constexpr double kPatience = 120, kGlideSeconds = 0.7;
  TestInput hand([&play] { play.Frame(); });
  const auto tap = [&](int slot) { hand.Click("Balls/" + std::to_string(slot)); };
  for (const double end = Time().GameTime() + kPatience; Time().GameTime() < end;) {
    play.Pass(kGlideSeconds);
    const TeamController* ours = SideInFight();
    if (!ours) continue;
    const auto& row = ours->skillBalls();
    const auto wanted =
        std::ranges::find_if(row, [&](auto& ball) { return IsWanted(*ball, kind); });
    if (wanted != row.end()) return tap((*wanted)->index());
    if (row.size() + 1 < BallRow::kLength) continue;
    UsePool(ChooseBalls(row), [&](int slot) { return tap(slot), 0; });
  }
  throw PlayFailure("no such ball has come");
}

}  // namespace

void AddBattleSteps(Play& play) {
  play.AddStep("stage", StartStage);
  play.AddStep("cast", [&play](PlayLine& line) { CastBall(play, line.Word()); });
}

}  // namespace game
