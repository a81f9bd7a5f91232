#include "app/start/USceneDownloadObb.h"

#include "engine/base/Log.h"
#include "engine/host/Host.h"
#include "engine/storage/Files.h"

namespace game {

void USceneDownloadObb::FirstFrame() {
  if (!Host::Get().IsPhone()) return;
  const auto folder = files.folder();
  if (!folder) return Log::Error("External storage is not available!");
  Log::Write("expansionFilePath:" + *folder);
  Start([this, folder = *folder] { return Load(folder); });
}

Routine USceneDownloadObb::Load(std::string folder) {
  Log::Write("Start load OBB");
  auto file = files.mainFile(folder);
  while (!file) {
    files.fetch();
    co_await Seconds(0.4);
    file = files.mainFile(folder);
  }
  Log::Write("Load MainOBB uri:file://" + *file);
  if (!Files::Read(*file)) co_return;  // the log says why; the scene stays
  Log::Write("Load MainOBB status: done");
  openMain();
}

}  // namespace game
