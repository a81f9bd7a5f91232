#pragma once
#include <vector>

#include "app/session/BaseModel.h"

namespace game {

/// The accounts that were used on this device, the last one first. Their passwords lie in the
/// device's protected store; on a machine without such a store, the player types them again.
class PassportMgrModel final : public BaseModel {
 public:
  struct Passport {
    std::string passport;  // the account's name; of the guest the device's own address
    std::string password;  // "" for the guest, and when it could not be kept
  };

  PassportMgrModel() { Read(); }

  const std::vector<Passport>& List() const { return list; }
  const Passport* GetPassport(const std::string& passport) const;

  /// Puts the account first. Returns whether it is new.
  bool AddPassport(const std::string& passport, const std::string& password);
  void DelPassport(const std::string& passport);

 private:
  void Read();
  void Write() const;
  std::vector<Passport>::iterator Find(const std::string& passport);

  std::vector<Passport> list;
};

}  // namespace game
