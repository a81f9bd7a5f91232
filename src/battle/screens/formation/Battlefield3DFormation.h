#pragma once
#include <vector>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

class Battlefield;
class PlayerData;
struct GModelInfo;
struct GeneralInfo;

/// Who stands at one place of the line-up.
struct PersonFormationInfo {
  const GeneralInfo* generalInfo;
  const GModelInfo* gModelInfo;
  float atkDistance;
};

/// One figure on the stage before the fight.
struct PersonFormation {
  PersonFormationInfo personFormationInfo;
  Ref<Object> figure;

  /// Plays a clip, or a strike where he lacks it, and then stands idle again.
  void CrossFade(const std::string& actionName) const;
};

/// The line-up and its helper as figures on the stage. It follows every edit until the fight
/// begins.
class Battlefield3DFormation final : public Component {
 public:
  explicit Battlefield3DFormation(Battlefield& field);
  void Init();

  Event<bool> onBusynessChange;
  bool busyness() const { return busy; }  // new figures come one a frame
  const std::vector<PersonFormation>& persons() const { return standing; }
  /// Ends the stage. Called when the fight has taken its figures; the others go.
  void HandOver();

 private:
  std::vector<PersonFormationInfo> Members() const;
  void UpdatePersons(bool createPersonEffect);
  Routine Rebuild(std::vector<PersonFormationInfo> members, bool createPersonEffect);
  Ref<Object> TakeSetAside(const GModelInfo& model);
  Object& MakeFigure(const PersonFormationInfo& member, Vector3 place);
  void CreatePersonEffect(const Object& figure);
  void ActionCheer() const;

  Battlefield& field;
  PlayerData& playerData;
  std::vector<PersonFormation> standing, setAside;
  RoutineHandle rebuild;
  bool busy = false;
};

}  // namespace game
