#include "player/PanelLevelUp.h"

#include "app/Toolkit.h"
#include "app/log/Debugger.h"
#include "cards/model/CardLibraryModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

enum Gain { Level, Stamina, MaxStamina, CardBag, Friends };

}  // namespace

void PanelLevelUp::OnInitDone() {
  OnButton("BtnEnter", [this] { Close(); });
}

void PanelLevelUp::OnSetArgs(const Args& args) {
  if (args.Count() == 0) {
    Debugger::LogError("PanelLevelUp needs the level that was reached");
  } else {
    newLv = args.Int(args.Count() == 1 ? 0 : 1);
    oldLv = args.Count() == 1 ? newLv - 1 : args.Int(0);
  }
  glowing.Cancel();  // of its last showing
  burst->SetActive(false);
  glow->SetActive(false);
  ShowGains();
}

/// The server has already given what the level brings, so what was there before is counted back.
void PanelLevelUp::ShowGains() {
  const auto* before = game::Find<UserLvInfo>(oldLv);
  const auto* now = game::Find<UserLvInfo>(newLv);
  if (!before || !now) return;
  const int action = GetModel<UserModel>().action;
  int stamina = 0;
  for (int level = oldLv + 1; level <= newLv; ++level) {
    if (const auto* reached = game::Find<UserLvInfo>(level)) stamina += reached->getAction;
  }
  ShowGain(Level, before->lv, now->lv);
  ShowGain(Stamina, action - stamina, action);
  ShowGain(MaxStamina, before->maxAction, now->maxAction);
  const int places = GetModel<CardLibraryModel>().cardMaxGrid;
  ShowGain(CardBag, places + before->gsNum - now->gsNum, places);
  ShowGain(Friends, before->friendNum, now->friendNum);
  items[Stamina]->SetActive(stamina != 0);
  items[CardBag]->SetActive(before->gsNum != now->gsNum);
  LayOutAgain(*group);
}

void PanelLevelUp::ShowGain(int row, int before, int now) {
  befores[row]->SetText(before);
  nows[row]->SetText(now);
}

void PanelLevelUp::OnShowDone() {
  burst->SetActive(true);
  glowing = After(1, [this] {
    burst->SetActive(false);
    glow->SetActive(true);
  });
}

}  // namespace game
