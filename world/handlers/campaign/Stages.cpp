/*
 * Serves the requests about chapters and stages: it lists what is open, runs fights and sweeps,
 * opens star boxes and sells resets. Stars and claimed boxes lie in a Ledger, the fights and
 * resets of the day in the role's numbers for today, and progress along the road in the player's
 * stored list of parts. Ids carry their place: 10203 is stage 3 of chapter 102 in part 1.
 * StartStage and SweepStage both pass through StageToFight, while EndStage relies on the mark that
 * StartStage left in the ledger.
 */
#include "app/text/PackedItems.h"
#include "app/text/Summed.h"
#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Helpers.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/handlers/campaign/Ledger.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/Rounds.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/LineUp.h"

// The stages of the table "chapter": the normal campaign, biographies and expeditions. A fight
// costs stamina at its start, and counts and pays when it is won.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr int kNormalChapter = 1, kBiographyChapter = 2;
constexpr int kDoubleRewardEvent = 5;
constexpr int kPriceOfStageReset = 50;  // gold; each further one of the day costs that much more

// Cheap to build anew for each use, because the numbers lie in the role and not in the ledger.
Ledger StageLedger(Visit& visit) { return {"campaign", visit}; }

// Returns 0 for a chapter without a row, which callers then treat as neither normal nor a
// biography.
int KindOfChapter(int chapter, Visit& visit) {
  const auto row = visit.realm.rows.Find("DB/chapter", chapter);
  return row ? row->Int("type") : 0;
}

std::vector<Row> StagesOfChapter(int chapter, Visit& visit) {
  // The id may come straight from a request, so the chapter must be known before its name is built
  // into that of a table.
  if (KindOfChapter(chapter, visit) == 0) return {};
  return visit.realm.rows.All(engine::Format("DB/stage_{0}", chapter));
}

int& FightsToday(int stage, Visit& visit) {
  return visit.role.today.Number(engine::Format("campaign/fights/{0}", stage));
}
int& ResetsToday(int stage, Visit& visit) {
  return visit.role.today.Number(engine::Format("campaign/resets/{0}", stage));
}

// --- What is open

/// Returns 0 at the end of the part.
int NextStageIn(const Part& part, Rows& rows) {
  // A part with last_stage 0 has no win yet, so its first stage is worked out: start_chapter 101
  // gives 10101.
  if (part.last_stage() != 0) return rows.Stage(part.last_stage())->Int("next_stage");
  return rows.Find("DB/part", part.p_id())->Int("start_chapter") * 100 + 1;
}

/// The normal campaign is one road. Any other chapter begins by itself.
bool IsStageOpen(int stage, Visit& visit) {
  Rows& rows = visit.realm.rows;
  // Callers such as StageToFight dereference the stage's row after this check, so an id without a
  // row must end here.
  if (stage < 1 || !rows.Stage(stage)) return false;
  // Outside the normal campaign the first stage of a chapter is open at once, and each later one
  // needs a star on the stage before it: 30104 needs 30103.
  if (KindOfChapter(stage / 100, visit) != kNormalChapter) {
    return stage % 100 == 1 || StageLedger(visit).Stars(stage - 1) > 0;
  }
  for (const Part& part : visit.role.game.Read(Msg::Reqgetpart_Pb).part()) {
    if (part.p_id() != stage / 10000) continue;
    // With last_stage 10203 and a next stage of 10204, everything up to 10204 is open and 10205 is
    // shut. A part that the player does not hold falls through to false.
    return stage <= part.last_stage() || stage == NextStageIn(part, rows);
  }
  return false;
}

// The record is a template parameter because both an entry of the stage list and the answer about
// a single stage are filled here.
void WriteStage(int stage, Visit& visit, auto& record) {
  record.set_s_id(stage);
  record.set_num(StageLedger(visit).Stars(stage));
  record.set_war_num(FightsToday(stage, visit));
  record.set_reset_num(ResetsToday(stage, visit));
}

void ListChapters(const Reqpartchapter_Pb& asked, Visit& visit) {
  Respartchapter_Pb answer;
  for (const Row& chapter : visit.realm.rows.All("DB/chapter")) {
    // A chapter appears in the list as soon as its first stage is open.
    if (chapter.Int("part") != asked.id() || !IsStageOpen(chapter.Int("start_stage"), visit))
      continue;
    const int id = chapter.Int("id");
    StageLedger(visit).WriteChapter(id, StagesOfChapter(id, visit), *answer.add_chapter());
  }
  visit.Answer(Msg::Respartchapter_Pb, answer);
}

