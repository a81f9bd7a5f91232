// Blades that circle their caster before they fly.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Each cast adds a blade to a ring that all such casts in a fight share. The one that adds the
/// third sends them at its first target; the others never end by themselves. No pause holds them.
class SkillExecuter_403 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  static constexpr char kBladeName[] = "403/6";
  static constexpr size_t kFullRing = 3;

  void OnExecute() override {
    constexpr float kDegreesASecond = 120;
    const Persons targets = Select();
    if (!Require(targets)) return;
    ring = BladesOnField();
    if (ring.size() >= kFullRing) return;
    Object& blade = CreateAnimation(assetPath);
    blade.SetName(kBladeName);
    blade.SetScale(1);
    blade.Attach<AniRotatePerson>(AniRotatePerson::Settings{&caster, kDegreesASecond});
    ring.push_back(blade.Get<AniRotatePerson>());
    for (size_t place = 0; place < ring.size(); ++place) {
      Keep(ring[place]->GetObject());
      ring[place]->GetObject().SetPosition(caster.personAttachments.GetBodyBattlePoint() +
                                           Offset(place));
    }
    if (ring.size() == kFullRing)
      NowOrAfter(delay, [=, this] { Launch(*targets.front()); }).RunsOn();
  }

  /// A blade keeps its circling motion in flight too, so that stands for it until it is gone.
  std::vector<Ref<AniRotatePerson>> BladesOnField() const {
    std::vector<Ref<AniRotatePerson>> blades;
    for (const Ref<Object>& object : bf3D.pool.stage->Children()) {
      if (object->Name() == kBladeName) blades.push_back(object->Get<AniRotatePerson>());
    }
    return blades;
  }

  /// In a full ring only the first blade heeds the radius.
  Vector3 Offset(size_t place) const {
    if (place == 0) return {-radius, 0, 0};
    if (ring.size() < kFullRing) return {radius, 0, 0};
    return {0.5f, 0, place == 1 ? -0.86f : 0.86f};
  }

  void Launch(Person& target) {
    for (const Ref<AniRotatePerson>& circling : ring) {
      if (!circling) continue;
      circling->Pause();
      Object& blade = circling->GetObject();
      PlayOn<AniStraightTrackPerson>(blade, {blade.Position(), &target, speed})
          .RunsOn()
          .WhenOver([this, &target] {
            AffectOneByOne(target);
            EndWhenIdle();
          });
    }
  }

  const std::string assetPath = args.Text(0);
  const float delay = args.Float(1);
  const float speed = args.Float(2);
  const float radius = args.Float(3);
  std::vector<Ref<AniRotatePerson>> ring;
};

}  // namespace

void AddOrbits(SkillExecuters& all) { all.Add<SkillExecuter_403>(403); }

}  // namespace game
