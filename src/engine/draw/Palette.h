#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

namespace engine {

/// What words are written on. It decides which colours can be read.
enum class Ground { Dark, Paper };

/// The named colours of the look, read from `assets/kit/colors.xml`: `Service<Palette>()`.
/// Alpha plays no part in comparing colours.
class Palette {
 public:
  Palette();

  /// Reads "ink", or "ink 50%" with an alpha. Returns nothing for an unknown name.
  std::optional<Color> Find(std::string_view text) const;
  bool Has(const Color& color) const;

  /// Returns the palette's colour that means the same on this ground: pure red becomes "loss" on
  /// paper and "red" on lacquer. Colours of the palette stay as they are, and so does the alpha.
  Color Map(const Color& raw, Ground ground) const;

  /// Returns the ground on which words of this colour can be read.
  static Ground GroundFor(const Color& words);

 private:
  struct Named {
    std::string name;
    Color color;
  };
  struct Meaning {
    Color raw, onPaper, onDark;
  };
  std::vector<Named> colors;
  std::vector<Meaning> meanings;
};

}  // namespace engine
