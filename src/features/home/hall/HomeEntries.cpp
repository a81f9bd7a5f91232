/*
 * Keeps one fixed table of the home scene's buttons and answers for each row whether the button
 * shows, which lock it wears, whether its dot is lit and what a tap does. The rows hold only
 * constants and plain function pointers; everything that changes, such as the clock, the player's
 * data and the running events, is read anew when a question is asked. A caller therefore has to
 * ask again after a change, as nothing here reports one.
 */
#include "features/home/hall/HomeEntries.h"

#include "features/activities/model/ActivityModel.h"
#include "features/activities/model/UserBackModel.h"
#include "features/home/model/HomeWindows.h"
#include "features/rewards/model/OnlineRewardInfo.h"
#include "features/rewards/model/RewardInfo.h"
#include "features/state_war/LogicStateWars.h"
#include "net/messages/Shops.pb.h"
#include "player/LogicNotice.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

constexpr TextId kDrummerHasLeft{2208};

constexpr int kVipPage = 0, kRechargePage = 1;
// Each number serves twice: as the argument that the hub scene is opened with and as the id under
// which RankingShows finds the reward row.
constexpr int kScoreRanking = 12, kStarRanking = 13, kGuildRanking = 14;  // rows of the hub
constexpr int kFirstChargeClaimed = 2;

const UserModel& Lord() { return GetModel<UserModel>(); }

// The kind is a template argument because isWanted is a plain function pointer and cannot carry
// captured values. Both ends of the period count as running, and an event that the model does not
// have is not running.
template <ActivityId kind>
bool EventRuns() {
  const ActivityRecord event = GetModel<ActivityModel>().GetActivityByTypeOne(kind);
  return event && event->start_time() <= ServerNow() && ServerNow() <= event->end_time();
}

// Differs from EventRuns in leaving the period to RunsOrJustEnded, so that a button can outlast
// the end of its event.
template <ActivityId kind>
bool EventLingers() {
  const ActivityRecord event = GetModel<ActivityModel>().GetActivityByTypeOne(kind);
  return event && RunsOrJustEnded(event->start_time(), event->end_time(), ServerNow());
}

// The day handed to IsRankingDay is the row's own plus a configured one: moreTime 3 and a setting
// of 7 give 10, counted with the server's opening day. Without a reward row the ranking stays
// hidden.
bool RankingShows(int hubRow, const char* daysSetting) {
  const RewardInfo* row = RevenueRewardInfoList::GetRewardInfo(hubRow);
  return row && IsRankingDay(Lord().open_server_day, row->moreTime + DBConfig::GetInt(daysSetting),
                             ServerNow());
}

bool HasOnlineRewards() {
  return IsInFirstDays(Lord().register_time, OnlineRewardInfoList::GetOnlineReardMaxDay(),
                       ServerNow());
}

// The end itself no longer counts: at the very moment of drummer_end_time the drummer is gone.
bool IsDrummerHere() { return ServerNow() < Lord().drummer_end_time.Get(); }

// The time is checked again because the button may still be on screen when the drummer leaves. The
// row is ShowOnly, so Enter skips the unlock check and it has to happen here; coming second, it
// lets a player who is too late hear that reason first.
void VisitDrummer() {
  if (!IsDrummerHere()) return Warn(kDrummerHasLeft);
  if (CheckUnlock(UnlockId::Drummer, true)) SwitchTo(SceneType::SceneDrummerShop);
}

// A UnionId of 0 means no guild, and such a player goes to SceneAddCorps. The target in the row
// then serves only IsShown.
void VisitGuild() {
  SwitchTo(Lord().UnionId != 0 ? SceneType::SceneArmGroupMgr : SceneType::SceneAddCorps);
}

// Enter does nothing more once a row has its own function, so this one must open the panel itself
// besides putting out the dot.
void OpenHomeChat() {
  GetModel<UserHintModel>().Set(hintChat, false);
  Open(PanelName::PanelChat);
}

