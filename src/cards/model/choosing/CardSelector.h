#pragma once
#include <optional>
#include <string>
#include <vector>

namespace game {

class CardModel;

/// Limits on which generals may be chosen, as a stage sets them.
struct CardSelector {
  static constexpr int kNoBound = -1;

  int gender = 0;                 // 1 or 2; anything else allows both
  std::vector<int> country = {};  // empty allows all
  int qltMin = kNoBound, qltMax = kNoBound;
  int lvMin = kNoBound, lvMax = kNoBound;  // one range, in force when `lvMin` is set

  bool limitGender() const { return gender == 1 || gender == 2; }
  bool limitCountry() const { return !country.empty(); }
  bool limitQltMin() const { return qltMin != kNoBound; }
  bool limitQltMax() const { return qltMax != kNoBound; }
  bool limitLvMin() const { return lvMin != kNoBound; }
  bool limitLvMax() const { return limitLvMin(); }
  std::string limitGenderDes() const;
  std::string limitCountryDes() const;

  /// Returns true if the card is NOT allowed.
  bool Filter(const CardModel& card) const { return FirstBroken(card) != Limit::None; }
  /// The warning for the first limit that the card breaks, if any.
  std::optional<std::string> FilterString(const CardModel& card) const;

 private:
  enum class Limit { None, Gender, Country, LowQuality, HighQuality, LowLevel, HighLevel };
  Limit FirstBroken(const CardModel& card) const;
};

}  // namespace game
