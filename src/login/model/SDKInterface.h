#pragma once
#include <memory>
#include <string>

#include "net/Messages.h"

namespace game {

/// The one way to the login and payment service of the channel through which the client reaches its
/// players. Features call a hook whenever something happened that a channel may care about; this
/// class is a channel that cares about nothing. The service answers to the `SDKListener`.
class SDKInterface {
 public:
  static SDKInterface& GetInstance();
  /// Chooses the adapter. Called at the start, before anyone has asked for one.
  static void Use(std::unique_ptr<SDKInterface> adapter);
  virtual ~SDKInterface() = default;

  bool inited = false;    // the service is ready; it stays so
  bool logined = false;   // an account of the channel is logged in
  bool logining = false;  // its login is being checked
  bool autoLoginAfterLogoutSucc = false;

  // --- Login and the way out

  virtual void Init() {}
  virtual void Login() {}
  virtual void ChannelLogin(const std::string& channel) {}
  /// Leads back to the login, which then goes on by itself or waits for the player.
  virtual void Logout(bool autoLogin) { autoLoginAfterLogoutSucc = autoLogin; }
  virtual void OnLogout();  // it is done, or has failed
  virtual void Exit() {}    // the back key
  virtual void ApplicationQuit();
  virtual void OnExit() {}
  virtual void GoAppStore() {}

  // --- Payment

  virtual void OnInPayUI() {}
  virtual void OnClickPayBtn(int id, const std::string& price) {}
  /// An order stands, and is to be paid now.
  virtual void OnGetPayOrderSuccess(const Reqgetorder_Pb& asked, const Resgetpayorder_Pb& order) {}
  virtual void OnUnionGetPayOrderSuccess(const Requnionsendmoney_Pb& asked,
                                         const Resgetpayorder_Pb& order) {}
  virtual void OnAppPayFinish(const Reqapppay_Pb& asked, const Rescommon_Pb& answer) {}
  /// The server says that a payment has arrived.
  virtual void OnPayReceive(int type, int id, const std::string& transId) {}
  virtual void OnTheFirstPay() {}
  virtual void OnTheFirstPayRwd() {}

  // --- What happens to the account

  virtual void OnLaunch(int count) {}
  virtual void OnPassportRegister() {}
  virtual void OnPassportGuestRegister() {}
  virtual void OnPassportGuestBinding() {}
  virtual void OnServerLogin() {}
  virtual void OnCreateRole(const std::string& name, const std::string& from, int country,
                            const std::string& mac) {}
  virtual void OnRegister() {}
  virtual void OnInGame() {}
  virtual void OnGuideOver() {}
  virtual void OnMoneyChange(int delta) {}
  virtual void OnUserLvUp(int before, int now) {}
  virtual void OnUserVipLVUP(int before, int now) {}

  // --- What the player does

  virtual void OnMainStageStart(int stage) {}
  virtual void OnMainStageComplete(int stage) {}
  virtual void OnMainStageFailed(int stage) {}
  virtual void OnCrusadeStart(int stage) {}
  virtual void OnCrusadeCompelete(int stage) {}
  virtual void OnCrusadeFailed(int stage) {}
  virtual void OnBattleStart(int battle) {}
  virtual void OnBattleComplete(int battle) {}
  virtual void OnBattleFailed(int battle) {}
  virtual void OnExploreStart(int task) {}
  virtual void OnExploreComplete(int task) {}
  virtual void OnExploreFailed(int task) {}
  virtual void OnEscortStart(int carriage) {}
  virtual void OnEscortComplete(int carriage) {}
  virtual void OnInterceptStart() {}
  virtual void OnInterceptComplete(int carriage) {}
  virtual void OnInterceptFailed(int carriage) {}
  virtual void OnWorldBossStart(int boss) {}
  virtual void OnWorldBossComplete(int boss) {}
  virtual void OnWorldBossFailed(int boss) {}
  virtual void OnMultSportsLvUpStart(int tier) {}
  virtual void OnMultSportsLvUpComplete(int tier) {}
  virtual void OnMultSportsLvUpFailed(int tier) {}
  virtual void OnCountryWarStart(int country, int war) {}
  virtual void OnCountryWarComplete(int country, int war) {}
  virtual void OnCountryWarFailed(int country, int war) {}
  virtual void OnAchievementComplete(int achievement) {}
  virtual void OnActivityCorpsScoreComplete(int reward) {}
  virtual void OnLevelUpRwdComplete(int level) {}
  virtual void OnOpServerRwdComplete(int day) {}

  // --- Social networks

  virtual void OnClickFacebook() {}
  virtual void OnFaceBookShare(const std::string& link) {}
  virtual void OnFaceBookInvite(const std::string& appLink, const std::string& pictureLink) {}
  virtual void OnOpenFaceBook(const std::string& link) {}
};

}  // namespace game
