#include "engine/text/Utf8.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Login.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"

// The road in: a session in a zone, the roles there, a new role, the login of one.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr size_t kLongestName = 8;
// Nobody can be named like one of the great of this time.
constexpr std::string_view kTakenNames[] = {"刘备", "曹操", "孙权", "关羽", "张飞", "诸葛亮"};

// What the answer to a login says.
constexpr int kLoggedIn = 1, kNoRole = -2;

bool IsFree(const std::string& name, Visit& visit) {
  const size_t length = engine::CharacterCount(name);
  const bool isWord = name.find_first_of(" |^\r\n\t") == name.npos;
  return length > 0 && length <= kLongestName && isWord && !visit.realm.roles.Named(name) &&
         !std::ranges::count(kTakenNames, name);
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
  Accounts& accounts = visit.realm.accounts;
  const auto account = asked.is_new() == 1 ? accounts.Register(asked.act(), asked.pwd())
                                           : accounts.LogIn(asked.act(), asked.pwd());
  if (account.ret != 1) {
    return AnswerSession(visit, Msg::Respassportregister_Pb, {},
                         asked.is_new() == 1 ? "账号已被使用" : "账号或密码错误");
  }
  visit.realm.roles.Move(visit.role.account, account.id);
  AnswerSession(visit, Msg::Respassportregister_Pb,
                accounts.Enter(account.id, account.token, visit.role.zone), "");
}

void ListRoles(const Reqperson_Pb& asked, Visit& visit) {
  Resperson_Pb answer;
  answer.set_ret(1);
  const std::string zone = visit.realm.accounts.Of(visit.session).zone;
  for (const Role* role : visit.realm.roles.In(zone, asked.account())) {
    const auto main = role->game.Read(Msg::Requsermain_Pb);
    Person& person = *answer.add_person();
    person.set_uid(role->uid);
    person.set_name(main.name());
    person.set_lv(main.lv());
  }
  visit.Answer(Msg::Resperson_Pb, answer);
}

void LogIn(const Reqlogin_Pb& asked, Visit& visit) {
  const std::string zone = visit.realm.accounts.Of(visit.session).zone;
  auto roles = visit.realm.roles.In(zone, asked.account());
  if (!asked.use_id().empty()) {
    std::erase_if(roles, [&](const Role* role) { return role->uid != asked.use_id(); });
  }
  Reslogin_Pb answer;
  answer.set_ret(roles.empty() ? kNoRole : kLoggedIn);
  answer.set_uid(roles.empty() ? "" : roles.front()->uid);
  answer.set_verfiy(visit.session);
  answer.set_server_time(visit.realm.clock.Seconds());
  if (!roles.empty()) {
    auto& main = roles.front()->game.Change(Msg::Requsermain_Pb);
    main.set_login_count(main.login_count() + 1);
    visit.realm.roles.Save(*roles.front());
  }
  visit.Answer(Msg::Reslogin_Pb, answer);
}

void CreateRole(const Reqactivation_Pb& asked, Visit& visit) {
  const bool isCountry = asked.country() >= 1 && asked.country() <= 3;
  if (!isCountry || !IsFree(asked.name(), visit)) return visit.Refuse();
  const std::string zone = visit.realm.accounts.Of(visit.session).zone;
  Role& role = visit.realm.roles.Create(asked.mac(), zone);
  auto& main = role.game.Change(Msg::Requsermain_Pb);
  main.set_name(asked.name());
  main.set_country(asked.country());
  main.set_register_time(visit.realm.clock.Seconds());
  visit.realm.roles.Save(role);
}

}  // namespace

void AddLogin(Handlers& handlers) {
  handlers.On(Msg::Reqpassportlogin, [](const Reqpassportlogin_Pb& asked, Visit& visit) {
    const auto session = visit.realm.accounts.Enter(asked.act(), asked.pwd(), asked.sid());
    AnswerSession(visit, Msg::Respassportlogin, session, "登录已过期，请重新登录");
  });
  handlers.On(Msg::Reqnotuserlogin_Pb, [](const Reqnotuserlogin_Pb& asked, Visit& visit) {
    AnswerSession(visit, Msg::Resnotuserlogin_Pb,
                  visit.realm.accounts.EnterAsGuest(asked.mac(), asked.sid()), "");
  });
  handlers.On(Msg::Reqpassportregister_Pb, BindGuest);
  handlers.On(Msg::Reqperson_Pb, ListRoles);
  handlers.On(Msg::Reqlogin_Pb, LogIn);
  handlers.On(Msg::Reqactivation_Pb, CreateRole);
  handlers.On(Msg::Reqcheckname_Pb, [](const Reqcheckname_Pb& asked, Visit& visit) {
    if (!IsFree(asked.name(), visit)) visit.Refuse();
  });
  handlers.On(Msg::Req_rename_Pb, [](const Reqcheckname_Pb& asked, Visit& visit) {
    if (!IsFree(asked.name(), visit)) return visit.Refuse(NameIsTaken);
    auto& main = visit.ChangeMain();
    const int price = visit.realm.rows.Setting("change_name_need_gold");
    if (main.change_name() < 1 && !visit.Take({{ItemType::Gold, 0, price}})) {
      return visit.Refuse(TooLittleGold);
    }
    main.set_change_name(std::max(0, main.change_name() - 1));
    main.set_name(asked.name());
  });
}

}  // namespace game::world
