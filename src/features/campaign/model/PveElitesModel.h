#pragma once
#include "battle/model/line_ups/CorpsModel.h"

namespace game {

/// Why a part's line-up is fetched.
enum class EliteFetch { NewPart = 1, NewMembers = 2 };

/// Where the player stands in the elite and the hell campaign.
class PveElitesModel final : public BaseModel {
 public:
  int nowpid = 0;                          // the part being played
  int laststage = 0;                       // the stage to play next in it; 0 = no stage
  std::shared_ptr<CorpsModel> corpsModel;  // that part's line-up

  /// The server has answered a change of the members, so they have to be fetched again.
  Event<> membersSaved;
  Event<int, int> onLastStageChange;  // the part, its new last stage

  /// New members go into the line-up that screens may be holding; a new part gets a new one.
  void SetCorpsModel(const ProtocolBuf::Resgetelitemem_Pb& reply, EliteFetch why);
  void LastStageChange(int partId, int lastStageId) {
    onLastStageChange.Raise(partId, lastStageId);
  }
};

}  // namespace game
