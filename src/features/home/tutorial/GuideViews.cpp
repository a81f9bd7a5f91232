/*
 * Builds the tutorial's views from skins and fills them: tips, the talk box and the bright
 * rectangle. MakeGuideView puts a skin on the tutorial's layer, and the view classes then set
 * their texts, sizes and taps in InitData. Taps on the talk box and the rectangle go back to the
 * guide as named events through TellGuide. GuideDialogInFront tells the highlights and tips which
 * dialog they compete with.
 */
#include "features/home/tutorial/GuideViews.h"

#include "engine/skins/Skin.h"
#include "engine/text/Utf8.h"
#include "features/home/model/GuideInfo.h"
#include "ui/PanelMgr.h"

namespace game {

namespace {

std::string GuideSkin(const std::string& name) {
  const std::string path = "Game/Guide/" + name;
  if (!Skin::Exists(path)) throw GuideFault("there is no skin " + path);
  return path;
}

std::string NameOfTip(int style) { return Format("GuideTips/GuideTips_{0}", style); }

}  // namespace

GuideTip::GuideTip(const GuideArguments& args, size_t first)
    : style(args.Int(first)),
      place(GuidePoint(args.Float(first + 1), args.Float(first + 2))),
      text(args.Text(first + 3)) {
  // Called only for its fault; the path is built again when the tip is made.
  GuideSkin(NameOfTip(style));
}

Ref<Object> MakeGuideView(const std::string& name, Vector3 position) {
  const Ref<Object> view = Skin::Make(GuideSkin(name));
  LayerMgr::GetInstance().AddChild(*view, LayerType::Guide);
  // Only x and y are taken from the caller; the view keeps the z it already has.
  view->SetPosition({position.x, position.y, view->Position().z});
  return view;
}

Ref<Object> GuideDialogInFront() {
  // A dialog on the first layer wins over all on the second, whatever their z.
  for (const LayerType layer : {LayerType::PanelUpperPlayer, LayerType::Panel}) {
    Ref<Object> front;
    for (const Ref<Object>& one : LayerMgr::GetInstance().GetLayer(layer).GetObject().Children()) {
      if (!one->Get<PanelBase>() || !one->IsActiveInTree()) continue;
      // The smaller z is in front: of 0 and -100, the one at -100. Between equals the earlier
      // child stays.
      if (!front || one->Position().z < front->Position().z) front = one;
    }
    if (front) return front;
  }
  return nullptr;
}

Ref<Object> MakeGuideTip(const GuideTip& tip) {
  const Ref<Object> view = MakeGuideView(NameOfTip(tip.style), tip.place);
  Label& label = *view->Find("Label")->Get<Label>();
  Sprite& labelBG = *view->Find("LabelBG")->Get<Sprite>();
  // Measured before the text is set, while both still have the skin's sizes. A label of 200 by 40
  // on a ground of 240 by 60 gives margins of 40 and 20; words that make it 120 by 80 then get 160
  // by 100.
  const int marginsX = labelBG.Width() - label.Width(),
            marginsY = labelBG.Height() - label.Height();
  label.SetText(tip.text);
  labelBG.SetSize(label.Width() + marginsX, label.Height() + marginsY);
  return view;
}

// --- The talk box

void GuideDialogView::InitData(std::string text, const std::string& picture,
                               const std::string& speaker, float maskAlpha) {
  mContent = std::move(text);
  gTexture->SetPath("ImgGeneral/" + picture);
  talkName->SetText(speaker);
  mask->SetAlpha(std::clamp(maskAlpha, 0.0f, 1.0f));
  OnTap(mask, [this] { OnClickMaskBox(); });
  // Typing starts last, since it reads mContent and writes to the label.
  Start([this] { return Type(); });
}

/// Types on real time, since a script may freeze a battle while somebody talks.
Routine GuideDialogView::Type() {
  constexpr double kSecondsALetter = 0.1;
  // Begins with no letters and ends with all, so ten letters take eleven waits, about 1.1 seconds.
  // Length is counted in UTF-16 units, not bytes, so a common Chinese character takes one wait
  // like a Latin letter. A tap sets isComplete, which ends the loop before it can overwrite the
  // full text.
  for (size_t shown = 0; shown <= Utf16Length(mContent) && !isComplete; ++shown) {
    talkContant->SetText(std::string(CutUtf16(mContent, shown)));
    co_await RealSeconds(kSecondsALetter);
  }
  isComplete = true;
}

void GuideDialogView::OnClickMaskBox() {
  // The exchange returns the state before this tap: still typing shows all the words, already
  // complete tells the guide.
  if (std::exchange(isComplete, true)) return TellGuide("ClickDialog");
  talkContant->SetText(mContent);
}

// --- The bright rectangle

void GuideHlArea::InitData(float x, float y, int width, int height) {
  constexpr int kFrame = 15;
  OnTap(clickBox, [] { TellGuide("ClickHighLightArea"); });
  area->GetObject().SetPosition({x, y, 0});
  area->SetSize(width + kFrame, height + kFrame);
  // Rounded up, so an odd width of 101 puts the side masks at -51 and 51, and the upper and lower
  // ones, 102 wide, span exactly the distance between them.
  const int halfWidth = (width + 1) / 2, halfHeight = (height + 1) / 2;
  left->GetObject().SetPosition(Vector3(-halfWidth, 0, 0));
  right->GetObject().SetPosition(Vector3(halfWidth, 0, 0));
  up->GetObject().SetPosition(Vector3(0, halfHeight, 0));
  down->GetObject().SetPosition(Vector3(0, -halfHeight, 0));
  up->SetWidth(2 * halfWidth);
  down->SetWidth(2 * halfWidth);
}

}  // namespace game
