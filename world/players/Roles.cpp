#include "world/players/Roles.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Saves.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"

namespace game::world {
namespace {

using namespace engine;

// Begins each message in a file, followed by the server and the message's number.
constexpr std::string_view kMark = "== ";
// The last line of a file, by which a whole one is told from one that was cut off.
constexpr std::string_view kLastLine = "== end";

void Print(std::ostream& out, const char* server, const Kept& kept) {
  for (const auto& [key, message] : kept.All()) {
    out << kMark << server << ' ' << key << '\n' << ToText(*message);
  }
}

nlohmann::json ToJson(const Notes& notes) {
  return {{"numbers", notes.numbers}, {"texts", notes.texts}};
}

Notes NotesIn(const nlohmann::json& about, const char* name) {
  if (!about.contains(name)) return {};
  return {about[name].at("numbers"), about[name].at("texts")};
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
    CopyShared(message, game.Change(Msg::Requsermain_Pb));
    CopyShared(message, game.Change(Msg::Requserprivilege_Pb));
  }
  news.emplace_back(id, message.SerializePartialAsString());
}

bool Role::HasChanged() const {
  return game.HasChanged() || war.HasChanged() || !notes.HoldSameAs(notesBefore) ||
         !today.HoldSameAs(todayBefore);
}

void Role::Commit() {
  isUnsaved |= HasChanged();
  game.Commit();
  war.Commit();
  if (!notes.HoldSameAs(notesBefore)) notesBefore = notes.Tidied();
  if (!today.HoldSameAs(todayBefore)) todayBefore = today.Tidied();
  newsBefore = news;
}

void Role::Undo() {
  game.Undo();
  war.Undo();
  notes = notesBefore;
  today = todayBefore;
  news = newsBefore;
}

Roles::Roles(std::string path, Answers& game, Answers& war, Accounts& accounts)
    : folder(std::move(path)), game(game), war(war), accounts(accounts) {
  Saves::Finish();  // an earlier world of this process may have been at it
  for (const std::string& file : Files::List(folder)) {
    const std::string name = file.substr(folder.size() + 1);
    const int uid = ToInt(name.substr(0, name.find('.')));
    lastUid = std::max(lastUid, uid);
    if (name != std::to_string(uid) + ".txt") continue;  // the player's own, such as a copy
    try {
      auto role = Load(file);
      roles[role->uid] = std::move(role);
    } catch (const std::exception& fault) {
      Saves::SetAside(file, fault.what());
    }
  }
}

/// A line about whose the role is, with his notes; then messages as the answers are written.
std::unique_ptr<Role> Roles::Load(const std::string& file) const {
  std::istringstream text(Files::Read(file).value_or(""));
  std::string line, server, message;
  std::getline(text, line);
  const auto about = nlohmann::json::parse(line);
  auto role = std::make_unique<Role>(std::filesystem::path(file).stem(), about.value("start", ""),
                                     game, war);
  role->account = about.at("account");
  role->zone = about.at("zone");
  accounts.Restore(role->account, about.value("login", ""));
  role->notes = NotesIn(about, "notes");
  role->today = NotesIn(about, "today");
  int key = 0;
  const auto put = [&] {
    const Answers& answers = server == "war" ? war : game;
    if (key == 0 || !answers.IsKnown(key)) return;
    auto kept = answers.Parse(key, message, Format("{0} {1}", server, key), Answers::SkipUnknown);
    (server == "war" ? role->war : role->game).Put(key, std::move(kept));
  };
  bool isWhole = !about.contains("start");  // the first saves had no last line
  while (std::getline(text, line)) {
    if (line == kLastLine) {
      isWhole = true;
    } else if (line.starts_with(kMark)) {
      put();
      message.clear();
      std::istringstream(line.substr(kMark.size())) >> server >> key;
    } else {
      message += line + '\n';
    }
  }
  if (!isWhole) throw std::runtime_error("its end is missing");
  put();
  // His file may have been renamed, to lie beside the roles of another machine.
  role->game.Change(Msg::Requsermain_Pb).set_uid(role->uid);
  role->Commit();
  role->isUnsaved = false;
  return role;
}

void Roles::Save(Role& role) {
  role.Commit();
  if (std::exchange(role.isUnsaved, false) && &role != &stranger) Write(role);
}

void Roles::Write(const Role& role) const {
  const nlohmann::json about{{"account", role.account},
                             {"login", accounts.LoginOf(role.account)},
                             {"zone", role.zone},
                             {"start", role.start},
                             {"notes", ToJson(role.notes.Tidied())},
                             {"today", ToJson(role.today.Tidied())}};
  std::ostringstream text;
  text << about.dump(-1, ' ', false, nlohmann::json::error_handler_t::replace) << '\n';
  Print(text, "game", role.game);
  Print(text, "war", role.war);
  text << kLastLine << '\n';
  Saves::Write(folder + "/" + role.uid + ".txt", text.str());
}

Role* Roles::Find(const std::string& uid) {
  const auto known = roles.find(uid);
  return known == roles.end() ? nullptr : known->second.get();
}

Role& Roles::Create(const std::string& account, const std::string& zone, const std::string& start) {
  const std::string uid = std::to_string(++lastUid);
  Role& role = *(roles[uid] = std::make_unique<Role>(uid, start, game, war));
  role.account = account;
  role.zone = zone;
  role.game.Change(Msg::Requsermain_Pb).set_uid(uid);
  return role;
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

void Roles::Move(std::string from, const std::string& to) {
  for (const auto& [uid, role] : roles) {
    if (role->account != from) continue;
    role->account = to;
    role->isUnsaved = true;
    Save(*role);
  }
}

Role* Roles::Named(const std::string& name, const std::string& zone) {
  for (Role* role : All()) {
    if (role->zone == zone && NameOf(*role) == name) return role;
  }
  return nullptr;
}

}  // namespace game::world
