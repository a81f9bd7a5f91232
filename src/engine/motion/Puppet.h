#pragma once
#include "engine/motion/Material.h"

namespace engine {

class PuppetPart;

/// A general as a flat puppet of jointed parts. Its object can turn like any model: the figure
/// stays upright and flat toward the viewer, and is mirrored while it faces left. The points where
/// weapons and effects are hung lie where they are seen.
class Puppet : public Painted {
 public:
  static void DescribeFields(Fields& fields);

  // --- What the general looks like: names of the kit's drawings, as in "head-beard"

  const std::string& Head() const { return head; }
  void SetHead(const std::string& name);  // plume, beard, scholar, fierce, lady, lord
  const std::string& Body() const { return body; }
  void SetBody(const std::string& name);  // armour or robe, with the arms that belong to it
  void SetCape(bool value);
  const std::string& Weapon() const { return weapon; }
  void SetWeapon(const std::string& name);  // glaive, spear, sword, fan; empty = unarmed
  void SetRobe(const std::string& colors);  // sets of colours, as pictures take them

  /// Returns the numbered node where things are hung; the skin names these. Empty if it has no such
  /// point.
  Ref<Object> Point(int index) const;
  bool IsMirrored() const { return mirrored; }

 protected:
  void Created() override;
  void Moved() override;
  std::string Likeness() const override;
  void Build(SceneList& out, const Camera& camera) override;

 private:
  friend class PuppetPart;
  void Add(PuppetPart& part);
  void Remove(PuppetPart& part);
  void Dress();
  void FaceViewer();

  std::string head, body, weapon, robe;  // empty: as the skin's parts have it
  bool cape = true, mirrored = false;
  bool dyesHead = true;  // the robe's colours are on the head too
  Ref<Object> figure;    // turned so that it always faces the viewer; the child "Figure" unless set
  std::vector<Ref<Object>> points;
  std::vector<Ref<PuppetPart>> parts;  // the lowest first
};

}  // namespace engine
