/*
 * Fills two long lists through callbacks that write an entry into whichever row is to show it. The
 * names read from `scores`, while the items are made from their index alone.
 */
#include "client/gallery/pages/RecycledPage.h"

namespace game {
namespace {

constexpr int kEntries = 10'000;
const char* const kIcons[] = {"coin", "gold", "stamina", "star", "chest"};

}  // namespace

void RecycledPage::FirstFrame() {
  // Falls from 900000 for the first to 90 for the last.
  for (int i = 0; i < kEntries; ++i) scores.push_back(90 * (kEntries - i));
  names.OnClick([this](NameRow& row) { names.Select(row.index); });
  ShowNames();
  items.Show(kEntries, [](ItemCell& cell, int index) {
    cell.name->SetText("No. " + std::to_string(index + 1));
    cell.icon->SetSpriteName(kIcons[index % std::size(kIcons)]);
  });

  const auto tap = [this](const char* button, std::function<void()> run) {
    OnTap(Find(button), std::move(run));
  };
  tap("BtnFirst", [this] { names.ScrollTo(0); });
  tap("BtnLast", [this] { names.ScrollTo(kEntries - 1); });
  tap("BtnRemove", [this] {
    // With nothing chosen, `Selected` may be negative; the first entry goes then.
    scores.erase(scores.begin() + std::max(names.Selected(), 0));
    names.Refresh();
  });
  tap("BtnFlyIn", [this] {
    names.options.wrapType = RightSide;
    ShowNames();
  });
}

void RecycledPage::ShowNames() {
  // The list gets the address of `scores`, so after a removal a refresh is enough.
  names.Show(&scores, [this](NameRow& row, int score) {
    row.name->SetText("No. " + std::to_string(row.index + 1));
    row.note->SetText(row.index == names.Selected() ? "Chosen" : "Waits");
    row.value->SetText(score);
    // Five pictures in turn: index 7 takes "3".
    row.head->SetSpriteName(std::to_string(row.index % 5 + 1));
  });
}

}  // namespace game
