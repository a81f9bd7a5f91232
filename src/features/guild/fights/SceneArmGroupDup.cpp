// The guild's dungeon: its open stages, opening one, and the way into its fight.
#include "app/start/AppData.h"
#include "battle/BattleRun.h"
#include "engine/base/WhileAlive.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/ActivityModel.h"
#include "features/guild/GuildScene.h"
#include "features/guild/model/ArmGroupModel.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/shared/StageFoes.h"
#include "features/shared/events/IncomeBanner.h"
#include "features/shared/players/PlayerHead.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/items/ItemStrip.h"

namespace game {
namespace {

constexpr TextId kDungeonTitle{3033}, kNoStageIsOpen{3034};
constexpr TextId kOpenedBySelf{3029}, kStageFought{3031}, kFightStage{3032};

/// One of the things that opening a stage takes, with how many of it the player has.
struct ItemCreatDupNeed : Row {
  void InitData(const ItemData& need) {
    const int owned = GetModel<PropWarehouseModel>().GetPropNum(need);
    LogicItem::SetItemSprite(*icon, need);
    LogicItem::SetItemBG(*bg, need.type, need.id);
    LogicItem::CommonItemTips(GetObject(), need);
    number->SetText(RedUnless(owned >= need.num, Format("{0}/{1}", owned, need.num)));
  }

  Part<Sprite> bg{this, "bg"}, icon{this, "icon"};
  Part<Label> number{this, "number"};
};

struct ItemArmCreateStage : Row {
  Part<Sprite> ground{this, "BgSprite"};
  Part<Label> name{this, "NameLabel"}, level{this, "Level"};
};

/// Picks the kind of stage to open for the guild.
class PanelArmDupCreate final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmDupCreate, "Game/ArmGroup/ArmGroupDup/PanelArmDupCreate");

 private:
  void OnInitDone() override {
    OnButton("BtnCreate", [this] {
      if (list.Selected() >= 0)
        logicArmGroup.CreateUnionStage(kinds.at(size_t(list.Selected())).id);
      Close();
    });
    list.OnClick([this](ItemArmCreateStage& row) { Select(row.index); });
    list.Show(&kinds, [this](ItemArmCreateStage& row, const UnionStageInfo& kind) {
      row.name->SetText(kind.name);
      row.level->SetText(Format("Lv.{0}", kind.lv));
      row.ground->SetSpriteName(row.index == list.Selected() ? "row-ready" : "row");
    });
    if (!kinds.empty()) Select(0);
  }

  void Select(int row) {
    list.Select(row);
    needs.Show(kinds.at(size_t(row)).create_need,
               [](ItemCreatDupNeed& cell, const ItemData& need) { cell.InitData(need); });
  }

  const std::vector<UnionStageInfo> kinds = All<UnionStageInfo>();
  List<ItemArmCreateStage> list{this, "PanelMove/Warp"};
  Copies<ItemCreatDupNeed> needs{this, "InfoSprite/NeedGird"};
};

/// A stage's foes and spoils. Arguments: its kind (`UnionStageInfo`), and the id of its record.
class PanelUnionStage final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelUnionStage, "Game/ArmGroup/ArmGroupDup/PanelUnionStage");

  /// Called with the stage to fight, whose `id` is that of the record.
  std::function<void(const UnionStageInfo&)> onFight;

 private:
  void OnInitDone() override {
    OnButton("BtnFight", [this] {
      CloseImmediate();
      if (onFight) onFight(stage);
    });
    On(user.action, [this] { ShowAction(); });
    ShowAction();
  }

  void OnSetArgs(const Args& args) override {
    stage = args.Value<UnionStageInfo>(0);
    stage.id = args.Int(1);
    level->SetText(Format("Lv{0}", stage.lv));
    title->SetText(stage.name);
    desc->SetText(stage.desc);
    foes.Show(stage.show_npc);
    Items spoils;
    for (const TextParts& item : TextParts::Entries(stage.reward_show, '|', ':', 2))
      spoils.emplace_back(item.Int(0), item.Int(1), 1);
    rewards.Show(spoils);
  }

  void ShowAction() { action->SetText(Format("×{0}", user.action.Get())); }

  UserModel& user = GetModel<UserModel>();
  UnionStageInfo stage;
  Part<Label> level{this, "Stage/Label"}, title{this, "TitleLabel"},
      desc{this, "Describe/descText"};
  Part<Label> action{this, "CurrentAction/Label"};
  StageFoes foes{this};
  ItemStrip rewards{this, "Rewards", {.perLine = 100, .showNum = false}};
};

/// An open stage.
struct ItemArmstage : Row {
  void InitData(const Unionstage& record, const UnionStageInfo& kind) {
    const bool isOwn = record.uid() == AppData::Get().uid, isFought = record.is_atk() == 1;
    name->SetText(kind.name);
    level->SetText(Format("[281414]Lv[-] [5e2d1d]{0}[-]", kind.lv));
    attacks->SetText(record.atk_num());
    creator->SetText(PlainName(record.name()));
    head.Show(HeadText::Parse(record.head()).id, record.head_quality(),
              record.head().starts_with('s'));
    mark->SetSpriteName(isOwn ? "label_65" : "label_66");
    markText->SetText(Text(isOwn ? kOpenedBySelf : kGuildMember));
    buttonDo->SetActive(!isFought);
    doText->SetText(Text(kFightStage));
    fought->SetText(isFought ? Text(kStageFought) : "");
  }

