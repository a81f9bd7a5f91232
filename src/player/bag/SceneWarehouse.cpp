#include "player/bag/SceneWarehouse.h"

#include "app/session/Session.h"
#include "app/text/Localization.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "net/messages/Common.pb.h"
#include "ui/PanelMgr.h"
#include "ui/buttons/SetLook.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/LogicItem.h"
#include "ui/tips/Tips.h"

namespace game {
namespace {

constexpr TextId kBagTitle{1312};
constexpr TextId kBagEmpty{1313};
constexpr TextId kOnePieceARow{4365};
constexpr TextId kNotRefined{4366};
constexpr TextId kAskSellPrecious{4218}, kAskDecomposePrecious{4479};
constexpr TextId<1> kAskSellForCoins{4231};
constexpr TextId kChoosePieceFirst{4368};

// The list is shorter where buttons stand below it.
constexpr Rect kWholeList{0, 0, 600, 510}, kListAboveButtons{0, 50, 600, 410};

// Places of the buttons: alone, or with the one that leads back.
constexpr float kAlone = 95, kOk = -55, kCancel = 200, kFirstOfThree = -105, kLastOfThree = 270;

/// Returns whether the player is asked before a record goes.
bool IsPreciousRecord(int id) {
  constexpr int kLowestPreciousQuality = 7;
  const PropRecord record = GetModel<PropWarehouseModel>().GetPropById(id);
  if (!record) return false;
  const auto piece = record->item_type == ItemType::CardNewEquip
                         ? GetModel<CardNEquipModel>().GetNEQModelById(record->content)
                         : nullptr;
  return record->quality() >= kLowestPreciousQuality || (piece && piece->IsImproved());
}

}  // namespace

void SceneWarehouse::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*btns->Parent(), Text(kBagTitle));
  detail = info->GetOrAttach<PropDetailView>();
  detail->Close();
  list.OnClick([this](PropCell& cell) { Click(cell); });
  On(list.Content().GetObject().Nearest<ScrollView>()->moved,
     [this] { topLine = std::max(list.Place(), 0.0f); });
  On(tabs.selected, [this](int page) { ShowTab(BagTab(page)); });

  OnButton("BtnAllSell", [this] { Press(BagMode::Sell); });
  OnButton("BtnAllOpen", [this] { Press(BagMode::Open); });
  OnButton("BtnAllResolve", [this] { Press(BagMode::Decompose); });
  OnButton("BtnRRFind", [this] { SetMode(BagMode::Reset); });
  OnButton("BtnRRFindOk", [this] { PressReset(); });
  OnButton("BtnAllCancel", [this] { Leave(); });
  OnButton("BtnCompose", [] { Open(PanelName::PanelStoneCompose); });
  On(batch.finished, [this] { ShowTab(tab); });

  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { ShowList(); });
  server.On(Msg::resresetnewequipment, [this] { Leave(); });  // a piece was set back
}

void SceneWarehouse::OnShowDone() { tabs.Select(int(BagTab::All)); }

// --- The list

void SceneWarehouse::ShowTab(BagTab page) {
  tab = page;
  topLine = 0;
  panelMove->SetClipRegion(tab == BagTab::All ? kWholeList : kListAboveButtons);
  Leave();
}

void SceneWarehouse::ShowList() {
  const PropRecords shown = BagView(GetModel<PropWarehouseModel>().GetPropList(), tab, mode);
  nothing.Show(shown.empty(), kBagEmpty);
  list.Select(-1);
  list.Show(
      shown,
      [this](PropCell& cell, const PropRecord& record) {
        cell.Show(record, choices.Has(record->id));
      },
      topLine);
}

void SceneWarehouse::Click(PropCell& cell) {
  if (mode == BagMode::Browse) return ShowDetail(cell);
  if (!batch.IsRunning()) Choose(cell);
}

void SceneWarehouse::ShowDetail(PropCell& cell) {
  info->SetActive(true);
  detail->SetProp(cell.record);
  list.Select(cell.index);
}

