#include "features/home/LogicCity.h"

#include "app/Toolkit.h"
#include "features/home/model/CityModel.h"
#include "net/messages/Home.pb.h"
#include "player/model/Unlock.h"
#include "player/model/UserModel.h"

namespace game {

LogicCity::LogicCity() {
  CityModel& city = GetModel<CityModel>();
  server.OnAny(Msg::Resgetusercityinfo, [this, &city](const Resgetusercityinfo_Pb* reply) {
    if (reply) {
      city.lv = reply->lv();
      city.exp = reply->exp();
    }
    OnRefreshCityFinish.Raise();
  });
  server.On(Msg::ResgetBuyCityExpNeed,
            [&city](const Resbuycityexpneed_Pb& reply) { city.need_gold = reply.need_gold(); });
  server.On(Msg::ResbuyCityExp, [&city](const Resbuycityexp_Pb& reply) {
    city.lv = reply.lv();
    city.exp = reply.exp();
    city.need_gold = reply.need_gold();
  });

  UserModel& user = GetModel<UserModel>();
  for (auto* card : {&user.privilege_7_time, &user.privilege_30_time, &user.privilege_999_time}) {
    On(*card, [&city] { city.UpdateEffect(); });
  }
  On(user.lv, [this](int before, int now) {
    const UnlockInfo* rule = Find<UnlockInfo>(int(UnlockId::City));
    if (rule && before < rule->unlockLv && rule->unlockLv <= now) Reqgetusercityinfo();
  });
}

void LogicCity::RefreshCity() {
  CheckUnlock(UnlockId::City) ? Reqgetusercityinfo() : OnRefreshCityFinish.Raise();
}

ItemData LogicCity::AffectItemData(const ItemData& item) {
  return GetModel<CityModel>().AffectItemData(item);
}

void LogicCity::AffectItemDatas(Items& items) {
  for (ItemData& item : items) item = AffectItemData(item);
}

}  // namespace game
