/*
 * Prepares one run of a campaign: it shows the price, takes a team and the generals, and hands the
 * choice to LogicBattle. OnInitDone wires the controls and picks up the generals kept from before,
 * OnSetArgs fills in the campaign and may begin a countdown, and both the start button and the end
 * of that countdown lead to StartRun. The chosen team and the wish to repeat are kept in
 * LogicBattle, outside this scene. The switch to the battle waits until BattleModel reports a run
 * with a status.
 */
#include "features/campaign_map/setup/SceneBattleSet.h"

#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/picker/PickCards.h"
#include "engine/base/WhileAlive.h"
#include "features/campaign_map/run/LogicBattle.h"
#include "features/campaign_map/setup/SceneBattle.h"
#include "features/campaign_map/setup/SetUpDialogs.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kChooseATeam{4159}, kChooseGenerals{4160};
constexpr TextId<1> kNextRunIn{4373};

constexpr int kGeneralsOnRun = 10;

}  // namespace

void SceneBattleSet::OnInitDone() {
  topBar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kCampaignMapTitle), kCampaignMapHelp);
  if (topBar) guideBack.Bind(topBar->BtnBack());
  OnButton("BtnGo", [this] { StartRun(); });
  OnButton("BtnCounty", UnlessCounting([this] { OpenTeams(); }));
  OnButton("BtnReward", UnlessCounting([this] {
             Open<PanelBattleReward>(CampId.campaign, CampId.difficulty, diffLv);
           }));
  OnTap(doubleBtn, UnlessCounting([this] { doubleTick->SetActive(!doubleTick->IsActive()); }));
  // A tap stops the countdown as well as flipping the tick. The tick is on while the seconds run,
  // so that tap also calls off the repeat.
  OnTap(autoBtn, [this] {
    AutoTimeIsShow(false);
    autoTick->SetActive(!autoTick->IsActive());
  });

  BattleModel& model = GetModel<BattleModel>();
  On(model.RefleshBattleInfo, [this, &model] {
    const BattleData& run = model.BattleUserData();
    if (run.status == RunStatus::None) return;
    // Set ahead of the delayed switch, so that StartRun refuses a second start in that tenth of a
    // second and OnDestroyFront leaves IsAuto as it is.
    hasBegun = true;
    After(0.1, [id = run.bwid] { SwitchTo(SceneType::SceneBattleMain, id); });
  });
  On(model.RefleshBattleOver, [this](const std::map<int, int>& best) {
    autoBtn->SetActive(IsCleared(best, CampId.campaign, CampId.difficulty));
  });

  for (const auto& [record, fights] : GetLogic<LogicBattle>().GeneralDic())
    cardSelects.push_back(record);
  ShowGenerals();
}

void SceneBattleSet::OnSetArgs(const Args& args) {
  CampId = {.campaign = args.Int(0), .difficulty = args.Int(1)};
  diffLv = args.Int(2);
  campaign = Find<BattleInfo>(CampId.campaign).value_or(BattleInfo());
  lblTitle->SetText(campaign.name);
  lblDiffcut->SetText(DifficultyText(CampId.difficulty, diffLv));
  doublePrice->SetText(campaign.DoublePrice(CampId.difficulty));
  SetPay();
  const LogicBattle& logic = GetLogic<LogicBattle>();
  // The kept team is taken up for the same campaign even if the difficulty differs. Number 0
  // stands for no choice yet.
  if (logic.TeamStr.number != 0 && logic.TeamStr.campaign == CampId.campaign)
    updateTeam(logic.TeamStr.number, logic.TeamStr.letter);
  if (logic.IsAuto) autoStart();
}

void SceneBattleSet::OnShowDone() { GetLogic<LogicBattle>().ReqGetBattleOverInfo(); }

void SceneBattleSet::OnDestroyFront() {
  // Leaving without a run ends the repetition; otherwise the next visit would begin to count down
  // by itself.
  if (auto* logic = Alive<LogicBattle>(); logic && !hasBegun) logic->IsAuto = false;
}

std::function<void()> SceneBattleSet::UnlessCounting(std::function<void()> run) {
  return [this, run = std::move(run)] {
    if (!autoTime) run();
  };
}

/// Returns whether the player can pay.
bool SceneBattleSet::SetPay() {
  const ItemData dataNeed = campaign.EntryCost(CampId.difficulty);
  if (dataNeed.num == 0) return true;
  const int owned = GetModel<PropWarehouseModel>().GetPropNum(dataNeed);
  lblNum->SetText(Format("{0}/{1}", owned, dataNeed.num));
  lblNum->SetColor(owned >= dataNeed.num ? Color{1, 1, 1} : Color{1, 0, 0});
  LogicItem::SetItemSprite(*payIcon, dataNeed);
  LogicItem::AddItemSkip(payIcon->GetObject(), dataNeed.type, dataNeed.id);
  return owned >= dataNeed.num;
}

// --- Team and generals

