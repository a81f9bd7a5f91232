#pragma once
#include <string>
#include <vector>

#include "engine/input/Pointer.h"
#include "engine/motion/ClipSet.h"

namespace game {

using namespace engine;

struct GeneralInfo;
struct GModelInfo;

/// A general alive on a screen: he stands idle, shows off when he is tapped, and turns when he is
/// dragged. Base of the two ways in which he is put there.
class GeneralView : public Component, public PointerListener {
 public:
  // --- Who is shown. The same one again goes on with what he does; null or 0 empties the place.

  void SetGeneral(const GModelInfo* model, bool shadow = false, int skin = 0);
  void SetGeneral(const GeneralInfo* general, bool shadow = false, int skin = 0);
  void SetGeneralByGId(int general, bool shadow = false, int skin = 0);
  void SetGeneralByGModelId(int model, bool shadow = false, int skin = 0);

  // --- How he stands

  float cameraAngle() const { return angle; }  // from how high he is looked at, in degrees
  void SetCameraAngle(float degrees);
  float rotationY() const { return yaw; }
  void SetRotationY(float degrees);
  float maxHeight() const { return highest; }  // on the screen; negative = no bound
  void SetMaxHeight(float height);
  float minHeight() const { return lowest; }
  void SetMinHeight(float height);

  // --- Touch

  bool clickEnabled() const { return clicks; }
  void SetClickEnabled(bool value);
  bool rotateEnabled() const { return rotates; }
  void SetRotateEnabled(bool value);

  // --- What he does. One that ends leads back to standing idle.

  /// With `idlePlay` he does it only while he stands idle.
  void PlayAction(const std::string& action, ClipWrap wrap = ClipWrap::Default,
                  bool idlePlay = false);
  void PlayQueueAction(const std::vector<std::string>& actions);
  void PlayActionBySkillId(int skill);
  void PlayActionByRandom();

  void Pressed(bool down) override;
  void Dragged(Vector2 way) override;
  bool TakesDrags() const override { return true; }  // a drag is no tap, turning or not

 protected:
  explicit GeneralView(float cameraAngle) : angle(cameraAngle) {}
  void Created() override;
  void Enabled() override;
  void Disabled() override;

  virtual void TakeIn(Object& figure) = 0;  // hangs him up where he is seen
  virtual void ApplyAngle() = 0;
  virtual void UpdateSize() = 0;

  const GModelInfo* Model() const { return model; }
  Ref<Object> Figure() const { return figure; }
  TapBox& Area() { return *area; }

 private:
  void UpdateGeneral();
  void UpdateArea();
  void PlayShowSound();
  void StopShowSound();

  const GModelInfo* model = nullptr;
  bool shadow = false;
  int skin = 0;
  Ref<Object> figure;
  Ref<TapBox> area;
  float angle, yaw = 180, highest = -1, lowest = -1;
  bool clicks = true, rotates = true, pressed = false;
  std::string showSnd;
};

}  // namespace game
