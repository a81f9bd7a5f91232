// Casts that pass from one unit to the next.
#include "app/tools/RandomTool.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Lays a buff on a unit, and at intervals moves it to a random ally of its carrier. The last move
/// only shows it for a moment: the cast ends there and takes it away.
class SkillExecuter_43 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    Repeat(
        passTimes + 1, passInterval, [this](int) { PassOn(); }, [this] { Destroy(); });
    CreateBuff(*targets.front());
  }

  void PassOn() {
    Person* heir = Present(carrier) ? carrier->GetRandomTeamate() : nullptr;
    heir ? CreateBuff(*heir) : Destroy();
  }

  void CreateBuff(Person& unit) {
    placed.Release();
    if (!executing()) return;
    carrier = &unit;
    BuffExecuter* buff = unit.personBuff.AddBuffExecuter(skillDetailInfo->GetBuffInfo(buffId),
                                                         &caster, skillDetailInfo, multiple);
    if (!buff) return Destroy();
    Subscription onEnd = On(buff->BuffExecuterEvent.Destroy, [this] { Destroy(); });
    placed = AtEnd([onEnd, kept = buff->shared_from_this()]() mutable {
      onEnd.End();
      kept->Break();
    });
  }

  const int buffId = args.Int(0);
  const float passInterval = args.Float(1);
  const int passTimes = args.Int(2);
  Person* carrier = nullptr;
  Holding placed;
};

/// One missile that bounces from unit to unit, never to the same one twice. If it has made all of
/// its bounces it may fly home.
class SkillExecuter_65 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    missile = CreateAnimation(effectPath);
    Keep(missile);
    Next(ProjectilePoint());
  }

  void Next(Vector3 start) {
    Person* target = ++flights <= repeatCount ? RandomTool::GetRandom(Select(), reached) : nullptr;
    if (back && flights == repeatCount + 1) target = &caster;
    if (!target) return Destroy();
    reached.push_back(target);
    AniBase& flight = PlayOn<AniStraightTrackPerson>(*missile, {start, target, speed});
    flight.endDestroyGameObject = false;
    flight.endDestroy = true;
    flight.WhenOver([this, target] {
      if (target != &caster) AffectAll(*target);
      if (executing()) Next(missile->Position());
    });
  }

  const std::string effectPath = args.Text(0);
  const float speed = args.Float(1);
  const int repeatCount = args.Int(2);
  const bool back = args.Flag(3);
  Ref<Object> missile;
  Persons reached;
  int flights = 0;
};

}  // namespace

void AddRelays(SkillExecuters& all) {
  all.Add<SkillExecuter_43>(43);
  all.Add<SkillExecuter_65>(65);
}

}  // namespace game
