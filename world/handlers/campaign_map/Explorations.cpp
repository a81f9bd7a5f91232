// Generals who are sent away on tasks. The slots lie in the player's answer to their request.
#include "engine/text/Format.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/campaign_map/CampaignMapHandlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Claims.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kGeneralIsAway{2401}, kNothingFoundYet{2402};
constexpr const char* kExploreTasks = "DB/explore_task";
// The states of a slot: a task may be started only while it is offered, and ended only once it is
// started.
constexpr int kTaskOffered = 0, kTaskStarted = 1;

const auto& SlotsOf(const Visit& visit) {
  return visit.role.game.Read(Msg::Requpexplore_Pb).exploreitem();
}

// Returns a copy, or nothing for a slot that is not open. StartTask therefore hands its changed
// copy to TellSlot.
std::optional<Exploreitem> SlotAt(int pos, const Visit& visit) {
  const auto slot = std::ranges::find(SlotsOf(visit), pos, &Exploreitem::pos);
  return slot == SlotsOf(visit).end() ? std::nullopt : std::optional(*slot);
}

/// Tells the player of a slot, and notes the end times that the home scene counts after the next
/// login.
void TellSlot(const Exploreitem& slot, Visit& visit) {
  Resupexplore_Pb news;
  news.set_is_new(0);
  *news.add_exploreitem() = slot;
  visit.Tell(Msg::Resupexplore_Pb, news);
  // Holds position and end time of the started slots only, and becomes "0" when none is under way.
  std::string ends;
  for (const Exploreitem& one : SlotsOf(visit)) {
    if (one.status() == kTaskStarted) Append(ends, Format("{0}:{1}", one.pos(), one.end_time()));
  }
  visit.role.game.Change(Msg::Requsermain_Pb).set_explore_end_time(ends.empty() ? "0" : ends);
}

/// Offers a task of the player's level that no slot holds, where there is one.
void OfferTask(int pos, Visit& visit) {
  // When EndTask calls this, the slot still holds the task just ended, so that task counts as held
  // and is not offered again at once.
  std::vector<int> ids;
  for (const Row& task : visit.realm.rows.All(kExploreTasks)) {
    const bool isHeld = std::ranges::count(SlotsOf(visit), task.Int("id"), &Exploreitem::id) > 0;
    if (!isHeld && task.Int("need_lv") <= visit.Level()) ids.push_back(task.Int("id"));
  }
  Exploreitem slot;
  slot.set_pos(pos);
  // Task 1 is the fallback when every task that fits the level is held. Otherwise Chance picks an
  // index into the list.
  slot.set_id(ids.empty() ? 1 : ids[size_t(visit.Chance(int(ids.size())))]);
  slot.set_status(kTaskOffered);
  slot.set_begin_time(0);
  slot.set_end_time(0);
  slot.set_rand(0);
  slot.set_card_info("0");
  slot.set_is_double(0);
  TellSlot(slot, visit);
}

void OpenSlot(const Reqoverexplore_Pb& asked, Visit& visit) {
  const auto place = visit.realm.rows.Find("DB/explore_task_pos", asked.pos());
  // A position must be in the table and not open yet, so no slot is paid for twice.
  if (!place || SlotAt(asked.pos(), visit)) return visit.Refuse();
  if (visit.Main().vip_lv() < place->Int("need_vip")) return visit.Refuse(TooLowVip);
  if (!visit.Pay({{ItemType::Gold, 0, place->Int("need_gold")}})) return;
  OfferTask(asked.pos(), visit);
  visit.Answer(Msg::Resdoopenexplore_Pb, Granted());
}

void MarkAway(int record, bool isAway, Visit& visit) {
  // A general may no longer be among the player's cards when the task ends; there is then nothing
  // to mark.
  if (!visit.Card(record)) return;
  Gbagitem change;
  change.set_id(record);
  change.set_is_explore(isAway);
  visit.ChangeCard(change);
}

/// Returns the percent that the client has shown for these cards.
int ChanceOfSuccess(const Row& task, const std::vector<Gbagitem>& cards, Visit& visit) {
  constexpr int kCounted = 3;
  Rows& rows = visit.realm.rows;
  std::vector<TextParts> wanted = TextParts::Entries(task.Text("profession_rand"));
  int chance = task.Int("success_rand");
  // Only the first three cards add to the chance, however many are sent.
  for (const Gbagitem& card : cards | std::views::take(kCounted)) {
    if (card.lv() >= task.Int("need_lv")) chance += task.Int("card_lv_rand");
    if (const auto quality = rows.Find("DB/quality_list", QualityOf(card.c_id())))
      chance += quality->Int("explore_rand");
    const auto general = rows.Find("DB/general_list", GeneralOf(card.c_id()));
    const auto match = std::ranges::find_if(wanted, [&](const TextParts& profession) {
      return general && profession.Int(0) == general->Int("profession");
    });
    if (match == wanted.end()) continue;
    chance += match->Int(1);
    // Each wanted profession counts once. Take a base of 40, 5 for the level, 10 for the quality
    // and 15 for the profession: the first card brings the chance to 70, and a second of the same
    // profession adds only 15, giving 85.
    wanted.erase(match);
  }
  return std::min(chance, 100);
}

