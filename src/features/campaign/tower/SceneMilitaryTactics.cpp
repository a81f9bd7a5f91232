/*
 * Runs the tower's screen from one piece of state, InfoPb, the server's report on the player's
 * climb. Buttons send requests or open panels; the answers either replace InfoPb or change a field
 * in it, and UpdateView then redraws from it. CurrentFloor turns the state into a table row, which
 * sweep, battle and drawing share. The foes are drawn apart from the rest: ShowFloor notes them
 * and showMemView puts them on their places.
 */
#include "features/campaign/tower/SceneMilitaryTactics.h"

#include "app/text/ListTexts.h"
#include "app/text/PlaceTexts.h"
#include "features/campaign/tower/TowerTexts.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNoTowerRank{4252}, kNoTowerProp{4253};
constexpr TextId kNothingToSweep{4255}, kNoTowerResets{4256}, kOnFirstFloor{4257},
    kTowerClimbed{4262};
constexpr TextId<1> kBoughtResets{4254}, kFreeResets{4258}, kAskResetForGold{4259};

}  // namespace

void SceneMilitaryTactics::OnInitDone() {
  const Ref<BoxTopTitle> bar = LogicCommon::CreateSceneTopTitle(*skin(), Text(kTower));
  for (const char* purse : {"Top/Gold", "Top/Coin", "Top/Action"}) {
    bar->GetObject().Find(purse)->SetActive(false);
  }
  // The actions read InfoPb without a check, so these buttons do nothing until the first report
  // has come. The two that just open a panel do not need this.
  const auto onceKnown = [this](const char* button, std::function<void()> run) {
    OnButton(button, [this, run = std::move(run)] {
      if (InfoPb) run();
    });
  };
  onceKnown("BtnReset", [this] { AskReset(); });
  onceKnown("BtnQuick", [this] { AskSweep(); });
  onceKnown("BtnSkill", [this] { Open(PanelName::PanelMilitaryTacticsProp, InfoPb->prop_id()); });
  onceKnown("BtnOpenBattle", [this] { OpenBattle(); });
  OnButton("BtnRank", [] { Open(PanelName::PanelChallengeRanking); });
  OnButton("BtnReward", [] { Open(PanelName::PanelChallengeReward); });
  ListenToServer();
}

void SceneMilitaryTactics::ListenToServer() {
  server.On(Msg::Resgeteightbattleformationinfo_Pb, [this](auto& reply) {
    // Keeps a copy of its own, because the handlers below write to it.
    InfoPb = std::make_shared<Resgeteightbattleformationinfo_Pb>(reply);
    UpdateView();
  });
  server.On(Msg::Resreseteightbattleformationinfo, [this](auto& reply) {
    // An answer that refuses, or one that comes before the first report, leaves the state alone.
    if (!InfoPb || reply.is_ok() != 1) return;
    InfoPb->set_cur_stage(1);
    // Books the reset here, free ones first: 2 free become 1, and with none free, 3 bought become
    // 2. The order must match the one in AskReset, or the count shown would differ from what the
    // player was asked.
    InfoPb->reset_num() > 0 ? InfoPb->set_reset_num(InfoPb->reset_num() - 1)
                            : InfoPb->set_buy_num(InfoPb->buy_num() - 1);
    UpdateView();
  });
  server.On(Msg::Resuseeightbattleformationprop_Pb, [this](auto& reply, const Answer& answer) {
    if (!InfoPb || reply.is_ok() != 1) return;
    // The charm's id is taken from the request that this answer belongs to.
    InfoPb->set_prop_id(ToInt(answer.Asked<Requseeightbattleformationprop_Pb>().prop_id()));
    UpdateView();
  });
  server.On(Msg::Reseightbattleformationcommonraid_Pb, [this](auto& reply) {
    // The items are shown even if the state is not known yet; the floor can be updated just when
    // it is.
    ShowRewards(ToItems(reply.towerraiditem()));
    if (!InfoPb) return;
    InfoPb->set_cur_stage(reply.id());
    UpdateView();
  });
  // After a battle or at a new day the whole report is fetched again instead of being patched.
  const auto ask = [this] { server.Send(Msg::Reqgeteightbattleformationinfo_Pb); };
  server.On(Msg::ResEightbattleformationStartEnd, ask);
  On(GetLogic<LogicUser>().onNewDay, ask);
}

// Needs InfoPb. Returns nothing when the current stage has no row, which the callers take as a
// tower climbed to the top.
std::optional<EightBattleFormationInfo> SceneMilitaryTactics::CurrentFloor() const {
  return game::Find<EightBattleFormationInfo>(InfoPb->cur_stage());
}

// --- Buttons

