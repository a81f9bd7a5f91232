#pragma once
#include <array>

#include "app/session/Watched.h"
#include "battle/model/line_ups/CorpsType.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "net/messages/Classes.h"

namespace game {

class CardModel;
using CardRecord = std::shared_ptr<CardModel>;
using CardRecords = std::vector<CardRecord>;

/// What a card is made from: `CardModel::Make({.cardid = 42007, .lv = 30})`.
struct CardValues {
  int id = 0;
  int cardid = 0;
  int lv = 1;
  std::string corps = {};
  int score = 0;
  int cardExp = 0;
  std::string cardStone = "0";
  std::array<int, 4> newEquips = {};
  int weapon_id = 0;
  int star = 0, starExp = 0;
  int priority_value = 0;
  std::string treasure = {}, part = {};
};

/// Stones as "slot:stone|...". Any text without a stone in it is stored as "0".
struct StoneText : Changed {
  static bool Admit(const BaseModel& card, const std::string& now, std::string& next);
};

/// A card that the player owns, or one that is only shown. Its rows are never null.
class CardModel final : public BaseModel {
 public:
  /// Each returns null, with a line in the log, if the tables lack the card or its general.
  static CardRecord Make(const CardValues& values);
  static CardRecord Make(const ProtocolBuf::Gbagitem& record);
  static CardRecord Make(const ProtocolBuf::Resgetgeneral_Pb& details);

  CardModel(const CardValues& values, const CardInfo& card, const GeneralInfo& general);

  /// Takes the fields of a delta that are not marked as unchanged.
  void Apply(const ProtocolBuf::Gbagitem& delta);

  const GeneralInfo* generalInfo;
  const CardInfo* cardInfo;
  const int id;  // of the server's record

  /// General * 1000 + quality. Written through `SetCardId`, which keeps the rows in step.
  Watched<int> cardid;
  /// Does nothing but log if the tables lack that card.
  void SetCardId(int value);

  Watched<int> lv;
  Watched<int> cardExp;  // within the level
  int star;
  int starExp;  // within the star level

  // --- Line-ups

  Watched<std::string> corps;         // "1|1003"; "0" or empty = in no line-up
  std::vector<CorpsType> corpsTypes;  // follows `corps`
  bool InCorps() const { return !corpsTypes.empty(); }
  bool isAway = false;  // on an exploration
  bool InPveCorps() const { return std::ranges::count(corpsTypes, CorpsType::PVE) > 0; }

  // --- Power and first-strike value. Reading adds what lifts all cards of the player.

  int score() const;
  int priority_value() const;
  /// Each also moves the totals of the line-ups that the card stands in.
  void SetScore(int value);
  void SetPriority(int value);
  Watched<int> storedScore, storedPriority;  // to listen to

  // --- What it carries

  Watched<std::string, StoneText> cardStone;
  bool HadStone() const { return cardStone.Get() != "0"; }

  std::array<int, 4> newEquips;  // records of equipment; 0 or less = empty
  bool HadNeqEquip() const { return std::ranges::max(newEquips) > 0; }
  /// Returns whether the card can be used up.
  bool IsIdle() const { return !InCorps() && !isAway && !HadStone() && !HadNeqEquip(); }

  int weapon_id;  // the divine weapon; 0 = he has no weapon
  std::string part;

  static constexpr int kFullLife = 10000;
  int treasure_atk_num = 0;      // fights in the treasure hunt
  int treasure_red = kFullLife;  // life left there, in ten-thousandths
  /// Reads "fights|life".
  void SetTreasure(std::string_view text);

  /// Returns whether it is an experience or universal card, which never fights.
  bool IsMaterial() const {
    return generalInfo->profession == God || generalInfo->profession == God2;
  }

 private:
  void ParseCorps();
  void MoveLineUpTotals(int scoreGain, int priorityGain) const;
};

}  // namespace game
