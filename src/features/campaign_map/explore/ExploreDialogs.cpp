/*
 * Runs the two dialogs of an exploration task: one prepares, starts, watches or stops it, the
 * other shows and credits what it brought home. PanelExploreInfo takes its arguments in OnSetArgs;
 * after that ShowChoice redraws what depends on the chosen generals, ShowLook switches between
 * preparing and exploring, and ShowRewards follows doubling and progress. These share `param`,
 * `task` and `isRunning`, which have to be set before they run. A list from the server can replace
 * `param` while the dialog is open.
 */
#include "features/campaign_map/explore/ExploreDialogs.h"

#include "app/text/OutcomeTexts.h"
#include "cards/model/CardAtlasSetDef.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/picker/PickCards.h"
#include "engine/base/WhileAlive.h"
#include "features/campaign_map/explore/LogicExplore.h"
#include "features/home/LogicCity.h"
#include "login/model/SDKInterface.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kTaskStarted{2058}, kFullReward{2059}, kRewardSoFar{2060}, kTooFewExplorers{2061},
    kLevelTooLowForTask{2062}, kNothingFoundYet{2063}, kAskStopEarly{2064}, kCallThemBack{2065};

/// Marks the cells from `first` on as the extra reward of a success.
void MarkAsExtra(ItemStrip& strip, int first) {
  const Ref<ItemGridView> view = strip.View();
  if (!view || view->Shown().empty()) return;
  std::vector<int> cells;
  // Cells count from 0: with four shown and `first` 3, only cell 3 is marked. A `first` at or past
  // the end leaves the list empty.
  for (int cell = first; cell < int(view->Shown().size()); ++cell) cells.push_back(cell);
  view->SetExIcon(cells, "label_75", {36, 36}, {-32, 32});
}

}  // namespace

void ExplorerFigure::Show(int cardId, const std::string& action) {
  // The preview is created on first use and then kept, so a reused row changes its general instead
  // of stacking a second figure.
  if (!figure) {
    figure = LogicCommon::CreateGPreview(false, false);
    figure->GetObject().PutUnder(GetObject());
    figure->SetDepth(2);
  }
  const CardRecord card = CardModel::Make({.cardid = cardId});
  figure->SetGeneral(card ? card->generalInfo : nullptr);
  figure->PlayAction(action, ClipWrap::Loop);
}

// --- The task

void PanelExploreInfo::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnExplore", [this] { StartTask(); });
  OnButton("BtnOverExplore", [this] { StopEarly(); });
  OnButton("BtnAuto", [this] {
    // The buttons are wired before any arguments arrive, and an unknown id leaves `task` empty,
    // hence this check.
    if (!task) return;
    // The suggestion replaces the present choice rather than completing it.
    cardSelects = PickExplorers(*task, GetModel<CardLibraryModel>().GetCardList(), exploredCard);
    ShowChoice();
  });
  OnTap(doubleToggle, [this] { ToggleDouble(); });
  server.On(Msg::Resupexplore_Pb, [this](const Resupexplore_Pb& list) { TakeList(list); });
}

void PanelExploreInfo::OnSetArgs(const Args& args) {
  isOver = args.Bool(0);
  exploredCard = args.Value<std::vector<int>>(1);
  param = args.Value<Exploreitem>(2);
  task = Find<ExploreTaskInfo>(param.id());
  if (!task) return;
  isRunning = param.status() == ExploreStarted;
  // The choice is rebuilt from the record, so nothing chosen at an earlier opening carries over.
  cardSelects.clear();
  for (const Explorer& general : ExplorersOf(param)) cardSelects.push_back(general.record);

  difficulty->SetSpriteName(task->IsHard() ? "label_59" : "label_58");
  name->SetText(task->title);
  level->SetText(task->need_lv);
  content->SetText(task->content);
  doublePrice->SetText(task->double_need_gold);
  duration->SetText(ExploreTimeText(task->Minutes()));
  ShowChoice();
  ShowLook();
}

void PanelExploreInfo::TakeList(const Resupexplore_Pb& list) {
  if (!task) return;
  // The record is matched by task id, not by slot; if the list lacks it, the present one stays.
  const auto same = std::ranges::find(list.exploreitem(), param.id(), &Exploreitem::id);
  if (same != list.exploreitem().end()) param = *same;
  isRunning = true;
  ShowChoice();
  ShowLook();
}

