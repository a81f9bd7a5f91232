#include "ui/items/LogicItem.h"

#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "app/tables/ItemTables.h"
#include "cards/model/CardInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/equipment/NewEquipInfo.h"
#include "features/pvp/model/CarrySuppliesInfo.h"
#include "player/model/ItemQuality.h"
#include "player/model/PropInfo.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/ItemGridView.h"
#include "ui/items/ItemSkipCpt.h"
#include "ui/tips/PressTips.h"

namespace game {
namespace {

/// The table that holds the words, quality and picture of a kind of item.
enum class Rows { Kind, Prop, StonePiece, CardRoom, Card, Stone, Supply, Equip, Nothing };

constexpr const char* kPublic = "Public/Atlases/Public";
constexpr const char* kPublic2 = "Public/Atlases/Public2";

constexpr const char* kGenres = "Icon/GenreAtlas";

/// What one kind of item looks like. Without a picture here its row names one.
struct KindLook {
  ItemType type;
  Rows rows = Rows::Kind;
  const char* atlas = kGenres;  // the picture of its kind, if it has no picture of its own
  const char* picture = nullptr;
};

constexpr KindLook kKinds[] = {
    {ItemType::Coin, Rows::Kind, kPublic, "label_21_5"},
    {ItemType::Gold, Rows::Kind, kPublic, "label_21_6"},
    {ItemType::Exp, Rows::Kind, kPublic, "label_exp"},
    {ItemType::Lv},
    {ItemType::VipLv},
    {ItemType::VipExp, Rows::Kind, kPublic, "label_52"},
    {ItemType::VipTime},
    {ItemType::Prop, Rows::Prop, "Icon/PropAtlas"},
    {ItemType::Action, Rows::Kind, kPublic, "label_21_7"},
    {ItemType::Card, Rows::Card, "Icon/GHeadAtlas"},
    {ItemType::Stone, Rows::Stone, "Icon/StoneAtlas"},
    {ItemType::StrengthenCard, Rows::Prop, "Icon/PropAtlas"},
    {ItemType::CardLibCapacity, Rows::CardRoom, "Icon/PropAtlas"},
    {ItemType::Chest, Rows::Prop, "Icon/PropAtlas"},
    {ItemType::Friendship, Rows::Kind, kPublic, "label_30_2"},
    {ItemType::Score, Rows::Kind, kPublic, "label_17_5"},
    {ItemType::BossBattleTimes, Rows::Kind, kPublic, "label_21_12"},
    {ItemType::Skin},
    {ItemType::SkinChip},
    {ItemType::GeneralSoul, Rows::Kind, kPublic, "label_21_9"},
    {ItemType::UnionShare, Rows::Kind, kPublic, "label_21_13"},
    {ItemType::UnionExp, Rows::Kind, kPublic, "juntuanjingyan"},
    {ItemType::RechargeGold, Rows::Kind, kPublic, "label_21_6"},
    {ItemType::CarrySupply, Rows::Supply, "Icon/EscortAtlas"},
    {ItemType::EscortExp, Rows::Kind, kPublic, "label_yunsongexp"},
    {ItemType::SkillPoint, Rows::Kind, kPublic, "label_72"},
    {ItemType::CardLevelUpStone, Rows::StonePiece, "Icon/GHeadAtlas"},
    {ItemType::CardNewEquip, Rows::Equip, "Icon/NewEquipAtlas"},
    {ItemType::UnionJiFen, Rows::Kind, kPublic, "label_87"},
    {ItemType::UnionTech, Rows::Kind, kPublic, "label_unionTech_point"},
    {ItemType::UnionAction, Rows::Kind, kPublic, "label_unionAction"},
    {ItemType::HonorPoint, Rows::Kind, kPublic, "label_91"},
    {ItemType::Feats, Rows::Kind, kPublic, "label_92"},
    {ItemType::Achievement},
    {ItemType::KingTab, Rows::Kind, kPublic2, "label_96"},
    {ItemType::KingSupply, Rows::Kind, kPublic2, "label_97"},
    {ItemType::Mastery, Rows::Kind, kPublic2, "label_Mastery_6"},
    {ItemType::CityExp, Rows::Kind, kPublic2, "label_neizhengexp"},
    {ItemType::StateWarPower, Rows::Kind, kPublic2, "label_statewar_power"},
    {ItemType::PropDialDouble},
    {ItemType::StarSoulCoin, Rows::Kind, kPublic2, "smnIcon"},
    {ItemType::CarnivalCoin, Rows::Kind, kPublic2, "label_98_1"},
    {ItemType::Genre, Rows::Nothing, kGenres},
    {ItemType::CountryWarSoul, Rows::Kind, kPublic, "label_93"},
};

const KindLook& LookOf(ItemType type) {
  static constexpr KindLook unknown{};
  const auto* found = std::ranges::find(kKinds, type, &KindLook::type);
  return found == std::end(kKinds) ? unknown : *found;
}

/// What the tables say about one item, whatever its kind. What is missing there stays empty.
struct ItemWords {
  std::string name, desc, picture;
  int quality = 0;
};
enum class Asked { Picture, Name, Description, Quality };

template <class Found>
ItemWords WordsOf(const Found& row) {
  if (!row) return {};
  return {row->name, row->desc, row->pic, row->quality};
}

ItemWords WordsOfProp(int id, Asked asked, bool isPiece) {
  const PropInfo* prop = Find<PropInfo>(id);
  if (!prop && asked == Asked::Name) {
    Debugger::LogWarning(Format("Prop_list中找不到物品 id={0}", id));
  } else if (!prop && !isPiece) {
    Debugger::LogWarning(Format("找不到物品 id={0}", id));
  }
  return WordsOf(prop);
}

ItemWords WordsOfCard(int id, Asked asked) {
  const CardInfo* card = CardInfoList::GetCardInfoById(id);
  if (card && asked == Asked::Quality) return {.quality = card->quality};
  const GeneralInfo* general = card ? card->generalInfo() : nullptr;
  if (general) return {general->name, general->desc, std::to_string(general->pic), card->quality};
  Debugger::LogWarning(Format("找不到卡牌 id = {0}", id));
  return {};
}

ItemWords WordsOfKind(ItemType type) {
  const ItemTypeInfo* kind = Find<ItemTypeInfo>(int(type));
  if (!kind) return {};
  return {.name = kind->name, .desc = kind->desc};
}

ItemWords LookUp(ItemType type, int id, Asked asked) {
  switch (LookOf(type).rows) {
    case Rows::Prop:
      return WordsOfProp(id, asked, false);
    case Rows::StonePiece:
      return WordsOfProp(id, asked, true);
    case Rows::CardRoom:
      return asked == Asked::Name ? WordsOfKind(type) : WordsOf(Find<PropInfo>(kCardRoomProp));
    case Rows::Card:
      return WordsOfCard(id, asked);
    case Rows::Stone:
      return WordsOf(Find<StoneInfo>(id));
    case Rows::Supply:
      return WordsOf(Find<CarrySuppliesInfo>(id));
    case Rows::Equip:
      return WordsOf(NewEquipInfoList::GetNewEquipInfoById(id));
    case Rows::Nothing:
      return {.picture = std::to_string(id)};
    case Rows::Kind:
      break;
  }
  if (asked == Asked::Picture) return {.picture = std::to_string(int(type))};
  return asked == Asked::Quality ? ItemWords{} : WordsOfKind(type);
}

}  // namespace

void LogicItem::SetItemSprite(Sprite& icon, ItemType type, int id) {
  LogicCommon::CacleUpStoneMask(icon.GetObject());
  const KindLook& look = LookOf(type);
  const std::string picture =
      look.picture ? look.picture : LookUp(type, id, Asked::Picture).picture;
  if (picture.empty()) return;
  ResourceMgr::SetUISprite(icon, std::string(look.atlas), picture);
  if (look.rows == Rows::StonePiece) LogicCommon::AddUpStoneMask(icon);
}

std::string LogicItem::GetItemName(ItemType type, int id) {
  return LookUp(type, id, Asked::Name).name;
}

std::string LogicItem::GetItemDescribe(ItemType type, int id) {
  return LookUp(type, id, Asked::Description).desc;
}

int LogicItem::GetItemQuality(ItemType type, int id) {
  return LookUp(type, id, Asked::Quality).quality;
}

void LogicItem::SetItemBG(Sprite& frame, int quality, ItemBGType size) {
  const QualityInfo* row = quality ? QualityInfoList::GetQualityInfoById(quality) : nullptr;
  frame.SetSpriteName((size == Type_88 ? "bg_tx_m_" : "bg_tx_s_") +
                      std::to_string(row ? row->color : 0));
}

void LogicItem::SetSpritePerfect(Sprite& icon, const Sprite& frame) {
  icon.MakeNativeSize();
  const int width = icon.Width(), height = icon.Height();
  const int room = frame.Width() - 10, roomAbove = frame.Height() - 10;
  if (height < width && room < width) {
    icon.SetSize(room, int(float(height) * float(room) / float(width)));
  } else if (width < height && room < height) {
    icon.SetSize(int(float(width) * float(room) / float(height)), roomAbove);
  } else if (width == height && room < width) {
    icon.SetSize(roomAbove, roomAbove);
  }
}

void LogicItem::CommonItemTips(Object& target, const ItemData& item) {
  switch (LookOf(item.type).rows) {
    case Rows::Prop:
    case Rows::StonePiece:
      return AttachTip<PressTip_PropInfo>(target, Find<PropInfo>(item.id));
    case Rows::Card:
      return AttachTip<PressTip_Card>(target, CardInfoList::GetCardInfoById(item.id));
    case Rows::Stone:
      return AttachTip<PressTip_Stone>(target, Find<StoneInfo>(item.id));
    case Rows::Supply:
      return AttachTip<PressTip_Escort>(target, Find<CarrySuppliesInfo>(item.id));
    case Rows::Equip:
      return AttachTip<PressTip_NewEquipInfo>(target,
                                              NewEquipInfoList::GetNewEquipInfoById(item.id));
    case Rows::Kind:
    case Rows::CardRoom:
    case Rows::Nothing:
      return AttachTip<PressTip_ItemType>(target, Find<ItemTypeInfo>(int(item.type)));
  }
}

void LogicItem::CreateCardTipByGeneralId(int generalId, Sprite& head) {
  const CardInfo* card = CardInfoList::GetCardInfoByGeneralId(generalId, 1);
  AttachTip<PressTip_Card>(head.GetObject(), card);
  if (card) head.Get<PressTip_Card>()->heads = head.GetAtlas();
}

ItemSkipCpt& LogicItem::AddItemSkip(Object& object, ItemType type, int id) {
  auto& link = object.GetOrAttach<ItemSkipCpt>();
  link.SetData(type, id);
  return link;
}

Ref<ItemGridView> LogicItem::CreateItemGridView(Object& parent, Vector3 position, Items items,
                                                ItemGridOptions options) {
  const std::string skin = Format("Game/Item/ItemGridView_{0}", options.style);
  const Ref<Object> made = ResourceMgr::CreateGameObject(skin, parent, position);
  if (!made) return {};
  made->SetScale(options.scale);
  auto& view = made->Attach<ItemGridView>();
  view.Init(std::move(items), options);
  return view;
}

Ref<ItemGridView> LogicItem::CreateItemGridView(Object& parent, Vector3 position, Items items,
                                                int perLine) {
  return CreateItemGridView(parent, position, std::move(items), {.perLine = perLine});
}

Ref<ItemGridView> LogicItem::CreateItemGridView(Object& parent, Vector3 position,
                                                std::string_view items, ItemGridOptions options) {
  return CreateItemGridView(parent, position, ParseItems(items), options);
}

Ref<ItemGridView> LogicItem::CreateItemGridView(Object& parent, Vector3 position,
                                                std::string_view items, int perLine) {
  return CreateItemGridView(parent, position, ParseItems(items), perLine);
}

}  // namespace game
