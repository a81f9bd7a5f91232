/*
 * Fills the boards of the tips from their rows. Each RenderDisplay finds or attaches a component
 * whose parts are bound to the template's children by path, then sets pictures and texts. Most end
 * in Tell, which fits the ground to the words and so has to come after anything that changes their
 * length. The base calls them only when there is data. Equipment has no board and answers the
 * release of the finger instead.
 */
#include "ui/tips/PressTips.h"

#include <cmath>

#include "app/assets/ResourceMgr.h"
#include "app/text/ListTexts.h"
#include "app/text/Localization.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillTextFormula.h"
#include "engine/widgets/text/Label.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/LogicItem.h"
#include "ui/lists/Row.h"

namespace game {
namespace {

constexpr TextId kAttackType{100};

/// What nearly all boards show: a picture in its frame, a name, and words on a ground as high as
/// they need.
struct Board : Row {
  // The frame's path is put before the icon's, so "Head" and "/Sprite" give "Head/Sprite". Inside
  // the initialisers these names mean the parameters, not the parts.
  Board(const std::string& name, const std::string& words, const std::string& frame,
        const std::string& icon)
      : name(this, name), words(this, words), frame(this, frame), icon(this, frame + icon) {}

  void Tell(const std::string& what, const std::string& about) {
    name->SetText(what);
    words->SetText(about);
    // Heights grow upwards, so lower ends are smaller numbers. The words are measured from their
    // top, the frame from its middle.
    const float wordsEnd = words->GetObject().Position().y - float(words->Height());
    const float frameEnd = frame->GetObject().Position().y - float(frame->Height()) / 2;
    // The lower end decides, with 20 to spare. Words at -60 and 90 high end at -150, a frame at
    // -50 and 80 high ends at -90, so the ground is 170 high.
    ground->SetHeight(int(std::ceil(20 - std::min(wordsEnd, frameEnd))));
  }

  Part<Label> name, words;
  Part<Sprite> frame, icon, ground{this, "BG"};
};

struct CardBoard : Board {
  CardBoard() : Board("LabelName", "LabelDes", "SpriteIcon", "/Icon") {}
  Part<Sprite> country{this, "SpriteCounty"}, profession{this, "SpriteCounty/Prefession"};
};

struct PropBoard : Board {
  PropBoard() : Board("LabelName", "LabelDes", "Head", "/Sprite") {}
};

struct KindBoard : Board {
  KindBoard() : Board("LabelName", "LabelDes", "IconBg", "/Icon") {}
};

struct EnemyBoard : Board {
  EnemyBoard() : Board("Name", "Desc", "ItemBG", "/Icon") {}
  Part<Label> level{this, "Lv"}, attack{this, "AttType"};
};

struct StoneBoard : Board {
  StoneBoard() : Board("Name", "Desc", "IconBg", "/Icon") {}
  Part<Label> attribute{this, "LabelAttri"};
  Part<Object> quality{this, "IconBg/Qua"};
};

// There is no part for a frame here, so Tell cannot serve; RenderDisplay measures the ground by
// the words alone.
struct SkillBoard : Row {
  Part<Label> name{this, "LabelName"}, words{this, "LabelDes"};
  Part<Sprite> icon{this, "IconBg/Icon"}, ground{this, "BG"};
};

struct MoneyBoard : Row {
  Part<Label> name{this, "LabelName"}, words{this, "LabelDes"}, amount{this, "LabelCurrcent"};
};

}  // namespace

void PressTip_Card::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<CardBoard>();
  board.frame->SetSpriteName("g_q_" + std::to_string(data->quality));
  const GeneralInfo* general = data->generalInfo();
  if (!general) return;
  // A head that was set wins over the general's own picture number.
  ResourceMgr::SetUISprite(*board.icon, ResourceType::IconGHead,
                           head.empty() ? std::to_string(general->pic) : head);
  // Manner returns this atlas, so the same card with another atlas fills the board anew.
  if (heads) board.icon->SetAtlas(heads);
  board.profession->SetSpriteName("label_14_" + std::to_string(int(general->profession)));
  board.country->SetSpriteName("label_13_" + std::to_string(general->country));
  board.Tell(general->name, general->desc);
}

// SetData copies the purse into a new object each time, so the next showing fills the board again
// even if the amount is the same.
void PressTip_Coin::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<MoneyBoard>();
  if (const ItemTypeInfo* kind = Find<ItemTypeInfo>(int(data->type))) {
    board.name->SetText(kind->name);
    board.words->SetText(kind->desc);
  }
  // A negative amount shows as 0. Grouping begins at 1000: 999 stays "999", and 1000 becomes
  // "1,000".
  const int amount = std::max(data->num, 0);
  board.amount->SetText(Text(kOwned) + Format(amount < 1000 ? "{0}" : "{0:0,0}", amount));
}

