// The dialogs with which the leader and his deputies run the membership.
#include "app/start/AppData.h"
#include "features/guild/GuildScene.h"
#include "features/guild/MemberHead.h"

namespace game {
namespace {

constexpr TextId kNoApplications{3073}, kApplicationAccepted{3074}, kApplicationRefused{3075};
constexpr TextId kNoMembers{3076}, kNeverSeen{3077};
constexpr TextId kMemberRemoved{3081}, kDeputyAppointed{3082}, kDeputyDismissed{3083},
    kHandedOver{3084};
// The one argument of these questions is the member's name, as PlainName returns it.
constexpr TextId<1> kAskHandOver{3085}, kAskAppoint{3086}, kAskDismiss{3087}, kAskRemove{3088};
constexpr TextId kAgree{3036}, kIgnore{3037}, kAgreed{3038}, kIgnored{3039};

struct ItemMember : Row {
  void InitData(const UnionMember& member) {
    name->SetText(PlainName(member.mem_name));
    level->SetText(member.user_lv);
    // The label called Office carries mem_exp; the member's post is not shown in this row.
    Office->SetText(member.mem_exp);
    lastTime->SetText(GuildAge(member.last_time).value_or(Text(kNeverSeen)));
    ShowMemberHead(head, member.head, member.head_quality, {.broken = 1});
  }

  Part<Label> name{this, "NameLabel"}, level{this, "LvValue"};
  Part<Label> Office{this, "Office"}, lastTime{this, "lastTime"};
  PlayerHead head{this, "CommonHead"};
};

/// All members but the player. A click on one shows what can be done with him.
class PanelArmMemberList final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmMemberList, "Game/ArmGroup/ArmGroupMgr/PanelArmMemberList");

 private:
  void OnInitDone() override {
    list.OnClick([this](ItemMember& row) {
      // The row's index is looked up in members, so that vector has to be the one the list was
      // drawn from. If the two disagree, at() throws where [] would read past the end.
      const UnionMember& member = members.at(size_t(row.index));
      // PanelArmMemberMgr reads these by position, from 0 for the uid to 4 for the head's quality,
      // so the order here and in its OnSetArgs must change together.
      Open(PanelName::PanelArmMemberMgr, member.uid, member.mem_name, member.user_lv, member.head,
           member.head_quality);
    });
    On(armModel.onMemberList, [this](const std::vector<UnionMember>& all) { Show(all); });
    On(armModel.onMemberResult, [this](MemberResult result, const std::string&) {
      // A player who has left or has handed over the lead is done with this list. The other
      // results, Other included, redraw it from the dictionary.
      const bool isOver = result == MemberResult::SelfLeft || result == MemberResult::HandedOver;
      isOver ? CloseImmediate() : Show(armModel.MembersInOrder());
    });
    Show(armModel.MembersInOrder());
    // The dictionary belongs to the model and outlives this dialog, so the server is asked just
    // when nothing is known yet. The handlers are connected before the request goes out.
    if (armModel.UnionMemDic.empty()) logicArmGroup.GetMemberSelfUnion();
  }

  void Show(std::vector<UnionMember> all) {
    // Has to come before the move below, which takes the contents out of the argument.
    nobody.Show(all.empty(), kNoMembers);
    members = std::move(all);
    std::erase_if(members, [](const UnionMember& one) { return one.uid == AppData::Get().uid; });
    // The list keeps this address and reads its rows through it, so members must stay a field: it
    // may be refilled, but a local vector would leave the list dangling.
    list.Show(&members, [](ItemMember& row, const UnionMember& member) { row.InitData(member); });
  }

  std::vector<UnionMember> members;
  List<ItemMember> list{this, "PanelMove/Warp"};
  EmptyNote nobody{this, "InfoSprite"};
};

