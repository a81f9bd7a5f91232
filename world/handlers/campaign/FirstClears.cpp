/*
 * Decides who was first on each stage and pays the rewards for it. The player's own firsts are
 * noted when NoteFirstClear is called, while those of the lords are worked out from his level at
 * each question. His note therefore comes first everywhere: a lord who would reach the stage later
 * does not take it from him. Listing, claiming and HasFirstClearReward share these notes and must
 * agree on them.
 */
#include "app/text/Summed.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/handlers/campaign/Ledger.h"
#include "world/rules/lords/Cast.h"

// The board of first clears. The lords are a chapter ahead of the player, so that he sees early
// which gates are taken, but leave the last one to him.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr const char* kFirstClearRewards = "DB/stage_frist_reward";
constexpr int kLevelThatLordsReach = 30;

int& FirstClearNote(const char* what, int stage, Visit& visit) {
  return visit.role.notes.Number(engine::Format("campaign/{0}/{1}", what, stage));
}

/// Returns null if no lord has cleared the stage.
const Lord* FirstLordOn(const Row& stage, Visit& visit) {
  constexpr int kHeadStart = 25, kLevelsAhead = 5;
  // At level 12 the lords hold stages up to level 17. From level 25 on, the bound stays at 30, and
  // whatever lies above is left to the player.
  if (stage.Int("lv") > std::min(visit.Level() + kLevelsAhead, kLevelThatLordsReach))
    return nullptr;
  return visit.realm.cast.Near(stage.Int("lv") + kHeadStart, 1).front();
}

void ListFirstClears(Visit& visit) {
  Resgetfirststage_Pb answer;
  std::string claimed;
  for (const Row& row : visit.realm.rows.All(kFirstClearRewards)) {
    const int stage = row.Int("s_id");
    // The table has rows for each country, and only those of his own country count.
    if (row.Int("country") != visit.Main().country()) continue;
    if (FirstClearNote("claimed", stage, visit)) claimed += engine::Format("|{0}", stage);
    const bool isHis = FirstClearNote("first", stage, visit);
    const Lord* lord = FirstLordOn(*visit.realm.rows.Stage(stage), visit);
    // A stage that nobody has cleared is left out, which also makes sure that there is a lord
    // below when it is not his.
    if (!isHis && !lord) continue;
    Allfirststage& first = *answer.add_allfirststage();
    first.set_s_id(stage);
    first.set_uid(isHis ? visit.role.uid : lord->uid);
    first.set_name(isHis ? visit.Main().name() : lord->name);
  }
  // Each claimed stage was added with a bar before it, so the first bar is cut: "|101|102" becomes
  // "101|102". "0" stands for none.
  answer.set_use_stage(claimed.empty() ? "0" : claimed.substr(1));
  visit.Answer(Msg::ResGetFirstStage, answer);
}

void ClaimFirstClear(const Reqonlyidint_Pb& asked, Visit& visit) {
  const int stage = asked.id();
  const auto row = visit.realm.rows.FindWhere(
      kFirstClearRewards, {{"s_id", stage}, {"country", visit.Main().country()}});
  if (!row) return visit.Refuse();
  const bool isHis = FirstClearNote("first", stage, visit);
  if (!isHis && !FirstLordOn(*visit.realm.rows.Stage(stage), visit))
    return visit.Refuse(NotEarnedYet);
  // Reads the mark and sets it in one step. It must follow the test above, or a claim made too
  // early would use up the reward.
  if (std::exchange(FirstClearNote("claimed", stage, visit), 1)) return visit.Refuse(HadAlready);
  // Everyone may claim the common reward once the stage is cleared, even by a lord. The second
  // part is only for a first of his own.
  const Items items =
      Summed(row->ItemsIn("all_reward"), isHis ? row->ItemsIn("user_reward") : Items());
  Resdodecompose_Pb answer;
  WriteItems(items, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::ResUseFirstStage, answer);
  visit.Give(items);
}

}  // namespace

void NoteFirstClear(const Row& stage, Visit& visit) {
  // The lords' reach is judged at his level at this moment, so the call belongs to the time of the
  // clear.
  if (!FirstLordOn(stage, visit)) FirstClearNote("first", stage.Int("id"), visit) = 1;
}

bool HasFirstClearReward(Visit& visit) {
  // Uses the same conditions as ClaimFirstClear. If they drift apart, the client is told of a
  // reward that is then refused, or not told of one.
  return std::ranges::any_of(visit.realm.rows.All(kFirstClearRewards), [&](const Row& row) {
    const int stage = row.Int("s_id");
    if (row.Int("country") != visit.Main().country() || FirstClearNote("claimed", stage, visit))
      return false;
    return FirstClearNote("first", stage, visit) ||
           FirstLordOn(*visit.realm.rows.Stage(stage), visit);
  });
}

void AddFirstClears(Handlers& handlers) {
  handlers.On(Msg::ReqGetFirstStage, ListFirstClears);
  handlers.On(Msg::ReqUseFirstStage, ClaimFirstClear);
}

}  // namespace game::world
