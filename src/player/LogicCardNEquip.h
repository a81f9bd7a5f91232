#pragma once
#include <vector>

#include "net/LogicBase.h"

namespace game {

/// Keeps the player's equipment as the server tells it, and sends what he does with it but for
/// refining. Wearing and releasing name pieces by their records in the bag, all else by their own.
class LogicCardNEquip final : public LogicBase {
 public:
  LogicCardNEquip();

  Event<> onRefreshNewEquipFinish;  // a complete list has arrived

  void ReqNewEquip() { server.Send(Msg::ReqgetNewEquip); }
  /// Puts pieces on the general whom the detail scene shows.
  void ReqUseEquip(const std::vector<int>& bagRecords);
  void ReqTalkOffEquip(int piece);
  void ReqTakeOffAllNEQ(int card);
  void ReqEnchantPb() { server.Send(Msg::Requpenchantitem_Pb); }
  void ReqUseEnchat(int piece, int enchant);
  /// Takes pieces apart. What comes of it is shown.
  void ReqRelaseEq(const std::vector<int>& bagRecords);
};

}  // namespace game
