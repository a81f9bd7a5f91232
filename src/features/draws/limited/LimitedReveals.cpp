/*
 * Requests limited draws and fills the tenfold reveal, whose first argument holds the rewards and
 * whose second is the price of another ten.
 */
#include "features/draws/limited/LimitedReveals.h"

#include "net/messages/Draw.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kNoGoldToDraw{4421};

}  // namespace

void SendLimitedDraw(ServerLink& server, bool isTen, std::optional<int> gold) {
  // An absent price skips this check and marks the request as free below; owning exactly the price
  // is enough.
  if (gold && GetModel<UserModel>().gold < *gold) return Warn(kNoGoldToDraw);
  Reqdodraw_Pb draw;
  draw.set_free(!gold);
  draw.set_is_serial(isTen);
  server.Send(Msg::Reqdodraw_Pb, draw);
}

void PanelTimeLimitedCardTen::OnInitDone() {
  OnButton("BtnAll", [this] {
    ShowRewards(args().Value<Items>(0));
    CloseImmediate();
  });
}

void PanelTimeLimitedCardTen::OnSetArgs(const Args& args) {
  ShowAgainPrice({ItemType::Gold, 0, args.Int(1)}, true);
  Deal(args.Value<Items>(0));
}

}  // namespace game
