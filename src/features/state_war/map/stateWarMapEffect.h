#pragma once
#include <map>

#include "engine/objects/Object.h"
#include "features/state_war/model/MapScenery.h"

namespace game {

/// Walks one soldier along his road. His figure is the object's first child.
class stateWarRun final : public Component {
 public:
  void StartRun(const Statewar_MapModel& row);

 private:
  void reRun();
  void Run();
  void RunAfter(float seconds, void (stateWarRun::*next)());
  void PlayClip();

  Statewar_MapModel info;
  int index = 0;  // of the point that he walks to
  bool back = false;
  Call waiting;
};

/// Fills its child "Model" with the soldiers who march across the war map, as scenery.
class stateWarMapEffect final : public Component {
 private:
  void Created() override { dicInfo = Statewar_MapModel::GetallDic(); }
  void Enabled() override;
  void InitGo(const Statewar_MapModel& row);

  std::map<int, Statewar_MapModel> dicInfo;
  std::map<int, Ref<Object>> dicModel;
};

}  // namespace game
