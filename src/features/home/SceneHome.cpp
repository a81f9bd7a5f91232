#include "features/home/SceneHome.h"

#include <variant>

#include "app/assets/ResourceMgr.h"
#include "app/session/Session.h"
#include "battle/model/CorpsListModel.h"
#include "cards/model/CardLibraryModel.h"
#include "features/activities/model/ActivityModel.h"
#include "features/activities/model/UserBackModel.h"
#include "net/messages/Battle.pb.h"
#include "player/LogicNotice.h"
#include "player/LogicUser.h"
#include "player/model/Unlock.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/common/BoxTopTitle.h"
#include "ui/generals/HeadText.h"
#include "ui/lists/Row.h"

namespace game {
namespace {

constexpr int kVipPage = 0, kRechargePage = 1;
constexpr int kDrillPlace = 2;  // where the line-up stands while it is edited

/// A way into a feature. It shows once the feature's scene or dialog exists.
struct Entry {
  const char* button;
  std::variant<SceneType, PanelName> target;
  std::optional<UnlockId> unlock = {};
  std::optional<Hint> hint = {};  // its red dot
  std::optional<int> arg = {};
  bool isPicture = false;        // shows something of the player, too, and so is always there
  bool (*isWanted)() = nullptr;  // asked when there may be nothing behind it

