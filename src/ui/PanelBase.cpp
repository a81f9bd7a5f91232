#include "ui/PanelBase.h"

#include <limits>

#include "app/sound/SoundMgr.h"
#include "engine/motion/Tween.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/PictureWidget.h"
#include "ui/PanelMgr.h"
#include "ui/common/HoldTouches.h"
#include "ui/dialogs/DialogKeys.h"

namespace game {
namespace {

constexpr float kMaskBehind = 5;
constexpr int kMaskWidth = 3140, kMaskHeight = 2400;  // covers every window shape
constexpr Color kDarkMask{0x12 / 255.0f, 0x08 / 255.0f, 0x07 / 255.0f, 0.68f};
constexpr Color kUnseenMask{1, 1, 1, 0.004f};
constexpr float kMusicFade = 2.5f;

}  // namespace

// One that has gone with its scene has nothing left to close, not even its successor.
void PanelBase::Close() {
  if (IsAlive()) PanelMgr::GetInstance().HidePanel(PanelSign());
}

void PanelBase::CloseImmediate() {
  if (IsAlive()) PanelMgr::GetInstance().ClosePanelImmediate(PanelSign());
}

void PanelBase::FinishSkin() {
  restPosition = skin()->Position();
  ShowPanelMask();
}

void PanelBase::TakeArgs(const Args& args) {
  lastArgs = args;
  TweenMask();
  RunHook([&] { OnSetArgs(args); });
  if (settings.holdsTouches) HoldTouches();
}

void PanelBase::FinishShow() {
  state = STATE::Opened;
  StartMusic();
  RunHook([this] { OnShowDone(); });
  if (IsAlive()) BeginWriting(*this);
}

void PanelBase::BeginHide() {
  state = STATE::CloseFont;
  RunHook([this] { OnHideFront(); });
}

void PanelBase::FinishHide() {
  state = STATE::Closed;
  StopMusic();
  RunHook([this] { OnHideDone(); });
}

void PanelBase::ShowPanelMask() {
  if (mask || settings.maskStyle == PanelMaskStyle::None) return;
  mask = Object::Make("BGMask",
                      GetObject());  // beside the skin, so that it stays still while that moves
  mask->SetRenderLayer(skin()->RenderLayer());
  mask->SetPosition({0, 0, restPosition.z + kMaskBehind});
  mask->Attach<engine::Panel>().SetDepth(std::numeric_limits<int>::min());

  Object& cover = Object::Make("Texture", mask);
  auto& picture = cover.Attach<PictureWidget>();
  picture.SetPicture(Picture::Blank(5, 5));
  picture.SetSize(kMaskWidth, kMaskHeight);
  if (settings.maskStyle == PanelMaskStyle::Alpha) picture.SetColor(kUnseenMask);
  if (settings.maskStyle == PanelMaskStyle::BlackAlpha) picture.SetColor(kDarkMask);
  if (settings.maskStyle == PanelMaskStyle::Blur) picture.SetLook({.kind = Look::Blur});
  cover.Attach<TapBox>();
  PointerEvents::Of(cover).onPress = [this](bool isDown) {
    if (isDown && settings.isCloseWhenClick && state == STATE::Opened) Close();
  };
}

void PanelBase::TweenMask() {
  if (!mask || settings.maskStyle != PanelMaskStyle::BlackAlpha) return;
  Tween::FadeTo(*mask, 1, {.from = Vector3(0), .seconds = settings.timeSpan});
}

void PanelBase::StartMusic() {
  if (!settings.music) return;
  SoundMgr& sound = Service<SoundMgr>();
  const std::string playing = sound.CurrMusicName();
  if (playing == settings.music) return;
  musicBefore = playing.empty() ? std::nullopt : std::optional(playing);
  sound.PlayMusic(settings.music, kMusicFade, 1);
}

void PanelBase::StopMusic() {
  if (musicBefore) Service<SoundMgr>().ResumeMusic(*musicBefore, kMusicFade, 1);
  musicBefore.reset();
}

}  // namespace game
