/*
 * Shows one stage with its cost, rewards and enemies, and lets the player fight it or sweep it
 * without a battle. A fight is handed to the Play callback among the arguments and closes the
 * dialog; a sweep is asked of the server and leaves the dialog open, with fewer attempts where
 * they are counted.
 */
#include "features/activities/expeditions/PanelExpeditionary.h"

#include "features/activities/model/Expeditions.h"
#include "features/campaign/model/StageRules.h"
#include "features/campaign/model/VipRights.h"
#include "net/WithId.h"
#include "net/messages/Campaign.pb.h"
#include "player/model/PropWarehouseModel.h"

namespace game {
namespace {

constexpr TextId<1> kSweepSoOften{2227};
constexpr TextId kTooTiredToSweep{2228};

}  // namespace

void ShowStarStrip(Sprite& strip, int stars, int widthOfOne) {
  strip.GetObject().SetActive(stars > 0);
  // Clamped, so odd counts cannot stretch the strip: 2 stars at a width of 30 give 60, while -1
  // gives 0 and the strip is hidden.
  strip.SetWidth(std::clamp(stars, 0, kStarsOfAStage) * widthOfOne);
}

std::string DifficultyOf(const StageInfo& stage) {
  return DifficultyOf(stage.needLv, ClientConfig::GetString("Difficultyconfig"));
}

void PanelExpeditionary::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnFight", [this] { Fight(); });
  OnButton("BtnRaidsOne", [this] { Sweep(1); });
  OnButton("BtnRaidsMore", [this] { Sweep(raidsTimes); });
  PropWarehouseModel& bag = GetModel<PropWarehouseModel>();
  const auto showTickets = [this, &bag] {
    tickets->SetText(bag.GetPropNumByItemIds(ItemType::Prop, kSweepTicket));
  };
  On(bag.UpdateFinish, showTickets);
  showTickets();
}

void PanelExpeditionary::OnSetArgs(const Args& args) {
  mStageInfo = args.Value<const StageInfo*>(0);
  if (!mStageInfo) return CloseImmediate();
  mStarNums = args.Int(1);
  raidsTimes = args.Int(2);
  // A caller that passes the stage alone gives no attempts, so the sweep part is hidden.
  raids->SetActive(args.Count() > 1);
  title->SetText(mStageInfo->name);
  description->SetText(mStageInfo->desc);
  difficulty->SetText(DifficultyOf(*mStageInfo));
  ShowStarStrip(*stars, mStarNums);
  cost->SetText(DiscountedStamina(mStageInfo->needAction, OwnVipRights().day_senior_action));
  rewards.Show(mStageInfo->rewards);
  enemies.Show(mStageInfo->showNpc);
  ShowAttempts();
}

void PanelExpeditionary::ShowAttempts() {
  btnRaidsMore->SetActive(raidsTimes != kUncounted);
  moreLabel->SetText(Text(kSweepSoOften, raidsTimes));
}

void PanelExpeditionary::Fight() {
  // kUncounted has to pass this test too, so its value must not be below 1.
  if (raidsTimes < 1) return Warn(kNoExpeditionLeft);
  if (GetModel<UserModel>().action < mStageInfo->needAction)
    return void(Open(PanelName::PanelShortcutShop, kStaminaProp, ItemType::Prop, 1));
  PlayerData battle(PlayerType::PveEvt1, mStageInfo->sceneId);
  battle.pveStageInfo = mStageInfo;
  battle.pveStar = mStarNums;
  if (const Play play = args().Value<Play>(3)) play(std::move(battle));
  CloseImmediate();
}

void PanelExpeditionary::Sweep(int times) {
  if (raidsTimes < 1) return Warn(kNoExpeditionLeft);
  // Widened before multiplying, so a large number of times cannot overflow an int.
  if (GetModel<UserModel>().action < int64_t(times) * mStageInfo->needAction)
    return Warn(kTooTiredToSweep);
  server.Ask(Msg::Reqcommonraid_Pb, WithId<Reqcommonraid_Pb>(mStageInfo->id, times),
             [this, times](const Rescommonraid_Pb& reply) {
               // kUncounted is a mark and not a number of attempts, so it must not be reduced.
               if (raidsTimes != kUncounted) raidsTimes -= times;
               ShowAttempts();
               Open(PanelName::PanelRaidsClearing, SweepsOf(reply));
               server.Send(Msg::Reqcycelchapter_Pb);
             });
}

}  // namespace game
