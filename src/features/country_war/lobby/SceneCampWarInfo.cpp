#include "features/country_war/lobby/SceneCampWarInfo.h"

#include "app/start/AppData.h"
#include "app/tables/CountryDef.h"
#include "app/text/ButtonTexts.h"
#include "app/time/TimeMgr.h"
#include "app/tools/OrderBy.h"
#include "engine/motion/Tween.h"
#include "features/country_war/lobby/PanelCampHonor.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId kLobbyTitle{252};
constexpr TextId kCountryRests{3180};
constexpr TextId kNotOnRoster{3181};
constexpr TextId kWarIsOn{3182};
constexpr TextId<1> kSignUpEndsIn{3183};
constexpr TextId<1> kWarBeginsIn{3184};
constexpr TextId kEnterButton{3186};
constexpr TextId<2> kCountryStanding{3187};
constexpr TextId kNotOwnTheater{3188};
constexpr TextId kCannotEnter{3189};
constexpr TextId kNoRosterYet{3190};
constexpr TextId kNoSupportYet{3191};
constexpr TextId kSupportIsOver{3192};

constexpr int kCountryWarHelp = 13;
const Vector3 kEnterPanelHidden{0, -386, 0}, kEnterPanelShown{0, -236, 0};

}  // namespace

void SceneCampWarInfo::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kLobbyTitle), kCountryWarHelp);
  OnButton("BtnEnter", [this] { Enter(); });
  OnButtons("BtnKill", [this](std::string_view) { Enter(); });
  WireMenu();
  On(GetModel<UserModel>().countywar_feat, [this] { SetFeats(); });
  SetFeats();
  server.On(Msg::Rescwgetinfo_Pb, [this](auto& info) { TakeInfo(info); });
  server.On(Msg::Rescwgetcanuser_Pb, [this](auto& reply) { TakeRoster(reply); });
  server.On(Msg::Rescwgetrank_Pb, [this](auto& reply) { InitPanelUI1(reply); });
}

void SceneCampWarInfo::OnSetArgs(const Args&) { server.Send(Msg::Reqcwgetinfo_Pb); }

void SceneCampWarInfo::SetFeats() {
  lbltopFeat.Show(std::max<int>(GetModel<UserModel>().countywar_feat, 0));
}

// --- The stage of the week

void SceneCampWarInfo::TakeInfo(const Rescwgetinfo_Pb& info) {
  Debugger::Log(LocalDate(ServerNow()));
  GetModel<UserModel>().countywar_feat = info.feat();
  curStageId = WarWeek::StageAt(WeekTime::Now());
  times = StageTurn::After(curStageId).value_or(StageTurn());
  AskAtNextStage();
  if (curStageId == WarWeek::kNoStage) return;

  if (curStageId <= WarWeek::kSupport) cwUser.reset();  // it was last week's
  StageStatusMgr();
  UpdateTheaterBtn();
  infoPanel->SetActive(curStageId > WarWeek::kFirstSignUp);
  if (infoPanel->IsActive()) server.Send(Msg::Reqcwgetrank_Pb);
  if (cwUser || WarWeek::TheaterOf(curStageId) == 0) UpdateEnterPanel();
}

void SceneCampWarInfo::AskAtNextStage() {
  const auto look = [this, stage = curStageId] {
    if (WarWeek::StageAt(WeekTime::Now()) == stage) return;
    askAgain.Cancel();
    server.Send(Msg::Reqcwgetinfo_Pb);
  };
  askAgain = Every(1, 1, look, CallClock::Real);
}

void SceneCampWarInfo::StageStatusMgr() {
  const bool isFirst = !std::exchange(isInitReq, true);
  if (isFirst && curStageId == WarWeek::kSupport) SetUIData<PanelCampSupport>("BtnSupport");
  if (!cwUser && curStageId > WarWeek::kSupport) server.Send(Msg::Reqcwgetcanuser_Pb);
}

void SceneCampWarInfo::TakeRoster(const Rescwgetcanuser_Pb& reply) {
  cwUser.emplace(reply.cwcuser().begin(), reply.cwcuser().end());
  isMember = std::ranges::count(*cwUser, AppData::Get().uid, &Cwcuser::uid) > 0;
  if (curStageId == WarWeek::kRoster && !curClickBox)
    SetUIData<PanelCampNames>("BtnNames", *cwUser);
  UpdateEnterPanel();
}

void SceneCampWarInfo::UpdateTheaterBtn() {
  const bool isAtWar =
      WarWeek::IsWar(curStageId) && times.StatusAt(WeekTime::Now()) == StageTurn::Running;
  for (int i = 0; i < WarWeek::kTheaters; ++i) {
    const bool isLit = WarWeek::TheaterOf(curStageId) == i + 1;
    btnTheater[i]->SetSpriteName(isLit ? "btn_cw2" : "btn_cw1");
    btnTheater[i]->Get<TapBox>()->SetEnabled(isLit);
    theaterFires[i]->SetActive(isLit && isAtWar);
    theaterTips[i]->Get<Tween>()->SetEnabled(isLit);
    if (!isLit) theaterTips[i]->GetObject().SetAlpha(1);
  }
}

