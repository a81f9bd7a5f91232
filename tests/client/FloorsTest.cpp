#include <gmock/gmock.h>

#include "support/InSources.h"
#include "support/TemporaryFolder.h"

namespace game {
namespace {

namespace fs = std::filesystem;
using Paths = std::vector<std::string>;

/// A floor may include from its own and from those up to the one that it stands upon.
struct Floor {
  std::string name, upon;
};

/// The floors from the ground up. All model/ folders together are one floor, and each feature is a
/// house of its own. The local world belongs to the other side of the wire; only the client's start
/// knows it.
const std::vector<Floor> kFloors = {
    {"engine", ""},      {"app", "engine"},      {"net", "app"},      {"model", "net"},
    {"ui", "model"},     {"player", "ui"},       {"login", "player"}, {"cards", "login"},
    {"battle", "cards"}, {"features", "battle"}, {"world", "net"},    {"client", "world"},
};

int HeightOf(const std::string& floor) {
  const auto found = std::ranges::find(kFloors, floor, &Floor::name);
  return found == kFloors.end() ? -1 : int(found - kFloors.begin());
}

std::string FloorOf(const fs::path& file) {
  const fs::path folder = file.parent_path();
  const bool model = std::ranges::find(folder, "model") != folder.end();
  return model ? "model" : folder.empty() ? "" : folder.begin()->string();
}

std::string FeatureOf(const fs::path& file) {
  return FloorOf(file) == "features" ? std::next(file.begin())->string() : "";
}

/// Beside its model, a feature shows others its controllers; `shared` is there for all, and so may
/// know none of them but by these.
bool IsPublic(const fs::path& file) {
  const std::string name = file.filename();
  return FeatureOf(file) == "shared" || (name.starts_with("Logic") && name.ends_with(".h"));
}

bool IsScreen(const fs::path& file) {
  const std::string name = file.filename();
  return !FeatureOf(file).empty() && (name.starts_with("Panel") || name.starts_with("Scene"));
}

bool MayInclude(const fs::path& file, const fs::path& included) {
  const std::string own = FloorOf(file), other = FloorOf(included);
  if (IsPublic(file) && FeatureOf(file) != "shared" && IsScreen(included)) return false;
  if (own == other) return FeatureOf(file) == FeatureOf(included) || IsPublic(included);
  const int height = HeightOf(own), reached = HeightOf(other);
  return height >= 0 && reached >= 0 && reached <= HeightOf(kFloors[height].upon);
}

/// Each line that includes what its file must not know: "ui/Button.cpp:3 includes login/Login.h".
Paths Offences(const fs::path& house, const std::string& folder = "") {
  Paths found;
  for (const auto& entry : fs::recursive_directory_iterator(house / folder)) {
    const fs::path file = fs::relative(entry.path(), house);
    if (file.extension() != ".h" && file.extension() != ".cpp") continue;
    std::ifstream text(entry.path());
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
      if (!line.starts_with("#include \"")) continue;
      const std::string included = line.substr(10, line.rfind('"') - 10);
      if (MayInclude(file, included)) continue;
      found.push_back(file.string() + ":" + std::to_string(number) + " includes " + included);
    }
  }
  return found;
}

TEST(Floors, IncludeOnlyWhatTheyStandUpon) {
  EXPECT_EQ(Offences(InSources("src")), Paths());
  EXPECT_EQ(Offences(InSources(""), "world"), Paths());
}

TEST(Floors, OffencesAreNamedWithTheirLine) {
  const engine::TemporaryFolder house;
  const auto write = [&](const std::string& file, const Paths& included) {
    const fs::path path = fs::path(house.Path()) / file;
    fs::create_directories(path.parent_path());
    std::ofstream text(path);
    for (const std::string& name : included) text << "#include \"" << name << "\"\n";
  };
  write("ui/Bar.cpp", {"ui/Bar.h", "player/model/Gold.h", "player/Page.h"});
  write("player/model/Gold.h", {"cards/model/Card.h", "ui/Bar.h"});
  write("features/mail/Letter.cpp", {"features/mail/Letter.h", "features/shop/Shelf.h",
                                     "features/shop/LogicShop.h", "features/shared/Podium.h"});
  write("features/shop/LogicShop.h", {"features/shop/Shelf.h", "features/shop/PanelShop.h"});
  write("features/shared/Podium.h", {"features/shop/Shelf.h"});
  EXPECT_THAT(Offences(house.Path()),
              testing::UnorderedElementsAre(
                  "ui/Bar.cpp:3 includes player/Page.h", "player/model/Gold.h:2 includes ui/Bar.h",
                  "features/mail/Letter.cpp:2 includes features/shop/Shelf.h",
                  "features/shop/LogicShop.h:2 includes features/shop/PanelShop.h",
                  "features/shared/Podium.h:1 includes features/shop/Shelf.h"));
}

}  // namespace
}  // namespace game
