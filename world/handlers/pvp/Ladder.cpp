/*
 * Runs the player's climb through the tiers of a ladder that he shares with the lords of the
 * realm. Climber binds references to his notes, so a change to its fields is a change to the role
 * itself, and handlers build one afresh when they need it. A fight passes through three notes:
 * `offer` holds the drawn rivals, StartLadderFight copies the chosen one to `rival`, and
 * EndLadderFight consumes it, moves credit or promotion and empties the offer. At night
 * PassLadderNight turns the rank into a claimable `reward`.
 */
#include "world/rules/lords/Ladder.h"

#include "app/text/Summed.h"
#include "world/handlers/pvp/PvpHandlers.h"
#include "world/rules/Mail.h"
#include "world/rules/lords/Person.h"

// Wins bring credit. With enough of it a promotion challenge opens: two wins in three fights
// against the guards of the next tier, which cost no attempts and have to be fought in time.

namespace game::world {
namespace {

using namespace ProtocolBuf;
using engine::Format;

constexpr int kLadderUnlock = 15;
constexpr Report kRivalIsGone{2704}, kWorshippedAlready{2705};
constexpr const char *kTiers = "DB/mult_sports_lv", *kLadderNpcs = "DB/mult_sports_npc";
constexpr const char* kLadderLog = "ladder/log";
constexpr const char* kPlatform = "本服";
constexpr int kCreditOfWin = 15, kCreditOfLoss = 5, kHonorOfWin = 20, kFightsToDecide = 2;
constexpr int kSpanOfHighest = 2500;  // credit, from the last lord of the highest tier to the first
constexpr int kNewRivalsPrice = 10, kAttemptPrice = 20, kLadderPage = 10, kBestListed = 10;

/// The player on the ladder.
class Climber {
 public:
  // Building a Climber settles a promotion whose time is up, so even a handler that only reads can
  // lower the credit and send a mail. Code after it sees either no promotion or one still in time.
  explicit Climber(Visit& visit) : visit(visit) {
    if (!IsRising() || visit.Now() < riseEnd) return;
    const int before = credit;
    EndPromotion(false);
    // Tells the real loss, which the floor at zero can shrink: with 20 credit and a penalty of 30
    // it is 20.
    SendMail(visit, "王者之路", Format("晋级赛的时限已过，积分减少{0}。", before - credit));
  }

  int Tier() const { return promotions + 1; }
  bool IsRising() const { return riseEnd > 0; }
  // Takes the first part of the column, the credit at which the tier begins.
  int CreditFor(int tier) const { return TextParts(TierRow(tier).Text("need_credit"), '|').Int(0); }

  /// The lords of a tier share out the credit that lies within it.
  int CreditOf(const Lord& lord) const {
    // The highest tier holds the first places, so the places of all higher tiers are subtracted to
    // get the place within this one.
    const int tier = LadderTierOf(lord, visit);
    const int placeInTier = LadderPlaceOf(lord, visit) - (kLadderTiers - tier) * kLordsOfTier;
    // The highest tier has no next row to measure against, hence its fixed span.
    const int span = tier < kLadderTiers ? CreditFor(tier + 1) - CreditFor(tier) : kSpanOfHighest;
    // The share shrinks with the place but stays below the whole span for places from 1 on. In a
    // tier from 1000 to 1600 the lord at place kLordsOfTier gets 1000 + 600 / 2 = 1300.
    // Multiplying before dividing keeps the integer division from yielding zero.
    return CreditFor(tier) + span * kLordsOfTier / (kLordsOfTier + placeInTier);
  }

  /// The player and the lords of his tier.
  std::vector<Ranked> Ranking() const {
    std::vector<Ranked> all =
        visit.realm.cast.Ranking([this](const Lord& lord) { return CreditOf(lord); }, credit);
    // The player's line has a null lord and must stay, as Rank() looks for it.
    std::erase_if(all, [&](const Ranked& line) {
      return line.lord && LadderTierOf(*line.lord, visit) != Tier();
    });
    // The ranks came from the list of all tiers, so they are counted anew from 1 after the
    // removal.
    for (int rank = 0; Ranked & line : all) line.rank = ++rank;
    return all;
  }

