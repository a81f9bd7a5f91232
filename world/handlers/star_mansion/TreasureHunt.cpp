#include <cmath>

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"
#include "world/handlers/star_mansion/Stars.h"
#include "world/rules/CityBonus.h"
#include "world/rules/Errands.h"
#include "world/rules/Rounds.h"
#include "world/rules/Vip.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"

// The treasure hunt: forts and chests in turn. The wounds of both sides last until a reset.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kGeneralHasFallen{3105}, kHuntHasNotBegun{3106};
constexpr int kFort = 1;  // the other type of stage is a chest
constexpr int kWholeLife = 10000;

/// What the world notes of a player's run.
struct Hunt {
  Visit& visit;

  int& Note(const char* what) const {
    return visit.role.notes.Number(std::string("treasure/") + what);
  }
  std::string& Words(const char* what) const {
    return visit.role.notes.Text(std::string("treasure/") + what);
  }
  int Run() const { return Note("resets") + 1; }
  int StageId() const { return Note("passed") + 1; }
  Row Stage() const { return *visit.realm.rows.Find("DB/treasure_stage", StageId()); }
  bool IsFort() const { return Stage().Int("type") == kFort; }
  bool IsDone() const { return Note("done") != 0; }
  /// Returns "id:life|...", the guards who are left; empty while nobody is hurt.
  std::string& Survivors() const { return Words("survivors"); }

  void Enter(int stage) const {
    Note("passed") = stage - 1;
    Note("done") = Note("openings") = Note("level") = 0;
    Survivors().clear();
    Words("fighters").clear();
  }

  /// The guards suit the strength with which he first met them.
  int GuardLevel() const {
    return Note("level") ? Note("level") : Note("level") = FittingLevel(visit);
  }
  /// Returns the guards of a fort, or nothing if a lord holds it.
  std::optional<Row> Team() const {
    std::optional<Row> fittest;
    for (const Row& team : visit.realm.rows.All("DB/treasure_npc")) {
      if (team.Int("s_id") == StageId() && (!fittest || team.Int("lv") <= GuardLevel()))
        fittest = team;
    }
    return fittest;
  }
  const Lord& Holder() const {
    constexpr int kFirstLead = -9;  // levels; one more with each stage
    return *visit.realm.cast.Near(GuardLevel() + kFirstLead + StageId(), 1).front();
  }

  int LifeOf(const Gbagitem& card) const {
    const TextParts record(card.treasure(), '|');
    return record.Int(0) == Run() ? record.Int(1) : kWholeLife;
  }
  int PriceOfChest() const { return Stage().Int("box_base_price") * std::max(Note("openings"), 1); }
};

int& FreeResetsUsed(Visit& visit) { return visit.role.today.Number("treasure/freeResets"); }
int& ResetsBought(Visit& visit) { return visit.role.today.Number("treasure/boughtResets"); }
int FreeResetsLeft(Visit& visit) {
  return visit.realm.rows.Setting("treasure_reset_free_num") - FreeResetsUsed(visit);
}
int PriceOfTreasureReset(Visit& visit) {
  constexpr int kStep = 100;
  return kStep * (ResetsBought(visit) + 1);
}

/// Adds the city's bonus, then that of an event, as the chest's dialog does.
Items WithTreasureBonus(const Items& plain, const Visit& visit) {
  return WithIncomeEvent(WithCityBonus(plain, visit), "treasure", visit);
}

// --- The map

void TellHunt(Visit& visit) {
  const Hunt hunt{visit};
  Restreasuregetusertreasure_Pb answer;
  answer.set_atk_num(hunt.Run());
  answer.set_cur_stage(hunt.StageId());
  answer.set_status(hunt.IsDone() ? 2 : 1);
  answer.set_reset_num(FreeResetsUsed(visit));
  answer.set_buy_num(ResetsBought(visit));
  answer.set_buy_box_num(0);
  answer.set_emblems(visit.Has(ItemType::KingTab));
  answer.set_supply(visit.Has(ItemType::KingSupply));
  answer.set_buff_id(hunt.Note("buff"));
  visit.Answer(Msg::Restreasuregetusertreasure_Pb, answer);
}

