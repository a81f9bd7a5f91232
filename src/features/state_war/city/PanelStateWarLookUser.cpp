/*
 * Shows a defender's portrait, power, goddess and generals, and offers to fight him. The opener
 * sets lookToFight after opening; the button hands it the city and uid from the arguments. The
 * lives, if given, switch the dialog to its JingZhou form.
 */
#include "features/state_war/city/PanelStateWarLookUser.h"

#include "features/home/model/GoddessInfo.h"
#include "features/pvp/model/ServerSuffix.h"
#include "net/messages/StateWar.pb.h"
#include "player/model/UserModel.h"

namespace game {

void PanelStateWarLookUser::OnInitDone() {
  OnButton("BtnGO", [this] {
    // Taking the callback out means that a second press can't start the fight again.
    const auto fight = std::exchange(lookToFight, nullptr);
    CloseImmediate();  // behind the battle a closing tween would stand still
    if (fight) fight(args().Int(1), args().Text(2));
  });
}

void PanelStateWarLookUser::OnSetArgs(const Args& args) {
  const auto player = args.Get<const PBCountry::Resgetdfdcorps_Pb>(0);
  if (!player) return;
  // Without the argument this is -1, which stands for a fight outside JingZhou; 0 is a real count
  // and means that no lives are left.
  const int life = args.Int(3, -1);
  const bool isCountryman = args.Int(4) == GetModel<UserModel>().stateWarCountry;
  title->SetActive(life < 0);
  lifeLine->SetActive(life >= 0);
  lives->SetText(life);
  // Outside JingZhou the button is there regardless of country. Inside, it needs a living
  // foreigner: 2 lives and another country show it, 0 lives or the player's own country hide it.
  btnGo->SetActive(life < 0 || (life > 0 && !isCountryman));

  const HeadText portrait = HeadText::Parse(player->head(), {.missing = 1, .broken = 0});
  head.Show(portrait.id, player->head_quality(), portrait.kind == "s");
  name->SetText(player->name() + GetServerSuffix(player->pname(), player->sname()));
  level->SetText(Format("Lv {0}", player->lv()));
  vip->SetText(player->vip_lv());
  power->SetText(player->score());
  ladderTitle.Show(player->m_title());
  ShowGoddess(TextParts(player->goddess(), ':'));
  members.Show(player->mem());
}

/// Shows "id:level:stars".
void PanelStateWarLookUser::ShowGoddess(const TextParts& goddess) {
  constexpr int kMostStars = 5;
  const auto row = Find<GoddessInfo>(goddess.Int(0));
  goddessBox->SetActive(row.has_value());
  if (!row) return;
  goddessIcon->SetPath(row->HeadPath());
  // The copies need no filling, only their number matters; 7 stars would show as 5.
  goddessStars.Show(std::min(goddess.Int(2), kMostStars), [](Row&, int) {});
}

}  // namespace game