void SceneWarehouse::Choose(PropCell& cell) {
  const PropModel& record = *cell.record;
  const int line = cell.index / list.options.perLine;
  const bool isChosen = choices.Has(record.id);
  if (isChosen) {
    choices.Remove(record.id);
  } else if (mode == BagMode::Reset && !CheckReset(line, record)) {
    return;
  } else {
    choices.Add(line, record.id);
  }
  cell.SetChosen(!isChosen);
}

bool SceneWarehouse::CheckReset(int line, const PropModel& piece) const {
  const auto owned = GetModel<CardNEquipModel>().GetNEQModelById(piece.content);
  if (choices.HasLine(line)) {
    Warn(kOnePieceARow);
  } else if (!owned || !owned->IsRefined()) {
    Warn(kNotRefined);
  } else {
    return true;
  }
  return false;
}

// --- Many at once

void SceneWarehouse::SetMode(BagMode next) {
  mode = next;
  detail->Close();
  LayOutButtons();
  ShowList();
}

void SceneWarehouse::Leave() {
  batch.Stop();
  asking.Cancel();
  choices.Clear();
  mode = BagMode::Browse;
  LayOutButtons();
  ShowList();
}

void SceneWarehouse::Press(BagMode pressed) {
  if (mode != pressed) return SetMode(pressed);
  if (batch.IsRunning()) return;  // begun anew, it would forget what it has earned
  if (mode == BagMode::Sell) PressSell();
  if (mode == BagMode::Open) batch.Open(choices.All());
  if (mode == BagMode::Decompose) PressDecompose();
}

void SceneWarehouse::PressSell() {
  if (!std::ranges::any_of(choices.All(), IsPreciousRecord)) return AskForSale();
  Confirm(Text(kAskSellPrecious), [this] { AskForSale(); });
}

void SceneWarehouse::PressDecompose() {
  const std::vector<int> chosen = choices.All();
  if (!std::ranges::any_of(chosen, IsPreciousRecord)) return batch.Decompose(chosen);
  Confirm(Text(kAskDecomposePrecious), [this, chosen] { batch.Decompose(chosen); });
}

void SceneWarehouse::AskForSale() {
  constexpr double kUntilAsked = 0.2;  // the question before this one is still closing
  asking = After(kUntilAsked, [this, chosen = choices.All()] {
    Confirm(Text(kAskSellForCoins, BagBatch::Proceeds(chosen, tab)),
            [this, chosen] { batch.Sell(chosen, tab); });
  });
}

void SceneWarehouse::PressReset() {
  int piece = 0;  // of the last line
  for (const int id : choices.FirstOfLines()) {
    const PropRecord record = GetModel<PropWarehouseModel>().GetPropById(id);
    if (record) piece = record->content;
  }
  if (piece == 0) return Warn(kChoosePieceFirst);
  Open(PanelName::PanelEquipBack, piece);
}

void SceneWarehouse::LayOutButtons() {
  btns->SetActive(tab != BagTab::All);
  for (auto* button : {&sell, &open, &resolve, &reset, &resetOk, &cancel, &compose}) {
    (*button)->SetActive(false);
  }
  const auto show = [](Part<Object>& button, float x) {
    button->SetActive(true);
    button->SetPosition({x, 0, 0});
  };
  // A batch button is red while its mode is active.
  for (auto* button : {&sell, &open, &resolve}) {
    SetLook(*button, mode == BagMode::Browse ? "btn_2" : "btn_1");
  }
  const auto showWithCancel = [&](Part<Object>& button) {
    show(button, kOk);
    show(cancel, kCancel);
  };
  if (mode == BagMode::Sell) return showWithCancel(sell);
  if (mode == BagMode::Open) return showWithCancel(open);
  if (mode == BagMode::Decompose) return showWithCancel(resolve);
  if (mode == BagMode::Reset) return showWithCancel(resetOk);
  if (tab == BagTab::Props) show(sell, kAlone);
  if (tab == BagTab::Treasure) show(open, kAlone);
  if (tab == BagTab::Stone) compose->SetActive(true);
  if (tab != BagTab::Equipment) return;
  show(sell, kFirstOfThree);
  reset->SetActive(true);
  show(resolve, kLastOfThree);
}

}  // namespace game
