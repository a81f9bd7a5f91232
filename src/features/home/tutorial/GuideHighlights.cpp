/*
 * Marks a button for the player in two ways. The plain highlight adds its ring, pulse and tip at
 * once. The locking one waits in Update until the button is at rest and uncovered, then moves it
 * onto a dark sheet of its own and marks it there; when a dialog covers its screen it puts
 * everything back and waits again. Both therefore need Update each frame, and RevertExe to restore
 * the button.
 */
#include "features/home/tutorial/GuideHighlights.h"

#include "engine/motion/Tween.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/press/PressOffset.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "features/home/tutorial/GuideViews.h"
#include "ui/lists/Row.h"

namespace game {
namespace {

/// Returns whether a dialog has opened over the screen on which this stands.
bool IsCovered(const Ref<Object>& place) {
  const Ref<Object> front = GuideDialogInFront();
  // A button on the front dialog lies below it in the tree and so is not covered.
  return place && front && !place->IsBelow(*front);
}

/// A ring and a pulse on a button, and a tip for as long as the button can be touched.
class GuideAction_HighLightBtn : public GuideAction {
 public:
  GuideAction_HighLightBtn(Object& button, std::optional<GuideTip> tip)
      : btnGO(button), tipContent(std::move(tip)) {}

  void Mark() {
    constexpr int kAboveButton = 50;
    // Collected before the ring is made on the button, so that the ring's own parts are not among
    // them.
    const auto widgets = btnGO->Below<Widget>();
    btnAni = Skin::Make("Game/Guide/GuideBtnAni", btnGO);
    for (const Ref<Widget>& part : btnAni->Below<Widget>(Sweep::All)) {
      // Shifts the whole ring and keeps the order of its parts: a part of depth 2 on a button
      // whose first widget has depth 10 ends at 62.
      part->SetDepth(part->Depth() + kAboveButton + (widgets.empty() ? 0 : widgets[0]->Depth()));
    }
    const auto has = [this](TweenKind kind) { return bool(Tween::Find(*btnGO, kind)); };
    // A button that already animates its colour or alpha gets no pulse, since two tweens would
    // fight over the same value.
    if (btnGO->Get<Widget>() && !has(TweenKind::WidgetColor) && !has(TweenKind::WidgetAlpha) &&
        !has(TweenKind::Alpha)) {
      pulse = Tween::Start(
          *btnGO, TweenKind::WidgetAlpha, Vector3(0.7f),
          {.from = Vector3(1.3f), .seconds = 0.8f, .repeat = TweenRepeat::BackAndForth});
    }
    if (tipContent) tip = MakeGuideTip(*tipContent);
    // Named with its class, so that the locking highlight's own Update is not entered again from
    // within its Lift. It sets the tip and the hand without waiting a frame.
    GuideAction_HighLightBtn::Update();
  }

  void Update() override {
    if (tip) tip->SetActive(IsButtonShown() && !IsCovered(Place()));
    if (btnAni) btnAni->SetScale({HasRoomForHand() ? 1.0f : -1.0f, 1, 1});
  }

  void RevertExe() override {
    if (pulse) {
      pulse->Destroy();
      // The pulse may stop anywhere in its swing, so the alpha is set back. A button that had no
      // pulse from here is left as it is.
      btnGO->Get<Widget>()->SetAlpha(1);
    }
    if (btnAni) btnAni->Destroy();
    if (tip) tip->Destroy();
  }

 protected:
  bool IsButtonShown() const { return btnGO && btnGO->IsActiveInTree(); }
  virtual Ref<Object> Place() const { return btnGO; }  // on its screen

  Ref<Object> btnGO;

 private:
  /// Near the right edge of the screen the hand points from the left.
  bool HasRoomForHand() const {
    constexpr float kScreenEdge = 1136 / 2.0f, kReachOfHand = 130;
    const Object& root = Engine::Get().UiRoot();
    // With the root's origin in the middle, the right edge is at 568. A button at x = 400 reaches
    // 530 and keeps the hand as it is; at 450 it reaches 580 and the hand is mirrored.
    return root.ToLocal(btnGO->WorldPosition()).x + kReachOfHand < kScreenEdge;
  }

  const std::optional<GuideTip> tipContent;
  Ref<Object> btnAni, tip;
  Ref<Tween> pulse;
};

/// The dark sheet lies only while the button can be seen, so that it never traps the player. A
/// dialog that opens by itself comes first.
class GuideAction_HighLightBtnLock final : public GuideAction_HighLightBtn {
 public:
  using GuideAction_HighLightBtn::GuideAction_HighLightBtn;

