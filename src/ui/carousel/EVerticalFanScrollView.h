#pragma once
#include "engine/widgets/scrolling/ScrollView.h"

namespace game {
using namespace engine;

/// Rows that fan out: the one on the line in the middle stands out, the farther ones are pushed
/// aside and greyed. It stands on a scroll view whose children are the rows.
class EVerticalFanScrollView final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  int displayCount = 4;   // rows that fill the view
  bool keepLeft = false;  // rows lie at the left and are pushed to the right
  float startY = 0;       // the height of the line

  Event<> onSelectChange;        // another row has come onto the line
  Event<> onMovingFinish;        // at rest after a drag or a glide
  Event<> onDirectSelectFinish;  // a row was put there at once

  /// Takes up the rows, which are named by their numbers, and puts one onto the line; -1 keeps the
  /// present one.
  void Reset(int index = -1);
  void SelectAt(int index, bool glides);
  int selectedIndex() const;
  bool moving() const { return isMoving; }

 protected:
  void FirstFrame() override;
  void Frame() override;

 private:
  void TakeRows();
  void PlaceRows(int index);
  void Refresh();
  void BringForward(Widget& chosen);
  float Scrolled() const;

  std::vector<Ref<Widget>> rows, byDistance;  // in their order; the nearest to the line last
  Ref<Widget> selected;
  float distance = 0;  // from row to row
  float startX = 0;    // of the row on the line
  float aside = 0;     // push for each unit away from the line
  int startDepth = 0;
  bool isMoving = false;
  RoutineHandle gliding;
};

}  // namespace game
