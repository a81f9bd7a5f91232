#include "client/play/GameSteps.h"

#include "app/Toolkit.h"
#include "client/play/BattleSteps.h"
#include "client/play/Enter.h"
#include "client/play/Extremes.h"
#include "client/play/Monkey.h"
#include "client/play/PurseCheck.h"
#include "client/play/TouchAll.h"
#include "engine/play/Play.h"
#include "ui/Entrance.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

bool IsInOpeningDialog(const Object& object) {
  const Ref<PanelBase> dialog = object.Nearest<PanelBase>();
  return dialog && dialog->State() == PanelBase::STATE::Opening;
}

template <class Name>
std::optional<Name> Named(const std::vector<Name>& names, const std::string& wanted) {
  const auto found = std::ranges::find_if(names, [&](Name name) { return NameOf(name) == wanted; });
  return found == names.end() ? std::nullopt : std::optional(*found);
}

void OpenScreen(PlayLine& line) {
  const std::string name = line.Word();
  const Args args = line.IsOver() ? Args() : Args(line.Word());
  if (const auto scene = Named(AllSceneTypes(), name)) {
    SceneMgr::GetInstance().SwitchingScene(*scene, args);
  } else if (const auto panel = Named(AllPanelNames(), name)) {
    PanelMgr::GetInstance().ShowPanel(*panel, args);
  } else {
    throw PlayFailure("there is no screen " + name);
  }
}

/// Reads "but NAME NAME...", or nothing.
std::vector<std::string> SparedNames(PlayLine& line) {
  if (line.IsOver()) return {};
  if (line.Word() != "but") throw PlayFailure("\"but\" is missing before the names to spare");
  std::vector<std::string> names{line.Word()};
  while (!line.IsOver()) names.push_back(line.Word());
  return names;
}

/// Reads "[START] [wei|wu]".
PlayStart ReadStart(PlayLine& line) {
  PlayStart start;
  while (!line.IsOver()) {
    const std::string word = line.Word();
    if (word == "wei" || word == "wu") {
      start.country = word == "wei" ? 1 : 3;
    } else {
      start.name = word;
    }
  }
  return start;
}

/// `enter` repeats the play's last step of that name.
void AddStressSteps(Play& play, std::function<void()> enter) {
  play.AddStep("touchall", [&play, enter](PlayLine& line) {
    AwaitCalm(play);
    TouchAll(play, SparedNames(line), enter).Run();
  });
  play.AddStep("extremes", [extremes = std::make_shared<Extremes>(play)](PlayLine& line) {
    extremes->Run(line);
  });
  play.AddStep("monkey", [&](PlayLine& line) {
    Monkey monkey(play, uint32_t(line.Number()));
    monkey.Run(int(line.Number()));
  });
}

}  // namespace

void AddGameSteps(Play& play, LocalWorld& world) {
  play.isArriving = IsInOpeningDialog;
  const auto start = std::make_shared<PlayStart>();
  const auto enter = [&play, &world, start] { Enter(play, world, *start); };
  play.AddStep("enter", [start, enter](PlayLine& line) {
    *start = ReadStart(line);
    enter();
  });
  play.AddStep("tutorial", [startGuide = std::exchange(Entrance::Get().startGuide, [](bool) {})](
                               PlayLine&) { Entrance::Get().startGuide = startGuide; });
  AddPurseCheck(play, world);
  AddBattleSteps(play);
  play.AddStep("minimise", [](PlayLine&) { Engine::Get().TellPaused(true); });
  play.AddStep("restore", [](PlayLine&) { Engine::Get().TellPaused(false); });
  play.AddStep("open", OpenScreen);
  play.AddStep("link",
               [](PlayLine& line) { GetLogic<LogicController>().ExecuteController(line.Word()); });
  AddStressSteps(play, enter);
}

}  // namespace game
