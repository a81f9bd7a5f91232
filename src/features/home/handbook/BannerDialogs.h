/*
 * Declares two dialogs about banner cards. One takes the server's banner message and shows it as a
 * score, ornaments and a two-column list of bonus rows. The other is opened for one general: it
 * keeps his id, his present card and the candidate cards, lists the candidates, and lets one of
 * them replace the present card.
 */
#pragma once
#include "cards/model/CardModel.h"
#include "ui/Toolkit.h"

namespace game {

/// How strong the player's banner cards are together, and what that brings him.
class PanelBanner final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelBanner,
                                   .skin = "Game/Handbook/PanelBanner",
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemBanner : Row {
    Part<Sprite> icon{this, "icon"};
    Part<Label> title{this, "name"}, value{this, "num"}, valueMore{this, "numMore"};
  };

  void OnInitDone() override;
  void Show(const ProtocolBuf::Resbannerinfo_Pb& banners);

  Part<Label> score{this, "Desc/FightValue"};
  Parts<Object> ornaments{this, "BG/Ornament{0}", 1, 3};
  List<ItemBanner> wrap{this, "Desc/PanelMove/Items", {.perLine = 2, .disableDragIfFits = true}};
};

/// Chooses a general's banner card. Arguments: his `HandbookItemData`, the present card or null.
class PanelActiveBanner final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelActiveBanner,
                                   .skin = "Game/Handbook/PanelActiveBanner",
                                   .maskStyle = BlackAlpha};

 private:
  struct ItemActiveBanner : Row {
    void Show(const CardModel& card);
    Part<Label> level{this, "LabelLevel"};
    Part<Sprite> quality{this, "SpriteQuality"}, head{this, "SpriteHead"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ListCandidates(const std::vector<int>& heldByStarBoss);
  void Replace(CardRecord card);
  void Draw();

  int gid = 0;
  // May be null, which stands for a general who has no banner card yet.
  CardRecord currCardModel;
  // An empty optional and an empty list mean different things: the first says that the candidates
  // are still unknown, the second that there are none.
  std::optional<CardRecords> cardModels;  // the candidates, once they are known

  Part<Object> selectItem{this, "Selectitem"};
  // Five cards to a line, so 12 candidates take three lines, the last holding two.
  List<ItemActiveBanner> wrap{this, "PanelMove/Items", {.perLine = 5, .disableDragIfFits = true}};
  EmptyNote promptDialog{this, "Note"};
};

}  // namespace game
