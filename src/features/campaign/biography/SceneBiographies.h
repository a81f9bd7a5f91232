/*
 * Declares a scene that joins table data with server answers about one chapter. boxes and
 * stageList come from the tables when the arguments arrive, whereas openStages and chapterData are
 * filled by replies. ShowCard and ShowGeneral both draw the card and return the general's row,
 * from which the chapter follows.
 */
#pragma once
#include <set>

#include "battle/BattleRun.h"
#include "cards/model/GeneralInfo.h"
#include "features/campaign/biography/ItemBioStage.h"
#include "features/campaign/model/Outlines.h"
#include "ui/common/BoxTopTitle.h"

namespace game {

/// The life of one general as a short chapter: his card, its stages and its star box.
/// Arguments: a general's id; or the record of an owned card, and 1.
class SceneBiographies final : public SceneBase {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneBiographies,
                                  .skin = "Game/Biography/SceneBiographies",
                                  .music = "scene_02home_music"};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  const GeneralInfo* ShowCard(int record);
  const GeneralInfo* ShowGeneral(int generalId);
  void ReqChapterInfo();
  void ReqStageInfo();
  void UpdateChapterInfo(const Reschapterinfo_Pb* reply);
  void UpdateStageInfo(const Reschapterstage_Pb* reply);
  void OpenStage(const StageInfo& stage);
  void Play(PlayerData battle);

  // 0 when the general has no chapter; then no stage list is loaded.
  int bioChapterId = 0;
  std::vector<ChapterReward> boxes;
  std::vector<const StageInfo*> stageList;
  // Ids from the latest stage reply that was not null; a row counts as open if its id is here.
  std::set<int> openStages;
  // Shared with the reward dialog, so it is updated in place and never null.
  std::shared_ptr<ChapterRecord> chapterData = std::make_shared<ChapterRecord>();
  // Set by the first stage answer; from then on the list is refreshed, not bound again.
  bool isListBound = false;

  BattleRun fight{this};
  Ref<BoxTopTitle> topBar;
  Part<Object> top{this, "Top"}, cardInfo{this, "PanelConten/GroupCardInfo/CardInfo"};
  Part<Object> star{this, "PanelConten/GroupBG/Star"};
  Part<Object> unwritten{this, "PanelConten/GroupBG/Unwritten"};
  Part<Label> starNum{this, "PanelConten/GroupBG/StarNum"};
  Part<Sprite> btnReward{this, "PanelConten/GroupBG/BtnReward"};
  Part<Object> boxEffect{this, "PanelConten/GroupBG/BtnReward/effect"};
  List<ItemBioStage> wrap{this, "PanelConten/PanelMove/Warp"};
  GuideButton guideBack{this, BtnId::SceneBiographies_Back};
  GuideButton guideReward{this, BtnId::SceneBiographies_Reward, "PanelConten/GroupBG/BtnReward"};
};

}  // namespace game
