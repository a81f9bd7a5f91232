#include "features/home/SceneHome.h"

#include "app/text/UnitTexts.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "engine/motion/Tween.h"
#include "engine/skins/Skin.h"
#include "engine/widgets/layout/Grid.h"
#include "features/activities/LogicActivity.h"
#include "features/activities/model/ActivityModel.h"
#include "features/activities/model/UserBackModel.h"
#include "features/home/hall/HomeLord.h"
#include "features/home/hall/SceneWillOpen.h"
#include "features/home/model/HomeWindows.h"
#include "login/model/SDKInterface.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicNotice.h"
#include "player/LogicUser.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/common/BoxTopTitle.h"

namespace game {
namespace {

constexpr TextId kThenItOpens{237};

constexpr int kDrillPlace = 2;  // where the line-up stands while it is edited

/// `look` 2 hangs a lock on the button, 3 also takes its colours; 0 and 1 leave it plain.
void SetBtnLock(Object& button, int look) {
  constexpr int kLock = 2, kGreyWithLock = 3;
  if (look > kGreyWithLock) return Log::Error("unlock表值配置错误，showLock的值");
  const Ref<Object> lock = button.Find("add_lock");
  if (bool(lock) == (look >= kLock)) return;
  if (lock) lock->Destroy();
  const Look shade{.kind = look == kGreyWithLock ? Look::Grey : Look::Plain};
  for (const Ref<Object>& picture : {Ref<Object>(button), button.Find("Icon")}) {
    const Ref<Sprite> sprite = picture ? picture->Get<Sprite>() : nullptr;
    if (sprite) sprite->SetAtlas(sprite->GetAtlas()->With(shade));
  }
  if (look >= kLock) Skin::Make("Game/Home/Lock", button)->SetName("add_lock");
}

void UpdateOverExplore() {
  UserModel& user = GetModel<UserModel>();
  user.overExploreTask = 0;
  for (const auto& [slot, end] : user.dicExploreTime.Get()) {
    if (end <= ServerNow()) user.overExploreTask += 1;
  }
}

}  // namespace

void SceneHome::OnInitDone() {
  secondUpdateEnabled = true;
  purses->GetOrAttach<BoxTopTitle>();
  lord->GetOrAttach<HomeLord>();
  field = terrace->GetOrAttach<Homefield>();
  BindEntries();
  BindLineUp();
  BindNews();
}

void SceneHome::OnSetArgs(const Args&) {
  UpdateDrummerLabel();
  UpdateOverExplore();
  UpdateBadges();
  Unlock(true);
  GetModel<UserHintModel>().UpdateHintOnlineReward();
  GetModel<UserHintModel>().UpdateHintSoulShop();
}

void SceneHome::OnShowDone() { field->setChicken(GetModel<UserModel>().dayRewards); }

void SceneHome::OnSecondUpdate() {
  UserModel& user = GetModel<UserModel>();
  if (user.drummer_end_time != 0) UpdateDrummerLabel();
  user.carry_end = user.carry_end_time > 0 && ServerNow() >= user.carry_end_time.Get();
}

// --- What it listens to

void SceneHome::BindEntries() {
  // Every other button closes the menu before it does its own work.
  OnButtons("Btn", [this](std::string_view name) {
    ShowAddMenu(name == "More" && !tranGrid1->IsActive());
  });
  OnTap(closingArea, [this] { ShowAddMenu(false); });
  OnButton("BtnWillOpen",
           [] { SwitchTo(SceneType::SceneWillOpen, GetModel<UserModel>().lv.Get()); });

  const auto areas = ui->Below<TapBox>(Sweep::All);
  for (const HomeEntry& entry : HomeEntry::All()) {
    OnButton(entry.button, [&entry] { entry.Enter(); });
    for (const Ref<TapBox>& area : areas) {
      Object& button = area->GetObject();
      if (button.Name() != entry.button) continue;
      doors.push_back({&entry, button, button.Find("Dot"), button.Find("Light")});
      if (entry.guide) guideButtons.emplace_back(this, *entry.guide).Bind(button);
    }
  }
  OnButton("BtnSystemNotice", [this] {
    areNoticesRead = true;
    UpdateBtnsShow();
  });
}

void SceneHome::BindLineUp() {
  OnButton("BtnFormation", [this] { lineUpEditor.EditLineUp(kDrillPlace); });
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  if (!lineUp) return;
  const auto updateHint = [&lineUp = *lineUp] {
    GetModel<UserHintModel>().UpdateHintCorps(lineUp);
  };
  On(lineUp->updateFinish, updateHint);
  On(GetModel<CardLibraryModel>().onAddCard, updateHint);
  On(GetModel<CardLibraryModel>().onRemoveCard, updateHint);
  updateHint();
}

void SceneHome::BindNews() {
  UserModel& user = GetModel<UserModel>();
  const auto showEntries = [this] { UpdateBtnsShow(); };
  On(user.first_status, showEntries);
  On(user.drummer_end_time, showEntries);
  On(user.gsStatus, showEntries);
  On(user.dayRec, showEntries);
  On(user.next_online_reward_time, showEntries);
  On(GetModel<UserBackModel>().UpdateUserBackModel, showEntries);
  On(user.dayRewards, [this](int, int state) { field->setChicken(state); });
  On(user.dicExploreTime, [] { UpdateOverExplore(); });
  On(user.vipLv, [&user](int before, int now) {
    const bool isOffered = !!GetModel<ActivityModel>().GetActivityByTypeOne(ActivityId::GS1);
    if (isOffered && EarnsSignUp(before, now)) user.gsStatus = 1;
  });
  On(GetModel<UserHintModel>().onHint, [this] { UpdateDots(); });
  On(GetLogic<LogicActivity>().onRefreshActivityFinish, [this] { UpdateBadges(); });
  On(GetLogic<LogicUser>().onAnnounced, [this](bool unlockNew) { Unlock(unlockNew); });
  On(GetLogic<LogicNotice>().onNoticeChange, [this] {
    areNoticesRead = false;
    UpdateBtnsShow();
  });

  const auto followChat = [this](Event<PanelName>& news, bool opens) {
    On(news, [this, opens](PanelName panel) {
      if (panel != PanelName::PanelChat) return;
      isChatOpen = opens;
      UpdateBtnsShow();
    });
  };
  followChat(PanelMgr::GetInstance().OnPanelShowStart, true);
  followChat(PanelMgr::GetInstance().OnPanelClosed, false);
}

// --- The ways into the features

void SceneHome::Unlock(bool unlockNew) {
  if (!unlockNew) return UpdateWillOpenLabel();
  UpdateBtnsShow();
  UpdateWillOpenBtn();
}

void SceneHome::UpdateBtnsShow() {
  for (const auto& [entry, button, dot, light] : doors) {
    const bool isPutAway = (areNoticesRead && button->Name() == "BtnSystemNotice") ||
                           (isChatOpen && button->Name() == "BtnChat");
    const bool isShown = !isPutAway && entry->IsShown();
    if (isShown) SetBtnLock(*button, entry->LockLook());
    if (isShown == button->IsActive()) continue;
    button->SetActive(isShown);
    LayOutAgain(*button->Parent());
  }

  constexpr int kMenuMarginX = 40, kMenuMarginY = 36;
  const Grid& menu = *grid1->Get<Grid>();
  const int count = int(menu.Cells().size());
  const int lines = (count + menu.perLine - 1) / menu.perLine;
  menuPlate->SetSize(std::min(count, menu.perLine) * int(std::abs(menu.cellSize.x)) + kMenuMarginX,
                     lines * int(menu.cellSize.y) + kMenuMarginY);
  addIcon->Parent()->SetActive(count > 0);
  UpdateDots();
}

void SceneHome::UpdateDots() {
  for (const auto& [entry, button, dot, light] : doors) {
    if (dot) dot->SetActive(entry->IsDotLit());
    if (light) light->SetActive(entry->IsDotLit());
  }
  formationDot->SetActive(GetModel<UserHintModel>()[hintCorps]);
  addDot->SetActive(!tranGrid1->IsActive() && checkGrid1IsHint());
}

bool SceneHome::checkGrid1IsHint() {
  return std::ranges::any_of(doors, [](const Door& door) {
    const bool isPost = door.entry->hint == hintFriends || door.entry->hint == hintMail;
    return isPost && door.button->IsActive() && door.entry->IsDotLit();
  });
}

void SceneHome::ShowAddMenu(bool show) {
  if (show == tranGrid1->IsActive()) return;
  const Vector3 plus{0}, cross{0, 0, 45};
  tranGrid1->SetActive(show);
  Tween::Turn(*addIcon, show ? cross : plus, {.from = show ? plus : cross, .seconds = 0.1f});
  UpdateDots();
}

// --- What opens next

void SceneHome::UpdateWillOpenBtn() {
  willOpenUnlockInfo = GetWillOpen();
  btnWillOpen->SetActive(willOpenUnlockInfo != nullptr);
  if (!willOpenUnlockInfo) return;
  SetNoticePicture(*willOpenIcon, *willOpenUnlockInfo);
  willOpenName->SetText(willOpenUnlockInfo->name);
  UpdateWillOpenLabel();
}

void SceneHome::UpdateWillOpenLabel() {
  if (!willOpenUnlockInfo) return;
  constexpr int kBeforeWords = 42, kBehindWords = 24;
  willOpenCondition->SetText(GetUnlockConditionDes(*willOpenUnlockInfo, LevelAndPoint) +
                             Text(kThenItOpens));
  willOpenPlate->SetWidth(kBeforeWords + kBehindWords +
                          std::max(willOpenName->Width(), willOpenCondition->Width()));
}

// --- Badges

void SceneHome::UpdateBadges() {
  const ActivityModel& events = GetModel<ActivityModel>();
  activeCardBadge->SetActive(events.CheckHadActiveCard());
  btnDoubleReward->SetActive(events.DoubleReward() &&
                             GetModel<UserModel>().lv >=
                                 DBConfig::GetInt("pve_double_reward_need_lv"));

  const ActivityRecord sale = events.GetActivityByTypeOne(ActivityId::LuckCardDiscount);
  discountBadge->SetActive(sale && sale->end_time() >= ServerNow());
  if (sale) discount->SetText(DiscountText(ToInt(sale->value())));

  if (const ActivityRecord war = events.GetActivityByTypeOne(ActivityId::CountryWar)) {
    warDays->SetText(Text(kSoManyDays, DaysLeft(war->end_time(), ServerNow())));
  }
}

void SceneHome::UpdateDrummerLabel() {
  auto& end = GetModel<UserModel>().drummer_end_time;
  const int64_t left = std::max<int64_t>(UnixSeconds(end.Get()) - ServerNow(), 0);
  labelDrummerTime->SetText(ClockText(left));
  if (left == 0 && end != 0) end = 0;
}

// --- The social network

void SceneHome::SetFacebook(bool show) {
  if (!show && facebook) facebook->Destroy();
  if (!show || facebook) return;
  facebook = Skin::Make("Game/Home/Facebook", ui);
  OnTap(facebook->Child(0), [this] {
    SetFacebookEffect(false);
    SDKInterface::GetInstance().OnClickFacebook();
  });
}

void SceneHome::SetFacebookEffect(bool show) {
  if (!show && aniFb) aniFb->Destroy();
  if (show && facebook && !aniFb) aniFb = Skin::Make("Effects/Home/Beckon", facebook->Child(0));
}

}  // namespace game
