#pragma once
#include "app/session/Session.h"
#include "app/time/TimeMgr.h"
#include "engine/text/Format.h"
#include "player/model/UserModel.h"
#include "support/AppTest.h"

namespace game {

/// A player with the levels 1 to 10; the highest ones bring more places and friends.
class PlayerTest : public AppTest {
 protected:
  PlayerTest() {
    std::string rows;
    for (int lv = 1; lv <= 10; ++lv) {
      rows += Format(
          "<row><lv>{0}</lv><need_exp>{1}</need_exp><max_action>{2}</max_action>"
          "<g_s_num>60</g_s_num><friend_num>20</friend_num><get_action>10</get_action></row>",
          lv, lv * 100, 50 + lv);
    }
    tables.push_back({"user_lv.xml", "<table>" + rows + "</table>"});
    tables.push_back({"config.xml",
                      "<config><row><name>general_return_shop_reset_hour</name>"
                      "<value>9|12|18</value></row></config>"});
    PutBundle("DB", tables);
  }

  void PutClock(int hour) {
    Time().SetZoneOffset(0);
    Service<TimeMgr>().SetServerTime(hour * 3600);
  }

  std::vector<std::pair<std::string, std::string>> tables;
  UserModel& user = GetModel<UserModel>();
  UserHintModel& hints = GetModel<UserHintModel>();
  Owner listener;
};

}  // namespace game
