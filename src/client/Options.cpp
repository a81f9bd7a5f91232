/*
 * Turns the command line into Options, and holds the help text. Words are read from left to right;
 * an option given twice keeps its last value. An unknown word, a missing value or a bad window
 * size throws std::invalid_argument with a message for the user. Whether options fit together is
 * not checked here.
 */
#include "client/Options.h"

#include <charconv>
#include <stdexcept>

#include "engine/draw/Window.h"

namespace game {
namespace {

constexpr glm::ivec2 kSmallest = engine::Window::kSmallestByHand;

void ReadSize(const std::string& text, Options& options) {
  const char *at = text.data(), *end = at + text.size();
  const auto width = std::from_chars(at, end, options.width);
  const bool hasCross = width.ec == std::errc() && width.ptr < end && *width.ptr == 'x';
  // Without a cross the range is empty, which from_chars reports as an error. So "1136" fails the
  // same test below as a height that is no number.
  const auto height = std::from_chars(hasCross ? width.ptr + 1 : end, end, options.height);
  // The height must reach the end of the text, so "1136x640px" is refused too.
  if (height.ec != std::errc() || height.ptr != end || options.width < kSmallest.x ||
      options.height < kSmallest.y) {
    // The least size is written out here and not taken from kSmallest, so the two must change
    // together.
    throw std::invalid_argument("--window needs a size such as 1136x640, and 568x320 at least");
  }
}

}  // namespace

Options Options::Parse(int count, char** words) {
  Options options;
  // Word 0 is the program's own name.
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    const auto value = [&] {
      // Moves the loop's own index on, so that the value is not read as an option next. The word
      // is taken as it stands, even if it begins with dashes.
      if (++i >= count) throw std::invalid_argument(word + " needs something behind it");
      return std::string(words[i]);
    };
    if (word == "--play") {
      options.play = value();
    } else if (word == "--pictures") {
      options.pictures = value();
    } else if (word == "--screens") {
      options.screens = value();
    } else if (word == "--data") {
      options.data = value();
    } else if (word == "--window") {
      ReadSize(value(), options);
    } else if (word == "--headless") {
      options.headless = true;
    } else if (word == "--gallery") {
      options.gallery = true;
    } else if (word == "--tour") {
      options.tour = true;
    } else if (word == "--help" || word == "-h") {
      options.help = true;
    } else {
      throw std::invalid_argument("there is no option " + word);
    }
  }
  return options;
}

const char* Options::Help() {
  // This text is not built from the branches in Parse: a new option has to be added in both
  // places.
  return "client [--window WxH] [--data FOLDER] [--gallery]\n"
         "       [--play FILE | --tour] [--pictures FOLDER] [--headless]\n"
         "\n"
         "  --gallery         the pages that show what the engine can do\n"
         "  --play FILE       plays a script of clicks, then ends with 0 when every step held\n"
         "  --tour            plays the script that shows the game\n"
         "  --pictures FOLDER where the pictures of a play go; without it none are painted\n"
         "  --screens FILE    notes there which screens a play opens, and how fast\n"
         "  --headless        without a window; for plays\n"
         "  --data FOLDER     keeps settings and downloads there\n"
         "  --window WxH      the size of the window, two thirds of the screen unless set\n"
         "  --help            prints this\n"
         "\n"
         "F11 or Alt+Enter switches to full screen and back.\n";
}

}  // namespace game
