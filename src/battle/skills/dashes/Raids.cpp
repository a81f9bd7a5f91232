// Casts in which the caster appears at his foe, strikes and runs back.
#include "app/tools/RandomTool.h"
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

struct RaidBlow {
  std::string actionName;
  float affectTime;
  EffectInfo effect;
};

/// Reads three lists and the effects' attachment and length. Returns an empty list, with one log
/// line, if one of them is too short.
std::vector<RaidBlow> ReadBlows(const ExeArgs& args) {
  const std::vector<std::string> actionNames = args.Texts(0), effects = args.Texts(2);
  const std::vector<float> affectTimes = args.Floats(1);
  if (actionNames.empty() || std::min(affectTimes.size(), effects.size()) < actionNames.size()) {
    args.Complain(0, "each blow needs a clip, a moment and an effect");
    return {};
  }
  std::vector<RaidBlow> blows;
  for (size_t i = 0; i < actionNames.size(); ++i) {
    blows.push_back({actionNames[i], affectTimes[i], {effects[i], args.Int(3), args.Float(4)}});
  }
  return blows;
}

/// Leaps from one random enemy to the next with a blow for each; the last has an affect of its own.
class SkillExecuter_3501 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void ListenToCaster() override {
    On(caster.PersonEvent.BeHpDamageFront, [this](HpDamage& hit) {
      if (!absorbDamage || !executing()) return;
      hit.Clear();
      hit.absorb = true;
    });
  }

  void OnExecute() override {
    homeX = caster.x();
    blows.empty() ? Destroy() : Strike(0);
  }

  void Strike(size_t blow) {
    Person* foe = RandomTool::GetRandom(OfSide(Side::Other));
    if (!foe) return Destroy();
    const bool isLast = blow + 1 == blows.size();
    caster.GetObject().SetPosition(foe->position());
    const float length = PlayOnce(blows[blow].actionName);
    After(std::min(blows[blow].affectTime, length), [=, this] {
      if (!foe->dead()) AffectOne(*foe, AffectAt(isLast ? 1 : 0));
    });
    After(length,
          [=, this] { isLast ? RunBack(homeX, backTime, backActionName) : Strike(blow + 1); });
    ShowOn(caster, blows[blow].effect);
  }

  const std::vector<RaidBlow> blows = ReadBlows(args);
  const std::string backActionName = args.Text(5);
  const float backTime = args.Float(6);
  const bool absorbDamage = args.Flag(7);
  float homeX = 0;
};

/// One blow at one target. If that dies first the cast breaks, and the caster stays where he is.
class SkillExecuter_3506 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (targets.empty() || targets.front()->destroyed()) return Destroy();
    Person& target = *targets.front();
    const float homeX = caster.x();
    caster.GetObject().SetPosition(target.position());
    ShowOn(caster, actionEffect);
    const float length = PlayOnce(actionName);
    const Wait blow = After(affectTime, [this, &target] { AffectAll(target); });
    After(length, [=, this] { RunBack(homeX, backTime, backActionName); });
    On(target.PersonEvent.DieStart, [=, this] {
      if (blow.IsPending()) Break();
    });
  }

  const std::string actionName = args.Text(0);
  const EffectInfo actionEffect = args.Effect(1);
  const float affectTime = args.Float(2);
  const std::string backActionName = args.Text(3);
  const float backTime = args.Float(4);
};

}  // namespace

void AddRaids(SkillExecuters& all) {
  all.Add<SkillExecuter_3501>(3501);
  all.Add<SkillExecuter_3506>(3506);
}

}  // namespace game
