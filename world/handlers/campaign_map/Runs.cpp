// Runs on the campaign map: their start, their points, their fights and their end.
#include "engine/text/Format.h"
#include "world/handlers/campaign_map/CampaignMapHandlers.h"
#include "world/handlers/campaign_map/Run.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;

// The first is sent for any status but NoRun, so a failed, left or cleared run also blocks a new
// one until EndRun has closed it.
constexpr Report kRunIsUnderWay{2403}, kNobodyCanFight{2405};
// A supply restores a fifth of the whole life, 2000 of 10000.
constexpr int kMostOnRun = 10, kLifeOfSupply = Run::kWholeLife / 5;
// Holds the foes as the client last reported them. Run::WalkTo clears this note under the same
// key, spelled out there, so both must change together.
constexpr const char* kFoesLeft = "campaign_map/foes";
constexpr const char* kFighters = "campaign_map/fighters";  // of the fight that has begun

// The highest difficulty cleared in a campaign; 0 stands for none.
int& BestOf(int campaign, Visit& visit) {
  return visit.role.notes.Number(engine::Format("campaign_map/best/{0}", campaign));
}

/// Returns the entry of a difficulty in a column that reads "difficulty:...|...".
TextParts OfDifficulty(const Row& campaign, const char* column, int difficulty) {
  // In "1:10|2:30" difficulty 2 finds the entry "2:30", whose Int(1) is 30.
  for (const TextParts& entry : TextParts::Entries(campaign.Text(column))) {
    if (entry.Int(0) == difficulty) return entry;
  }
  return TextParts("", ':');
}

void StartRun(const Reqstartbattle_Pb& asked, Visit& visit) {
  Run run(visit);
  if (run.state.status() != Run::NoRun) return visit.Refuse(kRunIsUnderWay);
  // The war is set first because War() looks it up by the state.
  run.state.set_b_w_id(engine::ToInt(asked.id()));
  const auto war = run.War();
  if (!war || asked.mem().empty() || asked.mem_size() > kMostOnRun) return visit.Refuse();
  const Row campaign = *visit.realm.rows.Find("DB/battle", war->Int("b_id"));
  const int difficulty = war->Int("lv");
  if (visit.Level() < OfDifficulty(campaign, "lv", difficulty).Int(1))
    return visit.Refuse(TooLowLevel);
  // The entry reads "difficulty:type:id:number", hence the price starts at index 1.
  const TextParts need = OfDifficulty(campaign, "need", difficulty);
  Items price{{need.Int(1), need.Int(2), need.Int(3)}};
  // The gold for doubling joins the same price, so one payment covers both.
  if (asked.double_() == 1)
    price.emplace_back(ItemType::Gold, 0, OfDifficulty(campaign, "double_need", difficulty).Int(1));
  if (!visit.Pay(price)) return;

  run.members.clear_battlemem();
  for (const int record : asked.mem()) {
    // Member() already sees the cards added in earlier rounds, so a card listed twice is refused
    // as well as one he does not have.
    if (!visit.Card(record) || run.Member(record)) return visit.Refuse();
    Battlemem& member = *run.members.add_battlemem();
    member.set_card_id(record);
    member.set_red(Run::kWholeLife);
    member.set_blue(0);
    // Until a first fight sets this to 1, StartRunFight leaves the general's life and blue as
    // SideOf made them.
    member.set_is_use(0);
  }
  run.state.set_status(Run::UnderWay);
  run.state.set_is_double(asked.double_() == 1);
  run.state.set_help("0");
  // EndRun leaves "0" in the way, which would otherwise stand before the first step.
  run.state.clear_way();
  run.WalkTo(*run.StepOfRoute(1));
  visit.Answer(Msg::Resupuserbattle_Pb, run.Told());
  CountDeed(Deed::CampaignRun, visit);
}

// --- Points

void TakeNextStep(Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  const Run::Point here = run.Here();
  const auto next = run.StepOfRoute(here.step + 1);
  // A road may be left without being entered; every other kind has to be Done first. At the end of
  // the route there is no next row, so the step is refused as well.
  if (!next || (here.kind != Run::Road && here.progress != Run::Done)) return visit.Refuse();
  // This comes only now, since the dialog of a supply fills the bars from the life before it.
  if (here.kind == Run::Supply) {
    for (Battlemem& member : *run.members.mutable_battlemem()) {
      // A fallen general gets nothing from a supply. One at 3000 rises to 5000, one at 9000 stops
      // at 10000.
      if (member.red() > 0) member.set_red(std::min(member.red() + kLifeOfSupply, Run::kWholeLife));
    }
    visit.Tell(Msg::Resupbattlemem_Pb, Resupbattlemem_Pb(run.members));
  }
  run.WalkTo(*next);
  visit.Answer(Msg::Resupuserbattle_Pb, run.Told());
}

