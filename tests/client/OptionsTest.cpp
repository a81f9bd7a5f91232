/*
 * Checks that command lines are read into Options, and that wrong ones are refused with
 * std::invalid_argument.
 */
#include <gtest/gtest.h>

#include <stdexcept>

#include "client/Options.h"

namespace game {
namespace {

Options Parse(std::vector<std::string> words) {
  // Takes the place of the program's name, and goes in before the pointers are taken, as inserting
  // moves the strings.
  words.insert(words.begin(), "client");
  std::vector<char*> pointers;
  for (std::string& word : words) pointers.push_back(word.data());
  return Options::Parse(int(pointers.size()), pointers.data());
}

TEST(OptionsTest, ReadsTheCommandLine) {
  const Options options = Parse({"--play", "a.play", "--headless", "--window", "800x600"});
  EXPECT_EQ(options.play, "a.play");
  EXPECT_TRUE(options.headless);
  EXPECT_FALSE(options.gallery);
  EXPECT_FALSE(options.help);
  EXPECT_TRUE(Parse({"--help"}).help);
  EXPECT_EQ(options.width, 800);
  EXPECT_EQ(options.height, 600);
}

TEST(OptionsTest, RefusesWhatItDoesNotUnderstand) {
  const std::vector<std::vector<std::string>> wrong{{"--plays"}, {"--play"}, {"--data"}};
  for (const auto& words : wrong) EXPECT_THROW(Parse(words), std::invalid_argument) << words.back();
  // The last width is too big for a 32-bit int; std::out_of_range would not pass here, as it is no
  // invalid_argument.
  for (const char* size : {"800", "x", "100x100", "800x600x", "99999999999x600"}) {
    EXPECT_THROW(Parse({"--window", size}), std::invalid_argument) << size;
  }
}

}  // namespace
}  // namespace game
