#include "features/rewards/paying/PanelBetaReward.h"

#include "app/text/ButtonTexts.h"
#include "cards/model/QualityInfo.h"
#include "features/rewards/model/EventValues.h"
#include "net/ToItems.h"

namespace game {
namespace {

constexpr TextId kPayOnTestServer{2139};
constexpr TextId<1> kHasClaimedBeta{2141};

/// No answer says that the reward has been had, and its entry stays in the hub that is open.
struct BetaRewardModel final : BaseModel {
  bool isClaimed = false;
};

std::string BetaItemWords(const ItemData& item) {
  const QualityInfo* quality =
      item.type == ItemType::Card
          ? QualityInfoList::GetQualityInfoById(LogicItem::GetItemQuality(item.type, item.id))
          : nullptr;
  return (quality ? quality->name : "") +
         Format("{0}*{1} ", LogicItem::GetItemName(item), item.num);
}

}  // namespace

void PanelBetaReward::OnInitDone() {
  termsFormat = des->Text();
  for (const TextParts& day :
       TextParts::Entries(DBConfig::GetString("tsa_login_reward"), '|', ':', 4)) {
    itemLoginDays.push_back(day.Int(0));
    list.emplace_back(day.Int(1), day.Int(2), day.Int(3));
  }
  OnButton("BtnGet", [this] { status == Status::Pay ? OpenCashier() : Claim(); });
  server.On(Msg::Resgettsinfo_Pb,
            [this](const Resgettsinfo_Pb& reply) { GreyMissedDays(reply.login_info()); });
}

void PanelBetaReward::OnShowDone() {
  const Status reward = GetModel<BetaRewardModel>().isClaimed ? Status::Claimed : Status::Claim;
  SetStatus(GetModel<UserModel>().Is_ts ? Status::Pay : reward);
  if (status != Status::Pay) endLess.RollClaimers(kHasClaimedBeta);
  ShowTerms();
  server.Send(Msg::Reqgettsinfo_Pb);
}

void PanelBetaReward::ShowTerms() {
  percent->SetText(NumberText(DBConfig::GetFloat("tsa_pay_return_num") * 100) + "%");
  std::string items;
  for (const ItemData& item : list) items += BetaItemWords(item);
  des->SetText(Format(termsFormat, percent->Text(), items));
  itemGrid.Show(list);
}

void PanelBetaReward::GreyMissedDays(const std::string& loginDays) {
  if (loginDays.empty() || !itemGrid.View()) return;
  const std::vector<int> days = ListedNumbers(loginDays);
  const auto cells = itemGrid.View()->GetItemList();
  for (size_t i = 0; i < cells.size() && i < itemLoginDays.size(); ++i) {
    if (std::ranges::count(days, itemLoginDays[i]) > 0) continue;
    Sprite& icon = *cells[i]->Find("icon")->Get<Sprite>();
    if (icon.GetAtlas()) icon.SetAtlas(icon.GetAtlas()->With({Look::Grey}));
  }
}

void PanelBetaReward::SetStatus(Status value) {
  status = value;
  btnGet->SetActive(status != Status::Claimed);
  getLabel->SetActive(status == Status::Claimed);
  btnLabel->SetText(Text(status == Status::Pay ? kPayOnTestServer : kClaim));
  SetRewardDot(hintBeta, status == Status::Claim);
}

void PanelBetaReward::Claim() {
  server.Ask(Msg::Requsetsreward_Pb, [this](const Resdodecompose_Pb& reply) {
    CreditAndShow(ToItems(reply.getitems_pb().iteminfo()));
    GetModel<BetaRewardModel>().isClaimed = true;
    SetStatus(Status::Claimed);
  });
}

}  // namespace game
