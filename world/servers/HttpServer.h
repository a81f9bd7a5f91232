#pragma once
#include <atomic>
#include <functional>
#include <map>
#include <string>

#include "world/servers/Port.h"
#include "world/servers/Trouble.h"

struct MHD_Daemon;

namespace game::world {

struct HttpQuestion {
  std::string path;
  std::map<std::string, std::string> fields;  // of the address, and of a posted form
  std::string headLength;                     // how the message servers' clients cut the body
  std::string body;
  std::string Field(const std::string& name) const {
    const auto found = fields.find(name);
    return found == fields.end() ? "" : found->second;
  }
};

struct HttpAnswer {
  std::string body;
  std::string headLengths = {};
  int status = 200;
};

/// One of the world's servers that speak HTTP. Each visitor is served on a thread of his own.
class HttpServer {
 public:
  using Serve = std::function<HttpAnswer(const HttpQuestion&)>;
  HttpServer(Trouble& trouble, Serve serve, int port = 0);
  ~HttpServer() { Close(); }

  std::string Address() const { return "127.0.0.1:" + std::to_string(port.Number()); }
  void Open();
  void Close();  // visitors are refused, those inside are thrown out
  bool IsOpen() const { return daemon != nullptr; }

 private:
  struct Calls;
  Trouble& trouble;
  const Serve serve;
  const Port port;
  MHD_Daemon* daemon = nullptr;
  std::atomic<bool> closing = false;
};

}  // namespace game::world