void TellChapter(const Reqchapterinfo_Pb& asked, Visit& visit) {
  Reschapterinfo_Pb answer;
  StageLedger(visit).WriteChapter(asked.id(), StagesOfChapter(asked.id(), visit), answer);
  visit.Answer(Msg::Reschapterinfo_Pb, answer);
}

void ListStages(const Reqchapterstage_Pb& asked, Visit& visit) {
  Reschapterstage_Pb answer;
  for (const Row& stage : StagesOfChapter(asked.id(), visit)) {
    if (IsStageOpen(stage.Int("id"), visit))
      WriteStage(stage.Int("id"), visit, *answer.add_stage());
  }
  visit.Answer(Msg::Reschapterstage_Pb, answer);
}

void TellStage(const Reqstageinfo_Pb& asked, Visit& visit) {
  Resstageinfo_Pb answer;
  WriteStage(asked.id(), visit, answer);
  visit.Answer(Msg::Resstageinfo_Pb, answer);
}

// --- Fights and sweeps

/// Returns the stage if it may be fought so often; else refuses.
std::optional<Row> StageToFight(int id, int times, Visit& visit) {
  if (!IsStageOpen(id, visit)) return visit.Refuse(kStageIsShut), std::nullopt;
  const auto stage = visit.realm.rows.Stage(id);
  const int most = stage->Int("max_num");
  // A max_num of 0 means no limit. With 5 allowed and 3 fought, 2 more pass and 3 are refused.
  // Subtracting on the right keeps a huge requested count from overflowing. A count below 1 passes
  // here and is refused by Ledger::Sweep.
  if (most > 0 && times > most - FightsToday(id, visit))
    return visit.Refuse(NoAttemptsLeft), std::nullopt;
  return stage;
}

// The VIP right is a percentage taken off outside the normal campaign. Multiplying before dividing
// keeps the precision, and the result is rounded down: 6 stamina at 20 percent off is 6 * 80 / 100
// = 4.
int StaminaOf(const Row& stage, Visit& visit) {
  const bool isDiscounted = KindOfChapter(stage.Int("chapter"), visit) != kNormalChapter;
  return stage.Int("need_action") *
         (100 - (isDiscounted ? VipRight("day_senior_action", visit) : 0)) / 100;
}

Items DropsOf(const Row& stage, Visit& visit) {
  const bool isDoubled = KindOfChapter(stage.Int("chapter"), visit) == kNormalChapter &&
                         RunningActivity(visit, kDoubleRewardEvent) &&
                         visit.Level() >= visit.realm.rows.Setting("pve_double_reward_need_lv");
  Items drops = stage.ItemsIn("reward_show");
  for (ItemData& drop : drops) {
    // Experience is exempt from doubling, also when all conditions of the event are met.
    if (isDoubled && drop.type != ItemType::Exp) drop.num *= 2;
  }
  return drops;
}

using StartReply = ReplyId<GameServer, Resstartwar_Pb>;
using EndReply = ReplyId<GameServer, Resendwar_Pb>;

void StartStage(int id, const std::string& helperUid, StartReply reply, Visit& visit) {
  const auto stage = StageToFight(id, 1, visit);
  if (!stage) return;
  const Side ours = SideOf(visit);
  // An empty uid means that no helper was asked for. One that was named but cannot be called
  // refuses the start.
  const auto helper = helperUid.empty() ? std::nullopt : CallHelper(helperUid, visit);
  if (ours.generals.empty() || (!helperUid.empty() && !helper)) return visit.Refuse();
  // Comes after the other checks, because this is where the stamina is paid.
  if (!StageLedger(visit).Begin(id, StaminaOf(*stage, visit))) return;
  Resstartwar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(ours, {}, helper ? &*helper : nullptr);
  visit.Answer(reply, answer);
}

/// The last stage of a part opens the next part of the player's country.
void AdvanceOnRoad(int stage, Visit& visit, Resendwar_Pb& answer) {
  Rows& rows = visit.realm.rows;
  Resgetpart_Pb& parts = visit.role.game.Change(Msg::Reqgetpart_Pb);
  for (Part& part : *parts.mutable_part()) {
    // The maximum keeps progress from moving back when an earlier stage is passed in.
    if (part.p_id() == stage / 10000) part.set_last_stage(std::max(stage, part.last_stage()));
  }
  if (const int next = rows.Stage(stage)->Int("next_stage")) {
    // Only a step into another chapter is reported as a new chapter: 10210 followed by 10301 adds
    // 103.
    if (next / 100 != stage / 100) answer.add_chapter(next / 100);
    return;
  }
  // Reached when next_stage is 0, at the end of a part. Each entry pairs a country with the part
  // that follows for it.
  for (const TextParts& next :
       TextParts::Entries(rows.Find("DB/part", stage / 10000)->Text("next_part"))) {
    if (next.Int(0) != visit.Main().country()) continue;
    Part& opened = *parts.add_part();
    opened.set_p_id(next.Int(1));
    // With 0 here, NextStageIn starts the new part at its start_chapter.
    opened.set_last_stage(0);
    answer.add_part(next.Int(1));
    answer.add_chapter(rows.Find("DB/part", next.Int(1))->Int("start_chapter"));
    answer.add_stage(answer.chapter(0) * 100 + 1);
  }
}

