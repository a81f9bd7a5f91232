/*
 * Drives the star boss view from a tally that the server sends and that local timers carry on
 * between answers. The first tally starts the fight, or opens the line-up dialog if no general is
 * left to fight. Later answers change the tally first, and the texts, the helps dialog and the
 * field are then brought in line with it. Until a tally is there, the handlers that need one
 * return early.
 */
#include "features/star_mansion/boss/UILotStar.h"

#include "battle/model/units/NpcInfo.h"
#include "cards/model/GeneralInfo.h"
#include "engine/base/WhileAlive.h"
#include "engine/motion/Tween.h"
#include "engine/skins/Skin.h"
#include "features/star_mansion/LogicPlayerLot.h"
#include "features/star_mansion/boss/PanelLotBuff.h"
#include "features/star_mansion/boss/PanelLotMem.h"
#include "features/star_mansion/boss/PlayerLot.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId<1> kQuickCollection{4440}, kQuickOnesLeft{4441}, kQuickPrice{4442},
    kGoldOwned{4443}, kFreeQuickOnesLeft{4454}, kPerMinute{4472};

/// Any answer to a new line-up or a help counts, but for an outright refusal.
bool IsGrantedByStarBoss(const Rescommon_Pb& reply) { return reply.is_ok() != 0; }

void ShowStarSouls(int count) { ShowRewards({{ItemType::StarSoulCoin, 1, count}}); }

}  // namespace

UILotStar::UILotStar(PlayerLot& view) : view(view) {
  SetMainSkinPath("Game/LotStar/View/UILotStar");
}

// All buttons but the way back are hidden until there is a tally.
void UILotStar::OnInitDone() {
  OnButton("BtnBack", [] { LogicPlayerLot::GetInstance().Finish(); });
  OnButton("BtnArray", [this] { OpenLineUp(); });
  OnButton("BtnIncite", [this] { Open<PanelLotBuff>(tally->helps); });
  OnButton("BtnGet", [this] { server.Send(Msg::Reqgetstarsoul); });
  OnButton("BtnFast", [this] { ToggleFastBox(); });
  OnButton("BtnFastOk", [this] { server.Send(Msg::Reqfastgetstarsoul); });
  OnButton("BtnNext", [this] {
    // Ignores taps until the first boss has come into play.
    if (LogicPlayerLot::GetInstance().DefPlay) server.Send(Msg::Reqnextstarboss);
  });
  OnTap(fastBg2, [this] { ToggleFastBox(); });

  server.On(Msg::ResgetUserStarBoss, [this](auto& reply) { ResgetUserStarBoss(reply); });
  server.On(Msg::Resgetstarsoul, [this](auto& reply) { Collect(reply.num()); });
  server.On(Msg::Resfastgetneed, [this](auto& reply) { ShowFastBox(reply.num()); });
  server.On(Msg::Resfastgetstarsoul, [this](auto& reply) { CollectQuickly(reply.num()); });
  server.On(Msg::Resnextstarboss, [this](auto& reply) { Resnextstarboss(reply.is_ok()); });
  // Also hears of failures, where `reply` is null. Those and refusals are passed on as help 0.
  server.OnAny(Msg::Resbuystarhelp, [this](const Rescommon_Pb* reply, const Answer& answer) {
    const bool isBought = reply && IsGrantedByStarBoss(*reply);
    Resbuystarhelp(isBought ? answer.Asked<Reqbuystarhelp_Pb>().id() : 0);
  });
  // Sent after the handlers above are in place, so that its answer finds one.
  server.Send(Msg::ReqgetUserStarBoss);

  // The quick collections and the purchases of helps count by the day, so both start again from
  // nothing.
  On(GetLogic<LogicUser>().onNewDay, [this] {
    if (!tally) return;
    tally->fastNum = 0;
    tally->helps.buyArr = {};
    ShowHelps();
  });
  Every(1, 1, [this] {
    constexpr int kLongestPause = 60;
    if (!tally) return;
    const UnixSeconds before = std::exchange(ticked, ServerNow());
    // `before` is the time of the last tick, and 0 on the first one, which has nothing to compare
    // with. A gap of 60 seconds still counts as a tick; from 61 on, the tally is asked for anew
    // instead of being advanced by one second.
    if (before.value != 0 && ticked - before > kLongestPause)  // the machine has slept
      return server.Send(Msg::ReqgetUserStarBoss);
    tally->TickSecond();
    timeText->SetText(tally->TimeText());
  });
}

// --- The server's answers

