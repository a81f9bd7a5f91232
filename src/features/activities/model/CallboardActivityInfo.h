#pragma once
#include "app/tables/Tables.h"

namespace game {

/// Tells whether the call board shows a kind of event, and where its button leads.
struct CallboardActivityInfo {
  static constexpr TableSpec spec{.name = "callboard_activity", .key = "id", .bundle = ClientDB};
  int id = 0;  // an `ActivityId`
  bool callboard = false;
  std::string go_show;

  void Parse(Columns& row) {
    row("id", id);
    row("callboard", callboard);
    row.Optional("go_show", go_show);
  }
};

struct CallboardActivityInfoList {
  static std::optional<CallboardActivityInfo> GetCallboardActivityInfo(int id) {
    return Find<CallboardActivityInfo>(id);
  }
};

}  // namespace game
