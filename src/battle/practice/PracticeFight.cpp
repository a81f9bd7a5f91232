/*
 * Drives a real battlefield by stepping the engine in short frames, and keeps books on what the
 * fight leaves behind. Both constructors make a stage and go through `Begin`, which creates the
 * fight and listens for its outcome; one does so at once, the other when the stage reports that it
 * is prepared. A unit gets an account, a copy of its model, when it is added or when a round
 * change finds it. Skills made for a single cast, affect or buff are kept as long as this object.
 * `CloseBooks` ends the fight, waits for effects to finish and compares the units with their
 * accounts.
 */
#include "battle/practice/PracticeFight.h"

#include "battle/control/TeamController.h"
#include "battle/model/kinds/PlayerData.h"
#include "battle/model/units/UnitMaker.h"
#include "battle/unit/HpLogic.h"
#include "cards/model/GeneralInfo.h"

namespace game {
namespace {

constexpr float kPracticeFrame = 0.025f;

/// Returns true when one of the unit's skills makes it refuse some buffs for good.
bool CanGrowImmune(const PersonModel& unit) {
  static constexpr int kLastingImmunity = 22;
  return std::ranges::any_of(unit.skillDetailInfos, [](const SkillRow& skill) {
    const SkillExeInfo* row = skill->ExeInfo(1);
    return row && std::ranges::count(row->affects, kLastingImmunity, &AffectInfo::executeId) > 0;
  });
}

}  // namespace

// --- The field

PracticeFight::PracticeFight(Ref<Object> hud)
    : stage(Battlefield::Make(std::make_shared<PlayerData>(PlayerType::LocalNpcs, 1))) {
  PlayerData& data = stage->playerData;
  data.roundMax = 1;
  data.type = PlayerType::FriendFight;  // for the defenders' controller
  Begin(false, hud);
  data.type = PlayerType::LocalNpcs;  // whose clock never runs out
  battle().StartWaves();
  battle().SetState(BattleState::Fighting);
  battle().ActiveDefender();
}

PracticeFight::PracticeFight(std::shared_ptr<PlayerData> data, StartReplies replies,
                             Ref<Object> hud)
    : stage(Battlefield::Make(std::move(data))) {
  stage->isSeen = bool(hud);
  stage->replies = std::move(replies);
  // Both handlers are set before `Prepare` is called, so that a report made during that call is
  // not missed.
  On(stage->OnPrepareFailed, [this] { failed = true; });
  On(stage->OnPrepareComplete, [this, hud] {
    // A second report must not create a second fight.
    if (HasBegun()) return;
    stage->StandAttackers();
    Begin(true, hud);
    stage->StartFight();
  });
  stage->Prepare(0);
}

PracticeFight::~PracticeFight() {
  if (stage) stage->Destroy();
}

void PracticeFight::Begin(bool autoMode, Ref<Object> hud) {
  HpLogic::ClearLvRepress();
  Battlefield3D& fight = stage->CreateFight(autoMode, hud);
  On(fight.onDecided, [this](bool attackersWon) { won = attackersWon; });
  // Waves bring units that did not come through `Add`. Those already known keep their first
  // account.
  On(fight.BattleEvent.RoundChange, [this] {
    for (Person* unit : battle().GetPersonsAll(false, false)) OpenAccount(*unit);
  });
}

void PracticeFight::StartBalls(bool autoMode) {
  battle().attackController->SetAuto(autoMode);
  battle().StartControllers();
}

// --- Units

Person& PracticeFight::Add(Team team, const Dummy& dummy) {
  constexpr float kDefendersX = 3;
  // The model keeps a pointer to this row, and a deque does not move its elements when more are
  // added at the end.
  NpcInfo& row = rows.emplace_back();  // with the id 0 it does not count as an NPC
  row.quality = dummy.quality;

  using enum PersonAttriKeyWrite;
  const auto model = std::make_shared<PersonModel>();
  model->team = team;
  model->lv = 1;
  model->npcInfo = &row;
  model->generalInfo = GeneralInfoList::GetGeneralInfoById(dummy.general);
  if (model->generalInfo)
    model->gModelInfo = GModelInfoList::GetGModelInfo(model->generalInfo->model);
  if (!model->gModelInfo) throw std::invalid_argument(Format("no general {0}", dummy.general));
  // Searches from the back, so of several skills that pass the test the last is taken; without one
  // the result is null.
  const auto lastThat = [&](auto test) {
    const auto found = std::find_if(dummy.skills.rbegin(), dummy.skills.rend(), std::mem_fn(test));
    return found == dummy.skills.rend() ? nullptr : *found;
  };
  model->SetSkills(dummy.skills, lastThat(&SkillDetailInfo::isActive1),
                   lastThat(&SkillDetailInfo::isActive2));
  model->attackDamageType = dummy.damageType;
  model->attackDistance = dummy.reach;
  model->SetPart(AttackDamageBsc, dummy.attack);
  model->SetPart(AttackIntervalBsc, dummy.interval);
  model->SetPart(HitPercentBsc, 1);
  model->SetPart(HpMaxBsc, dummy.hpMax.value_or(dummy.hp));
  // Written after the defaults, so a part listed here replaces them, such as the hit chance of 1.
  // The hit points follow once the maximum has its final value.
  for (const auto& [part, value] : dummy.parts) model->SetPart(part, value);
  model->SetHp(dummy.hp);
  model->SetMp(dummy.mp);
  model->SetMoveSpeed(dummy.moveSpeed);
  return Add(model, dummy.x.value_or(team == Team::Attack ? 0 : kDefendersX), dummy.acts);
}

Person& PracticeFight::Add(std::shared_ptr<PersonModel> model, float x, bool acts) {
  static constexpr size_t kDepths[PlayerDef::PERSON_NUM] = {2, 3, 1, 4, 0, 5};  // the middle first
  const bool attacks = model->team == Team::Attack;
  // Read before the unit joins its team: the first of a side gets place 2, the second 3, the third
  // 1, and after `PERSON_NUM` units the row starts over.
  const size_t depth = kDepths[battle().TeamOf(model->team).size() % PlayerDef::PERSON_NUM];
  (attacks ? stage->playerData.attackers : stage->playerData.defenders).push_back(model);
  // Gives the model away, so it has to come after the team was read and the player data got its
  // share.
  Person& unit = battle().PlacePerson(std::move(model), {x, 0, PlayerDef::INIT_POS[depth].z});
  unit.standsStill = !acts;
  // Opened before the events below, so whatever they set off on the unit counts as a change that
  // must be undone by the end or be allowed.
  OpenAccount(unit);
  (attacks ? battle().BattleEvent.AttackerCome : battle().BattleEvent.DefenderCome).Raise();
  unit.PersonEvent.Init.Raise();
  return unit;
}

// --- Doing things by hand

const SkillDetailInfo& PracticeFight::Keep(SkillRow skill) {
  if (!skill) throw std::invalid_argument("the skill is missing or malformed");
  // The reference is to the row behind the stored pointer, so it stays valid when the vector
  // grows.
  return *skills.emplace_back(std::move(skill));
}

bool PracticeFight::Cast(Person& caster, const PracticeSkill& skill, int multiple,
                         Person* trigger) {
  return Cast(caster, skill.Make(), multiple, trigger);
}

bool PracticeFight::Cast(Person& caster, const SkillRow& skill, int multiple, Person* trigger) {
  return caster.personSkill.TriggerSkill(Keep(skill), trigger, multiple);
}

void PracticeFight::Affect(Person& creator, Person& target, const std::string& affect,
                           const std::vector<PracticeBuff>& buffs, float factor) {
  // Wraps the affect and its buffs in a skill of their own, so that the affect can find the buffs
  // it names.
  const SkillDetailInfo& skill = Keep(PracticeSkill{.affects = {affect}, .buffs = buffs}.Make());
  target.personAffect.ExecuteAffect(skill.ExeInfo(1)->affects.front(), &creator, factor, &skill, 1);
}

BuffExecuter* PracticeFight::Buff(Person& creator, Person& carrier, const PracticeBuff& buff) {
  const SkillDetailInfo& skill = Keep(PracticeSkill{.buffs = {buff}}.Make());
  return carrier.personBuff.AddBuffExecuter(skill.buffInfos.front(), &creator, &skill, 1);
}

HpDamage PracticeFight::Strike(Person& creator, Person& target) {
  HpDamage blow = HpLogic::AttackDamage(&creator, target);
  target.personAffect.BeHpDamage(blow);
  return blow;
}

HpDamage PracticeFight::Hit(Person& creator, Person& target, float damage, DamageType type) {
  HpDamage hit =
      HpLogic::SkillDamage(damage, type, &creator, target, &Keep(PracticeSkill().Make()), 1);
  target.personAffect.BeHpDamage(hit);
  return hit;
}

HpHealing PracticeFight::Heal(Person& creator, Person& target, float healing) {
  HpHealing record =
      HpLogic::SkillHealing(healing, &creator, target, &Keep(PracticeSkill().Make()), 1);
  target.personAffect.BeHpHealing(record);
  return record;
}

// --- Time

void PracticeFight::Advance(float seconds) {
  // Rounds to whole frames: 0.6 seconds are 24 frames, while 0.01 is less than half a frame and
  // steps none.
  Engine::Get().Step(kPracticeFrame, RoundHalfAway(seconds / kPracticeFrame));
}

std::optional<bool> PracticeFight::RunToEnd(float limit) {
  // The default limit of 1000 seconds allows 40000 frames. A failed preparation stops the loop as
  // well, and the result is then empty.
  for (int frames = int(limit / kPracticeFrame); frames > 0 && !won && !failed; --frames) {
    Advance(kPracticeFrame);
  }
  return won;
}

// --- The books

void PracticeFight::OpenAccount(Person& unit) {
  if (std::ranges::count(accounts, &unit, &Account::unit) > 0) return;
  accounts.push_back({&unit, unit.personModel});
}

std::vector<std::string> PracticeFight::CloseBooks() {
  constexpr float kLongestEffect = 12, kLook = 0.25f;
  std::vector<std::string> faults;
  // An empty list is also the answer when the fight never began.
  if (!stage || !HasBegun()) return faults;
  Battlefield3D& fight = battle();
  // Timers of a paused unit stand still, so its effects could not run out during the wait below.
  fight.UnpausePersons();
  stage->EndFight();
  for (Person* unit : fight.GetPersonsAll(true, false)) {
    // Keeps the units from starting anything new while the old effects finish.
    unit->standsStill = true;
    unit->actionIdle.Idle();
  }
  const auto isHeldBack = [&] { return std::ranges::any_of(fight.attackers, &Person::IsDelayed); };
  // Looks every 0.25 seconds, which is 10 frames, and gives up after 12 seconds. It stops early
  // once nothing is lent from the pool and no attacker is held back.
  for (float waited = 0; waited < kLongestEffect; waited += kLook) {
    if (stage->pool.LentCount() == 0 && !isHeldBack()) break;
    Advance(kLook);
  }
  for (const Ref<Loan>& loan : stage->GetObject().Below<Loan>(Sweep::All)) {
    faults.push_back(loan->Describe() + " has not gone back to the pool");
  }
  if (fight.hightLight()) faults.emplace_back("a close-up has not ended");
  for (const Account& account : accounts) Audit(account, faults);
  return faults;
}

void PracticeFight::Audit(const Account& account, std::vector<std::string>& faults) const {
  const Person& unit = *account.unit;
  const PersonModel &now = unit.personModel, &then = account.opening;
  const auto fault = [&](const std::string& what) { faults.push_back(unit.name() + " " + what); };
  if (!unit.personSkill.skillExecuters.empty()) fault("still casts");
  if (!unit.personBuff.buffExecuters.empty()) fault("still carries a buff");
  // Casts and buffs are checked above even for a destroyed unit; its counters and attributes are
  // not.
  if (unit.destroyed()) return;  // nothing reaches it any more, nor needs to
  if (unit.actionSkill.looping()) fault("still loops the clip of a cast");
  // A lasting immunity is forgiven only if lasting gains are allowed and one of the unit's own
  // skills can bring it.
  if (now.HasImmuneIds() && !(allLasting && CanGrowImmune(now))) {
    fault("still refuses some buff or affect");
  }
  for (int condition = 0; condition < kConditions; ++condition) {
    // Counters are measured against 0, not against the opening account.
    const int count = now.Count(Condition(condition));
    if (count != 0) fault(Format("has the counter of condition {0} at {1}", condition, count));
  }
  for (const Attribute& attribute : Attribute::All()) {
    // An attribute's parts lie in a row from `first`: four when it has a level, otherwise two.
    for (int place = 0; place < (attribute.HasLevel() ? 4 : 2); ++place) {
      constexpr float kRounding = 1e-4f;
      const PersonAttriKeyWrite part = attribute.first + place;
      if (allLasting || lasting.contains(part)) continue;
      // Adding a float and taking it off again can leave a small rest. A part that went from 1 to
      // 1.00005 passes, one at 1.001 is reported.
      if (std::abs(now.Part(part) - then.Part(part)) <= kRounding) continue;
      fault(Format("has part {0} at {1}, not {2}", part, now.Part(part), then.Part(part)));
    }
  }
}

}  // namespace game
