/*
 * Shows the help as a column of topic buttons beside the page of the chosen one. OnInitDone makes
 * the buttons once from the table; OnSetArgs and the taps then both go through Choose, which
 * switches the buttons, scrolls the column and replaces the page. The buttons must exist before
 * Choose runs, since it finds the page through them.
 */
#include "ui/common/PanelHelp.h"

#include "engine/base/Log.h"
#include "engine/skins/Skin.h"
#include "engine/text/Format.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "engine/widgets/scrolling/PanelSpring.h"
#include "engine/widgets/text/Label.h"

namespace game {
namespace {

constexpr float kButtonStep = 65, kEdge = 10;
constexpr float kSpring = 8;

}  // namespace

void PanelHelp::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  // Taken before anything scrolls, because Centre measures from this place.
  startPos = btnsScrollView->GetObject().Position();
  MakeButtons();
}

void PanelHelp::MakeButtons() {
  btnItem->SetActive(false);
  for (const PanelHelpInfo& info : All<PanelHelpInfo>()) topics.push_back({info, {}});
  // Topics with the same sort value keep their order from the table.
  std::ranges::stable_sort(topics, {}, [](const Topic& topic) { return topic.info.sort; });
  float y = 0;
  for (Topic& topic : topics) {
    Object& button = btnItem->Copy(buttons);
    topic.button = button;
    button.SetName(std::to_string(topic.info.id));
    button.SetPosition({0, y, 0});
    // Buttons go downwards: the first three lie at 0, -65 and -130.
    y -= kButtonStep;
    for (const char* caption : {"On/Label", "Off/Label"}) {
      if (const auto label = button.Find(caption)) label->Get<Label>()->SetText(topic.info.name);
    }
    SetTap(button, [this, id = topic.info.id] { Choose(id); });
    button.SetActive(true);
  }
}

// Opened without an argument, the help starts with topic 1.
void PanelHelp::OnSetArgs(const Args& args) { Choose(args.Int(0, 1)); }

void PanelHelp::Choose(int chosen) {
  std::string page;
  for (const Topic& topic : topics) {
    const bool isChosen = topic.info.id == chosen;
    topic.button->Find("On")->SetActive(isChosen);
    topic.button->Find("Off")->SetActive(!isChosen);
    if (!isChosen) continue;
    page = topic.info.prefabName;
    Centre(*topic.button);
  }
  ShowPage(page);
}

void PanelHelp::ShowPage(const std::string& name) {
  Object& pages = detailPanel->GetObject();
  // The old page goes before the name is tested, so an unknown topic leaves the place empty rather
  // than showing the wrong text.
  for (const auto& old : pages.Children()) old->DestroyNow();
  if (name.empty()) return Log::Warn("the help has no such topic");
  const auto page = Skin::Make("Game/Help/" + name, pages);
  if (page) page->GetOrAttach<DragScroll>().view = detailPanel;
  // The scroll position of the last page must not carry over to this one.
  detailPanel->ResetPosition();
}

/// Brings the button to the middle of the screen, as far as there are topics above and below it.
void PanelHelp::Centre(const Object& button) {
  Object& column = btnsScrollView->GetObject();
  const Vector3 at = column.Position();
  // Both points are taken into the column's own space, so the difference is the button's distance
  // from the middle. At -130 the column has to rise by 130, which is why the offset is subtracted.
  const float offset = column.ToLocal(button.WorldPosition()).y - column.ToLocal(Vector3(0)).y;
  const float viewHeight = column.Get<engine::Panel>()->ViewSize().y;
  // From a start at 0, ten topics in a view 400 high give 250. Five give -75: all of them fit, and
  // the column returns to its start, kEdge higher.
  const float last = startPos.y + kButtonStep * float(topics.size()) - viewHeight;
  float y = at.y - offset;
  if (y < kEdge || last < 0) {
    y = startPos.y + kEdge;
  } else if (y > last) {
    y = startPos.y + last + kEdge;
  }
  PanelSpring::Begin(column, {startPos.x, y, startPos.z}, kSpring);
}

}  // namespace game
