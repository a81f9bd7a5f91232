#include "ui/LayerMgr.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/widgets/Panel.h"
#include "ui/SpriteBase.h"

namespace game {
namespace {

constexpr int kDepthRoom = 100, kDepthStep = 2;
constexpr float kZRoom = 1000,
                kWideZRoom = 5000;  // scenes and dialogs take more room than the rest
constexpr float kHiddenX = -10000;
constexpr std::string_view layerNames[kLayerCount] = {
    "Scene", "Panel", "Player", "PanelUpperPlayer", "Guide", "Alert", "Tips", "Notice", "Busyness"};

}  // namespace

void Layer::Init(LayerType type, int start, int depths, float zs) {
  layerType = type;
  startDepth = depth = start;
  depthRoom = depths;
  zRoom = zs;
  z = 0;
}

bool Layer::Holds(const Object& object) const { return object.Parent() == &GetObject(); }

void Layer::AddChild(Object& object) {
  const bool wasInUi = object.IsBelow(Engine::Get().UiRoot());
  object.SetParent(GetObject());
  object.SetRenderLayer(GetObject().RenderLayer(), false);
  if (!wasInUi) object.SetScale(object.Scale() * Engine::Get().UiRoot().Scale());
  SetTargetZ(object);
  SetTargetDepth(object);
  if (z < -zRoom || depth > startDepth + depthRoom) SortLayerByZ();
}

void Layer::SetTargetZ(Object& object) {
  const Vector3 at = object.Position();
  object.SetPosition({at.x, at.y, z});
  const auto sprite = object.Get<LayerSprite>();
  z -= (sprite ? sprite->zSpace() : LayerSprite::kDefaultZSpace) + 1;
}

void Layer::SetTargetDepth(Object& object) {
  auto panels = object.Below<engine::Panel>(Sweep::All);
  std::ranges::stable_sort(panels, {}, [](const auto& panel) { return panel->Depth(); });
  for (const auto& panel : panels) {
    panel->SetDepth(depth);
    depth += kDepthStep;
  }
}

void Layer::SortLayerByZ() {
  auto children = GetObject().Children();
  std::ranges::stable_sort(children, std::greater<>(),
                           [](const auto& one) { return one->Position().z; });
  z = 0;
  depth = startDepth;
  for (const Ref<Object>& child : children) {
    SetTargetZ(*child);
    SetTargetDepth(*child);
  }
  const std::string name(layerNames[size_t(layerType)]);
  if (z < -zRoom) {
    Log::Error(
        Format("layer中所有child的zSpace之和超出layer的zSpace，如确定如此，需增加layer的zSpace。"
               "layer:{0},layer.zSpace:{1},childs.zSpace{2}",
               name, zRoom, z));
  }
  if (depth > startDepth + depthRoom) {
    Log::Error("layer中只能容纳" + std::to_string(depthRoom) +
               "个UIpanel,请检查逻辑是否真的需要生成这么多UIpanel添加到" + name +
               "层，如需要，需修改layerMgr中的该层的depthCountLimit属性");
  }
}

void Layer::TopChild(Object& object) {
  if (!Holds(object)) Log::Warn("TopChild只能用于layer子对象");
  const Vector3 at = object.Position();
  object.SetPosition({at.x, at.y, -zRoom});
  SortLayerByZ();
}

void Layer::SwapChild(Object& a, Object& b) {
  if (!Holds(a) || !Holds(b)) Log::Warn("SwapChild只能用于layer子对象之间的深度交换");
  const Vector3 atA = a.Position(), atB = b.Position();
  a.SetPosition({atA.x, atA.y, atB.z});
  b.SetPosition({atB.x, atB.y, atA.z});
  SortLayerByZ();
}

void Layer::SetLayerVisible(bool value) {
  const Vector3 at = GetObject().Position();
  GetObject().SetPosition({value ? 0 : kHiddenX, at.y, at.z});
}

void Layer::SetLayerActive(bool value) { GetObject().SetActive(value); }

namespace {

struct LayerMgrHolder {
  Ref<LayerMgr> instance;
};

}  // namespace

LayerMgr& LayerMgr::GetInstance() {
  auto& holder = Service<LayerMgrHolder>();
  if (!holder.instance) holder.instance = Object::Make("LayerMgr").Attach<LayerMgr>();
  return *holder.instance;
}

bool LayerMgr::hasInstance() {
  return Engine::Exists() && bool(Service<LayerMgrHolder>().instance);
}

void LayerMgr::Reset() {
  Object& root = Engine::Get().UiRoot();
  float behind = 0;
  for (int i = 0; i < kLayerCount; ++i) {
    if (layers[size_t(i)]) layers[size_t(i)]->GetObject().Destroy();
    const float room = i < 2 ? kWideZRoom : kZRoom;
    Object& object = Object::Make(std::to_string(i) + "_" + std::string(layerNames[i]), root);
    object.SetPosition({0, 0, -behind});
    layers[size_t(i)] = object.Attach<Layer>();
    layers[size_t(i)]->Init(static_cast<LayerType>(i), i * kDepthRoom, kDepthRoom, room);
    behind += room;
  }
}

Ref<Layer> LayerMgr::GetLayerByChild(const Object& object) const {
  const Ref<Object> parent = object.Parent();
  return parent ? parent->Get<Layer>() : Ref<Layer>();
}

void LayerMgr::TopChild(Object& object) {
  const Ref<Layer> layer = GetLayerByChild(object);
  if (!layer) return Log::Warn("TopChild只能用于layer子对象");
  layer->TopChild(object);
}

void LayerMgr::SwapChild(Object& a, Object& b) {
  const Ref<Layer> layerA = GetLayerByChild(a), layerB = GetLayerByChild(b);
  for (const auto* layer : {&layerA, &layerB}) {
    if (!*layer) Log::Error("SwapChild只能用于layer子对象之间的深度交换");
  }
  if (!layerA || !layerB) return;
  if (!(layerA == layerB)) {
    Log::Warn("SwapChild只能用于layer子对象之间的深度交换,子对象需要在同一layer中");
  }
  layerA->SwapChild(a, b);
}

}  // namespace game
