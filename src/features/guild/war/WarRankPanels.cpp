// The guild war's rankings, the player's log, and the record of the seasons.
#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "features/guild/war/WarPage.h"
#include "features/shared/players/RankMark.h"
#include "ui/items/ItemStrip.h"

namespace game {
namespace {

constexpr TextId kIsPromoted{4404}, kIsKept{4405}, kIsRelegated{4406};
constexpr TextId<1> kDivisionTitle{4407}, kSeasonNumber{4409};
constexpr TextId<2> kRewardOfRank{4401}, kAttackLost{4397}, kDefenceLost{4398}, kDefenceHeld{4399};
constexpr TextId<3> kRewardOfBand{4402}, kOwnStanding{4408}, kAttackWon{4396};

/// A guild in either ranking.
struct WarRankRow : Row {
  void Show(const auto& guild) {
    mark.Show(guild.rank());
    badge.Show(guild.country(), guild.name());
    name->SetText(PlainName(guild.name()));
    power->SetText(ShortNumber(guild.count_score(), kScoreForm));
    score->SetText(guild.score());
  }

  RankMark mark{this, "TopSprite", "TopLabel", "bg"};
  GuildBadge badge{this, "MArm"};
  Part<Label> name{this, "Name"}, power{this, "proscore"}, score{this, "score"};
};

struct WarRewardRow : Row {
  Part<Label> band{this, "URankLabel"};
  ItemStrip rewards{this, "RewardGo", {.scale = 0.85f, .perLine = 5}};
};

/// The rewards of all ranks, and the ranking of the highest division. Argument 0, if any: the tab,
/// counted from 1.
class PanelAGWarMaxLvRank final : public WarPage {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarMaxLvRank, "Game/ArmGroup/ArmGroupWar/PanelAGWarMaxLvRank");

 private:
  void OnInitDone() override {
    On(tabs.selected, [this](int tab) {
      rewardPage->SetActive(tab == 0);
      rankPage->SetActive(tab == 1);
    });
    server.On(Msg::ResUwarGetmaxlvrank,
              [this](const Resuwmaxlvrank_Pb& reply) { ShowRanking(reply); });
    ShowRanking({});
    ShowBands();
  }

  void OnSetArgs(const Args& args) override {
    tabs.Select(args.Int(0) == 2 ? 1 : 0);
    server.Send(Msg::ReqUwarGetmaxlvrank);
  }

  void ShowBands() {
    auto bands = All<UnionUwRankRewardInfo>();
    std::ranges::stable_sort(bands, {}, [](const UnionUwRankRewardInfo& band) {
      return std::pair(-band.lv, band.min_rank);
    });
    noRewards->SetActive(bands.empty());
    rewards.Show(bands, [](WarRewardRow& row, const UnionUwRankRewardInfo& band) {
      const std::string name = UnionUwLvListInfo::NameOf(band.lv);
      row.band->SetText(band.min_rank == band.max_rank
                            ? Text(kRewardOfRank, name, band.min_rank)
                            : Text(kRewardOfBand, name, band.min_rank, band.max_rank));
      row.rewards.Show(band.reward);
    });
  }

  void ShowRanking(const Resuwmaxlvrank_Pb& reply) {
    for (const Uwmaxlvrank& guild : reply.uwmaxlvrank()) {
      if (guild.union_id() == armModel.WarGuild()) curRank = guild.rank();
    }
    division->SetText(UnionUwLvListInfo::NameOf(std::max(reply.cur_lv(), 1)));
    ownRank->SetText(curRank < 1 ? "[FF0000]" + Text(kIsUnranked) : Format("[FFFFFF]{0}", curRank));
    nobody.Show(reply.uwmaxlvrank().empty(), kEventHasNotBegun);
    ranking.Show(Listed(reply.uwmaxlvrank()),
                 [](WarRankRow& row, const Uwmaxlvrank& guild) { row.Show(guild); });
  }

  int curRank = 0;
  Tabs tabs{this, "AGWarMaxLvRank.amlrBtn", {"BtnReward", "BtnRank"}};
  Part<Object> rewardPage{this, "desc"}, rankPage{this, "Content"},
      noRewards{this, "desc/Content2"};
  Part<Label> division{this, "Content/DanLabel"}, ownRank{this, "Content/RankLabel"};
  List<WarRewardRow> rewards{this, "desc/RewardMove/Items"};
  List<WarRankRow> ranking{this, "Content/RankMove/Items"};
  EmptyNote nobody{this, "Content"};
};

struct ItemAGWarTeamRank : WarRankRow {
  void SetData(const Uwteamrank& guild, int division) {
    Show(guild);
    const BandState state = UnionUwLvListInfo::GetUnionUwLvStateByIdorRank(division, guild.rank());
    kept->SetActive(state == BandState::Kept);
    promoted->SetActive(state == BandState::Promoted);
    relegated->SetActive(state == BandState::Relegated);
  }

