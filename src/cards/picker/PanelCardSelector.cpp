/*
 * Runs the choice of generals. InitOuSideData takes over the request, fills the list and keeps the
 * preselected records that are still valid. A tap passes the checks in OnClickItem and ends in
 * Choose or PutBack, which change choice.hadSelectRecords at once; ResetCardSelect rebuilds the
 * strip from it when a flight lands or a card is dropped. Candidate looks records up in
 * cardModelList, so that list must be filled first. Answer hands the records to the asker and
 * closes the dialog.
 */
#include "cards/picker/PanelCardSelector.h"

#include "app/tools/OrderBy.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/model/choosing/GuideCards.h"
#include "engine/motion/Tween.h"

namespace game {
namespace {

constexpr TextId kNoCandidates{3340}, kAwayExploring{3341}, kGeneralTwice{3342};
constexpr float kFlightSeconds = 0.2f;
constexpr int kPlacesInSight = 6;  // of the strip
constexpr float kPlaceWidth = 82;

}  // namespace

void PanelCardSelector::OnInitDone() {
  OnButton("BtnTrue", [this] { Answer(); });
  OnButton("BtnBcak", [this] { Close(); });
  On(tabs.selected, [this](int tab) { RefreshOther(kCardGroupings[size_t(tab)]); });
  wrap.OnClick([this](CardGroup&, Object& clicked) {
    if (const Ref<CardItem> tile = clicked.Get<CardItem>()) OnClickItem(*tile);
  });
}

void PanelCardSelector::OnSetArgs(const Args& args) { InitOuSideData(args.Value<CardChoice>(0)); }

void PanelCardSelector::OnShowDone() {
  guideOK.Bind(*btnTrue);
  guideBack.Bind(*btnClose);
}

void PanelCardSelector::InitOuSideData(CardChoice asked) {
  choice = std::move(asked);
  lastChosen = 0;
  // The list must be filled before the records are checked below, since Candidate searches it. If
  // another tab is on, the handler of tabs.selected fills it instead.
  if (tabs.Selected() == 0) RefreshOther(GROUP_TYPE::Quality);
  tabs.Select(0);
  noCardDialog.Show(cardModelList.empty(), Text(kNoCandidates));
  // The old records are taken out and come back one by one, so IsChosen sees only those already
  // kept: {7, 9, 7} becomes {7, 9}.
  for (const int record : std::exchange(choice.hadSelectRecords, {})) {
    const CardRecord card = Candidate(record);
    if (card && !IsOut(*card) && !IsChosen(record)) choice.hadSelectRecords.push_back(record);
  }
  ResetCardSelect();
}

// --- The list

void PanelCardSelector::RefreshOther(GROUP_TYPE grouping) {
  // This is a reference, so the sorts below reorder the source list itself. Materials are removed
  // only from the copy in cardModelList.
  CardRecords& cards = choice.cardList ? *choice.cardList : GetModel<CardLibraryModel>().CardList();
  Sort(cards, GROUP_TYPE::Quality);
  // Sought while the cards are in order of quality, before a sort by level, so the grouping does
  // not affect the result.
  guideCard.Seek(GetGuideRecordCard(cards));
  if (grouping == GROUP_TYPE::Level) Sort(cards, grouping);
  cardModelList = cards;
  std::erase_if(cardModelList, [](const CardRecord& card) { return card->IsMaterial(); });
  wrap.Show(GroupCards(cardModelList, grouping, perRows), [this](CardGroup& row, const auto& line) {
    row.InitCardGroup(line, CardGroup::Kind::WithPriority,
                      [this](CardItem& tile, const CardModel& card) { Mark(tile, card); });
  });
}

void PanelCardSelector::Mark(CardItem& tile, const CardModel& card) {
  tile.SetExploring(IsExploring(card.id));
  tile.SetSelect(IsChosen(card.id));
  tile.SetIsHadUp(choice.showHadUp && card.InCorps());
  tile.SetFalseSelect(choice.cardSelect && choice.cardSelect->Filter(card));
  guideCard.Follow(tile);
  Dress(tile, card);
}

CardRecord PanelCardSelector::Candidate(int record) const {
  const auto found = std::ranges::find(cardModelList, record, &CardModel::id);
  return found == cardModelList.end() ? nullptr : *found;
}

bool PanelCardSelector::IsChosen(int record) const {
  return std::ranges::count(choice.hadSelectRecords, record) > 0;
}

bool PanelCardSelector::IsExploring(int record) const {
  return std::ranges::count(choice.ExploringList, record) > 0;
}

bool PanelCardSelector::TheCardGeneralIsSame(const CardModel& card) const {
  return std::ranges::any_of(choice.hadSelectRecords, [&](int record) {
    const CardRecord chosen = Candidate(record);
    return chosen && chosen->cardInfo->g_id == card.cardInfo->g_id;
  });
}

// --- Choosing

void PanelCardSelector::OnClickItem(CardItem& tile) {
  const CardRecord card = Candidate(tile.recordId);
  if (!card || IsOut(*card)) return;
  if (IsExploring(card->id)) return Warn(kAwayExploring);
  // Comes before the check of the limit, so that cards can still be taken out of a full strip.
  if (IsChosen(card->id)) return PutBack(card->id);
  // A limit of 0 or less means none. At the limit the card chosen last makes room, unless
  // selectOverIsTip is set or no such card is remembered. It is dropped first, so the check for
  // the same general no longer counts it.
  if (choice.selectLimit > 0 && std::ssize(choice.hadSelectRecords) >= choice.selectLimit) {
    if (choice.selectOverIsTip || !IsChosen(lastChosen)) return Warn(kLineUpIsFull);
    Drop(lastChosen);
  }
  if (!choice.isCanSelectSameGeneral && TheCardGeneralIsSame(*card)) return Warn(kGeneralTwice);
  if (const auto why = choice.cardSelect ? choice.cardSelect->FilterString(*card) : std::nullopt) {
    return Warn(*why);
  }
  Choose(*card, tile);
}

void PanelCardSelector::Choose(const CardModel& card, const CardItem& tile) {
  choice.hadSelectRecords.push_back(card.id);
  lastChosen = card.id;
  // The strip does not show the new card yet, so its count is the next free place: with 2 cards
  // the flight ends at 2 * 82 = 164. With 8 cards it ends at the last place in sight, 5 * 82 =
  // 410.
  const auto place = float(std::min(strip.Count(), kPlacesInSight - 1));
  FlyCardToTarget(card, tile.GetObject().WorldPosition(),
                  target->ToWorld({place * kPlaceWidth, 0, 0}));
  wrap.Refresh();
}

/// The card flies back only if its place in the list is in sight.
void PanelCardSelector::PutBack(int record) {
  const auto place = std::ranges::find(choice.hadSelectRecords, record);
  const int index = int(place - choice.hadSelectRecords.begin());
  const CardRecord card = Candidate(record);
  const Ref<CardItem> tile = CardGroup::FindTile(wrap, record);
  // The strip follows the order of the records, so one index fits both. Drop comes last because it
  // rebuilds the strip, from which the start of the flight is read.
  if (card && tile && index < strip.Count()) {
    FlyCardToTarget(*card, strip[index].GetObject().WorldPosition(),
                    tile->GetObject().WorldPosition());
  }
  Drop(record);
}

void PanelCardSelector::Drop(int record) {
  std::erase(choice.hadSelectRecords, record);
  lastChosen = 0;
  wrap.Refresh();
  ResetCardSelect();
}

void PanelCardSelector::FlyCardToTarget(const CardModel& card, Vector3 from, Vector3 to) {
  inFlight.emplace();
  cardInstance->SetActive(true);
  CardItem& tile = cardInstance->GetOrAttach<CardItem>();
  tile.InitData(*card.cardInfo, card.lv);
  Dress(tile, card);
  Tween::MoveInWorld(*cardInstance, to, {.from = from, .seconds = kFlightSeconds});
  // The tween's own end would never come to a dialog that is hidden meanwhile.
  const auto land = [this] {
    cardInstance->SetActive(false);
    inFlight.reset();
    ResetCardSelect();
  };
  After(kFlightSeconds, land, CallClock::Real);
}

// --- The strip

void PanelCardSelector::ReSortIdList() {
  if (choice.sortType == CardChoice::SortType::None) return;
  // Reaches that differ by less than 1 count as equal.
  InsertionSort(choice.hadSelectRecords, [this](int first, int second) {
    const CardRecord a = Candidate(first), b = Candidate(second);
    if (!a || !b) return false;
    // Equality within 1 does not carry over: 1.0 equals 1.6 and 1.6 equals 2.2, yet 1.0 comes
    // before 2.2. std::sort does not permit such a comparison, so do not swap it in here.
    return choice.sortType == CardChoice::SortType::Quality
               ? a->cardInfo->quality < b->cardInfo->quality
               : ToInt32(a->cardInfo->atk_distance - b->cardInfo->atk_distance) < 0;
  });
}

void PanelCardSelector::ResetCardSelect() {
  // Must come first, because the loop below uses each card without a null check.
  std::erase_if(choice.hadSelectRecords, [this](int record) { return !Candidate(record); });
  ReSortIdList();
  int sum = 0;
  strip.Show(choice.hadSelectRecords, [&](CardItem& tile, int record) {
    const CardRecord card = Candidate(record);
    tile.InitData(*card);
    Dress(tile, *card);
    tile.GetObject().SetName(std::to_string(record));
    tile.OnTap(&tile, [this, &tile] { PutBack(tile.recordId); });
    sum += card->priority_value();
  });
  numLabel->SetText(sum);
  stripView->ResetPosition();
  if (strip.Count() > kPlacesInSight) stripView->ScrollTo({1, 0});
}

void PanelCardSelector::Answer() {
  ResetCardSelect();
  // Taken out so that it runs only once. The callback may end this dialog, hence the local copy of
  // the records and the check of self before closing.
  const auto answer = std::exchange(choice.OnClickBack, nullptr);
  const std::vector<int> records = choice.hadSelectRecords;
  const Ref<PanelCardSelector> self = this;
  if (answer) answer(records);
  if (self) Close();
}

}  // namespace game
