#include "features/equipment/details/SceneCardInfo.h"

#include "app/log/Debugger.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/CardRequests.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/SkinListModel.h"
#include "cards/model/equipment/CardNEquipModel.h"
#include "cards/model/equipment/WeaponInfoProp.h"
#include "features/equipment/details/CardAttribute.h"
#include "features/equipment/details/CardEquipInfo.h"
#include "features/equipment/details/SkillPointBox.h"
#include "features/equipment/model/Attributes.h"
#include "features/equipment/pieces/CardInfoNewEq.h"
#include "features/equipment/pieces/DialogNewEquipTip.h"
#include "features/equipment/stones/CardStone.h"
#include "features/home/model/HandbookModel.h"
#include "features/shared/growth/CardInfoSkill.h"
#include "net/Requests.h"
#include "net/messages/Home.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kDetailsTitle{3331}, kLeftLineUp{3332}, kLeftBanner{3333};
constexpr int kGeneralHelp = 1;
constexpr float kDetailsFigureScale = 1.5f;

void CloseSideDialogs() {
  PanelMgr& dialogs = PanelMgr::GetInstance();
  for (const PanelName side :
       {PanelName::PanelcardStone, PanelName::PanelNewEquipLib, PanelName::PanelRefine}) {
    if (const Ref<PanelBase> open = dialogs.GetPanelByName(side);
        open && open->GetObject().IsActive())
      open->Close();
  }
}

std::vector<int> LineUpAround(const CardModel& card) {
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  if (!lineUp || !lineUp->GetMember(card.id) || lineUp->corpsMembers().size() < 2) return {};
  std::vector<int> members;
  for (const CorpsMember& member : lineUp->corpsMembers()) members.push_back(member.cardIndex);
  return InStandingOrder(members);
}

}  // namespace

void SceneCardInfo::OnInitDone() {
  if (const auto bar =
          LogicCommon::CreateSceneTopTitle(*skin(), Text(kDetailsTitle), kGeneralHelp)) {
    guideBack.Bind(bar->BtnBack());
  }
  skillPointTran->GetOrAttach<SkillPointBox>();
  OnButtons("Btn", [](std::string_view) { CloseSideDialogs(); });  // before what the button does
  On(tabs.selected, [this](int index) { ChooseTab(index + 1); });
  auto& skills = PanelOf(Skills).GetOrAttach<CardInfoSkill>();
  On(skills.onSkillClicked, [this](int skill) {
    if (generalPreview) generalPreview->PlayActionBySkillId(skill);
  });
  On(skills.onSkillRaised, [this](int skill, int level) {
    if (cardEquip) cardEquip->set_skill_lv(WithSkillLevel(cardEquip->skill_lv(), skill, level));
    if (cardAttribute)
      cardAttribute->set_skill_lv(WithSkillLevel(cardAttribute->skill_lv(), skill, level));
  });
  BindHead();
  BindReplies();
}

void SceneCardInfo::OnSetArgs(const Args& args) {
  if (args.Has(1)) tabId = args.Int(1);
  if (tabId < Attributes || tabId > NewEquipment) tabId = Attributes;
  isBannerCard = args.Int(2) == 1;
  if (!args.Has(0)) return Debugger::LogError("未传入卡牌的记录ID");
  ResetCard(args.Int(0));
}

void SceneCardInfo::OnHideFront() { CloseNewEquipTip(); }

// --- The head

void SceneCardInfo::OnHeadButton(const char* button, std::function<void()> run) {
  OnButton(button, [this, run = std::move(run)] {
    if (mCardModel) run();
  });
}

