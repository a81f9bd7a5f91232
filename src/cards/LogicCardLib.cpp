/*
 * Carries the card traffic between the server and the models: the bag, sales and releases, resets,
 * the soul shop and draws. The request methods send and return at once; the handlers set up in the
 * constructor take the replies, write them to the models and raise events for the screens. Souls
 * from releases wait in uncreditedSouls until a dialog closes or a shop reply brings a new total.
 * The draw replies also drive the hint for a free draw and the timer that renews it.
 */
#include "cards/LogicCardLib.h"

#include "app/time/TimeMgr.h"
#include "features/draws/model/CardBagDataList.h"
#include "features/home/model/HandbookModel.h"
#include "net/Requests.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Draw.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr int kReminderDelay = 100;  // seconds, so that the server surely agrees

CardLibraryModel& Library() { return GetModel<CardLibraryModel>(); }

Reqsellbag_Pb RecordList(const std::vector<int>& records) {
  Reqsellbag_Pb request;
  request.mutable_sell()->Assign(records.begin(), records.end());
  return request;
}

}  // namespace

LogicCardLib::LogicCardLib() {
  server.On(Msg::Resupgbagitem_Pb, [this](auto& news) { TakeCards(news); });
  const auto takeBagSize = [](auto& reply) { Library().cardMaxGrid = reply.num(); };
  server.On(Msg::Resgeneralbag_Pb, takeBagSize);
  server.On(Msg::Resgetgeneralbagnum, takeBagSize);
  server.On(Msg::Ressellcom_Pb, [](auto& reply) { Library().money = reply.coin(); });
  server.On(Msg::Resdodecompose_Pb, [this](auto& reply) { ShowReleased(reply); });
  // The card's id is read from the request that this reply answers, so each price reaches the card
  // it was asked for. The reset and purchase handlers below do the same.
  server.On(Msg::Resresetgeneralneedgold_Pb, [](auto& reply, const Answer& answer) {
    Library().ResetPrice.Raise(answer.Asked<Reqonlyidint_Pb>().id(), reply.need_gold());
  });
  server.On(Msg::ResresetGeneral_Pb, [](auto& reply, const Answer& answer) {
    if (reply.is_ok() == 1) Library().ResetCardBack.Raise(answer.Asked<Reqonlyidint_Pb>().id());
  });
  server.On(Msg::Resreturnshop_Pb, [this](auto& shop) { TakeSoulShop(shop); });
  server.On(Msg::Resbuygeneralbyreturn_Pb, [this](auto& reply, const Answer& answer) {
    if (reply.is_ok() == 1) MarkBought(answer.Asked<Reqbuygeneralbyreturn_Pb>().id());
  });
  server.On(Msg::Resgetusercardbag_Pb, [this](auto& packs) {
    if (isNotifiUI) Library().RefleshCardBug.Raise(packs);
    RefleshCardTime(packs);
    onRefreshCardBagFinish.Raise();
    // Listeners serve for one reply only and must subscribe again before the next refresh. They
    // are told after RefleshCardTime, so they find the new time and hint in place.
    onRefreshCardBagFinish.Clear();
  });
  On(GetLogic<LogicUser>().onNewDay, [this] { ReqSoulShopData(); });
}

// --- The cards

void LogicCardLib::RefreshCardLibrary() { server.Send(Msg::Reqgeneralbag_Pb); }

void LogicCardLib::ReqCardGridNum() { server.Send(Msg::Reqgetgeneralbagnum); }

void LogicCardLib::TakeCards(const Resupgbagitem_Pb& news) {
  for (const CardRecord& card : Library().Merge(news)) {
    GetModel<HandbookModel>().Add(card->cardInfo->g_id);
    GetModel<UserModel>().HeadQualityUp(card->cardInfo->g_id, card->cardInfo->quality);
  }
  // Other news is merged without this event, so it doesn't count as the end of a refresh.
  if (news.is_new() == 1) onRefreshCardLibraryFinish.Raise();
}

void LogicCardLib::SellCard(const std::vector<int>& records) {
  server.Send(Msg::Reqsellbag_Pb, RecordList(records));
}

void LogicCardLib::DecomposeCard(const std::vector<int>& records) {
  server.Send(Msg::Reqdodecompose_Pb, RecordList(records));
}

