// The life of a cast: wind-up, close-up, execution and end.
#include "battle/skills/SkillExecuter.h"

#include "app/sound/SoundMgr.h"
#include "app/tools/RandomTool.h"
#include "battle/effects/SkillTriggerCombo.h"
#include "battle/field/BattlefieldView.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/motion/Material.h"

namespace game {
namespace {

// A rise effect with this path gets its words from the skill's row and is moved by KeepInSight.
constexpr std::string_view kLetterEffect = "Letter";

/// The letter stands behind its caster. Where the screen ends there, or a partner would hide it, it
/// takes the next free place behind or before one of them.
void KeepInSight(Object& letter, Person& caster, Persons partners) {
  // `behind` keeps its sign: with the caster at 10 and the figure of the letter at 7 it is 3, and
  // -3 with the figure at 13.
  const float place = letter.Find("Figure")->WorldPosition().x, behind = caster.x() - place;
  const float half = std::abs(behind);               // of its width
  const BattlefieldView& view = caster.battle.view;  // glides on in a close-up
  const float reach = PlayerDef::BATTLE_CAMERA_WIDTH / 2 - half;
  // The bounds are the overlap of the view now and the view it glides to, so the letter fits into
  // both. With the view at 0, its target at 4 and a reach of 5, x may run from -1 to 5.
  const float low = std::max(view.x(), view.xTarget) - reach;
  const float high = std::min(view.x(), view.xTarget) + reach;
  // The caster goes first so that the places beside him are tried before those beside his
  // partners. The list is a copy, so the cast's own partners do not change.
  partners.insert(partners.begin(), &caster);
  const auto isFree = [&](float x) {
    const auto hides = [=](const Person* unit) { return std::abs(unit->x() - x) < half * 0.8f; };
    return x >= low && x <= high && std::ranges::none_of(partners, hides);
  };
  // The letter's own place, pushed back inside the bounds, comes first; it is also the fallback
  // when no place is free.
  std::vector<float> places{std::max(low, std::min(place, high))};
  for (const Person* unit : partners) {
    // With `behind` at 3, a unit at 12 offers 9 and then 15.
    places.insert(places.end(), {unit->x() - behind, unit->x() + behind});
  }
  const auto found = std::ranges::find_if(places, isFree);
  const float better = found != places.end() ? *found : places.front();
  // Places are measured at the figure inside the letter, so the letter moves by the difference and
  // is not set to the place itself.
  letter.SetWorldPosition(letter.WorldPosition() + Vector3(better - place, 0, 0));
}

// Fills itself while it is built, so the registry that All returns already has its entries.
struct AllSkillExecuters : SkillExecuters {
  AllSkillExecuters() : SkillExecuters("skill executer") { AddSkillExecuters(*this); }
};

}  // namespace

SkillExecuters& SkillExecuter::All() { return Service<AllSkillExecuters>(); }

// The cast refers to the skill and its row without copying them; keptSkill shares ownership of the
// skill, if it has a shared owner, for as long as the cast exists. `args` is built from members
// declared before it, so their order in the class matters.
SkillExecuter::SkillExecuter(const Given& given)
    : Scope(given.caster.battle),
      skillDetailInfo(&given.skillDetailInfo),
      skillExeInfo(given.skillExeInfo),
      caster(given.caster),
      trigger(given.trigger),
      multiple(given.multiple),
      args(skillExeInfo.executeArgs, {skillDetailInfo->id, "executer", skillExeInfo.executeId}),
      keptSkill(skillDetailInfo->weak_from_this().lock()) {}

std::shared_ptr<SkillExecuter> SkillExecuter::Make(const SkillDetailInfo& skill, Person& caster,
                                                   Person* trigger, int multiple) {
  if (const SkillExeInfo* row = skill.ExeInfo(multiple)) {
    // The number of balls chooses the row, and the row's executeId chooses the class.
    return All().Make(row->executeId, {skill, *row, caster, trigger, multiple});
  }
  ExeArgs({}, {skill.id, "size", multiple}).Complain(0, "the executer row is missing");
  return nullptr;
}

// Goes by this list alone, so a new executer that needs the body is not recognised until its id is
// added.
bool SkillExecuter::HasActionLoop(const SkillExeInfo& row) {
  constexpr int kIds[] = {35,   61,   63,   68,   606,  1101, 1402, 1601,   1605,  1802,
                          3501, 3506, 5303, 5404, 5901, 7101, 7401, 105902, 106105};
  return std::ranges::find(kIds, row.executeId) != std::end(kIds);
}

/// Whatever part of an argument looks like a path is an effect, so no class needs a list of its
/// own.
std::vector<std::string> SkillExecuter::ParseAsset(const SkillExeInfo& row) {
  constexpr int kCharge = 5303;  // names its two effects itself
  std::vector<std::string> names;
  if (row.executeId == kCharge) names = {"53/1_5303_02_1", "53/1_5303_1_0.7"};
  for (std::string argument : row.executeArgs) {
    // Makes one separator of the two before the split, so a path behind a colon becomes a part of
    // its own: "10:a/b" yields "a/b", while "10" has no slash and is dropped.
    std::ranges::replace(argument, ':', '|');
    std::ranges::copy_if(SplitText(argument), std::back_inserter(names),
                         [](const std::string& part) { return part.find('/') != part.npos; });
  }
  for (std::string& name : names) name = ResourceMgr::GetPath(ResourceType::Effect, name);
  return names;
}

std::string SkillExecuter::Describe() const {
  return Format("skill {0} of {1}", skillDetailInfo->id, caster.name());
}

// --- The wind-up

void SkillExecuter::Start() {
  if (caster.personModel.forbidSkill() && !skillDetailInfo->triggerInfo.triggerOnForbid) {
    Debugger::LogError(Format("逻辑错误,禁魔状态下释放技能{0}", skillDetailInfo->id));
  }
  // Stops whichever of the start sounds still plays from an earlier cast, before one of them is
  // drawn.
  for (const std::string& sound : skillExeInfo.sndStart) Service<SoundMgr>().StopSound(sound);
  bf3D.PlaySound(RandomTool::GetRandom(skillExeInfo.sndStart));
  // Has to come before the event, the clips, the effects and the close-up, which can all depend on
  // the partners.
  if (skillDetailInfo->isCombo()) FindComboPersons();
  caster.PersonEvent.ExecuteSkillStart.Raise(*skillDetailInfo, multiple, trigger);
  // A listener may have ended the cast; nothing more may be started for it then.
  if (!IsAlive()) return;
  SkillExecuterEvent.Start.Raise();
  if (skillExeInfo.faceX) caster.FaceAlong(caster.faceRight());
  OnRise();
  StartActionRise();
  ShowRiseEffects();
  if (skillExeInfo.hasHightLightTime()) StartHL();
  if (caster.paused()) Pause();
  // Without a rise time the skill executes right here, inside Start, and may be over when this
  // returns; the check below then keeps an ended cast from subscribing.
  NowOrAfter(skillExeInfo.riseTime, [this] { StartExecute(); });
  if (!IsAlive()) return;

  PersonEvents& events = caster.PersonEvent;
  if (skillExeInfo.breakOnDie) On(events.DieStart, [this] { Break(); });
  // The event names the cast that was cut, as the caster may have others. This one counts only
  // during execution, the next only before it.
  On(events.SkillLoopBeBreak, [this](SkillExecuter* cut) {
    if (cut == this && executing()) Break();
  });
  On(events.SkillRiseBeBreak, [this](SkillExecuter* cut) {
    if (cut == this && !executing()) Break();
  });
  ListenToCaster();
}

void SkillExecuter::FindComboPersons() {
  const SkillTriggerCombo* combo = SkillTriggerCombo::Of(caster, skillDetailInfo->id);
  if (combo) comboPersons = Without(combo->useComboPersons, &caster);
}

Person* SkillExecuter::GetComboPersonByGid(int gid) const {
  // Returns null for a general who is not among the partners, which includes the caster, as
  // FindComboPersons leaves him out.
  const auto found = std::ranges::find(
      comboPersons, gid, [](const Person* unit) { return unit->personModel.generalInfo->id; });
  return found == comboPersons.end() ? nullptr : *found;
}

void SkillExecuter::StartActionRise() {
  if (skillExeInfo.hasActionRise()) caster.actionSkill.PlayRise(*this, skillExeInfo.actionRiseName);
  for (const auto& general : skillExeInfo.comboGenerals) {
    Person* partner = GetComboPersonByGid(general.gid);
    if (!Present(partner) || general.riseName.empty()) continue;
    // A partner whose body is already busy with a skill is not interrupted and gets no clip.
    if (!partner->actionSkill.riseingOrLooping()) {
      partner->actionSkill.PlayRise(*this, general.riseName);
    }
  }
}

void SkillExecuter::ShowRiseEffects() {
  for (const EffectInfo& effect : skillExeInfo.riseEffects) {
    const Ref<Object> shown = ShowOn(caster, effect);
    if (!shown) continue;
    // Kept so that Break can return the effect early, while the wind-up still runs.
    riseEffects.push_back(shown->Get<Loan>());
    // Null for other effects than the letter, so only that one is given words and moved.
    const SkillInfo* row = effect.path == kLetterEffect ? skillDetailInfo->skillInfo() : nullptr;
    if (const Ref<Dye> letter = shown->Get<Dye>(); letter && row) letter->SetWords(row->pic);
    if (row) KeepInSight(*shown, caster, comboPersons);
  }
  for (const auto& general : skillExeInfo.comboGenerals) {
    Person* partner = GetComboPersonByGid(general.gid);
    if (!partner) continue;
    const ActionSkill& body = partner->actionSkill;
    // Shows effects only on a partner whose body plays for this very cast; StartActionRise must
    // therefore have run before.
    if (body.skillExecuterRise() != this && body.skillExecuterLoop() != this) continue;
    for (const EffectInfo& effect : general.riseEffects) ShowOn(*partner, effect);
  }
  for (const EffectInfo& effect : skillExeInfo.riseUIEffects) {
    riseEffects.push_back(
        bf3D.CreateUIEffect(caster.team(), effect.path, effect.length).Get<Loan>());
  }
  if (skillExeInfo.hasScene()) bf3D.CreateScene(skillExeInfo.scene, skillExeInfo.sceneLength);
  for (const EffectInfo& effect : skillExeInfo.bgUIEffects) {
    bf3D.CreateBgUIEffect(caster.team(), effect.path, effect.length);
  }
}

/// In a combo's close-up the partners may not strike, and nobody else may cast.
void SkillExecuter::StartHL() {
  if (!IsAlive()) return;
  std::vector<Holding> bans;
  bf3D.StartHightLightPerson(caster);
  for (Person* partner : comboPersons) {
    bf3D.StartHightLightPerson(*partner);
    bans.push_back(HoldOn(*partner, {Condition::ForbidAttack}));
  }
  // For a skill that is no combo this list is empty, so nobody is forbidden to cast.
  for (Person* unit : skillDetailInfo->isCombo() ? bf3D.GetPersonsAll(false, false) : Persons()) {
    if (unit == &caster || IsAmong(unit, comboPersons)) continue;
    bans.push_back(HoldOn(*unit, {Condition::ForbidSkill}));
  }
  // Undoes the whole close-up in one step, whether the timer below releases it or Break does so
  // earlier.
  closeUp = AtEnd([this, bans]() mutable {
    bf3D.StopHightLightPerson(caster);
    for (Person* partner : comboPersons) bf3D.StopHightLightPerson(*partner);
    for (Holding& ban : bans) ban.Release();
  });
  After(skillExeInfo.hightLightTime, [this] { closeUp.Release(); });
}

// --- Execution and end

void SkillExecuter::StartExecute() {
  caster.PersonEvent.ExecuteSkillStartExe.Raise(*skillDetailInfo, multiple);
  if (!IsAlive()) return;
  // Set before OnExecute, so that a cast which ends inside it still gets its BeforeEnd. One ended
  // by a listener of the event above does not, as it has not executed.
  current = State::Executeing;
  bf3D.PlaySound(skillExeInfo.sndExe);
  OnExecute();
}

void SkillExecuter::Break() {
  // Setting the flag first makes a second Break from a listener return at once. Destroy reads the
  // same flag to leave out ExecuteSkillEnd.
  if (!IsAlive() || std::exchange(broken, true)) return;
  if (executing()) {
    SkillExecuterEvent.BeBreakOnExe.Raise();
  } else {
    // The close-up and the rise effects are cut short only in the wind-up; a break during
    // execution goes straight to the event.
    closeUp.Release();
    for (const Ref<Loan>& effect : riseEffects) {
      if (effect) effect->Return();
    }
    SkillExecuterEvent.BeBreakOnRise.Raise();
  }
  Destroy();
}

void SkillExecuter::Destroy() {
  if (!IsAlive()) return;
  // Keeps the object until its callers have returned, since Destroy is often reached from one of
  // its own methods.
  bf3D.KeepForFrame(shared_from_this());
  Silence();
  // Runs before ReleaseAll, so a class can still use what the cast holds.
  if (executing()) BeforeEnd();
  ReleaseAll();
  if (!broken) caster.PersonEvent.ExecuteSkillEnd.Raise(*skillDetailInfo, multiple);
  SkillExecuterEvent.End.Raise();
  // Changed last, so after an execution executing() is still true in BeforeEnd and for listeners
  // of End.
  current = State::End;
}

}  // namespace game
