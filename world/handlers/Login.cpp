#include "engine/text/Utf8.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Life.h"
#include "world/rules/cards/Strength.h"

// The road in: a session in a zone, the roles there, a new role, the login of one.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr size_t kLongestName = 8;
// Nobody can be named like one of the great of this time.
constexpr std::string_view kTakenNames[] = {"刘备", "曹操", "孙权", "关羽", "张飞", "诸葛亮"};

// What the answer to a login says.
constexpr int kLoggedIn = 1, kNoRole = -2;
constexpr const char* kExpired = "登录已过期，请重新登录";

bool IsFree(const std::string& name, Visit& visit) {
  const size_t length = engine::CharacterCount(name);
  const bool isWord = name.find_first_of(" |^:[]\r\n\t") == name.npos &&
                      name.find("　") == name.npos;  // the blank of Chinese keyboards
  return length > 0 && length <= kLongestName && isWord &&
         !visit.realm.roles.Named(name, visit.realm.accounts.Of(visit.session).zone) &&
         !visit.realm.cast.Named(name) && !std::ranges::count(kTakenNames, name);
}

void AnswerSession(Visit& visit, ReplyId<GameServer, Respassportlogin_Pb> reply,
                   const std::optional<std::string>& session, const std::string& whyNot) {
  Respassportlogin_Pb answer;
  answer.set_status(session ? 1 : 0);
  answer.set_msg(session ? "" : whyNot);
  if (session) answer.set_sess_id(*session);
  visit.Answer(reply, answer);
}

/// A guest becomes the owner of an account, and his roles with him.
void BindGuest(const Reqpassportregister_Pb& asked, Visit& visit) {
  if (!visit.role.isPresent) return AnswerSession(visit, Msg::Respassportregister_Pb, {}, kExpired);
  Accounts& accounts = visit.realm.accounts;
  const auto account = asked.is_new() == 1 ? accounts.Register(asked.act(), asked.pwd())
                                           : accounts.LogIn(asked.act(), asked.pwd());
  if (account.ret != 1) {
    const char* why = asked.is_new() != 1                   ? "账号或密码错误"
                      : account.ret == Accounts::kNameTaken ? "账号已被使用"
                      : account.ret == Accounts::kNotAllowed ? "账号或密码含有不能使用的字符"
                                                             : "暂时不能注册新账号";
    return AnswerSession(visit, Msg::Respassportregister_Pb, {}, why);
  }
  visit.realm.roles.Join(account);
  visit.realm.roles.Move(visit.role.account, account.id);
  const auto session = accounts.Enter(account.id, account.token, visit.role.zone);
  accounts.SetRole(*session, visit.role.uid);
  AnswerSession(visit, Msg::Respassportregister_Pb, session, "");
}

/// The roles of the session's account in its zone, whatever account the request names.
std::vector<Role*> RolesOfSession(Visit& visit) {
  Realm& realm = visit.realm;
  const Accounts::Session session = realm.accounts.Of(visit.session);
  if (session.zone.empty()) return {};
  const std::vector<Role*> roles = realm.roles.In(session.zone, session.account);
  if (!roles.empty() || !IsReadyMade(StartOf(session.zone, realm), realm)) return roles;
  return {&BeginRole(realm, session)};
}

void ListRoles(const Reqperson_Pb&, Visit& visit) {
  Resperson_Pb answer;
  answer.set_ret(1);
  for (const Role* role : RolesOfSession(visit)) {
    const auto& main = role->game.Read(Msg::Requsermain_Pb);
    Person& person = *answer.add_person();
    person.set_uid(role->uid);
    person.set_name(main.name());
    person.set_lv(main.lv());
  }
  visit.Answer(Msg::Resperson_Pb, answer);
}

void Welcome(Visit& visit) {
  for (Role* role : visit.realm.roles.All()) {
    if (role->account == visit.role.account) role->isPresent = role == &visit.role;
  }
  CatchUp(visit);
  visit.ChangeMain().set_login_count(visit.Main().login_count() + 1);
  RetellCards(visit);       // the tables may have changed
  visit.role.news.clear();  // the client loads everything anew
  for (const auto& step : visit.realm.hooks.logins) step(visit);
}

/// Returns null if the session has no such role.
Role* EnterRole(const std::string& uid, Visit& visit) {
  if (visit.role.isPresent && visit.role.uid == uid) return &visit.role;  // renewed at midnight
  for (Role* role : RolesOfSession(visit)) {
    if (!uid.empty() && role->uid != uid) continue;
    visit.realm.accounts.SetRole(visit.session, role->uid);
    Visiting(visit.realm, *role, Welcome);
    return role;
  }
  return nullptr;
}

void LogIn(const Reqlogin_Pb& asked, Visit& visit) {
  Role* role = EnterRole(asked.use_id(), visit);
  Reslogin_Pb answer;
  answer.set_ret(role ? kLoggedIn : kNoRole);
  answer.set_uid(role ? role->uid : "");
  answer.set_verfiy(visit.session);
  answer.set_server_time(role ? Visit(visit.realm, *role).Now() : visit.Now());
  visit.Answer(Msg::Reslogin_Pb, answer);
}

void CreateRole(const Reqactivation_Pb& asked, Visit& visit) {
  const Accounts::Session session = visit.realm.accounts.Of(visit.session);
  if (session.zone.empty()) return visit.Refuse(LoginExpired);
  const bool isCountry = asked.country() >= 1 && asked.country() <= 3;
  if (!isCountry || !IsFree(asked.name(), visit)) return visit.Refuse(NameIsTaken);
  BeginRole(visit.realm, session, asked.name(), asked.country());
}

}  // namespace

void AddLogin(Handlers& handlers) {
  handlers.On(Msg::Reqpassportlogin, [](const Reqpassportlogin_Pb& asked, Visit& visit) {
    const auto session = visit.realm.accounts.Enter(asked.act(), asked.pwd(), asked.sid());
    AnswerSession(visit, Msg::Respassportlogin, session, kExpired);
  });
  handlers.On(Msg::Reqnotuserlogin_Pb, [](const Reqnotuserlogin_Pb& asked, Visit& visit) {
    AnswerSession(visit, Msg::Resnotuserlogin_Pb,
                  visit.realm.accounts.EnterAsGuest(asked.mac(), asked.sid()), kExpired);
  });
  handlers.On(Msg::Reqpassportregister_Pb, BindGuest);
  handlers.On(Msg::Reqperson_Pb, ListRoles);
  handlers.On(Msg::Reqlogin_Pb, LogIn);
  handlers.On(Msg::Reqactivation_Pb, CreateRole);
  handlers.On(Msg::Reqcheckname_Pb, [](const Reqcheckname_Pb& asked, Visit& visit) {
    if (!IsFree(asked.name(), visit)) visit.Refuse(NameIsTaken);
  });
  handlers.On(Msg::Req_rename_Pb, [](const Reqcheckname_Pb& asked, Visit& visit) {
    if (!IsFree(asked.name(), visit)) return visit.Refuse(NameIsTaken);
    auto& main = visit.ChangeMain();
    const int price = visit.realm.rows.Setting("change_name_need_gold");
    if (main.change_name() < 1 && !visit.Pay({{ItemType::Gold, 0, price}})) return;
    main.set_change_name(std::max(0, main.change_name() - 1));
    main.set_name(asked.name());
  });
}

}  // namespace game::world