  Part<Object> kept{this, "type1"}, promoted{this, "type2"}, relegated{this, "type3"};
};

/// The guilds of the own division, and who of them rises, stays and falls.
class PanelAGWarTeamRank final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarTeamRank, "Game/ArmGroup/ArmGroupWar/PanelAGWarTeamRank");

 private:
  void OnShowDone() override {
    server.Ask(Msg::ReqUwarGetteamrank, [this](const Resuwteamrank_Pb& reply) { Show(reply); });
  }

  void Show(const Resuwteamrank_Pb& reply) {
    using enum BandState;
    const auto own =
        std::ranges::find(reply.uwteamrank(), armModel.WarGuild(), &Uwteamrank::union_id);
    const int rank = own == reply.uwteamrank().end() ? 1 : own->rank();
    const BandState state = UnionUwLvListInfo::GetUnionUwLvStateByIdorRank(reply.lv(), rank);
    const std::string fate = state == NoBand ? ""
                                             : Text(state == Promoted ? kIsPromoted
                                                    : state == Kept   ? kIsKept
                                                                      : kIsRelegated);
    const std::string division = UnionUwLvListInfo::NameOf(reply.lv());
    title->SetText(Text(kDivisionTitle, division));
    standing->SetText(Text(kOwnStanding, rank, division, fate));
    list.Show(Listed(reply.uwteamrank()),
              [lv = reply.lv()](ItemAGWarTeamRank& row, const Uwteamrank& guild) {
                row.SetData(guild, lv);
              });
  }

  Part<Label> title{this, "Title/Label"}, standing{this, "RankLabel"};
  List<ItemAGWarTeamRank> list{this, "PanelMove/Items"};
};

struct WarLogRow : Row {
  Part<Label> time{this, "DataLabel"}, words{this, "InfoLabel"};
};

/// The player's attacks, and those on him. Argument 0, if any: the tab, counted from 1.
class PanelAGWarAtkLog final : public WarPage {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarAtkLog, "Game/ArmGroup/ArmGroupWar/PanelAGWarAtkLog");

 private:
  enum Tab { Attacks, Defences };

  static std::string WordsOf(const Uwatklog& fight, int tab) {
    const std::string attacker = PlainName(fight.atk_name()),
                      defender = PlainName(fight.dfd_name());
    const bool attackerWon = fight.result() == 1;
    if (tab == Defences) return Text(attackerWon ? kDefenceLost : kDefenceHeld, attacker, defender);
    return attackerWon ? Text(kAttackWon, attacker, defender, fight.score())
                       : Text(kAttackLost, attacker, defender);
  }

  void OnInitDone() override {
    On(tabs.selected, [this](int tab) { AskForLog(tab); });
  }

  void OnSetArgs(const Args& args) override { tabs.Select(args.Int(0, 1) - 1); }

  void AskForLog(int tab) {
    using enum ArmGroupModel::WarPhase;
    const auto phase = armModel.unionWarType;
    if (phase == NotOpen || phase == SignUp || phase == NoFight) return;
    server.Ask(Msg::ReqUwarGetatklog, OnlyId(tab + 1), [=, this](const Resuwatklog_Pb& reply) {
      if (tab != tabs.Selected()) return;
      nothing->SetActive(reply.uwatklog().empty());
      list.Show(Listed(reply.uwatklog()), [tab](WarLogRow& row, const Uwatklog& fight) {
        row.time->SetText(fight.time());
        row.words->SetText(WordsOf(fight, tab));
      });
    });
  }

  Tabs tabs{this, "AGWarAtkLog.aalBtn", {"BtnAtk", "BtnDfd"}};
  Part<Object> nothing{this, "Content2"};
  List<WarLogRow> list{this, "LogMove/Items"};
};

/// One of the first three places of a season.
struct AGWarRecordGo : Row {
  void Show(const Uwranklog* guild) {
    taken->SetActive(guild != nullptr);
    empty->SetActive(guild == nullptr);
    if (!guild) return;
    name->SetText(PlainName(guild->union_name()) + ".S" + PlainName(guild->sname()));
    leader->SetText(PlainName(guild->owner_name()));
    power->SetText(ShortNumber(guild->count_score(), kScoreForm));
  }

  Part<Object> taken{this, "conent"}, empty{this, "conent2"};
  Part<Label> name{this, "conent/unionlabel"}, leader{this, "conent/namelabel"},
      power{this, "conent/scorelabel"};
};

/// The first three guilds of each season.
class PanelAGWarRecord final : public WarPage {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGWarRecord, "Game/ArmGroup/ArmGroupWar/PanelAGWarRecord");

 private:
  void OnInitDone() override {
    OnButton("BtnSD", [this] {
      if (nowSeason > 1) AskForSeason(nowSeason - 1);
    });
    OnButton("BtnSA", [this] {
      if (nowSeason < armModel.unionWarSeason) AskForSeason(nowSeason + 1);
    });
  }

  void OnShowDone() override {
    const bool isSunday = WallTime::OnDevice(int64_t(Time().DeviceTime())).DayOfWeek() == 0;
    AskForSeason(std::max(std::max(armModel.unionWarSeason, 1) - (isSunday ? 0 : 1), 1));
  }

  void AskForSeason(int season) {
    nowSeason = season;
    label->SetText(Text(kSeasonNumber, season));
    server.Ask(Msg::ReqUwarGetranklog, OnlyId(season), [=, this](const Resuwranklog_Pb& reply) {
      if (season != nowSeason) return;
      for (int i = 0; i < places.Count(); ++i) {
        places[i]->GetOrAttach<AGWarRecordGo>().Show(
            i < reply.uwranklog_size() ? &reply.uwranklog(i) : nullptr);
      }
    });
  }

  int nowSeason = 1;
  Part<Label> label{this, "conent/select/label"};
  Parts<Object> places{this, "conent/rankIco{0}", 0, 2};
};

}  // namespace

void AddGuildWarRanks(Screens& screens) {
  screens.Add<PanelAGWarMaxLvRank, PanelAGWarTeamRank, PanelAGWarAtkLog, PanelAGWarRecord>();
}

}  // namespace game
