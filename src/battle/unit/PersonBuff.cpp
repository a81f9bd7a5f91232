/*
 * Keeps the buffs that lie on one unit, from creation to end. AddBuffExecuter applies the stacking
 * rules and passes on to CreateBuffExecuter, which lists the buff, announces it and starts it. A
 * buff leaves the list when its own Destroy event calls Forget, so the methods that break buffs
 * erase nothing themselves. Questions and selective clearing go through Matching, which gathers
 * the fitting buffs into a separate vector in list order.
 */
#include "battle/unit/PersonBuff.h"

#include "battle/effects/BuffExecuter.h"
#include "battle/field/Battlefield3D.h"
#include "battle/unit/Holders.h"

namespace game {
namespace {

auto BuffOfType(BuffAffectType type) {
  return [type](const BuffInfo& buff) { return buff.affectType == type; };
}
auto BuffWithId(int id) {
  return [id](const BuffInfo& buff) { return buff.HasId(id); };
}

}  // namespace

void PersonBuff::Init() {
  On(actor.personModel.PersonModelEvent.ImmuneDebuff, [this] { ClearAllDebuff(); });
}

void PersonBuff::Destroy() {
  // Set before the buffs are broken: Forget then raises no BuffDisapear, and a buff that something
  // tries to add in answer to a break is refused by CreateBuffExecuter.
  closed = true;
  ClearAllBuffExecuters(true);
}

// --- Adding

BuffExecuter* PersonBuff::AddBuffExecuter(const BuffRow& buffInfo, Person* creator,
                                          const SkillDetailInfo* skillDetailInfo,
                                          int skillMultiple) {
  const Battlefield3D::ChainStep step(actor.battle, skillDetailInfo);
  if (!step || !buffInfo || !actor.personModel.CheckAddBuff(*buffInfo)) return nullptr;
  const std::vector<BuffExecuter*> same = GetBuffExecuters(*buffInfo);
  if (buffInfo->stack && buffInfo->resetSameOnStack) {
    for (BuffExecuter* buff : same) {
      if (!buff->destroyed()) buff->ResetExecute();
    }
  }
  // A buff that doesn't stack counts as full even with none present, hence the test for an empty
  // list below. With a stackLimit of 3, two of the same leave room for a new one, while three send
  // the code to the oldest.
  const bool isFull = !buffInfo->stack || int(same.size()) == buffInfo->stackLimit;
  if (isFull && !same.empty() && !same.front()->destroyed()) {
    BuffExecuter& oldest = *same.front();
    // The same row is only restarted, so neither BuffCreate nor BuffAdd is raised for it. A match
    // with another id is broken instead, and the new buff takes its place.
    if (oldest.buffInfo->id == buffInfo->id) {
      oldest.ResetExecute();
      return &oldest;
    }
    oldest.Break();
  }
  return CreateBuffExecuter(buffInfo, creator, skillDetailInfo, skillMultiple);
}

BuffExecuter* PersonBuff::CreateBuffExecuter(const BuffRow& buffInfo, Person* creator,
                                             const SkillDetailInfo* skillDetailInfo,
                                             int skillMultiple) {
  if (closed) return nullptr;
  const auto buff = BuffExecuter::Make(buffInfo, creator, actor, skillDetailInfo, skillMultiple);
  if (!buff) return nullptr;
  // Subscribed before the buff is listed and started, so that an end during the events or Start
  // still reaches Forget. The raw pointer matters: a shared one, stored in the buff's own event,
  // would keep the buff alive by itself.
  On(buff->BuffExecuterEvent.Destroy, [this, ended = buff.get()] { Forget(*ended); });
  buffExecuters.push_back(buff);
  if (Present(creator)) creator->PersonEvent.BuffCreate.Raise(*buff, actor);
  actor.PersonEvent.BuffAdd.Raise(*buff, creator);
  // Listeners of the two events above may already have ended the buff. The caller still gets its
  // pointer and can ask destroyed().
  if (!buff->destroyed()) buff->Start();
  return buff.get();
}

void PersonBuff::Forget(BuffExecuter& ended) {
  const auto listed = std::ranges::find(buffExecuters, &ended, &std::shared_ptr<BuffExecuter>::get);
  if (listed == buffExecuters.end()) return;
  // Erasing drops the list's reference while the buff is still raising its Destroy event and is
  // needed for BuffDisapear, so it is handed over first.
  actor.battle.KeepForFrame(*listed);
  buffExecuters.erase(listed);
  if (!closed) actor.PersonEvent.BuffDisapear.Raise(ended, actor);
}

// --- Asking

std::vector<BuffExecuter*> PersonBuff::Matching(const Test& test) const {
  std::vector<BuffExecuter*> found;
  for (const auto& buff : buffExecuters) {
    if (test(*buff->buffInfo)) found.push_back(buff.get());
  }
  return found;
}

std::vector<BuffExecuter*> PersonBuff::GetBuffExecuters(const BuffInfo& buffInfo) const {
  return Matching([&](const BuffInfo& buff) { return buff.Same(buffInfo); });
}

std::vector<BuffExecuter*> PersonBuff::GetBuffExecuters(int buffOriginalId) const {
  return Matching(BuffWithId(buffOriginalId));
}

BuffExecuter* PersonBuff::GetBuffExecuter(const BuffInfo& buffInfo) const {
  const std::vector<BuffExecuter*> same = GetBuffExecuters(buffInfo);
  return same.empty() ? nullptr : same.front();
}

int PersonBuff::GetCountById(int buffOriginalId) const {
  return int(GetBuffExecuters(buffOriginalId).size());
}

bool PersonBuff::HasBuffs(std::span<const int> buffIds) const {
  return std::ranges::any_of(buffIds, [this](int id) { return HasBuff(id); });
}

bool PersonBuff::HasGain() const { return !Matching(BuffOfType(BuffAffectType::Gain)).empty(); }
bool PersonBuff::HasDebuff() const { return !Matching(BuffOfType(BuffAffectType::Debuff)).empty(); }

// --- Clearing

void PersonBuff::BreakClearable(const Test& test, bool onlyNewest) {
  for (BuffExecuter* buff : NewestFirst(Matching(test))) {
    // Breaking one buff may end others already gathered, so each is asked again. Skipped buffs
    // don't count for onlyNewest: if the newest of three can't be cleared, the second newest is
    // broken.
    if (buff->destroyed() || !buff->buffInfo->clearEnabled) continue;
    buff->Break();
    if (onlyNewest) return;
  }
}

void PersonBuff::ClearAllDebuff() { BreakClearable(BuffOfType(BuffAffectType::Debuff)); }
void PersonBuff::ClearAllGain() { BreakClearable(BuffOfType(BuffAffectType::Gain)); }
void PersonBuff::ClearBuffExecuterById(int originalId) { BreakClearable(BuffWithId(originalId)); }
void PersonBuff::ClearOneBuffExecuterById(int originalId) {
  BreakClearable(BuffWithId(originalId), true);
}

void PersonBuff::ClearAllBuffExecuters(bool clearNotClearEnabled) {
  for (const auto& buff : NewestFirst(buffExecuters)) {
    if (!buff->destroyed() && (clearNotClearEnabled || buff->buffInfo->clearEnabled)) buff->Break();
  }
}

void PersonBuff::Pause() { SetEachPaused(NewestFirst(buffExecuters), true); }
void PersonBuff::Unpause() { SetEachPaused(NewestFirst(buffExecuters), false); }

std::string PersonBuff::Describe() const { return actor.Describe(); }

}  // namespace game
