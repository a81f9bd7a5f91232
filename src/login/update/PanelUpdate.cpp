/*
 * Brings the bundles up to the host's version and then leads on to the login. Run drives one
 * routine from top to bottom: use what the package brings, ask the host, compare, and, if files
 * are lacking, ask the player, download and take over. The steps hand their results on through
 * members: AskHost fills offered and list, Compare makes the plan from them, and DownLoad works it
 * off while OnUpdate draws its progress. Failures of the host or the disk are tried again after a
 * countdown, without limit.
 */
#include "login/update/PanelUpdate.h"

#include "app/Toolkit.h"
#include "app/assets/AssetMgr.h"
#include "app/start/AppData.h"
#include "app/start/PlayerPrefsHelper.h"
#include "app/start/USceneMain.h"
#include "app/time/TimeMgr.h"
#include "app/tools/FPS.h"
#include "engine/host/Host.h"
#include "engine/storage/Resources.h"
#include "login/entry/OpenLogin.h"
#include "login/model/SDKInterface.h"
#include "login/update/Preparation.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

// Texts that ship with the client, since no others may be there yet.
constexpr TextId kLookingAround{1115};
constexpr TextId kAskingHost{1118};
constexpr TextId<1> kHostAway{1119};
constexpr TextId<1> kAskDownload{1121};
constexpr TextId kOnMobileNetwork{1122};
constexpr TextId kDownload{1123};
constexpr TextId kDownloading{1126};
constexpr TextId<1> kFileAway{1128};
constexpr TextId<2> kFileRefused{1129};

constexpr const char* kPackage = "Bundles/";  // what ships with the client
constexpr double kMegabyte = 1024 * 1024;
constexpr double kLongestSilence = 10;  // seconds without a byte
// 256 shifted by 20 bits is 268,435,456 bytes, or 256 MB. OnHost sets it for the documents as well
// as for the archives.
constexpr size_t kLargestArchive = 256 << 20;
constexpr double kFirstLook = 1.5;  // at the title picture, before a question covers it
constexpr int kWaitForHost = 2, kWaitForFile = 5;  // seconds that are counted down

/// Like `Text`, but never reads the downloaded texts, which are about to be replaced.
template <int Arguments, class... Args>
  requires(sizeof...(Args) == Arguments)
std::string Early(TextId<Arguments> text, const Args&... args) {
  return GetLogic<LogicLocalizationSrc>().GetLang(text.number, args...);
}

bool IsShown(PanelName name) {
  const Ref<PanelBase> panel = PanelMgr::GetInstance().GetPanelByName(name);
  return panel && panel->GetObject().IsActive();
}

/// A document or file of the host, as it is now and not as something on the way remembers it.
WebQuestion OnHost(const std::string& name) {
  return {.address =
              Format("{0}/{1}?t={2}", AppData::Get().asset, name, Service<TimeMgr>().ServerTime()),
          .limit = kLargestArchive,
          .silence = kLongestSilence};
}

WebRequest InPackage(const std::string& name) {
  return WebRequest({.address = "asset:" + (kPackage + name)});
}

}  // namespace

void PanelUpdate::OnInitDone() {
  bar->SetValue(0);
  percent->SetText("");
  tips->SetText("");
  // While this is hidden, OnUpdate draws nothing; DownLoad shows it.
  progress->SetActive(false);
  Start([this] { return Run(); });
}

Routine PanelUpdate::Run() {
  tips->SetText(Early(kLookingAround));
  co_await Seconds(kFirstLook);
  co_await CopyBuiltIn();
  co_await AskHost();
  co_await Compare();
  if (!plan.IsDone()) {
    co_await AskPlayer();
    co_await DownLoad();
    co_await TakeOver();
  }
  // Comes after the takeover, so the old set stays whole until the new one is in place. It also
  // runs when there was nothing to download.
  folder.Delete(plan.obsolete);
  co_await Prepare();
  End();
}

