#include "engine/web/WebWorker.h"

#include <curl/curl.h>

#include "engine/storage/Files.h"
#include "engine/text/Numbers.h"
#include "engine/web/Address.h"

namespace engine {
namespace {

constexpr long kMostRedirects = 10;

WebTransfer& Of(void* user) { return *static_cast<WebTransfer*>(user); }

size_t OnHeader(char* data, size_t, size_t size, void* user) {
  WebAnswer& answer = Of(user).answer;
  const std::string_view line = Trimmed({data, size});
  if (line.starts_with("HTTP/")) {  // each redirect begins anew
    answer.headers.clear();
    answer.error = line.substr(std::min(line.find(' ') + 1, line.size()));
  } else if (const size_t colon = line.find(':'); colon != line.npos) {
    answer.headers.emplace_back(Trimmed(line.substr(0, colon)), Trimmed(line.substr(colon + 1)));
  }
  return size;
}

size_t OnBody(char* data, size_t, size_t size, void* user) {
  WebTransfer& transfer = Of(user);
  if (transfer.answer.body.size() + size > transfer.question.limit) return 0;
  transfer.answer.body.append(data, size);
  return size;
}

int OnProgress(void* user, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
  WebTransfer& transfer = Of(user);
  transfer.expected = expected;
  transfer.received = received;
  return 0;
}

std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields) {
  std::string text;
  for (const auto& [name, value] : fields) {
    if (!text.empty()) text += '&';
    text += Escaped(name) + "=" + Escaped(value);
  }
  return text;
}

}  // namespace

struct WebWorker::Running {
  CURLM* multi = nullptr;
  CURL* easy = nullptr;
  curl_slist* headers = nullptr;
  std::string posted;
  Transfer transfer;

  Running(CURLM* multi, Transfer shared)
      : multi(multi), easy(curl_easy_init()), transfer(std::move(shared)) {
    const WebQuestion& question = transfer->question;
    Set(CURLOPT_URL, Sendable(question.address).c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_FOLLOWLOCATION, 1L);
    Set(CURLOPT_MAXREDIRS, kMostRedirects);
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_CONNECTTIMEOUT, 0L + 24 * 3600);  // the client itself counts the silence
    Set(CURLOPT_MAXFILESIZE_LARGE, curl_off_t(question.limit));
    if (IsOnThisMachine(question.address)) Set(CURLOPT_PROXY, "");
    Set(CURLOPT_HEADERFUNCTION, OnHeader);
    Set(CURLOPT_WRITEFUNCTION, OnBody);
    Set(CURLOPT_XFERINFOFUNCTION, OnProgress);
    Set(CURLOPT_NOPROGRESS, 0L);
    for (const auto option : {CURLOPT_HEADERDATA, CURLOPT_WRITEDATA, CURLOPT_XFERINFODATA}) {
      Set(option, transfer.get());
    }
    Set(CURLOPT_PRIVATE, this);
    if (question.post || !question.form.empty()) {
      posted = question.post ? *question.post : FormText(question.form);
      Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(posted.size()));
      Set(CURLOPT_POSTFIELDS, posted.data());
      if (question.post) AddHeader("Content-Type", "application/octet-stream");
      AddHeader("Expect", "");  // else a large body waits a second for leave
    }
    for (const auto& [name, value] : question.headers) AddHeader(name, value);
    Set(CURLOPT_HTTPHEADER, headers);
    curl_multi_add_handle(multi, easy);
  }
  Running(const Running&) = delete;
  ~Running() {
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  void Set(CURLoption option, auto value) { curl_easy_setopt(easy, option, value); }

  void AddHeader(const std::string& name, const std::string& value) {
    const std::string line = name + ":" + (value.empty() ? "" : " " + value);
    // A line break would smuggle in further headers.
    if (line.find_first_of("\r\n") == line.npos) headers = curl_slist_append(headers, line.c_str());
  }
};

WebWorker::WebWorker() {
  static const bool ready = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
  multi = ready ? curl_multi_init() : nullptr;
  if (!multi) throw std::runtime_error("the web cannot be reached from this machine");
  thread = std::thread([this] { Run(); });
}

WebWorker::~WebWorker() {
  {
    const std::lock_guard held(lock);
    quitting = true;
  }
  Wake();
  thread.join();
  running.clear();
  curl_multi_cleanup(multi);
}

void WebWorker::Begin(Transfer transfer) {
  {
    const std::lock_guard held(lock);
    fresh.push_back(std::move(transfer));
  }
  Wake();
}

void WebWorker::Wake() { curl_multi_wakeup(multi); }

std::vector<WebWorker::Transfer> WebWorker::TakeFinished() {
  const std::lock_guard held(lock);
  return std::exchange(finished, {});
}

void WebWorker::Run() {
  while (true) {
    std::vector<Transfer> begun;
    {
      const std::lock_guard held(lock);
      if (quitting) return;
      begun.swap(fresh);
    }
    for (Transfer& transfer : begun) Start(std::move(transfer));
    EndAbandoned();

    int count = 0;
    curl_multi_perform(multi, &count);
    while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
      if (message->msg != CURLMSG_DONE) continue;
      Running* over = nullptr;
      long status = 0;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &over);
      curl_easy_getinfo(message->easy_handle, CURLINFO_RESPONSE_CODE, &status);
      WebAnswer& answer = over->transfer->answer;
      answer.status = int(status);
      if (message->data.result != CURLE_OK) {
        const bool large = message->data.result == CURLE_WRITE_ERROR;
        answer.error = large ? "the answer is too large" : curl_easy_strerror(message->data.result);
      } else if (status < 400) {
        answer.error.clear();
      } else if (answer.error.empty()) {
        answer.error = std::to_string(status);
      }
      Finish(over->transfer);
      std::erase_if(running, [&](const auto& one) { return one.get() == over; });
    }
    curl_multi_poll(multi, nullptr, 0, 60'000, nullptr);
  }
}

void WebWorker::Start(Transfer transfer) {
  if (!transfer->file) {
    running.push_back(std::make_unique<Running>(multi, std::move(transfer)));
    return;
  }
  auto bytes = transfer->file->empty() ? std::nullopt : Files::Read(*transfer->file);
  transfer->answer.status = bytes ? 200 : 404;
  if (!bytes) transfer->answer.error = "404 Not Found";
  transfer->answer.body = std::move(bytes).value_or("");
  Finish(transfer);
}

void WebWorker::Finish(const Transfer& transfer) {
  const std::lock_guard held(lock);
  finished.push_back(transfer);
  transfer->finished = true;
}

void WebWorker::EndAbandoned() {
  std::erase_if(running, [this](const auto& one) {
    const Transfer& transfer = one->transfer;
    if (!transfer->cancelled && !transfer->tooSilent) return false;
    transfer->answer.error = transfer->cancelled ? "cancelled" : "the server does not answer";
    Finish(transfer);
    return true;
  });
}

}  // namespace engine
