/*
 * Shows a grid of items below a title bar, with buttons that open rewards or change the purses.
 * The items are written as strings and parsed when they are shown.
 */
#include "client/gallery/pages/KindsPage.h"

#include "app/session/Session.h"
#include "client/gallery/Gallery.h"
#include "player/model/UserModel.h"
#include "ui/common/LogicCommon.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr const char* kOneOfEach =
    "1:0:123456|2:0:880|3:0:500|4:0:1|5:0:1|6:0:60|7:0:30|8:301:5|9:0:60|10:44011:1|11:1002:3|"
    "12:601:20|13:0:1|14:503:1|15:0:200|16:0:75|17:0:2|18:0:1|19:0:12|20:0:340|21:0:1200|22:0:800|"
    "23:0:6480|24:5:2|25:0:90|26:0:10|27:701:30|28:1003:1|29:0:45|30:0:16|31:0:3|32:0:250|33:0:99|"
    "34:0:5|35:0:8|36:0:40|37:0:7|38:0:1500|39:0:64|41:0:1|42:0:300|43:0:25|1000:8:1|1035:0:18";

constexpr const char* kFive = "1:0:20000|2:0:100|8:301:5|11:1002:1|10:42012:1";
constexpr const char* kTwelve =
    "1:0:888888|2:0:300|9:0:60|8:301:10|8:304:2|8:409:3|11:1012:1|14:501:2|14:505:1|24:4:6|"
    "28:1004:1|10:62012:1";

}  // namespace

void KindsPage::Created() {
  auto& user = GetModel<UserModel>();
  // These go into the client's own player model, not into a copy, so whatever else reads the model
  // sees them too.
  user.lv = 30;
  user.action = 57;
  user.coin = 12860;
  user.gold = 500;

  const auto bar = LogicCommon::CreateSceneTopTitle(GetObject(), "物品");
  // Without a name, `Open` goes to the index.
  bar->btnBackDelegate = [] { Gallery::Open(); };
  kinds.Show(kOneOfEach);

  // Parsed anew at each tap.
  OnTap(Find("BtnFive"), [] { ShowRewards(ParseItems(kFive)); });
  OnTap(Find("BtnTwelve"), [] { ShowRewards(ParseItems(kTwelve)); });
  OnTap(Find("BtnMoney"), [] {
    // The first tap turns 500 gold into 800 and 12860 coins into 12000.
    GetModel<UserModel>().gold += 300;
    GetModel<UserModel>().coin -= 860;
  });
}

}  // namespace game
