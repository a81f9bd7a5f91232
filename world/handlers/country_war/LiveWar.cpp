/*
 * Answers what a player does in a running war: entering it, fighting soldiers, reviving, and
 * spending war souls on buffs, training and bosses. Most requests get their war from OwnWar,
 * change its state and finish with Keep, which saves it; a return before Keep drops the change. A
 * fight takes two requests: the start stores the soldier's id as the opponent, and the end finds
 * the war again by that id. Between requests a beat moves the wars on, so that their news reaches
 * the channel.
 */
#include "net/messages/Cards.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "world/handlers/country_war/CountryWarHandlers.h"
#include "world/handlers/country_war/LaneWar.h"
#include "world/rules/Errands.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

constexpr Report kWarIsOver{2805}, kNotInThisWar{2806}, kSoldierIsGone{2807}, kStillFallen{2808},
    kTooFewSouls{2809}, kBestSoldiers{2810};

constexpr int kBrokenOff = 1000;  // in place of the health that a soldier has left

/// What a fight brings; a beaten boss brings twice as much.
struct LaneSpoils {
  // Coins are multiplied by the player's level, the other two are fixed.
  int souls, feats, coinsOfLevel;
};
constexpr LaneSpoils kSpoilsOfWin{60, 100, 100}, kSpoilsOfLoss{10, 20, 0};

/// Returns the running war in which the player is a member, or refuses.
std::optional<LaneWar> OwnWar(Visit& visit) {
  const auto theater = Theater::Current(visit);
  // Slot 0 means that no war is on or that he has no place in it.
  const int slot = theater && theater->IsAtWar(visit) ? theater->SlotOf(visit) : 0;
  auto war = LaneWar::Resume(slot, visit);
  if (war && war->state.isMember && !war->state.isOver) return war;
  // A slot other than 0 implies that there is a theater, so the test must come first to guard the
  // access.
  visit.Refuse(slot != 0 && theater->IsOver(slot, visit) ? kWarIsOver : kNotInThisWar);
  return {};
}

// Takes the souls only from the war in memory; the caller's Keep makes the payment last.
bool PaySouls(LaneWar& war, int price, Visit& visit) {
  if (war.state.member.souls < price) return visit.Refuse(kTooFewSouls), false;
  war.state.member.souls -= price;
  return true;
}

Rescwneednum_Pb SoulsSpent(int price) {
  Rescwneednum_Pb spent;
  spent.set_need_num(price);
  return spent;
}

// --- Entering

std::string RecordsOf(const LaneWar::Army& army) {
  std::string records;
  for (const auto& trooper : army.troopers)
    records += (records.empty() ? "" : "|") + trooper.Record();
  return records;
}

void WriteLanes(const LaneWar& war, Cwgames& lanes) {
  const auto& [a, b] = war.state.armies;
  const auto progress = [&](const LaneWar::Army& army) {
    return Format("{0}|{1}", army.progress, war.LevelOf(army).Int("need"));
  };
  lanes.set_a_big_build_red(a.health[0]);
  lanes.set_a_s1_build_red(a.health[1]);
  lanes.set_a_s2_build_red(a.health[2]);
  lanes.set_a_s3_build_red(a.health[3]);
  lanes.set_a_npc_lv(a.level);
  lanes.set_a_npc_exp(progress(a));
  lanes.set_a_npc_id(RecordsOf(a));
  lanes.set_b_big_build_red(b.health[0]);
  lanes.set_b_s1_build_red(b.health[1]);
  lanes.set_b_s2_build_red(b.health[2]);
  lanes.set_b_s3_build_red(b.health[3]);
  lanes.set_b_npc_lv(b.level);
  lanes.set_b_npc_exp(progress(b));
  lanes.set_b_npc_id(RecordsOf(b));
  const LaneWar::Member& member = war.state.member;
  lanes.set_in_war_npc(
      member.opponent.empty() ? "" : Format("{0}:{1}", member.opponent, member.fightBegan));
}

void WriteMember(const LaneWar::Member& member, Cwguser& user) {
  std::string buffs;
  for (const auto& [buff, stacks] : member.buffs) {
    buffs += (buffs.empty() ? "" : "|") + Format("{0}:{1}", buff, stacks);
  }
  user.set_num(member.souls);
  user.set_kill_num(member.kills);
  user.set_revive_time(member.revives);
  user.set_buff(buffs);
  user.set_count_coin(member.coins);
  user.set_count_feat(member.feats);
}

