/*
 * Checks the tables of the local world through the app's own lookups: names are filled, references
 * between item tables resolve, packed files are readable to others, and known settings and texts
 * have their values. The fixture's constructor puts the tables in place before a test body reads
 * them.
 */
#include "app/tables/ItemTables.h"
#include "app/tables/Settings.h"
#include "app/text/Localization.h"
#include "support/AppTest.h"

namespace game {
namespace {

/// The tables that the local world serves; a broken row fails the test with its line.
class WorldTablesTest : public AppTest {
 protected:
  WorldTablesTest() { PutWorldTables(); }
};

TEST_F(WorldTablesTest, TheTablesOfItemsAreWhole) {
  for (const ItemTypeInfo* type : All<ItemTypeInfo>()) EXPECT_FALSE(type->name.empty());
  for (const ItemSkipInfo* item : All<ItemSkipInfo>()) {
    EXPECT_TRUE(Find<ItemTypeInfo>(item->itemType));
    for (const int source : item->sourceList) EXPECT_TRUE(Find<ItemSourceInfo>(source)) << source;
  }
}

TEST_F(WorldTablesTest, OtherUsersCanReadThePackedTables) {
  using enum std::filesystem::perms;
  for (const std::string& bundle : Files::List(Folders::Bundles())) {
    EXPECT_NE(std::filesystem::status(bundle).permissions() & others_read, none) << bundle;
  }
}

TEST_F(WorldTablesTest, SettingsAndTextsAreThere) {
  EXPECT_EQ(DBConfig::GetInt("max_lv"), 100);
  // 0.5 has an exact float form, so plain equality holds.
  EXPECT_EQ(ClientConfig::GetFloat("NetworkBusyShowTime"), 0.5f);
  EXPECT_FALSE(ParseItems(DBConfig::GetString("first_buy_gold_reward")).empty());
  EXPECT_EQ(TextOf(50), "确定");
}

}  // namespace
}  // namespace game
