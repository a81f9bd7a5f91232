/*
 * Shows how the three countries stand, in one panel while the battle runs and in another once a
 * round is over. Both read the same reply and match a country numbered 1 to 3 to the widgets at
 * index 0 to 2. The running panel is also fed by SetRank, which either fills it anew or closes it,
 * and it hands the player's exploit on to the country lists.
 */
#include "features/state_war/jingzhou/PanelJingZhouWar.h"

#include "net/messages/StateWar.pb.h"

namespace game {
namespace {

constexpr TextId kNoNextBattle{4282};

// Guards the widget arrays: `country - 1` is used as an index, so a side outside 1 to 3 must be
// skipped first.
bool IsContender(const PBCountry::Country_info& side) {
  return side.country() >= 1 && side.country() <= 3;
}

}  // namespace

void PanelJingZhouWar::OnInitDone() {
  OnButton("BtnPage", [] { Open(PanelName::PanelJingZhouLog); });
  OnButton("BtnRange", [] { Open(PanelName::PanelJingZhouRank); });
  for (int i = 0; i < citys.Count(); ++i) {
    // `feats` is read through `this` at the tap, so the list opens with the latest number, not the
    // one from the wiring.
    OnTap(citys[i],
          [this, country = i + 1] { Open(PanelName::PanelJingZhouInfo, country, feats); });
  }
}

void PanelJingZhouWar::OnSetArgs(const Args& args) {
  if (const auto contest = args.Get<const PBCountry::Resgetbattlerank_Pb>(0)) Fill(*contest);
}

void PanelJingZhouWar::SetRank(const PBCountry::Resgetbattlerank_Pb& contest) {
  JingZhouState(contest.state()) == JingZhouState::Running ? Fill(contest) : Close();
}

void PanelJingZhouWar::Fill(const PBCountry::Resgetbattlerank_Pb& contest) {
  constexpr int kLifeWidth = 30, kMostLivesShown = 10;
  feats = contest.feats_num();
  attacks->SetText(contest.battle_num());
  life->SetEnabled(contest.blood() > 0);
  // The picture is 30 wide per life and stops at ten: 4 lives give 120, 14 give 300.
  life->SetWidth(std::clamp(contest.blood(), 0, kMostLivesShown) * kLifeWidth);
  exploit->SetText(feats);
  for (const PBCountry::Country_info& side : contest.country_info()) {
    if (!IsContender(side)) continue;
    countryLives[side.country() - 1]->SetText(side.blood());
    countryAttacks[side.country() - 1]->SetText(side.battle_num());
  }
}

void PanelJingZhouResult::OnSetArgs(const Args& args) {
  constexpr Vector3 kAboveTheCity{0, 150, 0};
  const auto contest = args.Get<const PBCountry::Resgetbattlerank_Pb>(0);
  if (!contest) return;
  for (const PBCountry::Country_info& side : contest->country_info()) {
    if (!IsContender(side)) continue;
    const int block = side.country() - 1;
    lifes[block]->SetText(side.blood());
    wins[block]->SetText(side.win_num());
    leaves[block]->SetText(side.battle_num());
    // The one winner's mark moves to the side ranked first.
    if (side.rank() != 1) continue;
    win->PutUnder(*lifes[block]->GetObject().Parent(), kAboveTheCity);
    // With no wins, attacks or lives, a first rank means nothing yet, so the mark stays hidden.
    win->SetActive(side.win_num() > 0 || side.battle_num() > 0 || side.blood() > 0);
  }
  const bool hasNext = JingZhouState(contest->state()) == JingZhouState::BetweenRounds;
  labelTime->SetText(hasNext ? contest->start_time() : Text(kNoNextBattle));
}

}  // namespace game
