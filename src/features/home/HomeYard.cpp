#include "features/home/HomeYard.h"

#include "app/session/Session.h"
#include "app/tools/OrderBy.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/SkinListModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr size_t kPlaces = 5;
constexpr float kToTheLeft = -90;  // those on the right look to the middle
constexpr float kAboveHead = 16;

}  // namespace

void HomeYard::Created() {
  auto& library = GetModel<CardLibraryModel>();
  On(library.onAddCard, [this] { Update(); });
  On(library.onRemoveCard, [this] { Update(); });
  On(library.RefleshUI, [this] { Update(); });
  Update();
}

void HomeYard::Update() {
  CardRecords strongest = GetModel<CardLibraryModel>().CardListOrQuality(0);
  std::ranges::sort(strongest, OrderBy(Desc(&CardModel::score), Asc(&CardModel::id)));
  strongest.resize(std::min(strongest.size(), kPlaces));
  places.Show(strongest, Show);
}

void HomeYard::Show(YardPlace& place, const CardRecord& card) {
  if (!place.preview) {
    place.preview = LogicCommon::CreateGPreview();
    place.preview->GetObject().PutUnder(place.GetObject());
    place.preview->SetDepth(0);
    if (place.GetObject().Position().x > 0) place.preview->SetRotationY(kToTheLeft);
  }
  const GeneralInfo& general = *card->generalInfo;
  const QualityInfo* quality = card->cardInfo->qualityInfo();
  place.preview->SetGeneral(&general, true, GetModel<SkinListModel>().GetCrtSkinByGid(general.id));
  place.name->SetText((quality ? QualityInfoList::GetNameColorByQualityId(quality->color) : "") +
                      general.name);
  place.level->SetText(card->lv);
  place.plate->SetPosition({0, place.preview->boxColliderHeight() + kAboveHead, -10});
}

}  // namespace game