/// Nobody comes to help himself.
int HelperFor(const Run& run, Visit& visit) {
  const Row war = run.War().value();
  const Row helper = visit.realm.rows.Npc(war.Int("helper")).value();
  // Generals are compared, not cards, so the helper's general counts as present whatever the
  // quality of his card.
  const bool isOnRun = std::ranges::any_of(run.members.battlemem(), [&](const Battlemem& member) {
    const Gbagitem* card = visit.Card(member.card_id());
    return card && GeneralOf(card->c_id()) == helper.Int("g_id");
  });
  return war.Int(isOnRun ? "other_helper" : "helper");
}

/// Makes the present point do what one of this kind does, and returns what it holds.
Resentrypoint_Pb Happen(Run::Kind kind, Run& run, Visit& visit) {
  // EnterPoint passes the point's own kind, DrawEvent the kind of the event drawn. Both get the
  // same effects, and each sends the returned point under its own message.
  Resentrypoint_Pb point;
  point.set_point_type(kind);
  point.set_war(0);
  point.set_help(0);
  point.set_range(0);
  Run::Point here = run.Here();
  // The kind is stored with the point, so that TakeNextStep and EndRunFight later treat a drawn
  // supply or final fight like a fixed one.
  here.kind = kind;
  // Done is the default for kinds that are over once entered, such as a supply or a chest. The
  // branches below override it where the player still has something to do.
  here.progress = Run::Done;
  if (kind == Run::Battle || kind == Run::Final) {
    point.set_war(run.KeyOfPoint());
    here.progress = Run::AwaitsFight;
  } else if (kind == Run::Chest) {
    // The key is the war times 100 plus the last two digits of the point: war 12 and point 305
    // give 1205. Without a row the box stays empty.
    if (const auto chest = visit.realm.rows.Find("DB/battle_reward_info", run.KeyOfPoint()))
      WriteItems(run.Pay(chest->ItemsIn("reward")), *point.mutable_box());
  } else if (kind == Run::Help) {
    point.set_help(HelperFor(run, visit));
    run.state.set_help(std::to_string(point.help()));
  } else if (kind == Run::Revive) {
    // With nobody wounded the point is Done at once, since ReviveGeneral accepts only a wounded
    // general and the run could not go on.
    if (std::ranges::any_of(run.members.battlemem(), Run::IsWounded))
      here.progress = Run::AwaitsRevive;
  } else if (kind == Run::Exit) {
    // From here on IsUnderWay refuses further steps, while EndRun still pays the prize for this
    // status.
    run.state.set_status(Run::Left);
  } else if (kind == Run::Random) {
    // Entered means that the event is still to be drawn; DrawEvent asks for exactly this.
    here.progress = Run::Entered;
  }
  // This comes after the branches, which settle the progress, and before Tell, so that the client
  // hears the new state and the winnings of a chest.
  run.SetHere(here);
  run.Tell();
  return point;
}

void EnterPoint(Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  // Entering moves the point past Reached, so a chest cannot be opened twice by entering again.
  if (run.Here().progress != Run::Reached) return visit.Refuse();
  visit.Answer(Msg::Resentrypoint_Pb, Happen(run.Here().kind, run, visit));
}

/// A random point's row lists its events in the column "events". Only the first draw counts.
void DrawEvent(Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  const auto step = run.StepOfRoute(run.Here().step);
  // Happen replaces the kind Random with the event's kind, so a repeated request normally ends
  // here.
  if (!step || run.Here().kind != Run::Random || run.Here().progress != Run::Entered)
    return visit.Refuse(HadAlready);
  const std::vector<int> events = ParseInts(step->Text("events"));
  // at() throws if the list is empty or the index lies outside it.
  const int id = events.at(size_t(visit.Chance(int(events.size()))));
  const Row event = *visit.realm.rows.Find("DB/battle_event", id);
  Resentrypoint_Pb point = Happen(Run::Kind(event.Int("p_type")), run, visit);
  // Happen has set the range to 0, so the event's id can only be filled in afterwards.
  point.set_range(id);
  visit.Answer(Msg::ReRandomsentrypoint_Pb, point);
}

