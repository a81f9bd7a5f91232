/*
 * Chooses the cards to be fed to a general and previews the result. InitCardModel has to run
 * before any pick, because it stores the experience still needed, and a need of 0 refuses every
 * pick. InitItem then fills and sorts the candidates, from which Toggle and QuickSelectContent
 * build the selection. Each pick keeps the experience worked out when it was made. The preview
 * functions at the end use none of this state.
 */
#include "cards/model/growth/Feeding.h"

#include "app/session/Session.h"
#include "app/tables/Settings.h"
#include "app/tools/OrderBy.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/growth/CardLevels.h"
#include "features/home/model/CityModel.h"
#include "login/model/Vipinfo.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

using CardLevels = General_CardInfo_Lv_Info;

// From this player level on, and below this rebirth, a card's rebirth bounds its level.
constexpr int kLastPlainLevel = 100, kUnboundedRebirth = 3;

int RebirthLevelCap(int rebirth) { return ClientConfig::GetInt(Format("RebirthLv_{0}", rebirth)); }

/// The lower key comes first. Experience cards ignore the tab and their level.
std::array<int, 6> FeedingKey(const CardModel& card, FeedOrder order) {
  const CardInfo& row = *card.cardInfo;
  const GeneralInfo& general = *card.generalInfo;
  // The 0 in second place puts experience cards before the other cards of their rebirth.
  if (card.IsMaterial()) return {row.rebirth, 0, general.profession, row.quality, 0, row.id};
  const int byTab = order == FeedOrder::Profession ? general.profession
                    : order == FeedOrder::Country  ? general.country
                    : order == FeedOrder::Level    ? card.lv.Get()
                                                   : 0;
  // The tab's value is negated so that higher ones come first, while quality rises. The Quality
  // tab leaves it at 0, and quality decides.
  return {row.rebirth, 1, -byTab, row.quality, card.lv, row.id};
}

}  // namespace

// The cap may lie one level above the player's until his own level is full. With 5000 in all at
// the cap, 1200 at the card's level and 300 gained since, 3500 remain. A cap without a row counts
// as 0 and makes the card look full.
int ItemMoveMgr::CalculateExpNeed(const CardModel& card) {
  const UserModel& user = GetModel<UserModel>();
  const int rebirth = card.cardInfo->rebirth;
  const int cap = std::min(RebirthLevelCap(rebirth), user.lv + (user.lvIsFull() ? 0 : 1));
  return CardLevels::TotalExp(cap, rebirth) - CardLevels::TotalExp(card.lv, rebirth) - card.cardExp;
}

// Only the total of the level reached is partly kept, not the progress within it. Keeping 0.8 of
// 1000 with 50 of the row's own gives 850, before CityModel adjusts it.
float ItemMoveMgr::CalculateExp(const CardModel& material) {
  const CardInfo& row = *material.cardInfo;
  const float kept = DBConfig::GetFloat("g_card_retain_exp") *
                     float(CardLevels::TotalExp(material.lv, row.rebirth));
  return float(GetModel<CityModel>().AffectCardExp(RoundHalfEven(kept + float(row.exp))));
}

// --- The list

void ItemMoveMgr::InitItem(FeedOrder type, int targetRecord, bool newData) {
  // Shows the picks in the order they were made, unsorted. They replace the candidates, so going
  // back to the whole list takes newData unless nothing was picked.
  if (type == FeedOrder::SelectedOnly) {
    mCardModelList.clear();
    for (const auto& entry : selectDic) mCardModelList.push_back(entry.cardModel);
    return;
  }
  if (newData || mCardModelList.empty()) {
    mCardModelList = GetModel<CardLibraryModel>().GetNoUpStoneDelIdCardList(targetRecord);
    // Otherwise a card that has left the store would still count in SelectedExp.
    std::erase_if(selectDic, [this](const SelectCompositionCard& entry) {
      return std::ranges::count(mCardModelList, entry.cardModel) == 0;
    });
  }
  Sort(type);
}

void ItemMoveMgr::Sort(FeedOrder type) {
  const auto key = [type](const CardRecord& card) { return FeedingKey(*card, type); };
  // The id settles ties, since this sort does not keep equal cards in order.
  std::ranges::sort(mCardModelList, OrderBy(Asc(key), Asc(&CardModel::id)));
}