void SceneCampWarInfo::InitPanelUI1(const Rescwgetrank_Pb& reply) {
  std::vector<Cwrank> ranks(reply.cwrank().begin(), reply.cwrank().end());
  std::ranges::stable_sort(ranks, OrderBy(Desc(&Cwrank::num), Asc(&Cwrank::country)));
  for (size_t i = 0; i < std::min(ranks.size(), std::size(standings)); ++i) {
    const std::string country = CountryDef::GetCountryNameById(ranks[i].country());
    standings[i]->SetText(Text(kCountryStanding, country, ranks[i].num()));
  }
}

// --- The way in

void SceneCampWarInfo::UpdateEnterPanel() {
  over_time.Stop();
  const bool wasUp = std::exchange(isEnterPanelUp, WarWeek::TheaterOf(curStageId) != 0);
  enterPanel->SetActive(isEnterPanelUp);
  if (!isEnterPanelUp) return enterPanel->SetPosition(kEnterPanelHidden);
  if (!wasUp) {
    Tween::Move(*enterPanel, kEnterPanelShown,
                {.from = kEnterPanelHidden, .seconds = 0.4f, .delay = 0.2f});
  }

  const bool isOwnTheater =
      WarWeek::checkIsStatusCountry(curStageId, GetModel<UserModel>().country);
  const bool mayEnter = WarWeek::IsWar(curStageId) || (isOwnTheater && isMember);
  btnEnter->SetActive(mayEnter);
  lblAddNo->GetObject().SetActive(!mayEnter);
  lblAddNo->SetText(Text(isOwnTheater ? kNotOnRoster : kCountryRests));
  if (WarWeek::IsSignUp(curStageId)) return CountDownSignUp();
  lbltip->SetText("[00ff00]" + Text(kWarIsOn));
  BtnEnterSet(EnterLook::War);
}

/// The clock shows 0 during the last second, and the server is asked when that has passed.
void SceneCampWarInfo::CountDownSignUp() {
  const WeekTime now = WeekTime::Now();
  const bool isOpen = times.StatusAt(now) == StageTurn::Running;
  const int seconds = times.SecondsLeft(now);
  BtnEnterSet(isOpen ? EnterLook::SignUp : EnterLook::Closed);
  const auto draw = [=, this](int left) {
    lbltip->SetText(Text(isOpen ? kSignUpEndsIn : kWarBeginsIn, ClockText(left)));
  };
  const auto end = [=, this] {
    draw(0);
    if (seconds < 0) return;
    askAgain = After(
        1, [this] { server.Send(Msg::Reqcwgetinfo_Pb); }, CallClock::Real);
  };
  over_time.Until(ServerNow() + (seconds - 1), {.draw = draw, .end = end});
}

void SceneCampWarInfo::BtnEnterSet(EnterLook look) {
  enterWords->SetText(Text(look == EnterLook::SignUp ? kSignUp : kEnterButton));
  SetLook(btnEnter, "btn_1", look == EnterLook::Closed ? ButtonLook::Disabled : ButtonLook::Normal);
}

void SceneCampWarInfo::Enter() {
  if (!WarWeek::IsWar(curStageId)) {
    if (!WarWeek::IsSignUp(curStageId) || !isMember) return Warn(kCannotEnter);
    const int country = GetModel<UserModel>().country;
    if (!WarWeek::checkIsStatusCountry(curStageId, country)) return Warn(kNotOwnTheater);
  }
  SwitchTo(SceneType::SceneCWIntegral, curStageId);
}

// --- The menu

void SceneCampWarInfo::WireMenu() {
  Tween::Move(*tranCheckBox, {0, 0, 0}, {.from = Vector3(230, 0, 0), .seconds = 0.5f});
  OnTap(clickPanelMask, [this] { ClickPanel(); });
  OnButton("BtnNames", [this] {
    if (curStageId <= WarWeek::kSupport) return Warn(kNoRosterYet);
    SetUIData<PanelCampNames>("BtnNames", cwUser.value_or(WarRoster()));
  });
  OnButton("BtnSupport", [this] {
    if (curStageId == WarWeek::kSupport) return SetUIData<PanelCampSupport>("BtnSupport");
    Warn(curStageId > WarWeek::kSupport ? kSupportIsOver : kNoSupportYet);
  });
  OnButton("BtnHonor", [this] { SetUIData<PanelCampHonor>("BtnHonor"); });
  OnButton("BtnHistroy", [this] { SetUIData<PanelCampHistroy>("BtnHistroy"); });
  OnButton("BtnFixture", [this] { SetUIData<PanelCampFixture>("BtnFixture"); });
}

template <class Dialog, class... Values>
void SceneCampWarInfo::SetUIData(const char* button, Values&&... values) {
  ClickPanel();
  currentPanel = Open<Dialog>(std::forward<Values>(values)...);
  On(currentPanel->closing, [this] { Highlight({}); });
  Highlight(menu->Find(button));
}

/// Marks the button whose dialog is open. An empty reference only takes the mark away.
void SceneCampWarInfo::Highlight(Ref<Object> button) {
  const auto dress = [](const Ref<Object>& tab, bool isChosen) {
    if (!tab) return;
    tab->Find("On")->SetActive(isChosen);
    tab->Find("Off")->SetActive(!isChosen);
  };
  dress(std::exchange(curClickBox, button), false);
  dress(button, true);
  clickPanelMask->SetActive(bool(button));
}

void SceneCampWarInfo::ClickPanel() {
  if (currentPanel) currentPanel->CloseImmediate();
  Highlight({});
}

}  // namespace game
