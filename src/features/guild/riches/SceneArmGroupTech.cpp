/*
 * Runs the academy screen and its donation dialog. The server's state fills dicTech and means,
 * TechStudy turns these into what the selected tech shows and allows, and ShowAgain redraws the
 * panel and the list. One flag, isUserStudy, switches the whole screen between the member's study
 * and the guild's research. A donation is answered to both classes: the dialog counts it, while
 * the scene credits the rewards. Learning changes nothing locally but asks for a fresh state.
 */
#include "app/assets/ResourceMgr.h"
#include "features/guild/GuildScene.h"
#include "features/guild/model/TechStudy.h"
#include "features/home/LogicCity.h"
#include "login/model/Vipinfo.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/ItemStrip.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kTechTitle{3116}, kStudyLabel{3120}, kResearchLabel{3123};
constexpr TextId kResearchBegun{3127}, kStudied{3128};

// These values travel to the server as the type of a request and are read back from it to find the
// reward, so they must not be renumbered.
enum DonationKind { InCoins = 1, InGold = 2 };

Items DonationReward(int kind) {
  return ParseItems(DBConfig::GetString(kind == InCoins ? "union_coin_donate_reward"
                                                        : "union_gold_donate_reward"));
}

/// Turns gold or coins into tech points and guild money. Argument 0: the donations made today.
class PanelAGDonate final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGDonate, "Game/ArmGroup/ArmGroupTech/PanelAGDonate");

 private:
  struct Offer {
    Offer(PartOwner* owner, const std::string& path, const std::string& button)
        : each(owner, path + "/EachCount"),
          pay(owner, path + "/PayCount"),
          button(owner, path + "/" + button),
          rewards(owner, path + "/GridReward", {.pivot = Pivot::Center}) {}

    // The price turns red only when the player owns too little. The button also needs a donation
    // left today, so it can be off beside a price in its normal colour.
    void Show(int price, int owned, bool isAllowed) {
      each->SetText(price);
      pay->SetText(RedUnless(owned >= price, NumberText(price)));
      SetUsable(*button, "btn_3", isAllowed && owned >= price);
    }

    Part<Label> each, pay;
    Part<Object> button;
    ItemStrip rewards;
  };

  void OnInitDone() override {
    // The first button is the gold offer although InGold is 2; the numbers of the buttons do not
    // follow DonationKind.
    OnButton("BtnDoing1", [this] { server.Send(Msg::Reqdodonate, OnlyType(InGold)); });
    OnButton("BtnDoing2", [this] { server.Send(Msg::Reqdodonate, OnlyType(InCoins)); });
    server.On(Msg::Resdodonate, [this](const Rescommon_Pb& reply) {
      // Adds 1 for a granted donation and 0 for a refused one. Rewards are left to the scene,
      // which hears the same reply; crediting them here too would count them twice.
      made += IsGranted(reply);
      ShowFigures();
    });
    // Gold and coins change through the donation itself or elsewhere, and the prices and buttons
    // must follow.
    On(user.gold, [this] { ShowFigures(); });
    On(user.coin, [this] { ShowFigures(); });
    On(GetLogic<LogicUser>().onNewDay, [this] {
      made = 0;
      ShowFigures();
    });
    gold.rewards.Show(DonationReward(InGold));
    coins.rewards.Show(DonationReward(InCoins));
  }

  void OnSetArgs(const Args& args) override {
    made = args.Int(0);
    ShowFigures();
  }

  void ShowFigures() {
    // The VIP level adds to the basic limit, and a level without a row adds 0. With 3 and 2 the
    // limit is 5: after 4 donations the text is "4/5" and another is allowed, at "5/5" it turns
    // red and both buttons go off.
    const int limit = DBConfig::GetInt("union_donate_num") +
                      Find<Vipinfo>(user.vipLv.Get()).value_or(Vipinfo()).union_donate_num_add;
    count->SetText(RedUnless(made < limit, Format("{0}/{1}", made, limit)));
    gold.Show(DBConfig::GetInt("union_gold_donate_need"), user.gold, made < limit);
    coins.Show(DBConfig::GetInt("union_coin_donate_need"), user.coin, made < limit);
  }

  UserModel& user = GetModel<UserModel>();
  int made = 0;
  Part<Label> count{this, "Count"};
  Offer gold{this, "GroupItem1", "BtnDoing1"}, coins{this, "GroupItem2", "BtnDoing2"};
};

struct TechEntry : Row {
  Part<Sprite> ground{this, "bg"}, icon{this, "Item/icon"};
  Part<Label> name{this, "NameLabel"}, level{this, "LvValue"}, desc{this, "Desc"};
  Part<Object> running{this, "icon"};
};

/// The title of a group, or one or two of its techs.
struct ItemAGTech : Row {
  Part<Label> title{this, "Title"};
  Parts<Object> entries{this, "Item{0}", 1, 2};
};

