#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "net/messages/Arena.pb.h"
#include "net/messages/Battle.pb.h"
#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Friendship.h"
#include "world/rules/lords/Ladder.h"
#include "world/rules/lords/Person.h"

// The lords as friends: they apply, accept at once, send a gift each day and stand up to a fight.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kFriendsAlready{2502}, kTooManyFriends{2503};
constexpr int kRecommended = 8, kMostApplicants = 2;
constexpr const char *kGiftsTaken = "friends/taken", *kGiftsSent = "friends/sent";
constexpr const char* kFightWith = "friends/fight";

std::string ApplicantNote(const Lord& lord) { return "applicants/" + lord.uid; }
std::string GiftNote(const char* gifts, const Lord& lord) { return gifts + ('/' + lord.uid); }

bool IsApplicant(const Lord& lord, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(ApplicantNote(lord)) != 0;
}
bool IsFriend(const Lord& lord, const Visit& visit) {
  return FriendshipWith(lord, visit).has_value();
}
bool IsStranger(const Lord& lord, const Visit& visit) {
  return !IsFriend(lord, visit) && !IsApplicant(lord, visit);
}
bool HasGift(const Lord& lord, const Visit& visit) {
  return IsFriend(lord, visit) &&
         std::as_const(visit.role.today).Number(GiftNote(kGiftsTaken, lord)) == 0;
}

/// Returns the lords who pass a test, the nearest to the player's level first.
std::vector<const Lord*> LordsWho(bool (*passes)(const Lord&, const Visit&), const Visit& visit) {
  const Cast& cast = visit.realm.cast;
  auto lords = cast.Near(visit.Level(), int(cast.Lords().size()));
  std::erase_if(lords, [&](const Lord* lord) { return !passes(*lord, visit); });
  return lords;
}

void WritePlayer(const Lord& lord, const Visit& visit, auto& record) {
  record.set_uid(lord.uid);
  record.set_name(lord.name);
  record.set_lv(lord.level);
  record.set_last_login_time(LastLoginOf(lord, visit));
  record.set_head_quality(lord.quality);
  record.set_head(lord.Head());
  record.set_vip_lv(lord.vipLevel);
  record.set_title(LadderTitleOf(lord, visit));
}

void ListFriends(Visit& visit) {
  const Notes& today = visit.role.today;
  Resgetfriend_Pb answer;
  for (const Lord* lord : LordsWho(IsFriend, visit)) {
    Friend& one = *answer.add_friend_();
    WritePlayer(*lord, visit, one);
    one.set_gift(1);
    one.set_gift_use(!HasGift(*lord, visit));
    one.set_send_gift(today.Number(GiftNote(kGiftsSent, *lord)));
    one.set_f_value(*FriendshipWith(*lord, visit));
  }
  answer.set_get_num(today.Number(kGiftsTaken));
  answer.set_send_num(today.Number(kGiftsSent));
  answer.set_apply_num(int(LordsWho(IsApplicant, visit).size()));
  visit.Answer(Msg::Resgetfriend_Pb, answer);
}

void ListApplicants(Visit& visit) {
  Resgetapply_Pb answer;
  for (const Lord* lord : LordsWho(IsApplicant, visit)) {
    WritePlayer(*lord, visit, *answer.add_fapply());
  }
  visit.Answer(Msg::Resgetapply_Pb, answer);
}

void Recommend(Visit& visit) {
  Resgetrdafriend_Pb answer;
  for (const Lord* lord : LordsWho(IsStranger, visit)) {
    if (answer.rdaf_size() < kRecommended) WritePlayer(*lord, visit, *answer.add_rdaf());
  }
  visit.Answer(Msg::Resgetrdafriend_Pb, answer);
}

/// Returns false, and refuses, if they cannot become friends.
bool Befriend(const Lord& lord, Visit& visit) {
  const int room = visit.realm.rows.Find("DB/user_lv", visit.Level(), "lv")->Int("friend_num");
  if (IsFriend(lord, visit) || int(LordsWho(IsFriend, visit).size()) >= room) {
    visit.Refuse(IsFriend(lord, visit) ? kFriendsAlready : kTooManyFriends);
    return false;
  }
  visit.role.notes.Number(ApplicantNote(lord)) = 0;
  SetFriendship(lord, 0, visit);
  return true;
}

/// Counts a gift to or from a friend. Refuses, and returns false, if no more are allowed today.
bool CountGift(const char* gifts, const char* limit, const Lord& lord, Visit& visit) {
  if (!IsFriend(lord, visit)) {
    visit.Refuse();
  } else if (!visit.role.today.Once(GiftNote(gifts, lord))) {
    visit.Refuse(HadAlready);
  } else if (++visit.role.today.Number(gifts) > visit.realm.rows.Setting(limit)) {
    visit.Refuse(NoAttemptsLeft);
  }
  return !visit.refused;
}

Items FriendGift(const Visit& visit) {
  return ParseItems(visit.realm.rows.SettingText("friend_send_gift_get_item"));
}

