/*
 * Fills the campaign's tiles: chapters, star boxes, biography stages and standing generals. Most
 * methods turn plain values into visible parts. The strip of boxes also keeps a running count of
 * claims, which its routine moves on as it sends them to the server.
 */
#include "features/campaign/widgets/ChapterTiles.h"

#include "features/campaign/Requests.h"
#include "net/messages/Campaign.pb.h"
#include "ui/generals/GPreviewTexture.h"

namespace game {

void ChapterView::Show(int chapterIndex, const std::string& name, const std::string& texture) {
  GetObject().SetName(std::to_string(chapterIndex));
  title->SetText(name);
  picture->SetSpriteName(texture);
}

// A locked tile shows neither stars nor the perfect mark and takes no taps. Unlocked, it shows one
// of the two: 12 shows as a number, while `kPerfect` (100) brings up the mark instead.
void ChapterView::SetState(bool isLocked, int stars, bool showRewardBox) {
  lock->SetActive(isLocked);
  area->SetEnabled(!isLocked);
  label->SetText(stars);
  label->GetObject().SetActive(!isLocked && stars != kPerfect);
  perfect->SetActive(!isLocked && stars == kPerfect);
  box->SetActive(showRewardBox);
}

// --- The strip of boxes

void ChapterRewardTips::InitData(int chapter, int earned, int taken,
                                 std::vector<ChapterReward> all) {
  chapterId = chapter;
  rewards = std::move(all);
  // Capped at the number of boxes, so an index below `reachable` is also valid in `rewards`: 5
  // earned with 3 boxes gives 3. `rewards` must already be filled here.
  reachable = std::min(earned, int(rewards.size()));
  claimed = taken;
  boxes.Show(rewards, [this](Row& box, const ChapterReward&) {
    box.GetObject().SetName(std::to_string(box.index));
    PointerEvents::Of(box.GetObject()).onPress = [this, &box](bool down) { ShowTips(box, down); };
    box.OnTap(&box, [this, last = box.index] {
      // Boxes from `reachable` on ignore the tap. `last` is copied into the routine, which
      // outlives the tap.
      if (last < reachable) Start([=, this] { return OpenBoxes(last); });
    });
  });
}

void ChapterRewardTips::ShowTips(const Row& box, bool isHeld) {
  tips->SetActive(isHeld);
  if (!isHeld) return;
  const ChapterReward& reward = rewards.at(size_t(box.index));
  // Moves the tip under the held box sideways and keeps its own height.
  tips->SetPosition({box.GetObject().Position().x, tips->Position().y, 0});
  number->SetText(reward.star);
  items.Show(reward.itemDatas, [](ItemReward& cell, const ItemData& item) { cell.InitData(item); });
}

// Claims one box after another up to and including `last`: with `claimed` at 1 and `last` at 3 it
// sends for boxes 1, 2 and 3. If `last` is already claimed it sends nothing.
Routine ChapterRewardTips::OpenBoxes(int last) {
  while (claimed <= last) {
    // The count moves on before the wait, so a second tap meanwhile goes on with the next box and
    // does not ask for this one again.
    const int star = rewards.at(size_t(claimed++)).star;
    server.Send(Msg::Reqchapterreward_Pb, WithId<Reqchapterreward_Pb>(chapterId, star));
    co_await Seconds(0.5);
  }
}

// --- Of biographies

void itemBioPass::InitData(int id, int value) {
  Id = id;
  SetState(value);
}

void itemBioPass::SetState(int value) {
  constexpr int kMostStars = 3;
  state = value;
  // Draws at most three stars, while `state` keeps the full number for `State()`.
  stars.Show(std::min(state, kMostStars), [](Row&, int) {});
  lock->SetActive(state < 0);
  area->SetEnabled(state >= 0);
}

void itemGeneral::InitModel(int gid, const std::string& generalName) {
  constexpr float kHighest = 300, kBesideName = 50;
  name->SetText(generalName);
  auto& preview = generalModel->GetOrAttach<GPreviewTexture>();
  preview.SetClickEnabled(true);
  preview.SetRotateEnabled(false);
  preview.SetCameraAngle(0);
  preview.SetMaxHeight(kHighest);
  preview.SetGeneralByGId(gid, true);
  // Widens the tap area to the name's ground plus 50, so that the name beside the model can be
  // tapped too.
  generalModel->Get<TapBox>()->SetArea(
      {float(nameGround->Width()) + kBesideName, generalModel->Get<Widget>()->Height()});
}

}  // namespace game
