#include "app/text/ButtonTexts.h"
#include "app/text/OutcomeTexts.h"
#include "battle/BattleRun.h"
#include "battle/screens/results/PanelBossBattleEnd.h"
#include "engine/base/WhileAlive.h"
#include "engine/widgets/ProgressBar.h"
#include "features/guild/fights/BossViews.h"
#include "net/messages/Arena.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kBossTitle{3018}, kBeyondTenth{3015}, kBossTimeIsOver{3020}, kNoAttemptToBuy{3022};
constexpr TextId<1> kOwnDamageRank{3016}, kAskBuyAttempt{3017};

/// The boss that is up: his life, the best of the guild, and the way into the fight.
/// Argument 0: a `Resunionhaveboss_Pb`.
class SceneAGBoss final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneAGBoss, "Game/ArmGroup/ArmGroupBoss/SceneAGBossBattle");

 private:
  static constexpr int kLastNamedRank = 10;

  void OnInitDone() override {
    ShowTitle(Text(kBossTitle));
    WireAuctionButton(*this, *btnAuction);
    OnButton("BtnBattle", [this] { Challenge(); });
    OnButton("BtnBossDetailInfo", [this] { Open(PanelName::PanelAGBossInfo, haveBoss.boss_id()); });
    OnButton("BtnRanking", [] { Open(PanelName::PanelBossBattleRanking, true); });
    OnButton("BtnRankReward", [] { Open(PanelName::PanelBossBattleRankReward, true); });
    server.On(Msg::Resunionhaveboss_Pb, [this](const Resunionhaveboss_Pb& state) { Show(state); });
    server.On(Msg::Resunionnoboss_Pb, [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
    On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::ReqgetUnionBoss); });
  }

  void OnSetArgs(const Args& args) override {
    Show(args.Value<Resunionhaveboss_Pb>(0));
    server.Send(Msg::ReqgetUnionBoss);
  }

  void OnHideDone() override {
    if (armModel.HadBoss == ArmGroupModel::kHintLit) armModel.HadBoss = ArmGroupModel::kHintSeen;
  }

  void Show(const Resunionhaveboss_Pb& state) {
    haveBoss = state;
    ShowEnd(state.end_time() < 1 ? -1 : UnixSeconds(state.end_time()) - ServerNow());
    ShowAttempts();
    for (int place = 0; place < best.Count(); ++place) {
      const auto member = std::ranges::find(state.ubossbest(), place + 1, &Ubossbest::rank);
      best[place]->SetText(member == state.ubossbest().end() ? "" : PlainName(member->name()));
    }
    const bool isNamed = state.rank() >= 1 && state.rank() <= kLastNamedRank;
    myRank->SetText(isNamed ? Text(kOwnDamageRank, state.rank()) : Text(kBeyondTenth));
    damage->SetText(state.damage());
    courage->SetText(state.courage());
    const float life = state.max_exp() > 0 ? float(state.exp()) / float(state.max_exp()) : 0;
    blood->SetValue(life);
    percentage->SetText(Format("{0:0.00}%", life * 100));
    boss = Find<UnionBossInfo>(state.boss_id());
    name->SetText(boss ? boss->name : "");
    if (boss) figure.Show(*boss, true);
  }

  /// An end that lies in the past is neither shown nor in the way.
  void ShowEnd(int64_t seconds) {
    left.Stop();
    isTimeOver = seconds == 0;
    endTime->SetText(seconds < 0 ? "" : ClockText(seconds));
    if (seconds <= 0) return;
    left.Until(haveBoss.end_time(),
               {.draw = [this](int rest) { endTime->SetText(ClockText(rest)); },
                .end =
                    [this] {
                      isTimeOver = true;
                      endTime->SetText(ClockText(0));
                    }});
  }

  void ShowAttempts() {
    attempts->SetText(
        Format("{0}/{1}", std::max(haveBoss.num(), 0), DBConfig::GetInt("union_boss_atk_num")));
  }

  void Challenge() {
    if (isTimeOver) return Warn(kBossTimeIsOver);
    if (haveBoss.num() > 0) return Fight();
    if (haveBoss.buy_num() >= DBConfig::GetInt("union_boss_buy_atk_num"))
      return Warn(kNoAttemptToBuy);
    server.Ask(Msg::Requnionbossbuynumneedgold_Pb,
               [this](const Resbossbuynumneedgold_Pb& price) { OfferAttempt(price.gold()); });
  }

  /// The server charges the attempt when the fight starts.
  void OfferAttempt(int needGold) {
    const auto buy = WhileAlive(this, [this, needGold] {
      if (GetModel<UserModel>().gold < needGold) return Warn(kTooLittleGold);
      Fight();
    });
    PanelMgr::GetInstance().Alert(Text(kAskBuyAttempt, needGold), Text(kBuy), false, buy, {});
  }

  void Fight() {
    if (!boss) return;
    const auto settle = [life = haveBoss.exp()](bool) {
      Open<PanelBossBattleEnd>(PanelBossBattleEnd::GuildBoss, life);
    };
    fight.Start(PlayerData(PlayerType::UnionBoss, boss->bg_id),
                {.over = settle,
                 .started =
                     [this] {
                       haveBoss.set_num(haveBoss.num() - 1);
                       ShowAttempts();
                     },
                 .closed = [this] { server.Send(Msg::ReqgetUnionBoss); }});
  }

  Resunionhaveboss_Pb haveBoss;
  std::optional<UnionBossInfo> boss;
  bool isTimeOver = false;
  Countdown left{this};
  BattleRun fight{this};
  BossFigure figure{this, "BossPanel/Figure"};
  Part<Label> name{this, "BossPanel/name/Label"}, endTime{this, "BossPanel/endtime"};
  Part<Label> attempts{this, "BossPanel/BattleNum"};
  Parts<Label> best{this, "RankPanel/rank{0}", 1, 3};
  Part<Label> myRank{this, "RankPanel/myRank"};
  Part<Label> damage{this, "RankPanel/totalDamage"}, courage{this, "RankPanel/JiFen"};
  Part<ProgressBar> blood{this, "BossPanel/bloodProgress"};
  Part<Label> percentage{this, "BossPanel/bloodProgress/Label"};
  Part<Object> btnAuction{this, "BtnAuction"};
};

/// A boss's story, skills and spoils. Argument 0: his id.
class PanelAGBossInfo final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGBossInfo, "Game/ArmGroup/ArmGroupBoss/PanelAGBossInfo");

 private:
  void OnSetArgs(const Args& args) override {
    if (const auto boss = Find<UnionBossInfo>(args.Int(0))) details.Show(*boss);
  }

  BossDetails details{this, "BossInfo"};
};

}  // namespace

void AddGuildBossFight(Screens& screens) { screens.Add<SceneAGBoss, PanelAGBossInfo>(); }

}  // namespace game
