/*
 * Maps point numbers to objects of a figure and keeps a ground point under it. Created takes most
 * points from the puppet; Init adds the two at the feet once the figure is placed, and
 * CreateShadow needs Init to have run. LateFrame then moves the ground point after the root bone.
 * That point is a sibling of the figure, so this component also has to show, hide and destroy it.
 */
#include "ui/generals/PersonAttachments.h"

#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "engine/motion/Particles.h"
#include "engine/motion/Puppet.h"
#include "engine/text/Format.h"

namespace game {

void PersonAttachments::Created() {
  const Ref<Puppet> puppet = Get<Puppet>();
  if (!puppet) return;
  // The enum value doubles as the puppet's point number. The two values before Lefthand are left
  // for Init.
  for (size_t i = size_t(AttachmentDef::Lefthand); i < kPoints; ++i) {
    attachments[i] = puppet->Point(int(i));
  }
}

void PersonAttachments::Init() {
  Object& model = GetObject();
  // Made under the figure's parent, so the figure's own turns and scaling do not carry it along.
  Object& ground = Object::Make(model.Name() + "_UnderFeet", model.Parent());
  ground.SetRenderLayer(model.RenderLayer());
  ground.SetScale(model.Scale());
  ground.SetWorldPosition(model.WorldPosition());
  attachments[size_t(AttachmentDef::UnderFeet)] = ground;
  attachments[size_t(AttachmentDef::Foot)] = model;
}

void PersonAttachments::CreateShadow(float radius) {
  const Ref<Object> ground = At(AttachmentDef::UnderFeet);
  if (!ground) return;
  // The shadow is made once; later calls only resize it. A radius of 0.5 gives a scale of 2 in x
  // and z.
  if (!shadow) {
    shadow = ResourceMgr::CreateGameObject("Public/Prefab/GShadow", ground);
    if (!shadow) return;
    shadow->SetName("shadow");
    shadow->SetRenderLayer(ground->RenderLayer());
  }
  shadow->SetScale({4 * radius, 1, 4 * radius});
}

// --- Points

Ref<Object> PersonAttachments::Require(AttachmentDef point) const {
  if (const Ref<Object> known = At(point)) return known;
  const char* fault = point == AttachmentDef::Projectile
                          ? "模型{0},配置需要投掷点，担模型中没有找到投掷点。请检查配置或修改模型."
                          : "模型{0},中没有找到该配置点{1}。请检查配置或修改模型.";
  Debugger::LogError(Format(fault, GetObject().Name(), point));
  return {};
}

Vector3 PersonAttachments::GetWorldPoint(AttachmentDef point) const {
  const Ref<Object> known = Require(point);
  return known ? known->WorldPosition() : Vector3(0);
}

Vector3 PersonAttachments::GetBattlePoint(AttachmentDef point) const {
  const Ref<Object> known = Require(point), field = GetObject().Parent();
  if (!known) return Vector3(0);
  // The result is local to the figure's parent; without a parent the world position is returned.
  return field ? field->ToLocal(known->WorldPosition()) : known->WorldPosition();
}

void PersonAttachments::LateFrame() {
  const Ref<Object> ground = At(AttachmentDef::UnderFeet), root = At(AttachmentDef::Bip001);
  if (!ground || !root) return;
  const Vector3 now = ground->WorldPosition(), feet = root->WorldPosition();
  // Only x and z follow the root bone. The height is kept, so a jump does not lift the shadow.
  if (now.x != feet.x || now.z != feet.z) ground->SetWorldPosition({feet.x, now.y, feet.z});
}

// --- With the figure

void PersonAttachments::Pause() {
  for (const Ref<Object>& point : attachments) {
    if (!point) continue;
    // What hangs on a point is paused, not the point. After Init, Foot is the figure itself, so
    // its direct children count too.
    for (const Ref<Object>& hung : point->Children()) PauseBelow(*hung);
  }
}

void PersonAttachments::Unpause() {
  for (const Ref<Object>& point : attachments) {
    if (!point) continue;
    for (const Ref<Object>& hung : point->Children()) GoOnBelow(*hung);
  }
}

void PersonAttachments::Enabled() {
  if (const Ref<Object> ground = At(AttachmentDef::UnderFeet)) ground->SetActive(true);
}
void PersonAttachments::Disabled() {
  if (const Ref<Object> ground = At(AttachmentDef::UnderFeet)) ground->SetActive(false);
}
void PersonAttachments::Destroyed() {
  // Destroying the figure would leave this sibling behind.
  if (const Ref<Object> ground = At(AttachmentDef::UnderFeet)) ground->Destroy();
}

}  // namespace game
