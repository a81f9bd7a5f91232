/*
 * Builds small protobuf request bodies from one or two plain values and returns them by value,
 * ready for a link's Send or Ask. Nothing is checked on the way in.
 */
#pragma once
#include "net/Messages.h"
#include "net/messages/Common.pb.h"

// The bodies that half of all requests have: `server.Send(Msg::Requseexchange, OnlyUid(code))`.
namespace game {

inline Reqonlyidint_Pb OnlyId(int id) {
  Reqonlyidint_Pb body;
  body.set_id(id);
  return body;
}

// Taken by value and moved on, so a temporary string is not copied.
inline Reqonlyuid_Pb OnlyUid(std::string uid) {
  Reqonlyuid_Pb body;
  body.set_id(std::move(uid));
  return body;
}

inline Reqonlytype_Pb OnlyType(int type) {
  Reqonlytype_Pb body;
  body.set_type(type);
  return body;
}

inline Reqonlyname_Pb OnlyName(std::string name) {
  Reqonlyname_Pb body;
  body.set_name(std::move(name));
  return body;
}

inline Reqonlyday_Pb OnlyDay(int day) {
  Reqonlyday_Pb body;
  body.set_day(day);
  return body;
}

inline Reqpage_Pb PageOf(int page, int count) {
  Reqpage_Pb body;
  body.set_page(page);
  body.set_num(count);
  return body;
}

}  // namespace game
