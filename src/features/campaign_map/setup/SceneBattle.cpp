/*
 * Fills the list of campaigns, the row of today's rewards and the dialog of difficulties.
 * `OnInitDone` draws what is known, subscribes and then asks for the current run; the reply
 * redraws both lists. A tap on a campaign either returns to the run under way or opens
 * `PanelDifficulty`, which remembers the choice in `LogicBattle` and moves on to the setup scene.
 */
#include "features/campaign_map/setup/SceneBattle.h"

#include "app/text/UnitTexts.h"
#include "engine/widgets/press/PressScale.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/ActivityModel.h"
#include "features/activities/model/DrummerShopInfo.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "login/model/Vipinfo.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId<1> kDifficultyIsLocked{4152};

/// The most of each kind that runs pay in a day, with what the player's VIP level adds.
Items DailyLimits() {
  // Both settings are lists of kind and amount. If the base has 1:100 and the VIP row 1:20, the
  // limit of kind 1 is 120. A kind that only the VIP row names is ignored, as the base alone
  // decides which kinds are listed.
  const auto vip = Find<Vipinfo>(GetModel<UserModel>().vipLv.Get());
  Items limits;
  for (const TextParts& base :
       TextParts::Entries(DBConfig::GetString("battle_get_max"), '|', ':', 2)) {
    ItemData& limit = limits.emplace_back(ItemType::Genre, base.Int(0), base.Int(1));
    for (const TextParts& more : TextParts::Entries(vip ? vip->battle_get_add : "", '|', ':', 2)) {
      if (more.Int(0) == limit.id) limit.num += more.Int(1);
    }
  }
  return limits;
}

}  // namespace

void SceneBattle::OnInitDone() {
  if (const auto top =
          LogicCommon::CreateSceneTopTitle(*skin(), Text(kCampaignMapTitle), kCampaignMapHelp))
    guideBack.Bind(top->BtnBack());
  // Shows the limits at once, with nothing won yet; the reply to the request below brings the
  // numbers.
  ShowTodaysRewards();
  BattleModel& model = GetModel<BattleModel>();
  On(model.RefleshBattleInfo, [this, &model] {
    chapterView.Refresh();
    // A difficulty may have been asked for before it was known that a run is under way.
    if (model.BattleUserData().status != RunStatus::None)
      PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelDifficulty);
    for (const TextParts& won : TextParts::Entries(model.BattleUserData().had_reward, '|', ':', 2))
      getNum[won.Int(0)] = won.Int(1);
    ShowTodaysRewards();
  });
  // The flag is cleared even if the drummer is still locked, so one discovery opens the dialog at
  // most once.
  if (std::exchange(GetModel<DrumerShopModel>().DrummerDisCover, false) &&
      CheckUnlock(UnlockId::Drummer)) {
    Open(PanelName::PanelDrummerDialog);
  }
  SetDoubleReward();
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { SetDoubleReward(); });
  chapterView.Show(
      BattleInfoList::SortXnl(),
      [this](BattleChapterItem& cell, const BattleInfo& row) { FillChapter(cell, row); });
  // The amounts count by day, so a new day while the scene is open needs fresh data.
  On(GetLogic<LogicUser>().onNewDay, [] { GetLogic<LogicBattle>().ReqgetUserBattle(); });
  GetLogic<LogicBattle>().ReqgetUserBattle();
}

