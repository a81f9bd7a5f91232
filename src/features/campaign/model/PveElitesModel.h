#pragma once
#include "battle/model/CorpsModel.h"

namespace game {

/// Where the player stands in the elite and the hell campaign.
class PveElitesModel final : public BaseModel {
 public:
  int nowpid = 0;                          // the part being played
  std::shared_ptr<CorpsModel> corpsModel;  // that part's line-up

  /// The server has answered a change of the members, so they have to be fetched again.
  // TODO(campaign): LogicPveElites answers this with ReqGetMen(2).
  Event<> membersSaved;
};

}  // namespace game
