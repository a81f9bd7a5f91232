/*
 * Lets pieces be ticked and taken apart. Taps on cells, the button for all and the preview share
 * hadSelect, the list of ticked records. The preview gathers the yields and opens a reward dialog,
 * whose confirmation sends the request. The panel closes only when the model reports Released.
 */
#include "features/equipment/pieces/PanelNewEquipRelase.h"

#include "app/text/ButtonTexts.h"
#include "engine/base/WhileAlive.h"
#include "player/LogicCardNEquip.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/items/PanelCommonReward.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kTickAll{3392}, kReleaseDone{3389}, kNoCommonPieces{3390};
constexpr TextId kNothingTicked{3393}, kFinePiecesAmongThem{3394};

// Quality 6 still counts as common and 7 is the first fine one.
bool IsFine(const EquipRecord& piece) {
  constexpr int kHighestCommonQuality = 6;
  return piece->eqInfo->quality > kHighestCommonQuality;
}

}  // namespace

void PanelNewEquipRelase::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnAll", [this] { ClickAll(); });
  OnButton("BtnDeco", [this] { Preview(); });
  wrap.OnClick([this](ItemNEquip& item) {
    const EquipRecord& piece = listModel[size_t(item.index)];
    // Works as a toggle: erase returns how many it removed, and 0 means the piece was not ticked
    // yet.
    if (std::erase(hadSelect, piece) == 0) hadSelect.push_back(piece);
    item.SetSelect(IsTicked(piece));
  });
  On(GetModel<CardNEquipModel>().RefleshUI, [this](EquipNews news, int) {
    if (news != EquipNews::Released) return;
    Done(kReleaseDone);
    Close();
  });
}

void PanelNewEquipRelase::OnShowDone() {
  const bool isGiven = args().Holds<EquipRecords>(0);
  listModel =
      isGiven ? args().Value<EquipRecords>(0) : GetModel<CardNEquipModel>().GetAllNoCardNeqModel();
  // Has to come before the sort, which reads eqInfo, as do IsFine and the cells.
  std::erase_if(listModel, [](const EquipRecord& piece) { return !piece->eqInfo; });
  // Lowest quality first. Pieces of equal quality keep the order they came in.
  std::ranges::stable_sort(listModel, {},
                           [](const EquipRecord& piece) { return piece->eqInfo->quality; });
  hadSelect.clear();
  wrap.Show(&listModel, [this](ItemNEquip& item, const EquipRecord& piece) {
    item.Show(*piece);
    item.SetSelect(IsTicked(piece));
  });
}

void PanelNewEquipRelase::ClickAll() {
  // The second press clears every tick, including those set by hand.
  if (_isAll) return SetAll(false);
  for (const EquipRecord& piece : listModel) {
    // Fine pieces are left for the player to tick by hand. Skipping ticked ones keeps a piece from
    // being listed, and later sent, twice.
    if (!IsFine(piece) && !IsTicked(piece)) hadSelect.push_back(piece);
  }
  if (hadSelect.empty()) return Warn(kNoCommonPieces);
  SetAll(true);
}

void PanelNewEquipRelase::SetAll(bool value) {
  _isAll = value;
  // Ticking relies on the caller having filled hadSelect. Only unticking changes it here.
  if (!value) hadSelect.clear();
  allCaption->SetText(Text(value ? kCancelText : kTickAll));
  wrap.Refresh();
}

void PanelNewEquipRelase::Preview() {
  if (hadSelect.empty()) return Warn(kNothingTicked);
  std::vector<int> entries;
  Items yields;
  for (const EquipRecord& piece : hadSelect) {
    const PropRecord entry = GetModel<PropWarehouseModel>().GetPropByPropRecordId(
        piece->recordid, ItemType::CardNewEquip);
    // A piece without a warehouse entry adds neither an id nor a yield, so the preview matches
    // what will be sent.
    if (!entry) continue;
    entries.push_back(entry->id);
    for (const TextParts& yield : TextParts::Entries(piece->eqInfo->decompose, '|', ':', 3)) {
      yields.emplace_back(yield.Int(0), yield.Int(1), yield.Int(2), yield.Int(3));
    }
  }
  std::ranges::stable_sort(yields, std::greater(), &ItemData::odds);
  const Ref<PanelCommonReward> preview = ShowRewards(yields);
  if (!preview) return;
  preview->TitleSet("label_81");
  // The extra hint appears for a fine piece, and also for a common one that has been improved.
  const bool isPrecious = std::ranges::any_of(
      hadSelect, [](const EquipRecord& piece) { return IsFine(piece) || piece->IsImproved(); });
  preview->TipSet(isPrecious ? Text(kFinePiecesAmongThem) : "");
  preview->SetTwoButton(true);
  // The preview keeps this callback for a later click, so it is bound to the life of this panel.
  const auto untick = WhileAlive(this, [this] { SetAll(false); });
  preview->onClickFalseDelegate = untick;
  // The entries are captured by value: the local list ends with this method, and the request goes
  // out before the ticks are cleared.
  preview->onClickTrueDelegate = [entries, untick] {
    GetLogic<LogicCardNEquip>().ReqRelaseEq(entries);
    untick();
  };
}

}  // namespace game
