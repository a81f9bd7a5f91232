/*
 * Copies the server's account of the escort into the model and derives from it the carriage's end
 * time and the red hint. It also decides when the store is full, restarts its interval, and reads
 * the texts for tasks and carriages.
 */
#include "features/pvp/model/EscortModel.h"

#include "app/time/TimeMgr.h"
#include "net/messages/Arena.pb.h"
#include "player/model/UserHintModel.h"
#include "player/model/UserModel.h"

namespace game {

void EscortModel::TakeState(const Resgetusercarry_Pb& state) {
  Lv = state.lv();
  Exp = state.exp();
  Need_exp = state.need_exp();
  C_id = state.c_id();
  Status = state.status();
  Use_time = state.use_time();
  Action_num = state.action_num();
  End_time = state.end_time();
  Vic_num = state.vic_num();
  Intercept_num = state.intercept_num();
  Next_intercept_time = state.next_intercept_time();
  Enemy.assign(state.enemy().begin(), state.enemy().end());
  Can_intercept = state.can_intercept();
  Have_carry_add = state.have_carry_add();
  Have_carry_talent = state.have_carry_talent();

  UserModel& user = GetModel<UserModel>();
  user.carry_end_time = IsOut() ? End_time : 0;
  // With no carriage out, a finished escort can't be pending, so its flag is cleared before the
  // hint is worked out from it.
  if (user.carry_end_time == 0) {
    user.carry_end = false;
    CheckNeedShowRedIcon();
  }
  updateusercarry.Raise();
  user.UnionId = state.union_id();
}

void EscortModel::CheckNeedShowRedIcon() const {
  GetModel<UserHintModel>().Set(
      hintEscort, GetModel<UserModel>().carry_end || Have_carry_add == 1 || Have_carry_talent == 1);
}

bool EscortModel::IsStoreFilled() const {
  // Either condition is enough: the stamina spent or the time passed since the interval began.
  return Action_num >= DBConfig::GetInt("carry_action_out_need") ||
         ServerNow() - Use_time >= DBConfig::GetInt("carry_out_interval");
}

void EscortModel::GetOutSupplies() {
  const int64_t now = ServerNow().value;
  Action_num = 0;
  // Rounds down to the start of the running interval: at 10000 with an interval of 3600 this gives
  // 7200. The lower bound of 1 prevents a division by zero.
  Use_time = int(now - now % std::max(DBConfig::GetInt("carry_out_interval"), 1));
}

Items SuppliesOf(std::string_view task) {
  Items supplies;
  for (const TextParts& entry : TextParts::Entries(task, '|', ':', 2)) {
    supplies.emplace_back(ItemType::CarrySupply, entry.Int(0), entry.Int(1));
  }
  return supplies;
}

int BarWidth(int part, int whole, int length) {
  // After this test a division happens only if 0 < part < whole, so `whole` can't be zero there. A
  // part of 30 in 120 at length 200 gives 50; the product is 64 bits wide so that it can't
  // overflow.
  if (part >= whole) return length;
  return part > 0 ? int(int64_t(part) * length / whole) : 0;
}

std::optional<HorseData> HorseData::Parse(std::string_view text) {
  const TextParts entry(text, ':');
  if (entry.Count() < 3) return {};
  return HorseData{entry.Text(0), entry.Int(1), entry.Int(2),
                   entry.Text(3), entry.Int(4), entry.Int(5)};
}

}  // namespace game
