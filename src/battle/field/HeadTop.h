#pragma once
#include <span>

#include "battle/unit/Person.h"
#include "engine/widgets/text/Label.h"

namespace game {

/// A number or a few words that float over a unit's head for a moment. Its skin gives it its kind:
/// the art, the clip that it plays, and the two fields.
class HeadTop final : public Component {
 public:
  static void DescribeFields(engine::Fields& fields);

  float length = 0.8f;   // seconds of game time
  bool queue = true;     // makes room when a newer one comes over the same unit
  bool overAll = false;  // lies above the heads of all who stand there, instead of beside its own

  /// Shows it over a unit, and calls `onEnd` when its time is over.
  void Show(Person& unit, std::function<void()> onEnd);
  Person* person() const { return over; }
  void MakeRoom();

  /// Returns the box of its words, in the space of its siblings.
  engine::Rect Box() const;
  using Boxes = std::span<const engine::Rect>;
  /// Rises until it covers none of the boxes. Where the column over its unit is full it shrinks and
  /// steps aside. Where no column has room it lies over other texts, but never over what is kept
  /// clear.
  void FindRoom(Boxes taken, Boxes keptClear);

  // --- What the kinds show

  void SetValue(const Label& font, const std::string& number);
  void SetText(const std::string& content, bool useful);
  void SetSkill(const SkillDetailInfo& skill, int multiple);

 private:
  void LateFrame() override;
  Label& label() const { return *Find("Body/Label")->Get<Label>(); }

  void Follow();
  void RiseOverAll();
  void Rise(float way);
  bool RiseAbove(Boxes taken);
  void StepAside();
  float WordWidth() const;  // of the word before the number
  Vector2 Size() const;     // without that word

  Person* over = nullptr;
  float risen = 0, behind = 0;  // from its first place
  int steps = 0;
};

}  // namespace game
