#pragma once
#include "net/messages/Battle.pb.h"
#include "world/Visit.h"

// The one place that works out a card's attributes and power: for its detail page, for fights,
// ranks and rivals. A feature that improves cards adds to it with `Handlers::AddBonus`.
namespace game::world {

struct Power {
  int score = 0;
  int priority = 0;  // the first-strike value
};

struct Strength {
  ProtocolBuf::Generalinfo_Pb record;  // as fights and the detail page are told it
  Power power;
};

/// One of the player's cards: its row at its level, and the bonuses of all features.
Strength StrengthOf(const Visit& visit, const ProtocolBuf::Gbagitem& card);
/// A general as strong as a player's should be at a level.
Strength ParStrength(Rows& rows, int general, int level);

/// Adds to the attribute that a row of the table "effect" names, 1 to 19.
void AddAttribute(ProtocolBuf::Generalinfo_Pb& record, int attribute, int value);
/// Adds a list such as "2:30|1:120".
void AddAttributes(ProtocolBuf::Generalinfo_Pb& record, std::string_view attributes);

/// Measures what is added to a record from now on, in points of power.
class PowerMeter {
 public:
  explicit PowerMeter(const ProtocolBuf::Generalinfo_Pb& record);
  int Gained() const;

 private:
  const ProtocolBuf::Generalinfo_Pb& record;
  const int life, attack, defence;  // at the start
};

/// Tells the cards whose power has changed. The server does so after each change of a role.
void RetellCards(Visit& visit);

/// The generals whom a player can collect, in the order of their table.
std::vector<int> Generals(Rows& rows);

}  // namespace game::world
