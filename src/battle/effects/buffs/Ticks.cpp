// Buffs that apply their affects again and again, to units that they choose once.
#include "battle/effects/BuffExecuter.h"
#include "battle/effects/shapes/Beat.h"
#include "battle/effects/shapes/Charges.h"

namespace game {
namespace {

/// Burns or heals a set number of times, and ends with the last.
class BuffExecuter_1 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  void StartExecute() override {
    targets = Select();
    beat.Start();
  }
  void OnReset() override { beat.Start(); }

  Persons targets;
  Beat beat{*this,
            {.atOnce = args.Flag(0), .every = args.Float(1), .times = args.Int(2)},
            [this] { AffectAll(targets); },
            [this] { Destroy(); }};
};

/// Applies its first affect for as long as it lasts.
class BuffExecuter_11 : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 protected:
  void StartExecute() override {
    targets = Select();
    beat.Start();
  }
  void OnReset() override { beat.Start(); }

  Persons targets;
  Beat beat{*this, {.atOnce = args.Flag(0), .every = args.Float(1)}, [this] {
              AffectOne(targets, AffectAt(0));
            }};
};

/// The same, but only until the carrier's newest debuff is gone. Added again, it forgets that one.
class BuffExecuter_2402 final : public BuffExecuter_11 {
 public:
  using BuffExecuter_11::BuffExecuter_11;

 private:
  void StartExecute() override {
    BuffExecuter_11::StartExecute();
    const BuffExecuter* debuff = nullptr;
    for (const auto& buff : carrier.personBuff.buffExecuters) {
      if (buff->buffInfo->affectType == BuffAffectType::Debuff) debuff = buff.get();
    }
    link = On(carrier.PersonEvent.BuffDisapear, [this, debuff](BuffExecuter& gone, Person&) {
      if (&gone == debuff) Destroy();
    });
  }
  void OnReset() override {
    link.End();
    BuffExecuter_11::OnReset();
  }

  Subscription link;
};

/// The same, and a carrier who dies blows up: the second affect hits the creator's enemies near
/// him.
class BuffExecuter_3506 final : public BuffExecuter_11 {
 public:
  using BuffExecuter_11::BuffExecuter_11;

 private:
  void OnCarrierDeath() override {
    ShowAt(carrier, explosion, false);
    if (Present(creator)) {
      const Persons enemies = creator->GetPersonsBySide(Side::Other, true, false);
      AffectOne(PersonSelector::GetPersonsByCenterRadius(enemies, carrier.x(), explosionRadius),
                AffectAt(1));
    }
    Break();
  }

  const EffectInfo explosion{args.Text(2), int(AttachmentDef::UnderFeet), args.Float(3)};
  const float explosionRadius = args.Float(4);
};

/// A poison whose every tick leaves the unit open: its next hit sets off the creator's talents.
class BuffExecuter_2606 final : public BuffExecuter {
 public:
  using BuffExecuter::BuffExecuter;

 private:
  static constexpr int kFesters = 2602, kFeeds = 2603;  // the talents

  void StartExecute() override {
    targets = Select();
    beat.Start();
  }
  void OnReset() override { beat.Start(); }

  void Tick() {
    ++count;
    for (Person* unit : targets) {
      if (unit->dead() || !Present(creator)) continue;
      charges.LayOn(*unit);
      AffectOne(*unit, AffectAt(0));
    }
  }
  bool React(Person& unit) {
    if (creator->personSkill.HasSkill(kFesters)) AffectOne(unit, AffectAt(1));
    if (!creator->personSkill.HasSkill(kFeeds)) return false;
    AffectOne(*creator, AffectAt(2));
    return true;
  }

  const int allTimeLength = args.Int(0);
  Beat beat{*this,
            {.atOnce = args.Flag(1), .every = args.Float(2), .times = allTimeLength},
            [this] { Tick(); }};
  Charges charges{*this, std::bind_front(&BuffExecuter_2606::React, this), [this] {
                    if (count == allTimeLength) Destroy();
                  }};
  Persons targets;
  int count = 0;  // not restarted with the beat
};

}  // namespace

void AddTicks(Buffs& all) {
  all.Add<BuffExecuter_1>(1);
  all.Add<BuffExecuter_11>(11);
  all.Add<BuffExecuter_2402>(2402);
  all.Add<BuffExecuter_3506>(3506);
  all.Add<BuffExecuter_2606>(2606);
}

}  // namespace game
