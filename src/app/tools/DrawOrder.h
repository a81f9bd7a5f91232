#pragma once
#include <optional>
#include <vector>

#include "engine/motion/Material.h"
#include "engine/widgets/Panel.h"

// Components with which skins put things of the scene in order with widgets. `UIParticle` keeps
// them above one widget; these give them a fixed queue.
namespace game {

using namespace engine;

/// Draws what is on its object right after a panel.
class UIRendererSorting final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);
  Ref<Panel> targetPanel;
  int renderQueueOffset = 0;

 protected:
  void FirstFrame() override;
};

/// Draws the trails and shapes below its object together with a widget or, without one, with a
/// panel. The widget is waited for.
class FixTrailRenderer final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);
  Ref<Widget> widget;
  Ref<Panel> panel;

  /// Takes up where the widget is drawn by now.
  void ResetRenderQueue();

 protected:
  void Frame() override;

 private:
  int renderQueue = 3000;
};

/// Gives the things below its object a queue, and with them all that look like them.
class ParticleSystemRenderQueue final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);
  int renderQueue = 3010;
  bool runOnlyOnce = false;

  void ResetUpdate();
  /// The queues are again as they were.
  void Reset();

 protected:
  void FirstFrame() override { ResetUpdate(); }

 private:
  struct Old {
    Ref<Painted> drawn;
    std::optional<int> queue;
  };
  std::vector<Old> oldRenderers;
};

/// Makes one shape out of those on and below its object, which is drawn faster.
class CombineMeshes final : public Component {
 protected:
  void FirstFrame() override;
};

}  // namespace game
