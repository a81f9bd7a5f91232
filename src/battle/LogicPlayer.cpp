/*
 * Opens and closes the battle screen and tells the followers about it. Play builds the screen, and
 * Drop takes it down in silence. Stop adds the farewell steps of CloseScreen and then raises
 * onStopped, while FightAgain closes without that event, so that followers stay for the next
 * battle. The speed and auto choices live here as well, and are written to the preferences when
 * they change.
 */
#include "battle/LogicPlayer.h"

#include "app/log/Debugger.h"
#include "app/sound/SoundMgr.h"
#include "app/start/PlayerPrefsHelper.h"
#include "battle/screens/Player.h"
#include "net/messages/Battle.pb.h"
#include "player/model/Unlock.h"
#include "ui/Toolkit.h"

namespace game {
namespace {

constexpr TextId kAlwaysAuto{1001};
constexpr int kFastest = 2;

}  // namespace

Ref<Player> LogicPlayer::player() {
  const LogicPlayer* logic = Alive<LogicPlayer>();
  return logic ? logic->screen : nullptr;
}

void LogicPlayer::Init() {
  using Prefs = PlayerPrefsHelper;
  // A stored value outside the range is pulled in, so 7 becomes 2. Without the FightDouble unlock
  // the step is 0, whatever was stored.
  const int stored = std::clamp(Prefs::GetInt(Prefs::PlayerDoubleMode, true), 0, kFastest);
  speedStep = CheckUnlock(UnlockId::FightDouble) ? stored : 0;
  wantsAuto = Prefs::GetInt(Prefs::PlayerAutoMode, true) == 1 && CheckUnlock(UnlockId::FightAuto);
}

// --- In and out

void LogicPlayer::Play(PlayerData playerData) {
  if (screen) return Log::Warn("a battle was started while another is on");
  SoundMgr& sound = Service<SoundMgr>();
  // Noted before PlayMusic replaces it; Drop resumes it by this name.
  musicRecoder = sound.CurrMusicName();
  Player::PlayMusic(playerData.music());
  screen = Object::Make("Player").Attach<Player>(std::move(playerData));
  screen->Init();
  SceneMgr::GetInstance().Cover(*screen);
  screen->Begin();
}

void LogicPlayer::Stop() {
  if (!screen) return Debugger::LogError("未战斗状态下调用Player.stop，逻辑错误！");
  CloseScreen();
  onStopped.Raise();
}

void LogicPlayer::FightAgain(PlayerData playerData) {
  if (screen) CloseScreen();
  Play(std::move(playerData));
}

void LogicPlayer::Break() {
  // Raised while the screen is still there. A listener may stop the battle itself, hence the check
  // before Stop.
  onBreak.Raise();
  TellGuide("PlayerBreak");
  if (screen) Stop();
}

void LogicPlayer::Drop() {
  if (!screen) return;
  SceneMgr::GetInstance().Uncover();
  screen->Leave();
  SoundMgr& sound = Service<SoundMgr>();
  sound.StopAllSound();
  if (!musicRecoder.empty()) sound.ResumeMusic(musicRecoder);
}

void LogicPlayer::CloseScreen() {
  // Has to come before Drop, since it reads the helper from the screen.
  TryAddFriend();
  Drop();
  TellGuide("PlayerClose");
}

void LogicPlayer::TryAddFriend() const {
  if (!screen->uiFighting) return;  // he has not fought for us
  const auto helper = screen->playerData.appointHelperPlayer();
  // No offer without a helper, or for one who is a friend already.
  if (!helper || helper->is_friend() == 1) return;
  PanelMgr::GetInstance().ShowPanelInLayer(PanelName::PanelAddHelper, LayerType::PanelUpperPlayer,
                                           Args(helper));
}

// --- The player's choices

bool LogicPlayer::IsSetFight() const {
  return screen && screen->playerData.type == PlayerType::LocalNpcs;
}

/// The tower's foes have balls too, but nobody is behind them.
bool LogicPlayer::IsAgainstPlayer() const {
  return screen && screen->playerData.IsPVP() &&
         screen->playerData.type != PlayerType::PveEightbattle;
}

void LogicPlayer::SetSpeed(int step) {
  // Stores the step and compares it with the old one in one go, so the preference is written only
  // on a real change.
  if (std::exchange(speedStep, step) == step) return;
  PlayerPrefsHelper::SetInt(PlayerPrefsHelper::PlayerDoubleMode, step, true);
}

// The present battle can force auto on without touching `wantsAuto`, so the player's own choice
// holds again in the next battle.
bool LogicPlayer::autoMode() const { return wantsAuto || IsSetFight() || IsAgainstPlayer(); }

void LogicPlayer::SetAutoMode(bool value) {
  // In a LocalNpcs battle the call is ignored, because auto is forced on there.
  if (value == wantsAuto || IsSetFight()) return;
  if (IsAgainstPlayer()) return Debugger::LogError("PVP模式不允许设置自动");
  wantsAuto = value;
  PlayerPrefsHelper::SetInt(PlayerPrefsHelper::PlayerAutoMode, value ? 1 : 0, true);
}

bool LogicPlayer::CheckDoubleBtnEnable(bool lockTip) const {
  return screen && CheckUnlock(UnlockId::FightDouble, lockTip);
}

bool LogicPlayer::CheckTripleBtnEnable(bool lockTip) const {
  return screen && CheckUnlock(UnlockId::FightTriple, lockTip);
}

bool LogicPlayer::CheckAutoBtnEnable(bool lockTip) const {
  if (!screen) return false;
  // Auto cannot be switched off against another player, so the button is refused and the tip says
  // why.
  if (IsAgainstPlayer()) {
    if (lockTip) Warn(kAlwaysAuto);
    return false;
  }
  // The only type that can still be IsPVP here is PveEightbattle; it and LocalNpcs need no unlock.
  return IsSetFight() || screen->playerData.IsPVP() || CheckUnlock(UnlockId::FightAuto, lockTip);
}

}  // namespace game
