/*
 * Takes the player from a chosen mode to a request: `Enter` sets the mode, taps and the bulk
 * buttons fill `selectList`, and `Submit` asks back where needed. Sales and releases go to the
 * card logic, while a reset first fetches the card's details and then opens a dialog. Marks are
 * record ids, looked up in the store again when the cards are needed. Changes to them end in
 * `Changed`, which updates the labels and tells the bag. Results return as events of the models,
 * which start the flying effects and show the reset's rewards.
 */
#include "cards/bag/CardBagSelection.h"

#include "app/text/ButtonTexts.h"
#include "cards/CardRequests.h"
#include "cards/LogicCardLib.h"
#include "cards/bag/PanelCardBack.h"
#include "cards/widgets/HoldTip.h"
#include "engine/base/WhileAlive.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"
#include "ui/dialogs/Questions.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/Rewards.h"
#include "ui/motion/TweenPositionArc.h"

namespace game {
namespace {

constexpr TextId kSell{3355}, kRelease{3356}, kReset{3357};
constexpr TextId kNothingMarked{3358}, kAskSellPrecious{20002};
constexpr TextId<1> kAtMostCards{3347};
constexpr TextId<1> kAskReleaseRare{3622};
constexpr TextId kPreciousAmongThem{3360};
constexpr TextId kNothingToReset{3346}, kResetDone{3344};

constexpr int kResetsAtOnce = 1;
constexpr int kRarest = 4;
constexpr int kMostEffects = 10;
constexpr double kResetRewardDelay = 0.5;

CardLibraryModel& Store() { return GetModel<CardLibraryModel>(); }

bool HasPrecious(const CardRecords& cards) {
  return std::ranges::any_of(cards, [](const CardRecord& card) { return IsPrecious(*card); });
}

}  // namespace

void CardBagSelection::Created() {
  OnTap(btnDummies, [this] { ToggleDummies(); });
  OnTap(btnReleaseSelect, [this] { SelectCommonCard(!Store().isAutoSeleRele); });
  ShowWhileHeld(*btnReleaseTip, *tipRelease);
  ShowWhileHeld(*btnTipBack, *tipBack);
  tipBackLabel->SetText(ClientConfig::GetString("backCardSceneTip"));

  // The effects wait for a changed amount, not for the button. Clearing the marks therefore leaves
  // `sellFXPosition` alone.
  On(Store().money, [this] { GoSellFXList(); });
  On(GetModel<UserModel>().general_return, [this] { GoSellFXList(); });
  On(Store().ResetCardBack, [this] { ShowResetDone(); });
  On(Store().onRemoveCard, [this] {
    // A card that has left the store loses its mark. `Changed` runs only if a mark was really
    // dropped.
    if (std::erase_if(selectList, [](int record) { return !Store().GetCard(record); })) Changed();
  });
}

// --- Modes

void CardBagSelection::Enter(CardBagMode mode) {
  using enum CardBagMode;
  selectType = mode;
  // Start places left from an earlier mode must not send effects to this mode's counter.
  sellFXPosition.clear();
  tranNomal->SetActive(false);
  tranUse->SetActive(true);
  sells->SetActive(mode == Sell);
  releases->SetActive(mode == Release);
  backs->SetActive(mode == Reset);
  switches->SetActive(mode == Inherit);
  btnOpenSell->SetActive(mode != Inherit);
  submitLabel->SetText(Text(mode == Sell ? kSell : mode == Release ? kRelease : kReset));
  flyTarget = mode == Release ? *soulCount : coinCounter;
  sellFX->SetSpriteName(mode == Release ? "label_21_9" : "label_21_5");
  // Restores the remembered automatic choice: on marks the common cards, off clears the list.
  if (mode == Release) SelectCommonCard(Store().isAutoSeleRele);
  Changed();
}

void CardBagSelection::Leave() {
  // Reset before the marks are cleared, so that listeners of `onChange` already find `isSelect`
  // false.
  selectType.reset();
  tranNomal->SetActive(true);
  tranUse->SetActive(false);
  OnCleanSellStatus();
  onLeave.Raise();
}

// --- Marks

void CardBagSelection::Toggle(CardItem& tile) {
  const CardRecord card = Store().GetCard(tile.recordId);
  if (!card || !selectType) return;
  // Unmarking comes before the limit and the rules. With a limit of 1, a second tap on the card to
  // reset takes it back, while a tap on another card warns.
  if (std::erase(selectList, card->id) > 0) {
    std::erase_if(sellFXPosition, [&](const auto& start) { return start.first == card->id; });
    return Changed();
  }
  if (selectType == CardBagMode::Reset && std::ssize(selectList) >= kResetsAtOnce) {
    return Warn(kAtMostCards, kResetsAtOnce);
  }
  if (const auto why = WhyNotChosen(*card, *selectType)) return Warn(*why);
  // An inheritance marks nothing; its dialog takes over with the card.
  if (selectType == CardBagMode::Inherit) return void(Open(PanelName::PanelCardSwitch, card));
  selectList.push_back(card->id);
  // Only a tap knows the tile, so a card marked solely by a bulk button gets no start place and no
  // effect.
  sellFXPosition.emplace_back(card->id, tile.GetObject());
  Changed();
}

CardRecords CardBagSelection::Marked() const {
  CardRecords cards;
  for (const int record : selectList) {
    // Records that the store no longer has are skipped, so the result can be shorter than
    // `selectList`.
    if (CardRecord card = Store().GetCard(record)) cards.push_back(std::move(card));
  }
  return cards;
}

void CardBagSelection::Changed() {
  int64_t price = 0;
  for (const CardRecord& card : Marked()) price += card->cardInfo->sell_price;
  labelSellPrice->SetText(price);
  labelSellSelectNum->SetText(int(selectList.size()));
  labelReleaseNum->SetText(int(selectList.size()));
  dummiesMark->SetActive(HasAllDummies());
  onChange.Raise();
}

void CardBagSelection::OnCleanSellStatus() {
  selectList.clear();
  Changed();
}

void CardBagSelection::Submit() {
  if (selectList.empty())
    return PanelMgr::GetInstance().Alert(Text(kNothingMarked), Text(kUnderstood));
  if (selectType == CardBagMode::Release) return AskRelease();
  if (selectType == CardBagMode::Reset) {
    // Equipment and skill levels must come from the server first. The front is enough, as `Toggle`
    // allows one mark in this mode.
    return server.Ask(Msg::Reqgetgeneral_Pb, DetailsRequest(selectList.front()),
                      [this](auto& details) { CheckReset(details); });
  }
  // Copies the records, so that a confirmed sale covers the cards that were asked about even if
  // the marks change meanwhile.
  const auto sell = [this, records = selectList] {
    GetLogic<LogicCardLib>().SellCard(records);
    OnCleanSellStatus();
  };
  HasPrecious(Marked()) ? Confirm(*this, Text(kAskSellPrecious), sell) : sell();
}

// --- Selling the training dummies, of which a bag can be full

std::vector<int> CardBagSelection::Dummies() const {
  std::vector<int> records;
  for (const CardRecord& card : Store().CardList()) {
    if (card->generalInfo->profession == God) records.push_back(card->id);
  }
  return records;
}

bool CardBagSelection::HasAllDummies() const {
  const std::vector<int> all = Dummies();
  // Without the check for emptiness, `all_of` would be true for a bag with no dummies and light
  // the mark.
  return !all.empty() && std::ranges::all_of(all, [this](int record) { return IsMarked(record); });
}

void CardBagSelection::ToggleDummies() {
  // Decided before the loop, which changes the answer as it goes. With 2 of 5 dummies marked, a
  // tap marks all 5, and the next tap unmarks them.
  const bool marks = !HasAllDummies();
  for (const int record : Dummies()) {
    // Erased even when marking, so that a record marked before is not listed twice.
    std::erase(selectList, record);
    if (marks) selectList.push_back(record);
  }
  Changed();
}

// --- Releasing

void CardBagSelection::SelectCommonCard(bool isOn) {
  Store().isAutoSeleRele = isOn;
  autoMark->SetActive(isOn);
  // Switching off clears the whole list, including cards marked by hand.
  if (!isOn) return OnCleanSellStatus();
  for (const CardRecord& card : Store().CardList()) {
    if (IsCommonCard(*card) && !IsMarked(card->id)) selectList.push_back(card->id);
  }
  Changed();
}

void CardBagSelection::AskRelease() {
  std::string rare;
  for (const CardRecord& card : Marked()) {
    const std::string& name = card->generalInfo->name;
    // Only generals whose `rare` is exactly 4 are named, and several cards of one general give its
    // name once.
    if (card->generalInfo->rare != kRarest || rare.find(name) != rare.npos) continue;
    rare += (rare.empty() ? "" : "、") + name;
  }
  if (rare.empty()) return RelaseCardSelect();
  Confirm(*this, Text(kAskReleaseRare, rare), [this] { RelaseCardSelect(); });
}

void CardBagSelection::RelaseCardSelect() {
  const CardRecords cards = Marked();
  const Ref<PanelCommonReward> preview = ShowRewards(ReleaseReturns(cards));
  if (!preview) return;
  preview->TitleSet("label_81");
  preview->TipSet(HasPrecious(cards) ? Text(kPreciousAmongThem) : "");
  preview->SetTwoButton(true);
  // Reads the marks again when confirmed: cards that left the store meanwhile have lost theirs,
  // and if none remain nothing is sent.
  preview->onClickTrueDelegate = WhileAlive(this, [this] {
    if (selectList.empty()) return;
    GetLogic<LogicCardLib>().DecomposeCard(selectList);
    // Clears the marks and also stores the automatic choice as off.
    SelectCommonCard(false);
  });
}

// --- Resetting

void CardBagSelection::CheckReset(const Resgetgeneral_Pb& details) {
  const CardRecord card = Store().GetCard(details.id());
  // The answer may come late, so it is dropped if the card is gone, the mode has changed or the
  // mark was removed.
  if (!card || selectType != CardBagMode::Reset || !IsMarked(card->id)) return;
  OnCleanSellStatus();
  const std::vector<UpgradedPiece> equipment = UpgradedEquipment(details);
  // A card at level 2 or more passes without its returns being worked out. At level 1 it passes
  // only if `ResetReturns` finds something to give back.
  if (card->lv < 2 &&
      ResetReturns(card->lv, card->cardInfo->rebirth, equipment, details.skill_lv()).empty()) {
    return Warn(kNothingToReset);
  }
  auto& dialog = Open<PanelCardBack>(card->id, card->generalInfo->name, card->lv.Get(), equipment,
                                     details.skill_lv());
  // The dialog hands over its items as it closes; they are kept until `ResetCardBack` reports the
  // reset.
  dialog.clickBack = WhileAlive(this, [this](const Items& returns) { itemDatas = returns; });
}

void CardBagSelection::ShowResetDone() {
  Done(kResetDone);
  After(kResetRewardDelay, [returns = itemDatas] { ShowRewards(returns); });
}

// --- Coins and souls fly to their counter

void CardBagSelection::GoSellFXList() {
  // Taking the list empties it, so a further change of the amounts does not repeat the effects. Of
  // 14 start places the first 10 are used and the other 4 dropped.
  const auto starts = std::exchange(sellFXPosition, {});
  for (const auto& [record, tile] : starts | std::views::take(kMostEffects)) {
    if (!tile || !flyTarget) continue;
    Object& effect = sellFX->GetObject().Copy();
    effect.SetWorldPosition(tile->WorldPosition());
    auto& arc = effect.Attach<TweenPositionArc>();
    arc.from = tile;
    arc.to = flyTarget;
    effect.SetActive(true);
  }
}

}  // namespace game
