/*
 * Runs a dice game on a ring of 20 cells, where the server decides the faces, the prizes and the
 * final position. A throw's reply goes to `TakeThrow`, which either starts `Walk` to play it step
 * by step or settles it at once; both ways end in `EndThrow`, which sets the position, adds won
 * dice and shows the rewards. `operAtion` is false during a walk and blocks clicks until it is
 * over. The board itself comes from the event's value, the player's state from the server.
 */
#include "features/activities/events/PanelPropDial.h"

#include "app/text/ButtonTexts.h"
#include "app/text/OutcomeTexts.h"
#include "engine/base/WhileAlive.h"
#include "features/activities/model/BatchOffer.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Shops.pb.h"
#include "player/model/UserModel.h"
#include "ui/common/ShortNumber.h"
#include "ui/generals/HeadText.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kAskThrowAll{4352};
constexpr TextId kDice{4353};

// The fields of the event's value
constexpr int kDicePriceField = 0, kDiceOnSaleField = 1, kBoardField = 2;
// With 1500 dice, throwing all sends 1000 and leaves 500.
constexpr int kMostDiceAtOnce = 1000, kDieFaces = 6;

// Purchases and throws use the same request. Their reply handlers read the number back from it to
// adjust the counts.
Reqfacebookreward_Pb SoManyDice(int count) {
  Reqfacebookreward_Pb request;
  request.set_num(count);
  return request;
}

}  // namespace

void PanelPropDial::ItemPropDial::SetData(const ItemData& prize) {
  // A multiplier shows its number as "×2" on the icon and leaves the count empty; other prizes do
  // the reverse.
  const bool multiplies = prize.type == ItemType::PropDialDouble;
  isFilled = true;
  icon->GetObject().SetActive(true);
  times->SetText(multiplies ? Format("×{0}", prize.num) : "");
  count->SetText(multiplies ? "" : ShortNumber(prize.num, {9999, Text201}));
  if (multiplies) {
    frame->SetSpriteName("bg_tx_m_7");
    return icon->SetSpriteName("mdice");
  }
  LogicItem::SetItemSprite(*icon, prize);
  LogicItem::SetItemBG(*frame, prize.type, prize.id);
  LogicItem::CommonItemTips(GetObject(), prize);
}

void PanelPropDial::ItemPropDial::ShowMultiple(int factor) {
  // Cells without a prize never get a badge, nor does a factor of 1.
  badge->SetActive(isFilled && factor > 1);
  badgeText->SetText(Format("X{0}", factor));
}

void PanelPropDial::OnInitDone() {
  OnButton("BtnSkip", [this] { SetSkip(!select_skip); });
  OnButton("BtnDiceAdd", [this] { BuyDice(); });
  OnButton("BtnDice", [this] { Throw(1); });
  OnButton("BtnUse", [this] { AskToThrowAll(); });
  server.On(Msg::resgetwheelsurfinfo, [this](const Resgetwheelsurfinfo_Pb& board) {
    startPos = board.pos();
    allDiceNum = board.num();
    multiple = board.multiple();
    nowBuyNum = board.buy_num();
    // No prizes are passed, so this only places the token and draws the board, without a reward
    // window.
    EndThrow(startPos, {});
  });
  server.On(Msg::resdowheelsurf, [this](const Resdowheelsurf_Pb& reply, const Answer& answer) {
    TakeThrow(reply, answer.Asked<Reqfacebookreward_Pb>().num());
  });
  server.On(Msg::resdobuydice, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() == 0) return;
    allDiceNum += answer.Asked<Reqfacebookreward_Pb>().num();
    nowBuyNum += answer.Asked<Reqfacebookreward_Pb>().num();
    PanelMgr::GetInstance().ClosePanelImmediate(PanelName::PanelShopBatch);
    ShowBoard();
  });
}

void PanelPropDial::OnSetArgs(const Args&) {
  const TextParts prop(TextParts(DBConfig::GetString("wheel_surf_prop"), '|').Text(0), ':');
  // `EndThrow` compares this type and id with the prizes to find won dice.
  die = {prop.Int(0), prop.Int(1), 0};
  for (const TextParts& entry :
       TextParts::Entries(activity.Value().Text(kBoardField), ':', '_', 4)) {
    const int site = entry.Int(0);
    // Sites count from 1 and cells from 0, so site 20 fills cell 19. Sites outside the ring are
    // skipped, as they would index past the cells.
    if (site >= 1 && site <= MAXNUM)
      Cell(site - 1).SetData({entry.Int(1), entry.Int(2), entry.Int(3)});
  }
  const HeadText own = HeadText::Parse(GetModel<UserModel>().headString.Get());
  if (own.id != 0) ResourceMgr::SetUISprite(head, ResourceType::IconGHead, std::to_string(own.id));
  server.Send(Msg::reqgetwheelsurfinfo);
}

// --- The buttons

