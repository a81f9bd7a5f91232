#include "cards/model/QualityInfo.h"

namespace game {
namespace {

struct NameColor {
  Color color;
  const char *digits, *mark;
};
const NameColor kColors[] = {
    {{1, 1, 1}, "FFFFFF", "[ffffff]"},      {{0, 1, 0.25f}, "00FF40", "[06ff00]"},
    {{0, 0.5f, 1}, "0080FF", "[3eaffe]"},   {{0.5f, 0, 1}, "8000FF", "[f886ff]"},
    {{0.875f, 0, 0}, "E00000", "[ff0000]"}, {{1, 0.5f, 0}, "FF8000", "[fee64b]"}};

const NameColor* Of(int color) { return color >= 1 && color <= 6 ? &kColors[color - 1] : nullptr; }

}  // namespace

Color QualityInfoList::GetColorByColorId(int color) {
  const NameColor* known = Of(color);
  return known ? known->color : Color(1, 1, 1);
}

std::string QualityInfoList::GetColorStrByColorId(int color) {
  if (const NameColor* known = Of(color)) return known->digits;
  Debugger::LogError(Format("未找到颜色{0}", color));
  return "000000";
}

std::string QualityInfoList::GetColorStrByQuality(int quality) {
  const QualityInfo* row = GetQualityInfoById(quality);
  return GetColorStrByColorId(row ? row->color : 0);
}

std::string QualityInfoList::GetPaperColorStrByQuality(int quality) {
  constexpr const char* kTones[] = {"5A4A3A", "2F6B42", "255C8C", "6F3A8F", "B02A20", "94530C"};
  const QualityInfo* row = GetQualityInfoById(quality);
  return kTones[std::clamp(row ? row->color : 1, 1, 6) - 1];
}

std::string QualityInfoList::GetNameColorByQualityId(int color) {
  if (color == 7) color = 6;  // golden names have one tone
  if (const NameColor* known = Of(color)) return known->mark;
  Debugger::LogError(Format("颜色码不对：{0}", color));
  return "";
}

}  // namespace game
