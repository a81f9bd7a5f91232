#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/Vectors.h"

namespace engine {

/// A picture that can be drawn: rasterised once, shared by all who show it.
class Picture {
 public:
  /// A built-in one below `assets/` without ending (SVG, PNG or JPEG). `colors` names sets of
  /// `assets/kit/palettes.txt`, joined by "+". None and one log line when it is missing.
  static std::shared_ptr<const Picture> Load(const std::string& path, const std::string& colors = "");
  /// Downloaded bytes; none when they are no picture.
  static std::shared_ptr<const Picture> FromBytes(std::string_view bytes);
  static std::shared_ptr<const Picture> Blank(int width, int height);

  Vector2 Size() const { return size; }              // in UI units
  struct Borders { float left = 0, top = 0, right = 0, bottom = 0; };
  const Borders& Nine() const { return nine; }       // from "nine left top right bottom" in its first comment

  ~Picture();

 private:
  friend class Drawing;
  friend class PictureLibrary;
  Picture();
  Vector2 size{0};
  Borders nine;
  struct Texture;  // lives with the renderer; the pixels stay, so that a new renderer can have them
  std::shared_ptr<Texture> texture;
};

}  // namespace engine
