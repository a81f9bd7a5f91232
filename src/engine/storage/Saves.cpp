#include "engine/storage/Saves.h"

#include <unistd.h>

#include <condition_variable>
#include <mutex>
#include <set>
#include <thread>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/text/Format.h"

namespace engine {
namespace {

using Watch = std::chrono::steady_clock;
constexpr auto kUntilNextTry = std::chrono::seconds(5);

/// A file that waits for the disk.
struct Waiting {
  std::string path, bytes;
  uint64_t number;  // rises with each file that joins, and with each new try
  Watch::time_point due = {};
};

class Writer {
 public:
  /// Never destroyed, since the world's threads may still hand files over while the program ends.
  static Writer& Get() {
    static Writer& writer = *new Writer;
    return writer;
  }

  void Add(const std::string& path, std::string bytes) {
    const std::lock_guard held(lock);
    const auto known = std::ranges::find(files, path, &Waiting::path);
    if (known == files.end()) {
      files.push_back({path, std::move(bytes), ++lastNumber});
    } else {
      known->bytes = std::move(bytes);
      known->due = {};
    }
    changed.notify_all();
  }

  bool Finish() {
    if (getpid() != process) return true;  // the thread has stayed behind in the parent
    std::unique_lock held(lock);
    const auto isOld = [last = lastNumber](const Waiting& file) { return file.number <= last; };
    for (Waiting& file : files) file.due = {};
    changed.notify_all();
    changed.wait(
        held, [&] { return !(writing && isOld(*writing)) && std::ranges::none_of(files, isOld); });
    return failed.empty();
  }

  bool AreFailing() {
    const std::lock_guard held(lock);
    return !failed.empty();
  }

  void SetAside(std::string path) {
    const std::lock_guard held(lock);
    setAside.push_back(std::move(path));
  }

  std::vector<std::string> TakeSetAside() {
    const std::lock_guard held(lock);
    return std::exchange(setAside, {});
  }

  void Forget(const std::string& folder) {
    const auto isInside = [&](const std::string& path) { return path.starts_with(folder + "/"); };
    std::unique_lock held(lock);
    std::erase_if(files, [&](const Waiting& file) { return isInside(file.path); });
    changed.wait(held, [&] { return !writing || !isInside(writing->path); });
    std::erase_if(files, [&](const Waiting& file) { return isInside(file.path); });  // it failed
    std::erase_if(failed, isInside);
    std::erase_if(setAside, isInside);
  }

 private:
  Writer() {
    std::thread([this] { Run(); }).detach();
    std::atexit([] { Saves::Finish(); });
  }

  void Run() {
    std::unique_lock held(lock);
    while (true) {
      const auto next = std::ranges::min_element(files, {}, &Waiting::due);
      if (next == files.end()) {
        changed.wait(held);
      } else if (next->due > Watch::now()) {
        changed.wait_until(held, Watch::time_point(next->due));
      } else {
        Waiting file = std::move(*next);
        files.erase(next);
        WriteUnlocked(std::move(file), held);
      }
    }
  }

  void WriteUnlocked(Waiting file, std::unique_lock<std::mutex>& held) {
    writing = &file;
    held.unlock();
    const bool isWritten = Files::Write(file.path, file.bytes);
    held.lock();
    writing = nullptr;
    if (isWritten) {
      failed.erase(file.path);
    } else {
      failed.insert(file.path);
      const bool isOutdated = std::ranges::count(files, file.path, &Waiting::path) > 0;
      file.number = ++lastNumber;
      file.due = Watch::now() + kUntilNextTry;
      if (!isOutdated) files.push_back(std::move(file));
    }
    changed.notify_all();
  }

  const pid_t process = getpid();
  std::mutex lock;
  std::condition_variable changed;
  std::vector<Waiting> files;        // the one that has waited longest first
  const Waiting* writing = nullptr;  // has left the list meanwhile
  std::set<std::string> failed;      // their last try
  std::vector<std::string> setAside;
  uint64_t lastNumber = 0;
};

}  // namespace

void Saves::Write(const std::string& file, std::string bytes) {
  Writer::Get().Add(file, std::move(bytes));
}
bool Saves::Finish() { return Writer::Get().Finish(); }
bool Saves::AreFailing() { return Writer::Get().AreFailing(); }
std::vector<std::string> Saves::TakeSetAside() { return Writer::Get().TakeSetAside(); }

void Saves::SetAside(const std::string& file, const std::string& why) {
  std::string aside = file + ".unreadable";
  while (Files::Exists(aside)) aside += "+";
  std::error_code refused;
  std::filesystem::rename(file, aside, refused);
  if (refused) {
    throw std::runtime_error("有存档已损坏，又无法另存。请检查权限，或用 --data 另选存档目录。\n" +
                             file);
  }
  Log::Error(Format("{0} cannot be read and is kept as {1}: {2}", file, aside, why));
  Writer::Get().SetAside(std::move(aside));
}

void Saves::Forget(const std::string& folder) { Writer::Get().Forget(folder); }

}  // namespace engine
