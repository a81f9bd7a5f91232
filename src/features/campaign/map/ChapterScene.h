#pragma once
#include "battle/BattleRun.h"
#include "features/campaign/Requests.h"
#include "features/campaign/map/PanelPveBg.h"
#include "ui/common/BoxTopTitle.h"

namespace game {

/// One part of a campaign, a chapter at a time: what the normal, elite and hell scenes share. It
/// asks for the player's progress whenever it shows a part or a chapter. Arguments, which may be
/// left out: a `PveOpenType` and the id of such a thing.
class ChapterScene : public SceneBase {
 public:
  /// Does nothing for the part that is shown.
  void ReqGoPartById(int partId);
  /// Leaves the map as it is, without a chosen chapter.
  void ForgetChapter() { crtChapterIndex = -1; }

 protected:
  struct Tier {
    PartRequest part;
    BoxRequest box;
    PanelName stagePanel, boxPanel;
  };
  explicit ChapterScene(Tier tier) : tier(tier) {}

  // --- What a tier knows

  virtual std::string PartName(int partId) const = 0;
  virtual std::vector<ChapterOutline> ChaptersOf(int partId) const = 0;
  virtual std::vector<StageOutline> StagesOf(int chapterId) const = 0;
  /// The answer goes to `TakeStages`.
  virtual void AskStages(int chapterId) = 0;
  virtual bool IsPrompt(int stageId) const = 0;
  /// A win has been reported and granted.
  virtual void OnPassed(int) {}

  // --- What it calls

  /// Goes where the arguments say. Returns the part, or nothing if they name no place.
  std::optional<int> GoWhereAsked(const Args& args);
  void TakeStages(int chapterId, const StageRecords& records);
  void UpdateMap();
  void OnInitSkinDone() override;

  bool autoNextChapter = false;  // a win leads on to the chapter that it opens
  bool isNormal = false;         // then also to a new part; the tutorial and the channel follow it

 private:
  void OnShowDone() override;

  void TakeChapters(int partId, const Respartchapter_Pb& reply);
  void ReqGoChapterByIndex(int chapterIndex);
  void MoveStage(bool isLeft);
  void ShowNextStage(int targetChapterIndex);
  void EndSlide();
  void UpdateChapterButtons();
  void FollowMap();
  void UpdateReward();
  void OpenTargetStage();
  void OpenStage(int index);
  void ClickBtnReward();
  void TakeBox(const Reqchapterreward_Pb& asked, const Reschapterreward_Pb& reply);
  void Play(PlayerData battle, int stageId);
  void OnPlayerOver(bool win, int stageId);
  void OnWin(const BattleEnd& end, int star, bool onceAgain);
  void OpenWhatFollows(const Resendwar_Pb& reply);

  bool HasChapter() const { return crtChapterIndex >= 0; }
  const ChapterOutline& CrtChapter() const { return chapterInfos[size_t(crtChapterIndex)]; }
  std::shared_ptr<ChapterRecord> GetChapterBy(int c_id) const;
  PanelPveBg& curPveBg() { return maps[shownMap]->GetOrAttach<PanelPveBg>(); }

  const Tier tier;
  int crtPartId = -1, crtChapterIndex = -1;
  int wantedPartId = -1;                         // the part chosen last; answers of others are late
  int positionChapter = -1, positionStage = -1;  // where the arguments lead

  // Entry k of the records belongs to entry k of the rows; only what is open has a record.
  std::vector<ChapterOutline> chapterInfos;
  ChapterRecords chapterDatas;
  std::vector<StageOutline> stageInfos;
  StageRecords stageDatas;

  BattleRun fight{this};
  Ref<BoxTopTitle> boxTopTitle;
  Part<Object> panelUI{this, "PanelUI"}, moveCanvas{this, "Move"};
  Parts<Object> maps{this, "Move/PanelPveBg{0}", 0, 1};  // one slides in as the other leaves
  int shownMap = 0;
  Parts<Sprite> chapterButtons{this, "PanelUI/CanvasChapter/BtnC{0}", 1, 6};
  Part<Object> btnSelectChapter{this, "PanelUI/btnSelectChapter"};
  Part<Object> btnOpenPve{this, "PanelUI/btnOpenPve"};
  Part<Object> btnOpenElitesPve{this, "PanelUI/btnOpenElitesPve"};
  Part<Object> btnOpenHellPve{this, "PanelUI/btnOpenHellPve"};
  GuideButton guideBack{this, BtnId::ScenePveMain_Back};
  GuideButton guideReward{this, BtnId::ScenePveMain_Reward};
  GuideButton guideLatest{this, BtnId::ScenePveMain_StageLastest};
};

}  // namespace game
