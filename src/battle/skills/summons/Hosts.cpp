// Casts that call several units at once.
#include "battle/skills/summons/Summoning.h"

namespace game {
namespace {

/// Calls a band of troops around a point, as strong as the caster's quality allows.
class SkillExecuter_21 : public Summoning {
 public:
  using Summoning::Summoning;

 private:
  virtual void Equip(Person& called) {}

  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    const NpcInfo* npc = NpcByQuality(kNpcsId);
    if (!npc) return Destroy();
    if (removeSame) Dismiss(CalledAs(*npc));
    for (int i = 0; i < count && executing(); ++i) {
      Person* called = Summon(*npc, Scatter(pt, posOffset), isFollowDead, liveTime);
      if (!called || !executing()) break;
      AffectAll(*called);
      ShowOn(*called, effectInfo);
      Equip(*called);
    }
    Destroy();
  }

  static constexpr int kMostAtOnce = 20;
  const EffectInfo effectInfo = args.Effect(0);
  static constexpr int kNpcsId = 1;
  const float liveTime = args.Float(2);
  const bool isFollowDead = args.Flag(3);
  const bool removeSame = args.Flag(4);
  const int count = std::min(args.Int(5), kMostAtOnce);
  const float posOffset = args.Float(6);
};

/// The same, and each of them gets some of the skill's buffs.
class SkillExecuter_58 final : public SkillExecuter_21 {
 public:
  using SkillExecuter_21::SkillExecuter_21;

 private:
  void Equip(Person& called) override {
    for (const int id : buffIDs) {
      called.personBuff.AddBuffExecuter(skillDetailInfo->GetBuffInfo(id), &caster, skillDetailInfo,
                                        1);
    }
  }

  const std::vector<int> buffIDs = args.Ints(7);
};

/// Doubles that repeat each ball skill of a unit. The cast ends when the last of them has fallen.
class Mimics {
 public:
  explicit Mimics(SkillExecuter& cast) : cast(cast) {}

  void Follow(Person& original) {
    cast.On(original.PersonEvent.ExecuteSkillStart,
            [this](const SkillDetailInfo& skill, int balls, Person* cause) {
              for (Person* image : skill.isActive2() ? images : Persons()) {
                if (!image->dead()) image->personSkill.TriggerSkill(skill, cause, balls);
              }
            });
  }

  void Add(Person& image) {
    images.push_back(&image);
    cast.On(image.PersonEvent.DieEnd, [this] {
      if (std::ranges::all_of(images, &Person::dead)) cast.Destroy();
    });
  }

 private:
  SkillExecuter& cast;
  Persons images;
};

/// Makes doubles of a unit, one at each of its points. They have no skills, but mimic his.
class SkillExecuter_67 final : public Summoning {
 public:
  using Summoning::Summoning;

 private:
  void OnExecute() override {
    const std::vector<Vector3> places = RequirePoints(copyTotal);
    if (places.empty()) return;
    const Persons found = Select();
    if (!Require(found, "召唤镜像时，目标没有找到，技能：")) return;
    const PersonModel& original = found.front()->personModel;
    mimics.Follow(*found.front());
    PersonModels models;
    while (models.size() < places.size()) models.push_back(ClonePersonModel(original));
    for (Person* older : removeSame ? CalledLike(original) : Persons()) older->ToDie();
    for (size_t i = 0; i < places.size(); ++i) Call(models[i], places[i]);
  }

  std::shared_ptr<PersonModel> ClonePersonModel(const PersonModel& original) const {
    const auto copy = DoubleOf(original, attriSetting, hpPercent);
    copy->skillDetailInfos.clear();
    return copy;
  }

  void Call(std::shared_ptr<PersonModel> model, Vector3 place) {
    Person& image = bf3D.CallPerson(caster, std::move(model), place, isFollowDead, liveTime, false);
    mimics.Add(image);
    ShowOn(image, effectInfo);
  }

  const int copyTotal = args.Int(0);
  const EffectInfo effectInfo = args.Effect(1);
  const float liveTime = args.Float(2);
  const bool isFollowDead = args.Flag(3);
  const std::vector<std::pair<int, float>> attriSetting = args.Pairs(4);
  const float hpPercent = args.Float(5);  // 0 = the life that the unit has
  const bool removeSame = args.Flag(6);
  Mimics mimics{*this};
};

}  // namespace

void AddHosts(SkillExecuters& all) {
  all.Add<SkillExecuter_21>(21);
  all.Add<SkillExecuter_58>(58);
  all.Add<SkillExecuter_67>(67);
}

}  // namespace game
