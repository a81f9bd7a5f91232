/*
 * Plays back the results of sweeps row by row and ends with their sum. OnSetArgs clears old rows,
 * credits the items and starts ShowMove, which adds a row and sets a timer for the next one. A
 * press or a drag sets fastEnd, which shortens the later waits.
 */
#include "features/campaign/stage/PanelRaidsClearing.h"

#include "features/campaign/model/StageRules.h"
#include "net/ToItems.h"
#include "net/messages/Campaign.pb.h"
#include "player/model/CreditPlayer.h"

namespace game {
namespace {

constexpr TextId<1> kSweepNumber{4001};
constexpr TextId kSweepsDone{4002};

}  // namespace

void PanelRaidsClearing::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  On(PointerEvents::Of(*back).press, [this](bool down) { fastEnd |= down; });
  On(view->dragStarted, [this] { fastEnd = true; });
}

void PanelRaidsClearing::OnSetArgs(const Args& args) {
  rows.Show(0, [](SweepRow&, int) {});
  if (!args.Holds<std::vector<Items>>(0)) return;
  mRaidlist = args.Value<std::vector<Items>>(0);
  CreditSweeps();
  ShowMove(1);
}

void PanelRaidsClearing::CreditSweeps() {
  // New arguments for the same panel do not credit a second time.
  if (std::exchange(credited, true)) return;
  // No news of the server tells of souls either.
  CreditPlayer(SumOfSweeps(mRaidlist), {ItemType::Exp, ItemType::GeneralSoul});
}

// Counts from 1 to one past the list: with three sweeps, calls 1 to 3 add rows and call 4 shows
// the sum. An empty list goes straight to the sum.
void PanelRaidsClearing::ShowMove(size_t count) {
  if (count > mRaidlist.size()) {
    total.Show(SumOfSweeps(mRaidlist));
    return Done(kSweepsDone);
  }
  rows.Show(count, [&](SweepRow& row, int sweep) {
    // Earlier rows are already filled, so just the newest is written.
    if (size_t(sweep) + 1 < count) return;
    row.title->SetText(Text(kSweepNumber, count));
    row.items.Show(mRaidlist[size_t(sweep)]);
    PointerEvents::Of(row.GetObject()).onPress = [this](bool down) { fastEnd |= down; };
  });
  view->Remeasure();
  view->ScrollTo({0, 1});
  next = After(fastEnd ? 0.3 : 0.5, [=, this] { ShowMove(count + 1); });
}

}  // namespace game