/// After an update of the client itself, its package may hold newer bundles than the folder.
Routine PanelUpdate::CopyBuiltIn() {
  if (Resources::FindFile(kPackage, {"client.xml"}).empty()) co_return;  // nothing is built in
  const WebAnswer client = co_await InPackage("client.xml");
  const auto brought = AssetVersion::Parse(client.body);
  const std::string installed =
      PlayerPrefsHelper::GetString(PlayerPrefsHelper::AssetVersion).value_or("");
  // Versions are compared as numbers, and a missing or unreadable one counts as 0. A package with
  // 120 is copied over an installed 118, but not over another 120.
  if (!brought || ParseLong(brought->version).value_or(0) <= ParseLong(installed).value_or(0)) {
    co_return;
  }
  const WebAnswer document = co_await InPackage("version.xml");
  const auto files = Read(document.body);
  if (!files) co_return;

  // Called to drop what was gathered for another version and to note this one. The position it
  // returns is not used, as the package's files are all copied from the first on.
  folder.Resume(brought->version);
  for (const AssetFile& file : files->files) {
    const WebAnswer archive = co_await InPackage(file.archive);
    const std::string fault = archive.Ok() ? folder.Keep(file, archive.body) : archive.error;
    if (fault.empty()) continue;
    Log::Error(Format("the package's {0} is of no use: {1}", file.archive, fault));
    co_return;  // the host has them all
  }
  if (!folder.TakeOver(document.body)) Log::Warn("the host is asked for what the package has");
}

Routine PanelUpdate::AskHost() {
  tips->SetText(Early(kAskingHost));
  co_await Ask("client.xml", [](const std::string& document) {
    const auto version = AssetVersion::Parse(document);
    if (!version) return false;
    AppData::Get().assetVersion = version->version;
    AppData::Get().assetUpdateNotice = version->notice;
    return true;
  });
  co_await Ask("version.xml", [this](const std::string& document) {
    const auto files = Read(document);
    if (files) offered = *files;
    // The raw text is kept beside the parsed list because TakeOver writes it to disk as it came. A
    // text that cannot be read is stored too, but Ask then goes on until a good one replaces it.
    list = document;
    return files.has_value();
  });
}

// The name and the reader are taken by value, since the routine outlives the call that passed
// them. A document that `read` refuses is treated like a failed request: it is logged and asked
// for again.
Routine PanelUpdate::Ask(std::string name, std::function<bool(const std::string&)> read) {
  while (true) {
    const WebAnswer answer = co_await WebRequest(OnHost(name));
    if (answer.Ok() && read(answer.body)) co_return;
    Log::Warn(Format("{0}/{1}: {2}", AppData::Get().asset, name,
                     answer.Ok() ? "this is not what the client understands" : answer.error));
    co_await CountDown(kHostAway, kWaitForHost, kAskingHost);
  }
}

Routine PanelUpdate::CountDown(TextId<1> text, int seconds, TextId<> textAfter) {
  // Each number stands for one second and the closing text for one more, so a count from 2 takes
  // three seconds and one from 5 takes six.
  for (; seconds > 0; --seconds) {
    tips->SetText(Early(text, seconds));
    co_await Seconds(1);
  }
  tips->SetText(Early(textAfter));
  co_await Seconds(1);
}

/// One path that leads out of the folder spoils the whole list: what is left of it would have the
/// other bundles deleted.
std::optional<AssetList> PanelUpdate::Read(const std::string& document) const {
  auto files = AssetList::Parse(document);
  const auto mayHold = [this](const AssetFile& file) { return folder.MayHold(file); };
  if (files && !std::ranges::all_of(files->files, mayHold)) return {};
  return files;
}

Routine PanelUpdate::Compare() {
  FoundBundles found = folder.Bundles();
  for (const AssetFile& file : offered.files) {
    // A checksum costs the reading of a whole file, so it is worked out only for bundles that are
    // present and whose entry names one to compare with. The others keep the empty text.
    if (file.md5.empty() || !found.contains(file.bundle)) continue;
    found[file.bundle] = folder.Md5Of(file.bundle);
    // One bundle is checked per frame, so that the panel goes on drawing during a long comparison.
    co_await NextFrame();
  }
  plan = UpdatePlan::Make(offered, folder.Installed(), found);
  if (plan.IsDone()) co_return;
  // Resume has to run before Gathered, since it deletes the files of another version, which would
  // otherwise be counted as already fetched.
  const int interruptedAt = folder.Resume(AppData::Get().assetVersion);
  plan.GoOnFrom(interruptedAt, folder.Gathered());
}

