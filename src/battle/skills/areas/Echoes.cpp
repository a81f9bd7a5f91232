// Casts that strike at one point, and a moment later at a second.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Two stages, each with an effect and an area of its own. The cast ends with the second.
class TwoAreas : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  struct Stage {
    std::string effectPath;
    float effectLength;
    Side affectSide;
    float affectRadius;  // 0 = it only shows
    float affectTime = 0;
  };
  virtual AniBase& Strike(const Stage& stage, Vector3 pt) = 0;

  void Run(const Stage& stageA, float delayB, const Stage& stageB) {
    const Vector3 ptA = SelectPoint(0), ptB = SelectPoint(1);
    if (!Require(ptA) || !Require(ptB)) return;
    Begin(stageA, ptA);
    After(delayB, [=, this] { Begin(stageB, ptB).WhenOver([this] { Destroy(); }); });
  }

  AniBase& Begin(const Stage& stage, Vector3 pt) {
    if (stage.affectRadius != 0) return Strike(stage, pt);
    return Play<AniFixedPointOnce>(stage.effectPath, {.pt = pt, .length = stage.effectLength});
  }
};

/// Each stage strikes its whole area at one moment.
class SkillExecuter_13 final : public TwoAreas {
 public:
  using TwoAreas::TwoAreas;

 private:
  void OnExecute() override { Run(ReadStage(0), delayB, ReadStage(6)); }

  AniBase& Strike(const Stage& stage, Vector3 pt) override {
    return Play<AniFixedPointOnceFixedTime>(
               stage.effectPath,
               {.pt = pt, .length = stage.effectLength, .affectTime = stage.affectTime})
        .WhenHit([=, this] { AffectAll(Near(stage.affectSide, pt.x, stage.affectRadius)); });
  }

  Stage ReadStage(int first) const {
    return {.effectPath = args.Text(first),
            .effectLength = args.Float(first + 1),
            .affectSide = args.Get<Side>(first + 3),
            .affectRadius = args.Float(first + 4),
            .affectTime = args.Float(first + 2)};
  }

  const float delayB = args.Float(5);
};

/// Each stage has two moving fronts, which affect the units that they pass.
template <class Fronts>
class TwoRings : public TwoAreas {
 public:
  using TwoAreas::TwoAreas;

 protected:
  void OnExecute() override { Run(ReadStage(0), delayB, ReadStage(5)); }

  AniBase& Strike(const Stage& stage, Vector3 pt) override {
    AniBase& ring = Play<Fronts>(stage.effectPath, {.pt = pt,
                                                    .length = stage.effectLength,
                                                    .affectRadius = stage.affectRadius,
                                                    .affectPersons = OfSide(stage.affectSide)});
    return ring.WhenHit([this](Person& unit) { AffectAll(unit); });
  }

  Stage ReadStage(int first) const {
    return {.effectPath = args.Text(first),
            .effectLength = args.Float(first + 1),
            .affectSide = args.Get<Side>(first + 2),
            .affectRadius = args.Float(first + 3)};
  }

  const float delayB = args.Float(4);
};

/// Two rings that close in on their points.
class SkillExecuter_14 final : public TwoRings<AniFixedPointOnceInsideToOutside> {
  using TwoRings::TwoRings;
};

/// Two rings that spread out from their points.
class SkillExecuter_15 final : public TwoRings<AniFixedPointOnceOutsideToInside> {
  using TwoRings::TwoRings;
};

}  // namespace

void AddEchoes(SkillExecuters& all) {
  all.Add<SkillExecuter_13>(13);
  all.Add<SkillExecuter_14>(14);
  all.Add<SkillExecuter_15>(15);
}

}  // namespace game
