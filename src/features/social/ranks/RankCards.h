/*
 * Declares two dialogs that show one player or one guild as the server describes it. In both,
 * `OnInitDone` wires the close button, `OnSetArgs` sends the request with the id from the
 * arguments, and `Show` fills the parts when the reply is there. The parts are tied to the skin by
 * their paths, so a path changed in one has to change in the other.
 */
#pragma once
#include <set>

#include "features/shared/players/PlayerHead.h"

// What a tap on a row of a leaderboard opens.
namespace game {

/// A player with his line-up. Argument 0: his uid.
class PanelRankUserInfo final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelRankUserInfo,
                                   .skin = "Game/Rank/PanelUserInfo",
                                   .showStyle = Nomal,
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Show(const Resuserinfo_Pb& profile);
  void ShowGoddess(int id, int stars);
  // Reads card ids out of the text of the reply; entries with an unknown card are passed over.
  void ShowLineUp(const std::string& members);

  PlayerHead head{this, "Head"};
  Part<Label> userName{this, "Name"};
  Part<Label> corpName{this, "Crop"};
  Part<Label> vipValue{this, "Vip"};
  Part<Label> powerValue{this, "Power"};
  PlayerTitle title{this, "BestKing"};
  Part<Object> goddess{this, "Goddess"};
  Part<PictureWidget> godPic{this, "Goddess/God"};
  Copies<Row> goddessStars{this, "Goddess/Star"};
  Copies<Row> lineUp{this, "LineUp"};
};

/// A guild with its officers. Argument 0: its id.
class PanelRankUnionInfo final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelRankUnionInfo,
                                   .skin = "Game/Rank/PanelUnionInfo",
                                   .maskStyle = BlackAlpha};

 private:
  // Its paths are relative to the row. `FillRow` sets every part again, so a row carries nothing
  // over from another officer.
  struct OfficerRow : Row {
    PlayerHead head{this, "CommonHead", PlayerHead::OnlyKindS};
    Part<Label> name{this, "NameLabel"};
    Part<Label> level{this, "LvValue"};
    Part<Label> post{this, "Title"};
    Part<Object> btnAdd{this, "btnAdd"};
    Part<Object> btnChat{this, "btnChat"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void Show(const Resunionsimple_Pb& guild);
  void FillRow(OfficerRow& row, const Unionofficer& officer);
  void AskForFriendship(const std::string& uid);

  // Grows only when the server has accepted a request.
  std::set<std::string> hadSend;  // whom he has asked for friendship here
  Part<Label> lblNumber{this, "Number"};
  List<OfficerRow> wrap{this, "PanelMove/Warp"};
};

}  // namespace game
