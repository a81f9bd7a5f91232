/*
 * Works out what the city's level brings the player. UpdateLvInfo looks up the next level's row
 * and has UpdateEffect turn the present level's bonuses, raised by privilege cards, into fractions
 * by effect id. Affect then applies such a fraction to an amount, and the other Affect methods
 * choose the effect id for it.
 */
#include "features/home/model/CityModel.h"

#include "app/Toolkit.h"
#include "cards/model/EffectInfoConfig.h"
#include "player/model/UserModel.h"

namespace game {

void CityLvInfo::Parse(Columns& row) {
  std::string bonuses;
  row("lv", lv);
  row("need_exp", needExp);
  row("eft_info", bonuses);
  // Splits entries at '|' and their fields at ':', so "3:20|5:10" gives effect 3 with 20 and
  // effect 5 with 10.
  for (const TextParts& entry : TextParts::Entries(bonuses, '|', ':', 2)) {
    effects.push_back({entry.Int(0), entry.Int(1)});
  }
}

// Any number other than 7 or 30 is taken as the 999-day card.
bool HasPrivilegeCard(int days) {
  const UserModel& user = GetModel<UserModel>();
  if (days == 7) return user.privilege_7_opened();
  return days == 30 ? user.privilege_30_opened() : user.privilege_999_opened();
}

float CityShareOfCard(int days) {
  return float(DBConfig::GetInt(Format("city_{0}_add_eft", days))) / 100;
}

// At the full level nothing more is admitted, and the base rule isn't asked. The model passed must
// be a CityModel, as the cast doesn't check it.
bool UntilHighestCity::Admit(const BaseModel& city, int now, int& next) {
  return !static_cast<const CityModel&>(city).lvIsFull() && Clamped::Admit(city, now, next);
}

void CityModel::UpdateLvInfo() {
  const auto next = Where(&CityLvInfo::lv, lv + 1);
  // Null when the table has no higher level.
  nextLvInfo = next.empty() ? nullptr : next.front();
  UpdateEffect();
}

const CityLvInfo* CityModel::crtLvInfo() const {
  const auto rows = Where(&CityLvInfo::lv, lv.Get());
  if (rows.empty() && lv >= 0) Log::Error(Format("city_lv无法取到配置{0}", lv.Get()));
  return rows.empty() ? nullptr : rows.front();
}

// Shares add up rather than multiply: 0.25 and 0.5 give 1.75. With allCards it counts cards the
// player doesn't hold, too.
float CityModel::CardFactor(bool allCards) {
  float factor = 1;
  for (const int days : kPrivilegeCards) {
    if (allCards || HasPrivilegeCard(days)) factor += CityShareOfCard(days);
  }
  return factor;
}

void CityModel::UpdateEffect() {
  // Cleared first, so a level without a row leaves no old bonuses behind.
  fractions.clear();
  const CityLvInfo* level = crtLvInfo();
  if (!level) return;
  // A bonus of 20 with a card factor of 1.25 becomes 0.25.
  for (const auto& [id, value] : level->effects) fractions[id] = CardFactor() * float(value) / 100;
}

// Rounds down: a fraction of 0.25 turns 50 into 62. An effect the level doesn't have leaves the
// amount as it is.
int CityModel::Affect(int effect, int amount) const {
  const auto found = fractions.find(effect);
  if (found == fractions.end() || found->second == 0) return amount;
  return ToInt32(std::floor((found->second + 1) * float(amount)));
}

ItemData CityModel::AffectItemData(ItemData item) const {
  constexpr std::pair<ItemType, int> kEffects[] = {
      {ItemType::Coin, EffectInfoConfig::ID_Coin},
      {ItemType::Friendship, EffectInfoConfig::ID_Friendship},
      {ItemType::UnionShare, EffectInfoConfig::ID_UnionShare},
      {ItemType::HonorPoint, EffectInfoConfig::ID_HonorPoint},
      {ItemType::StrengthenCard, EffectInfoConfig::ID_StrengthenCard},
      {ItemType::Mastery, EffectInfoConfig::ID_Mastery}};
  // An item of a type outside the table comes back unchanged.
  for (const auto& [kind, effect] : kEffects) {
    if (kind == item.type) item.num = Affect(effect, item.num);
  }
  return item;
}

int CityModel::AffectCardExp(int amount) const {
  return Affect(EffectInfoConfig::ID_CardExp, amount);
}

}  // namespace game
