#include "net/Messages.h"
#include "net/Reply.h"
#include "net/messages/Common.pb.h"
#include "support/EngineTest.h"

namespace game {
namespace {

using namespace std::string_literals;
using engine::EngineTest;

class ReplyTest : public EngineTest {
 protected:
  ProtocolInfoList table{"Protocol"};
};

/// A head with its message: 18 says how many coins there are.
const std::string kCoins = "\x08\x12\x10\x02\x18\x00"s + "\x08\x64"s;
const std::string kUnknown = "\x08\x01\x10\x02\x18\x00"s + "\x08\x64"s;

TEST_F(ReplyTest, HoldsAnyNumberOfMessages) {
  EXPECT_EQ(ReadReply("0", "", table).size(), 0u);

  const auto arrivals = ReadReply("6|6", kCoins + kCoins, table);
  ASSERT_EQ(arrivals.size(), 2u);
  EXPECT_EQ(arrivals[1].id, 18);
  EXPECT_EQ(dynamic_cast<const Resusercoin_Pb&>(*arrivals[1].message).coin(), 100);
}

TEST_F(ReplyTest, UnknownMessagesAreLeftOut) {
  EXPECT_EQ(ReadReply("6|6|6", kCoins + kUnknown + kCoins, table).size(), 2u);
  EXPECT_EQ(warnings.size(), 1u);
}

TEST_F(ReplyTest, LengthsThatDoNotAddUpFailAsAWhole) {
  const struct {
    const char* heads;
    std::string body;
  } cases[] = {
      {"", kCoins},                          // no length at all
      {"6", kCoins + kCoins},                // fewer lengths than messages
      {"6|x", kCoins + kCoins},              // no number
      {"-6", kCoins},                        // negative
      {"99999999999999999999", kCoins},      // more than any number holds
      {"9", kCoins},                         // longer than what came
      {"6", kCoins.substr(0, 7)},            // cut off
      {"6", "\x08\x12\x10\x7F\x18\x00ab"s},  // the message claims more than there is
      {"13", "\x08\x12\x10\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"s},  // a length of -1
      {"3", "abcdefgh"},                                                // no valid head
      {"6", "\x08\x12\x10\x02\x18\x00\x08\xFF"s},                       // no valid message
      {"6|6", kCoins + "\x08\x12\x10\x02\x18\x00\x08"s},                // the first one is fine
  };
  for (const auto& [heads, body] : cases) {
    EXPECT_THROW(ReadReply(heads, body, table), BrokenReply) << heads;
  }
}

TEST_F(ReplyTest, TheTablesHoldEveryMessageWithItsClasses) {
  const ProtocolInfoList stateWar("StateWarProtocol");
  const auto check = [](const ProtocolInfoList& list, size_t messages) {
    size_t ids = 0;
    for (const ProtocolInfo& info : list.All()) {
      ids += (info.reqId != 0) + (info.resId != 0);
      EXPECT_EQ(info.resId != 0, info.resType != nullptr) << info.reqId << " " << info.resId;
    }
    EXPECT_EQ(ids, messages);
  };
  check(table, 969);
  check(stateWar, 72);

  const ProtocolInfo* login = table.Find(Msg::Reqpassportlogin);
  ASSERT_TRUE(login);
  EXPECT_EQ(login, table.Find(Msg::Respassportlogin));
  EXPECT_TRUE(login->busyness);
  EXPECT_FALSE(login->RequestMatching(nullptr));
  EXPECT_FALSE(login->RequestMatching(&Rescommon_Pb::default_instance()));
  EXPECT_EQ(table.Find(12345), nullptr);
}

}  // namespace
}  // namespace game
