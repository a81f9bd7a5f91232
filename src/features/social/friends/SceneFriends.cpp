#include "features/social/friends/SceneFriends.h"

#include "app/start/AppData.h"
#include "app/text/OutcomeTexts.h"
#include "engine/host/Host.h"
#include "features/home/LogicCity.h"
#include "features/social/LogicFriends.h"
#include "net/Requests.h"
#include "net/ToItems.h"
#include "player/LogicUser.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserLvInfo.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kFriendDeleted{4122}, kDeleteFailed{4123};
constexpr TextId kAcceptFailed{4124}, kRefuseFailed{4125};
constexpr TextId kFilterWord{4127}, kFindWord{4128}, kAskDelete{4129};
constexpr TextId kNoFilterText{4130}, kNobodyToFilter{4131}, kOwnId{4132}, kNoId{4133};
constexpr TextId kTakenEnough{4134}, kSentEnough{4135};
constexpr TextId kNoMatch{4140}, kNoFriends{4141}, kNoApplicants{4142}, kNoneRecommended{4143};
constexpr int kFriendsHelp = 4;

int MostGiftsTaken() { return DBConfig::GetInt("get_friend_gift_max_num"); }
int MostGiftsSent() { return DBConfig::GetInt("send_friend_gift_max_num"); }

Speaker SpeakerOf(const Friend& one) {
  return {one.uid(), PlainName(one.name()), 0, one.head_quality(), one.head()};
}

bool RemovePlayer(FriendList& players, const std::string& uid) {
  return std::erase_if(players, [&](const Friend& one) { return one.uid() == uid; }) > 0;
}

const std::string& AskedUid(const Answer& answer) { return answer.Asked<Reqonlyuid_Pb>().id(); }

}  // namespace

Ref<SceneFriends> SceneFriends::Enter() {
  if (CurrentScene() != spec.type) SwitchTo(spec.type);
  const Ref<SceneBase> scene = SceneMgr::GetInstance().Current();
  return scene ? scene->Get<SceneFriends>() : Ref<SceneFriends>();
}

void SceneFriends::OnInitDone() {
  OnButton("BtnBack", [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
  OnTap(btnHelp, [] { Open(PanelName::PanelHelp, kFriendsHelp); });
  OnButton("BtnScreening", [this] { tabs.Selected() == int(Friends) ? Filter() : AskById(); });
  OnButton("BtnCopy", [] {
    Host::Get().CopyText(AppData::Get().uid);
    Done(kCopied);
  });
  for (Part<Object>& tip : pressTips) {
    PointerEvents::Of(*tip->Parent()).onPress = [&tip](bool down) { tip->SetActive(down); };
  }
  ownId->SetText(AppData::Get().uid);
  On(tabs.selected, [this](int tab) { ChoosePage(FriendsPage(tab)); });

  talk.Init();
  for (const bool isStateWar : {false, true}) {
    On(GetModel<ChatModel>().TalksOf(isStateWar).onMet,
       [this](const Talker& partner) { OpenTalk(partner); });
  }

  On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::Reqgetfriend_Pb); });
  server.On(Msg::Resgetfriend_Pb, [this](const auto& reply) { TakeFriends(reply); });
  server.On(Msg::Resgetrdafriend_Pb, [this](const auto& reply) { TakeRecommended(reply); });
  server.On(Msg::Resgetapply_Pb, [this](const Resgetapply_Pb& reply) {
    mFapplyList = AsFriends(reply.fapply());
    ShowList(Applications);
  });
  server.On(Msg::ResYesFriends_Pb, [this](const auto& reply, const Answer& answer) {
    TakeDecision(reply, AskedUid(answer), true);
  });
  server.On(Msg::ResNoFriends_Pb, [this](const auto& reply, const Answer& answer) {
    TakeDecision(reply, AskedUid(answer), false);
  });
}

void SceneFriends::OpenTalk(const Talker& partner) {
  talk.OpenTalk(partner);
  tabs.Select(int(Talk));
}

void SceneFriends::OpenTalkByUid(const std::string& uid, bool isStateWar) {
  GetModel<ChatModel>().TalksOf(isStateWar).Meet(uid);
}

