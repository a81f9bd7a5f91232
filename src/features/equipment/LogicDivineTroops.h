#pragma once
#include "features/equipment/model/DivineTroopsModel.h"
#include "net/LogicBase.h"

namespace game {

/// Sends what the player does with his divine weapons, and keeps their model as the server answers.
class LogicDivineTroops final : public LogicBase {
 public:
  LogicDivineTroops();

  void GetWeaponInfo() { server.Send(Msg::Reqgetweaponinfo_Pb); }
  void Reqactivateweapon(int weapon);
  /// Positions and skills count from 1.
  void Reqcultivateweapon(int weapon, int pos);
  void ReqcultivateweaponSkill(int weapon, int pos);
  void Reqrecastweapon(int weapon);
  void Reqwearweapon(int weapon, int wearerRecord);
  /// `material` is "bag record|count".
  void Reqquenchingweapon(int weapon, const std::string& material);
  /// Fetches a wash that still waits for the player's choice.
  void Reqwashweapon(int weapon);
  /// Rolls the properties of these numbers anew: "1|3".
  void Reqwashweapon(int weapon, const std::string& properties);
  void Reqconfirmwashweapon(int weapon, WashChoice choice);
};

}  // namespace game
