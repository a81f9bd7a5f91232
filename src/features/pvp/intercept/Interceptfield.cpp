/*
 * Fills ten lanes with carriages and runs the ambush on the one that is tapped. `NextShow` is the
 * heart of the first part: it places carriages from the sorted server list, begins that list anew
 * or asks for another when it has run out, and gives the lanes left over to carriages without a
 * player. It runs when a list arrives, when a carriage finishes, and from the `restart` timer. A
 * tap opens the info dialog, whose hook leads to `StartWar`; the fight then ends in `OnPlayerOver`
 * or `OnBreakPlay`.
 */
#include "features/pvp/intercept/Interceptfield.h"

#include "app/assets/ResourceMgr.h"
#include "app/start/ScreenDef.h"
#include "battle/LogicPlayer.h"
#include "engine/base/WhileAlive.h"
#include "features/pvp/intercept/InterceptDialogs.h"
#include "login/model/SDKInterface.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

// Both the pause after an answer before a new list is asked for, and the wait before an empty list
// is tried again.
constexpr int kSecondsBetweenLists = 30;
constexpr int kTooLateToRob = 9;  // seconds before the arrival
constexpr int kAmbushGround = 2;

}  // namespace

void Interceptfield::Created() {
  constexpr float kTilt = 8;  // degrees
  field3D =
      ResourceMgr::CreateGameObject("Game/Escort/Field3D", Engine::Get().Root3D(), {-1000, 0, 0});
  camera3D = field3D ? field3D->FirstBelow<Camera>(Sweep::All) : nullptr;
  // Without a camera nothing can be placed; `NextShow` tests for it and leaves the lanes empty.
  if (!camera3D) return;
  // The field goes on the camera's first layer, and `CreateHorseGO` puts new carriages on the same
  // one.
  field3D->SetRenderLayer(camera3D->layers.front());
  camera3D->GetObject().SetEuler({kTilt, 0, 0});
  camera3D->GetObject().MoveBy({0, kTilt / 2, -10});
  const auto fit = [camera = camera3D] {
    if (camera) camera->part = ScreenDef::CameraPixelRect();
  };
  // Fitted once now, and again whenever the resolution changes.
  fit();
  On(ScreenDef::OnResolutionChanged(), fit);
}

void Interceptfield::Enabled() {
  if (field3D) field3D->SetActive(true);
}

void Interceptfield::Disabled() {
  // A later list or a finished run sets the lanes going again.
  restart.Cancel();
  if (field3D) field3D->SetActive(false);
}

void Interceptfield::Destroy3D() {
  // The scene calls this when it is hidden, and `Destroyed` calls it as well, hence the test.
  if (field3D) field3D->Destroy();
}

// --- Keeping the lanes busy

void Interceptfield::AddHorseList(std::vector<HorseData> list) {
  nextReqListTime = ServerNow() + kSecondsBetweenLists;
  showIndex = 0;
  horseList = std::move(list);
  // The earliest arrival is shown first; carriages that arrive together keep the server's order.
  std::ranges::stable_sort(horseList, {}, &HorseData::end_time);
  // Only the first list picks a random place in the table of carriages without a player. With
  // fewer than two entries the upper bound would fall below 0, so the index stays as it is.
  if (std::exchange(needRandom, false) && npcs.size() > 1) {
    curHorseIndex = size_t(Random().Int(0, int(npcs.size()) - 2));
  }
  NextShow();
}

/// The list is begun anew only once a call, so that one whose carriages all drive cannot spin.
void Interceptfield::NextShow() {
  if (!IsEnabledAndActive() || !camera3D) return;
  if (!PlaceListed() && ReStart()) PlaceListed();
  CreateNPC();
  // Only the first filling scatters carriages along the road; later ones enter at its start.
  firstShow = false;
}

