/*
 * Finds the reward band of an arena rank and turns lines of the arena's log into fights with a
 * headline. A line's form is checked before a fight is made of it; the headline then depends on
 * the result, the two ranks and who challenged.
 */
#include "features/pvp/model/Arena.h"

namespace game {
namespace {

constexpr TextId<2> kWonAndRose{4186}, kLostAndFell{4189};
constexpr TextId<1> kChallengeLost{4187}, kChallengerRepelled{4188};
constexpr TextId<1> kWonAndStayed{14190}, kLostAndStayed{14191};

}  // namespace

std::vector<Sports_Reward_InfoData> Sports_Reward_Info::GetTopRewardList() {
  constexpr int kRankReward = 2;
  return Where(&Sports_Reward_InfoData::type, kRankReward);
}

std::optional<Sports_Reward_InfoData> Sports_Reward_Info::GetInfoByTop(int rank) {
  for (const Sports_Reward_InfoData& band : GetTopRewardList()) {
    // The best rank is the smallest number: a band with `high` 11 and `low` 20 holds rank 15. The
    // first match wins.
    if (band.high <= rank && rank <= band.low) return band;
  }
  return {};
}

std::optional<ArenaBoxData> ArenaBoxData::Parse(std::string_view line) {
  const TextParts fight(line, '|');
  if (fight.Count() < 7 || !fight.IsInt(0) || !fight.IsInt(3) || !fight.IsInt(4) ||
      !fight.IsInt(5)) {
    Log::Error(Format("\"{0}\" is no line of the arena's log", std::string(line)));
    return {};
  }
  return ArenaBoxData{fight.Int(0), fight.Text(1), fight.Text(2), fight.Int(3),
                      fight.Int(4), fight.Int(5),  fight.Int(6)};
}

std::string ArenaBoxData::Title() const {
  if (results != 1) return Text(IsOwnChallenge() ? kChallengeLost : kChallengerRepelled, name);
  // A challenger at 5 who beats the defender at 9 already stands better, so nobody moves. At 9
  // against 5 he rises to 5, and the defender reads that he fell to 9.
  if (ranking < ranking2) return Text(IsOwnChallenge() ? kWonAndStayed : kLostAndStayed, name);
  return IsOwnChallenge() ? Text(kWonAndRose, name, ranking2) : Text(kLostAndFell, name, ranking);
}

}  // namespace game
