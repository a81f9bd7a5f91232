/*
 * Runs the map of the treasure hunt, from the stages to fights and resets. TakeState writes the
 * server's state into the shared KingRichesModel, and changes of its stage or status lead to
 * Refresh, which draws the reset label and the map. A tap on a stage opens the fort's or the
 * chest's panel; the fort's panel calls back into Fight, and a win asks for the state again. The
 * reset counters live in the scene itself, so they must be up to date before the model's stage or
 * status changes.
 */
#include "features/star_mansion/treasure/SceneKingRiches.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/PlaceTexts.h"
#include "battle/screens/results/PanelPveLost.h"
#include "engine/base/WhileAlive.h"
#include "engine/motion/Tween.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/ActivityModel.h"
#include "features/shared/growth/GrowthEffects.h"
#include "features/star_mansion/treasure/PanelKMBox.h"
#include "features/star_mansion/treasure/PanelKMPanning.h"
#include "features/star_mansion/treasure/PanelKMSelectCard.h"
#include "features/star_mansion/treasure/PanelKingChapter.h"
#include "login/model/Vipinfo.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Shops.pb.h"
#include "net/messages/Stars.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kAskPaidReset{2090}, kAskFreeReset{2093}, kNoResetsLeft{2094};
constexpr TextId<1> kPaidResetsLeft{2091}, kFreeResetsLeft{2092};
constexpr int kTreasureHelp = 16;

}  // namespace

void ItemKingRiches::Show(const TreasureStageInfo& info, TreasureProgress progress) {
  const bool isFight = info.type == TreasureStageInfo::Fight;
  GetObject().SetName(Format("Stage_{0}", info.id));
  GetObject().SetPosition({info.bg_pos, 0});
  chapter->SetActive(isFight);
  box->SetActive(!isFight);
  if (isFight) {
    const Ref<Atlas> atlas = ResourceMgr::GetUIAtlas(ResourceType::IconKingRichesAtlas);
    // A fort that the run has not reached yet is drawn from the grey variant of the atlas.
    fort->SetAtlas(progress.IsReached(info.id) ? atlas : atlas->With({Look::Grey}));
    fort->SetSpriteName("KingChapter_" + info.pic);
    select->SetActive(progress.CanFight(info.id));
  } else {
    // With pic "1" the sprite is "Kingbox_1" while shut and "Kingbox_1_o" once open.
    chest->SetSpriteName("Kingbox_" + info.pic + (progress.LooksOpen(info.id) ? "_o" : ""));
    shine->SetActive(progress.CanOpen(info.id));
  }
}

Ref<SceneKingRiches> SceneKingRiches::Shown() {
  // The cast gives null when the current scene is of another class, so callers must check the
  // result.
  return dynamic_cast<SceneKingRiches*>(SceneMgr::GetInstance().Current().Get());
}

