#include "app/assets/AssetMgr.h"
#include "app/assets/ResourceMgr.h"
#include "app/tables/Tables.h"
#include "support/AppTest.h"

namespace game {
namespace {

struct LevelInfo {
  static constexpr TableSpec spec{.name = "user_lv", .key = "lv", .cacheAll = true};
  int lv = 0;
  float need = 0;
  std::vector<int> gifts;
  std::string title = "none";
  int rank = -1;
  void Parse(Columns& row) {
    row("lv", lv);
    row("need", need);
    row("gifts", gifts);
    row.Optional("title", title);
    row.Optional("rank", rank);
  }
};

struct ShopInfo {
  static constexpr TableSpec spec{
      .name = "shop", .key = "id", .bundle = ClientDB, .rows = "row", .attributes = true};
  int id = 0;
  Items price;
  void Parse(Columns& row) {
    row("id", id);
    row("price", price);
  }
};

struct RebirthInfo {
  static constexpr TableSpec spec{.name = "rebirth", .keys = {"lv", "rebirth"}};
  int hp = 0;
  void Parse(Columns& row) { row("hp", hp); }
};

struct CardInfo {
  static constexpr TableSpec spec{
      .name = "card_{0}", .key = "id", .shard = [](int id) { return id % 100; }};
  int id = 0;
  void Parse(Columns& row) { row("id", id); }
};

/// A screen, say: it has a `Find` of its own.
struct Reader : Component {
  const LevelInfo* Read(int level) { return Find<LevelInfo>(level); }
};

class TablesTest : public AppTest {};

TEST_F(TablesTest, ATableReadAtOnceSharesItsRows) {
  PutBundle("DB", {{"user_lv.xml", R"(<?xml version="1.0"?><!-- levels --><root>
    <r><lv>1</lv><need>0.5</need><gifts>3|4</gifts><title>新兵</title><rank></rank></r>
    <r><gifts></gifts><need>9</need><lv>2</lv></r></root>)"}});
  const LevelInfo* first = Find<LevelInfo>(1);
  ASSERT_TRUE(first);
  EXPECT_EQ(first, Object::Make("screen").Attach<Reader>().Read(1));
  EXPECT_EQ(first->need, 0.5f);
  EXPECT_EQ(first->gifts, (std::vector{3, 4}));
  EXPECT_EQ(first->title, "新兵");
  EXPECT_EQ(first->rank, -1);
  EXPECT_EQ(Find<LevelInfo>(2)->title, "none");
  EXPECT_EQ(All<LevelInfo>().size(), 2u);
  EXPECT_EQ(Where(&LevelInfo::need, 9.f), std::vector{Find<LevelInfo>(2)});

  EXPECT_FALSE(Find<LevelInfo>(999));
  EXPECT_EQ(warnings, std::vector<std::string>{"user_lv未找到999"});
}

TEST_F(TablesTest, OtherTablesMakeARowForEachLookupByTheTextOfItsKey) {
  PutBundle("ClientDB", {{"shop.xml", R"(<r><note id="5"/><row id="007" price="1:0:9"/>
    <row id="7" price="8:301:5|1:0:50"/><row id="8" price="8:301"/></r>)"}});
  const auto seven = Find<ShopInfo>(7);
  ASSERT_TRUE(seven);
  EXPECT_EQ(seven->price, (Items{{8, 301, 5}, {1, 0, 50}}));
  EXPECT_FALSE(Find<ShopInfo>(5)) << "not one of the rows";
  EXPECT_TRUE(Find<ShopInfo>(8)->price.empty()) << "one broken item spoils the list";
  EXPECT_EQ(All<ShopInfo>().size(), 3u);
  EXPECT_EQ(Where(&ShopInfo::id, 7).size(), 2u);
}

TEST_F(TablesTest, KeysOfSeveralNumbersAndSplitTables) {
  PutBundle("DB", {{"rebirth.xml",
                    "<r><a><lv>10</lv><rebirth>1</rebirth><hp>5</hp></a>"
                    "<a><lv>10</lv><rebirth>2</rebirth><hp>6</hp></a></r>"},
                   {"card_5.xml", "<r><a><id>7005</id></a></r>"},
                   {"card_12.xml", "<r><a><id>7012</id></a></r>"}});
  EXPECT_EQ(Find<RebirthInfo>(10, 2)->hp, 6);
  EXPECT_FALSE(Find<RebirthInfo>(11, 2));
  const CardInfo* card = Find<CardInfo>(7012);
  ASSERT_TRUE(card);
  Tables::Get().GC();
  EXPECT_EQ(card, Find<CardInfo>(7012));
  EXPECT_EQ(FindIn<CardInfo>(5, 7005)->id, 7005);
  EXPECT_FALSE(Find<CardInfo>(7105));
}

TEST_F(TablesTest, ABrokenRowIsNamedAndLeftOut) {
  PutBundle("DB", {{"user_lv.xml",
                    "<r>\n<a><lv>1</lv><need>x</need><gifts/></a>\n"
                    "<a><lv>2</lv><gifts/></a>\n"
                    "<a><lv>3</lv><need>1</need><gifts>1|b</gifts></a>\n"
                    "<a><lv>4</lv><need>1</need><gifts/></a></r>"}});
  EXPECT_EQ(All<LevelInfo>().size(), 1u);
  EXPECT_EQ(TakeErrors(), (std::vector<std::string>{
                              "user_lv.xml:2: a row is left out, column \"need\": x",
                              "user_lv.xml:3: a row is left out, column \"need\": is missing",
                              "user_lv.xml:4: a row is left out, column \"gifts\": b"}));
}

TEST_F(TablesTest, ABrokenDocumentLeavesAnEmptyTable) {
  PutBundle("DB", {{"user_lv.xml", "<r>\n<a><lv>1</r>"}});
  EXPECT_FALSE(Find<LevelInfo>(1));
  const auto errors = TakeErrors();
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find("user_lv.xml in "), std::string::npos);
  EXPECT_NE(errors[0].find("line 2"), std::string::npos);
  Find<LevelInfo>(1);
}

TEST_F(TablesTest, ABrokenBundleIsToldOnceAndMayBeMended) {
  const std::string path = AssetMgr::GetAssetBundlePath(DB);
  ASSERT_TRUE(Files::Write(path, "PK no archive"));
  EXPECT_FALSE(Find<LevelInfo>(1));
  EXPECT_FALSE(Find<RebirthInfo>(10, 2));
  const auto errors = TakeErrors();
  ASSERT_EQ(errors.size(), 1u);
  EXPECT_NE(errors[0].find(path), std::string::npos);
  warnings.clear();

  PutBundle("DB", {{"rebirth.xml", "<r><a><lv>10</lv><rebirth>2</rebirth><hp>6</hp></a></r>"}});
  Tables::Get().GC();
  EXPECT_EQ(Find<RebirthInfo>(10, 2)->hp, 6);
  Tables::Get().Remove<LevelInfo>();
  EXPECT_FALSE(Find<LevelInfo>(1));
  EXPECT_EQ(warnings.front(), path + " holds no asset \"user_lv\"");
}

TEST_F(TablesTest, TablesThatAreDownloadedLaterAreReadThen) {
  EXPECT_FALSE(Find<LevelInfo>(1));
  EXPECT_TRUE(All<LevelInfo>().empty());
  EXPECT_EQ(
      std::ranges::count_if(warnings, [](auto& line) { return line.starts_with("找不到资源"); }),
      1);
  PutBundle("DB", {{"user_lv.xml", "<r><a><lv>1</lv><need>1</need><gifts/></a></r>"}});
  const LevelInfo* row = Find<LevelInfo>(1);
  ASSERT_TRUE(row);

  PutBundle("DB", {{"user_lv.xml", "<r><a><lv>1</lv><need>2</need><gifts/></a></r>"}});
  EXPECT_EQ(Find<LevelInfo>(1), row);
  Tables::Get().Remove<LevelInfo>();
  EXPECT_EQ(Find<LevelInfo>(1)->need, 2);
  EXPECT_EQ(row->need, 1) << "rows that someone holds stay";
}

TEST_F(TablesTest, KeptBundlesAndAssetsNeedNoFile) {
  PutBundle("DB", {{"a.txt", "A"}, {"b.txt", "B"}, {"c.txt", "C"}});
  auto& assets = Service<AssetMgr>();
  const std::string path = AssetMgr::GetAssetBundlePath(DB);
  EXPECT_EQ(assets.LoadAsset(path, "")->Text(), "A") << "the main asset";
  const auto recent = assets.LoadAsset(DB, "a");
  assets.LoadAsset(DB, "b", CacheAssetObject);
  Files::Delete(path);
  EXPECT_EQ(assets.LoadAsset(DB, "a"), recent);
  EXPECT_EQ(assets.LoadAsset(DB, "b")->Text(), "B");
  EXPECT_FALSE(assets.LoadAsset(DB, "c"));
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"找不到资源：" + path});
  assets.GC();
  game.Step(0.025, 4);
  EXPECT_FALSE(assets.LoadAsset(DB, "a"));
  EXPECT_TRUE(assets.LoadAsset(DB, "b"));
  TakeErrors();
}

struct CountedInfo {
  static constexpr TableSpec spec{.name = "counted", .key = "id", .attributes = true};
  static inline int parsed = 0;
  int id = 0, kind = 0;
  void Parse(Columns& row) {
    ++parsed;
    row("id", id);
    row("kind", kind);
  }
};

TEST_F(TablesTest, AnUncachedTableIsParsedOnceForAllSearchesAndItsBrokenRowIsToldOnce) {
  PutBundle("DB",
            {{"counted.xml", R"(<r><a id="1" kind="7"/><a id="2" kind="8"/><a id="3"/></r>)"}});
  EXPECT_EQ(Where(&CountedInfo::kind, 8).at(0).id, 2);
  EXPECT_EQ(Where(&CountedInfo::kind, 7).at(0).id, 1);
  EXPECT_EQ(All<CountedInfo>().size(), 2u);
  EXPECT_EQ(CountedInfo::parsed, 3);
  EXPECT_FALSE(Find<CountedInfo>(3));
  EXPECT_FALSE(Find<CountedInfo>(3));
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(TablesTest, ResourcesStayCachedUntilTheyAreUnloaded) {
  const std::pair<const char*, Resource::Kind> kinds[] = {{"GAni/General", Resource::Animations},
                                                          {"Sound/UI/Btn_coin", Resource::Sound},
                                                          {"Icon/PropAtlas", Resource::Icons},
                                                          {"Common/Paper", Resource::Template}};
  for (const auto& [path, kind] : kinds) {
    const std::weak_ptr<const Resource> loaded = ResourceMgr::Load(path, true);
    ASSERT_FALSE(loaded.expired()) << path;
    EXPECT_EQ(loaded.lock()->kind, kind);
    EXPECT_EQ(ResourceMgr::Load(path, false), loaded.lock());
    ResourceMgr::UnLoadAsset(path);
    EXPECT_TRUE(loaded.expired());
  }
  EXPECT_FALSE(ResourceMgr::Load("Effects/none", true));
  EXPECT_FALSE(ResourceMgr::Load("Effects/none", true));
  EXPECT_EQ(TakeErrors(), std::vector<std::string>{"Resources中找不到资源：Effects/none"});
}

}  // namespace
}  // namespace game
