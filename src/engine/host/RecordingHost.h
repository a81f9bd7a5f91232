#pragma once
#include <map>

#include "engine/host/Host.h"

namespace engine {

/// Stands in for the machine in tests and plays: nothing leaves the client, all is written down.
class RecordingHost : public Host {
 public:
  std::string packageId = "test.client", packageVersion = "1.0.0", productName = "Test";
  std::string deviceId = "test-device";
  std::vector<std::string> networkAddresses{"127.0.0.1", "192.168.1.5"};
  bool onMobileNetwork = false, hasBrowser = true;

  std::vector<std::string> opened;
  std::string clipboard;
  std::map<int, Alarm> alarms;
  std::vector<PayTexts> payments;
  std::function<void(const PayTexts&)> cashier;  // hears each payment as well

  std::string PackageId() const override { return packageId; }
  std::string PackageVersion() const override { return packageVersion; }
  std::string ProductName() const override { return productName; }
  std::string DeviceId() const override { return deviceId; }
  std::vector<std::string> NetworkAddresses() const override { return networkAddresses; }
  bool IsOnMobileNetwork() const override { return onMobileNetwork; }

  void CopyText(const std::string& text) override { clipboard = text; }
  void KeepScreenAwake() override {}
  void Register(const Alarm& alarm) override { alarms[alarm.id] = alarm; }
  void Unregister(int alarm) override { alarms.erase(alarm); }
  void CancelAllAlarms() override { alarms.clear(); }
  void Pay(const PayTexts& texts) override {
    payments.push_back(texts);
    if (cashier) cashier(texts);
  }

 protected:
  bool Browse(const std::string& address) override {
    opened.push_back(address);
    return hasBrowser;
  }
};

}  // namespace engine