void SceneCardInfo::BindHead() {
  using enum SceneType;
  OnHeadButton("Btn_0BanneDown",
               [this] { server.Send(Msg::Reqoutbanner_Pb, OnlyId(mCardModel->generalInfo->id)); });
  OnHeadButton("Btn_1Down", [this] {
    Reqcorpsdelallmem_Pb request;
    request.set_id(cardRecrdId);
    server.Send(Msg::Reqcorpsdelallmem_Pb, request);
  });
  OnHeadButton("Btn_2Mix", [this] {
    if (CheckUnlock(UnlockId::CardCompose, true))
      SwitchTo(SceneComposition, cardRecrdId, mCardModel);
  });
  OnHeadButton("Btn_3Up", [this] {
    if (CheckUnlock(UnlockId::CardAdvanced, true))
      SwitchTo(SceneAdvanced, cardRecrdId, mCardModel->cardInfo->up_q_type);
  });
  OnHeadButton("Btn_4Cloth", [this] { SwitchTo(SceneSkin, mCardModel->generalInfo->id); });
  OnHeadButton("Btn_5Bio", [this] {
    if (CheckUnlock(UnlockId::Biography, true)) SwitchTo(SceneBiographies, cardRecrdId, 1);
  });
  OnHeadButton("Btn_6About",
               [this] { Open(PanelName::PanelGeneralAbout, mCardModel->generalInfo->id); });
  OnHeadButton("Btn_8Rebirth", [this] { SwitchTo(SceneReBirth, mCardModel); });
  OnHeadButton("Btn_9StarUp", [this] { SwitchTo(SceneCardStarUp, cardRecrdId); });
  OnHeadButton("Btn_DivineTroops", [this] { SwitchTo(SceneDivineTroops, _wid); });
  OnHeadButton("Btn_SenteValues", [this] {
    Open(PanelName::PanelElevateSente, mCardModel->generalInfo->id, generalPriority, addTime);
  });
  OnHeadButton("Btn_6Left", [this] { SwitchCard(-1); });
  OnHeadButton("Btn_7Right", [this] { SwitchCard(1); });
}

void SceneCardInfo::ResetCard(int record) {
  cardRecrdId = record;
  cardAttribute.reset();
  cardEquip.reset();
  generalPriority = addTime = 0;
  isFirstInit = true;
  isOnBanner = false;
  server.Send(Msg::Reqgeneralhandbook_Pb);
  TakeCard(GetModel<CardLibraryModel>().GetCard(record));
  TabSwitch(tabId);
}

/// The card of a banner is null until its details have come.
void SceneCardInfo::TakeCard(CardRecord card) {
  mCardModel = std::move(card);
  toSkin.Clear();
  if (!mCardModel) return;
  if (mCardModel->IsMaterial()) tabId = Attributes;
  auto& equipment = GetModel<CardNEquipModel>();
  equipment.CurrentCardRecordId = cardRecrdId;
  equipment.CurrentGNEquip = mCardModel->newEquips;
  toSkin.On(GetModel<SkinListModel>().GetSkinModelByGid(mCardModel->generalInfo->id).crtSkin,
            [this] { ShowFigure(); });
  After(0.1, [this] { ShowFigure(); });
  InitUI();
}

void SceneCardInfo::InitUI() {
  const CardInfo& row = *mCardModel->cardInfo;
  const bool fights = !mCardModel->IsMaterial(), goesOn = fights && row.up_q_id != 0;
  name->SetText(mCardModel->generalInfo->name);
  btnBannerDown->SetActive(isOnBanner);
  btnDown->SetActive(mCardModel->InCorps());
  btnMix->SetActive(fights);
  btnUp->SetActive(goesOn && (row.up_q_type == "1" || row.up_q_type == "2"));
  btnBio->SetActive(fights &&
                    GetModel<UserModel>().lv >= DBConfig::GetInt("unlock_general_pve_lv"));
  btnAbout->SetActive(!isOnBanner);
  btnReBirth->SetActive(goesOn && row.up_q_type == "3" &&
                        ClientConfig::GetInt("RebirthOpen", 0) == 1);
  btnStarUp->SetActive(mCardModel->lv >= DBConfig::GetInt("general_star_need_lv"));
  btn_SenteValues->SetActive(mCardModel->generalInfo->profession != God && !isBannerCard);
  LayOutAgain(*head);
  for (int tab = Skills; tab <= NewEquipment; ++tab) tabs.Button(tab - 1).SetActive(fights);
  allPveCard = LineUpAround(*mCardModel);
  mTranLeft->SetActive(!allPveCard.empty());
  mTranRight->SetActive(!allPveCard.empty());
}

