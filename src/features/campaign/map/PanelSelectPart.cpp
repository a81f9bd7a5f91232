/*
 * Shows the normal parts as tiles and sends the map scene to the chosen one.
 */
#include "features/campaign/map/PanelSelectPart.h"

#include "features/campaign/map/ScenePveMain.h"
#include "features/campaign/model/PveModel.h"

namespace game {

void PanelSelectPart::OnSetArgs(const Args&) {
  OnButton("BtnClose", [this] { Close(); });
  const auto parts = GetModel<PveModel>().GetPartModelListByType(PveType::Normal);
  tiles.Show(parts, [this](PartView& tile, const std::shared_ptr<PartModel>& part) {
    tile.GetObject().SetName(std::to_string(tile.index));
    tile.Show(part->partInfo->pic, part->partInfo->name, part->partInfo->desc);
    OnTap(&tile, [this, id = part->id] { Choose(id); });
  });
}

void PanelSelectPart::Choose(int partId) {
  SceneMgr& scenes = SceneMgr::GetInstance();
  if (!scenes.GetScene(SceneType::ScenePveMain)) SwitchTo(SceneType::ScenePveMain);
  // The cast needs ScenePveMain to be the current scene by now. This call also replaces any part
  // the scene asked for on its own, whose answer is then ignored.
  static_cast<ScenePveMain&>(*scenes.Current()).ReqGoPartById(partId);
  Close();
}

}  // namespace game
