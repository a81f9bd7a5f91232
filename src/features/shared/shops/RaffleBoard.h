#pragma once
#include "ui/Toolkit.h"

namespace game {

/// Three cards that lie face down until a draw turns them; the player then takes one of the prizes
/// ("Common/RaffleBoard"). The screen sends the requests and passes their answers on.
class RaffleBoard {
 public:
  enum Draw { Normal = 1, Senior = 2 };  // as requests name them
  static constexpr int kCards = 3;

  RaffleBoard(SpriteBase* screen, const std::string& path);

  std::function<void(Draw)> drawn;       // a draw button was clicked
  std::function<void(int card)> picked;  // a prize was clicked; cards count from 1
  std::function<void(bool)> turning;     // the cards begin to turn, or have stopped

  void ShowPrices(ItemType currency, int normal, int senior);
  /// A price above what the player has is shown in red.
  void MarkPrices(int owned);
  int PriceOf(Draw draw) const { return draw == Senior ? seniorPrice : normalPrice; }

  /// Turns the cards to the prizes of a text "kind:id:count|...". Returns false, and changes
  /// nothing, if it names no prize.
  bool Deal(std::string_view raffle, bool atOnce = false);
  /// Returns nothing if that card has no prize.
  std::optional<ItemData> Prize(int card) const;
  /// Lays the cards face down for the next draw.
  void Rest();

  Part<Object> btnNormal, btnSenior;

 private:
  void TurnFacesUp();
  void OfferPrizes();
  void Lay(float backAngle, float faceAngle);
  void SetTurning(bool value);

  SpriteBase& screen;
  Part<Object> behind, said;
  Parts<Object> backs, faces;
  Parts<Label> prices;
  Parts<Sprite> currencies;
  Items prizes;
  int normalPrice = 0, seniorPrice = 0;
  bool isTurning = false;
  Call nextStep;
};

}  // namespace game
