#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "battle/screens/results/SettlementPanel.h"
#include "engine/widgets/ProgressBar.h"
#include "features/guild/war/ItemAGWarBattle.h"
#include "features/guild/war/WarPage.h"
#include "net/ToItems.h"
#include "net/messages/Cards.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/ItemStrip.h"

namespace game {
namespace {

constexpr TextId kWarNotOpen{4391}, kSignUpIsOpen{4392}, kAwaitsPairing{4393}, kHasNoFight{4419};
constexpr TextId kNoOpponent{4394};
constexpr TextId kLeftToday{26003}, kClosedToday{26004};
constexpr TextId<1> kSeason{4389}, kSignUpForSeason{4418}, kNextSeasonIn{26002};
constexpr TextId<2> kDivisionAndRank{4388};
constexpr TextId<3> kBattleDay{4395};

Reqendsports_Pb WarResult(const Player& battle, const std::string& uid) {
  Reqendsports_Pb result;
  result.set_id(uid);
  *result.mutable_endwar_pb() = battle.GetEndwar_pb();
  return result;
}

/// Reports a won attack and shows what it brings. Arguments: its points, and the defender's uid.
class PanelAGWarBattleWin final : public SettlementPanel {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarBattleWin, "Game/ArmGroup/ArmGroupWar/PanelAGWarBattleWin");

 private:
  void OnInitDone() override {
    OnButton("BtnReturn", [this] { EndPlayer(); });
  }

  void Settle(Player& battle, const Args& args) override {
    server.Ask(Msg::ReqUwarEndwar, WarResult(battle, args.Text(1)),
               [this, points = args.Int(0)](const Getitems_Pb& reply) {
                 const Items items = ToItems(reply.iteminfo());
                 for (const ItemData& item : items) {
                   if (item.type == ItemType::HonorPoint) GetModel<UserModel>().honor += item.num;
                 }
                 change->SetText(Format("+{0}", points));
                 ShowFigureOver(*figure, rewards, items);
               });
  }

  Part<Object> figure{this, "PanelContent/InfoSprite/Figure"};
  Part<Label> change{this, "PanelContent/InfoSprite/Figure/Change"};
  ItemStrip rewards{
      this, "PanelContent/InfoSprite/Rewards", {.perLine = 5, .pivot = Pivot::Center}};
};

/// One of the two guilds of a day.
class WarSide {
 public:
  WarSide(PartOwner* owner, const std::string& path)
      : badge(owner, path),
        name(owner, path + "Info/name"),
        score(owner, path + "Info/score"),
        power(owner, path + "Info/proscore"),
        tips(owner, path + "Info/ico{0}/TranTips", 1, 2) {}

  void Show(int country, const std::string& guild, int allScore, int countScore) {
    badge.Show(country, guild);
    name->SetText(PlainName(guild));
    score->SetText(allScore);
    power->SetText(ShortNumber(countScore, kScoreForm));
    for (int i = 0; i < tips.Count(); ++i) ShowWhilePressed(*tips[i]);
  }

 private:
  GuildBadge badge;
  Part<Label> name, score, power;
  Parts<Object> tips;
};

/// The state of the war: signing up and waiting, or the day's two guilds with their members.
class PanelAGWarBattle final : public WarPage {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarBattle, "Game/ArmGroup/ArmGroupWar/PanelAGWarBattle");

 private:
  using Phase = ArmGroupModel::WarPhase;
  enum Side { Own, Enemy };
  enum PlayType { SignUp = 1, Pairing, Fighting, NotTakingPart };
  static constexpr int kLastHour = 22, kPlace = 1;

  void OnInitDone() override {
    sides.Select(Enemy);
    On(sides.selected, [this] { AskForMembers(); });
    OnButton("BtnSignUp", [this] { server.Send(Msg::ReqUwarSignup); });
    OnButton("BtnAllRank", [] { Open(PanelName::PanelAGWarTeamRank); });
    server.On(Msg::ResUwarEntryinfo, [this](const Resuwentryinfo_Pb& entry) {
      armModel.IsUnionWarBox = entry.box_hints();
    });
    server.On(Msg::ResUwarWaitnext, [this](const Resuwwaitnext_Pb& state) { ShowWaiting(state); });
    server.On(Msg::ResUwarPlay, [this](const Resuwplay_Pb& state) { ShowPlay(state); });
    server.On(Msg::ResUwarShowmeminfo, [this](const Resuwmeminfo_Pb& day, const Answer& answer) {
      const auto& asked = answer.Asked<Requwgetmeminfo_Pb>();
      if (!asked.has_id() || asked.id() == ChosenGuild()) TakeDay(day);
    });
    server.On(Msg::ResUwarNotopen, [this](const Rescommon_Pb& season) {
      ShowState(Phase::NotOpen, Text(kWarNotOpen));
      armModel.unionWarSeason = season.is_ok();
      armModel.unionWarLv = 0;
    });
    server.On(Msg::ResUwarSignup, [this](const Rescommon_Pb& reply) {
      if (reply.is_ok() != 1) return;
      OfferSignUp(false);
      AskForState();
    });
    server.On(Msg::ResUwarEndwar, [this] { AskForState(); });
    On(GetLogic<LogicUser>().onNewDay, [this] { AskForState(); });
  }

