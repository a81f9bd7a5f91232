#pragma once
#include "features/rewards/model/RewardTables.h"
#include "features/rewards/widgets/Claiming.h"
#include "features/shared/players/PlayerHead.h"

namespace game {

/// One of the three rankings of a zone's first days.
struct OpeningRanking {
  enum Kind { LineUpScore = 1, GuildLevel, Stars };

  /// Returns null for an unknown number.
  static const OpeningRanking* Of(int number);

  /// Returns its rows of a type, in the order of the table.
  std::vector<RankingRewardInfo> Rewards(RankingRewardInfo::Type type) const;

  Kind kind;
  const char* daysSetting;
  const char* ground;
  TextId<> title, content, rankContent, valueName;
  Hint dot;
  RequestId<GameServer, Reqonlyidint_Pb, Rescommon_Pb> claim;
  std::vector<RankingRewardInfo> (*table)();
};

/// Returns the rank as a text. For 0 the text says that he is not ranked.
std::string OwnRankText(int rank);

/// A player's head or a guild's seal, in the children "head" and "union" of a node.
class RankedFace {
 public:
  RankedFace(PartOwner* owner, const std::string& path);

  void ShowPlayer(const std::string& text, int quality);
  void ShowGuild(const Autop3& guild);
  void Hide();

 private:
  PlayerHead head;
  Part<Sprite> seal;
  Part<Label> initial;
};

}  // namespace game