  bool Exists() const {
    return std::visit([](auto name) { return Screens::All().Has(name); }, target);
  }
  bool IsShown() const {
    if (isPicture) return true;
    return Exists() && (!unlock || CheckUnlockShow(*unlock)) && (!isWanted || isWanted());
  }
  void Enter() const {
    if (!Exists() || (unlock && !CheckUnlock(*unlock, true))) return;
    const Args args = arg ? Args(*arg) : Args();
    if (const auto* scene = std::get_if<SceneType>(&target)) {
      SceneMgr::GetInstance().SwitchingScene(*scene, args);
    } else {
      PanelMgr::GetInstance().ShowPanel(std::get<PanelName>(target), args);
    }
  }
};

bool HasNotices() { return !GetLogic<LogicNotice>().systemNoticeList1().empty(); }

bool HasLimitedDraw() {
  return GetModel<ActivityModel>().CheckActivityActive(ActivityId::TimeLimited);
}

bool HasCarnival() {
  return GetModel<ActivityModel>().CheckActivityActive(ActivityId::CarnivalReward);
}
bool HasGoldSale() { return GetModel<UserModel>().dayRec == 1; }
bool IsWelcomedBack() { return GetModel<UserBackModel>().is_back; }
bool HasDrummer() { return ServerNow() < GetModel<UserModel>().drummer_end_time.Get(); }

using enum SceneType;
using enum PanelName;

const Entry entries[] = {
    {.button = "BtnHead", .target = PanelHead, .hint = hintUserHead, .isPicture = true},
    {.button = "BtnvipBG", .target = ScenePay, .arg = kVipPage, .isPicture = true},
    // Below
    {.button = "BtnGeneral", .target = SceneCardLibrary, .hint = hintGeneral},
    {.button = "BtnGoddess", .target = SceneGoddess, .unlock = UnlockId::Goddess},
    {.button = "BtnDivineTroops", .target = SceneDivineTroops, .unlock = UnlockId::DivineTroops},
    {.button = "BtnWarehouse", .target = SceneWarehouse},
    {.button = "BtnShop", .target = SceneShopEntry, .unlock = UnlockId::Shop},
    {.button = "BtnCity", .target = SceneCity, .unlock = UnlockId::City},
    {.button = "BtnCampaign", .target = ScenePveMain, .hint = hintCampaign},
    // Above
    {.button = "BtnSystemNotice", .target = PanelCallBoard, .isWanted = HasNotices},
    {.button = "BtnGetMoney", .target = ScenePay, .arg = kRechargePage},
    {.button = "BtnSystemSet", .target = PanelSystemSet},
    {.button = "BtnHelp", .target = PanelHelp},
    {.button = "BtnLuckyCard",
     .target = SceneLuckyCard,
     .unlock = UnlockId::LuckyCard,
     .hint = hintLuckyCard},
    {.button = "BtnTimeLimited",
     .target = SceneTimeLimited,
     .unlock = UnlockId::TimeLimited,
     .isWanted = HasLimitedDraw},
    {.button = "BtnCarnival", .target = SceneCarnivalReward, .isWanted = HasCarnival},
    {.button = "BtnSalePay", .target = SceneSalePayGold, .isWanted = HasGoldSale},
    {.button = "BtnUserBack", .target = PanelGamersRegression, .isWanted = IsWelcomedBack},
    {.button = "BtnDrummer", .target = SceneDrummerShop, .isWanted = HasDrummer},
    // At the sides
    {.button = "BtnActivity",
     .target = SceneActivity,
     .unlock = UnlockId::Activity,
     .hint = hintWar},
    {.button = "BtnDailyTask",
     .target = SceneDaily,
     .unlock = UnlockId::DailyTask,
     .hint = hintDaily},
    {.button = "BtnChat", .target = PanelChat, .unlock = UnlockId::Chat, .hint = hintChat},
    {.button = "BtnSoulShop",
     .target = SceneSoulShop,
     .unlock = UnlockId::SoulShop,
     .hint = hintSoulShop},
    {.button = "BtnMail", .target = SceneMail, .hint = hintMail},
};

}  // namespace

void SceneHome::OnInitDone() {
  purses->GetOrAttach<BoxTopTitle>();
  yardPlace->GetOrAttach<HomeYard>();
  BindPlayer();
  BindLineUp();
  BindEntries();
}

void SceneHome::OnShowDone() {
  GetModel<UserHintModel>().UpdateHintOnlineReward();
  GetModel<UserHintModel>().UpdateHintSoulShop();
  UpdateEntries();
}

// --- The line-up

void SceneHome::BindLineUp() {
  OnButton("BtnFormation", [this] { lineUpEditor.EditLineUp(kDrillPlace); });
  const auto lineUp = GetModel<CorpsListModel>().GetCorpsModel(CorpsType::PVE);
  if (!lineUp) return;
  const auto show = [this, lineUp = lineUp.get()] {
    UserHintModel& hints = GetModel<UserHintModel>();
    hints.UpdateHintCorps(*lineUp);
    formationDot->SetActive(hints[hintCorps]);
    labelCorpsScore->SetText(lineUp->score);
  };
  On(lineUp->score, show);
  On(lineUp->updateFinish, show);
  On(GetModel<CardLibraryModel>().onAddCard, show);
  On(GetModel<CardLibraryModel>().onRemoveCard, show);
  show();
}

// --- The ways into the features

void SceneHome::BindEntries() {
  for (const Entry& entry : entries) OnButton(entry.button, [&entry] { entry.Enter(); });
  On(GetModel<UserHintModel>().onHint, [this](Hint, bool) { UpdateEntries(); });
  On(GetLogic<LogicUser>().onAnnounced, [this] { UpdateEntries(); });
  On(GetLogic<LogicNotice>().onNoticeChange, [this] { UpdateEntries(); });
}

void SceneHome::UpdateEntries() {
  const UserHintModel& hints = GetModel<UserHintModel>();
  for (const Ref<TapBox>& area : skin()->Below<TapBox>(Sweep::All)) {
    Object& button = area->GetObject();
    const auto entry = std::ranges::find(entries, button.Name(), &Entry::button);
    if (entry == std::end(entries)) continue;
    button.SetActive(entry->IsShown());
    LayOutAgain(*button.Parent());
    if (const Ref<Object> dot = button.Find("Dot")) {
      dot->SetActive(entry->hint && hints[*entry->hint]);
    }
  }
}

// --- The player

void SceneHome::BindPlayer() {
  UserModel& user = GetModel<UserModel>();
  const auto showName = [this, &user] { labelNickName->SetText(user.name); };
  const auto showLevel = [this, &user] { labelLv->SetText(user.lv); };
  const auto showVip = [this, &user] { vipLv->SetText(Format("VIP {0}", user.vipLv.Get())); };
  const auto showHead = [this, &user] {
    const int picture = HeadText::Parse(user.headString.Get()).id;
    if (picture > 0) {
      ResourceMgr::SetUISprite(head, ResourceType::IconGHead, std::to_string(picture));
    }
  };
  On(user.rechangeName, showName);
  On(user.lv, showLevel);
  On(user.vipLv, showVip);
  On(user.headString, showHead);
  showName();
  showLevel();
  showVip();
  showHead();
}

}  // namespace game
