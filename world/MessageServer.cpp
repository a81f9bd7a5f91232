/*
 * Answers the game's or the country war's messages, depending on the kind given at the start.
 * Serve decodes head and body, AnswerTo takes the realm's lock and finds the role, and Answer runs
 * the handler or falls back on the answer kept with the role. A refusal undoes the role's changes.
 * Pushed messages and the role's news follow the answer, and the role is saved before the replies
 * are packed.
 */
#include "world/MessageServer.h"

#include <google/protobuf/descriptor.h>

#include "engine/base/Log.h"
#include "engine/storage/Saves.h"
#include "engine/text/Format.h"
#include "net/Reply.h"
#include "net/messages/Common.pb.h"
#include "world/rules/Life.h"
#include "world/rules/cards/Strength.h"

namespace game::world {
namespace {

using engine::Format;
using engine::Log;

HttpAnswer Pack(const std::vector<std::pair<int, std::string>>& messages) {
  const ReplyBytes bytes = WriteReply(messages);
  return {bytes.body, bytes.headLengths};
}

}  // namespace

MessageServer::MessageServer(Realm& realm, Kind kind)
    : door(realm.trouble, [this](const HttpQuestion& question) { return Serve(question); }),
      realm(realm),
      kind(kind),
      answers(kind == Game ? realm.game : realm.war),
      handlers(answers.protocol, realm.hooks) {
  kind == Game ? AddGameHandlers(handlers) : AddWarHandlers(handlers);
}

HttpAnswer MessageServer::Serve(const HttpQuestion& question) {
  // An unreadable length becomes -1, which as size_t is the largest number, so the check below
  // turns it away.
  const size_t headLength = size_t(engine::ToInt(question.headLength, -1));
  const std::string_view bytes = question.body;
  ProtocolBuf::Order_Pb head;
  if (headLength > bytes.size() || !Decode(bytes.substr(0, headLength), head)) {
    return {.body = "no head", .status = 400};
  }
  const ProtocolInfo* row = answers.protocol.Find(head.id());
  // A row can also be found by an id other than its request's, and such a message is not for a
  // server to answer.
  if (!row || row->reqId != head.id()) {
    Log::Error(Format("the local world was asked {0}, which is no request", head.id()));
    return Pack({});
  }
  // Without a request type the handler gets null, and bytes behind the head are ignored.
  std::unique_ptr<Message> body(row->reqType ? row->reqType->New() : nullptr);
  if (body && !Decode(bytes.substr(headLength), *body)) return {.body = "no body", .status = 400};
  HttpAnswer answer = AnswerTo(head, body.get());
  engine::Saves::Finish();  // what he is told of is kept, and the game goes on meanwhile
  return answer;
}

HttpAnswer MessageServer::AnswerTo(const ProtocolBuf::Order_Pb& head, const Message* body) {
  const std::lock_guard held(realm.lock);
  Role* role = WhoAsks(head);
  // A visit needs a role even when the login has expired, so the stranger's is used to carry the
  // report.
  Visit visit(realm, role ? *role : realm.roles.Stranger());
  visit.id = head.id();
  visit.session = head.sess_id();
  if (!role) {
    AddReport(LoginExpired, visit);
    return Pack(visit.replies);
  }
  // The stranger is shared by those without a login, so he is neither marked present nor caught
  // up.
  if (role != &realm.roles.Stranger()) {
    role->isPresent = true;
    Visiting(realm, *role, CatchUp);
  }
  Answer(body, visit);
  // The pushes come after the answer, since a refusal clears the replies and would take them
  // along.
  AddPushes(visit);
  realm.roles.Save(*role);
  return Pack(visit.replies);
}

Role* MessageServer::WhoAsks(const ProtocolBuf::Order_Pb& head) const {
  // A login is handled as a stranger's even if it names a uid, so an expired session cannot keep a
  // player from opening a new one.
  const bool opensSession =
      kind == Game && (head.id() == Msg::Reqpassportlogin || head.id() == Msg::Reqnotuserlogin_Pb);
  if (head.uid().empty() || opensSession) return &realm.roles.Stranger();
  const auto isHis = [&](const std::string& key) {
    return realm.accounts.Of(key).uid == head.uid();
  };
  // Both keys must belong to the account of this uid. Otherwise the result is null, which the
  // caller reports as an expired login.
  return isHis(head.sess_id()) && isHis(head.verfy()) ? realm.roles.Find(head.uid()) : nullptr;
}

void MessageServer::Answer(const Message* body, Visit& visit) {
  const auto run = [&] {
    handlers.Run(visit.id, body, visit);
    // Cards are told again and the change hooks run only if the handler was not refused and
    // changed the role.
    if (visit.refused || !visit.role.HasChanged()) return;
    RetellCards(visit);
    for (const Hooks::Step& step : visit.realm.hooks.changes) step(visit);
  };
  // A failure inside run becomes a refusal, so changes made halfway are undone as well.
  if (!engine::Guarded(run, [&] { return Format("the local world, asked {0}", visit.id); })) {
    visit.Refuse();
  }
  if (visit.refused) return AnswerRefused(visit);
  if (visit.answered) return;
  const Kept& kept = kind == Game ? visit.role.game : visit.role.war;
  // No handler has answered, so the role's kept message goes out as it stands.
  if (const auto answer = kept.Find(visit.id)) {
    return visit.AnswerByNumber(answers.ReplyTo(visit.id), *answer);
  }
  Log::Error(Format("the local world has no answer to {0}: world/answers/{1}{0}.txt is missing",
                    visit.id, kind == Game ? "" : "war/"));
}

void MessageServer::AnswerRefused(Visit& visit) {
  visit.role.Undo();
  // Replies written so far may tell of what was just undone.
  visit.replies.clear();
  const auto no = answers.IsKnown(visit.id) ? answers.Make(visit.id) : nullptr;
  // Where the reply has a field is_ok, it is sent with 0, so the client gets the reply it waits
  // for. A report may follow it.
  if (const auto* isOk = no ? no->GetDescriptor()->FindFieldByName("is_ok") : nullptr) {
    no->GetReflection()->SetInt32(no.get(), isOk, 0);
    visit.AnswerByNumber(answers.ReplyTo(visit.id), *no);
  }
  if (*visit.refused != NoReport) AddReport(*visit.refused, visit);
}

void MessageServer::AddReport(Report why, Visit& visit) const {
  ProtocolBuf::Resreport_Pb report;
  report.set_reportmsg(std::to_string(why));
  report.set_id(visit.id);
  report.set_serial(0);
  if (why == LoginExpired) report.add_args("登录已失效");
  visit.AnswerByNumber(kind == Game ? Msg::Resreport_Pb.id : WarMsg::Resreport_Pb.id, report);
}

void MessageServer::AddPushes(Visit& visit) {
  // The exchange empties the list, so a push goes out once, to whoever asks next. An expired login
  // returns earlier and leaves the pushes waiting.
  for (const auto& [id, message] : std::exchange(pushes, {})) {
    if (kind == Game) {
      visit.role.Tell(id, *message);
    } else {
      visit.role.war.Learn(id, *message);
      visit.AnswerByNumber(id, *message);
    }
  }
  // The role's news stays with him until his next game reply.
  if (kind == War) return;
  std::ranges::move(std::exchange(visit.role.news, {}), std::back_inserter(visit.replies));
}

void MessageServer::Push(int id, const std::string& text) {
  // The text is parsed before the lock is taken, so the servers wait only while the message is
  // added.
  auto message = answers.Parse(answers.KeyOf(id), text, Format("message {0}", id));
  const std::lock_guard held(realm.lock);
  pushes.emplace_back(id, std::move(message));
}

}  // namespace game::world
