#include <cmath>
#include <set>

#include "app/text/TextParts.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Stars.pb.h"
#include "world/handlers/star_mansion/Stars.h"
#include "world/rules/Calendar.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/Par.h"

// The star boss. Damage and star souls come by whole minutes, at the rates that the player was last
// shown; a help counts for each minute that ends while it runs.
namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr Report kBossStillStands{3102}, kNoStarLineUp{3103}, kNoSoulsYet{3104};
constexpr int kDamageHelp = 1, kYieldHelp = 2;

/// One player's fight, brought up to his clock.
class StarFight {
 public:
  /// `lead` settles so many seconds ahead.
  explicit StarFight(Visit& visit, int lead = 0) : visit(visit) {
    if (!HasBegun()) return;
    const int now = visit.Now() + lead;
    SettleDamage(now);
    SettleSouls(now);
  }

  int& Note(const std::string& what) const { return visit.role.notes.Number("starboss/" + what); }
  std::string& LineUp() const { return visit.role.notes.Text("starboss/lineUp"); }
  bool HasBegun() const { return !LineUp().empty(); }
  Row Boss() const {
    return *visit.realm.rows.Find("DB/star_soul_boss", std::max(Note("boss"), 1));
  }
  bool IsFull() const { return Note("damage") >= Boss().Int("npc_red"); }
  int& HelpEnd(int help) const { return Note(Format("helpEnd/{0}", help)); }
  int Souls() const { return Note("hundredths") / 100; }

  /// Drops the cards that are gone, and notes the power of the others. Returns their records.
  std::string Muster() const {
    std::string owned;
    Note("power") = 0;
    for (const int record : ParseInts(LineUp())) {
      const Gbagitem* card = visit.Card(record);
      if (!card) continue;
      AddEntry(owned, std::to_string(record));
      Note("power") += card->score() + visit.Main().other_score();
    }
    return owned;
  }

  /// Gives him the souls so far, and starts the wait anew.
  int Collect() const {
    const int souls = Souls();
    Note("hundredths") %= 100;
    Note("minutes") = 0;
    Note("collected") = visit.Now();
    if (souls > 0) visit.Give({ItemType::StarSoulCoin, 1, souls});
    return souls;
  }

 private:
  /// Returns what so many minutes from a moment on bring, in hundredths of a rate.
  int64_t Percents(int help, int from, int minutes) const {
    const int helped = std::clamp((HelpEnd(help) - from) / kMinute, 0, minutes);
    const int value = visit.realm.rows.Find("DB/star_soul_help", help)->Int("value");
    return int64_t(helped) * value + int64_t(minutes - helped) * 100;
  }

  void SettleDamage(int now) const {
    const int minutes = std::max(now - Note("struck"), 0) / kMinute;
    const float ratio = engine::ToFloat(visit.realm.rows.SettingText("star_soul_boss_score_ratio"));
    const int64_t dealt = int64_t(float(Note("power")) * ratio) *
                          Percents(kDamageHelp, Note("struck"), minutes) / 100;
    Note("damage") = int(std::min<int64_t>(Note("damage") + dealt, Boss().Int("npc_red")));
    Note("struck") += minutes * kMinute;
  }

  void SettleSouls(int now) const {
    const int waited = std::min((now - Note("collected")) / kMinute,
                                visit.realm.rows.Setting("star_soul_boss_max_minute"));
    const int from = Note("collected") + Note("minutes") * kMinute;
    const int minutes = std::max(waited - Note("minutes"), 0);
    Note("hundredths") += int(Boss().Int("num") * Percents(kYieldHelp, from, minutes));
    Note("minutes") += minutes;
  }

  Visit& visit;
};

int& QuickCollections(Visit& visit) { return visit.role.today.Number("starboss/quick"); }
int& HelpsBought(int help, Visit& visit) {
  return visit.role.today.Number(Format("starboss/helps/{0}", help));
}

int StarBossPlaces(const Visit& visit) {
  Rows& rows = visit.realm.rows;
  return std::min(rows.Setting("star_soul_boss_first_num") + PlacesFromMansions(visit),
                  rows.Setting("star_soul_boss_max_num"));
}

void AnswerWithCount(ReplyId<GameServer, Resonlynumint_Pb> reply, int count, Visit& visit) {
  Resonlynumint_Pb answer;
  answer.set_num(count);
  visit.Answer(reply, answer);
}

void TellStarBoss(Visit& visit) {
  const StarFight fight(visit);
  const int now = visit.Now();
  fight.Note("struck") = now;  // the client counts its minutes from here
  if (!fight.HasBegun()) fight.Note("collected") = now;
  std::string running, bought;
  for (const int help : {kDamageHelp, kYieldHelp}) {
    const int left = fight.HelpEnd(help) - now;
    if (left > 0) AddEntry(running, Format("{0}:{1}:{2}", help, now, left));
    AddEntry(bought, Format("{0}:{1}", help, HelpsBought(help, visit)));
  }
  Resgetuserstarboss_Pb answer;
  answer.set_b_id(fight.Boss().Int("id"));
  answer.set_red(fight.Note("damage"));
  answer.set_s_time(fight.Note("collected"));
  answer.set_a_time(now);
  answer.set_general_info(OrNone(fight.Muster()));
  answer.set_score(fight.Note("power"));
  answer.set_help_info(OrNone(running));
  answer.set_help_buy_info(bought);
  answer.set_e_num(QuickCollections(visit));
  answer.set_general_num(StarBossPlaces(visit));
  answer.set_last_m_id(0);
  visit.Answer(Msg::ResgetUserStarBoss, answer);
}