  Countdown left{this};
  Part<Label> name{this, "NameLabel"}, level{this, "LevelValue"}, time{this, "Time"};
  Part<Label> attacks{this, "FigValue/Value"}, creator{this, "Create/Value"};
  PlayerHead head{this, "CommonHead"};
  Part<Sprite> mark{this, "Head1"};
  Part<Label> markText{this, "Head1/HeadLabel"}, doText{this, "buttonDo/Label"},
      fought{this, "Fought"};
  Part<Object> buttonDo{this, "buttonDo"};
};

/// The stages that members have opened for the whole guild, each for a time.
class SceneArmGroupDup final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupDup, "Game/ArmGroup/ArmGroupDup/SceneArmGroupDup");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kDungeonTitle));
    OnButton("BtnCreate", [] { Open<PanelArmDupCreate>(); });
    On(armModel.onStages, [this](const Resunionstage_Pb& reply) { TakeStages(reply); });
    On(armModel.onStageCreated, [this] {
      ShowCount(hasCireateCount + 1, DBConfig::GetInt("union_create_stage_max_num"));
      logicArmGroup.GetUnionStage();
    });
    On(armModel.onUnionMemChange, [this](UnionMemChange change, const std::string&) {
      if (change == UnionMemChange::StageFought) logicArmGroup.GetUnionStage();
    });
    On(armModel.Union_Money, [this] { money.Show(armModel.Union_Money); });
    On(GetLogic<LogicUser>().onNewDay, [this] { logicArmGroup.GetUnionStage(); });
    On(GetLogic<LogicActivity>().onRefreshActivityFinish,
       [this] { bonus.Show(ActivityAddBuffDef::atk_union_stage_win); });
  }

  void OnSetArgs(const Args&) override {
    money.Show(armModel.Union_Money);
    bonus.Show(ActivityAddBuffDef::atk_union_stage_win);
    logicArmGroup.GetUnionStage();
    logicArmGroup.Getuserunionmoney();  // a line of the chat leads here past the guild's home
  }

  void ShowCount(int created, int most) {
    hasCireateCount = created;
    count->SetText(Format("{0}/{1}", created, most));
    SetUsable(*btnCreate, "btn_1", created != most);
  }

  void TakeStages(const Resunionstage_Pb& reply) {
    ShowCount(reply.create_num(), reply.max_num());
    unionStages = Listed(reply.unionstage());
    std::erase_if(unionStages, [](const Unionstage& record) {
      return record.head().find('_') == std::string::npos ||
             !game::Find<UnionStageInfo>(record.s_id());
    });
    std::ranges::stable_sort(unionStages, {}, [](const Unionstage& record) {
      return std::pair(record.is_atk(), record.end_time());
    });
    list.Show(&unionStages,
              [this](ItemArmstage& row, const Unionstage& record) { Fill(row, record); });
    nothing.Show(unionStages.empty(), kNoStageIsOpen);
  }

  void Fill(ItemArmstage& row, const Unionstage& record) {
    const UnionStageInfo kind = Find<UnionStageInfo>(record.s_id()).value();
    row.InitData(record, kind);
    row.OnTap(row.buttonDo, [this, kind, id = record.id()] {
      Open<PanelUnionStage>(kind, id).onFight =
          WhileAlive(this, [this](const UnionStageInfo& stage) { Fight(stage); });
    });
    // A stage may end while its row is being filled, so it leaves the list a moment later.
    row.left.Until(record.end_time(),
                   {.draw = [&row](int seconds) { row.time->SetText(ClockText(seconds)); },
                    .end = [this] { removal = After(0, [this] { RemoveEnded(); }); }});
  }

  void RemoveEnded() {
    std::erase_if(unionStages,
                  [](const Unionstage& record) { return record.end_time() <= ServerNow(); });
    list.Refresh();
    nothing.Show(unionStages.empty(), kNoStageIsOpen);
  }

  void Fight(const UnionStageInfo& stage) {
    PlayerData battle(PlayerType::ArmGroup, stage.bg_id);
    battle.unionStageInfo = std::make_shared<const UnionStageInfo>(stage);
    fight.Start(battle, {.over = [id = stage.id](bool won) {
                  BattleRun::ShowResult(won, id, [](const BattleEnd&, bool) {
                    GetLogic<LogicArmGroup>().GetUnionStage();
                    Done(kDungeonTitle);
                    GetLogic<LogicArmGroup>().Getuserunionmoney();
                  });
                }});
  }

  std::vector<Unionstage> unionStages;
  int hasCireateCount = 0;
  Call removal;
  BattleRun fight{this};
  List<ItemArmstage> list{this, "PanelMove/Warp"};
  EmptyNote nothing{this, "Window"};
  CurrencyBox money{this, "Corps/Count", ItemType::UnionShare, kGuildMoneyForm};
  Part<Label> count{this, "GroupLabel/Value"};
  Part<Object> btnCreate{this, "BtnCreate"};
  IncomeBanner bonus{this, "PanelDouble"};
};

}  // namespace

void AddGuildDungeon(Screens& screens) {
  screens.Add<SceneArmGroupDup, PanelArmDupCreate, PanelUnionStage>();
}

}  // namespace game
