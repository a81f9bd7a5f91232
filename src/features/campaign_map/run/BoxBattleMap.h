#pragma once
#include "features/campaign_map/model/BattleTables.h"
#include "ui/Toolkit.h"
#include "ui/generals/GPreview.h"

namespace game {

/// Switches a map between its overview and its natural size, at which it can be dragged.
class BattleMapControl final : public Component {
 public:
  bool CurrentFullScreen() const { return isFullScreen; }
  void SetFullScreen(bool value);
  /// Brings a place of the map to the middle, unless all of it is shown.
  void SetCurrentPosByPos(Vector2 place);

 private:
  void Created() override;
  void SetMap();
  void MoveTo(Vector2 position);
  void Pinch();

  Vector2 mapSize{1};
  std::map<int, Vector2> fingers;  // in window pixels
  float oldDistance = 0;
  bool isFullScreen = true;
};

/// A campaign's map and the soldier who walks it. Below "GroupRoad" a sprite named by a number up
/// to 99 is a point; one from 1000 on is a dot of a road: its place in the road, then the two
/// points with two digits each.
class BoxBattleMap final : public Row {
 public:
  void InitData(int point, const std::vector<int>& visited, const std::map<int, PointKind>& kinds,
                bool facesForward);
  /// Walks along the road, a dot in each `stepTime`, and calls `arrived`. Without a road it logs
  /// an error, puts the walker there if it can, and returns false.
  bool GoNextPoint(int next, float stepTime, std::function<void()> arrived);

 private:
  void InitUI();
  std::vector<Ref<Sprite>> RoadTo(int next) const;
  void PutAt(int point);
  void StepTo(Vector3 place, float seconds);

  std::map<int, Ref<Sprite>> stagePointDic, roadPointDic;
  int curPoint = 0;
  Ref<GPreview> walker;
  Part<Object> groupRoad{this, "GroupRoad"}, You{this, "you"};
};

}  // namespace game
