/*
 * Keeps the player's action points, move points and exploit, and shows them as short numbers
 * against their limits. Take sets the starting values from the server. From then on move points
 * renew themselves through a chain of SetToken, a timed call and ReqToken, while purchases go
 * through a dialog and one of the two buying requests. Replies hold new totals, not differences.
 */
#include "features/state_war/map/PointCounters.h"

#include "app/text/OutcomeTexts.h"
#include "features/state_war/model/StateWarConfig.h"
#include "features/state_war/points/PanelStateWarBatchBuy.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"

namespace game {
namespace {

constexpr TextId<2> kPointsBought{3645};

int MostFood() { return StateWarConfig::GetInt("reset_action"); }
int MostTokens() { return StateWarConfig::GetInt("reset_move"); }

std::string CounterText(int points, int most) {
  constexpr ShortRule kRule{9999, Suffix199};
  return ShortNumber(points, kRule) + "/" + ShortNumber(most, kRule);
}

}  // namespace

void PointCounters::InitCoin() {
  screen.OnTap(addFood, [this] { ClickBuyBanch(WarPoints::Action); });
  screen.OnTap(addToken, [this] { ClickBuyBanch(WarPoints::Move); });
  // The tips give the exact numbers, which the labels may shorten.
  pressCoin.Explain(*labelFood, "action_desc", 140,
                    [this] { return Format("{0}/{1}", food, MostFood()); });
  pressCoin.Explain(*labelToken, "move_desc", 290,
                    [this] { return Format("{0}/{1}", token, MostTokens()); });
  pressCoin.Explain(*labelExploit, "gx_desc", 390, [this] { return std::to_string(exploit); });
  SetFood(0);
  SetToken(0);
  updateExploit(0);
}

void PointCounters::Take(const PBCountry::Resgetusermain_Pb& user) {
  // Has to be set before SetToken, which plans the next request from it.
  tokenReqTime = user.move_time();
  SetFood(user.action());
  SetToken(user.move());
  // These counts come from the server here; between two such replies the purchases are added on
  // this side.
  hadBuyFood = user.buy_action_num();
  hadBuyToken = user.buy_move_num();
}

void PointCounters::updateExploit(int feat) {
  exploit = feat;
  labelExploit->SetText(ShortNumber(feat));
}

void PointCounters::SetFood(int points) {
  food = points;
  labelFood->SetText(CounterText(food, MostFood()));
}

void PointCounters::SetToken(int points) {
  constexpr int kSlack = 2;  // seconds, so that the server has counted the point
  token = points;
  labelToken->SetText(CounterText(token, MostTokens()));
  // Full points need no timer, and a due time in the past would lead to a request at once, and
  // perhaps again after its reply.
  if (token >= MostTokens() || tokenReqTime < ServerNow()) return;
  // With the point due at 1000 and the server's clock at 940, the request goes out after 62
  // seconds. Its reply brings a new due time and calls SetToken again, which keeps the chain going
  // until the points are full.
  regeneration = screen.After(
      double(tokenReqTime - ServerNow() + kSlack), [this] { ReqToken(); }, CallClock::Real);
}

void PointCounters::ReqFood() {
  // In this reply `is_ok` carries the number of points, not a flag.
  war.Ask(WarMsg::Reqgetuseraction,
          [this](const PBCountry::Rescommon_Pb& points) { SetFood(points.is_ok()); });
}

void PointCounters::ReqToken() {
  war.Ask(WarMsg::Reqgetusermove, [this](const PBCountry::Resgetusermove_Pb& points) {
    tokenReqTime = points.move_time();
    SetToken(points.move());
  });
}

void PointCounters::ClickBuyBanch(WarPoints kind) {
  const bool isFood = kind == WarPoints::Action;
  const auto vip = Find<StateWarVipInfo>(GetModel<UserModel>().vipLv.Get());
  // Without a row for his VIP level nothing can be bought.
  const int limit = !vip ? 0 : isFood ? vip->buy_action : vip->buy_move;
  const int points = StateWarConfig::GetInt(isFood ? "buy_action_num" : "buy_move_num");
  Open<PanelStateWarBatchBuy>(kind, isFood ? hadBuyFood : hadBuyToken, limit, points).batchBack =
      [this, isFood, alive = Ref(screen)](int count) {
        if (!alive) return;
        if (count < 1) return Warn(kSoldOutTillTomorrow);
        isFood ? ReqBuyFood(count) : ReqBuyToken(count);
      };
}

/// The reply holds his points. After a purchase there are some, so 0 is a refusal.
void PointCounters::ReqBuyFood(int count) {
  war.Ask(WarMsg::Reqdobuyaction, WithId<PBCountry::Reqonlyidint_Pb>(count),
          [this, count](const PBCountry::Rescommon_Pb& points) {
            if (points.is_ok() == 0) return;
            hadBuyFood += count;
            // Has to come before SetFood, which overwrites the old number: with 40 points and a
            // reply of 90, the message says 50.
            Done(kPointsBought, NameOfPoints(WarPoints::Action), points.is_ok() - food);
            SetFood(points.is_ok());
          });
}

void PointCounters::ReqBuyToken(int count) {
  war.Ask(WarMsg::Reqdobuymove, WithId<PBCountry::Reqonlyidint_Pb>(count),
          [this, count](const PBCountry::Resgetusermove_Pb& points) {
            hadBuyToken += count;
            // As in Take, the due time goes before SetToken, so that the timer is planned from the
            // new one.
            tokenReqTime = points.move_time();
            Done(kPointsBought, NameOfPoints(WarPoints::Move), points.move() - token);
            SetToken(points.move());
          });
}

}  // namespace game
