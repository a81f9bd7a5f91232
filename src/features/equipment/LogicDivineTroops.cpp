/*
 * Turns actions on divine weapons into server messages and writes the answers into
 * DivineTroopsModel. The constructor registers the handlers, and the methods below only send, so
 * the model changes when an answer arrives and not when a request leaves. Many answers do not name
 * their weapon, so the handlers read it from the request that was answered. The type given to
 * Asked therefore has to match the type that the sending method built.
 */
#include "features/equipment/LogicDivineTroops.h"

#include "net/messages/Common.pb.h"

namespace game {
namespace {

// Works for each request type with a weapon_id. The default type also carries recasting and the
// fetching of a waiting wash, which need nothing but the weapon.
template <class Request = Reqactivateweapon_Pb>
Request AboutWeapon(int weapon) {
  Request request;
  request.set_weapon_id(weapon);
  return request;
}

// Cultivating a position and raising a skill share this type, and only the message id tells them
// apart.
Reqcultivateweapon_Pb AboutPosition(int weapon, int pos) {
  auto request = AboutWeapon<Reqcultivateweapon_Pb>(weapon);
  request.set_pos(pos);
  return request;
}

}  // namespace

LogicDivineTroops::LogicDivineTroops() {
  // The handlers capture the model itself through this reference, so they do not depend on a local
  // that ends with the constructor.
  auto& models = GetModel<DivineTroopsModel>();
  server.On(Msg::Resgetweaponinfo_Pb, [&](auto& reply) { models.UpdateResgetweaponinfo(reply); });
  server.On(Msg::Resactivateweapon_Pb, [&](auto& reply, const Answer& answer) {
    // Any non-zero is_ok counts as success here, while the skill and wear answers must say exactly
    // 1.
    if (reply.is_ok() != 0)
      models.UpdateReqactivateweapon(answer.Asked<Reqactivateweapon_Pb>().weapon_id());
  });
  server.On(Msg::Rescultivateweapon_Pb, [&](auto& reply, const Answer& answer) {
    models.UpdateReqcultivateweapon(reply.cultivateweapon(),
                                    answer.Asked<Reqcultivateweapon_Pb>().pos());
  });
  server.On(Msg::RescultivateweaponSkill_Pb, [&](auto& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqcultivateweapon_Pb>();
    if (reply.is_ok() == 1) models.UpdateReqcultivateweaponSkill(asked.weapon_id(), asked.pos());
  });
  server.On(Msg::Resrecastweapon_Pb, [&](auto& reply, const Answer& answer) {
    // Reqrecastweapon sends the default type of AboutWeapon, hence the activation request here.
    models.UpdateResrecastweapon(answer.Asked<Reqactivateweapon_Pb>().weapon_id(),
                                 reply.skill_point());
  });
  server.On(Msg::Reswearweapon_Pb, [&](auto& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqwearweapon_Pb>();
    if (reply.is_ok() == 1) models.UpdateReqwearweapon(asked.weapon_id(), asked.record_id());
  });
  server.On(Msg::Resquenchingweapon_Pb, [&](auto& reply, const Answer& answer) {
    models.UpdateResquenchingweapon(answer.Asked<Reqquenchingweapon_Pb>().weapon_id(), reply);
  });
  server.On(Msg::Reswashweapon_Pb, [&](auto& reply, const Answer& answer) {
    models.UpdateReswashweapon(answer.Asked<Reqactivateweapon_Pb>().weapon_id(),
                               reply.quenching_value());
  });
  server.On(Msg::Resdowashweapon_Pb, [&](auto& reply, const Answer& answer) {
    // A fresh roll ends in the same model update as a fetched wash, but its request has a type of
    // its own.
    models.UpdateReswashweapon(answer.Asked<Reqdowashweapon_Pb>().weapon_id(),
                               reply.quenching_value());
  });
  server.On(Msg::Resconfirmwashweapon, [&](auto& reply, const Answer& answer) {
    const auto& asked = answer.Asked<Reqconfirmwashweapon_Pb>();
    // Reverses the cast to int in Reqconfirmwashweapon, so the number values of WashChoice are
    // part of the protocol.
    if (reply.is_ok() != 0)
      models.UpdateResconfirmwashweapon(asked.weapon_id(), WashChoice(asked.type()));
  });
}

void LogicDivineTroops::Reqactivateweapon(int weapon) {
  server.Send(Msg::Reqactivateweapon_Pb, AboutWeapon(weapon));
}

void LogicDivineTroops::Reqcultivateweapon(int weapon, int pos) {
  server.Send(Msg::Reqcultivateweapon_Pb, AboutPosition(weapon, pos));
}

void LogicDivineTroops::ReqcultivateweaponSkill(int weapon, int pos) {
  server.Send(Msg::ReqcultivateweaponSkill_Pb, AboutPosition(weapon, pos));
}

void LogicDivineTroops::Reqrecastweapon(int weapon) {
  server.Send(Msg::Reqrecastweapon_Pb, AboutWeapon(weapon));
}

void LogicDivineTroops::Reqwearweapon(int weapon, int wearerRecord) {
  auto request = AboutWeapon<Reqwearweapon_Pb>(weapon);
  request.set_record_id(wearerRecord);
  server.Send(Msg::Reqwearweapon_Pb, request);
}

void LogicDivineTroops::Reqquenchingweapon(int weapon, const std::string& material) {
  auto request = AboutWeapon<Reqquenchingweapon_Pb>(weapon);
  // Adds a single entry to a repeated field, so each request names one material.
  request.add_prop(material);
  server.Send(Msg::Reqquenchingweapon_Pb, request);
}

void LogicDivineTroops::Reqwashweapon(int weapon) {
  server.Send(Msg::Reqwashweapon_Pb, AboutWeapon(weapon));
}

// Unlike the overload without properties, this sends Reqdowashweapon_Pb and puts the property
// numbers into its lv field.
void LogicDivineTroops::Reqwashweapon(int weapon, const std::string& properties) {
  auto request = AboutWeapon<Reqdowashweapon_Pb>(weapon);
  request.set_lv(properties);
  server.Send(Msg::Reqdowashweapon_Pb, request);
}

void LogicDivineTroops::Reqconfirmwashweapon(int weapon, WashChoice choice) {
  auto request = AboutWeapon<Reqconfirmwashweapon_Pb>(weapon);
  request.set_type(int(choice));
  server.Send(Msg::Reqconfirmwashweapon, request);
}

}  // namespace game
