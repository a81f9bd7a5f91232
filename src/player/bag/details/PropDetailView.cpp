#include "player/bag/details/PropDetailView.h"

#include "app/assets/ResourceMgr.h"
#include "app/session/Session.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "cards/model/equipment/EquipTables.h"
#include "net/ToItems.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Player.pb.h"
#include "player/bag/details/PropDetail_CarrySupply.h"
#include "player/bag/details/PropDetail_NewEquip.h"
#include "player/bag/details/PropDetail_Prop.h"
#include "player/bag/details/PropDetail_Skin.h"
#include "player/bag/details/PropDetail_Stone.h"
#include "player/model/CreditPlayer.h"
#include "ui/items/RewardsInARow.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId<1> kSpellLearned{1301};
constexpr TextId kSold{1300};

void LearnSpell(int id) {
  const auto spell = Find<EnchatInfo>(id);
  if (!spell) return;
  Done(kSpellLearned, spell->name);
  auto& learned = GetModel<CardNEquipModel>().EnchantDic;
  const bool isNew = !learned.contains(id);
  learned[id] = isNew ? CardNEquipModel::kJustLearned : spell->num - 1;
}

}  // namespace

PropDetailView::PropDetailView() {
  server.On(Msg::Ressellitem_Pb, [] { Done(kSold); });
  server.On(Msg::Resstorageuse_Pb, [this](const Resstorageuse_Pb& reply) { Used(reply); });
  auto& bag = GetModel<PropWarehouseModel>();
  On(bag.PropModelRemove, [this](const PropRecords& gone) {
    if (prop && std::ranges::count(gone, prop->id, &PropModel::id)) Close();
  });
  On(bag.UpdateFinish, [this] {
    if (shown) shown->OnWarehuseModelUpdateFinish();
  });
}

void PropDetailView::SetProp(const PropRecord& record) {
  if (record == prop) return;
  toProp.Clear();
  prop = record;
  if (!prop || prop->item_num == 0) return;
  toProp.On(prop->item_num, [this] {
    if (shown) shown->OnItemCountChange();
  });

  const ItemTypeInfo* kind = Find<ItemTypeInfo>(int(prop->item_type));
  if (shown) shown->Hide();
  shown = PaneOf(FamilyOf(kind));
  if (!shown) return;
  shown->SetData(prop, kind);
  shown->Show();
}

PropDetailView::Family PropDetailView::FamilyOf(const ItemTypeInfo* kind) {
  switch (kind ? ItemType(kind->id) : ItemType::Prop) {
    case ItemType::Stone:
      return Stone;
    case ItemType::SkinChip:
      return Skin;
    case ItemType::CarrySupply:
      return CarrySupply;
    case ItemType::CardNewEquip:
      return NewEquip;
    default:
      return Prop;
  }
}

Ref<PropDetail_Base> PropDetailView::PaneOf(Family family) {
  Ref<PropDetail_Base>& pane = panes[family];
  if (pane) return pane;
  switch (family) {
    case CarrySupply:
      return pane = CreateCrtPropDetail<PropDetail_CarrySupply>("PropDetail_CarrySupply");
    case Skin:
      return pane = CreateCrtPropDetail<PropDetail_Skin>("PropDetail_Skin");
    case Stone:
      return pane = CreateCrtPropDetail<PropDetail_Stone>("PropDetail_Stone");
    case NewEquip:
      return pane = CreateCrtPropDetail<PropDetail_NewEquip>("PropDetail_NewEquip");
    default:
      return pane = CreateCrtPropDetail<PropDetail_Prop>("PropDetail_Prop");
  }
}

template <class Pane>
Ref<PropDetail_Base> PropDetailView::CreateCrtPropDetail(const char* path) {
  const Ref<Object> made =
      ResourceMgr::CreateGameObject(std::string("Game/Warehouse/") + path, GetObject());
  if (!made) return {};
  Pane& pane = made->GetOrAttach<Pane>();
  pane.Hide();
  return pane;
}

void PropDetailView::Used(const Resstorageuse_Pb& reply) {
  const Items gains = ToItems(reply.storageget());
  CreditPlayer(gains, {ItemType::GeneralSoul});  // the rest comes with news of its own
  if (!gains.empty()) ShowRewardsInARow(gains);
  if (reply.enchant_id() > 0) LearnSpell(reply.enchant_id());
}

}  // namespace game
