#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Says by how much an event multiplies what a mode pays, and until when. Hidden without one.
class IncomeBanner {
 public:
  IncomeBanner(PartOwner* owner, const std::string& path)
      : banner(owner, path), rate(owner, path + "/label"), end(owner, path + "/time") {}

  /// `income` is one of `ActivityAddBuffDef`.
  void Show(std::string_view income);

 private:
  Part<Object> banner;
  Part<Label> rate, end;
};

}  // namespace game
