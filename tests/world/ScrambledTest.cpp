#include "app/text/Encrypt.h"
#include "support/EngineTest.h"
#include "world/Scrambled.h"

namespace game::world {
namespace {

class ScrambledTest : public engine::EngineTest {};

TEST_F(ScrambledTest, ThePlatformReadsWhatTheClientScrambles) {
  for (const std::string& text : {std::string("a"), std::string("abcdefghijkl"),
                                  std::string("账号=主公&密码=x y"), std::string(500, '7')}) {
    EXPECT_EQ(Unscrambled(Encrypt::encrypt(text, "123")), text);
  }
  EXPECT_EQ(Unscrambled("short"), "");
}

}  // namespace
}  // namespace game::world
