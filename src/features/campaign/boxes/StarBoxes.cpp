/*
 * Lists a chapter's star boxes and claims them one request at a time. A tap starts OpenBoxIEnum,
 * which asks for each unclaimed box up to the tapped one; a reply with data stores the requested
 * star count in the shared record, and the rows are refreshed.
 */
#include "features/campaign/boxes/StarBoxes.h"

#include "net/messages/Campaign.pb.h"

namespace game {

StarBoxes::StarBoxes(BoxRequest request, std::optional<BtnId> firstButton) : request(request) {
  if (firstButton) guideFirst.emplace(this, *firstButton);
}

void StarBoxes::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.OnAny(ReplyTo(request), [this](const Reschapterreward_Pb* reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqchapterreward_Pb>();
    // Counted down on an empty reply too, or further taps would stay blocked.
    unanswered = std::max(unanswered - 1, 0);
    if (reply && chapterData && asked.id() == chapterData->c_id) chapterData->use_num = asked.num();
    wrap.Refresh();
  });
}

void StarBoxes::OnSetArgs(const Args& args) {
  boxes = args.Value<std::vector<ChapterReward>>(0);
  chapterData = args.Get<ChapterRecord>(1);
  if (!chapterData) chapterData = std::make_shared<ChapterRecord>();
  wrap.Show(boxes,
            [this](ItemStarReward& row, const ChapterReward& box) { InitItemData(row, box); });
}

void StarBoxes::InitItemData(ItemStarReward& row, const ChapterReward& box) {
  row.InitItem(box, chapterData->num, chapterData->use_num);
  row.OnTap(row.btn, [this, index = row.index] {
    // Both checks are needed: isClaiming covers the pauses between requests, unanswered the
    // replies still due after the last.
    if (!isClaiming && unanswered == 0) Start([=, this] { return OpenBoxIEnum(index); });
  });
  if (!guideFirst || (row.index != 0 && guideItem.Get() != &row)) return;
  // When the row that carried the guide is filled with another index, the guide is unbound.
  guideItem = row.index == 0 ? &row : nullptr;
  guideFirst->Bind(guideItem ? Ref<Object>(row.btn) : nullptr);
}

Routine StarBoxes::OpenBoxIEnum(int index) {
  isClaiming = true;
  const auto isClaimed = [this](const ChapterReward& box) {
    return box.star <= chapterData->use_num;
  };
  // The count of claimed boxes serves as the first index to claim, which relies on ascending star
  // order. For boxes of 10, 20 and 30 stars with use_num 10, a tap on index 2 sends 20, then 30.
  for (auto i = std::ranges::count_if(boxes, isClaimed); i <= index && i < std::ssize(boxes); ++i) {
    ++unanswered;
    server.Send(request, WithId<Reqchapterreward_Pb>(chapterData->c_id, boxes[size_t(i)].star));
    co_await Seconds(0.5);
  }
  isClaiming = false;
}

}  // namespace game
