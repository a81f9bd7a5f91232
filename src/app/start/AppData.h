#pragma once
#include <string>

namespace game {

/// What the whole client knows of itself: the start-up values, the chosen zone and the login.
struct AppData {
  static AppData& Get();

  // --- From the start-up file and the platform, fixed for as long as the client runs

  std::string appId, productName;
  std::string bundleId, versionName;  // of the installed package
  std::string goodsBundleId;          // selects the pay items
  std::string gmVersion;              // sent to the web platform
  std::string asset;                  // address of the asset host
  std::string tlUrl, tlChannel;       // the web accounts' service; may be empty
  std::string gmUrl, gmChannel;       // the web platform
  bool debugMode = false;
  bool errorLog = false, errorReport = false;  // both go off after the first error

  // --- From the asset update

  std::string assetVersion, assetUpdateNotice;

  // --- From the login

  std::string zoneId, zoneSName, zoneName, zoneUrl;  // the chosen game zone
  bool inner = false, innerLogin = false;            // may use the inner zones; did choose one
  std::string sdkChannel, channel;
  std::string channelAccount, channelUid, channelToken;
  std::string channelUidChecked, channelTokenChecked;  // confirmed by the web platform

  /// These three travel in the head of every message of both protocol clients, which read them
  /// here.
  std::string uid, verfy, sess_id;
  bool is_track = false;

  /// Returns whether the account in use is the device's guest.
  bool GuestLogined() const;

  /// Forgets the zone and the login.
  void Reset();
};

}  // namespace game
