#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/objects/Owner.h"

namespace engine {

/// A reminder that the device shows to the player after a while.
struct Alarm {
  int id = 0;
  std::string title, text;
  double seconds = 0;    // from now on
  bool repeats = false;  // once a day from then on
};

/// What the client asks of the machine that it runs on, beyond files, sound and the web.
class Host : public Owner {
 public:
  /// The desktop, unless something else was put in its place.
  static Host& Get();
  static void Use(std::unique_ptr<Host> host);

  // --- Who runs where

  virtual bool IsPhone() const { return false; }
  virtual std::string PackageId() const = 0;
  virtual std::string PackageVersion() const = 0;  // empty when it cannot be told
  virtual std::string ProductName() const = 0;
  virtual std::string DeviceId() const = 0;                       // empty when it cannot be told
  virtual std::vector<std::string> NetworkAddresses() const = 0;  // IPv4, in the system's order
  virtual bool IsOnMobileNetwork() const = 0;

  // --- What it does for the player

  /// Shows a page in the player's browser. Only web addresses are taken, since they often come from
  /// a server. Returns false for any other, and if there is no browser.
  bool OpenAddress(const std::string& address);
  virtual void CopyText(const std::string& text) = 0;  // to the clipboard
  virtual void KeepScreenAwake() = 0;

  /// An alarm with a known id replaces the old one.
  virtual void Register(const Alarm& alarm) = 0;
  virtual void Unregister(int alarm) = 0;
  virtual void CancelAllAlarms() = 0;

  /// What the payment service is told of a purchase; it answers through the game's server.
  using PayTexts = std::array<std::string, 17>;
  virtual void Pay(const PayTexts& texts) = 0;

 protected:
  virtual bool Browse(const std::string& address) = 0;
};

}  // namespace engine
