// Casts that watch, lengthen, cleanse or convert buffs.
#include "battle/skills/SkillExecuter.h"

namespace game {
namespace {

/// Whenever a certain buff of the caster's takes effect, this skill may do so too, for the rest of
/// the fight.
class SkillExecuter_22 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {}
  void ListenToCaster() override {
    On(caster.PersonEvent.BuffCreate, [this](BuffExecuter& buff, Person&) {
      if (!executing() || buff.buffInfo->id != buffId) return;
      On(buff.BuffExecuterEvent.Affect, [this] {
        if (Roll(probability)) AffectAll(Select());
      });
    });
  }

  const int buffId = args.Int(0);
  const float probability = args.Float(1);
};

/// Each block lengthens certain buffs that the caster lays on himself, up to a total, for the rest
/// of the fight.
class SkillExecuter_5803 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {}
  void ListenToCaster() override {
    PersonEvents& events = caster.PersonEvent;
    On(events.BuffCreate, [this](BuffExecuter& buff, Person& carrier) {
      const bool isListed = std::ranges::count(buffIds, buff.buffInfo->id) > 0;
      if (executing() && isListed && &carrier == &caster) tracked.emplace_back(buff);
    });
    On(events.BeHpDamageBack, [this](HpDamage& hit) {
      if (hit.block) Lengthen();
    });
  }

  void Lengthen() {
    std::erase(tracked, nullptr);
    for (const Ref<BuffExecuter>& buff : tracked) {
      if (nowTimeLength + timeLength > maxTimeLength) return;
      nowTimeLength += timeLength;
      buff->AddDuration(timeLength);
    }
  }

  const std::vector<int> buffIds = args.Ints(0);
  const float timeLength = args.Float(1), maxTimeLength = args.Float(2);
  std::vector<Ref<BuffExecuter>> tracked;
  float nowTimeLength = 0;
};

/// Heals each target once for every debuff that could be cleared, then applies its affects. It
/// stays until it is broken.
class SkillExecuter_2205 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    for (Person* unit : targets) {
      const auto ills = std::ranges::count_if(unit->personBuff.buffExecuters, [](const auto& buff) {
        return buff->buffInfo->affectType == BuffAffectType::Debuff && buff->buffInfo->clearEnabled;
      });
      for (int i = 0; i < ills && executing(); ++i) {
        AffectOne(*unit, rows::Heal(rows::HealBy::OwnHpMax, upHpPrt));
      }
    }
    AffectAll(targets);
  }

  const float upHpPrt = args.Float(0);
};

/// Makes a row worth so many stacks, and returns how often it is to be laid.
int MakeWorth(BuffInfo& row, int stacks) {
  enum BuffKind { Beats = 1, Attributes = 2, Stun = 6, Lingering = 11 };
  const auto multiply = [=](std::vector<std::string>& texts, size_t at) {
    if (at < texts.size()) texts[at] = ExactText(ToFloat(texts[at]) * float(stacks));
  };
  const int kind = row.executeId;
  if (kind == Beats || kind == Stun) row.duration *= float(stacks);
  if (kind == Beats) multiply(row.executeArgs, 2);
  if (kind == Attributes && !row.affects.empty()) multiply(row.affects[0].executeArgs, 1);
  return kind == Lingering ? stacks : int(kind == Beats || kind == Attributes || kind == Stun);
}

/// Calls in the stacks of a family of buffs: each kind turns into a buff that grows with its count.
class SkillExecuter_20801 final : public SkillExecuter {
 public:
  using SkillExecuter::SkillExecuter;

 private:
  void OnExecute() override {
    const Persons targets = Select();
    if (!Require(targets, kNoTarget)) return;
    const Vector3 centre = PointSelector::GetPersonsCenter(targets);
    Play<AniFixedPointOnceFixedTime>(effectPath, {centre, effectLength, affectTime})
        .WhenHit([=, this] { ForEach(targets, [this](Person& unit) { CallIn(unit); }); })
        .WhenOver([this] { Destroy(); });
  }

  void CallIn(Person& unit) {
    const std::vector<BuffExecuter*> old = unit.personBuff.GetBuffExecuters(obuffid);
    for (const auto& [from, to] : conversions) {
      const auto stacks =
          std::ranges::count(old, from, [](auto* buff) { return buff->buffInfo->id; });
      const auto row = stacks > 0 ? skillDetailInfo->GetNewBuffInfo(ToInt32(to)) : nullptr;
      for (int left = row ? MakeWorth(*row, int(stacks)) : 0; left > 0; --left) {
        unit.personBuff.AddBuffExecuter(row, &caster, skillDetailInfo, 1);
      }
    }
    for (BuffExecuter* buff : old) buff->Break();
  }

  const int obuffid = args.Int(0);                                       // the family
  const std::vector<std::pair<int, float>> conversions = args.Pairs(1);  // old id, new id
  const std::string& effectPath = args.Text(2);
  const float effectLength = args.Float(3), affectTime = args.Float(4);
};

}  // namespace

void AddBuffRules(SkillExecuters& all) {
  all.Add<SkillExecuter_22>(22);
  all.Add<SkillExecuter_5803>(5803);
  all.Add<SkillExecuter_2205>(2205);
  all.Add<SkillExecuter_20801>(20801);
}

}  // namespace game