/// What the player's post allows him to do with one member.
/// Arguments: the member's uid, name, level, head and its quality.
class PanelArmMemberMgr final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmMemberMgr, "Game/ArmGroup/ArmGroupMgr/PanelArmMemberMgr");

 private:
  void OnInitDone() override {
    // The handlers read uid and memberName when a button is pressed, not when it is wired, so they
    // act on the member whom OnSetArgs took last.
    OfferPost("BtnBeconeToOne", kAskHandOver, ArmPost::Admin);
    OfferPost("BtnBeconeSecond", kAskAppoint, ArmPost::Mamager);
    OfferPost("BtnDelToSecond", kAskDismiss, ArmPost::Mass);
    OnButton("BtnDel", [this] {
      Confirm(Text(kAskRemove, memberName), [this] { logicArmGroup.FireMem(uid); });
    });
    On(armModel.onMemberResult,
       [this](MemberResult result, const std::string&) { TakeResult(result); });
  }

  void OnSetArgs(const Args& args) override {
    uid = args.Text(0);
    memberName = PlainName(args.Text(1));
    name->SetText(memberName);
    level->SetText(Format("[edd365]Lv.[-]{0}", args.Int(2)));
    ShowMemberHead(head, args.Text(3), args.Int(4), {.missing = 1});
    ShowButtons();
  }

  // Both lambdas copy the question and the post, because this call has returned long before the
  // player presses the button and confirms; captured by reference they would dangle. The uid is
  // read through this at the moment of confirming.
  void OfferPost(const char* button, TextId<1> question, ArmPost post) {
    OnButton(button, [=, this] {
      Confirm(Text(question, memberName), [=, this] { logicArmGroup.ChangeMemRank(uid, post); });
    });
  }

  // Goes by the post in UnionMemDic rather than by the dialog's arguments, so it can be called
  // again after a change of post. An unknown uid is logged and leaves the buttons as they were.
  void ShowButtons() {
    const auto member = armModel.UnionMemDic.find(uid);
    if (member == armModel.UnionMemDic.end()) return Log::Error("未找到uid的数据:" + uid);
    const ArmPost post = member->second.post;
    const bool leads = armModel.MyPost.Get() == ArmPost::Admin;
    btnHandOver->SetActive(leads);
    // With kMostDeputies at 2, an ordinary member can be appointed while there are 0 or 1
    // deputies; at 2 the button is hidden.
    btnAppoint->SetActive(leads && post == ArmPost::Mass &&
                          armModel.ManagerNum() < ArmGroupModel::kMostDeputies);
    btnDismiss->SetActive(leads && post == ArmPost::Mamager);
    // The leader gets this button for whoever is shown. Someone who does not lead gets it too, a
    // deputy as its object included, but not against the leader.
    btnRemove->SetActive(leads || post != ArmPost::Admin);
    LayOutAgain(*grid);
  }

  // A change of post keeps the dialog open and redraws the buttons, so UnionMemDic must hold the
  // new post before the result is raised. A removal, a departure or a handover closes it, and
  // Other leaves it untouched. SelfLeft closes without a message here, since SceneArmGroupMgr
  // reports it.
  void TakeResult(MemberResult result) {
    using enum MemberResult;
    if (result == Appointed || result == Dismissed) {
      Done(result == Appointed ? kDeputyAppointed : kDeputyDismissed);
      ShowButtons();
    } else if (result == Fired) {
      Done(kMemberRemoved);
      Close();
    } else if (result != Other) {
      if (result == HandedOver) Done(kHandedOver);
      CloseImmediate();
    }
  }

  std::string uid, memberName;
  PlayerHead head{this, "CommonHead"};
  Part<Label> name{this, "Name"}, level{this, "labelLv"};
  Part<Object> grid{this, "Grid"};
  Part<Object> btnHandOver{this, "Grid/BtnBeconeToOne"}, btnAppoint{this, "Grid/BtnBeconeSecond"};
  Part<Object> btnDismiss{this, "Grid/BtnDelToSecond"}, btnRemove{this, "Grid/BtnDel"};
};

// Pending must stay first: hadAppDic gives a uid that it meets for the first time the zero value.
enum class ApplyStatus { Pending, Accepted, Refused };

