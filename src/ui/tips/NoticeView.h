#pragma once
#include <deque>

#include "engine/widgets/text/Label.h"
#include "ui/SpriteBase.h"

namespace game {

/// Notices that run across the top of the screen, one behind the other. It hides when the last one
/// has left.
class NoticeView final : public SpriteBase {
 public:
  void Show(const std::string& content);

 private:
  void OnInitSkinFront() override { SetMainSkinPath("Game/Tips/NoticeView"); }
  void OnInitDone() override;
  void OnUpdate() override;

  /// Sends the next one off on a label, or hides the view when all have passed.
  void Next(int label);
  Object& Line(int label) { return labels[label]->GetObject(); }

  std::deque<std::string> waiting;
  Parts<Label> labels{this, "Content/Label{0}", 0, 1};  // each stands where its words end
  float noticeSpeed = 200;                              // units a second
};

}  // namespace game
