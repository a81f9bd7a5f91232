// Casts that choose their affects by a talent of the caster or a buff of the target, and end at
// once.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

class ChoosingCast : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 protected:
  virtual void Treat(Person& target) = 0;

  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets)) return;
    for (Person* target : targets) {
      if (executing()) Treat(*target);
    }
    Destroy();
  }
};

/// The first affect if the caster has a talent, else the second.
class SkillExecuter_49 final : public ChoosingCast {
 public:
  using ChoosingCast::ChoosingCast;

 private:
  void Treat(Person& target) override { AffectOne(target, AffectAt(hasTalent ? 0 : 1)); }

  const bool hasTalent = HasSkill(args.Int(0));
};

/// The first affect for those who carry a buff; the second, if there is one, for the others.
class SkillExecuter_50 final : public ChoosingCast {
 public:
  using ChoosingCast::ChoosingCast;

 private:
  void Treat(Person& target) override {
    if (target.personBuff.HasBuff(buffId)) return AffectOne(target, AffectAt(0));
    if (skillExeInfo.affects.size() > 1) AffectOne(target, AffectAt(1));
  }

  const int buffId = args.Int(0);
};

/// The first affect where the caster has a talent and the target a buff, else the second.
class SkillExecuter_51 final : public ChoosingCast {
 public:
  using ChoosingCast::ChoosingCast;

 private:
  void Treat(Person& target) override {
    AffectOne(target, AffectAt(hasTalent && target.personBuff.HasBuff(buffId) ? 0 : 1));
  }

  const bool hasTalent = HasSkill(args.Int(0));
  const int buffId = args.Int(1);
};

/// Applies all affects if the caster has a talent, else not one.
class SkillExecuter_52 final : public ChoosingCast {
 public:
  using ChoosingCast::ChoosingCast;

 private:
  void Treat(Person& target) override {
    if (hasTalent) AffectAll(target);
  }

  const bool hasTalent = HasSkill(args.Int(0));
};

/// All affects for those who carry a buff, once however many stacks they have.
class SkillExecuter_57 final : public ChoosingCast {
 public:
  using ChoosingCast::ChoosingCast;

 private:
  void Treat(Person& target) override {
    if (target.personBuff.HasBuff(buffId)) AffectAll(target);
  }

  const int buffId = args.Int(0);
};

}  // namespace

void AddChoices(SkillExecuters& all) {
  all.Add<SkillExecuter_49>(49);
  all.Add<SkillExecuter_50>(50);
  all.Add<SkillExecuter_51>(51);
  all.Add<SkillExecuter_52>(52);
  all.Add<SkillExecuter_57>(57);
}

}  // namespace game
