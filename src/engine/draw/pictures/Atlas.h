#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/Vectors.h"
#include "engine/draw/pictures/Look.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Fields.h"

namespace engine {

/// One named picture of an atlas.
struct AtlasSprite {
  std::shared_ptr<const Picture> picture;
  Rect part{0, 0, 1, 1};     // of the picture, counted from its lower left corner
  Picture::Borders borders;  // of stretched pictures, in UI units
  Vector2 size{0};           // in UI units
};

/// Named pictures that belong together, and how they are drawn. Many names may share a file.
class Atlas : public Referable {
 public:
  /// `assets/PATH.atlas.xml`, a list of
  ///   <sprite name="btn_1_n|btn_1_d" file="kit/button1"/>
  /// with, where wanted, `colors` and `words` (as in `Picture::Load`; "*" is the name itself),
  /// `part="x,y,width,height"` counted from the upper left corner of the drawing, another
  /// `size="width,height"` and other borders `nine="left,top,right,bottom"`. Returns null, with one
  /// log line, if the file is missing. Each feature adds its own sprites in
  /// `assets/PATH/FEATURE.atlas.xml`.
  static Ref<Atlas> Load(const std::string& path);

  const std::string& Path() const { return path; }
  bool Has(std::string_view name) const;
  const AtlasSprite* Find(std::string_view name) const;  // read when it is first asked for
  std::vector<std::string> Names() const;

  const Look& GetLook() const { return look; }
  /// The same pictures and names in another look; made once for each look.
  Ref<Atlas> With(const Look& look) const;

  /// Empties every `Ref` to it; whoever asks for it again gets a new one.
  void Release();

 private:
  friend class AtlasLibrary;
  struct List;
  Atlas(std::string path, const Look& look, std::shared_ptr<List> list)
      : path(std::move(path)), look(look), list(std::move(list)) {}

  std::string path;
  Look look;
  std::shared_ptr<List> list;  // shared by all looks
};

bool ReadField(std::string_view text, const FieldPlace&, Ref<Atlas>& value);
inline void Remap(Ref<Atlas>&, const CopyMap&) {}

}  // namespace engine
