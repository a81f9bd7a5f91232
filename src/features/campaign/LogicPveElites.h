#pragma once
#include <map>

#include "features/campaign/model/PveElitesModel.h"
#include "net/LogicBase.h"

namespace game {

/// Knows the open parts of the elite or the hell campaign, and fetches the current one's line-up.
class LogicPveElites final : public LogicBase {
 public:
  struct OpenPart {
    int last_stage = 0;  // the last one cleared; 0 = not one yet
    int num = 0;         // stars
  };

  LogicPveElites();

  std::map<int, OpenPart> elitepart;  // by id; those of the mode that was listed last

  void SetElitepart(const Resgetelitepart_Pb& reply);
  /// Makes a part the current one. `then` is told whether its line-up has arrived.
  void ChoosePart(int partId, std::function<void(bool)> then = {});
  void ReqGetMen(EliteFetch why, std::function<void(bool)> then = {});
};

}  // namespace game
