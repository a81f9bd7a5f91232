#include "ui/Preload.h"

namespace game {
namespace {

constexpr Preload::Row preloadRows[] = {
    {PreloadStep::User, 1, TextId{1061}, "player"},
    {PreloadStep::Privilege, 1, TextId{1061}, "player's privileges"},
    {PreloadStep::Notices, 2, TextId{1062}, "notices"},
    {PreloadStep::Cards, 3, TextId{1063}, "generals' cards"},
    {PreloadStep::Corps, 4, TextId{1064}, "line-ups"},
    {PreloadStep::Equipment, 5, TextId{1065}, "equipment"},
    {PreloadStep::Bag, 6, TextId{1066}, "bag"},
    {PreloadStep::Handbook, 7, TextId{1067}, "handbook"},
    {PreloadStep::Campaign, 8, TextId{1074}, "campaign"},
    {PreloadStep::Daily, 9, TextId{1068}, "daily errands"},
    {PreloadStep::Expedition, 10, TextId{1070}, "expedition"},
    {PreloadStep::Skins, 11, TextId{1071}, "generals' dresses"},
    {PreloadStep::Goddess, 12, TextId{1072}, "goddesses"},
    {PreloadStep::CardBag, 13, TextId{1073}, "places for cards"},
    {PreloadStep::Activities, 14, TextId{1069}, "activities"},
    {PreloadStep::City, 15, TextId{1076}, "city"},
};

}  // namespace

std::span<const Preload::Row> Preload::Rows() { return preloadRows; }

const Preload::Load* Preload::Find(PreloadStep step) const {
  const auto found = loads.find(step);
  return found == loads.end() ? nullptr : &found->second;
}

}  // namespace game