void EnterWar(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto theater = Theater::Current(visit);
  if (!theater || !theater->IsAtWar(visit)) return visit.Refuse(kNoWarNow);
  if (!std::ranges::count(WarSlots(visit), asked.id())) return visit.Refuse();
  // Resuming comes before the question whether the slot is over, because playing the missed
  // seconds can end the war and pass its verdict to the theater.
  auto war = LaneWar::Resume(asked.id(), visit);
  if (theater->IsOver(asked.id(), visit)) return visit.Refuse(kWarIsOver);
  // A slot's note may still hold a war of another week or theater; a new one then takes its place.
  // It is built with emplace because a LaneWar holds a reference and cannot be assigned.
  if (!war || war->state.week != theater->week || war->state.theater != theater->id) {
    war.emplace(LaneWar::Begin(*theater, asked.id(), visit));
  }
  Rescwaddgameswar_Pb answer;
  answer.set_is_war(war->state.isMember);
  WriteLanes(*war, *answer.mutable_cwgames());
  WriteMember(war->state.member, *answer.mutable_cwguser());
  war->Keep();
  visit.Answer(Msg::Rescwaddgameswar_Pb, answer);
}

/// The lords only march; the player alone fights.
void TellKills(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto theater = Theater::Current(visit);
  const auto war = LaneWar::Resume(asked.id(), visit);
  if (!theater || !war) return visit.Refuse(kNoWarNow);
  Rescwgetkillrank_Pb answer;
  // The closing 0 in the calls for lords is their number of kills; the player's own comes from his
  // saved war.
  const auto add = [&](const std::string& name, int level, int score, int kills) {
    Cwgkillrank& rank = *answer.add_cwgkillrank();
    rank.set_name(name);
    rank.set_lv(level);
    rank.set_score(score);
    rank.set_kill_num(kills);
    rank.set_kill_time(0);
  };
  if (war->state.isMember) {
    add(visit.Main().name(), visit.Level(), WarScoreOf(visit), war->state.member.kills);
  }
  for (const Lord* lord : theater->LordsIn(asked.id(), visit)) {
    add(lord->name, lord->level, lord->score, 0);
  }
  visit.Answer(Msg::Rescwgetkillrank_Pb, answer);
}

// --- Fighting

/// A buff's `eft` is "attack:10", "life:15" or "defence:20", in percent for each stack.
void ApplyWarBuffs(const LaneWar::Member& member, Side& side, const Visit& visit) {
  for (const auto& [buff, stacks] : member.buffs) {
    const TextParts effect(visit.realm.rows.Find("DB/country_war_buff", buff).value().Text("eft"),
                           ':');
    // Multiplies in 64 bits, so that large values do not overflow on the way. Three stacks of
    // "attack:10" make 30 percent and turn 1000 into 1300. Different buffs on the same value build
    // on each other's result.
    const auto raised = [percent = effect.Int(1) * stacks](int value) {
      return int(int64_t(value) * (100 + percent) / 100);
    };
    for (Generalinfo_Pb& general : side.generals) {
      if (effect.Text(0) == "attack") general.set_atk(raised(general.atk()));
      if (effect.Text(0) == "life") {
        general.set_max_red(raised(general.max_red()));
        // Current health is set to the raised maximum, so a life buff also sends his generals into
        // the fight unhurt.
        general.set_red(general.max_red());
      }
      if (effect.Text(0) == "defence") {
        general.set_def(raised(general.def()));
        general.set_m_def(raised(general.m_def()));
      }
    }
  }
}

void StartLaneFight(const Reqstartsports_Pb& asked, Visit& visit) {
  auto war = OwnWar(visit);
  if (!war) return;
  LaneWar::Member& member = war->state.member;
  // The war has just been brought up to now, so a soldier shown on the screen may be gone, for
  // example a boss whose time has run out.
  const LaneWar::Trooper* enemy = war->EnemyTrooper(asked.id());
  Side own = SideOf(visit, std::span(asked.atk_id().data(), size_t(asked.atk_id_size())));
  if (!enemy) return visit.Refuse(kSoldierIsGone);
  if (member.revives > visit.Now()) return visit.Refuse(kStillFallen);
  if (own.generals.empty()) return visit.Refuse();
  ApplyWarBuffs(member, own, visit);

  std::optional<Side> boss;
  // Only an enemy boss carries a lord's uid. If no lord is found, the fight is told as one against
  // a common soldier, identified by the row in npc.
  if (const Lord* lord = visit.realm.cast.Find(enemy->lord)) {
    boss = SideOf(visit, *lord);
    for (Generalinfo_Pb& general : boss->generals) {
      // The boss keeps the damage of earlier fights: at 35 percent a general with 2000 starts with
      // 700. At least 1 is left, so that no general starts out dead.
      general.set_red(std::max(int(int64_t(general.max_red()) * enemy->red / 100), 1));
    }
  }
  Rescwstartwar_Pb answer;
  answer.set_is_npc(!boss);
  answer.set_npc_id(std::to_string(enemy->npc));
  answer.set_cur_info(enemy->wounds);
  *answer.mutable_warcorpsinfo_pb() = Fight(own, boss);

  // This mark lets EndLaneFight find the war, and it makes Keep hold on to a war that ends before
  // the fight does.
  member.opponent = enemy->id;
  member.fightBegan = visit.Now();
  war->Say(Format("npcinwar|{0}|{1}", enemy->id, visit.Now()));
  war->Keep();
  visit.Answer(Msg::Rescwstartwar_Pb, answer);
}

