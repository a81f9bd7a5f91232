/*
 * Shows the country's season and the player's reward of the day, both from one reply that is asked
 * for whenever the panel is shown. Claiming the reward asks for that reply again, so the display
 * follows the server and is not changed locally. A dot marks a waiting rank reward until its
 * dialog is opened.
 */
#include "features/state_war/camp/PanelStateWarsCamp.h"

#include "app/tables/CountryDef.h"
#include "features/state_war/model/StateWarConfig.h"
#include "net/ToItems.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"
#include "ui/items/LogicItem.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kSeasonDate{4207};
// The lines of the day: while its reward waits, and when they count towards tomorrow's.
constexpr TextId<> kWhileClaimable[] = {TextId{4190}, TextId{4192}, TextId{4194}, TextId{4196}};
// Must match the array above entry by entry, since ShowDay reads both with the same line number, 0
// to 3.
constexpr TextId<> kOnceClaimed[] = {TextId{4191}, TextId{4193}, TextId{4195}, TextId{4197}};

}  // namespace

void PanelStateWarsCamp::OnInitDone() {
  OnButton("BtnOpenRank", [] { Open(PanelName::PanelStateWarsRankReward); });
  OnButton("BtnOpenReward", [this] {
    // The flag is handed over before it is cleared; the other way round, the dialog would always
    // be told that nothing waits.
    Open(PanelName::PanelStateWarsReward, rankRewardWaits);
    MarkRankReward(false);
  });
  OnButton("BtnGetReward", [this] { war.Send(WarMsg::Reqdogetdayreward); });
  war.OnAny(WarMsg::Resgetcountryinfo, [this](const auto* camp, const Answer& answer) {
    if (!HasCome(camp, answer)) return;
    // The dot is only ever set here. A later reply without medals leaves it on, and opening the
    // reward dialog puts it out.
    if (camp->day_medal_reward() > 0 || camp->medal_reward() > 0) MarkRankReward(true);
    ShowCountry(*camp);
    ShowDay(*camp);
  });
  war.OnAny(WarMsg::Resdogetdayreward, [this](const auto* reward, const Answer& answer) {
    if (!HasCome(reward, answer)) return;
    if (reward->has_getitems_pb()) ShowRewards(ToItems(reward->getitems_pb().iteminfo()));
    // The new reply brings the day's state after the claim, by which ShowDay changes the captions
    // and the button.
    war.Send(WarMsg::Reqgetcountryinfo);
  });
}

void PanelStateWarsCamp::Close() {
  // Taken out of the member first, so that it runs at most once and can still be called after the
  // panel has closed. If the season is over it is dropped, because the scene changes instead.
  const auto closed = std::exchange(closeBack, nullptr);
  PanelBase::Close();
  if (IsWarSeasonOver()) return SwitchTo(SceneType::SceneActivity);
  if (closed) closed();
}

void PanelStateWarsCamp::MarkRankReward(bool waits) {
  rankRewardWaits = waits;
  rankRewardDot->SetActive(waits);
}

void PanelStateWarsCamp::ShowCountry(const PBCountry::Resgetcountryinfo_Pb& camp) {
  const int country = GetModel<UserModel>().stateWarCountry;
  countryIcon->SetSpriteName(CountryDef::GetCountryIconSprite(country));
  tents->SetSpriteName(PicturePrefixOf(country) + "camp");
  countryName->SetText(CountryDef::GetCountryNameById(country));
  season->SetText(LocalDate(camp.start_time(), Text(kSeasonDate)) + "-" +
                  LocalDate(camp.end_time(), Text(kSeasonDate)));
  cities->SetText(camp.city_num());
  countryMedals->SetText(camp.country_medal());
  ownMedals->SetText(camp.user_medal());
  over->SetActive(IsWarSeasonOver());
}

void PanelStateWarsCamp::ShowDay(const PBCountry::Resgetcountryinfo_Pb& camp) {
  const bool canClaim = camp.day_reward() == 1;
  // The three percentages are added, not multiplied: 5, 10 and 15 give 30.
  const int sum = camp.city_rank_add() + camp.new_city_num_add() + camp.day_medal_add();
  const int done[] = {camp.city_rank(), camp.new_city_num(), camp.day_medal()};
  const int percents[] = {camp.city_rank_add(), camp.new_city_num_add(), camp.day_medal_add(), sum};
  for (int i = 0; i < captions.Count(); ++i) {
    captions[i]->SetText(Text(canClaim ? kWhileClaimable[i] : kOnceClaimed[i]));
    bonuses[i]->SetText(Format("{0}%", percents[i]));
    // The fourth line is the sum and has no deed of its own; the check also keeps the index inside
    // done, which has three entries.
    if (i < deeds.Count()) deeds[i]->SetText(done[i]);
  }
  // The setting has three parts split by colons. "2:15:100" takes the picture from 2 and 15, and
  // gives 100 as the base on which the percentages count.
  const TextParts item(StateWarConfig::GetString("day_base_reward"), ':');
  const WarDayReward reward(item.Int(2), sum);
  LogicItem::SetItemSprite(*rewardIcon, ItemType(item.Int(0)), item.Int(1));
  baseLine->SetText(Format("X{0}", reward.base));
  bonusLine->SetText("X" + NumberText(reward.bonus));
  totalLine->SetText(Format("X{0}", reward.total));
  btnGetReward->SetActive(canClaim);
}

}  // namespace game
