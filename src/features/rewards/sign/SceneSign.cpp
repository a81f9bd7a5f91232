#include "features/rewards/sign/SceneSign.h"

#include "app/sound/SoundMgr.h"
#include "app/text/UnitTexts.h"
#include "app/time/TimeMgr.h"
#include "engine/motion/Tween.h"
#include "features/home/LogicCity.h"
#include "features/rewards/LogicSign.h"
#include "ui/common/LogicCommon.h"

namespace game {
namespace {

constexpr TextId<1> kDoubledFromVip{2197};
constexpr TextId kAskMakeUpDay{2198};
constexpr TextId kSignTitle{2199};
constexpr TextId<1> kChestOpensAfter{2200};

int DayOfMonthNow() { return WallTime::OnDevice(ServerNow()).day; }

std::string InSignGold(int number) { return Format("[edd365]{0}[-]", number); }

}  // namespace

void ItemSign::SetData(const SignInfo& day) {
  face->SetActive(!day.isnull());
  SetShaking(day.isDay && !day.sign);
  if (day.isnull()) return;

  face->Parent()->SetName(Format("Day{0}", day.day));
  title->SetText(day.day);
  itemGrid.Show(Items{day.item});
  ground->SetSpriteName(day.sign ? "row-done" : day.isDay ? "row-ready" : "row");
  bgHL->SetActive(day.isDay);
  bgHL->Get<TapBox>()->SetEnabled(!day.sign);
  tick->SetActive(day.sign);
  supply->SetActive(day.supply);
  vip->SetActive(day.vip != 0);
  vipValue->SetText(Text(kDoubledFromVip, day.vip));
}

void ItemSign::SetShaking(bool value) {
  swing.Cancel();
  if (const auto turning = Tween::Find(*face, TweenKind::Rotation)) turning->Destroy();
  face->SetEuler({0, 0, 0});
  if (!value) return;

  const float angle = (2 + Random().Float()) * (Random().Int(0, 1) == 0 ? 1.0f : -1.0f);
  swing = Every(0, 0.065, [this, angle = angle]() mutable {
    angle = -angle;
    Tween::Turn(*face, {0, 0, angle}, {.from = Vector3(0), .seconds = 0.06f});
  });
}

void SceneSign::OnInitDone() {
  LogicCommon::CreateSceneTopTitle(*skin(), Text(kSignTitle));
  OnButton("BtnSign", [this] { SignToday(); });
  On(tabs.selected, [this](int page) { ShowPage(page); });
  tabs.Select(Calendar);

  SignModel& model = GetModel<SignModel>();
  const auto onGranted = [this](auto& event, void (SceneSign::*take)(int)) {
    On(event, [this, take](const Reqonlyday_Pb& asked, const Rescommon_Pb& reply) {
      if (month && reply.is_ok() == 1) (this->*take)(asked.day());
    });
  };
  On(model.UpdateUserSignInfo, [this](const Resserversign_Pb& reply) { TakeMonth(reply); });
  On(model.ReqSigning, [this](const Rescommon_Pb& reply) {
    if (month && reply.is_ok() == 1) TakeSigned(DayOfMonthNow());
  });
  onGranted(model.ReqOnlyDay, &SceneSign::TakeSigned);
  onGranted(model.ResUseCountDay, &SceneSign::TakeChest);
  onGranted(model.ReqVipSigning, &SceneSign::TakeVipDay);

  OnDayTurn(*this, [] { GetLogic<LogicSign>().GetSignInfo(); });
  GetLogic<LogicSign>().GetSignInfo();
}

void SceneSign::TakeMonth(const Resserversign_Pb& reply) {
  month.emplace(reply, WallTime::OnDevice(ServerNow()), user.register_time);
  currMoth->SetText(month->first.month);
  ShowProgress();
  SetVipSignTip();
  tabs.Select(Calendar);
  ShowPage(Calendar);
  generalShows = After(0.5, [this, general = reply.month_general()] { SetGen(general); });
}

void SceneSign::ShowPage(int page) {
  if (!month) return tabs.Select(Calendar);
  nomalPanel->SetActive(page == Calendar);
  vipPanel->SetActive(page == VipDays);
  if (page == Calendar) return ShowWeeks();
  vipDays.Show(int(month->vipItemdatas.size()),
               [this](VipItemSign& row, int index) { FillVipDay(row, index + 1); });
}

void SceneSign::SetGen(int generalId) {
  const GeneralInfo* general = GeneralInfoList::GetGeneralInfoById(generalId);
  if (!general) return;
  mName->SetText(general->name);
  mCamp->GetObject().SetActive(true);
  mCamp->SetSpriteName(Format("label_13_{0}", general->country));
  mProfessional->SetSpriteName(Format("label_14_{0}", int(general->profession)));
  if (!preview) {
    preview = LogicCommon::CreateGPreview(false, false);
    preview->GetObject().PutUnder(*gen);
    preview->SetScale(1.3f);
    preview->SetDepth(2);
  }
  preview->SetGeneralByGId(general->id, true);
  skills.Show(*general, DBConfig::GetInt("HandBookSkillLv"));
}

/// The purses get the plain amounts at once; the server's totals bring the city's share.
void SceneSign::Receive(Items rewards) {
  CreditPlayer(rewards);
  LogicCity::AffectItemDatas(rewards);
  ShowRewards(rewards);
}

// --- The calendar

void SceneSign::ShowWeeks() {
  weeks.Show(
      month->cells, [this](ItemSign& cell, const SignInfo& day) { FillDay(cell, day); },
      float(month->FirstWeek()));
}

void SceneSign::FillDay(ItemSign& cell, const SignInfo& day) {
  cell.SetData(day);
  cell.OnTap(cell.bgHL, [this] {
    Service<SoundMgr>().PlaySound("UI/Btn_draw");
    SignToday();
  });
  cell.OnTap(cell.supply, [this, day = day.day] {
    ConfirmPay(Text(kAskMakeUpDay), DBConfig::GetInt("sign_over_sign_need_gold"),
               [day] { GetLogic<LogicSign>().GetOnlyDay(day); });
  });
}

void SceneSign::ShowProgress() {
  signLabel->SetText(Text(kSoManyDays, InSignGold(month->countDay)));
  progressBar->SetValue(float(month->countDay) / SignMonth::MaxCountSign);

  int ready = 0;
  chests.Show(std::span(SignMonth::kChests), [&](Chest& chest, int days) {
    const bool isReady = month->IsChestReady(days);
    const char* look = isReady ? "" : month->countDay < days ? "_d" : "_o";
    chest.icon->SetSpriteName(Format("label_chest_{0}{1}", chest.index, look));
    chest.glow->SetActive(isReady);
    PointerEvents::Of(chest.icon->GetObject()).onPress = [this, days](bool isHeld) {
      PressChest(days, isHeld);
    };
    ready += isReady;
  });

  const SignInfo* today = month->Today();
  const bool maySign = today && !today->sign;
  btnSign->SetActive(maySign);
  btnSignDone->SetActive(!maySign);
  if (today) user.sign_day = today->sign;
  user.sign_count = ready;
  calendarDot->SetActive(ready > 0 || !user.sign_day);
}

void SceneSign::SignToday() {
  const SignInfo* today = month->Today();
  if (today && !today->sign) GetLogic<LogicSign>().Signing();
}

void SceneSign::TakeSigned(int day) {
  SignInfo* cell = month->Day(day);
  if (!cell || cell->sign) return GetLogic<LogicSign>().GetSignInfo();  // the day has just turned
  month->Sign(*cell);
  ShowProgress();
  weeks.Refresh(month->cells);
  Receive({cell->RewardFor(user.vipLv)});
}

void SceneSign::PressChest(int days, bool isHeld) {
  if (!isHeld) return dayRewardPanel->SetActive(false);
  if (month->IsChestReady(days)) return GetLogic<LogicSign>().GetUseCountDayReward(days);
  if (month->countDaysReward.contains(days)) return;
  dayRewardPanel->SetActive(true);
  rewardLabel->SetText(Text(kChestOpensAfter, InSignGold(days)));
  chestItems.Show(SignMonth::ChestReward(days));
}

void SceneSign::TakeChest(int days) {
  month->countDaysReward.insert(days);
  ShowProgress();
  Items rewards = SignMonth::ChestReward(days);
  LogicCity::AffectItemDatas(rewards);
  ShowRewards(rewards);
}

// --- The VIP days

void SceneSign::FillVipDay(VipItemSign& row, int day) {
  if (day > std::ssize(month->vipItemdatas)) return;
  const VipSignStatus status = month->VipStatus(day, DayOfMonthNow());
  row.Show(Text(kDayNumber, day), month->vipItemdatas[size_t(day - 1)],
           ClaimStateOf(status == VipSignStatus::take, status == VipSignStatus::close), [day] {
             Service<SoundMgr>().PlaySound("UI/Btn_coin");
             GetLogic<LogicSign>().VipSignIng(day);
           });
  row.paleButton->SetActive(status == VipSignStatus::none);
  row.btnPay->SetActive(status == VipSignStatus::pay);
  row.OnTap(row.btnPay, [] { OpenCashier(); });
}

void SceneSign::SetVipSignTip() {
  user.vipSign_count = month->VipDaysWaiting();
  vipDot->SetActive(user.vipSign_count > 0);
}

void SceneSign::TakeVipDay(int day) {
  for (VipSignInfo& record : month->vipSignInfos) record.istake |= record.id == day;
  SetVipSignTip();
  vipDays.Refresh();
  if (day >= 1 && day <= std::ssize(month->vipItemdatas)) {
    Receive(month->vipItemdatas[size_t(day - 1)]);
  }
}

}  // namespace game
