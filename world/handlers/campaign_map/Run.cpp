/*
 * Keeps one player's campaign run inside his stored game messages and offers the steps that the
 * request handlers build on. The constructor binds references to the stored state and members, so
 * whatever a method sets is kept without a separate save. The way is a text that grows by one
 * entry per step: WalkTo appends, Here reads the last entry and SetHere rewrites it. Rewards go
 * through Pay, which counts the day's winnings, and Told reports those counters together with the
 * state.
 */
#include "world/handlers/campaign_map/Run.h"

#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"
#include "world/rules/Claims.h"
#include "world/rules/Rounds.h"

namespace game::world {
namespace {

constexpr Report kNoRunUnderWay{2404};

std::string Written(const Run::Point& point) {
  return engine::Format("{0}:{1}:{2}:{3}", point.step, point.id, int(point.progress),
                        int(point.kind));
}

/// The most of each kind that runs pay in a day.
std::map<int, int> LimitsOfRuns(Visit& visit) {
  Rows& rows = visit.realm.rows;
  std::map<int, int> limits;
  // With a base of 1:100 and a VIP addition of 1:50, kind 1 ends at 150.
  for (const TextParts& base : TextParts::Entries(rows.SettingText("battle_get_max")))
    limits[base.Int(0)] = base.Int(1);
  const auto vip = rows.Find("DB/vip_info", visit.Main().vip_lv(), "lv");
  for (const TextParts& more : TextParts::Entries(vip ? vip->Text("battle_get_add") : "")) {
    // A kind without a base limit is unlimited in Pay, so an addition alone must not create a
    // limit for it.
    if (limits.contains(more.Int(0))) limits[more.Int(0)] += more.Int(1);
  }
  return limits;
}

}  // namespace

Run::Run(Visit& visit)
    : state(visit.role.game.Change(Msg::Reqgetuserbattle_Pb)),
      members(visit.role.game.Change(Msg::Reqgetbattlemem_Pb)),
      visit(visit) {
  // Whoever has been let go meanwhile is no longer on it.
  const auto isGone = [&](const auto& member) { return !visit.Card(member.card_id()); };
  auto& all = *members.mutable_battlemem();
  all.erase(std::remove_if(all.begin(), all.end(), isGone), all.end());
}

bool Run::IsUnderWay() const {
  // The row of the war is checked too, because StepOfRoute dereferences War() without asking.
  if (state.status() == UnderWay && War()) return true;
  visit.Refuse(kNoRunUnderWay);
  return false;
}

std::optional<Row> Run::StepOfRoute(int step) const {
  return visit.realm.rows.FindWhere("DB/battle_route",
                                    {{"id", War()->Int("route")}, {"step", step}});
}

Run::Point Run::Here() const {
  // Without a '|' rfind gives npos, and npos + 1 wraps to 0, so a way of one step is read whole.
  // From "1:101:2:0|2:102:0:4" this takes step 2, point 102, Reached, Battle.
  const TextParts last(state.way().substr(state.way().rfind('|') + 1), ':');
  return {last.Int(0), last.Int(1), Progress(std::clamp<int>(last.Int(2), Reached, AwaitsRevive)),
          Kind(std::clamp<int>(last.Int(3), Road, Random))};
}

void Run::SetHere(const Point& point) {
  // Keeps everything up to the last '|' and replaces the rest, so earlier steps stay as they were
  // left.
  state.set_way(state.way().substr(0, state.way().rfind('|') + 1) + Written(point));
}

void Run::WalkTo(const Row& step) {
  Append(*state.mutable_way(),
         Written({step.Int("step"), step.Int("p_id"), Reached, Kind(step.Int("p_type"))}));
  // The foes noted belong to the point being left. StartRunFight would otherwise report them at
  // the new one.
  visit.role.notes.Text("campaign_map/foes").clear();
}

ProtocolBuf::Battlemem* Run::Member(int record) {
  auto& all = *members.mutable_battlemem();
  const auto found = std::ranges::find(all, record, &ProtocolBuf::Battlemem::card_id);
  return found == all.end() ? nullptr : &*found;
}

int& Run::WonToday(int kind) const {
  return visit.role.today.Number(engine::Format("campaign_map/won/{0}", kind));
}

Items Run::Pay(Items reward) {
  // Doubling comes before the limits, so a doubled reward cannot exceed them either.
  reward = Times(WithIncomeEvent(reward, "battle", visit), state.is_double() == 1 ? 2 : 1);
  const std::map<int, int> limits = LimitsOfRuns(visit);
  for (ItemData& item : reward) {
    if (!limits.contains(int(item.type))) continue;
    int& won = WonToday(int(item.type));
    // With a limit of 100, 80 won and 30 offered, 20 are paid and the counter reaches 100. The
    // counter is a reference, so a second item of the same type sees what the first one used up.
    item.num = std::min(item.num, std::max(limits.at(int(item.type)) - won, 0));
    won += item.num;
  }
  std::erase_if(reward, [](const ItemData& item) { return item.num < 1; });
  visit.Give(reward);
  return reward;
}

ProtocolBuf::Resupuserbattle_Pb Run::Told() const {
  ProtocolBuf::Resupuserbattle_Pb told = state;
  // The winnings are written afresh into the copy, and the stored state is not touched.
  told.clear_get_reward();
  for (const auto& [kind, most] : LimitsOfRuns(visit))
    Append(*told.mutable_get_reward(), engine::Format("{0}:{1}", kind, WonToday(kind)));
  return told;
}

}  // namespace game::world
