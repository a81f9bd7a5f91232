/*
 * Leads one card to the next row of its path. OnSetArgs takes the card, lets the base show
 * conditions and costs, and works out the level and power afterwards, which the preview panel is
 * opened with too. Advance sends the request only if WhyNot finds no obstacle. A success comes
 * back through OnUpgraded, which plays an effect and then opens the result box.
 */
#include "cards/growth/SceneAdvanced.h"

#include "app/sound/SoundMgr.h"
#include "app/text/OutcomeTexts.h"
#include "cards/CardRequests.h"
#include "cards/model/growth/CardNeeds.h"
#include "player/model/UserModel.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kAdvanceTitle{3426}, kEquipmentTooWeak{3428}, kLevelTooLow{3429};
constexpr TextId<1> kPowerIs{3427};
constexpr double kAdvanceEffectSeconds = 1.4;

}  // namespace

void SceneAdvanced::OnInitDone() {
  OnButton("BtnAdvanced", [this] { Advance(); });
  OnButton("BtnAdvLook", [this] {
    if (IsWaiting()) return;
    Open(PanelName::PanelAdvLook, mModel, nextCardInfo, isAwaking, newScore, newLv, oldGeneralInfo);
  });
}

void SceneAdvanced::OnSetArgs(const Args& args) {
  if (!TakeCard(args, Text(kAdvanceTitle), "未传入卡牌的记录ID")) return;
  guideBack.Bind(btnBack);
  isAwaking = args.Text(1) == kAwakening;
  ShowUpgrade();

  // Must follow ShowUpgrade, which sets `before`.
  const CardInfo* next = NextRow(*before);
  nextCardInfo = next ? next : before;
  // A card below the required level is previewed as if it had just reached it: with a max_lv of
  // 40, level 30 is shown as 40.
  newLv = std::max<int>(mModel->lv, before->max_lv);
  newScore = ScoreAfter(*mModel, *nextCardInfo, newLv);
  FaceAfter().InitData(*nextCardInfo, newLv, mModel->star);
  scoreBefore->SetText(Text(kPowerIs, mModel->score()));
  scoreAfter->SetText(Text(kPowerIs, newScore));

  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(mModel->id),
             [this](auto& reply, const Answer& answer) {
               oldGeneralInfo = answer.Keep(reply.generalinfo_pb());
             });
}

// Returns the first obstacle in the order equipment, level, cost, and names only the first lacking
// item. An empty result lets the request go out.
std::optional<std::string> SceneAdvanced::WhyNot() {
  if (!mReqEquip.IsMet()) return Text(kEquipmentTooWeak);
  if (!mReqLevel.IsMet()) return Text(kLevelTooLow);
  if (lacking.empty()) return std::nullopt;
  const ItemData& item = lacking.front();
  return Text(item.type == ItemType::Coin ? kTooLittleOf : kTooFewOf, LogicItem::GetItemName(item));
}

void SceneAdvanced::Advance() {
  if (IsWaiting()) return;
  if (const auto why = WhyNot()) return Warn(*why);
  RequestUpgrade();
}

void SceneAdvanced::OnUpgraded() {
  GetModel<UserModel>().HeadQualityUp(before->g_id, before->quality + 1);
  Service<SoundMgr>().PlaySound("UI/Btn_click1", 1);
  Replay(isAwaking ? *awakeningEffect : *advanceEffect);
  After(kAdvanceEffectSeconds, [this] {
    // If the stats have not arrived, an empty message stands in for them, so the box still opens.
    const auto& old = oldGeneralInfo ? *oldGeneralInfo : Generalinfo_Pb::default_instance();
    Open(isAwaking ? PanelName::PanelAwakeningReturnBox : PanelName::PanelAdvancedReturnBox,
         before->id, mModel->id, old.atk(), old.red());
  });
}

}  // namespace game
