/*
 * Loads the picture of one part and signs the part up with the nearest puppet above while it is
 * enabled. Rehung signs it over when that puppet changes.
 */
#include "engine/motion/PuppetPart.h"

#include "engine/motion/Puppet.h"

namespace engine {

void PuppetPart::DescribeFields(Fields& fields) {
  fields.Add("file", &PuppetPart::file)
      .Add("colors", &PuppetPart::colors)
      .Add("joint", &PuppetPart::joint)
      .Add("depth", &PuppetPart::depth);
}

void PuppetPart::SetFile(const std::string& path) {
  if (file == path) return;
  file = path;
  Load();
}

void PuppetPart::SetColors(const std::string& names) {
  if (colors == names) return;
  colors = names;
  Load();
}

void PuppetPart::Load() { picture = file.empty() ? nullptr : Picture::Load(file, colors); }

Rect PuppetPart::Place() const {
  const Vector2 size = picture->Size(), corner = picture->Origin() - joint;
  // The grid's y runs down and the scene's up: a corner.y of -20 with height 50 puts the lower
  // edge at -30 units. Needs a loaded picture.
  return {corner.x * kUnit, -(corner.y + size.y) * kUnit, size.x * kUnit, size.y * kUnit};
}

void PuppetPart::Enabled() {
  puppet = GetObject().Nearest<Puppet>();
  if (puppet) puppet->Add(*this);
}

void PuppetPart::Disabled() {
  if (puppet) puppet->Remove(*this);
  puppet = {};
}

void PuppetPart::Rehung() {
  if (!IsEnabledAndActive() || GetObject().Nearest<Puppet>() == puppet) return;
  Disabled();
  Enabled();
}

}  // namespace engine
