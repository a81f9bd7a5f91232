/*
 * Copies, compares, lists, clears and writes files, with `Files` for plain reading and writing and
 * the standard library for folders. Steps of the standard library report through one error code,
 * which Done logs and turns into the answer. The methods keep no state, so they can be called in
 * any order.
 */
#include "app/tools/IOUtils.h"

#include <fnmatch.h>

#include "app/log/Logger.h"
#include "engine/base/Log.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/cameras/Camera.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"
#include "engine/text/Xml.h"

namespace game {
namespace {

namespace fs = std::filesystem;
using engine::Files;

bool Done(const std::error_code& error, const char* what, const std::string& path) {
  if (error) Logger::LogError(std::string(what) + path + ": " + error.message());
  return !error;
}

// An empty text means that there is no picture, and then no file is written.
bool WritePng(const std::string& png, const std::string& folder, const std::string& name) {
  return !png.empty() && Files::Write(folder + "/" + name + ".png", png);
}

}  // namespace

bool IOUtils::WriteFile(const std::string& file, std::string_view bytes) {
  // This message without the second one below marks a write that failed.
  Logger::Log("正在写入文件： " + file);
  if (!Files::Write(file, bytes)) return false;
  Logger::Log("写入本地完成：" + file);
  return true;
}

bool IOUtils::WriteFile(const std::string& file, const engine::Xml& root) {
  return Files::Write(file, root.Written());
}

bool IOUtils::CopyFile(const std::string& source, const std::string& destination, bool overwrite,
                       bool delSource) {
  std::error_code error;
  if (!Files::Exists(source)) {
    engine::Log::Error(engine::Format("CopyFile Error,源文件不存在:{0}", source));
    return false;
  }
  // Two different paths can lead to the same file, for example through a link; with `delSource`
  // its only copy would then be deleted. If the destination doesn't exist yet, `equivalent`
  // returns false, and the error it sets is replaced by the steps below.
  if (source == destination || fs::equivalent(source, destination, error)) {
    engine::Log::Error(engine::Format("CopyFile Error,源路径等于目标路径:{0}", source));
    return false;
  }
  const fs::path folder = fs::path(destination).parent_path();
  if (!folder.empty()) fs::create_directories(folder, error);
  // Without `overwrite`, a destination that exists makes the copy fail, and the answer is false.
  const auto how = overwrite ? fs::copy_options::overwrite_existing : fs::copy_options::none;
  fs::copy_file(source, destination, how, error);
  // The source is deleted only after the copy has succeeded.
  return Done(error, "CopyFile Error:", destination) && (!delSource || Files::Delete(source));
}

bool IOUtils::DeleteFile(const std::string& file) {
  // A file that is not there counts as deleted.
  if (!Files::Exists(file)) return true;
  if (!Files::Delete(file)) return false;
  Logger::Log("删除文件完成：" + file);
  return true;
}

bool IOUtils::FileEqual(const std::string& one, const std::string& other) {
  // Both files are read whole into memory, so this suits small files better than large ones.
  return Files::Exists(one) && Files::Exists(other) && Files::Read(one) == Files::Read(other);
}

bool IOUtils::CopyDirectory(const std::string& source, const std::string& destination,
                            const std::vector<std::string>& ignored) {
  std::error_code error;
  if (!fs::is_directory(source, error)) return false;
  // Listed before the first copy, since the destination may lie in the source.
  std::vector<fs::path> entries;
  for (fs::recursive_directory_iterator at(source, error), end; !error && at != end;
       at.increment(error)) {
    const std::string& path = at->path().native();
    // The texts are looked for in the whole path, which begins with `source`, and not just in the
    // entry's name.
    const bool isIgnored = std::ranges::any_of(
        ignored, [&](const std::string& text) { return path.find(text) != path.npos; });
    if (isIgnored) {
      // Paths inside an ignored folder hold the same text and would be left out anyway; not
      // entering it spares the walk.
      at.disable_recursion_pending();
    } else {
      entries.push_back(at->path());
    }
  }
  if (!error) fs::create_directories(destination, error);
  // A folder is listed before what lies in it, so it exists by the time its files are copied. The
  // first error ends the loop, and what was copied until then stays.
  for (const fs::path& entry : entries) {
    if (error) break;
    // With source "a" and destination "d", the entry "a/b/c.txt" goes to "d/b/c.txt".
    const fs::path copy = destination / entry.lexically_relative(source);
    if (fs::is_directory(entry, error)) {
      fs::create_directories(copy, error);
    } else {
      fs::copy_file(entry, copy, fs::copy_options::overwrite_existing, error);
    }
  }
  return Done(error, "CopyDirectory Error:", source);
}

bool IOUtils::ClearDirectory(const std::string& folder) {
  std::error_code error;
  // A folder that is missing counts as cleared.
  if (!fs::is_directory(folder, error)) return true;
  // If the folder can't be opened, the loop is empty and Done reports the error.
  for (const auto& entry : fs::directory_iterator(folder, error)) {
    fs::remove_all(entry.path(), error);
    if (error) break;
  }
  return Done(error, "ClearDirectory Error:", folder);
}

std::vector<std::string> IOUtils::GetFiles(const std::string& folder, const std::string& pattern,
                                           SearchOption where,
                                           const std::vector<std::string>& ignoredEndings) {
  std::vector<std::string> files = Files::List(folder);
  std::erase_if(files, [&](const std::string& file) {
    const fs::path path(file);
    const bool isInside = where == AllDirectories || path.parent_path() == fs::path(folder);
    // `fnmatch` returns 0 for a match and sees only the file's name, without its folder. The
    // ending is the last one alone: "a.tar.gz" has ".gz".
    return !isInside || fnmatch(pattern.c_str(), path.filename().c_str(), 0) != 0 ||
           std::ranges::count(ignoredEndings, path.extension().native()) > 0;
  });
  return files;
}

bool IOUtils::SavePNG(const engine::Picture& picture, const engine::Look& look,
                      const std::string& folder, const std::string& pngName) {
  return WritePng(picture.ToPng(look), folder, pngName);
}

bool IOUtils::SavePNG(const engine::Camera& camera, const std::string& folder,
                      const std::string& pngName) {
  return WritePng(engine::Service<engine::Drawing>().PictureOf(camera), folder, pngName);
}

}  // namespace game