void SceneBattleSet::OpenTeams() {
  Open<PanelSelectTeam>(CampId.campaign, CampId.difficulty).selectCallBack =
      WhileAlive(this, [this](int number, const std::string& letter) {
        GetLogic<LogicBattle>().TeamStr = {CampId.campaign, number, letter};
        updateTeam(number, letter);
      });
}

void SceneBattleSet::updateTeam(int number, const std::string& letter) {
  // Stored before the lookup below, which takes its number from CampId with the new team in it.
  CampId.team = number;
  teamLetter->SetText(letter);
  btnCountry->SetSpriteName(Format("label_34_{0}", number));
  const auto war = Find<BattlewarInfo>(CampId.Number());
  if (war && !war->desc.empty()) teamDesc->SetText(war->desc);
}

void SceneBattleSet::ClickOpenSelector() {
  PickCards(*this, {.selectLimit = kGeneralsOnRun,
                    .hadSelectRecords = cardSelects,
                    .isCanSelectSameGeneral = false,
                    .OnClickBack = [this](const std::vector<int>& records) {
                      cardSelects = records;
                      ShowGenerals();
                    }});
}

void SceneBattleSet::ShowGenerals() {
  // All ten slots are shown however few generals are chosen: with three of them, places 3 to 9
  // hide their card but still open the selector.
  fightItems.Show(kGeneralsOnRun, [this](Slot& slot, int place) {
    const CardRecord card = place < int(cardSelects.size())
                                ? GetModel<CardLibraryModel>().GetCard(cardSelects[size_t(place)])
                                : nullptr;
    slot.card->SetActive(card != nullptr);
    if (card) LogicCommon::CreateCommonCard(*slot.card, {}, *card);
    slot.OnTap(&slot, UnlessCounting([this] { ClickOpenSelector(); }));
  });
}

// --- The start

void SceneBattleSet::StartRun() {
  if (hasBegun) return;
  // Stopping the countdown before the checks gives the controls back if one of them fails, and
  // keeps the timer from coming here again a second later.
  AutoTimeIsShow(false);
  if (CampId.team == 0) return Warn(kChooseATeam);
  if (cardSelects.empty()) return Warn(kChooseGenerals);
  if (!SetPay()) {
    // The bag hears of a purchase after the dialog does.
    const std::function<void()> bought =
        WhileAlive(this, [this] { After(0.01, [this] { SetPay(); }); });
    Open(PanelName::PanelShortcutShop, campaign.EntryCost(CampId.difficulty).id, ItemType::Prop, 1,
         bought);
    return;
  }
  PrepareLineUp();
  LogicBattle& logic = GetLogic<LogicBattle>();
  logic.IsAuto = autoTick->IsActive();
  logic.StartBattle(CampId.Number(), cardSelects, doubleTick->IsActive());
}

void SceneBattleSet::PrepareLineUp() const {
  BattleModel& model = GetModel<BattleModel>();
  model.HelpList.clear();
  model.ClearMembers();
  std::map<int, bool>& generals = GetLogic<LogicBattle>().GeneralDic();
  // Generals who stay keep their flag, and the subscript below adds newcomers with false. With {5:
  // true, 7: false} and a selection of 5 and 9, 7 is dropped, 9 comes in as false, both 5 and 9
  // become battle members, and only 5 enters the line-up.
  std::erase_if(generals,
                [&](const auto& one) { return std::ranges::count(cardSelects, one.first) == 0; });
  std::vector<int> fighters;
  for (const int record : cardSelects) {
    model.AddOrMoveBattleMemDic({.cardrecordId = record, .red = 1});
    if (generals[record]) fighters.push_back(record);
  }
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE_BATTLE);
  if (!lineUp) return;
  // Read before the members are cleared, and given back only if that card is still among them.
  const int leader = lineUp->leaderCard;
  lineUp->ClearMember();
  lineUp->SetCorpsMember(fighters);
  if (lineUp->GetMember(leader)) lineUp->SetCorpsLeader(leader);
}

void SceneBattleSet::autoStart() {
  constexpr int kMaxTime = 6;
  AutoTimeIsShow(true);
  autoBtn->SetActive(true);
  autoTick->SetActive(true);
  lblTimeNum->SetText(Text(kNextRunIn, kMaxTime));
  // The label goes from 6 down to 0, and the sixth tick starts the run. StartRun cancels this
  // timer through AutoTimeIsShow.
  timer = Every(1, 1, [this, nowTime = kMaxTime]() mutable {
    lblTimeNum->SetText(Text(kNextRunIn, --nowTime));
    if (nowTime < 1) StartRun();
  });
}

void SceneBattleSet::AutoTimeIsShow(bool value) {
  autoTime = value;
  // Cancelled whichever way the switch goes, so two countdowns cannot run side by side. autoStart
  // must therefore call this before it sets its own timer.
  timer.Cancel();
  countdown->SetActive(value);
  if (topBar) topBar->btnEnabled(!value);
}

}  // namespace game
