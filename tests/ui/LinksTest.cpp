/*
 * Runs link strings through LogicController::ExecuteController and checks which screen opens and
 * with which arguments. The screens registered in the fixture's constructor only write their name
 * and arguments into the shared string `opened`. Follow resets the scene manager, executes the
 * link and takes that string out, so an empty result means that no screen received arguments.
 */
#include "app/session/Session.h"
#include "features/campaign/model/PveModel.h"
#include "features/home/model/HandbookModel.h"
#include "player/model/UserModel.h"
#include "support/UiTest.h"
#include "ui/common/LogicController.h"
#include "ui/tips/LogicTips.h"

namespace game {
namespace {

/// What was opened last, with its arguments as far as they are given.
std::string opened;

// Quotes an argument that holds a std::string and reads anything else as an int, so the expected
// texts tell a '5' passed on as text from a 5 passed on as a number.
std::string Written(std::string_view name, const Args& args) {
  std::string text(name);
  for (int i = 0; i < args.Count(); ++i) {
    text +=
        " " + (args.Holds<std::string>(i) ? "'" + args.Text(i) + "'" : std::to_string(args.Int(i)));
  }
  return text;
}

template <PanelName name>
class LinkedDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = name, .showStyle = Nomal, .maskStyle = None};

 private:
  void OnSetArgs(const Args& args) override { opened = Written(NameOf(name), args); }
};

template <SceneType name>
class LinkedScene final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = name};

 private:
  void OnSetArgs(const Args& args) override { opened = Written(NameOf(name), args); }
};

class LinksTest : public UiTest {
 protected:
  LinksTest() {
    using enum SceneType;
    Screens::All()
        .Add<LinkedDialog<PanelName::PanelHelp>, LinkedDialog<PanelName::PanelStage2>,
             LinkedScene<SceneShop>, LinkedScene<SceneAddCorps>, LinkedScene<SceneArmGroupMgr>,
             LinkedScene<ScenePveMain>, LinkedScene<SceneBiographies>>();
    PutBundle("ClientDB",
              {{"unlock.xml", "<unlocks/>"}, {"localization.txt", "2049=locked\n3165=unknown\n"}});
    // Where a link offers choices split by '|', country 2 takes the second: 1101|2101|3101 leads
    // to 2101.
    GetModel<UserModel>().country = 2;
    opened.clear();
  }

  std::string Follow(const std::string& link) {
    SceneMgr::GetInstance().Reset();
    GetLogic<LogicController>().ExecuteController(link);
    // Emptying the string here keeps a link that opens nothing from reporting the screen of the
    // link before it.
    return std::exchange(opened, {});
  }
};

TEST_F(LinksTest, LinksLeadWhereTheySay) {
  GetModel<HandbookModel>().Add(7);
  GetModel<PveModel>().UnlockPart({3});
  // With 30102 as the last stage of part 3, the choice 30101 can be visited, while 50101 lies in a
  // part that is not unlocked here.
  GetModel<PveModel>().GetPartModel(3)->lastStage = 30102;
  constexpr std::pair<const char*, const char*> links[] = {
      {"2:104,3", "PanelHelp 3"},
      {"2:104,1,2,3,4,5,6", "PanelHelp 1"},
      {"1:22", "SceneShop"},
      {"1:22,a,5", "SceneShop 'a' '5'"},
      {"1:22,1,2,3,4,5,6", "SceneShop"},
      {"1:43", "SceneAddCorps"},  // he has no guild
      {"1:43,5", "SceneAddCorps '5'"},
      {"1:12", "ScenePveMain"},
      {"1:12,1101|2101|3101", "ScenePveMain 0 2101"},  // his country's
      {"1:12,x,20101|30101|40101,y", "ScenePveMain 2 30101"},
      {"1:12,x,20101|50101|40101,y", ""},  // not reached yet
      {"1:12,5,6", ""},
      {"1:24,7", "SceneBiographies 7 0"},
      {"1:24,8", ""},  // not in his handbook
      {"1:24", ""},
      {"2:69,101,201", ""},
      {"2:69,20101,30101,40101", "PanelStage2 30101"},
      {"2:69,20101,50101,40101", ""},
      {"3:5", ""},
      {"5:0", ""},
      {"7:1", ""},
      {"2:104,x", ""},
      {"shop", ""},
      {"", ""},
  };
  for (const auto& [link, target] : links) EXPECT_EQ(Follow(link), target) << link;
}

TEST_F(LinksTest, AGuildOpensItsOwnScenes) {
  GetModel<UserModel>().UnionId = 9;
  EXPECT_EQ(Follow("1:43"), "SceneArmGroupMgr");
}

TEST_F(LinksTest, ALinkClosesADialogAtOnce) {
  auto& panels = PanelMgr::GetInstance();
  Follow("4:104");
  Follow("2:104");
  EXPECT_TRUE(panels.GetPanelExist(PanelName::PanelHelp));
  // No Step runs between this and the check, so the dialog has to be gone when the call returns.
  Follow("4:104");
  EXPECT_FALSE(panels.GetPanelExist(PanelName::PanelHelp));
}

TEST_F(LinksTest, AScreenThatIsNotThereIsToldInTheLog) {
  // The count below is meant for these two links only.
  warnings.clear();
  EXPECT_EQ(Follow("1:13"), "");
  EXPECT_EQ(Follow("2:12"), "");
  EXPECT_EQ(warnings.size(), 2u);
}

}  // namespace
}  // namespace game