/// Turns "round|id:life-id:life" into what the next start tells: "0,id:life:0|id:life:0".
std::string WoundsOf(const std::string& meminfo) {
  std::string survivors;
  for (const TextParts& unit : TextParts::Entries(TextParts(meminfo, '|').Text(1), '-')) {
    survivors += survivors.empty() ? "" : "|";
    survivors += Format("{0}:{1}:0", unit.Int(0), std::max(unit.Int(1), 1));
  }
  return survivors.empty() ? "0" : "0," + survivors;
}

/// A fight that has begun counts, even if the war or the boss's time has ended meanwhile.
void EndLaneFight(const Reqcwendwar_Pb& asked, Visit& visit) {
  std::optional<LaneWar> war;
  // OwnWar would refuse a war that is over, so the fight is looked for in the saved wars of all
  // his slots.
  for (const int slot : WarSlots(visit)) {
    auto found = LaneWar::Resume(slot, visit);
    // An empty id has to be ruled out, as it would match a war in which no fight is going on.
    if (!found || asked.id().empty() || found->state.member.opponent != asked.id()) continue;
    war.emplace(std::move(*found));
    break;
  }
  if (!war) return visit.Refuse();
  LaneWar::Member& member = war->state.member;
  LaneWar::Trooper* enemy = war->EnemyTrooper(asked.id());
  // The reported number has three meanings: below 1 the soldier is beaten, 1000 means that the
  // fight was broken off, and other values are the percentage of health he has left.
  const bool isBrokenOff = asked.redinfo() == kBrokenOff;
  const bool isBeaten = asked.redinfo() < 1;
  // Must be worked out before Kill, which makes the pointer invalid. A boss who has left meanwhile
  // is not found and brings only the single reward.
  const int times = isBrokenOff ? 0 : isBeaten && enemy && !enemy->boss.empty() ? 2 : 1;
  const LaneSpoils& spoils = isBeaten ? kSpoilsOfWin : kSpoilsOfLoss;

  member.opponent.clear();
  war->Say("npcoutwar|" + asked.id());
  if (isBeaten) {
    ++member.kills;
    war->Kill(war->Enemy(), asked.id());
  } else {
    // Breaking off costs the same wait as losing.
    member.revives = visit.Now() + war->Setting("revive_time");
  }
  // The pointer may be used here because Kill runs only for a beaten soldier. His health and
  // wounds are stored so that the next fight goes on from them.
  if (!isBeaten && !isBrokenOff && enemy) {
    enemy->red = std::min(asked.redinfo(), 100);
    enemy->wounds = WoundsOf(asked.meminfo());
    war->Say(Format("upnpc|{0}|{1}:{2}", war->Enemy().country, enemy->id, enemy->red));
  }

  Rescwendwar_Pb gains;
  gains.set_num(spoils.souls * times);
  gains.set_feat(spoils.feats * times);
  // At level 30 a beaten boss brings 100 * 30 * 2 = 6000 coins, 120 souls and 200 feats; a lost
  // fight brings no coins.
  gains.set_coin(spoils.coinsOfLevel * visit.Level() * times);
  member.souls += gains.num();
  member.feats += gains.feat();
  member.coins += gains.coin();
  // Souls are left out, as they exist only within the war; coins and feats are also summed up
  // there for display.
  visit.Give({{ItemType::Coin, 0, gains.coin()}, {ItemType::Feats, 0, gains.feat()}});
  // The screen adds both up itself, when its dialog is closed.
  visit.Withhold(Msg::Resusercoin_Pb);
  visit.Withhold(Msg::Resuserfeat_Pb);
  if (!isBrokenOff) CountDeed(Deed::WarFight, visit);
  // Comes after the opponent is cleared, so that a war which is over can now be forgotten.
  war->Keep();
  visit.Answer(Msg::Rescwendwar_Pb, gains);
}

