/*
 * Runs the player's carriages from supplies to reward. EmptyStore hands out supplies, TaskOf draws
 * a carriage with a list of supplies to load, SendCarriage charges for them and settles at
 * departure who will rob it, and UnloadCarriage pays out after the arrival. The experience from a
 * run brings levels and talent points, and talents improve later runs. The handlers share their
 * state through an Escorter made anew for each request, whose members write through even when it
 * is const; counters of the day lie in `today`.
 */
#include "net/messages/Player.pb.h"
#include "world/handlers/pvp/Escorter.h"
#include "world/rules/Errands.h"
#include "world/rules/Vip.h"
#include "world/rules/lords/Friendship.h"

// The player's own carriages. Half-way a lord tries each of them, and robs it if he is stronger
// than its guards.

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kStoreIsEmpty{2711}, kCarriageIsOut{2712}, kNotArrivedYet{2713};
constexpr Report kHelperIsAway{2714}, kNoTalentPoint{2715}, kBonusLasts{2716};
constexpr const char* kSupplies = "DB/carry_supplies";
constexpr const char *kStoreEmptied = "escort/storeEmptied", *kStaminaSpent = "escort/stamina";
constexpr const char *kCarriagesDrawn = "escort/drawn", *kHelpersUsed = "escort/helpers";
constexpr const char* kHelpLog = "escort/helped";
constexpr int kTalentTypes = 4, kFreeDraws = 3, kBonusPercent = 20;

/// Returns 0 at the highest level.
int ExperienceNeeded(const Escorter& player) {
  // The experience for leaving a level stands in the row of that level, but the row of the next
  // one is looked for first: without it there is nothing to rise to.
  Rows& rows = player.visit.realm.rows;
  if (!rows.Find("DB/carry_lv", player.Level() + 1, "lv")) return 0;
  return rows.Find("DB/carry_lv", player.Level(), "lv").value().Int("need_exp");
}

bool HasTalentPoints(const Escorter& player) {
  return std::ranges::any_of(std::views::iota(1, kTalentTypes + 1),
                             [&](int type) { return player.Points(type) > 0; });
}

/// The levels bring points of the four types in turn.
void GainEscortExperience(const ItemData& item, Visit& visit) {
  if (item.type != ItemType::EscortExp || item.num < 1) return;
  Escorter player(visit);
  const int before = player.Level();
  Resupcarrylv_Pb news;
  // One gain may bring several levels. With 50 in hand, 100 gained and 120 needed, he rises once
  // and keeps 30. The test for more than 0 ends the loop at the highest level, where the need of 0
  // would otherwise always be met.
  for (player.experience += item.num;
       ExperienceNeeded(player) > 0 && player.experience >= ExperienceNeeded(player);) {
    // Subtracted before levelsGained goes up, because the need is looked up by the current level.
    player.experience -= ExperienceNeeded(player);
    const int points = visit.realm.rows.Find("DB/carry_lv", player.Level() + 1, "lv")->Int("skill");
    // The count before this level chooses the type: 0 gives type 1, 3 gives type 4, and 4 begins
    // again with type 1.
    player.Points(player.levelsGained++ % kTalentTypes + 1) += points;
    news.set_skill(news.skill() + points);
  }
  if (player.Level() == before) return;
  news.set_lv(player.Level());
  visit.ChangeMain().set_carry_hints(HasTalentPoints(player));
  visit.Tell(Msg::Resupcarrylv, news);
}

void TellEscort(Visit& visit) {
  const Escorter player(visit);
  Resgetusercarry_Pb answer;
  answer.set_lv(player.Level());
  answer.set_exp(player.experience);
  answer.set_need_exp(ExperienceNeeded(player));
  answer.set_status(player.IsOut());
  answer.set_use_time(player.notes.Number(kStoreEmptied));
  answer.set_action_num(player.notes.Number(kStaminaSpent));
  answer.set_end_time(player.arrival);
  answer.set_c_id(player.carriage);
  answer.set_vic_num(player.Robber() != nullptr);
  answer.set_can_intercept(visit.Now() >= player.restEnd);
  answer.set_intercept_num(visit.role.today.Number("escort/ambushes"));
  answer.set_next_intercept_time(player.restEnd);
  // The log keeps names, not uids, so each robber is looked up by the first field of his line; a
  // name that no lord bears is left out.
  for (const std::string& line : Chronicle(visit, kRobbedLog).Lines()) {
    if (const Lord* enemy = visit.realm.cast.Named(TextParts(line, '|').Text(0)))
      answer.add_enemy(enemy->uid);
  }
  answer.set_have_carry_add(player.bonusEnd);
  answer.set_have_carry_talent(HasTalentPoints(player));
  answer.set_union_id(visit.Main().union_id());
  visit.Answer(Msg::Resgetusercarry_Pb, answer);
}

