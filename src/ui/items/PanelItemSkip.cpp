#include "ui/items/PanelItemSkip.h"

#include "app/session/Session.h"
#include "features/activities/model/ActivityModel.h"
#include "player/model/Unlock.h"
#include "ui/PanelMgr.h"
#include "ui/common/LogicController.h"
#include "ui/items/LogicItem.h"

namespace game {

void ItemSourceCpt::InitData(const ItemSourceInfo& source) {
  SpritePic->SetSpriteName("system_" + source.pic);
  SpritePic->MakeNativeSize();
  LabelName->SetText(source.name);
  LabelDes->SetText(source.des);
  labelGO->GetObject().SetActive(!source.go.empty());
}

void PanelItemSkip::OnSetArgs(const Args& args) {
  const ItemData item(args.Int(0), args.Int(1), 0);
  labelName->SetText(LogicItem::GetItemName(item));
  labelDes->SetText(LogicItem::GetItemDescribe(item.type, item.id));
  LogicItem::SetItemSprite(*spriteItem, item);
  LogicItem::SetItemBG(*spriteItemBG, item.type, item.id);
  LogicItem::SetSpritePerfect(*spriteItem, *spriteItemBG);

  itemSources.clear();
  if (const auto* places = Service<ItemSkipInfoList>().GetItemSkip(item.type, item.id)) {
    for (const int id : places->sourceList) {
      if (auto source = Find<ItemSourceInfo>(id)) itemSources.push_back(std::move(*source));
    }
  }
  sources.OnClick([this](ItemSourceCpt& row) { GoTo(itemSources.at(size_t(row.index))); });
  sources.Show(&itemSources,
               [](ItemSourceCpt& row, const ItemSourceInfo& source) { row.InitData(source); });
}

void PanelItemSkip::GoTo(const ItemSourceInfo& source) {
  if (source.go.empty()) return;
  const TextParts event(source.activityId, ',');
  if (!source.activityId.empty() && !GetModel<ActivityModel>().CheckActivityActive(
                                        ActivityId(event.Int(0)), event.Int(1), true)) {
    return;
  }
  if (source.unlockId != 0 && !CheckUnlock(source.unlockId, true)) return;
  const std::string link = source.go;  // closing ends this dialog and its list
  GetLogic<LogicController>().ExecuteController(link, [] {
    for (const Ref<PanelBase>& panel : PanelMgr::GetInstance().GetOpenedPanels()) {
      // One without a mask is a part of its scene, and goes with that.
      if (panel && panel->Settings().maskStyle != PanelMaskStyle::None) panel->CloseImmediate();
    }
  });
}

}  // namespace game
