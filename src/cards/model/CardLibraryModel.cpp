#include "cards/model/CardLibraryModel.h"

#include <climits>

#include "app/session/Session.h"
#include "app/tables/Settings.h"
#include "cards/model/choosing/CardSelector.h"
#include "net/messages/Common.pb.h"
#include "player/model/UserHintModel.h"

namespace game {

// --- Queries

CardRecord CardLibraryModel::GetCard(int record) const {
  if (const auto owned = byRecord.find(record); owned != byRecord.end()) return owned->second;
  return BannerCardModel && BannerCardModel->id == record ? BannerCardModel : nullptr;
}

CardRecords CardLibraryModel::Those(const std::function<bool(const CardModel&)>& fits) const {
  CardRecords found;
  std::ranges::copy_if(cardList, std::back_inserter(found),
                       [&](const CardRecord& card) { return fits(*card); });
  return found;
}

CardRecords CardLibraryModel::GetCardByCid(int cardId) const {
  return Those([=](auto& card) { return card.cardid == cardId; });
}

CardRecords CardLibraryModel::GetAwakeCardList(int cardId, int exceptRecord) const {
  return Those([=](auto& card) { return card.cardid == cardId && card.id != exceptRecord; });
}

CardRecords CardLibraryModel::GetCardByGid(int generalId) const {
  return Those([=](auto& card) { return card.cardInfo->g_id == generalId; });
}

CardRecords CardLibraryModel::GetCardByGidAndUniversal(int exceptRecord, int generalId) const {
  const int universal = DBConfig::GetInt("universal_general_id");
  return Those([=](auto& card) {
    const int general = card.cardInfo->g_id;
    return (general == generalId || general == universal) && card.id != exceptRecord;
  });
}

CardRecords CardLibraryModel::GetCardListByTeam(int country) const {
  return Those([=](auto& card) { return card.generalInfo->country == country; });
}

CardRecords CardLibraryModel::GetCardListByCardSelector(const CardSelector& limits) const {
  return Those([&](auto& card) { return !limits.Filter(card); });
}

CardRecords CardLibraryModel::GetNoUpStoneDelIdCardList(int exceptRecord) const {
  return Those([=](auto& card) {
    return card.id != exceptRecord && card.IsIdle() && card.generalInfo->profession != God2;
  });
}

CardRecords CardLibraryModel::GetAllRid(const std::vector<int>& records) const {
  return Those([&](auto& card) { return std::ranges::count(records, card.id) > 0; });
}

CardRecords CardLibraryModel::CardListOrQuality(int quality) const {
  return Those([=](auto& card) { return card.cardInfo->quality >= quality && !card.IsMaterial(); });
}

int CardLibraryModel::GetCountyByRecordId(int record) const {
  if (const CardRecord card = GetCard(record)) return card->generalInfo->country;
  Debugger::LogError("不存在该卡牌或您没有获得该卡牌，请重新选择！");
  return 0;
}

// --- Changes

void CardLibraryModel::AddCard(const CardRecords& cards) {
  if (cards.empty()) return;
  for (const CardRecord& card : cards) {
    if (byRecord.emplace(card->id, card).second) {
      cardList.push_back(card);
    } else {
      Debugger::LogWarning("CardLibraryModel中试图添加已存在模型");
    }
  }
  UpdateCardNum();
  onAddCard.Raise(cards);
}

void CardLibraryModel::RemoveCard(const std::vector<int>& records) {
  if (records.empty()) return;
  CardRecords removed;
  for (const int record : records) {
    if (auto owned = byRecord.extract(record)) {
      removed.push_back(std::move(owned.mapped()));
    } else {
      Debugger::LogWarning("CardLibraryModel中试图删除不存在模型");
    }
  }
  std::erase_if(cardList, [this](const CardRecord& card) { return !byRecord.contains(card->id); });
  UpdateCardNum();
  onRemoveCard.Raise(removed);
}

CardRecords CardLibraryModel::Merge(const ProtocolBuf::Resupgbagitem_Pb& news) {
  const bool isComplete = news.is_new() == 1;
  CardRecords arrivals;
  bool hasChanged = false;
  for (const ProtocolBuf::Gbagitem& record : news.gbagitem()) {
    if (const CardRecord known = isComplete ? nullptr : GetCard(record.id())) {
      known->Apply(record);
      hasChanged = true;
    } else if (record.c_id() == INT_MIN) {
      continue;  // news of a banner card whose page is closed
    } else if (CardRecord card = CardModel::Make(record)) {
      arrivals.push_back(std::move(card));
    }
  }
  AddCard(arrivals);
  if (isComplete) return {};
  RemoveCard({news.del().begin(), news.del().end()});
  if (hasChanged) RefleshUI.Raise(CardNews::CardChanged, 0);
  return arrivals;
}

void CardLibraryModel::UpdateFullHint() const {
  GetModel<UserHintModel>().Set(hintGeneral, cardNum >= cardMaxGrid);
}

}  // namespace game
