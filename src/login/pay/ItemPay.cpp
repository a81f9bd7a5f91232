#include "login/pay/ItemPay.h"

#include "app/Toolkit.h"
#include "features/rewards/model/RewardTimes.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId kCardOwned{2128};
constexpr TextId<1> kDaysLeft{2127};
constexpr TextId<1> kFirstBonus{2124};
constexpr TextId kFirstDouble{2123};
constexpr TextId kGoodValue{2126};

/// What a privilege card says of the time that is left to it.
std::string TimeLeft(const std::string& gives) {
  const UserModel& user = GetModel<UserModel>();
  if (gives.starts_with("7:999")) return user.privilege_999_opened() ? Text(kCardOwned) : "";
  int end = 0;
  if (gives.starts_with("7:7")) end = user.privilege_7_time;
  if (gives.starts_with("7:30")) end = user.privilege_30_time;
  const int days = PrivilegeDaysLeft(end, ServerNow());
  return days > 0 ? Text(kDaysLeft, days) : "";
}

}  // namespace

void ItemPay::SetData(const PayInfo& item, const std::set<int>& bought) {
  GetObject().SetName(std::to_string(item.id));
  icon->SetSpriteName("label_pay_" + item.pic);
  lab_Name->SetText(item.name);
  lab_Price->SetText(Text(kPriceInMoney, NumberText(item.price)));
  const bool isFirstTime = item.first_send != "0" && !bought.contains(item.id);
  content->SetText(isFirstTime ? Text(kFirstBonus, TextParts(item.first_send, ':').Int(2))
                               : "[201E18]" + item.desc + "[-]" + TimeLeft(item.get_item));
  ShowBadge(item, isFirstTime);
}

void ItemPay::ShowBadge(const PayInfo& item, bool isFirstTime) {
  constexpr int kNone = 0, kWords = 1, kPicture = 2;
  const int status = isFirstTime ? kWords : item.status;
  statusExtra->GetObject().SetActive(status != kNone);
  statusExtraLabel->GetObject().SetActive(status == kWords);
  if (status == kPicture) statusExtra->SetSpriteName("label_31_4");
  if (status == kWords) {
    statusExtra->SetSpriteName("label_31_8");
    statusExtraLabel->SetFontSize(18);
    statusExtraLabel->SetText(Text(isFirstTime ? kFirstDouble : kGoodValue));
  }
  statusExtra->MakeNativeSize();
}

}  // namespace game
