#pragma once
#include "ui/Toolkit.h"

namespace game {

/// The five generals of another player's line-up, on a node with the skin "Common/LineUpHeads".
/// A place without a general, or with one whom the tables lack, is hidden.
///
///     LineUpHeads heads{this, "Head"};
///     heads.Show(CardIds(rival.mem()));
class LineUpHeads {
 public:
  enum Badges { WithBadges, NoBadges };  // of rebirths

  LineUpHeads(PartOwner* owner, const std::string& path)
      : frames(owner, path + "/Head{0}", 1, kPlaces),
        portraits(owner, path + "/Head{0}/HeadSprite", 1, kPlaces) {}

  void Show(const std::vector<int>& cardIds, Badges badges = WithBadges);
  void ShowNpcs(const std::vector<int>& npcIds);

 private:
  static constexpr int kPlaces = 5;

  /// Returns false if the general is unknown.
  bool ShowHead(int place, int generalId, int quality);

  Parts<Sprite> frames, portraits;
};

/// The cards of a line-up that is packed as "card:...|card:...". An empty entry ends it.
std::vector<int> CardIds(std::string_view lineUp);

}  // namespace game
