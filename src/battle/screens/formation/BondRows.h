#pragma once
#include <functional>

#include "cards/model/skills/ComboPassiveInfo.h"
#include "ui/Toolkit.h"

// The rows that show a bond. Their skins begin with "Game/Player/UIFormation/BondRow".
namespace game {

struct GeneralInfo;

/// Takes the colours out of a text from its first "[-]" on, or out of all of it without one.
std::string DimmedText(const std::string& text);

/// A bond's name and the heads of its generals, grey for those who are missing.
class BondRow : public Row {
 protected:
  /// Returns whether all of them are there.
  bool ShowGenerals(const ComboPassiveInfo& bond, const std::function<bool(int general)>& has);

 private:
  struct Head : Row {
    Part<Sprite> spriteHead{this, "SpriteHead"};
  };
  Part<Label> lableName{this, "LabelName"};
  Copies<Head> spriteHeads{this, "Heads"};
};

/// A bond before a battle, with its combo skill and its bonus dimmed where they do not hold.
class GeneralFriendItem final : public BondRow {
 public:
  void SetGeneralFriend(const ComboPassiveInfo& bond, bool hasSkill);
  float GetBottomY();

 private:
  Part<Label> labelSkill{this, "LabelSkill"}, labelPassive{this, "LabelPassive"};
};

/// A bond on a general's page.
class ComboSkillItem final : public BondRow {
 public:
  void SetComboSkill(const std::vector<const GeneralInfo*>& handbookGens,
                     const ComboPassiveInfo& bond);
  float GetBottomY() { return labelDes->GetObject().Position().y - float(labelDes->Height()); }

 private:
  Part<Label> labelDes{this, "LabelDes"};
};

}  // namespace game
