#include "features/equipment/weapons/WeaponDialogs.h"

#include "app/assets/ResourceMgr.h"
#include "cards/CardRequests.h"
#include "cards/LogicCardLib.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/widgets/CardItem.h"
#include "features/equipment/LogicDivineTroops.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/model/WeaponRules.h"
#include "ui/items/LogicItem.h"

namespace game {
namespace {

constexpr TextId<1> kQuenchingGives{4385}, kCapRisesAt{4234}, kLearnedFromLevel{4242};
constexpr TextId kAtLastCap{4230}, kNoPointsLeft{4233}, kOnlyAPreview{4236};
constexpr TextId kRaiseSkill{4243}, kLearnSkill{4244};

constexpr int kSkillWithTwoDecimals = 2050202;

}  // namespace

// --- Quenching

void PanelDivineTroopsBatch::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnBuy", [this] {
    if (!info.pm || State() != STATE::Opened) return;
    GetLogic<LogicDivineTroops>().Reqquenchingweapon(
        args().Int(1), Format("{0}|{1}", info.pm->id, picker.Count()));
    Close();
  });
}

void PanelDivineTroopsBatch::OnSetArgs(const Args& args) {
  info = args.Value<PropModeAndInfo>(0);
  if (!info.pm) return;
  frame->SetSpriteName(Format("bg_tx_m_{0}", PICINT(info.pi->quality)));
  LogicItem::SetItemSprite(*icon, ItemType::Prop, info.pi->id);
  labelTitle->SetText(info.pi->name);
  picker.changed = [this](int count) {
    desc->SetText(Text(kQuenchingGives, int64_t(ToInt(info.pi->effect)) * count));
    SetLook(btnBuy, "btn_1", count > 0 ? ButtonLook::Normal : ButtonLook::Disabled);
  };
  picker.lowest = 1;
  picker.Begin(1, info.pm->item_num);
}

// --- A skill

void PanelDivineTroopsSkillUp::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnEnter",
           [this] { GetLogic<LogicDivineTroops>().ReqcultivateweaponSkill(dtid, spos + 1); });
  On(GetModel<DivineTroopsModel>().ReqcultivateweaponSkill, [this](int weapon, int pos) {
    if (weapon != dtid || pos != spos + 1) return;
    ++nowLv;
    ShowSkill();
  });
}

void PanelDivineTroopsSkillUp::OnSetArgs(const Args& args) {
  skill = args.Has(0) ? SkillInfoList::GetSkillInfoById(args.Int(0)) : nullptr;
  nowLv = args.Int(1);
  dtid = args.Int(2);
  spos = args.Int(3);
  allLv = args.Int(4);
  ShowSkill();
}

void PanelDivineTroopsSkillUp::ShowSkill() {
  if (!skill) return;
  const auto* weapon =
      spos == Preview ? nullptr : GetModel<DivineTroopsModel>().GetCDivineTroopsById(dtid);
  ResourceMgr::SetUISprite(icon, ResourceType::IconSkill, skill->pic);
  name->SetText(skill->name);
  unlearned->SetActive(nowLv < 1);
  exclusive->SetActive(spos == Exclusive);
  level->SetActive(spos != Exclusive && nowLv > 0);
  levelText->SetText(nowLv);
  const auto why = WhyNot(weapon);
  remark->SetText(why.value_or(""));
  btnEnter->SetActive(!why);
  enterCaption->SetText(Text(nowLv < 1 ? kLearnSkill : kRaiseSkill));
  ShowDescription(weapon);
}

void PanelDivineTroopsSkillUp::ShowDescription(const DivineTroopsModel::Weapon* weapon) {
  if (!weapon || weapon->record_id() < 1)
    return desc->SetText(LocalSkillText(skill->desc, std::max(nowLv, 1)));
  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(weapon->record_id()),
             [this](const Resgetgeneralinfo_Pb& reply) {
               if (!reply.has_generalinfo_pb()) return;
               const std::string words = skill->desc.substr(0, skill->desc.find('|'));
               desc->SetText(FormulaOf(reply.generalinfo_pb())
                                 .ReplaceSkillString(words, std::max(nowLv, 1),
                                                     skill->id == kSkillWithTwoDecimals ? 2 : 1));
             });
}

std::optional<std::string> PanelDivineTroopsSkillUp::WhyNot(
    const DivineTroopsModel::Weapon* weapon) const {
  if (spos == Exclusive) return skill->remark;
  const auto row = WeaponInfoPropInfoList::GetInfo(dtid);
  if (!weapon || !row) return Text(kOnlyAPreview);
  const auto skills = SkillsOfWeapon(weapon->skill_info());
  if (nowLv >= skills[spos == Second].cap) {
    const auto rise = NextCapLevel(*row, allLv);
    return rise ? Text(kCapRisesAt, *rise) : Text(kAtLastCap);
  }
  if (weapon->skill_point() <= 0) return Text(kNoPointsLeft);
  const int threshold = LearningLevel(*row, skills[spos != Second]);
  return allLv < threshold ? std::optional(Text(kLearnedFromLevel, threshold)) : std::nullopt;
}

// --- The wearer

void PanelDivineTroopCard::OnInitDone() {
  auto& bag = GetLogic<LogicCardLib>();
  auto& library = GetModel<CardLibraryModel>();
  OnButton("BtnClose", [this] { Close(); });
  wrap.OnClick([this](CardGroup&, Object& clicked) {
    const Ref<CardItem> tile = clicked.Get<CardItem>();
    if (!tile) return;
    GetModel<DivineTroopsModel>().SelectHId.Raise(tile->recordId);
    Close();
  });
  tabs.Select(int(std::ranges::find(kCardGroupings, bag.SaveGroupType) - kCardGroupings.begin()));
  On(tabs.selected, [this, &bag](int tab) {
    bag.SaveGroupType = kCardGroupings[size_t(tab)];
    bag.SaveClickFrom = 0;
    ShowCards();
  });
  On(library.onAddCard, [this, &bag] {
    bag.SaveClickFrom = 0;
    ShowCards();
  });
  On(library.onRemoveCard, [this] { ShowCards(); });
  On(library.RefleshUI, [this](CardNews news, int) {
    if (news == CardNews::CardChanged) ShowCards();
  });
  ShowCards();
}

void PanelDivineTroopCard::ShowCards() {
  const auto& bag = GetLogic<LogicCardLib>();
  CardRecords& all = GetModel<CardLibraryModel>().CardList();
  SortForBag(all, bag.SaveGroupType);
  CardRecords generals = all;
  std::erase_if(generals, [](const CardRecord& card) { return card->IsMaterial(); });
  const auto mark = [](CardItem& tile, const CardModel& card) {
    const auto* weapon = GetModel<DivineTroopsModel>().GetDivineTroopsById(card.id);
    tile.ShowWeapon(weapon ? weapon->weapon_id() : 0);
    tile.SetIsHadUp(card.InCorps());
  };
  wrap.Show(
      GroupCards(generals, bag.SaveGroupType, perRows),
      [mark](CardGroup& row, const CardGroupItemBag& line) {
        row.InitCardGroup(line, CardGroup::Kind::Weapons, mark);
      },
      bag.SaveClickFrom);
}

}  // namespace game
