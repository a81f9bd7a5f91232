#include "client/play/GameSteps.h"

#include "app/Toolkit.h"
#include "client/play/Enter.h"
#include "client/play/PurseCheck.h"
#include "engine/play/Play.h"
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

}  // namespace

void AddGameSteps(Play& play, LocalWorld& world) {
  play.isArriving = IsInOpeningDialog;
  play.AddStep("enter",
               [&](PlayLine& line) { Enter(play, world, line.IsOver() ? "" : line.Word()); });
  AddPurseCheck(play, world);
  play.AddStep("open", OpenScreen);
  play.AddStep("link",
               [](PlayLine& line) { GetLogic<LogicController>().ExecuteController(line.Word()); });
}

}  // namespace game
