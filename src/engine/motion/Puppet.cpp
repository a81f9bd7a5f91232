/*
 * Dresses a figure from a kit of drawings, keeps it turned to the viewer and draws its parts in
 * order of depth. The setters store a name and call Dress, which hands files and colours to the
 * parts below by the names of their objects. Parts enter and leave the list through Add and Remove
 * while they are enabled, and Build draws that list with the puppet's one material.
 */
#include "engine/motion/Puppet.h"

#include "engine/motion/PuppetPart.h"
#include "engine/motion/Upright.h"

namespace engine {

void Puppet::DescribeFields(Fields& fields) {
  Painted::DescribeFields(fields);
  fields.Add("head", &Puppet::head)
      .Add("body", &Puppet::body)
      .Add("weapon", &Puppet::weapon)
      .Add("robe", &Puppet::robe)
      .Add("cape", &Puppet::cape)
      .Add("dyesHead", &Puppet::dyesHead)
      .Add("figure", &Puppet::figure)
      .Add("points", &Puppet::points);
}

void Puppet::Created() {
  Painted::Created();
  if (!figure) figure = Find("Figure");
  Dress();
  FaceViewer();
}

std::string Puppet::Likeness() const {
  // The bars keep the names apart; without them head "a" with body "bc" would be like head "ab"
  // with body "c".
  return head + "|" + body + "|" + weapon + "|" + robe + (cape ? "|cape" : "");
}

// --- Looks

void Puppet::SetHead(const std::string& name) {
  head = name;
  Dress();
}

void Puppet::SetBody(const std::string& name) {
  body = name;
  Dress();
}

void Puppet::SetCape(bool value) {
  cape = value;
  Dress();
}

void Puppet::SetWeapon(const std::string& name) {
  weapon = name;
  Dress();
}

void Puppet::SetRobe(const std::string& colors) {
  robe = colors;
  Dress();
}

void Puppet::Dress() {
  // The body also picks the arms: "robe" gives "torso-robe" with "sleeve-back" and "sleeve-front",
  // other bodies get the "arm-" drawings.
  const std::string kit = "kit/puppet/", arm = body == "robe" ? "sleeve-" : "arm-";
  for (const Ref<PuppetPart>& part : GetObject().Below<PuppetPart>(Sweep::All)) {
    const std::string& name = part->GetObject().Name();
    if (name == "Head" && !head.empty()) part->SetFile(kit + "head-" + head);
    if (name == "Weapon" && !weapon.empty()) part->SetFile(kit + weapon);
    // True only if a cape is wanted and missing, or there and unwanted, so a cape that the skin
    // chose keeps its file.
    if (name == "Cape" && cape == part->File().empty()) part->SetFile(cape ? kit + "cape" : "");
    if (!body.empty()) {
      if (name == "Torso") part->SetFile(kit + "torso-" + body);
      if (name == "ArmB") part->SetFile(kit + arm + "back");
      if (name == "ArmF") part->SetFile(kit + arm + "front");
    }
    if (!robe.empty()) part->SetColors(name == "Head" && !dyesHead ? "" : robe);
  }
}

// --- Place

void Puppet::Moved() { FaceViewer(); }

void Puppet::FaceViewer() {
  if (figure) mirrored = Upright::FaceViewer(GetObject(), *figure);
}

Ref<Object> Puppet::Point(int index) const {
  return index >= 0 && size_t(index) < points.size() ? points[size_t(index)] : nullptr;
}

// --- Drawing

void Puppet::Add(PuppetPart& part) {
  // A part goes behind those of equal depth in the list and is drawn after them: a new 2 among 1,
  // 2, 3 lands just before the 3.
  const auto at = std::ranges::upper_bound(
      parts, part.Depth(), {}, [](const Ref<PuppetPart>& one) { return one ? one->Depth() : 0; });
  parts.insert(at, part);
}

void Puppet::Remove(PuppetPart& part) {
  std::erase_if(parts, [&](const Ref<PuppetPart>& one) { return !one || one == &part; });
}

void Puppet::Build(SceneList& out, const Camera& camera) {
  const float sharpness = SharpnessAt(camera, GetObject().WorldPosition()) * PuppetPart::kUnit;
  const Material& material = GetMaterial();
  const Color color = material.Tint();
  for (const Ref<PuppetPart>& part : parts) {
    if (!part || !part->GetPicture()) continue;
    const Matrix& world = part->GetObject().World();
    // The second column of the matrix is the part's upward axis; its length is how much the part
    // is enlarged in height.
    const float scale = sharpness * glm::length(Vector3(world[1]));
    const PagePlace place = out.PlaceOf(*part->GetPicture(), scale, material.look);
    if (!place.page) continue;
    out.Use(place.page);
    const Rect rect = part->Place();
    const auto corner = [&](float u, float v) {
      const glm::vec4 local(rect.x + u * rect.width, rect.y + v * rect.height, 0, 1);
      return Corner(Vector3(world * local), {u, v}, place, color);
    };
    out.Quad(corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0));
  }
}

}  // namespace engine