Routine PanelUpdate::AskPlayer() {
  std::string question = Early(kAskDownload, double(plan.totalSize) / kMegabyte);
  if (Host::Get().IsOnMobileNetwork()) question += Early(kOnMobileNetwork);
  // Shared by this routine and both callbacks, so it lives as long as any of them. Empty means
  // that the player has not answered yet.
  const auto answer = std::make_shared<std::optional<bool>>();
  while (!*answer) {
    PanelMgr::GetInstance().Alert(
        question, Early(kDownload), false, [answer] { *answer = true; },
        [answer] {
          *answer = false;
          SDKInterface::GetInstance().ApplicationQuit();
        });
    // Another question may take the place of this one, which then has to be asked again.
    co_await Until([answer] { return *answer || !IsShown(PanelName::PanelAlert); });
  }
  // After a refusal the answer is false, and the routine waits here while the app quits, instead
  // of going on to the download.
  co_await Until([answer] { return **answer; });
}

Routine PanelUpdate::DownLoad() {
  tips->SetText(Early(kDownloading));
  progress->SetActive(true);
  while (!plan.IsDone()) {
    const AssetFile& file = plan.Next();
    // Noted before the download starts, so that after an interruption Compare goes on from this
    // very file.
    folder.Remember(plan.next);
    // Kept in a member and not in a local, because OnUpdate reads its progress while this routine
    // waits.
    wwwAsset = WebRequest(OnHost(file.archive));
    const WebAnswer archive = co_await wwwAsset;
    std::string fault = archive.error;
    if (archive.Ok()) {
      fault = folder.Keep(file, archive.body);
      if (!fault.empty()) Warn(Early(kFileRefused, file.archive, fault));
    }
    // Emptied before a possible countdown, so that OnUpdate does not go on counting a file that
    // was refused.
    wwwAsset = {};
    if (fault.empty()) {
      // The plan moves on only here. After a fault, Next gives the same file again, and the loop
      // fetches it anew.
      plan.Finish();
      continue;
    }
    Log::Warn(Format("{0}/{1}: {2}", AppData::Get().asset, file.archive, fault));
    co_await CountDown(kFileAway, kWaitForFile, kDownloading);
  }
}

Routine PanelUpdate::TakeOver() {
  // The downloaded files are still on disk, so only the takeover is repeated, not the download.
  while (!folder.TakeOver(list)) {
    Warn(Early(kFileRefused, "version.xml", AssetFolder::kDiskRefuses));
    co_await CountDown(kFileAway, kWaitForFile, kDownloading);
  }
  // Whatever was read from the former bundles is read anew.
  Service<AssetMgr>().ClearCache();
  Service<LogicMgr>().Destroy();
}

void PanelUpdate::OnUpdate() {
  // Also keeps the division below from meeting a total of 0.
  if (!progress->IsActive() || plan.totalSize == 0) return;
  // A finished plan has no next file to ask for its size.
  const double size = plan.IsDone() ? 0 : double(plan.Next().size);
  // Finished files count in full and the current one by its share. With 3,000,000 bytes loaded, a
  // next file of 2,000,000 at 0.25 and a total of 10,000,000, this gives 3,500,000: the bar stands
  // at 0.35 and the text reads 3.34MB/9.54MB.
  const double loaded = double(plan.loadedSize) + std::floor(wwwAsset.Progress() * size);
  bar->SetValue(float(loaded / double(plan.totalSize)));
  percent->SetText(
      Format("{0:0.00}MB/{1:0.00}MB", loaded / kMegabyte, double(plan.totalSize) / kMegabyte));
}

void PanelUpdate::End() {
  const AppData& app = AppData::Get();
  if (const auto main = USceneMain::Instance(); main && app.debugMode) {
    if (const auto fps = main->Get<FPS>()) fps->otherInfos = Format("Ver.:{0}", app.versionName);
  }
  const std::string& notice = app.assetUpdateNotice;
  // An empty notice is never news. One that differs from the stored text is, and so is the first
  // one of a player who has none stored. The login is then not opened from here.
  const bool isNews =
      !notice.empty() && PlayerPrefsHelper::GetString(PlayerPrefsHelper::ClientNotice) != notice;
  Close();
  if (isNews) {
    Open(PanelName::PanelUpdateNotice);
  } else {
    OpenLogin(true);
  }
}

}  // namespace game
