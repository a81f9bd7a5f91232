#pragma once
#include <array>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Chance.h"
#include "engine/base/Clock.h"
#include "engine/objects/Calls.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"

namespace engine {

/// The parts of a frame, in their order. A service joins with `Engine::At`.
enum class Phase {
  Input,
  FixedSteps,
  Frames,
  Calls,
  Routines,
  Motion,
  LateFrames,
  Endings,
  Layout,
  Draw
};

/// The running engine: the tree of objects, the clocks, and the frame that moves it all. There is
/// one at a time; a test makes a fresh one as often as it likes.
class Engine {
 public:
  Engine();
  ~Engine();
  Engine(const Engine&) = delete;

  static Engine& Get();
  static bool Exists();
  static bool IsQuitting();  // also true when there is no engine any more

  /// Runs whole frames of so many seconds each. A live run caps them itself.
  void Step(double seconds = 0.025, int frames = 1);

  Clock& Time() { return clock; }
  Chance& Random() { return chance; }
  Calls& AllCalls() { return calls; }
  Routines& AllRoutines() { return routines; }
  ComponentTypes& Types() { return types; }

  Object& UiRoot() { return *uiRoot; }
  Object& UiCamera() { return *uiCamera; }
  Object& Root3D() { return *root3D; }
  std::vector<Ref<Object>> Tops() const { return tree->Children(); }

  /// Has `run` called in every frame at this point, after the engine's own work there.
  void At(Phase phase, std::function<void()> run);

  /// The one service of a type, made on first use and ended with the engine, the youngest first.
  template <class T>
  T& Service() {
    static const size_t number = NewServiceNumber();
    if (number < services.size() && services[number]) return *static_cast<T*>(services[number]);
    auto made = std::make_shared<T>();  // which may ask for others
    if (number >= services.size()) services.resize(number + 1);
    services[number] = made.get();
    serviceOrder.push_back(made);
    return *made;
  }

  /// Asks for the end; it comes after the running frame.
  void Quit() { quitAsked = true; }
  bool QuitAsked() const { return quitAsked; }
  /// Tells the `Quitting` hooks, then destroys all objects. The destructor does the same.
  void End();
  /// Tells active objects that the application went to the background or came back.
  void TellPaused(bool paused);

  /// Counts of what lives, to find leaks.
  size_t ObjectCount() const;
  size_t ComponentCount() const;

 private:
  friend class Object;
  friend class Component;
  using Hook = void (Component::*)();

  static size_t NewServiceNumber();
  void Register(Component& component);
  void RunFirstFrames();
  void RunHooks(std::vector<Component*>& list, bool Component::*wants, Hook hook);
  void RunFixedSteps();
  void RunEndings();
  void RunServices(Phase phase);
  void Bury(std::unique_ptr<Object> object, std::unique_ptr<Component> component, bool hooksDone);

  struct Grave {
    std::unique_ptr<Object> object;
    std::unique_ptr<Component> component;
    bool hooksDone = false;
  };

  Clock clock;
  Chance chance;
  Calls calls{clock};
  Routines routines;
  ComponentTypes types;
  std::vector<void*> services;  // by their numbers, since they are asked for all the time
  std::vector<std::shared_ptr<void>> serviceOrder;
  std::array<std::deque<std::function<void()>>, 10> phases;  // one may join while another runs
  std::vector<Component*> fresh, frames, lateFrames, fixedSteps;
  std::vector<Grave> graves;
  double fixedDebt = 0;
  bool quitAsked = false, quitting = false;
  std::unique_ptr<Object> tree;
  Ref<Object> uiRoot, uiCamera, root3D;
};

/// Short for the running engine's own.
inline Clock& Time() { return Engine::Get().Time(); }
inline Chance& Random() { return Engine::Get().Random(); }
template <class T>
T& Service() {
  return Engine::Get().Service<T>();
}

}  // namespace engine
