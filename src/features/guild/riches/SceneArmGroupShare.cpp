/*
 * Runs the salary screen with its three pages: paying and taking, the table of member levels, and
 * the log of payments. Buttons only send requests through logicArmGroup; the answers arrive as
 * events of armModel, and their handlers update the labels, buttons and flags. ShowState is the
 * centre: it sets the price, the payments left and the salary on offer, which the later handlers
 * rely on. After a payment or a taking, Announce asks for the state again, so the page follows the
 * server's figures.
 */
#include "app/text/ListTexts.h"
#include "cards/model/QualityInfo.h"
#include "features/guild/GuildScene.h"
#include "features/guild/LogLine.h"
#include "features/guild/model/Salary.h"
#include "features/guild/model/UnionMemLvInfo.h"
#include "features/home/LogicCity.h"
#include "player/LogicUser.h"
#include "ui/items/ItemStrip.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kSalaryTitle{3108}, kPaidEnoughToday{3115};
constexpr TextId<1> kHePaidSalary{3107}, kTomorrowsBonus{3109}, kTodaysBonus{3110},
    kAskPaySalary{3114};
constexpr TextId<2> kSalariesPaid{3111};

struct MemberLevelRow : Row {
  void InitLv(const UnionMemLvInfo& level, int ownLevel) {
    title->SetText(
        Format("[{0}]{1}", QualityInfoList::GetColorStrByQuality(level.quality), level.name));
    exp->SetText(level.need_exp);
    payments->SetText(level.send_salaries_num);
    ground->SetSpriteName(level.lv == ownLevel ? "row-ready" : "row");
  }

  Part<Sprite> ground{this, "bg"};
  Part<Label> title{this, "labelTitle"}, exp{this, "labelShareValue"},
      payments{this, "labelShareTime"};
};