  void OnShowDone() override { AskForState(); }
  void AskForState() { server.Send(Msg::ReqUwarEntryinfo); }

  // --- Between the battles

  void ShowState(Phase phase, const std::string& words) {
    armModel.unionWarType = phase;
    stateView->SetActive(true);
    battleView->SetActive(false);
    desc->SetText(words);
    btnSignUp->SetActive(false);
    truce->SetActive(false);
    division->GetObject().SetActive(false);
    nextTime->GetObject().SetActive(false);
  }

  void OfferSignUp(bool isOffered) {
    btnSignUp->SetActive(isOffered);
    armModel.IsUnionWarSignUp = isOffered;
  }

  void ShowWaiting(const Resuwwaitnext_Pb& state) {
    ShowState(Phase::Waiting, "");
    OfferSignUp(state.in_uw() != 1);
    signUpText->SetText(Text(kSignUpForSeason, state.season()));
    const bool isRanked = state.no_in() != 1;
    truce->SetActive(!isRanked);
    division->GetObject().SetActive(isRanked);
    if (isRanked) division->SetSpriteName(Format("uwar_ico{0}", state.lv()));
    rank->SetText(Text(kDivisionAndRank, UnionUwLvListInfo::NameOf(state.lv()), state.rank()));
    season->SetText(Text(kSeason, state.season()));
    nextTime->GetObject().SetActive(true);
    nextCaption->SetText(Text(state.in_uw() == 1 ? kClosedToday : kLeftToday));
    CountDownTo(state.in_uw() == 1 ? 24 : kLastHour, *nextTime);
    armModel.unionWarSeason = state.season();
    armModel.unionWarLv = state.lv();
  }

  void ShowPlay(const Resuwplay_Pb& state) {
    armModel.unionWarSeason = state.season();
    if (state.type() == SignUp) {
      ShowState(Phase::SignUp, Text(kSignUpIsOpen));
      signUpText->SetText(Text(kSignUpForSeason, state.season()));
      OfferSignUp(true);
      CountDownTo(kLastHour, *nextTime);  // not shown here
    } else if (state.type() == Pairing || state.type() == NotTakingPart) {
      ShowState(Phase::NoFight, Text(state.type() == Pairing ? kAwaitsPairing : kHasNoFight));
    } else if (state.type() == Fighting) {
      ShowFirst(attacks, state.can_atk_num());
      armModel.IsUnionWarBattle = state.can_atk_num() >= 1;
    }
  }

  /// Counts down to an hour of the server's day. At the last one the war is settled. A day's war
  /// that is decided before says that the next season is waited for.
  void CountDownTo(int hour, Label& label, bool isDecided = false) {
    const WallTime time = Service<TimeMgr>().ServerWallTime();
    const int seconds = (hour - time.hour) * 3600 - time.minute * 60 - time.second;
    left.Stop();
    if (seconds < 0) return label.SetText("");
    const auto draw = [&label, isDecided](int rest) {
      label.SetText(isDecided ? Text(kNextSeasonIn, ClockText(rest)) : ClockText(rest));
    };
    left.Until(ServerNow() + seconds, {.draw = draw, .end = [=, this] {
                                         draw(0);
                                         if (hour == kLastHour) After(1, [this] { AskForState(); });
                                       }});
  }

  // --- The day of battle

  int64_t ChosenGuild() const {
    return sides.Selected() == Own ? pairing.union_id() : pairing.o_union();
  }

  void AskForMembers() {
    Requwgetmeminfo_Pb asked;
    asked.set_id(ChosenGuild());
    asked.set_day(pairing.day());
    server.Send(Msg::ReqUwarGetunionmeminfo, asked);
  }

