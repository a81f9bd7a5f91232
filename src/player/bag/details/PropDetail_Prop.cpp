#include "player/bag/details/PropDetail_Prop.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "net/messages/Player.pb.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"

namespace game {
namespace {

constexpr TextId<1> kUsableFromLevel{1315};

}  // namespace

PropDetail_Prop::PropDetail_Prop() {
  server.On(Msg::Resstorageuse_Pb, [this](const Resstorageuse_Pb&, const Answer& answer) {
    Used(answer.Asked<Reqstorageuse_Pb>());
  });
}

void PropDetail_Prop::Draw() {
  propInfo = Find<PropInfo>(prop->item_id);
  const int level = GetModel<UserModel>().lv;
  const bool isTooHigh = propInfo && propInfo->need_lv > 0 && level < propInfo->need_lv;
  labelLimit->GetObject().SetActive(isTooHigh);
  if (!propInfo || isTooHigh) {
    if (isTooHigh) labelLimit->SetText(Text(kUsableFromLevel, propInfo->need_lv));
    return Offer({});
  }
  Offer(
      {.use = propInfo->is_use, .price = propInfo->sell_price, .several = propInfo->over_max > 1});
}

void PropDetail_Prop::NumChanged() { ColourNum(propInfo ? propInfo->needs : Items()); }

void PropDetail_Prop::Use() {
  if (!propInfo) return;
  if (propInfo->func == PropFunc::ChoiceBox) {
    Open(PanelName::PanelSelectUse, prop->id, propInfo->effect);
    return;
  }
  const auto& bag = GetModel<PropWarehouseModel>();
  for (const ItemData& need : propInfo->needs) {
    const int64_t missing = int64_t(need.num) * Num() - bag.GetPropNum(need);
    if (missing <= 0) continue;
    Open(PanelName::PanelShortcutShop, need.id, ItemType::Prop, missing);
    return;
  }
  Reqstorageuse_Pb request;
  request.set_id(prop->id);
  request.set_num(Num());
  // The pane may show another record by the time of the reply, and this one may be used up.
  server.Ask(Msg::Reqstorageuse_Pb, request, [func = propInfo->func] {
    if (func == PropFunc::DayReward) GetModel<UserModel>().dayRewards = 1;
  });
}

void PropDetail_Prop::Used(const Reqstorageuse_Pb& asked) {
  if (!prop || asked.id() != prop->id) return;

  if (!GetObject().IsActiveInTree()) return;
  constexpr double kEffect = 1;
  useEffectGO->SetActive(false);
  useEffectGO->SetActive(true);
  effectEnd = After(kEffect, [this] { useEffectGO->SetActive(false); });
}

}  // namespace game
