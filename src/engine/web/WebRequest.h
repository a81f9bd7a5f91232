#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Owner.h"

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

struct WebQuestion {
  std::string address;
  std::vector<std::pair<std::string, std::string>> headers;
  std::optional<std::string> post;                                  // raw bytes
  std::vector<std::pair<std::string, std::string>> form;            // ordered form fields
  size_t limit = 64 << 20;                                          // largest body
  double silence = 30;                                              // seconds without a byte
};

/// One question over HTTP. The answer is handed over at the start of a later frame, in the order of
/// finishing. Dropping the handle cancels. A routine can wait for it: `co_await request`.
class WebRequest {
 public:
  WebRequest() = default;
  WebRequest(WebQuestion question, std::function<void(const WebAnswer&)> done = {});
  bool IsDone() const;
  const WebAnswer& Answer() const;  // once done
  float Progress() const;           // 0 to 1
  void Cancel();
  void Detach();  // goes on alone

  auto operator co_await() const;

  /// How many are in flight; a play's clock stands still meanwhile.
  static int InFlight();

 private:
  struct State;
  std::shared_ptr<State> state;
};

}  // namespace engine
