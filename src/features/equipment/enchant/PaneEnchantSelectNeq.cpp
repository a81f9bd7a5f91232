#include "features/equipment/enchant/PaneEnchantSelectNeq.h"

#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "ui/generals/CommonCard.h"

namespace game {

void PaneEnchantSelectNeq::OnInitDone() {
  OnButton("BtnBack", [this] { Close(); });
  OnButton("BtnOther", [this] { Choose(kUnworn); });
  wrap.OnClick([this](ItemNEquip& item) {
    if (selectBack) selectBack(item.recordid);
    Close();
  });
  On(GetModel<CardNEquipModel>().RefleshUI, [this](EquipNews news, int) {
    if (news == EquipNews::Listed) ShowPieces();
  });
}

void PaneEnchantSelectNeq::OnSetArgs(const Args& args) {
  listCard.clear();
  currentType = 1;
  if (const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE)) {
    for (const CorpsMember& member : lineUp->corpsMembers()) {
      const CardRecord card = GetModel<CardLibraryModel>().GetCard(member.cardIndex);
      if (!card) continue;
      listCard.push_back(card);
      if (card->id == args.Int(0)) currentType = int(listCard.size());
    }
  }
  listItem.Show(listCard, [this](General& general, const CardRecord& card) {
    general.GetObject().SetName(std::to_string(general.index + 1));
    general.card->GetOrAttach<CommonCard>().InitData(*card);
    general.OnTap(&general, [this, &general] { Choose(general.index + 1); });
  });
  ShowPieces();
}

void PaneEnchantSelectNeq::Choose(int type) {
  if (std::exchange(currentType, type) != type) ShowPieces();
}

void PaneEnchantSelectNeq::ShowPieces() {
  for (int i = 0; i < listItem.Count(); ++i) listItem[i].select->SetActive(i + 1 == currentType);
  btnOther->GetOrAttach<SideItem>().on->SetActive(currentType == kUnworn);

  const auto& model = GetModel<CardNEquipModel>();
  const bool isGeneral = currentType != kUnworn && currentType <= std::ssize(listCard);
  const int wearer = isGeneral ? listCard[size_t(currentType - 1)]->id : 0;
  EquipRecords pieces =
      currentType == kUnworn ? model.GetAllNoCardNeqModel() : model.GetAllUseNeqModel();
  std::erase_if(pieces, [=](const EquipRecord& piece) {
    return !piece->eqInfo || piece->cardRecordId != wearer;
  });
  noPieces->SetActive(pieces.empty());
  wrap.Show(std::move(pieces),
            [](ItemNEquip& item, const EquipRecord& piece) { item.InitDataEnchantSelect(*piece); });
}

}  // namespace game
