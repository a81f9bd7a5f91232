/*
 * Turns a message number and a body into an HTTP post to one server, and hands what comes back to
 * listeners by number. SendPackage checks the request against the table; Start then files it in
 * requesters under a serial number, or it waits in packageStack while its like is under way.
 * Finish takes the entry out, starts the next waiting one, reads the reply and passes its messages
 * through Deliver and Repeat to registers. ListenOnce narrows this to one exchange and must be
 * called while that exchange is under way or queued.
 */
#include "net/ProtocolClient.h"

#include "app/log/Debugger.h"
#include "app/start/AppData.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "net/HttpBusyness.h"
#include "net/Reply.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

/// Builds the line only when somebody reads it.
void LogMessage(std::string_view pattern, int id, const Message* message) {
  if (!Debugger::Writes("Server")) return;
  Debugger::LogAddKey("Server", Format(pattern, id, Describe(message)));
}

}  // namespace

uint64_t ProtocolClient::SendPackage(int id, std::shared_ptr<const Message> body) {
  if (Engine::IsQuitting()) return 0;
  const ProtocolInfo* info = table.Find(id);
  // An entry without a request number describes a message that can be heard but not asked for.
  if (!info || info->reqId == 0) {
    Debugger::LogErrorAddKey("Server",
                             Format("正在请求的数据，在协议配置中没有找到相关配置！reqId={0}", id));
    return 0;
  }
  // A mismatch is only logged; the request goes out all the same.
  if (!info->RequestMatching(body.get())) {
    Debugger::LogErrorAddKey(
        "Server",
        Format("正在请求的数据，请求的消息体和命令字不匹配，检查配置或逻辑，reqId={0}", id));
  }

  using enum ProtocolInfo::ProtocolType;
  // Sameness means the same table entry. Bodies are not compared, so LosePackage also drops a
  // request that asks for something else.
  const auto same = std::ranges::find_if(
      requesters, [&](const auto& entry) { return entry.second.info == info; });
  const bool underWay = same != requesters.end();
  if (underWay && info->type == LosePackage) {
    LogMessage("同类型（同reqId）正在进行中，根据配置设定丢包,reqId:={0} {1}", id, body.get());
    return same->second.exchange;
  }
  // Counted for queued requests too; Finish or AbandonRequests counts down once for each. A
  // dropped request has returned before this.
  if (info->busyness) Service<HttpBusyness>().BusynessCountIncrement();
  // Counting up first keeps 0 free to mean that nothing was sent.
  Requester requester{info, std::move(body), ++lastExchange, {}};
  if (underWay && info->type == Stack) {
    packageStack.push_back(std::move(requester));
  } else {
    Start(std::move(requester));
  }
  return lastExchange;
}

void ProtocolClient::Start(Requester requester) {
  LogMessage("发送数据包，ReqId={0} {1}", requester.info->reqId, requester.body.get());
  const std::string body = requester.body ? Encode(*requester.body) : std::string();
  const int serial = serialNumber++;
  ProtocolBuf::Order_Pb order;
  order.set_id(requester.info->reqId);
  order.set_length(int(body.size()));
  order.set_serial(serial);
  const AppData& player = AppData::Get();  // both servers know him by the same login
  order.set_uid(player.uid);
  order.set_verfy(player.verfy);
  order.set_sess_id(player.sess_id);
  const std::string head = Encode(order);

  WebQuestion question;
  question.address = url;
  question.headers = {{"HEAD_LENGTH", std::to_string(head.size())}, {"PROTOCOL_TYPE", "1"}};
  // The server splits the post by HEAD_LENGTH: with a head of 40 bytes and a body of 12 it gets 52
  // bytes, the header says 40 and the order's length 12.
  question.post = head + body;
  question.silence = requester.info->timeout;
  Requester& kept = requesters[serial] = std::move(requester);
  kept.web = WebRequest(std::move(question),
                        [this, serial](const WebAnswer& answer) { Finish(serial, answer); });
}