// --- Supplies, and the drawing of a carriage

int SomeOf(const Row& supply, Visit& visit) {
  const TextParts range(supply.Text("num_rand"), '|');
  // Both ends of the range can come up: "5|10" gives 5 plus a number from 0 to 5.
  return range.Int(0) + visit.Chance(range.Int(1) - range.Int(0) + 1);
}

void EmptyStore(Visit& visit) {
  Rows& rows = visit.realm.rows;
  int &emptied = visit.role.notes.Number(kStoreEmptied),
      &spent = visit.role.notes.Number(kStaminaSpent);
  const int interval = rows.Setting("carry_out_interval");
  // Either condition opens the store: enough stamina spent since the last time, or the interval
  // passed.
  if (spent < rows.Setting("carry_action_out_need") && visit.Now() - emptied < interval)
    return visit.Refuse(kStoreIsEmpty);
  // The time is rounded down to a multiple of the interval, so the store fills at fixed times, not
  // a full interval after each visit. With an interval of 3600, emptying it at 10000 notes 7200,
  // and it opens again at 10800.
  emptied = visit.Now() - visit.Now() % interval;
  spent = 0;
  Items supplies;
  for (const Row& supply : rows.All(kSupplies)) {
    supplies.emplace_back(ItemType::CarrySupply, supply.Int("id"),
                          supply.Int("num") + SomeOf(supply, visit));
  }
  visit.Give(supplies);
  Resoutsupplies_Pb answer;
  WriteItems(supplies, *answer.mutable_carryout());
  visit.Answer(Msg::Resoutsupplies_Pb, answer);
}

/// Draws by the weights in the column "range". A finer carriage also needs finer supplies.
void DrawCarriage(Escorter& player) {
  Visit& visit = player.visit;
  // With weights 50, 30 and 20, a lot of 60 falls to 10 after the first carriage and below 0 at
  // the second, which is taken. The id is set before the test, so if the weights add up to less
  // than 100 the last carriage stands for the rest.
  int lot = visit.Chance(100);
  for (const Row& carriage : visit.realm.rows.All(kCarriages)) {
    player.carriage = carriage.Int("id");
    if ((lot -= carriage.Int("range")) < 0) break;
  }
  player.task.clear();
  for (const Row& supply : visit.realm.rows.All(kSupplies)) {
    // The clamp keeps three neighbouring supplies for the carriages at both ends: carriage 1
    // counts as 2 and asks for supplies 1 to 3, carriage 5 counts as 4 and asks for 3 to 5.
    const int steps = supply.Int("id") - std::clamp(player.carriage, 2, 4);
    if (std::abs(steps) <= 1)
      Append(player.task, Format("{0}:{1}", supply.Int("id"), SomeOf(supply, visit)));
  }
}

Rescarrytask_Pb TaskOf(Escorter& player) {
  // A carriage of 0 means that none is drawn, as after each unloading, so merely asking for the
  // task can draw one. Once drawn it stays until it is changed or has run.
  if (player.carriage == 0) DrawCarriage(player);
  Rescarrytask_Pb answer;
  answer.set_task(player.task);
  answer.set_c_id(player.carriage);
  answer.set_carry_num(player.Load());
  // Paid draws raise the same counter, so it can pass the number of free ones; the answer stops at
  // 0.
  answer.set_free_num(std::max(kFreeDraws - player.visit.role.today.Number(kCarriagesDrawn), 0));
  return answer;
}

void DrawAnotherCarriage(Visit& visit) {
  Escorter player(visit);
  // The carriage under way still needs its id and its task for the reward, so they must not be
  // drawn anew before it is unloaded.
  if (player.IsOut()) return visit.Refuse(kCarriageIsOut);
  const bool isFree = visit.role.today.Number(kCarriagesDrawn)++ < kFreeDraws;
  if (!isFree &&
      !visit.Pay({{ItemType::Gold, 0, visit.realm.rows.Setting("carry_refresh_need_gold")}}))
    return;
  DrawCarriage(player);
  visit.Answer(Msg::Resrefreshtask_Pb, TaskOf(player));
}

// --- Helpers

