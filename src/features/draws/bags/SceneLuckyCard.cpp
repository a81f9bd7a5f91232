#include "features/draws/bags/SceneLuckyCard.h"

#include <numeric>

#include "cards/LogicCardLib.h"
#include "cards/model/CardLibraryModel.h"
#include "features/activities/LogicActivity.h"
#include "features/draws/bags/BagDraw.h"
#include "features/draws/reveal/CardReveals.h"
#include "net/messages/Draw.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/Screens.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kDrawTitle{3532};
constexpr TextId<1> kLuckyCallEndsIn{3619};
constexpr TextId<1> kLuckyPoints{3620};
constexpr int kDrawHelp = 5;

/// Returns what came with a draw, all souls as one item at the end, and credits those.
Items TakeDrawnItems(const Resusecardbag_Pb& reply) {
  Items items;
  std::optional<ItemData> souls;
  for (const ItemData& item : ToItems(reply.getitems_pb().iteminfo())) {
    if (item.type != ItemType::GeneralSoul) {
      items.push_back(item);
    } else if (souls) {
      souls->num += item.num;
    } else {
      souls = item;
    }
  }
  if (!souls) return items;
  items.push_back(*souls);
  UserModel& user = GetModel<UserModel>();
  if (souls->num > 0) user.general_return = user.general_return + souls->num;
  return items;
}

}  // namespace

void SceneLuckyCard::OnInitDone() {
  if (const auto bar = LogicCommon::CreateSceneTopTitle(*content, Text(kDrawTitle), kDrawHelp)) {
    guideBack.Bind(bar->BtnBack());
  }
  OnTap(left, [this] { ClickScroll(-1); });
  OnTap(right, [this] { ClickScroll(1); });
  warp.Content().centerCallback = [this](Object& page) {
    SetCurrentPageIndex(warp.Content().GetIndex(page));
  };
  CardLibraryModel& library = GetModel<CardLibraryModel>();
  On(library.RefleshCardBug, [this](const auto& records) { TakeRecords(records); });
  On(library.currentLucky, [this](int, int now) { luckyValue->SetText(Text(kLuckyPoints, now)); });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { warp.Refresh(); });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    std::ranges::for_each(listData, &CardBagItemData::BeginDay);
    warp.Refresh();
  });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { ShowRound(); });
  server.On(Msg::Resusecardbag_Pb, [this](const Resusecardbag_Pb& reply, const Answer& answer) {
    TakeDraw(reply, answer.Asked<Requsecardbag_Pb>());
  });
  server.On(Msg::Resgetluckyinfo, [&library](const Rescommon_Pb& reply) {
    library.currentLucky = reply.is_ok();  // this reply carries the points in that field
  });
}

void SceneLuckyCard::OnSetArgs(const Args&) {
  mVipinfo = PlayersVip();
  InitGuideTeamBtn();
  ShowRound();
}

void SceneLuckyCard::OnHideFront() { GetLogic<LogicCardLib>().ReqCardBugInfo(false); }

// --- Beside the bags

/// The bags come with their records.
void SceneLuckyCard::ShowRound() {
  AllDiscount();
  InitCallBtn();
  GetLogic<LogicCardLib>().ReqCardBugInfo(true);
}

void SceneLuckyCard::AllDiscount() {
  disCountValue = DrawDiscount();
  discountBanner->SetActive(disCountValue != kNoDiscount);
  const int percent = int(std::lround(disCountValue * 10));
  discountText->SetText(percent % 10 == 0 ? std::to_string(percent / 10)
                                          : Format("{0:0.0}", disCountValue));
}

void SceneLuckyCard::InitCallBtn() {
  const ActivityRecord event = DrawEvent(ActivityId::LuckCardCall);
  callBtnTran->SetActive(event != nullptr);
  if (!event) return;
  callClock.Until(
      event->end_time(),
      {.draw = [this](int left) { endTime->SetText(Text(kLuckyCallEndsIn, DayText(left))); },
       .end = [this] { callBtnTran->SetActive(false); }});
  luckyValue->SetText(Text(kLuckyPoints, GetModel<CardLibraryModel>().currentLucky.Get()));
  OnTap(btnCardCall, [event] {
    std::vector<std::string> offers = SplitText(event->value());
    if (!offers.empty()) offers.erase(offers.begin());  // the first entry is the server's own
    Open(PanelName::PanelCallCard, offers, event->end_time() - ServerNow().value);
  });
  server.Send(Msg::Reqgetluckyinfo);
}

