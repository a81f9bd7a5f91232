#include "client/gallery/pages/TabsPage.h"

#include "ui/motion/FXWarmmingUpLabel.h"

namespace game {
namespace {

constexpr int kCooldown = 5;  // seconds

}  // namespace

void TabsPage::FirstFrame() {
  On(tabs.selected, [this](int chosen) {
    for (int i = 0; i < pages.Count(); ++i) pages[i]->SetActive(i == chosen);
  });
  tabs.Select(0);
  OnTap(btnSend, [this] { Send(); });
  OnTap(Find("BtnPane"), [this] { pane.IsOpen() ? pane.Close() : pane.Open(); });
}

void TabsPage::Send() {
  Object& words = gain->Copy();
  words.SetActive(true);
  words.Get<FXWarmmingUpLabel>()->InitData("+5", Color{0.12f, 0.42f, 0.31f, 1});

  SetLook(btnSend, "btn_1", ButtonLook::Cooling);
  cooling.From(kCooldown, {.first = 0,
                           .draw = [this](int seconds) { sendWords->SetText(seconds); },
                           .end =
                               [this] {
                                 sendWords->SetText("Send");
                                 SetLook(btnSend, "btn_1");
                               }});
}

}  // namespace game