void UILotStar::ResgetUserStarBoss(const Resgetuserstarboss_Pb& reply) {
  auto told = StarBossTally::From(reply, ServerNow());
  // An unknown boss leaves the old tally and its timers as they were.
  if (!told) return Log::Error(Format("there is no star boss {0}", reply.b_id()));
  tally = std::move(told);
  minuteTick.Cancel();  // its minutes may never end before the server's
  minuteTick = Every(60, 60, [this] { TickMinute(); });
  info->SetActive(true);
  ShowBoss();
  BtnNext->SetActive(tally->IsFull());
  fastGoRed->SetActive(GetModel<UserModel>().lotFastNum > 0);
  updateText();
  ShowHelps();
  // Only the first tally with generals starts the fight. After that the field changes only if the
  // server names another boss than the one it shows.
  if (!isFighting) return StartFight();
  if (view.playerLotData->bossId != tally->nowBoss.npc_id) ReplaceBoss();
}

/// The field keeps the generals that it shows.
void UILotStar::ChangeLineUp(const std::vector<int>& heroIds, int power) {
  Reqarrayids_Pb request;
  request.mutable_ids()->Assign(heroIds.begin(), heroIds.end());
  server.Ask(Msg::Reqstarbosschangemem, request, [this, heroIds, power](auto& reply) {
    // The tally takes the new line-up only once the server has granted it, and it may have to
    // start the fight that was waiting for generals.
    if (!tally || !IsGrantedByStarBoss(reply)) return;
    tally->heroIds = heroIds;
    tally->SetPower(power);
    updateText();
    if (!isFighting) StartFight();
  });
}

void UILotStar::Resbuystarhelp(int helpId) {
  if (!tally) return;
  if (const auto help = StarSoulHelpInfoList::GetStarSoulHelpInfoById(helpId)) {
    tally->AddHelp(*help);
    updateText();
  }
  // Runs after a failed purchase too, so an open dialog always shows the tally as it stands.
  ShowHelps();
}

// Does nothing unless the dialog is open. The cast relies on that panel name belonging to
// `PanelLotBuff` alone.
void UILotStar::ShowHelps() const {
  const Ref<PanelBase> panel = PanelMgr::GetInstance().GetPanelByName(PanelName::PanelLotBuff);
  if (panel) static_cast<PanelLotBuff&>(*panel).showView(tally->helps);
}

/// A refusal reads the same as a change of boss that brings no souls, so the server is asked then.
void UILotStar::Resnextstarboss(int souls) {
  if (!tally) return;
  if (souls < 1) {
    BtnNext->SetActive(false);
    return server.Send(Msg::ReqgetUserStarBoss);
  }
  // If the table lacks the next boss, the present one stays and begins again from 0.
  if (const auto next = StarSoulBossInfoList::GetStarSoulBossInfoById(tally->nowBoss.next_id)) {
    tally->nowBoss = *next;
  } else {
    Log::Error(Format("there is no star boss {0}", tally->nowBoss.next_id));
  }
  tally->nowBossHp = 0;
  ShowBoss();
  // Reads the new boss from the tally, so it has to follow the change above.
  ReplaceBoss();
  BtnNext->SetActive(false);
  Collect(souls);
}

void UILotStar::Collect(int souls) {
  // Without souls there is no reward, and the running collection isn't restarted.
  if (!tally || souls < 1) return;
  ShowStarSouls(souls);
  tally->RestartCollection();
  updateText();
}

// Leaves the running collection alone, unlike `Collect`. It uses up one quick collection both in
// the user's count, which drives the red mark, and in the tally, which decides what the next one
// costs.
void UILotStar::CollectQuickly(int souls) {
  if (!tally) return;
  ShowStarSouls(souls);
  UserModel& user = GetModel<UserModel>();
  user.LotFastMinusOne();
  fastGoRed->SetActive(user.lotFastNum > 0);
  ++tally->fastNum;
  fastGo->SetActive(false);
}

// --- The field

/// A line-up whose cards are all gone counts as empty.
void UILotStar::StartFight() {
  const std::vector<int> generals = GeneralsOnStarField(tally->heroIds);
  if (generals.empty()) {
    // The empty list also tells the dialog that nothing is being fought behind it, so closing it
    // ends the view.
    tally->heroIds.clear();
    return OpenLineUp();
  }
  for (const int general : generals) view.playerLotData->AddList(general);
  view.playerLotData->bossId = tally->nowBoss.npc_id;
  // From here on, new tallies replace the boss instead of starting a second fight.
  isFighting = true;
  view.StartFight();
}

