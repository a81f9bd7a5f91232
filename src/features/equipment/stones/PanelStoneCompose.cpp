#include "features/equipment/stones/PanelStoneCompose.h"

#include "app/text/OutcomeTexts.h"
#include "features/equipment/model/EquipTexts.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Equipment.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kComposeFailed{3324}, kChooseStoneFirst{3325}, kTooFewStones{3326};
constexpr TextId kStoneIsHighest{3327}, kNothingToCompose{3330};
constexpr TextId kNoStoneChosen{4227}, kOwnStoneStays{4228};

constexpr int kStonesPerPrice = 3;  // whatever the setting asks for one new stone

}  // namespace

void PanelStoneCompose::OnInitDone() {
  OnButton("BtnBack", [this] { Close(); });
  OnButton("BtnDo", [this] { Compose(); });
  OnButton("BtnReturn", [this] {
    onlyShowCanDo = !onlyShowCanDo;
    tick->SetActive(onlyShowCanDo);
    ShowFromTop();
  });
  OnTap(btnAdd, [this] { SetCount(curNum + 1); });
  OnTap(btnDel, [this] { SetCount(curNum - 1); });
  OnTap(curStone, [this] { Choose({}); });
  tabs.Show([this] { ShowFromTop(); });
  wrap.OnClick([this](ItemStone& item) {
    const StoneStack& stone = showList[size_t(item.index)];
    if (stone.row.type != StoneInfo::kOwnStone) return Choose(stone);
    Warn(kOwnStoneStays);
    Choose({});
  });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { Choose({}); });
}

void PanelStoneCompose::OnSetArgs(const Args& args) {
  const PropRecord record = args.Get<PropModel>(0);
  const auto row = record ? Find<StoneInfo>(record->item_id) : std::nullopt;
  ShowFromTop();
  Choose(row ? std::optional(StoneStack{record, *row}) : std::nullopt);
}

void PanelStoneCompose::ListStones() {
  showList = StonesInBag(tabs.Affix());
  std::erase_if(showList, [this](const StoneStack& stone) {
    const bool isChosen = curSelectModel && curSelectModel->record == stone.record;
    return isChosen || (onlyShowCanDo && stone.record->item_num < configSetNum);
  });
  nothing.Show(showList.empty(), kNothingToCompose);
}

void PanelStoneCompose::ShowFromTop() {
  ListStones();
  wrap.Show(&showList, [](ItemStone& item, const StoneStack& stone) {
    item.GetObject().SetName(Format("Stone_{0}", stone.row.id));
    item.InitData(stone);
  });
}

void PanelStoneCompose::Choose(std::optional<StoneStack> stone) {
  curSelectModel = stone;
  curStone->SetActive(stone.has_value());
  if (stone) curStone->GetOrAttach<ItemStone>().InitData(*stone);
  labelName->SetText(stone ? stone->row.name : Text(kNoStoneChosen));
  labelLv->SetText(stone ? Format("Lv {0}", stone->row.lv) : "");
  labelEffect->SetText(stone ? StoneEffect(stone->row, "{0} +{1}") : "");
  labelrule->SetText(
      stone ? Format("{0}[0060ff]{1}[-]", Text(kRuneWords), AffixName(stone->row.affix)) : "");
  SetCount(INT_MAX);
  ListStones();
  wrap.Refresh();
}

void PanelStoneCompose::SetCount(int count) {
  const int maxNum = curSelectModel ? curSelectModel->record->item_num.Get() : 0;
  curNum = std::min(std::max(count, 1), maxNum);
  labelNumber->SetText(Format("{0}/{1}", curNum, maxNum));
  labelPay->SetText(Price());
  labelPay->SetColor(GetModel<UserModel>().coin < Price() ? Color(1, 0, 0) : Color(1, 1, 1));
  SetLook(btnDo, "btn_1", curNum >= configSetNum ? ButtonLook::Normal : ButtonLook::Disabled);
}

int64_t PanelStoneCompose::Price() const {
  return curSelectModel ? int64_t(curSelectModel->row.next_need_coin) * (curNum / kStonesPerPrice)
                        : 0;
}

void PanelStoneCompose::Compose() {
  if (GetModel<UserModel>().coin < Price())
    return Warn(kTooLittleOf, LogicItem::GetItemName(ItemType::Coin, 0));
  if (!curSelectModel) return Warn(kChooseStoneFirst);
  if (curNum < configSetNum) return Warn(kTooFewStones);
  const StoneInfo& stone = curSelectModel->row;
  if (stone.next_id == 0) return Warn(kStoneIsHighest);
  Reqstonemake_Pb request;
  request.set_id(stone.id);
  request.set_num(curNum / configSetNum);
  const ItemData made(ItemType::Stone, stone.next_id, request.num());
  server.AskAny(Msg::Reqstonemake_Pb, request, [made](const Rescommon_Pb* reply) {
    if (!reply || reply->is_ok() != 1) return Warn(kComposeFailed);
    ShowRewards({made});
  });
}

}  // namespace game