void CountStageWins(const Row& stage, int times, Visit& visit) {
  const int kind = KindOfChapter(stage.Int("chapter"), visit);
  // Expeditions are left out, so they do not advance the stage errand.
  if (kind == kNormalChapter || kind == kBiographyChapter) CountDeed(Deed::Stage, visit, times);
}

void EndStage(EndReply reply, const Reqendwar_Pb& asked, Visit& visit) {
  const std::optional<bool> isFirst = StageLedger(visit).Win(asked);
  if (!isFirst) return;
  // The row exists, since Win accepts only the id that StartStage recorded after finding its
  // stage.
  const Row stage = *visit.realm.rows.Stage(asked.id());
  if (StageLedger(visit).HasBegunToday()) ++FightsToday(asked.id(), visit);
  Resendwar_Pb answer;
  // At the end of a part next_stage is 0 and nothing is added here; AdvanceOnRoad then names the
  // first stage of the part it opens.
  if (*isFirst && stage.Int("next_stage")) answer.add_stage(stage.Int("next_stage"));
  // A repeated win neither moves the road nor sends the mail again.
  if (*isFirst && KindOfChapter(stage.Int("chapter"), visit) == kNormalChapter) {
    AdvanceOnRoad(asked.id(), visit, answer);
    NoteFirstClear(stage, visit);
    // True for the last stage of a chapter, and also at the end of a part, where next_stage 0
    // gives chapter 0.
    if (stage.Int("next_stage") / 100 != asked.id() / 100) {
      const int chapter = asked.id() / 100;
      StageLedger(visit).MailBoxesLeft(*visit.realm.rows.Find("DB/chapter", chapter),
                                       StagesOfChapter(chapter, visit));
    }
    if (asked.id() == visit.realm.rows.Setting("vip1_need_stage") && visit.Main().vip_lv() == 0) {
      visit.ChangeMain().set_vip_lv(1);
    }
  }
  // The client credits only the last of several experiences.
  const Items pay =
      Summed(DropsOf(stage, visit), *isFirst ? stage.ItemsIn("first_reward_show") : Items());
  WriteItems(pay, *answer.mutable_waritem());
  visit.Answer(reply, answer);
  visit.Give(pay);
  CountStageWins(stage, 1, visit);
}

void SweepStage(const Reqcommonraid_Pb& asked, Visit& visit) {
  const auto stage = StageToFight(asked.id(), asked.num(), visit);
  if (!stage) return;
  // Sweep takes the payment and gives the drops itself, so only the count, the answer and the deed
  // are left to do here.
  const auto answer = StageLedger(visit).Sweep(*stage, asked.num(), StaminaOf(*stage, visit),
                                               DropsOf(*stage, visit));
  if (!answer) return;
  // Counted only after the sweep has gone through, and by the number of rounds, so 5 rounds use 5
  // of the day's attempts.
  FightsToday(asked.id(), visit) += asked.num();
  visit.Answer(Msg::Rescommonraid_Pb, *answer);
  CountStageWins(*stage, asked.num(), visit);
}

void OpenStarBox(const Reqchapterreward_Pb& asked, Visit& visit) {
  const auto chapter = visit.realm.rows.Find("DB/chapter", asked.id());
  if (!chapter) return visit.Refuse();
  Ledger ledger = StageLedger(visit);
  const int stars = ledger.StarsOf(StagesOfChapter(asked.id(), visit));
  // When nothing comes back, the ledger has already refused and no answer may follow.
  if (const auto answer = ledger.OpenBox(*chapter, stars, asked.num())) {
    visit.Answer(Msg::Reschapterreward_Pb, *answer);
  }
}

// --- Buying a biography's attempts back

int PriceOfReset(int stage, Visit& visit) {
  // The first reset of the day costs 50 gold, the second 100 and the third 150. The count is kept
  // for each stage, so another stage starts at 50 again.
  return kPriceOfStageReset * (ResetsToday(stage, visit) + 1);
}

void TellResetPrice(const Reqonlyidint_Pb& asked, Visit& visit) {
  Rescommon_Pb answer;
  // The price travels in the field is_ok of the common answer.
  answer.set_is_ok(PriceOfReset(asked.id(), visit));
  visit.Answer(Msg::Resresetstageneed, answer);
}