void SceneCardInfo::ShowFigure() {
  if (!mCardModel) return;
  if (!generalPreview) {
    generalPreview = LogicCommon::CreateGPreview();
    generalPreview->GetObject().PutUnder(stage->GetObject());
    generalPreview->SetScale(kDetailsFigureScale);
    generalPreview->SetDepth(stage->Depth());
  }
  const int general = mCardModel->generalInfo->id;
  generalPreview->SetGeneralByGId(general, true,
                                  GetModel<SkinListModel>().GetCrtSkinByGid(general));
}

void SceneCardInfo::ShowWeapon(int weapon) {
  _wid = weapon;
  const auto row = weapon != 0 ? WeaponInfoPropInfoList::GetInfo(weapon) : std::nullopt;
  btn_DivineTroops->SetActive(row.has_value());
  if (row) weaponIcon->SetPath("ImgDivineTroops/" + row->pic);
}

void SceneCardInfo::SwitchCard(int step) {
  const auto count = std::ssize(allPveCard);
  if (count == 0) return;
  StopRefining();
  const auto place = std::ranges::find(allPveCard, cardRecrdId) - allPveCard.begin();
  ResetCard(allPveCard[size_t((place + step + count) % count)]);
}

// --- The tabs

void SceneCardInfo::ChooseTab(int tab) {
  if (tab == tabId) return;
  if (tab == OwnEquipment && !CheckUnlock(UnlockId::CardEquip, true)) return tabs.Select(tabId - 1);
  StopRefining();
  TabSwitch(tab);
}

void SceneCardInfo::StopRefining() {
  if (const auto worn = PanelOf(NewEquipment).Get<CardInfoNewEq>()) worn->ClickCloseRefine();
}

void SceneCardInfo::TabSwitch(int tab) {
  tabId = tab;
  tabs.Select(tab - 1);
  for (int other = Attributes; other <= NewEquipment; ++other) {
    if (other != tab) PanelOf(other).SetActive(false);
  }
  SetSwitchInit();
  server.Send(Msg::Reqgetgeneral_Pb, DetailsRequest(cardRecrdId));
  if (tab <= Skills) server.Send(Msg::Reqgetgeneralinfo_Pb, StatsRequest(cardRecrdId));
  if (tab == Attributes && isBannerCard)
    server.Send(Msg::Reqgetgeneral_Pb, DetailsRequest(cardRecrdId));
}

/// A tab stays away until it can show this card: its buttons would spend on the one before.
void SceneCardInfo::SetSwitchInit() {
  Object& panel = PanelOf(tabId);
  const bool needsDetails = tabId == Skills || tabId == OwnEquipment;
  panel.SetActive(mCardModel && (cardEquip || !needsDetails));
  if (!panel.IsActive()) return;
  if (tabId == Attributes) {
    auto& attributes = panel.GetOrAttach<CardAttribute>();
    attributes.InitHead(*mCardModel);
    cardAttribute ? attributes.InitLabelDic(*cardAttribute) : attributes.Clear();
  }
  if (tabId == Skills) InitSkill();
  if (tabId == Stones) {
    auto& stones = panel.GetOrAttach<CardStone>();
    stones.GetCardId(mCardModel);
    stones.CardStoneChangeNotifiler = [this] {
      server.Send(Msg::Reqgetgeneral_Pb, DetailsRequest(cardRecrdId));
    };
  }
  if (tabId == OwnEquipment) panel.GetOrAttach<CardEquipInfo>().InitData(*cardEquip, *mCardModel);
  if (tabId == NewEquipment) panel.GetOrAttach<CardInfoNewEq>().InitData();
}

