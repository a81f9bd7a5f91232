#pragma once
#include <array>

#include "app/assets/AssetType.h"

namespace game {

/// Says where the rows of a configuration table lie and how they are found.
struct TableSpec {
  const char* name = "";      // of a split table with "{0}" for the number of its part
  const char* key = nullptr;  // the column of whole numbers by which rows are found
  bool cacheAll = false;      // all rows are read at once and shared
  AssetType bundle = DB;
  const char* rows = nullptr;         // the element name of rows, where others stand beside them
  bool attributes = false;            // columns are attributes instead of child elements
  int (*shard)(int key) = nullptr;    // the part of a split table that holds a key
  std::array<const char*, 4> keys{};  // the columns of a key of several numbers
  bool builtIn = false;               // ships with the client instead of in a bundle
};

}  // namespace game
