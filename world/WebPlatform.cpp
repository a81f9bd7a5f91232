#include "world/WebPlatform.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/messages/Player.pb.h"
#include "world/Scrambled.h"

namespace game::world {
namespace {

using engine::Format;
using engine::ToInt;
using nlohmann::json;

json ReadFacts(const std::string& files) {
  return json::parse(engine::Files::Read(files + "/platform.json").value_or("{}"));
}

/// The zones with the address of the game server; one that cannot be chosen is marked by "1".
std::vector<json> ZonesOf(const json& facts, const std::string& gameUrl) {
  std::vector<json> zones = facts.at("zones");
  for (json& zone : zones) {
    if (!zone.contains("url")) zone["url"] = gameUrl;
    zone.erase("start");
  }
  return zones;
}

struct Credentials {
  std::string name, password;
};

/// Reads "name|password|..." with so many fields behind the password, which may hold bars itself.
Credentials ReadCredentials(const std::string& text, int fieldsBehind) {
  const size_t begin = std::min(text.find('|'), text.size());
  size_t end = text.size();
  while (fieldsBehind-- > 0 && end > begin) end = text.rfind('|', end - 1);
  return {text.substr(0, begin), end > begin ? text.substr(begin + 1, end - begin - 1) : ""};
}

HttpAnswer Say(const json& answer) { return {answer.dump()}; }

}  // namespace

HttpAnswer WebPlatform::Serve(const std::string& path, const HttpQuestion& question) {
  const std::string what = question.Field("a");
  if (path.ends_with("/login.php")) return Say(CheckGuest(Unscrambled(question.Field("p"))));
  if (path.ends_with("/payplatform.php")) return Say({{"status", "1"}, {"pay_platform", "store"}});
  if (what == "getUpNotice") {
    return Say({{"notice", ReadFacts(realm.files).value("app_notice", json::object())}});
  }
  if (what == "getLastLogin") return Say(LastLogin(question.Field("account")));
  if (what == "getInfo") return Say(Zones(question));
  if (what == "addError") return Say({{"status", 1}});
  engine::Log::Error("the local world's web platform was asked " + question.path + " " + what);
  return {.body = "{}", .status = 404};
}

json WebPlatform::LastLogin(const std::string& account) {
  const json facts = ReadFacts(realm.files);
  const auto zones = ZonesOf(facts, realm.gameUrl);
  std::string last = realm.accounts.LastZone(account);
  if (last.empty()) {  // it may have been lost with the file of the accounts
    for (const Role* role : realm.roles.All()) {
      if (role->account == account) last = role->zone;
    }
  }
  const auto found =
      std::ranges::find_if(zones, [&](const json& zone) { return zone.at("sname") == last; });
  json answer = {{"server", found == zones.end() ? zones.front() : *found},
                 {"inner", facts.value("inner", 0)}};
  if (facts.contains("stop_notice")) answer["stop_notice"] = facts["stop_notice"];
  return answer;
}

json WebPlatform::Zones(const HttpQuestion& question) {
  const auto zones = ZonesOf(ReadFacts(realm.files), realm.gameUrl);
  const int first = ToInt(question.Field("start")), last = ToInt(question.Field("end"));
  json answer = {{"max", zones.size()}, {"servers", json::array()}};
  for (const json& zone : zones) {
    const int number = zone.at("id");
    if (number >= first && number <= last) answer["servers"].push_back(zone);
  }
  if (last == 0) answer["user"] = RolesOf(question.Field("account"));
  return answer;
}

json WebPlatform::RolesOf(const std::string& account) {
  json roles = json::array();
  for (const json& zone : ZonesOf(ReadFacts(realm.files), realm.gameUrl)) {
    for (const Role* role : realm.roles.In(zone.at("sname"), account)) {
      const auto main = role->game.Read(Msg::Requsermain_Pb);
      json entry = zone;
      entry["info"] = Format("{0}:{1}:{2}", main.name(), main.lv(), main.vip_lv());
      entry["action_time"] = std::to_string(main.register_time());
      roles.push_back(entry);
    }
  }
  return roles;
}

/// Returns the account of a device. The device may have forgotten who it was, or be another one
/// now: its guest takes over the roles of all others, unless one of them is playing.
std::string WebPlatform::FindGuest(const std::string& device) {
  const std::string own = Accounts::GuestOf(device);
  std::set<std::string> others;
  for (const Role* role : realm.roles.All()) {
    if (!Accounts::IsGuest(role->account) || role->account == own) continue;
    if (role->isPresent) return own;
    others.insert(role->account);
  }
  for (const std::string& other : others) realm.roles.Move(other, own);
  return own;
}

json WebPlatform::CheckGuest(const std::string& device) {
  if (device.empty()) return {{"status", 0}, {"msg", "no device"}};
  const auto guest = realm.accounts.LogInGuest(FindGuest(device));
  return {{"status", 1}, {"act", guest.id}, {"token", guest.token}};
}

HttpAnswer WebPlatform::ServeAccounts(const HttpQuestion& question) {
  const std::string what = question.Field("a");
  if (what == "dologinserver" || what == "doregister") {
    const bool isNew = what == "doregister";
    const auto [name, password] = ReadCredentials(Unscrambled(question.Field("b")), isNew ? 1 : 4);
    const auto result =
        isNew ? realm.accounts.Register(name, password) : realm.accounts.LogIn(name, password);
    if (result.ret != 1) return Say({{"ret", result.ret}});
    realm.roles.Join(result);
    return Say({{"ret", 1}, {"uid", result.id}, {"token", result.token}});
  }
  if (what == "addOrder") return Say({{"msg", "0"}, {"order_id", "direct"}});
  if (what == "alipayapp") return Say({{"msg", "0"}, {"a_data", "prepared"}});
  if (what == "xywxapp") return Say({{"msg", "0"}, {"token_id", "prepared"}, {"services", "app"}});
  engine::Log::Error("the local world's accounts were asked " + what);
  return {.body = "{}", .status = 404};
}

}  // namespace game::world
