#pragma once
#include "cards/widgets/CardItem.h"
#include "cards/widgets/ExpBar.h"

namespace game {

/// How a card stands, or would stand after an inheritance.
struct CardStanding {
  int lv = 0, exp = 0;
  int quality = 0, rebirth = 0, star = 0;
  int score = 0, atk = 0, red = 0;

  static CardStanding Of(const CardModel& card);
  static CardStanding Of(const ProtocolBuf::Ginheritinfo& preview);
};

/// A column of a card's values.
struct StandingColumn : Row {
  void InitInfo(const CardStanding& standing);
  /// Colours what has risen and what has fallen.
  void Compare(const CardStanding& now, const CardStanding& before);

  Part<Label> lv{this, "Lv"};
  Part<Label> quality{this, "Quality"};
  Part<Label> rebirth{this, "RebirthLv"};
  Part<Label> score{this, "Score"};
  Part<Label> atk{this, "Atk"};
  Part<Label> hp{this, "Hp"};
  Part<Label> star{this, "StarLv", Optional};
};

/// One of the two generals of an inheritance: his card, experience and values.
class InheritSide final : public Row {
 public:
  void Show(const GeneralInfo& general, const CardStanding& standing);
  /// The values afterwards, beside the present ones.
  void ShowNext(const CardStanding& standing);
  void InitRare(const GeneralInfo& general);
  /// Hides all but the rarity.
  void Clear();

 private:
  CardStanding present;

  Part<Object> card{this, "CommonCard"};
  Part<Object> curInfo{this, "CurInfo"};
  Part<Object> nextInfo{this, "NextInfo", Optional};
  ExpBar bar{this, "Scroll"};
  Part<Sprite> rare{this, "rareBG", Optional};
  Part<Label> rareName{this, "rareBG/Label", Optional};
};

}  // namespace game
