#pragma once
#include <functional>
#include <vector>

#include "ui/PanelBase.h"
#include "ui/Screens.h"

namespace game {

/// Opens and closes every dialog. There is at most one of each name; a cached one is kept, hidden.
class PanelMgr : public Owner {
 public:
  using OKCallBack = std::function<void()>;
  using CancelCallBack = std::function<void()>;

  static PanelMgr& GetInstance() { return Service<PanelMgr>(); }

  Event<PanelName> OnPanelShowStart, OnPanelShowed, OnPanelCloseStart, OnPanelClosed;

  // --- Opening. A dialog that is there already gets the new arguments and shows itself again.

  Ref<PanelBase> ShowPanel(PanelName name, const Args& args = {});
  Ref<PanelBase> ShowPanelInLayer(PanelName name, LayerType layer, const Args& args = {});
  /// The body of both. Returns null when the name has no class. A dialog that has closed itself at
  /// once is still returned: its memory lasts until the frame ends.
  PanelBase* StartShowPanel(PanelName name, std::optional<LayerType> layer, const Args& args);

  Ref<PanelBase> GetPanelByName(PanelName name) const;
  Ref<PanelBase> GetPanelIsActive(PanelName name) const;  // only when fully open
  bool GetPanelExist(PanelName name) const;
  std::vector<Ref<PanelBase>> GetOpenedPanels() const;

  // --- Closing

  void HidePanel(PanelName name);
  void HidePanelStart(PanelName name, std::optional<PanelShowStyle> style,
                      std::optional<float> time);
  void ClosePanelImmediate(PanelName name);
  void DestroyPanel(PanelName name);
  /// Ends the dialogs with `endsWithScene` that were opened over this scene or battle.
  void EndWith(const LayerSprite& scene);
  void Reset();  // all of them, without their hide hooks

  // --- Questions

  void Alert(const std::string& content);
  void Alert(const std::string& content, const std::string& okLabel, OKCallBack ok = {});
  void Alert(const std::string& content, OKCallBack ok);
  void Alert(const std::string& content, OKCallBack ok, CancelCallBack cancel);
  void Alert(const std::string& content, const std::string& okLabel, bool okOnly, OKCallBack ok,
             CancelCallBack cancel);
  /// Asks before premium currency is spent; `kind` 1 is gold.
  void ShowPayWarmSelf(const std::string& text, OKCallBack ok, CancelCallBack cancel, int kind,
                       const std::string& amount);

 private:
  struct Entry {
    PanelName name;
    Ref<PanelBase> panel;
    Ref<LayerSprite> scene;  // what it was last opened over
  };

  PanelBase* LoadPanel(PanelName name, std::optional<LayerType> layer);
  void Showing(PanelBase& panel, PanelName name);
  void ShowEnd(PanelBase& panel, PanelName name);
  void Hideing(PanelBase& panel, PanelShowStyle style, float time);
  void HidePanelBaseEnd(PanelBase& panel);
  void SetUICameraEventEnable(bool value);
  Entry* FindEntry(PanelName name);
  const Entry* FindEntry(PanelName name) const {
    return const_cast<PanelMgr*>(this)->FindEntry(name);
  }
  void Forget(PanelName name);

  std::vector<Entry> panels;  // in the order of opening
};

/// Opens a dialog of the own folder and returns it, so that the opener can set what it calls back.
template <class T, class... Values>
T& Open(Values&&... values) {
  Screens::All().Add<T>();
  return static_cast<T&>(*PanelMgr::GetInstance().StartShowPanel(
      T::spec.panelSign, {}, Args(std::forward<Values>(values)...)));
}

/// Opens a dialog of another folder.
template <class... Values>
Ref<PanelBase> Open(PanelName name, Values&&... values) {
  return PanelMgr::GetInstance().ShowPanel(name, Args(std::forward<Values>(values)...));
}

}  // namespace game
