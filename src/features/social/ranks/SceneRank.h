#pragma once
#include "features/shared/PagedList.h"
#include "features/shared/players/PlayerHead.h"
#include "features/shared/players/RankMark.h"
#include "features/social/model/RankKind.h"
#include "net/messages/Social.pb.h"

namespace game {

/// A place on a leaderboard: a player or a guild.
class ItemRankInfo final : public Row {
 public:
  void SetItemData(const Ranklist& place, RankKind kind);

 private:
  RankMark mark{this, "Medal", "Index"};
  Part<Sprite> bgSp{this, "Bg"};
  PlayerHead itemHead{this, "Portrait", PlayerHead::OnlyKindS};
  Part<Label> playerName{this, "Name"};
  Part<Label> playerValue{this, "Value"};
  Part<Label> corpLv{this, "Lv"};
  Part<Sprite> corpIcon{this, "CorpIcon"};
  Part<Label> corpLetter{this, "CorpIcon/Label"};
};

/// The leaderboards of level, power, achievement and guilds, with the player's own place.
/// Argument 0: the `RankKind` to begin with; power without it.
class SceneRank final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneRank, .skin = "Game/Rank/SceneRank", .music = "scene_02home_music"};

 private:
  static constexpr int One_Page_num = 20;

  /// The titles and the own line of one board.
  struct Page {
    Page(PartOwner* owner, const std::string& path)
        : root(owner, path), rank(owner, path + "/MyRank"), value(owner, path + "/Power") {}
    Part<Object> root;
    Part<Label> rank, value;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  RankKind ChosenKind() const { return RankKind(tabs.Selected() + 1); }
  void AskPage(int page);
  void TakePage(const Resgetrank_Pb& reply, int page);
  void ShowOwnLine(const Resgetrank_Pb& reply);
  void ShowPodium();
  void OpenCard(int index);

  RankKind curType = RankKind::Level;  // of the rows, which stay until those of a new tab come
  PagedList<Ranklist> rankList{[this](int page) { AskPage(page); }};

  Tabs tabs{
      this, "SceneRank.rBtn", {"Tab/BtnLv", "Tab/BtnPower", "Tab/BtnAchievement", "Tab/BtnCrop"}};
  Page pages[4] = {{this, "Level"}, {this, "Power"}, {this, "Achievement"}, {this, "Crop"}};
  Part<Label> update{this, "Update"};
  Parts<Label> podiumNames{this, "Podium/Place{0}/Name", 1, RankMark::kMedals};
  Parts<Label> podiumValues{this, "Podium/Place{0}/Value", 1, RankMark::kMedals};
  List<ItemRankInfo> wrap{this, "Board/List/Items"};
  EmptyNote nobody{this, "Board"};
};

}  // namespace game
