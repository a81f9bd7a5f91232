#include "login/pay/ScenePay.h"

#include "app/Toolkit.h"
#include "app/text/ButtonTexts.h"
#include "engine/input/Pointer.h"
#include "login/model/SDKInterface.h"
#include "login/pay/LogicPay.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/CreditPlayer.h"
#include "player/model/PropInfo.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {

void ScenePay::OnInitFront() { SDKInterface::GetInstance().OnInPayUI(); }

void ScenePay::OnInitDone() {
  const auto bar = LogicCommon::CreateSceneTopTitle(*payPanel->Parent(), Text(kPay));
  if (bar) guideBack.Bind(bar->BtnBack());
  guideBuy.Bind(daily.Button());

  OnButton("BtnPrivilege", [this] { ShowVipPage(); });
  OnButton("BtnPay", [this] { ShowPayPage(); });
  OnButton("BtnPre", [this] { ChangeLevel(-1); });
  OnButton("BtnNext", [this] { ChangeLevel(1); });
  SetTap(daily.Button(), [this] { BuyPack(daily); });
  SetTap(supreme.Button(), [this] { BuyPack(supreme); });
  wrap.OnClick([this](ItemPay& clicked) { Buy(clicked); });

  server.On(Msg::Resonlyidinttestpay_Pb, [this](const Rescommon_Pb& arrived) {
    if (arrived.is_ok() != 1) return;
    UpdateMain();
    server.Send(Msg::Reqgetusepayprop_Pb);
  });
  server.On(Msg::Resgetusepayprop_Pb, [this](const Resgetusepayprop_Pb& bought) {
    const auto ids = ParseInts(bought.use_id());
    usePayprops = {ids.begin(), ids.end()};
    UpdatePayPanel();
  });
  On(GetLogic<LogicPay>().onArrived, [this] { ResetPayPanel(); });
  UpdateMain();
}

void ScenePay::OnSetArgs(const Args& args) {
  const int page = args.Int(0);
  if (page == PayPage) ShowPayPage();
  if (page == VipPage) ShowVipPage();
}

void ScenePay::UpdateMain() {
  const UserModel& user = GetModel<UserModel>();
  const int level = std::max(user.vipLv.Get(), 0), experience = user.vipExp;
  m_vipInfoList = VipInfoList::GetVipList();
  sceneCurrVip = std::max(level, 1);
  currVip->SetText(level);
  nextVip->SetText("");
  labelPay->SetText("");
  const int levels = int(m_vipInfoList.size());
  if (level >= levels) return;
  const bool isHighest = level + 1 >= levels;
  const int next = isHighest ? level : level + 1;
  const int needed = m_vipInfoList[size_t(next)].need_money;
  nextVip->SetText(next);
  labelPay->SetText(isHighest ? 0 : needed - experience);
  progress->SetValue(needed > 0 ? float(experience) / float(needed) : 1);
  proprt->SetText(Format("{0}/{1}", experience, needed));
}

void ScenePay::ResetPayPanel() {
  UpdateMain();
  ShowPayPage();
}

// --- Things to buy

void ScenePay::ShowPayPage() {
  payPanel->SetActive(true);
  vipPanel->SetActive(false);
  server.Send(Msg::Reqgetusepayprop_Pb);
}

void ScenePay::UpdatePayPanel() {
  const bool isFirst = offered.empty();
  offered = PayInfoList::GetPayInfoList();
  if (!isFirst) return wrap.Refresh();
  wrap.Show(&offered,
            [this](ItemPay& cell, const PayInfo& item) { cell.SetData(item, usePayprops); });
}

void ScenePay::Buy(const ItemPay& clicked) {
  constexpr double kPause = 2;
  if (Time().RealTime() - preTime < kPause) return;
  preTime = Time().RealTime();
  const int item = offered[size_t(clicked.index)].id;
  constexpr int kCardForGood = 3;
  if (item == kCardForGood && GetModel<UserModel>().privilege_999_opened()) return;
  GetLogic<LogicPay>().ReqPay(item);
}

// --- What the levels grant

void ScenePay::ShowVipPage() {
  payPanel->SetActive(false);
  vipPanel->SetActive(true);
  UpdateVipPanel();
}

void ScenePay::ChangeLevel(int by) {
  const int highest = std::max(int(m_vipInfoList.size()) - 1, 1);
  const int next = std::clamp(sceneCurrVip + by, 1, highest);
  if (std::exchange(sceneCurrVip, next) != next) UpdateVipPanel();
}

void ScenePay::UpdateVipPanel() {
  selectVip1->SetText(sceneCurrVip);
  const auto level = VipInfoList::GetVipInfoById(sceneCurrVip);
  if (!level) {
    daily.Withdraw();
    return supreme.Withdraw();
  }
  content->SetText(level->desc);
  if (const Ref<TapBox> box = content->Get<TapBox>()) {
    const Vector2 size(content->Width(), content->Height());
    box->SetArea(size, {size.x / 2, -size.y / 2});
  }
  if (const Ref<ScrollView> view = content->GetObject().Nearest<ScrollView>())
    view->ResetPosition();
  ShowPack(daily, level->vip_shop_prop_id);
  ShowPack(supreme, level->vip_shop_supreme_prop_id);
}

void ScenePay::ShowPack(VipPack& pack, int goodsId) {
  const auto goods = ShopinfoList::GetShopInfoById(goodsId);
  if (!goods) {
    pack.Withdraw();
    return Log::Error(Format("there are no goods {0} for a VIP level", goodsId));
  }
  pack.Show(sceneCurrVip, *goods);
  Reqshoppropinfo_Pb request;
  request.set_type(int(goods->item_type));
  request.set_id(goods->item_id);
  server.Ask(Msg::Reqshoppropinfo, request, [&pack, goodsId](const Resshoppropinfo_Pb& stock) {
    const bool isStillShown = pack.Goods() && pack.Goods()->id == goodsId;
    if (isStillShown) pack.ShowStock(stock.max_num() - stock.num() < 1);
  });
}

void ScenePay::BuyPack(const VipPack& pack) {
  const auto& goods = pack.Goods();
  if (!goods) return Log::Error("there is no pack to buy");
  Reqshopbuy_Pb request;
  request.set_id(goods->id);
  request.set_num(1);
  request.set_type(ShopInfo::GetShopTypeByOfServer(goods->show_type));
  server.Ask(Msg::Reqshopbuy_Pb, request, [this, goods = *goods](const Resshopbuy_Pb& reply) {
    if (reply.is_ok() == 0) return;
    const PropInfo* row = Find<PropInfo>(goods.item_id);
    const Items bought{{row ? row->item_type : goods.item_type, goods.item_id, 1}};
    CreditPlayer(bought);
    ShowRewards(bought);
    UpdateVipPanel();
  });
}

}  // namespace game
