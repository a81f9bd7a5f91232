/*
 * Reads the game's tables and checks that the numbers and names in their cells lead to rows,
 * assets, pictures, sounds or screens that exist. ForCells picks cells by one pattern for the
 * table's path and one for the column, and hands each to a callback; ExpectNumbers, ExpectRows and
 * ExpectAssets build on it for cells that hold ids. Patterns that find no cell fail too, so a
 * renamed column cannot quietly switch its whole check off. Sounds are instead searched for in the
 * raw text of every bundle's tables.
 */
#include <regex>

#include "app/text/TextParts.h"
#include "engine/draw/pictures/Atlas.h"
#include "support/AppTest.h"
#include "support/InSources.h"
#include "ui/model/PanelName.h"
#include "ui/model/SceneType.h"
#include "world/players/Rows.h"

// Follows what the tables name to its row. A column is known by its name, so a new table that names
// its columns as the others do is followed too.
namespace game {
namespace {

/// The whole numbers of a cell, whatever stands between them.
std::vector<int> NumbersIn(std::string cell) {
  // Every other character becomes a blank, so "3:12|5" gives 3, 12 and 5. Signs and points are
  // lost as well: "-4" gives 4, and "1.5" gives 1 and 5.
  std::ranges::replace_if(
      cell, [](char letter) { return letter < '0' || letter > '9'; }, ' ');
  std::istringstream words(cell);
  return {std::istream_iterator<int>(words), {}};
}

class ReferencesTest : public AppTest {
 protected:
  using Follow = std::function<void(const std::string& cell, const world::Row& row)>;

  /// Runs for each cell that is neither empty nor "0"; at least one must be.
  void ForCells(const char* tables, const char* columns, const Follow& follow) {
    // Both patterns must match the whole name: `npc` alone would not take in `show_npc`.
    const std::regex isTable(tables), isColumn(columns);
    // Remembers the answer for each column name, as the same names come back in row after row.
    std::map<std::string, bool, std::less<>> fits;
    int count = 0;
    for (const std::string& table : Tables()) {
      if (!std::regex_match(table, isTable)) continue;
      for (const Xml& row : Xml::Parse(rows.files.Read(table)->text).value().Children()) {
        // Attributes and child elements count alike as cells.
        auto cells = row.Attributes();
        for (const Xml& cell : row.Children()) cells.emplace_back(cell.Name(), cell.Text());
        // A config row holds one setting, with its name in the first cell and its value in the
        // second. Joined into one cell, the setting can be asked for like a column, as
        // `sports_war_need_prop` is. A row with fewer than two cells makes `at` throw.
        if (table.ends_with("/config")) cells = {{cells.at(0).second, cells.at(1).second}};
        for (const auto& [column, cell] : cells) {
          if (!fits.contains(column)) fits[column] = std::regex_match(column, isColumn);
          if (!fits[column] || cell.empty() || cell == "0") continue;
          SCOPED_TRACE(table + ", " + column + ": " + cell);
          follow(cell, row);
          ++count;
        }
      }
    }
    EXPECT_GT(count, 0) << tables << " " << columns;
  }

  void ExpectNumbers(const char* tables, const char* columns,
                     const std::function<bool(int)>& exists) {
    // A 0 within a list names nothing and passes; a cell that is just "0" does not even get here.
    ForCells(tables, columns, [&](const std::string& cell, auto&) {
      for (const int id : NumbersIn(cell)) EXPECT_TRUE(id == 0 || exists(id)) << id;
    });
  }
  void ExpectRows(const char* tables, const char* columns, const char* target) {
    ExpectNumbers(tables, columns, [&](int id) { return rows.Find(target, id).has_value(); });
  }
  void ExpectAssets(const char* tables, const char* columns, const std::string& bundle) {
    // An asset goes by its number: id 12 needs an entry called "12" in the bundle.
    const auto names = rows.files.TablesOf(bundle);
    ExpectNumbers(tables, columns,
                  [&](int id) { return std::ranges::count(names, std::to_string(id)); });
  }
  void ExpectItem(int kind, int id) {
    // Three numbers in a row need not be an item, so a kind that IDValid turns down is passed
    // over.
    if (!ItemData::IDValid(ItemType(kind))) return;
    EXPECT_TRUE(rows.Item(ItemType(kind), id)) << "item " << kind << ":" << id;
  }

  world::Rows rows{TableFiles::WithMade(InSources("world/tables"))};