void SceneLuckyCard::InitGuideTeamBtn() {
  btnGuideTeam->SetActive(GetModel<UserModel>().lv <= ClientConfig::GetInt("GuideTeamMaxLv"));
  OnButton("BtnGuideTeam", [] { SwitchTo(SceneType::SceneGuideTeam); });
}

// --- The pages

void SceneLuckyCard::TakeRecords(const Resgetusercardbag_Pb& records) {
  listData = GetCardBagInfo(GetModel<ActivityModel>().GetActivityByType(ActivityId::ActiveCard));
  for (CardBagItemData& bag : listData) {
    for (const Usercb& record : records.usercb()) {
      if (record.b_id() == bag.ID) bag.SetServerData(record, ServerNow());
    }
  }
  SortCardBags(listData, GetModel<UserModel>().lv, mVipinfo.lv, ServerNow());
  InitWarp();
}

void SceneLuckyCard::InitWarp() {
  warp.Show(&listData,
            [this](CardBagItem& cell, const CardBagItemData& bag) { FillCell(cell, bag); });
  SetCurrentPageIndex(0);
}

void SceneLuckyCard::FillCell(CardBagItem& cell, const CardBagItemData& bag) {
  cell.InitData(bag, mVipinfo, disCountValue);
  // A bag that has its page to itself stands in the middle.
  constexpr float kBagOffset = 216;
  const bool isLeft = cell.index % 2 == 0, isLast = cell.index + 1 == int(listData.size());
  const float x = !isLeft ? kBagOffset : isLast ? 0 : -kBagOffset;
  cell.GetObject().SetPosition({x, cell.GetObject().Position().y, 0});
  if (cell.index == 0) guideFirstBag.Bind(cell.btnOne);
  if (cell.index == 1) guideSecondBag.Bind(cell.btnOne);
}

void SceneLuckyCard::SetCurrentPageIndex(int page) {
  currentPageIndex = page;
  pagePoints.Show(PageCount() < 2 ? 0 : PageCount(), [&](Row& point, int number) {
    point.Get<Sprite>()->SetSpriteName(number == page ? "choukapage1" : "choukapage2");
  });
  left->SetActive(page > 0);
  right->SetActive(page < PageCount() - 1);
}

void SceneLuckyCard::ClickScroll(int pages) {
  const int page = currentPageIndex + pages;
  if (page < 0 || page >= PageCount()) return;
  SetCurrentPageIndex(page);
  warp.Content().SpringList(page);
}

// --- A draw

void SceneLuckyCard::TakeDraw(const Resusecardbag_Pb& reply, const Requsecardbag_Pb& asked) {
  int bought = 0, limit = 0;
  const auto bag = std::ranges::find(listData, asked.id(), &CardBagItemData::ID);
  if (bag != listData.end()) {
    bag->CountDraw(asked, mVipinfo, ServerNow());
    bought = bag->buyNum;
    limit = bag->Limit();
    warp.Refresh();
  }
  const Items items = TakeDrawnItems(reply);
  auto& lucky = GetModel<CardLibraryModel>().currentLucky;
  lucky = std::accumulate(reply.luckys().begin(), reply.luckys().end(), lucky.Get());

  const std::vector<int> cards(reply.getcard().begin(), reply.getcard().end());
  if (cards.empty()) {
    ShowRewards(items);
  } else if (cards.size() == 1) {
    OpenReveal(PanelName::PanelLuckyCard, asked.id(), cards, asked.is_serial() == 1, items, bought,
               limit, disCountValue);
  } else {
    OpenReveal(PanelName::PanelLuckyCardTen, asked.id(), cards, bought, limit, disCountValue);
  }
}

}  // namespace game
