#pragma once
#include "battle/effects/BuffExecuter.h"

namespace game {

/// The affects that a buff has applied, each with the row that takes it back.
class RevertList {
 public:
  explicit RevertList(BuffExecuter& buff) : buff(buff) {}

  /// Keeps nothing of an affect that the unit refuses.
  void Apply(Person& unit, const AffectInfo& affect) {
    const auto applied = buff.AffectOne(unit, affect);
    if (applied) entries.push_back({&unit, applied->GetRevertAffect()});
    if (buff.destroyed()) RevertAll();  // the affect itself has ended the buff
  }

  bool Holds(const Person* unit) const {
    return std::ranges::find(entries, unit, &Entry::unit) != entries.end();
  }

  /// Takes back, in the order of applying, what lies on the units that pass the test.
  void RevertIf(const std::function<bool(const Person*)>& test) {
    std::vector<Entry> going;
    std::ranges::copy_if(entries, std::back_inserter(going), test, &Entry::unit);
    std::erase_if(entries, [&](const Entry& entry) { return test(entry.unit); });
    for (const Entry& entry : going) {
      if (entry.revert) buff.AffectOne(*entry.unit, *entry.revert);
    }
  }
  void RevertAll() {
    RevertIf([](const Person*) { return true; });
  }

 private:
  struct Entry {
    Person* unit;
    std::optional<AffectInfo> revert;
  };
  BuffExecuter& buff;
  std::vector<Entry> entries;
};

}  // namespace game
