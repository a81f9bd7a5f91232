/*
 * Lists the features from GetAllLock with their picture, text and condition. The first row is
 * treated as the next to open and alone can offer the way to the campaign.
 */
#include "features/home/hall/SceneWillOpen.h"

#include "app/assets/ResourceMgr.h"
#include "player/model/Unlock.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kWillOpenTitle{3581};

}  // namespace

void SetNoticePicture(Sprite& icon, const UnlockInfo& feature) {
  const std::vector<std::string> spriteAndAtlas = SplitText(feature.noticePic, '|');
  // The text names the atlas first and the sprite second; with less than both, the picture stays
  // as it was.
  if (spriteAndAtlas.size() < 2) return;
  ResourceMgr::SetUISprite(icon, spriteAndAtlas[1], spriteAndAtlas[0]);
}

void SceneWillOpen::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*content, Text(kWillOpenTitle));
}

void SceneWillOpen::OnSetArgs(const Args& args) {
  wrap.Show(GetAllLock(), [lv = args.Int(0)](FeatureRow& row, const UnlockInfo* feature) {
    const bool isNext = row.index == 0, isOpen = CheckUnlock(feature);
    SetNoticePicture(*row.icon, *feature);
    row.title->SetText(feature->name);
    row.content->SetText(feature->noticeContent);
    row.openlv->SetText("[312a2a]" + Text(kOpensWhen) + "[-]" +
                        GetUnlockConditionDes(*feature, LevelAndStage));
    row.hadOpen->SetActive(isOpen);
    // Only the level counts here, while the button asks for the whole condition: a first row whose
    // level is reached but whose stage is not has the plain look and still the button.
    row.bg->SetSpriteName(isNext && lv < feature->unlockLv ? "row-ready" : "row");
    row.buttonUp->SetActive(isNext && !isOpen);
    row.OnTap(row.buttonUp, [] { SwitchTo(SceneType::ScenePveMain); });
  });
}

}  // namespace game
