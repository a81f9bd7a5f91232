/*
 * Runs short play scripts against the game with its local world and checks which of them fail, and
 * with what message. Failure writes the steps to a file, runs it and returns the last error line.
 * FailureWith first opens a fresh PlantedDialog, into which the test's callback puts buttons or
 * listeners that misbehave. The fixture enters the game in its constructor, and all scripts of one
 * test share its world and its play.
 */
#include "client/Components.h"
#include "client/Prepare.h"
#include "client/play/GameSteps.h"
#include "engine/input/Input.h"
#include "engine/play/Play.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Common.pb.h"
#include "support/UiTest.h"
#include "world/Commands.h"

namespace game {
namespace {

using testing::AllOf;
using testing::HasSubstr;

/// A dialog in which a test plants a fault. It borrows the name of one that plays never see.
class PlantedDialog final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelLog, .isCloseWhenClick = false};
  using Plant = std::function<void(PlantedDialog&)>;
  using PanelBase::server;

  // Filled by a click and not reset by the tests, so it lasts as long as the dialog.
  std::optional<InputBlock> block;
  // The delayed throw of a held button, kept so that letting go can cancel it.
  Call later;

 private:
  void OnInitDone() override { skin()->Attach<engine::Panel>(); }
  // The first argument is the callback that FailureWith hands to Open; it fills this dialog.
  void OnSetArgs(const Args& args) override { args.Value<Plant>(0)(*this); }
};

/// The game as it ships, with a player at home.
class PlayStepsTest : public UiTest {
 protected:
  PlayStepsTest() {
    AddComponents(game.Types());
    // `world` is empty until PrepareGame has been given it, and the steps added next dereference
    // it.
    USceneMain::Begin(PrepareGame(world));
    AddWorldSteps(play, *world);
    AddGameSteps(play, *world);
    EXPECT_EQ(Failure("enter"), "");
  }

  /// Returns the reason for which the steps fail; empty if they hold.
  std::string Failure(const std::string& steps) {
    const std::string file = data.Path() + "/steps.play";
    // The unnamed stream closes at the end of this statement, so the steps are in the file before
    // Run reads it.
    std::ofstream(file) << steps;
    const bool held = play.Run(file);
    const std::vector<std::string> lines = TakeErrors();
    // Relies on a failed play having logged at least one error.
    return held ? "" : lines.back();
  }

  std::string FailureWith(PlantedDialog::Plant plant, const std::string& steps) {
    // A test may plant several dialogs in turn, so the one before has to go first.
    PanelMgr::GetInstance().Reset();
    Open<PlantedDialog>(std::move(plant));
    return Failure(steps);
  }

  static PointerEvents& PlantButton(PlantedDialog& dialog, const std::string& name, float x = 0) {
    return PointerEvents::Of(AddButton(*dialog.skin(), name, {x, 0, 0}));
  }

  static void Throw() { throw std::runtime_error("planted"); }

  // Declared before `play` and so destroyed after it, as the steps in `play` were given this
  // world.
  std::optional<LocalWorld> world;
  Play play;
};

TEST_F(PlayStepsTest, AMissingTextFailsThePlay) {
  const auto plant = [](PlantedDialog& dialog) {
    PlantButton(dialog, "Button").onClick = [] { Done(TextOf(987654)); };
  };
  EXPECT_THAT(FailureWith(plant, "click Button"), HasSubstr("987654"));
}

TEST_F(PlayStepsTest, ErrorLinesPassOnlyWhileAServerMakesTrouble) {
  // Logs an error but throws nothing, so the log alone decides whether the play fails.
  play.AddStep("complain", [](PlayLine&) { Log::Error("planted"); });
  for (const std::string trouble : {"stop war", "stop chat", "silent", "nonsense"}) {
    // The same step passes between the trouble and `server start`, and must fail again in the next
    // run.
    EXPECT_EQ(Failure("server " + trouble + "\ncomplain\nserver start"), "") << trouble;
    EXPECT_THAT(Failure("complain"), HasSubstr("planted")) << trouble;
  }
}

