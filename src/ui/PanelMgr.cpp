#include "ui/PanelMgr.h"

#include "app/assets/AssetMgr.h"
#include "app/text/ButtonTexts.h"
#include "app/text/Localization.h"
#include "engine/base/Log.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/motion/Tween.h"
#include "ui/SceneMgr.h"
#include "ui/dialogs/PanelPayAlertMsg.h"

namespace game {
namespace {

constexpr float kScreenWidth = 1136, kScreenHeight = 640;
constexpr float kHideShare = 0.33f;  // of the show time
constexpr double kInputBlock = 0.3;  // seconds of game time at the most
constexpr int kEaseOut = 2;

/// Returns where a sliding skin stands when it is off the screen.
Vector3 AsidePosition(PanelShowStyle style, Vector3 rest, float height) {
  switch (style) {
    case PanelShowStyle::UpToSlide:
      return {rest.x, height, rest.z};
    case PanelShowStyle::DownToSlide:
      return {rest.x, -height, rest.z};
    case PanelShowStyle::LeftToSlide:
      return {-kScreenWidth, rest.y, rest.z};
    case PanelShowStyle::RightToSlide:
      return {kScreenWidth, rest.y, rest.z};
    default:
      return rest;
  }
}

}  // namespace

PanelMgr::Entry* PanelMgr::FindEntry(PanelName name) {
  const auto found = std::ranges::find(panels, name, &Entry::name);
  return found == panels.end() ? nullptr : &*found;
}

void PanelMgr::Forget(PanelName name) {
  std::erase_if(panels, [name](const Entry& entry) { return entry.name == name; });
}

// --- Opening

Ref<PanelBase> PanelMgr::ShowPanel(PanelName name, const Args& args) {
  return StartShowPanel(name, {}, args);
}

Ref<PanelBase> PanelMgr::ShowPanelInLayer(PanelName name, LayerType layer, const Args& args) {
  return StartShowPanel(name, layer, args);
}

PanelBase* PanelMgr::StartShowPanel(PanelName name, std::optional<LayerType> layer,
                                    const Args& args) {
  OnPanelShowStart.Raise(name);
  Service<Input>().NoteChange();
  PanelBase* panel = GetPanelByName(name).Get();
  if (!panel) panel = LoadPanel(name, layer);
  if (!panel) return nullptr;
  panel->SetState(PanelBase::STATE::OpenFont);
  const auto entry = std::ranges::find(panels, name, &Entry::name);
  if (entry != panels.end()) {
    entry->scene = SceneMgr::GetInstance().Front();
    std::rotate(entry, entry + 1, panels.end());  // a cached one opens again
  }
  if (panel->IsAlive()) {
    Object& object = panel->GetObject();
    const Vector3 at = object.WorldPosition();
    object.SetWorldPosition({at.x, 0, at.z});  // the layer of a cached one may have moved
    object.SetActive(true);
    panel->TakeArgs(args);
  }
  if (!panel->IsAlive()) {
    panel->GetObject().Destroy();
    if (!GetPanelByName(name)) Forget(name);
  } else if (panel->State() == PanelBase::STATE::OpenFont) {  // or it is closing again already
    Showing(*panel, name);
  }
  return panel;
}

PanelBase* PanelMgr::LoadPanel(PanelName name, std::optional<LayerType> layer) {
  if (GetPanelExist(name)) {
    Log::Warn("面板缓存于字典而面板对象却不存在，清检查是否被意外Destroy掉了:" +
              std::string(NameOf(name)));
    Forget(name);
  }
  PanelBase* panel = Screens::All().Make(name).Get();
  if (!panel) return nullptr;
  panel->Init();
  if (!panel->IsAlive()) return panel;
  Object& object = panel->GetObject();
  LayerMgr::GetInstance().AddChild(object, layer.value_or(panel->settings.layerType));
  object.SetScale(1);
  object.SetEuler({});
  panels.push_back({name, panel, {}});
  return panel;
}

void PanelMgr::Showing(PanelBase& panel, PanelName name) {
  panel.SetState(PanelBase::STATE::Opening);
  Object& skin = *panel.skin();
  const PanelShowStyle style = panel.settings.showStyle;
  const auto end = [this, shown = Ref(panel), name] {
    if (shown) ShowEnd(*shown, name);
  };
  TweenSettings tween{.seconds = panel.settings.timeSpan, .finished = end};
  switch (style) {
    case PanelShowStyle::Nomal:
      return end();
    case PanelShowStyle::CenterScaleBigNomal:
      tween.from = Vector3(0);
      Tween::Grow(skin, Vector3(1), tween);
      return;
    case PanelShowStyle::TransparentToNamal:
      tween.seconds = 0;
      Tween::FadeTo(skin, 1, tween);
      return;
    default:
      tween.from = AsidePosition(style, panel.PanelPosition(), kScreenHeight);
      tween.curve = kEaseOut;
      Tween::Move(skin, panel.PanelPosition(), tween);
  }
}

void PanelMgr::ShowEnd(PanelBase& panel, PanelName name) {
  const Ref<PanelBase> shown = panel;
  // Ends the routines of the last show, but takes no button from under a finger.
  if (panel.settings.isCache && !Service<Input>().IsTouching()) {
    panel.GetObject().SetActive(false);
    panel.GetObject().SetActive(true);
  }
  SetUICameraEventEnable(true);
  panel.FinishShow();
  if (shown) OnPanelShowed.Raise(name);
}

Ref<PanelBase> PanelMgr::GetPanelByName(PanelName name) const {
  const Entry* entry = FindEntry(name);
  return entry ? entry->panel : Ref<PanelBase>();
}

Ref<PanelBase> PanelMgr::GetPanelIsActive(PanelName name) const {
  const Ref<PanelBase> panel = GetPanelByName(name);
  return panel && panel->State() == PanelBase::STATE::Opened ? panel : Ref<PanelBase>();
}

bool PanelMgr::GetPanelExist(PanelName name) const { return FindEntry(name) != nullptr; }

std::vector<Ref<PanelBase>> PanelMgr::GetOpenedPanels() const {
  std::vector<Ref<PanelBase>> opened;
  for (const Entry& entry : panels) {
    if (entry.panel && entry.panel->State() == PanelBase::STATE::Opened)
      opened.push_back(entry.panel);
  }
  return opened;
}

// --- Closing

void PanelMgr::HidePanel(PanelName name) {
  if (GetPanelExist(name)) return HidePanelStart(name, {}, {});
  Log::Warn("试图关闭不存在的面板PanelName = " + std::string(NameOf(name)));
}

void PanelMgr::HidePanelStart(PanelName name, std::optional<PanelShowStyle> style,
                              std::optional<float> time) {
  OnPanelCloseStart.Raise(name);
  const Ref<PanelBase> panel = GetPanelByName(name);
  if (!panel) return Forget(name);
  panel->BeginHide();
  SetUICameraEventEnable(false);
  Hideing(*panel, style.value_or(panel->settings.showStyle),
          kHideShare * time.value_or(panel->settings.timeSpan));
}

void PanelMgr::Hideing(PanelBase& panel, PanelShowStyle style, float time) {
  panel.SetState(PanelBase::STATE::Closeing);
  Object& skin = *panel.skin();
  const auto end = [this, hidden = Ref(panel)] {
    if (hidden) HidePanelBaseEnd(*hidden);
  };
  TweenSettings tween{.seconds = time, .finished = end};
  switch (style) {
    case PanelShowStyle::Nomal:
    case PanelShowStyle::TransparentToNamal:
      return end();
    case PanelShowStyle::CenterScaleBigNomal:
      tween.from = Vector3(1);
      Tween::Grow(skin, Vector3(0), tween);
      return;
    default:
      tween.from = panel.PanelPosition();
      Tween::Move(skin,
                  AsidePosition(style, panel.PanelPosition(), float(Service<Window>().Height())),
                  tween);
  }
}

void PanelMgr::HidePanelBaseEnd(PanelBase& panel) {
  Service<Input>().NoteChange();
  const PanelName name = panel.PanelSign();
  SetUICameraEventEnable(true);
  panel.FinishHide();
  if (panel.IsAlive() && panel.settings.isCache) {
    panel.GetObject().SetActive(false);
  } else {
    if (panel.IsAlive()) panel.GetObject().Destroy();
    Forget(name);
    Service<AssetMgr>().GC();
  }
  OnPanelClosed.Raise(name);
}

void PanelMgr::ClosePanelImmediate(PanelName name) {
  if (Engine::IsQuitting() || !GetPanelExist(name)) return;
  OnPanelCloseStart.Raise(name);
  const Ref<PanelBase> panel = GetPanelByName(name);
  if (!panel) return Forget(name);
  panel->BeginHide();
  Object& skin = *panel->skin();
  const PanelShowStyle style = panel->settings.showStyle;
  if (style == PanelShowStyle::CenterScaleBigNomal) {
    skin.SetScale(0);
  } else {
    skin.SetPosition(AsidePosition(style, skin.Position(), kScreenHeight));
  }
  HidePanelBaseEnd(*panel);
}

void PanelMgr::DestroyPanel(PanelName name) {
  if (Engine::IsQuitting()) return;
  OnPanelCloseStart.Raise(name);
  if (GetPanelExist(name)) {
    Service<Input>().NoteChange();
    if (const Ref<PanelBase> panel = GetPanelByName(name)) {
      const bool closing = panel->State() == PanelBase::STATE::Closeing;
      panel->BeginHide();
      panel->FinishHide();
      if (panel) panel->GetObject().Destroy();
      if (closing) SetUICameraEventEnable(true);  // its hide will not end any more
    }
    Forget(name);
    Service<AssetMgr>().GC();
  }
  OnPanelClosed.Raise(name);
}

void PanelMgr::EndWith(const LayerSprite& scene) {
  const auto all = panels;
  for (const Entry& entry : all) {
    if (!entry.panel || !entry.panel->settings.endsWithScene) continue;
    if (entry.scene.Get() != &scene) continue;
    if (entry.panel->State() != PanelBase::STATE::Closed) {
      DestroyPanel(entry.name);
    } else {  // cached
      entry.panel->GetObject().Destroy();
      Forget(entry.name);
    }
  }
}

void PanelMgr::Reset() {
  const auto all = std::exchange(panels, {});
  for (const Entry& entry : all) {
    if (entry.panel) entry.panel->GetObject().Destroy();
  }
  SetUICameraEventEnable(true);
}

/// While a dialog goes, touches would hit what lies beneath it: no input until it has gone, but
/// never for longer than a moment.
void PanelMgr::SetUICameraEventEnable(bool value) {
  const auto set = [](bool on) {
    Input& input = Service<Input>();
    input.mouse = input.touches = input.keyboard = input.controller = on;
  };
  set(value);
  if (value || !LayerMgr::hasInstance()) return;
  LayerMgr::GetInstance().Start([set]() -> Routine {
    co_await Seconds(kInputBlock);
    set(true);
  });
}

// --- Questions

void PanelMgr::Alert(const std::string& content) { Alert(content, Text(kOkText), true, {}, {}); }

void PanelMgr::Alert(const std::string& content, const std::string& okLabel, OKCallBack ok) {
  Alert(content, okLabel, true, std::move(ok), {});
}

void PanelMgr::Alert(const std::string& content, OKCallBack ok) {
  Alert(content, Text(kOkText), true, std::move(ok), {});
}

void PanelMgr::Alert(const std::string& content, OKCallBack ok, CancelCallBack cancel) {
  Alert(content, Text(kOkText), false, std::move(ok), std::move(cancel));
}

void PanelMgr::Alert(const std::string& content, const std::string& okLabel, bool okOnly,
                     OKCallBack ok, CancelCallBack cancel) {
  ShowPanel(PanelName::PanelAlert,
            Args(content, okLabel, okOnly, std::move(ok), std::move(cancel)));
}

void PanelMgr::ShowPayWarmSelf(const std::string& text, OKCallBack ok, CancelCallBack cancel,
                               int kind, const std::string& amount) {
  Open<PanelPayAlertMsg>().OnInitDelegate(std::move(ok), std::move(cancel), text, kind, amount);
}

}  // namespace game
