#include "features/equipment/forge/SceneForge.h"

#include "cards/model/ReadXmlCardInfo.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/EquipTexts.h"
#include "features/shared/growth/GrowthEffects.h"
#include "net/Requests.h"
#include "net/ToItems.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kAskResetForge{4463};
constexpr TextId<1> kForgedTo{4459};
constexpr TextId<> kForgedPartNames[] = {TextId{4464}, TextId{4465}, TextId{4466}, TextId{4467}};

constexpr int kForgeHelp = 24, kForgedParts = 4, kShownTopLevel = 100;

}  // namespace

void SceneForge::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kForge), kForgeHelp);
  OnButton("BtnOK", [this] { Forge(); });
  OnButton("BtnMaster", [this] { Open(PanelName::PanelForgeMaster, Profession()); });
  OnButton("BtnReset", [this] {
    ConfirmPay(
        Text(kAskResetForge), DBConfig::GetInt("forge_reset_need_gold"),
        [this, profession = Profession()] { server.Send(Msg::Reqresetforge, OnlyId(profession)); });
  });
  On(groupButtons.selected, [this] {
    curPartType = ForgeLevels::Of(Profession()).LowestPart();
    ShowParts();
  });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { UpdateRightUI(); });
  On(GetModel<UserModel>().coin, [this] { UpdateRightUI(); });
  server.On(Msg::Resdoforge, [this](const Rescommon_Pb& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqdoforge_Pb>();
    if (reply.is_ok() == 1 && asked.has_pos()) TakeForged(asked.id(), asked.pos());
  });
  server.On(Msg::Resresetforge, [this](const Resdodecompose_Pb& reply, const Answer& answer) {
    TakeReset(answer.Asked<Reqonlyidint_Pb>().id(), reply);
  });
}

void SceneForge::ShowParts() {
  const ForgeLevels levels = ForgeLevels::Of(Profession());
  for (int part = 1; part <= kForgedParts; ++part) {
    parts[part - 1].label->SetText(Text(kForgedTo, levels.Level(part)));
    parts[part - 1].chosen->SetActive(part == curPartType);
  }
  UpdateRightUI();
}

void SceneForge::UpdateRightUI() {
  const int profession = Profession();
  const auto now = ForgeInfoList::GetForgeInfo(profession, curPartType,
                                               ForgeLevels::Of(profession).Level(curPartType));
  if (!now) return;
  const auto next = ForgeInfoList::GetForgeInfoById(now->next_id);
  const TextParts value(now->eft, ':'), nextValue(next ? next->eft : "", ':');
  const int attribute = now->eft.empty() ? nextValue.Int(0) : value.Int(0);
  attribute_label->SetText(ReadXmlCardInfo::GetProfessionByPro(profession) +
                           Text(kForgedPartNames[curPartType - 1]) + AttributeName(attribute));
  lv_left_label->SetText(Format("{0}/{1}", now->lv, kShownTopLevel));
  attribute_left_label->SetText(value.Int(1));
  lv_right_label->GetObject().SetActive(next.has_value());
  attribute_right_label->GetObject().SetActive(next.has_value());
  if (next) lv_right_label->SetText(Format("{0}/{1}", next->lv, kShownTopLevel));
  attribute_right_label->SetText(nextValue.Int(1));
  itemGrid.Show(next ? next->need_prop : Items(), [](CostCell& cell, const ItemData& need) {
    cell.Show(need, {.coins = {100000, Suffix199}});
  });
}

void SceneForge::Forge() {
  Reqdoforge_Pb request;
  request.set_id(Profession());
  request.set_pos(curPartType);
  server.Send(Msg::Reqdoforge, request);
}

void SceneForge::TakeForged(int profession, int part) {
  ForgeLevels::Set(profession, part, ForgeLevels::Of(profession).Level(part) + 1);
  if (profession != Profession()) return;
  curPartType = part % kForgedParts + 1;
  PlayAt(*parts[part - 1].effect, *parts[part - 1].chosen);
  ShowParts();
}

void SceneForge::TakeReset(int profession, const Resdodecompose_Pb& reply) {
  for (int part = 1; part <= kForgedParts; ++part) ForgeLevels::Set(profession, part, 0);
  if (profession == Profession()) curPartType = 1;
  ShowParts();
  ShowRewards(ToItems(reply.getitems_pb().iteminfo()));
}

}  // namespace game