/// Returns his friends, and then the lords of his country who are nearest to his level.
std::vector<const Lord*> WillingHelpers(const Visit& visit) {
  constexpr size_t kOffered = 8;
  // All lords are asked for, not just the nearest few, so that a friend far from his level is not
  // lost before the sorting.
  auto lords = visit.realm.cast.Near(visit.Level(), int(visit.realm.cast.Lords().size()));
  const auto isFriend = [&](const Lord* lord) { return FriendshipWith(*lord, visit).has_value(); };
  std::erase_if(lords, [&](const Lord* lord) {
    return !isFriend(lord) && lord->country != visit.Main().country();
  });
  // The stable partition keeps the order by nearness within the friends and within the others.
  std::ranges::stable_partition(lords, isFriend);
  // Friends take the places first: with 3 friends, 5 places are left for lords of his country.
  lords.resize(std::min(lords.size(), kOffered));
  return lords;
}

void WriteHelper(const Lord& lord, auto& record) {
  record.set_uid(lord.uid);
  record.set_name(lord.name);
  record.set_head(lord.Head());
  record.set_lv(lord.level);
}

void OfferEscortHelpers(Visit& visit) {
  Rescarryfriend_Pb answer;
  for (const Lord* lord : WillingHelpers(visit)) {
    Carryhelp& helper = *answer.add_carryhelp();
    WriteHelper(*lord, helper);
    helper.set_c_lv(lord->level / 3);
    helper.set_score(lord->score);
  }
  for (const std::string& uid : SplitText(visit.role.today.Text(kHelpersUsed)))
    answer.add_useids(uid);
  visit.Answer(Msg::Resgetfriendbycountry_Pb, answer);
}

/// Each comes once a day, and only so many of them.
bool CallEscortHelper(const Lord* lord, Visit& visit) {
  std::string& note = visit.role.today.Text(kHelpersUsed);
  const std::vector<std::string> used = SplitText(note);
  // The lord must be among those offered at this moment. This test has to come first: a null lord
  // is not in the list, so it ends here before his uid is read.
  if (std::ranges::count(WillingHelpers(visit), lord) == 0 ||
      std::ranges::count(used, lord->uid) > 0 ||
      std::ssize(used) >= visit.realm.rows.Setting("carry_help_max_num")) {
    return false;
  }
  Append(note, lord->uid);
  Chronicle(visit, kHelpLog).Add(lord->uid);
  return true;
}

// --- The run

/// What he lacks is paid in gold if he has agreed to that.
Items CostOfTask(const std::string& task, bool paysGold, Visit& visit) {
  Items cost;
  int gold = 0;
  for (const TextParts& entry : TextParts::Entries(task)) {
    ItemData supply(ItemType::CarrySupply, entry.Int(0), entry.Int(1));
    // If 10 are asked for, he has 6 and one costs 2 gold, then 4 are lacking: the cost becomes 6
    // supplies and 8 gold. Without his consent nothing counts as lacking, and the full 10 stay in
    // the cost.
    const int lacking = paysGold ? std::max(supply.num - visit.Has(supply), 0) : 0;
    gold += lacking * visit.realm.rows.Find(kSupplies, supply.id).value().Int("need_gold");
    // A supply that is wholly paid in gold is left out, so the cost holds no entry of 0.
    if ((supply.num -= lacking) > 0) cost.push_back(supply);
  }
  if (gold > 0) cost.emplace_back(ItemType::Gold, 0, gold);
  return cost;
}

void SendCarriage(const Reqstartcarry_Pb& asked, Visit& visit) {
  Escorter player(visit);
  if (player.IsOut()) return visit.Refuse(kCarriageIsOut);
  if (player.carriage == 0) return visit.Refuse();
  // Stored before the check, since Helper() is asked for the lord right after. The uid "0" stands
  // for going without a helper.
  player.helper = asked.help_uid();
  if (player.helper != "0" && !CallEscortHelper(player.Helper(), visit))
    return visit.Refuse(kHelperIsAway);
  if (!visit.Pay(CostOfTask(player.task, asked.use_gold() == 1, visit))) return;

  const int seconds =
      player.Carriage().Int("need_time") * (100 - player.Percent(Talent::Speed)) / 100;
  // A helper guards in place of the player's own line-up; their powers are not added.
  const int guards =
      player.Helper() ? player.Helper()->score : SideNamed(asked.atk(), visit).power.score;
  const auto lurking = visit.realm.cast.Near(visit.Level(), 10);
  // One lurking lord is drawn by lot, which needs at least one lord to be near.
  const Lord& robber = *lurking[size_t(visit.Chance(int(lurking.size())))];
  // The product is reckoned in 64 bits, as a power of 30 million times 110 would not fit into an
  // int. Equal power does not rob: guards of 1000 with 20 percent more hold against 1200 and lose
  // to 1201.
  player.robber = robber.score > int64_t(guards) * (100 + player.Percent(Talent::Guard)) / 100
                      ? robber.uid
                      : "";
  // The outcome is already settled; this notes the middle of the way as the time of the robbery.
  player.robbedAt = visit.Now() + seconds / 2;
  visit.ChangeMain().set_carry_over(player.arrival = visit.Now() + seconds);
  CountDeed(Deed::Escort, visit);
  visit.Answer(Msg::Resstartcarry_Pb, Granted());
}

