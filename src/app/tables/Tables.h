#pragma once
#include <concepts>

#include "app/tables/InfoTable.h"

namespace game {

/// All configuration tables, each read when first asked for. They outlive the session.
class Tables {
 public:
  Tables();
  ~Tables();
  static Tables& Get() { return current ? *current : Make(); }

  template <class Row>
  InfoTable<Row>& Of() {
    const size_t slot = slotOf<Row>;
    if (slot >= tables.size()) tables.resize(slot + 1);
    if (!tables[slot]) tables[slot] = std::make_unique<InfoTable<Row>>();
    return static_cast<InfoTable<Row>&>(*tables[slot]);
  }

  /// Has the table read again when next asked for. Rows that someone still holds stay.
  template <class Row>
  void Remove() {
    InfoTable<Row>& table = Of<Row>();
    for (auto& one : tables) {
      if (one.get() == &table) removed.push_back(std::move(one));
    }
  }

  /// Drops the documents of tables whose rows are made by each lookup.
  void GC();

 private:
  static Tables& Make();

  // Lookups are many, so neither the tables nor one among them is searched for.
  static inline Tables* current = nullptr;
  static inline size_t slots = 0;
  template <class Row>
  static inline const size_t slotOf = slots++;

  std::vector<std::unique_ptr<InfoTableBase>> tables, removed;
};

// How code reads tables: `if (const auto row = Find<BackPayInfo>(600)) Show(row->reward);`

/// Returns the row of a key, or nothing. Only a table that is read at once logs a miss.
template <class Row, class... Keys>
typename InfoTable<Row>::Found Find(Keys... keys) {
  int shard = 0;
  if constexpr (Row::spec.shard != nullptr) {
    static_assert(sizeof...(keys) == 1, "name the part with FindIn");
    shard = Row::spec.shard(static_cast<int>(keys)...);
  }
  return Tables::Get().Of<Row>().Find(shard, keys...);
}

/// What `Find<Row>(key)` means inside a component, which has a `Find` of its own.
template <class Row, class... Keys>
auto FindRow(const TableSpec&, Keys... keys) {
  return Find<Row>(keys...);
}

/// The same in a part of a split table that something else than the key decides.
template <class Row, class... Keys>
typename InfoTable<Row>::Found FindIn(int shard, Keys... keys) {
  return Tables::Get().Of<Row>().Find(shard, keys...);
}

/// Every row in document order.
template <class Row>
typename InfoTable<Row>::List All(int shard = 0) {
  return Tables::Get().Of<Row>().All(shard);
}

/// The rows whose field has a value, in document order: `Where(&UnlockInfo::unlockLv, level)`.
template <class Row, class Member, class Value>
typename InfoTable<Row>::List Where(Member Row::*field, const Value& value) {
  return Tables::Get().Of<Row>().Where([&](const Row& row) { return row.*field == value; });
}

}  // namespace game