void ResetStage(const Reqonlyidint_Pb& asked, Visit& visit) {
  const int id = asked.id();
  // Without a fight today there is nothing to buy back, so no gold is taken.
  if (KindOfChapter(id / 100, visit) != kBiographyChapter || FightsToday(id, visit) == 0) {
    return visit.Refuse();
  }
  if (ResetsToday(id, visit) >= VipRight("general_pve_reset_buy", visit))
    return visit.Refuse(TooLowVip);
  // The price depends on the number of resets, so it must be paid before that number rises.
  if (!visit.Pay({{ItemType::Gold, 0, PriceOfReset(id, visit)}})) return;
  ++ResetsToday(id, visit);
  FightsToday(id, visit) = 0;
}

/// Who begins further down the road has lost a star on each third stage, and has claimed the first
/// box of each chapter behind him.
void GrantPassedStages(Visit& visit) {
  Ledger ledger = StageLedger(visit);
  for (const Part& part : visit.role.game.Read(Msg::Reqgetpart_Pb).part()) {
    for (const Row& chapter : visit.realm.rows.All("DB/chapter")) {
      // Skips chapters of other parts and those that begin beyond the player's progress. A part
      // with last_stage 0 therefore grants nothing.
      if (chapter.Int("part") != part.p_id() || chapter.Int("start_stage") > part.last_stage())
        continue;
      for (const Row& stage : StagesOfChapter(chapter.Int("id"), visit)) {
        const int id = stage.Int("id");
        // With last_stage 10205, stage 10203 gets 2 stars, the four others up to 10205 get 3, and
        // 10206 stays as it was.
        if (id <= part.last_stage()) ledger.Stars(id) = id % 100 == 3 ? 2 : 3;
      }
      // The text begins with the star count of the first box, so splitting it at the colons gives
      // that number as the first field.
      ledger.LastBox(chapter.Int("id")) = TextParts(chapter.Text("reward"), ':').Int(0);
    }
  }
}

}  // namespace

// Wins stage after stage with 3 stars until the given one is the next to fight, without paying
// rewards or counting deeds. The parts are read anew on each turn because AdvanceOnRoad changes
// them, and the last part in the list is the one that is still being climbed.
void ReachStage(int stage, Visit& visit) {
  const auto parts = [&] { return visit.role.game.Read(Msg::Reqgetpart_Pb); };
  for (;;) {
    const int next = NextStageIn(*parts().part().rbegin(), visit.realm.rows);
    // Ends at the target, or when the road has no further stage. Comparing with >= also stops for
    // a target that was passed before or that no stage matches.
    if (next == 0 || next >= stage) break;
    StageLedger(visit).Stars(next) = 3;
    // AdvanceOnRoad needs an answer to fill, but this one is dropped; the news below carries the
    // whole list of parts instead.
    Resendwar_Pb opened;
    AdvanceOnRoad(next, visit, opened);
  }
  visit.role.news.emplace_back(Msg::Resgetpart_Pb, parts().SerializeAsString());
}

// The common and the senior requests share StartStage and EndStage and differ in the id of the
// reply. A senior fight also never brings a helper, which is why it passes an empty uid.
void AddStages(Handlers& handlers) {
  handlers.On(Msg::Reqpartchapter_Pb, ListChapters);
  handlers.On(Msg::Reqchapterinfo_Pb, TellChapter);
  handlers.On(Msg::Reqchapterstage_Pb, ListStages);
  handlers.On(Msg::Reqstageinfo_Pb, TellStage);
  handlers.On(Msg::Reqstartwar_Pb, [](const Reqstartwar_Pb& asked, Visit& visit) {
    StartStage(asked.id(), asked.uid(), Msg::Resstartwar_Pb, visit);
  });
  handlers.On(Msg::Reqseniorwar_Pb, [](const Reqseniorwar_Pb& asked, Visit& visit) {
    StartStage(asked.id(), "", Msg::Resseniorwar_Pb, visit);
  });
  handlers.On(Msg::Reqendwar_Pb, std::bind_front(EndStage, Msg::Resendwar_Pb));
  handlers.On(Msg::Reqendseniorwar_Pb, std::bind_front(EndStage, Msg::Resendseniorwar_Pb));
  handlers.On(Msg::Reqcommonraid_Pb, SweepStage);
  handlers.On(Msg::Reqchapterreward_Pb, OpenStarBox);
  handlers.On(Msg::Reqresetstageneed, TellResetPrice);
  handlers.On(Msg::Reqdoresetstage, ResetStage);
  handlers.OnStart(GrantPassedStages);
}

}  // namespace game::world
