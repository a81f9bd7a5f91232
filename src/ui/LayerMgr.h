#pragma once
#include <array>

#include "engine/objects/Engine.h"

namespace game {
using namespace engine;

/// The nine sheets of glass on which everything stands, the later before the earlier.
enum class LayerType {
  Scene,
  Panel,
  Player,
  PanelUpperPlayer,
  Guide,
  Alert,
  Tips,
  Notice,
  Busyness
};
inline constexpr int kLayerCount = 9;

/// One sheet: it gives each thing put on it its own slice of depth, and packs them anew when its
/// room runs out.
class Layer : public Component {
 public:
  void Init(LayerType type, int startDepth, int depthRoom, float zRoom);
  LayerType type() const { return layerType; }
  int depthSpace() const { return depthRoom; }

  void AddChild(Object& object);
  void TopChild(Object& object);  // in front of all others here
  void SwapChild(Object& a, Object& b);
  void SetLayerVisible(bool value);  // moved aside; what is on it goes on
  void SetLayerActive(bool value);   // stops all that is on it

 private:
  void SetTargetZ(Object& object);
  void SetTargetDepth(Object& object);
  void SortLayerByZ();
  bool Holds(const Object& object) const;

  LayerType layerType = LayerType::Scene;
  int startDepth = 0, depthRoom = 100, depth = 0;
  float zRoom = 1000, z = 0;
};

/// Keeps the nine layers below the UI root. Work that must outlive screens is started here.
class LayerMgr : public Component {
 public:
  static LayerMgr& GetInstance();
  static bool hasInstance();

  /// Destroys the layers with all that is on them, and builds them anew.
  void Reset();

  Layer& GetLayer(LayerType type) { return *layers[size_t(type)]; }
  Ref<Layer> GetLayerByChild(const Object& object) const;
  void SetLayerVisible(LayerType type, bool value) { GetLayer(type).SetLayerVisible(value); }
  void SetLayerActive(LayerType type, bool value) { GetLayer(type).SetLayerActive(value); }
  void AddChild(Object& object, LayerType type) { GetLayer(type).AddChild(object); }
  void TopChild(Object& object);
  void SwapChild(Object& a, Object& b);

 protected:
  void Created() override { Reset(); }

 private:
  std::array<Ref<Layer>, kLayerCount> layers;
};

}  // namespace game
