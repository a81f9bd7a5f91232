#pragma once
#include <string>
#include <string_view>

#include "engine/objects/Owner.h"

namespace engine {

class Fields;
class Object;
struct ComponentType;

/// A piece of behaviour or looks on an object. Override the hooks that you need; a hook that is not
/// overridden costs nothing.
class Component : public Owner {
 public:
  Component() = default;

  Object& GetObject() const { return *object; }

  /// The component's own switch. Off only stops its frame hooks (and the drawing of a widget).
  bool IsEnabled() const { return enabled; }
  void SetEnabled(bool value);
  bool IsEnabledAndActive() const;

  /// Short for the same on the object.
  template <class T>
  Ref<T> Get() const;
  Ref<Object> Find(std::string_view path) const;
  /// Rows of tables are found with a function of this name, which must not be hidden in here.
  template <class Row, class... Keys>
  static auto Find(Keys... keys) {
    return FindRow<Row>(Row::spec, keys...);
  }

  /// Removes this component alone; its hooks run at the end of the frame.
  void Destroy();

  std::string Describe() const override;

  /// What skins may set and copies take over. Each class adds its own to those of its base.
  static void DescribeFields(Fields&) {}

 protected:
  virtual void Created() {}     // once, when first active; a skin's whole tree stands by then
  virtual void Enabled() {}     // on and active from now on
  virtual void Disabled() {}    // off or inactive from now on
  virtual void FirstFrame();    // once, in the first frame that begins after `Created`
  virtual void Frame();         // every frame while on and active
  virtual void LateFrame();     // the same, after routines and tweens
  virtual void FixedStep();     // every 0.02 s of game time
  virtual void Destroyed() {}   // at the end; not when `Created` never ran
  virtual void Paused(bool) {}  // the application went to the background or came back
  virtual void Quitting() {}    // the application is about to end

  /// For the engine's own widgets: called when the object or one above it was moved, turned, scaled
  /// or faded.
  virtual void Moved();
  /// For the engine's own widgets: called when the object hangs elsewhere in the tree, or when its
  /// place among its siblings or its render layer changed.
  virtual void Rehung();

  /// Hears `Object::Send` under this name.
  void OnMessage(std::string name, std::function<void(const std::string& text)> handler);

  bool MayRunRoutines() const override;

 private:
  friend class Object;
  friend class Engine;

  Object* object = nullptr;
  const ComponentType* type = nullptr;
  std::unique_ptr<std::vector<std::pair<std::string, std::function<void(const std::string&)>>>>
      messages;
  bool enabled = true, created = false, toldEnabled = false, hadFirstFrame = false;
  // The base's own hook clears its flag, so that only overridden ones go on being called.
  bool wantsFrame = true, wantsLateFrame = true, wantsFixedStep = true, wantsMoved = true,
       wantsRehung = true;
};

}  // namespace engine

#include "engine/objects/Object.h"  // the templates above need the whole type
