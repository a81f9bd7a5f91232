/*
 * Shows a board while a widget is pressed, and keeps the boards in one map by template path so
 * that tips can share them. ShowDisplay finds or makes the board, has the subclass fill it if
 * needed, and places it. HideDisplay and Destroyed act only for a tip that has shown something.
 */
#include "ui/tips/PressTipBase.h"

#include "app/assets/ResourceMgr.h"

namespace game {
namespace {

/// The boards that are there, by their templates, and what they show.
struct Boards {
  struct Board {
    Ref<Object> display;
    std::shared_ptr<const void> shown;
    const void* manner = nullptr;  // in which it was shown
    Ref<PressTipBase> holder;      // who showed it last
  };
  std::map<std::string, Board> byTemplate;
};

// The part of the screen that is always visible.
constexpr float kHalfWidth = 568, kHalfHeight = 320;

/// How far something has to move to lie between two ends; its start counts more than its end.
float WayInto(float low, float high, float half) {
  // With a half of 568, a span from -600 to -400 moves by 32, and one from 500 to 700 by -132.
  if (low < -half) return -half - low;
  return high > half ? half - high : 0;
}

}  // namespace

void PressTipBase::ClearAllPressTip() {
  for (auto& [path, board] : std::exchange(Service<Boards>().byTemplate, {})) {
    if (board.display) board.display->Destroy();
  }
}

void PressTipBase::Created() {
  if (Get<Widget>() && !Get<TapBox>()) GetObject().Attach<TapBox>();
}

void PressTipBase::Pressed(bool down) {
  if (down) {
    ShowDisplay();
  } else {
    HideDisplay();
  }
}

void PressTipBase::ShowDisplay() {
  const std::shared_ptr<const void> data = Data();
  if (!data || !*templatePath) return;
  Boards::Board& board = Service<Boards>().byTemplate[templatePath];
  if (!board.display) {
    // Replacing the whole entry also forgets what was shown, so a new board is filled even for the
    // same data.
    board = {.display = ResourceMgr::CreateGameObject(templatePath)};
    if (!board.display) return;
    LayerMgr::GetInstance().AddChild(*board.display, layerType);
  }
  hasShown = true;
  Object& display = *board.display;
  display.SetActive(true);
  board.holder = this;
  const void* manner = Manner();
  // Pointers are compared, not contents: a row changed in place does not fill the board again.
  if (board.shown != data || board.manner != manner) {
    board.shown = data;
    board.manner = manner;
    RenderDisplay(display);
  }
  if (fixPosition == Vector3(0)) {
    SetDynamicPosition(display);
  } else {
    display.SetPosition(fixPosition);
  }
}

void PressTipBase::HideDisplay() {
  if (!hasShown) return;
  const auto& boards = Service<Boards>().byTemplate;
  const auto board = boards.find(templatePath);
  if (board == boards.end()) return;
  const auto& [display, shown, manner, holder] = board->second;
  // If B has taken over the board since A showed it, the release of A leaves it standing.
  const bool isAnothers = holder && holder != this;  // empty if that tip is ending
  if (display && !isAnothers) display->SetActive(false);
}

void PressTipBase::SetDynamicPosition(Object& display) {
  const Object& layer = *display.Parent();
  const auto owner = Widget::BoundsBelow(GetObject(), layer);
  const auto own = Widget::BoundsBelow(display, display, true);
  if (!owner || !own) return;
  // Centres the board on the widget, with its lower edge on the widget's upper one.
  display.SetPosition({owner->Center().x - own->Center().x, owner->high.y - own->low.y,
                       owner->Center().z - own->Center().z - 1000});
  // Measured again after the move, since only now is it known what sticks out of the screen.
  const auto shown = Widget::BoundsBelow(display, layer, true);
  display.SetPosition(display.Position() +
                      Vector3(WayInto(shown->low.x, shown->high.x, kHalfWidth),
                              WayInto(shown->low.y, shown->high.y, kHalfHeight), 0));
}

void PressTipBase::Destroyed() {
  if (!hasShown || cacheTemplateInstance) return;
  // Taken out of the map as well, so that the next tip of this template makes a new board.
  const auto board = Service<Boards>().byTemplate.extract(templatePath);
  if (board && board.mapped().display) board.mapped().display->DestroyNow();
}

}  // namespace game
