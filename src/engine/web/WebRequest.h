#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Routine.h"

namespace engine {

/// What came back. `error` is empty when all went well; statuses from 400 on are errors.
struct WebAnswer {
  int status = 0;
  std::string body;
  std::string error;
  std::vector<std::pair<std::string, std::string>> headers;
  bool Ok() const { return error.empty(); }
  std::string Header(std::string_view name) const;  // without regard to case; "" when missing
};

/// An address is http or https, or "asset:PATH" for a file that ships with the client.
struct WebQuestion {
  std::string address;
  std::vector<std::pair<std::string, std::string>> headers;
  std::optional<std::string> post;                        // raw bytes
  std::vector<std::pair<std::string, std::string>> form;  // ordered form fields
  size_t limit = 64 << 20;                                // largest body
  double silence = 30;  // seconds without a byte of the answer, on the engine's clock
};

/// One question on its way, as the client and its worker thread share it.
struct WebTransfer;

/// What a routine waits with; gives the answer.
class WebWait : public Wait {
 public:
  explicit WebWait(std::shared_ptr<WebTransfer> transfer) : transfer(std::move(transfer)) {}
  ~WebWait() override;
  bool await_ready() const;
  WebAnswer await_resume() const;
  void Resume() { GoOn(); }

 private:
  bool IsOver() override;  // only a cancelled question is noticed this way
  void Begin() override;
  std::shared_ptr<WebTransfer> transfer;
};

/// One question over HTTP. The answer is handed over at the start of a later frame, in the order of
/// finishing. Dropping the last handle cancels. A routine can wait for it:
/// `const WebAnswer answer = co_await WebRequest({.address = address});`
class WebRequest {
 public:
  WebRequest() = default;
  WebRequest(WebQuestion question, std::function<void(const WebAnswer&)> done = {});
  bool IsDone() const;
  const WebAnswer& Answer() const;  // once done
  float Progress() const;           // 0 to 1
  void Cancel();
  void Detach();  // goes on alone

  WebWait operator co_await() const;

  /// How many are without an answer yet; a play's clock stands still meanwhile.
  static int InFlight();

 private:
  struct Handle;
  std::shared_ptr<Handle> handle;
};

}  // namespace engine
