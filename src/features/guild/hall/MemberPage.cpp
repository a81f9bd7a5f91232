#include "features/guild/hall/MemberPage.h"

#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "features/guild/MemberHead.h"
#include "features/guild/model/GuildTexts.h"
#include "features/guild/model/UnionMemLvInfo.h"

namespace game {
namespace {

constexpr TextId kImpeached{3099};

enum Friendship { Friends = 1, Pending = 2 };

}  // namespace

void MemberPage::Begin() {
  BindParts();
  list.OnClick([this](MemberRow& row) { Select(row.index); });
  OnTap(addFriend, [this] { AskForFriendship(); });
  OnTap(clickChat, [this] { SwitchTo(SceneType::SceneFriends, shownMem); });
  On(armModel.onMemberList, [this] { Rebuild(); });
  On(armModel.onApplicationDecided, [this] { Rebuild(); });
  On(armModel.onMemberDetail, [this](const Resunionmeminfo_Pb& detail) { TakeDetail(detail); });
  On(armModel.onMemberResult, [this](MemberResult result, const std::string& uid) {
    dicMember.erase(uid);
    if (result == MemberResult::HandedOver) dicMember.clear();
    Rebuild();
  });
  On(armModel.ImpeachLeaderSuccess, [this] {
    dicMember.clear();
    Done(kImpeached);
    logicArmGroup.GetMemberSelfUnion();
    logicArmGroup.GetSelfUnion();  // he leads it now
  });
  On(armModel.onUnionMemChange, [this](UnionMemChange change, const std::string& about) {
    if (change == UnionMemChange::SelfLeft) return;
    if (change == UnionMemChange::Left) dicMember.erase(about);
    if (change == UnionMemChange::Left || change == UnionMemChange::Joined) Rebuild();
    logicArmGroup.GetMemberSelfUnion();
  });
}

void MemberPage::Show() { listMem.empty() ? logicArmGroup.GetMemberSelfUnion() : Rebuild(); }

void MemberPage::Rebuild() {
  listMem = armModel.MembersInOrder();
  list.Show(&listMem, [](MemberRow& row, const UnionMember& member) {
    row.name->SetText(PlainName(member.mem_name));
    row.level->SetText(member.user_lv);
    row.post->SetText(ArmGroupModel::GetOfficeNameBypost(member.post));
    row.head.Show(member.head, member.head_quality);
  });
  if (listMem.empty()) return;
  const auto kept = std::ranges::find(listMem, currentMem, &UnionMember::uid);
  Select(kept == listMem.end() ? 0 : int(kept - listMem.begin()));
}

void MemberPage::Select(int row) {
  list.Select(row);
  currentMem = listMem.at(size_t(row)).uid;
  dicMember.contains(currentMem) ? ShowCard(dicMember[currentMem])
                                 : logicArmGroup.Getmeminfo(currentMem);
}

void MemberPage::TakeDetail(Resunionmeminfo_Pb detail) {
  if (dicMember.contains(detail.uid())) detail.set_friend_(dicMember[detail.uid()].friend_());
  dicMember[detail.uid()] = detail;
  if (detail.uid() == currentMem) ShowCard(detail);
}

void MemberPage::ShowCard(const Resunionmeminfo_Pb& member) {
  shownMem = member.uid();
  card->SetActive(true);
  ShowMemberHead(head, member.head(), member.head_quality(), {.missing = 1});
  name->SetText(PlainName(member.name()));
  level->SetText(Format("Lv {0}", member.user_lv()));
  vip->SetText(member.vip_lv());
  post->SetText(ArmGroupModel::GetOfficeNameBypost(ArmPost(member.post())));
  const auto ladderTitle = Find<BestKingTitleInfo>(member.title());
  title->SetText(ladderTitle ? ladderTitle->name : Text(kNoneText));
  office->SetText(Find<UnionMemLvInfo>(member.mem_lv()).value_or(UnionMemLvInfo()).name);
  courage->SetText(member.courage());
  allGet->SetText(member.mem_exp());
  eachGet->SetText(member.average_exp());
  todayGet->SetText(member.day_exp());
  lastLogin->SetText(GuildAge(member.last_login_time()).value_or(Text(kMomentsAgo)));

  addFriend->SetActive(member.self() == 0 && member.friend_() != Friends);
  SetUsable(*addFriend, "btn_6", member.friend_() != Pending);
  clickChat->SetActive(member.self() == 0);
  const auto daysAway = DaysSince(member.last_login_time());
  btnImpeach->SetActive(ArmPost(member.post()) == ArmPost::Admin && daysAway &&
                        *daysAway >= DBConfig::GetInt("union_impeachment_need_day"));
}

void MemberPage::AskForFriendship() {
  server.Ask(Msg::ReqAddFriends_Pb, OnlyUid(shownMem),
             [this, uid = shownMem](const Rescommon_Pb& reply) {
               if (reply.is_ok() != 1 || !dicMember.contains(uid)) return;
               Done(kFriendshipAsked);
               dicMember[uid].set_friend_(Pending);
               if (uid == shownMem) ShowCard(dicMember[uid]);
             });
}

}  // namespace game
