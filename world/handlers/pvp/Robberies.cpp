/*
 * Shows a player the carriages on the road, lets him look one up, ambush it and buy off the rest
 * that follows. A lord's carriage is not stored: its run is worked out from the clock and the
 * lord's level, and what is kept is a short note of the robberies it has suffered. An ambush takes
 * two messages. The start checks the target and writes it to a note, and the end takes that note
 * away, compares it with the id sent and pays the loot of a won fight. The player's own carriage,
 * rest and earnings are reached through Escorter.
 */
#include "world/handlers/pvp/Escorter.h"
#include "world/rules/lords/Guilds.h"

// The road. Each lord sends a carriage every six minutes, and it is under way for five of them.

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kCarriageHasArrived{2718}, kRobbedEnough{2719}, kIsProtected{2720},
    kStillResting{2721};
// The carriage that is being fought for: "id:carriage:load", and a lord's ":arrival".
constexpr const char* kAmbush = "escort/ambush";
constexpr int kBetweenRuns = 6 * kMinute, kLengthOfRun = 5 * kMinute, kProtection = kMinute;
constexpr int kLordsOnRoad = 7;

/// The latest carriage of a lord.
class LordsRun {
 public:
  // The level shifts each lord's timetable, so that lords of different levels do not all set out
  // at once. The run's number is the count of whole periods in the shifted time, and it stays the
  // same until the next carriage leaves.
  LordsRun(const Lord& lord, Visit& visit)
      : lord(lord),
        shift(lord.level * 97),
        number((visit.Now() + shift) / kBetweenRuns),
        robbed(visit.role.today.Text("escort/robbed/" + lord.uid)) {}

  // Departure is number * kBetweenRuns - shift, the moment at which the division above moves on to
  // this number. In the last minute of a period the arrival therefore lies in the past.
  int Arrival() const { return number * kBetweenRuns - shift + kLengthOfRun; }
  // Carriages go from 1 to 5, and a lord's next run brings the next one: level 10 on run 7 gives
  // 17 % 5 + 1 = 3, and run 8 gives 4.
  int Carriage() const { return (number + lord.level) % 5 + 1; }
  int Load() const { return kLoadOfQuality * Carriage(); }
  int Robberies() const { return Noted(1); }
  int ProtectedUntil() const { return Noted(2); }
  // Writes the note afresh under the present run's number, so a note of an older run is replaced
  // and counting starts at 1.
  void CountRobbery(int now) {
    robbed = Format("{0}:{1}:{2}", number, Robberies() + 1, now + kProtection);
  }

  const Lord& lord;

 private:
  // A note belongs to one run. If it says "41:2:..." and the present run is 42, robberies and
  // protection both read as 0, so nothing has to be cleared when a new carriage sets out.
  int Noted(int field) const {
    const TextParts note(robbed, ':');
    return note.Int(0) == number ? note.Int(field) : 0;
  }

  // Members are set in the order of their declaration, and number is computed from shift, so shift
  // must stay in front.
  const int shift, number;
  std::string& robbed;  // "number:robberies:protected until"
};

void ListCarriages(Visit& visit) {
  const Escorter player(visit);
  Rescanintercept_Pb answer;
  const auto list = [&](const std::string& uid, int carriage, int arrival, std::string name,
                        int bonusEnd, int guild) {
    // The line is split at colons by its reader, so a colon in a name would push the later fields
    // out of place.
    std::erase(name, ':');
    if (arrival > visit.Now())
      answer.add_intercept_list(
          Format("{0}:{1}:{2}:{3}:{4}:{5}", uid, carriage, arrival, name, bonusEnd, guild));
  };
  for (const Lord* lord : visit.realm.cast.Near(visit.Level(), kLordsOnRoad)) {
    const LordsRun run(*lord, visit);
    // The player's bonus time is shown on lords of his own country, and 0 on the others.
    const int bonusEnd = lord->country == visit.Main().country() ? player.bonusEnd : 0;
    list(lord->uid, run.Carriage(), run.Arrival(), lord->name, bonusEnd, GuildIdOf(*lord, visit));
  }
  list(visit.role.uid, player.carriage, player.arrival, visit.Main().name(), player.bonusEnd,
       visit.Main().union_id());
  visit.Answer(Msg::Rescanintercept_Pb, answer);
}

void TellCarriage(const Reqonlyuid_Pb& asked, Visit& visit) {
  const Escorter player(visit);
  Resinterceptinfo_Pb answer;
  answer.set_uid(asked.id());
  if (const Lord* lord = visit.realm.cast.Find(asked.id())) {
    const LordsRun run(*lord, visit);
    answer.set_name(lord->name);
    answer.set_lv(lord->level);
    answer.set_head(lord->Head());
    answer.set_c_lv(lord->level / 3);
    answer.set_c_id(run.Carriage());
    answer.set_carry_num(run.Load());
    answer.set_end_time(run.Arrival());
    answer.set_vic_num(run.Robberies());
    answer.set_next_vic_time(run.ProtectedUntil());
    answer.set_help_name("");
  } else if (asked.id() == visit.role.uid && player.IsOut()) {
    answer.set_name(visit.Main().name());
    answer.set_lv(visit.Level());
    answer.set_head(visit.Main().head());
    answer.set_c_lv(player.Level());
    answer.set_c_id(player.carriage);
    answer.set_carry_num(player.Load());
    answer.set_end_time(player.arrival);
    // The pointer test becomes 0 or 1, as the player's carriage has at most one robber to show.
    answer.set_vic_num(player.Robber() != nullptr);
    answer.set_next_vic_time(0);
    answer.set_help_name(player.Helper() ? player.Helper()->name : "");
  } else {
    return visit.Refuse(kCarriageHasArrived);
  }
  visit.Answer(Msg::Resinterceptinfo_Pb, answer);
}

