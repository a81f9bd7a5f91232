/*
 * Draws the guild as armModel holds it, and turns the player's clicks into requests or a change of
 * scene. Opening asks for the guild; the write of SelfUnionData then asks for the details, and
 * onMyUnionInfo draws the whole board through ShowGuild. Later events redraw the parts they touch,
 * such as the rank, the member count or the dots. SelfLeft leads back to the previous scene, and
 * onGuildLost to SceneAddCorps.
 */
#include "app/start/AppData.h"
#include "engine/widgets/ProgressBar.h"
#include "features/guild/hall/MemberPage.h"
#include "features/guild/model/UnionLvInfo.h"
#include "features/social/model/RankKind.h"

namespace game {
namespace {

constexpr TextId<1> kGuildRank{26001};
constexpr TextId kAnnouncementChanged{3095}, kGuildReleased{3096}, kGuildLeft{3097};
constexpr TextId kNotInGuild{3098}, kAskLeave{3103}, kWarIsClosed{4420};
constexpr TextId<2> kAskImpeach{3104};

constexpr int kGuildHelp = 6;

void VisitWar() {
  // Any value but 1 counts as closed.
  if (ClientConfig::GetInt("ArmGroupWarIsOpen") != 1) return Warn(kWarIsClosed);
  SwitchTo(SceneType::SceneArmGroupWar);
}

/// The guild's camp: its notice board, a door to each of its doings, and the page of its members.
class SceneArmGroupMgr final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneArmGroupMgr, "Game/ArmGroup/ArmGroupMgr/SceneArmGroupMgr");

 private:
  void OnInitDone() override {
    ShowTitle(Text(kGuildTitle), kGuildHelp);
    // Attached and begun before tabs.selected is connected, since that handler calls
    // members->Show().
    members = memberPage->Attach<MemberPage>();
    members->Begin();
    On(tabs.selected, [this](int tab) {
      infoPage->SetActive(tab == 0);
      memberPage->SetActive(tab == 1);
      if (tab == 1) members->Show();
    });
    WireDoors();
    WireButtons();
    ListenToModel();
  }

  void OnSetArgs(const Args&) override {
    tabs.Select(0);
    logicArmGroup.Getuserunionmoney();
    logicArmGroup.GetSelfUnion();
    // The members stay in the model between visits, so they are asked for just when the dictionary
    // is empty.
    if (armModel.UnionMemDic.empty()) logicArmGroup.GetMemberSelfUnion();
  }

  void WireDoors() {
    using enum SceneType;
    OnButton("Btn1", [] { SwitchTo(SceneArmGroupTree); });
    OnButton("Btn2", [] { SwitchTo(SceneArmGroupShare); });
    OnButton("Btn3", [] { SwitchTo(SceneArmGroupDup); });
    OnButton("Btn4", [] { SwitchTo(SceneArmGroupTech); });
    OnButton("Btn5", VisitWar);
    // The server answers with one of two messages. Which one comes decides the scene, and the
    // message itself is handed on as its argument.
    OnButton("Btn6", [this] {
      server.Ask(
          Msg::ReqgetUnionBoss,
          [](const Resunionnoboss_Pb& state) { SwitchTo(SceneAGBossSelect, state); },
          [](const Resunionhaveboss_Pb& boss) { SwitchTo(SceneAGBoss, boss); });
    });
    OnButton("Btn7", [] { SwitchTo(SceneRedGift); });
    OnButton("Btn8", [] { SwitchTo(SceneCorpsMall); });
  }

  void WireButtons() {
    OnButton("BtnRank", [] { SwitchTo(SceneType::SceneRank, RankKind::Guild); });
    OnButton("BtnLog", [] { Open(PanelName::PanelArmGroupLog); });
    OnButton("BtnMgr", [] { Open(PanelName::PanelArmGroupMgr); });
    OnButton("BtnChangeAnn", [] { Open(PanelName::PanelArmSetAnn); });
    OnButton("BtnQuitUnion", [this] {
      // Leaving is the same request as removing a member, with the player's own uid.
      Confirm(Text(kAskLeave), [this] { logicArmGroup.FireMem(AppData::Get().uid); });
    });
    OnButton("BtnImpeach", [this] {
      Confirm(Text(kAskImpeach, DBConfig::GetInt("union_impeachment_need_day"),
                   DBConfig::GetInt("union_impeachment_need_gold")),
              [this] { logicArmGroup.ImpeachTeamer(); });
    });
  }

  void ListenToModel() {
    // Runs on each watched write and reads the optional unchecked. Code that empties the guild, or
    // edits it locally, therefore uses SetQuietly.
    On(armModel.SelfUnionData,
       [this] { logicArmGroup.GetUnionInfo(armModel.SelfUnionData.Get()->id); });
    On(armModel.onMyUnionInfo, [this] { ShowGuild(); });
    On(armModel.Union_Money, [this] { money.Show(armModel.Union_Money); });
    On(armModel.UnionRank, [this] { rank->SetText(Text(kGuildRank, armModel.UnionRank.Get())); });
    On(armModel.ValueUpdateEvent, [this] { ShowDotsAndRights(); });
    On(armModel.onAnnouncementSaved, [this] {
      ShowGuild();
      Done(kAnnouncementChanged);
    });
    On(armModel.onMemberList,
       [this](const std::vector<UnionMember>& all) { ShowMemberCount(int(all.size())); });
    On(armModel.onMemberResult, [this](MemberResult result, const std::string&) {
      // Counts the dictionary, so the removed member must be out of it before the result is
      // raised.
      if (result == MemberResult::Fired) ShowMemberCount(int(armModel.UnionMemDic.size()));
      if (result != MemberResult::SelfLeft) return;
      // MyPost can still be read here, because CleanUnionData does not reset it. A leader's
      // departure is reported as the release of the guild, anyone else's as leaving.
      Done(armModel.MyPost.Get() == ArmPost::Admin ? kGuildReleased : kGuildLeft);
      SceneMgr::GetInstance().SwitchingToPrevScene();
    });
    On(armModel.onGuildLost, [this] {
      Warn(kNotInGuild);
      settings.recorder = false;
      SwitchTo(SceneType::SceneAddCorps);
    });
  }

