#pragma once
#include <climits>

#include "app/session/BaseModel.h"
#include "cards/model/NewEquipInfo.h"
#include "net/messages/Classes.h"

namespace game {

/// A piece of equipment that the player owns.
struct NEQModel {
  static constexpr int kNone = INT_MIN;  // a number that the server did not send

  int recordid = 0;
  int eid = 0;                           // its row
  const NewEquipInfo* eqInfo = nullptr;  // none when the table has no such row
  int enchatId = 0;                      // the spell on it; below 1 = none
  std::string seft;                      // what that raises: "1:120|3:40"
  int sscore = 0;
  int cardRecordId = 0;  // of the general who wears it; 0 = nobody
  int rid = 0;           // its step of refining
  int rlv = 0;           // how far it is refined
  int rscore = 0;
  std::string reft;  // what that raises; "0" = nothing

  bool IsRefined() const { return rlv != 0 && rlv != kNone; }
  /// The lit stars, out of five.
  int Stars() const;
  /// Of the piece itself, its spell and its refining.
  int Score() const;
};

/// All equipment of the player, worn or not, by the records of the server.
class CardNEquipModel final : public BaseModel {
 public:
  std::map<int, std::shared_ptr<NEQModel>> NEQModelDic;

  /// Learned spells, and how often each can still be used. -1: nobody counts; -2: as often as its
  /// row says, since it was learned just now.
  std::map<int, int> EnchantDic;
  static constexpr int kUncounted = -1, kJustLearned = -2;

  std::shared_ptr<const NEQModel> GetNEQModelById(int record) const;

  /// Adds and changes what the list names, then removes what is gone. What it leaves out stays,
  /// even when it is a complete one.
  void Merge(const ProtocolBuf::Resupnewequipitem_Pb& news);
};

}  // namespace game
