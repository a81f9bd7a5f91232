#include "cards/model/choosing/CardBagRules.h"

#include "app/tables/Settings.h"
#include "app/text/Localization.h"
#include "app/tools/OrderBy.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/equipment/EquipmentInfo.h"
#include "cards/model/growth/CardLevels.h"
#include "cards/model/growth/CardNeeds.h"
#include "cards/model/skills/SkillLvInfo.h"
#include "net/messages/Equipment.pb.h"

namespace game {
namespace {

constexpr TextId kSelling{225}, kReleasing{226}, kResetting{3351};
constexpr TextId<1> kStandsInLineUp{3348}, kIsAway{3349}, kCarriesStones{3352},
    kCarriesEquipment{3353};
constexpr TextId<1> kIsExperienceCard{3354}, kIsUniversalCard{4377};
constexpr TextId kTooPlainToInherit{4214}, kMaterialCannotInherit{4215};
constexpr TextId kLineUpCannotInherit{4216}, kAwayCannotInherit{4226}, kTakeThingsOff{4217};

std::optional<std::string> WhyNotGiver(const CardModel& card) {
  const CardInfo& row = *card.cardInfo;
  if (row.rebirth == 0 && row.quality < DBConfig::GetInt("general_inherit_quality")) {
    return Text(kTooPlainToInherit);
  }
  if (card.IsMaterial()) return Text(kMaterialCannotInherit);
  if (card.InCorps()) return Text(kLineUpCannotInherit);
  if (card.isAway) return Text(kAwayCannotInherit);
  return WhyNotBare(card);
}

/// Adds "kind:id:number|..." to a sum that has one entry for each kind and id.
void AddUp(Items& sum, std::string_view items) {
  for (const TextParts& entry : TextParts::Entries(items)) {
    if (entry.Count() < 3) continue;
    const ItemData item(entry.Int(0), entry.Int(1), entry.Int(2));
    const auto known = std::ranges::find_if(
        sum, [&](const ItemData& one) { return one.type == item.type && one.id == item.id; });
    if (known == sum.end()) {
      sum.push_back(item);
    } else {
      known->num += item.num;
    }
  }
}

}  // namespace

std::optional<std::string> WhyNotChosen(const CardModel& card, CardBagMode mode) {
  if (mode == CardBagMode::Inherit) return WhyNotGiver(card);
  const std::string deed = Text(mode == CardBagMode::Sell      ? kSelling
                                : mode == CardBagMode::Release ? kReleasing
                                                               : kResetting);
  if (card.InCorps()) return Text(kStandsInLineUp, deed);
  if (card.isAway) return Text(kIsAway, deed);
  if (card.HadStone()) return Text(kCarriesStones, deed);
  if (card.HadNeqEquip()) return Text(kCarriesEquipment, deed);
  if (mode == CardBagMode::Sell || !card.IsMaterial()) return std::nullopt;
  return Text(card.generalInfo->profession == God2 ? kIsUniversalCard : kIsExperienceCard, deed);
}

bool IsPrecious(const CardModel& card) {
  const int quality = card.cardInfo->quality;
  if (card.IsMaterial()) return false;
  if (quality > kBestCommonQuality || card.star > 0) return true;
  // Who has advanced had reached the last level of the quality before. A reset leaves the "+n".
  const QualityInfo* before = QualityInfoList::GetQualityInfoById(quality - 1);
  const QualityInfo* now = card.cardInfo->qualityInfo();
  return (before && card.lv >= before->max_lv) || (now && now->lv > 0);
}

bool IsCommonCard(const CardModel& card) {
  return card.cardInfo->quality <= kBestCommonQuality && !card.IsMaterial() && card.IsIdle();
}

Items ReleaseReturns(const CardRecords& cards) {
  Items sum;
  for (const CardRecord& card : cards) AddUp(sum, card->cardInfo->cardReturn);
  std::ranges::stable_sort(sum, OrderBy(Desc(&ItemData::num)));
  return sum;
}

std::vector<UpgradedPiece> UpgradedEquipment(const ProtocolBuf::Resgetgeneral_Pb& details) {
  std::vector<UpgradedPiece> pieces;
  for (const OwnPiece& piece : OwnEquipment(details)) {
    if (piece.lv > 1 || piece.row.quality > 1) pieces.push_back({piece.row.id, piece.lv});
  }
  return pieces;
}

Items ResetReturns(int level, int rebirth, const std::vector<UpgradedPiece>& equipment,
                   std::string_view skills) {
  Items sum;
  const auto add = [&sum](const auto& row) {
    if (row) AddUp(sum, row->reset_get);
  };
  add(General_CardInfo_Lv_Info::GetCardInfoByLv(level, rebirth));
  for (const auto& [id, lv] : equipment) {
    const auto piece = EquipmentInfoList::GetEquipInfoById(id, rebirth);
    if (piece)
      add(Equipment_EnhancedInfoList::GetEquipDataInfoById(id, lv, piece->quality, rebirth));
  }
  for (const TextParts& skill : TextParts::Entries(skills)) {
    if (skill.Int(1) != 0) add(SkilllvList::GetSkillLvInfoByLv(skill.Int(1), rebirth));
  }
  return sum;
}

bool CanInherit(const CardModel& giver, const CardModel& heir) {
  const auto stage = [](const CardModel& card) {
    return std::pair(card.cardInfo->rebirth, card.cardInfo->quality);
  };
  return heir.id != giver.id && heir.generalInfo->rare == giver.generalInfo->rare &&
         !heir.IsMaterial() && !heir.InCorps() && !heir.isAway && stage(heir) <= stage(giver);
}

std::optional<std::string> WhyNotBare(const CardModel& card) {
  if (card.HadStone() || card.HadNeqEquip()) return Text(kTakeThingsOff);
  return std::nullopt;
}

}  // namespace game
