#pragma once
#include <array>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// The points of a general's figure where things are hung. Tables store these numbers.
enum class AttachmentDef {
  UnderFeet,  // on the ground, wherever the figure's own movements take it
  Foot,
  Lefthand,
  Righthand,
  Body,
  BodyDummy,
  Head,
  HeadDummy,  // above the head
  Projectile,
  Weapon1,
  Weapon2,
  Bip001,
  Chest
};

/// Knows where the hands, the head and the feet of a general's figure are, and keeps his shadow on
/// the ground below him.
class PersonAttachments final : public Component {
 public:
  static constexpr size_t kPoints = 13;

  /// Called once, when the figure stands in its place. The point under the feet comes beside it.
  void Init();
  void CreateShadow(float radius);
  Ref<Object> shadowGo() const { return shadow; }

  /// Returns an empty reference if the figure has no such point.
  Ref<Object> At(AttachmentDef point) const { return attachments[size_t(point)]; }

  // --- Where a point is: in the world, or among the figures of a battle. One that the figure lacks
  // is an error and lies at zero.

  Vector3 GetWorldPoint(AttachmentDef point) const;
  Vector3 GetBattlePoint(AttachmentDef point) const;
  Vector3 GetProjectilePoint() const { return GetBattlePoint(AttachmentDef::Projectile); }
  Vector3 GetProjectileWorldPoint() const { return GetWorldPoint(AttachmentDef::Projectile); }
  Vector3 GetBip001WorldPoint() const { return GetWorldPoint(AttachmentDef::Bip001); }
  Vector3 GetBodyWorldPoint() const { return GetWorldPoint(AttachmentDef::Body); }
  Vector3 GetHeadWorldPoint() const { return GetWorldPoint(AttachmentDef::Head); }
  Vector3 GetHeadDummyWorldPoint() const { return GetWorldPoint(AttachmentDef::HeadDummy); }
  Vector3 GetBodyBattlePoint() const { return GetBattlePoint(AttachmentDef::Body); }
  Vector3 GetHeadBattlePoint() const { return GetBattlePoint(AttachmentDef::Head); }

  /// Stops and resumes the effects that hang on the points.
  void Pause();
  void Unpause();

 protected:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void LateFrame() override;
  void Destroyed() override;

 private:
  Ref<Object> Require(AttachmentDef point) const;
  std::array<Ref<Object>, kPoints> attachments;
  Ref<Object> shadow;
};

}  // namespace game
