#include "features/rewards/paying/PanelWelfareCard.h"

#include "app/sound/SoundMgr.h"
#include "app/text/ButtonTexts.h"
#include "app/text/UnitTexts.h"
#include "app/time/TimeMgr.h"
#include "features/home/LogicCity.h"
#include "features/rewards/model/RewardTimes.h"
#include "login/model/PayInfo.h"
#include "login/pay/LogicPay.h"

namespace game {
namespace {

constexpr TextId kCardIsForGood{2184};

constexpr int kLastingCard = 999;

/// A card is sold by the first pay item that gives it.
std::optional<PayInfo> OfferOf(int card) {
  auto offers = PayInfoList::GetPayInfoList();
  std::ranges::sort(offers, {}, &PayInfo::id);
  const auto offer = std::ranges::find_if(offers, [card](const PayInfo& item) {
    const TextParts gives(item.get_item, ':');
    return ItemType(gives.Int(0)) == ItemType::VipTime && gives.Int(1) == card;
  });
  return offer == offers.end() ? std::nullopt : std::optional(*offer);
}

void BuyPrivilegeCard(int card) {
  const auto offer = OfferOf(card);
  if (!offer) return Log::Error(Format("no pay item gives the card {0}", card));
  GetLogic<LogicPay>().ReqPay(offer->id);
}

}  // namespace

PanelWelfareCard::Card::Card(PartOwner* page, int id)
    : id(id),
      area(page, Format("PanelContent/day{0}", id)),
      button(page, Format("PanelContent/day{0}/Btn{0}", id)),
      take(page, Format("PanelContent/day{0}/take", id)),
      label(page, Format("PanelContent/day{0}/Btn{0}/Label", id)),
      timeLeft(page, Format("PanelContent/day{0}/Time", id)),
      price(page, Format("PanelContent/day{0}/Price", id)),
      rewards(page, Format("PanelContent/day{0}/Rewards", id),
              {.scale = 0.8f, .perLine = 0, .pivot = Pivot::Center}) {}

Items PanelWelfareCard::Card::Reward() const {
  return ParseItems(DBConfig::GetString(Format("privilege_{0}_reward", id)));
}

void PanelWelfareCard::Card::Show(int expiry, int lastClaim) {
  const int days = PrivilegeDaysLeft(expiry, ServerNow());
  isRunning = id == kLastingCard ? expiry != 0 : days > 0;
  isTake = isRunning && DeviceDayOf(lastClaim) < DeviceDayOf(ServerNow());

  area->SetActive(true);
  rewards.Show(Reward());
  const std::string left = id == kLastingCard ? Text(kCardIsForGood) : Text(kSoManyDays, days);
  timeLeft->SetText(isRunning ? left : "");
  const auto offer = isRunning ? std::nullopt : OfferOf(id);
  price->SetText(offer ? Text(kPriceInMoney, NumberText(offer->price)) : "");
  label->SetText(Text(isRunning ? kClaim : kBuy));
  SetLook(button, isRunning ? "btn_1" : "btn_7");
  button->SetActive(!isRunning || isTake);
  take->SetActive(isRunning && !isTake);
}

void PanelWelfareCard::OnInitDone() {
  for (const Card* card : {&day7, &day30, &day999}) {
    OnButton(Format("Btn{0}", card->id), [this, card] { ClickCard(*card); });
  }
  server.On(Msg::Resuserprivilege_Pb, [this](auto& state) { ShowCards(state); });
  On(GetLogic<LogicPay>().onArrived, [this] { ReflashCardTime(); });
  OnDayTurn(*this, [this] { ReflashCardTime(); });
}

void PanelWelfareCard::ShowCards(const Resuserprivilege_Pb& state) {
  day7.Show(state.p_7_time(), state.p_7_get_time());
  day30.Show(state.p_30_time(), state.p_30_get_time());
  day999.Show(state.p_999_time(), state.p_999_get_time());
  SetRewardDot(hintWelfareCard, day7.isTake || day30.isTake || day999.isTake);
}

void PanelWelfareCard::ClickCard(const Card& card) {
  if (card.isRunning) Service<SoundMgr>().PlaySound("UI/Btn_jewel");
  card.isRunning ? Claim(card) : BuyPrivilegeCard(card.id);
}

void PanelWelfareCard::Claim(const Card& card) {
  server.Ask(Msg::Reqgetprivilegereward_Pb, OnlyId(card.id),
             [this, &card](const Rescommon_Pb& reply) {
               if (reply.is_ok() != 1) return;
               ReflashCardTime();
               Items reward = card.Reward();
               LogicCity::AffectItemDatas(reward);
               ShowRewards(reward);
             });
}

}  // namespace game
