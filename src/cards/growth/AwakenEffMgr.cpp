/*
 * Tints the three particle showers from a table of six colour triples and restarts them; on
 * creation it takes the last triple, orange.
 */
#include "cards/growth/AwakenEffMgr.h"

namespace game {
namespace {

using AwakenEffColor = std::array<Vector3, 3>;  // of each shower, from 0 to 255

constexpr std::array<AwakenEffColor, 6> kAwakenColors{{
    {{{255, 255, 255}, {255, 255, 255}, {255, 255, 255}}},  // white
    {{{18, 242, 0}, {26, 246, 69}, {6, 184, 6}}},           // green
    {{{18, 77, 515}, {26, 60, 249}, {50, 76, 246}}},        // blue, brighter than full
    {{{85, 34, 221}, {84, 43, 208}, {85, 51, 248}}},        // purple
    {{{255, 66, 54}, {255, 0, 0}, {196, 43, 39}}},          // red
    {{{246, 139, 4}, {253, 135, 9}, {255, 106, 9}}},        // orange
}};

}  // namespace

void AwakenEffMgr::Created() { SetColor(int(kAwakenColors.size()) - 1); }

void AwakenEffMgr::SetColor(int index) {
  for (int i = 0; i < showers.Count(); ++i) {
    if (index >= 0 && index < std::ssize(kAwakenColors)) {
      // Channels are scaled from 255 to 1, so the 515 in the blue row is handed on as about 2.02.
      const Vector3 color = kAwakenColors[size_t(index)][size_t(i)] / 255.0f;
      showers[i]->SetStartColor({color.x, color.y, color.z});
    }
    // Outside the range check, so an index of -1 or 6 still replays the showers.
    showers[i]->Restart();
  }
}

}  // namespace game
