#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/input/Pointer.h"
#include "engine/objects/Component.h"
#include "net/ServerLink.h"
#include "ui/Part.h"

namespace game {

/// Base of dialogs, scenes and toasts. Loads a skin, wires its buttons and calls the hooks.
class SpriteBase : public Component, public PartOwner {
 public:
  /// Runs once: calls OnInitFront and OnInitSkinFront, loads the skin, calls OnInitSkinDone, wires
  /// every tap box whose name begins with "Btn", and calls OnInitDone.
  void Init();
  bool initDoneFlag() const { return initDone; }

  void SetMainSkinPath(const std::string& path);
  void AddChildSkinPath(const std::string& path);
  Ref<Object> skin() const { return mainSkin; }

  void Click(Object& target);
  void SetColliderEnabled(bool value);

  // --- Buttons. Clicks within 0.1 s of the last one are dropped.

  /// Handles every button of this name, which must begin with "Btn".
  void OnButton(std::string name, std::function<void()> run);
  /// Handles every button whose name begins so. The handler gets the rest of the name.
  void OnButtons(std::string beginning, std::function<void(std::string_view rest)> run);

  /// Returns each handled name, and whether it is a beginning. A test looks for them in the skin.
  std::vector<std::pair<std::string, bool>> ButtonNames() const;

  /// Handles clicks on any other object, such as a cell or a row. Double clicks are not dropped.
  template <class Target>
  void OnTap(Target&& target, std::function<void()> run) {
    SetTap(*target, std::move(run));
  }
  static void SetTap(Object& object, std::function<void()> run);
  static void SetTap(const Component& component, std::function<void()> run) {
    SetTap(component.GetObject(), std::move(run));
  }

  Ref<Object> PartRoot() const override { return mainSkin; }
  std::string PartOwnerName() const override;

 protected:
  // --- Hooks. The base's own are empty, so an override never has to call them.

  virtual void OnInitFront() {}
  virtual void OnInitSkinFront() {}  // the last moment to choose the skin
  virtual void OnInitSkinDone() {}   // the skin stands and the parts are bound
  virtual void OnInitDone() {}       // the usual place for `OnButton`, `On` and `server.On`
  virtual void OnSecondUpdate() {}   // about once a second, if `secondUpdateEnabled`
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDestroyFront() {}
  virtual void OnOnDestroy() {}
  virtual void OnDestroyDone() {}
  /// Called before each click on a "Btn". Returning false drops the click.
  virtual bool AcceptsClick() { return true; }
  /// Called for each click on a "Btn", after the handlers of `OnButton` and `OnButtons`.
  virtual void OnClick(Object&) {}

  /// Runs a hook and logs what it throws, so that a half-built dialog can still be closed.
  void RunHook(const std::function<void()>& hook) const;

  // --- Questions with OK and Cancel. The answer runs only while this screen lives.

  void Confirm(const std::string& question, std::function<void()> ok,
               std::function<void()> cancel = {});
  void ConfirmPay(const std::string& question, int gold, std::function<void()> ok);

  /// Sends requests and listens for replies. The listeners end with this screen.
  ServerLink server{this};

  bool ignoreTimeScale = true;
  bool secondUpdateEnabled = false;
  bool clickIntervalRestrict = true;

 private:
  struct Button {
    std::string name;
    bool isBeginning = false;
    std::function<void(std::string_view)> run;
  };

  void Frame() final;
  void FixedStep() final;
  void LateFrame() final;
  void Destroyed() final;

  void OnInitSkin();
  /// Overridden by the base of dialogs, which lays its mask after `OnInitSkinDone`.
  virtual void FinishSkin() {}
  void RunButtons(const Object& target);
  void Hang(Object& child, Object& parent);
  void WireButtons();

  std::vector<Button> buttons;
  std::vector<Ref<TapBox>> colliders;
  Ref<Object> mainSkin;
  std::string mainSkinPath;
  std::vector<std::string> childSkinPaths;
  float secondUpdateTime = 0;
  double lastClick = -1;
  bool initDone = false;
};

/// A screen in a layer. `zSpace` is the depth that it reserves there for its own objects.
class LayerSprite : public SpriteBase {
 public:
  static constexpr float kDefaultZSpace = 20;
  virtual float zSpace() const { return kDefaultZSpace; }
};

}  // namespace game