void UILotStar::OpenLineUp() {
  Open<PanelLotMem>(tally->heroIds, tally->heronum).onChosen = WhileAlive(
      this, [this](const std::vector<int>& heroIds, int power) { ChangeLineUp(heroIds, power); });
}

// The order matters: the old boss falls, then the id changes, then the field brings in whoever the
// id names. Before the fight there is nothing to replace, as `StartFight` sets the id itself.
void UILotStar::ReplaceBoss() {
  if (!isFighting) return;
  view.BossDie();
  view.playerLotData->bossId = tally->nowBoss.npc_id;
  view.NextFight();
}

/// A boss who has just become full falls, and comes back to be beaten on.
void UILotStar::TickMinute() {
  tally->TickMinute();
  // The visible button marks a full boss as dealt with, so he falls once and not again every
  // minute.
  if (tally->IsFull() && !BtnNext->IsActive()) {
    ReplaceBoss();
    BtnNext->SetActive(true);
  }
  updateText();
  ShowHelps();
  BossHpReduce(tally->aoNowAtt());
}

// --- What it shows

void UILotStar::ShowBoss() {
  bossName->SetText(tally->nowBoss.name);
  const NpcInfo* npc = NpcInfoList::GetNpcInfo(tally->nowBoss.npc_id);
  const GeneralInfo* general = npc ? GeneralInfoList::GetGeneralInfoById(npc->g_id) : nullptr;
  // Without a general to show, the name is already new, but picture, frame and level stay as they
  // were.
  if (!general) return;
  boosBg->SetSpriteName(Format("g_q_{0}", npc->quality));
  bossIcon->SetSpriteName(std::to_string(general->pic));
  bossLv->SetText(Format("Lv.{0}", npc->lv));
}

// Needs a tally; callers make sure of it first.
void UILotStar::updateText() {
  obtText->SetText(Text(kPerMinute, NumberText(tally->YieldRate())));
  hurtText->SetText(Text(kPerMinute, NumberText(tally->DamageRate())));
  powText->SetText(tally->nowPow);
  timeText->SetText(tally->TimeText());
  boosHpS->SetValue(tally->LifeLeft());
  GetIcon->SetFillAmount(tally->Collected());
}

void UILotStar::ToggleFastBox() {
  fastGo->SetActive(!fastGo->IsActive());
  // The price is asked for on opening only, and `ShowFastBox` fills the box when it comes.
  if (fastGo->IsActive()) server.Send(Msg::Reqfastgetneed);
}

void UILotStar::ShowFastBox(int price) {
  if (!tally) return;
  // Both counts shrink with each use. With 2 free of 5 and 1 used, 1 free one is left and no price
  // is shown; with 3 used, `free` is -1, so the box shows 2 left, the price and the player's gold.
  const int free = DBConfig::GetInt("star_soul_fast_get_free_num") - tally->fastNum;
  const int left = DBConfig::GetInt("star_soul_fast_get_max_num") - tally->fastNum;
  const bool isFree = free >= 1;
  uilabel[0]->SetText(Text(kQuickCollection, DBConfig::GetString("star_soul_fast_get_time")));
  uilabel[1]->SetText(isFree ? Text(kFreeQuickOnesLeft, free) : Text(kQuickOnesLeft, left));
  uilabel[2]->SetText(isFree ? "" : Text(kQuickPrice, price));
  uilabel[3]->SetText(isFree ? "" : Text(kGoldOwned, GetModel<UserModel>().gold.Get()));
}

// Takes a number from the pool and makes one only if the pool is empty. When its time is up,
// `onEnd` hides it and puts it back for the next minute.
void UILotStar::BossHpReduce(int damage) {
  constexpr float kRise = 70;
  if (valuePool.empty()) {
    auto& made = Skin::Make("Game/LotStar/HeadLotTop", *numbers)->Attach<HeadLotTop>();
    made.onEnd = [this](HeadLotTop& number) {
      number.GetObject().SetActive(false);
      valuePool.emplace_back(number);
    };
    valuePool.emplace_back(made);
  }
  HeadLotTop& number = *valuePool.back();
  valuePool.pop_back();
  number.GetObject().SetActive(true);
  number.SetValue(std::to_string(damage));
  // Starts from 0 each time, because a reused number still stands 70 higher. The rise lasts as
  // long as the number is shown.
  Tween::Move(number.GetObject(), {0, kRise, 0},
              {.from = Vector3(0), .seconds = HeadLotTop::length, .onGameTime = true});
}

}  // namespace game
