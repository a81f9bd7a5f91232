#pragma once
#include <map>

#include "engine/host/Host.h"

namespace engine {

/// A Linux desktop. Alarms are shown as its notifications while the client runs.
class DesktopHost : public Host {
 public:
  std::string PackageId() const override;
  std::string PackageVersion() const override;
  std::string ProductName() const override;
  std::string DeviceId() const override;
  std::vector<std::string> NetworkAddresses() const override;
  bool IsOnMobileNetwork() const override;

  void CopyText(const std::string& text) override;
  void KeepScreenAwake() override;
  void Register(const Alarm& alarm) override;
  void Unregister(int alarm) override;
  void CancelAllAlarms() override;
  void Pay(const PayTexts& texts) override;

  /// A desktop has no payment service of its own: whoever starts the client says who takes orders.
  std::function<void(const PayTexts&)> cashier;

 protected:
  bool Browse(const std::string& address) override;
  virtual void Notify(const std::string& title, const std::string& text);

 private:
  std::map<int, Call> alarms;
};

}  // namespace engine
