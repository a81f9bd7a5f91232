#pragma once
#include "cards/model/CardModel.h"
#include "engine/widgets/PictureWidget.h"
#include "net/messages/Battle.pb.h"
#include "net/messages/Equipment.pb.h"
#include "ui/ReturnsAsLeft.h"
#include "ui/Toolkit.h"
#include "ui/generals/GPreview.h"

namespace game {

/// One general of the player: his figure, five tabs, and the ways to all that makes him stronger.
/// Arguments: the card's record; optionally a `Tab`; optionally 1 for the card of a banner.
class SceneCardInfo final : public SceneBase, public ReturnsAsLeft {
 public:
  static constexpr SceneSpec spec{.type = SceneType::SceneCardInfo,
                                  .skin = "Game/CardLibrary/SceneCardInfo",
                                  .music = "scene_02home_music",
                                  .zSpace = 500};
  enum Tab { Attributes = 1, Skills, Stones, OwnEquipment, NewEquipment };

 private:
  Args ReturnArgs() const override { return Args(cardRecrdId, tabId, int(isBannerCard)); }
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void OnHideFront() override;
  void BindHead();
  void BindReplies();
  /// Handles a button of the head, which needs a card.
  void OnHeadButton(const char* name, std::function<void()> run);

  void ResetCard(int record);
  void TakeCard(CardRecord card);
  void InitUI();
  void ShowFigure();
  void ShowWeapon(int weapon);
  void SwitchCard(int step);

  void ChooseTab(int tab);
  void StopRefining();
  void TabSwitch(int tab);
  void SetSwitchInit();
  void InitSkill();
  void TakeDetails(const Resgetgeneral_Pb& details);
  void TakeAttributes(const Generalinfo_Pb& stats);
  void LeaveBanner(int general);
  Object& PanelOf(int tab) { return *panels[tab - 1]; }

  static inline int tabId = Attributes;  // outlives the scene
  int cardRecrdId = 0;
  CardRecord mCardModel;
  std::optional<Generalinfo_Pb> cardAttribute;
  std::optional<Resgetgeneral_Pb> cardEquip;
  std::vector<int> allPveCard;  // empty unless he stands in the line-up with others
  int _wid = 0;
  int generalPriority = 0, addTime = 0;
  bool isBannerCard = false, isOnBanner = false, isFirstInit = true;
  Ref<GPreview> generalPreview;
  Listeners toSkin{this};

  Tabs tabs{this,
            "SceneCardInfo.tabs",
            {"BtnAttribute", "BtnSkill", "BtnStone", "BtnEquip", "BtnNewEquip"}};
  Part<Object> panels[5]{{this, "group_panel/panel_Attribute"},
                         {this, "group_panel/panel_Skill"},
                         {this, "group_panel/panel_Stone"},
                         {this, "group_panel/panel_Equip"},
                         {this, "group_panel/panel_NewEquip"}};
  Part<Sprite> stage{this, "Screen/Figure"};
  Part<Label> name{this, "Screen/Slip/Name"};
  Part<Object> skillPointTran{this, "SkillPoint"};
  Part<Object> head{this, "group_head"};
  Part<Object> btnBannerDown{this, "group_head/Btn_0BanneDown"};
  Part<Object> btnDown{this, "group_head/Btn_1Down"};
  Part<Object> btnMix{this, "group_head/Btn_2Mix"};
  Part<Object> btnUp{this, "group_head/Btn_3Up"};
  Part<Object> btnBio{this, "group_head/Btn_5Bio"};
  Part<Object> btnAbout{this, "group_head/Btn_6About"};
  Part<Object> btnReBirth{this, "group_head/Btn_8Rebirth"};
  Part<Object> btnStarUp{this, "group_head/Btn_9StarUp"};
  Part<Object> btn_DivineTroops{this, "Btn_DivineTroops"};
  Part<PictureWidget> weaponIcon{this, "Btn_DivineTroops/ico"};
  Part<Object> btn_SenteValues{this, "Btn_SenteValues"};
  Part<Object> mTranLeft{this, "Btn_6Left"};
  Part<Object> mTranRight{this, "Btn_7Right"};
  GuideButton guideSkill{this, BtnId::SceneCardInfo_Skill, "group_checkbox/BtnSkill"};
  GuideButton guideStone{this, BtnId::SceneCardInfo_Stone, "group_checkbox/BtnStone"};
  GuideButton guideEquip{this, BtnId::SceneCardInfo_Equip, "group_checkbox/BtnEquip"};
  GuideButton guideNewEq{this, BtnId::SceneCardInfo_NewEq, "group_checkbox/BtnNewEquip"};
  GuideButton guideMix{this, BtnId::SceneCardInfo_Compose, "group_head/Btn_2Mix"};
  GuideButton guideUp{this, BtnId::SceneCardInfo_Awake, "group_head/Btn_3Up"};
  GuideButton guideBio{this, BtnId::SceneCardInfo_Biographies, "group_head/Btn_5Bio"};
  GuideButton guideBack{this, BtnId::SceneCardInfo_Back};
};

}  // namespace game
