/*
 * Runs the tower: floors are won one after another, swept again up to the best one after a reset,
 * and ranked against the other lords. FloorsBelow is the height of the present climb and BestFloor
 * the highest floor ever reached; both lie in the role's notes, while the resets lie in the
 * numbers for today. StartFloor and EndFloor only deal with the floor right above FloorsBelow.
 * Their fights go through a Ledger of the tier "tower", so they do not disturb a fight begun in
 * the campaign.
 */
#include "app/text/Summed.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Shops.pb.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/handlers/campaign/Ledger.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Cast.h"

// The tower of the eight formations. A charm lasts until the player takes another.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr const char* kFloors = "DB/eight_battle_formation_info";
constexpr int kFreeTowerResets = 1, kBoughtTowerResets = 2;  // a day

// A count that also names the last floor won: at 7, floor 8 is next.
int& FloorsBelow(Visit& visit) { return visit.role.notes.Number("tower/climbed"); }
int& BestFloor(Visit& visit) { return visit.role.notes.Number("tower/best"); }
int& TowerCharm(Visit& visit) { return visit.role.notes.Number("tower/charm"); }
int& TowerResets(Visit& visit) { return visit.role.today.Number("tower/resets"); }

// The count goes on rising with bought resets, so the difference is cut off at 0: after 3 resets 1
// - 3 would be -2.
int FreeTowerResets(Visit& visit) { return std::max(kFreeTowerResets - TowerResets(visit), 0); }

/// Returns only those who have won a floor.
std::vector<Ranked> Climbers(Visit& visit) {
  // The other lords' floors are derived from their level and not stored: with an unlock level of
  // 20, a lord of level 41 stands at (41 - 20) / 4 = 5. The player takes part with the real best
  // floor.
  const int firstLevel = visit.realm.rows.Setting("unlock_tower_need_lv");
  auto ranking = visit.realm.cast.Ranking(
      [=](const Lord& lord) { return std::max((lord.level - firstLevel) / 4, 0); },
      BestFloor(visit));
  std::erase_if(ranking, [](const Ranked& place) { return place.value == 0; });
  return ranking;
}

// A place without a lord is the player's own, so uid and name then come from the role. The level
// shown is the floor reached.
void WriteClimber(const Ranked& place, Visit& visit, auto& record) {
  record.set_rank(place.rank);
  record.set_uid(place.lord ? place.lord->uid : visit.role.uid);
  record.set_name(place.lord ? place.lord->name : visit.Main().name());
  record.set_lv(place.value);
}

void TellTower(Visit& visit) {
  Resgeteightbattleformationinfo_Pb answer;
  // Stays 0 when the player has won no floor and so is missing from the ranking.
  answer.set_rank(0);
  for (const Ranked& place : Climbers(visit)) {
    if (place.rank <= 3) WriteClimber(place, visit, *answer.add_tower3rankinfo());
    if (!place.lord) answer.set_rank(place.rank);
  }
  answer.set_reset_num(FreeTowerResets(visit));
  // The free reset uses up none of the bought ones: after 0 or 1 resets 2 can still be bought,
  // after 2 one, after 3 none.
  answer.set_buy_num(kBoughtTowerResets - std::max(TowerResets(visit) - kFreeTowerResets, 0));
  answer.set_cur_stage(FloorsBelow(visit) + 1);
  answer.set_max_level(BestFloor(visit));
  answer.set_prop_id(TowerCharm(visit));
  visit.Answer(Msg::Resgeteightbattleformationinfo_Pb, answer);
}

void TellClimbers(Visit& visit) {
  Resgetrankinfo_Pb answer;
  for (const Ranked& place : Climbers(visit))
    WriteClimber(place, visit, *answer.add_towerrankinfo());
  visit.Answer(Msg::Resgetrankinfo_Pb, answer);
}

void TellFreeTowerResets(Visit& visit) {
  Resgetresetnum_Pb answer;
  const bool isOpen = visit.Level() >= visit.realm.rows.Setting("unlock_tower_need_lv");
  answer.set_reset_num(isOpen ? FreeTowerResets(visit) : 0);
  visit.Answer(Msg::Resgetresetnum_Pb, answer);
}

void ResetTower(Visit& visit) {
  // A climb that has not begun would waste a reset.
  if (FloorsBelow(visit) == 0) return visit.Refuse();
  if (TowerResets(visit) >= kFreeTowerResets + kBoughtTowerResets)
    return visit.Refuse(NoAttemptsLeft);
  const ItemData price(ItemType::Gold, 0, visit.realm.rows.Setting("tower_reset_gold"));
  // Gold is asked for only once the free reset of the day is used; until then Pay is not called.
  if (FreeTowerResets(visit) == 0 && !visit.Pay({price})) return;
  ++TowerResets(visit);
  // BestFloor keeps its value, and this gap is what SweepTower can then sweep.
  FloorsBelow(visit) = 0;
}

