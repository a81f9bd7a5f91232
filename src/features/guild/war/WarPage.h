#pragma once

#include "features/guild/GuildScene.h"
#include "features/guild/model/UnionUwLvInfo.h"

namespace game {

/// Base of the five pages of the guild war, which its scene opens and closes by its tabs.
class WarPage : public PanelBase {
 protected:
  static constexpr DialogSpec SpecOf(PanelName name, const char* skin) {
    return {.panelSign = name,
            .skin = skin,
            .showStyle = Nomal,
            .maskStyle = None,
            .isCloseWhenClick = false,
            .endsWithScene = true};
  }

  ArmGroupModel& armModel = GetModel<ArmGroupModel>();
};

}  // namespace game
