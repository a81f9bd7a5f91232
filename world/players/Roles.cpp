#include "world/players/Roles.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"

namespace game::world {
namespace {

using namespace engine;
using ProtocolBuf::Resusermain_Pb;

constexpr int kFirstUid = 10001;
// Begins each message in a file, followed by the server and the message's number.
constexpr std::string_view kMark = "== ";

void Print(std::ostream& out, const char* server, const Kept& kept) {
  for (const auto& [key, message] : kept.All()) {
    out << kMark << server << ' ' << key << '\n' << ToText(*message);
  }
}

// Messages that say something of the player himself, under the names of his own page.
constexpr int kAboutPlayer[] = {
    Msg::Resusercoin_Pb,       Msg::Resusergold_Pb, Msg::Resuseraction_Pb,    Msg::Resuserfvalue_Pb,
    Msg::Resuserskillpoint_Pb, Msg::Resuserexp_Pb,  Msg::Resuserprivilege_Pb, Msg::Resafterpay_Pb};

std::string NameOf(const Role& role) { return role.game.Read(Msg::Requsermain_Pb).name(); }

}  // namespace

void Role::Tell(int id, const Message& message) {
  game.Learn(id, message);
  if (std::ranges::count(kAboutPlayer, id)) {
    CopyShared(message, game.Own(Msg::Requsermain_Pb));
    CopyShared(message, game.Own(Msg::Requserprivilege_Pb));  // until when his privileges last
  }
  news.emplace_back(id, message.SerializePartialAsString());
}

Roles::Roles(std::string folder, Answers& game, Answers& war)
    : folder(std::move(folder)), game(game), war(war) {
  for (const std::string& file : Files::List(this->folder, ".txt")) {
    Guarded(
        [&] {
          auto role = Load(file);
          roles[role->uid] = std::move(role);
        },
        [&] { return "the player in " + file; });
  }
}

std::unique_ptr<Role> Roles::Make(const std::string& uid) const {
  auto role = std::make_unique<Role>(Role{uid, "", "", Kept(game), Kept(war)});
  role->game.Change(Msg::Requsermain_Pb).set_uid(uid);
  return role;
}

/// A line about whose the role is, then messages as the answers are written.
std::unique_ptr<Role> Roles::Load(const std::string& file) const {
  std::istringstream text(Files::Read(file).value_or(""));
  std::string line, server, message;
  std::getline(text, line);
  const auto about = nlohmann::json::parse(line);
  auto role = std::make_unique<Role>(Role{std::filesystem::path(file).stem(), about.at("account"),
                                          about.at("zone"), Kept(game), Kept(war)});
  int key = 0;
  const auto put = [&] {
    if (key == 0) return;
    const bool isWar = server == "war";
    const std::string source = Format("{0}, {1} {2}", file, server, key);
    (isWar ? role->war : role->game).Put(key, (isWar ? war : game).Parse(key, message, source));
    message.clear();
  };
  while (std::getline(text, line)) {
    if (line.starts_with(kMark)) {
      put();
      std::istringstream(line.substr(kMark.size())) >> server >> key;
    } else {
      message += line + '\n';
    }
  }
  put();
  return role;
}

void Roles::Save(Role& role) {
  const bool inGame = role.game.TakeChanged(), inWar = role.war.TakeChanged();
  if ((inGame || inWar) && roles.contains(role.uid)) Write(role);
}

void Roles::Write(const Role& role) const {
  std::ostringstream text;
  text << nlohmann::json{{"account", role.account}, {"zone", role.zone}}.dump() << '\n';
  Print(text, "game", role.game);
  Print(text, "war", role.war);
  if (!Files::Write(FileOf(role), text.str())) Log::Error("player " + role.uid + " is not kept");
}

Role& Roles::Of(const std::string& uid) {
  const auto known = roles.find(uid);
  if (known != roles.end()) return *known->second;
  auto& stranger = strangers[uid];
  if (!stranger) stranger = Make(uid);
  return *stranger;
}

Role& Roles::Create(const std::string& account, const std::string& zone) {
  int uid = kFirstUid;
  while (roles.contains(std::to_string(uid))) ++uid;
  auto& role = roles[std::to_string(uid)] = Make(std::to_string(uid));
  role->account = account;
  role->zone = zone;
  return *role;
}

std::vector<Role*> Roles::All() {
  std::vector<Role*> all;
  for (const auto& [uid, role] : roles) all.push_back(role.get());
  return all;
}

std::vector<Role*> Roles::In(const std::string& zone, const std::string& account) {
  std::vector<Role*> found = All();
  std::erase_if(found, [&](Role* role) { return role->zone != zone || role->account != account; });
  return found;
}

void Roles::Move(const std::string& from, const std::string& to) {
  for (const auto& [uid, role] : roles) {
    if (role->account != from) continue;
    role->account = to;
    Write(*role);
  }
}

Role* Roles::Named(const std::string& name) {
  const auto all = All();
  const auto found = std::ranges::find(all, name, [](Role* role) { return NameOf(*role); });
  return found == all.end() ? nullptr : *found;
}

}  // namespace game::world