  void ShowGuild() {
    if (!armModel.SelfUnionData.Get()) return;
    // A copy, because ShowMemberCount below writes SelfUnionData while this method is still at
    // work.
    const UnionData guild = *armModel.SelfUnionData.Get();
    badge.Show(guild.county, guild.name);
    name->SetText(guild.name);
    level->SetText(guild.lv);
    id->SetText(guild.id);
    announcement->SetText(guild.desc);
    rank->SetText(Text(kGuildRank, armModel.UnionRank.Get()));
    const int mostAction = Find<UnionLvInfo>(guild.lv).value_or(UnionLvInfo()).max_acion;
    action->SetText(Format("{0}/{1}", guild.action, mostAction));
    // The requirement stands in the next level's row. With 150 of 600 the bar is at 0.25, and the
    // casts keep the division from being cut to 0. If nothing is required, the bar is full and
    // there is no division by zero.
    const int needed = Find<UnionLvInfo>(guild.lv + 1).value_or(UnionLvInfo()).need_exp;
    exp->SetValue(needed > 0 ? float(guild.curExp) / float(needed) : 1);
    expText->SetText(Format("{0}/{1}", guild.curExp, needed));
    ShowMemberCount(guild.memNum);
    ShowDotsAndRights();
  }

  // Writes the count back so that the stored guild agrees with the board. A watched write would
  // ask for the guild's details again, whose arrival calls ShowGuild and so this method, without
  // end. If the level has no table row, the count serves as its own limit: 12 gives 12/12.
  void ShowMemberCount(int count) {
    std::optional<UnionData> guild = armModel.SelfUnionData;
    if (!guild) return;
    guild->memNum = count;
    armModel.SelfUnionData.SetQuietly(guild);
    const auto row = Find<UnionLvInfo>(guild->lv);
    memberCount->SetText(Format("{0}/{1}", count, row ? row->max_num : count));
  }

  void ShowDotsAndRights() {
    constexpr int kLit = ArmGroupModel::kHintLit;
    // The order is that of the doors Btn1 to Btn7, so entry 0 lights the dot of Btn1. The loop
    // runs to dots.Count(), so a further dot needs a further entry here, or the read goes past the
    // end. Btn8 has no dot.
    const bool isLit[] = {
        armModel.IsTree,           armModel.MyIsSalaries,       armModel.MyStageNum > 0,
        armModel.IsDonate == kLit, armModel.IsUnionWar == kLit, armModel.HadBoss == kLit,
        armModel.RedCanGetNum > 0};
    for (int door = 0; door < dots.Count(); ++door) dots[door]->SetActive(isLit[door]);
    btnQuit->SetActive(armModel.MyPost.Get() != ArmPost::Admin);
    btnMgr->SetActive(IsManager(armModel.MyPost));
    btnChangeAnn->SetActive(IsManager(armModel.MyPost));
    // ApplyNum cannot fall below 0, as the model clamps it on writing.
    applyDot->SetActive(armModel.ApplyNum > 0);
  }

  Tabs tabs{this, "SceneArmGroupMgr.rBtn", {"Btn_Info", "Btn_Menber"}};
  Part<Object> infoPage{this, "PageInfo"}, memberPage{this, "PageMember"};
  Ref<MemberPage> members;
  CurrencyBox money{this, "PageInfo/Corps/Count", ItemType::UnionShare, kGuildMoneyForm};
  Parts<Object> dots{this, "PageInfo/Doors/Btn{0}/Dot", 1, 7};
  GuildBadge badge{this, "PageInfo/Board/HeadArm"};
  Part<Label> name{this, "PageInfo/Board/HeadName"};
  Part<Label> level{this, "PageInfo/Board/ArmLv"};
  Part<Label> id{this, "PageInfo/Board/ArmId"};
  Part<Label> memberCount{this, "PageInfo/Board/Member"};
  Part<Label> action{this, "PageInfo/Board/Active"};
  Part<Label> rank{this, "PageInfo/Board/Ranking"};
  Part<Label> announcement{this, "PageInfo/Board/AnnContent"};
  Part<ProgressBar> exp{this, "PageInfo/Board/Exp"};
  Part<Label> expText{this, "PageInfo/Board/Exp/Label"};
  Part<Object> btnChangeAnn{this, "PageInfo/Board/BtnChangeAnn"};
  Part<Object> btnQuit{this, "PageInfo/Deeds/BtnQuitUnion"};
  Part<Object> btnMgr{this, "PageInfo/Deeds/BtnMgr"}, applyDot{this, "PageInfo/Deeds/BtnMgr/icon"};
};

}  // namespace

void AddGuildHome(Screens& screens) { screens.Add<SceneArmGroupMgr>(); }

}  // namespace game
