#pragma once
#include "engine/widgets/Widget.h"

// Components that place or size an object by another widget, and again whenever that is resized.
namespace engine {

/// Keeps its object at a corner or edge of the parent's widget. Skins write `dock="TopRight"`.
class Dock : public Component {
 public:
  static void DescribeFields(Fields& fields);

  Pivot side = Pivot::Center;
  Vector3 offset{0};

 private:
  void Created() override;
  void Place(const Widget& frame) const;
};

/// Makes its widget fill the parent's, but for margins. Skins write `inset="28,48,28,84"`.
class Inset : public Component {
 public:
  static void DescribeFields(Fields& fields);

  Rect margins;  // left, top, right, bottom

 private:
  void Created() override;
  void Place(const Widget& frame) const;
};

/// Keeps its widget, a plate, as wide as the words on it.
class Hug : public Component {
 public:
  static void DescribeFields(Fields& fields);

  Ref<Widget> words;
  int margin = 0;  // at each side
  int least = 0;   // the smallest width

 private:
  void Created() override;
  void Fit() const;
};

}  // namespace engine
