#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "battle/BattleRun.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/screens/results/PanelBossBattleEnd.h"
#include "engine/base/WhileAlive.h"
#include "engine/widgets/ProgressBar.h"
#include "features/pvp/LogicBossBattle.h"
#include "features/pvp/boss/BossDialogs.h"
#include "features/pvp/model/BossBattleInfo.h"
#include "features/shared/growth/CardInfoSkill.h"
#include "login/model/Vipinfo.h"
#include "net/messages/Arena.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kInspiredTo{2036};
constexpr TextId kInspirationFailed{2037};
constexpr TextId<1> kAskBuyBossAttempt{2038};
constexpr TextId kInspiredTooFast{2044};
constexpr TextId kInspiredEnough{2045};

/// The boss whom all lords of a zone wear down together.
class SceneBossBattle final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBossBattle,
                                  .skin = "Game/BossBattle/SceneBossBattle",
                                  .music = kPvpMusic};

 private:
  void OnInitDone() override {
    OnButton("BtnReturn", [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
    OnButton("BtnRanking", [this] { MakeRoomFor(Open<PanelBossBattleRanking>()); });
    OnButton("BtnRankReward", [this] { MakeRoomFor(Open<PanelBossBattleRankReward>()); });
    OnButton("BtnMoneyInspire", [this] { Inspire(LogicBossBattle::ForCoins); });
    OnButton("BtnGlodInspire", [this] { Inspire(LogicBossBattle::ForGold); });
    OnButton("BtnBattle", [this] {
      if (battleTimes) *battleTimes < 1 ? logic.GetBossBattleBuyNeedGold() : StartFight();
    });
    OnButton("BtnBossDetailInfo", [this] { ShowSkills(); });
    OnButton("BtnCloseSkills", [this] { skillPanel->SetActive(false); });
    On(PointerEvents::Of(*skillMask).press, [this] { skillPanel->SetActive(false); });

    On(model.updateUserBossInfo, [this](const Resgetuserbossinfo_Pb& reply) { ShowPlayer(reply); });
    On(model.updateBossInfo, [this](const Resgetbossinfo_Pb& reply) { ShowBoss(reply); });
    On(model.updateInspire, [this](const Resbossinspire_Pb& reply) {
      if (reply.is_success() != 1) return Warn(kInspirationFailed);
      Done(kInspiredTo, reply.new_add());
      SetBonus(reply.new_add());
    });
    On(model.updateBattleTimes, [this] { SetAttempts(std::max(battleTimes.value_or(0), 1) - 1); });
    On(model.updateBattleBuyNewGold, [this](const Resbossbuynumneedgold_Pb& reply) {
      Confirm(Text(kAskBuyBossAttempt, reply.gold()), [this, needGold = reply.gold()] {
        user.gold < needGold ? Warn(kTooLittleGold) : StartFight();
      });
    });

    coinPrice->SetText(ShortNumber(needCoin, {9999, Text201}));
    goldPrice->SetText(needGold);
    On(GetLogic<LogicUser>().onNewDay, [this] { logic.GetBossBattleInfo(); });
    logic.GetBossBattleInfo();
  }

  // --- What it shows

  void ShowPlayer(const Resgetuserbossinfo_Pb& reply) {
    myRank->SetText(reply.rank() == 0 ? Text(kBeyondTheRanking) : std::to_string(reply.rank()));
    SetAttempts(reply.num());
    SetBonus(reply.add());
    totalDamage->SetText(ShortNumber(reply.damage(), {9999, Suffix199, ShortDigits::TwoDecimals}));
    const auto ranked = ByRank(reply.bossbest());
    for (int i = 0; i < best.Count(); ++i) {
      best[i]->SetText(i < std::ssize(ranked) ? ranked[size_t(i)].name() : "");
    }
  }

  void ShowBoss(const Resgetbossinfo_Pb& reply) {
    const auto row = Find<BossBattleInfo>(reply.cur_boss());
    if (!row) return;
    boss = row;
    lifeLeft = int(std::min<int64_t>(reply.exp(), INT_MAX));
    if (const NpcInfo* npc = NpcInfoList::GetNpcInfo(boss->npc)) gPreview.Show(npc->g_id);
    name->SetText(boss->name);
    const double life = reply.max_exp() == 0 ? 0 : double(reply.exp()) / double(reply.max_exp());
    bloodProgress->SetValue(float(life));
    percent->SetText(Format("{0}%", RoundHalfEven(life * 100)));
  }

  void SetAttempts(int left) {
    battleTimes = left;
    user.bossNum = left;
    battleNum->SetText(
        Format("{0}/{1}", left, DBConfig::GetInt("boss_free_num") + Vip().boss_atk_num));
  }

  void SetBonus(int percentMore) {
    newAddInspire = percentMore;
    model.SetAddDamage(float(percentMore));
    addDamage->SetText(Format("{0}%", percentMore));
    inspireNum->SetText(Inspired().Written());
  }

  void ShowSkills() {
    if (skillPanel->IsActive()) return;
    skillPanel->SetActive(true);
    if (!boss) return;
    std::vector<SkillCondition> conditions;
    for (const int skill : boss->show_skill) conditions.push_back({.quality = 1, .skillId = skill});
    auto& list = skills->GetOrAttach<CardInfoSkill>();
    if (const NpcInfo* fighter = NpcInfoList::GetNpcInfo(boss->npc)) {
      const std::array<int, SkillTextFormula::kAttributes> values{fighter->atk, fighter->red,
                                                                  fighter->def, fighter->m_def};
      list.InitAttributeData(SkillTextFormula(values));
    }
    list.InitData(std::move(conditions));
  }

  /// The boss steps aside while a list is open.
  void MakeRoomFor(BossListDialog& dialog) {
    figure->SetActive(false);
    dialog.onClosePanel = WhileAlive(this, [this] { figure->SetActive(true); });
  }

  // --- What the player does

  Vipinfo Vip() const { return VipInfoList::GetVipInfoById(user.vipLv).value_or(Vipinfo()); }

  Inspirations Inspired() const {
    return {newAddInspire, DBConfig::GetInt("boss_inspire_add_value"),
            DBConfig::GetInt("boss_inspire_max_value"), Vip().boss_inspire_add};
  }

  void Inspire(LogicBossBattle::InspireType type) {
    const double now = Time().DeviceTime();
    if (std::abs(now - std::exchange(preTime, now)) < 1) return Warn(kInspiredTooFast);
    if (type == LogicBossBattle::ForCoins && user.coin < needCoin) {
      Open(PanelName::PanelItemSkip, ItemType::Coin, 1);
      return;
    }
    if (type == LogicBossBattle::ForGold && user.gold < needGold) return Warn(kTooLittleGold);
    if (Inspired().AreUsedUp()) return Warn(kInspiredEnough);
    logic.BossBattleInspire(type);
  }

  void StartFight() {
    if (!boss) return;
    const auto refresh = [] { GetLogic<LogicBossBattle>().GetBossBattleInfo(); };
    const auto settle = [life = lifeLeft](bool) {
      Open<PanelBossBattleEnd>(PanelBossBattleEnd::WorldBoss, life);
    };
    // The boss is asked for after a retreat too, and after a result that the server has refused.
    fight.Start({PlayerType::BossBattle, boss->bgId}, {.over = settle, .closed = refresh});
  }

  LogicBossBattle& logic = GetLogic<LogicBossBattle>();
  BossBattleModel& model = GetModel<BossBattleModel>();
  UserModel& user = GetModel<UserModel>();
  const int needCoin = DBConfig::GetInt("boss_inspire_need_coin");
  const int needGold = DBConfig::GetInt("boss_inspire_need_gold");
  std::optional<BossBattleInfo> boss;
  int lifeLeft = 0;                // the boss's, as last told
  std::optional<int> battleTimes;  // attempts left; empty until the server has told them
  int newAddInspire = 0;           // in percent
  double preTime = 0;              // of the last click to inspire, on the device's clock
  BattleRun fight{this};

  Part<Label> myRank{this, "PanelContent/RankPanel/FirstRate/myRank"};
  Parts<Label> best{this, "PanelContent/RankPanel/FirstRate/rank{0}", 1, 3};
  Part<Label> addDamage{this, "PanelContent/InspirePanel/addDamage"};
  Part<Label> totalDamage{this, "PanelContent/InspirePanel/totalDamage"};
  Part<Label> inspireNum{this, "PanelContent/InspirePanel/inspireNum"};
  Part<Label> coinPrice{this, "PanelContent/InspirePanel/BtnMoneyInspire/uiLabel"};
  Part<Label> goldPrice{this, "PanelContent/InspirePanel/BtnGlodInspire/uiLabel"};
  Part<Label> name{this, "PanelContent/BossPanel/name"};
  Part<Label> battleNum{this, "PanelContent/BossPanel/BattleNum"};
  Part<Object> figure{this, "PanelContent/BossPanel/GenerralPic"};
  StandingGeneral gPreview{this, "PanelContent/BossPanel/GenerralPic/Figure"};
  Part<ProgressBar> bloodProgress{this, "PanelContent/BossPanel/bloodProgress"};
  Part<Label> percent{this, "PanelContent/BossPanel/prt"};
  Part<Object> skillPanel{this, "PanelContent/BossPanel/panel_Skill"};
  Part<Object> skillMask{this, "PanelContent/BossPanel/panel_Skill/Mask"};
  Part<Object> skills{this, "PanelContent/BossPanel/panel_Skill/Skills"};
  GuideButton guideCoin{this, BtnId::SceneBossBattle_Coin,
                        "PanelContent/InspirePanel/BtnMoneyInspire"};
  GuideButton guideFight{this, BtnId::SceneBossBattle_Fight, "PanelContent/BossPanel/BtnBattle"};
};

}  // namespace

void AddBossScene(Screens& screens) {
  screens.Add<SceneBossBattle, PanelBossBattleRanking, PanelBossBattleRankReward>();
}

}  // namespace game
