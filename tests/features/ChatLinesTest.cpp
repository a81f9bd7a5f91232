/*
 * Feeds raw chat lines into the chat logic and checks where they end up: in the lists of the chat
 * model, with its listeners, at the payment channel or on the chat panel. Bars split a line into
 * its channel, the sender's uid and the rest, and a sender of 0 is the server itself, whose lines
 * can carry commands. A line is handled before Hear returns, so the model can be checked at once,
 * while the panel may need a few frames. Lines marked as history are worded like fresh ones but
 * set off no events.
 */
#include "app/start/AppData.h"
#include "engine/text/Utf8.h"
#include "features/shared/chat/WrapBoxManager.h"
#include "features/social/LogicChat.h"
#include "features/social/LogicChina.h"
#include "features/social/chat/PanelChat.h"
#include "features/social/model/SystemLines.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Social.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "support/ScreenTest.h"

namespace game {
namespace {

class ChatLinesTest : public ScreenTest {
 protected:
  // The player is uid 7 of guild 5. The cases below count on that: what concerns 7 is worded as
  // 主公, and 8 is somebody else.
  ChatLinesTest() {
    game.Types().Add<WrapBoxManager>("WrapBox");
    Screens::All().Add<PanelChat>();
    AppData::Get().uid = "7";
    GetModel<UserModel>().country = 2;
    GetModel<UserModel>().UnionId = 5;
  }
  static void Hear(const std::string& line, bool isHistory = false) {
    GetLogic<LogicChat>().DoResChatInfo(line, isHistory);
  }
  // Builds a line of the world channel. The second bar-separated part after the uid is itself
  // split by ^ into five pieces, the words being the last, so Said(8, "x") gives
  // 0|8|名字^2^3^g_41^x|1000.
  static std::string Said(int uid, const std::string& words, int time = 1000) {
    return Format("0|{0}|名字^2^3^g_41^{1}|{2}", uid, words, time);
  }

