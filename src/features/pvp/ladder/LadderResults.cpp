#include "features/pvp/ladder/LadderResults.h"

#include "features/pvp/model/BestKingModel.h"
#include "features/pvp/model/LadderRules.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kPromotionHasOpened{4049};

}  // namespace

void CreditHonor(const Items& rewards) {
  for (const ItemData& item : rewards) {
    if (item.type == ItemType::HonorPoint) GetModel<UserModel>().honor += item.num;
  }
}

void PanelBestKingWarWin::OnInitDone() {
  OnButton("BtnReturn", [this] {
    if (const auto leave = std::exchange(clickCallback, {})) RunHook(leave);
    Close();
  });
}

void PanelBestKingWarWin::Settle(Player&, const Args& args) {
  const Items items = args.Value<Items>(2);
  credit->SetText(args.Int(0));
  change->SetText(Format("+{0}", args.Int(1)));
  CreditHonor(items);
  gItemCommonview.Show(items);
}

void PanelBestKingWarFail::OnInitDone() {
  OnButton("BtnReturn", [this] {
    if (const auto leave = std::exchange(clickCallback, {})) RunHook(leave);
    Close();
  });
}

void PanelBestKingWarFail::OnSetArgs(const Args& args) {
  credit->SetText(args.Int(0));
  change->SetText(args.Int(1));
}

void PanelBestKingOpenNewLv::OnSetArgs(const Args&) {
  label->SetText(Text(kPromotionHasOpened, TierName(GetModel<BestKingModel>().s_lv + 1)));
}

void PanelBestKingRiseSuccess::OnInitDone() {
  OnButton("BtnOk", [this] { Close(); });
}

void PanelBestKingRiseSuccess::OnSetArgs(const Args& args) {
  const auto tier = Find<BestKingLvInfo>(args.Int(0));
  if (!tier) return;
  lvNameLabel->SetText(tier->name);
  lvIcon->SetPath(tier->EmblemPath());
}

void PanelBestKingRiseFail::OnInitDone() {
  OnButton("BtnOk", [this] { Close(); });
}

void PanelBestKingRiseFail::OnSetArgs(const Args& args) {
  credit->SetText(args.Int(0));
  change->SetText(args.Int(1));
}

}  // namespace game
