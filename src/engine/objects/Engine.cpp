/*
 * Builds the roots of the object tree and runs the frame: Step advances the clock, then goes
 * through fixed steps, first frames, hooks, delayed calls and routines, with the services of a
 * phase after the engine's own work there. Components join the hook lists as plain pointers. What
 * is buried is owned by the graves until RunEndings has called its end hooks and cleared the
 * lists.
 */
#include "engine/objects/Engine.h"

#include "engine/base/Log.h"

namespace engine {
namespace {

Engine* current = nullptr;
constexpr double kFixedStep = 0.02;

}  // namespace

Engine::Engine() {
  if (current) throw std::logic_error("there is an engine already");
  current = this;
  tree.reset(new Object("tree"));
  tree->activeInTree = true;
  uiRoot = Object::Make("UI Root");
  uiCamera = Object::Make("UI Camera", uiRoot);
  root3D = Object::Make("3D Root");
  root3D->SetRenderLayer(0);
  uiCamera->SetPosition({0, 0, -20000});
}

Engine::~Engine() {
  // Objects end first, so that their last hooks still find the services and Engine::Get; then the
  // services go, and the pointer is cleared last.
  End();
  while (!serviceOrder.empty()) serviceOrder.pop_back();
  current = nullptr;
}

Engine& Engine::Get() {
  if (!current) throw std::logic_error("there is no engine");
  return *current;
}

bool Engine::Exists() { return current != nullptr; }
bool Engine::IsQuitting() { return !current || current->quitting; }

size_t Engine::NewServiceNumber() {
  // Counts on across engines: a type keeps its number for the whole run of the program, while each
  // engine has its own list of services.
  static size_t count = 0;
  return count++;
}

void Engine::At(Phase phase, std::function<void()> run) {
  phases[static_cast<size_t>(phase)].push_back(std::move(run));
}

void Engine::RunServices(Phase phase) {
  auto& list = phases[static_cast<size_t>(phase)];
  const size_t count = list.size();  // one that joins meanwhile waits for the next frame
  for (size_t i = 0; i < count; ++i) {
    Guarded(list[i], [] { return "a service of the engine"; });
  }
}

void Engine::Step(double seconds, int count) {
  for (int i = 0; i < count; ++i) {
    clock.Advance(seconds);
    Log::DeliverFromThreads();
    RunServices(Phase::Input);
    RunFixedSteps();
    RunServices(Phase::FixedSteps);
    RunFirstFrames();
    RunHooks(frames, &Component::wantsFrame, &Component::Frame);
    RunServices(Phase::Frames);
    calls.RunDue();
    RunServices(Phase::Calls);
    routines.RunDue();
    RunServices(Phase::Routines);
    RunServices(Phase::Motion);
    RunHooks(lateFrames, &Component::wantsLateFrame, &Component::LateFrame);
    RunServices(Phase::LateFrames);
    RunEndings();
    RunServices(Phase::Endings);
    RunServices(Phase::Layout);
    RunServices(Phase::Draw);
  }
}

void Engine::Register(Component& component) {
  frames.push_back(&component);
  lateFrames.push_back(&component);
  fixedSteps.push_back(&component);
}

void Engine::RunFirstFrames() {
  const size_t count = fresh.size();  // one that joins meanwhile waits for the next frame
  for (size_t i = 0; i < count; ++i) {
    Component* component = fresh[i];
    // One that is switched off or hidden stays in the list: its first frame is still to come.
    if (!component->IsAlive() || !component->toldEnabled) continue;
    component->hadFirstFrame = true;
    Guarded([&] { component->FirstFrame(); }, [&] { return component->Describe(); });
  }
  std::erase_if(fresh, [](Component* one) { return one->hadFirstFrame || !one->IsAlive(); });
}

void Engine::RunHooks(std::vector<Component*>& list, bool Component::*wants, Hook hook) {
  const size_t count = list.size();
  bool some = false;
  for (size_t i = 0; i < count; ++i) {
    Component* component = list[i];
    // A frame's fixed steps come before its first frames, so a new component gets its first fixed
    // step no sooner than the frame after its first one.
    if (component->IsAlive() && component->hadFirstFrame && component->toldEnabled) {
      Guarded([&] { (component->*hook)(); }, [&] { return component->Describe(); });
    }
    some |= !(component->*wants);
  }
  if (some) std::erase_if(list, [wants](Component* one) { return !(one->*wants); });
}

void Engine::RunFixedSteps() {
  fixedDebt += clock.FrameTime();
  // What is left over carries on: frames of 0.025 take one step each three times, leaving 0.005,
  // 0.01 and 0.015, and the fourth takes two. The margin kEarly lets a debt that rounding left
  // just short still count.
  while (fixedDebt >= kFixedStep - Clock::kEarly) {
    fixedDebt -= kFixedStep;
    RunHooks(fixedSteps, &Component::wantsFixedStep, &Component::FixedStep);
  }
}

void Engine::Bury(std::unique_ptr<Object> object, std::unique_ptr<Component> component,
                  bool hooksDone) {
  graves.push_back({std::move(object), std::move(component), hooksDone});
}

void Engine::RunEndings() {
  if (graves.empty()) return;
  for (size_t i = 0; i < graves.size(); ++i) {  // a hook may bury more
    if (graves[i].hooksDone) continue;
    graves[i].hooksDone = true;
    // The plain pointer is taken before the call, since a hook may bury more and so move the
    // graves; the object itself stays where it is.
    if (Object* object = graves[i].object.get()) object->RunDestroyHooks();
    if (Component* component = graves[i].component.get()) component->object->TellEnd(*component);
  }
  // These lists hold plain pointers, so the dead must leave them before the graves free them.
  for (auto* list : {&fresh, &frames, &lateFrames, &fixedSteps}) {
    std::erase_if(*list, [](Component* one) { return !one->IsAlive(); });
  }
  std::vector<Grave> over;
  // The member list is empty before its former contents are freed, so what a destructor buries
  // goes into a fresh list.
  over.swap(graves);
}

void Engine::TellPaused(bool paused) {
  for (const Ref<Object>& top : Tops()) {
    for (const Ref<Component>& one : top->Below<Component>()) {
      if (one) Guarded([&] { one->Paused(paused); }, [&] { return one->Describe(); });
    }
  }
}

void Engine::End() {
  // Lets the destructor call this again after an End by hand without telling the hooks twice.
  if (quitting) return;
  quitting = true;
  for (const Ref<Object>& top : Tops()) {
    for (const Ref<Component>& one : top->Below<Component>()) {
      if (one) Guarded([&] { one->Quitting(); }, [&] { return one->Describe(); });
    }
  }
  // Starts once the Quitting hooks have run, so that they still see the whole tree; the graves are
  // then emptied in rounds, as endings may bury more.
  for (const Ref<Object>& top : Tops()) {
    if (top) top->Destroy();
  }
  while (!graves.empty()) RunEndings();
}

size_t Engine::ObjectCount() const { return tree->Descendants().size(); }
size_t Engine::ComponentCount() const { return tree->Below<Component>(Sweep::All).size(); }

}  // namespace engine
