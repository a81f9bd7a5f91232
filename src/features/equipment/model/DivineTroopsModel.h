#pragma once
#include <map>

#include "app/session/BaseModel.h"
#include "net/messages/Equipment.pb.h"

namespace game {

/// What becomes of the values that a wash has rolled.
enum class WashChoice { KeepOld = 1, TakeNew = 2 };

/// The divine weapons that the player has activated. Each update applies one reply and raises its
/// event; one for a weapon that is not in the list changes nothing.
class DivineTroopsModel final : public BaseModel {
 public:
  using Weapon = ProtocolBuf::Getweaponinfo;

  Event<> Resgetweaponinfo, Reqactivateweapon, Resrecastweapon, Reqwearweapon;
  Event<int, int> Reqcultivateweapon, ReqcultivateweaponSkill;  // the weapon, the position from 1
  Event<> Resquenchingweapon, Reswashweapon, Resconfirmwashweapon;
  Event<int> SelectHId;  // the player has picked the card of this record as a wearer

  /// Both return null if the player does not have it. The pointer is valid until the next list
  /// arrives.
  const Weapon* GetCDivineTroopsById(int weapon) const;
  const Weapon* GetDivineTroopsById(int wearerRecord) const;
  const std::vector<Weapon>& GetDivineTroopsLists() const { return allWeaponinfoList; }
  /// Returns the values of a wash that wait for the player's choice; empty if he has nothing to
  /// choose.
  std::string nowSaveQuenching(int weapon) const;

  void UpdateResgetweaponinfo(const ProtocolBuf::Resgetweaponinfo_Pb& reply);
  void UpdateReqactivateweapon(int weapon);
  void UpdateReqcultivateweapon(const ProtocolBuf::Cultivateweapon& now, int pos);
  void UpdateReqcultivateweaponSkill(int weapon, int pos);
  void UpdateResrecastweapon(int weapon, int skillPoints);
  void UpdateReqwearweapon(int weapon, int wearerRecord);
  void UpdateResquenchingweapon(int weapon, const ProtocolBuf::Resquenchingweapon_Pb& reply);
  void UpdateReswashweapon(int weapon, const std::string& values);
  void UpdateResconfirmwashweapon(int weapon, WashChoice choice);

 private:
  Weapon* Owned(int weapon) { return const_cast<Weapon*>(GetCDivineTroopsById(weapon)); }

  std::vector<Weapon> allWeaponinfoList;
  std::map<int, std::string> washes;  // by weapon
};

}  // namespace game
