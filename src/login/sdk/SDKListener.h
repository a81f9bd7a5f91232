#pragma once
#include <string>

#include "engine/objects/Component.h"

namespace game {

using namespace engine;

/// Hears what the login and payment service of the channel has to say. The host addresses its
/// object by name, with the name of a message and one text.
class SDKListener final : public Component {
 public:
  static constexpr const char* ListenerName = "SDKListener";

  /// Made on first use; it goes on through every logout.
  static SDKListener& GetInstance();

  // Raised for the login screens, while they wait.
  Event<bool> onInitResult, onLoginResult, onLogoutResult;
  // Raised for the rewards of the social network, each with the service's own words.
  Event<const std::string&> BackForShare, BackForInvite, BackForLike;

  void SetLoginResult(bool succeeded);
  /// Asks the web platform whether it knows the guest of this device.
  void CheckLogin(const std::string& device, const std::string& sdkChannel);

  // --- Messages that the client's own screens deliver, too

  void OnInitSuccess();
  void OnLoginSuccess();
  void OnLogoutSuccessAndDoReleaseUser();
  void OnShowExit();

  std::string Describe() const override { return "the channel's listener"; }

 protected:
  void Created() override;

 private:
  void HearLogin();
  void HearPayment();
  void HearSocialNetworks();

  /// The session ends, and the login screen opens.
  void EndSession(bool loggedOut);
  Routine RequestGMCheckLogin(std::string device);
};

}  // namespace game
