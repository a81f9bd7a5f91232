#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/base/Ref.h"
#include "engine/base/Vectors.h"
#include "engine/draw/Look.h"
#include "engine/objects/Fields.h"

namespace engine {

class Picture;

/// One named picture of an atlas.
struct AtlasSprite {
  std::shared_ptr<const Picture> picture;
  float left = 0, bottom = 0, right = 0, top = 0;  // borders of stretched pictures, in its units
  Vector2 size{0};                                 // in UI units
};

/// Named pictures that belong together, and how they are drawn. Many names may share a file.
class Atlas : public Referable {
 public:
  /// `assets/PATH.atlas.xml`: a list of `<sprite name="btn_1_n" file="kit/button1"
  /// colors="jade"/>`.
  static Ref<Atlas> Load(const std::string& path);

  const std::string& Path() const { return path; }
  bool Has(std::string_view name) const;
  const AtlasSprite* Find(std::string_view name) const;  // rasterised when first asked for
  std::vector<std::string> Names() const;

  const Look& GetLook() const { return look; }
  /// The same pictures and names in another look; made once for each look.
  Ref<Atlas> With(const Look& look) const;

 private:
  friend class AtlasLibrary;
  struct Entry;
  std::string path;
  Look look;
  std::shared_ptr<std::unordered_map<std::string, Entry>> entries;
};

bool ReadField(std::string_view text, const FieldPlace&, Ref<Atlas>& value);
inline void Remap(Ref<Atlas>&, const CopyMap&) {}

}  // namespace engine
