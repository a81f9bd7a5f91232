#pragma once
#include "engine/draw/pictures/Atlas.h"
#include "engine/widgets/SpriteShape.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// A picture out of an atlas, drawn in one of ten ways. An empty or unknown name draws nothing.
class Sprite : public Widget {
 public:
  static void DescribeFields(Fields& fields);

  Ref<Atlas> GetAtlas() const { return atlas; }
  void SetAtlas(Ref<Atlas> value);
  const std::string& SpriteName() const { return name; }
  void SetSpriteName(const std::string& value);
  void MakeNativeSize();

  SpriteType Type() const { return shape.type; }
  void SetType(SpriteType value);
  float FillAmount() const { return shape.fillAmount; }  // 0 to 1, clamped
  void SetFillAmount(float value);
  FillDirection GetFillDirection() const { return shape.fillDirection; }
  void SetFillDirection(FillDirection value);
  bool IsInverted() const { return shape.invert; }
  void SetInverted(bool value);
  Flip GetFlip() const { return shape.flip; }
  void SetFlip(Flip value);

  /// Settings that show only at the next rebuild that something else causes.
  SpriteShape& Shape() { return shape; }

  /// The knob of a bar, put where the bar ends; hidden up to the tile offset of the shape.
  Ref<Object> knob;
  void RefreshSlider();

  /// Sliced sprites stay large enough for their borders.
  void SetSize(int width, int height) override;

 protected:
  void Build(DrawList& out) override;

 private:
  const AtlasSprite* Shown() const;
  template <class V>
  void Set(V& field, const V& value);

  Ref<Atlas> atlas;
  std::string name;
  SpriteShape shape;
};

}  // namespace engine
