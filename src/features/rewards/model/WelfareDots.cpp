#include "features/rewards/model/WelfareDots.h"

#include "features/rewards/model/RewardTimes.h"
#include "net/messages/Rewards.pb.h"

namespace game {

std::vector<WelfareDot> WelfareDots(const Resgetwonderfulactivityhints_Pb& hints) {
  return {{weal::GroupSkills, hintGroupSkill, hints.skills_reward() == 1},
          {weal::CountedEvents, hintCumulativeNum, hints.count_num() == 1},
          {weal::NewServer, hintOpen, hints.open_reward() == 1},
          {weal::Login, hintLogin, hints.login() == 1},
          {weal::Upgrade, hintUpgradeAward, hints.go_lv() == 1},
          {weal::FirstKill, hintFirstKill, hints.first_stage() == 1},
          {weal::Appraise, hintAppraise, hints.five_star_evaluation() == 1},
          {weal::VipInherit, hintVipInherit, hints.vip_inherit() == 1},
          {weal::DayAction, hintDayAction, OpenDayAction().has_value()}};
}

}  // namespace game
