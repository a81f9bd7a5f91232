// Casts that mark or bind units and wait for a death.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Affects its targets; one of them that dies later passes the second affect on to his neighbours.
class SkillExecuter_100008 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* unit : targets) {
      On(unit->PersonEvent.DieStart, [this, unit] { Spread(*unit); });
      AffectOne(ListOf(unit), AffectAt(0));
    }
  }

  void Spread(const Person& dying) {
    const Persons near = PersonSelector::GetPersonsByCenterRadius(
        dying.GetPersonsBySide(Side::Self, true, true), dying.x(), radius);
    AffectOne(Without(near, &dying), AffectAt(1));
  }

  const float radius = args.Float(0);
};

/// Marks its targets for a while; the first of them to fall gets further affects.
class SkillExecuter_70 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    After(interval, [this] { Destroy(); });
    for (Person* unit : targets) {
      On(unit->PersonEvent.DieEnd, [this, unit] {
        AffectPlaces(*unit, deadEffects);
        Destroy();
      });
    }
    for (Person* unit : targets) AffectPlaces(*unit, startEffects);
  }

  const float interval = args.Float(0);
  const std::vector<int> startEffects = args.Ints(1), deadEffects = args.Ints(2);
};

/// Binds the caster to another unit by a line and by buffs, until one of the two has fallen.
class SkillExecuter_7202 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    constexpr float kForEver = 1e7f;
    const Persons targets = Select();
    if (targets.empty() || targets.front() == &caster) return Destroy();
    partner = targets.front();
    AffectPlaces(caster, casterEffects);
    AffectPlaces(*partner, triggerEffects);
    if (!executing()) return;
    Play<AniLine>(effectPath, {&caster, partner, effectAttachment, triggerAttachment, kForEver});
    On(partner->PersonEvent.DieEnd, [this] { Destroy(); });
  }
  void ListenToCaster() override {
    On(caster.PersonEvent.DieEnd, [this] { Destroy(); });
  }
  void BeforeEnd() override {
    if (!partner) return;
    Unbind(caster, casterEffects);
    Unbind(*partner, triggerEffects);
  }

  void Unbind(Person& unit, const std::vector<int>& places) {
    for (const int place : places) {
      const AffectInfo& affect = AffectAt(place - 1);
      if (unit.dead() || affect.executeId != kAddBuff || affect.executeArgs.empty()) continue;
      AffectOne(unit, rows::ClearBuffs(ToInt(affect.executeArgs.front())));
    }
  }

  static constexpr int kAddBuff = 6;
  const std::string& effectPath = args.Text(0);
  const int effectAttachment = args.Int(1), triggerAttachment = args.Int(2);
  const std::vector<int> casterEffects = args.Ints(3), triggerEffects = args.Ints(4);
  Person* partner = nullptr;
};

}  // namespace

void AddBonds(SkillExecuters& all) {
  all.Add<SkillExecuter_100008>(100008);
  all.Add<SkillExecuter_70>(70);
  all.Add<SkillExecuter_7202>(7202);
}

}  // namespace game
