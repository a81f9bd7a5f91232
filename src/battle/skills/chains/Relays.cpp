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

/// A line that leaps from the caster to a unit and on through that unit's side. Stacks of a buff on
/// the caster strengthen it and are spent; each leap scales it.
class SkillExecuter_4401 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons first = Select();
    if (first.empty() || first.front()->destroyed()) return Destroy();
    const std::vector<BuffExecuter*> stacks = caster.personBuff.GetBuffExecuters(buffId);
    for (BuffExecuter* stack : stacks) stack->Break();
    if (executing()) Leap(caster, *first.front(), buffAddition * float(stacks.size()) + 1);
  }

  void Leap(Person& from, Person& to, float factor) {
    ReleaseLine();
    line = CreateAnimation(effectPath)
               .Attach<AniLine>(
                   AniLine::Settings{&from, &to, effectAttachment, effectAttachment, effectLength});
    AffectAll(to, factor);
    struck.push_back(&to);
    if (std::ssize(struck) == count) return Destroy();
    const auto next = [=, this, &to] { LeapOn(to, factor * affectPassFactor); };
    delayTimer = After(interval, next);
    onRemoved = On(to.PersonEvent.Destroy, next);
  }

  void LeapOn(Person& from, float factor) {
    delayTimer.Cancel();
    onRemoved.End();
    Person* to = from.GetRandomPersonAround(Side::Self, true, false, distance,
                                            repeatDisabled ? struck : Persons());
    to ? Leap(from, *to, factor) : Destroy();
  }

  // The lines outlast the cast, and a pause holds only the latest.
  void Pause() override {
    SkillExecuter::Pause();
    if (line) line->Pause();
  }
  void Unpause() override {
    SkillExecuter::Unpause();
    ReleaseLine();
  }
  void BeforeEnd() override { ReleaseLine(); }
  void ReleaseLine() {
    if (line) line->Unpause();
  }

  const std::string effectPath = args.Text(0);
  const float effectLength = args.Float(1);
  const int effectAttachment = args.Int(2);
  const float interval = args.Float(3);
  const int count = args.Int(4);  // 0 = for as long as it finds somebody
  const float affectPassFactor = args.Float(5);
  const float distance = args.Float(6);
  const bool repeatDisabled = args.Flag(8);  // argument 7 has no effect
  const int buffId = args.Int(9);
  const float buffAddition = args.Float(10);
  Persons struck;
  Ref<AniLine> line;
  Wait delayTimer;
  Subscription onRemoved;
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
  all.Add<SkillExecuter_4401>(4401);
  all.Add<SkillExecuter_65>(65);
}

}  // namespace game