// Fields must be named in the order in which HomeEntry declares them, and those left out keep
// their defaults. A row with hintNeedsUnlock must also name an unlock, because IsDotLit reads it
// without asking. Functions given to isWanted and enter may not capture anything.
std::vector<HomeEntry> ListHomeEntries() {
  using enum SceneType;
  using enum PanelName;
  using enum BtnId;
  using Id = UnlockId;
  // clang-format off
  return {
    // The player
    {.button = "BtnHead", .target = PanelHead, .hint = hintUserHead},
    {.button = "BtnvipBG", .target = ScenePay, .arg = kVipPage, .guide = SceneHome_VIP},
    {.button = "BtnGetMoney", .target = ScenePay, .arg = kRechargePage},

    // The menu behind the plus
    {.button = "BtnFriends", .target = SceneFriends, .unlock = Id::Friends, .hint = hintFriends,
     .guide = SceneHome_Friends},
    {.button = "BtnMail", .target = SceneMail, .hint = hintMail},
    {.button = "BtnRank", .target = SceneRank, .unlock = Id::Rank, .setting = "RankOpen"},
    {.button = "BtnHandbook", .target = SceneHandbook, .unlock = Id::Handbook,
     .guide = SceneHome_Handbook},
    {.button = "BtnMastery", .target = SceneMastery, .unlock = Id::Mastery,
     .setting = "MasteryOpen"},
    {.button = "BtnSoulShop", .target = SceneSoulShop, .unlock = Id::SoulShop,
     .hint = hintSoulShop},
    {.button = "BtnEnchant", .target = SceneEnchant, .unlock = Id::Enchant},
    {.button = "BtnStarMansion", .target = SceneStarMansion, .unlock = Id::StarMansion,
     .hint = hintStarMansion, .hintNeedsUnlock = true, .guide = SceneHome_StarMansion},
    {.button = "BtnForge", .target = SceneForge, .unlock = Id::Forge, .hint = hintForge},

    // The lanterns
    {.button = "BtnCountryWar", .target = SceneStateWar, .unlock = Id::CountryWar,
     .isWanted = EventRuns<ActivityId::CountryWar>,
     .enter = [] { GetLogic<LogicStateWars>().SceneTostatewar(); }},
    {.button = "BtnFirstCharge", .target = SceneFirstCharge,
     .isWanted = [] { return Lord().first_status != kFirstChargeClaimed; },
     .hint = hintFirstReCharge},
    {.button = "BtnReward", .target = SceneRevenueRewardEntry, .unlock = Id::Reward,
     .hint = hintRevenueReward, .guide = SceneHome_Activity},
    {.button = "BtnGift", .target = SceneWealRewardEntry, .unlock = Id::Reward,
     .guard = HomeEntry::ClickOnly, .hint = hintWealReward, .guide = SceneHome_BeneFit},
    {.button = "BtnLuckCat", .target = SceneLuckyCat, .unlock = Id::LuckCat, .hint = hintLuckCat,
     .guide = SceneHome_LuckCat},
    {.button = "BtnSign", .target = SceneSign, .unlock = Id::Sign, .hint = hintSigIn,
     .hintNeedsUnlock = true},
    {.button = "BtnOnlineReward", .target = SceneOnlineReward, .isWanted = HasOnlineRewards,
     .hint = hintOnlineReward, .guide = SceneHome_OnlineReward},
    {.button = "BtnDrummer", .target = SceneDrummerShop, .unlock = Id::Drummer,
     .guard = HomeEntry::ShowOnly, .isWanted = IsDrummerHere, .enter = VisitDrummer},
    {.button = "BtnSystemNotice", .target = PanelCallBoard,
     .isWanted = [] { return !GetLogic<LogicNotice>().systemNoticeList1().empty(); }},
    {.button = "BtnScoreRank", .target = SceneRevenueRewardEntry, .arg = kScoreRanking,
     .isWanted = [] { return RankingShows(kScoreRanking, "activity_corps_score_day"); }},
    {.button = "BtnStarRank", .target = SceneRevenueRewardEntry, .arg = kStarRanking,
     .isWanted = [] { return RankingShows(kStarRanking, "activity_star_num_day"); }},
    {.button = "BtnUnionRank", .target = SceneRevenueRewardEntry, .arg = kGuildRanking,
     .isWanted = [] { return RankingShows(kGuildRanking, "activity_union_lv_day"); }},
    {.button = "BtnShare", .target = SceneShare, .isWanted = EventRuns<ActivityId::Share>},
    {.button = "BtnGs1", .target = PanelGSActivity, .arg = 1,
     .isWanted = [] { return Lord().gsStatus == 1; }},
    {.button = "BtnGs2", .target = PanelGSActivity, .arg = 2,
     .isWanted = [] { return Lord().gsStatus == 2; }},
    {.button = "BtnSalePay", .target = SceneSalePayGold,
     .isWanted = [] { return Lord().dayRec == 1; }},
    {.button = "BtnUserBack", .target = PanelGamersRegression,
     .isWanted = [] { return GetModel<UserBackModel>().is_back; }},
    {.button = "BtnTimeLimited", .target = SceneTimeLimited, .unlock = Id::TimeLimited,
     .isWanted = EventLingers<ActivityId::TimeLimited>, .guide = SceneHome_TimeLimited},
    {.button = "BtnCarnival", .target = SceneCarnivalReward,
     .isWanted = EventLingers<ActivityId::CarnivalReward>},

    // The right side
    {.button = "BtnEscort", .target = SceneEscort, .unlock = Id::Escort, .hint = hintEscort,
     .guide = SceneHome_Escort},
    {.button = "BtnActivity", .target = SceneActivity, .unlock = Id::Activity, .hint = hintWar,
     .guide = SceneHome_War},
    {.button = "BtnBattle", .target = SceneBattle, .unlock = Id::Battle, .guide = SceneHome_Battle},

    // The left side
    {.button = "BtnDailyTask", .target = SceneDaily, .unlock = Id::DailyTask, .hint = hintDaily,
     .guide = SceneHome_DailyTask},
    {.button = "BtnBestking", .target = SceneArena, .unlock = Id::Arena,
     .guard = HomeEntry::ShowOnly, .guide = SceneHome_Arena,
     .enter = [] { Open(PanelArenaSelect); }},
    {.button = "BtnChat", .target = PanelChat, .unlock = Id::Chat, .guard = HomeEntry::ClickOnly,
     .hint = hintChat, .hintNeedsUnlock = true, .enter = OpenHomeChat},

    // The rail
    {.button = "BtnGeneral", .target = SceneCardLibrary, .hint = hintGeneral,
     .guide = SceneHome_General},
    {.button = "BtnLuckyCard", .target = SceneLuckyCard, .unlock = Id::LuckyCard,
     .hint = hintLuckyCard, .guide = SceneHome_LuckyCard},
    {.button = "BtnGoddess", .target = SceneGoddess, .unlock = Id::Goddess,
     .setting = "GoddessOpen", .hint = hintGoddess, .hintNeedsUnlock = true,
     .guide = SceneHome_Goddess},
    {.button = "BtnDivineTroops", .target = SceneDivineTroops, .arg = 0,
     .unlock = Id::DivineTroops},
    {.button = "BtnWarehouse", .target = SceneWarehouse},
    {.button = "BtnUnion", .target = SceneArmGroupMgr, .unlock = Id::Union, .hint = hintArmGroup,
     .guide = SceneHome_Union, .enter = VisitGuild},
    {.button = "BtnShop", .target = SceneShopEntry, .unlock = Id::Shop,
     .guard = HomeEntry::ShowOnly, .guide = SceneHome_Shop},
    {.button = "BtnAchievement", .target = SceneAchievement, .unlock = Id::Achievement,
     .hint = hintAchievement, .guide = PanelHead_Achievement},
    {.button = "BtnCity", .target = SceneCity, .unlock = Id::City, .setting = "CityOpen"},
    {.button = "BtnCampaign", .target = ScenePveMain, .hint = hintCampaign,
     .guide = SceneHome_PveMain},
  };
  // clang-format on
}

}  // namespace

