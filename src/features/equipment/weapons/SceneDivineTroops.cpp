#include "features/equipment/weapons/SceneDivineTroops.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/ButtonTexts.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/widgets/CardItem.h"
#include "cards/widgets/SoulCounter.h"
#include "engine/motion/Tween.h"
#include "features/equipment/LogicDivineTroops.h"
#include "features/equipment/weapons/CultivationTab.h"
#include "features/equipment/weapons/QuenchingTabs.h"
#include "features/equipment/weapons/WeaponDialogs.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kWeaponsTitle{4222}, kAllPointsEarned{4237};
constexpr TextId<1> kWeaponLevel{4223}, kUnspentPoints{4229}, kAskRecast{4232};
constexpr TextId<2> kPointsComeIn{4225}, kSkillOpensAt{4241};
constexpr TextId kCanBeLearned{4239}, kCannotBeLearnedYet{4240};
constexpr TextId kNothingToRecast{4235}, kQuenchMoreToWash{4414};

constexpr int kWeaponsHelp = 21;

std::string WeaponPicture(const std::string& name) { return "ImgDivineTroops/" + name; }

}  // namespace

void SceneDivineTroops::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kWeaponsTitle), kWeaponsHelp);
  souls->GetOrAttach<SoulCounter>();
  views = {viewPlaces[Cultivation]->GetOrAttach<CultivationTab>(),
           viewPlaces[Quenching]->GetOrAttach<QuenchingTab>(),
           viewPlaces[Washing]->GetOrAttach<WashingTab>()};
  tabs.Button(Washing).SetActive(ClientConfig::GetInt("goddessXLIsOpen", 0) == 1);
  On(tabs.selected, [this](int view) { ChooseView(view); });
  OnButton("BtnDoActive", [this] { GetLogic<LogicDivineTroops>().Reqactivateweapon(Front().id); });
  OnButton("BtnOpenSelect", [] { Open<PanelDivineTroopCard>(); });
  OnButtons("BtnSkill", [this](std::string_view slot) { OpenSkill(ToInt(slot)); });
  OnButton("BtnRestart", [this] {
    Confirm(Text(kAskRecast, DBConfig::GetInt("recast_weapon_need_gold")),
            [this, weapon = Front().id] { After(0.2, [this, weapon] { Recast(weapon); }); });
  });
  BindModel();
}

void SceneDivineTroops::BindModel() {
  const auto redraw = [this] { ShowOverview(); };
  for (Event<>* news :
       {&DTModel.Resgetweaponinfo, &DTModel.Resrecastweapon, &DTModel.Reqwearweapon,
        &DTModel.Resquenchingweapon, &DTModel.Reswashweapon, &DTModel.Resconfirmwashweapon}) {
    On(*news, redraw);
  }
  On(DTModel.Reqcultivateweapon, redraw);
  On(DTModel.ReqcultivateweaponSkill, redraw);
  On(GetModel<PropWarehouseModel>().UpdateFinish, [this] {
    if (!Owned()) ShowDormant();
  });
  On(DTModel.Reqactivateweapon, [] { GetLogic<LogicDivineTroops>().GetWeaponInfo(); });
  On(DTModel.SelectHId, [this](int record) {
    if (Owned()) GetLogic<LogicDivineTroops>().Reqwearweapon(Front().id, record);
  });
}

void SceneDivineTroops::OnShowDone() {
  wheel->onItemCallBack = [this](Object& item, int index) {
    const Ref<PictureWidget> icon = item.FirstBelow<PictureWidget>(Sweep::All);
    if (icon) icon->SetPath(WeaponPicture(listDtInfo[size_t(index)].pic));
  };
  wheel->SetData(int(listDtInfo.size()));
  wheel->updateClickMove(0);
  wheel->onClickItemCallBack = [this](Object&, int index) {
    if (index != nowIndex) BringToFront(index);
  };
  BringToFront(0);
  GetLogic<LogicDivineTroops>().GetWeaponInfo();
}

const WeaponInfoProp& SceneDivineTroops::Front() const {
  static const WeaponInfoProp none;
  return listDtInfo.empty() ? none : listDtInfo[size_t(nowIndex)];
}

// --- The wheel and the weapon in front

void SceneDivineTroops::ColourWheel() {
  for (int index = 0; index < std::ssize(listDtInfo); ++index) {
    const Ref<Object> item = wheel->ItemOf(index);
    const Ref<PictureWidget> icon = item ? item->FirstBelow<PictureWidget>(Sweep::All) : nullptr;
    if (icon)
      icon->SetLook(
          {DTModel.GetCDivineTroopsById(listDtInfo[size_t(index)].id) ? Look::Plain : Look::Grey});
  }
}

void SceneDivineTroops::BringToFront(int index) {
  nowIndex = index;
  if (!listDtInfo.empty()) picture->SetPath(WeaponPicture(Front().model));
  Tween::FadeTo(picture->GetObject(), 1, {.from = Vector3(0), .seconds = 0.3f});
  name->SetText(Front().name);
  desc->SetText(Front().desc);
  ShowView(Cultivation);
  ShowOverview();
}

