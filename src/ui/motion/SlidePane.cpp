#include "ui/motion/SlidePane.h"

namespace game {

void SlidePane::Set(bool open) {
  if (const Ref<Tween> sliding = Tween::Find(*pane, TweenKind::Position)) sliding->Destroy();
  isOpen = open;
  pane->SetPosition(open ? way.shown : way.hidden);
  pane->SetActive(open);
  arrived.Raise(open);
}

void SlidePane::Slide(bool in, float seconds) {
  if (in == isOpen) return;
  isOpen = in;
  if (in && !pane->IsActive()) pane->SetPosition(way.hidden);  // else it turns back on its way
  pane->SetActive(true);
  Tween::Move(*pane, in ? way.shown : way.hidden, {.seconds = seconds, .finished = [this, in] {
                                                     pane->SetActive(in);
                                                     arrived.Raise(in);
                                                   }});
}

}  // namespace game
