#pragma once
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "ui/lists/Row.h"

namespace game {

class CardModel;
/// The card of a general: his head in the frame of his quality, level, name, country, profession
/// and stars.
class CommonCard final : public Row {
 public:
  void InitData(const GeneralInfo& general, int rebirth, int level, int quality, int star);
  void InitData(const CardInfo& card, int level, int star);
  void InitData(const CardModel& card);
  void InitData(const NpcInfo& npc);

  void updateStar(int number);
  void SetLvText(const std::string& text) { lvSprite->SetText(text); }
  void SetLvColor(const std::string& color);  // six hex digits
  void SetHelpIcon(bool value);               // he helps out for a battle

 private:
  Part<Sprite> qualitySprite{this, "SpriteQuality"}, professionSprite{this, "SpriteProfession"},
      headSprite{this, "SpriteHead"}, countrySprite{this, "SpriteCountry"};
  Part<Label> lvSprite{this, "LabelLevel"}, nameLabel{this, "LabelName"};
  Part<Object> help{this, "Help", Optional};
  Ref<Object> starItem;
};

}  // namespace game
