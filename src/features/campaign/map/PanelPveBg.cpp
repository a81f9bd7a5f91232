/*
 * Draws one chapter for ChapterScene and reports taps and swipes back through its two callbacks.
 * SetChapterInfo paints the land and clears what the former chapter left; UpdateStages and
 * UpdateReward fill in the rest once the records are there. Whether the land is mirrored decides
 * on which side the name hangs and which way the leader faces. The swipe distance is shared by the
 * surface, the reward button and the markers.
 */
#include "features/campaign/map/PanelPveBg.h"

#include "app/log/Debugger.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/SkinListModel.h"
#include "features/campaign/model/StageRules.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/GPreview.h"

namespace game {
namespace {

/// The palace or gate, to which the path leads, then stands at the left.
bool IsMirrored(const Object& surface) {
  // A negative x scale on the first child means mirrored; a land without children counts as not
  // mirrored.
  const auto lands = surface.Children();
  return !lands.empty() && lands[0]->Scale().x < 0;
}

/// Returns null until the server has sent the line-up.
CardRecord LeaderOfCampaign() {
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  return lineUp ? GetModel<CardLibraryModel>().GetCard(lineUp->leaderCard) : nullptr;
}

/// The player's leader stands on the drum of the stage to fight next, or before its boss or camp.
void ShowLeader(Object& prompt, bool onDrum, bool leadsLeft) {
  constexpr float kFacingRight = 180, kFacingLeft = -90, kScale = 0.56f;
  // A marker is drawn again after each update, so a figure it already holds is used again.
  const Ref<GPreview> known = prompt.FirstBelow<GPreview>(Sweep::All);
  GPreview& leader = known ? *known : LogicCommon::CreateGPreview(false, false);
  Object& place = *prompt.Find(onDrum ? "OnDrum" : "Beside");
  const Vector3 at = place.Position();
  // The sign is set on the absolute value, so repeated calls agree: an x of 40 or -40 becomes 40
  // if the path leads left, and -40 otherwise.
  place.SetPosition({std::abs(at.x) * (leadsLeft ? 1 : -1), at.y, at.z});
  // A figure that is used again may still stand at the other place.
  leader.GetObject().PutUnder(place);
  leader.SetScale(kScale);
  leader.SetRotationY(leadsLeft ? kFacingLeft : kFacingRight);
  const CardRecord card = LeaderOfCampaign();
  if (!card) return leader.SetGeneralByGId(0);
  const int general = card->generalInfo->id;
  leader.SetGeneral(card->generalInfo, true,
                    GetModel<SkinListModel>().GetSkinModelByGid(general).crtSkin);
}

}  // namespace

void PanelPveBg::Created() {
  FollowSwipes(*surface);
  FollowSwipes(btnReward->GetObject());
}

void PanelPveBg::SetChapterInfo(const ChapterOutline& chapter) {
  if (!land.Show("ImgPve/" + chapter.pic)) Debugger::LogError("no map is named " + chapter.pic);
  chapterName->SetText(chapter.name);
  Object& slip = chapterName->GetObject();
  slip.SetPosition({std::abs(slip.Position().x) * (IsMirrored(*surface) ? 1 : -1),
                    slip.Position().y, slip.Position().z});
  slip.SetActive(true);
  // Removes the old markers and dots. The empty isPrompt is never called, as there is no stage to
  // ask about.
  UpdateStages({}, {}, {});
  starReward->SetActive(false);
}

void PanelPveBg::UpdateStages(const std::vector<StageOutline>& stageInfos,
                              const StageRecords& stageDatas,
                              const std::function<bool(int)>& isPrompt) {
  const int open = int(stageDatas.size());
  stageViews.Show(stageInfos, [&](StageView& view, const StageOutline& stage) {
    const bool isLocked = view.index >= open;
    view.GetObject().SetName(Format("Btn_{0}", view.index));
    view.Show(stage, {.isLocked = isLocked,
                      .star = isLocked ? 0 : stageDatas[size_t(view.index)]->num,
                      .isUnDo = view.index >= open - 1,
                      .isPrompt = !isLocked && isPrompt(stage.id)});
    if (!isLocked && isPrompt(stage.id)) {
      ShowLeader(*view.GetObject().Find("Prompt"), !stage.isBoss && !stage.isOnce,
                 IsMirrored(*surface));
    }
    // A marker takes the pointer itself, so a swipe that begins on it has to be followed there.
    FollowSwipes(view.GetObject());
    view.OnTap(&view, [this, &view] {
      if (view.isOnceCanDo() && onClickStage) onClickStage(view.index);
    });
  });
  UpdatePoints(stageInfos, std::min(stageDatas.size(), stageInfos.size()));
}

void PanelPveBg::UpdatePoints(const std::vector<StageOutline>& stageInfos, size_t open) {
  std::vector<Vector2> dots;
  // Three open stages give two stretches, 0 to 1 and 1 to 2. Adding 1 to k, rather than taking 1
  // from the unsigned open, keeps zero stages from wrapping round.
  for (size_t k = 0; k + 1 < open; ++k) {
    const auto from = MapPosition(stageInfos[k].posStr), to = MapPosition(stageInfos[k + 1].posStr);
    // A stage without a readable position ends the path there.
    if (!from || !to) break;
    std::ranges::copy(PathDots(*from, *to), std::back_inserter(dots));
  }
  points.Show(dots, [](Row& dot, Vector2 place) { dot.GetObject().SetPosition({place, 0}); });
}

void PanelPveBg::UpdateReward(const ChapterOutline& chapter, const ChapterRecord& record) {
  const BoxCount boxes(chapter.rewards, record);
  starReward->SetActive(!chapter.rewards.empty());
  starLbl->SetText(Format("{0}/{1}", record.num, boxes.mostStars));
  // The button keeps its second look once all stars are won, while baohe shows only as long as a
  // box is waiting.
  btnReward->SetSpriteName(boxes.HasWaiting() || boxes.hasAllStars ? "BtnReward2" : "BtnReward1");
  baohe->SetActive(boxes.HasWaiting());
}

Ref<Object> PanelPveBg::Marker(int index) {
  if (index < 0 || index >= stageViews.Count()) return {};
  return stageViews[index].GetObject();
}

/// One swipe changes one chapter.
void PanelPveBg::FollowSwipes(Object& touched) {
  constexpr float kSwipe = 30;
  PointerEvents& pointer = PointerEvents::Of(touched);
  pointer.onPress = [this](bool down) { swiped = down ? std::optional(0.0f) : std::nullopt; };
  pointer.onDrag = [this](Vector2 way) {
    // Steps of 12, 12 and 12 add up to 36, which passes 30 and turns the page. The sum is then
    // emptied, so the rest of the drag does nothing until the next press.
    if (!swiped || std::abs(*swiped += way.x) <= kSwipe) return;
    const bool isLeft = *std::exchange(swiped, std::nullopt) > 0;
    if (moveCallBack) moveCallBack(isLeft);
  };
}

}  // namespace game
