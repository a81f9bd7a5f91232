#include "player/bag/details/PropDetail_NewEquip.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "cards/model/QualityInfo.h"
#include "player/LogicCardNEquip.h"
#include "ui/dialogs/Questions.h"

namespace game {
namespace {

constexpr TextId<2> kAskDismantle{1305};

}  // namespace

PropDetail_NewEquip::PropDetail_NewEquip() {
  // The same record can stand for a piece that has been set back since.
  On(GetModel<CardNEquipModel>().RefleshUI, [this] {
    if (prop) Draw();
  });
}

void PropDetail_NewEquip::Draw() {
  neqModel = GetModel<CardNEquipModel>().GetNEQModelById(prop->content);
  stars.Show(neqModel.get());
  wareNEQShow->SetActive(bool(neqModel));
  if (neqModel) wareNEQShow->GetOrAttach<WareHouseNEQShow>().InitData(*neqModel);
  const NewEquipInfo* row = NewEquipInfoList::GetNewEquipInfoById(prop->item_id);
  const bool isWorn = neqModel && neqModel->IsWorn();
  worn->SetActive(isWorn);
  Offer({.use = true, .price = row ? row->sell_price : 0, .barred = isWorn});
}

bool PropDetail_NewEquip::IsPrecious() const {
  return PropDetail_Deals::IsPrecious() || (neqModel && neqModel->IsImproved());
}

void PropDetail_NewEquip::Use() {
  const NewEquipInfo* row = NewEquipInfoList::GetNewEquipInfoById(prop->item_id);
  if (!row) return;
  Confirm(*this,
          Text(kAskDismantle, QualityInfoList::GetPaperColorStrByQuality(row->quality), row->name) +
              (IsPrecious() ? Text(kItIsPrecious) : ""),
          [record = prop->id] { GetLogic<LogicCardNEquip>().ReqRelaseEq({record}); });
}

}  // namespace game
