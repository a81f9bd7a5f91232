#pragma once

namespace game {

/// A request whose only field is an id: `WithId<Reqstageinfo_Pb>(10203)`.
template <class Request>
Request WithId(int id) {
  Request request;
  request.set_id(id);
  return request;
}

/// The same with a count, or the stars of a box.
template <class Request>
Request WithId(int id, int num) {
  Request request = WithId<Request>(id);
  request.set_num(num);
  return request;
}

}  // namespace game