/// The rest begins with the fight, however that ends.
void StartAmbush(const Reqstartintercept_Pb& asked, Visit& visit) {
  Rows& rows = visit.realm.rows;
  const Escorter player(visit);
  const Side ours = SideNamed(asked.atk_id(), visit);
  if (ours.generals.empty()) return visit.Refuse(kLineUpIsEmpty);
  if (visit.Now() < player.restEnd) return visit.Refuse(kStillResting);
  Resstartintercept_Pb answer;
  // An NPC target leaves lord null on purpose, so that its id is looked up in the carry_npc table
  // below and not among the lords.
  if (const Lord* lord = asked.npc() == 1 ? nullptr : visit.realm.cast.Find(asked.id())) {
    const LordsRun run(*lord, visit);
    if (visit.Now() >= run.Arrival()) return visit.Refuse(kCarriageHasArrived);
    if (run.Robberies() >= rows.Setting("carry_victim_max_num")) return visit.Refuse(kRobbedEnough);
    if (visit.Now() < run.ProtectedUntil()) return visit.Refuse(kIsProtected);
    // EndAmbush pays from this note and not from a new LordsRun, because the lord's run may have
    // changed by then. A new ambush overwrites the note of one that was not ended.
    player.notes.Text(kAmbush) =
        Format("{0}:{1}:{2}:{3}", lord->uid, run.Carriage(), run.Load(), run.Arrival());
    answer.set_name(lord->name);
    *answer.mutable_warcorpsinfo_pb() = Fight(ours, SideOf(visit, *lord));
  } else if (const auto npc = rows.Find("DB/carry_npc", engine::ToInt(asked.id()));
             npc && asked.npc() == 1) {
    player.notes.Text(kAmbush) =
        Format("{0}:{1}:{2}", npc->Int("id"), npc->Int("c_id"), npc->Int("num"));
    answer.set_name(npc->Text("name"));
    *answer.mutable_warcorpsinfo_pb() = Fight(ours);
  } else {
    return visit.Refuse(kCarriageHasArrived);
  }
  // The talent shortens the rest by a percentage: a setting of 10 minutes with 20 percent leaves
  // 10 * 80 / 100 = 8 minutes. This comes after the refusals, so an ambush that is turned down
  // costs no rest.
  const int rest = rows.Setting("carry_max_intercept_time") * kMinute;
  player.restEnd = visit.Now() + rest * (100 - player.Percent(Talent::ShortRest)) / 100;
  ++visit.role.today.Number("escort/ambushes");
  answer.set_id(asked.id());
  answer.set_is_npc(asked.npc());
  visit.Answer(Msg::Resstartintercept_Pb, answer);
}

void EndAmbush(const Reqendintercept_Pb& asked, Visit& visit) {
  const Escorter player(visit);
  // Taking the note out while reading it means that a fight is settled once at most. A repeated
  // message finds it empty and is refused, and so is one with another id, which uses up the note
  // as well.
  const TextParts ambush(std::exchange(player.notes.Text(kAmbush), ""), ':');
  if (ambush.Count() == 0 || ambush.Text(0) != asked.id()) return visit.Refuse(kNoFightIsOn);
  Resendintercept_Pb answer;
  answer.set_is_win(IsWon(asked.endwar_pb()));
  answer.set_carry_num(answer.is_win() ? ambush.Int(2) * player.Share() / 100 : 0);
  if (answer.is_win()) {
    const Row carriage = visit.realm.rows.Find(kCarriages, ambush.Int(1)).value();
    // The share is taken first and the talent then raises what is left: 200 at a share of 50
    // percent is 100, and a talent of 10 percent makes it 110.
    Items loot = PercentOf(PercentOf(carriage.ItemsIn("change_reward"), player.Share()),
                           100 + player.Percent(Talent::Loot));
    loot.emplace_back(ItemType::EscortExp, 1, carriage.Int("atk_exp"));
    player.delivered += answer.carry_num();
    // After a long fight his next carriage may be on the road, which has lost nothing.
    const Lord* lord = visit.realm.cast.Find(asked.id());
    if (lord && visit.Now() < ambush.Int(3)) LordsRun(*lord, visit).CountRobbery(visit.Now());
    visit.Give(loot);
    WriteItems(loot, *answer.mutable_interceptgetitem());
  }
  visit.Answer(Msg::Resendintercept_Pb, answer);
}

void BuyOffRest(Visit& visit) {
  // A rest of 3600 seconds costs 3600 * 25 / 30720 = 2.93, rounded up to 3 gold. If the rest is
  // already over the price is zero or less, and he is not asked to pay.
  constexpr float kGoldASecond = 25.f / 30720;
  const Escorter player(visit);
  const int price = int(std::ceil(float(player.restEnd - visit.Now()) * kGoldASecond));
  if (price > 0 && !visit.Pay({{ItemType::Gold, 0, price}})) return;
  player.restEnd = 0;
  visit.Answer(Msg::Resclearintercepttime_Pb, Granted());
}

}  // namespace

void AddRobberies(Handlers& handlers) {
  handlers.On(Msg::Reqcanintercept_Pb, ListCarriages);
  handlers.On(Msg::Reqinterceptinfo_Pb, TellCarriage);
  handlers.On(Msg::Reqstartintercept_Pb, StartAmbush);
  handlers.On(Msg::Reqendintercept_Pb, EndAmbush);
  handlers.On(Msg::Reqclearintercepttime_Pb, BuyOffRest);
}

}  // namespace game::world
