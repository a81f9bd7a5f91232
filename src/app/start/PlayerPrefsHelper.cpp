#include "app/start/PlayerPrefsHelper.h"

#include "app/start/AppData.h"
#include "engine/storage/Preferences.h"

namespace game {

using engine::Preferences;

namespace {
std::string KeyFor(const std::string& key, bool user) {
  return user ? PlayerPrefsHelper::GetUserKey(key) : key;
}
}  // namespace

std::string PlayerPrefsHelper::GetUserKey(const std::string& key) {
  return AppData::Get().uid + "_" + key;
}

void PlayerPrefsHelper::SetString(const std::string& key, const std::string& value, bool user) {
  Preferences::Set(KeyFor(key, user), value);
}
void PlayerPrefsHelper::SetInt(const std::string& key, int value, bool user) {
  Preferences::Set(KeyFor(key, user), value);
}
void PlayerPrefsHelper::SetFloat(const std::string& key, float value, bool user) {
  Preferences::Set(KeyFor(key, user), value);
}
std::optional<std::string> PlayerPrefsHelper::GetString(const std::string& key, bool user) {
  return Preferences::GetText(KeyFor(key, user));
}
int PlayerPrefsHelper::GetInt(const std::string& key, bool user) {
  return Preferences::GetInt(KeyFor(key, user)).value_or(-1);
}
float PlayerPrefsHelper::GetFloat(const std::string& key, bool user) {
  return Preferences::GetFloat(KeyFor(key, user)).value_or(-1);
}
bool PlayerPrefsHelper::HasKey(const std::string& key, bool user) {
  return Preferences::Has(KeyFor(key, user));
}
void PlayerPrefsHelper::DeleteKey(const std::string& key, bool user) {
  Preferences::Delete(KeyFor(key, user));
}

}  // namespace game