void SceneCardInfo::InitSkill() {
  auto& skills = PanelOf(Skills).GetOrAttach<CardInfoSkill>();
  skills.InitAttributeData(cardAttribute ? std::optional(FormulaOf(*cardAttribute)) : std::nullopt);
  std::string levels = cardAttribute ? cardAttribute->skill_lv() : "";
  if (levels.empty()) levels = cardEquip->skill_lv();
  skills.InitData(mCardModel, levels);
  const TextParts exchange(cardEquip->stone_skill(), ':');
  skills.SwitchSpecSkill(exchange.Count() == 2, exchange.Int(0), exchange.Int(1));
  if (std::exchange(isFirstInit, false)) skills.ResetTable();
}

// --- Replies. Those about a card that the player has paged past are dropped.

void SceneCardInfo::BindReplies() {
  server.On(Msg::Resgetgeneral_Pb, [this](const Resgetgeneral_Pb& reply, const Answer& answer) {
    if (answer.Asked<Reqgetgeneral_Pb>().id() == cardRecrdId) TakeDetails(reply);
  });
  server.On(Msg::Resgetgeneralinfo_Pb,
            [this](const Resgetgeneralinfo_Pb& reply, const Answer& answer) {
              const bool isMine = answer.Asked<Reqgetgeneralinfo_Pb>().id() == cardRecrdId;
              if (isMine && reply.has_generalinfo_pb()) TakeAttributes(reply.generalinfo_pb());
            });
  server.On(Msg::Rescorpsdelallmem_Pb,
            [this](const Rescorpsdelallmem_Pb& reply, const Answer& answer) {
              if (reply.is_ok() == 0) return;
              Done(kLeftLineUp);
              const int record = answer.Asked<Reqcorpsdelallmem_Pb>().id();
              std::erase(allPveCard, record);
              if (record != cardRecrdId) return;
              for (Part<Object>* gone : {&btnDown, &mTranLeft, &mTranRight})
                (*gone)->SetActive(false);
              LayOutAgain(*head);
            });
  server.On(Msg::Resgeneralhandbook_Pb, [this](const Resgeneralhandbook_Pb& reply) {
    for (const Ghandbook& page : reply.ghandbook()) {
      if (!mCardModel || page.g_id() != mCardModel->generalInfo->id) continue;
      generalPriority = page.add_priority_value();
      addTime = page.add_priority_num();
    }
  });
  server.On(Msg::Resoutbanner_Pb, [this](const Rescommon_Pb& reply, const Answer& answer) {
    if (reply.is_ok() == 1) LeaveBanner(answer.Asked<Reqonlyidint_Pb>().id());
  });
}

void SceneCardInfo::TakeDetails(const Resgetgeneral_Pb& details) {
  cardEquip = details;
  if (isBannerCard) {
    isOnBanner = details.is_banner() == 1;
    TakeCard(CardModel::Make(details));
    if (isOnBanner) GetModel<CardLibraryModel>().BannerCardModel = mCardModel;
  }
  if (!mCardModel) return;
  auto& equipment = GetModel<CardNEquipModel>();
  equipment.CurrentGNEquip = {details.new_e_1(), details.new_e_2(), details.new_e_3(),
                              details.new_e_4()};
  equipment.NewSuit = details.new_e_suit();
  mCardModel->cardStone = details.stone();
  mCardModel->starExp = details.star_exp();
  SetSwitchInit();
  ShowWeapon(details.weapon_id());
}

void SceneCardInfo::TakeAttributes(const Generalinfo_Pb& stats) {
  cardAttribute = stats;
  if (tabId <= Skills) SetSwitchInit();
  ShowWeapon(stats.weaponinfo().weapon_id());
}

void SceneCardInfo::LeaveBanner(int general) {
  GetModel<CardLibraryModel>().BannerCardModel = nullptr;
  GetModel<HandbookModel>().Change(general, 0);
  btnBannerDown->SetActive(false);
  LayOutAgain(*head);
  Done(kLeftBanner);
}

}  // namespace game
