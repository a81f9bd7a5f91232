/*
 * Keeps the player's ladder state from the server's answers, and the list of those honored today.
 * Fields are set before an event is raised, so its listeners can read the new values from the
 * model.
 */
#include "features/pvp/model/BestKingModel.h"

#include "net/messages/Arena.pb.h"

namespace game {

void BestKingModel::SetMainInfo(const Resmultsports_Pb& res) {
  s_lv = res.s_lv();
  worship = res.worship();
  buyAtkNum = res.buy_num();
  atkNum = res.atk_num();
  multsportsInfo.Raise(res);
}

void BestKingModel::SetBuyAtkNum(const Resmultsportsbuyatknum_Pb& res) {
  buyAtkNumNeedGold = res.buy_num_need_gold();
  buyAtkNum = res.buy_num();
  atkNumBought.Raise(res);
}

void BestKingModel::AddWorship(const std::string& uid) {
  worship = worship.empty() || worship == "0" ? uid : worship + "|" + uid;
}

bool BestKingModel::CheckHasWorshipByUid(const std::string& uid) const {
  // Compares whole entries, so "900" is not found in "9001|9002".
  return uid != "0" && std::ranges::count(SplitText(worship), uid) > 0;
}

}  // namespace game
