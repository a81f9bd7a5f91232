#pragma once
#include "engine/draw/cameras/Camera.h"
#include "features/pvp/model/EscortModel.h"
#include "ui/Toolkit.h"

namespace game {

/// A carriage that drives along the road from left to right, with its owner's name above it.
class ItemHorse final : public Row {
 public:
  /// The skin of a kind of carriage. Unknown kinds look and drive like the first.
  static std::string SkinOf(int cid);

  std::function<void(int lane)> RunEndCallBack;  // called once, when it has left the road
  std::function<void(const HorseData&)> clickCallBack;

  /// Puts it on a lane, counted from 0 at the front. Its name is made below `labels` the first
  /// time.
  void Init(HorseData shown, int lane, Camera& camera, Object& labels);
  void StartRun(bool atRandomPoint);
  void SetWealth(bool hasBonus) { wealthEffect->SetActive(hasBonus); }
  /// A hidden carriage drives on, far from the road.
  void HideLowLv(bool hide);

  const HorseData& data() const { return horse; }
  bool IsOfOwnGuild() const;

 private:
  void Created() override;
  void Frame() override;
  void Destroyed() override;

  void CreateHorsePlayerName(Object& labels);
  void Place();
  Vector3 WorldToUI(Vector3 point) const;

  HorseData horse;
  int showIndex = 0;  // the lane
  float x = 0;
  bool isRunning = false, isHidden = false;
  Ref<Camera> camera3D;
  Ref<Object> nameLbl;

  Part<Object> enemyEffect{this, "Dummy001/Gharry_effect"};
  Part<Object> wealthEffect{this, "Dummy001/Gharry_effect_Y"};
};

}  // namespace game
