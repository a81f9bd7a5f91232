#pragma once
#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// A toggle that slides two groups of buttons out of view and back. A skin names the groups:
/// `<OpenBtnGroup leftRight="@/Rail" upDown="@/Side"/>`.
class OpenBtnGroup final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  Ref<Object> leftRight, upDown;

  void OnClickOpen();
  void ShowHide(bool show);

 private:
  void FirstFrame() override;
  void ShowState();

  bool openIt = true;
  Vector3 curLR{0}, curUD{0};  // where the groups rest
};

}  // namespace game
