#pragma once
#include "engine/widgets/Panel.h"
#include "engine/widgets/scrolling/Glide.h"

namespace engine {

/// Draws a panel's content to a place as if on a spring; what the panel shows through its clipping
/// region stays where it is on the screen.
class PanelSpring : public Component, private Glide {
 public:
  /// Moves the panel to a local position. A running spring takes over the new goal.
  static PanelSpring& Begin(Object& panel, Vector3 goal, float strength = 10,
                            std::function<void()> finished = {});
  static void Stop(Object& panel);
  static bool IsRunning(const Object& panel);
  /// The goal of its running spring; without one, where it is.
  static Vector3 RestingPlace(const Object& panel);

  /// The part of a way that is done in a time: the same, however it is cut into frames. Times count
  /// in whole milliseconds, one second at most.
  static float PartOfWay(float strength, double seconds);

  bool IsRunning() const { return running; }
  void Stop() { running = false; }

  std::function<void()> finished;

 private:
  bool Advance(double seconds) override;
  Vector3 goal{0};
  float strength = 10;
  bool running = false;
};

/// Puts a panel's object at a local position and moves its clipping region the opposite way, so
/// that the content moves and the frame around it stays.
void MovePanel(Object& panel, Vector3 to);

}  // namespace engine
