#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace engine {

class Camera;
class CameraView;
class Component;
class DrawBatch;
class Drawable3D;
class Painter;
class Panel;
class Widget;

/// Puts the scene on the screen: the cameras in their order, in each one panels by depth, widgets
/// in batches, and the things of the scene between them. What stands still is not built again, and
/// nothing is done while nobody looks.
class Drawing : public Referable {
 public:
  Drawing();
  ~Drawing();
  Drawing(const Drawing&) = delete;

  /// Batches without a queue of their own count on from here.
  static constexpr int kFirstQueue = 3000;

  /// What the screen shows now, as PNG. Empty when the machine cannot draw.
  std::string Picture();
  /// The same of a camera that draws into a picture.
  std::string PictureOf(const Camera& camera);

  /// The cameras that are on, in their order of drawing.
  std::vector<Ref<Camera>> Cameras();

  /// The widgets and things of the scene that a camera draws, from back to front.
  std::vector<Ref<Component>> Order(const Camera& camera);

  /// Returns whether `a` lies over `b`: by their panels' depths, then by their own, then by their
  /// places in the tree. Builds nothing.
  static bool IsOver(const Widget& a, const Widget& b);

  /// Brings what the cameras see up to date without drawing it.
  void Prepare();
  /// Draws it, also where no window is shown. Returns false when the machine cannot draw.
  bool Paint();
  /// How much the renderer has been handed for its textures since the window got its size.
  size_t BytesUploaded() const;

 private:
  friend class Camera;
  friend class Drawable3D;
  friend class Panel;
  friend class Widget;
  void Add(Panel& panel);
  void Remove(Panel& panel);
  void Add(Camera& camera);
  void Remove(Camera& camera);
  void Add(Drawable3D& drawable);
  void Remove(Drawable3D& drawable);
  void SetUpInterface();
  void FitWindow();
  void PrepareForFollowers();
  void Arrange();
  void SortViews();
  bool SetQueues();
  const Camera* FirstCameraOf(const Panel& panel) const;
  void Draw();

  std::vector<Panel*> panels;  // in order of drawing, once sorted
  std::vector<std::unique_ptr<CameraView>> views;
  std::vector<Drawable3D*> drawables;
  std::unique_ptr<Painter> painter;
  std::vector<Ref<DrawBatch>> followedBatches;
  bool isSetUp = false, panelsSorted = false, clipsKnown = false, followed = false;
};

}  // namespace engine
