#pragma once
#include <functional>
#include <string>

#include "net/LogicBase.h"

namespace game {

/// Logs in with accounts of the web platform, makes new ones, and turns a guest into the owner of
/// one. What goes wrong is told to the player here.
class LogicPassport final : public LogicBase {
 public:
  using Result = std::function<void(bool succeeded)>;

  LogicPassport();

  // The screen that waits for the result starts these. It is told once.
  Routine PassportLogin(std::string account, std::string password, Result onResult);
  Routine PassportRegister(std::string account, std::string password, Result onResult);

  /// Binds the guest to an account, which is made now or is there already.
  void ReqBindingPassport(const std::string& account, const std::string& password, bool isNew);

 private:
  struct Request;
  static Routine Ask(const Request& request, std::string account, std::string password,
                     Result onResult);
  void TakeBinding(const ProtocolBuf::Respassportlogin_Pb* reply, const Answer& answer);
};

}  // namespace game