void TellRun(Visit& visit) {
  const Escorter player(visit);
  if (!player.IsOut()) return visit.Refuse();
  Rescarryinfo_Pb answer;
  answer.set_task(player.task);
  answer.set_c_id(player.carriage);
  answer.set_carry_num(player.Load());
  answer.set_vic_num(player.Robber() != nullptr);
  answer.set_help_name(player.Helper() ? player.Helper()->name : "");
  visit.Answer(Msg::Rescarryinfo_Pb, answer);
}

void TellRobbers(Visit& visit) {
  const Escorter player(visit);
  Rescarryvictim_Pb answer;
  if (const Lord* lord = player.Robber()) {
    Vicinfo& robber = *answer.add_vicinfo();
    robber.set_country(lord->country);
    robber.set_name(lord->name);
    robber.set_mem(PackedLineUp(*lord));
    // The loot is reckoned from the load by the same share that UnloadCarriage takes off.
    robber.set_num(player.Load() * player.Share() / 100);
  }
  visit.Answer(Msg::Rescarryvictim_Pb, answer);
}

void LogRobbery(const Lord& robber, const Items& taken, Visit& visit) {
  std::string packed;
  for (const ItemData& item : taken)
    Append(packed, Format("{0}:{1}:{2}", int(item.type), item.id, item.num));
  // The name must stay the first field, as TellEscort finds the enemies by it.
  Chronicle(visit, kRobbedLog)
      .Add(
          Format("{0}|:|{1}|:|{2}|:|{3}", robber.name, robber.level, PackedLineUp(robber), packed));
}

void UnloadCarriage(Visit& visit) {
  Escorter player(visit);
  if (!player.IsOut() || visit.Now() < player.arrival) return visit.Refuse(kNotArrivedYet);
  // The row, the loss and the additions are read before the carriage is cleared below, since they
  // depend on its id and its arrival.
  const Row carriage = player.Carriage();
  const int lost = player.Robber() ? player.Share() : 0;
  // The bonus counts if it still ran when the carriage arrived, so unloading late does not forfeit
  // it.
  const int more =
      player.Percent(Talent::Pay) + (player.arrival < player.bonusEnd ? kBonusPercent : 0);
  if (player.Robber())
    LogRobbery(*player.Robber(), PercentOf(carriage.ItemsIn("change_reward"), lost), visit);

  // Gains and losses are added up before they are applied: 30 percent more and 20 percent lost
  // give 110 percent of the base.
  Items rewards = PercentOf(carriage.ItemsIn("change_reward"), 100 + more - lost);
  // These items come in full, whether he was robbed or not.
  std::ranges::copy(carriage.ItemsIn("reward"), std::back_inserter(rewards));
  rewards.emplace_back(ItemType::EscortExp, 1,
                       carriage.Int("exp") * (100 + player.Percent(Talent::Experience)) / 100);
  Resendcarry_Pb answer;
  // A load of 50 with 20 percent lost delivers 40.
  answer.set_add_num(player.Load() * (100 - lost) / 100);
  WriteItems(rewards, *answer.mutable_carryreward());
  player.delivered += answer.add_num();
  // Cleared only after Load() has been read for the answer; from here on a new carriage can be
  // drawn.
  player.carriage = player.arrival = 0;
  visit.ChangeMain().set_carry_over(0);
  // The escort experience among the rewards is what GainEscortExperience turns into levels.
  visit.Give(rewards);
  visit.Answer(Msg::Resendcarry_Pb, answer);
}

// --- Talents and the bonus

void TellTalents(Visit& visit) {
  const Escorter player(visit);
  Rescarrytalent_Pb answer;
  for (const Row& row : visit.realm.rows.All("DB/carry_talent_eft")) {
    if (player.TalentLevel(row.Int("id")) == 0) continue;
    Carrytalent& talent = *answer.add_carrytalent();
    talent.set_id(row.Int("id"));
    talent.set_lv(player.TalentLevel(row.Int("id")));
  }
  // All four types are told, also those with no points, as entries such as "1:3".
  for (int type = 1; type <= kTalentTypes; ++type)
    Append(*answer.mutable_skill(), Format("{0}:{1}", type, player.Points(type)));
  visit.Answer(Msg::Resgettalent_Pb, answer);
}

