#pragma once
#include <string>

namespace game {

/// The three kingdoms and the land without one: what they are called and how they are drawn.
struct CountryDef {
  static constexpr int CountryId_Wei = 1, CountryId_Shu = 2, CountryId_Wu = 3, CountryId_Q = 4;
  static constexpr int King_Wei = 49, King_Shu = 41, King_Wu = 16;

  static std::string GetCountryNameById(int id);
  static std::string GetCountryIconSprite(int id);  // "" for a land without one
  static std::string GetCountryNameSprite(int id);
  static std::string GetCountryColor(int id);  // for the markup of texts
};

}  // namespace game
