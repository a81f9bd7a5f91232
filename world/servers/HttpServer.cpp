/*
 * Answers HTTP requests through libmicrohttpd, which calls in several times per request: first
 * with the headers, then with pieces of the body, at last with none. The question grows across
 * these calls in the state pointer that the library keeps for the request, and is freed when the
 * request ends. The finished question goes to the serve function by way of Trouble, which may
 * delay it, refuse it or garble the body.
 */
#include "world/servers/HttpServer.h"

#include <microhttpd.h>

#include <stdexcept>

#include "engine/base/Log.h"

namespace game::world {
namespace {

constexpr size_t kLargestBody = 16 << 20;

std::string Unescaped(std::string text) {
  // Plus signs go first, so that an escaped one survives: "a+b%2Bc" becomes "a b+c".
  std::ranges::replace(text, '+', ' ');
  text.resize(MHD_http_unescape(text.data()));
  return text;
}

void ReadForm(HttpQuestion& question) {
  std::istringstream fields(question.body);
  // The form is cut before anything is unescaped, so "a=1%262&b" gives a the value "1&2" and b an
  // empty one.
  for (std::string field; std::getline(fields, field, '&');) {
    const size_t equals = std::min(field.find('='), field.size());
    const std::string value = equals < field.size() ? field.substr(equals + 1) : "";
    question.fields[Unescaped(field.substr(0, equals))] = Unescaped(value);
  }
}

std::string HeaderOf(MHD_Connection* connection, const char* name) {
  const char* value = MHD_lookup_connection_value(connection, MHD_HEADER_KIND, name);
  return value ? value : "";
}

MHD_Result AddField(void* question, MHD_ValueKind, const char* name, const char* value) {
  static_cast<HttpQuestion*>(question)->fields[name] = value ? value : "";
  return MHD_YES;
}

}  // namespace

/// What the library calls.
struct HttpServer::Calls {
  static MHD_Result Take(void* server, MHD_Connection* connection, const char* path,
                         const char* /*method*/, const char* /*version*/, const char* data,
                         size_t* size, void** state) {
    // The first call brings no body yet. Returning without an answer lets the library read on.
    if (!*state) {
      *state = new HttpQuestion{path, {}, HeaderOf(connection, "HEAD_LENGTH"), {}};
      return MHD_YES;
    }
    auto& question = *static_cast<HttpQuestion*>(*state);
    if (*size == 0) return Answer(*static_cast<HttpServer*>(server), connection, question);
    if (question.body.size() + *size > kLargestBody) return MHD_NO;
    // The size must be set to 0 after this, which tells the library that the whole piece was used.
    question.body.append(data, *size);
    *size = 0;
    return MHD_YES;
  }

  static MHD_Result Answer(HttpServer& self, MHD_Connection* connection, HttpQuestion& question) {
    MHD_get_connection_values(connection, MHD_GET_ARGUMENT_KIND, AddField, &question);
    if (HeaderOf(connection, "Content-Type").starts_with("application/x-www-form-urlencoded")) {
      ReadForm(question);
    }
    const int socket =
        MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
    // This 500 stands unless serve returns an answer to replace it.
    HttpAnswer answer{.body = "", .status = 500};
    const auto serve = [&] {
      engine::Guarded([&] { answer = self.serve(question); },
                      [&] { return "the local world at " + question.path; });
    };
    if (!self.trouble.Outlast(socket, self.closing, serve)) return MHD_NO;

    const std::string body = self.trouble.Garbled(std::move(answer.body));
    // The library may still be sending after this method has returned and its local body is gone,
    // hence the copy.
    MHD_Response* response = MHD_create_response_from_buffer(
        body.size(), const_cast<char*>(body.data()), MHD_RESPMEM_MUST_COPY);
    if (!answer.headLengths.empty()) {
      MHD_add_response_header(response, "HEAD_LENGTH", answer.headLengths.c_str());
    }
    const MHD_Result result = MHD_queue_response(connection, unsigned(answer.status), response);
    // This gives up only our own hold on the response; the queued one keeps its own.
    MHD_destroy_response(response);
    return result;
  }

  static void Forget(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
    delete static_cast<HttpQuestion*>(*state);
  }
};

HttpServer::HttpServer(Trouble& trouble, Serve serve, int port)
    : trouble(trouble), serve(std::move(serve)), port(port) {}

void HttpServer::Open() {
  if (daemon) return;
  closing = false;
  daemon =
      MHD_start_daemon(MHD_USE_INTERNAL_POLLING_THREAD | MHD_USE_THREAD_PER_CONNECTION, 0, nullptr,
                       nullptr, Calls::Take, this, MHD_OPTION_LISTEN_SOCKET, port.Listen(),
                       MHD_OPTION_NOTIFY_COMPLETED, Calls::Forget, nullptr, MHD_OPTION_END);
  if (!daemon) throw std::runtime_error("a server of the local world does not start");
}

void HttpServer::Close() {
  if (!daemon) return;
  // This has to come before the stop, which waits for the visitors' threads: those held back in
  // Outlast leave only once they see it.
  closing = true;
  MHD_stop_daemon(daemon);
  daemon = nullptr;
}

}  // namespace game::world