  void TakeDay(const Resuwmeminfo_Pb& day) {
    pairing = day.uwatkinfo();
    armModel.unionWarLv = pairing.lv();
    armModel.unionWarID = pairing.union_id();
    if (pairing.o_union() == 0) {
      armModel.IsUnionWarBattle = 0;
      return ShowState(Phase::NoOpponent, Text(kNoOpponent));
    }
    ShowPairing();
    const bool isEnemy = sides.Selected() == Enemy;
    auto members = Listed(day.uwmeminfo());
    std::ranges::stable_sort(members, std::greater(), [=](const Uwmeminfo& member) {
      return std::pair(isEnemy && member.can_dfd_num() > 0, member.corps_score());
    });
    list.Show(members, [=, this](ItemAGWarBattle& row, const Uwmeminfo& member) {
      row.SetData(member, isEnemy ? std::function<void()>([=, this] { Attack(member); }) : nullptr);
    });
  }

  void ShowPairing() {
    armModel.unionWarType = Phase::Battle;
    stateView->SetActive(false);
    battleView->SetActive(true);
    own.Show(pairing.country(), pairing.name(), pairing.all_score(), pairing.count_score());
    enemy.Show(pairing.o_country(), pairing.o_name(), pairing.o_all_score(),
               pairing.o_count_score());
    ownScore->SetText(pairing.score());
    enemyScore->SetText(pairing.o_score());
    const float both = float(pairing.score()) + float(pairing.o_score());
    bar->SetValue(both == 0 ? 0.47f : float(pairing.score()) / both);
    const bool isDecided = pairing.result() == 1 || pairing.result() == 2;
    CountDownTo(isDecided ? 24 : kLastHour, *timeLeft, isDecided);
    const int weekday = Service<TimeMgr>().ServerWallTime().DayOfWeek();
    dayLine->SetText(Text(kBattleDay, armModel.unionWarSeason, weekday == 0 ? 7 : weekday,
                          UnionUwLvListInfo::NameOf(pairing.lv())));
    isWin->SetActive(pairing.result() == 1);
    isLost->SetActive(pairing.result() == 2);
  }

  /// A victory is reported by its dialog, a defeat and a retreat from here.
  void Attack(const Uwmeminfo& member) {
    PlayerData battle(PlayerType::PvPUnionWar, kPlace);
    battle.pvpUnionWarUid = member.uid();
    const auto report = [this, uid = member.uid()] {
      if (const Ref<Player> player = LogicPlayer::player())
        server.Send(Msg::ReqUwarEndwar, WarResult(*player, uid));
    };
    const auto over = [=](bool won) {
      if (won) return void(Open<PanelAGWarBattleWin>(member.score(), member.uid()));
      report();
      BattleRun::ShowResult(false, 0);
    };
    fight.Start(battle, {.over = over, .broken = report});
  }

  Uwatkinfo pairing;
  Countdown left{this};
  BattleRun fight{this};

  Part<Object> stateView{this, "conent"}, btnSignUp{this, "conent/BtnSignUp"};
  Part<Label> signUpText{this, "conent/BtnSignUp/Label"}, desc{this, "conent/desc"};
  Part<Object> truce{this, "conent/Truce"};
  Part<Sprite> division{this, "conent/rankIco"};
  Part<Label> rank{this, "conent/rankIco/ranklabel"}, season{this, "conent/rankIco/overlable"};
  Part<Label> nextTime{this, "conent/nextTimeLabel"},
      nextCaption{this, "conent/nextTimeLabel/Caption"};

  Part<Object> battleView{this, "conent2"};
  Tabs sides{this, "PanelAGWarBattle.rBtn", {"conent2/MArm", "conent2/OArm"}, {.mark = "isok"}};
  WarSide own{this, "conent2/MArm"}, enemy{this, "conent2/OArm"};
  Part<ProgressBar> bar{this, "conent2/WarInfo/processbar"};
  Part<Label> ownScore{this, "conent2/WarInfo/mscore"}, enemyScore{this, "conent2/WarInfo/oscore"};
  Part<Label> timeLeft{this, "conent2/WarInfo/timelabel"},
      dayLine{this, "conent2/WarInfo/nowlvlabel"};
  Parts<Object> attacks{this, "conent2/WarInfo/att{0}", 0, 2};
  Part<Object> isWin{this, "conent2/isWin"}, isLost{this, "conent2/isLost"};
  List<ItemAGWarBattle> list{this, "conent2/ScrollView/Child"};
};

}  // namespace

void AddGuildWarBattle(Screens& screens) { screens.Add<PanelAGWarBattle, PanelAGWarBattleWin>(); }

}  // namespace game