void WriteHolder(const Lord& lord, const Visit& visit, Restreasureupwarstage_Pb& answer) {
  const Guild* guild = visit.realm.cast.FindGuild(lord.guild);
  std::string cards;
  for (const int general : lord.generals) {
    AddEntry(cards, Format("{0}:{1}", CardId(general, QualityFor(lord.level)), lord.level));
  }
  answer.set_name(lord.name);
  answer.set_country(lord.country);
  answer.set_union_name(guild ? guild->name : "");
  answer.set_lv(lord.level);
  answer.set_head(std::to_string(lord.generals.front()));
  answer.set_head_quality(lord.quality);
  answer.set_score(lord.score);
  answer.set_mem(cards);
}

void TellGuards(const Hunt& hunt) {
  constexpr int kByPlayer = 1, kByTeam = 2;
  const auto team = hunt.Team();
  Restreasureupwarstage_Pb answer;
  answer.set_dfd_type(team ? kByTeam : kByPlayer);
  answer.set_dfd_id(team ? team->Text("id") : hunt.Holder().uid);
  answer.set_dfd_info(OrNone(hunt.Survivors()));
  if (!team) WriteHolder(hunt.Holder(), hunt.visit, answer);
  hunt.visit.Answer(Msg::Restreasureupwarstage_Pb, answer);
}

void EnterTreasureStage(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Hunt hunt{visit};
  if (!HasUnlocked(StarUnlock::Treasure, visit)) return visit.Refuse(TooLowLevel);
  const bool isNext = hunt.IsDone() && asked.id() == hunt.StageId() + 1;
  if (isNext && visit.realm.rows.Find("DB/treasure_stage", asked.id())) hunt.Enter(asked.id());
  if (asked.id() != hunt.StageId()) return visit.Refuse();
  if (hunt.IsFort()) return TellGuards(hunt);
  Restreasureupboxstage_Pb answer;
  answer.set_is_get(hunt.IsDone());
  answer.set_buy_num(std::max(hunt.Note("openings") - 1, 0));
  answer.set_need_gold(hunt.PriceOfChest());
  visit.Answer(Msg::Restreasureupboxstage_Pb, answer);
}

void ResetHunt(Visit& visit) {
  const Hunt hunt{visit};
  if (hunt.StageId() == 1 && hunt.Note("fought") == 0) return visit.Refuse(kHuntHasNotBegun);
  if (TreasureResetsLeft(visit) < 1) return visit.Refuse(NoAttemptsLeft);
  const bool isFree = FreeResetsLeft(visit) > 0;
  if (!isFree && !visit.Pay({{ItemType::Gold, 0, PriceOfTreasureReset(visit)}})) return;
  ++(isFree ? FreeResetsUsed(visit) : ResetsBought(visit));
  ++hunt.Note("resets");
  hunt.Note("fought") = 0;
  hunt.Enter(1);
  UpdateStarHints(visit);
}

// --- Forts

void BuyTreasureBuff(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Hunt hunt{visit};
  const auto buff = visit.realm.rows.Find("DB/treasure_buff", asked.id());
  if (!buff || hunt.Note("buff") != 0) return visit.Refuse();
  if (visit.Pay({{ItemType::KingSupply, 1, buff->Int("need")}})) hunt.Note("buff") = asked.id();
}

/// A buff's "eft" lists attributes with the percent by which they rise.
void ApplyTreasureBuff(const Row& buff, Generalinfo_Pb& general) {
  const std::map<int, int> plain{
      {1, general.max_red()}, {2, general.atk()}, {6, general.def()}, {7, general.m_def()}};
  for (const TextParts& gain : TextParts::Entries(buff.Text("eft"))) {
    AddAttribute(general, gain.Int(0), plain.at(gain.Int(0)) * gain.Int(1) / 100);
  }
}

void StartTreasureFight(const Reqstartboss_Pb& asked, Visit& visit) {
  const Hunt hunt{visit};
  Side ours = SideOf(visit, std::vector(asked.atk().begin(), asked.atk().end()));
  if (!HasUnlocked(StarUnlock::Treasure, visit)) return visit.Refuse(TooLowLevel);
  if (!hunt.IsFort() || hunt.IsDone() || ours.generals.empty()) return visit.Refuse();
  const auto buff = visit.realm.rows.Find("DB/treasure_buff", hunt.Note("buff"));
  std::string fighters;
  for (Generalinfo_Pb& general : ours.generals) {
    const int life = hunt.LifeOf(*visit.Card(general.id()));
    if (life < 1) return visit.Refuse(kGeneralHasFallen);
    if (buff) ApplyTreasureBuff(*buff, general);
    general.set_red(std::max(int(int64_t(general.max_red()) * life / kWholeLife), 1));
    AddEntry(fighters, std::to_string(general.id()));
  }
  hunt.Words("fighters") = fighters;
  const auto team = hunt.Team();
  Resstarttreasurewar_Pb answer;
  *answer.mutable_warcorpsinfo_pb() =
      team ? Fight(ours) : Fight(ours, SideOf(visit, hunt.Holder()));
  answer.set_war(team ? team->Int("id") : 0);
  answer.set_npc_info(team ? OrNone(hunt.Survivors()) : "0");
  visit.Answer(Msg::Resstarttreasurewar_Pb, answer);
}