/// The only wounded general may have been let go at the physician's. Then there is nobody left to
/// choose.
void TellMembers(Visit& visit) {
  Run run(visit);
  visit.Answer(Msg::Resupbattlemem_Pb, Resupbattlemem_Pb(run.members));
  // The status is read directly because IsUnderWay would send a refusal, and asking for the
  // members without a run is allowed.
  if (run.state.status() != Run::UnderWay) return;
  Run::Point here = run.Here();
  if (here.progress != Run::AwaitsRevive ||
      std::ranges::any_of(run.members.battlemem(), Run::IsWounded))
    return;
  // If the point stayed at AwaitsRevive, TakeNextStep would refuse to go on and ReviveGeneral
  // would find nobody to accept.
  here.progress = Run::Done;
  run.SetHere(here);
  run.Tell();
}

void ReviveGeneral(const Requserelive_Pb& asked, Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  Run::Point here = run.Here();
  Battlemem* member = run.Member(asked.id());
  // A fallen general, with life 0, counts as wounded too and can be chosen.
  if (here.progress != Run::AwaitsRevive || !member || !Run::IsWounded(*member))
    return visit.Refuse();
  member->set_red(Run::kWholeLife);
  // One general per point: a second choice no longer finds AwaitsRevive.
  here.progress = Run::Done;
  run.SetHere(here);
  visit.Answer(Msg::Resuserelive_Pb, Granted());
  visit.Tell(Msg::Resupbattlemem_Pb, Resupbattlemem_Pb(run.members));
  run.Tell();
}

// --- Fights

void StartRunFight(const Reqstartbattlewar_Pb& asked, Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  if (run.Here().progress != Run::AwaitsFight) return visit.Refuse();
  std::vector<int> living;
  for (const int record : asked.atk()) {
    // Cards that are not on the run or have fallen are dropped without a refusal; only an empty
    // side is refused below.
    if (run.Member(record) && run.Member(record)->red() > 0) living.push_back(record);
  }
  Side ours = SideOf(visit, living);
  if (ours.generals.empty()) return visit.Refuse(kNobodyCanFight);
  std::string fighters;
  for (Generalinfo_Pb& general : ours.generals) {
    const Battlemem& member = *run.Member(general.id());
    Append(fighters, std::to_string(general.id()));
    if (member.is_use() != 1) continue;
    // Life on the run is a share of 10000: with a maximum of 50000 and 2500 left he starts at
    // 12500. The product is taken in 64 bits because it can exceed an int. At least 1 remains, so
    // rounding down does not turn a living general into a fallen one.
    general.set_red(std::max(int(int64_t{general.max_red()} * member.red() / Run::kWholeLife), 1));
    general.set_blue(member.blue());
  }
  // EndRunFight changes only the generals noted here.
  visit.role.notes.Text(kFighters) = fighters;
  if (asked.help() != 0) {
    // The helper must be the one the run holds. Setting it back to "0" lets him serve in one fight
    // only.
    if (run.state.help() != std::to_string(asked.help())) return visit.Refuse();
    run.state.set_help("0");
  }
  const std::string foes = visit.role.notes.Text(kFoesLeft);
  Resstartbattlewar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(ours);
  answer.set_help(asked.help());
  answer.set_war(run.KeyOfPoint());
  answer.set_npc_info(foes.empty() ? "0" : foes);
  visit.Answer(Msg::Resstartbattlewar_Pb, answer);
}