void SceneBattle::FillChapter(BattleChapterItem& cell, const BattleInfo& campaign) {
  const BattleData& run = GetModel<BattleModel>().BattleUserData();
  const auto war = Find<BattlewarInfo>(run.bwid);
  // A run without a row can be reached through any campaign, so that it can be given up.
  const bool isEnabled = !war || war->b_id == campaign.id;
  cell.bg->SetPath("ImgBattle/" + campaign.pic);
  cell.bg->SetLook(isEnabled ? Look{} : Look{Look::Grey});
  cell.warIcon->SetActive(war && isEnabled && run.status != RunStatus::None);
  cell.name->SetText(campaign.name);
  cell.desc->SetText(campaign.desc);
  cell.rewardGrid.Show(ParsePreview(campaign.reward_show));
  // `run` is held by reference and read at the tap, so the tap follows the current status.
  // `isEnabled` is fixed when the cell is filled, which is why each refresh of the run data has to
  // refill the cells.
  cell.OnTap(cell.bg, [&run, campaign, isEnabled] {
    if (!isEnabled) return;
    if (run.status != RunStatus::None) return SwitchTo(SceneType::SceneBattleMain, run.bwid);
    Open<PanelDifficulty>(campaign);
  });
}

void SceneBattle::ShowTodaysRewards() {
  constexpr ShortRule kShort{10000, Text201};
  rwList.Show(DailyLimits(), [&](BattleTodayRwItem& cell, const ItemData& limit) {
    cell.GetObject().SetName(Format("Item{0}", cell.index + 1));
    LogicItem::SetItemSprite(*cell.icon, limit);
    LogicItem::SetSpritePerfect(*cell.icon, *cell.bg);
    LogicItem::CommonItemTips(cell.bg->GetObject(), {limit.id, 0, 0});
    // A kind with no entry in `getNum` gets one here with 0, so it reads as nothing won.
    cell.number->SetText(ShortNumber(getNum[limit.id], kShort) + "/" +
                         ShortNumber(limit.num, kShort));
  });
}

void SceneBattle::SetDoubleReward() { PanelDouble.Show("battle"); }

// --- The difficulties

void PanelDifficulty::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelDifficulty::OnSetArgs(const Args& args) {
  constexpr int kPitch = 155;
  const auto campaign = args.Value<BattleInfo>(0);
  const auto listed = campaign.Difficulties();
  // All options are hidden first, so a difficulty that the campaign doesn't list stays out of
  // sight.
  for (int option = 0; option < options.Count(); ++option) options[option]->SetActive(false);
  // Starts one pitch to the left of the first option, as the loop adds the pitch before it places
  // one. The row stays centred for every count: four options start from 65 - 300 - 155 = -390 and
  // stand at -235, -80, 75 and 230; two stand at -80 and 75.
  int x = 65 - (kPitch * int(listed.size()) - 20) / 2 - kPitch;
  for (const auto& entry : listed) {
    const int difficulty = entry.first, level = entry.second;
    x += kPitch;
    // Checked after `x` has moved on, so a difficulty without an option leaves its place empty.
    if (difficulty < 1 || difficulty > options.Count()) continue;
    const bool isLocked = GetModel<UserModel>().lv < level;
    Object& option = *options[difficulty - 1];
    option.SetActive(true);
    option.SetPosition({x, option.Position().y, 0});
    levels[difficulty - 1]->SetText((isLocked ? "[ff0000]" : "") + Text(kLevelIs, level));
    locks[difficulty - 1]->SetActive(isLocked);
    // A locked option doesn't shrink under the finger, but it still takes the tap to tell the
    // level it needs.
    if (const auto shrinking = option.Get<PressScale>()) shrinking->SetEnabled(!isLocked);
    // Everything is captured by value, as the campaign and the loop variables are gone by the time
    // of the tap. The lock is the one found when the dialog opened.
    OnTap(&option, [=, this, id = campaign.id] {
      isLocked ? Warn(kDifficultyIsLocked, level) : Choose(id, difficulty, level);
    });
  }
}

void PanelDifficulty::Choose(int campaign, int difficulty, int level) {
  // Saved before the scene changes, because an automatic chain of runs comes back to the setup
  // with these three values when a run ends.
  GetLogic<LogicBattle>().NowBattleId = {campaign, difficulty, level};
  Close();
  SwitchTo(SceneType::SceneBattleSet, campaign, difficulty, level);
}

}  // namespace game