void ProtocolClient::Finish(int serial, const WebAnswer& answer) {
  // Taking the entry out first lets a handler send the same request again without its being held
  // as under way. An abandoned serial is not found and ends here.
  const auto node = requesters.extract(serial);
  if (!node) return;
  const Requester& requester = node.mapped();
  const ProtocolInfo& info = *requester.info;
  if (info.busyness) Service<HttpBusyness>().BusynessCountDescending();
  SendNextQueued(info);

  std::string trouble = answer.error;
  std::vector<Arrival> arrivals;
  if (answer.Ok()) {
    try {
      const std::string headLengths = answer.Header("HEAD_LENGTH");
      if (headLengths.empty()) throw BrokenReply("HEAD_LENGTH is missing");
      // If this throws, arrivals stays empty, so the expected answer is told as missing below.
      arrivals = ReadReply(headLengths, answer.body, table);
    } catch (const BrokenReply& error) {
      // The reply itself may hold what opens an account, so it is told by its size alone.
      trouble = Format("{0}: the reply to {1}, {2} bytes, is broken: {3}", name, info.reqId,
                       answer.body.size(), error.what());
      Log::Error(trouble);
    }
  }
  if (!trouble.empty()) onNetworkAnomaly.Raise(trouble);

  bool answered = false;
  for (Arrival& arrival : arrivals) {
    LogMessage("收到数据包,ResId={0} {1}", arrival.id, arrival.message.get());
    answered |= arrival.id == info.resId;
    Deliver(requester, arrival.id, std::move(arrival.message));
  }
  // If resId is 9 and the reply brings only 18, listeners of 18 get their message and those of 9 a
  // null one.
  if (!answered && info.resId != 0) Deliver(requester, info.resId, nullptr);

  std::erase_if(questions, [&](Question& question) {
    if (question.exchange != requester.exchange) return false;
    // With an observer the subscription lives on, so that Repeat still reaches the handler.
    if (!observer) question.subscription.End();
    return true;
  });
}

void ProtocolClient::SendNextQueued(const ProtocolInfo& info) {
  // The search runs from the front, so equal requests leave in the order they came.
  const auto next = std::ranges::find(packageStack, &info, &Requester::info);
  if (next == packageStack.end()) return;
  Requester requester = std::move(*next);
  packageStack.erase(next);
  Start(std::move(requester));
}

void ProtocolClient::Deliver(const Requester& requester, int id,
                             std::shared_ptr<const Message> message) {
  const Answer answer{id, std::move(message), requester.body, requester.exchange};
  if (observer) observer->Delivering(answer);
  Repeat(answer);
}

void ProtocolClient::Repeat(const Answer& answer) {
  const auto listeners = registers.find(answer.id);
  if (listeners != registers.end()) listeners->second.Raise(answer);
}

Subscription ProtocolClient::Listen(Referable& owner, int resId, Handler handler) {
  if (observer) observer->Listening(owner, resId);
  if (Debugger::Writes("Server")) Debugger::LogAddKey("Server", Format("注册收听器:{0}", resId));
  return registers[resId].Add(owner, std::move(handler));
}

void ProtocolClient::ListenOnce(Referable& owner, uint64_t exchange, int resId,
                                std::type_index line, Handler handler) {
  // A finished exchange, or 0, can bring nothing more, so the handler is not kept.
  if (!FindExchange(exchange)) return;
  const bool known = std::ranges::any_of(questions, [&](const Question& question) {
    return question.exchange == exchange && question.resId == resId && question.owner == &owner &&
           question.line == line;
  });
  if (known) return;
  const auto ifItsOwn = [exchange, handler = std::move(handler)](const Answer& answer) {
    if (answer.exchange == exchange) handler(answer);
  };
  questions.push_back({exchange, resId, owner, line, Listen(owner, resId, ifItsOwn)});
}

const ProtocolClient::Requester* ProtocolClient::FindExchange(uint64_t exchange) const {
  for (const auto& [serial, requester] : requesters) {
    if (requester.exchange == exchange) return &requester;
  }
  const auto queued = std::ranges::find(packageStack, exchange, &Requester::exchange);
  return queued == packageStack.end() ? nullptr : &*queued;
}

void ProtocolClient::AbandonRequests() {
  const auto endBusyness = [](const Requester& requester) {
    if (requester.info->busyness) Service<HttpBusyness>().BusynessCountDescending();
  };
  // The map is emptied before the loop, so an entry is neither found nor counted down twice.
  for (const auto& [serial, requester] : std::exchange(requesters, {})) endBusyness(requester);
  for (const Requester& requester : std::exchange(packageStack, {})) endBusyness(requester);
  for (Question& question : std::exchange(questions, {})) question.subscription.End();
}

// The table, the observer and lastExchange stay. Exchange numbers run on, so one from before
// cannot match a later request.
void ProtocolClient::Destroy() {
  Debugger::Log(Format("{0}.OnDestroy", name));
  AbandonRequests();
  registers.clear();
  onNetworkAnomaly.Clear();
  url.clear();
  serialNumber = 0;
}

}  // namespace game
