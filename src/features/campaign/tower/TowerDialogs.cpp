/*
 * Fills three lists: the ranking of climbers, the rewards of the floors in pages, and the charms.
 * The ranking is drawn when its answer arrives, while rewards and charms come from local tables as
 * soon as the dialog gets its arguments. A charm is put to use by a request, and the list changes
 * after the server has agreed.
 */
#include "features/campaign/tower/TowerDialogs.h"

#include "app/log/Debugger.h"
#include "app/text/ListTexts.h"
#include "features/campaign/tower/TowerTexts.h"
#include "net/messages/Campaign.pb.h"
#include "net/messages/Common.pb.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId kAskReplaceProp{4261};
// Sets both the page count and the labels, and where `ShowPage` cuts the list, so these stay in
// step.
constexpr int kFloorsOfPage = 50;

}  // namespace

// --- The ranking

void PanelChallengeRanking::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.On(Msg::Resgetrankinfo_Pb, [this](auto& reply) { ShowMove(reply); });
}

void PanelChallengeRanking::ShowMove(const Resgetrankinfo_Pb& reply) {
  std::vector challengeRanks(reply.towerrankinfo().begin(), reply.towerrankinfo().end());
  // Sorts by rising rank. Being stable, it leaves entries of equal rank in the order the server
  // sent.
  std::ranges::stable_sort(challengeRanks, {}, &Towerrankinfo::rank);
  // Has to come before the next statement, which moves `challengeRanks` away.
  promptDialog.Show(challengeRanks.empty(), kNobodyIsRanked);
  climbers.Show(std::move(challengeRanks), [](Climber& row, const Towerrankinfo& entry) {
    row.mark.Show(entry.rank(), ShortNumber(entry.rank(), {9999, Suffix199}));
    // An entry without a name is logged and keeps its row and rank, but its name and floor stay
    // blank.
    if (entry.name().empty()) Debugger::Log("服务器未下排名Name");
    row.name->SetText(entry.name());
    row.floor->SetText(entry.name().empty() ? "" : Text(kTowerFloor, entry.lv()));
  });
}

// --- The rewards

void PanelChallengeReward::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  pages.OnClick([this](SideItem& page) { ShowPage(page.index); });
}

void PanelChallengeReward::OnSetArgs(const Args&) {
  RewardList = All<EightBattleFormationInfo>();
  // With no floors there is no page to select, and `ShowPage` must not run.
  if (RewardList.empty()) return;
  // Rounds up, so that a part-filled last page counts: 120 floors give (120 + 49) / 50 = 3 pages.
  const int count = (int(RewardList.size()) + kFloorsOfPage - 1) / kFloorsOfPage;
  pages.Show(count, [this](SideItem& row, int page) {
    // Pages count from 0 and floors from 1: page 1 reads "51~100".
    row.Show(Format("{0}~{1}", page * kFloorsOfPage + 1, (page + 1) * kFloorsOfPage),
             page == pages.Selected());
  });
  ShowPage(0);
}

// `page` must be below the count worked out in `OnSetArgs`, or `first` would lie past the end of
// `RewardList`.
void PanelChallengeReward::ShowPage(int page) {
  pages.Select(page);
  const auto first = RewardList.begin() + page * kFloorsOfPage;
  // Stops at the end of the list: of 120 floors, page 2 starts at offset 100 and gets 20 rows.
  const auto end = std::ranges::next(first, kFloorsOfPage, RewardList.end());
  floors.Show(std::vector(first, end), [](FloorRow& row, const EightBattleFormationInfo& floor) {
    row.tier->SetText(floor.id);
    row.first.Show(floor.first_rewardList);
    row.always.Show(floor.rewardList);
  });
}

// --- The charms

void PanelMilitaryTacticsProp::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  server.On(Msg::Resuseeightbattleformationprop_Pb, [this](auto& reply, const Answer& answer) {
    if (reply.is_ok() != 1) return;
    // The new id is taken from the request that this answer belongs to. Refreshing then runs the
    // row filler again with the new `pid`.
    pid = ToInt(answer.Asked<Requseeightbattleformationprop_Pb>().prop_id());
    props.Refresh();
  });
}

void PanelMilitaryTacticsProp::OnSetArgs(const Args& args) {
  pid = args.Int(0);
  props.Show(All<EightBattleFormationPropInfo>(),
             [this](ItemMilitaryTacticsProp& row, const EightBattleFormationPropInfo& prop) {
               row.name->SetText(prop.name);
               row.desc->SetText(prop.desc);
               row.need->SetText(TextParts(prop.need, ':').Text(2));
               row.icon->SetSpriteName(prop.pic);
               row.levelUp->SetActive(prop.id != pid);
               // The tap comes after this filler has returned, so the lambda holds a copy of the
               // id and not the reference to the row's data.
               row.OnTap(row.levelUp, [this, id = prop.id] { Use(id); });
             });
}

// With no charm in use the request goes out at once; otherwise the player is first asked to
// confirm the replacement. `pid` is left alone here and changes when the server accepts.
void PanelMilitaryTacticsProp::Use(int id) {
  // Copies `id`, because a confirmation may come after this method has returned.
  const auto ask = [=, this] {
    Requseeightbattleformationprop_Pb request;
    request.set_prop_id(std::to_string(id));
    server.Send(Msg::Requseeightbattleformationprop_Pb, request);
  };
  pid == 0 ? ask() : Confirm(Text(kAskReplaceProp), ask);
}

}  // namespace game
