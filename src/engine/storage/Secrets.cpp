#include "engine/storage/Secrets.h"

#include <libsecret/secret.h>

#include <map>

#include "engine/base/Log.h"

namespace engine {
namespace {

std::optional<std::map<std::string, std::string>>& Memory() {
  static std::optional<std::map<std::string, std::string>> secrets;
  return secrets;
}

const SecretSchema& Schema() {
  static const SecretSchema schema = [] {
    SecretSchema made{};
    made.name = "three-kingdoms.Account";
    made.attributes[0] = {"account", SECRET_SCHEMA_ATTRIBUTE_STRING};
    return made;
  }();
  return schema;
}

// The service's own words may hold what it was given, so that only the fact is logged.
void Report(GError* error, const char* what) {
  if (!error) return;
  Log::Warn(std::string("the desktop's secret service did not ") + what);
  g_error_free(error);
}

}  // namespace

void Secrets::Keep(const std::string& name, const std::string& secret) {
  if (Memory()) {
    (*Memory())[name] = secret;
    return;
  }
  GError* error = nullptr;
  secret_password_store_sync(&Schema(), SECRET_COLLECTION_DEFAULT, name.c_str(), secret.c_str(),
                             nullptr, &error, "account", name.c_str(), nullptr);
  Report(error, "keep a secret");
}

std::optional<std::string> Secrets::Get(const std::string& name) {
  if (Memory()) {
    const auto found = Memory()->find(name);
    return found == Memory()->end() ? std::nullopt : std::optional(found->second);
  }
  GError* error = nullptr;
  gchar* found =
      secret_password_lookup_sync(&Schema(), nullptr, &error, "account", name.c_str(), nullptr);
  Report(error, "answer");
  if (!found) return {};
  std::string secret = found;
  secret_password_free(found);
  return secret;
}

void Secrets::Forget(const std::string& name) {
  if (Memory()) {
    Memory()->erase(name);
    return;
  }
  GError* error = nullptr;
  secret_password_clear_sync(&Schema(), nullptr, &error, "account", name.c_str(), nullptr);
  Report(error, "forget a secret");
}

void Secrets::KeepInMemory() { Memory().emplace(); }

}  // namespace engine
