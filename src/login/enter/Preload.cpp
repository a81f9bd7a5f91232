#include "login/enter/Preload.h"

namespace game {
namespace {

using enum PreloadStep;

constexpr Preload::Row rows[] = {
    {User, 1, TextId{1061}, "player"},
    {Privilege, 1, TextId{1061}, "player's privileges"},
    {Notices, 2, TextId{1062}, "notices"},
    {Cards, 3, TextId{1063}, "generals' cards"},
    {Corps, 4, TextId{1064}, "line-ups"},
    {Equipment, 5, TextId{1065}, "equipment"},
    {Bag, 6, TextId{1066}, "bag"},
    {Handbook, 7, TextId{1067}, "handbook"},
    {Campaign, 8, TextId{1074}, "campaign"},
    {Daily, 9, TextId{1068}, "daily errands"},
    {Expedition, 10, TextId{1070}, "expedition"},
    {Skins, 11, TextId{1071}, "generals' dresses"},
    {Goddess, 12, TextId{1072}, "goddesses"},
    {CardBag, 13, TextId{1073}, "places for cards"},
    {Activities, 14, TextId{1069}, "activities"},
    {City, 15, TextId{1076}, "city"},
};

}  // namespace

std::span<const Preload::Row> Preload::Rows() { return rows; }

const Preload::Load* Preload::Find(PreloadStep step) const {
  const auto found = loads.find(step);
  return found == loads.end() ? nullptr : &found->second;
}

}  // namespace game
