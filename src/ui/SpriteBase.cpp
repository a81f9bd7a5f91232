#include "ui/SpriteBase.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/press/PressScale.h"
#include "ui/buttons/ClickSound.h"
#include "ui/dialogs/Questions.h"

namespace game {
namespace {

constexpr double kClickInterval = 0.1;
constexpr float kSecond = 1;

}  // namespace

void SpriteBase::Init() {
  if (initDone) return;
  RunHook([this] { OnInitFront(); });
  RunHook([this] { OnInitSkinFront(); });
  OnInitSkin();
  BindParts();
  RunHook([this] { OnInitSkinDone(); });
  FinishSkin();
  WireButtons();
  RunHook([this] { OnInitDone(); });
  initDone = true;
}

void SpriteBase::RunHook(const std::function<void()>& hook) const {
  Guarded(hook, [this] { return PartOwnerName(); });
}

void SpriteBase::SetMainSkinPath(const std::string& path) {
  if (initDone) Log::Warn("初始化已完成，请在初始化皮肤前设置主皮肤！path=" + path);
  mainSkinPath = path;
}

void SpriteBase::AddChildSkinPath(const std::string& path) {
  if (initDone) Log::Warn("初始化已完成，请在初始化皮肤前设置子皮肤！path=" + path);
  childSkinPaths.push_back(path);
}

std::string SpriteBase::PartOwnerName() const {
  return GetObject().Name() + " (" + (mainSkinPath.empty() ? "no skin" : mainSkinPath) + ")";
}

void SpriteBase::Hang(Object& child, Object& parent) {
  child.SetParent(parent);
  child.SetRenderLayer(parent.RenderLayer());
  child.SetEuler({});
  child.SetScale(1);
}

void SpriteBase::OnInitSkin() {
  if (!mainSkinPath.empty()) mainSkin = Skin::Make(mainSkinPath);
  if (!mainSkin)
    mainSkin = Object::Make("Skin");  // a missing skin has been logged; the screen goes on
  Hang(*mainSkin, GetObject());
  for (const std::string& path : childSkinPaths) {
    if (const Ref<Object> child = Skin::Make(path)) Hang(*child, *mainSkin);
  }
}

void SpriteBase::WireButtons() {
  colliders = GetObject().Below<TapBox>(Sweep::All);
  for (const Ref<TapBox>& box : colliders) {
    Object& object = box->GetObject();
    if (object.Name().starts_with("Btn")) {
      PointerEvents::Of(object).onClick = [this, &object] { Click(object); };
    }
    if (const auto effect = object.Get<PressScale>()) effect->hover = Vector3(1);
  }
}

void SpriteBase::SetColliderEnabled(bool value) {
  for (const Ref<TapBox>& box : colliders) {
    if (box) box->SetEnabled(value);
  }
}

void SpriteBase::Click(Object& target) {
  if (clickIntervalRestrict) {
    const double now = Time().RealTime();
    if (now - lastClick < kClickInterval - Clock::kEarly) return;
    lastClick = now;
  }
  if (!initDone || !AcceptsClick()) return;
  RunButtons(target);
  if (IsAlive()) OnClick(target);
}

void SpriteBase::OnButton(std::string name, std::function<void()> run) {
  buttons.push_back({std::move(name), false, [run = std::move(run)](std::string_view) { run(); }});
}

void SpriteBase::OnButtons(std::string beginning, std::function<void(std::string_view)> run) {
  buttons.push_back({std::move(beginning), true, std::move(run)});
}

std::vector<std::pair<std::string, bool>> SpriteBase::ButtonNames() const {
  std::vector<std::pair<std::string, bool>> names;
  for (const Button& button : buttons) names.emplace_back(button.name, button.isBeginning);
  return names;
}

void SpriteBase::RunButtons(const Object& target) {
  const std::string name = target.Name();  // a handler may destroy the button
  const auto all = buttons;
  for (const Button& button : all) {
    if (!IsAlive()) return;
    if (button.isBeginning ? !name.starts_with(button.name) : name != button.name) continue;
    button.run(button.isBeginning ? std::string_view(name).substr(button.name.size()) : "");
  }
}

void SpriteBase::SetTap(Object& object, std::function<void()> run) {
  PointerEvents::Of(object).onClick = std::move(run);
  AddClickSound(object);
}

void SpriteBase::Confirm(const std::string& question, std::function<void()> ok,
                         std::function<void()> cancel) {
  game::Confirm(*this, question, std::move(ok), std::move(cancel));
}

void SpriteBase::ConfirmPay(const std::string& question, int gold, std::function<void()> ok) {
  game::ConfirmPay(*this, question, gold, std::move(ok));
}

void SpriteBase::Frame() {
  if (!initDone) return;
  OnUpdate();
  if (!secondUpdateEnabled) return;
  secondUpdateTime += ignoreTimeScale ? Time().UnscaledFrameTime() : Time().FrameTime();
  if (secondUpdateTime <= kSecond) return;
  secondUpdateTime -= kSecond;
  OnSecondUpdate();
}

void SpriteBase::FixedStep() {
  if (initDone) OnFixedUpdate();
}

void SpriteBase::LateFrame() {
  if (initDone) OnLateUpdate();
}

void SpriteBase::Destroyed() {
  OnDestroyFront();
  OnOnDestroy();
  colliders.clear();
  OnDestroyDone();
}

}  // namespace game
