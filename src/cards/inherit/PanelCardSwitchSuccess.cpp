/*
 * Shows both generals with the values they ended up with, unless either GeneralInfo is null, and
 * passes the heir's new quality on to the player's model.
 */
#include "cards/inherit/PanelCardSwitchSuccess.h"

#include "player/model/UserModel.h"

namespace game {

void PanelCardSwitchSuccess::OnInitDone() {
  OnButton("BtnDo", [this] { Close(); });
}

void PanelCardSwitchSuccess::OnSetArgs(const Args& args) {
  const auto* generalLeft = args.Value<const GeneralInfo*>(0);
  const auto* generalRight = args.Value<const GeneralInfo*>(1);
  if (!generalLeft || !generalRight) return;
  const auto rightInfo = args.Value<CardStanding>(3);
  leftGroup->GetOrAttach<InheritSide>().Show(*generalLeft, args.Value<CardStanding>(2));
  rightGroup->GetOrAttach<InheritSide>().Show(*generalRight, rightInfo);
  GetModel<UserModel>().HeadQualityUp(generalRight->id, rightInfo.quality);
}

}  // namespace game