void NoteWounds(const std::string& reported, const std::vector<int>& fighters, const Hunt& hunt) {
  for (const TextParts& wound : TextParts::Entries(reported, '|', ':', 2)) {
    if (std::ranges::count(fighters, wound.Int(0)) == 0 || !hunt.visit.Card(wound.Int(0))) continue;
    Gbagitem change;
    change.set_id(wound.Int(0));
    change.set_treasure(Format("{0}|{1}", hunt.Run(), std::clamp(wound.Int(1), 0, kWholeLife)));
    hunt.visit.ChangeCard(change);
  }
}

void EndTreasureFight(const Reqendtreasurewar_Pb& asked, Visit& visit) {
  const Hunt hunt{visit};
  const std::vector<int> fighters = ParseInts(std::exchange(hunt.Words("fighters"), ""));
  if (fighters.empty()) return visit.Refuse();
  NoteWounds(asked.atk(), fighters, hunt);
  hunt.Note("buff") = 0;
  hunt.Note("fought") = 1;
  CountDeed(Deed::TreasureFight, visit);
  const bool isWon = engine::ToInt(asked.endwar_pb().star()) > 0;
  const Items spoils = isWon ? hunt.Stage().ItemsIn("war_reward") : Items();
  hunt.Note("done") = isWon;
  hunt.Survivors().clear();
  for (const TextParts& guard : TextParts::Entries(asked.dfd(), '|', ':', 2)) {
    // Whoever is reported still stands, however little life he has.
    AddEntry(hunt.Survivors(),
             Format("{0}:{1}", guard.Int(0), std::clamp(guard.Int(1), 1, kWholeLife)));
  }
  Resdodecompose_Pb answer;
  WriteItems(spoils, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::Resendtreasurewar_Pb, answer);
  visit.Give(spoils);
}

// --- Chests

void OpenTreasureChest(Visit& visit) {
  const Hunt hunt{visit};
  if (hunt.IsFort()) return visit.Refuse();
  if (hunt.IsDone() && !visit.Pay({{ItemType::Gold, 0, hunt.PriceOfChest()}})) return;
  const Items rewards = hunt.Stage().ItemsIn("box_reward");
  const int slot = visit.Chance(int(rewards.size()));
  hunt.Note("done") = 1;
  ++hunt.Note("openings");
  Restreasuregetbox_Pb answer;
  answer.set_g_index(slot);
  answer.set_next_price(hunt.PriceOfChest());
  visit.Answer(Msg::Restreasuregetbox_Pb, answer);
  visit.Give(WithTreasureBonus({rewards[size_t(slot)]}, visit));
}

}  // namespace

int TreasureResetsLeft(Visit& visit) {
  if (FreeResetsLeft(visit) > 0) return FreeResetsLeft(visit);
  return std::max(VipRight("treasure_reset_buy", visit) - ResetsBought(visit), 0);
}

void AddTreasureHunt(Handlers& handlers) {
  handlers.On(Msg::Reqtreasuregetusertreasure_Pb, TellHunt);
  handlers.On(Msg::Reqtreasureenterstage_Pb, EnterTreasureStage);
  handlers.On(Msg::Reqstreasurebuybuff_Pb, BuyTreasureBuff);
  handlers.On(Msg::Reqstarttreasurewar_Pb, StartTreasureFight);
  handlers.On(Msg::Reqendtreasurewar_Pb, EndTreasureFight);
  handlers.On(Msg::Reqtruesuregetbox_Pb, OpenTreasureChest);
  handlers.On(Msg::Reqresetstage_Pb, ResetHunt);
  handlers.On(Msg::ReqresetPrice_Pb, [](Visit& visit) {
    Resprice_Pb answer;
    answer.set_price(PriceOfTreasureReset(visit));
    visit.Answer(Msg::ResresetPrice_Pb, answer);
  });
}

}  // namespace game::world
