/*
 * Runs a screen with the daily chapters on one side and the stages of the chosen chapter on the
 * other. The server's reply is kept whole in `mListData`, from which the attempts are read at each
 * drawing. Choosing a chapter loads it into `chapter`, whose `changed` callback draws the stages.
 * A won battle or a new day asks the server again, and the reply redraws the chapters.
 */
#include "features/activities/expeditions/SceneExpeditionary.h"

#include "app/text/OutcomeTexts.h"
#include "features/activities/expeditions/PanelExpeditionary.h"
#include "features/activities/model/Expeditions.h"
#include "player/LogicUser.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kExpeditionsTitle{2048};

}  // namespace

void SceneExpeditionary::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kExpeditionsTitle));
  chapter.changed = [this] { ShowLevels(); };
  chapter.won = [this](bool) { server.Send(Msg::Reqcycelchapter_Pb); };
  server.On(Msg::Rescycelchapter_Pb, [this](const Rescycelchapter_Pb& reply) {
    mListData = reply;
    // The first reply picks the chapter to start with; later ones keep the player's choice.
    // Loading comes before `ShowChapters`, which colours the buttons by `chapter.Id()`.
    if (chapter.Id() == 0 && !reply.cycelchapter().empty())
      chapter.Load(reply.cycelchapter(0).c_id());
    ShowChapters();
  });
  On(GetLogic<LogicUser>().onNewDay, [this] { server.Send(Msg::Reqcycelchapter_Pb); });
  server.Send(Msg::Reqcycelchapter_Pb);
}

// Gives 0 for a chapter that the server did not list, that is closed or that the player has not
// unlocked, and never a negative number.
int SceneExpeditionary::AttemptsIn(int chapterId) const {
  const auto& states = mListData.cycelchapter();
  const auto state = std::ranges::find(states, chapterId, &Cycelchapter::c_id);
  const bool isOpen =
      state != states.end() && state->is_open() == 1 && IsExpeditionUnlocked(chapterId);
  return isOpen ? std::max(state->num(), 0) : 0;
}

void SceneExpeditionary::ShowChapters() {
  constexpr Color kChosen{1, 1, 1, 1}, kDimmed{0.5f, 0.5f, 0.5f, 1};
  const auto rows = ChapterInfoList::GetChapterInfoByType(PveType::EveryDayCampaigns);
  chapters.Show(rows, [&](ChapterButton& button, const ChapterInfo* row) {
    button.GetObject().SetName(Format("Chapter_{0}", row->id));
    button.name->SetText(row->name);
    button.attempts->SetText(AttemptsIn(row->id));
    button.ground->SetSpriteName(Format("ActivityGround_{0}", row->id));
    button.icon->SetSpriteName(Format("ActivityIcon_{0}", row->id));
    button.ground->SetColor(row->id == chapter.Id() ? kChosen : kDimmed);
    button.icon->SetColor(row->id == chapter.Id() ? kChosen : kDimmed);
    button.OnTap(&button, [this, id = row->id] {
      if (id == chapter.Id()) return;
      chapter.Load(id);
      // Drawn again so that the bright colour moves to the button just tapped.
      ShowChapters();
    });
  });
}

void SceneExpeditionary::ShowLevels() {
  constexpr int kLevels = 4, kWidthOfStar = 46;
  const auto& stages = chapter.Stages();
  mLevelList.Show(std::min(int(stages.size()), kLevels), [&](Level& level, int index) {
    const StageInfo& stage = *stages[size_t(index)];
    const std::optional<int> stars = chapter.StarsOf(stage);
    // A stage is open if it has a star record of its own, even one of 0, or if the stage before
    // has at least one star. A missing record compares as less than 0, so it opens nothing. The
    // check of `index` also keeps the first stage from looking before the start of the list.
    const bool isOpen = stars || (index > 0 && chapter.StarsOf(*stages[size_t(index - 1)]) > 0);
    level.name->SetText(stage.name);
    level.lock->SetActive(!isOpen);
    ShowStarStrip(*level.stars, stars.value_or(0), kWidthOfStar);
    level.OnTap(&level, [this, &stage, isOpen] {
      if (!isOpen) return Warn(kClearTheStageBefore);
      if (IsExpeditionUnlocked(stage.chapter, true))
        chapter.OpenStage(stage, AttemptsIn(stage.chapter));
    });
  });
}

}  // namespace game
