#include "features/state_war/points/PanelStateWarBuff.h"

#include "app/text/ButtonTexts.h"
#include "features/state_war/model/StateWarConfig.h"
#include "net/messages/StateWar.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kUseProp{3648}, kPropsDealtAnew{3650};

}  // namespace

void PanelStateWarBuff::OnInitDone() {
  OnButton("BtnReflesh", [this] {
    if (!tap.IsSecond()) Reset();
  });
  war.On(WarMsg::Resgetuserprops_Pb, [this](const auto& reply) { TakeProps(reply); });
  war.On(WarMsg::Resuseprop, [this] { war.Send(WarMsg::Reqgetuserprops_Pb); });
  On(GetLogic<LogicUser>().onNewDay, [this] { war.Send(WarMsg::Reqgetuserprops_Pb); });
}

void PanelStateWarBuff::Close() {
  const auto refresh = std::exchange(backReqReflesh, nullptr);
  PanelBase::Close();
  if (refresh) refresh();
}

void PanelStateWarBuff::TakeProps(const PBCountry::Resgetuserprops_Pb& reply) {
  resetPrice = reply.reset_need_gold();
  payLabel->SetText(resetPrice);
  payLabel->SetColor(GetModel<UserModel>().gold >= resetPrice ? Color{1, 1, 1} : Color{1, 0, 0});

  std::vector<propInfo> props;
  for (const TextParts& entry : TextParts::Entries(reply.prop_info())) {
    if (const auto row = Find<StateWarProp>(entry.Int(1))) props.push_back({*row, entry.Int(2)});
  }
  std::ranges::stable_sort(props, {}, &propInfo::use);
  const bool hasRoom =
      std::ranges::count(props, 1, &propInfo::use) < StateWarConfig::GetInt("props_pos");
  if (std::exchange(isListed, true)) {
    wrap.Refresh(std::move(props));
    tap.Begin();
  } else {
    wrap.Show(std::move(props), [this](PropRow& row, const propInfo& info) { Fill(row, info); });
  }
  allowing = After(0.1, [this, hasRoom] { AllowReset(hasRoom); });
}

void PanelStateWarBuff::Fill(PropRow& row, const propInfo& info) {
  const bool isUnused = info.use == 0;
  ResourceMgr::SetUISprite(*row.icon, ResourceType::IconSkill, info.prop.pic);
  row.name->SetText(info.prop.name);
  row.desc->SetText(info.prop.desc);
  row.button->SetEnabled(isUnused);
  row.buttonWords->SetText(Text(isUnused ? kUseProp : kActivated));
  row.OnTap(row.button, [this, isUnused, id = info.prop.id] {
    if (isUnused && !tap.IsSecond())
      war.Send(WarMsg::Requseprop, WithId<PBCountry::Reqonlyidint_Pb>(id));
  });
}

void PanelStateWarBuff::Reset() {
  AllowReset(false);
  war.Ask(WarMsg::Reqresetprop, [this, price = resetPrice](const PBCountry::Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    GetModel<UserModel>().gold -= price;
    Done(kPropsDealtAnew);
    war.Send(WarMsg::Reqgetuserprops_Pb);
  });
}

void PanelStateWarBuff::AllowReset(bool isAllowed) {
  SetLook(btnReflesh, "btn_7", isAllowed ? ButtonLook::Normal : ButtonLook::Disabled);
}

}  // namespace game
