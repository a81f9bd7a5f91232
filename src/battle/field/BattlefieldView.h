#pragma once
#include "battle/model/PlayerDef.h"
#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// Moves the camera along the lane to the point that is watched.
class BattlefieldView final : public Component {
 public:
  Event<> onMove;
  Event<> onReachTarget;
  Event<> onUpdate;  // every frame, in a pause too

  float xTarget = 0;
  float xTargetSpeed = 3.2f;  // units a second of game time

  float x() const { return place; }
  float left() const { return place - PlayerDef::BATTLE_CAMERA_WIDTH / 2; }
  float right() const { return place + PlayerDef::BATTLE_CAMERA_WIDTH / 2; }

  /// Jumps there and stays.
  void SetX(float value) {
    SetPostion(value);
    xTarget = value;
  }
  /// Jumps there and glides on to the target.
  void SetPostion(float value);

 private:
  void Frame() override;
  float place = 0;
};

}  // namespace game