void RaiseTalent(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Escorter player(visit);
  const auto talent = visit.realm.rows.Find("DB/carry_talent_eft", asked.id());
  if (!talent) return visit.Refuse();
  if (--player.Points(talent->Int("talent")) < 0) return visit.Refuse(kNoTalentPoint);
  const int level = ++player.TalentLevel(asked.id()), highest = talent->Int("max_lv");
  // A "max_lv" of 0 means that the talent has no highest level.
  if (highest > 0 && level > highest) return visit.Refuse();
  visit.ChangeMain().set_carry_hints(HasTalentPoints(player));
  visit.Answer(Msg::Resuplvtalent_Pb, Granted());
}

void OpenEscortBonus(Visit& visit) {
  Rows& rows = visit.realm.rows;
  const Escorter player(visit);
  if (!VipRight("carry_country_add", visit)) return visit.Refuse(TooLowVip);
  // A running bonus cannot be prolonged; he has to wait until it ends.
  if (visit.Now() < player.bonusEnd) return visit.Refuse(kBonusLasts);
  if (!visit.Pay({{ItemType::Gold, 0, rows.Setting("carry_country_add_need_gold")}})) return;
  // The setting counts in minutes, so it is converted before it is added to the clock.
  player.bonusEnd = visit.Now() + rows.Setting("carry_country_add_time") * kMinute;
  visit.Answer(Msg::Resopencountryadd_Pb, Granted());
}

}  // namespace

void AddEscort(Handlers& handlers) {
  handlers.On(Msg::Reqgetusercarry_Pb, TellEscort);
  handlers.OnGain(GainEscortExperience);
  handlers.On(Msg::Reqoutsupplies_Pb, EmptyStore);
  // Spent stamina arrives as a gain below 0, and subtracting it raises the count: a gain of -5
  // adds 5 towards the next opening of the store.
  handlers.OnGain([](const ItemData& item, Visit& visit) {
    if (item.type == ItemType::Action && item.num < 0)
      visit.role.notes.Number(kStaminaSpent) -= item.num;
  });

  handlers.On(Msg::Reqcarrytask_Pb, [](Visit& visit) {
    Escorter player(visit);
    visit.Answer(Msg::Rescarrytask_Pb, TaskOf(player));
  });
  handlers.On(Msg::Reqrefreshtask_Pb, DrawAnotherCarriage);
  handlers.On(Msg::Reqstartcarry_Pb, SendCarriage);
  handlers.On(Msg::Reqcarryinfo_Pb, TellRun);
  handlers.On(Msg::Reqcaryyvictim_Pb, TellRobbers);
  handlers.On(Msg::Reqendcarry_Pb, UnloadCarriage);
  handlers.On(Msg::Reqgetuserviclog, [](Visit& visit) {
    Resmultsportslog_Pb answer;
    Chronicle(visit, kRobbedLog).WriteTo(*answer.mutable_logs());
    visit.Answer(Msg::Resgetuserviclog, answer);
  });

  handlers.On(Msg::Reqgetfriendbycountry_Pb, OfferEscortHelpers);
  handlers.On(Msg::Reqgetcarrycorpmem, [](const Reqonlyuid_Pb& asked, Visit& visit) {
    const Lord* lord = visit.realm.cast.Find(asked.id());
    if (!lord) return visit.Refuse(kHelperIsAway);
    Rescarrycorpsmem_Pb answer;
    WriteMembers(SideOf(visit, *lord), *answer.mutable_carrycorpsmem());
    visit.Answer(Msg::Resgetcarrycorpmem, answer);
  });
  handlers.On(Msg::Reqgethelplog_Pb, [](Visit& visit) {
    Rescarryhelplog_Pb answer;
    // The log keeps only uids, so names and levels are those of today, and a lord who is no longer
    // found is passed over.
    for (const std::string& uid : Chronicle(visit, kHelpLog).Lines()) {
      if (const Lord* lord = visit.realm.cast.Find(uid))
        WriteHelper(*lord, *answer.add_carryhelplog());
    }
    visit.Answer(Msg::Resgethelplog_Pb, answer);
  });

  handlers.On(Msg::Reqgettalent_Pb, TellTalents);
  handlers.On(Msg::Requplvtalent_Pb, RaiseTalent);
  handlers.On(Msg::Reqopencountryadd_Pb, OpenEscortBonus);
}

}  // namespace game::world