void SceneDivineTroops::ShowOverview() {
  const auto* weapon = Owned();
  activated->SetActive(weapon != nullptr);
  dormant->SetActive(!weapon);
  weapon ? ShowActivated(*weapon) : ShowDormant();
  skills[PanelDivineTroopsSkillUp::Exclusive].Show(ExclusiveSkillOfWearer(), "");
  for (const Ref<WeaponTab>& view : views) view->ShowWeapon(Front().id);
  ColourWheel();
}

void SceneDivineTroops::SkillSlot::Show(int skill, const std::string& words) {
  const SkillInfo* row = skill > 0 ? SkillInfoList::GetSkillInfoById(skill) : nullptr;
  all->SetActive(row != nullptr);
  if (row) ResourceMgr::SetUISprite(icon, ResourceType::IconSkill, row->pic);
  state->SetText(words);
}

void SceneDivineTroops::ShowActivated(const DivineTroopsModel::Weapon& weapon) {
  const int allLv = TotalLevel(weapon.cultivate());
  const auto learned = SkillsOfWeapon(weapon.skill_info());
  level->SetText(Text(kWeaponLevel, allLv));
  points->SetText(Text(kUnspentPoints, weapon.skill_point()));
  const auto strike =
      allLv >= 1 ? WeaponPriorityInfoList::GetInfo(allLv, weapon.weapon_id()) : std::nullopt;
  priority->SetText(Text(kAddsPriority, strike ? strike->priority_value : 0));

  for (const size_t slot : {0, 1}) {
    const bool isOpen = allLv >= LearningLevel(Front(), learned[1 - slot]);
    const WeaponSkill& skill = learned[slot];
    skills[slot].Show(skill.id, skill.lv >= 1 ? Format("Lv.{0}", skill.lv)
                                              : Text(isOpen ? kCanBeLearned : kCannotBeLearnedYet));
  }
  const std::vector<int>& opensAt = Front().activate_skill_lv;
  const auto closed = std::ranges::find_if(opensAt, [=](int lv) { return allLv < lv; });
  skillHint->SetText(closed == opensAt.end()
                         ? ""
                         : Text(kSkillOpensAt, *closed, int(closed - opensAt.begin()) + 1));
  const SkillPointStep next =
      NextSkillPoints(Front(), weapon.skill_point() + learned[0].lv + learned[1].lv);
  progress->SetText(next.lv <= allLv ? Text(kAllPointsEarned)
                                     : Text(kPointsComeIn, next.lv - allLv, next.points));

  const CardRecord card = GetModel<CardLibraryModel>().GetCard(weapon.record_id());
  wearer->SetActive(card != nullptr);
  if (card) wearer->GetOrAttach<CardItem>().InitData(*card->cardInfo, card->lv);
}

void SceneDivineTroops::ShowDormant() {
  const auto offered = SkillsOfWeapon(Front().skill);
  for (const size_t slot : {0, 1}) skills[slot].Show(offered[slot].id, Text(kCannotBeLearnedYet));
  const SkillPointStep first = NextSkillPoints(Front(), 0);
  level->SetText(Text(kNotActivated));
  progress->SetText(Text(kPointsComeIn, first.lv, first.points));
  costs.Show(ParseItems(Front().activate_need, SkipBroken),
             [](CostCell& cell, const ItemData& need) {
               cell.GetObject().SetName(std::to_string(cell.index));
               cell.Show(need);
             });
}

int SceneDivineTroops::ExclusiveSkillOfWearer() const {
  const CardRecord card =
      Owned() ? GetModel<CardLibraryModel>().GetCard(Owned()->record_id()) : nullptr;
  return card ? ExclusiveSkill(Front(), card->cardInfo->g_id) : 0;
}

// --- Tabs and skills

void SceneDivineTroops::ChooseView(int view) {
  if (view == nowView) return;
  const auto quenched = std::ssize(QuenchedValues(Owned() ? Owned()->quenching_value() : ""));
  if (view != Washing || quenched >= ClientConfig::GetInt("goddessNeedXLLv")) return ShowView(view);
  Warn(kQuenchMoreToWash);
  tabs.Select(nowView);
}

void SceneDivineTroops::ShowView(int view) {
  nowView = view;
  tabs.Select(view);
  for (int other = Cultivation; other <= Washing; ++other) {
    viewPlaces[other]->SetActive(other == view);
    views[size_t(other)]->HidePane();
  }
}

void SceneDivineTroops::OpenSkill(int slot) {
  using Dialog = PanelDivineTroopsSkillUp;
  const auto* weapon = Owned();
  const int allLv = weapon ? TotalLevel(weapon->cultivate()) : 0;
  if (slot == Dialog::Exclusive)
    return void(Open<Dialog>(ExclusiveSkillOfWearer(), 1, Front().id, slot, allLv));
  const WeaponSkill skill =
      SkillsOfWeapon(weapon ? weapon->skill_info() : Front().skill)[slot == 1];
  Open<Dialog>(skill.id, weapon ? skill.lv : 0, Front().id, weapon ? slot : Dialog::Preview, allLv);
}

void SceneDivineTroops::Recast(int id) {
  const auto* weapon = DTModel.GetCDivineTroopsById(id);
  const auto learned = SkillsOfWeapon(weapon ? weapon->skill_info() : "");
  if (learned[0].lv + learned[1].lv == 0)
    return PanelMgr::GetInstance().Alert(Text(kNothingToRecast));
  GetLogic<LogicDivineTroops>().Reqrecastweapon(id);
}

}  // namespace game
