#pragma once
// The rules for selling, releasing and resetting cards and for inheriting from them: who may be
// chosen, and what he gives back.
#include "cards/model/CardModel.h"

namespace game {

/// What the player is choosing cards for.
enum class CardBagMode { Sell = 0, Release = 1, Reset = 2, Inherit = 3 };

/// Cards above this quality are never marked automatically, and releasing them brings a warning.
inline constexpr int kBestCommonQuality = 6;

/// The warning for a card that cannot be chosen in this mode, if any.
std::optional<std::string> WhyNotChosen(const CardModel& card, CardBagMode mode);

/// Returns whether the player is asked before this general is used up: he is purple or better, has
/// been advanced, or has stars.
bool IsPrecious(const CardModel& card);

/// Returns whether the automatic selection marks it for release.
bool IsCommonCard(const CardModel& card);
/// Summed up, the largest number first.
Items ReleaseReturns(const CardRecords& cards);

/// The pieces of a card's own equipment that have been worked on.
struct UpgradedPiece {
  int id = 0, lv = 0;
};
std::vector<UpgradedPiece> UpgradedEquipment(const ProtocolBuf::Resgetgeneral_Pb& details);
/// Summed up, in the order of level, equipment and skills.
Items ResetReturns(int level, int rebirth, const std::vector<UpgradedPiece>& equipment,
                   std::string_view skills);

/// Returns whether `heir` is listed as one who can take over the growth of `giver`.
bool CanInherit(const CardModel& giver, const CardModel& heir);
/// The warning for a card that still carries stones or equipment, if it does.
std::optional<std::string> WhyNotBare(const CardModel& card);

}  // namespace game
