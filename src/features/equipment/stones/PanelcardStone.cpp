#include "features/equipment/stones/PanelcardStone.h"

#include "app/log/Debugger.h"
#include "cards/model/CardLibraryModel.h"

namespace game {
namespace {

constexpr TextId kNoStonesToSet{3322};

}  // namespace

void PanelcardStone::OnInitDone() {
  OnButton("Btn_Back", [this] { Close(); });
  OnButton("BtnShop", [this] {
    CloseImmediate();
    SwitchTo(SceneType::SceneShop);
  });
  OnButton("BtnCom", [] { Open(PanelName::PanelStoneCompose); });
  tabs.Show([this] { ShowFromTop(); });
  wrap.OnClick([this](StoneItemInit& item) {
    if (onChosen) onChosen(stoneList[size_t(item.index)]);
  });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] {
    ListStones();
    wrap.Refresh();
  });
}

void PanelcardStone::OnSetArgs(const Args& args) {
  if (!args.Has(0)) Debugger::Log("未传入参数");
  cardID = args.Int(0);
  ShowFromTop();
}

void PanelcardStone::OnHideFront() {
  GetModel<StoneHomeModel>().RefleshUI.Raise(StoneHomeModel::kSlotChosen, -1);
}

void PanelcardStone::ListStones() {
  stoneList = StonesInBag(tabs.Affix());
  SortForSetting(stoneList);
  noStones.Show(stoneList.empty(), kNoStonesToSet);
  const CardRecord card = GetModel<CardLibraryModel>().GetCard(cardID);
  const auto fitting = std::ranges::find_if(stoneList, [&](const StoneStack& stone) {
    return card &&
           (stone.row.type != StoneInfo::kOwnStone || stone.row.g_id == card->cardInfo->g_id);
  });
  guideStoneId = fitting == stoneList.end() ? 0 : fitting->record->id;
}

void PanelcardStone::ShowFromTop() {
  ListStones();
  wrap.Show(&stoneList,
            [this](StoneItemInit& item, const StoneStack& stone) { Fill(item, stone); });
}

void PanelcardStone::Fill(StoneItemInit& item, const StoneStack& stone) {
  item.GetObject().SetName(Format("Stone_{0}", stone.row.id));
  item.InitData(stone);
  item.name->SetText(stone.row.name);
  item.level->SetText(Format("Lv.{0}", stone.row.lv));
  item.value->SetText(StoneEffect(stone.row, "{0} {1}"));
  item.rule->SetText(AffixName(stone.row.affix));
  if (stone.record->id == guideStoneId) {
    guideStoneBtn = item;
    guideStone.Bind(item.GetObject());
  } else if (guideStoneBtn == &item) {
    guideStoneBtn = {};
    guideStone.Bind({});
  }
}

}  // namespace game
