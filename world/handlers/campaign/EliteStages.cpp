/*
 * Runs a campaign of parts, chapters and stages, whose progress is kept as stars in a Ledger.
 * Stars open the next stage and further parts, fill the boxes of a chapter and set the player's
 * place in a part's ranking. A fight goes from StartEliteStage, which needs an open stage and a
 * line-up, to EndEliteStage, which has the Ledger confirm the win before it pays. Line-ups are
 * text notes, one for each part, and are checked again at each reading, since the cards may have
 * changed. New days pay for ranking places by mail.
 */
#include <set>

#include "app/text/Summed.h"
#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/handlers/campaign/Ledger.h"
#include "world/rules/Calendar.h"
#include "world/rules/Errands.h"
#include "world/rules/Mail.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/lords/Cast.h"

// The elite and the hell campaign. Each part admits one country's generals and has its own line-up.
namespace game::world {
namespace {

using namespace ProtocolBuf;

constexpr Report kNobodyOfCountry{2102};
constexpr int kEliteLineUp = 1007;

// Made anew for each use. The stars belong to the player and not to this object: Stars hands out a
// reference, through which GrantEliteStages writes.
Ledger EliteLedger(Visit& visit) { return {"elite", visit}; }

/// The stages whose id, divided by `size`, is `id`: 100 for a chapter's, 10000 for a part's.
std::vector<Row> EliteStagesIn(int id, int size, Visit& visit) {
  std::vector<Row> stages = visit.realm.rows.All("DB/elite_stage");
  // Integer division cuts off the lower digits: stage 10203 belongs to chapter 102 by size 100 and
  // to part 1 by size 10000. The table's order is kept, and IsEliteStageOpen relies on it.
  std::erase_if(stages, [=](const Row& stage) { return stage.Int("id") / size != id; });
  return stages;
}
std::vector<Row> OfElitePart(int part, Visit& visit) { return EliteStagesIn(part, 10000, visit); }
std::vector<Row> OfEliteChapter(int chapter, Visit& visit) {
  return EliteStagesIn(chapter, 100, visit);
}

// --- What is open

/// A part asks for a level ("1:12") and for stars in another part ("2:1:9").
bool IsElitePartOpen(int id, Visit& visit) {
  const auto part = visit.realm.rows.Find("DB/elite_part", id);
  return part &&
         std::ranges::all_of(
             TextParts::Entries(part->Text("start_need")), [&](const TextParts& need) {
               // The first number tells the kind of need, and all needs must be met. "1:12" asks
               // for level 12, while "2:1:9" asks for 9 stars in part 1.
               if (need.Int(0) == 1) return visit.Level() >= need.Int(1);
               return EliteLedger(visit).StarsOf(OfElitePart(need.Int(1), visit)) >= need.Int(2);
             });
}

// Walks the part in table order, across its chapters, until it finds the stage or one without
// stars. With stars 3, 1, 0, 0 the first three stages are open and the fourth is shut. An id that
// is not in the table is shut as well, so callers may rely on the row of an open stage.
bool IsEliteStageOpen(int id, Visit& visit) {
  if (!IsElitePartOpen(id / 10000, visit)) return false;
  for (const Row& stage : OfElitePart(id / 10000, visit)) {
    // The id is compared before the stars, so that the first stage without stars is itself still
    // open.
    if (stage.Int("id") == id) return true;
    if (EliteLedger(visit).Stars(stage.Int("id")) == 0) break;
  }
  return false;
}

void ListEliteParts(const Reqonlyidint_Pb& asked, Visit& visit) {
  Resgetelitepart_Pb answer;
  for (const Row& part : visit.realm.rows.All("DB/elite_part")) {
    // The id asked for is a type of part, not a part.
    if (part.Int("type") != asked.id() || !IsElitePartOpen(part.Int("id"), visit)) continue;
    const std::vector<Row> stages = OfElitePart(part.Int("id"), visit);
    Elitepart& record = *answer.add_elitepart();
    record.set_p_id(part.Int("id"));
    record.set_num(EliteLedger(visit).StarsOf(stages));
    record.set_last_stage(0);
    for (const Row& stage : stages) {
      // Later stages overwrite earlier ones, which leaves the last stage with a star, or 0 if
      // there is none.
      if (EliteLedger(visit).Stars(stage.Int("id")) > 0) record.set_last_stage(stage.Int("id"));
    }
  }
  visit.Answer(Msg::resgetpart, answer);
}

void ListEliteChapters(const Reqpartchapter_Pb& asked, Visit& visit) {
  Respartchapter_Pb answer;
  for (const Row& chapter : visit.realm.rows.All("DB/elite_chapter")) {
    // A chapter appears as soon as its first stage can be fought.
    if (chapter.Int("part") != asked.id() || !IsEliteStageOpen(chapter.Int("start_stage"), visit))
      continue;
    const int id = chapter.Int("id");
    EliteLedger(visit).WriteChapter(id, OfEliteChapter(id, visit), *answer.add_chapter());
  }
  visit.Answer(Msg::resgetpartchapter, answer);
}

void ListEliteStages(const Reqchapterstage_Pb& asked, Visit& visit) {
  Resgetelitestage_Pb answer;
  for (const Row& stage : OfEliteChapter(asked.id(), visit)) {
    // Stages open in order, so after the first shut one the rest are shut too.
    if (!IsEliteStageOpen(stage.Int("id"), visit)) break;
    Elitestage& record = *answer.add_elitestage();
    record.set_s_id(stage.Int("id"));
    record.set_num(EliteLedger(visit).Stars(stage.Int("id")));
  }
  visit.Answer(Msg::resgetchapterstage, answer);
}

// --- Line-ups, each noted as the records of its cards, the leader first

std::string& EliteLineUpNote(int part, Visit& visit) {
  return visit.role.notes.Text(engine::Format("elite/lineUp/{0}", part));
}

void NoteEliteLineUp(int part, const std::vector<int>& records, Visit& visit) {
  std::string text;
  for (const int record : records) text += engine::Format(text.empty() ? "{0}" : "|{0}", record);
  EliteLineUpNote(part, visit) = text;
}

/// Returns the first five that the part admits: his cards of its country, one for each general.
std::vector<int> AdmittedTo(int part, std::vector<int> records, Visit& visit) {
  constexpr int kFirstMaterial = 7;  // among the professions
  Rows& rows = visit.realm.rows;
  const auto row = rows.Find("DB/elite_part", part);
  std::set<int> taken;
  // The cards are judged in order, so earlier records win: of two cards of one general the first
  // stays, and once five are taken the rest go.
  std::erase_if(records, [&](int record) {
    // A noted record may no longer be among his cards. The null then leads to no general, and the
    // record is dropped.
    const Gbagitem* card = visit.Card(record);
    const auto general =
        card ? rows.Find("DB/general_list", GeneralOf(card->c_id())) : std::nullopt;
    // The insert must stand last, for it takes a place. Before the other tests it would let a card
    // that is turned down block another of the same general or use up one of the five.
    return !row || !general || general->Int("country") != row->Int("country") ||
           general->Int("profession") >= kFirstMaterial || taken.size() == kLineUpSize ||
           !taken.insert(general->Int("id")).second;
  });
  return records;
}

/// Returns the player's line-up for a part. Until he chooses, his strongest generals stand in it.
std::vector<int> EliteLineUp(int part, Visit& visit) {
  // Noted cards that no longer pass are left out, and the rest stand without being filled up to
  // five. Only when none is left do the strongest step in.
  const std::vector<int> chosen = AdmittedTo(part, ParseInts(EliteLineUpNote(part, visit)), visit);
  if (!chosen.empty()) return chosen;
  std::vector<int> all;
  for (const Gbagitem& card : visit.role.game.Read(Msg::Resupgbagitem_Pb).gbagitem())
    all.push_back(card.id());
  // Highest score first, and AdmittedTo keeps the order, so the strongest admitted general leads.
  // Cards of equal score stay in the order of the bag.
  std::ranges::stable_sort(all, std::greater(),
                           [&](int record) { return visit.Card(record)->score(); });
  return AdmittedTo(part, std::move(all), visit);
}

void TellEliteLineUp(const Reqgetelitemem_Pb& asked, Visit& visit) {
  const std::vector<int> members = EliteLineUp(asked.part(), visit);
  const Power power = SideOf(visit, members).power;
  Resgetelitemem_Pb answer;
  answer.set_id(kEliteLineUp);
  answer.set_uid(visit.role.uid);
  answer.set_part(asked.part());
  answer.set_num(int(members.size()));
  answer.set_max_num(kLineUpSize);
  answer.set_score(power.score);
  answer.set_priority(power.priority);
  for (const int record : members) {
    Elitemem& member = *answer.add_elitemem();
    member.set_c_id(kEliteLineUp);
    member.set_uid(visit.role.uid);
    member.set_card_id(record);
    // The leader has no mark of his own in the note; he is whoever stands first.
    member.set_is_order(record == members.front());
  }
  visit.Answer(Msg::reselitegetmem, answer);
}

/// Returns false if he is not among them.
bool LetLead(std::vector<int>& members, int record) {
  const auto leader = std::ranges::find(members, record);
  // The two change places and the others stay: 9 called to lead 7, 8, 9 gives 9, 8, 7.
  if (leader != members.end()) std::iter_swap(members.begin(), leader);
  return leader != members.end();
}

void ChangeEliteMembers(const Reqelitechangemem_Pb& asked, Visit& visit) {
  std::vector<int> members =
      AdmittedTo(asked.part(), {asked.ids().begin(), asked.ids().end()}, visit);
  // One card that is not admitted, be it of another country, a second of the same general or a
  // sixth, refuses the whole choice.
  if (members.empty() || std::ssize(members) != asked.ids_size()) return visit.Refuse();
  // The former leader goes on leading if he is still among the members. Otherwise the first card
  // sent leads.
  if (const auto before = EliteLineUp(asked.part(), visit); !before.empty())
    LetLead(members, before[0]);
  NoteEliteLineUp(asked.part(), members, visit);
}

void ChangeEliteLeader(const Reqelitechangeorder_Pb& asked, Visit& visit) {
  std::vector<int> members = EliteLineUp(asked.part(), visit);
  if (!LetLead(members, asked.id())) return visit.Refuse();
  // If he had not chosen yet, this notes the line-up of his strongest as his choice, and it no
  // longer follows the scores.
  NoteEliteLineUp(asked.part(), members, visit);
}

// --- Fights, sweeps and boxes

void StartEliteStage(const Reqstartelitewar_Pb& asked, Visit& visit) {
  if (!IsEliteStageOpen(asked.id(), visit)) return visit.Refuse(kStageIsShut);
  const Side ours = SideOf(visit, EliteLineUp(asked.id() / 10000, visit));
  // Tested before Begin is handed the stamina cost, so that an empty line-up does not start a
  // stage.
  if (ours.generals.empty()) return visit.Refuse(kNobodyOfCountry);
  // The row must exist, because the stage was found open above.
  const int stamina = visit.realm.rows.Find("DB/elite_stage", asked.id())->Int("need_action");
  if (!EliteLedger(visit).Begin(asked.id(), stamina)) return;
  Resstartwar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() = Fight(ours);
  visit.Answer(Msg::reseltestartwar, answer);
}

void EndEliteStage(const Reqendwar_Pb& asked, Visit& visit) {
  // Without a value the win is not accepted and nothing is paid. Otherwise the value tells whether
  // this was the first win.
  const std::optional<bool> isFirst = EliteLedger(visit).Win(asked);
  if (!isFirst) return;
  const Row stage = *visit.realm.rows.Find("DB/elite_stage", asked.id());
  Resendwar_Pb answer;
  const int next = stage.Int("next_stage"), chapter = asked.id() / 100;
  if (*isFirst && next) answer.add_stage(next);
  // A next_stage of 0 marks an end. The first win there mails the boxes left in the chapter, which
  // is 102 for stage 10204.
  if (*isFirst && !next) {
    EliteLedger(visit).MailBoxesLeft(*visit.realm.rows.Find("DB/elite_chapter", chapter),
                                     OfEliteChapter(chapter, visit));
  }
  // The first win brings the first reward on top of the usual one, not in its place.
  const Items pay =
      Summed(stage.ItemsIn("reward_show"), *isFirst ? stage.ItemsIn("first_reward_show") : Items());
  WriteItems(pay, *answer.mutable_waritem());
  visit.Answer(Msg::reselteendtwar, answer);
  visit.Give(pay);
  CountDeed(Deed::EliteStage, visit);
}

void SweepEliteStage(const Reqcommonraid_Pb& asked, Visit& visit) {
  const auto stage = visit.realm.rows.Find("DB/elite_stage", asked.id());
  if (!stage) return visit.Refuse();
  const auto answer = EliteLedger(visit).Sweep(*stage, asked.num(), stage->Int("need_action"),
                                               stage->ItemsIn("reward_show"));
  // Without an answer there was no sweep, so no deed is counted. Otherwise each of the sweeps
  // counts as one.
  if (!answer) return;
  visit.Answer(Msg::reselitecommonraid, *answer);
  CountDeed(Deed::EliteStage, visit, asked.num());
}

void OpenEliteBox(const Reqchapterreward_Pb& asked, Visit& visit) {
  const auto chapter = visit.realm.rows.Find("DB/elite_chapter", asked.id());
  if (!chapter) return visit.Refuse();
  Ledger ledger = EliteLedger(visit);
  // The boxes are judged by the stars of the whole chapter, not of a single stage.
  const int stars = ledger.StarsOf(OfEliteChapter(asked.id(), visit));
  if (const auto answer = ledger.OpenBox(*chapter, stars, asked.num())) {
    visit.Answer(Msg::resgetchapterreward, *answer);
  }
}

// --- The ranking

/// The further a lord's level lies above a stage's, the more stars he has on it.
std::vector<Ranked> EliteRanking(int part, Visit& visit) {
  constexpr int kLeadForStar[] = {3, 20, 42};  // levels
  const std::vector<Row> stages = OfElitePart(part, visit);
  const auto starsOf = [&](const Lord& lord) {
    int stars = 0;
    for (const Row& stage : stages) {
      // Each comparison adds 0 or 1. On a stage of level 10, a lord of level 32 passes 13 and 30
      // but not 52, and so has 2 stars.
      for (const int lead : kLeadForStar) stars += lord.level >= stage.Int("lv") + lead;
    }
    return stars;
  };
  // The player is ranked among the lords by his real stars; his entry is the one whose lord is
  // null.
  return visit.realm.cast.Ranking(starsOf, EliteLedger(visit).StarsOf(stages));
}

void TellEliteRanking(const Reqonlyidint_Pb& asked, Visit& visit) {
  constexpr int kListed = 20;
  Resgeteliterank_Pb answer;
  for (const Row& part : visit.realm.rows.All("DB/elite_part")) {
    if (part.Int("type") != asked.id()) continue;
    Rank& ranking = *answer.add_rank();
    ranking.set_part(part.Int("id"));
    for (const Ranked& place : EliteRanking(part.Int("id"), visit)) {
      // His own place is told before the cut below, so he learns it even without stars or beyond
      // the twentieth place.
      if (!place.lord) {
        ranking.set_my_rank(place.rank);
        ranking.set_my_num(place.value);
      }
      if (place.value == 0 || place.rank > kListed) continue;
      Eliterank& entry = *ranking.add_eliterank();
      entry.set_rank(place.rank);
      entry.set_name(place.lord ? place.lord->name : visit.Main().name());
      entry.set_num(place.value);
    }
  }
  visit.Answer(Msg::resgeteliterank, answer);
}

/// Each night pays his places in all parts where he has a star. After an absence one mail brings
/// them all.
void PayEliteRanks(Visit& visit) {
  Items rewards;
  std::string places;
  for (const Row& part : visit.realm.rows.All("DB/elite_part")) {
    if (EliteLedger(visit).StarsOf(OfElitePart(part.Int("id"), visit)) == 0) continue;
    const std::vector<Ranked> ranking = EliteRanking(part.Int("id"), visit);
    // Relies on the ranking holding an entry for the player; the result is read without a test.
    const int rank = std::ranges::find(ranking, nullptr, &Ranked::lord)->rank;
    for (const Row& band : visit.realm.rows.All("DB/elite_rank_reward")) {
      // Both ends of a band belong to it: a band from 4 to 10 pays place 4 and place 10.
      if (band.Int("part_id") != part.Int("id") || rank < band.Int("start") ||
          rank > band.Int("end"))
        continue;
      rewards = Summed(rewards, band.ItemsIn("reward"));
      places += engine::Format("{0}{1}第{2}", places.empty() ? "" : "、", part.Text("name"), rank);
    }
  }
  // No stars or no fitting band means no mail.
  if (rewards.empty()) return;
  // The rewards above are for one night at today's places. Three nights away pay them three times,
  // and longer absences stop at kMostNights.
  const int nights = std::min(visit.daysPassed, kMostNights);
  const std::string days = nights == 1 ? "昨日" : engine::Format("近{0}日", nights);
  SendMail(visit, "星榜奖励",
           engine::Format("{0}的星榜，主公位居{1}，奖励随信奉上。", days, places),
           Times(rewards, nights));
}

/// The veteran has cleared the first four stages of each elite part, and two in the first of hell.
void GrantEliteStages(Visit& visit) {
  constexpr int kFirstHellPart = 5;
  if (!visit.role.IsVeteran()) return;
  for (int part = 1; part <= kFirstHellPart; ++part) {
    for (const Row& stage : OfElitePart(part, visit)) {
      const int id = stage.Int("id");
      if (id % 100 <= (part < kFirstHellPart ? 4 : 2)) EliteLedger(visit).Stars(id) = 3;
    }
  }
}

}  // namespace

void AddEliteStages(Handlers& handlers) {
  handlers.On(Msg::reqgetpart, ListEliteParts);
  handlers.On(Msg::reqgetpartchapter, ListEliteChapters);
  handlers.On(Msg::reqgetchapterstage, ListEliteStages);
  handlers.On(Msg::reqelitegetmem, TellEliteLineUp);
  handlers.On(Msg::reqelitechangemem, ChangeEliteMembers);
  handlers.On(Msg::reqelitechangeorder, ChangeEliteLeader);
  handlers.On(Msg::reqeltestartwar, StartEliteStage);
  handlers.On(Msg::reqelteendtwar, EndEliteStage);
  handlers.On(Msg::reqelitecommonraid, SweepEliteStage);
  handlers.On(Msg::reqgetchapterreward, OpenEliteBox);
  handlers.On(Msg::reqgeteliterank, TellEliteRanking);
  handlers.OnNewDay(PayEliteRanks);
  handlers.OnStart(GrantEliteStages);
}

}  // namespace game::world
