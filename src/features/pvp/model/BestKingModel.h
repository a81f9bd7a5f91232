#pragma once
#include "app/Toolkit.h"
#include "net/Answer.h"
#include "net/Messages.h"

namespace game {

/// The player's place on the ladder, and each answer of its server as an event.
class BestKingModel final : public BaseModel {
 public:
  int buyAtkNumNeedGold = 0;      // the price of the next bought attempt
  int buyAtkNum = 0, atkNum = 0;  // attempts bought and used today
  int s_lv = 0;                   // the tier; 0 until the ladder has been asked
  std::string worship;            // the uids honored today, "9001|9002"; "0" = nobody

  void SetMainInfo(const Resmultsports_Pb& res);
  void SetBuyAtkNum(const Resmultsportsbuyatknum_Pb& res);
  void AddWorship(const std::string& uid);
  bool CheckHasWorshipByUid(const std::string& uid) const;

  Event<const Resmultsports_Pb&> multsportsInfo;
  Event<const Resmultsportsbuyatknum_Pb&> atkNumBought;
  Event<const Resmultsportsgetreward_Pb&> getrankreward;
  Event<const Resmultsportsendwar_Pb&> endWar;
  Event<const Reqmultsportsworship_Pb&> worshipped;  // with the request that was granted
  Event<const Resmultsportscanatk_Pb&> getcanatk;
  Event<const Resmultsportsuserinfo_Pb&> userInfo;
  Event<const Resmultsportsranklist_Pb&, const Answer&> lvRank;
  Event<const Resmultsportslog_Pb&> warLog;
  Event<const Resupshopitem_Pb&> shopInfo;
  Event<const Resshopbuy_Pb&, const Reqshopbuy_Pb&> buyGoods;
  Event<const Resshoppropprice_Pb&> sportsMallPrice;
  /// A dialog asks the ladder's scene for a fight: the rival's uid, and whether he is an NPC.
  Event<std::string, bool> startWar;
};

}  // namespace game
