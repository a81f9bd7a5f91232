#include <clocale>
#include <cstdlib>

#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
#include "engine/text/Pattern.h"
#include "engine/text/Utf8.h"
#include "engine/text/Xml.h"
#include "support/EngineTest.h"

namespace engine {
namespace {

class Texts : public EngineTest {};

TEST_F(Texts, FloatsBecomeIntegersByName) {
  const struct {
    double value;
    int cut, floor, even, away;
  } cases[] = {{2.5, 2, 2, 2, 3},
               {-2.5, -2, -3, -2, -3},
               {3.5, 3, 3, 4, 4},
               {-0.4, 0, -1, 0, 0},
               {1e20, INT_MAX, INT_MAX, INT_MAX, INT_MAX},
               {-1e20, INT_MIN, INT_MIN, INT_MIN, INT_MIN},
               {NAN, 0, 0, 0, 0}};
  for (const auto& one : cases) {
    EXPECT_EQ(ToInt32(one.value), one.cut) << one.value;
    EXPECT_EQ(Floor(one.value), one.floor) << one.value;
    EXPECT_EQ(RoundHalfEven(one.value), one.even) << one.value;
    EXPECT_EQ(RoundHalfAway(one.value), one.away) << one.value;
  }
}

TEST_F(Texts, NumbersAreWrittenShortAndWithoutExponent) {
  const std::pair<std::string, std::string> cases[] = {
      {NumberText(0.1f), "0.1"},
      {NumberText(12.5f), "12.5"},
      {NumberText(3.0f), "3"},
      {NumberText(-0.0f), "0"},
      {NumberText(1234567.8f), "1234568"},
      {NumberText(16777216.0f), "16777220"},
      {NumberText(1e10f), "10000000000"},
      {NumberText(0.00001f), "0.00001"},
      {NumberText(-100.25f), "-100.25"},
      {NumberText(0.1 + 0.2), "0.3"},
      {NumberText(1600000000.25), "1600000000.25"},
      {ExactText(0.1f), "0.1"},
      {ExactText(16777217.0f), "16777216"},
  };
  for (const auto& [got, expected] : cases) EXPECT_EQ(got, expected);
}

TEST_F(Texts, OnlyWholeNumbersAreReadAsNumbers) {
  EXPECT_EQ(ParseInt(" -12 "), -12);
  EXPECT_EQ(ParseInt("+7"), 7);
  for (const char* broken : {"", " ", "1x", "1.5", "+-1", "2147483648", "0x10"}) {
    EXPECT_EQ(ParseInt(broken), std::nullopt) << broken;
  }
  EXPECT_EQ(ToInt("many", 3), 3);
  EXPECT_EQ(ParseFloat("1e-60"), 0.0f);
  EXPECT_EQ(ParseFloat(".5"), 0.5f);
  for (const char* broken : {"", "0,5", "nan", "inf", "1e60", "1e999"}) {
    EXPECT_EQ(ParseFloat(broken), std::nullopt) << broken;
  }
}

// Runs with a language that writes "0,5".
TEST_F(Texts, TheSystemsLanguageHasNoSay) {
  const std::string made = data.Path() + "/de_DE.UTF-8";
  ASSERT_EQ(std::system(("localedef -i de_DE -f UTF-8 " + made).c_str()), 0);
  setenv("LOCPATH", data.Path().c_str(), 1);
  ASSERT_TRUE(std::setlocale(LC_ALL, "de_DE.UTF-8"));
  char printed[8];
  std::snprintf(printed, sizeof printed, "%.1f", 0.5);
  ASSERT_STREQ(printed, "0,5");

  EXPECT_EQ(NumberText(0.5f), "0.5");
  EXPECT_EQ(Format("{0} {0:0.00}", 0.5), "0.5 0.50");
  EXPECT_EQ(ParseFloat("0.35"), 0.35f);
  EXPECT_EQ(ToInt32(1e20f), 2147483647);
  std::setlocale(LC_ALL, "C");
}

TEST_F(Texts, PatternsAreFilled) {
  const std::pair<std::string, std::string> cases[] = {
      {Format("{0} Lv.{1}", "Guan Yu", 12), "Guan Yu Lv.12"},
      {Format("{1}{0}{7}", 1, 2), "21"},
      {Format("{{{0}}} }}", 5), "{5} }"},
      {Format("{x} {0 } { {0", 5), "{x} 5 { {0"},
      {Format("{0:0.0}", 0.35f), "0.4"},
      {Format("{0:0.0}", -0.04f), "0.0"},
      {Format("{0:0.00}", 9.996), "10.00"},
      {Format("{0:0.00}MB", 3), "3.00MB"},
      {Format("{0:0,0}", 1234567), "1,234,567"},
      {Format("{0:0,0}", -1234), "-1,234"},
      {Format("{0:0,0}", 5), "05"},
      {Format("{0:00}:{1:00}", 1, 15), "01:15"},
      {Format("{0:yyyy/MM/dd}", WallTime{2015, 3, 7}), "2015/03/07"},
      {Format("no arguments"), "no arguments"},
  };
  for (const auto& [got, expected] : cases) EXPECT_EQ(got, expected);
}

TEST_F(Texts, DatesGoBothWays) {
  const UnixSeconds moment = 1'600'000'000;
  const WallTime there = WallTime::At(moment, 28800);
  EXPECT_EQ(there.Text(), "2020-09-13 20:26:40");
  EXPECT_EQ(there.ToUnix(28800), moment);
  EXPECT_EQ(there, WallTime::OnDevice(moment));
  EXPECT_EQ(there.DayOfWeek(), 0);
  EXPECT_EQ(WallTime::Parse("2020:09:13:20:26:40", "yyyy:MM:dd:HH:mm:ss"), there);
  EXPECT_EQ(WallTime::At(-1, 0).Text("HH:mm:ss"), "23:59:59");
  EXPECT_EQ(WallTime::At(INT64_MAX, 0).year, 9999);
  for (const char* broken :
       {"", "2020-02-30", "2020-2-3", "2020-02-03 ", "2020/02/03", "2020-13-01"}) {
    EXPECT_FALSE(WallTime::Parse(broken, "yyyy-MM-dd")) << broken;
  }
}

TEST_F(Texts, CharactersAreNeverCut) {
  const std::string text = "a蜀\U0001F409b";
  EXPECT_EQ(CharacterCount(text), 4u);
  EXPECT_EQ(CutCharacters(text, 1, 2), "蜀\U0001F409");
  EXPECT_EQ(CutCharacters(text, 9), "");
  EXPECT_EQ(Utf16Length(text), 5u);
  EXPECT_EQ(CutUtf16(text, 3), "a蜀");
  EXPECT_EQ(CutUtf16(text, 4), "a蜀\U0001F409");
  EXPECT_EQ(ToUtf16(text), u"a蜀\U0001F409b");
  EXPECT_EQ(CharacterCount("\xE8\x9C"), 2u);
  EXPECT_EQ(CharacterCount("\xC0\x80\xED\xA0\x80\xFF"), 6u);
}

TEST_F(Texts, PatternsMatchCharacters) {
  const auto word = Pattern::Compile("b.d|蜀+", Pattern::AnyCase);
  ASSERT_TRUE(word);
  EXPECT_EQ(word->Replace("BAD b蜀d 蜀蜀蜀!", "*"), "* * *!");
  EXPECT_EQ(word->Find("very bad"), "bad");
  EXPECT_FALSE(word->IsIn("good\xFF"));
  EXPECT_EQ(Pattern::Compile("x*")->Replace("axb", "-"), "-a-b-");
  const auto mail = Pattern::Compile(R"(^([\w.-]+)@([\w-]+\.)+[a-z]{2,4}$)");
  ASSERT_TRUE(mail);
  EXPECT_TRUE(mail->IsIn("liu-bei.x@shu.com"));
}

TEST_F(Texts, NoPatternBreaksOrHoldsUpTheClient) {
  EXPECT_FALSE(Pattern::Compile("(bad"));
  EXPECT_EQ(std::exchange(warnings, {}).size(), 1u);
  EXPECT_FALSE(Pattern::Compile(std::string(100'000, '(')));
  const std::string many(100'000, 'a');
  EXPECT_FALSE(Pattern::Compile("^(a+)+$")->IsIn(many + "b"));
  EXPECT_TRUE(Pattern::Compile("^(a|b)+$")->IsIn(std::string(5'000, 'a')));
}

TEST_F(Texts, XmlReadsElementsAlone) {
  const auto root = Xml::Parse(
      "<?xml version='1.0'?>\n<!-- list -->\n<list v='2'>\n  <f p='a&amp;b'/>\n  "
      "<g>x<i>y</i>z</g>\n"
      "  <f/>\n</list>");
  ASSERT_TRUE(root);
  EXPECT_EQ(root->Name(), "list");
  EXPECT_EQ(root->Children().size(), 3u);
  const auto files = root->Children("f");
  ASSERT_EQ(files.size(), 2u);
  EXPECT_EQ(files[0].Get("p"), "a&b");
  EXPECT_EQ(files[1].Get("p", "none"), "none");
  EXPECT_EQ(files[1].Line(), 6);
  EXPECT_EQ(root->Child("g")->Text(), "xyz");
  EXPECT_FALSE(root->Child("h"));
}

TEST_F(Texts, BrokenXmlTellsItsLine) {
  std::string error;
  EXPECT_FALSE(Xml::Parse("<a>\n<b>\n</a>", &error));
  EXPECT_EQ(error.substr(0, 7), "line 3:");
  EXPECT_FALSE(Xml::Parse(""));
  std::string deep;
  for (int i = 0; i < 100'000; ++i) deep += "<a>";
  for (int i = 0; i < 100'000; ++i) deep += "</a>";
  EXPECT_EQ(Xml::Parse(deep)->Text(), "");
}

}  // namespace
}  // namespace engine