/// The granary: members pay salaries for gold, and each payment raises what all can take.
class SceneArmGroupShare final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupShare, "Game/ArmGroup/ArmGroupShare/SceneArmGroupShare");

 private:
  enum Tab { Share, Levels, Payments };

  void OnInitDone() override {
    ShowTitle(Text(kSalaryTitle));
    On(tabs.selected, [this](int tab) { ShowPage(tab); });
    OnButton("BtnPay", [this] { OfferPayment(); });
    OnButton("BtnTake", [this] { logicArmGroup.GetFood(); });
    On(armModel.Union_Money, [this] { money.Show(armModel.Union_Money); });
    On(armModel.onSalaryState, [this](const Resunionsalariesinfo_Pb& state) { ShowState(state); });
    On(armModel.onSalaryLog, [this](const Resunionsendsalarieslog_Pb& reply) { ShowLog(reply); });
    On(armModel.onSalaryPaid, [this](const Resunionsendsalaries_Pb& reply) {
      // The reply already names the next price, so it holds before the new state arrives. Clearing
      // hasLog makes the log load again when its page is next opened, since it now lacks this
      // payment.
      sendNeed = reply.next_send_need_gold();
      hasLog = false;
      Announce(payersReward);
    });
    On(armModel.onSalaryTaken, [this] {
      // Switches the button off at once, without waiting for the state that Announce requests.
      armModel.MyIsSalaries = false;
      SetUsable(*btnTake, "btn_1", false);
      Announce(getPanelShowReward);
    });
    // A new day changes both the payments made and the salary on offer, so the state is fetched
    // again.
    On(GetLogic<LogicUser>().onNewDay, [this] { logicArmGroup.GetFoodInfo(); });
  }

  void OnSetArgs(const Args&) override {
    tabs.Select(Share);
    // The label's own text is the pattern, with a placeholder for the percentage.
    rule->SetText(Format(rule->Text(), buff));
    itemSend.Show(payersReward);
    money.Show(armModel.Union_Money);
    logicArmGroup.GetFoodInfo();
  }

  void ShowPage(int tab) {
    for (int page = 0; page < tabs.Count(); ++page) pages[page]->SetActive(page == tab);
    // The log is fetched on the first visit to its page and then kept until a payment makes it
    // stale.
    if (tab == Payments && !hasLog) logicArmGroup.SendFoodLog();
    if (tab != Levels) return;
    // Built on each visit, so the highlighted row follows the member's present level. The highest
    // level stands first.
    auto memList = All<UnionMemLvInfo>();
    std::ranges::stable_sort(memList, std::greater(), &UnionMemLvInfo::lv);
    noLevels.Show(memList.empty(), kNoRecords);
    levels.Show(memList, [this](MemberLevelRow& row, const UnionMemLvInfo& level) {
      row.InitLv(level, armModel.SelfMemLv);
    });
  }

  // A level that is not in the table allows 0 payments, so hasCount becomes false and OfferPayment
  // only warns.
  void ShowState(const Resunionsalariesinfo_Pb& state) {
    const int most =
        Find<UnionMemLvInfo>(state.mem_lv()).value_or(UnionMemLvInfo()).send_salaries_num;
    sendCount->SetText(Text(kSalariesPaid, state.send_num(), most));
    hasCount = state.send_num() < most;
    sendNeed = state.send_need_gold();
    armModel.MyIsSalaries = state.is_use() == 0;
    SetUsable(*btnTake, "btn_1", state.is_use() == 0);

    // Before taking, the bonus rests on pre_num and is labelled as today's; afterwards the strip
    // looks ahead with day_num and tomorrow's label.
    const bool isTaken = state.is_use() == 1;
    const int percent = buff * (isTaken ? state.day_num() : state.pre_num());
    // If each payment gave 5 percent, 4 payments would give 20: an item of 150 becomes 180, and
    // one of 33 becomes 39, as its 6.6 is rounded down.
    getPanelShowReward = RaisedSalary(ParseItems(DBConfig::GetString("union_salaries")), percent);
    itemGet.Show(getPanelShowReward);
    getCount->SetText(Text(isTaken ? kTomorrowsBonus : kTodaysBonus, percent));
  }

  void ShowLog(const Resunionsendsalarieslog_Pb& reply) {
    hasLog = true;
    // Both patterns are the same, so the first day's title looks like the later ones.
    const std::string pattern = Text(kLogDatePattern);
    noLog.Show(reply.salarieslog().empty(), kNoRecords);
    log.Show(ByDay(reply.salarieslog(), &Salarieslog::action_time, {pattern, pattern}),
             [](LogLine& row, const DayLine<Salarieslog>& line) {
               row.Show(line, [](const Salarieslog& entry) {
                 return std::pair(Text(kHePaidSalary, PlainName(entry.name())),
                                  entry.action_time());
               });
             });
  }

  void OfferPayment() {
    // The limit is tested before the price is put to the player, so he is not asked to confirm a
    // payment that has no turn left.
    if (!hasCount) return Warn(kPaidEnoughToday);
    ConfirmPay(Text(kAskPaySalary, DBConfig::GetInt("union_send_lv")), sendNeed,
               [this] { logicArmGroup.SendFood(); });
  }

  // Takes a copy of the rewards: the requested state makes ShowState overwrite getPanelShowReward,
  // while the player must see what he was given. With an empty list no reward window opens.
  void Announce(Items rewards) {
    logicArmGroup.Getuserunionmoney();
    logicArmGroup.GetFoodInfo();
    LogicCity::AffectItemDatas(rewards);
    if (!rewards.empty()) ShowRewards(rewards);
  }

  const int buff = DBConfig::GetInt("union_send_salaries_buff");  // percent for each payment
  const Items payersReward = ParseItems(DBConfig::GetString("union_send_salaries"));
  // What ShowState last worked out and displayed; when the salary is taken, this same list is
  // credited and announced.
  Items getPanelShowReward;
  // A placeholder until the server names a price. OfferPayment cannot use it before the first
  // state, because hasCount starts false.
  int sendNeed = 100;
  bool hasCount = false, hasLog = false;

  Tabs tabs{this, "SceneArmGroupShare.rBtn", {"BtnShare", "BtnShareLv", "BtnShareLog"}};
  // Pages and tab buttons stand in the order of the enum Tab; ShowPage pairs them by index, so all
  // three must change together.
  Part<Object> pages[3]{{this, "GroupShare"}, {this, "GroupLv"}, {this, "GroupLog"}};
  CurrencyBox money{this, "Corps/Count", ItemType::UnionShare, kGuildMoneyForm};
  Part<Label> sendCount{this, "GroupShare/ItemSend/Count"},
      getCount{this, "GroupShare/ItemGet/Count"};
  Part<Label> rule{this, "GroupShare/ItemGet/Content"};
  ItemStrip itemSend{this, "GroupShare/ItemSend/Grid", {.perLine = 3, .pivot = Pivot::Center}};
  ItemStrip itemGet{this, "GroupShare/ItemGet/Grid", {.perLine = 3, .pivot = Pivot::Center}};
  Part<Object> btnTake{this, "GroupShare/ItemGet/BtnTake"};
  List<MemberLevelRow> levels{this, "GroupLv/PanelScrollView/Child"};
  List<LogLine> log{this, "GroupLog/PanelScrollView/Child"};
  EmptyNote noLevels{this, "GroupLv"}, noLog{this, "GroupLog"};
};

}  // namespace

void AddGuildSalaries(Screens& screens) { screens.Add<SceneArmGroupShare>(); }

}  // namespace game
