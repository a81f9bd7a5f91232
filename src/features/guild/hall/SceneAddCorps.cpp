/*
 * Runs three tabs over two guild lists that live in armModel. Requests go out through
 * logicArmGroup, and the events CanAddList and FindCanAddList make ShowGuilds sort and draw what
 * has come. Applying changes nothing on screen until AddUnionCallback names the guild, which
 * MarkApplied then marks in both lists. Founding checks the name and the price on the spot, and
 * moves on to SceneArmGroupMgr once CreateCorpsCallback reports success.
 */
#include "features/guild/GuildScene.h"
#include "features/guild/hall/EntryCondition.h"
#include "features/guild/model/UnionLvInfo.h"
#include "features/social/LogicChina.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kNameMissing{4014}, kTooPoorToFound{4015}, kNothingToFind{4016}, kFounded{4017};
constexpr TextId kNameNotAllowed{4019};

/// A guild that the player may join.
struct CorpsItem : Row {
  // Shows one of three things: the button, the full label or the applied label. Full wins, so a
  // guild with 30 of 30 members shows FullLbl even if the player has applied. Without a table row
  // for the level the limit is unknown: the guild counts as not full, and the bare number is
  // shown.
  void initItem(const CanAddUnionData& guild, std::function<void()> apply) {
    const auto level = Find<UnionLvInfo>(guild.lv);
    const bool isFull = level && guild.num >= level->max_num;
    CorpsName->SetText(guild.name);
    CorpsLv->SetText(Format("Lv {0}", guild.lv));
    CorpsMem->SetText(level ? Format("{0}/{1}", guild.num, level->max_num) : NumberText(guild.num));
    Desc->SetText(guild.desc);
    Icon.Show(guild.country, guild.name);
    BtnAdd->SetActive(!isFull && !guild.hasReq);
    FullLbl->SetActive(isFull);
    AddedLbl->SetActive(!isFull && guild.hasReq);
    OnTap(BtnAdd, std::move(apply));
  }

  Part<Label> CorpsName{this, "CorpsName"}, CorpsLv{this, "CorpsLv"}, CorpsMem{this, "CorpsMem"};
  Part<Label> Desc{this, "Desc"};
  Part<Object> BtnAdd{this, "btnApply"}, FullLbl{this, "FullLbl"}, AddedLbl{this, "AddedLbl"};
  GuildBadge Icon{this, "Icon"};
};

/// The scene in which a player without a guild joins one, looks for one by name, or founds his own.
class SceneAddCorps final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneAddCorps, "Game/ArmGroup/AddCorps/SceneAddCorps", false);

 private:
  static constexpr int kFirstCondition = 2;

  void OnInitDone() override {
    ShowTitle(Text(kGuildTitle));
    OnButton("BtnFind", [this] { Search(); });
    OnButton("BtnCreate", [this] { Found(); });
    On(tabs.selected, [this](int tab) {
      // The tab's number is also the index of its page, so the names in tabs and the entries of
      // pages must keep the same order.
      for (int page = 0; page < tabs.Count(); ++page) pages[page]->SetActive(page == tab);
    });
    On(name->changed, [this] { badge.Show(user.country, name->Value()); });
    On(armModel.CanAddList, [this] { ShowGuilds(armModel.canAddList, joinable, noJoinable); });
    On(armModel.FindCanAddList, [this] { ShowGuilds(armModel.findCanAddList, found, noneFound); });
    On(logicArmGroup.AddUnionCallback, [this](int guild) { MarkApplied(guild); });
    On(logicArmGroup.CreateCorpsCallback, [] {
      Done(kFounded);
      SwitchTo(SceneType::SceneArmGroupMgr);
    });
    condition.Begin(kFirstCondition);
    badge.Show(user.country, "");
    cost->SetText(price);
  }

  void OnSetArgs(const Args&) override {
    tabs.Select(0);
    logicArmGroup.GetCanAddUnion();
  }

  void ShowGuilds(std::vector<CanAddUnionData>& guilds, List<CorpsItem>& list, Part<Object>& none) {
    // Guilds already applied to come first, then the higher level, then the larger membership:
    // (true, 1, 3) stands before (false, 5, 20), and that before (false, 5, 12). This reorders the
    // model's own vector, to which the list keeps a pointer.
    std::ranges::stable_sort(guilds, std::greater(), [](const CanAddUnionData& guild) {
      return std::tuple(guild.hasReq, guild.lv, guild.num);
    });
    list.Show(&guilds, [this](CorpsItem& row, const CanAddUnionData& guild) {
      // The id is copied, because the next reply may replace the vector behind the reference
      // before the player taps.
      row.initItem(guild, [this, id = guild.id] { logicArmGroup.ApplyAddUnion(id); });
    });
    none->SetActive(guilds.empty());
  }

  void MarkApplied(int id) {
    for (auto* guilds : {&armModel.canAddList, &armModel.findCanAddList}) {
      // The comparison binds tighter than |=, so a matching id sets the mark and the others keep
      // theirs. Rows stay in place until ShowGuilds sorts again.
      for (CanAddUnionData& guild : *guilds) guild.hasReq |= guild.id == id;
    }
    joinable.Refresh();
    found.Refresh();
  }

  void Search() {
    if (wanted->Value().empty()) return Warn(kNothingToFind);
    logicArmGroup.FindUnion(wanted->Value());
  }

  void Found() {
    const std::string& typed = name->Value();
    if (typed.empty()) return Warn(kNameMissing);
    // A name that PlainName would alter is turned down rather than corrected.
    if (typed != PlainName(typed) || GetLogic<LogicChina>().FindGagWord(typed))
      return Warn(kNameNotAllowed);
    // Gold equal to the price is enough.
    if (user.gold < price) return Warn(kTooPoorToFound);
    logicArmGroup.CreateUnion(typed, condition.Kind(), condition.Amount());
  }

  const UserModel& user = GetModel<UserModel>();
  const int price = DBConfig::GetInt("union_create_need_gold");
  Tabs tabs{this, "SceneAddCorps.rBtn", {"BtnTabAdd", "BtnTabFind", "BtnTabCreate"}};
  Part<Object> pages[3]{{this, "Panel/Add"}, {this, "Panel/Find"}, {this, "Panel/Create"}};
  List<CorpsItem> joinable{this, "Panel/Add/ItemView/Items", {.wrapType = RightSide}};
  List<CorpsItem> found{this, "Panel/Find/ItemView/Items"};
  Part<Object> noJoinable{this, "Panel/Add/NoFind"}, noneFound{this, "Panel/Find/NoFind"};
  Part<TextInput> wanted{this, "Panel/Find/InputBg"}, name{this, "Panel/Create/InputName"};
  GuildBadge badge{this, "Panel/Create/Icon"};
  EntryCondition condition{this, "Panel/Create/Check"};
  Part<Label> cost{this, "Panel/Create/CostNum"};
};

}  // namespace

void AddGuildJoining(Screens& screens) { screens.Add<SceneAddCorps>(); }

}  // namespace game
