/*
 * Keeps the installed bundles in one folder and gathers those of an update in a second one beside
 * it. Resume decides whether earlier gathering still counts, Keep adds one checked bundle at a
 * time, and TakeOver writes the version list last, as the sign that the set is complete. With that
 * sign present, the constructor finishes a move that was cut short. The version being loaded, its
 * position and the installed version are kept in the player's preferences, so they outlast a
 * restart.
 */
#include "login/update/AssetFolder.h"

#include "app/assets/PellumAdapter.h"
#include "app/start/PlayerPrefsHelper.h"
#include "engine/base/Log.h"
#include "engine/storage/Bytes.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace game {
namespace {

using namespace engine;
namespace fs = std::filesystem;
using Prefs = PlayerPrefsHelper;

constexpr const char* kList = "/version.xml";

std::string CheckSum(std::string_view bytes) {
  std::string text = Md5(bytes);
  // Checksums are compared letter by letter and in capitals: "a3f0" becomes "A3F0", while digits
  // lie below 'a' and stay.
  std::ranges::transform(text, text.begin(), [](char c) { return c >= 'a' ? char(c - 32) : c; });
  return text;
}

bool Move(const std::string& from, const std::string& to) {
  std::error_code error;
  fs::create_directories(fs::path(to).parent_path(), error);
  // Renaming replaces a file that already stands at the target, which is how a new bundle takes
  // the place of the old one. Errors come back as a code, not as an exception.
  if (!error) fs::rename(from, to, error);
  if (error) Log::Error("cannot move a file to " + to + ": " + error.message());
  return !error;
}

}  // namespace

AssetFolder::AssetFolder() : home(Folders::Bundles()), gathering(home + ".new") {
  // The list is put there last, when all of its files are.
  if (Files::Exists(gathering + kList)) (void)CompleteTakeOver();
  // Only an empty folder goes; files of an interrupted download stay for Resume to judge.
  if (Files::List(gathering).empty()) Files::DeleteFolder(gathering);
}

AssetList AssetFolder::Installed() const {
  if (!Files::Exists(home + kList)) return {};
  const auto text = Files::Read(home + kList);
  auto list = text ? AssetList::Parse(*text) : std::nullopt;
  if (!list) Log::Warn("the list of the installed bundles is broken, so they are all fetched anew");
  return list.value_or(AssetList());
}

FoundBundles AssetFolder::BundlesIn(const std::string& folder) {
  FoundBundles found;
  // Names are relative to the folder: in "/d/home" the file "/d/home/ui/a" is found as "ui/a". The
  // checksum is left empty for the caller to fill in.
  for (const std::string& path : Files::List(folder)) found[path.substr(folder.size() + 1)] = "";
  for (const char* list : {"client.xml", "version.xml"}) found.erase(list);
  return found;
}

std::string AssetFolder::Md5In(const std::string& folder, const std::string& bundle) {
  const auto bytes = Files::Read(folder + "/" + bundle);
  return bytes ? CheckSum(*bytes) : "";
}

bool AssetFolder::MayHold(const AssetFile& file) const {
  return Files::Inside(home, file.bundle).has_value();
}

int AssetFolder::Resume(const std::string& version) {
  // Both the same version and a noted position are needed to go on; otherwise the gathered files
  // are dropped and the count starts at 0.
  if (Prefs::GetString(Prefs::AssetVersionLoading) == version &&
      Prefs::HasKey(Prefs::AssetVersionLoadingIndex)) {
    return std::max(0, Prefs::GetInt(Prefs::AssetVersionLoadingIndex));
  }
  Files::DeleteFolder(gathering);
  Prefs::SetString(Prefs::AssetVersionLoading, version);
  return 0;
}

FoundBundles AssetFolder::Gathered() const {
  FoundBundles found = BundlesIn(gathering);
  for (auto& [bundle, md5] : found) md5 = Md5In(gathering, bundle);
  return found;
}

void AssetFolder::Remember(int index) { Prefs::SetInt(Prefs::AssetVersionLoadingIndex, index); }

std::string AssetFolder::Keep(const AssetFile& file, std::string archive) {
  const std::string name = fs::path(file.bundle).filename();
  const auto bundle = PellumAdapter::Uncompress(std::move(archive), name);
  if (!bundle) return "压缩包已损坏";
  // Checked before writing, so a bundle that does not match never enters the gathering folder. An
  // entry without a checksum is kept unchecked.
  if (!file.md5.empty() && CheckSum(*bundle) != file.md5) return "文件校验不符";
  if (!Files::Write(gathering + "/" + file.bundle, *bundle)) return kDiskRefuses;
  return "";
}

bool AssetFolder::TakeOver(const std::string& list) {
  return Files::Write(gathering + kList, list) && CompleteTakeOver();
}

/// Can be interrupted anywhere, and is then done again from the start.
bool AssetFolder::CompleteTakeOver() {
  for (const std::string& bundle : Files::List(gathering, ".assetbundle")) {
    // The rest of the path is kept: with home "/d/b", "/d/b.new/ui/a.assetbundle" goes to
    // "/d/b/ui/a.assetbundle". A repeated run finds only the bundles not yet moved.
    if (!Move(bundle, home + bundle.substr(gathering.size()))) return false;
  }
  // Must come before the list is moved. Once the list has left the gathering folder, the
  // constructor no longer repeats this work, and the version would stay the old one.
  if (const auto version = Prefs::GetString(Prefs::AssetVersionLoading)) {
    Prefs::SetString(Prefs::AssetVersion, *version);
  }
  if (!Move(gathering + kList, home + kList)) return false;
  Prefs::DeleteKey(Prefs::AssetVersionLoading);
  Prefs::DeleteKey(Prefs::AssetVersionLoadingIndex);
  Files::DeleteFolder(gathering);
  return true;
}

void AssetFolder::Delete(const std::vector<std::string>& obsolete) {
  for (const std::string& bundle : obsolete) Files::Delete(home + "/" + bundle);
}

}  // namespace game