  int Rank() const {
    const std::vector<Ranked> all = Ranking();
    // Dereferenced without a check, which relies on Ranking() keeping the player's line.
    return std::ranges::find(all, nullptr, &Ranked::lord)->rank;
  }

  /// Takes an ordinary fight into account, and may open the promotion challenge.
  void CountFight(bool won) {
    // Credit stops at zero: a loss with 3 credit leaves 0, not -2. The tier stays as it is however
    // low the credit falls.
    credit = std::max(credit + (won ? kCreditOfWin : -kCreditOfLoss), 0);
    // Only a win opens the challenge, even if the credit was high enough before. The test for the
    // highest tier must come before CreditFor, which needs a row for the next tier.
    if (!won || Tier() == kLadderTiers || credit < CreditFor(Tier() + 1)) return;
    riseEnd = visit.Now() + TierRow(Tier()).Int("up_keep_time");
    riseFights.clear();
  }

  void CountPromotionFight(const std::string& npc, const std::string& name, bool won) {
    Append(riseFights, Format("{0}:{1}:{2}", npc, name, int(won)));
    // Counts the fights that ended like this one. After won, lost, won the third finds two wins
    // and passes; two losses at once end it early. With two possible results, a third fight always
    // decides.
    const auto alike = std::ranges::count(TextParts::Entries(riseFights), int(won),
                                          [](auto& fight) { return fight.Int(2); });
    if (alike >= kFightsToDecide) EndPromotion(won);
  }

  Visit& visit;
  int& promotions = visit.role.notes.Number(kLadderPromotions);
  int& credit = visit.role.notes.Number("ladder/credit");
  int& wins = visit.role.notes.Number("ladder/wins");
  // Zero means that no promotion is on; otherwise it is compared with visit.Now().
  int& riseEnd = visit.role.notes.Number("ladder/riseEnd");
  std::string& riseFights = visit.role.notes.Text("ladder/riseFights");  // "npc:name:won|..."
  std::string& offer = visit.role.notes.Text("ladder/offer");            // "uid:name:type|..."
  // StartLadderFight adds a fourth part, 1 if the fight belongs to a promotion and 0 if not.
  std::string& rival = visit.role.notes.Text("ladder/rival");            // one entry of it
  std::string& reward = visit.role.notes.Text("ladder/reward");          // "tier:rank"
  // Counts ordinary fights only, the bought and the prop-paid ones included.
  int& attempts = visit.role.today.Number("ladder/attempts");
  int& bought = visit.role.today.Number("ladder/bought");
  std::string& worshipped = visit.role.today.Text("ladder/worshipped");

 private:
  Row TierRow(int tier) const { return visit.realm.rows.Find(kTiers, tier).value(); }