struct ItemAddApplyArm : Row {
  void InitData(const Unionapply& applicant, ApplyStatus status) {
    name->SetText(PlainName(applicant.name()));
    level->SetText(applicant.lv());
    vip->SetText(applicant.vip_lv());
    title.Show(applicant.s_lv());
    ShowMemberHead(head, applicant.head(), applicant.head_quality(), {.broken = 1});
    // Accepted, for example, hides buttonAgree, leaves buttoIgnore visible but unusable, fills
    // Agreed and empties Ignored. All these parts are set for every status, because a row can go
    // back to Pending.
    SetUsable(*buttonAgree, "btn_3", status == ApplyStatus::Pending);
    SetUsable(*buttoIgnore, "btn_3", status == ApplyStatus::Pending);
    buttonAgree->SetActive(status != ApplyStatus::Accepted);
    buttoIgnore->SetActive(status != ApplyStatus::Refused);
    agreeText->SetText(Text(kAgree));
    ignoreText->SetText(Text(kIgnore));
    agreed->SetText(status == ApplyStatus::Accepted ? Text(kAgreed) : "");
    ignored->SetText(status == ApplyStatus::Refused ? Text(kIgnored) : "");
  }

  Part<Label> name{this, "NameLabel"}, level{this, "LvValue"}, vip{this, "VIP/lv"};
  PlayerHead head{this, "CommonHead"};
  PlayerTitle title{this, "BestKing"};
  Part<Object> buttonAgree{this, "buttonAgree"}, buttoIgnore{this, "buttoIgnore"};
  Part<Label> agreeText{this, "buttonAgree/Label"}, ignoreText{this, "buttoIgnore/Label"};
  Part<Label> agreed{this, "Agreed"}, ignored{this, "Ignored"};
};

/// Those who have asked to join. A decision shows at once, and is taken back if it is refused.
class PanelArmMemberAdd final : public GuildDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelArmMemberAdd, "Game/ArmGroup/ArmGroupMgr/PanelArmMemberAdd");

 private:
  void OnInitDone() override {
    On(armModel.onApplications, [this](const Resunionapply_Pb& reply) { Show(reply); });
    On(armModel.onApplicationDecided,
       [this](const std::string& uid, bool isAccepted, bool isGranted) {
         // A granted decision needs no redraw, as the row has shown it since Decide. Otherwise the
         // entry is dropped, and the refresh draws the applicant as Pending again.
         if (isGranted) return Done(isAccepted ? kApplicationAccepted : kApplicationRefused);
         hadAppDic.erase(uid);
         list.Refresh();
       });
    logicArmGroup.GetApplyInfo();
  }

  void Show(const Resunionapply_Pb& reply) {
    nobody.Show(reply.unionapply().empty(), kNoApplications);
    list.Show(Listed(reply.unionapply()), [this](ItemAddApplyArm& row, const Unionapply& one) {
      // The index operator adds a missing uid as Pending. Decisions are kept by uid rather than by
      // row, so they hold when a new reply brings another order.
      row.InitData(one, hadAppDic[one.uid()]);
      row.OnTap(row.buttonAgree, [this, uid = one.uid()] { Decide(uid, ApplyStatus::Accepted); });
      row.OnTap(row.buttoIgnore, [this, uid = one.uid()] { Decide(uid, ApplyStatus::Refused); });
    });
  }

  void Decide(std::string uid, ApplyStatus status) {
    if (uid.empty()) return;
    // Set before the request, so that it is in place when the guild's channel reports the
    // decision. NoticeUnionMemChange then clears it and skips that one line, leaving ApplyNum
    // alone.
    armModel.selfMgrApplyNum = true;
    // Entered before the request as well, so that a refusal finds an entry to take back.
    hadAppDic[uid] = status;
    status == ApplyStatus::Accepted ? logicArmGroup.AgreeApply(uid)
                                    : logicArmGroup.CancelApply(uid);
    list.Refresh();
  }

  std::map<std::string, ApplyStatus> hadAppDic;
  List<ItemAddApplyArm> list{this, "PanelMove/Warp"};
  EmptyNote nobody{this, "InfoSprite"};
};

}  // namespace

// The classes above have internal linkage, so other files reach them by PanelName, once they are
// registered here.
void AddGuildMembers(Screens& screens) {
  screens.Add<PanelArmMemberList, PanelArmMemberMgr, PanelArmMemberAdd>();
}

}  // namespace game
