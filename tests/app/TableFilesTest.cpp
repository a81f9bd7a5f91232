#include <gmock/gmock.h>

#include "app/assets/TableFiles.h"
#include "engine/storage/Files.h"
#include "engine/text/Xml.h"
#include "support/InSources.h"
#include "support/TemporaryFolder.h"

namespace game {
namespace {

TEST(TableFiles, AFolderIsOneTableAndAKeyStandsOnce) {
  const engine::TemporaryFolder root;
  for (const auto& [file, text] : {
           std::pair("config/a.xml", "<c><row><name>x</name><value>1</value></row></c>"),
           {"config/b.xml", "<c><row><name>x</name></row><row><name>y</name></row></c>"},
           {"config/c.xml", "<c>"},
           {"config/.a.xml.swp", "an editor has a.xml open"},
           {"words/a.txt", "// a=b\n1=one"},
           {"words/b.txt", "// a=b\n1=again\n2=two"},
       }) {
    ASSERT_TRUE(engine::Files::Write(root.Path() + "/DB/" + file, text));
  }
  const TableFiles files({root.Path()});
  const auto config = files.Read("DB/config"), words = files.Read("DB/words");
  const auto rows = engine::Xml::Parse(config->text)->Children();
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].Child("value")->Text(), "1");
  EXPECT_THAT(config->mistakes, testing::ElementsAre(testing::ContainsRegex("^x .*a.xml.*b.xml"),
                                                     testing::HasSubstr("c.xml")));
  EXPECT_EQ(words->fileName, "words.txt");
  EXPECT_EQ(words->text, "// a=b\n1=one\n// a=b\n2=two\n");
  EXPECT_EQ(words->mistakes.size(), 1u);
}

TEST(TableFiles, NoTwoFeaturesUseOneKey) {
  const TableFiles files = TableFiles::WithMade(InSources("world/tables"));
  ASSERT_THAT(files.Bundles(), testing::Contains("DB"));
  for (const std::string& bundle : files.Bundles()) {
    for (const std::string& table : files.TablesOf(bundle)) {
      const auto joined = files.Read(bundle + "/" + table);
      if (!joined) continue;
      EXPECT_EQ(joined->mistakes, std::vector<std::string>());
    }
  }
}

}  // namespace
}  // namespace game
