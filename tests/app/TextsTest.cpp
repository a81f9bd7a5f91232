#include "app/tables/CountryDef.h"
#include "app/tables/ItemTables.h"
#include "app/tables/Settings.h"
#include "app/text/Localization.h"
#include "support/AppTest.h"

namespace game {
namespace {

class TextsTest : public AppTest {
 protected:
  void PutSettings(const std::string& rows) {
    PutBundle("ClientDB", {{"config.xml", "<r><note/>" + rows + "</r>"}});
  }
  static std::string Row(const std::string& name, const std::string& value) {
    return "<row><name>" + name + "</name><value>" + value + "</value></row>";
  }
};

TEST_F(TextsTest, NumberedTextsAreReadFromLines) {
  PutBundle("ClientDB", {{"localization.txt",
                          "// 1=no text\r\n\t12 = 攻击\\n=防御 \r\n=3\n4=\n -5=minus\nfive=x\n"
                          "6={0}天后{{\n7=old\n7=new\n  // 8=read like any other line"}});
  EXPECT_EQ(TextOf(12), "攻击\n=防御");
  EXPECT_EQ(TextOf(-5), "minus");
  EXPECT_EQ(TextOf(6, 3), "3天后{");
  EXPECT_EQ(TextOf(6), "{0}天后{{") << "without arguments a text is shown as it stands";
  EXPECT_EQ(TextOf(7), "new");
  for (const int missing : {1, 3, 4, 8}) {
    EXPECT_EQ(TextOf(missing),
              "undefined error [" + std::to_string(missing) + "] in localization.xml");
  }
  TextOf(8);
  EXPECT_EQ(TakeErrors().size(), 4u) << "each missing text is one error";
  EXPECT_EQ(warnings, (std::vector<std::string>{"localization:6: \"five\" is no text number",
                                                "重复定义,key=7",
                                                "localization:10: \"// 8\" is no text number"}));
}

TEST_F(TextsTest, TextsThatAreDownloadedLaterAreReadThen) {
  EXPECT_EQ(TextOf(1), "undefined error [1] in localization.xml");
  TakeErrors();
  PutBundle("ClientDB", {{"localization.txt", "1=魏"}});
  EXPECT_EQ(CountryDef::GetCountryNameById(1), "魏");
  EXPECT_EQ(CountryDef::GetCountryNameById(5), "");
}

TEST_F(TextsTest, SettingsAnswerByName) {
  PutSettings(Row("a", "12") + Row("a", "13") + Row("b", "0.35") + Row("c", "text") +
              Row("carryPic", "10:1|20:2|30:3"));
  EXPECT_EQ(ClientConfig::GetInt("a"), 12) << "the first of two holds";
  EXPECT_EQ(ClientConfig::GetFloat("b"), 0.35f);
  EXPECT_EQ(ClientConfig::GetInt("c", 4), 4);
  EXPECT_EQ(ClientConfig::GetFloat("none", 0.5f), 0.5f);
  EXPECT_FALSE(ClientConfig::Contains("none"));
  for (const auto& [level, kind] : {std::pair{5, 1}, {10, 1}, {11, 2}, {99, 3}}) {
    EXPECT_EQ(ClientConfig::GetCarryPicTypeByLv(level), kind) << level;
  }
  const std::string missing = "在client_config.xml未找到name=none";
  EXPECT_EQ(ClientConfig::GetInt("none"), 0);
  EXPECT_EQ(ClientConfig::GetString("none"), "");
  EXPECT_EQ(TakeErrors(), (std::vector{missing, missing}));
}

TEST_F(TextsTest, BrokenSettingsAreToldOnce) {
  PutBundle("ClientDB", {{"config.xml", "<r>\n<row></r>"}});
  for (int i = 0; i < 3; ++i) EXPECT_EQ(ClientConfig::GetInt("a", i), i);
  const auto errors = TakeErrors();
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("config.xml"), std::string::npos);
  EXPECT_NE(errors[0].find("line 2"), std::string::npos);

  PutBundle("DB", {{"config.xml", "<r>\n<row><name>a</name></row>\n" + Row("b", "2") + "</r>"}});
  EXPECT_EQ(DBConfig::GetInt("b"), 2);
  EXPECT_EQ(TakeErrors(),
            std::vector<std::string>{"config.xml:2: a setting needs a name and a value"});
}

TEST_F(TextsTest, PackedTexts) {
  struct Case {
    const char* text;
    Items items, kept;
  };
  const Items two{{8, 301, 5}, {1, 0, 500}};
  for (const auto& [text, items, kept] : std::vector<Case>{{"8:301:5|1:0:500", two, two},
                                                           {"8:301:5:9", {two[0]}, {two[0]}},
                                                           {"8:301:5|", {}, {two[0]}},
                                                           {"8:x:5|1:0:500", {}, {two[1]}},
                                                           {"", {}, {}},
                                                           {"0", {}, {}}}) {
    EXPECT_EQ(ParseItems(text), items) << text;
    EXPECT_EQ(ParseItems(text, SkipBroken), kept) << text;
  }
  EXPECT_EQ(ParseInts("1|x|3||-4"), (std::vector{1, 3, -4}));
  EXPECT_EQ(TakeErrors().size(), 2u);

  const auto entries = TextParts::Entries("1,2;x,3;;4", ';', ',', 1);
  ASSERT_EQ(entries.size(), 2u);
  EXPECT_EQ(entries[0].Int(1), 2);
  EXPECT_EQ(entries[1].Int(1), 0);
  EXPECT_EQ(entries[1].Text(-1), "");
  EXPECT_TRUE(TextParts::Entries("0").empty());
}

TEST_F(TextsTest, ItemsAndTheirPlaces) {
  EXPECT_EQ(ItemData(8, 301, 5).ToString(), "type=Prop,id=301,num=5");
  EXPECT_EQ(ItemData(40, 0, 1).ToString(), "type=40,id=0,num=1");
  EXPECT_TRUE(ItemData::IDValid(ItemType::SkinChip));
  EXPECT_FALSE(ItemData::IDValid(ItemType::Skin));
  PutBundle("ClientDB", {{"item_skip.xml",
                          "<r><a><itemType>1</itemType><itemId>9</itemId><source>4</source></a>"
                          "<a><itemType>8</itemType><itemId>301</itemId><source>2</source>"
                          "<source>3</source></a></r>"},
                         {"item_source.xml",
                          "<r><a><id>2</id><name>n</name><des>d</des><pic>p</pic><go></go>"
                          "<unlockId>7</unlockId></a></r>"}});
  ItemSkipInfoList list;
  EXPECT_TRUE(list.GetItemSkip(ItemType::Coin, 0));
  EXPECT_FALSE(list.GetItemSkip(ItemType::Prop, 0));
  EXPECT_FALSE(list.GetItemSkip(ItemType::Prop, 302));
  const ItemSkipInfo* prop = list.GetItemSkip(ItemType::Prop, 301);
  ASSERT_TRUE(prop);
  EXPECT_EQ(prop->sourceList, (std::vector{2, 3}));
  EXPECT_EQ(list.GetItemSkip(ItemType::Prop, 0), prop);
  EXPECT_EQ(Find<ItemSourceInfo>(2)->unlockId, 0) << "there is no link to unlock";
}

}  // namespace
}  // namespace game
