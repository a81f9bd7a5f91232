/*
 * Serves HTTP through libmicrohttpd and lets the test decide each reply. The library calls
 * `Handle` several times per request, which gathers a `Question`, passes it to `Ask` and queues
 * the reply. `Ask` runs on the connection's thread, so one mutex guards the questions and the hold
 * that the test's thread also uses.
 */
#pragma once
#include <microhttpd.h>

#include <condition_variable>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

/// A web server on a free port of this machine. It answers what the test says, on a thread for each
/// connection, and keeps what it was asked.
class TestWeb {
 public:
  using Headers = std::vector<std::pair<std::string, std::string>>;
  struct Question {
    std::string method, path;
    Headers headers{};
    std::string body;
    // The name must match in case too; the first match wins, and a missing header gives "".
    std::string Header(const std::string& name) const {
      for (const auto& [key, value] : headers) {
        if (key == name) return value;
      }
      return "";
    }
  };
  struct Reply {
    std::string body;
    Headers headers{};
    int status = 200;
  };
  using Answer = std::function<Reply(const Question&)>;

  explicit TestWeb(Answer answer) : answer(std::move(answer)) {
    // Port 0 lets the system choose; `Address` asks the daemon which one it got.
    daemon = MHD_start_daemon(MHD_USE_INTERNAL_POLLING_THREAD | MHD_USE_THREAD_PER_CONNECTION, 0,
                              nullptr, nullptr, Handle, this, MHD_OPTION_NOTIFY_COMPLETED, Forget,
                              nullptr, MHD_OPTION_END);
    if (!daemon) throw std::runtime_error("no port for the test's web server");
  }
  TestWeb(const TestWeb&) = delete;
  ~TestWeb() {
    // Threads held in `Ask` must be let go first, or stopping the daemon would wait for them
    // without end.
    Release();
    MHD_stop_daemon(daemon);
  }

  std::string Address() const {
    const auto* info = MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT);
    return "http://127.0.0.1:" + std::to_string(info->port) + "/";
  }

  std::vector<Question> Asked() {
    const std::lock_guard lock(mutex);
    return asked;
  }

  /// Answers wait from now on until they are released.
  void Hold() {
    const std::lock_guard lock(mutex);
    held = true;
  }
  void Release() {
    const std::lock_guard lock(mutex);
    held = false;
    released.notify_all();
  }

 private:
  static MHD_Result Handle(void* self, MHD_Connection* connection, const char* path,
                           const char* method, const char*, const char* data, size_t* size,
                           void** state) {
    // The first call for a request has no state yet and brings no body. The `Question` made here
    // is handed back on the later calls.
    if (!*state) {
      *state = new Question{method, path, {}, {}};
      return MHD_YES;
    }
    auto* question = static_cast<Question*>(*state);
    if (*size) {
      question->body.append(data, *size);
      *size = 0;
      return MHD_YES;
    }
    const auto addHeader = [](void* to, MHD_ValueKind, const char* key, const char* value) {
      static_cast<Headers*>(to)->emplace_back(key, value ? value : "");
      return MHD_YES;
    };
    MHD_get_connection_values(connection, MHD_HEADER_KIND, addHeader, &question->headers);
    const Reply reply = static_cast<TestWeb*>(self)->Ask(*question);

    // The library must copy the body, because `reply` is gone before the response has been sent.
    MHD_Response* response = MHD_create_response_from_buffer(
        reply.body.size(), const_cast<char*>(reply.body.data()), MHD_RESPMEM_MUST_COPY);
    for (const auto& [key, value] : reply.headers) {
      MHD_add_response_header(response, key.c_str(), value.c_str());
    }
    const MHD_Result result = MHD_queue_response(connection, unsigned(reply.status), response);
    // This gives up only our own hold on the response; the queued one stays alive until it is
    // sent.
    MHD_destroy_response(response);
    return result;
  }

  static void Forget(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
    // This runs when a request ends, even one broken off early, so the `Question` is freed here
    // and not in `Handle`.
    delete static_cast<Question*>(*state);
  }

  Reply Ask(const Question& question) {
    std::unique_lock lock(mutex);
    // The question is kept before the wait, so `Asked` shows it even while its answer is held.
    asked.push_back(question);
    released.wait(lock, [this] { return !held; });
    // The mutex is held again here, so answers run one at a time, and `answer` must not call
    // `Asked`, `Hold` or `Release`, which would lock it twice.
    return answer(question);
  }

  Answer answer;
  MHD_Daemon* daemon = nullptr;
  std::mutex mutex;
  std::condition_variable released;
  std::vector<Question> asked;
  bool held = false;
};

}  // namespace engine
