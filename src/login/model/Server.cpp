#include "login/model/Server.h"

#include "app/text/GMString.h"
#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"

namespace game {

using namespace engine;

namespace {

bool HasAll(const Json& json, const char* what, std::initializer_list<const char*> keys) {
  for (const char* key : keys) {
    if (json.Has(key)) continue;
    Log::Warn(Format("the web platform tells of {0} without its \"{1}\"", what, key));
    return false;
  }
  return true;
}

std::string UrlOf(const Json& json) {
  const std::string url = json.Text("url");
  const bool isWhole = url.starts_with("http://") || url.starts_with("https://");
  return isWhole ? url : "http://" + url;
}

}  // namespace

std::optional<Server> Server::Read(const Json& json) {
  if (!HasAll(json, "a zone", {"id", "name", "sname", "url", "status"})) return {};
  return Server{json.Int("id"), json.Text("name"), json.Text("sname"), UrlOf(json),
                json.Int("status")};
}

std::optional<UserServer> UserServer::Read(const Json& json) {
  if (!HasAll(json, "a role", {"name", "sname", "url", "status", "info", "action_time"})) return {};
  const TextParts role(json.Text("info"), ':');
  return UserServer{json.Text("name"), json.Text("sname"), UrlOf(json), json.Int("status"),
                    role.Text(0),      role.Text(1),       role.Text(2)};
}

std::optional<StopNotice> StopNotice::Read(const Json& json) {
  if (!HasAll(json, "a notice", {"title", "content", "url", "start_time", "stop_time"})) return {};
  return StopNotice{GMString(json.Text("title")), GMString(json.Text("content")), json.Text("url"),
                    json.Int("start_time"), json.Int("stop_time")};
}

ResGetLastLogin ResGetLastLogin::Read(const Json& json) {
  ResGetLastLogin answer;
  if (const auto server = json.Object("server")) answer.server = Server::Read(*server);
  if (const auto notice = json.Object("stop_notice"))
    answer.stop_notice = StopNotice::Read(*notice);
  answer.inner = json.Int("inner") == 1;
  return answer;
}

std::optional<ResGetServer> ResGetServer::Read(const Json& json) {
  if (!HasAll(json, "zones", {"max"})) return {};
  ResGetServer answer{.max = std::max(0, json.Int("max"))};
  for (const Json& one : json.List("servers")) {
    if (auto server = Server::Read(one)) answer.servers.push_back(std::move(*server));
  }
  for (const Json& one : json.List("user")) {
    if (auto role = UserServer::Read(one)) answer.user.push_back(std::move(*role));
  }
  return answer;
}

}  // namespace game