void PanelPropDial::BuyDice() {
  // With 50 on sale and 20 bought, 30 are left to buy.
  const int onSale = activity.Value().Int(kDiceOnSaleField) - nowBuyNum;
  if (onSale < 1) return Warn(kBoughtAsManyAsAllowed);
  const TextParts price(activity.Value().Text(kDicePriceField), ':');
  const BatchOffer offer{.shop = {.money_type = price.Int(0)},
                         .item = die,
                         .price = price.Int(1),
                         .buy = WhileAlive(this, [this](int count) {
                           server.Send(Msg::reqdobuydice, SoManyDice(count));
                         })};
  Open(PanelName::PanelShopBatch, offer, onSale);
}

void PanelPropDial::Throw(int dice) {
  if (allDiceNum < 1) return Warn(kTooFewOf, Text(kDice));
  server.Send(Msg::reqdowheelsurf, SoManyDice(dice));
}

void PanelPropDial::AskToThrowAll() {
  if (allDiceNum < 1) return Warn(kTooFewOf, Text(kDice));
  const auto throwAll = WhileAlive(this, [this] {
    // Skipping is set before the request, so that the reply is settled without walking up to 1000
    // throws. It stays on afterwards.
    SetSkip(true);
    Throw(std::min(allDiceNum, kMostDiceAtOnce));
  });
  PanelMgr::GetInstance().Alert(Text(kAskThrowAll), Text(kYesDoIt), false, throwAll, {});
}

void PanelPropDial::SetSkip(bool skips) {
  select_skip = skips;
  skipTick->SetActive(skips);
}

// --- A throw

void PanelPropDial::TakeThrow(const Resdowheelsurf_Pb& reply, int dice) {
  const std::vector<int> faces(reply.move().begin(), reply.move().end());
  const Items prizes = ToItems(reply.getitem());
  // The thrown dice go off now, and won ones are added in `EndThrow`: 10 owned, 3 thrown and 2 won
  // make 9.
  allDiceNum -= dice;
  multiple = reply.multiple();
  ShowBoard();
  if (!select_skip && operAtion) {
    operAtion = false;
    // Everything is copied, because the walk goes on over many frames, long after `reply` is gone.
    Start([=, this, end = reply.pos()] { return Walk(faces, end, prizes); });
    return;
  }
  if (!faces.empty()) dice_Num = faces.back();
  EndThrow(reply.pos(), prizes);
}

Routine PanelPropDial::Walk(std::vector<int> faces, int end, Items prizes) {
  constexpr int kRolls = 10;
  int position = startPos;
  for (const int face : faces) {
    for (int roll = 0; roll < kRolls; ++roll) {
      // Steps of 5 modulo 6 never show the same face twice running: 1, 6, 5, 4, 3, 2, 1 and so on.
      // Ten rolls of a tenth of a second last one second, and at 72 degrees each the icon turns
      // around twice.
      ShowFace(roll * 5 % kDieFaces + 1);
      diceIcon->GetObject().SetEuler({0, 0, float(roll * 72)});
      co_await Seconds(1.0 / kRolls);
    }
    diceIcon->GetObject().SetEuler({});
    ShowFace(dice_Num = face);
    steps->SetText(Format("+{0}", face));
    // The steps are capped at 6 for a larger face. `position` is only for show, since `EndThrow`
    // then places the token where the server says.
    for (int step = 0; step < std::min(face, kDieFaces); ++step) {
      PlaceToken(++position);
      co_await Seconds(0.25);
    }
    co_await Seconds(0.25);
    steps->SetText("");
  }
  EndThrow(end, prizes);
  // Clicks are accepted again only after the new position and counts are in place.
  operAtion = true;
}

void PanelPropDial::EndThrow(int end, const Items& prizes) {
  for (const ItemData& prize : prizes) {
    if (prize.type == die.type && prize.id == die.id) allDiceNum += prize.num;
  }
  PlaceToken(startPos = end);
  for (int i = 0; i < MAXNUM; ++i) Cell(i).ShowMultiple(multiple);
  foldNum->SetText(multiple);
  ShowBoard();
  if (!prizes.empty()) ShowRewards(prizes);
}

void PanelPropDial::ShowBoard() {
  // Before the first throw the face is taken from the position: 14 gives 2, while 12 gives 0,
  // which `ShowFace` raises to 1.
  ShowFace(dice_Num != 0 ? dice_Num : startPos % kDieFaces);
  diceOwned->SetText(allDiceNum);
}

void PanelPropDial::ShowFace(int face) {
  diceIcon->SetSpriteName(Format("ndice_{0}", std::clamp(face, 1, kDieFaces)));
}

/// Positions count from 1, so 0 is the last cell.
void PanelPropDial::PlaceToken(int position) {
  // Adding twice the ring keeps the sum positive for negative positions as well: 1 gives cell 0,
  // 20 gives 19, 21 gives 0 and -1 gives 18.
  const int cell = (position % MAXNUM + 2 * MAXNUM - 1) % MAXNUM;
  token->SetActive(true);
  token->SetPosition(cells[cell]->Position() + Vector3(0, 18.2f, 0));
}

}  // namespace game