  void Update() override {
    // Taking down comes before lifting. Once the button is back on its covered screen, the next
    // test finds it covered and does not lift it again in the same frame.
    if (guideBtnLock && IsCovered(btnParent)) RevertExe();
    if (!guideBtnLock && IsInPlace() && !IsCovered(btnGO)) Lift();
    // The lifted button no longer follows its screen's visibility, so the sheet copies that of the
    // old parent.
    if (guideBtnLock) guideBtnLock->SetActive(btnGO && btnParent && btnParent->IsActiveInTree());
    GuideAction_HighLightBtn::Update();
  }

  void RevertExe() override {
    GuideAction_HighLightBtn::RevertExe();
    // Without a sheet the button was never moved, or is back already, and nothing is left to
    // restore.
    if (!guideBtnLock) return;
    for (const Ref<Component>& part : std::exchange(switchedOff, {})) {
      if (part) part->SetEnabled(true);
    }
    if (btnGO && btnParent) {
      // The button must leave the sheet before the sheet is destroyed, or it would go with it. The
      // index and position are relative to the old parent, so they follow the change of parent.
      btnGO->SetParent(btnParent);
      btnGO->SetSiblingIndex(siblingIndex);
      btnGO->SetPosition(restingPlace);
      LayOutAgain(*btnParent);  // its neighbours may have moved up meanwhile
    }
    std::exchange(guideBtnLock, nullptr)->Destroy();
  }

 private:
  // While lifted, the button lies outside its screen, so the old parent stands in for it when
  // asking whether a dialog covers it.
  Ref<Object> Place() const override { return guideBtnLock ? btnParent : btnGO; }

  // A button still sliding or growing in would be lifted from a passing position, and would later
  // be put back there.
  bool IsInPlace() const {
    return IsButtonShown() && !Tween::RunsOnOrAbove(*btnGO, TweenKind::Scale) &&
           !Tween::RunsOnOrAbove(*btnGO, TweenKind::Position);
  }

  void Lift() {
    SwitchOff(btnGO->Get<DragScroll>());
    SwitchOff(btnGO->Get<PressOffset>());
    // Starts at 0, so the sheet's depth is at most -1: parts at 5 and 8 give -1, a part at -3
    // gives -4. Either way it stays below every part of the button.
    int lowest = 0;
    for (const Ref<Widget>& part : btnGO->Below<Widget>(Sweep::All)) {
      lowest = std::min(lowest, part->Depth());
    }
    guideBtnLock = MakeGuideView("GuideBtnLock");
    guideBtnLock->Find("bgBlack")->Get<Widget>()->SetDepth(lowest - 1);

    // Parent, index and position are noted before the move, as RevertExe needs the old values.
    btnParent = btnGO->Parent();
    siblingIndex = btnGO->SiblingIndex();
    restingPlace = btnGO->Position();
    // Converted while the button is still in its old place, so that it appears at the same spot on
    // the screen.
    const Vector3 place = guideBtnLock->ToLocal(btnGO->WorldPosition());
    btnGO->SetParent(guideBtnLock);
    btnGO->SetPosition({place.x, place.y, 0});
    Mark();
  }

  void SwitchOff(auto part) {
    // Only parts that were enabled are noted, so reverting does not switch on one that was off
    // before.
    if (!part || !part->IsEnabled()) return;
    part->SetEnabled(false);
    switchedOff.emplace_back(*part);
  }

  Ref<Object> guideBtnLock, btnParent;
  int siblingIndex = 0;
  Vector3 restingPlace{0};
  std::vector<Ref<Component>> switchedOff;
};

}  // namespace

std::unique_ptr<GuideAction> HighlightGuideButton(GuideArguments args, bool locks) {
  const Ref<Object> button = GuideButtons::All().GetBtn(BtnId(args.Int(0)));
  std::optional<GuideTip> tip;
  // The tip is read before the button is tested, so a wrong one faults even while no screen shows
  // the button. Only exactly five arguments make a tip.
  if (args.Count() == 5) tip.emplace(args, 1);
  if (!button) return nullptr;
  // Not marked here: its first Update that finds the button in place lifts and marks it.
  if (locks) return std::make_unique<GuideAction_HighLightBtnLock>(*button, tip);
  auto highlight = std::make_unique<GuideAction_HighLightBtn>(*button, tip);
  highlight->Mark();
  return highlight;
}

}  // namespace game
