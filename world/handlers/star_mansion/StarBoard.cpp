#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Stars.pb.h"
#include "world/handlers/star_mansion/Stars.h"
#include "world/rules/cards/Strength.h"

// The star board is one road: a mansion, its seven stars, the next mansion.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kTooFewStarSouls{3101};
constexpr const char* kMansions = "DB/star_mansion";
constexpr const char* kStarNodes = "DB/star_node";

// How many are open and lit, which is also the id of the last one; and what they come to.
constexpr const char *kOpenMansions = "stars/mansions", *kLitStars = "stars/nodes";
constexpr const char *kStarAttributes = "stars/attributes", *kStarScore = "stars/score",
                     *kStarPriority = "stars/priority", *kStarPlaces = "stars/places";

int StarNote(const char* name, const Visit& visit) {
  return std::as_const(visit.role.notes).Number(name);
}

/// Adds up two lists of "attribute:value".
std::string SummedAttributes(const std::string& some, const std::string& more) {
  std::map<int, int> sums;
  for (const std::string& list : {some, more}) {
    for (const TextParts& entry : TextParts::Entries(list)) sums[entry.Int(0)] += entry.Int(1);
  }
  std::string text;
  for (const auto& [attribute, sum] : sums) AddEntry(text, Format("{0}:{1}", attribute, sum));
  return text;
}

/// `row` is a mansion or a star.
void GrantStarBonus(const Row& row, Visit& visit) {
  Notes& notes = visit.role.notes;
  notes.Text(kStarAttributes) = SummedAttributes(notes.Text(kStarAttributes), row.Text("add_eft"));
  notes.Number(kStarScore) += row.Int("add_score");
  notes.Number(kStarPriority) += row.Int("add_priority");
  notes.Number(kStarPlaces) += row.Int("add_star_boss_general");
}

/// Sums up all that is open and lit. A login does so too, since the tables may have changed.
void CountStarBonuses(Visit& visit) {
  Notes& notes = visit.role.notes;
  notes.Text(kStarAttributes).clear();
  notes.Number(kStarScore) = notes.Number(kStarPriority) = notes.Number(kStarPlaces) = 0;
  for (const auto& [table, count] :
       {std::pair(kMansions, kOpenMansions), {kStarNodes, kLitStars}}) {
    for (int id = 1; id <= StarNote(count, visit); ++id)
      GrantStarBonus(visit.realm.rows.Find(table, id).value(), visit);
  }
}

/// Returns the next star, or nothing while the next step is a mansion.
std::optional<Row> NextStar(const Visit& visit) {
  const auto star = visit.realm.rows.Find(kStarNodes, StarNote(kLitStars, visit) + 1);
  return star && star->Int("mansion_id") == StarNote(kOpenMansions, visit) ? star : std::nullopt;
}

std::optional<Row> NextMansion(const Visit& visit) {
  if (NextStar(visit)) return {};
  return visit.realm.rows.Find(kMansions, StarNote(kOpenMansions, visit) + 1);
}

Items PriceOfStar(const Row& star) { return {{ItemType::StarSoulCoin, 1, star.Int("need")}}; }

void WriteMansion(const Row& mansion, const Visit& visit, Mansionitem& record) {
  const bool isOpen = mansion.Int("id") <= StarNote(kOpenMansions, visit);
  const int lit = StarNote(kLitStars, visit);
  std::string granted = isOpen ? mansion.Text("add_eft") : "", stars;
  for (int id = mansion.Int("ini_node_id"); isOpen && id <= lit + 1; ++id) {
    const auto star = visit.realm.rows.Find(kStarNodes, id);
    if (!star || star->Int("mansion_id") != mansion.Int("id")) break;
    AddEntry(stars, Format("{0}:{1}", id, int(id <= lit)));
    if (id <= lit) granted = SummedAttributes(granted, star->Text("add_eft"));
  }
  record.set_uid(visit.role.uid);
  record.set_s_m_id(mansion.Int("id"));
  record.set_s_id(mansion.Int("series_id"));
  record.set_eft(OrNone(granted));
  record.set_node_info(OrNone(stars));
  record.set_is_active(isOpen);
}

void TellMansions(Visit& visit) {
  const int listed = StarNote(kOpenMansions, visit) + NextMansion(visit).has_value();
  Resstarmansion_Pb answer;
  for (const Row& mansion : visit.realm.rows.All(kMansions)) {
    if (mansion.Int("id") <= listed) WriteMansion(mansion, visit, *answer.add_mansionitem());
  }
  visit.Answer(Msg::Resstarmansion, answer);
}

void TellStarTotals(Visit& visit) {
  Resstarserieseft_Pb answer;
  answer.set_eft(visit.role.notes.Text(kStarAttributes));
  answer.set_priority(StarNote(kStarPriority, visit));
  visit.Answer(Msg::Resstarserieseft, answer);
}

void TellStarSouls(Visit& visit) {
  Resgetstarsoul_Pb answer;
  answer.set_star_soul(visit.Has(ItemType::StarSoulCoin));
  visit.Answer(Msg::Resgetuserstarsoul, answer);
}

void OpenMansion(const Reqonlyidint_Pb& asked, Visit& visit) {
  if (!HasUnlocked(StarUnlock::Mansion, visit)) return visit.Refuse(TooLowLevel);
  const auto mansion = NextMansion(visit);
  if (!mansion || mansion->Int("id") != asked.id()) return visit.Refuse();
  if (!visit.Pay(mansion->ItemsIn("need_prop"))) return;
  ++visit.role.notes.Number(kOpenMansions);
  CountStarBonuses(visit);
}

void LightStar(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto star = NextStar(visit);
  if (!star || star->Int("id") != asked.id()) return visit.Refuse();
  if (!visit.Take(PriceOfStar(*star))) return visit.Refuse(kTooFewStarSouls);
  ++visit.role.notes.Number(kLitStars);
  CountStarBonuses(visit);
}

void HintAtNextStarStep(Visit& visit) {
  const auto star = NextStar(visit), mansion = NextMansion(visit);
  const Items price = star ? PriceOfStar(*star) : mansion ? mansion->ItemsIn("need_prop") : Items();
  const auto holds = [&](const ItemData& cost) { return visit.Has(cost) >= cost.num; };
  visit.ChangeMain().set_star_mansion_hints(!price.empty() && std::ranges::all_of(price, holds));
}

}  // namespace

int PlacesFromMansions(const Visit& visit) { return StarNote(kStarPlaces, visit); }

void AddStarBoard(Handlers& handlers) {
  handlers.On(Msg::Reqstarmansion, TellMansions);
  handlers.On(Msg::Reqstarserieseft, TellStarTotals);
  handlers.On(Msg::Reqgetuserstarsoul, TellStarSouls);
  handlers.On(Msg::Reqactivatemansion, OpenMansion);
  handlers.On(Msg::Reqactivatenode, LightStar);
  handlers.OnLogin(CountStarBonuses);
  handlers.OnLogin(HintAtNextStarStep);
  handlers.AddBonus([](const Visit& visit, const Gbagitem&, Generalinfo_Pb& record, Power& power) {
    AddAttributes(record, std::as_const(visit.role.notes).Text(kStarAttributes));
    power.score += StarNote(kStarScore, visit);
    power.priority += StarNote(kStarPriority, visit);
  });
}

}  // namespace game::world
