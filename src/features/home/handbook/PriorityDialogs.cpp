/*
 * Raises a general's priority value with props, in two steps. PanelElevateSente lists the props in
 * the bag, and a tap opens PanelBatchUsePorp, which sets a count, sends the request and closes at
 * once. The reply is handled by the first dialog, which stays open and adds the gain to its own
 * running totals. Both dialogs build their rules from the general and the number of stones used so
 * far.
 */
#include "features/home/handbook/PriorityDialogs.h"

#include "app/tables/ItemTables.h"
#include "cards/model/CardTexts.h"
#include "features/home/LogicHandbook.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Home.pb.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId<2> kPriorityRose{4283};
constexpr TextId<1> kNoPriorityProps{4284};
constexpr TextId kNoStoneUseLeft{4285};

void ShowPriorityProp(const PropModel& prop, Sprite& frame, Sprite& icon) {
  LogicItem::SetItemBG(frame, prop.quality());
  LogicItem::SetItemSprite(icon, prop.item_type, prop.item_id);
}

}  // namespace

// --- The props

void PanelElevateSente::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  // Listens for the message as such, since the request is sent by the other dialog. What was used
  // is read from the request that the reply answers. The handbook is refreshed even if the use
  // failed.
  server.On(Msg::Resaddhandbookpriority_Pb,
            [this](const Rescommon_Pb& reply, const Answer& answer) {
              if (reply.is_ok() == 1) Used(answer.Asked<Reqaddhandbookpriority_Pb>());
              GetLogic<LogicHandbook>().Refresh();
            });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { Draw(); });
}

void PanelElevateSente::OnSetArgs(const Args& args) {
  if (args.Count() == 0) Log::Error("未传入卡牌的记录ID，卡牌ID");
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(args.Int(0));
  if (!general) return Close();
  rules.emplace(PriorityProps{*general, args.Int(2)});
  // The general's own base value plus what props have added: 50 and 30 give 80.
  mCurrentPriorityValue = general->pValue + args.Int(1);
  Draw();
}

void PanelElevateSente::Draw() {
  // The bag can report a change before valid arguments have set the rules.
  if (!rules) return;
  value->SetText(mCurrentPriorityValue);
  uses->SetText(Format("{0}/{1}", rules->stonesUsed, rules->general.pAddnum));
  if (rules->StonesLeft() == 0) uses->SetColor({1, 0, 0});

  // Records that are used up stay known here: the bag may tell of them before the reply does.
  const PropRecords props = rules->InBag();
  for (const PropRecord& prop : props) {
    // Adds each record once, however often the list is drawn.
    if (std::ranges::count(nowList, prop) == 0) nowList.push_back(prop);
  }
  wrap.Show(props, [this](PropSlot& slot, const PropRecord& prop) {
    ShowPriorityProp(*prop, *slot.frame, *slot.icon);
    // A bound of 0 means that none of this prop can be used now. It turns grey but still takes
    // taps, and Choose answers them with a tip.
    if (rules->Bound(*prop) == 0) slot.icon->SetAtlas(slot.icon->GetAtlas()->With({Look::Grey}));
    slot.GetObject().SetName(Format("Prop{0}", prop->item_id));
    // A single prop shows no number.
    slot.nums->SetText(prop->item_num > 1 ? std::to_string(prop->item_num) : "");
    slot.amount->SetText(Text(kAddsPriority, rules->AmountOf(*prop)));
    slot.OnTap(slot.frame, [this, prop] { Choose(prop); });
  });
  promptDialog.Show(props.empty(), Text(kNoPriorityProps, rules->general.name));
}

void PanelElevateSente::Choose(const PropRecord& prop) {
  if (rules->Bound(*prop) == 0) return Done(kNoStoneUseLeft);
  Open(PanelName::PanelBatchUsePorp, prop->id, rules->general.id, mCurrentPriorityValue,
       rules->stonesUsed, rules->general.pAddnum);
}

// Applies a confirmed use to the totals. It ignores a reply for another general or for a prop that
// this dialog never listed. With 3 props worth 5 each, the gain is 15 and a value of 80 becomes
// 95; the stone count rises by 3 only if the prop is a stone.
void PanelElevateSente::Used(const Reqaddhandbookpriority_Pb& asked) {
  const auto prop = std::ranges::find(nowList, asked.id(), &PropModel::id);
  if (prop == nowList.end() || asked.gid() != rules->general.id) return;
  const int gain = asked.num() * rules->AmountOf(**prop);
  mCurrentPriorityValue += gain;
  if (rules->IsStone(**prop)) rules->stonesUsed += asked.num();
  Draw();
  Done(kPriorityRose, rules->general.name, gain);
}

// --- How many

void PanelBatchUsePorp::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnReduction", [this] { SetCount(mixNum - 1); });
  OnButton("BtnIncrease", [this] { SetCount(mixNum + 1); });
  // SetCount cuts this down to the highest count allowed.
  OnButton("BtnCeiling", [this] { SetCount(INT_MAX); });
  OnButton("BtnUse", [this] { Use(); });
  On(num->changed, [this] { SetCount(ToInt(num->Value())); });
}

void PanelBatchUsePorp::OnSetArgs(const Args& args) {
  prop = GetModel<PropWarehouseModel>().GetPropById(args.Int(0));
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(args.Int(1));
  if (!prop || !general) return Close();
  rules.emplace(PriorityProps{*general, args.Int(3)});
  PriorityValue = args.Int(2);

  const ItemTypeInfo* kind = game::Find<ItemTypeInfo>(int(prop->item_type));
  ShowPriorityProp(*prop, *head, *icon);
  name->SetText(LogicItem::GetItemName(prop->item_type, prop->item_id));
  type->SetText(kind ? kind->name : "");
  held->SetText(prop->item_num);
  nowValue->SetText(PriorityValue);
  // Comes last, because SetCount reads the rules, the prop and the present value.
  SetCount(1);
}

// Every way of changing the count ends here. With a bound of 8, INT_MAX becomes 8 and 0 becomes 1.
// The lower limit is applied last, so the count is 1 even for a bound of 0, which Choose turns
// away before this dialog opens.
void PanelBatchUsePorp::SetCount(int count) {
  if (!rules) return;
  mixNum = std::max(std::min(count, rules->Bound(*prop)), 1);
  num->SetValue(std::to_string(mixNum));
  // Previews the result: 80 with 3 props worth 5 each shows 95.
  newValue->SetText(PriorityValue + rules->AmountOf(*prop) * mixNum);
}

void PanelBatchUsePorp::Use() {
  if (!rules) return;
  Reqaddhandbookpriority_Pb request;
  request.set_gid(rules->general.id);
  request.set_id(prop->id);
  request.set_num(mixNum);
  // Doesn't wait for the reply, which PanelElevateSente handles.
  server.Send(Msg::Reqaddhandbookpriority_Pb, request);
  Close();
}

}  // namespace game
