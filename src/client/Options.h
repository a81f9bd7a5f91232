#pragma once
#include <string>

namespace game {

/// What the command line asks of the client.
struct Options {
  std::string play;           // a script to play instead of waiting for a person
  std::string pictures;       // where its pictures go; empty = pictures are not painted
  std::string screens;        // where it notes the screens that it opens; empty = nowhere
  std::string data;           // settings and downloads; empty = the player's own
  bool headless = false;      // no window
  bool gallery = false;       // the pages that show what the engine can do
  bool tour = false;          // plays the script that shows the game
  bool help = false;          // prints the options and ends
  int width = 0, height = 0;  // of the window, in pixels; 0 = as suits the screen

  /// Throws `std::invalid_argument` with a sentence for whoever typed it.
  static Options Parse(int count, char** words);
  static const char* Help();
};

}  // namespace game
