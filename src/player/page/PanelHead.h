/*
 * Declares a page that holds no player data of its own: it reads UserModel through a reference and
 * writes it into the parts of its skin. The Update methods each redraw one area and can be called
 * again at any time after the skin is there, both for the first filling and from the listeners.
 */
#pragma once
#include "engine/widgets/ProgressBar.h"
#include "player/model/UserModel.h"
#include "ui/Toolkit.h"

namespace game {

/// The player's own page: who he is and how far he has come. From here he changes his head, his
/// name and his settings, and logs out.
class PanelHead final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelHead,
                                   .skin = "Game/User/PanelHead",
                                   .maskStyle = BlackAlpha,
                                   .endsWithScene = true};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  // Called once from OnInitDone, so that opening the page again with new arguments adds no second
  // set of listeners.
  void ListenToPlayer();

  void UpdateName();
  void UpdateLv();
  void UpdateExp();
  void UpdateHead();
  void UpdateHeadBg();
  void UpdateExchangeOpen();
  void UpdateBinding();
  void SetUnion();
  void Renamed();

  UserModel& user = GetModel<UserModel>();
  Part<Label> lblName{this, "GroupLabel/labelName"}, lblAccountId{this, "GroupLabel/labelID"};
  Part<Label> lblLv{this, "GroupLabel/labelLv"}, lblExp{this, "GroupLabel/labelExp"};
  Part<Label> lblUnionName{this, "GroupLabel/labelUnionName"};
  Part<ProgressBar> expProgress{this, "progress"};
  // Holds the portrait and its frame, so a tap on either opens the choice of heads.
  Part<Object> btnHead{this, "item_model"};
  Part<Sprite> head{this, "item_model/icon_01_head"}, headBg{this, "item_model/bg_01_Item"};
  // The place of btnConvert also serves btnNotice when gift codes are switched off.
  Part<Object> btnNotice{this, "GroupBtn/BtnNotice"}, btnConvert{this, "GroupBtn/BtnGift"};
  Part<Object> btnRename{this, "GroupBtn/BtnRename"}, vipTran{this, "GroupBtn/BtnvipBG"};
  Part<Label> lblVip{this, "GroupBtn/BtnvipBG/Label"};
  Part<Object> btnReLogin{this, "GroupBtn/BtnBackLogin"};
  Part<Object> btnSystemSet{this, "GroupBtn/BtnSystemSet"};
  Part<Object> btnBinding{this, "GroupBtn/BtnBinding"};
};

}  // namespace game
