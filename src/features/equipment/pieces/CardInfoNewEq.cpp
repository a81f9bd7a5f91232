/*
 * Shows the equipment slots of the current general and handles the buttons around them. The page
 * has two modes, kept in `isOpenRefine`: normally a tap on a slot leads to the tip and the
 * library, while in refining mode it opens the refining dialog. Wearing and taking off are only
 * requested from LogicCardNEquip here; the slots are redrawn when cardNEModel reports news through
 * RefleshUI. Slots count from 1 in the model and from 0 in `slots`.
 */
#include "features/equipment/pieces/CardInfoNewEq.h"

#include "cards/model/CardLibraryModel.h"
#include "features/equipment/pieces/DialogNewEquipTip.h"
#include "features/equipment/pieces/ItemNEquip.h"
#include "features/shared/growth/GrowthEffects.h"
#include "player/LogicCardNEquip.h"
#include "player/model/PropWarehouseModel.h"

namespace game {
namespace {

constexpr TextId kNoSuchEquipment{3285}, kWearsTheBest{3286}, kWearsNothing{3287};
constexpr TextId kNothingToRefine{4360}, kNothingToWear{4361};

bool CanBeRefined(const EquipRecord& piece) { return piece && piece->eqInfo->refining_id != 0; }

/// Returns whether it was shown.
bool CloseIfShown(PanelName name) {
  // A dialog that exists but is hidden is left alone and counts as not shown, so the library
  // button goes on to open it.
  const Ref<PanelBase> dialog = PanelMgr::GetInstance().GetPanelByName(name);
  const bool isShown = dialog && dialog->GetObject().IsActive();
  if (isShown) dialog->Close();
  return isShown;
}

}  // namespace

void CardInfoNewEq::Created() {
  OnTap(library, [this] {
    if (!CloseIfShown(PanelName::PanelNewEquipLib)) ClickShowPanel(1);
  });
  OnTap(wearBest, [this] { ClickOneKey(); });
  OnTap(release, [this] { ClickDecode(); });
  OnTap(takeOffAll, [this] { ClickOneKeyDown(); });
  OnTap(openRefine, [this] { ClickOpenRefine(); });
  OnTap(closeRefine, [this] { ClickCloseRefine(); });
  guideLibrary.Bind(*library);
  guideWearBest.Bind(*wearBest);
  // Only news of a piece being put on may play the effect; other news redraws quietly.
  On(cardNEModel.RefleshUI, [this](EquipNews news, int) { ShowSlots(news == EquipNews::PutOn); });
}

// Keeps the mode the page was in, and sets the buttons and slots to match it.
void CardInfoNewEq::InitData() { SetRefining(isOpenRefine); }

void CardInfoNewEq::ShowSlots(bool celebrates) {
  for (int pos = 1; pos <= kEquipSlots; ++pos) {
    auto& slot = slots[pos - 1]->GetOrAttach<Slot>();
    Object& view = *slot.piece->Child(0);
    const EquipRecord piece = cardNEModel.WornAt(pos);
    // The new id is stored before the empty slots are skipped. A slot that was emptied therefore
    // remembers 0, and the same piece plays its effect when it is put on again.
    const int before = std::exchange(slot.shown, piece ? piece->recordid : 0);
    view.SetActive(piece != nullptr);
    slot.empty->SetActive(!piece);
    // The mark shows which pieces a tap can refine in this mode.
    slot.rico->SetActive(isOpenRefine && CanBeRefined(piece));
    OnTap(slot.empty, [this, pos] { ClickShowPanel(pos); });
    OnTap(&view, [this, pos] { ClickShowTips(pos); });
    if (!piece) continue;
    view.GetOrAttach<ItemNEquip>().Show(*piece);
    if (celebrates && before != slot.shown) PlayAt(*slot.effect, view);
  }
}

void CardInfoNewEq::ClickShowTips(int pos) {
  const EquipRecord piece = cardNEModel.WornAt(pos);
  if (!piece) return;
  if (!isOpenRefine) {
    SetNewEquipTip(*slots[pos - 1], piece->recordid, EquipPress::Worn);
    // The library opens beside the tip, at the same slot.
    return ClickShowPanel(pos);
  }
  if (!CanBeRefined(piece)) return Warn(kNoSuchEquipment);
  Open(PanelName::PanelRefine, piece->recordid);
}

void CardInfoNewEq::ClickShowPanel(int pos) {
  if (isOpenRefine || PanelMgr::GetInstance().GetPanelIsActive(PanelName::PanelNewEquipLib)) return;
  // The panel counts slots from 0, so slot 3 is passed as 2.
  Open(PanelName::PanelNewEquipLib, pos - 1);
}

// Collects the best piece for each slot and sends them all in one request. Slots whose worn piece
// is already as good are passed over.
void CardInfoNewEq::ClickOneKey() {
  const EquipRecords unworn = cardNEModel.GetAllNoCardNeqModel();
  if (unworn.empty()) return Warn(kNothingToWear);
  const CardRecord general = GetModel<CardLibraryModel>().GetCard(cardNEModel.CurrentCardRecordId);
  std::vector<int> entries;
  // Without a general the loop doesn't run, and the tap ends in one of the warnings below.
  for (int pos = 1; general && pos <= kEquipSlots; ++pos) {
    const NEQModel* best = BestForSlot(pos, cardNEModel.WornAt(pos).get(), unworn, *general);
    if (!best) continue;
    // The request names the bag's entry, whose id is not the piece's record id. A piece without an
    // entry is skipped.
    const PropRecord entry = GetModel<PropWarehouseModel>().GetPropByPropRecordId(
        best->recordid, ItemType::CardNewEquip);
    if (entry) entries.push_back(entry->id);
  }
  if (entries.empty()) {
    // Pieces for an empty slot are at hand, but he cannot wear them.
    const bool lacksOne = std::ranges::any_of(unworn, [this](const EquipRecord& piece) {
      return piece->eqInfo && !cardNEModel.WornAt(piece->eqInfo->pos);
    });
    return Warn(lacksOne ? kNoSuchEquipment : kWearsTheBest);
  }
  GetLogic<LogicCardNEquip>().ReqUseEquip(entries);
}

void CardInfoNewEq::ClickOneKeyDown() {
  // Values of 0 or less count as empty slots, so a single positive one is enough for the request.
  if (std::ranges::max(cardNEModel.CurrentGNEquip) <= 0) return Warn(kWearsNothing);
  GetLogic<LogicCardNEquip>().ReqTakeOffAllNEQ(cardNEModel.CurrentCardRecordId);
}

void CardInfoNewEq::ClickDecode() {
  const EquipRecords unworn = cardNEModel.GetAllNoCardNeqModel();
  if (unworn.empty()) return Warn(kNoSuchEquipment);
  Open(PanelName::PanelNewEquipRelase, unworn);
}

// --- Refining

void CardInfoNewEq::ClickOpenRefine() {
  for (int pos = 1; pos <= kEquipSlots; ++pos) {
    if (!CanBeRefined(cardNEModel.WornAt(pos))) continue;
    // The library button does its work through ClickShowPanel, which opens nothing while refining,
    // so the library is put away before the mode changes.
    CloseIfShown(PanelName::PanelNewEquipLib);
    return SetRefining(true);
  }
  Warn(kNothingToRefine);
}

void CardInfoNewEq::ClickCloseRefine() {
  CloseIfShown(PanelName::PanelRefine);
  SetRefining(false);
}

void CardInfoNewEq::SetRefining(bool value) {
  // The mode has to be set before ShowSlots, which reads it to decide on the refining marks.
  isOpenRefine = value;
  deeds->SetActive(!value);
  openRefine->SetActive(!value);
  closeRefine->SetActive(value);
  ShowSlots(false);
}

}  // namespace game
