// Blades that circle their caster before they fly.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// The blades of all such casts in a fight. A blade keeps its circling motion in flight too, so
/// that stands for it until it is gone.
class BladeRing {
 public:
  explicit BladeRing(const Battlefield3D& bf3D) {
    for (const Ref<Object>& object : bf3D.pool.stage->Children()) {
      if (object->Name() == kBladeName) blades.push_back(object->Get<AniRotatePerson>());
    }
  }

  bool IsFull() const { return blades.size() >= kFullRing; }

  /// Adds a blade, and sets all of them at their places around the unit.
  void Add(Object& blade, Person& centre, float radius) {
    blade.SetName(kBladeName);
    blade.SetScale(1);
    blade.Attach<AniRotatePerson>(AniRotatePerson::Settings{&centre, kDegreesASecond});
    blades.push_back(blade.Get<AniRotatePerson>());
    const Vector3 body = centre.personAttachments.GetBodyBattlePoint();
    for (size_t place = 0; place < blades.size(); ++place) {
      blades[place]->GetObject().SetPosition(body + Offset(place, radius));
    }
  }

  std::vector<Ref<AniRotatePerson>> blades;

 private:
  /// In a full ring only the first blade heeds the radius.
  Vector3 Offset(size_t place, float radius) const {
    if (place == 0) return {-radius, 0, 0};
    if (!IsFull()) return {radius, 0, 0};
    return {0.5f, 0, place == 1 ? -0.86f : 0.86f};
  }

  static constexpr char kBladeName[] = "403/6";
  static constexpr size_t kFullRing = 3;
  static constexpr float kDegreesASecond = 120;
};

/// Each cast adds a blade to the ring. The one that adds the third sends them at its first target;
/// the others never end by themselves. No pause holds them.
class SkillExecuter_403 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    BladeRing ring(bf3D);
    if (ring.IsFull()) return;
    ring.Add(CreateAnimation(assetPath), caster, radius);
    for (const Ref<AniRotatePerson>& circling : ring.blades) Keep(circling->GetObject());
    if (ring.IsFull()) NowOrAfter(delay, [=, this] { Launch(ring, *targets.front()); }).RunsOn();
  }

  void Launch(const BladeRing& ring, Person& target) {
    for (const Ref<AniRotatePerson>& circling : ring.blades) {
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
};

}  // namespace

void AddOrbits(SkillExecuters& all) { all.Add<SkillExecuter_403>(403); }

}  // namespace game
