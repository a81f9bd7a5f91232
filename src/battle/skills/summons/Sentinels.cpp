// A called being that serves its caller while it crumbles.
#include "battle/skills/summons/Summoning.h"

namespace game {
namespace {

/// Calls a being that loses life each second and heals the caster by its hits. The cast lasts as
/// long as the being does.
class SkillExecuter_7104 final : public Summoning {
 public:
  using Summoning::Summoning;

 private:
  void OnExecute() override {
    const Vector3 point = SelectPoint();
    if (!Require(point)) return;
    const NpcInfo* npc = NpcByQuality(kNpcsId);
    Person* called = npc ? Summon(*npc, point, isFollowDead, liveTime) : nullptr;
    if (!called) return Destroy();
    On(called->PersonEvent.Destroy, [this] { Destroy(); });
    On(called->PersonEvent.CreateHpDamageBack, [=, this](HpDamage& hit) {
      const int life = Floor(healFactor * float(hit.value()));
      caster.personAffect.BeHpHealing(
          HpHealing{called, &caster, AttackStyle::Attack, skillDetailInfo, 0, life});
    });
    AffectAll(ListOf(called));
    ShowOn(*called, effectInfo);
    if (removeSame) Dismiss(OthersLike(*called));
    Every(1, [this, &model = called->personModel] {
      model.SetHp(model.hp() - Floor(lostFactorOther * float(model.hpMax())));
    });
  }

  const EffectInfo effectInfo = args.Effect(0);
  static constexpr int kNpcsId = 1;
  const float liveTime = args.Float(2);
  const bool isFollowDead = args.Flag(3), removeSame = args.Flag(4);
  const float healFactor = args.Float(5), lostFactorOther = args.Float(6);  // 7 is unused
};

}  // namespace

void AddSentinels(SkillExecuters& all) { all.Add<SkillExecuter_7104>(7104); }

}  // namespace game
