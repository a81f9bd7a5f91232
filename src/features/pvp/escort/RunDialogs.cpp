#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "features/guild/LogicArmGroup.h"
#include "features/pvp/escort/EscortWidgets.h"
#include "features/pvp/model/EscortTables.h"
#include "login/model/Vipinfo.h"
#include "net/ToItems.h"
#include "net/messages/Arena.pb.h"
#include "player/model/UserModel.h"

// The carriage under way and at its goal, the player's escort level, and the country's bonus.

namespace game {
namespace {

constexpr TextId kBonusIsOnAlready{4096}, kTooLittleGoldForBonus{4097};
constexpr TextId kWithoutHelper{4099};

/// What the carriage on the road holds, and what it will bring.
class PanelEscortInfo final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelEscortInfo, "Game/Escort/PanelEscortInfo", CenterScaleBigNomal);

 private:
  void OnInitDone() override {
    CloseOn("Btn");
    On(GetModel<EscortModel>().GetCarryInfo, [this](const Rescarryinfo_Pb& run) {
      carryNum->SetText(run.carry_num());
      helpName->SetText(run.help_name().empty() ? Text(kWithoutHelper) : run.help_name());
      c_id = run.c_id();
      escortList.Show(SuppliesOf(run.task()));
      // This is asked only now: its answer draws the rewards, and would otherwise race with this
      // one.
      GetLogic<LogicArmGroup>().GetUnionTechEft();
    });
    On(GetModel<ArmGroupModel>().ReceivedUserTechEft, [this] {
      if (const auto carriage = Find<CarryCarriageInfo>(c_id))
        rewardItemList.Show(carriage->Rewards());
    });
    GetLogic<LogicEscort>().GetCarryInfo();
  }

  int c_id = 0;

  Part<Label> carryNum{this, "Num"};
  Part<Label> helpName{this, "HelpName"};
  ItemStrip escortList{this, "ResourceList", kEscortGrid};
  ItemStrip rewardItemList{this, "RewardList", kEscortGrid};
};

/// Unloads the carriage as soon as it opens, and shows what that has brought.
class PanelEscortComplete final : public PvpDialog {
 public:
  static constexpr DialogSpec spec = SpecOf(PanelName::PanelEscortComplete,
                                            "Game/Escort/PanelEscortComplete", CenterScaleBigNomal);

 private:
  void OnInitDone() override {
    CloseOn("Btn");
    On(GetModel<EscortModel>().EndCarry, [this](const Resendcarry_Pb& reply) {
      carryNum->SetText(reply.add_num());
      rewardIconList.Show(ToItems(reply.carryreward()));
    });
    robbed->SetActive(GetModel<EscortModel>().Vic_num > 0);
    GetLogic<LogicEscort>().EndCarry();
  }

  Part<Label> carryNum{this, "Num"};
  Part<Object> robbed{this, "Robbed"};
  ItemStrip rewardIconList{
      this, "RewardList", {.perLine = 5, .showName = true, .pivot = Pivot::Center}};
  GuideButton guideDone{this, BtnId::PanelEscortComplete_Done, "Btn"};
};

/// The player's escort level, with the ways to those who have helped and robbed him.
class PanelUserEscortInfo final : public PvpDialog {
 public:
  static constexpr DialogSpec spec = SpecOf(PanelName::PanelUserEscortInfo,
                                            "Game/Escort/PanelUserEscortInfo", CenterScaleBigNomal);

 private:
  void OnInitDone() override {
    OnButton("BtnInvate", [] { Open(PanelName::PanelInviteFriend); });
    OnButton("BtnIntercept", [] { Open(PanelName::PanelBeIntercept); });
  }

  void OnSetArgs(const Args&) override {
    constexpr int kBarLength = 292;
    const UserModel& user = GetModel<UserModel>();
    const EscortModel& escort = GetModel<EscortModel>();
    lblName->SetText(user.name);
    lblUserLv->SetText(user.lv);
    lblEscortLv->SetText(escort.Lv);
    lblExp->SetText(Format("{0}/{1}", escort.Exp, escort.Need_exp));
    const int width = BarWidth(escort.Exp, escort.Need_exp, kBarLength);
    bar->SetWidth(width);
    bar->GetObject().SetActive(width > 0);
  }

  Part<Label> lblName{this, "Name"};
  Part<Label> lblUserLv{this, "UserLv"};
  Part<Label> lblEscortLv{this, "EscortLv"};
  Part<Label> lblExp{this, "Exp"};
  Part<Sprite> bar{this, "Bar/Value"};
};

/// Sells the country's bonus on all escorts. Argument 0: the seconds that one still lasts.
class PanelCallWealth final : public PvpDialog {
 public:
  static constexpr DialogSpec spec =
      SpecOf(PanelName::PanelCallWealth, "Game/Escort/PanelCallWealth");

 private:
  /// Returns 0 if no level has the right.
  static int GetOpenWealthVipLv() {
    int lowest = 0;
    for (const Vipinfo& vip : VipInfoList::GetVipList()) {
      if (vip.carry_country_add && (lowest == 0 || vip.lv < lowest)) lowest = vip.lv;
    }
    return lowest;
  }

  void OnInitDone() override {
    CloseOn("BtnCancle");
    OnButton("BtnOk", [this] { Buy(); });
    lblVip->SetText(Format("（vip{0}）", GetOpenWealthVipLv()));
    lblTime->SetText(DBConfig::GetString("carry_country_add_time") + Text(kShortMinutes));
    lblCost->SetText(price);
  }

  void Buy() {
    const UserModel& user = GetModel<UserModel>();
    const int wealthEndTime = args().Int(0);
    if (user.vipLv < GetOpenWealthVipLv()) return Warn(kVipLevelTooLow);
    if (wealthEndTime >= 1) return Warn(kBonusIsOnAlready);
    if (user.gold < price) return Warn(kTooLittleGoldForBonus);
    GetLogic<LogicEscort>().OpenCountryAdd();
    Close();
  }

  const int price = DBConfig::GetInt("carry_country_add_need_gold");

  Part<Label> lblVip{this, "Lbvip"};
  Part<Label> lblTime{this, "Time"};
  Part<Label> lblCost{this, "Cost"};
};

}  // namespace

void AddEscortRunDialogs(Screens& screens) {
  screens.Add<PanelEscortInfo, PanelEscortComplete, PanelUserEscortInfo, PanelCallWealth>();
}

}  // namespace game
