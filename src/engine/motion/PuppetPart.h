#pragma once
#include "engine/draw/pictures/Picture.h"
#include "engine/objects/Component.h"

namespace engine {

class Puppet;

/// One flat piece of a puppet, such as its head or its weapon. Its object is the joint that it
/// turns about; the nearest puppet above draws it.
class PuppetPart : public Component {
 public:
  static void DescribeFields(Fields& fields);

  /// All parts are drawn on one grid. This is the length of its unit, in units of the scene.
  static constexpr float kUnit = 0.0075f;

  const std::string& File() const { return file; }
  void SetFile(const std::string& path);  // empty: the part is left out
  void SetColors(const std::string& names);
  int Depth() const { return depth; }

  std::shared_ptr<const Picture> GetPicture() const { return picture; }
  /// The picture's rectangle around the joint, in units of the scene.
  Rect Place() const;

 protected:
  void Created() override { Load(); }
  void Enabled() override;
  void Disabled() override;
  void Rehung() override;

 private:
  void Load();
  std::string file, colors;
  Vector2 joint{0};  // where the part hangs, on the grid of all parts (y downwards)
  int depth = 0;     // among the parts of the puppet
  std::shared_ptr<const Picture> picture;
  Ref<Puppet> puppet;
};

}  // namespace engine
