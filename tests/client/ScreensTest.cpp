/*
 * Makes every registered screen in turn and checks its class name, its skin and whether its
 * buttons can be touched. ForEachScreen() goes through the panel names and scene types, and each
 * test passes it the check to run. ExpectClasses() covers the names that this walk skips, and
 * FaultsOf() gathers all faults of a screen as text, so that one run reports them together. Errors
 * are taken after each screen, which ties them to the screen that caused them.
 */
#include <cxxabi.h>

#include <cstdlib>

#include "client/AllScreens.h"
#include "client/Components.h"
#include "engine/input/Pointer.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/Sprite.h"
#include "login/LoginScreens.h"
#include "support/AppTest.h"
#include "ui/Preload.h"

namespace game {
namespace {

using Complaints = std::vector<std::string>;

/// Every screen that is registered, with the tables that a player has.
class ScreensTest : public AppTest {
 protected:
  ScreensTest() {
    AddComponents(game.Types());
    AddScreens(Screens::All());
    PutWorldTables();
  }

  /// Runs for each dialog and scene that has a class.
  template <class F>
  void ForEachScreen(F run) {
    Visit(AllPanelNames(), run);
    Visit(AllSceneTypes(), run);
  }

 private:
  template <class Name, class F>
  void Visit(const std::vector<Name>& names, F& run) {
    for (const Name name : names) {
      // A name without a class is no failure here, as ExpectClasses() decides which names may lack
      // one.
      if (!Screens::All().Has(name)) continue;
      SCOPED_TRACE(std::string(NameOf(name)));
      const auto screen = Screens::All().Make(name);
      run(*screen, std::string(NameOf(name)));
      // The screen goes at once, so that the next one is not tested beside its remains.
      screen->GetObject().DestroyNow();
    }
  }
};

/// Names that stand for nothing; no screen is ever opened by them.
constexpr std::string_view withoutClass[] = {
    "none",          "PanelItemRoom",   "PanelCardAttribute",          "PanelAwakeningBox",
    "PanelZelpBind", "PanelSetRedGift", "PanelBattleElitesCardSelect", "PanelCarnivalReward",
    "NULL",          "SceneShare",      "SceneScoreTopReward"};

// The two flags must differ, so this fails both ways: for a name that lacks a class without being
// listed in withoutClass, and for a listed name that has one.
template <class Name>
void ExpectClasses(const std::vector<Name>& names) {
  for (const Name name : names) {
    const bool isUnused = std::ranges::count(withoutClass, NameOf(name)) > 0;
    EXPECT_NE(Screens::All().Has(name), isUnused) << NameOf(name);
  }
}

// Gives the class of the object itself, not SpriteBase, as typeid looks at the dynamic type of a
// polymorphic object. The demangled text comes from malloc, hence std::free as its deleter.
std::string ClassOf(const SpriteBase& screen) {
  const std::unique_ptr<char, decltype(&std::free)> name(
      abi::__cxa_demangle(typeid(screen).name(), nullptr, nullptr, nullptr), std::free);
  const std::string full = name.get();
  // "game::PanelAlert" becomes "PanelAlert". Without a colon rfind() gives npos, and npos + 1 is
  // 0, so the whole name stays.
  return full.substr(full.rfind(':') + 1);
}

/// Returns whether the object can be touched, or is the look of a button that can.
bool IsTouchable(const Object& object, const Object& skin) {
  // A tap box on the root of the skin does not count for its children, or one box over the whole
  // screen would excuse every button.
  const Ref<Object> above = object.Parent();
  return object.Get<TapBox>() || (above && above != &skin && above->Get<TapBox>());
}

Complaints FaultsOf(const SpriteBase& screen) {
  Complaints faults;
  const Object& skin = *screen.skin();
  for (const auto& sprite : skin.Below<Sprite>(Sweep::All)) {
    const auto atlas = sprite->GetAtlas();
    if (atlas && atlas->Has(sprite->SpriteName())) continue;
    faults.push_back(sprite->GetObject().Path() + " has no picture \"" + sprite->SpriteName() +
                     "\"");
  }
  for (const auto& widget : skin.Below<Widget>(Sweep::All)) {
    const Object& object = widget->GetObject();
    if (object.Name().starts_with("Btn") && !IsTouchable(object, skin))
      faults.push_back(object.Path() + " has no tap box");
  }
  const auto boxes = skin.Below<TapBox>(Sweep::All);
  // With isBeginning set, the name stands for a family: "BtnItem" is met by "BtnItem3". Otherwise
  // the whole name must match.
  for (const auto& [name, isBeginning] : screen.ButtonNames()) {
    const bool exists = std::ranges::any_of(boxes, [&](const auto& box) {
      const std::string& known = box->GetObject().Name();
      return isBeginning ? known.starts_with(name) : known == name;
    });
    if (!exists) faults.push_back("there is no button " + name);
  }
  return faults;
}

TEST_F(ScreensTest, EveryClassStandsUnderItsOwnNameAndHasItsSkin) {
  ExpectClasses(AllPanelNames());
  ExpectClasses(AllSceneTypes());
  ForEachScreen([](const auto& screen, const std::string& name) {
    EXPECT_EQ(ClassOf(screen), name);
    const char* skin = screen.Settings().skin;
    if (skin) EXPECT_TRUE(Skin::Exists(skin)) << skin;
  });
}

TEST_F(ScreensTest, NoStepOfThePreloadIsPassedOver) {
  BeginLogin();
  for (const Preload::Row& row : Preload::Rows())
    EXPECT_TRUE(Preload::Get().Find(row.step)) << row.name;
}

TEST_F(ScreensTest, EveryScreenFindsItsPartsAndCanBeTouched) {
  ForEachScreen([this](auto& screen, const std::string&) {
    screen.Init();
    screen.CheckRows();
    EXPECT_EQ(TakeErrors(), Complaints());
    EXPECT_EQ(FaultsOf(screen), Complaints());
  });
}

}  // namespace
}  // namespace game
