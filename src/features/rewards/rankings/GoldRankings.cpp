#include "features/rewards/rankings/GoldRankings.h"

#include "app/text/ListTexts.h"
#include "app/text/UnitTexts.h"
#include "app/time/TimeMgr.h"
#include "features/rewards/model/RewardTimes.h"

namespace game {
namespace {

constexpr TextId kThatIsYou{2215};
constexpr TextId kOwnRowMark{2219};

}  // namespace

void GoldRankingPage::ShowEvent(const ActivityView& event, std::string_view dash) {
  const std::vector<EventTier> tiers = EventTier::AllOf(event.Value());
  rankRewards.Show(RankMark::kMedals, [&](RankReward& slot, int index) {
    slot.rewards.Show(index < std::ssize(tiers) ? tiers[size_t(index)].reward : Items());
  });
  if (!event) return;
  const std::string pattern = Text(kRankingDate);
  time->SetText(LocalDate(event.Start(), pattern).append(dash) +
                LocalDate(Closing(event), pattern));
}

UnixSeconds GoldRankingPage::Closing(const ActivityView& event) {
  return event.End() + -kRewardDay;
}

const Aprtop3* GoldRankingPage::HolderOf(int rank, const Resaggetpayrank_Pb& reply) {
  const auto found = std::ranges::find(reply.aprtop3(), rank, &Aprtop3::rank);
  return found == reply.aprtop3().end() ? nullptr : &*found;
}

// --- Buying

void PanelPayRank::OnInitDone() {
  OnButton("BtnPay", [] { OpenCashier(); });
  OnButton("BtnRank", [this] { panelRank->SetActive(true); });
  OnTap(panelRankBG, [this] { panelRank->SetActive(false); });
  server.On(Msg::Resaggetpayrank_Pb, [this](auto& reply) { ShowRanks(reply); });
  AskEachDay([this] { OnSetArgs(args()); });
}

void PanelPayRank::OnSetArgs(const Args& args) {
  const ActivityView activity(args, ActivityId::PayRank);
  SetRewardDot(hintPayRank, false);
  btnRank->SetActive(false);
  panelRank->SetActive(false);
  btnPay->SetActive(Closing(activity) >= ServerNow());
  ShowEvent(activity, " - ");
  if (const auto tiers = EventTier::AllOf(activity.Value()); !tiers.empty()) {
    content->SetText(Format(ClientConfig::GetString("PayRankDes"), tiers.back().key));
  }
  server.Send(Msg::Reqaggetpayrank_Pb);
}

void PanelPayRank::ShowRanks(const Resaggetpayrank_Pb& reply) {
  const std::string& own = GetModel<UserModel>().name;
  payValue->SetText(reply.pay_num());
  itemRanks.Show(RankMark::kMedals, [&](TopRow& row, int index) {
    const Aprtop3* holder = HolderOf(index + 1, reply);
    const std::string name = holder ? holder->name() : Text(kVacant);
    rankRewards[index].name->SetText(name);
    row.name->SetText(holder && name == own ? name + Text(kThatIsYou) : name);
    if (holder) row.num->SetText(holder->value());
  });
  myName->SetText(own + Text(kOwnRowMark));
  myRank->SetText(reply.cur_rank());
  btnRank->SetActive(reply.pay_num() > 0);
}

// --- Spending

void PanelConsumeRankMain::OnInitDone() {
  OnButton("BtnPay", [] { OpenCashier(); });
  OnButton("BtnRank", [this] { Open<PanelConsumeRank>(rank, cNum); });
  OnButton("BtnReward", [] { Open<PanelConsumeResward>(); });
  server.On(Msg::ResGetConsume_Pb, [this](const Resaggetpayrank_Pb& reply) {
    rank = std::to_string(reply.cur_rank());
    cNum = std::to_string(reply.pay_num());
    payValue->SetText(cNum);
    for (int index = 0; index < RankMark::kMedals; ++index) {
      const Aprtop3* holder = HolderOf(index + 1, reply);
      if (holder) rankRewards[index].name->SetText(holder->name());
    }
  });
  AskEachDay([this] { OnSetArgs(args()); });
}

void PanelConsumeRankMain::OnSetArgs(const Args&) {
  SetRewardDot(hintConsumeRank, false);
  content->SetText(ClientConfig::GetString("ConsumeRankDes"));
  ShowEvent(ActivityView(ActivityId::Consume), "-");
  server.Send(Msg::ReqGetConsume_Pb);
}

void PanelConsumeRank::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  myName->SetText(GetModel<UserModel>().name);
  server.On(Msg::ResGetAllConsume_Pb, [this](const Resaggetuserank_Pb& reply) {
    places.Show(reply.aprtop10(), [](ItemConsumeRank& row, const Aprtop10& place) {
      row.mark.Show(place.rank());
      row.name->SetText(place.name());
      row.num->SetText(place.value());
    });
  });
  server.Send(Msg::ReqGetAllConsume_Pb);
}

void PanelConsumeRank::OnSetArgs(const Args& args) {
  constexpr int kLastRank = 50;
  const int rank = args.Int(0);
  myRank->SetText(rank < 1 || rank > kLastRank ? Text(kBeyondTheRanking) : std::to_string(rank));
  myNum->SetText(args.Text(1));
}

void PanelConsumeResward::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  bands.Show(EventTier::AllOf(ActivityView(ActivityId::Consume).Value()),
             [](ItemConsumeResward& row, const EventTier& band) {
               row.mark.ShowBand(band.key, band.lastKey);
               row.itemView.Show(band.reward);
             });
}

}  // namespace game
