/*
 * Maps the numbers of professions, countries, stars and attributes to picture names.
 */
#include "cards/model/CardAtlasSetDef.h"

#include <array>

#include "engine/text/Format.h"

namespace game {
namespace {

// The position is the attribute's id, so entries must keep their places; an empty one marks an id
// without an icon. Ids 12 and 14 share a picture.
constexpr std::array kAttributeIcons{"",
                                     "sprite_10_life2",
                                     "sprite_03_atk",
                                     "sprite_10_life1",
                                     "",
                                     "chuantou",
                                     "sprite_06_def",
                                     "sprite_01_magic",
                                     "",
                                     "",
                                     "sprite_04_speed",
                                     "mingzhong",
                                     "sprite_02_block",
                                     "sprite_09_duck",
                                     "sprite_02_block",
                                     "jisu",
                                     "xixue",
                                     "zhiliao",
                                     "zhisi",
                                     "yuhe"};

// Numbers run from 1 to `last` inclusive: profession 8 gives "label_14_8", while 0 and 9 give "".
std::string Numbered(const char* pattern, int number, int last) {
  return number >= 1 && number <= last ? engine::Format(pattern, number) : "";
}

}  // namespace

std::string CardAtlasSetDef::GetProfessionSpByType(int profession) {
  return Numbered("label_14_{0}", profession, 8);
}
std::string CardAtlasSetDef::GetTeamSpByType(int country) {
  return Numbered("bg_33_{0}", country, 4);
}
// The pictures count downwards, from "label_69" for country 1 to "label_67" for 3. Any other
// number gets "label_73", never an empty name.
std::string CardAtlasSetDef::GetCountryTitleSp(int country) {
  constexpr std::array kKingdoms{"label_69", "label_68", "label_67"};
  return country >= 1 && country <= 3 ? kKingdoms[size_t(country - 1)] : "label_73";
}
// Stars up to 5 use the plain picture. Star 6 gives (6 - 1) / 5 = 1 and so "star_1", star 11 gives
// "star_2", and from star 26 on it stays "star_5".
std::string CardAtlasSetDef::getStarNameByNum(int number) {
  return number <= 5 ? "star" : engine::Format("star_{0}", std::min((number - 1) / 5, 5));
}
std::string CardAtlasSetDef::GetAttributeIconById(int id) {
  return id >= 0 && size_t(id) < kAttributeIcons.size() ? kAttributeIcons[size_t(id)] : "";
}

}  // namespace game
