#pragma once
#include <optional>

#include "ui/Args.h"
#include "ui/LayerMgr.h"
#include "ui/SpriteBase.h"
#include "ui/model/PanelName.h"

namespace game {

/// How a dialog comes and goes.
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
  const char* skin = nullptr;  // none = an empty object
  LayerType layerType = LayerType::Panel;
  PanelShowStyle showStyle = PanelShowStyle::CenterScaleBigNomal;
  PanelMaskStyle maskStyle = PanelMaskStyle::Blur;
  bool isCloseWhenClick = true;  // a press on the mask closes it
  bool isCache = false;          // closing only hides it
  float timeSpan = 0.2f;         // of the show; hiding takes a third of it
  const char* music = nullptr;   // played while it is open
};

/// Base of every dialog: a skin over a mask, opened by name with arguments.
class PanelBase : public LayerSprite {
 public:
  using enum PanelShowStyle;
  using enum PanelMaskStyle;
  enum class STATE { None, OpenFont, Opening, Opened, CloseFont, Closeing, Closed };

  /// The object and its dialog, not initialised yet.
  template <class T>
  static PanelBase& MakeAs() {
    T& panel = Object::Make(std::string(NameOf(T::spec.panelSign))).template Attach<T>();
    panel.settings = T::spec;
    panel.state = STATE::OpenFont;
    return panel;
  }

  virtual void Close();   // with its tween
  void CloseImmediate();  // without

  PanelName PanelSign() const { return settings.panelSign; }
  const DialogSpec& Settings() const { return settings; }
  STATE State() const { return state; }
  void SetState(STATE value) { state = value; }
  Vector3 PanelPosition() const { return restPosition; }
  const Args& args() const { return lastArgs; }

 protected:
  friend class PanelMgr;

  /// At each show, a re-show of an open or cached dialog included. Call the base first.
  virtual void OnSetArgs(const Args& args);
  virtual void OnShowDone();
  virtual void OnHideFront();
  virtual void OnHideDone();

  void OnInitSkinFront() override;
  void OnInitSkinDone() override;

  /// Screens that decide only at run time change these; most leave them to their `spec`.
  DialogSpec settings;

 private:
  void ShowPanelMask();
  void ClickMask();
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
