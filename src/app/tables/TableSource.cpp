#include "app/tables/TableSource.h"

#include <pugixml.hpp>

#include "app/assets/AssetMgr.h"
#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Resources.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace game {
namespace {

pugi::xml_node NodeAt(void* node) {
  return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node));
}

}  // namespace

std::string TableSource::NameOf(int shard) const { return Format(spec.name, shard); }

TableSource::Part* TableSource::Load(int shard) {
  const auto known = parts.find(shard);
  if (known != parts.end()) return &known->second;
  const std::string name = NameOf(shard);
  if (!spec.builtIn && !AssetMgr::HasBundle(spec.bundle)) {
    // No error: before the first download it cannot be there.
    const std::string line =
        Format("找不到资源：{0} ({1})", AssetMgr::GetAssetBundlePath(spec.bundle), name);
    if (told.insert(line).second) Log::Warn(line);
    return nullptr;
  }

  Part& part = parts[shard];
  part.root = spec.builtIn ? Resources::ReadXml(name)
                           : Service<AssetMgr>().CreateXMLDocument(spec.bundle, name);
  if (!part.root) return &part;  // the log says why; the table stays empty
  const pugi::xml_node root = NodeAt(part.root->Raw());
  for (const pugi::xml_node& row : root.children()) {
    if (row.type() != pugi::node_element) continue;
    if (!spec.rows || std::string_view(row.name()) == spec.rows) {
      part.rows.push_back(row.internal_object());
    }
  }
  return &part;
}

const std::vector<TableSource::Node>* TableSource::Rows(int shard) {
  const Part* part = Load(shard);
  return part ? &part->rows : nullptr;
}

TableSource::Node TableSource::FindRow(int shard, std::span<const int> keys) {
  Part* part = Load(shard);
  if (!part) return nullptr;
  if (keys.size() == 1 && spec.key) {
    if (part->byKey.empty()) {
      for (Node row : part->rows)
        part->byKey.emplace(Columns::TextIn(row, spec.attributes, spec.key), row);
    }
    const auto found = part->byKey.find(std::to_string(keys[0]));
    return found == part->byKey.end() ? nullptr : found->second;
  }
  std::vector<std::string> texts;
  for (const int key : keys) texts.push_back(std::to_string(key));
  const auto fits = [&](Node row) {
    for (size_t i = 0; i < texts.size(); ++i) {
      if (!spec.keys.at(i) || Columns::TextIn(row, spec.attributes, spec.keys[i]) != texts[i])
        return false;
    }
    return true;
  };
  const auto found = std::ranges::find_if(part->rows, fits);
  return found == part->rows.end() ? nullptr : *found;
}

std::optional<int> TableSource::KeyOf(Node node) const {
  return ParseInt(Columns::TextIn(node, spec.attributes, spec.key));
}

bool TableSource::Refuse(Node node, const std::string& fault) const {
  const auto root = std::ranges::find_if(parts, [&](const auto& part) {
    return std::ranges::find(part.second.rows, node) != part.second.rows.end();
  });
  const int line = root == parts.end() ? 0 : root->second.root->LineOf(node);
  const std::string text = Format("{0}.xml:{1}: a row is left out, {2}", spec.name, line, fault);
  if (told.insert(text).second) Log::Error(text);
  return false;
}

}  // namespace game