// Only the sideways place is kept from the base, with its push back into the screen; height and
// depth are fixed.
void PressTip_Coin::SetDynamicPosition(Object& display) {
  PressTipBase::SetDynamicPosition(display);
  display.SetPosition({display.Position().x, 260, 0});
}

// Uses the same template as PressTip_PropInfo, and therefore the same board component; a change to
// PropBoard touches both.
void PressTip_Escort::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<PropBoard>();
  LogicItem::SetItemBG(*board.frame, data->quality);
  LogicItem::SetItemSprite(*board.icon, ItemType::CarrySupply, data->id);
  board.Tell(data->name, data->desc);
}

void PressTip_ItemType::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<KindBoard>();
  static constexpr ItemType kByCategory[] = {
      ItemType::Coin,  ItemType::Gold,           ItemType::Prop, ItemType::Card,
      ItemType::Stone, ItemType::StrengthenCard, ItemType::Chest};
  const auto kind = ItemType(data->id);
  // The row's id is itself an item type. Those in the list take their picture from Genre, by that
  // id; others are looked up under their own type.
  const bool isCategory = std::ranges::find(kByCategory, kind) != std::end(kByCategory);
  LogicItem::SetItemSprite(*board.icon, isCategory ? ItemType::Genre : kind, data->id);
  LogicItem::SetSpritePerfect(*board.icon, *board.frame);
  board.Tell(data->name, data->desc);
}

// Replaces the base's handling altogether, so pressing down shows nothing. The release does
// nothing either as long as there is no data or no opener has been set.
void PressTip_NewEquipInfo::Pressed(bool down) {
  const auto& open = Service<Opener>().open;
  if (!down && data && open) open(GetObject(), *data);
}

void PressTip_NPC::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<EnemyBoard>();
  board.frame->SetSpriteName("g_q_" + std::to_string(data->quality));
  // Level and attack come from the opponent's own row, so they are set even if no general is found
  // for it.
  board.level->SetText(Format("[ffc618]Lv[-] {0}", data->lv));
  board.attack->SetText(Format("[ffc618]{0}：[-]{1}", Text(kAttackType), data->atkTypeDes()));
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(data->g_id);
  if (!general) return;
  ResourceMgr::SetUISprite(*board.icon, ResourceType::IconGHead, std::to_string(general->pic));
  board.Tell(general->name, general->desc);
}

void PressTip_PropInfo::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<PropBoard>();
  LogicItem::SetItemBG(*board.frame, data->quality);
  // Only this type keeps its own kind of picture; all other items of the bag are looked up as
  // Prop.
  const bool isPiece = data->item_type == ItemType::CardLevelUpStone;
  LogicItem::SetItemSprite(*board.icon, isPiece ? data->item_type : ItemType::Prop, data->id);
  LogicItem::SetSpritePerfect(*board.icon, *board.frame);
  board.Tell(data->name, data->desc);
}

void PressTip_Skill::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<SkillBoard>();
  ResourceMgr::SetUISprite(*board.icon, ResourceType::IconSkill, data->pic);
  board.name->SetText(data->name);
  // With a card the formula works its values into the description; without one the text appears as
  // the table has it. Manner returns the card, so changing it fills the board anew.
  board.words->SetText(card ? SkillTextFormula(*card).ReplaceSkillString(data->desc) : data->desc);
  const float top = board.words->GetObject().Position().y;
  // The top is negative below the board's origin, so subtracting it adds the space above the
  // words. With a top of -50 and words 100 high, the ground is 100 + 50 + 40 = 190.
  board.ground->SetHeight(int(std::ceil(float(board.words->Height()) - top + 40)));
}

void PressTip_Stone::RenderDisplay(Object& display) {
  auto& board = display.GetOrAttach<StoneBoard>();
  LogicItem::SetItemBG(*board.frame, data->quality);
  LogicItem::SetItemSprite(*board.icon, ItemType::Stone, data->id);
  LogicItem::SetSpritePerfect(*board.icon, *board.frame);
  board.quality->SetActive(false);
  // Stones of type kOwnStone show no attribute line, though its text may still be set below.
  board.attribute->GetObject().SetActive(data->type != StoneInfo::kOwnStone);
  if (const auto attribute = EffectInfoList::GetAttributeInfoById(data->effect)) {
    board.attribute->SetText(Format("[edd365]{0}[-] {1}", attribute->name, data->value));
  }
  const auto affix = General_stone_affixInfoList::GetAffixInfoById(data->affix);
  // An affix puts its name on a line of its own before the description. It is part of the text
  // given to Tell, so the ground grows with it.
  board.Tell(Format("{0} Lv.{1}", data->name, data->lv),
             affix ? Format("[28ecdc]{0}[-]\n{1}", affix->name, data->desc) : data->desc);
}

}  // namespace game
