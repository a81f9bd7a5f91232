#pragma once
#include "player/bag/details/PropDetail_Deals.h"

namespace game {

/// Props, chests and all else that has no pane of its own.
class PropDetail_Prop final : public PropDetail_Deals {
 public:
  PropDetail_Prop();
  void OnWarehuseModelUpdateFinish() override { NumChanged(); }

 private:
  void Draw() override;
  void NumChanged() override;
  void Use() override;
  void Used(const Reqstorageuse_Pb& asked);

  const PropInfo* propInfo = nullptr;
  Part<Label> labelLimit{this, "Limit"};
  Part<Object> useEffectGO{this, "UseEffect"};
  Call effectEnd;
};

}  // namespace game