// --- The selection

bool ItemMoveMgr::IsSelected(int record) const {
  return std::ranges::any_of(selectDic, [=](auto& entry) { return entry.cardModel->id == record; });
}

float ItemMoveMgr::SelectedExp() const {
  float sum = 0;
  for (const auto& entry : selectDic) sum += entry.exp;
  return sum;
}

ItemMoveMgr::Outcome ItemMoveMgr::Toggle(const CardRecord& card) {
  if (currentCardOverExp <= 0) return Outcome::Full;
  // Putting back comes before the limits, so that it still works once the selection is enough or
  // at its maximum.
  if (std::erase_if(selectDic, [&](auto& entry) { return entry.cardModel == card; }) > 0) {
    return Outcome::Changed;
  }
  const auto isEnough = [this] { return SelectedExp() >= float(currentCardOverExp); };
  // Here the card is refused, while Enough at the end means it was added. With 1000 needed, picks
  // of 600 and 500 are both taken and a third is not.
  if (isEnough()) return Outcome::Enough;
  if (std::ssize(selectDic) >= maxSeleNums) return Outcome::TooMany;
  selectDic.push_back({CalculateExp(*card), card});
  return isEnough() ? Outcome::Enough : Outcome::Changed;
}

ItemMoveMgr::Outcome ItemMoveMgr::QuickSelectContent() {
  // The old picks are dropped even if the result is Full.
  selectDic.clear();
  if (currentCardOverExp <= 0) return Outcome::Full;
  // Takes cards in their sorted order; kMostQuickCards is the limit here, not maxSeleNums.
  for (const CardRecord& card : mCardModelList) {
    if (!card->IsMaterial()) continue;
    selectDic.push_back({CalculateExp(*card), card});
    if (SelectedExp() > float(currentCardOverExp)) return Outcome::Enough;
    if (std::ssize(selectDic) == kMostQuickCards) break;
  }
  return Outcome::Changed;
}

// --- Previews

int ShownLevelCap(const CardModel& card) {
  const int playerLevel = GetModel<UserModel>().lv;
  const int rebirth = card.cardInfo->rebirth;
  // At player level 120 a card of rebirth 1 stops at the setting RebirthLv_1, one of rebirth 3 at
  // 120. At player level 100 both still stop at 100.
  const bool followsPlayer = playerLevel <= kLastPlainLevel || rebirth >= kUnboundedRebirth;
  return followsPlayer ? playerLevel : RebirthLevelCap(rebirth);
}

// One coin per point of experience: 2000 points at 10 percent off cost 1800. Without a VIP row the
// price is full.
float FeedingPrice(float exp) {
  const auto vip = VipInfoList::GetVipInfoById(GetModel<UserModel>().vipLv);
  const float discount = vip ? float(vip->card_merge_coin_use) : 0;  // percent
  return discount > 0 ? exp - exp * discount * 0.01f : exp;
}

LevelPreview PreviewFeeding(const CardModel& card, float gain) {
  const int rebirth = card.cardInfo->rebirth;
  const int within = ToInt32(gain + float(card.cardExp));
  const int need = CardLevels::NeedExp(card.lv + 1, rebirth);
  if (within <= std::max(need, 1)) return {.lv = card.lv, .exp = within, .need = need};

  // From here on experience is counted from the first level, as in the Exp column. If levels 10,
  // 11 and 12 begin at 1000, 1200 and 1500, a level 10 card with 50 that gains 300 has 1350: level
  // 11, with 150 of 300.
  const int total = within + CardLevels::TotalExp(card.lv, rebirth);
  const int cap = ShownLevelCap(card);
  int lv = std::min<int>(card.lv, cap);
  auto next = CardLevels::GetCardInfoByLv(lv + 1, rebirth);
  while (lv < cap && next && total >= next->Exp) {
    next = CardLevels::GetCardInfoByLv(++lv + 1, rebirth);
  }
  // Behind the last row the level's own need stands in, and the surplus is cut so that exp does
  // not exceed need.
  const int step = next ? next->Need_exp : CardLevels::NeedExp(lv, rebirth);
  const int rest = total - CardLevels::TotalExp(lv, rebirth);
  return {.rises = true, .lv = lv, .exp = std::min(rest, step), .need = step};
}

}  // namespace game
