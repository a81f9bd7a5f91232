#pragma once
#include <functional>

#include "battle/model/kinds/PlayerData.h"
#include "net/LogicBase.h"

namespace game {

class StageTalkView;

/// Opens the stories that are told before and after battles. `stageSort` is 1 for the one before
/// and 2 for the one after. `end` runs when the story is over, or at once if there is nothing to
/// tell; the view is empty then.
class LogicStageTalk final : public LogicBase {
 public:
  using Ending = std::function<void()>;

  /// The music that plays now comes back at the end.
  static Ref<StageTalkView> AddStageTalk(int stageId, int stageSort, Ending end);
  /// The same for a scene that keeps its own background.
  static Ref<StageTalkView> AddStageTalkBattle(int stageId, int stageSort, bool showMask,
                                               Ending end);

  /// Has a battle tell the stories of its stage.
  static void TellIn(PlayerData& battle);
};

}  // namespace game
