#include "cards/model/choosing/CardSelector.h"

#include "app/tables/CountryDef.h"
#include "app/text/Localization.h"
#include "cards/model/CardModel.h"

namespace game {
namespace {

constexpr TextId<0> kMale{5}, kFemale{6};
constexpr TextId<1> kOnlyGender{3364}, kOnlyCountries{3365};
constexpr TextId<1> kQualityAtLeast{3366}, kQualityAtMost{3367};
constexpr TextId<1> kLevelAtLeast{3368}, kLevelAtMost{3369};

}  // namespace

std::string CardSelector::limitGenderDes() const { return Text(gender == 1 ? kMale : kFemale); }

std::string CardSelector::limitCountryDes() const {
  std::string names;
  for (const int id : country) names += CountryDef::GetCountryNameById(id);
  return names;
}

CardSelector::Limit CardSelector::FirstBroken(const CardModel& card) const {
  const GeneralInfo& general = *card.generalInfo;
  const int quality = card.cardInfo->quality;
  if (limitGender() && general.gender != gender) return Limit::Gender;
  if (limitCountry() && std::ranges::count(country, general.country) == 0) return Limit::Country;
  if (limitQltMin() && quality < qltMin) return Limit::LowQuality;
  if (limitQltMax() && quality > qltMax) return Limit::HighQuality;
  if (limitLvMin() && card.lv < lvMin) return Limit::LowLevel;
  if (limitLvMax() && card.lv > lvMax) return Limit::HighLevel;
  return Limit::None;
}

std::optional<std::string> CardSelector::FilterString(const CardModel& card) const {
  switch (FirstBroken(card)) {
    case Limit::Gender:
      return Text(kOnlyGender, limitGenderDes());
    case Limit::Country:
      return Text(kOnlyCountries, limitCountryDes());
    case Limit::LowQuality:
      return Text(kQualityAtLeast, qltMin);
    case Limit::HighQuality:
      return Text(kQualityAtMost, qltMax);
    case Limit::LowLevel:
      return Text(kLevelAtLeast, lvMin);
    case Limit::HighLevel:
      return Text(kLevelAtMost, lvMax);
    case Limit::None:
      break;
  }
  return std::nullopt;
}

}  // namespace game
