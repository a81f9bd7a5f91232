/*
 * Covers the data behind the choice of a server: the division of the directory into pages, the
 * platform's JSON answers, the time span of a notice, and the drawing of names and tips. The
 * inputs are literals or small tables put in place by the test, so no scene and no network take
 * part.
 */
#include <gmock/gmock.h>

#include "login/model/RandomTexts.h"
#include "login/model/Server.h"
#include "support/AppTest.h"

namespace game {
namespace {

using ZonesTest = AppTest;

Json Read(const char* text) { return Json::Parse(text).value(); }

TEST_F(ZonesTest, TheListCountsFromItsEnd) {
  const ServerDirectory many(45);
  EXPECT_EQ(many.Count(), 4);
  // Pages hold twenty servers, the highest numbers first, and are not cut to the real total: the
  // first of 45 servers' pages runs to 60. Count is one above the number of pages, so 45 gives 3 +
  // 1.
  const std::pair<int, int> pages[] = {{41, 60}, {21, 40}, {1, 20}};
  for (int i = 0; i < 3; ++i) {
    EXPECT_EQ(std::pair(many.First(i + 1), many.Last(i + 1)), pages[i]);
  }
  EXPECT_EQ(ServerDirectory(0).Count(), 1);
  EXPECT_EQ(ServerDirectory(20).Count(), 2);
}

TEST_F(ZonesTest, ReadsWhatThePlatformAnswers) {
  // Ids and states may come as numbers or as text. The third server has nothing but an id and is
  // dropped.
  const auto list = ResGetServer::Read(Read(R"({"max":"2",
      "servers":[{"id":"1","name":"a","sname":"s1","url":"host:8","status":2},
                 {"id":2,"name":"b","sname":"s2","url":"1","status":"3"}, {"id":3}],
      "user":[{"name":"a","sname":"s1","url":"http://h","status":5,"info":"云:12:3","action_time":""},
              {"name":"b","sname":"s2","url":"http://h","status":5,"info":"飞","action_time":""}]})"));
  ASSERT_TRUE(list);
  ASSERT_EQ(list->servers.size(), 2u);
  EXPECT_EQ(list->servers[0].url, "http://host:8");
  EXPECT_FALSE(Server::IsClosed(list->servers[0].url));
  // An address of "1" marks a closed server, while "host:8" merely gains its missing scheme.
  EXPECT_TRUE(Server::IsClosed(list->servers[1].url));
  EXPECT_EQ(list->servers[1].status, Server::Maintained);
  ASSERT_EQ(list->user.size(), 2u);
  // "云:12:3" splits into name, level and VIP level. Without colons, as in the second record, the
  // level stays empty.
  EXPECT_EQ(list->user[0].roleName + list->user[0].roleLv + list->user[0].roleVipLv, "云123");
  EXPECT_EQ(list->user[1].roleLv, "");
  EXPECT_FALSE(ResGetServer::Read(Read("{}")));
}

TEST_F(ZonesTest, ANoticeHoldsForAWhile) {
  const auto last = ResGetLastLogin::Read(Read(R"({"inner":1,"server":[],
      "stop_notice":{"title":"t","content":"a<br/>b","url":"","start_time":10,"stop_time":20}})"));
  EXPECT_TRUE(last.inner);
  EXPECT_FALSE(last.server);
  ASSERT_TRUE(last.stop_notice);
  EXPECT_EQ(last.stop_notice->content, "a\nb");
  // Both ends are excluded: the notice is not due at 10 or at 20, but it is at 10.5 and 19.5.
  const std::pair<double, bool> moments[] = {{10, false}, {10.5, true}, {19.5, true}, {20, false}};
  for (const auto& [now, isDue] : moments) EXPECT_EQ(last.stop_notice->IsDue(now), isDue) << now;
}

TEST_F(ZonesTest, NamesAndTipsAreDrawn) {
  const auto part = [](int type, const std::string& words) {
    return Format("<row><type>{0}</type><content>{1}</content></row>", type, words);
  };
  PutBundle("ClientDB",
            {{"nick_name.xml", "<t>" + part(1, "a") + part(2, "b") + part(2, "never") + "</t>"},
             {"loading_tips.xml", "<t><tip>one</tip><tip>two</tip></t>"}});
  // Repeated because the draw is random; a single "ab" could be luck, while twenty show that the
  // second row of type 2 is not drawn.
  for (int i = 0; i < 20; ++i) EXPECT_EQ(GetRandomNickName(), "ab");
  // The argument is the tip to avoid, so with two tips in the table the result is certain.
  EXPECT_EQ(GetRandomTip("one"), "two");
  EXPECT_EQ(GetRandomTip("two"), "one");
}

}  // namespace
}  // namespace game