  // Closes the challenge either way; only failure costs credit. The offer goes too, because its
  // guards were drawn for the promotion and the next draw has to follow the new state.
  void EndPromotion(bool passed) {
    if (!passed) credit = std::max(credit - TierRow(Tier()).Int("up_lose_credit"), 0);
    promotions += passed;
    riseEnd = 0;
    riseFights.clear();
    offer.clear();
  }
};

/// Zones are named "s1", "s2" and so on.
std::string ZoneNumber(const Visit& visit) {
  const std::string& zone = visit.role.zone;
  return zone.starts_with('s') ? zone.substr(1) : zone;
}

void WriteZone(const Visit& visit, auto& record) {
  record.set_sname(ZoneNumber(visit));
  record.set_pname(kPlatform);
}

/// Writes what all records of the ladder say of a lord or, for null, of the player.
void WriteClimber(const Lord* lord, const Climber& player, auto& record) {
  const Visit& visit = player.visit;
  WritePerson(lord, visit, record);
  record.set_score(lord ? lord->score : SideOf(visit).power.score);
  record.set_credit(lord ? player.CreditOf(*lord) : player.credit);
}

void TellLadder(Visit& visit) {
  const Climber player(visit);
  Resmultsports_Pb answer;
  // The reversed walk takes the lords from the end of the cast, where the best ones stand.
  for (const Lord& lord :
       visit.realm.cast.Lords() | std::views::reverse | std::views::take(kBestListed)) {
    Mssbest& best = *answer.add_mssbest();
    WriteClimber(&lord, player, best);
    WriteZone(visit, best);
    best.set_rank(LadderPlaceOf(lord, visit));
    best.set_country(lord.country);
    best.set_mem(PackedLineUp(lord));
    best.set_reverence_num(0);
    best.set_title(LadderTitleOf(lord, visit));
  }
  answer.set_rank(player.Rank());
  answer.set_win_num(player.wins);
  answer.set_credit(player.credit);
  answer.set_s_lv(player.Tier());
  answer.set_score(SideOf(visit).power.score);
  answer.set_up_status(player.IsRising());
  answer.set_up_atk_info(player.riseFights);
  answer.set_up_end_time(player.riseEnd);
  // Bought attempts are taken off again: 7 fights with 2 bought are told as 5.
  answer.set_atk_num(player.attempts - player.bought);
  answer.set_buy_num(player.bought);
  answer.set_buy_num_need_gold(kAttemptPrice);
  answer.set_worship(player.worshipped.empty() ? "0" : player.worshipped);
  answer.set_have_reward(!player.reward.empty());
  visit.Answer(Msg::Resgetmultsports, answer);
}

// --- Rivals

/// Two of the best lords of his tier and one of its guards; in a promotion, the next tier's guards.
void DrawRivals(Climber& player) {
  Visit& visit = player.visit;
  std::vector<std::string> lords, guards;
  // The ranking runs from the most credit down, so the first kLordsOfTier lords are the best; the
  // player's own line is passed over.
  for (const Ranked& line : player.Ranking()) {
    if (line.lord && lords.size() < kLordsOfTier)
      lords.push_back(line.lord->uid + ":" + line.lord->name + ":1");
  }
  for (const Row& npc : visit.realm.rows.All(kLadderNpcs)) {
    // The flag adds 1 during a promotion, which selects the guards of the next tier.
    if (npc.Int("s_lv") == player.Tier() + player.IsRising())
      guards.push_back(npc.Text("id") + ":" + npc.Text("name") + ":2");
  }
  player.offer.clear();
  for (int place = 0; place < 3; ++place) {
    // Must be a reference: erasing the drawn entry from the pool itself keeps a rival from being
    // offered twice. An empty pool just leaves the offer shorter.
    std::vector<std::string>& pool = player.IsRising() || place == 2 ? guards : lords;
    if (pool.empty()) continue;
    const auto drawn = pool.begin() + visit.Chance(int(pool.size()));
    Append(player.offer, *drawn);
    pool.erase(drawn);
  }
}

Resmultsportscanatk_Pb OfferOf(Climber& player) {
  // An existing offer is shown again, so asking repeatedly brings no new rivals for free.
  if (player.offer.empty()) DrawRivals(player);
  Resmultsportscanatk_Pb answer;
  for (const TextParts& rival : TextParts::Entries(player.offer)) {
    const Lord* lord = player.visit.realm.cast.Find(rival.Text(0));
    // An entry that names no lord, such as a guard, gets no record, but it is still in the offer
    // text sent below.
    if (!lord) continue;
    Musduserinfo& record = *answer.add_musduserinfo();
    WriteClimber(lord, player, record);
    WriteZone(player.visit, record);
    record.set_s_lv(LadderTierOf(*lord, player.visit));
  }
  answer.set_up_status(player.IsRising());
  answer.set_can_atk(player.offer);
  answer.set_refresh_need_gold(kNewRivalsPrice);
  return answer;
}

void TellRival(const Reqonlyuid_Pb& asked, Visit& visit) {
  const Lord* lord = visit.realm.cast.Find(asked.id());
  // From here on a null lord means the player himself, who may ask for his own record.
  if (!lord && asked.id() != visit.role.uid) return visit.Refuse(kRivalIsGone);
  const Climber player(visit);
  const Side side = lord ? SideOf(visit, *lord) : SideOf(visit);
  Resmultsportsuserinfo_Pb answer;
  WriteClimber(lord, player, answer);
  answer.set_s_lv(lord ? LadderTierOf(*lord, visit) : player.Tier());
  answer.set_mem("");
  for (const Generalinfo_Pb& general : side.generals) {
    Append(*answer.mutable_mem(), Format("{0}:{1}", general.c_id(), general.lv()));
  }
  answer.set_g_id(side.goddess ? side.goddess->g_id() : 0);
  answer.set_g_lv(0);
  answer.set_g_star(side.goddess ? side.goddess->star() : 0);
  visit.Answer(Msg::Resgetmultsportuserinfo, answer);
}

// --- Fights

bool UseLadderAttempt(Climber& player) {
  Rows& rows = player.visit.realm.rows;
  // Compares the count before raising it: with 5 free and 1 bought, the counts 0 to 5 pass, which
  // makes six fights. The next one takes the prop, given as "id|number".
  if (player.attempts++ < rows.Setting("mult_sports_free_atk_num") + player.bought) return true;
  const TextParts prop(rows.SettingText("mult_sports_war_need_prop"), '|');
  return player.visit.Take({{ItemType::Prop, prop.Int(0), prop.Int(1)}});
}

void StartLadderFight(const Reqonlyuid_Pb& asked, Visit& visit) {
  Climber player(visit);
  const std::vector<std::string> offered = SplitText(player.offer);
  // The colon belongs to the comparison; without it the id "12" would also match an entry of
  // "123".
  const auto rival = std::ranges::find_if(
      offered, [&](auto& entry) { return entry.starts_with(asked.id() + ":"); });
  if (rival == offered.end()) return visit.Refuse(kRivalIsGone);
  const Side ours = SideOf(visit);
  if (ours.generals.empty()) return visit.Refuse(kLineUpIsEmpty);
  // Comes after the checks of rival and line-up, so that a refusal there uses up no attempt.
  // Fights of a promotion skip it.
  if (!player.IsRising() && !UseLadderAttempt(player)) return visit.Refuse(NoAttemptsLeft);
  // Remembers how the fight began, as the promotion may run out before the result arrives.
  player.rival = Format("{0}:{1}", *rival, int(player.IsRising()));
  const Lord* lord = visit.realm.cast.Find(asked.id());
  Resmultsportsstartwar_Pb answer;
  answer.set_id(asked.id());
  answer.set_name(TextParts(*rival, ':').Text(1));
  answer.set_is_npc(!lord);
  *answer.mutable_warcorpsinfo_pb() = lord ? Fight(ours, SideOf(visit, *lord)) : Fight(ours);
  visit.Answer(Msg::Resmultsportstartwar, answer);
}

void EndLadderFight(const Reqendsports_Pb& asked, Visit& visit) {
  constexpr Report kPromotionHasRunOut{2706};
  Climber player(visit);
  // Emptying the note makes each started fight count once; a repeated result finds no rival and is
  // refused.
  const TextParts rival(std::exchange(player.rival, ""), ':');  // uid, name, type, in a promotion
  if (rival.Count() == 0 || rival.Text(0) != asked.id()) return visit.Refuse(kNoFightIsOn);
  const bool won = IsWon(asked.endwar_pb()), wasRising = rival.Int(3) == 1;
  // The constructor above has already ended a promotion that ran out, so a late result changes
  // nothing more.
  if (wasRising && !player.IsRising()) return visit.Refuse(kPromotionHasRunOut);
  // Read after the constructor, so a penalty for a promotion that ran out is not counted as this
  // fight's change.
  const int creditBefore = player.credit, tierBefore = player.Tier();
  wasRising ? player.CountPromotionFight(rival.Text(0), rival.Text(1), won)
            : player.CountFight(won);
  player.wins += won;
  player.offer.clear();
  // The title depends on tier and rank, so it is set only after the fight has moved them.
  visit.role.notes.Number(kLadderTitleNote) = LadderTitle(player.Tier(), player.Rank(), visit);

  const int change = player.credit - creditBefore,
            newTier = player.Tier() > tierBefore ? player.Tier() : 0;
  // The leading 1 marks a fight of his own, while PassLadderNight writes lines with a 2. The third
  // field is the rival's type, or 3 in a promotion.
  Chronicle(visit, kLadderLog)
      .Add(Format("1|{0}|{1}|{2}|{3}|{4}|{5}|{6}|{7}|{8}", rival.Text(0), rival.Text(1),
                  wasRising ? 3 : rival.Int(2), int(won), change, newTier, visit.Now(),
                  ZoneNumber(visit), kPlatform));
  // Uses the tier in which he fought: the win that lifts him from tier 3 to 4 earns 20 * 3 = 60
  // honor.
  const Items spoils = won ? Items{{ItemType::HonorPoint, 1, kHonorOfWin * tierBefore}} : Items();
  visit.Give(spoils);
  Resmultsportsendwar_Pb answer;
  answer.set_credit(creditBefore);
  answer.set_up_credit(change);
  answer.set_is_open_up(!wasRising && player.IsRising());
  answer.set_is_up_over(wasRising && !player.IsRising());
  answer.set_new_s_lv(newTier);
  answer.set_rank(player.Rank());
  answer.set_win_num(player.wins);
  WriteItems(spoils, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::Resmultsportendwar, answer);
}

void BuyLadderAttempt(Visit& visit) {
  if (!visit.Pay({{ItemType::Gold, 0, kAttemptPrice}})) return;
  Resmultsportsbuyatknum_Pb answer;
  // Raises the limit that UseLadderAttempt compares with. The reference leads into today's notes,
  // so the count outlasts this temporary Climber.
  answer.set_buy_num(++Climber(visit).bought);
  answer.set_buy_num_need_gold(kAttemptPrice);
  visit.Answer(Msg::Resbuyatknum, answer);
}

// --- Ranks, rewards and homage

void TellTierRanking(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Climber player(visit);
  const std::vector<Ranked> all = player.Ranking();
  Resmultsportsranklist_Pb answer;
  for (const Ranked& line : all) {
    // Pages count from 1: ranks 1 to 10 are on page 1 and rank 11 is on page 2.
    if ((line.rank - 1) / kLadderPage + 1 != asked.id()) continue;
    Mssrank& record = *answer.add_mssrank();
    WriteClimber(line.lord, player, record);
    WriteZone(visit, record);
    record.set_rank(line.rank);
  }
  answer.set_page(asked.id());
  answer.set_rank(player.Rank());
  answer.set_s_lv(player.Tier());
  answer.set_count(int(all.size()));
  visit.Answer(Msg::Resgetmultsportranklist, answer);
}

/// `earned` is "tier:rank", or empty.
Items LadderReward(const std::string& earned, const Visit& visit) {
  const TextParts standing(earned, ':');
  const int tier = standing.Int(0), rank = standing.Int(1);
  Items reward;
  for (const Row& band : visit.realm.rows.All("DB/mult_sports_reward")) {
    // The smaller number is in `max_rank`: a row with max_rank 4 and min_rank 10 covers the ranks
    // 4 to 10. Rows that overlap add up.
    if (band.Int("id") == tier && band.Int("max_rank") <= rank && rank <= band.Int("min_rank"))
      reward = Summed(reward, band.ItemsIn("reward"));
  }
  return reward;
}

void ClaimLadderReward(Visit& visit) {
  // Emptied before giving, so a second claim cannot bring the same reward again.
  const std::string earned = std::exchange(Climber(visit).reward, "");
  visit.Give(LadderReward(earned, visit));
  Resmultsportsgetreward_Pb answer;
  answer.set_s_lv(TextParts(earned, ':').Int(0));
  answer.set_rank(TextParts(earned, ':').Int(1));
  visit.Answer(Msg::Resmultgetreward, answer);
}

/// His rank is rewarded, whether he has fought or not, and a lord of his tier tries him, which
/// moves no credit. What he has not collected by the next night comes by mail.
void PassLadderNight(Visit& visit) {
  if (!HasUnlocked(kLadderUnlock, visit)) return;
  Chronicle log(visit, kLadderLog);
  Climber player(visit);
  Items missed;
  // Long absences are capped at kMostNights. Tier and rank do not change within the loop, so each
  // night earns the same.
  for (int nights = std::min(visit.daysPassed, kMostNights); nights > 0; --nights) {
    const std::string earned = Format("{0}:{1}", player.Tier(), player.Rank());
    // Stores the new night and moves the uncollected one before it to the mail. After three nights
    // the mail holds the old reward and two new ones, and the last waits to be claimed.
    missed = Summed(missed, LadderReward(std::exchange(player.reward, earned), visit));
  }
  MailMissed("王者之路", missed, visit);
  const std::vector<Ranked> tier = player.Ranking();
  // The player stands in this list as well; if his own line is drawn, no lord tries him that
  // night.
  const Lord* lord = tier[size_t(visit.Chance(int(tier.size())))].lord;
  if (!lord) return;
  // No fight is run: he holds out if his power is at least the lord's score.
  log.Add(Format("2|{0}|{1}|{2}|{3}|{4}|{5}", lord->uid, lord->name,
                 int(SideOf(visit).power.score >= lord->score), visit.Now(), ZoneNumber(visit),
                 kPlatform));
}

void Worship(const Reqmultsportsworship_Pb& asked, Visit& visit) {
  const Lord* lord = visit.realm.cast.Find(asked.uid());
  const auto kind = visit.realm.rows.Find("DB/mult_sports_worship_reward", asked.type());
  // Only lords at the first ten places, those TellLadder shows, can be worshipped.
  if (!kind || !lord || LadderPlaceOf(*lord, visit) > kBestListed) return visit.Refuse();
  std::string& worshipped = Climber(visit).worshipped;
  // Today's list of uids allows one homage a day for each lord.
  if (std::ranges::count(SplitText(worshipped), lord->uid) > 0)
    return visit.Refuse(kWorshippedAlready);
  Append(worshipped, lord->uid);
  if (!visit.Pay(kind->ItemsIn("need"))) return;
  visit.Give(kind->ItemsIn("reward"));
  visit.Answer(Msg::Resdoworship, Granted());
}

}  // namespace

void AddLadder(Handlers& handlers) {
  handlers.On(Msg::Reqgetmultsports, TellLadder);
  handlers.On(Msg::Reqmultgetcanatk, [](Visit& visit) {
    Climber player(visit);
    visit.Answer(Msg::Resmultgetcanatk, OfferOf(player));
  });
  handlers.On(Msg::Reqmultrefreshcanatk, [](Visit& visit) {
    if (!visit.Pay({{ItemType::Gold, 0, kNewRivalsPrice}})) return;
    Climber player(visit);
    DrawRivals(player);
    // The fresh draw is already in the notes, so OfferOf shows it instead of drawing again.
    visit.Answer(Msg::Resmultrefreshcanatk, OfferOf(player));
  });
  handlers.On(Msg::Reqgetmultsportuserinfo, TellRival);
  handlers.On(Msg::Reqmultsportstartwar, StartLadderFight);
  handlers.On(Msg::Reqmultsportendwar, EndLadderFight);
  handlers.On(Msg::Reqbuyatknum, BuyLadderAttempt);
  handlers.On(Msg::Reqgetmultsportranklist, TellTierRanking);
  handlers.On(Msg::Reqmultgetreward, ClaimLadderReward);
  handlers.On(Msg::Reqdoworship, Worship);
  handlers.On(Msg::Reqgetmultsportsportslog, [](Visit& visit) {
    Resmultsportslog_Pb answer;
    Chronicle(visit, kLadderLog).WriteTo(*answer.mutable_logs());
    visit.Answer(Msg::Resgetmultsportsportslog, answer);
  });
  handlers.OnNewDay(PassLadderNight);
}

}  // namespace game::world
