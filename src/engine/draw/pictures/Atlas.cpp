/*
 * Reads lists of named sprites from atlas files and hands out one shared atlas for a path and
 * look. Loading fills a table with file names and numbers but opens no picture; the first search
 * for a name loads its picture and works out its part, size and borders. Atlases that differ just
 * in look hold the same table, so what one has read is there for the others. The library owns the
 * atlases, and releasing one ends it.
 */
#include "engine/draw/pictures/Atlas.h"

#include "engine/base/Log.h"
#include "engine/objects/Engine.h"
#include "engine/storage/Resources.h"

namespace engine {

/// The sprites of one atlas, from all its files.
struct Atlas::List {
  struct Entry {
    std::string file, colors, words;
    std::optional<Rect> part;
    std::optional<Vector2> size;
    std::optional<Picture::Borders> borders;
    bool isRead = false;
    AtlasSprite sprite;
  };
  struct Hash {
    using is_transparent = void;
    size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
  };
  std::unordered_map<std::string, Entry, Hash, std::equal_to<>> entries;

  static std::shared_ptr<List> Read(const std::string& path);
  bool AddFile(const std::string& path);
  static void Fill(Entry& entry);
};

/// All atlases that are in use, in each look.
class AtlasLibrary {
 public:
  Ref<Atlas> Load(std::string_view path) {
    if (latest && latest->Path() == path) return latest;  // a skin names one atlas again and again
    const std::string name(path);
    const auto known = all.find({name, Look()});
    // `With` leaves `latest` alone, so it stands for the plain look whenever it is set.
    if (known != all.end()) return latest = known->second.get();
    const auto list = Atlas::List::Read(name);
    // A path that failed is not remembered; asking again tries the file once more.
    return latest = list ? Add(name, Look(), list) : Ref<Atlas>();
  }
  Ref<Atlas> With(const Atlas& base, const Look& look) {
    if (const auto known = all.find({base.path, look}); known != all.end())
      return known->second.get();
    return Add(base.path, look, base.list);
  }
  // The key is made of copies, since the erased atlas owns the originals.
  void Release(const Atlas& atlas) { all.erase({std::string(atlas.path), Look(atlas.look)}); }

 private:
  Ref<Atlas> Add(const std::string& path, const Look& look, std::shared_ptr<Atlas::List> list) {
    auto& made = all[{path, look}];
    made.reset(new Atlas(path, look, std::move(list)));
    return made.get();
  }
  std::map<std::pair<std::string, Look>, std::unique_ptr<Atlas>> all;
  Ref<Atlas> latest;
};

// --- Reading

std::shared_ptr<Atlas::List> Atlas::List::Read(const std::string& path) {
  auto list = std::make_shared<List>();
  if (!list->AddFile(path)) return nullptr;
  // Further files add to the same table. One that cannot be read is passed over, and the atlas
  // stays.
  for (const std::string& further : Resources::List(path, ".atlas.xml")) list->AddFile(further);
  return list;
}

bool Atlas::List::AddFile(const std::string& path) {
  const auto file = Resources::ReadXml(path + ".atlas");
  if (!file) return false;
  for (const Xml& line : file->Children("sprite")) {
    const auto report = [&](const std::string& what) {
      Log::Error(path + ".atlas.xml, line " + std::to_string(line.Line()) + ": " + what);
    };
    Entry entry{.file = line.Get("file"), .colors = line.Get("colors"), .words = line.Get("words")};
    if (entry.file.empty()) report("a sprite without a file");
    const auto read = [&](const char* attribute, auto& value) {
      if (!line.Has(attribute)) return;
      if (!ReadField(line.Get(attribute), {}, value.emplace()))
        report(std::string(attribute) + " is wrong");
    };
    read("part", entry.part);
    read("size", entry.size);
    std::optional<Rect> nine;
    read("nine", nine);
    // The rectangle merely carries four numbers here: "4,5,6,7" means left 4, top 5, right 6 and
    // bottom 7.
    if (nine) entry.borders = {nine->x, nine->y, nine->width, nine->height};
    const std::string names = line.Get("name");
    for (const std::string_view name : SplitField(names, '|')) {
      // Names get copies of the entry, so "a|b" makes two. The first to claim a name keeps it,
      // across files too; a later one is reported and dropped.
      const auto [added, isNew] = entries.emplace(name, entry);
      if (!isNew) report("there is another " + std::string(name));
      if (isNew && entry.words == "*") added->second.words = name;
    }
  }
  return true;
}

void Atlas::List::Fill(Entry& entry) {
  // Set before loading, so that a picture that failed is not tried again at each search.
  entry.isRead = true;
  AtlasSprite& sprite = entry.sprite;
  sprite.picture = Picture::Load(entry.file, entry.colors, entry.words);
  if (!sprite.picture) return;
  const Vector2 whole = sprite.picture->Size();
  const Rect part = entry.part.value_or(Rect{0, 0, whole.x, whole.y});
  // Turns the y axis over: of a picture of 200 x 100, the part 50,20,100,40 becomes x 0.25, y 1 -
  // 60/100 = 0.4, width 0.5, height 0.4.
  sprite.part = {part.x / whole.x, 1 - (part.y + part.height) / whole.y, part.width / whole.x,
                 part.height / whole.y};
  sprite.size = glm::max(entry.size.value_or(Vector2(part.width, part.height)), Vector2(1));
  // Borders of the whole drawing would not fit a part of it, so a part without its own gets the
  // default ones.
  sprite.borders = entry.borders.value_or(entry.part ? Picture::Borders() : sprite.picture->Nine());
}

// --- Atlases

Ref<Atlas> Atlas::Load(const std::string& path) { return Service<AtlasLibrary>().Load(path); }
Ref<Atlas> Atlas::With(const Look& other) const {
  return Service<AtlasLibrary>().With(*this, other);
}
void Atlas::Release() { Service<AtlasLibrary>().Release(*this); }

bool Atlas::Has(std::string_view name) const { return list->entries.contains(name); }

const AtlasSprite* Atlas::Find(std::string_view name) const {
  const auto found = list->entries.find(name);
  if (found == list->entries.end()) return nullptr;
  // Fills the shared table even through a const atlas. `Has` does not do this, so it can be true
  // where this returns null.
  if (!found->second.isRead) List::Fill(found->second);
  return found->second.sprite.picture ? &found->second.sprite : nullptr;
}

std::vector<std::string> Atlas::Names() const {
  std::vector<std::string> names;
  for (const auto& [name, entry] : list->entries) names.push_back(name);
  std::ranges::sort(names);
  return names;
}

bool ReadField(std::string_view text, const FieldPlace&, Ref<Atlas>& value) {
  value = text.empty() ? Ref<Atlas>() : Service<AtlasLibrary>().Load(text);
  return text.empty() || value;
}

}  // namespace engine
