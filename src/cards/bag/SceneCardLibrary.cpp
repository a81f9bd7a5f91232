/*
 * Shows the store's cards as a scrolling list of grouped lines, and sends a tap either to the
 * card's own scene or, while cards are being chosen, to the selection rail. `GetCardInfoByType`
 * sorts and groups the cards, and `InitItemData` fills each row from the result. The card logic
 * keeps the grouping and the scroll place between visits: `OnHideFront` writes them and
 * `OnShowDone` reads them back.
 */
#include "cards/bag/SceneCardLibrary.h"

#include "cards/LogicCardLib.h"
#include "cards/model/choosing/GuideCards.h"
#include "cards/widgets/HoldTip.h"
#include "cards/widgets/SoulCounter.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kCardBagTitle{3345};
constexpr int kCardBagHelp = 2;
constexpr int kCardRoomProp = 410;
constexpr Color kHasRoomColor{1, 1, 1}, kFullColor{1, 0, 0};
constexpr double kFullTipDelay = 0.3, kFullTipSeconds = 1.5;

}  // namespace

void SceneCardLibrary::OnInitDone() {
  mSoul->GetOrAttach<SoulCounter>();
  selection = skin()->GetOrAttach<CardBagSelection>();
  // Marks do not alter the lines, so the list is refreshed without sorting and grouping again.
  On(selection->onChange, [this] { wrap.Refresh(); });
  On(selection->onLeave, [this] { wrap.ScrollTo(0); });

  OnButton("BtnSaleCard", [this] { selection->Enter(CardBagMode::Sell); });
  OnButton("BtnReleaseCard", [this] { selection->Enter(CardBagMode::Release); });
  OnButton("BtnBackCard", [this] { selection->Enter(CardBagMode::Reset); });
  OnButton("BtnSwitch", [this] { selection->Enter(CardBagMode::Inherit); });
  OnButton("BtnSale", [this] { selection->Submit(); });
  OnButton("BtnCancle", [this] { selection->Leave(); });
  OnButton("Btn_add", [this] { BuyRoom(); });
  ShowWhileHeld(*quationFull, *tipFull);
  wrap.OnClick([this](CardGroup&, Object& clicked) {
    if (const Ref<CardItem> tile = clicked.Get<CardItem>()) OnClickItem(*tile);
  });
  ListenToStore();
}

void SceneCardLibrary::ListenToStore() {
  auto& library = GetModel<CardLibraryModel>();
  // A new card rebuilds the list from the top, whereas a removed or changed card only hands new
  // lines to the list.
  On(library.onAddCard, [this] { RefreshOther(groupType); });
  On(library.onRemoveCard, [this] { wrap.Refresh(GetCardInfoByType()); });
  On(library.RefleshUI, [this](CardNews news, int) {
    if (news == CardNews::CardChanged) wrap.Refresh(GetCardInfoByType());
  });
  On(library.cardNum, [this] { InitCardNumber(); });
  On(library.cardMaxGrid, [this] { InitCardNumber(); });
}

void SceneCardLibrary::OnShowDone() {
  if (const auto bar =
          LogicCommon::CreateSceneTopTitle(*panelMain, Text(kCardBagTitle), kCardBagHelp)) {
    guideBack.Bind(bar->BtnBack());
    selection->coinCounter = bar->Find("Top/Coin");
  }
  InitCardNumber();
  const LogicCardLib& cards = GetLogic<LogicCardLib>();
  groupType = cards.SaveGroupType;
  // A tab's number is the index of its grouping in `kCardGroupings`, which the handler below uses
  // the other way round.
  tabs.Select(int(std::ranges::find(kCardGroupings, groupType) - kCardGroupings.begin()));
  // Connected only after the saved tab is selected. Otherwise that selection could run
  // `RefreshOther` and build the list from the top before the saved place is applied.
  On(tabs.selected, [this](int tab) { RefreshOther(kCardGroupings[size_t(tab)]); });
  RefleshCardData(cards.SaveClickFrom);
}

void SceneCardLibrary::OnHideFront() {
  LogicCardLib& cards = GetLogic<LogicCardLib>();
  cards.SaveGroupType = groupType;
  cards.SaveClickFrom = wrap.Place();
}

// --- The list

void SceneCardLibrary::RefreshOther(GROUP_TYPE grouping) {
  groupType = grouping;
  RefleshCardData(0);
}

CardLines SceneCardLibrary::GetCardInfoByType() {
  CardRecords& cards = GetModel<CardLibraryModel>().CardList();
  // The list is a reference, so sorting reorders it in place. The guide's cards are picked from
  // the order by quality whatever the grouping is; sorting by level must therefore wait until both
  // are found.
  SortForBag(cards, GROUP_TYPE::Quality);
  const auto& user = GetModel<UserModel>();
  guideKing.Seek(GetGuideCard(cards, user.country, user.lv));
  guideStone.Seek(GetGuideStoneCard(cards));
  if (groupType == GROUP_TYPE::Level) SortForBag(cards, groupType);
  return GroupCards(cards, groupType, perRows);
}

void SceneCardLibrary::RefleshCardData(float place) {
  wrap.Show(
      GetCardInfoByType(), [this](CardGroup& row, const auto& line) { InitItemData(row, line); },
      place);
}

void SceneCardLibrary::InitItemData(CardGroup& row, const CardGroupItemBag& line) {
  row.InitCardGroup(line, CardGroup::Kind::Plain, [this](CardItem& tile, const CardModel& card) {
    tile.SetIsHadUp(card.InCorps());
    tile.SetSelect(selection->IsMarked(card.id));
    guideKing.Follow(tile);
    guideStone.Follow(tile);
  });
}

void SceneCardLibrary::OnClickItem(CardItem& tile) {
  if (selection->isSelect()) return selection->Toggle(tile);
  SwitchTo(SceneType::SceneCardInfo, tile.recordId);
}

// --- How full the bag is

void SceneCardLibrary::InitCardNumber() {
  const auto& library = GetModel<CardLibraryModel>();
  // Reaching the limit already counts as full: 100 of 100 is full, 99 of 100 is not.
  const bool isFull = library.cardNum >= library.cardMaxGrid;
  labelBoxNum->SetText(Format("{0}/{1}", library.cardNum.Get(), library.cardMaxGrid.Get()));
  labelBoxNum->SetColor(isFull ? kFullColor : kHasRoomColor);
  quationFull->SetActive(isFull);
  tipFull->SetActive(false);
  // Each call starts afresh. Without the cancel, a step pending from an earlier change could hide
  // the new tip too soon.
  fullTip.Cancel();
  if (!isFull) return;
  // The tip appears after 0.3 seconds and goes 1.5 seconds later, 1.8 after the call.
  fullTip = After(kFullTipDelay, [this] {
    tipFull->SetActive(true);
    fullTip = After(kFullTipSeconds, [this] { tipFull->SetActive(false); });
  });
}

void SceneCardLibrary::BuyRoom() {
  // Asks for the number of places again after a purchase; a changed `cardMaxGrid` then updates the
  // counter.
  const std::function<void()> onShopBuyDone = [] { GetLogic<LogicCardLib>().ReqCardGridNum(); };
  Open(PanelName::PanelShortcutShop, kCardRoomProp, ItemType::Prop, 1, onShopBuyDone);
}

}  // namespace game
