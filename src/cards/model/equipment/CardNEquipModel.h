#pragma once
#include <array>
#include <climits>

#include "app/session/BaseModel.h"
#include "cards/model/equipment/NewEquipInfo.h"
#include "net/messages/Classes.h"

namespace game {

/// A piece of equipment that the player owns.
struct NEQModel {
  static constexpr int kNone = INT_MIN;  // a number that the server did not send

  int recordid = 0;
  int eid = 0;                           // its row
  const NewEquipInfo* eqInfo = nullptr;  // null if the table has no such row
  int enchatId = 0;                      // the spell on it; below 1 = not enchanted
  std::string seft;                      // what that raises: "1:120|3:40"
  int sscore = 0;
  int cardRecordId = 0;  // of the general who wears it; 0 = nobody
  int rid = 0;           // its step of refining
  int rlv = 0;           // how far it is refined
  int rscore = 0;
  std::string reft;  // what that raises; "0" = nothing

  bool IsWorn() const { return cardRecordId != 0; }
  bool IsRefined() const { return rlv != 0 && rlv != kNone; }
  bool IsEnchanted() const;
  bool IsImproved() const { return IsRefined() || IsEnchanted(); }
  /// The lit stars, out of five.
  int Stars() const;
  /// Returns the power of the piece itself, its spell and its refining.
  int Score() const;
};

using EquipRecord = std::shared_ptr<const NEQModel>;
using EquipRecords = std::vector<EquipRecord>;

inline constexpr int kEquipSlots = 4;

/// The first argument of `CardNEquipModel::RefleshUI`.
enum class EquipNews {
  Listed = 1,  // with the list's `is_new`
  Released,
  PutOn,           // with the slot from 0, or -1 for several
  TakenOff,        // likewise
  EnchantsListed,  // with the list's `is_new`
  Enchanted,       // with the piece
  Tapped,          // with the piece
  TipClosed,
};

/// All equipment of the player, worn or not, by the records of the server.
class CardNEquipModel final : public BaseModel {
 public:
  std::map<int, std::shared_ptr<NEQModel>> NEQModelDic;

  /// Learned spells, and how often each can still be used. -1: nobody counts; -2: as often as its
  /// row says, since it was learned just now.
  std::map<int, int> EnchantDic;
  static constexpr int kUncounted = -1, kJustLearned = -2;

  Event<EquipNews, int> RefleshUI;

  EquipRecord GetNEQModelById(int record) const;
  /// The unworn and the worn pieces: the higher quality first, then by slot, then the lower score.
  EquipRecords GetAllNoCardNeqModel() const { return Sorted(false); }
  EquipRecords GetAllUseNeqModel() const { return Sorted(true); }

  /// Adds and changes what the list names, then removes what is gone. What it leaves out stays,
  /// even when it is a complete one.
  void Merge(const ProtocolBuf::Resupnewequipitem_Pb& news);
  /// Applies an enchant that the server has rolled, and counts one use of it.
  void Enchant(int piece, int enchant, const std::string& attributes);

  // --- The general whom the detail scene shows, or showed last
  int CurrentCardRecordId = 0;
  std::array<int, kEquipSlots> CurrentGNEquip{};  // his pieces; 0 = an empty slot
  std::string NewSuit;                            // "suit:pieces worn|..."

  /// Slots count from 1. Returns null for an empty one, and for a piece without a row.
  EquipRecord WornAt(int pos) const;
  bool CheckNEquipisUse(int eid) const;
  bool CheckNewEquipIsUseToCurCard(int record) const {
    return std::ranges::count(CurrentGNEquip, record) > 0;
  }
  int CheckCurrentSuitActive(int suit) const;
  std::vector<const NewEquipInfo*> GetActiveSuitEquip(int suit) const;
  /// These do nothing if another general is shown by now.
  void PutOn(int card, const std::vector<int>& pieces);
  void TakeOff(int piece);
  void TakeOffAll(int card);

 private:
  EquipRecords Sorted(bool worn) const;
};

}  // namespace game