void SceneFriends::ChoosePage(FriendsPage page) {
  nameFilter.clear();
  filterInput->SetValue("");
  for (Part<Object>* part : {&listPage, &searchBar, &hintLine}) (*part)->SetActive(page != Talk);
  filterInput->GetObject().SetActive(page == Friends);
  idInput->GetObject().SetActive(page != Friends);
  searchLabel->SetText(Text(page == Friends ? kFilterWord : kFindWord));
  talk.SetShown(page == Talk);
  if (page == Friends) server.Send(Msg::Reqgetfriend_Pb);
  if (page == Applications) server.Send(Msg::Reqgetapply_Pb);
  if (page == Recommended) server.Send(Msg::Reqgetrdafriend_Pb);
}

void SceneFriends::TakeFriends(const Resgetfriend_Pb& reply) {
  mFriendList.assign(reply.friend_().begin(), reply.friend_().end());
  SortFriends(mFriendList);
  std::vector<Speaker> speakers;
  for (const Friend& one : mFriendList) speakers.push_back(SpeakerOf(one));
  GetModel<ChatModel>().talks.AddUidPrivateChat(speakers);
  receiveNum = reply.get_num();
  sendNum = reply.send_num();
  applyNum = reply.apply_num();
  receiveFull = receiveNum == MostGiftsTaken();
  sendFull = sendNum == MostGiftsSent();
  ShowList(Friends);
  ShowCounters();
}

void SceneFriends::TakeRecommended(const Resgetrdafriend_Pb& reply) {
  mRdafList = AsFriends(reply.rdaf());
  std::erase_if(mRdafList, [this](const Friend& one) { return FindFriend(one.uid()); });
  ShowList(Recommended);
}

// --- Drawing

void SceneFriends::ShowList(FriendsPage page) {
  if (tabs.Selected() != int(page)) return;  // he has gone on to another tab
  mType = page;
  guideAdd.Bind({});
  const FriendList rows = Rows();
  list.Show(rows, [this](FriendsItem& row, const Friend& player) { FillRow(row, player); });
  FillRoom(int(rows.size()));
}

void SceneFriends::RefreshList() {
  const FriendList rows = Rows();
  list.Refresh(rows);
  FillRoom(int(rows.size()));
  ShowCounters();
}

FriendList SceneFriends::Rows() const {
  if (mType != Friends) return mType == Applications ? mFapplyList : mRdafList;
  FriendList matches = mFriendList;
  std::erase_if(matches, [this](const Friend& one) {
    return one.name().find(nameFilter) == std::string::npos;
  });
  return matches;
}

void SceneFriends::FillRow(FriendsItem& row, const Friend& player) {
  row.InitFriemdsItem(player, mType);
  const Speaker who = SpeakerOf(player);
  const std::string& uid = who.uid;
  row.OnTap(row.btnChat, [=, this] { OpenTalk(Talker::Of(who)); });
  row.OnTap(row.btnFight, [=] { GetLogic<LogicFriends>().Fight(who.uid, who.uName); });
  row.OnTap(row.btnClose, [=, this] { Confirm(Text(kAskDelete), [=, this] { Delete(uid); }); });
  row.OnTap(row.btnSend, [=, this] { SendGift(uid); });
  row.OnTap(row.btnGift, [=, this] { TakeGift(uid); });
  row.OnTap(row.btnGiftDis, [=, this] { TakeGift(uid); });
  row.OnTap(row.btnYes, [=, this] { server.Send(Msg::ReqYesFriends_Pb, OnlyUid(uid)); });
  row.OnTap(row.btnNo, [=, this] { server.Send(Msg::ReqNoFriends_Pb, OnlyUid(uid)); });
  row.OnTap(row.btnRecommendedAdd, [=, this] { AskFriendship(uid); });
  if (mType == Recommended && row.index == 0) guideAdd.Bind(row.btnRecommendedAdd);
}

/// What stands in the garden where no players do.
void SceneFriends::FillRoom(int players) {
  constexpr int kMostBesideTable = 2;
  const TextId<> notes[] = {nameFilter.empty() ? kNoFriends : kNoMatch, kNoApplicants,
                            kNoneRecommended};
  nobody.Show(players == 0, notes[int(mType)]);
  table->SetActive(players <= kMostBesideTable);
}

