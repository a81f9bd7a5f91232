#pragma once

#include "features/shared/players/PlayerHead.h"

namespace game {

/// Shows a member's head from its text. `otherwise` names the heads that stand in for a bad text.
inline void ShowMemberHead(PlayerHead& head, const std::string& text, int quality,
                           HeadText::Else otherwise) {
  const HeadText portrait = HeadText::Parse(text, otherwise);
  head.Show(portrait.id, quality, portrait.kind == "s");
}

}  // namespace game