bool Interceptfield::PlaceListed() {
  if (showIndex >= horseList.size()) return false;
  const int showNum = int(std::min<size_t>(horseList.size(), kLanes));
  // Carriages without a player don't count, as they only fill gaps.
  const auto driving = std::ranges::count_if(
      lanes, [](auto& horse) { return horse && horse->data().cid != NPCcid; });
  // With 6 listed, 4 of them driving and 3 lanes free, min(6 - 4, 3) places 2 more. A negative
  // number places none.
  for (int wanted = std::min(showNum - int(driving), FreeLanes()); wanted > 0; --wanted) {
    const HorseData* next = GetNextHorseData();
    if (!next) return false;
    CreateHorseGO(*next);
  }
  return true;
}

const HorseData* Interceptfield::GetNextHorseData() {
  while (showIndex < horseList.size()) {
    // The index moves past carriages that are already driving, too. The pointer holds only until
    // `horseList` changes, so the caller uses it at once.
    const HorseData& next = horseList[showIndex++];
    if (!IsOnLane(next.uid)) return &next;
  }
  return nullptr;
}

bool Interceptfield::ReStart() {
  // A carriage with 9 seconds left is dropped, one with 10 stays.
  std::erase_if(horseList, [](const HorseData& horse) {
    return horse.end_time - ServerNow() <= kTooLateToRob;
  });
  if (horseList.size() < kLanes && ServerNow() >= nextReqListTime) {
    // Marks the list as run out, so that `PlaceListed` places nothing from it until the answer
    // arrives. The second added below keeps quick calls from asking again at once.
    showIndex = horseList.size();
    nextReqListTime = ServerNow() + 1;  // an answer moves it further
    GetLogic<LogicEscort>().GetCanIntercept();
    return false;
  }
  showIndex = 0;
  // With no list there may be no finished run to call `NextShow`, so a timer does; at most one is
  // pending.
  if (horseList.empty() && !restart.IsPending())
    restart = After(kSecondsBetweenLists, [this] { NextShow(); });
  return !horseList.empty();
}

void Interceptfield::CreateNPC() {
  // This sets only the arrival that the dialog shows. The carriage crosses the road at the pace of
  // `ItemHorse`.
  constexpr int kSecondsOfRun = 300;
  // Each entry is tried at most once a call, so a table smaller than the free lanes cannot loop
  // forever. The index carries over, and the next call goes on with the next entry.
  for (size_t tried = 0; tried < npcs.size() && FreeLanes() > 0; ++tried) {
    const CarryNPCInfo& npc = npcs[curHorseIndex++ % npcs.size()];
    const std::string uid = std::string(HorseData::kNpcPrefix) + std::to_string(npc.id);
    if (!IsOnLane(uid))
      CreateHorseGO({uid, NPCcid, int(ServerNow().value) + kSecondsOfRun, npc.name});
  }
}

bool Interceptfield::IsOnLane(const std::string& uid) const {
  return std::ranges::any_of(lanes, [&](auto& horse) { return horse && horse->data().uid == uid; });
}

int Interceptfield::FreeLanes() const {
  return int(std::ranges::count_if(lanes, [](auto& horse) { return !horse; }));
}

void Interceptfield::CreateHorseGO(const HorseData& data) {
  // Callers make sure that a lane is free; the result is used without a test.
  const auto lane = std::ranges::find_if(lanes, [](auto& horse) { return !horse; });
  const std::string skin = ItemHorse::SkinOf(data.cid);
  // Compared by skin and not by kind: a carriage of kind 10 looks like the first, and can reuse
  // one of kind 1.
  const auto cached = std::ranges::find(
      cacheHorse, skin, [](auto& horse) { return ItemHorse::SkinOf(horse->data().cid); });
  if (cached != cacheHorse.end()) {
    *lane = *cached;
    // Taken out, so that no carriage serves two lanes. It keeps the callbacks from when it was
    // made.
    cacheHorse.erase(cached);
  } else if (const Ref<Object> made = ResourceMgr::CreateGameObject(skin, field3D)) {
    made->SetRenderLayer(field3D->RenderLayer());
    *lane = made->Attach<ItemHorse>();
    (*lane)->RunEndCallBack = [this](int ended) { HorseRunFinish(ended); };
    (*lane)->clickCallBack = [this](const HorseData& tapped) { ShowHorseInfo(tapped); };
  } else {
    return;
  }
  ItemHorse& horse = **lane;
  horse.Init(data, int(lane - lanes.begin()), *camera3D, *field2D);
  horse.StartRun(firstShow);
  horse.SetWealth(ServerNow() < data.add_endtime);
  // Needed for a reused carriage as well, which still has the hidden state of its last run.
  ApplyFilters();
}

