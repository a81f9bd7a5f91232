#pragma once
#include "battle/model/units/PersonModel.h"
#include "engine/objects/Owner.h"

namespace game {

/// The buffs that lie on a unit. An id names a buff by its own number or by that of its family.
class PersonBuff final : public Owner {
 public:
  explicit PersonBuff(Person& actor) : actor(actor) {}
  PersonBuff(const PersonBuff&) = delete;
  void Init();
  /// Breaks every buff, tells nobody, and takes no more.
  void Destroy();

  std::vector<std::shared_ptr<BuffExecuter>> buffExecuters;  // the oldest first

  /// Adds a buff by the rules of stacking. Returns the new one, or the old one that was restarted
  /// in its place, or null when the unit refuses it.
  BuffExecuter* AddBuffExecuter(const BuffRow& buffInfo, Person* creator,
                                const SkillDetailInfo* skillDetailInfo, int skillMultiple);
  /// The same without any rule.
  BuffExecuter* CreateBuffExecuter(const BuffRow& buffInfo, Person* creator,
                                   const SkillDetailInfo* skillDetailInfo, int skillMultiple);

  bool HasBuff(int buffId) const { return GetCountById(buffId) > 0; }
  bool HasBuffs(std::span<const int> buffIds) const;
  int GetCountById(int buffOriginalId) const;
  bool HasGain() const;
  bool HasDebuff() const;
  BuffExecuter* GetBuffExecuter(const BuffInfo& buffInfo) const;
  std::vector<BuffExecuter*> GetBuffExecuters(const BuffInfo& buffInfo) const;
  std::vector<BuffExecuter*> GetBuffExecuters(int buffOriginalId) const;

  // --- Each breaks only buffs that may be cleared, unless it is told otherwise

  void ClearAllDebuff();
  void ClearAllGain();
  void ClearBuffExecuterById(int originalId);
  void ClearOneBuffExecuterById(int originalId);  // the newest
  void ClearAllBuffExecuters(bool clearNotClearEnabled);

  void EndFight() { Destroy(); }
  void Pause();
  void Unpause();

  std::string Describe() const override;

 private:
  using Test = std::function<bool(const BuffInfo&)>;
  std::vector<BuffExecuter*> Matching(const Test& test) const;
  void BreakClearable(const Test& test, bool onlyNewest = false);
  void Forget(BuffExecuter& ended);

  Person& actor;
  bool closed = false;
};

}  // namespace game
