#include "ui/common/WayBack.h"

#include "engine/draw/Drawing.h"
#include "engine/draw/Window.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Tell.h"
#include "engine/objects/Engine.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

struct BackButton {
  std::string_view name;
  PanelName dialog = PanelName::none;  // the only one in which it leads back
};

/// What leads back, by its name in the skins. Of several on one screen the first is taken, so that
/// a pane closes before the screen that it belongs to. Drawn cards are turned over, or all taken,
/// and a result is taken note of.
constexpr BackButton kBackButtons[] = {
    {"btnHide"},
    {"btnOutHide"},
    {"BtnCloseSkills"},
    {"Btn_Back"},
    {"BtnClose"},
    {"Close"},
    {"BtnCancel"},
    {"BtnCancle"},
    {"BtnFalse"},
    {"BtnBcak"},
    {"BtnBack"},
    {"BtnAllCancel"},
    {"Btn01Back"},
    {"btnReturn"},
    {"BtnRetrun"},
    {"BtnReturn"},
    {"BtnPause"},
    {"BtnRestart", PanelName::PanelPlayerPause},
    {"BtnRetreat"},
    {"BtnNo", PanelName::PanelAppUpdate},
    {"BtnOk", PanelName::PanelBestKingRiseSuccess},
    {"BtnOk", PanelName::PanelBestKingRiseFail},
    {"BtnOk", PanelName::PanelBestKingOpenNewLv},
    {"Btn", PanelName::PanelBattleResult},
    {"Btn", PanelName::PanelCountryWarResult},
    {"Mask", PanelName::PanelLuckyCardTen},
    {"Mask", PanelName::PanelTimeLimitedCardTen},
    {"Btntrue", PanelName::PanelBattlePointDialog},
    {"Bg", PanelName::PanelGainSkin},
    {"One", PanelName::PanelLuckyCard},
    {"One", PanelName::PanelTimeLimitedCard},
    {"BtnAll", PanelName::PanelLuckyCard},
    {"BtnAll", PanelName::PanelLuckyCardTen},
    {"BtnAll", PanelName::PanelTimeLimitedCardTen},
};

/// Sheets over the whole screen. A touch on one closes what it belongs to, or brings the next words
/// of a talk.
constexpr std::string_view kSheets[] = {"Outside",   "BtnMask",     "closePanelMask",
                                        "mask",      "boxCollider", "panel_main",
                                        "TouchHold", "effectWhite"};

struct Candidate {
  Ref<Object> button;
  Ref<LayerSprite> screen;
  ptrdiff_t rank;
};

/// Returns -1 for what does not lead back.
ptrdiff_t RankOf(const Object& object) {
  const auto found = std::ranges::find_if(kBackButtons, [&](const BackButton& one) {
    if (one.name != object.Name()) return false;
    if (one.dialog == PanelName::none) return true;
    const Ref<PanelBase> dialog = object.Nearest<PanelBase>();
    return dialog && dialog->PanelSign() == one.dialog;
  });
  return found == std::end(kBackButtons) ? -1 : found - std::begin(kBackButtons);
}

bool IsBefore(const Candidate& a, const Candidate& b) {
  if (a.screen == b.screen) return a.rank < b.rank;
  const Ref<Widget> onA = a.button->FirstBelow<Widget>(), onB = b.button->FirstBelow<Widget>();
  return onA && onB && Drawing::IsOver(*onA, *onB);
}

Ref<Object> FrontButton() {
  std::optional<Candidate> front;
  for (const Ref<TapBox>& box : Engine::Get().UiRoot().Below<TapBox>()) {
    Object& object = box->GetObject();
    const Candidate one{object, object.Nearest<LayerSprite>(), RankOf(object)};
    if (one.rank < 0 || !IsInReach(*box)) continue;
    if (!front || IsBefore(one, *front)) front = one;
  }
  return front ? front->button : nullptr;
}

/// Returns what touches near the edges of the screen reach.
std::vector<Ref<Object>> TouchedAtEdges() {
  const Window& window = Service<Window>();
  const Vector2 size(window.Width(), window.Height());
  std::vector<Ref<Object>> touched;
  for (const Vector2 part : {Vector2(0.02f, 0.5f), Vector2(0.98f, 0.5f), Vector2(0.5f, 0.02f)}) {
    if (const Ref<Object> object = Service<Input>().ObjectAt(part * size))
      touched.push_back(object);
  }
  return touched;
}

Ref<Object> FrontSheet() {
  const auto touched = TouchedAtEdges();
  const auto sheet = std::ranges::find_if(touched, [](const Ref<Object>& object) {
    return std::ranges::find(kSheets, object->Name()) != std::end(kSheets) || RankOf(*object) >= 0;
  });
  return sheet == touched.end() ? nullptr : *sheet;
}

/// Returns the dialog in front if a touch beside it closes it.
Ref<PanelBase> DialogClosedFromBeside() {
  for (const Ref<Object>& touched : TouchedAtEdges()) {
    const Ref<PanelBase> dialog = touched->Nearest<PanelBase>();
    if (!dialog || !touched->Parent() || touched->Parent()->Name() != "BGMask") continue;
    return dialog->Settings().isCloseWhenClick ? dialog : nullptr;
  }
  return {};
}

}  // namespace

bool IsInReach(const TapBox& box) {
  if (!box.IsEnabled()) return false;
  const Object& object = box.GetObject();
  const Rect area = box.LocalRect();
  const Vector3 middle = object.ToWorld({area.x + area.width / 2, area.y + area.height / 2, 0});
  return std::ranges::any_of(Service<Drawing>().Cameras(), [&](const Ref<Camera>& camera) {
    if (!camera->Draws(object.RenderLayer())) return false;
    const Vector2 spot(camera->ToScreen(middle));
    return camera->IsInPart(spot) && Service<Input>().ObjectAt(spot) == &object;
  });
}

bool TakeWayBack() {
  const Ref<Object> sheet = FrontSheet();
  if (const Ref<Object> touched = sheet ? sheet : FrontButton()) {
    engine::TellClick(*touched, false);
    return true;
  }
  const Ref<PanelBase> dialog = DialogClosedFromBeside();
  if (!dialog) return false;
  dialog->Close();
  return true;
}

}  // namespace game
