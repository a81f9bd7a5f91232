#pragma once
#include <cstdint>
#include <optional>

#include "engine/base/Color.h"
#include "engine/base/Event.h"
#include "engine/objects/Component.h"

namespace engine {

class DrawBatch;
class Panel;
struct DrawList;
struct ClipPlane;
struct WidgetImage;

enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
template <>
struct EnumNames<Pivot> {
  static constexpr std::string_view names[] = {"TopLeft",    "Top",    "TopRight",
                                               "Left",       "Center", "Right",
                                               "BottomLeft", "Bottom", "BottomRight"};
};

/// How far to the right and how far down a pivot lies, as parts of the whole.
inline Vector2 PartOf(Pivot pivot) {
  return {float(int(pivot) % 3) / 2, float(int(pivot) / 3) / 2};
}

/// The corners of something flat, in whatever space was asked for.
struct Bounds {
  Vector3 low{0}, high{0};
  Vector3 Center() const { return (low + high) / 2.0f; }
  Vector3 Size() const { return high - low; }
};

/// Base of everything flat that can be seen: a size, a pivot, a depth and a colour.
class Widget : public Component {
 public:
  Widget();
  ~Widget() override;
  static void DescribeFields(Fields& fields);

  int Width() const { return width; }
  int Height() const { return height; }
  void SetWidth(int value) { SetSize(value, Height()); }
  void SetHeight(int value) { SetSize(Width(), value); }
  virtual void SetSize(int width, int height);  // each at least 1
  Vector2 Size() const { return {Width(), Height()}; }
  void SetSizeOf(Vector2 size) { SetSize(int(size.x), int(size.y)); }  // skins: size="160,60"
  Event<> resized;

  Pivot GetPivot() const { return pivot; }
  void SetPivot(Pivot value);
  int Depth() const { return depth; }  // a full 32-bit number: compared, never subtracted
  void SetDepth(int value);
  const Color& GetColor() const { return color; }
  virtual void SetColor(const Color& value);
  void SetAlpha(float value) { SetColor(color.WithAlpha(value)); }

  /// The widget's rectangle around its object, from the lower left corner.
  Rect LocalRect() const;

  /// The nearest panel on or above the object.
  Ref<Panel> GetPanel() const;

  /// Returns the batch that it is drawn with; empty if nothing of it is drawn.
  Ref<DrawBatch> Batch() const;

  /// What all widgets on and below an object cover, in the space of `relativeTo`.
  static std::optional<Bounds> BoundsBelow(const Object& object, const Object& relativeTo,
                                           bool withHidden = false);

 protected:
  /// Adds the widget's quads in its object's space. Called only after `Changed`.
  virtual void Build(DrawList& out) = 0;
  void Changed();  // the geometry is built anew before the next drawing
  /// Sets the size of a widget whose size follows from what it shows, down to nothing at all.
  void Resize(int newWidth, int newHeight) {
    if (newWidth == width && newHeight == height) return;
    width = newWidth;
    height = newHeight;
    Changed();
    resized.Raise();
  }

  void Enabled() override;
  void Disabled() override;
  void Moved() override;
  void Rehung() override;

 private:
  friend class Panel;
  friend class CameraView;
  friend class Drawing;
  friend class Painter;
  void JoinPanel();
  void LeavePanel();
  void RefreshImage(const std::vector<ClipPlane>& clip);

  int width = 100, height = 100, depth = 0;
  Pivot pivot = Pivot::Center;
  Color color;
  Panel* panel = nullptr;  // the one that has taken it into its order of drawing
  int place = -1;          // in that order
  bool listKnown = false, placeKnown = false;
  std::unique_ptr<WidgetImage> image;  // made when it is first drawn
};

}  // namespace engine
