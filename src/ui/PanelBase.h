#pragma once
#include <optional>

#include "ui/Args.h"
#include "ui/LayerMgr.h"
#include "ui/SpriteBase.h"
#include "ui/model/PanelName.h"

namespace game {

/// The tween with which a dialog opens and closes.
enum class PanelShowStyle {
  Nomal,                // at once
  CenterScaleBigNomal,  // grows from the centre
  UpToSlide,
  DownToSlide,
  LeftToSlide,
  RightToSlide,
  TransparentToNamal
};

/// What lies between a dialog and the screen behind it. All but `None` catch every touch.
enum class PanelMaskStyle { None, Blur, BlackAlpha, Alpha };

/// The settings of a dialog, as one constant of its class.
struct DialogSpec {
  PanelName panelSign = PanelName::none;
  const char* skin = nullptr;  // null for an empty object
  LayerType layerType = LayerType::Panel;
  PanelShowStyle showStyle = PanelShowStyle::CenterScaleBigNomal;
  PanelMaskStyle maskStyle = PanelMaskStyle::Blur;
  bool isCloseWhenClick = true;  // a press on the mask closes the dialog
  bool isCache = false;          // closing hides the dialog and keeps it
  float timeSpan = 0.2f;         // seconds to open; closing takes a third
  const char* music = nullptr;   // plays while the dialog is open
  bool endsWithScene = false;    // goes with the scene or battle that it was opened over
  bool holdsTouches = false;     // takes none in its first moment, as after a fight
};

/// Base of every dialog: a skin over a mask, opened by name with arguments.
class PanelBase : public LayerSprite {
 public:
  using enum PanelShowStyle;
  using enum PanelMaskStyle;
  enum class STATE { None, OpenFont, Opening, Opened, CloseFont, Closeing, Closed };

  /// Creates the dialog on a new object. `Init` has not run yet.
  template <class T>
  static PanelBase& MakeAs() {
    T& panel = Object::Make(std::string(NameOf(T::spec.panelSign))).template Attach<T>();
    panel.settings = T::spec;
    if (T::spec.skin) panel.SetMainSkinPath(T::spec.skin);
    panel.state = STATE::OpenFont;
    return panel;
  }

  virtual void Close();   // plays the closing tween
  void CloseImmediate();  // skips it

  PanelName PanelSign() const { return settings.panelSign; }
  const DialogSpec& Settings() const { return settings; }
  STATE State() const { return state; }
  void SetState(STATE value) { state = value; }
  Vector3 PanelPosition() const { return restPosition; }
  const Args& args() const { return lastArgs; }

 protected:
  friend class PanelMgr;

  // --- Hooks. The base's own are empty, so an override never has to call them.

  /// Called at each opening, also of a dialog that is open already or cached.
  virtual void OnSetArgs(const Args&) {}
  virtual void OnShowDone() {}   // the opening tween has ended
  virtual void OnHideFront() {}  // the dialog begins to close
  virtual void OnHideDone() {}   // the closing tween has ended

  /// A copy of the class's `spec`, which a dialog may change at run time.
  DialogSpec settings;

 private:
  // The steps that `PanelMgr` takes. Each does the dialog's own work, then calls the hook.
  void TakeArgs(const Args& args);
  void FinishShow();
  void BeginHide();
  void FinishHide();

  void FinishSkin() final;
  void ShowPanelMask();
  void TweenMask();
  void StartMusic();
  void StopMusic();

  Args lastArgs;
  STATE state = STATE::None;
  Vector3 restPosition{0};
  Ref<Object> mask;
  std::optional<std::string> musicBefore;
};

}  // namespace game
