#pragma once
#include <string>
#include <vector>

#include "engine/objects/Owner.h"

namespace game {

/// Tells an advertising network that a player came through it. Each network has its own address and
/// words; a channel that wants such reports picks one. Failures never reach the player.
class AdReporter : public engine::Owner {
 public:
  static AdReporter& BaiDuSDK();
  static AdReporter& GDT0SDK();
  static AdReporter& GDT1SDK();
  static AdReporter& HCSDK();
  static AdReporter& JRTTSDK();
  static AdReporter& ZHTSDK();

  struct Network {
    const char* name;
    const char* path;
    /// {0} device id, {1} its sum, {2} app id, {3} address of the device, {4} what happened.
    const char* query;
    const char* activation;    // null = not reported
    const char* registration;  // null = not reported
    bool manyAnswers;
  };
  explicit AdReporter(const Network& network) : network(network) {}

  void SendActivite() { Send(network.activation); }
  void SendRegister() { Send(network.registration); }
  /// Reports an event of any type, for the one network that takes them.
  void SendData(const std::string& type) { Send(type.c_str()); }

  /// The address of a report.
  std::string AddressOf(const std::string& type) const;
  /// What an answer means; "" when it says nothing known.
  std::string MeaningOf(const std::string& answer) const;

 private:
  void Send(const char* type);
  const Network& network;
};

}  // namespace game
