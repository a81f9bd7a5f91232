#include "net/web/AskWeb.h"

#include "app/log/Debugger.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"

namespace game {

AskWeb::AskWeb(std::string address, WebTexts texts) : texts(texts) {
  question.address = std::move(address);
}

AskWeb::AskWeb(WebQuestion question, WebTexts texts)
    : question(std::move(question)), texts(texts) {}

void AskWeb::Begin() {
  request = WebRequest(question, [this](const WebAnswer& reply) {
    Read(reply);
    GoOn();
  });
}

void AskWeb::Read(const WebAnswer& reply) {
  // What follows the "?" may open an account, and so may the answer.
  const std::string page = question.address.substr(0, question.address.find('?'));
  Log::Write(Format("{0} answered with status {1}", page, reply.status));

  const bool failed = !reply.Ok();
  if (failed && texts.logged) Debugger::LogError(Format(texts.logged, reply.error));
  if (failed || reply.body.empty()) {
    const auto text = failed ? texts.failed : texts.empty;
    const std::string reason = failed && texts.withReason ? reply.error : "";
    if (text) Service<WebTrouble>().onTrouble.Raise(*text, reason);
    return;
  }
  answer = Json::Parse(reply.body);
  if (answer) return;
  Log::Warn(Format("{0} answered with something else than a JSON object", page));
  if (texts.empty) Service<WebTrouble>().onTrouble.Raise(*texts.empty, "");
}

}  // namespace game
