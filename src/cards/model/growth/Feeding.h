#pragma once
#include "cards/model/CardModel.h"

namespace game {

/// The order of the cards that can be fed to another.
enum class FeedOrder { Profession = 1, Country = 2, Quality = 3, Level = 4, SelectedOnly = 5 };

/// A card that is about to be fed, with the experience that it gives.
struct SelectCompositionCard {
  float exp = 0;
  CardRecord cardModel;
};

/// The cards that can be fed to a general, and those that the player has picked of them.
class ItemMoveMgr {
 public:
  /// What a pick or a quick selection came to.
  enum class Outcome {
    Changed,
    Enough,   // the selection gives all that the general can take
    Full,     // nothing changed: he cannot take anything
    TooMany,  // nothing changed: no more cards may be picked
  };
  static constexpr int kMostQuickCards = 20;

  /// The experience that a card can still take; 0 or less when it is full.
  static int CalculateExpNeed(const CardModel& card);
  /// The experience that a card gives.
  static float CalculateExp(const CardModel& material);

  void InitCardModel(const CardModel& target) { currentCardOverExp = CalculateExpNeed(target); }
  /// Sorts the candidates. With `newData` they are first taken anew from the store, and picked
  /// cards that are no longer among them leave the selection.
  void InitItem(FeedOrder type, int targetRecord, bool newData);
  const CardRecords& Candidates() const { return mCardModelList; }

  /// Picks a card or puts it back.
  Outcome Toggle(const CardRecord& card);
  /// Replaces the selection by the first experience cards.
  Outcome QuickSelectContent();
  void ClearSelection() { selectDic.clear(); }

  const std::vector<SelectCompositionCard>& Selection() const { return selectDic; }
  bool IsSelected(int record) const;
  float SelectedExp() const;

  int maxSeleNums = 999;  // of cards picked by hand

 private:
  void Sort(FeedOrder type);

  CardRecords mCardModelList;
  std::vector<SelectCompositionCard> selectDic;
  int currentCardOverExp = 0;
};

/// The highest level that the feeding scene shows for a card.
int ShownLevelCap(const CardModel& card);
/// Returns the price in coins, with the discount of the player's VIP level.
float FeedingPrice(float exp);

/// What a card would come to with more experience.
struct LevelPreview {
  bool rises = false;  // false also when it lands exactly on the next level
  int lv = 0;
  int exp = 0, need = 0;  // within that level
};
LevelPreview PreviewFeeding(const CardModel& card, float gain);

}  // namespace game