void Interceptfield::HorseRunFinish(int lane) {
  // The lane must be empty before `NextShow` counts the free ones. The carriage just cached may be
  // back on the road within that call.
  cacheHorse.push_back(std::exchange(lanes[size_t(lane)], {}));
  NextShow();
}

void Interceptfield::HideHorse(std::vector<int> types, bool on) {
  hideType = std::move(types);
  isHide = on;
  ApplyFilters();
}

void Interceptfield::HideHorse2(bool on) {
  isHide2 = on;
  ApplyFilters();
}

void Interceptfield::ApplyFilters() {
  for (const Ref<ItemHorse>& horse : lanes) {
    if (!horse) continue;
    horse->HideLowLv((isHide && std::ranges::count(hideType, horse->data().cid) > 0) ||
                     (isHide2 && horse->IsOfOwnGuild()));
  }
}

// --- The fight

void Interceptfield::ShowHorseInfo(const HorseData& data) {
  using enum PanelName;
  // A tap is ignored while one of these dialogs is up, so the carriage remembered below stays the
  // one it deals with.
  for (const PanelName dialog : {PanelInterceptPlayerInfo, PanelInterceptFail, PanelInterceptCD}) {
    if (PanelMgr::GetInstance().GetPanelIsActive(dialog)) return;
  }
  const bool isOwn = data.uid == GetModel<UserModel>().uid;
  // The enumerators hide the class of the same name here, hence `game::`.
  Open<game::PanelInterceptPlayerInfo>(data, isOwn).startIntercept =
      WhileAlive(this, [this](const std::string& uid) { StartWar(uid); });
  recordUid = data.uid;
  clickCid = data.cid;
}

void Interceptfield::ClearCdTimeToWar() {
  if (!recordUid.empty()) StartWar(recordUid);
}

void Interceptfield::StartWar(const std::string& uid) {
  PlayerData battle(PlayerType::Escort, kAmbushGround);
  battle.atkUid = beInterceptUid = uid;
  battle.horseIsNpc = HorseData::IsNpc(uid);
  if (battle.horseIsNpc) {
    const auto npc = Find<CarryNPCInfo>(ToInt(HorseData::BareId(uid)));
    // The fight gets its own copy of the entry, which doesn't hang on this local result.
    if (npc) battle.carryNPCInfo = std::make_shared<const CarryNPCInfo>(*npc);
  }
  fight.Start(std::move(battle), {.over = [this](bool won) { OnPlayerOver(won); },
                                  .broken = [this] { OnBreakPlay(); }});
}

void Interceptfield::OnPlayerOver(bool won) {
  const auto StopPlayer = [] {
    if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
  };
  if (won) {
    Open<PanelInterceptSuccess>(beInterceptUid).CloseCallback = StopPlayer;
  } else {
    Open<PanelInterceptFail>(beInterceptUid).CloseCallback = StopPlayer;
  }
  // Sent after a win and a loss alike, once the result dialog is open.
  GetLogic<LogicEscort>().EndWar(beInterceptUid);
  SDKInterface& sdk = SDKInterface::GetInstance();
  won ? sdk.OnInterceptComplete(clickCid) : sdk.OnInterceptFailed(clickCid);
}

/// A fight that is given up is not reported.
void Interceptfield::OnBreakPlay() {
  // The kind is copied, so a later tap cannot change what is told when the dialog is left.
  Open<PanelInterceptFail>(beInterceptUid).CloseCallback = [carriage = clickCid] {
    SDKInterface::GetInstance().OnInterceptFailed(carriage);
    GetLogic<LogicEscort>().Dorequsercarry();
  };
}

}  // namespace game