void SceneMilitaryTactics::AskReset() {
  const auto reset = [this] { server.Send(Msg::Reqreseteightbattleformationinfo); };
  // The checks run from cheapest to dearest: nothing to reset on floor 1, then a free reset
  // without a question, then a bought one, which costs gold and so asks first.
  if (InfoPb->cur_stage() == 1) return PanelMgr::GetInstance().Alert(Text(kOnFirstFloor));
  if (InfoPb->reset_num() > 0) return reset();
  if (InfoPb->buy_num() < 1) return PanelMgr::GetInstance().Alert(Text(kNoTowerResets));
  Confirm(Text(kAskResetForGold, DBConfig::GetString("tower_reset_gold")), reset);
}

void SceneMilitaryTactics::AskSweep() {
  const auto floor = CurrentFloor();
  // A sweep needs a current floor that was already won. On floor 5, a best of 4 is refused and a
  // best of 8 goes through. The lower bound of 1 refuses a player who has won nothing, even on a
  // floor whose level is 0.
  if (!floor || InfoPb->max_level() < std::max(floor->level, 1)) {
    return PanelMgr::GetInstance().Alert(Text(kNothingToSweep));
  }
  server.Send(Msg::Reqeightbattleformationcommonraid_Pb);
}

void SceneMilitaryTactics::OpenBattle() {
  const auto floor = CurrentFloor();
  if (!floor) return Warn(kTowerClimbed);
  const auto prop = game::Find<EightBattleFormationPropInfo>(InfoPb->prop_id());
  PlayerData battle(PlayerType::PveEightbattle, floor->war_bg_pic);
  battle.ebId = floor->id;
  battle.ebSkillId = floor->buff_skill;
  // Without a charm the lookup finds nothing and the skill is 0.
  battle.ebPropSkillId = prop ? prop->skills_id : 0;
  battle.npcTeams = floor->mem;
  fight.Start(std::move(battle),
              {.over = [id = floor->id](bool win) { BattleRun::ShowResult(win, id); }});
}

// --- Drawing

void SceneMilitaryTactics::UpdateView() {
  const auto& state = *InfoPb;
  allInfo->SetActive(true);
  for (int i = 0; i < topNames.Count(); ++i) {
    // Places that nobody holds yet are marked as vacant, since the report may list fewer names
    // than there are labels.
    topNames[i]->SetText(i < state.tower3rankinfo_size() ? state.tower3rankinfo(i).name()
                                                         : Text(kVacant));
  }
  // Bought resets appear once the free ones are used up, the same order in which they are spent.
  freeNum->SetText(state.reset_num() > 0 ? Text(kFreeResets, state.reset_num())
                                         : Text(kBoughtResets, state.buy_num()));
  myRank->SetText(state.rank() < 1 ? Text(kNoTowerRank) : std::to_string(state.rank()));
  myMax->SetText(state.max_level());
  const auto prop = game::Find<EightBattleFormationPropInfo>(state.prop_id());
  propName->SetText(prop ? prop->name : Text(kNoTowerProp));

  auto floor = CurrentFloor();
  // Past the last floor the best one stays in view. If that has no row either, the floor's part
  // keeps what it showed before.
  if (!floor) floor = game::Find<EightBattleFormationInfo>(state.max_level());  // he is at the top
  if (floor) ShowFloor(*floor);
}

void SceneMilitaryTactics::ShowFloor(const EightBattleFormationInfo& floor) {
  bgPic.Show("ImgScene/" + floor.bg_pic);
  needBattleNum->SetText(floor.recommend_score);
  floorName->SetText(floor.name);
  floorStory->SetText(floor.desc);
  floorNumber->SetText(Text(kTowerFloor, floor.level));
  itemViewNowReward.Show(floor.rewardList);
  itemViewFirstReward.Show(floor.first_rewardList);
  // The first reward counts as claimed once the best floor reaches this one: a best of 6 dims
  // floors up to 6, while floor 7 stays bright.
  const bool isClaimed = InfoPb->max_level() >= floor.level;
  firstReward->SetAlpha(isClaimed ? 0.4f : 1);
  firstClaimed->SetActive(isClaimed);
  // Replaces foes that were noted but not yet drawn, so showMemView draws the latest floor.
  showmem = floor.show_mem;
}

void SceneMilitaryTactics::showMemView() {
  if (!showmem) return;
  // Taking the list empties showmem, so further calls return at once until ShowFloor notes a new
  // one.
  const std::vector<int> npcs = *std::exchange(showmem, std::nullopt);
  for (int i = 0; i < slots.Count(); ++i) {
    const NpcInfo* npc = i < int(npcs.size()) ? NpcInfoList::GetNpcInfo(npcs[size_t(i)]) : nullptr;
    // A slot is hidden when the floor has fewer foes than slots or the id is not in the table.
    slots[i]->SetActive(npc != nullptr);
    if (!npc) continue;
    // The preview is made the first time a slot is used; later floors just change the general in
    // it.
    if (slots[i]->ChildCount() == 0) LogicCommon::CreateGPreview().GetObject().PutUnder(*slots[i]);
    slots[i]->FirstBelow<GPreview>()->SetGeneralByGId(npc->g_id, true);
  }
}

}  // namespace game
