/*
 * Asks the server for one country's fighters, sorts them by rank into rows, and turns a tap on a
 * row into a look at that player or a fight with him. Opening the panel leads through OnSetArgs,
 * AskList, ShowList and Fill. A finished fight comes back to TakeResult, which shows the outcome,
 * adds to the exploit kept in `feat` and asks for the list anew, so that the lives and wins in the
 * rows are again the server's.
 */
#include "features/state_war/jingzhou/PanelJingZhouInfo.h"

#include "engine/base/WhileAlive.h"
#include "features/state_war/LogicStateWars.h"
#include "features/state_war/city/PanelStateWarLookUser.h"
#include "features/state_war/city/WarResults.h"
#include "features/state_war/map/SceneStateWar.h"
#include "net/ToItems.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"

namespace game {
namespace {

constexpr TextId<1> kArmyOfCountry{4267};
constexpr int kNoCity = 0, kJingZhouGround = 1;

}  // namespace

void PanelJingZhouInfo::OnInitDone() {
  // TakeResult also has to cope with null, which it takes as a battle without a result.
  war.OnAny(WarMsg::Resbattleendwar_Pb, [this](const auto* result) { TakeResult(result); });
}

void PanelJingZhouInfo::OnSetArgs(const Args& args) {
  country = args.Int(0);
  feat = args.Int(1);
  title->SetText(Text(kArmyOfCountry, WarCountryName(country)));
  AskList();
}

void PanelJingZhouInfo::AskList() {
  PBCountry::Reqgetbattlecityuser_Pb asked;
  asked.set_country(country);
  war.Ask(WarMsg::Reqgetbattlecityuser_Pb, asked, [this](const auto& list) { ShowList(list); });
}

void PanelJingZhouInfo::ShowList(const PBCountry::Resgetbattlecityuser_Pb& list) {
  using User = PBCountry::Battle_users;
  labelRed->SetText(list.blood());
  allNum->SetText(list.battle_num());
  winNum->SetText(list.win_num());
  std::vector<User> users(list.battle_users().begin(), list.battle_users().end());
  std::ranges::stable_sort(users, {}, &User::rank);
  // The row filler is handed over once, with the first list; later replies replace the data alone.
  if (std::exchange(isListed, true)) return wrap.Refresh(std::move(users));
  wrap.Show(std::move(users), [this](FighterRow& row, const User& user) { Fill(row, user); });
}

void PanelJingZhouInfo::Fill(FighterRow& row, const PBCountry::Battle_users& user) {
  // Tests the panel's country, not the row's, so a list is wholly of countrymen (exploit and wins)
  // or wholly of enemies (bounty and fight button).
  const bool isCountryman = country == GetModel<UserModel>().stateWarCountry;
  row.rank.Show(user.rank());
  row.head.Show(user.head(), user.head_quality());
  row.name->SetText(user.name());
  row.score->SetText(user.score());
  row.attacks->SetText(user.battle_num());
  row.lives->SetText(user.blood());
  row.countryman->SetActive(isCountryman);
  row.feats->SetText(user.feats_num());
  row.wins->SetText(user.win_num());
  row.enemy->SetActive(!isCountryman);
  row.bounty->SetText(user.rewards());
  row.btnFight->SetActive(user.blood() > 0);
  row.OnTap(row.btnFight, [this, uid = user.uid()] { Fight(uid); });
  row.OnTap(row.headTap, [this, uid = user.uid(), lives = user.blood()] { LookAt(uid, lives); });
}

void PanelJingZhouInfo::LookAt(const std::string& uid, int lives) {
  war.Ask(
      WarMsg::Reqgetdfdcorps_Pb, DefenderOf(kNoCity, uid),
      [this, uid, lives](const PBCountry::Resgetdfdcorps_Pb& player, const Answer& answer) {
        // The dialog may call back after this panel has gone, hence WhileAlive. The city in that
        // call is ignored, since fights from here are for no city.
        Open<PanelStateWarLookUser>(answer.Keep(player), kNoCity, uid, lives, country).lookToFight =
            WhileAlive(this, [this](int, const std::string& defender) { Fight(defender); });
      });
}

void PanelJingZhouInfo::Fight(const std::string& uid) {
  fight.Start(PlayerType::JingZhouWar, kJingZhouGround, kNoCity, uid,
              [] { GetLogic<LogicStateWars>().EndWarJZ(); });
}

/// Here the result's `city_hp` is the exploit that he has gained.
void PanelJingZhouInfo::TakeResult(const PBCountry::Resendwar_Pb* result) {
  if (!result) {
    fight.ClosePlayer();
  } else if (fight.IsWon()) {
    fight.LeaveTo(Open<PanelStateWarWin>(feat, result->city_hp(),
                                         ToItems(result->getitems_pb().iteminfo()), false, true));
  } else {
    fight.LeaveTo(Open<PanelStateWarFail>(feat, result->city_hp(), true));
  }
  // Added only after the windows above have taken the old total and the gain apart: with 120 and a
  // gain of 15 they get 120 and 15, and the next fight starts from 135.
  if (result) feat += result->city_hp();
  AskList();
  // The answer reaches the map scene, which closes this panel if the battle is no longer running.
  if (const auto scene = SceneStateWar::Current()) scene->ReqJZInfo();
  server.Send(Msg::Reqcwgetinfo_Pb);  // for the map's counter
}

}  // namespace game
