/*
 * Scans the sources under `src` as plain text for numbered `TextId` uses and checks each number
 * against the loaded wordings. FaultsIn lists the faults of one file, with ArgumentsOf telling how
 * many arguments a wording needs. The caller keeps the set of declared numbers, so a number named
 * twice is found across files too. The tables must be in place before FaultsIn runs, since it
 * looks the wordings up in LogicLocalization.
 */
#include <gmock/gmock.h>

#include <regex>

#include "app/text/Localization.h"
#include "support/AppTest.h"
#include "support/InSources.h"

namespace game {
namespace {

namespace fs = std::filesystem;
using Faults = std::vector<std::string>;

/// Returns how many arguments a wording asks for: 3 for "{2}".
int ArgumentsOf(const std::string& wording) {
  // A doubled brace is tried first and uses up both characters, so the 3 in `{{3}}` is not taken
  // for a place.
  static const std::regex place(R"(\{\{|\{(\d+))");
  int count = 0;
  for (std::sregex_iterator at(wording.begin(), wording.end(), place), end; at != end; ++at) {
    // The highest place decides, not how many there are: `{1:0.0}` alone asks for 2.
    if ((*at)[1].matched) count = std::max(count, std::stoi((*at)[1]) + 1);
  }
  return count;
}

/// Checks each `{number}` that follows a `TextId` in the same statement against the wordings, and
/// that no number is `declared` under a second name.
Faults FaultsIn(const std::string& code, std::set<std::string>& declared) {
  static const std::regex type(R"(TextId(?:<(\d*)>)?)");
  // `\s` takes in line breaks, so a list of names may run over several lines.
  static const std::regex number(R"(^\s*,?\s*\w*\{(\d+)\})");
  Faults faults;
  for (size_t at = code.find("TextId"); at != code.npos; at = code.find("TextId", at + 1)) {
    constexpr auto kRightHere = std::regex_constants::match_continuous;
    std::smatch found;
    std::regex_search(code.begin() + long(at), code.end(), found, type, kRightHere);
    const int given = found.length(1) ? std::stoi(found[1]) : 0;
    // A space after the type means that names follow, as in `TextId kA{1}`; `TextId{1}` only uses
    // a number.
    const bool isNamed = *found[0].second == ' ';
    while (std::regex_search(found[0].second, code.end(), found, number, kRightHere)) {
      const std::string* wording = GetLogic<LogicLocalization>().FindText(std::stoi(found[1]));
      if (!wording) faults.push_back(found.str(1) + " has no wording");
      if (wording && ArgumentsOf(*wording) > given) {
        faults.push_back(found.str(1) + " needs more arguments");
      }
      if (isNamed && !declared.insert(found.str(1)).second) {
        faults.push_back(found.str(1) + " has a name already");
      }
      // A nameless use has one number. Going on would take the 9003 of `TextId{9002}, Size{9003}`
      // for a text.
      if (!isNamed) break;
    }
  }
  return faults;
}

using DeclaredTextsTest = AppTest;

TEST_F(DeclaredTextsTest, EachHasAWordingThatFitsItsArguments) {
  PutWorldTables();
  std::set<std::string> declared;
  for (const auto& entry : fs::recursive_directory_iterator(InSources("src"))) {
    if (!entry.is_regular_file()) continue;
    std::ostringstream code;
    code << std::ifstream(entry.path()).rdbuf();
    EXPECT_EQ(FaultsIn(code.str(), declared), Faults()) << entry.path();
  }
}

TEST_F(DeclaredTextsTest, EveryFormOfDeclarationIsChecked) {
  PutBundle("ClientDB", {{"localization.txt", "1=魏{{3}}\n2={1:0.0}万\n3={1}"}});
  std::set<std::string> declared;
  EXPECT_EQ(FaultsIn("constexpr TextId kA{1}, kB{9001},\n    kC{2};"
                     "constexpr TextId<2> kD{2}; constexpr TextId<1> kE{3};"
                     "Row rows[] = {{TextId{9002}, Size{9003}}, {TextId{1}, TextId{9004}}};",
                     declared),
            (Faults{"9001 has no wording", "2 needs more arguments", "2 has a name already",
                    "3 needs more arguments", "9002 has no wording", "9004 has no wording"}));
}

}  // namespace
}  // namespace game
