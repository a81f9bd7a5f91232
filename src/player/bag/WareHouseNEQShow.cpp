#include "player/bag/WareHouseNEQShow.h"

#include "app/session/Session.h"
#include "app/text/Fields.h"
#include "app/text/Localization.h"
#include "cards/model/EffectInfoConfig.h"
#include "cards/model/EquipTables.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "engine/widgets/ScrollView.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr const char* kOwn = "[7f1611]{0}[-]";
constexpr const char* kGift = "[008800]{0}[-]";

bool IsNothing(std::string_view attributes) {
  return Fields::Entries(attributes, '|', ':').empty();
}

std::string NameOfAttribute(int id) {
  const auto row = EffectInfoList::GetAttributeInfoById(id);
  return row ? row->name : "";
}

/// Whom it suits: "战士/术士".
std::string Professions(const std::string& list) {
  if (list == "0") return Text(3408);
  std::string names;
  for (const int profession : ParseInts(list, '|')) {
    names += (names.empty() ? "" : "/") + ReadXmlCardInfo::GetProfessionByPro(profession);
  }
  return names;
}

std::string Head(const NEQModel& equipment, const NewEquipInfo& row) {
  constexpr int kFirstPlace = 3381;
  const bool hasPlace = row.pos >= 1 && row.pos <= 4;
  const bool isTooHigh = GetModel<UserModel>().lv < row.need_lv;
  std::string text = Text(3410, equipment.Score());
  text += "[322212]" + Text(3404, hasPlace ? Text(kFirstPlace + row.pos - 1) : "");
  text += Text(3407, Text(isTooHigh ? 3406 : 231, row.need_lv));
  text += Text(3409, Professions(row.profession));
  if (row.refining_id > 0) text += Text(4364, equipment.IsRefined() ? equipment.rlv : 0) + "\n";
  return text;
}

/// What it raises, with what refining adds to that.
std::string Attributes(const NEQModel& equipment, const NewEquipInfo& row) {
  std::map<int, int> refined;
  for (Fields more : Fields::Entries(equipment.reft, '|', ':')) refined[more.Int(0)] += more.Int(1);
  std::string text;
  int index = 0;
  for (Fields raised : Fields::Entries(row.eft, '|', ':')) {
    const int value = raised.Int(1) + refined[raised.Int(0)];
    const char* colour = index++ < row.eft_desc ? kOwn : kGift;
    text += Format(colour, Format("{0} +{1}", NameOfAttribute(raised.Int(0)), value)) + "\n";
  }
  return text;
}

std::string Spell(const NEQModel& equipment) {
  if (IsNothing(equipment.seft)) return Text(3412);
  const auto row = Find<EnchatInfo>(equipment.enchatId);
  std::string text = Text(3411) + (row ? row->name : "") + "[-]\n";
  for (Fields raised : Fields::Entries(equipment.seft, '|', ':')) {
    text += Format("  [7f1611]{0} +{1}[-]\n", NameOfAttribute(raised.Int(0)), raised.Text(1));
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
  for (Fields tier : Fields::Entries(suit->eft, '|', ':')) {
    text += Text(3413, tier.Int(0), NameOfAttribute(tier.Int(1)), tier.Int(2));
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
