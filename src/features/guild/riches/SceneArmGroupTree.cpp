/*
 * Lets guild members water each other's money trees and harvest their own, and shows a log of the
 * waterings. Taps send requests; the handlers set up in OnInitDone store tree replies in myTree or
 * curTree. Shown() picks one of the two by isSelfCurrent, and UpdataTree draws it. The owner
 * chosen last stays in visited, so a tree reply for another owner can be told apart and dropped.
 * Water and Harvest are coroutines that hold doMoveing while pot or hand move.
 */
#include "app/start/AppData.h"
#include "features/guild/GuildScene.h"
#include "features/guild/LogLine.h"
#include "features/guild/MemberHead.h"
#include "features/guild/riches/MoneyTree.h"
#include "login/model/Vipinfo.h"
#include "net/ToItems.h"
#include "net/messages/Cards.pb.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kTreeTitle{3134}, kTreeHarvested{3131}, kWateredHimself{3132}, kWatered{3135};
constexpr TextId kShowWaterLog{3136}, kBackToOwnTree{3137}, kTreeIsBusy{3138};
constexpr TextId kWateredAlready{3139}, kNothingToWater{3140};
constexpr TextId<1> kLastSeen{3130}, kWateredBy{3133};

// One text with two meanings: Reqgettreeinfo takes it as the player's own tree, Reqdowater as all
// trees at once.
constexpr const char *kOwnTree = "0", *kAllTrees = "0";

/// Who has watered the player's tree. Argument 0: a `Resunionwaterlog_Pb`.
class PanelAGTreeRecord final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelAGTreeRecord, "Game/ArmGroup/ArmGroupTree/PanelAGTreeRecord");

 private:
  static std::pair<std::string, std::string> WordsOf(const Waterlog& entry) {
    // Must come before the uid test, or the player's own harvest would read as his own watering.
    if (entry.type() == 1) return {Text(kTreeHarvested), entry.time()};
    if (entry.u_uid() == AppData::Get().uid) return {Text(kWateredHimself), entry.time()};
    return {Text(kWateredBy, PlainName(entry.u_name())), entry.time()};
  }

  void OnSetArgs(const Args& args) override {
    const auto log = args.Value<Resunionwaterlog_Pb>(0);
    noLog->SetActive(log.waterlog().empty());
    list.Show(ByDay(log.waterlog(), &Waterlog::time, {.first = Text(kLogDatePattern)}),
              [](LogLine& row, const DayLine<Waterlog>& line) { row.Show(line, WordsOf); });
  }

  List<LogLine> list{this, "PanelMove/Warp"};
  Part<Object> noLog{this, "NoLog"};
};

struct ItemAGTreeMem : Row {
  void InitData(const Moneytreefriends& owner) {
    name->SetText(PlainName(owner.name()));
    level->SetText(Format("Lv.{0}", owner.lv()));
    lastLogin->SetText(Text(kLastSeen, GuildAge(owner.last_login_time()).value_or("")));
    ShowMemberHead(head, owner.head(), owner.head_quality(), {.missing = 1});
    point->SetActive(owner.can_water() == 1);
  }

  Part<Label> name{this, "Name"}, level{this, "Lv"}, lastLogin{this, "Time"};
  PlayerHead head{this, "CommonHead"};
  Part<Object> point{this, "point"};
};