void BuyTowerCharm(const Requseeightbattleformationprop_Pb& asked, Visit& visit) {
  const int id = engine::ToInt(asked.prop_id());
  const auto charm = visit.realm.rows.Find("DB/eight_battle_formation_prop", id);
  // Refusing the charm that is already worn keeps the player from paying for it twice.
  if (!charm || id == TowerCharm(visit)) return visit.Refuse();
  if (visit.Pay(charm->ItemsIn("need"))) TowerCharm(visit) = id;
}

void SweepTower(Visit& visit) {
  // Nothing is left to sweep once the climb has reached the best floor.
  if (FloorsBelow(visit) >= BestFloor(visit)) return visit.Refuse(kNotClearedYet);
  Items pay;
  for (const Row& floor : visit.realm.rows.All(kFloors)) {
    const int id = floor.Int("id");
    // With 3 floors below and a best of 7, floors 4 to 7 pay their plain reward. The first reward
    // is not paid again.
    if (id > FloorsBelow(visit) && id <= BestFloor(visit))
      pay = Summed(pay, floor.ItemsIn("reward"));
  }
  // Must come before the next line, which closes the gap that is being counted.
  CountDeed(Deed::TowerFloor, visit, BestFloor(visit) - FloorsBelow(visit));
  FloorsBelow(visit) = BestFloor(visit);
  Reseightbattleformationcommonraid_Pb answer;
  answer.set_id(FloorsBelow(visit) + 1);
  WriteItems(pay, *answer.mutable_towerraiditem());
  visit.Answer(Msg::Reseightbattleformationcommonraid_Pb, answer);
  visit.Give(pay);
}

void StartFloor(const Reqstartwar_Pb& asked, Visit& visit) {
  if (visit.Level() < visit.realm.rows.Setting("unlock_tower_need_lv"))
    return visit.Refuse(TooLowLevel);
  const Side ours = SideOf(visit);
  // Only the floor right above may be fought, and it must have a row, so the climb ends at the top
  // of the table.
  if (asked.id() != FloorsBelow(visit) + 1 || !visit.realm.rows.Find(kFloors, asked.id()) ||
      ours.generals.empty()) {
    return visit.Refuse();
  }
  // A cost of 0 makes Begin skip the payment and return true, so its result needs no check.
  Ledger("tower", visit).Begin(asked.id(), 0);
  Resstartwar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(ours);
  visit.Answer(Msg::ResEightbattleformationStartWar, answer);
}

void EndFloor(const Reqendwar_Pb& asked, Visit& visit) {
  // Checked ahead of Win, which clears the begun fight even when it refuses; a report for another
  // floor thus leaves the fight standing.
  if (asked.id() != FloorsBelow(visit) + 1) return visit.Refuse();
  // Win returns false for a repeated win, so only a missing value may be taken as a refusal.
  if (!Ledger("tower", visit).Win(asked).has_value()) return;
  const Row floor = *visit.realm.rows.Find(kFloors, asked.id());
  // Compares with the best floor before it is raised below. Floors won again after a reset do not
  // pay the first reward.
  const bool isFirst = asked.id() > BestFloor(visit);
  FloorsBelow(visit) = asked.id();
  if (isFirst) BestFloor(visit) = asked.id();
  const Items pay =
      Summed(floor.ItemsIn("reward"), isFirst ? floor.ItemsIn("first_reward") : Items());
  Ressendeightbattleformation_Pb answer;
  answer.set_stage_id(asked.id() + 1);
  WriteItems(pay, *answer.mutable_towerwaritem());
  visit.Answer(Msg::ResEightbattleformationStartEnd, answer);
  visit.Give(pay);
  CountDeed(Deed::TowerFloor, visit);
}

}  // namespace

void AddTower(Handlers& handlers) {
  handlers.On(Msg::Reqgeteightbattleformationinfo_Pb, TellTower);
  handlers.On(Msg::Reqgetrankinfo_Pb, TellClimbers);
  handlers.On(Msg::Reqgetresetnum_Pb, TellFreeTowerResets);
  handlers.On(Msg::Reqreseteightbattleformationinfo, ResetTower);
  handlers.On(Msg::Requseeightbattleformationprop_Pb, BuyTowerCharm);
  handlers.On(Msg::Reqeightbattleformationcommonraid_Pb, SweepTower);
  handlers.On(Msg::ReqEightbattleformationStartWar, StartFloor);
  handlers.On(Msg::ReqEightbattleformationStartEnd, EndFloor);
  handlers.OnStart([](Visit& visit) {
    // Setting both numbers puts a veteran before floor 6 with nothing left to sweep.
    if (visit.role.IsVeteran()) FloorsBelow(visit) = BestFloor(visit) = 5;
  });
}

}  // namespace game::world
