#pragma once

#include "net/Messages.h"
#include "ui/Toolkit.h"

namespace game {

/// A member on the day of battle: his line-up, what he is worth, and his attacks and defences left.
class ItemAGWarBattle final : public Row {
 public:
  /// Without `attack` there is no button.
  void SetData(const Uwmeminfo& member, std::function<void()> attack);

 private:
  struct Head : Row {
    /// Shows a card "card:stars:level:leads".
    void Show(const TextParts& card);

    Part<Sprite> frame{this, "Frame"}, portrait{this, "HeadSprite"};
    Part<Label> level{this, "LabelLevel"};
    Part<Object> captain{this, "duizhang"};
    Parts<Object> stars{this, "CardItemStar/{0}", 1, 10};
  };

  Part<Label> name{this, "name"}, power{this, "proscore"}, worth{this, "score"},
      gained{this, "nowscore"};
  Part<Object> btnAtt{this, "BtnAtt"};
  Parts<Object> attacks{this, "att/att{0}", 0, 2}, defences{this, "hp/hp{0}", 0, 2};
  Copies<Head> heads{this, "Head"};
};

/// Shows the first so many of a row of icons.
inline void ShowFirst(Parts<Object>& icons, int count) {
  for (int i = 0; i < icons.Count(); ++i) icons[i]->SetActive(i < count);
}

}  // namespace game
