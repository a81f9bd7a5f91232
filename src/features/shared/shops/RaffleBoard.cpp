#include "features/shared/shops/RaffleBoard.h"

#include "engine/motion/Tween.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr float kHalfTurnSeconds = 0.5f;
constexpr float kEdgeOn = 90;  // degrees; a card that stands so is not seen

struct RaffleCard : Row {
  void Show(const ItemData& prize) {
    LogicItem::SetItemSprite(*icon, prize);
    LogicItem::SetItemBG(*iconBg, prize.type, prize.id);
    LogicItem::CommonItemTips(GetObject(), prize);
    itemName->SetText(LogicItem::GetItemName(prize));
    num->SetText(prize.num);
  }

  Part<Sprite> icon{this, "icon"};
  Part<Sprite> iconBg{this, "iconBg"};
  Part<Label> itemName{this, "itemName"};
  Part<Label> num{this, "num"};
};

}  // namespace

RaffleBoard::RaffleBoard(SpriteBase* screen, const std::string& path)
    : btnNormal(screen, path + "/behind/BtnNormal"),
      btnSenior(screen, path + "/behind/BtnSenior"),
      screen(*screen),
      behind(screen, path + "/behind"),
      said(screen, path + "/said"),
      backs(screen, path + "/Rotate/BG/BG{0}", 1, kCards),
      faces(screen, path + "/Rotate/FG/BtnFG{0}", 1, kCards),
      prices(screen, path + "/behind/PayIcon/Label_{0}", 1, 2),
      currencies(screen, path + "/behind/PayIcon/Icon_{0}", 1, 2) {
  screen->OnButton("BtnNormal", [this] { drawn(Normal); });
  screen->OnButton("BtnSenior", [this] { drawn(Senior); });
  screen->OnButtons("BtnFG", [this](std::string_view card) {
    if (!isTurning && Prize(ToInt(card))) picked(ToInt(card));
  });
}

void RaffleBoard::ShowPrices(ItemType currency, int normal, int senior) {
  normalPrice = normal;
  seniorPrice = senior;
  for (const Draw draw : {Normal, Senior}) {
    prices[draw - 1]->SetText(PriceOf(draw));
    LogicItem::SetItemSprite(*currencies[draw - 1], currency, 0);
  }
}

void RaffleBoard::MarkPrices(int owned) {
  for (const Draw draw : {Normal, Senior}) {
    prices[draw - 1]->SetColor(owned < PriceOf(draw) ? Color{1, 0, 0} : Color{1, 1, 1});
  }
}

bool RaffleBoard::Deal(std::string_view raffle, bool atOnce) {
  Items dealt = ParseItems(raffle);
  if (dealt.empty()) return false;
  prizes = std::move(dealt);
  for (int i = 0; i < kCards; ++i) {
    const auto prize = Prize(i + 1);
    faces[i]->SetActive(prize.has_value());
    if (prize) Row::For<RaffleCard>(*faces[i], i).Show(*prize);
  }
  behind->SetActive(false);
  if (atOnce) {
    Lay(-kEdgeOn, 0);
    OfferPrizes();
    return true;
  }
  Lay(0, kEdgeOn);
  SetTurning(true);
  for (int i = 0; i < kCards; ++i) {
    Tween::Turn(*backs[i], {0, -kEdgeOn, 0}, {.from = Vector3(0), .seconds = kHalfTurnSeconds});
  }
  nextStep = screen.After(
      kHalfTurnSeconds, [this] { TurnFacesUp(); }, CallClock::Real);
  return true;
}

void RaffleBoard::TurnFacesUp() {
  Lay(-kEdgeOn, kEdgeOn);
  for (int i = 0; i < kCards; ++i) {
    Tween::Turn(*faces[i], {0, 0, 0},
                {.from = Vector3(0, kEdgeOn, 0), .seconds = kHalfTurnSeconds});
  }
  const auto finish = [this] {
    Lay(-kEdgeOn, 0);
    OfferPrizes();
  };
  nextStep = screen.After(kHalfTurnSeconds, finish, CallClock::Real);
}

void RaffleBoard::OfferPrizes() {
  said->SetActive(true);
  SetTurning(false);
}

std::optional<ItemData> RaffleBoard::Prize(int card) const {
  if (card < 1 || card > std::min(kCards, int(prizes.size()))) return {};
  return prizes[size_t(card - 1)];
}

void RaffleBoard::Rest() {
  prizes.clear();
  Lay(0, kEdgeOn);
  for (int i = 0; i < kCards; ++i) faces[i]->SetActive(false);
  behind->SetActive(true);
  SetTurning(false);
}

/// Ends whatever turn is under way: on a hidden board it would stand still and go on later.
void RaffleBoard::Lay(float backAngle, float faceAngle) {
  const auto lay = [](Object& card, float angle) {
    if (const auto turn = Tween::Find(card, TweenKind::Rotation)) turn->Destroy();
    card.SetEuler({0, angle, 0});
  };
  nextStep.Cancel();
  said->SetActive(false);
  for (int i = 0; i < kCards; ++i) {
    lay(*backs[i], backAngle);
    lay(*faces[i], faceAngle);
  }
}

void RaffleBoard::SetTurning(bool value) {
  if (std::exchange(isTurning, value) != value && turning) turning(value);
}

}  // namespace game
