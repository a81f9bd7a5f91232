/*
 * Lets the player choose the generals for the star boss. `heroIds` is the choice and `updateView`
 * derives the rest from it: the owned cards, the places, the power and the count. Each new pick
 * replaces `heroIds` and runs `updateView` again. The result leaves through `onChosen` only when
 * the player confirms.
 */
#include "features/star_mansion/boss/PanelLotMem.h"

#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/picker/PickCards.h"
#include "features/star_mansion/LogicPlayerLot.h"

namespace game {
namespace {

constexpr TextId kPlaceIsLocked{4453}, kNoCardIsGoodEnough{4455};

}  // namespace

void ItemLotMem::SetData(const CardModel* card, Empty otherwise) {
  icon->SetActive(card != nullptr);
  add->SetActive(!card && otherwise == Empty::Open);
  lock->SetActive(!card && otherwise == Empty::Locked);
  if (card) icon->GetOrAttach<CommonCard>().InitData(*card);
}

void PanelLotMem::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnOkMem", [this] { onClickIsOk(); });
}

void PanelLotMem::OnSetArgs(const Args& args) {
  heroIds = args.Value<std::vector<int>>(0);
  heroNum = args.Int(1);
  // Decided once, from the line-up at opening; later picks don't change it.
  isCloseAll = heroIds.empty();
  updateView();
}

void PanelLotMem::Close() {
  PanelBase::Close();
  if (isCloseAll) LogicPlayerLot::GetInstance().Destroy();
}

void PanelLotMem::updateView() {
  constexpr int kLeastRows = 3;
  cards = GetModel<CardLibraryModel>().GetAllRid(heroIds);
  // Drops ids whose card is no longer owned, so that the picker and `onChosen` get just the cards
  // on show.
  std::erase_if(heroIds,
                [this](int id) { return std::ranges::count(cards, id, &CardModel::id) == 0; });
  // Rounds up to full rows of 8, with at least 3: 17 cards need (17 + 7) / 8 = 3 rows, and 25 need
  // 4.
  const int rows = std::max((int(cards.size()) + perRows - 1) / perRows, kLeastRows);
  wrap.Show(rows * perRows, [this](ItemLotMem& place, int number) { FillPlace(place, number); });
  power = 0;
  for (const CardRecord& card : cards) power += card->score();
  powtext->SetText(power);
  numtext->SetText(int(cards.size()));
}

void PanelLotMem::FillPlace(ItemLotMem& place, int number) {
  using enum ItemLotMem::Empty;
  const CardModel* card = number < std::ssize(cards) ? cards[size_t(number)].get() : nullptr;
  const bool isShown = number < DBConfig::GetInt("star_soul_boss_max_num");
  // With 2 cards, 4 open places and a maximum of 6, places 0 and 1 show cards, 2 and 3 a plus, 4
  // and 5 a lock, and the others nothing.
  place.SetData(card, !isShown ? Absent : number < heroNum ? Open : Locked);
  place.OnTap(place.icon, [this] { ChooseCards(); });
  place.OnTap(place.add, [this] { ChooseCards(); });
  place.OnTap(place.lock, [] { Warn(kPlaceIsLocked); });
  // The guide points at whichever of the two the first place shows.
  if (number == 0) guideAdd.Bind(card ? place.icon : place.add);
}

void PanelLotMem::ChooseCards() {
  const int quality = DBConfig::GetInt("star_soul_boss_need_quality");
  CardRecords candidates = GetModel<CardLibraryModel>().CardListOrQuality(quality);
  if (candidates.empty()) return Warn(kNoCardIsGoodEnough);
  const auto take = [this](const std::vector<int>& records) {
    heroIds = records;
    updateView();
  };
  PickCards(*this,
            {.selectLimit = heroNum,
             .cardList = std::move(candidates),
             .hadSelectRecords = heroIds,
             .OnClickBack = take},
            LayerType::PanelUpperPlayer);
}

void PanelLotMem::onClickIsOk() {
  if (heroIds.empty()) return Warn(kNobodyChosen);
  if (onChosen) onChosen(heroIds, power);
  // Goes round this class's own `Close`, which would end the whole view if the dialog had opened
  // without a line-up.
  PanelMgr::GetInstance().HidePanel(PanelSign());
}

}  // namespace game
