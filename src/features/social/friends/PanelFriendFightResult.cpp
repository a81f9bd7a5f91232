#include "features/social/friends/PanelFriendFightResult.h"

#include "battle/LogicPlayer.h"
#include "battle/screens/Player.h"
#include "features/social/model/ChatData.h"
#include "player/model/UserModel.h"

namespace game {

void PanelFriendFightResult::OnInitDone() {
  OnButton("BtnBack", [this] {
    Close();
    GetLogic<LogicPlayer>().Stop();
  });
  OnButton("BtnRestart", [this] {
    Close();
    if (const Ref<Player> battle = LogicPlayer::player()) {
      GetLogic<LogicPlayer>().FightAgain(battle->playerData.Clone());
    }
  });
}

void PanelFriendFightResult::OnSetArgs(const Args& args) {
  const Ref<Player> battle = LogicPlayer::player();
  if (!battle) return Close();
  const bool won = args.Int(0) == 1;
  left.Show(GetModel<UserModel>().name, won, battle->GetStatistics(Team::Attack));
  right.Show(battle->playerData.atkFriendName, !won, battle->GetStatistics(Team::Defend));
}

void PanelFriendFightResult::TeamColumn::Show(const std::string& lord, bool won,
                                              std::vector<Statistics::PersonStatistics> team) {
  using General = Statistics::PersonStatistics;
  name->SetText(PlainName(lord));
  verdict->SetPath(won ? "ImgCountryWar/11" : "ImgCountryWar/13");
  std::ranges::stable_sort(team, std::greater(), &General::damage);
  const int most = team.empty() ? 0 : team.front().damage;
  generals.Show(team, [most](PanelStatisticsItem& row, const General& general) {
    row.InitData(general, most);
  });
}

}  // namespace game