/// The souls are credited when the dialog closes, so that the counter is seen to rise.
void LogicCardLib::ShowReleased(const Resdodecompose_Pb& reply) {
  const Items items = ToItems(reply.getitems_pb().iteminfo());
  for (const ItemData& item : items) {
    // Added up, since a second release may arrive while the first dialog is open. With 30 and then
    // 20 souls, the first dialog to close credits 50 and the other 0, because credit empties the
    // sum.
    if (item.type == ItemType::GeneralSoul) uncreditedSouls += item.num;
  }
  const auto credit = [this] {
    GetModel<UserModel>().general_return += std::exchange(uncreditedSouls, 0);
  };
  const Ref<PanelCommonReward> dialog = ShowRewards(items);
  // Without a dialog nothing would ever call credit, so the souls are booked at once.
  if (!dialog) return credit();
  dialog->onClickTrueDelegate = credit;
  dialog->onClickFalseDelegate = credit;
}

void LogicCardLib::ReqBackUse(int record) {
  server.Send(Msg::Reqresetgeneralneedgold_Pb, OnlyId(record));
}

void LogicCardLib::CardBack(int record) { server.Send(Msg::ReqresetGeneral_Pb, OnlyId(record)); }

// --- The soul shop

void LogicCardLib::ReqSoulShopData() { server.Send(Msg::Reqreturnshop_Pb); }

void LogicCardLib::TakeSoulShop(const Resreturnshop_Pb& shop) {
  // A release dialog that is still open will then add 0 when it closes, instead of counting its
  // souls twice.
  uncreditedSouls = 0;  // the total has them
  GetModel<UserModel>().general_return = shop.num();
  const std::vector<int> bought = ParseInts(shop.use_info());
  std::vector<CardSoulInfo>& offer = Library().shopCards;
  offer.clear();
  for (const std::string& card : SplitText(shop.shop_info())) {
    // The shop counts its places from 1, and use_info lists places, not card ids: a 2 in it marks
    // the second card of shop_info as bought.
    const int position = int(offer.size()) + 1;
    offer.push_back({.id = ToInt(card), .ishad = std::ranges::count(bought, position) > 0});
  }
  Library().RefleshSoulCard.Raise();
}

void LogicCardLib::ReqBuyCardBySoul(int position) {
  Reqbuygeneralbyreturn_Pb request;
  request.set_id(position);
  server.Send(Msg::Reqbuygeneralbyreturn_Pb, request);
}

void LogicCardLib::MarkBought(int position) {
  std::vector<CardSoulInfo>& offer = Library().shopCards;
  // The place comes from the request, and the offer may have been replaced since, so it is checked
  // before it becomes an index from 0.
  if (position < 1 || position > int(offer.size())) return;
  CardSoulInfo& goods = offer[size_t(position - 1)];
  goods.ishad = true;
  // The price is taken off the local total here. A card missing from the table leaves the total as
  // it is but is still shown as bought.
  if (const CardInfo* card = CardInfoList::GetCardInfoById(goods.id)) {
    GetModel<UserModel>().general_return -= ToInt(card->need_general_return);
  }
  Library().RefleshUI.Raise(CardNews::SoulCardBought, position);
}

// --- Draws

void LogicCardLib::ReqCardBugInfo(bool notifiesScreens) {
  // Kept in a member because the reply comes later. If two requests overlap, the last call decides
  // for both replies.
  isNotifiUI = notifiesScreens;
  server.Send(Msg::Reqgetusercardbag_Pb);
}

void LogicCardLib::SendReqGetCard(int pack, bool isFree, bool isTenfold) {
  Requsecardbag_Pb request;
  request.set_id(pack);
  request.set_free(isFree);
  request.set_is_auto(Library().isAutoReleaseCard);
  request.set_is_serial(isTenfold);
  server.Send(Msg::Requsecardbag_Pb, request);
}

void LogicCardLib::RefleshCardTime(const Resgetusercardbag_Pb& packs) {
  const UserModel& user = GetModel<UserModel>();
  const UnixSeconds now = ServerNow();
  const FreeDraw draw = FindFreeDraw(packs, user.lv, user.vipLv, now);
  nextFreeTime = draw.next;
  GetModel<UserHintModel>().Set(hintLuckyCard, draw.isReady);
  // Cancelled before the early return, so a reminder set by an older reply can't light the hint at
  // an outdated time.
  reminder.Cancel();
  if (draw.isReady || !nextFreeTime || nextFreeTime->value <= now.value) return;
  // A draw that is free in 600 seconds sets the hint after 700. If a draw is ready, unknown or
  // already due, no timer is started.
  reminder = After(
      double(nextFreeTime->value - now.value + kReminderDelay),
      [] { GetModel<UserHintModel>().Set(hintLuckyCard, true); }, CallClock::Real);
}

std::optional<int> LogicCardLib::GetFreeTime() const {
  if (!nextFreeTime) return {};
  // Turns negative once the time has passed: with the draw at 1000 and the server at 1030 it gives
  // -30, so callers must expect values below zero.
  return int(nextFreeTime->value - ServerNow().value);
}

}  // namespace game
