#pragma once
#include <vector>

#include "ui/buttons/EButton.h"

namespace game {

/// One of several buttons of which exactly one is selected, such as the tabs of a window. Buttons
/// with the same group name belong together, on whatever screen they are.
class ERadioButton final : public EButton {
 public:
  static void DescribeFields(engine::Fields& fields);
  ERadioButton() { selectable = true; }

  std::string groupName;

  /// Selecting it takes the selection from the others of its group.
  void SetSelected(bool value) override;
  void SetSelectedSelf(bool value) { EButton::SetSelected(value); }  // leaves the others alone

  // --- Groups. They come with their first button and go with their last one.

  /// Has the newly selected button told at each change. The group must have a button already.
  static Subscription AddLisenter(Owner& owner, const std::string& group,
                                  std::function<void(ERadioButton&)> run);
  static void GroupAdd(Ref<ERadioButton> button);
  static void GroupRemove(Ref<ERadioButton> button);
  static void GroupSelect(Ref<ERadioButton> button);
  static void GroupSelectRandom(const std::string& group);
  static Ref<ERadioButton> GroupGetSelected(const std::string& group);
  static std::vector<Ref<ERadioButton>> GetGroup(const std::string& group);

 protected:
  void Created() override;

 private:
  struct Group;
  struct Groups;
};

}  // namespace game
