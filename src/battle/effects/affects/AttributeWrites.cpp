// Affects that add to an attribute. Each can be taken back.
#include "battle/effects/AffectExecuter.h"
#include "battle/effects/Selectors.h"
#include "battle/model/units/PersonAttri.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

class AttributeAffect : public AffectExecuter {
 public:
  using AffectExecuter::AffectExecuter;

 protected:
  void Write(float amount, bool showsCue) {
    value = amount;
    PersonAttri::Write(target.personModel, key, value);
    if (showsCue) target.personAffect.TextCue(PersonAttri::GetTextCue(key, value));
  }
  /// Reads the code and the coefficient from the first two arguments.
  float ByCode() const {
    using enum Amount;
    static const AmountCodes codes({Fixed, OwnAttack, OwnHp, OwnHpMax, ItsHp, ItsHpMax, Distance},
                                   "AffectExecuter_4,AffectDate.executeArges[0]无效:");
    return codes.Evaluate(args.Text(0), Scaled(1), creator, target);
  }
  std::optional<AffectInfo> GetRevertAffect() const override {
    if (key == PersonAttriKeyWrite::Null) return std::nullopt;
    return rows::Attribute(key, -value);
  }

  PersonAttriKeyWrite key = PersonAttriKeyWrite::Null;
  float value = 0;  // as it was written
};

/// Raises or lowers an attribute.
class AffectExecuter_4 final : public AttributeAffect {
 public:
  using AttributeAffect::AttributeAffect;

 private:
  void StartExecute() override {
    key = args.Get<PersonAttriKeyWrite>(2);
    Write(ByCode(), showsCue);
  }

  const bool showsCue = args.Flag(3);
};

/// Raises an attribute for each unit around the creator or the target.
class AffectExecuter_5 final : public AttributeAffect {
 public:
  using AttributeAffect::AttributeAffect;

 private:
  void StartExecute() override {
    key = args.Get<PersonAttriKeyWrite>(4);
    if (around != "1" && around != "2") {
      return Debugger::LogError("AffectExecuter_5,AffectDate.executeArges[0]无效:" + around);
    }
    const Person* centre = around == "1" ? creator : &target;
    if (!centre) return;
    const Persons counted = PersonSelector::GetPersonsByCenterRadius(
        centre->GetPersonsBySide(side, true, false), centre->x(), radius);
    Write(perUnit * float(counted.size()), showsCue);
  }

  const std::string& around = args.Text(0);
  const Side side = args.Get<Side>(1);  // as that unit sees it
  const float radius = args.Float(2);
  const float perUnit = Scaled(3);
  const bool showsCue = args.Flag(5);
};

/// Raises an attribute more for each stack of a buff, and may use the stacks up.
class AffectExecuter_29 final : public AttributeAffect {
 public:
  using AttributeAffect::AttributeAffect;

 private:
  void StartExecute() override {
    key = args.Get<PersonAttriKeyWrite>(2);
    if (!creator) return;
    PersonBuff& buffs = (onTarget ? target : *creator).personBuff;
    const float amount = ByCode() * (rate * float(buffs.GetCountById(buffId)) + 1);
    if (clears) buffs.ClearBuffExecuterById(buffId);
    Write(amount, showsCue);
  }

  const bool showsCue = args.Flag(3);
  const bool onTarget = args.Text(4) == "0";
  const int buffId = args.Int(5);
  const float rate = args.Float(6);
  const bool clears = args.Flag(7);
};

/// Raises the attack of generals of one gender, country or profession.
class AffectExecuter_33 final : public AttributeAffect {
 public:
  using AttributeAffect::AttributeAffect;

 private:
  void StartExecute() override {
    using enum PersonAttriKeyWrite;
    if (part != AttackDamageBsc && part != AttackDamagePct) return;
    key = part;
    if (Qualifies(*target.personModel.generalInfo)) Write(amount, false);
  }
  bool Qualifies(const GeneralInfo& general) const {
    enum Trait { Gender = 1, Country, Profession };
    return (trait != Gender || general.gender == required) &&
           (trait != Country || general.country == required) &&
           (trait != Profession || int(general.profession) == required);
  }

  const int trait = args.Int(0);
  const int required = args.Int(1);
  const PersonAttriKeyWrite part = args.Get<PersonAttriKeyWrite>(2);
  const float amount = Scaled(3);
};

}  // namespace

void AddAttributeWrites(Affects& all) {
  all.Add<AffectExecuter_4>(4);
  all.Add<AffectExecuter_5>(5);
  all.Add<AffectExecuter_29>(29);
  all.Add<AffectExecuter_33>(33);
}

}  // namespace game
