#pragma once
#include "engine/widgets/Panel.h"

namespace game {
using namespace engine;

/// Lays a faint landscape into the room that a short list leaves below its last entry. Every
/// vertical `ItemList` has one; a skin writes `<ListInlay skin=""/>` beside the list to do without.
class ListInlay final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields) { fields.Add("skin", &ListInlay::skin); }

  /// Its children are pictures that stand on their lower edge. The one that fills the room best
  /// is shown.
  std::string skin = "Common/ListInlay";

  /// `room` is the free height at the bottom of the view's region.
  void Fill(Panel& view, float room);

 private:
  void Enabled() override { Show(hasRoom); }
  void Disabled() override { Show(false); }
  void Destroyed() override;
  void Show(bool shown);

  Ref<Object> pictures;
  bool hasRoom = false;
};

}  // namespace game
