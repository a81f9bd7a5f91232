/*
 * Lists the unworn equipment in lines by slot and follows the model's news while the panel is
 * open. A new listing rebuilds the lines, while taps and closed tips only change the selected
 * record and refresh the cells.
 */
#include "features/equipment/pieces/PanelNewEquipLib.h"

#include "cards/model/CardLibraryModel.h"

namespace game {
namespace {

constexpr TextId kNoUnwornEquipment{3388};

}  // namespace

void PanelNewEquipLib::OnInitDone() {
  OnButton("Btn_Back", [this] { Close(); });
}

void PanelNewEquipLib::OnSetArgs(const Args&) {
  // The panel is cached and can get arguments repeatedly, so old listeners go first or each news
  // would be handled twice.
  whileOpen.Clear();
  whileOpen.On(GetModel<CardNEquipModel>().RefleshUI, [this](EquipNews news, int record) {
    if (news == EquipNews::Listed) return InitData();
    if (news == EquipNews::Tapped) selected = record;
    if (news == EquipNews::TipClosed) selected = 0;
    wrap.Refresh();
  });
  InitData();
}

void PanelNewEquipLib::InitData() {
  selected = 0;
  auto lines = GroupBySlot(GetModel<CardNEquipModel>().GetAllNoCardNeqModel(), kPerLine);
  // Emptiness is read here because the next call moves the lines away.
  nothing.Show(lines.empty(), kNoUnwornEquipment);
  wrap.Show(std::move(lines), [this](Line& line, const GroupNeqLib& group) { Fill(line, group); });
}

void PanelNewEquipLib::Fill(Line& line, const GroupNeqLib& group) {
  const auto& model = GetModel<CardNEquipModel>();
  const CardRecord general = GetModel<CardLibraryModel>().GetCard(model.CurrentCardRecordId);
  line.title->GetObject().SetActive(!group.title.empty());
  line.title->SetText(group.title);
  line.pieces.Show(group.neq, [&](ItemNEquip& item, const EquipRecord& piece) {
    const EquipRecord worn = model.WornAt(piece->eqInfo->pos);
    // With no general to judge by, pieces count as Usable and get neither the mask nor the better
    // mark.
    item.InitDataLib(*piece,
                     general ? CheckNEQStatus(*piece, *general, worn.get()) : EquipStatus::Usable,
                     worn.get());
    item.SetSelect(piece->recordid == selected);
  });
}

}  // namespace game
