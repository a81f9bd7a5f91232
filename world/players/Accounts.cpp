#include "world/players/Accounts.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Saves.h"
#include "engine/text/Numbers.h"
#include "engine/text/Utf8.h"

namespace game::world {
namespace {

using namespace engine;

constexpr int kRounds = 20'000;
constexpr int kHashBytes = 32;
constexpr char kAccountMark = 'w';
constexpr size_t kIdLength = 12;

std::string HashOf(const std::string& password, const std::string& salt) {
  std::string hash(kHashBytes, '\0');
  PKCS5_PBKDF2_HMAC(password.data(), int(password.size()),
                    reinterpret_cast<const unsigned char*>(salt.data()), int(salt.size()), kRounds,
                    EVP_sha256(), kHashBytes, reinterpret_cast<unsigned char*>(hash.data()));
  return ToBase64(hash);
}

/// Earlier clients garbled each rare character, such as an emoji, into two of the last ones below
/// U+10000, never the same way. Returns whether that is how the known name came from this one.
bool WasGarbled(std::string_view known, std::string_view name) {
  const auto isGarbled = [&] { return !known.empty() && TakeCharacter(known) >> 7 == 0xFF80 >> 7; };
  while (!name.empty()) {
    const char32_t character = TakeCharacter(name);
    const bool isSame = character > 0xFFFF ? isGarbled() && isGarbled()
                                           : !known.empty() && TakeCharacter(known) == character;
    if (!isSame) return false;
  }
  return known.empty();
}

}  // namespace

Accounts::Accounts(std::string path, Secrets& secrets) : file(std::move(path)), secrets(secrets) {
  Saves::Finish();
  if (!Files::Exists(file)) return;
  try {
    const auto all = nlohmann::json::parse(Files::Read(file).value_or(""));
    for (const auto& [name, account] : all.at("accounts").items()) {
      accounts.emplace(name, Account{account.at("id"), account.at("salt"), account.at("hash")});
    }
    lastZones = all.at("zones");
  } catch (const std::exception& fault) {
    accounts.clear();
    Saves::SetAside(file, fault.what());
  }
}

void Accounts::Save() const {
  nlohmann::json all = {{"accounts", nlohmann::json::object()}, {"zones", lastZones}};
  for (const auto& [name, account] : accounts) {
    // Keeps the first of each name; a second one comes back with its roles.
    all["accounts"].emplace(
        name, nlohmann::json{{"id", account.id}, {"salt", account.salt}, {"hash", account.hash}});
  }
  Saves::Write(file, all.dump(2));
}

Accounts::Result Accounts::Register(const std::string& typed, const std::string& password) {
  const std::string name(Trimmed(typed));
  if (name.empty() || name.find('|') != name.npos || password.empty()) return {kNotAllowed};
  for (const auto& [known, account] : accounts) {
    if (known == name || WasGarbled(known, name)) return {kNameTaken};
  }
  const std::string salt = secrets.New();
  // The id is drawn, not counted up: roles may still belong to an account whose record was lost.
  const std::string id = kAccountMark + Md5(salt).substr(0, kIdLength);
  const auto made = accounts.emplace(name, Account{id, salt, HashOf(password, salt)});
  Save();
  if (Saves::Finish()) return Admit(id);
  accounts.erase(made);
  Save();
  return {kNotKept};
}

Accounts::Result Accounts::LogIn(const std::string& typed, const std::string& password) {
  const std::string name(Trimmed(typed));
  bool isKnown = false;
  std::vector<std::string> ids, garbled;
  for (const auto& [known, account] : accounts) {
    if (known != name && !WasGarbled(known, name)) continue;
    isKnown = true;
    if (HashOf(password, account.salt) == account.hash)
      (known == name ? ids : garbled).push_back(account.id);
  }
  ids.insert(ids.end(), garbled.begin(), garbled.end());
  if (ids.empty()) return {isKnown ? kWrongPassword : kNoSuchName};
  Result result = Admit(ids.front());
  result.twins.assign(ids.begin() + 1, ids.end());
  return result;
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

std::optional<std::string> Accounts::EnterAsGuest(const std::string& device,
                                                  const std::string& zone) {
  const auto isNamed = [&](const auto& account) { return account.second.id == device; };
  if (std::ranges::any_of(accounts, isNamed)) return {};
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

void Accounts::SetRole(const std::string& session, const std::string& uid) {
  if (sessions.contains(session)) sessions[session].uid = uid;
}

std::string Accounts::LoginOf(const std::string& id) const {
  const auto isHis = [&](const auto& account) { return account.second.id == id; };
  const auto found = std::ranges::find_if(accounts, isHis);
  if (found == accounts.end()) return {};
  const auto& [name, account] = *found;
  return nlohmann::json{{"name", name}, {"salt", account.salt}, {"hash", account.hash}}.dump();
}

void Accounts::Restore(const std::string& id, const std::string& login) {
  const auto isKnown = [&](const auto& account) { return account.second.id == id; };
  if (login.empty() || std::ranges::any_of(accounts, isKnown)) return;
  const auto known = nlohmann::json::parse(login);
  accounts.emplace(known.at("name"), Account{id, known.at("salt"), known.at("hash")});
  Save();
}

std::string Accounts::LastZone(const std::string& account) const {
  const auto found = lastZones.find(account);
  return found == lastZones.end() ? "" : found->second;
}

}  // namespace game::world