void SceneFriends::ShowCounters() {
  UserModel& user = GetModel<UserModel>();
  const int room = user.crtLvInfo ? user.crtLvInfo->friendNum : 0;
  friendCount->SetText(Format("{0}/{1}", int(mFriendList.size()), room));
  takenCount->SetText(Format("{0}/{1}", receiveNum, MostGiftsTaken()));
  sentCount->SetText(Format("{0}/{1}", sendNum, MostGiftsSent()));
  const bool hasGiftUnGet =
      receiveNum < MostGiftsTaken() && std::ranges::any_of(mFriendList, HasGiftToTake);
  const bool hasNewApply = applyNum > 0;
  giftDot->SetActive(hasGiftUnGet);
  applyDot->SetActive(hasNewApply);
  user.hasGiftAndApply = hasGiftUnGet || hasNewApply;
}

// --- Making and losing friends

void SceneFriends::Filter() {
  if (mFriendList.empty()) return Warn(kNobodyToFilter);
  if (filterInput->Value().empty()) return Warn(kNoFilterText);
  nameFilter = filterInput->Value();
  ShowList(Friends);
}

void SceneFriends::AskById() {
  if (idInput->Value().empty()) return Warn(kNoId);
  if (idInput->Value() == AppData::Get().uid) return Warn(kOwnId);
  AskFriendship(idInput->Value());
}

void SceneFriends::AskFriendship(const std::string& uid) {
  server.Ask(Msg::ReqAddFriends_Pb, OnlyUid(uid), [this](const auto& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    Done(kFriendshipAsked);
    if (RemovePlayer(mRdafList, AskedUid(answer))) RefreshList();
  });
}

void SceneFriends::Delete(const std::string& uid) {
  server.Ask(Msg::ReqDelFriends_Pb, OnlyUid(uid), [this](const auto& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return Warn(kDeleteFailed);
    Done(kFriendDeleted);
    RemovePlayer(mFriendList, AskedUid(answer));
    RefreshList();
  });
}

void SceneFriends::TakeDecision(const Rescommon_Pb& reply, const std::string& uid,
                                bool isAccepted) {
  if (reply.is_ok() != 1) return Warn(isAccepted ? kAcceptFailed : kRefuseFailed);
  const auto applicant = std::ranges::find(mFapplyList, uid, &Friend::uid);
  if (applicant == mFapplyList.end()) return;
  if (isAccepted && !FindFriend(uid)) mFriendList.push_back(*applicant);
  mFapplyList.erase(applicant);
  --applyNum;
  RefreshList();
}

// --- Gifts

Friend* SceneFriends::FindFriend(const std::string& uid) {
  const auto found = std::ranges::find(mFriendList, uid, &Friend::uid);
  return found == mFriendList.end() ? nullptr : &*found;
}

void SceneFriends::SendGift(const std::string& uid) {
  if (sendFull) return Warn(kSentEnough);
  server.Ask(Msg::ReqSendGift_Pb, OnlyUid(uid), [this](const auto& reply, const Answer& answer) {
    Friend* const receiver = FindFriend(AskedUid(answer));
    if (reply.is_ok() != 1 || !receiver) return;
    ++sendNum;
    receiver->set_send_gift(1);
    receiver->set_f_value(
        std::min(receiver->f_value() + DBConfig::GetInt("friend_send_gift_get_love"),
                 DBConfig::GetInt("max_friend_love")));
    Items reward = ParseItems(DBConfig::GetString("friend_send_gift_get_item"));
    LogicCity::AffectItemDatas(reward);
    CreditPlayer(reward);
    ShowRewards(reward);
    RefreshList();
  });
}

void SceneFriends::TakeGift(const std::string& uid) {
  if (receiveFull) return Warn(kTakenEnough);
  server.Ask(Msg::ReqReceiveGift_Pb, OnlyUid(uid), [this](const auto& reply, const Answer& answer) {
    const Items gift = ToItems(reply.getgift());
    if (!gift.empty()) ShowRewards(gift);
    CreditPlayer(gift);
    Friend* const giver = FindFriend(AskedUid(answer));
    if (!giver) return;
    ++receiveNum;
    giver->set_gift_use(1);
    RefreshList();
  });
}

}  // namespace game
