/*
 * Shows recommended line-ups: a row of buttons, a description and the generals standing on the
 * terrace. SetCrtGuideTeamInfo switches all three together, and GuideTeam turns the table's ids
 * into figures with name plates that lead to the handbook.
 */
#include "features/home/lineups/SceneGuideTeam.h"

#include "battle/LogicPlayer.h"
#include "features/home/handbook/SceneHandbook.h"

namespace game {

void GuideTeam::UpdateTeam(const GuideTeamInfo& row) {
  team.clear();
  // Unknown ids are left out and the others close up: if the second of three ids is unknown, the
  // third general takes spot 1.
  for (const int id : row.gids) {
    if (const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(id)) {
      team.push_back({general});
    }
  }
  Present(team);
}

// The spot is an index into team, so team must be filled before Present.
void GuideTeam::FillPlate(Object& plate, int spot) {
  const GeneralInfo& general = *team[size_t(spot)].general;
  auto& label = plate.GetOrAttach<GuideTeamGLabel>();
  label.uilabel->SetText(general.name);
  label.camp->SetSpriteName(Format("label_13_{0}", general.country));
  label.professional->SetSpriteName(Format("label_14_{0}", int(general.profession)));
  OnTap(&plate,
        [id = general.id] { SwitchTo(SceneType::SceneHandbook, SceneHandbook::OfGeneral, id); });
}

void SceneGuideTeam::OnInitDone() {
  OnButton("BtnBack", [this] { OnClickBack(); });
  guideTeamInfos = All<GuideTeamInfo>();
  if (!guideTeamInfos.empty()) SetCrtGuideTeamInfo(0);
}

void SceneGuideTeam::SetCrtGuideTeamInfo(int index) {
  // shown starts at -1, so the first call with 0 goes through, while a tap on the present choice
  // does nothing.
  if (std::exchange(shown, index) == index) return;
  radioBtns.Show(guideTeamInfos, [this](Choice& choice, const GuideTeamInfo& team) {
    choice.GetObject().SetName(Format("Team{0}", choice.index));
    choice.name->SetText(team.name);
    choice.plate->SetSpriteName(choice.index == shown ? "button1" : "button2");
    choice.OnTap(choice.plate, [this, &choice] { SetCrtGuideTeamInfo(choice.index); });
  });
  const GuideTeamInfo& team = guideTeamInfos[size_t(index)];
  desLabel->SetText(team.des);
  terrace->GetOrAttach<GuideTeam>().UpdateTeam(team);
}

void SceneGuideTeam::OnClickBack() {
  constexpr int kDrillGround = 2;
  // Read before the switch, while this scene's arguments are still at hand.
  const bool wasEditing = sceneArgs().Int(0) == Formation;
  SceneMgr::GetInstance().SwitchingToPrevScene();
  if (wasEditing) GetLogic<LogicPlayer>().Play({PlayerType::PveNormalSetting, kDrillGround});
}

}  // namespace game
