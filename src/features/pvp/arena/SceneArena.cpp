#include "app/start/AppData.h"
#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "battle/screens/results/SportPanels.h"
#include "cards/model/CardInfo.h"
#include "engine/base/WhileAlive.h"
#include "features/pvp/PvpScreens.h"
#include "features/pvp/model/Arena.h"
#include "features/shared/players/LineUpHeads.h"
#include "features/shared/players/RankMark.h"
#include "login/model/Vipinfo.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Guild.pb.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNoArenaAttempts{4175};
constexpr TextId kNoOpponents{4185};

constexpr int kArenaHelp = 19;

bool IsOwnEntry(const Rlist& entry) { return entry.uid() == AppData::Get().uid; }
int ChallengeProp() { return DBConfig::GetInt("sports_war_need_prop"); }
int HeldChallengeProps() {
  return GetModel<PropWarehouseModel>().GetPropNumByItemIds(ItemType::Prop, ChallengeProp());
}

/// One lord of the arena: his leader on a drum, and below it his rank, name and line-up.
class ArenaItemInfo final : public Row {
 public:
  void InitData(const Rlist& entry) {
    const bool isOwn = IsOwnEntry(entry);
    ground->SetSpriteName(isOwn ? "bg_5" : "bg_12");
    drum->SetSpriteName(isOwn ? "stage-jade" : "stage");
    challenge->SetActive(!isOwn);
    edit->SetActive(isOwn);
    name->SetText(entry.name());
    combat->SetText(entry.score());
    mark.Show(entry.rank());
    std::vector<int> cards;
    for (const Sportsmem& member : entry.sportsmem()) cards.push_back(member.c_id());
    head.Show(cards);
    const CardInfo* first = cards.empty() ? nullptr : CardInfoList::GetCardInfoById(cards.front());
    leader.Show(first ? first->g_id : 0);
  }

  Part<Object> btnChallenge{this, "BtnChallenge"};

 private:
  Part<Sprite> ground{this, "BgSprite"};
  Part<Sprite> drum{this, "Drum"};
  Part<Object> challenge{this, "BtnChallenge/Challenge"};
  Part<Object> edit{this, "BtnChallenge/Edit"};
  Part<Label> name{this, "NameLabel"};
  Part<Label> combat{this, "CombatLabel"};
  RankMark mark{this, "TopSprite", "TopLabel"};
  LineUpHeads head{this, "Head"};
  StandingGeneral leader{this, "Figure"};
};

/// The arena: the lords whom the player may challenge for their ranks, and he himself among them.
class SceneArena final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneArena, .skin = "Game/Arena/SceneArena", .music = kPvpMusic};

 private:
  void OnInitDone() override {
    OnButton("BtnRecord", [] { Open(PanelName::PanelArenaBox); });
    OnButton("BtnReward", [] { Open(PanelName::PanelArenaRulesBox); });
    OnButton("BtnRetrun", [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
    OnTap(btnHelp, [] { Open(PanelName::PanelHelp, kArenaHelp); });
    LogicItem::AddItemSkip(*btnAddProp, ItemType::Prop, ChallengeProp());
    LogicItem::SetItemSprite(*propIcon, ItemType::Prop, ChallengeProp());
    On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { ShowProps(); });
    server.On(Msg::Ressportsinfo_Pb, [this](const Ressportsinfo_Pb& reply) { Show(reply); });
    server.On(Msg::ResGetSportReward_Pb, [](const Rescommon_Pb& reply) {
      const int rank = reply.is_ok();
      if (const auto band = Sports_Reward_Info::GetInfoByTop(rank)) ShowRewards(band->infoList);
    });
    // After a fight or a line-up that midnight overtakes it asks anyway.
    On(GetLogic<LogicUser>().onNewDay, [this] {
      if (!LogicPlayer::player()) Refresh();
    });
    Refresh();
  }

  void Refresh() { server.Send(Msg::Reqsportsinfo_Pb); }

  void Show(const Ressportsinfo_Pb& reply) {
    const auto vip = VipInfoList::GetVipInfoById(GetModel<UserModel>().vipLv);
    const int free = vip ? vip->free_sport_num : 0;
    freeLeft = free - reply.atk_num();
    mFreeNumslabel->SetText(Format("{0}/{1}", freeLeft, free));
    mRankingLabel->SetText(reply.rank());
    nobody.Show(reply.rlist().empty(), kNoOpponents);
    wrap.Show(ByRank(reply.rlist()), [this](ArenaItemInfo& row, const Rlist& entry) {
      row.InitData(entry);
      row.OnTap(row.btnChallenge, [this, entry] { Challenge(entry); });
    });
    ShowProps();
    if (reply.have_reward() == 1) server.Send(Msg::ReqGetSportReward_Pb);
  }

  void ShowProps() { mNumsLabel->SetText(HeldChallengeProps()); }

  void Challenge(const Rlist& entry) {
    if (IsOwnEntry(entry)) {
      return fight.Start({PlayerType::PveNormalSetting, kDuelGround},
                         {.closed = [this] { Refresh(); }});
    }
    if (freeLeft < 1 && HeldChallengeProps() < 1) return Warn(kNoArenaAttempts);
    PlayerData battle(PlayerType::SportAttack, kDuelGround);
    const std::string uid = battle.sportAtkUID = entry.uid();
    fight.Start(std::move(battle), {.over = [this, uid](bool won) { ShowResult(uid, won); },
                                    .broken = [this, uid] { ReportRetreat(uid); },
                                    .edited = [this] { Refresh(); },
                                    .refused = [this] { Refresh(); },
                                    .closed = [this] { Refresh(); }});
  }

  void ShowResult(const std::string& uid, bool won) {
    if (won) {
      Open<PanelSportWin>(uid).onWin = WhileAlive(this, [this](auto&, auto&) { Refresh(); });
    } else {
      Open<PanelSportLost>(uid);
    }
    Refresh();
  }

  void ReportRetreat(const std::string& uid) {
    Reqendsports_Pb result;
    result.set_id(uid);
    *result.mutable_endwar_pb() = LogicPlayer::player()->GetEndwar_pb();
    server.Send(Msg::Reqendsports_Pb, result);
    Refresh();
  }

  int freeLeft = 0;  // negative once props have been used
  BattleRun fight{this};

  List<ArenaItemInfo> wrap{this, "PanelMove/Items"};
  EmptyNote nobody{this, "PanelContent2"};
  Part<Label> mRankingLabel{this, "PanelContent/RankingLabel"};
  Part<Label> mNumsLabel{this, "PanelContent/NumsLabel"};
  Part<Label> mFreeNumslabel{this, "PanelContent/freeNumsLabel"};
  Part<Object> btnHelp{this, "PanelContent/btnHelp"};
  Part<Sprite> propIcon{this, "PanelContent/Bg/Prop"};
  Part<Object> btnAddProp{this, "PanelContent/Bg/BtnAddProp"};
  GuideButton guideBack{this, BtnId::SceneArena_Back, "PanelContent/Bg/BtnRetrun"};
};

}  // namespace

void AddArenaScene(Screens& screens) { screens.Add<SceneArena>(); }

}  // namespace game
