/*
 * Shows a helper with the card he lends, and offers to send him a friend request. `OnSetArgs`
 * stores the uid that the button sends later.
 */
#include "features/social/friends/PanelAddHelper.h"

#include "cards/model/CardInfo.h"
#include "features/social/model/ChatData.h"
#include "net/Requests.h"
#include "net/messages/Battle.pb.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/CommonCard.h"

namespace game {

void PanelAddHelper::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnAddFriend", [this] {
    // Sent without waiting for a reply, as the panel closes right after it.
    server.Send(Msg::ReqAddFriends_Pb, OnlyUid(mAddId));
    Close();
  });
}

void PanelAddHelper::OnSetArgs(const Args& args) {
  const auto helper = args.Get<const Helplist>(0);
  if (!helper) return Close();
  mAddId = helper->uid();
  name->SetText(PlainName(helper->name()));
  level->SetText(helper->lv());
  // With an id that the card list does not know, the panel stays open without a card.
  if (const CardInfo* lent = CardInfoList::GetCardInfoById(helper->order())) {
    LogicCommon::CreateCommonCard(*card, {}, *lent, helper->order_lv(), 0);
  }
}

}  // namespace game