std::vector<Explorer> PanelExploreInfo::Chosen() const {
  // Once the task has started, the record itself tells who went. Before that only record numbers
  // are known, and they are looked up in the library; a number without a card is dropped, so the
  // result can be shorter than `cardSelects`.
  if (param.status() == ExploreStarted) return ExplorersOf(param);
  std::vector<Explorer> chosen;
  for (const int record : cardSelects) {
    if (const CardRecord card = GetModel<CardLibraryModel>().GetCard(record))
      chosen.push_back({record, card->cardid, card->lv});
  }
  return chosen;
}

void PanelExploreInfo::ShowChoice() {
  const std::vector<Explorer> chosen = Chosen();
  const ExploreChance odds = ChanceOf(*task, chosen);
  chance->SetText(Format("{0}%", odds.success));
  wanted->SetActive(!odds.professions.empty());
  professionItems.Show(odds.professions, [](ProfessionItem& item, const WantedProfession& one) {
    item.icon->SetSpriteName(CardAtlasSetDef::GetProfessionSpByType(one.profession));
    item.tick->SetActive(one.isTick);
  });
  // There is a seat for each general the task needs, up to the limit. Empty seats stay tappable:
  // with three seats and two chosen, places 0 and 1 show cards and place 2 only hides its card
  // node.
  seats.Show(std::min(task->need_card_num, kMostExplorers), [&](Seat& seat, int place) {
    seat.OnTap(&seat, [this] { PickGenerals(); });
    CardRecord card;
    if (place < int(chosen.size())) {
      const Explorer& general = chosen[size_t(place)];
      // An Explorer carries no stars, so they come from the owned card; without one the seat shows
      // 0 stars.
      const CardRecord owned = GetModel<CardLibraryModel>().GetCard(general.record);
      card = CardModel::Make(
          {.cardid = general.cardId, .lv = general.level, .star = owned ? owned->star : 0});
    }
    seat.card->SetActive(card != nullptr);
    if (card) LogicCommon::CreateCommonCard(*seat.card, {}, *card);
  });
}

void PanelExploreInfo::ShowLook() {
  for (Object* preparing : {&*btnStart, &*doublePanel, &*taskInfo, &*btnAuto})
    preparing->SetActive(!isRunning);
  exploring->SetActive(isRunning);
  // Rewards are shown in both states, so this comes before the early return.
  ShowRewards();
  if (!isRunning) return;
  std::vector<Explorer> away = Chosen();
  // The figures keep to the same limit as the seats.
  if (int(away.size()) > kMostExplorers) away.resize(kMostExplorers);
  runners.Show(away, [](ExplorerFigure& one, const Explorer& who) { one.Show(who.cardId, "run"); });
}

void PanelExploreInfo::ShowRewards() {
  const ExploreProgress now(*task, param, ServerNow().value);
  const bool isUnderWay = isRunning && !now.isOver;
  // A running task was doubled or not when it started; before the start the player's own tick
  // decides.
  const bool isDoubled = isRunning ? param.is_double() == 1 : doubleTicking;
  const bool isKnown = isRunning || param.status() == ExploreOffered;
  // StopEarly reads this flag, so its answer is as recent as the last ShowRewards.
  isNoReward = isUnderWay && now.stage == 0;
  noReward->SetActive(isNoReward);
  btnStop->SetActive(isRunning && !isNoReward);
  doubleTick->SetActive(doubleTicking);
  rewardHeading->SetText(Text(isUnderWay ? kRewardSoFar : kFullReward));
  // Outside a task under way the number of milestones serves as the stage, which gives the full
  // reward. With three milestones and stage 1 reached, a running task shows StageReward(1), an
  // offered one StageReward(3).
  const int stage = isUnderWay ? now.stage : int(task->Milestones().size());
  rewards.Show(isKnown ? task->StageReward(stage, isDoubled) : Items());
  Items first = isKnown ? task->ExtraReward(isDoubled) : Items();
  // The preview has room for one extra item; PanelExploreReward lists them all.
  if (first.size() > 1) first.resize(1);
  extra.Show(first);
  MarkAsExtra(extra, 0);
}

