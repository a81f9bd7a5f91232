#pragma once
#include <array>

#include "engine/base/Vectors.h"

namespace game {

/// The measures of the battle stage, in units of the scene.
struct PlayerDef {
  static constexpr float INIT_MODEL_SCALE = 0.85f;
  static constexpr float SCALE_FACTOR = 0.01f;       // from pixels to units
  static constexpr float BATTLE_CAMERA_ROTATE = 15;  // degrees downwards
  static constexpr float BATTLE_CAMERA_WIDTH = 11.36f, BATTLE_CAMERA_HEIGHT = 6.4f;
  static constexpr float BATTLE_Z_MAX_IN_BG = 4, BATTLE_Z_MIN_IN_BG = 1;
  static constexpr int PERSON_NUM = 6;  // of one side: five generals and a helper

  // Heights on the backdrop as depths on the floor
  static constexpr float kCameraSlope = 0.26794919f;  // tan 15 degrees
  static constexpr float BATTLE_Z_MAX = BATTLE_Z_MAX_IN_BG / kCameraSlope;
  static constexpr float BATTLE_Z_MIN = BATTLE_Z_MIN_IN_BG / kCameraSlope;
  static constexpr float BATTLE_Z = BATTLE_CAMERA_HEIGHT / kCameraSlope;

  /// The places of a side: x goes by the order of the line-up, z by height.
  static inline const std::array<engine::Vector3, PERSON_NUM> INIT_POS{{{0, 0, 6.330127f},
                                                                        {0.72f, 0, 7.530128f},
                                                                        {1.44f, 0, 8.730127f},
                                                                        {2.16f, 0, 9.930127f},
                                                                        {2.88f, 0, 11.13013f},
                                                                        {3.6f, 0, 12.33013f}}};
};

}  // namespace game
