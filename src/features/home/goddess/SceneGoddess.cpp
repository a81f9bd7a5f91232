/*
 * Runs the goddess scene: an arc to choose from, two pages about the chosen one, and the requests
 * to win, raise or send her. The buttons check what can be known here and then ask LogicGoddess;
 * the outcome comes back as an event of GoddessModel. A successful win, level or star fetches the
 * whole list again, and its arrival leads through ListArrived to a redraw. SetGoddess is that
 * redraw for the arc, the texts, the buttons and the support page. It also renews hasStarNeed, on
 * which Activate and StarUp rely.
 */
#include "features/home/goddess/SceneGoddess.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/skills/SkillInfo.h"
#include "cards/widgets/HoldTip.h"
#include "engine/motion/Tween.h"
#include "features/home/LogicGoddess.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/common/WayBack.h"
#include "ui/generals/ItemGoddess.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId kGoddessWon{2069}, kGoddessRose{2070}, kGoddessGainedStar{2071};
constexpr TextId kGoddessTitle{2072};
constexpr TextId<2> kGoddessLevel{2073};
constexpr TextId<1> kGoddessLevelWhenWon{2074};
constexpr TextId kWinHerToFight{2075}, kWinHerToRecall{2076}, kTooFewTears{2077};
constexpr TextId kWinHerToRaise{2078}, kHerLevelIsFull{2079}, kHerLevelIsHis{2080};
constexpr TextId kWinHerForStars{2081}, kHerStarsAreFull{2082};

constexpr int kGoddessHelp = 15;

LogicGoddess& Goddesses() { return GetLogic<LogicGoddess>(); }

// SetActive(true) alone would change nothing on an effect that is still active, so it is switched
// off first.
void Replay(Object& effect) {
  effect.SetActive(false);
  effect.SetActive(true);
}

}  // namespace

void SceneGoddess::OnInitDone() {
  goddessInfos = All<GoddessInfo>();
  support = group2->GetOrAttach<GoddessSupport>();
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kGoddessTitle), kGoddessHelp);
  // Nobody is chosen yet; Select shows the panel with the first choice.
  main->SetActive(false);
  roundAllItem->onClickItemCallBack = [this](Object&, int index) { Select(index); };
  roundAllItem->SetData(int(goddessInfos.size()));
  UpdateRing();
  BindButtons();
  BindNews();
}

void SceneGoddess::OnShowDone() { Goddesses().GetGoddessInfo(); }

/// His very first goddess goes into battle even if he forgets to send her.
void SceneGoddess::OnDestroyFront() {
  // The scene may outlive the logic, so this is asked before Goddesses() is used.
  if (!isFirstDoneActive || !Alive<LogicGoddess>()) return;
  const auto& owned = GetModel<GoddessModel>().allGoddessList;
  if (owned.size() == 1 && !owned[0].is_war) Goddesses().GetGoddessDosetwar(owned[0].g_id);
}

void SceneGoddess::BindButtons() {
  OnButton("BtnDoActive", [this] {
    // Once she is won, BtnUpStar stands where this button was. Marking the tap here lets that
    // button ignore the second half of a double tap, which would otherwise ask for a star at once.
    tap.Begin();
    Activate();
  });
  OnButton("BtnUpLvl", [this] { LevelUp(); });
  OnButton("BtnUpStar", [this] {
    if (!tap.IsSecond()) StarUp();
  });
  OnButton("BtnFight", [this] {
    Owned() ? Goddesses().GetGoddessDosetwar(Current().id) : Warn(kWinHerToFight);
  });
  // The id 0 means that no goddess is in battle.
  OnButton("BtnCancelFight",
           [this] { Owned() ? Goddesses().GetGoddessDosetwar(0) : Warn(kWinHerToRecall); });
  // Neither support button checks for ownership, because GoddessSupport::Draw hides both until she
  // is won.
  OnButton("BtnUpSupport", [this] { Goddesses().GetGoddessdoUpSupLv(Current().id); });
  OnButton("BtnEnhance", [this] { Goddesses().GetGoddessdoUpSupEnhanced(Current().id); });
  OnTap(btnSwitch, [this] { BottomHide(); });
  ShowWhileHeld(skillBG->GetObject(), skillDescPanel->GetObject());
}

