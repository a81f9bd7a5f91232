/*
 * Fills and runs the dialog of a stage on a map, with the stage itself supplied by the subclass.
 * OnSetArgs takes the shared record and the scene's way into battle, and SetValue looks up the
 * outline and draws all parts from it. The other handlers redraw just what a new day, a sweep or a
 * change of activities has touched. ClickFight checks stamina, then level, before StartFight hands
 * the battle over and closes the dialog.
 */
#include "features/campaign/stage/MapStageDialog.h"

#include "engine/base/WhileAlive.h"
#include "features/activities/LogicActivity.h"
#include "player/LogicUser.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kAskAboveLevel{4003}, kFightAnyway{4004};
constexpr TextId<1> kStaminaCost{4005};

constexpr float kSpoilsScale = 0.8f, kSpoilsCell = 78, kSpoilsHeader = 48;

constexpr ItemGridOptions SpoilsLine(bool showNum) {
  return {.scale = kSpoilsScale, .perLine = 0, .showNum = showNum};
}

}  // namespace

MapStageDialog::MapStageDialog(SweepRequest sweepRequest, bool isByLink)
    : StageDialog(sweepRequest),
      isByLink(isByLink),
      firstItems(this, "Move/PanelMove/First/Items", SpoilsLine(!isByLink)),
      doubledItems(this, "Move/PanelMove/Doubled/Items", SpoilsLine(false)),
      items(this, "Move/PanelMove/Drops/Items", SpoilsLine(false)) {}

void MapStageDialog::OnInitSkinDone() {
  StageDialog::OnInitSkinDone();
  OnButton("BtnFight", [this] { ClickFight(); });
  OnButton("BtnBack", [this] { Close(); });
  On(GetLogic<LogicUser>().onNewDay, [this] {
    // The record is shared, so whoever else holds it sees the attempts return as well.
    if (stage) stage->war_num = 0;
    if (stageInfo) UpdateFightTimes();
  });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] {
    if (stageInfo) UpdateReward();
  });
}

void MapStageDialog::OnSetArgs(const Args& args) {
  stage = args.Get<StageRecord>(0);
  play = args.Value<Play>(1);
  // Without a record the id is 0, and SetValue closes the dialog if the subclass finds no stage
  // for it.
  SetValue(stage ? stage->s_id : 0);
}

void MapStageDialog::OnShowDone() {
  guideFight.Bind(btnFight);
  if (!isByLink) guideBack.Bind(btnBack);
}

void MapStageDialog::SetValue(int stageId) {
  stageInfo = FindStage(stageId);
  if (!stageInfo) return Close();
  labelTitle->SetText(stageInfo->name);
  labelDescribe->SetText(WithPlayerName(stageInfo->desc));
  labelExpendAction->SetText(Text(kStaminaCost, stageInfo->needAction));
  UpdateFightTimes();
  UpdateReward();
  UpdateGeneral(isByLink ? std::nullopt : std::optional(lvDistance()));
}

void MapStageDialog::UpdateFightTimes() {
  // With 10 attempts a day and 3 used this shows 7/10. A limit of 0 means none, so the label is
  // hidden.
  const int most = stageInfo->maxNum, left = std::max(most - (stage ? stage->war_num : 0), 0);
  labelFightTime->GetObject().SetActive(most > 0);
  labelFightTime->SetText(Format("{0}/{1}", left, most));
}

void MapStageDialog::OnSwept(int count) {
  if (stage) stage->war_num += count;
  UpdateFightTimes();
}

void MapStageDialog::UpdateReward() {
  Items doubled, plain;
  for (const ItemData& drop : stageInfo->rewards) {
    (IsDoubled(drop) ? doubled : plain).push_back(drop);
  }
  // The sections stand side by side, and an empty one takes no room. Two first-clear items push
  // the next section 48 + 2 * 78 = 204 to the right. The first panel is put back where it was, so
  // repeated calls do not shift the row.
  float x = firstPanel->Position().x;
  const auto show = [&](Object& section, DraggingStrip& strip, const Items& spoils) {
    section.SetActive(!spoils.empty());
    section.SetPosition({x, 0, 0});
    strip.Show(spoils);
    if (!spoils.empty()) x += kSpoilsHeader + kSpoilsCell * float(spoils.size());
  };
  show(*firstPanel, firstItems, IsFirstClear() ? stageInfo->first_rewards : Items());
  show(*doubledPanel, doubledItems, doubled);
  show(*normalPanel, items, plain);
  rewardScrollView->ResetPosition();
}

int MapStageDialog::lvDistance() const { return stageInfo->needLv - GetModel<UserModel>().lv; }

void MapStageDialog::ClickFight() {
  if (!stageInfo || !HasStamina()) return;
  // A stage at or below the player's level starts at once; one level above is enough for the
  // question.
  if (isByLink || lvDistance() < 1) return StartFight();
  const auto fightAnyway = WhileAlive(this, [this] { StartFight(); });
  PanelMgr::GetInstance().Alert(Text(kAskAboveLevel), Text(kFightAnyway), false, fightAnyway,
                                [] {});
}

void MapStageDialog::StartFight() {
  if (play) play(DescribeBattle());
  CloseImmediate();
}

}  // namespace game