/// Costs nothing if the wait is over already.
void Revive(Visit& visit) {
  auto war = OwnWar(visit);
  if (!war) return;
  // Clears the wait only in memory. If he cannot pay, the return below skips Keep and the saved
  // wait remains.
  const bool isWaiting = std::exchange(war->state.member.revives, 0) > visit.Now();
  if (isWaiting && !visit.Pay({{ItemType::Gold, 0, war->Setting("revive_need_gold")}})) return;
  war->Keep();
  visit.Answer(Msg::Resdorevive, GrantedInWar());
}

// --- Spending war soul

void BuyWarBuff(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto buff = visit.realm.rows.Find("DB/country_war_buff", asked.id());
  if (!buff) return visit.Refuse();
  auto war = OwnWar(visit);
  if (!war || !PaySouls(*war, buff->Int("need"), visit)) return;
  // A first purchase starts from 0 and later ones add stacks, which ApplyWarBuffs multiplies by
  // the buff's percentage.
  war->state.member.buffs[asked.id()] += buff->Int("num");
  war->Keep();
  visit.Answer(Msg::Rescwbuybuff, GrantedInWar());
}

/// A level is reached above what it needs. It counts for the waves to come.
void TrainSoldiers(Visit& visit) {
  auto war = OwnWar(visit);
  if (!war) return;
  LaneWar::Army& army = war->Own();
  // The next level must have a row before he pays, because LevelOf unwraps the row of the new
  // level further down.
  if (!visit.realm.rows.Find("DB/country_war_lv_list", army.level + 1, "lv")) {
    return visit.Refuse(kBestSoldiers);
  }
  const int price = war->Setting("add_npc_exp_need_num");
  if (!PaySouls(*war, price, visit)) return;
  army.progress += price;
  // With a need of 100 and a price of 50, the second purchase reaches 100 and changes nothing yet;
  // the third makes 150, which raises the level and carries 50 over. One purchase raises at most
  // one level.
  if (const int need = war->LevelOf(army).Int("need"); army.progress > need) {
    army.progress -= need;
    ++army.level;
  }
  // Read after the level may have risen, so the command tells the need of the new level.
  war->Say(Format("upnpclv|{0}|{1}|{2}|{3}", army.country, army.level, army.progress,
                  war->LevelOf(army).Int("need")));
  war->Keep();
  visit.Answer(Msg::Rescwneednum_Pb, SoulsSpent(price));
}

void BuyBoss(const Reqcwbuyboss_Pb& asked, Visit& visit) {
  const Gbagitem* leader = asked.atk_id().empty() ? nullptr : visit.Card(asked.atk_id(0));
  // Strike uses the road as an index into the towers' health, so a number outside 1 to 3 must not
  // get into an army.
  if (!leader || asked.road() < 1 || asked.road() > 3) return visit.Refuse();
  auto war = OwnWar(visit);
  if (!war) return;
  const int price = war->LevelOf(war->Own()).Int("war_need");
  if (!PaySouls(*war, price, visit)) return;
  // The lord stays empty, since this boss bears the player's own name; CallBoss fills in his
  // damage and the time at which he leaves.
  war->CallBoss(war->Own(), {.id = "",
                             .npc = leader->c_id(),
                             .road = asked.road(),
                             .boss = visit.Main().name(),
                             .level = visit.Level()});
  war->Keep();
  visit.Answer(Msg::Rescwbuybossneednum_Pb, SoulsSpent(price));
}

}  // namespace

void AddLiveWar(Handlers& handlers) {
  handlers.On(Msg::Reqcwaddgameswar_Pb, EnterWar);
  handlers.On(Msg::Reqcwgetkillrank_Pb, TellKills);
  handlers.On(Msg::Reqcwstartwar_Pb, StartLaneFight);
  handlers.On(Msg::Reqcwendwar_Pb, EndLaneFight);
  handlers.On(Msg::Reqdorevive, Revive);
  handlers.On(Msg::Reqcwbuybuff, BuyWarBuff);
  handlers.On(Msg::Reqcwupnpclv, TrainSoldiers);
  handlers.On(Msg::Reqcwbuyboss_Pb, BuyBoss);
  handlers.OnBeat([](Visit& visit) {
    for (const int slot : WarSlots(visit)) {
      // Resume has played the seconds since the last save. Without news nothing needs saving, as
      // the same seconds are simply played again next time.
      if (auto war = LaneWar::Resume(slot, visit); war && war->HasNews()) war->Keep();
    }
  });
}

}  // namespace game::world
