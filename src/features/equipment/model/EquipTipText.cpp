/*
 * Builds the texts of a piece's tip in the constructor of EquipTipText, from the table row and, if
 * there is one, the owned piece with its refining and enchant. Helpers each write one section or
 * return an empty text, and the constructor joins them. The score starts as the sum of the piece's
 * own scores and is then raised by TipSuit through a reference. The head prints that score, so it
 * has to be formatted after the attributes.
 */
#include "features/equipment/model/EquipTipText.h"

#include "app/Toolkit.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/ReadXmlCardInfo.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/EquipRules.h"
#include "features/equipment/model/EquipTexts.h"
#include "features/equipment/model/Forge.h"

namespace game {
namespace {

constexpr TextId<1> kTipSlot{3372}, kTipLevel{3375}, kTipLevelTooHigh{3376};
constexpr TextId kTipAnyProfession{3373}, kTipProfessions{3374};
constexpr TextId<3> kTipSuitTier{3379};

const char* SuitColour(bool isActive) { return isActive ? "[ffff97]" : "[939393]"; }

// The profession "0" stands for all. Otherwise the names are joined with "/" and turn red if the
// general is barred; without a general nothing is marked.
std::string TipProfessions(const NewEquipInfo& row, const CardModel* general) {
  if (row.profession == "0") return Text(kTipAnyProfession);
  std::string names;
  for (const int profession : ParseInts(row.profession)) {
    names += (names.empty() ? "" : "/") + ReadXmlCardInfo::GetProfessionByPro(profession);
  }
  const bool isBarred = general && !FitsProfession(row, *general);
  return Text(kTipProfessions) + "  " + (isBarred ? "[ff0000]" + names + "[-]" : names);
}

// Refined amounts are merged into the base lines: a base of 120 with 30 in `reft` for the same
// attribute reads +150. An attribute that stands in `reft` alone gets no line, since the loop runs
// over the row's `eft`.
std::string TipAttributes(const NewEquipInfo& row, const NEQModel* owned) {
  std::string text = owned && row.refining_id > 0 ? Text(kRefiningLevel, owned->rlv) + "\n" : "";
  int index = 0;
  for (const TextParts& entry : TextParts::Entries(row.eft)) {
    const int value = entry.Int(1) + (owned ? AddedTo(entry.Int(0), owned->reft) : 0);
    const std::string line = Format("{0} +{1}", AttributeName(entry.Int(0)), value);
    // The first `eft_desc` entries stay plain and the later ones are green. With eft_desc = 2 the
    // third entry is the first green one.
    text += (index++ < row.eft_desc ? line : Format("[00ff00]{0}[-]", line)) + "\n";
  }
  return text;
}

std::string TipEnchant(const NEQModel* owned) {
  if (!owned || !owned->IsEnchanted()) return Text(kHasNoEnchant) + "\n";
  // The row gives just the name, which stays empty if there is no row. The amounts come from
  // `seft` of the piece itself.
  const auto enchant = Find<EnchatInfo>(owned->enchatId);
  std::string text =
      "[A257FF]" + Text(kEnchantCaption) + " " + (enchant ? enchant->name : "") + "\n";
  for (const TextParts& entry : TextParts::Entries(owned->seft)) {
    text += Format("{0} +{1}\n", AttributeName(entry.Int(0)), entry.Text(1));
  }
  return text + "[-]";
}

/// Adds this piece's share of the highest tier that is reached to `score`.
std::string TipSuit(const NewEquipInfo& row, EquipPress press, int& score) {
  const auto suit = row.suit_id != 0 ? Find<NewEquipSuitInfo>(row.suit_id) : std::nullopt;
  if (!suit) return "";
  // In the library the piece counts as the one worn member, so the count starts at 1 and the loop
  // adds nothing. For a worn piece the loop counts the members in use. Other places show 0.
  int worn = press == EquipPress::Library ? 1 : 0;
  std::string members;
  for (const int id : suit->desc) {
    const bool isWorn =
        press == EquipPress::Worn && GetModel<CardNEquipModel>().CheckNEquipisUse(id);
    const bool isActive = isWorn || (press == EquipPress::Library && id == row.id);
    worn += isWorn;
    const NewEquipInfo* member = NewEquipInfoList::GetNewEquipInfoById(id);
    // A member without a row gets no line, but it still counts in the suit's size below.
    if (member) members += Format("{0}  -{1}[-]\n", SuitColour(isActive), member->name);
  }
  std::string text =
      Format("[DDBC00]{0}({1}/{2})[-]\n", suit->name, worn, suit->desc.size()) + members;
  const auto tiers = TextParts::Entries(suit->eft), scores = TextParts::Entries(suit->score);
  int share = 0;
  for (size_t i = 0; i < tiers.size(); ++i) {
    const TextParts& tier = tiers[i];
    const bool isReached = worn >= tier.Int(0);
    text += SuitColour(isReached) +
            Text(kTipSuitTier, tier.Int(0), AttributeName(tier.Int(1)), tier.Int(2)) + "[-]\n";
    // Scores are matched to tiers by index, and a later reached tier replaces the share of an
    // earlier one. A score entry "3:100" gives ceil(100 / 3) = 34 for this piece. The check for a
    // positive count keeps the division from a zero divisor.
    if (isReached && i < scores.size() && scores[i].Int(0) > 0) {
      share = ToInt32(std::ceil(scores[i].Float(1) / scores[i].Float(0)));
    }
  }
  score += share;
  return text;
}

// Forging belongs to the wearer's profession and the slot, not to the piece, so an unworn piece
// has no such section.
std::string TipForge(const NewEquipInfo& row, const NEQModel* owned) {
  const CardRecord wearer =
      owned ? GetModel<CardLibraryModel>().GetCard(owned->cardRecordId) : nullptr;
  if (!wearer) return "";
  const int profession = wearer->generalInfo->profession;
  const ForgeLevels levels = ForgeLevels::Of(profession);
  const int level = levels.Level(row.pos);
  const auto forged =
      level > 0 ? ForgeInfoList::GetForgeInfo(profession, row.pos, level) : std::nullopt;
  if (!forged) return "";
  const auto master = ForgeMasterInfoList::GetForgeMasterInfo(profession, levels.MasterLevel());
  // Level() returns 0 outside parts 1 to 4, and a level of 0 has already led to a return, so `pos
  // - 1` is a valid index here.
  const auto bonus = master ? master->parts[size_t(row.pos - 1)] : ForgeMasterInfo::Bonus();
  const TextParts eft(forged->eft, ':');
  std::string text = "[EE9922]" + Text(kForge) + ":[-]\n";
  // The maximum turns the -1 of an unstated bonus into 0. A base of 0.5 on a forge value of 200
  // shows +200 and, in brackets, +100.
  text += Format("  [91C15C]{0} +{1}（+{2}）[-]\n", AttributeName(eft.Int(0)), eft.Int(1),
                 NumberText(std::max(bonus.base, 0.0f) * eft.Float(1)));
  if (bonus.special > 0)
    text += Format("  [91C15C]{0} +{1}[-]\n", AttributeName(bonus.special), bonus.specialValue);
  return text;
}

}  // namespace

EquipTipText::EquipTipText(const NewEquipInfo& row, const NEQModel* owned, EquipPress press) {
  const CardRecord general =
      GetModel<CardLibraryModel>().GetCard(GetModel<CardNEquipModel>().CurrentCardRecordId);
  // The enchant's score counts only while the piece is enchanted: 100 for the row, 20 for refining
  // and 15 for the enchant make 135.
  int score = row.score + (owned ? owned->rscore + (owned->IsEnchanted() ? owned->sscore : 0) : 0);
  professions = TipProfessions(row, general.get());
  attributes = TipAttributes(row, owned) + TipEnchant(owned) + TipSuit(row, press, score) +
               TipForge(row, owned);
  if (attributes.ends_with('\n')) attributes.pop_back();
  const bool isTooHigh = general && !HasLevelFor(row, *general);
  head =
      Format("{0}  {1}\n{2}    {3}", Text(kScoreCaption), score, Text(kTipSlot, SlotName(row.pos)),
             Text(isTooHigh ? kTipLevelTooHigh : kTipLevel, row.need_lv));
}

}  // namespace game
