#pragma once
#include "engine/input/Pointer.h"

namespace game {

/// A click on it leads to another page.
class PageLink final : public engine::Component, public engine::PointerListener {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("page", &PageLink::page); }
  void Clicked() override;

 private:
  std::string page;
};

}  // namespace game
