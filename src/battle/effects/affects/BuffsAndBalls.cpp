// Affects on a unit's buffs and on its side's skill balls.
#include "battle/control/TeamController.h"
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/SkillTrigger.h"

namespace game {
namespace {

/// Lays one of the skill's buffs on the target.
class AffectExecuter_6 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (!creator || !skillDetailInfo) return;
    const BuffRow buff = skillDetailInfo->GetBuffInfo(buffId);
    if (!buff) {
      return Debugger::LogError(Format("{0}的技能{1}产生Buff{2}时，未找到BuffInfo", creator->name(),
                                       skillDetailInfo->id, buffId));
    }
    target.personBuff.AddBuffExecuter(buff, creator, skillDetailInfo, skillMultiple);
  }
  // This clears all of that id, not only the one that was added.
  std::optional<AffectInfo> GetRevertAffect() const override { return rows::ClearBuffs(buffId); }

  const int buffId = args.Int(0);
};

/// Clears all buffs, the gains, the debuffs, those of the listed ids, or the newest of each id.
class AffectExecuter_7 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    PersonBuff& buffs = target.personBuff;
    if (mode == "1") buffs.ClearAllBuffExecuters(false);
    if (mode == "2") buffs.ClearAllGain();
    if (mode == "3") buffs.ClearAllDebuff();
    if (mode != "4" && mode != "5") return;
    for (const int id : args.IntsFrom(1)) {
      mode == "4" ? buffs.ClearBuffExecuterById(id) : buffs.ClearOneBuffExecuterById(id);
    }
  }

  const std::string& mode = args.Text(0);
};

/// Shakes off each debuff by chance, and the target heals itself for every one.
class AffectExecuter_25 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    auto buffs = target.personBuff.buffExecuters;
    std::ranges::reverse(buffs);
    for (const auto& buff : buffs) {
      const BuffInfo& row = *buff->buffInfo;
      if (buff->destroyed() || row.affectType != BuffAffectType::Debuff || !row.clearEnabled)
        continue;
      if (!Roll(chance)) continue;
      buff->Break();
      target.personAffect.ExecuteAffect(healing, &target, 1, skillDetailInfo, skillMultiple);
    }
  }

  const AffectInfo healing{2, {args.Text(0), args.Text(1), args.Text(2)}};
  const float chance = args.Float(3);
};

/// Spreads the displays of a stacked buff evenly around the unit.
class AffectExecuter_26 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    std::vector<Ref<Object>> displays;
    for (const BuffExecuter* buff : target.personBuff.GetBuffExecuters(buffId)) {
      if (buff->Display() && !buff->buffInfo->effectSingle) displays.push_back(buff->Display());
    }
    for (size_t i = 0; i < displays.size(); ++i) {
      displays[i]->SetEuler({0, float(360 / displays.size() * i), 0});
      displays[i]->SetActive(false);
      displays[i]->SetActive(true);
    }
  }

  const int buffId = args.Int(0);
};

/// Does nothing for a skill that the owner lacks, or on a side without a row of balls.
void GiveSkillBalls(Person& owner, const SkillTrigger* skill, int count) {
  TeamController* controller = owner.battle.GetTeamController(owner.team());
  if (controller && skill) controller->BornSkillBall(owner, skill->skillDetailInfo, count);
}

/// Gives balls of one of the target's skills, by chance.
class AffectExecuter_23 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    if (chance < 1 && !Roll(chance)) return;
    const PersonSkill& skills = target.personSkill;
    GiveSkillBalls(
        target, skillId != 0 ? skills.GetSkillTrigger(skillId) : skills.GetSkillExecuterisActive3(),
        count);
  }

  const int skillId = args.Int(0);  // 0 = its ball skill
  const int count = args.Int(1);
  const float chance = args.Float(2);
};

/// Gives balls of one of the target's skills, and by chance some more.
class AffectExecuter_30 final : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 private:
  void StartExecute() override {
    const int total = count + (Roll(chance) ? extra : 0);
    if (total <= 0) return;
    Debugger::Log(Format(
        target.team() == Team::Attack ? "攻方技能{0},产生技能球{1}" : "守方技能{0},产生技能球{1}",
        skillDetailInfo ? skillDetailInfo->id : 0, skillId));
    GiveSkillBalls(target, target.personSkill.GetSkillTrigger(skillId), total);
  }

  const int skillId = args.Int(0);
  const int count = args.Int(1);
  const int extra = args.Int(2);
  const float chance = args.Float(3);
};

}  // namespace

void AddBuffsAndBalls(Affects& all) {
  all.Add<AffectExecuter_6>(6);
  all.Add<AffectExecuter_7>(7);
  all.Add<AffectExecuter_25>(25);
  all.Add<AffectExecuter_26>(26);
  all.Add<AffectExecuter_23>(23);
  all.Add<AffectExecuter_30>(30);
}

}  // namespace game
