#include "features/equipment/weapons/QuenchingTabs.h"

#include "features/equipment/LogicDivineTroops.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId<1> kQuenchingLevel{4382}, kWeaponLevelNeeded{4383}, kWashedName{4387};
constexpr TextId kOpenMaterials{4410}, kOpenWashing{4411}, kPutPaneAway{4412};
constexpr TextId kNothingToWash{4386}, kOneStaysUnlocked{4413};

constexpr const char* kGradeColours[] = {"[ffffff]", "[67ff67]", "[0080ff]",
                                         "[a257ff]", "[f04e4e]", "[f8b438]"};
constexpr int kMaterialsPerLock = 4;

void ShowProperties(Copies<QuenchedLine>& lines, const std::vector<QuenchedValue>& properties) {
  lines.Show(properties,
             [](QuenchedLine& line, const QuenchedValue& property) { line.Show(property); });
}

}  // namespace

void QuenchedLine::Show(const QuenchedValue& property) {
  const std::string colour = kGradeColours[property.Grade()];
  GetObject().SetName(Format("Line{0}", index + 1));
  name->SetText(colour + (lock ? Text(kWashedName, property.row.desc) : property.row.desc) + "[-]");
  value->SetText(colour + property.ValueText() + "[-]");
  cap->SetText(property.CapText());
}

// --- Quenching

void QuenchingTab::Created() {
  OnTap(btnOpen, [this] { TogglePane(); });
  OnTap(btnHide, [this] { TogglePane(); });
  wrap.OnClick([this](ItemPropCL& item) {
    Open(PanelName::PanelDivineTroopsBatch, materials[size_t(item.index)], weaponId);
  });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { ListMaterials(); });
}

void QuenchingTab::Draw() {
  const auto& weapon = Owned() ? *Owned() : DivineTroopsModel::Weapon::default_instance();
  const auto values = QuenchedValues(weapon.quenching_value());
  const auto next = Find<WeaponQuenchingLvInfo>(int(values.size()) + 1);
  ShowProperties(properties, values);
  levelNow->SetText(Text(kQuenchingLevel, values.size()));
  levelNext->GetObject().SetActive(next.has_value());
  neededLevel->GetObject().SetActive(next.has_value());
  experience->SetText(next ? Format("{0}/{1}", weapon.quenching_exp(), next->need_exp) : "Max");
  openCaption->SetText(Text(pane.IsOpen() ? kPutPaneAway : kOpenMaterials));
  SetLook(btnOpen, "btn_3", Owned() ? ButtonLook::Normal : ButtonLook::Disabled);
  if (!next) return;
  levelNext->SetText(Text(kQuenchingLevel, next->lv));
  neededLevel->SetText(Text(kWeaponLevelNeeded, Format("{0}/{1}", weapon.lv(), next->need_lv)));
  neededLevel->SetColor(Owned() && weapon.lv() >= next->need_lv ? Color(1, 1, 1) : Color(1, 0, 0));
}

void QuenchingTab::TogglePane() {
  pane.IsOpen() ? pane.Close() : pane.Open();
  ListMaterials();
  Draw();
}

void QuenchingTab::ListMaterials() {
  auto rows = Where(&PropInfo::func, PropFunc::Quenching);
  std::erase_if(rows, [](const PropInfo* row) { return row->item_type != ItemType::Prop; });
  materials = GetModel<PropWarehouseModel>().GetPropListByTF(rows);
  std::ranges::stable_sort(materials, {},
                           [](const PropModeAndInfo& material) { return material.pi->quality; });
  wrap.Show(&materials, [](ItemPropCL& item, const PropModeAndInfo& material) {
    item.GetObject().SetName(Format("Material_{0}", material.pi->id));
    item.frame->SetSpriteName(Format("bg_tx_m_{0}", PICINT(material.pi->quality)));
    LogicItem::SetItemSprite(*item.icon, ItemType::Prop, material.pi->id);
    item.count->SetText(material.pm->item_num);
  });
}

// --- Washing

void WashingTab::Created() {
  const auto decide = [this](WashChoice choice) {
    if (tap.IsSecond()) return;
    GetLogic<LogicDivineTroops>().Reqconfirmwashweapon(weaponId, choice);
  };
  OnTap(btnOpen, [this] { TogglePane(); });
  OnTap(btnHide, [this] { TogglePane(); });
  OnTap(btnWash, [this] { Wash(); });
  OnTap(btnTake, [=] { decide(WashChoice::TakeNew); });
  OnTap(btnKeep, [=] { decide(WashChoice::KeepOld); });
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] { Draw(); });
}

std::vector<QuenchedValue> WashingTab::Properties() const {
  return QuenchedValues(Owned() ? Owned()->quenching_value() : "");
}

void WashingTab::Draw() {
  ShowProperties(properties, Properties());
  openCaption->SetText(Text(pane.IsOpen() ? kPutPaneAway : kOpenWashing));
  if (pane.IsOpen()) DrawPane();
}

void WashingTab::DrawPane() {
  current.Show(Properties(), [this](QuenchedLine& line, const QuenchedValue& property) {
    const auto index = size_t(line.index);
    line.Show(property);
    line.lockMark->SetActive(locks[index]);
    line.OnTap(line.lock, [this, index] { ToggleLock(index); });
  });
  const auto washed = QuenchedValues(model.nowSaveQuenching(weaponId));
  ShowProperties(pending, washed);
  if (washing->IsActive() != washed.empty()) tap.Begin();
  washing->SetActive(washed.empty());
  deciding->SetActive(!washed.empty());
  const int material = TextParts(DBConfig::GetString("weapon_wash_use"), '_').Int(1);
  cost->GetOrAttach<CostCell>().Show(
      {ItemType::Prop, material, current.Count() + kMaterialsPerLock * LockCount()});
}

void WashingTab::TogglePane() {
  if (pane.IsOpen()) {
    pane.Close();
  } else if (Properties().empty()) {
    return Warn(kNothingToWash);
  } else {
    GetLogic<LogicDivineTroops>().Reqwashweapon(weaponId);
    pane.Open();
  }
  Draw();
}

void WashingTab::ToggleLock(size_t index) {
  if (!locks[index] && LockCount() >= current.Count() - 1) return Warn(kOneStaysUnlocked);
  locks[index] = !locks[index];
  DrawPane();
}

void WashingTab::Wash() {
  if (tap.IsSecond()) return;
  std::string numbers;
  for (int i = 0; i < current.Count(); ++i) {
    if (!locks[size_t(i)]) numbers += (numbers.empty() ? "" : "|") + std::to_string(i + 1);
  }
  GetLogic<LogicDivineTroops>().Reqwashweapon(weaponId, numbers);
}

}  // namespace game
