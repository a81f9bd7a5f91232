/*
 * Keeps the player's line-ups by type and loads them on demand. A request for a type returns the
 * one in memory or reads it from the device's storage; if nothing is stored there, the campaign's
 * line-up is copied and written back. The campaign's own must be added with `AddCorpsModel` and is
 * neither read from nor written to the device. Line-ups are shared, so an edit through one holder
 * is seen by the others.
 */
#include "battle/model/line_ups/CorpsListModel.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "app/start/PlayerPrefsHelper.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

std::string StorageKey(CorpsType type) { return "Corps_" + std::string(NameOf(type)); }

}  // namespace

std::string_view NameOf(CorpsType type) {
  using enum CorpsType;
  constexpr std::pair<CorpsType, std::string_view> names[] = {{PVE, "PVE"},
                                                              {PVE_BOSS, "PVE_BOSS"},
                                                              {PVE_BATTLE, "PVE_BATTLE"},
                                                              {PVE_ESCORT, "PVE_ESCORT"},
                                                              {COUNTRY, "COUNTRY"},
                                                              {KINGRICHES, "KINGRICHES"},
                                                              {ELITES, "ELITES"}};
  for (const auto& [kind, name] : names) {
    if (kind == type) return name;
  }
  // The empty name marks a type that cannot be stored, and `GetCorpsModel` relies on it. A new
  // type kept on the device needs an entry above.
  return {};
}

CorpsListModel::CorpsListModel() {
  UserModel& user = GetModel<UserModel>();
  // Both values feed into the scores, so a change of either recomputes the line-ups in memory.
  On(user.otherScore, [this] { UpdateScore(); });
  On(user.otherPriority, [this] { UpdateScore(); });
}

std::shared_ptr<CorpsModel> CorpsListModel::GetCorpsModel(CorpsType type) {
  if (const auto stored = lineUps.find(type); stored != lineUps.end()) {
    // Cards may have left the library since the last request, so a local line-up is tidied before
    // it is handed out.
    stored->second->UpdateForLocalCorps();
    return stored->second;
  }
  // This also ends the recursion from `ReadLocalCorps`, which asks for the campaign's line-up:
  // that one is either in memory or null.
  if (type == CorpsType::PVE || NameOf(type).empty()) {
    Debugger::Log("没有军团数据");
    return nullptr;
  }
  auto read = ReadLocalCorps(type);
  AddCorpsModel(read);
  return read;
}

std::shared_ptr<CorpsModel> CorpsListModel::GetCorpsModel(int corpsId) const {
  for (const auto& [type, corps] : lineUps) {
    if (corps->id == corpsId) return corps;
  }
  return nullptr;
}

// Replaces a line-up of the same type; holders of the old one keep the old object. Null is not
// allowed, as the type is read from it.
void CorpsListModel::AddCorpsModel(std::shared_ptr<CorpsModel> corps) {
  const CorpsType type = corps->type;
  lineUps[type] = std::move(corps);
}

std::vector<std::shared_ptr<CorpsModel>> CorpsListModel::GetCorpsModelByCardId(
    int cardIndex) const {
  std::vector<std::shared_ptr<CorpsModel>> holders;
  for (const auto& [type, corps] : lineUps) {
    if (corps->GetMember(cardIndex)) holders.push_back(corps);
  }
  return holders;
}

// The pointers lead into the line-ups' member vectors, so they are good only until members are
// added, removed or sorted.
std::vector<const CorpsMember*> CorpsListModel::GetCorpsMemberByCardId(int cardIndex) const {
  std::vector<const CorpsMember*> members;
  for (const auto& corps : GetCorpsModelByCardId(cardIndex)) {
    members.push_back(corps->GetMember(cardIndex));
  }
  return members;
}

void CorpsListModel::UpdateScore() {
  for (const auto& [type, corps] : lineUps) corps->UpdateScore();
}

// --- The device's storage

std::shared_ptr<CorpsModel> CorpsListModel::ReadLocalCorps(CorpsType type) {
  if (type == CorpsType::PVE) {
    Debugger::LogError(Format("军团{0},数据是保存在后端的，无需从本地读取.", NameOf(type)));
    return nullptr;
  }
  const std::optional<std::string> text = PlayerPrefsHelper::GetString(StorageKey(type), true);
  // The campaign is asked for only if no text is stored. A stored but empty text is therefore not
  // replaced by a copy.
  if (const auto campaign = text ? nullptr : GetCorpsModel(CorpsType::PVE)) {
    auto copy = campaign->Clone(type);
    // Written at once, so that the copy no longer follows later edits of the campaign's line-up.
    WriteLocalCorps(*copy);
    return copy;
  }
  Debugger::Log(Format("从本地读取{0}军团,key={1},value={2}", NameOf(type), StorageKey(type),
                       text.value_or("无数据")));
  return ReadLocalCropsFromString(text.value_or(""), type);
}

void CorpsListModel::WriteLocalCorps(const CorpsModel& corps) {
  const std::string_view name = NameOf(corps.type);
  if (corps.type == CorpsType::PVE) {
    return Debugger::LogError(Format("军团{0},数据是保存在后端的，无需从写入本地.", name));
  }
  const std::string key = StorageKey(corps.type), text = WriteLocalCropsToString(corps);
  PlayerPrefsHelper::SetString(key, text, true);
  Debugger::Log(Format("{0}军团写入本地,key={1},value={2}", name, key, text));
}

std::shared_ptr<CorpsModel> CorpsListModel::ReadLocalCropsFromString(std::string_view text,
                                                                     CorpsType type) {
  auto corps = std::make_shared<CorpsModel>(type);
  const std::vector<int> cards = ParseInts(text);
  // Index 0 names the leader and the members begin at 1. "1203|1187|1203" gives 1187 and then
  // 1203, the latter flagged as leader. With fewer than two numbers the loop does not run and
  // `cards[0]` is not touched.
  for (size_t i = 1; i < cards.size() && corps->num() < CorpsDef::CORPS_SLEF_GENERAL_NUM; ++i) {
    const CorpsMember member{int(type), cards[i], cards[i] == cards[0]};
    // Cards no longer in the library and duplicates are skipped and take up no place towards the
    // limit.
    if (member.cardModel() && !corps->GetMember(cards[i])) corps->members.push_back(member);
  }
  corps->UpdateScore();
  // Comes after the members are in: if the stored leader was skipped, no flag is set and the
  // strongest card leads.
  corps->UpdateLeader();
  return corps;
}

std::string CorpsListModel::WriteLocalCropsToString(const CorpsModel& corps) {
  if (!corps.leader()) return "";
  // The leader's card appears twice, at the front and in its place among the members, so the
  // reader can restore both the order and the flag.
  std::string text = std::to_string(corps.leaderCard);
  for (const CorpsMember& member : corps.corpsMembers()) text += Format("|{0}", member.cardIndex);
  return text;
}

}  // namespace game
