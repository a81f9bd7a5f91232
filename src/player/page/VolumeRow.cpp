/*
 * Ties a slider and a switch to one Loudness: dragging changes the volume at once but keeps it
 * only when the drag ends.
 */
#include "player/page/VolumeRow.h"

namespace game {

void VolumeRow::Listen() {
  screen.On(slider->changed, [this] { loudness.SetVolume(slider->Value()); });
  screen.On(slider->dragFinished, [this] { loudness.Keep(); });
}

void VolumeRow::Show() {
  button.Show(loudness.IsOpen());
  slider->SetValue(loudness.Volume());
}

void VolumeRow::Toggle() {
  loudness.SetOpen(!loudness.IsOpen());
  loudness.Keep();
  Show();
}

}  // namespace game
