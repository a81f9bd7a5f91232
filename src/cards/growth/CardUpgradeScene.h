#pragma once
#include "cards/growth/CardGrowthScene.h"
#include "cards/growth/RequirementRow.h"
#include "cards/widgets/CardItem.h"
#include "cards/widgets/CostCell.h"

namespace game {

/// Base of the advance and the rebirth, which both turn a card into the next row of its path. It
/// shows the card, the conditions on equipment and level, and the cost.
class CardUpgradeScene : public CardGrowthScene {
 protected:
  /// The pages of the general detail scene.
  static constexpr int kSkillPage = 2, kEquipmentPage = 4;

  /// Shows all that, and asks for the card's details.
  void ShowUpgrade();
  virtual void TakeDetails(const Resgetgeneral_Pb& details);

  /// Sends the request. Only a refusal ends `IsWaiting`: after a success the scene is left.
  void RequestUpgrade();
  virtual void OnUpgraded() = 0;
  bool IsWaiting() const { return isWaiting; }

  const CardInfo* before = nullptr;  // the card's row when the scene was opened
  Items lacking;                     // the entries of the cost that the player has too little of

  CardItem& FaceBefore() { return faceBefore->GetOrAttach<CardItem>(); }
  CardItem& FaceAfter() { return faceAfter->GetOrAttach<CardItem>(); }
  RequirementRow mReqEquip{this, "PanelConten/GroupRequie/Req1"};
  RequirementRow mReqLevel{this, "PanelConten/GroupRequie/Req2"};

 private:
  void InitNeedItem();

  bool isWaiting = false;
  Part<Object> portrait{this, "PanelConten/GroupCardInfo/CardInfo"};
  Part<Object> faceBefore{this, "PanelConten/GroupItem/item_1"};
  Part<Object> faceAfter{this, "PanelConten/GroupItem/item_2"};
  Copies<CostCell> costs{this, "PanelConten/GroupNeed/needGrid"};
};

}  // namespace game
