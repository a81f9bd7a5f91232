/*
 * Holds the base hooks and the small dealings of a component with its object, such as telling it
 * of a changed switch.
 */
#include "engine/objects/Component.h"

#include "engine/objects/Engine.h"

namespace engine {

void Component::FirstFrame() {}
// An override must not call this one: with the flag cleared, Engine::RunHooks drops the component
// from its list after the pass.
void Component::Frame() { wantsFrame = false; }
void Component::LateFrame() { wantsLateFrame = false; }
void Component::FixedStep() { wantsFixedStep = false; }
void Component::Moved() { wantsMoved = false; }
void Component::Rehung() { wantsRehung = false; }

void Component::SetEnabled(bool value) {
  if (enabled == value) return;
  enabled = value;
  if (object && IsAlive()) object->SyncComponent(*this);
}

bool Component::IsEnabledAndActive() const {
  return enabled && IsAlive() && object && object->IsActiveInTree();
}

Ref<Object> Component::Find(std::string_view path) const { return object->Find(path); }

void Component::Destroy() {
  if (IsAlive()) object->Remove(*this);
}

std::string Component::Describe() const { return object ? object->Path() : "a component"; }

void Component::OnMessage(std::string name, std::function<void(const std::string&)> handler) {
  // Made with the first handler only; a name added twice keeps both handlers.
  if (!messages) messages = std::make_unique<decltype(messages)::element_type>();
  messages->emplace_back(std::move(name), std::move(handler));
}

bool Component::MayRunRoutines() const { return IsAlive() && object && object->IsActiveInTree(); }

}  // namespace engine
