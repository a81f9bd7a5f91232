#include "app/text/Encrypt.h"
#include "support/EngineTest.h"
#include "world/Scrambled.h"

namespace game::world {
namespace {

class ScrambledTest : public engine::EngineTest {};

TEST_F(ScrambledTest, ThePlatformReadsWhatTheClientScrambles) {
  for (const std::string& text :
       {std::string("a"), std::string("abcdefghijkl"), std::string("账号=主公&密码=x y"),
        std::string("😀𠮷|a😀"), std::string(500, '7')}) {
    EXPECT_EQ(Unscrambled(Encrypt::encrypt(text, "123")), text);
  }
  EXPECT_EQ(Unscrambled("short"), "");
  game.Random().Script({0});
  EXPECT_EQ(Encrypt::encrypt("主公", "k"), "8ce4b16b22b58894W+S4uwaa86c421e8759df3PlhL4=")
      << "other platforms read it, too";
}

}  // namespace
}  // namespace game::world
