#include "login/model/PassportMgrModel.h"

#include "app/device/Identity.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/text/TextParts.h"
#include "engine/base/Log.h"
#include "engine/storage/Secrets.h"

namespace game {
namespace {

using Prefs = PlayerPrefsHelper;
constexpr char kSeparator = '|';

void KeepPassword(const std::string& passport, const std::string& before, const std::string& now) {
  if (now == before) return;
  now.empty() ? Secrets::Forget(passport) : Secrets::Keep(passport, now);
}

}  // namespace

/// The setting holds pairs of a name and an empty text, where former versions kept the password.
void PassportMgrModel::Read() {
  const auto fields = SplitText(Prefs::GetString(Prefs::Passport).value_or(""), kSeparator);
  const auto guest = Prefs::GetString(Prefs::Guest);
  bool isOutdated = false;
  for (size_t i = 0; i + 1 < fields.size(); i += 2) {
    if (fields[i] == guest && guest != PhysicalNetworkInterface::Mac()) {
      isOutdated = true;  // the player has put another guest's device.txt in place
      continue;
    }
    Passport entry{fields[i], fields[i + 1]};
    if (entry.password.empty()) {
      entry.password = Secrets::Get(entry.passport).value_or("");
    } else {
      KeepPassword(entry.passport, "", entry.password);
      isOutdated = true;
    }
    list.push_back(std::move(entry));
  }
  if (isOutdated) Write();
}

void PassportMgrModel::Write() const {
  std::string text;
  for (const Passport& entry : list) {
    if (!text.empty()) text += kSeparator;
    text += entry.passport + kSeparator;
  }
  Prefs::SetString(Prefs::Passport, text);
}

std::vector<PassportMgrModel::Passport>::iterator PassportMgrModel::Find(
    const std::string& passport) {
  return std::ranges::find(list, passport, &Passport::passport);
}

const PassportMgrModel::Passport* PassportMgrModel::GetPassport(const std::string& passport) const {
  const auto found = std::ranges::find(list, passport, &Passport::passport);
  return found == list.end() ? nullptr : &*found;
}

bool PassportMgrModel::AddPassport(const std::string& passport, const std::string& password) {
  if (passport.find(kSeparator) != passport.npos) {
    Log::Warn("an account whose name holds a bar is not kept");
    return false;
  }
  const auto found = Find(passport);
  const bool isNew = found == list.end();
  const std::string before = isNew ? "" : found->password;
  if (!isNew && found == list.begin() && before == password) return false;
  KeepPassword(passport, before, password);
  if (!isNew) list.erase(found);
  list.insert(list.begin(), {passport, password});
  Write();
  return isNew;
}

void PassportMgrModel::DelPassport(const std::string& passport) {
  const auto found = Find(passport);
  if (found == list.end()) return;
  KeepPassword(passport, found->password, "");
  list.erase(found);
  Write();
}

}  // namespace game