void SendGift(const Lord& lord, Visit& visit) {
  if (!CountGift(kGiftsSent, "send_friend_gift_max_num", lord, visit)) return;
  Rows& rows = visit.realm.rows;
  const int raised = *FriendshipWith(lord, visit) + rows.Setting("friend_send_gift_get_love");
  SetFriendship(lord, std::min(raised, rows.Setting("max_friend_love")), visit);
  visit.Give(WithCityBonus(FriendGift(visit), visit));
  AnswerYes(visit, Msg::ResSendGift_Pb);
  CountDeed(Deed::SendGift, visit);
}

void TakeGift(const Lord& lord, Visit& visit) {
  if (!CountGift(kGiftsTaken, "get_friend_gift_max_num", lord, visit)) return;
  visit.Give(FriendGift(visit));
  Resgetgift_Pb answer;
  WriteItems(FriendGift(visit), *answer.mutable_getgift());
  visit.Answer(Msg::ResReceiveGift_Pb, answer);
}

void StartFriendFight(const Lord& lord, Visit& visit) {
  const Side ours = SideOf(visit);
  if (ours.generals.empty()) return visit.Refuse();
  visit.role.notes.Text(kFightWith) = lord.uid;
  Resstartsports_Pb answer;
  answer.set_id(lord.uid);
  answer.set_name(lord.name);
  *answer.mutable_warcorpsinfo_pb() = Fight(ours, SideOf(visit, lord));
  visit.Answer(Msg::Resfriendstartwar_Pb, answer);
}

void EndFriendFight(const Reqendrelationwar_Pb& asked, Visit& visit) {
  const Lord* const lord = visit.realm.cast.Find(asked.id());
  if (!lord || std::exchange(visit.role.notes.Text(kFightWith), "") != lord->uid) {
    return visit.Refuse();
  }
  std::string name = visit.Main().name();
  std::erase(name, '|');
  visit.realm.chat.Say(engine::Format("202|0|0|study|{0}|{1}|{2}|{3}|{4}", visit.role.uid, name,
                                      lord->uid, lord->name, asked.is_win()));
  AnswerYes(visit, Msg::Resfriendendwar_Pb);
}

void LetOneApply(Visit& visit) {
  const auto strangers = LordsWho(IsStranger, visit);
  if (strangers.empty() || LordsWho(IsApplicant, visit).size() >= kMostApplicants) return;
  visit.role.notes.Number(ApplicantNote(*strangers.front())) = 1;
}

void LightFriendsDot(Visit& visit) {
  visit.ChangeMain().set_friend_hints(!LordsWho(IsApplicant, visit).empty() ||
                                      !LordsWho(HasGift, visit).empty());
}

void BeginWithFriends(Visit& visit) {
  if (visit.role.IsVeteran()) {
    int level = 12;
    for (const int intimacy : {15, 40, 65, 120}) {
      SetFriendship(*visit.realm.cast.Near(level += 10, 1).front(), intimacy, visit);
    }
  }
  for (int i = 0; i < kMostApplicants; ++i) LetOneApply(visit);
}

}  // namespace

void AddFriends(Handlers& handlers) {
  const auto onLord = [&](auto request, void (*handle)(const Lord&, Visit&)) {
    handlers.On(request, [handle](const Reqonlyuid_Pb& asked, Visit& visit) {
      const Lord* const lord = visit.realm.cast.Find(asked.id());
      lord ? handle(*lord, visit) : visit.Refuse(kNoSuchLord);
    });
  };
  handlers.On(Msg::Reqgetfriend_Pb, ListFriends);
  handlers.On(Msg::Reqgetapply_Pb, ListApplicants);
  handlers.On(Msg::Reqgetrdafriend_Pb, Recommend);
  onLord(Msg::ReqAddFriends_Pb, [](const Lord& lord, Visit& visit) {
    if (Befriend(lord, visit)) AnswerYes(visit, Msg::ResAddFriends_Pb);
  });
  onLord(Msg::ReqYesFriends_Pb, [](const Lord& lord, Visit& visit) {
    if (!IsApplicant(lord, visit)) return visit.Refuse(NoReport);
    if (Befriend(lord, visit)) AnswerYes(visit, Msg::ResYesFriends_Pb);
  });
  onLord(Msg::ReqNoFriends_Pb, [](const Lord& lord, Visit& visit) {
    if (!IsApplicant(lord, visit)) return visit.Refuse(NoReport);
    visit.role.notes.Number(ApplicantNote(lord)) = 0;
    AnswerYes(visit, Msg::ResNoFriends_Pb);
  });
  onLord(Msg::ReqDelFriends_Pb, [](const Lord& lord, Visit& visit) {
    if (!IsFriend(lord, visit)) return visit.Refuse(NoReport);
    SetFriendship(lord, {}, visit);
    AnswerYes(visit, Msg::ResDelFriends_Pb);
  });
  onLord(Msg::ReqSendGift_Pb, SendGift);
  onLord(Msg::ReqReceiveGift_Pb, TakeGift);
  onLord(Msg::Reqfriendstartwar_Pb, StartFriendFight);
  handlers.On(Msg::Reqfriendendwar_Pb, EndFriendFight);

  handlers.OnStart(BeginWithFriends);
  handlers.OnNewDay(LetOneApply);
  handlers.OnNewDay(LightFriendsDot);
  handlers.OnLogin(LightFriendsDot);
}

}  // namespace game::world