void SceneGoddess::BindNews() {
  GoddessModel& model = GetModel<GoddessModel>();
  const auto onDone = [this](GoddessModel::Outcome& news, TextId<> toast, auto celebrate) {
    On(news, [=](int, bool isDone) {
      if (!isDone) return;
      celebrate();
      Done(toast);
      Goddesses().GetGoddessInfo();
    });
  };
  // This needs the list from before the win: celebrate runs before GetGoddessInfo asks for the new
  // one, so an empty list means that she is his first. A further win sets the flag back to false.
  onDone(model.updateDoactivate, kGoddessWon,
         [this, &model] { isFirstDoneActive = model.allGoddessList.empty(); });
  onDone(model.updateDouplv, kGoddessRose, [this] { Replay(*upLvPar); });
  onDone(model.updateDoupstar, kGoddessGainedStar, [this] { Replay(*uiStarPar); });
  On(model.updateDosetwar, [this] { SetGoddess(); });
  On(model.updateGetGoddess, [this] { ListArrived(); });
}

// --- What the player asks for

void SceneGoddess::Activate() {
  // hasStarNeed comes from the last ShowStarNeed and so belongs to the goddess in view.
  if (!hasStarNeed) return Warn(kTooFewTears);
  Goddesses().GetGoddessDoactivate(Current().id);
}

void SceneGoddess::LevelUp() {
  // This check has to stay first, as Owned() is null until she is won and the next lines read
  // through it.
  if (!Owned()) return Warn(kWinHerToRaise);
  if (Owned()->lv >= Current().max_lv) return Warn(kHerLevelIsFull);
  // Her level can't pass the player's: with both at 20 no request is sent.
  if (Owned()->lv >= GetModel<UserModel>().lv) return Warn(kHerLevelIsHis);
  Goddesses().GetGoddessDouplv(Current().id);
}

void SceneGoddess::StarUp() {
  if (!Owned()) return Warn(kWinHerForStars);
  if (Owned()->star >= Current().max_star) return Warn(kHerStarsAreFull);
  if (!hasStarNeed) return Warn(kTooFewTears);
  Goddesses().GetGoddessDoupstar(Current().id);
}

// --- Choosing

/// The first list turns the arc to the one who goes into battle.
void SceneGoddess::ListArrived() {
  if (goddessInfos.empty()) return;
  // Only the first list chooses a goddess. Later ones follow the player's own actions and must
  // leave his choice alone.
  if (!std::exchange(firstReset, false)) return SetGoddess();
  int index = 0;
  for (int i = 0; i < int(goddessInfos.size()); ++i) {
    const OwnedGoddess* owned = GetModel<GoddessModel>().Owned(goddessInfos[size_t(i)].id);
    if (owned && owned->is_war) index = i;
  }
  // The player may have tapped the arc before the list came. Without this reset Select would
  // return early whenever he had tapped this same index, and the page would keep its state from
  // before the list.
  curSelectIndex = -1;
  Select(index);
  roundAllItem->updateClickMove(index);
}

void SceneGoddess::Select(int index) {
  // A repeated choice does nothing, so the picture doesn't fade in again. The new index is stored
  // before Current() is used below.
  if (std::exchange(curSelectIndex, index) == index) return;
  main->SetActive(true);
  pic->SetPath("ImgGoddess/" + Current().pic);
  Tween::FadeTo(pic->GetObject(), 1, {.from = Vector3(0), .seconds = 0.4f});
  SetGoddess();
}

// --- Drawing

void SceneGoddess::UpdateRing() {
  GoddessModel& model = GetModel<GoddessModel>();
  bool canRaiseAny = false;
  for (int i = 0; i < int(goddessInfos.size()); ++i) {
    const GoddessInfo& goddess = goddessInfos[size_t(i)];
    const OwnedGoddess* owned = model.Owned(goddess.id);
    const auto need = model.NextStarNeed(goddess);
    // need is empty if there is no next star to pay for, and then no tip is shown.
    const bool canRaise = need && GetModel<PropWarehouseModel>().GetPropNum(*need) >= need->num;
    auto& icon = roundAllItem->ItemOf(i)->GetOrAttach<ItemGoddess>();
    icon.Show(goddess, owned ? owned->star : 0, owned != nullptr);
    icon.SetTip(canRaise);
    canRaiseAny |= canRaise;
  }
  // This is a flag and not a count: three goddesses who can be raised still give 1.
  GetModel<UserModel>().goddessUpNum = canRaiseAny ? 1 : 0;
}

