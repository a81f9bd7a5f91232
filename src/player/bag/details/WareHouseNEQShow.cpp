#include "player/bag/details/WareHouseNEQShow.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "app/text/TextParts.h"
#include "app/text/UnitTexts.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "cards/model/equipment/EquipTables.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/EquipRules.h"
#include "features/equipment/model/EquipTexts.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kScore{3410};
constexpr TextId<1> kWornAt{3404};
constexpr TextId<1> kNeededLevel{3407};
constexpr TextId<1> kLevelTooHigh{3406};
constexpr TextId<1> kProfessions{3409};
constexpr TextId kNotEnchanted{3412};
constexpr TextId kEnchantment{3411};
constexpr TextId<3> kSuitBonus{3413};

constexpr const char* kOwn = "[7f1611]{0}[-]";
constexpr const char* kGift = "[008800]{0}[-]";

bool IsNothing(std::string_view attributes) {
  return TextParts::Entries(attributes, '|', ':').empty();
}

/// Names the professions that it suits: "武士/术士".
std::string Professions(const std::string& list) {
  if (list == "0") return Text(kFitsAll);
  std::string names;
  for (const int profession : ParseInts(list, '|')) {
    names += (names.empty() ? "" : "/") + ReadXmlCardInfo::GetProfessionByPro(profession);
  }
  return names;
}

std::string Head(const NEQModel& equipment, const NewEquipInfo& row) {
  const bool isTooHigh = GetModel<UserModel>().lv < row.need_lv;
  std::string text = Text(kScore, equipment.Score());
  text += "[322212]" + Text(kWornAt, SlotName(row.pos));
  text += Text(kNeededLevel, Text(isTooHigh ? kLevelTooHigh : kLevelIs, row.need_lv));
  text += Text(kProfessions, Professions(row.profession));
  if (row.refining_id > 0)
    text += Text(kRefiningLevel, equipment.IsRefined() ? equipment.rlv : 0) + "\n";
  return text;
}

/// What it raises, with what refining adds to that.
std::string Attributes(const NEQModel& equipment, const NewEquipInfo& row) {
  std::map<int, int> refined;
  for (TextParts more : TextParts::Entries(equipment.reft, '|', ':'))
    refined[more.Int(0)] += more.Int(1);
  std::string text;
  int index = 0;
  for (TextParts raised : TextParts::Entries(row.eft, '|', ':')) {
    const int value = raised.Int(1) + refined[raised.Int(0)];
    const char* colour = index++ < row.eft_desc ? kOwn : kGift;
    text += Format(colour, Format("{0} +{1}", AttributeName(raised.Int(0)), value)) + "\n";
  }
  return text;
}

std::string Spell(const NEQModel& equipment) {
  if (IsNothing(equipment.seft)) return Text(kNotEnchanted);
  const auto row = Find<EnchatInfo>(equipment.enchatId);
  std::string text = Text(kEnchantment) + (row ? row->name : "") + "[-]\n";
  for (TextParts raised : TextParts::Entries(equipment.seft, '|', ':')) {
    text += Format("  [7f1611]{0} +{1}[-]\n", AttributeName(raised.Int(0)), raised.Text(1));
  }
  return text;
}

std::string Suit(const NewEquipInfo& piece) {
  const auto suit = piece.suit_id > 0 ? Find<NewEquipSuitInfo>(piece.suit_id) : std::nullopt;
  if (!suit) return "";
  std::string text = Format("{0}(1/{1})\n", suit->name, suit->desc.size());
  for (const int id : suit->desc) {
    const NewEquipInfo* member = NewEquipInfoList::GetNewEquipInfoById(id);
    if (member) text += (id == piece.id ? "[7f1611]" : "[686868]") + member->name + "[-]\n";
  }
  for (TextParts tier : TextParts::Entries(suit->eft, '|', ':')) {
    text += Text(kSuitBonus, tier.Int(0), AttributeName(tier.Int(1)), tier.Int(2));
  }
  return text;
}

}  // namespace

void WareHouseNEQShow::InitData(const NEQModel& equipment) {
  const NewEquipInfo* row = equipment.eqInfo;
  if (!row) return labelShow->SetText("");
  labelShow->SetText(Head(equipment, *row) + Attributes(equipment, *row) + Spell(equipment) +
                     Suit(*row) + row->desc);
  const Ref<ScrollView> view = GetObject().FirstBelow<ScrollView>(Sweep::All);
  if (!view) return;
  // Its depth was not dealt with those of the screen, which stood before.
  const Ref<Panel> above = GetObject().Nearest<Panel>();
  if (above) view->Get<Panel>()->SetDepth(above->Depth() + 2);
  view->ResetPosition();
}

}  // namespace game
