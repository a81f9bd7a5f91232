/*
 * Shows what resetting one card costs and returns, and sends the reset once confirmed. The returns
 * are worked out from the arguments at once, while the price is requested and replaces a
 * placeholder when `ResetPrice` brings it.
 */
#include "cards/bag/PanelCardBack.h"

#include "cards/LogicCardLib.h"

namespace game {
namespace {

void FillIn(std::string& text, std::string_view blank, const std::string& value) {
  // The search goes on behind the inserted value, so a value that contains the blank itself cannot
  // keep the loop running.
  for (size_t at = text.find(blank); at != text.npos; at = text.find(blank, at + value.size())) {
    text.replace(at, blank.size(), value);
  }
}

}  // namespace

void PanelCardBack::OnInitDone() {
  OnButton("BtnTrue", [this] {
    if (cardRecordId != 0) GetLogic<LogicCardLib>().CardBack(cardRecordId);
    Close();
  });
  OnButton("BtnFalse", [this] { Close(); });
  On(GetModel<CardLibraryModel>().ResetPrice, [this](int record, int gold) {
    // A price for another record is ignored, since the event is shared through the store.
    if (record == cardRecordId) ShowTip(std::to_string(gold));
  });
}

void PanelCardBack::OnSetArgs(const Args& args) {
  if (args.Count() < 5) return Debugger::LogError("没有传入卡牌ID等");
  cardRecordId = args.Int(0);
  generalName = args.Text(1);
  const CardRecord card = GetModel<CardLibraryModel>().GetCard(cardRecordId);
  itemDatas = ResetReturns(args.Int(2), card ? card->cardInfo->rebirth : 0,
                           args.Value<std::vector<UpgradedPiece>>(3), card ? args.Text(4) : "");
  grid.Show(itemDatas, [](ItemReward& cell, const ItemData& item) { cell.InitData(item); });
  ShowTip("…");
  GetLogic<LogicCardLib>().ReqBackUse(cardRecordId);
}

void PanelCardBack::ShowTip(const std::string& price) {
  std::string tip = ClientConfig::GetString("backCardTip");
  FillIn(tip, "{xx}", generalName);
  FillIn(tip, "{yy}", price);
  lblTip->SetText(tip);
}

void PanelCardBack::Close() {
  if (clickBack) clickBack(itemDatas);
  PanelBase::Close();
}

}  // namespace game
