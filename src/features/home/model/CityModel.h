#pragma once
#include "app/session/BaseModel.h"
#include "app/session/Watched.h"
#include "app/tables/Tables.h"

namespace game {

/// A level of the player's city, and what it adds to his incomes.
struct CityLvInfo {
  static constexpr TableSpec spec{.name = "city_lv", .key = "lv", .cacheAll = true};
  struct CityEffect {
    int id = 0;     // in the table of effects
    int value = 0;  // percent, before privilege cards
  };
  int lv = 0;
  int needExp = 0;  // to rise to this level
  std::vector<CityEffect> effects;
  void Parse(Columns& row);
};

/// The lengths of the privilege cards in days; 999 is for good.
inline constexpr std::array kPrivilegeCards{7, 30, 999};
bool HasPrivilegeCard(int days);
/// Returns the share by which a privilege card raises each bonus of the city: 0.1 is a tenth.
float CityShareOfCard(int days);

/// The city's experience stands still at its highest level.
struct UntilHighestCity : Clamped {
  static bool Admit(const BaseModel& city, int now, int& next);
};

/// The player's city. Its values are -1 until the server has told them.
class CityModel final : public BaseModel {
 public:
  Watched<int, Clamped> lv{this, "lv", -1, {}, [this] { UpdateLvInfo(); }};
  Watched<int, UntilHighestCity> exp{this, "exp", -1};
  Watched<int, Clamped> need_gold{this, "need_gold", -1};  // of the next purchase of experience

  /// Returns null before the level is known; also, with an error, for one that the table lacks.
  const CityLvInfo* crtLvInfo() const;
  const CityLvInfo* nextLvInfo = nullptr;
  bool lvIsFull() const { return !nextLvInfo; }

  /// Returns what the privilege cards multiply a bonus by: his own, or all three.
  static float CardFactor(bool allCards = false);
  void UpdateEffect();
  /// Raises an amount by the bonus of an effect. Single precision: 5 % on 100 is 104.
  int Affect(int effect, int amount) const;
  ItemData AffectItemData(ItemData item) const;
  int AffectCardExp(int amount) const;

 private:
  void UpdateLvInfo();

  std::map<int, float> fractions;  // by effect
};

}  // namespace game
