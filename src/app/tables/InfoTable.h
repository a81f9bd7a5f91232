#pragma once
#include <memory>
#include <memory_resource>
#include <typeinfo>

#include "app/log/Debugger.h"
#include "app/tables/TableSource.h"
#include "engine/text/Format.h"

namespace game {

class InfoTableBase {
 public:
  virtual ~InfoTableBase() = default;
  virtual void GC() = 0;
};

/// One configuration table. Rows that are read at once, and those of split tables, are shared
/// objects; a row of any other table is made anew by each lookup.
template <class Row>
class InfoTable final : public InfoTableBase {
 public:
  static constexpr const TableSpec& spec = Row::spec;
  static constexpr bool kShared = spec.cacheAll || spec.shard;
  using Found = std::conditional_t<kShared, const Row*, std::optional<Row>>;
  using List = std::conditional_t<kShared, std::vector<const Row*>, std::vector<Row>>;

  template <class... Keys>
  Found Find(int shard, Keys... keys) {
    static_assert((sizeof...(keys) == 1 ? spec.key : spec.keys[sizeof...(keys) - 1]) != nullptr,
                  "the table has no such key");
    if constexpr (spec.cacheAll) {
      static_assert(sizeof...(keys) == 1, "a table with several keys is not cached");
      return FindCached(static_cast<int>(keys)...);
    } else {
      const std::array<int, sizeof...(keys)> numbers{static_cast<int>(keys)...};
      const TableSource::Node node = source.FindRow(shard, numbers);
      return node ? Make(node) : Found{};
    }
  }

  List All(int shard = 0) {
    return Where([](const Row&) { return true; }, shard);
  }

  /// The rows that pass a test, in document order.
  template <class Test>
  List Where(Test passes, int shard = 0) {
    List found;
    if constexpr (spec.shard && !spec.cacheAll) {
      const auto* nodes = source.Rows(shard);
      if (!nodes) return found;
      for (const TableSource::Node node : *nodes) {
        const Row* row = Make(node);
        if (row && passes(*row)) found.push_back(row);
      }
    } else {
      if (!filled) Fill();
      for (const Row& row : rows) {
        if (!passes(row)) continue;
        if constexpr (kShared) {
          found.push_back(&row);
        } else {
          found.push_back(row);
        }
      }
    }
    return found;
  }

  void GC() override {
    if constexpr (!kShared) source.Forget();
  }

 private:
  const Row* FindCached(int key) {
    if (!filled) Fill();
    const auto found = byKey.find(key);
    if (found != byKey.end()) return found->second;
    Debugger::LogWarning(Format("{0}未找到{1}", spec.name, key));
    return nullptr;
  }

  void Fill() {
    const auto* nodes = source.Rows();
    if (!nodes) return;  // not downloaded yet
    filled = true;
    rows.reserve(nodes->size());  // others point at them
    if constexpr (spec.cacheAll) byKey.reserve(nodes->size());
    for (const TableSource::Node node : *nodes) {
      if (!source.Parse(node, rows.emplace_back())) {
        rows.pop_back();
        continue;
      }
      if constexpr (spec.cacheAll && spec.key != nullptr) {
        if (const auto key = source.KeyOf(node)) byKey.emplace(*key, &rows.back());
      }
    }
    if constexpr (spec.cacheAll) source.Forget();
  }

  Found Make(TableSource::Node node) {
    if constexpr (kShared) {
      auto& kept = made[node];
      if (kept) return kept.get();
      kept = std::make_unique<Row>();
      if (!source.Parse(node, *kept)) kept.reset();
      return kept.get();
    } else {
      Row row;
      if (!source.Parse(node, row)) return {};
      return row;
    }
  }

  TableSource source{spec};
  std::vector<Row> rows;  // all of a cached table, or of one that was gone through
  std::pmr::monotonic_buffer_resource memory;
  std::pmr::unordered_map<int, const Row*> byKey{&memory};
  bool filled = false;
  std::unordered_map<TableSource::Node, std::unique_ptr<Row>> made;  // those of a split table
};

}  // namespace game
