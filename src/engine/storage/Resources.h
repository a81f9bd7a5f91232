#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/text/Xml.h"

namespace engine {

/// What ships with the client, read-only under `assets/`, named by path without ending.
class Resources {
 public:
  static const std::string& Folder();
  static void SetFolder(std::string folder);  // tests and the installed client

  /// Reads the raw file, named with its ending. Returns nothing, with one log line, if it is
  /// missing.
  static std::optional<std::string> ReadFile(const std::string& pathWithEnding);
  static std::optional<std::string> ReadText(const std::string& path);  // PATH.xml or PATH.txt
  static std::optional<Xml> ReadXml(const std::string& path);
  /// Paths without their ending, below a folder.
  static std::vector<std::string> List(const std::string& folder, const std::string& ending);
  static std::string FindFile(const std::string& path, std::initializer_list<const char*> endings);
};

}  // namespace engine
