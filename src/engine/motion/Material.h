#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/draw/Drawable3D.h"
#include "engine/draw/pictures/Look.h"
#include "engine/draw/pictures/Picture.h"

namespace engine {

/// How a thing of the scene is drawn.
struct Material {
  Look look;
  Color color;  // multiplied with the picture; parts above 1 are cut only when drawn
  std::shared_ptr<const Picture> picture;
  Vector2 pictureOffset{0};  // in pictures, for streams and clouds that pass by
  std::optional<int> queue;

  /// Numbers that looks know by name: "_Alpha" for those that can be seen through.
  float Number(std::string_view name, float otherwise = 0) const;
  void SetNumber(std::string_view name, float value);

  /// The colour of a corner that is `color` by itself.
  Color Tint(const Color& color = {}) const;

 private:
  std::vector<std::pair<std::string, float>> numbers;
};

/// Gives its colours to the pictures on and below its object that name no colours, and its words to
/// those with `words="*"`. So one skin becomes many: `<skin base="..."><Dye
/// colors="fx-frost"/></skin>`.
class Dye final : public Component {
 public:
  static void DescribeFields(Fields& fields);
  /// Changes the words of pictures that are already shown.
  void SetWords(std::string value);

 private:
  friend class Painted;
  std::string colors, words;
};

/// Base of the things in the scene that have materials. Those that were authored alike share theirs
/// until one asks for its own.
class Painted : public Drawable3D {
 public:
  static void DescribeFields(Fields& fields);

  int MaterialCount() const { return int(materials.size()); }
  /// A change shows on all that share it.
  Material& SharedMaterial(int index = 0) { return *materials[size_t(index)].material; }
  const Material& GetMaterial(int index = 0) const { return *materials[size_t(index)].material; }
  /// The thing's own from now on.
  Material& OwnMaterial(int index = 0);

  std::optional<int> Queue() const override { return materials[0].material->queue; }
  void SetQueue(std::optional<int> value) override;  // on its own materials

 protected:
  Painted();
  void Created() override;
  /// What else has to be alike for sharing a material.
  virtual std::string Likeness() const { return {}; }

  /// How large a picture is drawn that measures one unit of the world there, for `Picture::At`.
  static float SharpnessAt(const Camera& camera, Vector3 world);
  /// `uv` is counted over the picture, from its lower left corner.
  static SceneList::Corner Corner(Vector3 at, Vector2 uv, const PagePlace& place,
                                  const Color& color);

  struct Held {
    std::shared_ptr<Material> material = std::make_shared<Material>();
    bool own = false;
  };
  std::vector<Held> materials;

 private:
  friend class Dye;
  static constexpr std::string_view kWordsOfDye = "*";
  /// Loads the picture, and returns the colours and words that it has.
  std::string LoadPicture(Material& material);

  std::string picturePath, colors, words;
  bool settled = false;  // its material is found; a copy has that of its source
};

}  // namespace engine
