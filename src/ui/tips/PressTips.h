#pragma once
#include "app/tables/ItemTables.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/CardInfo.h"
#include "cards/model/equipment/NewEquipInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/draw/pictures/Atlas.h"
#include "features/pvp/model/CarrySuppliesInfo.h"
#include "player/model/PropInfo.h"
#include "ui/tips/PressTipBase.h"

// The tips of all that can be asked about with a resting finger. Most are attached with
// `LogicItem::CommonItemTips`; screens attach those of cards, skills, enemies and purses
// themselves:
//
//     AttachTip<PressTip_Skill>(cell.GetObject(), SkillInfoList::GetSkillInfoById(id));
namespace game {

/// A general, with his country and profession.
class PressTip_Card final : public PressTip<CardInfo> {
 public:
  PressTip_Card() : PressTip("Game/Tips/PressTip_Card") {}
  std::string head;  // a picture other than the general's own
  Ref<Atlas> heads;  // where his picture is taken from, when that is another look

 private:
  const void* Manner() const override { return heads.Get(); }
  void RenderDisplay(Object& display) override;
};

/// A purse: what the money is good for, and exactly how much of it there is.
class PressTip_Coin final : public PressTipBase {
 public:
  PressTip_Coin() : PressTipBase("Game/Tips/PressTip_Coin", false) {}
  void SetData(const ItemData& money) { data = std::make_shared<const ItemData>(money); }

 private:
  std::shared_ptr<const void> Data() const override { return data; }
  void RenderDisplay(Object& display) override;
  void SetDynamicPosition(Object& display) override;
  std::shared_ptr<const ItemData> data;
};

/// Goods of an escort.
class PressTip_Escort final : public PressTip<CarrySuppliesInfo> {
 public:
  PressTip_Escort() : PressTip("Game/Tips/PressTip_PropInfo") {}

 private:
  void RenderDisplay(Object& display) override;
};

/// A kind of item that has no rows of its own.
class PressTip_ItemType final : public PressTip<ItemTypeInfo> {
 public:
  PressTip_ItemType() : PressTip("Game/Tips/PressTip_ItemType") {}

 private:
  void RenderDisplay(Object& display) override;
};

/// Equipment has so much to tell that it opens a dialog of its own, once the finger is lifted.
class PressTip_NewEquipInfo final : public PressTip<NewEquipInfo> {
 public:
  PressTip_NewEquipInfo() : PressTip("") {}
  void Pressed(bool down) override;

  /// Opens that dialog. The equipment's own floor puts it here.
  struct Opener {
    std::function<void(Object& at, const NewEquipInfo& equipment)> open;
  };

 private:
  void RenderDisplay(Object&) override {}
};

/// An opponent.
class PressTip_NPC final : public PressTip<NpcInfo> {
 public:
  PressTip_NPC() : PressTip("Game/Tips/PressTip_NPC") {}

 private:
  void RenderDisplay(Object& display) override;
};

/// An item of the bag.
class PressTip_PropInfo final : public PressTip<PropInfo> {
 public:
  PressTip_PropInfo() : PressTip("Game/Tips/PressTip_PropInfo") {}

 private:
  void RenderDisplay(Object& display) override;
};

/// A skill; with a card its numbers are those of that general.
class PressTip_Skill final : public PressTip<SkillInfo> {
 public:
  PressTip_Skill() : PressTip("Game/Tips/PressTip_Skill") {}
  const CardInfo* card = nullptr;

 private:
  const void* Manner() const override { return card; }
  void RenderDisplay(Object& display) override;
};

/// A gem.
class PressTip_Stone final : public PressTip<StoneInfo> {
 public:
  PressTip_Stone() : PressTip("Game/Tips/PressTip_Stone") {}

 private:
  void RenderDisplay(Object& display) override;
};

}  // namespace game
