/*
 * Makes a uniquely named folder for a test's data and removes it with everything in it.
 */
#pragma once
#include <stdlib.h>

#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/storage/Saves.h"

namespace engine {

/// A folder that lasts as long as the test.
class TemporaryFolder {
 public:
  TemporaryFolder() : path((std::filesystem::temp_directory_path() / "client-XXXXXX").native()) {
    // `mkdtemp` writes the chosen name over the X's in `path` itself.
    if (!mkdtemp(path.data())) throw std::runtime_error("no temporary folder");
  }
  TemporaryFolder(const TemporaryFolder&) = delete;
  ~TemporaryFolder() {
    Saves::Forget(path);
    std::error_code error;
    // With `error` passed, a failed removal does not throw out of the destructor.
    std::filesystem::remove_all(path, error);
  }
  const std::string& Path() const { return path; }

 private:
  std::string path;
};

}  // namespace engine
