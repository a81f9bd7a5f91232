#pragma once
#include "cards/model/CardModel.h"
#include "engine/widgets/PictureWidget.h"
#include "ui/Toolkit.h"

namespace game {

/// A card in a list: quality, head, level, name, country, profession, stars, and the marks that a
/// screen puts on it. A skin may leave out all but the frame and the head.
class CardItem final : public Row {
 public:
  int recordId = 0;  // 0 for a card that the player does not own
  int cardid = 0;

  /// Shows a card, and names the object "Card_" and the record.
  void InitData(const CardModel& card);
  void InitData(const CardInfo& card, int level, int star = 0);
  /// Shows ten stars at most: of more, the last five to nine.
  void updateStar(int count);
  /// Shows the frame of another quality than the card's.
  void SetFrame(int quality);

  // A fill leaves the marks as they are: each screen sets those that it uses.
  void SetSelect(bool value) { selSprite->SetActive(value); }
  void SetExploring(bool value) { exploreSprite->SetActive(value); }
  void SetFalseSelect(bool value) { stopSprite->SetActive(value); }  // it cannot be chosen
  void SetIsHadUp(bool value) { upSprite->SetActive(value); }        // it stands in a line-up

  /// Shows the first-strike value, or hides it.
  void ShowPriority(std::optional<int> value);
  void ShowWeapon(int weapon);  // 0 hides it

 private:
  Part<Sprite> qualitySprite{this, "SpriteQuality"};
  Part<Sprite> headSprite{this, "SpriteHead"};
  Part<Sprite> professionSprite{this, "SpriteProfession", Optional};
  Part<Sprite> countrySprite{this, "SpriteCountry", Optional};
  Part<Label> lvSprite{this, "LabelLevel", Optional};
  Part<Label> nameLabel{this, "LabelName", Optional};
  Parts<Sprite> stars{this, "Stars/{0}", 1, 10, Optional};
  Part<Object> selSprite{this, "SpriteSelected", Optional};
  Part<Object> exploreSprite{this, "label_explore", Optional};
  Part<Object> stopSprite{this, "icon_07_stop", Optional};
  Part<Object> upSprite{this, "SpriteUp", Optional};
  Part<Object> priority{this, "SenteValue", Optional};
  Part<Label> priorityLabel{this, "SenteValue/ValueLabel", Optional};
  Part<Object> weaponMark{this, "SpriteDt", Optional};
  Part<PictureWidget> weaponIcon{this, "SpriteDt/ico", Optional};
};

/// Shows the tutorial the tile of one card, for as long as a recycled list has that card in sight.
class GuideCard {
 public:
  GuideCard(PartOwner* owner, BtnId id) : button(owner, id) {}

  /// Called before the list is filled anew.
  void Seek(int record);
  /// Called for each tile that has been filled.
  void Follow(CardItem& tile);

 private:
  void Withdraw();

  GuideButton button;
  int wanted = 0;
  Ref<CardItem> shown;
};

}  // namespace game
