#pragma once
#include <optional>

#include "app/text/TextId.h"
#include "engine/base/Event.h"
#include "engine/objects/Routine.h"
#include "engine/web/WebRequest.h"
#include "net/web/Json.h"

namespace game {

using namespace engine;

/// The toasts for a question that the web platform does not answer. A text that is left out shows
/// no toast.
struct WebTexts {
  std::optional<TextId<>> failed;
  std::optional<TextId<>> empty;
  bool withReason = false;       // the reason stands behind the text, in brackets
  const char* logged = nullptr;  // the developers' line for a failure; {0} is the reason
};

/// Told when the player should read why something failed. The toasts listen.
struct WebTrouble {
  Event<TextId<>, const std::string&> onTrouble;  // the text, and the reason or ""
};

/// One question to the web platform, asked within a routine. No answer when it could not be had or
/// is no JSON object; by then the player knows.
///
///     const auto answer = co_await AskWeb(address, {.failed = kNoServers, .empty = kNoServers});
class AskWeb final : public Wait {
 public:
  AskWeb(std::string address, WebTexts texts = {});
  AskWeb(WebQuestion question, WebTexts texts = {});  // with form fields

  bool IsOver() override { return false; }
  std::optional<Json> await_resume() { return std::move(answer); }

 private:
  void Begin() override;
  void Read(const WebAnswer& reply);

  WebQuestion question;
  WebTexts texts;
  WebRequest request;
  std::optional<Json> answer;
};

}  // namespace game
