/*
 * Reads the player's state from the role and runs his day in a fixed order. Play sets the clock,
 * logs in and then goes through growth, pastimes and a closing round. Wins and CountCoins serve
 * the other steps, as the one rule for fights and the one ledger for coins.
 */
#include "world/months/Player.h"

#include "net/messages/Battle.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/campaign/Campaign.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/cards/Par.h"
#include "world/rules/cards/Strength.h"

// What the player knows, and the order in which he goes about his day.
namespace game::world {

using namespace ProtocolBuf;

const Resusermain_Pb& Player::Main() const { return Self().game.Read(Msg::Requsermain_Pb); }
int Player::Power() const { return Self().game.Read(Msg::Requsercorps_Pb).score(); }

int Player::Has(ItemType type, int id) const { return Visit(realm, Self()).Has({type, id, 0}); }

// A copy, since requests sent while looping over the cards can change the stored message.
std::vector<Player::Card> Player::Cards() const {
  const auto& cards = Self().game.Read(Msg::Resupgbagitem_Pb).gbagitem();
  return {cards.begin(), cards.end()};
}

std::optional<Player::Card> Player::CardOf(int record) const {
  const Card* card = Visit(realm, Self()).Card(record);
  return card ? std::optional(*card) : std::nullopt;
}

std::vector<Storageitem> Player::Bag() const {
  const auto& bag = Self().game.Read(Msg::Requpstorageitem_Pb).storageitem();
  return {bag.begin(), bag.end()};
}

int Player::Profession(const Card& card) const {
  const auto general = realm.rows.Find("DB/general_list", GeneralOf(card.c_id()));
  // Without a row the result is 0, which callers that test for a profession below 7 treat as a
  // general.
  return general ? general->Int("profession") : 0;
}

std::string Player::TeamAs(const char* field) const {
  std::string text;
  for (const int card : team) text += engine::Format(" {0}: {1}", field, card);
  return text;
}

int Player::ParPower(int level) const {
  int power = 0;
  for (const int general : {41, 42, 43, 44, 45}) {
    power += ParStrength(realm.rows, general, level).power.score;
  }
  return int(PowerToMatch(power));
}

void Player::CountCoins(int gained) {
  if (gained < 0) coinsSpent -= gained;
  // Booked under the last request of the device, so this has to run before another one is sent;
  // Ask sees to that.
  if (gained > 0) income[device.LastRequest()] += gained;
}

bool Player::Wins(double foe) {
  constexpr double kForEachTenth = 0.2;
  constexpr int kSecondsOfFight = 50;
  Pass(kSecondsOfFight);
  // Equal powers give 0.5, and each tenth more or less moves it by 0.2: 110 against 100 gives 0.7.
  // From 125 on he wins surely, at 75 or less never.
  const double chance = 0.5 + kForEachTenth * 10 * (Power() / foe - 1);
  return Visit(realm, Self()).Chance(100) < chance * 100;
}

void Player::Play(int moment, int minutes) {
  constexpr int kChancesOfALife = 1'000'000;
  realm.clock.Set(moment, kZone);
  end = moment + minutes * 60;
  device.LogIn();
  // Needs the role and so follows the login. exchange leaves 0 behind, so the chances are shifted
  // only on the first day.
  Self().notes.Number("world/chances") += std::exchange(luck, 0) * kChancesOfALife;
  Claim();
  Grow();
  Draw();
  SpendHonours();
  Bless();
  Escort();
  WalkRoad();
  for (const auto& pastime :
       {&Player::FightElite, &Player::FightInArena, &Player::FightBosses, &Player::GoOnExpeditions,
        &Player::ServeGuild, &Player::ClimbTower, &Player::Explore, &Player::Escort,
        &Player::FightOnLadder, &Player::HuntTreasure, &Player::ReadStars, &Player::GoToWar}) {
    // Time is checked before each pastime, so the later ones drop out first on a short day.
    if (HasTime()) (this->*pastime)();
  }
  // The closing round is called even when the time is up, and grows with what the pastimes brought
  // in.
  Sweep();
  Grow();
  WalkRoad();
  Claim();
}

}  // namespace game::world
