#include "features/home/HomeYard.h"

#include "cards/model/GeneralInfo.h"
#include "cards/model/QualityInfo.h"
#include "engine/text/Format.h"
#include "net/messages/Common.pb.h"

namespace game {
namespace {

constexpr size_t kPlaces = 5;
constexpr int kQualities = 1000;   // a card's number is that of its general and its quality
constexpr float kToTheLeft = -90;  // those on the right look to the middle
constexpr float kAboveHead = 16;

}  // namespace

void HomeYard::Created() {
  places.Show(0, [](auto&&...) {});
  server.On(Msg::Resupgbagitem_Pb, [this](auto& news) { Take(news); });
}

void HomeYard::Take(const Resupgbagitem_Pb& news) {
  if (news.is_new() == 1) cards.clear();
  for (const int gone : news.del()) cards.erase(gone);
  for (const Gbagitem& item : news.gbagitem()) {
    Card& card = cards[item.id()];
    if (item.has_c_id()) card.general = item.c_id() / kQualities;
    if (item.has_c_id()) card.quality = item.c_id() % kQualities;
    if (item.has_lv()) card.lv = item.lv();
    if (item.has_score()) card.score = item.score();
  }
  std::vector<Card> strongest;
  for (const auto& [record, card] : cards) strongest.push_back(card);
  std::ranges::stable_sort(strongest, std::ranges::greater(), &Card::score);
  strongest.resize(std::min(strongest.size(), kPlaces));
  places.Show(strongest, Show);
}

void HomeYard::Show(YardPlace& place, const Card& card) {
  if (!place.preview) {
    place.preview = GPreview::Make();
    place.preview->GetObject().PutUnder(place.GetObject());
    place.preview->SetDepth(0);
    if (place.GetObject().Position().x > 0) place.preview->SetRotationY(kToTheLeft);
  }
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(card.general);
  const QualityInfo* quality = QualityInfoList::GetQualityInfoById(card.quality);
  place.preview->SetGeneral(general, true);
  place.name->SetText((quality ? QualityInfoList::GetNameColorByQualityId(quality->color) : "") +
                      (general ? general->name : ""));
  place.level->SetText(card.lv);
  place.plate->SetPosition({0, place.preview->boxColliderHeight() + kAboveHead, -10});
}

}  // namespace game