/// The academy: the guild researches techs, and each member studies them up to the guild's level.
class SceneArmGroupTech final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupTech, "Game/ArmGroup/ArmGroupTech/SceneArmGroupTech");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kTechTitle));
    // The first tab is the member's own study, the second the guild's research.
    On(tabs.selected, [this](int tab) { SetTab(tab == 0); });
    OnButton("BtnLearn", [this] { Learn(); });
    OnButton("BtnShare", [this] {
      // The dialog starts from the scene's count and keeps its own from there; both add 1 for each
      // granted reply. Opening it also marks the hint as seen and puts out its dot.
      Open<PanelAGDonate>(donate_num);
      armModel.IsDonate = ArmGroupModel::kHintSeen;
      donateDot->SetActive(false);
    });
    On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::Requniontechinfo_Pb); });
    server.On(Msg::Resuniontechinfo_Pb,
              [this](const Resuniontechinfo_Pb& state) { TakeState(state); });
    server.On(Msg::Resdodonate, [this](const Rescommon_Pb& reply, const Answer& answer) {
      // The reply carries only a yes or no, so the kind of donation is taken from the request that
      // it answers.
      if (IsGranted(reply)) TakeDonation(DonationReward(answer.Asked<Reqonlytype_Pb>().type()));
    });
  }

  void OnSetArgs(const Args&) override {
    donateDot->SetActive(armModel.IsDonate == ArmGroupModel::kHintLit);
    tabs.Select(0);
    server.Send(Msg::Requniontechinfo_Pb);
  }

  void SetTab(bool isOwn) {
    isUserStudy = isOwn;
    // Set before the list is drawn, because Fill compares each tech with it to mark the selected
    // one. With an empty table it is -1, which InitStudyPanel does not find.
    currentIndexId = infoList.empty() ? -1 : infoList.front().id;
    list.Show(SwitchInfoToItem(infoList, isUserStudy),
              [this](ItemAGTech& row, const UnionTechItem& line) {
                row.title->GetObject().SetActive(line.techs.empty());
                row.title->SetText(line.title);
                for (int i = 0; i < row.entries.Count(); ++i) {
                  // A group with an odd number of techs ends in a line with one, whose second
                  // entry must be hidden.
                  row.entries[i]->SetActive(i < std::ssize(line.techs));
                  if (i < std::ssize(line.techs))
                    Fill(row.entries[i]->GetOrAttach<TechEntry>(), line.techs[size_t(i)]);
                }
              });
    InitStudyPanel();
  }

  void Fill(TechEntry& entry, const UnionTechInfo& tech) {
    // A tech that the server has not reported gets a default entry here: level 0 and no research
    // running.
    const TechLevels levels = dicTech[tech.id];
    ResourceMgr::SetUISprite(*entry.icon, ResourceType::IconUnionTech, tech.pic);
    entry.ground->SetSpriteName(tech.id == currentIndexId ? "row-ready" : "row");
    entry.name->SetText(tech.name);
    entry.level->SetText(Format("Lv.{0}", isUserStudy ? levels.study_lv : levels.lv));
    entry.desc->SetText(tech.desc);
    entry.running->SetActive(!isUserStudy && levels.isResearched);
    // The tap keeps a copy of the id, so it does not depend on the reference `tech` living on
    // after this call.
    entry.OnTap(&entry, [this, id = tech.id] {
      currentIndexId = id;
      ShowAgain();
    });
  }

  // For changes of figures or selection. The lines stay as they are, since they depend only on the
  // table and the tab; SetTab builds them anew.
  void ShowAgain() {
    techPoints->SetText(means.tech_point);
    money.Show(means.union_money);
    InitStudyPanel();
    list.Refresh();
  }

  void InitStudyPanel() {
    const auto tech = std::ranges::find(infoList, currentIndexId, &UnionTechInfo::id);
    if (tech == infoList.end()) return Log::Error("Uniont TechInfo Is Null");
    const TechStudy study(*tech, dicTech[tech->id], means, isUserStudy);
    ResourceMgr::SetUISprite(*icon, ResourceType::IconUnionTech, tech->pic);
    name->SetText(tech->name);
    level->SetText(Format("Lv {0}/{1}", study.level, tech->max_lv));
    current->SetText(study.current);
    next->SetText(study.next);
    btnLearn->SetActive(study.hasButton);
    SetUsable(*btnLearn, "btn_1", study.canStart);
    learnText->SetText(Text(isUserStudy ? kStudyLabel : kResearchLabel));
    tip->SetText(study.tip);
    // Cost and time are optional: an absent one hides its box, and the 0 written into the label is
    // not seen.
    need->SetActive(study.cost.has_value());
    cost->SetText(RedUnless(study.canPay, NumberText(study.cost.value_or(0))));
    costIcon->SetSpriteName(isUserStudy ? "label_21_13" : "label_unionTech_point");
    studyTip->SetActive(study.invitesStudy);
    duration->SetActive(study.seconds.has_value());
    durationText->SetText(ClockText(study.seconds.value_or(0)));
    // Ends the countdown of the tech shown before, which would otherwise go on writing its time
    // into the clock of this one.
    left.Stop();
    clock->SetText("");
    if (study.isRunning) CountDown(tech->id);
  }

  /// The server is asked once when a research has run out, so that its new level shows.
  void CountDown(int tech) {
    // The end time is copied, as the entry in dicTech may be replaced while the countdown runs.
    const int end = dicTech[tech].end_time;
    left.Until(end, {.draw = [this](int seconds) { clock->SetText(ClockText(seconds)); },
                     .end =
                         [=, this] {
                           clock->SetText(ClockText(0));
                           // Inserting the pair succeeds only once. If the answer still shows the
                           // research as running with the same end, the panel starts the countdown
                           // again, but no second request follows, which prevents an endless loop.
                           // A later research of the tech has another end and is asked for anew.
                           if (askedAfter.emplace(tech, end).second)
                             After(1, [this] { server.Send(Msg::Requniontechinfo_Pb); });
                         }});
  }

  void Learn() {
    // The tab decides the request. The message for success is chosen now too, because the player
    // may have changed tabs when the reply comes.
    server.Ask(isUserStudy ? Msg::Reqdouserstudy : Msg::Reqdounionstudy, OnlyId(currentIndexId),
               [this, done = isUserStudy ? kStudied : kResearchBegun](const Rescommon_Pb& reply) {
                 if (IsGranted(reply)) Done(done);
                 // Asked for after a refusal as well, since that may mean the figures shown here
                 // are out of date.
                 server.Send(Msg::Requniontechinfo_Pb);
               });
  }

  void TakeState(const Resuniontechinfo_Pb& state) {
    // Emptied first, so a tech missing from the new state falls back to level 0 instead of keeping
    // old figures.
    dicTech.clear();
    for (const Uniontechinfo& tech : state.uniontechinfo()) {
      // The values fill TechLevels by position, and those below fill TechMeans likewise;
      // reordering the fields of either would mix them up without an error, as many are plain
      // ints.
      dicTech[tech.t_id()] = {tech.lv(), tech.study_lv(), tech.status() == 1, tech.end_time()};
    }
    means = {state.tech_point(), state.union_money(), state.lv(),
             IsManager(ArmPost(state.manage()))};
    donate_num = state.donate_num();
    ShowAgain();
  }

  void TakeDonation(Items rewards) {
    // Keeps the count right for the next opening of the dialog without asking the server.
    ++donate_num;
    LogicCity::AffectItemDatas(rewards);
    for (const ItemData& item : rewards) {
      // Tech points and guild money are also held in `means`, which decides what can be paid. With
      // 40 points and a reward of 10, a research costing 50 becomes affordable at once.
      if (item.type == ItemType::UnionTech) means.tech_point += item.num;
      if (item.type == ItemType::UnionShare) means.union_money += item.num;
    }
    ShowAgain();
    ShowRewards(rewards);
  }

  const std::vector<UnionTechInfo> infoList = All<UnionTechInfo>();
  std::map<int, TechLevels> dicTech;
  // Pairs of a tech and the end of its research for which the server has already been asked.
  // TakeState must not clear it, or CountDown would ask again after each answer.
  std::set<std::pair<int, int>> askedAfter;
  TechMeans means;
  bool isUserStudy = true;
  int donate_num = 0, currentIndexId = -1;
  Countdown left{this};

  // The order matters: the handler takes index 0 for the member's own study.
  Tabs tabs{this, "SceneArmGroupTech.rBtn", {"Btn_Learn", "Btn_Study"}};
  List<ItemAGTech> list{this, "PanelMove/Warp"};
  CurrencyBox money{this, "Corps/Count", ItemType::UnionShare, kGuildMoneyForm};
  Part<Label> techPoints{this, "curPoint/Count"};
  Part<Object> donateDot{this, "BtnShare/icon"};
  Part<Sprite> icon{this, "CurTechPanel/icon"};
  Part<Label> name{this, "CurTechPanel/labelName"}, level{this, "CurTechPanel/labelLv"};
  Part<Label> current{this, "CurTechPanel/curValue"}, next{this, "CurTechPanel/nextValue"};
  Part<Object> btnLearn{this, "CurTechPanel/BtnLearn"};
  Part<Label> learnText{this, "CurTechPanel/BtnLearn/Label"};
  Part<Label> tip{this, "CurTechPanel/labelTip"}, clock{this, "CurTechPanel/Clock"};
  Part<Object> need{this, "CurTechPanel/needTran"}, studyTip{this, "CurTechPanel/labelstudyTip"};
  Part<Label> cost{this, "CurTechPanel/needTran/needLabel"};
  Part<Sprite> costIcon{this, "CurTechPanel/needTran/icon"};
  Part<Object> duration{this, "CurTechPanel/tranTime"};
  Part<Label> durationText{this, "CurTechPanel/tranTime/time"};
};

}  // namespace

void AddGuildTech(Screens& screens) { screens.Add<SceneArmGroupTech, PanelAGDonate>(); }

}  // namespace game
