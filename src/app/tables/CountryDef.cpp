#include "app/tables/CountryDef.h"

#include "app/text/Localization.h"

namespace game {
namespace {

constexpr TextId<> kCountryNames[] = {TextId{1}, TextId{2}, TextId{3}, TextId{4}};

struct Country {
  const char *icon, *name, *color;
};
constexpr Country countries[] = {{"label_69-1", "label_card_c_1", "0000ff"},
                                 {"label_68-1", "label_card_c_2", "ff0000"},
                                 {"label_67-1", "label_card_c_3", "00ff00"}};
constexpr Country none{"", "", "ffffff"};

const Country& Of(int id) { return id >= 1 && id <= 3 ? countries[id - 1] : none; }

}  // namespace

std::string CountryDef::GetCountryNameById(int id) {
  return id >= 1 && id <= 4 ? Text(kCountryNames[id - 1]) : "";
}
std::string CountryDef::GetCountryIconSprite(int id) { return Of(id).icon; }
std::string CountryDef::GetCountryNameSprite(int id) { return Of(id).name; }
std::string CountryDef::GetCountryColor(int id) { return Of(id).color; }

}  // namespace game
