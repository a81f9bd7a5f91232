// The free rewards: for login days, levels, group skills, counted deeds, meals and a rating.
#include <set>

#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "world/handlers/rewards/RewardHandlers.h"
#include "world/rules/DeedCounts.h"
#include "world/rules/Mail.h"

namespace game::world {
namespace {

// --- Login days

int& LoginDaysIn(const Round& round, Visit& visit) {
  return visit.role.notes.Number(round.Note("rewards/loginDays"));
}

void CountLoginDay(Visit& visit) {
  if (visit.role.today.Once("rewards/loggedIn")) ++LoginDaysIn(RoundOf(visit), visit);
}

Ladder LoginLadder(const Round& round, Visit& visit) {
  return Ladder::OfText(EventValue(kLoginEvent, visit).Text(1), LoginDaysIn(round, visit),
                        round.Note("rewards/login"));
}

void TellLoginDays(Visit& visit) {
  const Ladder ladder = LoginLadder(RoundOf(visit), visit);
  Reslogininfo_Pb state;
  state.set_use_num(ladder.Claimed(visit));
  state.set_can_receive_num(ladder.Claimable(visit));
  visit.Answer(Msg::Resgetlogininfo_Pb, state);
}

Ladder NewServerLadder(const Visit& visit) {
  return Ladder::OfRows(visit.realm.rows.All("DB/open_server_reward"), "day",
                        visit.Main().login_day(), "rewards/newServer");
}

void TellNewServerDays(Visit& visit) {
  const Ladder ladder = NewServerLadder(visit);
  Resopenreward_Pb state;
  state.set_login_num(visit.Main().login_day());
  state.set_status(ladder.IsAllClaimed(visit));
  state.set_use_info(ladder.Claimed(visit));
  visit.Answer(Msg::Resopenreward_Pb, state);
}

// --- Levels

constexpr const char* kLevelAwards = "DB/go_lv_reward";

int& ReachedInTime(const std::string& level, Visit& visit) {
  return visit.role.notes.Number("rewards/levelInTime/" + level);
}

bool IsStillInTime(const Row& award, const Visit& visit) {
  return visit.Now() - visit.Main().register_time() < award.Int("need_time") * kHour;
}

/// The veteran is taken to have been quick.
void NoteLevels(Visit& visit, bool wasQuick) {
  for (const Row& award : visit.realm.rows.All(kLevelAwards)) {
    if (visit.Level() >= award.Int("lv") && (wasQuick || IsStillInTime(award, visit)))
      ReachedInTime(award.Text("lv"), visit) = 1;
  }
}

Ladder LevelLadder(Visit& visit) {
  Ladder ladder = Ladder::OfRows(visit.realm.rows.All(kLevelAwards), "lv", 0, "rewards/levels");
  for (Ladder::Rung& rung : ladder.rungs) rung.isEarned = ReachedInTime(rung.key, visit) != 0;
  return ladder;
}

void TellLevelAwards(Visit& visit) {
  const Ladder ladder = LevelLadder(visit);
  const bool isAnyAhead = std::ranges::any_of(visit.realm.rows.All(kLevelAwards), [&](auto& award) {
    return visit.Level() < award.Int("lv") && IsStillInTime(award, visit);
  });
  Resgetgolv_Pb state;
  state.set_register_time(visit.Main().register_time());
  state.set_status(!isAnyAhead && !ladder.HasClaim(visit));
  state.set_over(ladder.Claimable(visit));
  state.set_use_info(ladder.Claimed(visit));
  visit.Answer(Msg::Resgetgolv, state);
}

// --- Group skills: those whose generals are all in his handbook

int GroupSkillCount(const Visit& visit) {
  constexpr int kFirstGroupType = 4;
  return int(std::ranges::count_if(visit.realm.rows.All("DB/skill_list"), [&](const Row& skill) {
    return skill.Int("use_type") >= kFirstGroupType &&
           std::ranges::all_of(ParseInts(skill.Text("need_general")),
                               [&](int general) { return HasCollected(general, visit); });
  }));
}

bool AreGroupSkillsOpen(const Visit& visit) {
  return visit.DaysOpen() < visit.realm.rows.Setting("skills_open_days");
}

Ladder GroupSkillLadder(int reached, const Visit& visit) {
  return Ladder::OfRows(visit.realm.rows.All("DB/skills_reward"), "num", reached,
                        "rewards/groupSkills");
}
Ladder GroupSkillLadder(const Visit& visit) {
  return GroupSkillLadder(AreGroupSkillsOpen(visit) ? GroupSkillCount(visit) : 0, visit);
}

void CloseGroupSkills(Visit& visit) {
  if (AreGroupSkillsOpen(visit) || !visit.role.notes.Once("rewards/closed/groupSkills")) return;
  MailMissed("合击技", GroupSkillLadder(GroupSkillCount(visit), visit).TakeMissed(visit), visit);
}

void TellGroupSkills(Visit& visit) {
  Resskillsinfo_Pb state;
  state.set_skills_num(GroupSkillCount(visit));
  state.set_receive_num(GroupSkillLadder(visit).Claimed(visit));
  visit.Answer(Msg::ResGetSkillInfo, state);
}

// --- Counted deeds

constexpr const char* kCountedTargets = "DB/activity_count_num";

Ladder CountedLadder(const std::string& kind, const Round& round, const Visit& visit) {
  Ladder ladder{round.Note("rewards/counted/" + kind), {}};
  if (!RunningActivity(visit, kCountedEvent)) return ladder;
  for (const Row& target : visit.realm.rows.All(kCountedTargets)) {
    if (target.Text("e_type") != kind) continue;
    const bool isEarned = DeedsIn(round, target.Int("deed"), visit) >= target.Int("num");
    ladder.rungs.push_back(
        {target.Text("num"), isEarned, ParseLetteredItems(target.Text("reward"))});
  }
  return ladder;
}

Resgetcountnuminfo_Pb CountedTargets(const Visit& visit) {
  const Round round = RoundOf(visit);
  Resgetcountnuminfo_Pb state;
  if (!RunningActivity(visit, kCountedEvent)) return state;
  for (const Row& target : visit.realm.rows.All(kCountedTargets)) {
    Actcountnuminfo& record = *state.add_actcountnuminfo();
    record.set_e_type(target.Text("e_type"));
    record.set_num(target.Int("num"));
    record.set_reward(target.Text("reward"));
    record.set_user_num(DeedsIn(round, target.Int("deed"), visit));
    record.set_is_use(
        CountedLadder(record.e_type(), round, visit).IsClaimed(target.Text("num"), visit));
  }
  return state;
}

void CloseFreeEvents(Visit& visit) {
  const auto round = RoundJustEnded(visit);
  if (!round) return;
  MailMissed("登录有礼", LoginLadder(*round, visit).TakeMissed(visit), visit);
  std::set<std::string> kinds;
  for (const Row& target : visit.realm.rows.All(kCountedTargets))
    kinds.insert(target.Text("e_type"));
  Items missed;
  for (const std::string& kind : kinds)
    missed = Summed(missed, CountedLadder(kind, *round, visit).TakeMissed(visit));
  MailMissed("每周挑战", missed, visit);
}

// --- Meals and the rating

std::optional<ItemData> MealOnTheTable(const Visit& visit) {
  const int last = visit.Main().use_action_time();
  const bool ateToday = DayOnHisDevice(last, visit) == DayOnHisDevice(visit.Now(), visit);
  for (const TextParts& meal :
       TextParts::Entries(visit.realm.rows.SettingText("day_action_info"))) {
    const auto holds = [&](int moment) {
      const int hour = OnHisDevice(moment, visit).hour;
      return hour >= meal.Int(0) && hour < meal.Int(1);
    };
    if (holds(visit.Now()) && !(ateToday && holds(last)))
      return ItemData(meal.Int(2), meal.Int(3), meal.Int(4));
  }
  return {};
}

void ServeMeal(Visit& visit) {
  const auto meal = MealOnTheTable(visit);
  if (!meal) return visit.Refuse(NotEarnedYet);
  visit.ChangeMain().set_use_action_time(visit.Now());
  visit.Give(*meal);
  AnswerGranted(visit);
}

Ladder RatingLadder(const Visit& visit) {
  const Items reward = ParseLetteredItems(EventValue(kRatingEvent, visit).Text(1));
  return {"rewards/rating", {{"1", !reward.empty(), reward}}};
}

}  // namespace

bool HasCollected(int general, const Visit& visit) {
  const auto& pages = visit.role.game.Read(Msg::Reqgeneralhandbook_Pb).ghandbook();
  return std::ranges::count(pages, general, &Ghandbook::g_id) > 0;
}

bool HasDayAction(const Visit& visit) { return MealOnTheTable(visit).has_value(); }

void LightWelfareDots(Resgetwonderfulactivityhints_Pb& dots, Visit& visit) {
  dots.set_login(LoginLadder(RoundOf(visit), visit).HasClaim(visit));
  dots.set_open_reward(NewServerLadder(visit).HasClaim(visit));
  dots.set_go_lv(LevelLadder(visit).HasClaim(visit));
  dots.set_skills_reward(GroupSkillLadder(visit).HasClaim(visit));
  dots.set_five_star_evaluation(RatingLadder(visit).HasClaim(visit));
  dots.set_count_num(std::ranges::any_of(CountedTargets(visit).actcountnuminfo(), [](auto& target) {
    return target.is_use() == 0 && target.user_num() >= target.num();
  }));
}

void AddWelfare(Handlers& handlers) {
  handlers.OnLogin(CountLoginDay);
  handlers.OnNewDay(CountLoginDay);
  handlers.OnNewDay(CloseFreeEvents);
  handlers.OnNewDay(CloseGroupSkills);
  handlers.OnStart([](Visit& visit) {
    LoginDaysIn(RoundOf(visit), visit) = visit.DaysOpen();  // on each of which he has been there
    NoteLevels(visit, visit.role.IsVeteran());
  });
  handlers.OnGain([](const ItemData& gained, Visit& visit) {
    if (gained.type == ItemType::Exp || gained.type == ItemType::Lv) NoteLevels(visit, false);
  });

  handlers.On(Msg::Reqgetlogininfo_Pb, TellLoginDays);
  handlers.On(Msg::Reqdogetloginreward_Pb, [](const Reqloginreward_Pb& asked, Visit& visit) {
    LoginLadder(RoundOf(visit), visit).Claim(asked.receive_num(), visit);
  });
  handlers.On(Msg::Reqopenreward_Pb, TellNewServerDays);
  handlers.On(Msg::Reqopen_Pb, [](const Reqonlyday_Pb& asked, Visit& visit) {
    NewServerLadder(visit).Claim(asked.day(), visit);
  });
  handlers.On(Msg::Reqgetgolv, TellLevelAwards);
  handlers.On(Msg::Requsegolv, [](const Reqonlyday_Pb& asked, Visit& visit) {
    LevelLadder(visit).Claim(asked.day(), visit);
  });
  handlers.On(Msg::ReqGetSkillInfo, TellGroupSkills);
  handlers.On(Msg::ReqDoSkillReward, [](const Reqdoskillsreward_Pb& asked, Visit& visit) {
    GroupSkillLadder(visit).Claim(asked.skills_num(), visit);
  });
  handlers.On(Msg::ReqgetCountNumInfo_Pb, [](Visit& visit) {
    visit.Answer(Msg::ResgetCountNumInfo_Pb, CountedTargets(visit));
  });
  handlers.On(Msg::ReqdoGetReward_Pb, [](const Reqgetcountnumreward_Pb& asked, Visit& visit) {
    CountedLadder(asked.e_type(), RoundOf(visit), visit).Claim(asked.num(), visit);
  });
  handlers.On(Msg::Reqgetdayaction_Pb, ServeMeal);
  handlers.On(Msg::Reqacclaiminfo_Pb, [](Visit& visit) {
    Rescommon_Pb state;
    state.set_is_ok(RatingLadder(visit).IsAllClaimed(visit));
    visit.Answer(Msg::Resacclaiminfo_Pb, state);
  });
  handlers.On(Msg::Reqacclaimgetreward_Pb,
              [](Visit& visit) { RatingLadder(visit).Claim(1, visit); });
}

}  // namespace game::world
