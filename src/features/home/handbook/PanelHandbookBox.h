/*
 * Declares the page of one general, which joins fixed table data with what the player has of him
 * and with a banner card that the server reports. The table row is set from the arguments, and the
 * banner record follows with the server's answer.
 */
#pragma once
#include "cards/model/CardModel.h"
#include "features/home/model/HandbookModel.h"
#include "ui/Toolkit.h"
#include "ui/generals/GPreview.h"

namespace game {

/// A general's page in the handbook. Argument 0: his `HandbookItemData`.
class PanelHandbookBox final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelHandbookBox,
                                   .skin = "Game/Handbook/PanelHandbookBox",
                                   .maskStyle = BlackAlpha,
                                   .isCloseWhenClick = false};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OpenBiography();
  void OpenPriority();
  void Leave(SceneType scene, const Args& args);

  // Asks for the banner of the present general; the answer goes to ShowBanner, which sets
  // bannerRecord and picks the part to show.
  void AskForBanner();
  void ShowBanner(const ProtocolBuf::Resbannergeneral_Pb& banner);
  /// Fetches the banner card, which need not be among the player's cards.
  void WithBannerCard(std::function<void(const CardRecord&)> use);
  // Built anew at each call from the handbook's data. mData must not be null here.
  HandbookItemData Record() const { return HandbookItemData::Of(*mData); }

  // Null until valid arguments arrive. Points to the general's table row, which this page doesn't
  // own.
  const GeneralInfo* mData = nullptr;
  // The record id of his banner card, or 0 for none. The detail scene and WithBannerCard both take
  // the card from it.
  int bannerRecord = 0;
  Ref<GPreview> generalPreview;

  Part<Object> figure{this, "PanelContent/Figure"};
  Part<Object> skills{this, "panel_Skill"};
  Part<Sprite> camp{this, "PanelContent/RightSprite/Camp"},
      profession{this, "PanelContent/RightSprite/Camp/Professional"},
      rare{this, "PanelContent/RightSprite/Rare"};
  Part<Label> name{this, "PanelContent/RightSprite/Label"},
      rareName{this, "PanelContent/RightSprite/Rare/Label"};
  Part<Object> btnBiography{this, "Foot/BtnBook"}, btnBanner{this, "PanelContent/BtnFightFlag"};

  Part<Object> bannerPanel{this, "panel_Flag/FightFlagPanel"};
  Part<Sprite> headIcon{this, "panel_Flag/FightFlagPanel/headIcon"},
      headIconQuality{this, "panel_Flag/FightFlagPanel/SpriteQuality"};
  Part<Label> flagLvl{this, "panel_Flag/FightFlagPanel/lvlValue"},
      flagFight{this, "panel_Flag/FightFlagPanel/fightValue"};
};

}  // namespace game
