#include "world/Visit.h"

#include <climits>
#include <random>

#include "net/messages/Player.pb.h"
#include "world/rules/Calendar.h"
#include "world/rules/cards/Strength.h"

namespace game::world {

void Visit::AnswerByNumber(int reply, const Message& message) {
  answered = true;
  replies.emplace_back(reply, message.SerializePartialAsString());
}

void Visit::Refuse(Report why) {
  answered = true;
  refused = why;
}

void Visit::SendNews() {
  if (role.HasChanged()) RetellCards(*this);
  std::ranges::move(std::exchange(role.news, {}), std::back_inserter(replies));
}

const ProtocolBuf::Resusermain_Pb& Visit::Main() const {
  return role.game.Read(Msg::Requsermain_Pb);
}
ProtocolBuf::Resusermain_Pb& Visit::ChangeMain() { return role.game.Change(Msg::Requsermain_Pb); }

std::unique_ptr<Message> Visit::PartOfMain(int reply) const {
  auto part = realm.game.Make(realm.game.KeyOf(reply));
  CopyShared(Main(), *part);
  return part;
}

int Visit::Level() const { return Main().lv(); }

int Visit::Now() const {
  constexpr int kLatest = INT_MAX - 60 * kWeek;  // what lasts from then on still fits
  const Notes& notes = role.notes;
  const int64_t now = int64_t(realm.clock.Seconds()) + notes.Number(kSecondsAhead) +
                      int64_t(notes.Number(kDaysKept)) * kDay;
  return int(std::min<int64_t>(now, kLatest));
}

int Visit::DaysOpen() const { return DayOf(Now()) - DayOf(Main().register_time()); }

int Visit::Chance(int count) {
  std::seed_seq seed{engine::ToInt(role.uid), ++role.notes.Number("world/chances")};
  return int(std::mt19937(seed)() % unsigned(std::max(count, 1)));
}

}  // namespace game::world