void StartTask(const Reqstartexplore_Pb& asked, Visit& visit) {
  std::optional<Exploreitem> slot = SlotAt(asked.pos(), visit);
  const auto task = visit.realm.rows.Find(kExploreTasks, asked.id());
  // The request must name the very task that the slot offers, so an outdated or invented id is
  // refused.
  if (!slot || !task || slot->id() != asked.id() || slot->status() != kTaskOffered ||
      asked.card_id_size() < task->Int("need_card_num")) {
    return visit.Refuse();
  }
  if (visit.Level() < task->Int("need_lv")) return visit.Refuse(TooLowLevel);
  const bool isDoubled = asked.double_() == 1;
  if (isDoubled && !visit.Pay({{ItemType::Gold, 0, task->Int("double_need_gold")}})) return;

  std::vector<Gbagitem> cards;
  std::string generals;
  for (const int record : asked.card_id()) {
    const Gbagitem* card = visit.Card(record);
    if (!card) return visit.Refuse();
    if (card->is_explore() > 0) return visit.Refuse(kGeneralIsAway);
    cards.push_back(*card);
    // Stored as record, card id and level. EndTask reads the first field back to know whom to call
    // home.
    Append(generals, Format("{0}:{1}:{2}", record, card->c_id(), card->lv()));
    MarkAway(record, true, visit);
  }
  slot->set_status(kTaskStarted);
  slot->set_begin_time(visit.Now());
  // The last entry of need_time sets the end; its third field is in minutes, so 120 means two
  // hours from now.
  slot->set_end_time(visit.Now() +
                     TextParts::Entries(task->Text("need_time")).back().Int(2) * kMinute);
  slot->set_card_info(generals);
  // The chance is fixed at the start, so later changes to the cards do not alter it.
  slot->set_rand(ChanceOfSuccess(*task, cards, visit));
  slot->set_is_double(isDoubled);
  TellSlot(*slot, visit);
  visit.Answer(Msg::Resstartexplore_Pb, Granted());
  CountDeed(Deed::Exploration, visit);
}

/// Those who are called back early bring what they have found, but never the extra reward.
void EndTask(const Reqoverexplore_Pb& asked, Visit& visit) {
  const std::optional<Exploreitem> slot = SlotAt(asked.pos(), visit);
  const auto task = slot ? visit.realm.rows.Find(kExploreTasks, slot->id()) : std::nullopt;
  // An empty slot has no task either, so this one check covers both before the slot is used.
  if (!task || slot->status() != kTaskStarted) return visit.Refuse();
  // Counts the milestones already passed: with 30, 60 and 120 minutes, a return after 70 gives
  // stage 2.
  int stage = 0;
  for (const TextParts& milestone : TextParts::Entries(task->Text("need_time")))
    stage += visit.Now() >= slot->begin_time() + milestone.Int(2) * kMinute;
  if (stage == 0) return visit.Refuse(kNothingFoundYet);
  // An early return fails without a roll. At the full time a stored chance of 70 wins on the rolls
  // 0 to 69, and 100 wins on every roll.
  const bool isSuccess = visit.Now() >= slot->end_time() && visit.Chance(100) < slot->rand();

  Items pay = isSuccess ? task->ItemsIn("success_reward") : Items();
  for (const TextParts& entry : TextParts::Entries(task->Text("lose_reward"))) {
    // Only the entries of the stage reached are paid, not those of the stages before it. They come
    // on top of the success reward when there is one.
    if (entry.Int(0) == stage) pay.emplace_back(entry.Int(1), entry.Int(2), entry.Int(3));
  }
  Ressuccess_Pb answer;
  answer.set_success(isSuccess);
  answer.set_stage(stage);
  visit.Answer(Msg::Resoverexplore_Pb, answer);
  // The doubling that was paid for at the start applies first, and the city bonus is then worked
  // out on the doubled items.
  visit.Give(WithCityBonus(Times(pay, slot->is_double() == 1 ? 2 : 1), visit));
  // Frees each general whom StartTask had marked, so that they can be sent out again.
  for (const TextParts& general : TextParts::Entries(slot->card_info()))
    MarkAway(general.Int(0), false, visit);
  // Puts a new offer in place of the ended task, so its reward cannot be collected a second time.
  OfferTask(asked.pos(), visit);
}

}  // namespace

void AddExplorations(Handlers& handlers) {
  handlers.On(Msg::Reqdoopenexplore_Pb, OpenSlot);
  handlers.On(Msg::Reqstartexplore_Pb, StartTask);
  handlers.On(Msg::Reqoverexplore_Pb, EndTask);
}

}  // namespace game::world
