#pragma once
#include "cards/model/GeneralInfo.h"
#include "ui/common/LogicCommon.h"

namespace game {

/// Shows a general's portrait cut to a circle.
inline void ShowRoundHead(Sprite& icon, const GeneralInfo& general, bool grey = false) {
  using enum LogicCommon::AtlasType;
  icon.SetAtlas(LogicCommon::GetUIAtlas(grey ? HeadCircularGray : HeadCircular));
  icon.SetSpriteName(std::to_string(general.pic));
}

}  // namespace game
