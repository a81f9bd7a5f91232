/*
 * Lets the player put together a line-up by tapping cards, which fly between the grid of all
 * members and the grid of the chosen. `hadSelectList` holds places in `memberList`, not record
 * numbers, so the list must stay as it is while the dialog is open. Every change of the choice
 * ends in `ShowCards`, which redraws both grids, and `Answer` turns the places back into records.
 */
#include "features/campaign_map/points/PanelBattleWarCardSelect.h"

#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardTexts.h"
#include "engine/motion/Tween.h"
#include "features/campaign_map/run/LogicBattle.h"

namespace game {

void PanelBattleWarCardSelect::OnInitDone() {
  OnButton("BtnTrue", [this] { Answer(); });
  OnButton("BtnBcak", [this] { Close(); });
}

void PanelBattleWarCardSelect::OnSetArgs(const Args& args) {
  memberList = GetModel<BattleModel>().GetBattleMemList();
  hadSelectList.clear();
  for (const int record : args.Value<std::vector<int>>(0)) {
    const auto member = std::ranges::find(memberList, record, &BattleMemberData::cardrecordId);
    // Records that are not in the run, or whose general has fallen, drop out of the line-up here.
    if (member != memberList.end() && !member->IsFallen())
      hadSelectList.push_back(int(member - memberList.begin()));
  }
  ShowCards();
}

void PanelBattleWarCardSelect::ShowCards() {
  cardgrid.Show(memberList, [this](MemberCell& cell, const BattleMemberData& member) {
    const bool isChosen = std::ranges::count(hadSelectList, cell.index) > 0;
    cell.GetObject().SetName(std::to_string(cell.index));
    cell.Show(member, isChosen);
    cell.card->Get<TapBox>()->SetEnabled(!member.IsFallen());
    // `isChosen` is fixed when the cell is drawn, which is why each change of the choice must
    // redraw the grid.
    cell.OnTap(cell.card,
               [this, isChosen, at = cell.index] { isChosen ? GiveBack(at) : Choose(at); });
  });
  selectgrid.Show(hadSelectList, [this](MemberCell& cell, int member) {
    cell.Show(memberList[size_t(member)], false);
    cell.OnTap(cell.card, [this, member] { GiveBack(member); });
  });
}

void PanelBattleWarCardSelect::Choose(int member) {
  if (int(hadSelectList.size()) >= CorpsDef::CORPS_SLEF_GENERAL_NUM) return Warn(kLineUpIsFull);
  // The mark shows at once, but the member joins the list only when the card has landed.
  cardgrid[member].Show(memberList[size_t(member)], true);
  FlyCardToTarget(member, cardgrid[member].GetObject().WorldPosition(), target->WorldPosition(),
                  [this, member] {
                    hadSelectList.push_back(member);
                    ShowCards();
                  });
}

void PanelBattleWarCardSelect::GiveBack(int member) {
  const auto place = std::ranges::find(hadSelectList, member);
  if (place == hadSelectList.end()) return;
  // The start of the flight has to be read before the erasure, because `ShowCards` then lays the
  // chosen cards out anew.
  const Vector3 from = selectgrid[int(place - hadSelectList.begin())].GetObject().WorldPosition();
  hadSelectList.erase(place);
  ShowCards();
  FlyCardToTarget(member, from, cardgrid[member].GetObject().WorldPosition());
}

void PanelBattleWarCardSelect::FlyCardToTarget(int member, Vector3 from, Vector3 to,
                                               std::function<void()> landed) {
  // The block lasts exactly as long as the flight and is lifted before `landed` runs.
  inFlight.emplace();
  flying->GetOrAttach<MemberCell>().Show(memberList[size_t(member)], false);
  constexpr float kFlight = 0.3f;
  Tween::MoveInWorld(*flying, to, {.from = from, .seconds = kFlight});
  const auto land = [this, landed = std::move(landed)] {
    flying->SetActive(false);
    inFlight.reset();
    if (landed) landed();
  };
  After(kFlight, land, CallClock::Real);
}

void PanelBattleWarCardSelect::Answer() {
  std::vector<int> records;
  for (const int member : hadSelectList) records.push_back(memberList[size_t(member)].cardrecordId);
  if (battleInWarSelectBack) battleInWarSelectBack(records);
  // Every general gets a new flag, not just the chosen: with 5, 8 and 9 in the table and only 8
  // chosen, 5 and 9 become false.
  for (auto& [record, fights] : GetLogic<LogicBattle>().GeneralDic())
    fights = std::ranges::count(records, record) > 0;
  Close();
}

}  // namespace game
