/*
 * Lets the player spend emblems on a raffle draw and take the prize of one card. Draw sends the
 * paid request and, once the board accepts the deal, notes the price in currentUserCoin. That
 * price stays pending until Take succeeds or the panel hides, when CountOffEmblems takes it off
 * the shared KingRichesModel.
 */
#include "features/star_mansion/treasure/PanelKMPanning.h"

#include "features/home/LogicCity.h"
#include "features/star_mansion/model/KingRichesModel.h"
#include "net/Requests.h"
#include "net/messages/Common.pb.h"
#include "net/messages/CountryWar.pb.h"
#include "net/messages/Stars.pb.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kTooFewEmblems{2089};

}  // namespace

void PanelKMPanning::OnInitDone() {
  OnButton("BtnClose", [this] {
    if (settings.isCloseWhenClick) Close();
  });
  board.drawn = [this](RaffleBoard::Draw kind) { Draw(kind); };
  board.picked = [this](int card) { Take(card); };
  // While cards turn this flag is off, and BtnClose reads the same flag, so neither way closes the
  // panel in mid-turn.
  board.turning = [this](bool isTurning) { settings.isCloseWhenClick = !isTurning; };
  board.ShowPrices(ItemType::KingTab, DBConfig::GetInt("treasure_raffle_need_emblems"),
                   DBConfig::GetInt("treasure_g_raffle_need_emblems"));
  board.MarkPrices(GetModel<KingRichesModel>().tab);
  // This reply also sets hunt.tab in SceneKingRiches, so a price still pending would be taken off
  // a second time.
  server.On(Msg::Restreasuregetusertreasure_Pb, [this] { currentUserCoin = 0; });
  server.Ask(Msg::Reqstreasurecwgetraffle_Pb, [this](auto& reply) { board.Deal(reply.raffle()); });
}

void PanelKMPanning::Draw(RaffleBoard::Draw kind) {
  const int price = board.PriceOf(kind);
  if (GetModel<KingRichesModel>().tab < price) return Warn(kTooFewEmblems);
  server.Ask(Msg::Reqtreasuredoraffle_Pb, OnlyId(kind), [this, price](auto& reply) {
    if (board.Deal(reply.raffle())) currentUserCoin = price;
  });
}

void PanelKMPanning::Take(int card) {
  server.Ask(Msg::Reqstreasuregetraffleitem_Pb, OnlyId(card),
             [this, card](const Rescommon_Pb& reply) {
               const auto prize = board.Prize(card);
               // A refusal or a card without a prize leaves the price pending and the board as it
               // is.
               if (!prize || reply.is_ok() == 0) return;
               ShowRewards({LogicCity::AffectItemData(*prize)});
               CountOffEmblems();
               board.Rest();
             });
}

void PanelKMPanning::CountOffEmblems() {
  KingRichesModel& hunt = GetModel<KingRichesModel>();
  // The exchange sets the pending price to 0, so the later call on hiding takes nothing more: 50
  // emblems less 10 stay 40.
  hunt.tab -= std::exchange(currentUserCoin, 0);
  board.MarkPrices(hunt.tab);
}

}  // namespace game
