#include "features/rewards/games/PanelTurntable.h"

#include "app/text/OutcomeTexts.h"

namespace game {
namespace {

constexpr TextId<1> kSpinNeedsVip{2209};
constexpr TextId kNoSpinsLeft{2210};
constexpr TextId kAskPayToSpin{4171};
constexpr TextId<1> kWheelWins{4471};
constexpr TextId<4> kTurntableMoment{4205};

std::string TurntableMoment(UnixSeconds moment) {
  const WallTime at = WallTime::OnDevice(moment);
  return Text(kTurntableMoment, at.month, at.day, at.hour, at.Text("mm"));
}

}  // namespace

void PanelTurntable::OnInitDone() {
  OnButton("BtnSpin", [this] { Spin(); });
  On(PointerEvents::Of(*wheel).dragFinished, [this] { Spin(); });
  server.On(Msg::Rspgetluckydial, [this](const Resgetluckydial_Pb& reply) {
    useTimes = reply.use_num();
    hasState = true;
    if (!spin) ShowNextSpin();
    UpdateHint();
  });
  server.On(Msg::Rspdoluckydial, [this](auto& reply) { StartRolling(reply); });
  server.On(Msg::Resusergold_Pb, [this](const Resusergold_Pb& reply) {
    targetGold = reply.gold();
    GetModel<UserModel>().gold = reply.gold() - needAddGold;
  });
  AskEachDay([this] {
    activity = ActivityView(ActivityId::Turntable);
    OnShowDone();
  });
}

void PanelTurntable::OnShowDone() {
  if (!activity) return;
  maxTimes = activity.Value().Int(0);
  time->SetText(TurntableMoment(activity.Start()) + "-" + TurntableMoment(activity.End()));
  server.Send(Msg::Reqgetluckydial);
}

void PanelTurntable::OnDestroyFront() {
  auto* user = Alive<UserModel>();
  if (!user || needAddGold <= 0 || Engine::IsQuitting()) return;
  if (targetGold) user->gold = *targetGold;
  Done(kWheelWins, needAddGold);
}

std::optional<ActivityLuckyInfo> PanelTurntable::NextSpin() const {
  return Find<ActivityLuckyInfo>(useTimes + 1);
}

void PanelTurntable::ShowNextSpin() {
  const auto next = NextSpin();
  maxGet->SetText(next ? next->best_get : 0);
  curCost->SetText(next ? next->need_gold : 0);
  times->SetText(next ? maxTimes - useTimes : 0);
  if (!next) {
    for (int i = 0; i < sectors.Count(); ++i) sectors[i]->SetText(0);
    return;
  }
  needVip->SetText(Text(kSpinNeedsVip, next->need_vip_lv));
  ShowSectors(*next);
}

void PanelTurntable::ShowSectors(const ActivityLuckyInfo& row) {
  for (const TextParts& entry : TextParts::Entries(row.reward)) {
    const int sector = entry.Int(0);
    if (sector >= 1 && sector <= sectors.Count()) sectors[sector - 1]->SetText(entry.Text(1));
  }
}

void PanelTurntable::UpdateHint() {
  const UserModel& user = GetModel<UserModel>();
  const auto next = NextSpin();
  SetRewardDot(hintTurntable, next && user.vipLv >= next->need_vip_lv &&
                                  user.gold >= next->need_gold && useTimes < maxTimes);
}

void PanelTurntable::Spin() {
  if (spin || !hasState) return;
  const UserModel& user = GetModel<UserModel>();
  const auto next = NextSpin();
  if (!next) return Warn(kNoSpinsLeft);
  if (user.vipLv < next->need_vip_lv) return Warn(kVipLevelTooLow);
  if (user.gold < next->need_gold) return Confirm(Text(kAskPayToSpin), [] { OpenCashier(); });
  if (useTimes >= maxTimes) return Warn(kNoSpinsLeft);
  server.Send(Msg::Reqdoluckydial);
}

void PanelTurntable::StartRolling(const Resluckydraw_Pb& reply) {
  useTimes = reply.use_num();
  const auto row = Find<ActivityLuckyInfo>(useTimes);
  if (row) ShowSectors(*row);  // not the one on show, if a new round has begun meanwhile
  needAddGold = row ? row->GoldIn(reply.get_quality()) : 0;
  randomAngle = Random().Int(WheelSpin::kLeastOffset, WheelSpin::kMostOffset);
  spin.emplace(reply.get_quality(), randomAngle);
  unspentTime = 0;
  UpdateHint();
}

/// The wheel moves in fixed steps, so that it turns the same at any frame rate.
void PanelTurntable::OnUpdate() {
  constexpr double kStep = 1.0 / WheelSpin::kStepsPerSecond;
  if (!spin || spin->HasStopped()) return;
  for (unspentTime += Time().FrameTime(); unspentTime > kStep / 2; unspentTime -= kStep) {
    spin->Step();
  }
  wheel->SetEuler({0, 0, spin->Angle()});
  if (!spin->HasStopped()) return;

  winning->SetEuler({0, 0, float(randomAngle)});
  winning->SetActive(true);
  After(1, [this] { ShowWin(); });
}

void PanelTurntable::ShowWin() {
  spin.reset();
  if (targetGold) GetModel<UserModel>().gold = *targetGold;
  ShowRewards(GoldReward(std::exchange(needAddGold, 0)));
  winning->SetActive(false);
  wheel->SetEuler({0, 0, 0});
  ShowNextSpin();
}

}  // namespace game