 private:
  std::vector<std::string> Tables() const {
    std::vector<std::string> tables;
    for (const std::string bundle : {"DB", "ClientDB", "CountryDB"}) {
      for (const std::string& name : rows.files.TablesOf(bundle)) {
        const auto files = rows.files.FilesOf(bundle + "/" + name);
        // ForCells parses what it reads as XML, so tables in other formats are left out here.
        if (!files.empty() && files[0].ends_with(".xml")) tables.push_back(bundle + "/" + name);
      }
    }
    return tables;
  }
};

TEST_F(ReferencesTest, EveryItemHasItsRow) {
  // Finds kind:id:amount or kind,id,amount. The separator behind an entry is only looked at, not
  // used up, since the next entry needs it in front: "1:20:5|2:30:1" gives 1:20 and 2:30. The form
  // with commas may start later in a longer list: "9,1,20,5" gives kind 1 and id 20.
  const std::regex item(R"((?:^|[|;])(\d+):(\d+):\d+(?=$|[|;])|(\d+),(\d+),\d+(?=$|[|;]))");
  const Follow follow = [&](const std::string& cell, auto&) {
    for (std::sregex_iterator at(cell.begin(), cell.end(), item), end; at != end; ++at) {
      // Groups 1 and 2 belong to the form with colons, 3 and 4 to the one with commas.
      const int first = (*at)[1].matched ? 1 : 3;
      ExpectItem(ToInt(at->str(first)), ToInt(at->str(first + 1)));
    }
  };
  ForCells(".*",
           ".*(reward|need|_get|get_item|_send|cost|gift|drop).*|decompose|card_return|items?",
           follow);
  ForCells("DB/prop_list", "effect", follow);
  ForCells(".*", "item_?[iI]d", [&](const std::string& id, const world::Row& row) {
    // Tables spell the kind's column in two ways. The sum gives the kind as long as the spelling
    // that a row lacks reads as 0.
    ExpectItem(row.Int("item_type") + row.Int("itemType"), ToInt(id));
  });
  ExpectRows("ClientDB/item_skip", "source", "ClientDB/item_source");
  ExpectRows("DB/vip_info", "vip_shop.*_id", "DB/shop_prop");
  ExpectRows("DB/config", "sports_war_need_prop", "DB/prop_list");
}

TEST_F(ReferencesTest, EveryFoeGeneralSkillAndStageHasItsRow) {
  ExpectNumbers(".*", "npc|show_npc|help_npc", [&](int id) { return rows.Npc(id).has_value(); });
  ExpectNumbers(".*", "up_q_id", [&](int id) { return rows.Card(id).has_value(); });
  ExpectNumbers("DB/(stage_.*|chapter)", "(next|start)_stage",
                [&](int id) { return rows.Stage(id).has_value(); });
  ExpectRows("DB/(part|chapter)", "(next|start)_chapter", "DB/chapter");
  ExpectRows(".*/(npc|general_card_).*|DB/config", "g_id|universal_general_id", "DB/general_list");
  ExpectAssets(".*stage.*", "bg_id", "BattleGroundInfo");
  ExpectAssets("DB/general_list", "model", "GModelInfo");
  // Only part 2 of each entry is a skill's id, so ExpectRows will not do: it would look up every
  // number in the cell.
  ForCells("DB/general_list", "skill", [&](const std::string& cell, auto&) {
    for (const TextParts& skill : TextParts::Entries(cell)) {
      EXPECT_TRUE(rows.Find("DB/skill_list", skill.Int(2))) << skill.Int(2);
    }
  });
}

TEST_F(ReferencesTest, EveryPictureIsInItsAtlas) {
  for (const auto& [tables, atlas] : {std::pair("DB/prop_list", "Icon/PropAtlas"),
                                      {"DB/general_list", "Icon/GHeadAtlas"},
                                      {"DB/general_stone", "Icon/StoneAtlas"},
                                      {"DB/new_equip_list_.*", "Icon/NewEquipAtlas"},
                                      {"DB/carry_supplies", "Icon/EscortAtlas"},
                                      {"DB/skill_list", "Icon/SkillAtlas"}}) {
    ForCells(tables, "pic", [atlas = atlas](const std::string& picture, const world::Row& row) {
      // The pictures of this kind of item are among the heads, whatever atlas the table is paired
      // with.
      const bool isAmongHeads = ItemType(row.Int("item_type")) == ItemType::CardLevelUpStone;
      EXPECT_TRUE(Atlas::Load(isAmongHeads ? "Icon/GHeadAtlas" : atlas)->Has(picture));
    });
  }
}

TEST_F(ReferencesTest, EveryTrackAndSoundExists) {
  // Matches elements that hold text and are called `music`, `sound` or anything with `snd` or
  // `Snd` in it.
  const std::regex cell("<(music|sound|\\w*[sS]nd\\w*)>([^<]+)<");
  std::map<std::string, int> counts;
  const auto follow = [&](const std::string& table) {
    SCOPED_TRACE(table);
    // A table that cannot be read counts as empty; the totals at the end guard against too many of
    // those.
    const std::string text = rows.files.Read(table).value_or(TableFiles::Table()).text;
    for (std::sregex_iterator at(text.begin(), text.end(), cell), end; at != end; ++at) {
      const std::string folder = at->str(1) == "music" ? "Music/" : "Sound/";
      ++counts[folder];
      for (const std::string& sound : SplitText(at->str(2))) {
        // "boom,3" becomes "boom"; without a comma, `find` returns npos and the whole text stays.
        const std::string name = sound.substr(0, sound.find(','));  // how often may follow
        EXPECT_NE(Resources::FindFile(folder + name, {".ogg"}), "") << name;
      }
    }
  };
  for (const std::string& bundle : rows.files.Bundles()) {
    for (const std::string& table : rows.files.TablesOf(bundle)) follow(bundle + "/" + table);
  }
  // Without these lower bounds the test would pass even if the pattern matched nothing.
  EXPECT_GE(counts["Music/"], 8);
  EXPECT_GT(counts["Sound/"], 200);
}

TEST_F(ReferencesTest, EveryLinkLeadsToAScreen) {
  ForCells(".*", "go|go_show|get_go", [](const std::string& link, auto&) {
    const std::vector<int> numbers = NumbersIn(link);
    // Leaves the callback before the two numbers are indexed.
    ASSERT_GE(numbers.size(), 2u);
    // The first number chooses the list and the second is looked up in it: "1:7" must be a scene,
    // "2:7" a panel.
    EXPECT_TRUE(numbers[0] == 1 ? std::ranges::count(AllSceneTypes(), SceneType(numbers[1]))
                                : std::ranges::count(AllPanelNames(), PanelName(numbers[1])));
  });
}

}  // namespace
}  // namespace game
