#include "world/players/Accounts.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"

namespace game::world {
namespace {

using namespace engine;

constexpr int kRounds = 20'000;
constexpr int kHashBytes = 32;

std::string HashOf(const std::string& password, const std::string& salt) {
  std::string hash(kHashBytes, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()),
                    reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), kRounds,
                    EVP_sha256(), kHashBytes, reinterpret_cast<unsigned char*>(hash.data()));
  return ToBase64(hash);
}

}  // namespace

Accounts::Accounts(std::string path, Secrets& secrets) : file(std::move(path)), secrets(secrets) {
  if (!Files::Exists(file)) return;
  const auto read = [this] {
    const auto all = nlohmann::json::parse(Files::Read(file).value_or(""));
    for (const auto& [name, account] : all.at("accounts").items()) {
      accounts[name] = {account.at("id"), account.at("salt"), account.at("hash")};
    }
    lastZones = all.at("zones");
  };
  Guarded(read, [this] { return "the accounts in " + file; });
}

void Accounts::Save() const {
  nlohmann::json all = {{"accounts", nlohmann::json::object()}, {"zones", lastZones}};
  for (const auto& [name, account] : accounts) {
    all["accounts"][name] = {{"id", account.id}, {"salt", account.salt}, {"hash", account.hash}};
  }
  if (!Files::Write(file, all.dump(2))) Log::Error("the accounts are not kept");
}

Accounts::Result Accounts::Register(const std::string& name, const std::string& password) {
  if (name.empty() || name.find('|') != name.npos || password.empty()) return {kNotAllowed};
  if (accounts.contains(name)) return {kNameTaken};
  const std::string salt = secrets.New();
  const std::string id = "w" + std::to_string(accounts.size() + 1);
  accounts[name] = {id, salt, HashOf(password, salt)};
  Save();
  return Admit(id);
}

Accounts::Result Accounts::LogIn(const std::string& name, const std::string& password) {
  const auto found = accounts.find(name);
  if (found == accounts.end()) return {kNoSuchName};
  const Account& account = found->second;
  if (HashOf(password, account.salt) != account.hash) return {kWrongPassword};
  return Admit(account.id);
}

Accounts::Result Accounts::LogInGuest(const std::string& device) {
  return Admit("guest-" + device);
}

Accounts::Result Accounts::Admit(const std::string& id) {
  return {1, id, tokens[id] = secrets.New()};
}

std::optional<std::string> Accounts::Enter(const std::string& id, const std::string& token,
                                           const std::string& zone) {
  const auto found = tokens.find(id);
  if (found == tokens.end() || found->second != token) return {};
  return Open({id, zone});
}

std::string Accounts::EnterAsGuest(const std::string& device, const std::string& zone) {
  return Open({device, zone});
}

std::string Accounts::Open(Session session) {
  std::string id = secrets.New();
  if (lastZones[session.account] != session.zone) {
    lastZones[session.account] = session.zone;
    Save();
  }
  sessions[id] = std::move(session);
  return id;
}

Accounts::Session Accounts::Of(const std::string& session) const {
  const auto found = sessions.find(session);
  return found == sessions.end() ? Session() : found->second;
}

std::string Accounts::LastZone(const std::string& account) const {
  const auto found = lastZones.find(account);
  return found == lastZones.end() ? "" : found->second;
}

}  // namespace game::world
