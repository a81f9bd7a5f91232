#include "features/equipment/weapons/CultivationTab.h"

#include "app/assets/ResourceMgr.h"
#include "cards/model/CardLibraryModel.h"
#include "features/equipment/LogicDivineTroops.h"
#include "features/equipment/model/Attributes.h"
#include "features/shared/growth/GrowthEffects.h"
#include "player/model/PropWarehouseModel.h"

namespace game {
namespace {

constexpr TextId kActivateItFirst{4238};

std::string PositionEffect(const WeaponCultivateProp& row, const char* between) {
  const TextParts add(row.add, ':');
  return AttributeName(add.Int(0)) + between + add.Text(1);
}

}  // namespace

void CultivationTab::Picture::Show(const WeaponCultivateProp& row) {
  frame->SetSpriteName(Format("bg_tx_m_{0}", PICINT(row.quality)));
  ResourceMgr::SetUISprite(icon, ResourceType::IconNewEquip, row.pic);
}

void CultivationTab::Side::Show(const WeaponCultivateProp& row) {
  picture.Show(row);
  level->SetText(Format("Lv.{0}", row.lv));
  attribute->SetText(PositionEffect(row, "："));
}

void CultivationTab::Created() {
  OnTap(btnHide, [this] { ClosePane(); });
  OnTap(btnStrengthAdd, [this] {
    if (pane.IsOpen()) GetLogic<LogicDivineTroops>().Reqcultivateweapon(weaponId, nowPro + 1);
  });
  guideAdd.Bind(*btnStrengthAdd);
  guideHide.Bind(*btnHide);
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { Draw(); });
  On(GetModel<CardLibraryModel>().RefleshUI, [this] { Draw(); });
  On(model.Reqcultivateweapon, [this](int weapon, int pos) {
    if (weapon == weaponId && pos >= 1 && pos <= positions.Count())
      PlayAt(*effect, positions[pos - 1].picture.icon->GetObject());
  });
}

std::vector<WeaponCultivateProp> CultivationTab::Positions() const {
  if (const auto* owned = Owned()) return PositionsOf(owned->cultivate());
  const auto row = WeaponInfoPropInfoList::GetInfo(weaponId);
  return PositionsOf(row ? row->cultivate : "");
}

void CultivationTab::Draw() {
  const auto rows = Positions();
  const bool canGrow = nowPro < std::ssize(rows) && rows[size_t(nowPro)].next_id != 0;
  if (pane.IsOpen()) canGrow ? DrawPane(rows[size_t(nowPro)]) : pane.Close();
  positions.Show(rows, [this](Position& item, const WeaponCultivateProp& row) {
    item.GetObject().SetName(Format("BtnItem{0}", item.index));
    item.picture.Show(row);
    item.name->SetText(row.name);
    item.attribute->SetText(PositionEffect(row, "    "));
    item.level->SetText(row.next_id == 0 ? "Max" : std::to_string(row.lv));
    item.isSelect->SetActive(pane.IsOpen() && item.index == nowPro);
    item.OnTap(&item, [this, index = item.index] { Choose(index); });
  });
}

void CultivationTab::DrawPane(const WeaponCultivateProp& row) {
  name->SetText(row.name);
  now.Show(row);
  next.Show(Find<WeaponCultivateProp>(row.next_id).value_or(row));
  costs.Show(ParseItems(row.next_need, SkipBroken), [](CostCell& cell, const ItemData& need) {
    cell.Show(need, {.coins = {100000, Suffix199}});
  });
}

void CultivationTab::Choose(int index) {
  const auto rows = Positions();
  if (index >= std::ssize(rows) || rows[size_t(index)].next_id == 0) return;
  if (pane.IsOpen() && index == nowPro) return ClosePane();
  if (!Owned()) return PanelMgr::GetInstance().Alert(Text(kActivateItFirst));
  nowPro = index;
  if (!pane.IsOpen()) pane.Open();
  Draw();
}

void CultivationTab::ClosePane() {
  pane.Close();
  Draw();
}

}  // namespace game
