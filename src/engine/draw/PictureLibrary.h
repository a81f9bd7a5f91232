#pragma once
#include <deque>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>

#include "engine/draw/Picture.h"

namespace engine {

/// Reads pictures, and keeps the built-in ones with the colours that they were asked for in.
class PictureLibrary {
 public:
  PictureLibrary();

  std::shared_ptr<const Picture> Load(const std::string& path, const std::string& colors,
                                      const std::string& words);

  /// Puts what other threads draw of a built-in picture on pages as it comes, a little each frame.
  void Await(const Picture& picture);

  /// None and one error line when the bytes are no picture.
  static std::shared_ptr<Picture> Read(std::string name, std::string bytes);
  static std::shared_ptr<const Picture> Blank(Vector2 size);
  static std::shared_ptr<const Picture> Painted(std::shared_ptr<Page> page, Vector2 size);

 private:
  using ColorSet = std::unordered_map<std::string, std::string>;  // from "#rrggbb" to another

  void ReadColorSets();
  void ExchangeColors(std::string& svg, const std::string& sets, const std::string& path);
  static bool ReadSvg(Picture& picture);
  static void ReadComment(Picture& picture);

  /// By path, colours and words.
  std::map<std::array<std::string, 3>, std::shared_ptr<const Picture>> known;
  std::unordered_map<std::string, ColorSet> colorSets;
  std::deque<const Picture*> awaited;
};

}  // namespace engine
