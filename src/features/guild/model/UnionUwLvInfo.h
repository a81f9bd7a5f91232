#pragma once

#include "app/tables/Tables.h"
#include "app/text/ItemData.h"
#include "app/text/TextParts.h"

namespace game {

/// What becomes of a guild of some rank when the season ends.
enum class BandState { Promoted = 1, Kept, Relegated, NoBand };

/// A division of the guild war.
struct UnionUwLvInfo {
  static constexpr TableSpec spec{.name = "uw_lv", .key = "id", .bundle = AssetType::ClientDB};

  /// Ranks from one to another; the division has no such band if the first is 0.
  struct Band {
    int first = 0, last = 0;
    bool Holds(int rank) const { return first <= rank && rank <= last; }
  };

  int id = 0;
  std::string name;
  int score = 0;
  Band up_rank, keep_rank, down_rank;

  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("score", score);
    for (const auto& [column, band] :
         {std::pair("up_rank", &up_rank), {"keep_rank", &keep_rank}, {"down_rank", &down_rank}}) {
      std::string text;
      row(column, text);
      const TextParts ends(text, ':');
      *band = {ends.Int(0), ends.Int(1)};
    }
  }

  /// Returns `NoBand` if the level has no band of promotion. A rank below all bands is relegated.
  BandState StateOf(int rank) const {
    if (up_rank.first == 0) return BandState::NoBand;
    if (up_rank.Holds(rank)) return BandState::Promoted;
    if (keep_rank.first == 0) return BandState::NoBand;
    if (keep_rank.Holds(rank)) return BandState::Kept;
    return down_rank.first == 0 ? BandState::NoBand : BandState::Relegated;
  }
};

struct UnionUwLvListInfo {
  /// Returns an empty text for an unknown division.
  static std::string NameOf(int id) {
    return Find<UnionUwLvInfo>(id).value_or(UnionUwLvInfo()).name;
  }

  static BandState GetUnionUwLvStateByIdorRank(int id, int rank) {
    return Find<UnionUwLvInfo>(id).value_or(UnionUwLvInfo()).StateOf(rank);
  }
};

/// What the members of a guild get for a band of ranks in a division.
struct UnionUwRankRewardInfo {
  static constexpr TableSpec spec{.name = "uw_rank_reward"};
  int min_rank = 0, max_rank = 0, lv = 0;
  Items reward;

  void Parse(Columns& row) {
    row("min_rank", min_rank);
    row("max_rank", max_rank);
    row("lv", lv);
    row("reward", reward);
  }
};

}  // namespace game
