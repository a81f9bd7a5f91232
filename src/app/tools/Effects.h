#pragma once
#include <vector>

#include "engine/objects/Component.h"
#include "engine/widgets/Widget.h"

namespace engine {
class Particles;
}

namespace game {

using namespace engine;

/// Keeps effects among the widgets of a screen: all that is drawn on and below its object stays
/// right above one widget.
class UIParticle final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);
  Ref<Widget> GetWidget() const { return widget; }
  void SetWidget(Ref<Widget> value);

 protected:
  void Enabled() override { SetWidget(widget); }

 private:
  Ref<Widget> widget;
};

/// Decoration that players can switch off; the setting counts when the scene begins.
class EffectCover final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);
  std::vector<Ref<Object>> particle;

 protected:
  void FirstFrame() override;
};

/// Takes an effect away once the last of its particles is gone.
class AutoDestructParticleSystem final : public Component {
 protected:
  void FirstFrame() override;
  void LateFrame() override;

 private:
  std::vector<Ref<Particles>> particles;
};

/// Makes the particles below an object as large as it is scaled, and has them begin anew. Every
/// call multiplies again.
void ResizeParticles(Object& object);

/// The names under which skins know the components of this floor.
void AddAppTypes(ComponentTypes& types);

}  // namespace game
