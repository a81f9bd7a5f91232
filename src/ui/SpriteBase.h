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

/// Base of everything that stands on the screen by itself: dialogs, scenes, toasts. It loads a
/// skin, wires the buttons in it, and has its hooks called in a fixed order.
class SpriteBase : public Component, public PartOwner {
 public:
  /// Runs once: OnInitFront, OnInitSkinFront, OnInitSkin, OnInitSkinDone, the wiring of every tap
  /// box whose object's name begins with "Btn", OnInitDone.
  void Init();
  bool initDoneFlag() const { return initDone; }

  void SetMainSkinPath(const std::string& path);
  void AddChildSkinPath(const std::string& path);
  Ref<Object> skin() const { return mainSkin; }

  void Click(Object& target);
  void SetColliderEnabled(bool value);

  // --- What a screen's buttons do, by name. A name's beginning hands over the rest.

  void OnButton(std::string name, std::function<void()> run);
  void OnButtons(std::string beginning, std::function<void(std::string_view rest)> run);

  /// The names and beginnings that were set, for the test that looks for them in the skin.
  std::vector<std::pair<std::string, bool>> ButtonNames() const;

  /// For what is no "Btn": copies, cells, whole rows. Not guarded against double clicks.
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
  // Hooks for screens; the base's own do nothing unless they say so.
  virtual void OnInitFront() {}
  virtual void OnInitSkinFront() {}
  virtual void OnInitSkin();  // loads the skins
  virtual void OnInitSkinDone() {}
  virtual void OnInitDone() {}
  virtual void OnSecondUpdate() {}  // about once a second, when `secondUpdateEnabled`
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDestroyFront() {}
  virtual void OnOnDestroy() {}
  virtual void OnDestroyDone() {}
  virtual void OnClick(Object& target);  // runs what `OnButton` and `OnButtons` have set

  /// Runs a hook. What it throws costs only itself: half a dialog can still be closed.
  void RunHook(const std::function<void()>& hook) const;

  // --- Questions with OK and Cancel. The answer runs only while this screen lives.

  void Confirm(const std::string& question, std::function<void()> ok,
               std::function<void()> cancel = {});
  void ConfirmPay(const std::string& question, int gold, std::function<void()> ok);

  /// Requests and replies of this screen; they end with it.
  ServerLink server{this};

  bool ignoreTimeScale = true;
  bool secondUpdateEnabled = false;
  bool clickIntervalRestrict = true;

  void Frame() override;
  void FixedStep() override;
  void LateFrame() override;
  void Destroyed() override;

 private:
  struct Button {
    std::string name;
    bool isBeginning = false;
    std::function<void(std::string_view)> run;
  };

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

/// A screen object that lies in a layer and takes room in depth there.
class LayerSprite : public SpriteBase {
 public:
  static constexpr float kDefaultZSpace = 20;
  virtual float zSpace() const { return kDefaultZSpace; }
};

}  // namespace game