// The table is built on the first call and never altered afterwards, so the span stays valid until
// the program ends.
std::span<const HomeEntry> HomeEntry::All() {
  static const std::vector<HomeEntry> all = ListHomeEntries();
  return all;
}

// All conditions must hold. CheckUnlockShow is a different question from CheckUnlock, so a button
// can show while its feature is still locked; LockLook then gives it a mark. A ClickOnly row skips
// that question and shows before it is unlocked.
bool HomeEntry::IsShown() const {
  // The target holds one of two enum types, and the visit asks for the screen with whichever it
  // is.
  if (!std::visit([](auto name) { return Screens::All().Has(name); }, target)) return false;
  if (unlock && guard != ClickOnly && !CheckUnlockShow(*unlock)) return false;
  if (setting && ClientConfig::GetInt(setting, 1) != 1) return false;
  return !isWanted || isWanted();
}

// A ClickOnly row gets 0 even while Enter would still refuse the tap, whereas a ShowOnly row does
// wear its lock.
int HomeEntry::LockLook() const {
  if (!unlock || guard == ClickOnly || CheckUnlock(*unlock)) return 0;
  return Find<UnlockInfo>(int(*unlock))->showLock;
}

// Without hintNeedsUnlock the dot can light up on a feature that is still locked. The hint is
// tested first because the model is indexed with its value.
bool HomeEntry::IsDotLit() const {
  return hint && GetModel<UserHintModel>()[*hint] && (!hintNeedsUnlock || CheckUnlock(*unlock));
}

// For a ShowOnly row the unlock is not checked here, which leaves it to what opens next, as with
// VisitDrummer or the arena's choice panel. A row's own function gets no argument, so arg matters
// only when the target is opened.
void HomeEntry::Enter() const {
  if (unlock && guard != ShowOnly && !CheckUnlock(*unlock, true)) return;
  if (enter) return enter();
  // This tests whether an argument is present, not its value: kVipPage is 0 and is still passed
  // on, while the mail button passes none.
  const Args args = arg ? Args(*arg) : Args();
  if (const auto* scene = std::get_if<SceneType>(&target)) {
    SceneMgr::GetInstance().SwitchingScene(*scene, args);
  } else {
    PanelMgr::GetInstance().ShowPanel(std::get<PanelName>(target), args);
  }
}

}  // namespace game