TEST_F(PlayStepsTest, WaitEndsWhenTheDialogHasOpened) {
  EXPECT_EQ(Failure("open PanelHelp\nwait PanelHelp"), "");
  EXPECT_TRUE(PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelHelp));
}

TEST_F(PlayStepsTest, TouchallFindsPlantedFaults) {
  // One button closes the dialog, yet Bad must still be reported, so touchall may not end with the
  // closing.
  const auto throwsOnClick = [](PlantedDialog& dialog) {
    PlantButton(dialog, "Close").onClick = [&dialog] { dialog.Close(); };
    PlantButton(dialog, "Bad", 200).onClick = Throw;
  };
  EXPECT_THAT(FailureWith(throwsOnClick, "touchall"), HasSubstr("clicking Skin/Bad"));
  EXPECT_EQ(FailureWith(throwsOnClick, "touchall but Bad\nwait Bad 0"), "");

  // Pressing sets off a throw 0.5 later and letting go cancels it, so a quick click does no harm
  // and only a long hold shows the fault.
  const auto throwsWhenHeld = [](PlantedDialog& dialog) {
    PlantButton(dialog, "Bad").onPress = [&dialog](bool down) {
      dialog.later.Cancel();
      if (down) dialog.later = dialog.After(0.5, Throw);
    };
  };
  EXPECT_THAT(FailureWith(throwsWhenHeld, "touchall"), HasSubstr("holding Skin/Bad"));

  // Bad does not exist until Tab is clicked, so touchall has to look again after a click and name
  // the click that led there.
  const auto throwsOnAnotherTab = [](PlantedDialog& dialog) {
    PlantButton(dialog, "Tab").onClick = [&dialog] {
      PlantButton(dialog, "Bad", 200).onClick = Throw;
    };
  };
  EXPECT_THAT(FailureWith(throwsOnAnotherTab, "touchall"), HasSubstr("Skin/Bad after Skin/Tab"));
}

TEST_F(PlayStepsTest, TouchallAndMonkeyDemandThatInputComesFree) {
  const auto blocksForGood = [](PlantedDialog& dialog) {
    PlantButton(dialog, "Bad").onClick = [&dialog] { dialog.block.emplace(); };
  };
  for (const char* step : {"touchall", "monkey 1 20"}) {
    EXPECT_THAT(FailureWith(blocksForGood, step), HasSubstr("input stays off")) << step;
  }
}

TEST_F(PlayStepsTest, ExtremesReachListenersAndAskers) {
  play.atEnd = {};  // a failed run leaves its extremes in the purses
  const auto listens = [](PlantedDialog& dialog) {
    // Throws at -1 alone, so the failure proves that this very value reached the listener.
    dialog.server.On(Msg::Resusercoin_Pb, [](auto& reply) {
      if (reply.coin() == -1) Throw();
    });
  };
  EXPECT_THAT(FailureWith(listens, "extremes"),
              AllOf(HasSubstr("coin = -1"), HasSubstr("planted")));

  const auto asks = [](PlantedDialog& dialog) {
    dialog.server.Ask(Msg::Requsercorps_Pb, Requsercorps_Pb(), [](auto& reply) {
      if (reply.score() == std::numeric_limits<int>::max()) Throw();
    });
  };
  EXPECT_THAT(FailureWith(asks, "extremes"), HasSubstr("score = 2147483647"));

  // Logs without throwing: unlike `complain` above, an error line during `extremes` does not fail
  // the play.
  const auto onlyLogs = [](PlantedDialog& dialog) {
    dialog.server.On(Msg::Resusercoin_Pb, [] { Log::Error("dropped"); });
  };
  EXPECT_EQ(FailureWith(onlyLogs, "extremes"), "");
}

}  // namespace
}  // namespace game
