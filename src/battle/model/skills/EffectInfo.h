#pragma once
#include "app/tables/Columns.h"

namespace game {

/// An effect that shows on a unit: which one, where on the unit, and for how long.
struct EffectInfo {
  static constexpr float kSeconds = 5;

  std::string path;
  int attachment = 0;       // an `AttachmentDef`
  float length = kSeconds;  // -1 = until it is taken away

  /// The resource of an effect, which is also what its object is called.
  static std::string GetEffectName(std::string_view path) { return "Effects/" + std::string(path); }

  void Parse(Columns& row) {
    const TextParts fields(row.Inner(), ',');
    if (!fields.IsInt(1)) return row.Spoil("attachment", row.Inner());
    path = fields.Text(0);
    attachment = fields.Int(1);
    if (fields.Count() == 3) length = fields.Float(2);
  }
};

}  // namespace game
