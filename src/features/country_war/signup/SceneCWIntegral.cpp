#include "features/country_war/signup/SceneCWIntegral.h"

#include "app/tables/CountryDef.h"
#include "app/text/ButtonTexts.h"
#include "app/text/UnitTexts.h"
#include "app/time/TimeMgr.h"
#include "features/country_war/signup/SlotDialogs.h"

namespace game {
namespace {

constexpr TextId kSlotIsRunning{3194};
constexpr TextId<1> kPlayersJoined{3195};
constexpr TextId kSignUpIsClosed{3202};
constexpr TextId kChooseASlot{3204};
constexpr TextId kStagePreparing{3205};
constexpr TextId kStageAtWar{3206};
constexpr TextId<2> kJoinedSlotAndTime{3207};
constexpr TextId<1> kTimeToWar{3208};
constexpr TextId<1> kTheaterTitle{3209};
constexpr TextId<6> kPlayersOfCountries{3210};
constexpr TextId<2> kWarHours{3211};

int MostPlayers() { return DBConfig::GetInt("country_war_max_user_num"); }
std::string HourText(WeekTime time) { return Format("{0}:{1:00}", time.hour, time.minute); }

}  // namespace

void SceneCWIntegral::OnInitDone() {
  OnButton("BtnBack", [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
  slots.OnClick([this](ItemIntegral& cell) { ClickItem(listData[size_t(cell.index)]); });
  server.On(Msg::Rescwgetaddgames_Pb, [this](auto& reply) { TakeSignUps(reply); });
  server.On(Msg::Rescwgettheater_Pb, [this](auto& reply) { TakeTheater(reply); });
}

void SceneCWIntegral::OnSetArgs(const Args& args) {
  curStageId = args.Int(0);
  listData.clear();
  for (const CountryWarGameInfo& info : All<CountryWarGameInfo>()) listData.push_back({info});
  SetStatus();
  ShowSlots(false);
  if (WarWeek::IsSignUp(curStageId)) {
    server.Send(Msg::Reqcwgetaddgames_Pb);
  } else {
    server.Send(Msg::Reqcwgettheater_Pb);
  }
}

void SceneCWIntegral::SetStatus() {
  addStatus->SetActive(WarWeek::IsSignUp(curStageId));
  fightStatus->SetActive(!WarWeek::IsSignUp(curStageId));
}

// --- The slots

void SceneCWIntegral::ShowSlots(bool animated) {
  slots.options.wrapType = animated ? std::optional(UpSide) : std::nullopt;
  slots.Show(&listData,
             [this](ItemIntegral& cell, const ItemCWIntegral& slot) { ClickItemData(cell, slot); });
}

void SceneCWIntegral::ClickItemData(ItemIntegral& cell, const ItemCWIntegral& slot) {
  cell.GetObject().SetName(Format("Slot_{0}", slot.info.id));
  cell.Get<TapBox>()->SetEnabled(slot.isOver != true);
  cell.picture->SetPath(CountryWarGameInfo::PictureOf(slot.info.id));
  cell.name->SetText(slot.info.name);
  cell.hadAdd->SetActive(myAddWar > 0 && slot.info.id == myAddWar);
  cell.state->GetObject().SetActive(slot.isOver.has_value());
  if (!slot.isOver) return cell.players->SetText(Text(kPlayersJoined, slot.num));
  cell.state->SetText(*slot.isOver ? "[ff0000]" + Text(kIsOver)
                                   : "[00ff00]" + Text(kSlotIsRunning));
  cell.players->SetText(Format("{0}:{1}              {2}:{3}",
                               CountryDef::GetCountryNameById(theater.countryA), slot.num1,
                               CountryDef::GetCountryNameById(theater.countryB), slot.num2));
}

void SceneCWIntegral::ClickItem(const ItemCWIntegral& slot) {
  const int id = slot.info.id;
  if (WarWeek::IsSignUp(curStageId)) {
    if (curState == StageTurn::Between) return Warn(kSignUpIsClosed);
    if (curState != StageTurn::Running) return;
    On(Open<PanelCWIntegralAdd>(id, myAddWar).addFinish,
       [this](int newId, int oldId) { AddBack(newId, oldId); });
  } else if (theater.id != 0 && slot.isOver != true) {
    if (id == myAddWar) return SwitchTo(SceneType::SceneCampWar, theater.id, id);
    Open<PanelCWLook>(theater.id, id);
  }
}

SceneCWIntegral::ItemCWIntegral* SceneCWIntegral::SlotOf(int id) {
  const auto found = std::ranges::find(listData, id, [](auto& slot) { return slot.info.id; });
  return found == listData.end() ? nullptr : &*found;
}

// --- The sign-up

void SceneCWIntegral::TakeSignUps(const Rescwgetaddgames_Pb& reply) {
  for (const Cwagnums& joined : reply.cwagnums()) {
    if (ItemCWIntegral* slot = SlotOf(joined.g_id())) slot->num = joined.num();
  }
  myAddWar = reply.add_game();
  ShowJoined();
  TimeStage();
  ShowSlots(true);
}

void SceneCWIntegral::ShowJoined() {
  int all = 0;
  for (const ItemCWIntegral& slot : listData) all += slot.num;
  labelCurAdd->SetText(Format("{0}/{1}", all, MostPlayers()));
}

/// Finds out how far the sign-up is, and counts down to its next step.
void SceneCWIntegral::TimeStage() {
  const auto turn = StageTurn::After(curStageId);
  if (!turn || !WarWeek::IsSignUp(curStageId)) return;
  const StageTurn hours = turn->InWholeHours();
  const WeekTime now = WeekTime::Now();
  curState = hours.StatusAt(now);
  if (curState == StageTurn::NextBegun) return curStage->SetText(Text(kStageAtWar));

  curStage->SetText(Text(curState == StageTurn::Running ? kSignUp : kStagePreparing));
  if (curState == StageTurn::Running) labelTips->SetText(Text(kChooseASlot));
  const auto next = [=, this] {
    const bool isInGap = hours.StatusAt(WeekTime::Now()) == StageTurn::Between;
    isInGap ? TimeStage() : TurnToWar();
  };
  second.Until(ServerNow() + hours.SecondsLeft(now),
               {.draw = [this](int left) { SetTimeCount(left - 1); }, .end = next});
}

void SceneCWIntegral::SetTimeCount(int seconds) {
  if (seconds < 1) return;
  const ItemCWIntegral* joined = SlotOf(myAddWar);
  if (curState == StageTurn::Between) {
    labelTips->SetText(Text(kTimeToWar, ClockText(seconds)));
  } else if (joined) {
    labelTips->SetText(Text(kJoinedSlotAndTime, joined->info.name, ClockText(seconds)));
  }
}

void SceneCWIntegral::TurnToWar() {
  ++curStageId;
  curState = StageTurn::NextBegun;
  SetStatus();
  After(
      1, [this] { server.Send(Msg::Reqcwgettheater_Pb); }, CallClock::Real);
}

void SceneCWIntegral::AddBack(int newId, int oldId) {
  myAddWar = newId;
  if (ItemCWIntegral* joined = SlotOf(newId)) ++joined->num;
  if (ItemCWIntegral* left = SlotOf(oldId); left && oldId != newId) --left->num;
  ShowJoined();
  slots.Refresh();
  TimeStage();
}

// --- The war

void SceneCWIntegral::TakeTheater(const Rescwgettheater_Pb& reply) {
  const auto found = Find<country_war_theaterInfo>(reply.t_id());
  if (!found) return;
  theater = *found;
  int total1 = 0, total2 = 0;
  bool isAllOver = true;
  for (const Cwgnums& side : reply.cwgnums()) {
    ItemCWIntegral* slot = SlotOf(side.g_id());
    if (!slot) continue;
    if (side.c_id() == theater.countryA) total1 += slot->num1 = side.num();
    if (side.c_id() == theater.countryB) total2 += slot->num2 = side.num();
    slot->isOver = side.is_over() == 1;
    isAllOver &= *slot->isOver;
  }
  myAddWar = reply.war();
  InitFightTran(total1, total2);
  ShowSlots(true);
  curStage->SetText(Text(kStageAtWar));
  if (isAllOver) After(0.5, [id = theater.id] { Open<PanelWarZoneResult>(id); });
}

void SceneCWIntegral::InitFightTran(int total1, int total2) {
  fightTitle->SetText(Text(kTheaterTitle, theater.name));
  fightNumber->SetText(Text(kPlayersOfCountries, CountryDef::GetCountryNameById(theater.countryA),
                            total1, MostPlayers(), CountryDef::GetCountryNameById(theater.countryB),
                            total2, MostPlayers()));
  if (const auto stage = Find<country_war_statusInfo>(curStageId)) {
    fightTime->SetText(Text(kWarHours, HourText(stage->start), HourText(stage->end)));
  }
}

}  // namespace game
