/*
 * Fills the two dialogs that open before a run, one for choosing a team and one for reading what
 * the routes yield, and words the difficulty. Both dialogs look up their rows by the campaign and
 * difficulty in their arguments. PanelSelectTeam answers through selectCallBack and closes, while
 * PanelBattleReward redraws its list for the tab that is selected.
 */
#include "features/campaign_map/setup/SetUpDialogs.h"

#include "engine/text/Utf8.h"

namespace game {
namespace {

constexpr TextId<1> kEasyFrom{4155}, kNormalFrom{4156}, kHardFrom{4157}, kHellFrom{4158};
constexpr size_t kMostTeams = 3, kMostRewardsOfPoint = 5;

}  // namespace

std::string DifficultyText(int difficulty, int level) {
  // Difficulties 1 to 3 sit at index 0 to 2, so 1 gives kEasyFrom. Whatever lies outside that
  // range, 4 as well as 0, gives kHellFrom.
  constexpr std::array kTexts{kEasyFrom, kNormalFrom, kHardFrom};
  const bool isListed = difficulty >= 1 && difficulty <= int(kTexts.size());
  return Text(isListed ? kTexts[size_t(difficulty - 1)] : kHellFrom, level);
}

// --- The teams

void PanelSelectTeam::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
}

void PanelSelectTeam::OnSetArgs(const Args& args) {
  if (args.Count() == 0) Log::Error("未传入参数");
  auto teams = BattlewarInfoList::GetBattleTeamString(args.Int(0), args.Int(1));
  if (teams.size() > kMostTeams) teams.resize(kMostTeams);
  btnTeams.Show(teams, [this](TeamButton& button, const BattlewarInfo& team) {
    // Numbers follow the order of the rows from 1, which leaves 0 free to mean that no team is
    // chosen.
    const int number = button.index + 1;
    button.GetObject().SetName(Format("BtnTeam{0}", number));
    button.seal->SetSpriteName(Format("label_34_{0}", number));
    button.letter->SetText(FirstCharacter(team.name));
    button.name->SetText(team.name);
    button.rewards.Show(ParsePreview(team.reward_show));
    button.OnTap(&button, [this, number, letter = FirstCharacter(team.name)] {
      if (selectCallBack) selectCallBack(number, letter);
      Close();
    });
  });
}

// --- The rewards

void PanelBattleReward::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  On(tabs.selected, [this](int tab) { ShowTeam(tab); });
}

void PanelBattleReward::OnSetArgs(const Args& args) {
  if (const auto campaign = Find<BattleInfo>(args.Int(0))) warLbl->SetText(campaign->name);
  diffLbl->SetText(DifficultyText(args.Int(1), args.Int(2)));
  teams = BattleRewardInfoList::GetCorpsNameByBattleIdLV(args.Int(0), args.Int(1));
  for (int tab = 0; tab < tabs.Count(); ++tab) {
    tabs.Button(tab).SetActive(tab < int(teams.size()));
    if (tab >= int(teams.size())) continue;
    for (const Ref<Label>& face : tabs.Button(tab).Below<Label>(Sweep::All))
      face->SetText(teams[size_t(tab)]);
  }
  tabs.Select(0);
}

void PanelBattleReward::ShowTeam(int tab) {
  // Guards the index below: without any teams even tab 0 is out of range, and the list stays as it
  // is.
  if (tab >= int(teams.size())) return;
  const auto points = BattleRewardInfoList::GetRewardListByIdLvName(args().Int(0), args().Int(1),
                                                                    teams[size_t(tab)]);
  wrap.Show(points, [](BattleRewardItem& row, const BattleRewardInfo& point) {
    const std::string sprite = SpriteOf(point.p_type);
    row.name->SetText(point.p_name);
    row.icon->SetSpriteName(sprite.empty() ? "point_capital" : sprite);
    Items shown = point.rewards;
    if (shown.size() > kMostRewardsOfPoint) shown.resize(kMostRewardsOfPoint);
    row.rewards.Show(shown);
  });
}

}  // namespace game
