#include "login/enter/Preload.h"

namespace game {
namespace {

using enum PreloadStep;

constexpr Preload::Row rows[] = {
    {User, 1, 1061, "player"},
    {Privilege, 1, 1061, "player's privileges"},
    {Notices, 2, 1062, "notices"},
    {Cards, 3, 1063, "generals' cards"},
    {Corps, 4, 1064, "line-ups"},
    {Equipment, 5, 1065, "equipment"},
    {Bag, 6, 1066, "bag"},
    {Handbook, 7, 1067, "handbook"},
    {Campaign, 8, 1074, "campaign"},
    {Daily, 9, 1068, "daily errands"},
    {Expedition, 10, 1070, "expedition"},
    {Skins, 11, 1071, "generals' dresses"},
    {Goddess, 12, 1072, "goddesses"},
    {CardBag, 13, 1073, "places for cards"},
    {Activities, 14, 1069, "activities"},
    {City, 15, 1076, "city"},
};

}  // namespace

std::span<const Preload::Row> Preload::Rows() { return rows; }

const Preload::Load* Preload::Find(PreloadStep step) const {
  const auto found = loads.find(step);
  return found == loads.end() ? nullptr : &found->second;
}

}  // namespace game