void SetStarLineUp(const Reqarrayids_Pb& asked, Visit& visit) {
  if (!HasUnlocked(StarUnlock::Mansion, visit)) return visit.Refuse(TooLowLevel);
  const std::set<int> records(asked.ids().begin(), asked.ids().end());
  const int quality = visit.realm.rows.Setting("star_soul_boss_need_quality");
  const auto mayJoin = [&](int record) {
    return visit.Card(record) && QualityOf(visit.Card(record)->c_id()) >= quality;
  };
  if (records.empty() || std::ssize(records) != asked.ids_size() ||
      asked.ids_size() > StarBossPlaces(visit) || !std::ranges::all_of(records, mayJoin)) {
    return visit.Refuse();
  }
  const StarFight fight(visit);
  if (fight.Note("collected") == 0) fight.Note("collected") = fight.Note("struck") = visit.Now();
  fight.LineUp().clear();
  for (const int record : asked.ids()) AddEntry(fight.LineUp(), std::to_string(record));
  fight.Muster();
}

void CollectStarSouls(Visit& visit) {
  const StarFight fight(visit);
  if (fight.Souls() < 1) return visit.Refuse(kNoSoulsYet);
  CountDeed(Deed::StarDraw, visit);
  AnswerWithCount(Msg::Resgetstarsoul, fight.Collect(), visit);
}

int PriceOfQuickCollection(Visit& visit) {
  constexpr int kStep = 20;
  const int paid =
      QuickCollections(visit) - visit.realm.rows.Setting("star_soul_fast_get_free_num");
  return kStep * std::max(paid + 1, 0);
}

void CollectQuickly(Visit& visit) {
  const StarFight fight(visit);
  Rows& rows = visit.realm.rows;
  if (!fight.HasBegun()) return visit.Refuse(kNoStarLineUp);
  if (QuickCollections(visit) >= rows.Setting("star_soul_fast_get_max_num")) {
    return visit.Refuse(NoAttemptsLeft);
  }
  const int price = PriceOfQuickCollection(visit);
  if (price > 0 && !visit.Pay({{ItemType::Gold, 0, price}})) return;
  const int souls = fight.Boss().Int("num") * rows.Setting("star_soul_fast_get_time");
  ++QuickCollections(visit);
  visit.Give({ItemType::StarSoulCoin, 1, souls});
  UpdateStarHints(visit);
  CountDeed(Deed::StarDraw, visit);
  AnswerWithCount(Msg::Resfastgetstarsoul, souls, visit);
}

void BuyStarHelp(const Reqbuystarhelp_Pb& asked, Visit& visit) {
  constexpr int kWithProp = 0;
  const auto help = visit.realm.rows.Find("DB/star_soul_help", asked.id());
  const StarFight fight(visit);
  if (!help) return visit.Refuse();
  if (!fight.HasBegun()) return visit.Refuse(kNoStarLineUp);
  const int bought = HelpsBought(asked.id(), visit);
  if (bought >= help->Int("max_num")) return visit.Refuse(NoAttemptsLeft);
  const TextParts formula(help->Text("gold_m7b"), '|');  // factor, first price, highest price
  const int gold =
      int(std::min<double>(formula.Int(1) * std::pow(formula.Int(0), bought), formula.Int(2)));
  if (!visit.Pay(asked.type() == kWithProp ? help->ItemsIn("need_prop")
                                           : Items{{ItemType::Gold, 0, gold}})) {
    return;
  }
  ++HelpsBought(asked.id(), visit);
  int& end = fight.HelpEnd(asked.id());
  end = std::max(end, visit.Now()) + help->Int("time") * kMinute;
}

void CallNextStarBoss(Visit& visit) {
  constexpr int kClientsLead = 2;  // seconds by which its minute may end before the world's
  const StarFight fight(visit, kClientsLead);
  if (!fight.IsFull()) return visit.Refuse(kBossStillStands);
  Rescommon_Pb answer;
  answer.set_is_ok(fight.Collect());
  const int next = fight.Boss().Int("next_id");
  fight.Note("boss") = next;
  fight.Note("damage") = 0;
  visit.Answer(Msg::Resnextstarboss, answer);
}

}  // namespace

int FreeQuickCollections(Visit& visit) {
  return std::max(visit.realm.rows.Setting("star_soul_fast_get_free_num") - QuickCollections(visit),
                  0);
}

void AddStarBoss(Handlers& handlers) {
  handlers.On(Msg::ReqgetUserStarBoss, TellStarBoss);
  handlers.On(Msg::Reqstarbosschangemem, SetStarLineUp);
  handlers.On(Msg::Reqgetstarsoul, CollectStarSouls);
  handlers.On(Msg::Reqfastgetstarsoul, CollectQuickly);
  handlers.On(Msg::Reqbuystarhelp, BuyStarHelp);
  handlers.On(Msg::Reqnextstarboss, CallNextStarBoss);
  handlers.On(Msg::Reqfastgetneed, [](Visit& visit) {
    AnswerWithCount(Msg::Resfastgetneed, PriceOfQuickCollection(visit), visit);
  });
}

}  // namespace game::world
