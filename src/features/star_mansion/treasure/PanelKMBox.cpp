/*
 * Runs the chest panel of the treasure hunt, from the request for a stage to the prize. OnSetArgs
 * asks the server for the chest, ShowChest stores the answer, and each opening goes through
 * OpenChest and Opened to StopAt, with Roll in between unless the player skips it. is_get and
 * next_price decide whether the next opening is free or costs gold.
 */
#include "features/star_mansion/treasure/PanelKMBox.h"

#include "app/text/ButtonTexts.h"
#include "app/text/OutcomeTexts.h"
#include "features/activities/model/ActivityModel.h"
#include "features/home/LogicCity.h"
#include "features/star_mansion/treasure/PanelKingChapter.h"
#include "features/star_mansion/treasure/SceneKingRiches.h"
#include "net/Requests.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Stars.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kOpenForFree{2087};

void LetPursesTell(bool value) {
  if (const auto scene = SceneKingRiches::Shown()) scene->SetShowChange(value);
}

void ShowAtPurse(ItemType money, int change) {
  if (const auto scene = SceneKingRiches::Shown()) scene->ShowDifference(money, change);
}

}  // namespace

void PanelKMBox::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnTrue", [this] { OpenChest(); });
  OnButton("BtnNext", [this] { GoToNextStage(); });
  OnTap(skip, [this] {
    // A reference, so the choice is kept in LogicItem and outlasts this panel.
    bool& skips = GetLogic<LogicItem>().kingRichBoxSkip;
    skips = !skips;
    ShowSkip();
  });
  server.On(Msg::Restreasureupboxstage_Pb, [this](auto& reply) { ShowChest(reply); });
  server.On(Msg::Restreasuregetbox_Pb, [this](auto& reply) { Opened(reply); });
  ShowSkip();
}

void PanelKMBox::OnSetArgs(const Args& args) {
  if (!args.Has(0)) return Log::Error("请传入关卡Id");
  stageId = args.Int(0);
  server.Send(Msg::Reqtreasureenterstage_Pb, OnlyId(stageId));
}

void PanelKMBox::OnDestroyFront() {
  // Undoes the silence that OpenChest puts on the purses, also when the panel goes away before the
  // frame has stopped.
  if (!Engine::IsQuitting()) LetPursesTell(true);
}

void PanelKMBox::ShowChest(const Restreasureupboxstage_Pb& reply) {
  const auto stage = TreasureStageInfoList::GetTreasureStageById(stageId);
  next_price = reply.need_gold();
  is_get = reply.is_get() == 1;
  // A stage without a row shows no slots, and Opened then turns down whatever index comes.
  rewards = stage ? stage->box_reward : Items();
  slots.Show(rewards, [](ItemReward& slot, const ItemData& reward) {
    slot.InitData(reward);
    slot.GetObject().SetName(std::to_string(slot.index));
  });
  LayOutButtons();
}

// --- Opening

void PanelKMBox::OpenChest() {
  // The first opening is free, so gold matters only once the chest has been opened.
  if (is_get && GetModel<UserModel>().gold < next_price) return Warn(kTooLittleGold);
  LetPursesTell(false);  // they would give the prize away before the frame stands
  server.Send(Msg::Reqtruesuregetbox_Pb);
}

void PanelKMBox::Opened(const Restreasuregetbox_Pb& reply) {
  // Must run before the next two lines, which overwrite the price just paid and the mark of the
  // first opening. With a price of 50 and a next price of 100, the purse shows -50 and the button
  // then asks for 100.
  if (is_get && next_price > 0) ShowAtPurse(ItemType::Gold, -next_price);
  next_price = reply.next_price();
  // exchange returns the old value, so the stage is marked done only at the first opening.
  if (!std::exchange(is_get, true)) GetModel<KingRichesModel>().curStatus = KingRichesModel::kDone;
  const int ranIndex = reply.g_index();
  // The index comes from the server. Outside the slots it would read past the prizes in StopAt and
  // leave Roll without an end.
  if (ranIndex < 0 || ranIndex >= std::ssize(rewards)) {
    Log::Error(Format("the chest {0} has no slot {1}", stageId, ranIndex));
    return LayOutButtons();
  }
  if (GetLogic<LogicItem>().kingRichBoxSkip) return StopAt(ranIndex);
  Start([this, ranIndex] { return Roll(ranIndex); });
}

Routine PanelKMBox::Roll(int ranIndex) {
  constexpr double kRestSeconds = 0.5;
  const UnixSeconds start_time = ServerNow();
  ChestRoll roll(int(rewards.size()), ranIndex);
  // Stops a click from closing the panel until StopAt allows it again.
  SetRolling(true);
  MoveFrameTo(roll.index);
  while (const auto wait = roll.Step(ServerNow() - start_time)) {
    // Step judges the slot under the frame, so the frame moves only after the wait, and the loop
    // ends on ranIndex without moving past it.
    co_await Seconds(*wait);
    roll.Advance();
    MoveFrameTo(roll.index);
  }
  co_await Seconds(kRestSeconds);
  StopAt(ranIndex);
}

void PanelKMBox::StopAt(int slot) {
  // A list of its own, so that the calls below work on a copy and not on the chest's slots.
  Items won{rewards[size_t(slot)]};
  LogicCity::AffectItemDatas(won);
  GetModel<ActivityModel>().AffectItemDatas_19(ActivityAddBuffDef::treasure, won);
  MoveFrameTo(slot);
  ShowRewards(won);
  SetRolling(false);
  LayOutButtons();
  // The purses were silenced in OpenChest, so the gain is shown by hand, once the frame stands.
  ShowAtPurse(won.front().type, won.front().num);
}

void PanelKMBox::GoToNextStage() {
  KingRichesModel& hunt = GetModel<KingRichesModel>();
  const int next = stageId + 1;
  hunt.curStage = next;
  hunt.curStatus = KingRichesModel::kOpen;
  // After the last stage there is no row and no chapter to open; the panel just closes.
  if (TreasureStageInfoList::GetTreasureStageById(next)) Open<PanelKingChapter>(next);
  Close();
}

// --- What it shows

void PanelKMBox::SetRolling(bool value) {
  isRolling = value;
  settings.isCloseWhenClick = !value;
}

void PanelKMBox::MoveFrameTo(int slot) {
  frame->SetActive(true);
  // World coordinates place the frame correctly even if it and the slot have different parents.
  frame->SetWorldPosition(slots[slot].GetObject().WorldPosition());
}

void PanelKMBox::LayOutButtons() {
  if (is_get && next_price < 1) return;
  // With 10 stages, stage 9 still has a next one and stage 10 gets the disabled look.
  const bool isNext = stageId < std::ssize(TreasureStageInfoList::GetTreasureStageInfoList());
  openLabel->SetText(Text(is_get ? kDrawAgain : kOpenForFree));
  price->SetText(next_price);
  // The price is hidden while the opening is free.
  price->GetObject().SetActive(is_get);
  btnOpen->SetActive(true);
  btnNext->SetActive(is_get);
  SetLook(btnNext, "btn_6", isNext ? ButtonLook::Normal : ButtonLook::Disabled);
  LayOutAgain(*buttons);
}

void PanelKMBox::ShowSkip() { skipMark->SetActive(GetLogic<LogicItem>().kingRichBoxSkip); }

}  // namespace game