  ChatModel& chat = GetModel<ChatModel>();
};

TEST_F(ChatLinesTest, ForbiddenWordsAreMaskedAfterTheSeparatorsAreGone) {
  // Both ends are trimmed, the wide space included. Bars and carets go before the masking, or 笨|蛋
  // would slip past the word list. A masked word becomes one star whatever its length or case, \r
  // and \n become a space apiece, and square brackets turn into wide ones so that they cannot act
  // as label markup.
  const std::pair<const char*, const char*> cases[] = {{"　 你好 ", "你好"},
                                                       {"笨|蛋^！", "*！"},
                                                       {"an IdIoT, 混账", "an *, *"},
                                                       {"一\r\n二", "一  二"},
                                                       {"[url=x]看[-]", "［url=x］看［-］"},
                                                       {"|^ ", ""}};
  for (const auto& [typed, sent] : cases) EXPECT_EQ(LogicChat::ClearWords(typed), sent);
  // The search looks past spaces, dashes and brackets and returns the bare word. One character of
  // a forbidden word is not enough for a match.
  EXPECT_EQ(GetLogic<LogicChina>().FindGagWord("你 笨-（蛋）"), "笨蛋");
  EXPECT_EQ(GetLogic<LogicChina>().FindGagWord("好蛋"), std::nullopt);
}

TEST_F(ChatLinesTest, AnotherPlayersWordsStayWords) {
  // These have too few parts, one caret too many (a name that contains ^) or a channel that is not
  // known. They have to be dropped whole, without a half-filled line in the list.
  for (const char* broken :
       {"", "0", "0|8", "0|8|a^b^c", "0|8|名^字^2^3^g_41^话", "9|8|a^2^3^g_41^b"}) {
    Hear(broken);
  }
  EXPECT_TRUE(chat.chatListWorld.lines.empty());

  // Words are cut on receipt too, here from 10,000 characters to 100, since the sender's own limit
  // cannot be relied on.
  Hear(Said(8, std::string(10'000, 'x')));
  EXPECT_EQ(chat.chatListWorld.lines.back().content.size(), 100u);
  // The two bytes are not valid UTF-8, and each is replaced by one U+FFFD, so the text can still
  // be drawn.
  Hear(Said(8, "坏\xff\xe4"));
  EXPECT_EQ(chat.chatListWorld.lines.back().content, "坏\ufffd\ufffd");

  int commands = 0;
  chat.On(chat.OnRecieveCountryWar, [&](const ChatData&) { ++commands; });
  chat.On(chat.onLeftUnion, [&](bool) { ++commands; });
  // Makes 301 the war's channel before anything is heard on it. The same two commands then come
  // first from player 8, where they must do nothing, and next from 0, where both take effect.
  GetLogic<LogicChat>().ChannelGameSet("301");
  Hear("301|8|march");
  Hear("205|8|leave|7|名字|1");
  EXPECT_EQ(commands, 0);
  Hear("301|0|march");
  Hear("205|0|leave|7|名字|1");
  EXPECT_EQ(commands, 2);
}

TEST_F(ChatLinesTest, TheGuildHearsOfItsMembersButNotFromTheHistory) {
  std::string told;
  chat.On(chat.onUnionMemChange, [&](UnionMemChange change, const std::string& about) {
    told = Format("{0} {1}", int(change), about);
  });
  // The server's line, its wording in the guild's list, and the event as number and text. The last
  // field of leave tells going (1) from being sent away (0). The player's own joining and an
  // impeachment raise no event here.
  const std::array<const char*, 3> cases[] = {{"add|8|张三", "张三加入了军团", "3 8|张三"},
                                              {"add|7|我", "主公加入了军团", ""},
                                              {"leave|8|张三|1", "张三退出了军团", "4 8"},
                                              {"leave|7|我|0", "主公已被请出军团", "2 7"},
                                              {"impeachment|甲|[-]", "甲弹劾了［-］", ""}};
  for (const auto& [line, words, news] : cases) {
    // The extra last field is the time of the line. As history it is listed with the same words,
    // but the listener must stay silent.
    Hear(Format("205|0|{0}|1234", line), true);
    EXPECT_EQ(chat.chatListUnion.lines.back().content, words);
    EXPECT_EQ(chat.chatListUnion.lines.back().time, 1234);
    EXPECT_EQ(told, "");
    Hear(Format("205|0|{0}", line));
    // Emptying the text while comparing it lets the next case start from nothing, which the check
    // after its history line needs.
    EXPECT_EQ(std::exchange(told, ""), news);
  }
  // An application reaches the listener but adds no line, so the list still holds two lines for
  // each of the five cases.
  Hear("205|0|apply|8");
  EXPECT_EQ(told, "6 8");
  EXPECT_EQ(chat.chatListUnion.lines.size(), 2 * std::size(cases));
}

TEST_F(ChatLinesTest, APaymentIsReportedOnceAndOnlyToItsPayer) {
  struct Channel : SDKInterface {
    void OnPayReceive(int type, int id, const std::string& order) override {
      heard += Format("{0},{1},{2};", type, id, order);
    }
    std::string heard;
  };
  // The channel is handed over for good, which is why its record is read back through GetInstance
  // below.
  SDKInterface::Use(std::make_unique<Channel>());
  // Two of the four count: a payment without an order number is passed on with an empty one, while
  // another player's payment and one replayed from the history are dropped. Reporting the latter
  // would announce the same payment again.
  Hear("0|0|uppay|7|1|4|abc");
  Hear("0|0|uppay|7|1|5");
  Hear("0|0|uppay|8|1|4|abc");
  Hear("0|0|uppay|7|1|4|abc|1000", true);
  EXPECT_EQ(static_cast<Channel&>(SDKInterface::GetInstance()).heard, "1,4,abc;1,5,;");
  EXPECT_TRUE(chat.chatListSystem.lines.empty());
}

TEST_F(ChatLinesTest, SystemLinesAreWordedByTheirKind) {
  // An unknown kind of tip, such as 99, has its parts joined. In study lines the last field says
  // whether the first player won, and the words depend on which side is uid 7; with neither side
  // his, the words are empty. Text that is no command keeps its bar.
  const std::pair<const char*, const char*> cases[] = {
      {"tips|3|甲|乙", "甲击败了乙！"},
      {"tips|6|甲|1|3", "甲将女神女娲升到了3星！"},
      {"tips|8|2|甲", "蜀国的甲在国战中立下大功！"},
      {"tips|16|[-]|转盘|元宝", "［-］在转盘中赢得了元宝！"},
      {"tips|99|甲|乙", "甲乙"},
      {"study|7|我|8|他|1", "主公在切磋中胜了他"},
      {"study|8|他|7|我|0", "他前来切磋，败给了主公"},
      {"study|8|他|9|她|0", ""},
      {"今晚|维护", "今晚|维护"}};
  for (const auto& [line, words] : cases) {
    Hear(Format("0|0|{0}", line));
    EXPECT_EQ(chat.chatListSystem.lines.back().content, words);
  }
  EXPECT_TRUE(GetModel<UserHintModel>()[hintChat]);
  const Object& skin = OpenScreen(PanelName::PanelChat);
  Click("BtnSystem");
  Hear("0|0|开门");
  Pass(0.1);
  // The nine cases took the items 0 to 8, the empty one included, so the line heard while the
  // panel is open is item 9.
  EXPECT_EQ(WordsOf(skin, Format("SystemMove/Items/{0}/Content", std::size(cases))), "开门");
  // A missing kind, a missing second name and an id that is not in the tables give no text at all
  // rather than a sentence with gaps.
  for (const char* spoilt : {"tips", "tips|3|甲", "tips|6|甲|999|3"}) {
    EXPECT_EQ(TipsText(TextParts(spoilt, '|')), std::nullopt) << spoilt;
  }
}

TEST_F(ChatLinesTest, ARedGiftWaitsForItsSenderAndShowsWhenItIsTaken) {
  Resuserinfo_Pb sender;
  sender.set_uid("8");
  sender.set_name("张三");
  sender.set_head("g_41");
  sender.set_country(2);
  // The profile leaves fields unset, and partial serialization does not insist on the required
  // ones.
  answers[Msg::Requserinfo_Pb] =
      ReplyOf({{Msg::Resuserinfo_Pb, sender.SerializePartialAsString()}});
  // The line names the sender just by uid 8, so the gift is held back until his profile has been
  // fetched. Here 31 is the gift's id, which the click below has to send.
  Hear("205|0|red|8|0|31|1|一二三四五六七八九");
  EXPECT_TRUE(chat.chatListUnion.lines.empty());
  const Object& skin = OpenScreen(PanelName::PanelChat);
  Click("BtnUnion");
  const Object& row = *skin.Find("Lines/PanelMove/Rows/ItemRedGiftLeft");
  EXPECT_TRUE(WordsOf(row, "NameLabel").starts_with("张三"));
  // Nine characters are cut to seven and dots.
  EXPECT_EQ(WordsOf(row, "Info/Content"), "一二三四五六七...");
  Click("Info");
  EXPECT_EQ(Asked(Msg::Requniongetmoney_Pb).at(0).id(), 31);
  // Taking another gift must not mark this row.
  chat.MarkRedGiftTaken(30);
  EXPECT_FALSE(row.Find("Info/HaveGet")->IsActive());
  chat.MarkRedGiftTaken(31);
  EXPECT_TRUE(row.Find("Info/HaveGet")->IsActive());
}

TEST_F(ChatLinesTest, OnlyRowsNearTheWindowExist) {
  for (int i = 0; i <= 50; ++i) Hear(Said(8, std::to_string(i), 300 * i + (i >= 2)));
  EXPECT_EQ(chat.chatListWorld.unread.Get(), 51);
  const Object& skin = OpenScreen(PanelName::PanelChat);
  const Object& rows = *skin.Find("Lines/PanelMove/Rows");
  const auto shown = [&] {
    std::set<std::string> words;
    for (const auto& row : rows.Children()) {
      if (row->Name() == "ItemChatLeft") words.insert(WordsOf(*row, "Texture/Content"));
    }
    return words;
  };
  EXPECT_TRUE(shown().contains("50"));
  ScrollView& view = *rows.Nearest<ScrollView>();
  for (int step = 0; step < 60 && !shown().contains("1"); ++step) {
    view.MoveBy({0, -100});
    EXPECT_LE(shown().size(), 21u);
  }
  EXPECT_TRUE(shown().contains("1"));
  EXPECT_FALSE(shown().contains("50"));
  // The first line has a time above it, and so has the one after 301 seconds.
  EXPECT_EQ(rows.ChildCount(), int(shown().size()) + 2);
}

}  // namespace
}  // namespace game