void PanelExploreInfo::PickGenerals() {
  // The generals of a running or finished task can no longer be changed.
  if (isRunning || isOver) return;
  PickCards(*this, {.selectLimit = task->need_card_num,
                    .hadSelectRecords = cardSelects,
                    .isCanSelectSameGeneral = false,
                    .ExploringList = exploredCard,
                    .OnClickBack = [this](const std::vector<int>& records) {
                      cardSelects = records;
                      ShowChoice();
                    }});
}

void PanelExploreInfo::ToggleDouble() {
  if (!task) return;
  // The gold is only compared here, not deducted; the tick takes effect when StartTask sends it.
  if (GetModel<UserModel>().gold < task->double_need_gold) return Warn(kTooLittleGold);
  doubleTicking = !doubleTicking;
  ShowRewards();
}

void PanelExploreInfo::StartTask() {
  if (!task || isRunning || isOver) return;
  if (int(cardSelects.size()) < task->need_card_num) return Warn(kTooFewExplorers);
  if (GetModel<UserModel>().lv < task->need_lv) return Warn(kLevelTooLowForTask);
  Reqstartexplore_Pb request;
  request.set_pos(param.pos());
  request.set_id(param.id());
  request.mutable_card_id()->Add(cardSelects.begin(), cardSelects.end());
  request.set_double_(doubleTicking);
  // The request is captured by value because TakeList may replace `param` before the reply comes.
  // TaskStarted then still knows the slot and task that were asked for.
  server.Ask(Msg::Reqstartexplore_Pb, request, [this, request](const Rescommon_Pb& reply) {
    if (reply.is_ok() == 1) TaskStarted(request);
  });
}

void PanelExploreInfo::TaskStarted(const Reqstartexplore_Pb& asked) {
  Done(kTaskStarted);
  // The end is reckoned in seconds: a task of 30 minutes started at 1000 ends at 1000 + 30 * 60 =
  // 2800.
  const int end = int(ServerNow().value) + task->Minutes() * 60;
  GetModel<UserModel>().UpdateExploreTime(asked.pos(), end, true);
  SDKInterface::GetInstance().OnExploreStart(asked.id());
  Close();
}

void PanelExploreInfo::StopEarly() {
  if (!task) return;
  if (isNoReward) return Warn(kNothingFoundYet);
  // The question may outlast this dialog, and the callback uses `this`, so it is tied to the
  // dialog's life.
  const auto stop = WhileAlive(this, [this] {
    GetLogic<LogicExplore>().OverExplore(param.pos());
    Close();
  });
  PanelMgr::GetInstance().Alert(Text(kAskStopEarly), Text(kCallThemBack), false, stop, {});
}

// --- The outcome

void PanelExploreReward::OnInitDone() {
  // The new list reaches the scene through the model's `updateExplore` event and redraws the slots
  // there.
  OnTap(btnGetReward, [this] {
    GetLogic<LogicExplore>().RefreshExplore();
    Close();
  });
}

void PanelExploreReward::OnSetArgs(const Args& args) {
  const auto param = args.Value<Exploreitem>(0);
  const bool success = args.Bool(1), isDoubled = param.is_double() == 1;
  const auto task = Find<ExploreTaskInfo>(param.id());
  // An unknown task clears the row of generals, and the return below then credits nothing.
  generals.Show(task ? ExplorersOf(param) : std::vector<Explorer>(),
                [](ExplorerFigure& one, const Explorer& who) { one.Show(who.cardId, "cheer"); });
  if (!task) return;
  content->SetText(success ? task->success_show : task->lose_show);

  Items items = task->StageReward(args.Int(2), isDoubled);
  // The extras start where the stage reward ends: after three stage items the first extra is cell
  // 3. Take this before the copy below, which lengthens the list. After a failure it equals the
  // size, so no item counts as extra.
  const int firstExtra = int(items.size());
  if (success) {
    std::ranges::copy(task->ExtraReward(isDoubled), std::back_inserter(items));
    SDKInterface::GetInstance().OnExploreComplete(task->id);
  } else {
    SDKInterface::GetInstance().OnExploreFailed(task->id);
  }
  // Each opening credits the items once, so a second opening for the same outcome would credit
  // them again. SceneExplore checks that the dialog is not already there.
  CreditPlayer(items);
  LogicCity::AffectItemDatas(items);
  rewards.Show(items);
  MarkAsExtra(rewards, firstExtra);
}

}  // namespace game
