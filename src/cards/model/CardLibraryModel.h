#pragma once
#include <unordered_map>

#include "cards/model/CardModel.h"

namespace game {

struct CardSelector;

/// A card that the soul shop offers.
struct CardSoulInfo {
  int id = 0;          // of the card's row
  bool ishad = false;  // already bought
};

/// The first argument of `CardLibraryModel::RefleshUI`.
enum class CardNews : uint8_t {
  SoulCardBought = 0,  // with the offer's position, from 1
  StageLeft = 3,
  CardChanged = 4,
};

/// All cards of the player, the size of his card bag, and what the soul shop offers him.
class CardLibraryModel final : public BaseModel {
 public:
  // --- The cards. Every query returns them in the order of `CardList`.

  Event<const CardRecords&> onAddCard, onRemoveCard;
  Event<CardNews, int> RefleshUI;

  /// The live list: in the order of the last screen that sorted it, later arrivals behind. Others
  /// may reorder it, but add and remove only through the functions below.
  CardRecords& CardList() { return cardList; }
  CardRecords GetCardList() const { return cardList; }

  /// Finds `BannerCardModel` too. Returns null for an unknown record.
  CardRecord GetCard(int record) const;
  /// A card outside the list that a screen shows for a while.
  CardRecord BannerCardModel;

  CardRecords GetCardByCid(int cardId) const;
  CardRecords GetAwakeCardList(int cardId, int exceptRecord) const;
  CardRecords GetCardByGid(int generalId) const;
  /// The other cards of a general, and the universal ones.
  CardRecords GetCardByGidAndUniversal(int exceptRecord, int generalId) const;
  CardRecords GetCardListByTeam(int country) const;
  CardRecords GetCardListByCardSelector(const CardSelector& limits) const;
  /// What may be fed to a card: the others that stand in no line-up and carry nothing.
  CardRecords GetNoUpStoneDelIdCardList(int exceptRecord) const;
  CardRecords GetAllRid(const std::vector<int>& records) const;
  /// The generals of at least this quality.
  CardRecords CardListOrQuality(int quality) const;
  /// Returns 0 and logs an error for an unknown record.
  int GetCountyByRecordId(int record) const;

  /// A record that is already there, or not there, is logged and skipped.
  void AddCard(const CardRecords& cards);
  void RemoveCard(const std::vector<int>& records);

  /// Adds a complete list, or applies a delta. Returns the cards that a delta has brought.
  CardRecords Merge(const ProtocolBuf::Resupgbagitem_Pb& news);

  // --- The bag

  Watched<int> cardNum{this, "CardNum", 0, [this] { UpdateFullHint(); }};
  Watched<int, Clamped> cardMaxGrid{this, "cardMaxGrid", 0, [this] { UpdateFullHint(); }};
  Watched<int, Always> money{this, "GetMoney"};  // the coins of the last sale
  Event<int, int> ResetPrice;                    // what it takes to reset a record, in gold
  Event<int> ResetCardBack;                      // the card of this record has been reset
  bool isAutoSeleRele = false;                   // the bag marks common cards for release

  // --- The soul shop

  std::vector<CardSoulInfo> shopCards;
  Event<> RefleshSoulCard;  // a new offer has arrived

  // --- Draws

  bool isAutoReleaseCard = false;  // common cards are released as they are drawn
  Watched<int> currentLucky{this, "CurrentLuckyValue"};
  Event<const ProtocolBuf::Resgetusercardbag_Pb&> RefleshCardBug;

 private:
  CardRecords Those(const std::function<bool(const CardModel&)>& fits) const;
  void UpdateCardNum() { cardNum = int(cardList.size()); }
  void UpdateFullHint() const;

  CardRecords cardList;
  std::unordered_map<int, CardRecord> byRecord;
};

}  // namespace game
