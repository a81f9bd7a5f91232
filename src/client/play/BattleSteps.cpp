#include "client/play/BattleSteps.h"

#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/control/AutoChoice.h"
#include "battle/control/Goddess.h"
#include "battle/control/TeamController.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "battle/field/Battlefield.h"
#include "battle/field/Battlefield3D.h"
#include "battle/model/BallRow.h"
#include "battle/model/BattleConstants.h"
#include "battle/model/units/PersonAttri.h"
#include "battle/screens/Player.h"
#include "battle/screens/hud/BallRowView.h"
#include "cards/model/CardInfo.h"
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

Ref<Battlefield3D> RunningFight() {
  const Ref<Player> battle = LogicPlayer::player();
  return battle ? battle->battlefield->bf3D : nullptr;
}

/// Multiplies the life of those who stand on one side now.
void ScaleLife(PlayLine& line) {
  const std::string side = line.Word();
  if (side != "ours" && side != "foes") throw PlayFailure("the sides are ours and foes");
  const Team team = side == "ours" ? Team::Attack : Team::Defend;
  const double factor = line.Number();
  const Ref<Battlefield3D> fight = RunningFight();
  if (!fight) throw PlayFailure("no fight is on");
  for (Person* unit : fight->GetPersonsByTeam(team, true, false)) {
    PersonModel& model = unit->personModel;
    const int life = std::max(ToInt32(model.hp() * factor), 1);
    if (factor > 1) PersonAttri::Write(model, PersonAttriKeyWrite::HpMaxPct, float(factor - 1));
    if (factor == 0) model.SetPart(PersonAttriKeyWrite::HpMaxBsc, 1);  // beyond any healer
    model.SetHp(life);
  }
}

/// Checks what one of our generals has brought into the fight.
void SeeUnit(PlayLine& line) {
  const int general = ToInt(line.Word());
  const std::string expected = line.Rest();
  const Ref<Battlefield3D> fight = RunningFight();
  if (!fight) throw PlayFailure("no fight is on");
  for (const Person* unit : fight->GetPersonsByTeam(Team::Attack, true, false)) {
    const PersonModel& model = unit->personModel;
    if (!model.cardInfo || model.cardInfo->g_id != general) continue;
    std::string told = Format("{0}% of life {1} attack {2} skills",
                              std::lround(100.0 * model.hp() / model.hpMax()), model.hpMax(),
                              model.attackDamage());
    for (const SkillRow& skill : model.skillDetailInfos)
      told += Format(" {0}:{1}", skill->id, skill->skillLv);
    // Whole words, or "attack 249" would pass for 2495.
    if ((" " + told + " ").find(" " + expected + " ") == told.npos)
      throw PlayFailure("he has " + told);
    return;
  }
  throw PlayFailure("he does not fight");
}

/// Plays a fight to its end, in which ours stay whole and every foe falls to the first blow.
void Win(Play& play) {
  constexpr double kPatience = 300;
  const auto isDecided = [] {
    const Ref<Battlefield3D> fight = RunningFight();
    if (!fight) return false;
    if (fight->state() == BattleState::End) return true;
    for (Person* foe : fight->GetPersonsByTeam(Team::Defend, true, false))
      foe->personModel.SetHp(1);
    for (Person* ours : fight->GetPersonsByTeam(Team::Attack, true, false)) {
      constexpr int kPlenty = 1'000'000;
      ours->personModel.SetPart(PersonAttriKeyWrite::HpMaxBsc, kPlenty);
      ours->personModel.SetHp(kPlenty);
    }
    return false;
  };
  if (!play.Until(isDecided, kPatience)) throw PlayFailure("no fight has ended");
}

/// Our side while its balls can be tapped, else null.
TeamController* SideInFight() {
  const Ref<Battlefield3D> fight = RunningFight();
  if (!fight || fight->state() != BattleState::Fighting) return nullptr;
  const Ref<Object> bottom =
      LogicPlayer::player()->GetObject().FirstBelow<BallRowView>()->GetObject().Parent();
  return bottom->Position().y == 0 ? fight->attackController.Get() : nullptr;
}

bool IsOfKind(const SkillBallModel& ball, const std::string& kind) {
  if (ball.borning() || !ball.HasLivingOwner()) return false;
  if (kind == "chain") return ball.connectedPrev() && ball.connectedNext();
  if (kind == "great") return ball.IsGreatSkill();
  return kind == "convert" && ball.type == SkillBallModel::Type::Convert;
}

std::string BallAt(int slot) { return "Balls/" + std::to_string(slot); }

/// The name of what casts this kind, if it is ready.
std::optional<std::string> ReadyButton(const TeamController& side, const std::string& kind) {
  if (kind == "goddess" && side.goddess &&
      side.goddess->mp() >= BattleConstants::Get().goddessExeMp) {
    return "BtnGoddess";
  }
  for (size_t i = 0; kind == "combo" && i < side.comboSkillList.size(); ++i) {
    if (side.comboSkillList[i]->CheckTrigger(nullptr, 1)) return "Combo" + std::to_string(i);
  }
  for (const auto& ball : side.skillBalls()) {
    if (IsOfKind(*ball, kind)) return BallAt(ball->index());
  }
  return {};
}

/// Each ball has to lie still, so that the tap meets the one that was meant.
constexpr double kGlideSeconds = 0.7;

void TapAsAutoWould(TestInput& hand, const TeamController& ours) {
  UsePool(ChooseBalls(ours.skillBalls()), [&](int slot) { return hand.Click(BallAt(slot)), 0; });
}

/// Fights to the end with no other help than taps on the balls.
void Steer(Play& play) {
  constexpr double kPatience = 400;
  TestInput hand([&play] { play.Frame(); });
  const Ref<Battlefield3D> fight = RunningFight();
  if (!fight) throw PlayFailure("no fight is on");
  for (const double end = Time().GameTime() + kPatience; Time().GameTime() < end;) {
    if (!fight || fight->state() == BattleState::End) return;
    const TeamController* ours = SideInFight();
    try {
      if (ours && !ours->skillBalls().empty()) TapAsAutoWould(hand, *ours);
    } catch (const CannotTouch&) {
      // The ball is gliding past another; it is tapped next time.
    }
    play.Pass(kGlideSeconds);
  }
  throw PlayFailure("it does not end");
}

void Cast(Play& play, const std::string& kind) {
  constexpr double kPatience = 120;
  const bool fillsGauge = kind == "goddess" || kind == "combo";
  TestInput hand([&play] { play.Frame(); });
  for (const double end = Time().GameTime() + kPatience; Time().GameTime() < end;) {
    play.Pass(kGlideSeconds);
    const TeamController* ours = SideInFight();
    if (!ours) continue;
    if (const auto button = ReadyButton(*ours, kind)) return hand.Click(*button);
    if (fillsGauge || ours->skillBalls().size() + 1 >= BallRow::kLength)
      TapAsAutoWould(hand, *ours);
  }
  throw PlayFailure("it has not come");
}

}  // namespace

void AddBattleSteps(Play& play) {
  play.AddStep("stage", StartStage);
  play.AddStep("life", ScaleLife);
  play.AddStep("unit", SeeUnit);
  play.AddStep("win", [&play](PlayLine&) { Win(play); });
  play.AddStep("steer", [&play](PlayLine&) { Steer(play); });
  play.AddStep("cast", [&play](PlayLine& line) { Cast(play, line.Word()); });
}

}  // namespace game