/// The fight is won if no foe is left.
void EndRunFight(const Reqendbattlewar_Pb& asked, Visit& visit) {
  Run run(visit);
  if (!run.IsUnderWay()) return;
  Run::Point here = run.Here();
  // The note is emptied as it is read, so each report needs a fight begun before it.
  const std::vector<int> fighters = ParseInts(std::exchange(visit.role.notes.Text(kFighters), ""));
  if (here.progress != Run::AwaitsFight || fighters.empty()) return visit.Refuse();
  for (const TextParts& told : TextParts::Entries(asked.atk(), '|', ':', 3)) {
    Battlemem* member = run.Member(told.Int(0));
    // Entries for generals who were not sent into this fight are skipped.
    if (!member || std::ranges::count(fighters, told.Int(0)) == 0) continue;
    // The reported life is a share of 10000 as well and is kept within 0 and 10000.
    member->set_red(std::clamp(told.Int(1), 0, Run::kWholeLife));
    member->set_blue(std::max(told.Int(2), 0));
    // From now on StartRunFight takes this general's life and blue from the run.
    member->set_is_use(1);
  }
  Resendbattlewar_Pb answer;
  if (asked.dfd() == "0") {
    const auto foes = visit.realm.rows.Find(
        engine::Format("DB/battle_npc_mem_{0}", run.state.b_w_id()), run.KeyOfPoint());
    if (foes) WriteItems(run.Pay(foes->ItemsIn("reward")), *answer.mutable_battleget());
    here.progress = Run::Done;
    run.SetHere(here);
    // Only the final fight clears the run; after any other the player walks on with TakeNextStep.
    if (here.kind == Run::Final) run.state.set_status(Run::Cleared);
  } else {
    // The point stays at AwaitsFight, so he can fight again, and the next fight is told these
    // foes.
    visit.role.notes.Text(kFoesLeft) = asked.dfd();
  }
  const auto stands = [](const Battlemem& member) { return member.red() > 0; };
  // A run just cleared stays cleared even if nobody is left standing.
  if (run.state.status() == Run::UnderWay && std::ranges::none_of(run.members.battlemem(), stands))
    run.state.set_status(Run::Failed);
  visit.Answer(Msg::Resendbatlewar_Pb, answer);
  run.Tell();
}

// --- The end

/// A run that has reached the end of its route pays its prize; one that is given up does not.
void EndRun(Visit& visit) {
  Run run(visit);
  Resendbattlewar_Pb answer;
  const auto war = run.War();
  // A run still under way or failed gets no prize. Once the status is NoRun, a repeated request
  // pays nothing either.
  if (war && (run.state.status() == Run::Cleared || run.state.status() == Run::Left))
    WriteItems(run.Pay(war->ItemsIn("reward")), *answer.mutable_battleget());
  if (war && run.state.status() == Run::Cleared) {
    int& best = BestOf(war->Int("b_id"), visit);
    // The maximum keeps an easier run from lowering the record. A run ended through an exit is
    // paid but does not count here.
    best = std::max(best, war->Int("lv"));
  }
  // The status is reset only now, since the prize and the record depend on it.
  run.state.set_status(Run::NoRun);
  run.state.set_b_w_id(0);
  run.state.set_way("0");
  run.state.set_help("0");
  run.members.clear_battlemem();
  visit.Answer(Msg::Resendbattlewar_Pb, answer);
  run.Tell();
}

void TellBestDifficulties(Visit& visit) {
  Resgetoverbattle_Pb answer;
  for (const Row& campaign : visit.realm.rows.All("DB/battle")) {
    const int best = BestOf(campaign.Int("id"), visit);
    if (best == 0) continue;
    Overbattle& cleared = *answer.add_overbattle();
    cleared.set_b_id(campaign.Int("id"));
    cleared.set_max_lv(best);
  }
  visit.Answer(Msg::Resgetoverbattle_Pb, answer);
}

}  // namespace

void AddRuns(Handlers& handlers) {
  handlers.On(Msg::Reqgetuserbattle_Pb,
              [](Visit& visit) { visit.Answer(Msg::Resupuserbattle_Pb, Run(visit).Told()); });
  handlers.On(Msg::Reqstartbattle_Pb, StartRun);
  handlers.On(Msg::Reqnextstep_Pb, TakeNextStep);
  handlers.On(Msg::Reqentrypoint_Pb, EnterPoint);
  handlers.On(Msg::Requserange_Pb, DrawEvent);
  handlers.On(Msg::Requserelive_Pb, ReviveGeneral);
  handlers.On(Msg::Reqgetbattlemem_Pb, TellMembers);
  handlers.On(Msg::Reqstartbattlewar_Pb, StartRunFight);
  // This name and the one below differ by a single letter: "batlewar" ends one fight, "battlewar"
  // ends the whole run. Their answers are told apart in the same way.
  handlers.On(Msg::Reqendbatlewar_Pb, EndRunFight);
  handlers.On(Msg::Reqendbattlewar_Pb, EndRun);
  handlers.On(Msg::Reqgetoverbattle, TellBestDifficulties);
}

}  // namespace game::world