/// The garden: members water each other's money trees, and each harvests his own.
class SceneArmGroupTree final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupTree, "Game/ArmGroup/ArmGroupTree/SceneArmGroupTree");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kTreeTitle));
    OnButton("BtnRecord",
             [this] { isSelfCurrent ? server.Send(Msg::Requnionwaterlog_Pb) : BackToOwnTree(); });
    OnButton("BtnPot",
             [this] { Shown().is_water() == 1 ? Warn(kWateredAlready) : doWater(Shown().uid()); });
    OnButton("BtnHand", [this] {
      if (myTree.info() >= tree.maxwater) server.Send(Msg::ReqdoHarvest);
    });
    OnButton("BtnOneKey", [this] {
      std::ranges::count(listMems, 1, &Moneytreefriends::can_water) > 0 ? doWater(kAllTrees)
                                                                        : Warn(kNothingToWater);
    });
    list.OnClick([this](ItemAGTreeMem& row) { Visit(row.index); });
    ShowWhilePressed(*tips);
    tipsText->SetText(ClientConfig::GetString("ArmGroupTreeTips"));
    // Keeps the level within the table: with limits 0 and 15, level 20 reads row 15. A missing row
    // falls back to a default Vipinfo.
    const int vip = std::max(std::min(GetModel<UserModel>().vipLv.Get(), VipInfoList::GetVipMax()),
                             VipInfoList::GetVipMin());
    btnOneKey->SetActive(Find<Vipinfo>(vip).value_or(Vipinfo()).union_water);

    On(GetLogic<LogicUser>().onNewDay, [this] { AskForTrees(); });
    server.On(Msg::Resgettreeinfo, [this](const Resunionusertree_Pb& record) {
      // After quick taps on A and then B, the reply for A still arrives, but visited already names
      // B, so it must not replace the tree on screen.
      if (record.uid() != visited) return;
      // Has to be set before Shown() is assigned, because it decides whether the record lands in
      // myTree or curTree.
      isSelfCurrent = visited == AppData::Get().uid;
      Shown() = record;
      // During a movement the record is only stored; drawing it now would show the new state
      // before pot or hand arrive.
      if (!doMoveing) UpdataTree();
    });
    server.On(Msg::Resunionmoneytreefriend_Pb, [this](const auto& reply) { TakeOwners(reply); });
    server.On(Msg::Resunionwaterlog_Pb,
              [](const Resunionwaterlog_Pb& log) { Open<PanelAGTreeRecord>(log); });
    server.On(Msg::Resdowater, [this](const Rescommon_Pb& reply, const Answer& answer) {
      if (reply.is_ok() == 1) TakeWatering(answer.Asked<Reqonlyuid_Pb>().id());
    });
    server.On(Msg::ResdoHarvest, [this](const Resdodecompose_Pb& reply) {
      Start([this, listReward = ToItems(reply.getitems_pb().iteminfo())] {
        return Harvest(listReward);
      });
    });
  }

  void OnSetArgs(const Args&) override { AskForTrees(); }

  void AskForTrees() {
    server.Send(Msg::Reqgettreeinfo, OnlyUid(kOwnTree));
    server.Send(Msg::Requnionmoneytreefriend_Pb);
  }

  // A click during a movement could switch trees under the running coroutine, which reads Shown()
  // again after its wait.
  bool AcceptsClick() override {
    if (doMoveing) Warn(kTreeIsBusy);
    return !doMoveing;
  }

  Resunionusertree_Pb& Shown() { return isSelfCurrent ? myTree : curTree; }

  void UpdataTree() {
    tree.Draw(Shown().info(), Shown().is_water() == 0, isSelfCurrent);
    count->SetText(Format("{0}/{1}", Shown().num(), Shown().max_num()));
    recordText->SetText(Text(isSelfCurrent ? kShowWaterLog : kBackToOwnTree));
    recordIcon->SetActive(!isSelfCurrent);
  }

  void TakeOwners(const Resunionmoneytreefriend_Pb& reply) {
    listMems = Listed(reply.moneytreefriends());
    const auto own = std::ranges::find(listMems, AppData::Get().uid, &Moneytreefriends::uid);
    // Row 0 has to be the player's own tree, since SelectOwnTree selects it by number. The swap
    // turns A, B, own, C into own, B, A, C.
    if (own != listMems.end()) std::iter_swap(own, listMems.begin());
    // The list is given the address of listMems, so TakeWatering can change entries in place and
    // then just call Refresh.
    list.Show(&listMems,
              [](ItemAGTreeMem& row, const Moneytreefriends& owner) { row.InitData(owner); });
    list.Select(0);
  }

  void Visit(int row) {
    if (row == list.Selected()) return;
    tree.Blink();
    list.Select(row);
    // Set before the request goes out, as the reply is checked against it. Until then Shown()
    // remains the previous tree.
    visited = listMems.at(size_t(row)).uid();
    server.Send(Msg::Reqgettreeinfo, OnlyUid(visited));
  }

  // Needs no request, because myTree is kept while other trees are visited. Resetting visited also
  // makes a late reply for the tree just left be dropped.
  void BackToOwnTree() {
    tree.Blink();
    isSelfCurrent = true;
    UpdataTree();
    SelectOwnTree();
  }

  void SelectOwnTree() {
    visited = AppData::Get().uid;
    list.Select(0);
    list.ScrollTo(0, false);
  }

  void doWater(const std::string& owner) { server.Send(Msg::Reqdowater, OnlyUid(owner)); }

  /// The answer concerns the tree that was asked for, which may have left the screen.
  void TakeWatering(const std::string& owner) {
    const auto concerns = [&](const std::string& uid) {
      return owner == kAllTrees || owner == uid;
    };
    for (Moneytreefriends& entry : listMems) {
      if (concerns(entry.uid())) entry.set_can_water(0);
    }
    list.Refresh();
    bool isSeen = false;
    for (Resunionusertree_Pb* record : {&myTree, &curTree}) {
      // Counts a watering once per record and not beyond maxwater. If all trees are watered with
      // maxwater 5, a record at 4 goes to 5 and one already at 5 stays as it is.
      if (!concerns(record->uid()) || record->is_water() == 1 || record->info() >= tree.maxwater)
        continue;
      record->set_is_water(1);
      record->set_info(record->info() + 1);
      isSeen |= record == &Shown();
    }
    // The pot comes only if the record on screen has changed and nothing else is moving; otherwise
    // the message alone reports success.
    if (!isSeen || doMoveing) return Done(kWatered);
    Start([this] { return Water(); });
  }

  // TakeWatering has already raised the count, but UpdataTree waits for the pot, so the growth
  // appears after the pouring.
  Routine Water() {
    doMoveing = true;
    co_await tree.VisitWithPot();
    Done(kWatered);
    UpdataTree();
    // Equality is enough here: the watering that takes the player's tree from 4 to 5 of 5 brings
    // out the hand.
    if (isSelfCurrent && myTree.info() == tree.maxwater) co_await tree.RaiseHand();
    doMoveing = false;
  }

  // The rewards are taken by value, so the coroutine owns them across its wait; a reference to the
  // handler's items could dangle.
  Routine Harvest(Items listReward) {
    doMoveing = true;
    myTree.set_info(0);
    co_await tree.VisitWithHand();
    ShowRewards(listReward);
    doMoveing = false;
    // Both steps above the request matter for its reply: visited must name the own tree or the
    // reply is dropped, and doMoveing must be off or it is not drawn.
    SelectOwnTree();
    server.Send(Msg::Reqgettreeinfo, OnlyUid(kOwnTree));
  }

  Resunionusertree_Pb myTree, curTree;
  std::vector<Moneytreefriends> listMems;
  std::string visited = AppData::Get().uid;  // whose tree was chosen last; it may be on its way
  bool isSelfCurrent = true;
  bool doMoveing = false;  // pot or hand are on their way

  // At least 1, because with 0 any tree would count as full and TakeWatering would skip every
  // record.
  MoneyTree tree{this, std::max(DBConfig::GetInt("union_money_tree_need_water"), 1)};
  List<ItemAGTreeMem> list{
      this, "PanelMove/Warp", {.wrapType = UpSide, .marker = "PanelMove/Select"}};
  Part<Label> count{this, "GetMoney/Count"}, tipsText{this, "GetMoney/show/content"};
  Part<Object> tips{this, "GetMoney/show"}, btnOneKey{this, "BtnOneKey"};
  Part<Label> recordText{this, "BtnRecord/Label"};
  Part<Object> recordIcon{this, "BtnRecord/icon"};
};

}  // namespace

void AddGuildTree(Screens& screens) { screens.Add<SceneArmGroupTree, PanelAGTreeRecord>(); }

}  // namespace game
