#pragma once
#include <optional>
#include <string>

#include "app/text/TextParts.h"

// The words for the chat server's own lines. A line's first field names its kind. Each function
// returns nothing for a line that lacks a field or names a row that is not there.
namespace game {

/// "tips|id|arguments...": somebody's luck or deed.
std::optional<std::string> TipsText(const TextParts& line);
/// "study|uid|name|uid|name|won": a friendly fight. Empty if the player had no part in it.
std::string StudyText(const TextParts& line, const std::string& ownUid);
/// "citychange|city|loser|winner": a city of the state war has fallen.
std::optional<std::string> CityChangeText(const TextParts& line);
/// Any line on the guild's channel but a red gift. Empty for an unknown kind.
std::optional<std::string> UnionSystemText(const TextParts& line, const std::string& ownUid);

/// The name of a side of the state war.
std::string GetCountryName(const std::string& id);

}  // namespace game
