/*
 * Draws the support page in two tabs, one for the support level and one for its enhancement. Show
 * stores the goddess, and Draw repaints everything from the models, so each event bound in Created
 * only has to call Draw again. Draw picks the tab, and setG2P1 or setG2P2 fills it from the config
 * rows of the present and the next step. Both write their price to the same list.
 */
#include "features/home/goddess/GoddessSupport.h"

#include "app/text/UnitTexts.h"
#include "features/home/model/GoddessModel.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

void ShowRequirement(Label& label, int need, bool isMet) {
  constexpr Color kMet{0.964f, 0.831f, 0.133f}, kUnmet{1, 0, 0};
  label.SetText(need);
  label.SetColor(isMet ? kMet : kUnmet);
}

}  // namespace

void GoddessSupport::Created() {
  BindParts();
  GoddessModel& model = GetModel<GoddessModel>();
  const auto draw = [this] { Draw(); };
  On(tabs.selected, draw);
  On(model.updateUpSubLv, draw);
  On(model.updateUpSubE, draw);
  On(GetModel<UserModel>().coin, draw);
  On(GetModel<PropWarehouseModel>().UpdateFinish, draw);
}

void GoddessSupport::Show(int goddess) {
  goddessId = goddess;
  Draw();
}

void GoddessSupport::Draw() {
  // Events also come while the page is hidden or before a goddess is set. Skipping them loses
  // nothing, because Show draws again from the models.
  if (!GetObject().IsActiveInTree() || goddessId == 0) return;
  const bool isLevelTab = tabs.Selected() == kLevelTab;
  G2panel1->SetActive(isLevelTab);
  G2panel2->SetActive(!isLevelTab);
  const bool isWon = GetModel<GoddessModel>().Owned(goddessId) != nullptr;
  for (Part<Object>* part : {&upLvPanel2, &G2p1BtnUpLvl, &G2p2BtnUpLvl}) (*part)->SetActive(isWon);
  isLevelTab ? setG2P1() : setG2P2();
}

void GoddessSupport::setG2P1() {
  const OwnedGoddess* owned = GetModel<GoddessModel>().Owned(goddessId);
  const int level = owned ? owned->sup_lv : 0;
  const bool canRise = level < ClientConfig::GetInt("goddessMaxSuplv");
  const auto now = game::Find<GoddessSubLvInfo>(goddessId, level).value_or(GoddessSubLvInfo());
  // canRise adds 0 or 1: at level 3 this looks up row 4, at the highest level the same row again.
  // Then, or if the next row is missing, both sides show equal values.
  const auto next = game::Find<GoddessSubLvInfo>(goddessId, level + canRise).value_or(now);
  nowlv->SetText(Text(kLevelIs, now.lv));
  uplv->SetText(Text(kLevelIs, next.lv));
  const auto firstFour = [](std::vector<GoddessEffect> effects) {
    effects.resize(std::min<size_t>(effects.size(), 4));
    return effects;
  };
  effectsNow.Show(firstFour(now.Effects()), GoddessEffectRow::Fill);
  effectsNext.Show(firstFour(next.Effects()), GoddessEffectRow::Fill);
  // Without an owned goddess no requirement counts as met, so both numbers are red.
  ShowRequirement(*needLv, next.need_lv, owned && owned->lv >= next.need_lv);
  ShowRequirement(*needStar, next.need_star, owned && owned->star >= next.need_star);
  needs.Show(canRise ? next.need : Items(), GoddessCostRow::Fill);
}

void GoddessSupport::setG2P2() {
  const OwnedGoddess* owned = GetModel<GoddessModel>().Owned(goddessId);
  const int level = owned ? owned->sup_enhanced : 0;
  const bool canRise = level < ClientConfig::GetInt("goddessMaxSupEnhanced");
  // These rows are keyed by the enhancement level alone, so the same steps apply to every goddess.
  const auto now = game::Find<GoddessSupInfo>(level).value_or(GoddessSupInfo());
  const auto next = game::Find<GoddessSupInfo>(level + canRise).value_or(now);
  G2p2nowlv->SetText(Text(kLevelIs, now.lv));
  G2p2nextlv->SetText(Text(kLevelIs, next.lv));
  // The value is in hundredths of a percent: 1250 becomes 12.5.
  shareNow->SetText(NumberText(float(now.add_value) / 100) + "%");
  shareNext->SetText(NumberText(float(next.add_value) / 100) + "%");
  // Here need_lv is held against her support level, not against her own level as in setG2P1.
  ShowRequirement(*needSupport, next.need_lv, owned && owned->sup_lv >= next.need_lv);
  ShowRequirement(*needStar2, next.need_star, owned && owned->star >= next.need_star);
  needs.Show(canRise ? next.need : Items(), GoddessCostRow::Fill);
}

}  // namespace game
