/*
 * Shows what a tapped carriage holds, sells the end of the player's rest, and presents the result
 * of an ambush. Details of a player's carriage come from the server, those of a carriage without a
 * player from a table, and both go through `Show`. `Intercept` then checks the robberies, the
 * protection, the arrival and the player's rest, in this order, before it hands the uid to
 * `startIntercept`. The two result dialogs run their `CloseCallback` when the player leaves them.
 */
#include "features/pvp/intercept/InterceptDialogs.h"

#include "app/text/ListTexts.h"
#include "cards/model/GeneralInfo.h"
#include "features/pvp/model/CarryNPCInfo.h"
#include "features/pvp/model/EscortTables.h"
#include "net/ToItems.h"
#include "net/messages/Arena.pb.h"

namespace game {
namespace {

constexpr TextId kHasArrived{4100};
constexpr TextId kRobbedTooOften{4102}, kStillProtected{4103}, kTooLateForAmbush{4104};

}  // namespace

void PanelInterceptPlayerInfo::OnInitDone() {
  secondUpdateEnabled = true;
  OnButton("Btn", [this] { Intercept(); });
  On(GetModel<EscortModel>().GetInterceptPlayerInfo, [this](const Resinterceptinfo_Pb& reply) {
    // The answer for a carriage that was tapped before may come late.
    if (reply.uid() == horseData.uid) Show(reply, DBConfig::GetString("carry_victim_max_num"));
  });
}

void PanelInterceptPlayerInfo::OnSetArgs(const Args& args) {
  horseData = args.Value<HorseData>(0);
  // The dialog is cached, so the numbers of the carriage shown before must not linger until the
  // answer comes.
  robberies = attackCdTime = 0;
  endTime = horseData.end_time;
  labels->SetActive(false);
  cdLbl->SetActive(false);
  btn->SetActive(!args.Bool(1));
  HorseData::IsNpc(horseData.uid) ? ShowNpc()
                                  : GetLogic<LogicEscort>().GetInterceptInfo(horseData.uid);
}

/// All carriages without a player have the same escort level, and have never been robbed.
void PanelInterceptPlayerInfo::ShowNpc() {
  constexpr int kEscortLevel = 18;
  // The uid is the prefix followed by the id in the table, as `Interceptfield::CreateNPC` builds
  // it.
  const auto npc = Find<CarryNPCInfo>(ToInt(HorseData::BareId(horseData.uid)));
  if (!npc) return Debugger::LogError("获取马车信息失败！");
  // Filled like an answer of the server, so that `Show` serves both. The robberies and the
  // protection are left unset and read as 0.
  Resinterceptinfo_Pb carriage;
  carriage.set_name(npc->name);
  carriage.set_lv(npc->lv);
  carriage.set_c_lv(kEscortLevel);
  carriage.set_c_id(npc->c_id);
  carriage.set_carry_num(npc->num);
  carriage.set_end_time(horseData.end_time);
  if (const GeneralInfo* owner = GeneralInfoList::GetGeneralInfoById(npc->pic)) {
    carriage.set_head(Format("g_{0}", owner->pic));
  }
  Show(carriage, "4");
}

void PanelInterceptPlayerInfo::Show(const Resinterceptinfo_Pb& carriage,
                                    const std::string& mostRobberies) {
  const auto kind = Find<CarryCarriageInfo>(carriage.c_id());
  if (!kind) return Debugger::LogError("获取马车配置失败！");
  robberies = carriage.vic_num();
  endTime = carriage.end_time();
  attackCdTime = carriage.next_vic_time();

  const int share = DBConfig::GetInt("carry_intercept_deduction_num");  // percent for each robber
  // With a share of 10, two robberies and a load of 500, (100 - 20) * 500 / 100 leaves 400.
  // Multiplying first keeps the precision, and 64 bits keep the product from overflowing.
  const int64_t left = (100 - int64_t(share) * robberies) * carriage.carry_num() / 100;
  labels->SetActive(true);
  LblName->SetText(carriage.name());
  LblEscortLv->SetText(Format("（{0}）", carriage.c_lv()));
  LblLv->SetText(carriage.lv());
  LblHorse->SetText(kind->name);
  picture->SetPath(EscortModel::PictureOfCarriage(carriage.c_id()));
  LblSupplyNum->SetText(Format("{0}/{1}", left, carriage.carry_num()));
  LblInterceptTimes->SetText(Format("{0}/{1}", robberies, mostRobberies));
  LblInterceptNum->SetText(NumberText(carriage.carry_num() * 0.1));
  lblHelpName->SetText(carriage.help_name().empty() ? Text(kNoneText) : carriage.help_name());
  portrait.ShowHead(carriage.head());
  portrait.ShowLevel(carriage.lv());
  list.Show(kind->Loot(share));
  // Fills the clocks at once instead of leaving them stale until the next second.
  OnSecondUpdate();
}

void PanelInterceptPlayerInfo::OnSecondUpdate() {
  const int64_t toArrival = endTime - ServerNow(), protection = attackCdTime - ServerNow();
  LblTime->SetText(toArrival < 1 ? Text(kHasArrived) : ClockText(toArrival));
  // An `attackCdTime` of 0 lies far in the past, so the line stays hidden for carriages without
  // protection.
  cdLbl->SetActive(protection >= 0);
  if (protection >= 0) lblCDTime->SetText(ClockText(protection));
}

void PanelInterceptPlayerInfo::Intercept() {
  // Copied before `Close`, because `OnHideFront` empties the member.
  const auto start = startIntercept;
  Close();
  if (robberies >= DBConfig::GetInt("carry_victim_max_num")) return Warn(kRobbedTooOften);
  if (attackCdTime - ServerNow() > 0) return Warn(kStillProtected);
  if (endTime - ServerNow() < 1) return Warn(kTooLateForAmbush);
  // Once the rest is bought off, `SceneIntercept` attacks through `ClearCdTimeToWar`, so `start`
  // isn't passed on to that dialog.
  if (GetModel<EscortModel>().Can_intercept != 1) {
    Open<PanelInterceptCD>();
  } else if (start) {
    start(horseData.uid);
  }
}

void PanelInterceptCD::OnInitDone() {
  secondUpdateEnabled = true;
  CloseOn("BtnCancle");
  OnButton("BtnConfirm", [this] {
    GetLogic<LogicEscort>().ClearInterceptTime();
    Close();
  });
  OnSecondUpdate();
}

void PanelInterceptCD::OnSecondUpdate() {
  const int64_t rest = GetModel<EscortModel>().Next_intercept_time - ServerNow();
  // An hour costs 3600 * 25 / 30720 = 2.93, rounded up to 3 gold. Even a single second costs 1,
  // and a rest that has ended costs 0.
  lblNum->SetText(rest < 1 ? 0 : Carry_clear_intercept_time(float(rest)));
}

void PanelInterceptSuccess::OnInitDone() {
  OnButton("BtnReturn", [this] {
    // The callback is taken out before it runs, so a second tap cannot run it again.
    if (const auto leave = std::exchange(CloseCallback, {})) RunHook(leave);
    Close();
  });
}

void PanelInterceptSuccess::Settle(Player&, const Args&) {
  // `Interceptfield::OnPlayerOver` opens this dialog before it sends `EndWar`, whose answer brings
  // the loot.
  On(GetModel<EscortModel>().EndInterceptWar, [this](const Resendintercept_Pb& reply) {
    lblNum->SetText(reply.carry_num());
    rewardList.Show(ToItems(reply.interceptgetitem()));
  });
}

void PanelInterceptFail::OnInitDone() {
  OnButton("Btn", [this] {
    // Emptied first here too. What the callback does depends on whether the fight was lost or
    // given up.
    if (const auto leave = std::exchange(CloseCallback, {})) RunHook(leave);
    Close();
  });
}

}  // namespace game