void SceneGoddess::SetGoddess() {
  if (curSelectIndex < 0) return;
  const GoddessInfo& goddess = Current();
  const OwnedGoddess* owned = Owned();
  // One who is not yet won is shown with her initial star and at level 1.
  const int star = owned ? owned->star : goddess.init_star, level = owned ? owned->lv : 1;
  UpdateRing();
  goddessName->SetText(goddess.name);
  stars.Show(std::min(star, goddess.max_star), [](Row&, int) {});
  lvlStr->SetText(owned ? Text(kGoddessLevel, level, goddess.max_lv)
                        : Text(kGoddessLevelWhenWon, goddess.max_lv));
  ShowSkill(star);

  const auto now = game::Find<GoddessLvlInfo>(goddess.id, level);
  const bool canRise = level < goddess.max_lv;
  // At the highest level there is no next row, which leaves the price list below empty.
  const auto next = canRise ? game::Find<GoddessLvlInfo>(goddess.id, level + 1) : std::nullopt;
  propertys.Show(now ? now->Effects() : std::vector<GoddessEffect>(), GoddessEffectRow::Fill);
  upLvPanel->SetActive(owned != nullptr);
  needs.Show(next ? next->need : Items(), GoddessCostRow::Fill);
  SetLook(btnUpLvl, "btn_1", canRise ? ButtonLook::Normal : ButtonLook::Disabled);
  btnUpLvl->Get<TapBox>()->SetEnabled(true);  // a tap still tells why

  btnDoActive->SetActive(!owned);
  btnUpStar->SetActive(owned != nullptr);
  btnSetWar->SetActive(owned && !owned->is_war);
  btnCancelSetWar->SetActive(owned && owned->is_war);
  ShowStarNeed();
  // While the support page is hidden this only stores the id, since its Draw returns early.
  support->Show(goddess.id);
}

void SceneGoddess::ShowSkill(int star) {
  constexpr int kAroundWords = 35;
  const auto row = game::Find<GoddessStarInfo>(Current().id, star);
  if (!row) return;
  if (const SkillInfo* skill = SkillInfoList::GetSkillInfoById(row->show_skill[0])) {
    ResourceMgr::SetUISprite(skillBG, ResourceType::IconSkill, skill->pic);
  } else {
    Log::Error(Format("skillInfo_id:{0}配置错误", row->show_skill[0]));
  }
  skillDesc->SetText(row->buff);
  // The height must be read after the new text is set: a text 60 high gives a panel of 95.
  skillDescPanel->SetHeight(skillDesc->Height() + kAroundWords);
}

/// Shows the price of her next star. At the highest the bar goes on showing the price of that one.
void SceneGoddess::ShowStarNeed() {
  auto need = GetModel<GoddessModel>().NextStarNeed(Current());
  if (!need && Owned()) {
    const auto highest = game::Find<GoddessStarInfo>(Current().id, Owned()->star);
    if (highest && !highest->need.empty()) need = highest->need.front();
  }
  needItem->SetActive(need.has_value());
  const int held = need ? GetModel<PropWarehouseModel>().GetPropNum(*need) : 0;
  const int needed = need ? need->num : 0;
  // Without any price both numbers are 0, so this is true and the bar is full. StarUp therefore
  // tests for the highest star before it looks at this flag.
  hasStarNeed = held >= needed;
  progressNum->SetText(Format("{0}/{1}", held, needed));
  // With 30 held of 80 the bar stands at 0.375.
  progress->SetValue(hasStarNeed ? 1 : float(held) / float(std::max(needed, 1)));
  if (!need) return;
  LogicItem::SetItemBG(*needItemBG, need->type, need->id);
  LogicItem::SetItemSprite(*needItemIcon, *need);
  LogicItem::CommonItemTips(*needItem, {need->type, need->id, 0});
  LogicItem::AddItemSkip(*needItem, need->type, need->id);
}

/// Turns from her own page to that of her support, or back.
void SceneGoddess::BottomHide() {
  const Vector3 inPlace{0}, belowScreen{0, -160, 0}, aside{300, 0, 0};
  // Has to be read before the SetActive calls below change it.
  const bool showsSupport = !group2->IsActive();
  toSupport->SetActive(!showsSupport);
  toMain->SetActive(showsSupport);
  btnSwitch->Get<WayBack>()->SetEnabled(showsSupport);
  group1->SetActive(!showsSupport);
  group2->SetActive(showsSupport);
  Tween::Move(*below, showsSupport ? belowScreen : inPlace,
              {.from = showsSupport ? inPlace : belowScreen});
  Tween::Move(showsSupport ? *group2 : *group1, inPlace, {.from = aside});
  if (showsSupport) support->ShowFirstTab();
  // Comes last because group2 must already be active; otherwise the support page would skip its
  // drawing.
  SetGoddess();
}

}  // namespace game
