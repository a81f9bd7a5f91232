/*
 * Loads named colours and colour meanings from an XML file and translates other colours through
 * them. The constructor fills both tables, the named colours first, because each meaning looks up
 * its two results there with `Find`. `Map` leaves a colour of the palette alone and replaces any
 * other by the result of the nearest meaning. Without a readable file both tables stay empty, and
 * `Map` hands back what it was given.
 */
#include "engine/draw/Palette.h"

#include "engine/base/Log.h"
#include "engine/objects/Fields.h"
#include "engine/storage/Resources.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"

namespace engine {
namespace {

constexpr const char* kColorsFile = "kit/colors";
constexpr float kSameColor = 0.25f / (255 * 255);  // half a step of a byte, squared
constexpr float kLightestOnPaper = 0.45f;

float SquaredDistance(const Color& a, const Color& b) {
  const float red = a.r - b.r, green = a.g - b.g, blue = a.b - b.b;
  return red * red + green * green + blue * blue;
}

}  // namespace

Palette::Palette() {
  if (Resources::FindFile(kColorsFile, {".xml"}).empty()) return;
  const auto file = Resources::ReadXml(kColorsFile);
  if (!file) return;
  // A bad value costs one log line and becomes a default colour, so the rest of the file is still
  // read.
  const auto checked = [](std::optional<Color> color, const Xml& line) {
    if (!color) Log::Error(Format("{0}.xml, line {1}: not a colour", kColorsFile, line.Line()));
    return color.value_or(Color());
  };
  for (const Xml& line : file->Children("color")) {
    colors.push_back({line.Get("name"), checked(Color::Parse(line.Get("value")), line)});
  }
  for (const Xml& line : file->Children("meaning")) {
    const Color onPaper = checked(Find(line.Get("paper")), line);
    const Color onDark = checked(Find(line.Get("dark")), line);
    const std::string samples = line.Get("raw");
    for (const std::string_view raw : SplitField(samples, '|')) {
      meanings.push_back({checked(Color::Parse(raw), line), onPaper, onDark});
    }
  }
}

std::optional<Color> Palette::Find(std::string_view text) const {
  const size_t blank = text.find(' ');
  const auto found = std::ranges::find(colors, text.substr(0, blank), &Named::name);
  if (found == colors.end()) return {};
  if (blank == text.npos) return found->color;
  if (!text.ends_with('%')) return {};
  // In "ink 50%" the blank is at 3 of 7 characters, so the 2 characters from position 4 are read:
  // "50", an alpha of 0.5.
  const auto percent = ParseInt(text.substr(blank + 1, text.size() - blank - 2));
  if (!percent) return {};
  return found->color.WithAlpha(float(*percent) / 100);
}

bool Palette::Has(const Color& color) const {
  return std::ranges::any_of(
      colors, [&](const Named& one) { return SquaredDistance(one.color, color) < kSameColor; });
}

Color Palette::Map(const Color& raw, Ground ground) const {
  if (meanings.empty() || Has(raw)) return raw;
  // There is a nearest one to dereference only because empty meanings have returned above.
  const Meaning& nearest = *std::ranges::min_element(
      meanings, {}, [&](const Meaning& one) { return SquaredDistance(one.raw, raw); });
  return (ground == Ground::Paper ? nearest.onPaper : nearest.onDark).WithAlpha(raw.a);
}

Ground Palette::GroundFor(const Color& words) {
  // Pure red gives 0.299 and belongs on paper; pure green gives 0.587 and belongs on dark ground.
  const float lightness = 0.299f * words.r + 0.587f * words.g + 0.114f * words.b;
  return lightness <= kLightestOnPaper ? Ground::Paper : Ground::Dark;
}

}  // namespace engine
