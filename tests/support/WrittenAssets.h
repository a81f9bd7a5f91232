#pragma once
#include <filesystem>
#include <fstream>

#include "engine/storage/Resources.h"

namespace engine {

/// Takes the place of the shipped assets while it lives, with files written by the test.
class WrittenAssets {
 public:
  WrittenAssets() : shipped(Resources::Folder()) {
    std::string name = std::filesystem::temp_directory_path().string() + "/" + "assetsXXXXXX";
    folder = mkdtemp(name.data());
    Resources::SetFolder(folder);
  }
  ~WrittenAssets() {
    Resources::SetFolder(shipped);
    std::filesystem::remove_all(folder);
  }
  void Write(const std::string& pathWithEnding, const std::string& text) {
    const auto file = std::filesystem::path(folder) / pathWithEnding;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
  }

 private:
  std::string folder, shipped;
};

}  // namespace engine
