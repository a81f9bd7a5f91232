// Casts that call one unit: a double, a champion, or one who has fallen.
#include "battle/skills/summons/Summoning.h"

namespace game {
namespace {

/// Sets a pale double of a unit at a point, to fight for the caster.
class SkillExecuter_23 final : public Summoning {
 public:
  using Summoning::Summoning;

 private:
  void OnExecute() override {
    const Vector3 position = SelectPoint();
    if (!Require(position)) return;
    const Persons originals = Select();
    if (!Require(originals, "召唤镜像时，目标没有找到，技能：")) return;
    Person& image = bf3D.CallPerson(caster, ClonePersonModel(originals.front()->personModel),
                                    position, isFollowDead, liveTime, false);
    image.SetAlpha(alpha);
    ShowOn(image, effectInfo);
    for (Person* older : removeSame ? OthersLike(image) : Persons()) older->actionDie.Die();
    Destroy();
  }

  std::shared_ptr<PersonModel> ClonePersonModel(const PersonModel& original) const {
    const auto model = DoubleOf(original, attriSetting, hpPercent);
    model->team = caster.team();
    if (!copySkill) model->skillDetailInfos.clear();
    return model;
  }

  const EffectInfo effectInfo = args.Effect(0);
  const float alpha = args.Float(1);
  const float liveTime = args.Float(2);
  const bool isFollowDead = args.Flag(3);
  const bool copySkill = args.Flag(4);
  const std::vector<std::pair<int, float>> attriSetting = args.Pairs(5);
  const float hpPercent = args.Float(6);  // 0 = as much life as the original
  const bool removeSame = args.Flag(7);
};

/// A combo: calls one unit, whose life grows with what the partners have left of theirs. After a
/// call it never ends by itself.
class SkillExecuter_100029 final : public Summoning {
 public:
  using Summoning::Summoning;

 private:
  void OnExecute() override {
    const Vector3 pt = SelectPoint();
    if (!Require(pt)) return;
    const NpcInfo* npc = Npc(1, npcsId);
    Person* called = npc ? Summon(*npc, pt, isFollowDead, liveTime) : nullptr;
    if (!called || !executing()) return Destroy();

    float lives = float(caster.personModel.hp());
    for (const Person* partner : comboPersons) lives += float(partner->personModel.hp());
    const int life = ToInt32(hpNum * lives);
    called->personModel.SetPart(PersonAttriKeyWrite::HpMaxBsc, life);
    called->personModel.SetHp(life);
    AffectAll(*called);
    ShowOn(*called, effectInfo);
    if (removeSame) Dismiss(OthersLike(*called));
    for (const int buffId : buffIDs) AffectOne(ListOf(called), rows::AddBuff(buffId));
  }

  const EffectInfo effectInfo = args.Effect(0);
  const int npcsId = args.Int(1);
  const float liveTime = args.Float(2);
  const bool isFollowDead = args.Flag(3);
  const bool removeSame = args.Flag(4);
  const float hpNum = args.Float(5);
  const std::vector<int> buffIDs = args.Ints(6);
};

/// Watches units until it is broken: for each enemy who falls, a fallen ally comes back, weaker.
class SkillExecuter_2070102 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    for (Person* unit : Select()) {
      On(unit->PersonEvent.DieEnd, [this, unit] {
        unit->team() == caster.team() ? myfriends.push_back(unit) : BringOneBack();
      });
    }
  }

  void BringOneBack() {
    while (!myfriends.empty() && nowReviveNum < reviveNum) {
      // The last to fall is drawn only when he is alone.
      const auto drawn =
          myfriends.begin() + Random().Int(0, std::max(int(myfriends.size()) - 2, 0));
      Person& fallen = **drawn;
      myfriends.erase(drawn);
      if (!fallen.destroyed() && fallen.personModel.hp() == 0) return BringBack(fallen);
    }
  }

  void BringBack(Person& fallen) {
    ++nowReviveNum;
    constexpr auto kLife = PersonAttriKeyWrite::HpMaxBsc;
    const int life = fallen.personModel.WholePart(kLife);
    fallen.personModel.SetPart(kLife, life - ToInt32(minusHp * float(life)));
    const auto model = fallen.personModel.Clone();
    model->SetHp(model->hpMax());
    KeepOn(bf3D.CallPerson(caster, model, fallen.position(), false, 0, false), effectA);
  }

  const float minusHp = args.Float(0);
  const int reviveNum = args.Int(1);
  const EffectInfo effectA{args.Text(2), args.Int(3), 1000};
  Persons myfriends;  // in the order in which they fell
  int nowReviveNum = 0;
};

}  // namespace

void AddCalls(SkillExecuters& all) {
  all.Add<SkillExecuter_23>(23);
  all.Add<SkillExecuter_100029>(100029);
  all.Add<SkillExecuter_2070102>(2070102);
}

}  // namespace game
