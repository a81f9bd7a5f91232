#pragma once
#include "player/bag/details/PropDetail_Base.h"

namespace game {

/// The side of the warehouse that tells of one record. It also says what came of selling and using,
/// whatever asked for it.
class PropDetailView final : public Row {
 public:
  PropDetailView();

  void SetProp(const PropRecord& record);
  void Close() { GetObject().SetActive(false); }

 private:
  enum Family { CarrySupply, Prop, Skin, Stone, NewEquip, kFamilies };
  static Family FamilyOf(const ItemTypeInfo* kind);
  Ref<PropDetail_Base> PaneOf(Family family);
  template <class Pane>
  Ref<PropDetail_Base> CreateCrtPropDetail(const char* path);

  void Used(const Resstorageuse_Pb& reply);

  ServerLink server{this};
  PropRecord prop;
  Listeners toProp{this};
  std::array<Ref<PropDetail_Base>, kFamilies> panes;  // made when first needed
  Ref<PropDetail_Base> shown;
};

}  // namespace game
