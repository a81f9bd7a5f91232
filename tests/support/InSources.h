#pragma once
#include <filesystem>
#include <stdexcept>
#include <string>

/// Returns the full path of a file or folder of the checkout that this program was built in. The
/// checkout is found at run time, so that checkouts can share their compiled files.
inline std::string InSources(const std::string& path) {
  namespace fs = std::filesystem;
  for (fs::path at = fs::read_symlink("/proc/self/exe"); at.has_relative_path();) {
    at = at.parent_path();
    if (fs::exists(at / "CMakeLists.txt")) return at / path;
  }
  throw std::runtime_error("the build folder does not lie within the sources");
}