void SceneKingRiches::OnInitDone() {
  topBar = LogicCommon::CreateSceneTopTitle(*content, Text(kTreasureHunt), kTreasureHelp);
  OnButton("BtnReset", [this] { AskToReset(); });
  OnButton("BtnLuck", [] { Open<PanelKMPanning>(); });
  server.On(Msg::Restreasuregetusertreasure_Pb, [this](auto& reply) { TakeState(reply); });
  On(GetLogic<LogicUser>().onNewDay, [this] { AskForState(); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish,
     [this] { banner.Show(ActivityAddBuffDef::treasure); });
  On(hunt.supply, [this] { supply.Show(hunt.supply); });
  On(hunt.tab, [this] { tab.Show(hunt.tab); });
  On(hunt.curStage, [this] { Refresh(); });
  On(hunt.curStatus, [this] { Refresh(); });
}

void SceneKingRiches::OnShowDone() {
  const auto vip = VipInfoList::GetVipInfoById(GetModel<UserModel>().vipLv);
  // A VIP level missing from the table allows no paid resets.
  maxResetNum = vip ? vip->treasure_reset_buy : 0;
  // Loaded before the state is asked for, as ShowStages draws nothing while this list is empty.
  treasureStageInfos = TreasureStageInfoList::GetTreasureStageInfoList();
  banner.Show(ActivityAddBuffDef::treasure);
  AskForState();
}

void SceneKingRiches::TakeState(const Restreasuregetusertreasure_Pb& reply) {
  // Stage 0 with status done stands for a run not yet begun; it is turned into stage 1, open,
  // below.
  const bool hasNotBegun = reply.cur_stage() == 0 && reply.status() == KingRichesModel::kDone;
  buy_num = reply.buy_num();
  // The server tells the free resets used, while the scene keeps those left: 2 allowed and 1 used
  // give 1.
  resetNum = DBConfig::GetInt("treasure_reset_free_num") - reply.reset_num();
  hunt.SetAtkNum(reply.atk_num());
  hunt.buffID = reply.buff_id();
  hunt.tab = reply.emblems();
  hunt.supply = reply.supply();
  // Stage and status come after the counters, because assigning them can call Refresh, which reads
  // resetNum and buy_num.
  hunt.curStage = hasNotBegun ? 1 : reply.cur_stage();
  hunt.curStatus = hasNotBegun ? KingRichesModel::kOpen : reply.status();
  DropDefeatedFromLineUp(hunt.AtkNum());
}

// --- Fighting

void SceneKingRiches::Fight() {
  constexpr int kPlace = 1;
  PlayerData battle(PlayerType::KingRiches, kPlace);
  // Survivors are handed over only when the guard is another player; PanelKingChapter has set
  // isPlayer by then.
  if (hunt.isPlayer) battle.treasureSurvivors = hunt.survivors();
  // The battle picks its cards through the hunt's own picker, which shows wounds and bars the
  // fallen.
  battle.pickCards = PanelKMSelectCard::Pick;
  fight.Start(std::move(battle), {.over = [this](bool won) { OnPlayerOver(won); }});
}

void SceneKingRiches::OnPlayerOver(bool won) {
  // A buff serves one fight, so it is cleared after a defeat as well as after a win.
  hunt.buffID = 0;
  if (!won) {
    Open<PanelPveLost>(hunt.curStage.Get()).lostCallBack = ClearTreasureLineUp;
    return;
  }
  // The result screen can outlast this scene; WhileAlive keeps the callback from running on a
  // scene that is gone.
  BattleRun::ShowResult(true, hunt.curStage, WhileAlive(this, [this](auto&, bool) {
                          DropDefeatedFromLineUp(hunt.AtkNum());
                          AskForState();
                        }));
}

// --- Beginning anew

void SceneKingRiches::AskToReset() {
  // Free resets are used up before paid ones. For a paid one the limit is checked first, then the
  // server names the price, and only then is the player asked to confirm.
  if (resetNum >= 1) return Confirm(Text(kAskFreeReset), [this] { Reset(); });
  if (buy_num >= maxResetNum) return Warn(kNoResetsLeft);
  server.Ask(Msg::ReqresetPrice_Pb, [this](const Resprice_Pb& reply) {
    ConfirmPay(Text(kAskPaidReset), reply.price(), [this] { Reset(); });
  });
}

void SceneKingRiches::Reset() {
  server.Ask(Msg::Reqresetstage_Pb, [this](const Rescommon_Pb& reply) {
    if (reply.is_ok() != 1) return;
    // Counts the reset just used: with 1 free left it becomes 0, and the next reset raises buy_num
    // instead. This must precede the assignments below, whose refresh shows the counters.
    resetNum >= 1 ? --resetNum : ++buy_num;
    hunt.curStage = 1;
    hunt.curStatus = KingRichesModel::kOpen;
    CallBackTreasureLineUp();
    // The server's answer then replaces the values set here in advance.
    AskForState();
  });
}

// --- What it shows

TreasureProgress SceneKingRiches::Progress() const {
  return {hunt.curStage, hunt.curStatus == KingRichesModel::kDone};
}

void SceneKingRiches::Refresh() {
  const bool isFree = resetNum >= 1;
  // Paid resets count only when no free one is left: 3 allowed and 1 used show 2. The label never
  // goes below 0.
  const int left = isFree ? resetNum : maxResetNum - buy_num;
  resetLabel->SetText(Text(isFree ? kFreeResetsLeft : kPaidResetsLeft, std::max(left, 0)));
  GetModel<UserModel>().treasureNum = left;
  ShowStages();
}

void SceneKingRiches::ShowStages() {
  if (treasureStageInfos.empty()) return;
  const TreasureProgress progress = Progress();
  stages.Show(treasureStageInfos, [&](ItemKingRiches& item, const TreasureStageInfo& info) {
    item.Show(info, progress);
    item.OnTap(item.chapter, [this, id = info.id] {
      // Progress is worked out anew at the tap, since the run may have moved on after the row was
      // drawn. Only the id is captured, by value, because the handler outlives this loop.
      if (Progress().CanFight(id)) Open<PanelKingChapter>(id);
    });
    item.OnTap(item.box, [this, id = info.id] {
      if (Progress().CanOpen(id)) Open<PanelKMBox>(id);
    });
  });

  // A cloud travels along over the target.
  const auto target =
      std::ranges::find(treasureStageInfos, progress.Target(), &TreasureStageInfo::id);
  cloud->SetActive(target != treasureStageInfos.end());
  // Without a target the cloud is hidden, and the iterator is the end of the list, which must not
  // be read.
  if (cloud->IsActive()) cloud->SetPosition({target->bg_pos.x, 0, 0});
  // Back to the start first, or the offset would be added to wherever the map was scrolled before.
  map->ResetPosition();
  map->MoveBy({float(progress.MapOffset()), 0});
  map->MoveBy(map->WayBack());
}

void SceneKingRiches::SetShowChange(bool value) {
  if (topBar) topBar->ShowChange = value;
}

void SceneKingRiches::ShowDifference(ItemType money, int change) {
  // Other currencies have no place here, as the text is laid over the gold or coin purse of the
  // top bar.
  if (!topBar || (money != ItemType::Gold && money != ItemType::Coin)) return;
  // A gain needs its sign added, a loss brings its own: 50 gives "+50" and -20 gives "-20".
  differenceLabel->SetText(Format("{0}{1}", change > 0 ? "+" : "", change));
  PlayAt(*difference, *topBar->Find(money == ItemType::Gold ? "Top/Gold" : "Top/Coin"));
  // The last fade ended at 0, so without this a second change would stay invisible.
  difference->SetAlpha(1);
  Tween::FadeTo(*difference, 0, {.seconds = 1, .delay = 0.3f});
}

}  // namespace game
