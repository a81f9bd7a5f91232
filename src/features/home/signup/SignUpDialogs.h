/*
 * Declares the two dialogs of the sign-up: an invitation that shows the event with its contact,
 * and the form it leads to. Each binds its widgets by their paths in the skin, so a renamed node
 * there has to be changed here too. They share no members; what links them is the server's answer,
 * for which both listen.
 */
#pragma once
#include "engine/widgets/text/TextInput.h"
#include "ui/Toolkit.h"
#include "ui/common/WebPicture.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// Invites a high VIP to sign up for a steward. Argument 0: 1 while he may, else it only informs.
class PanelGSActivity final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelGSActivity,
                                   .skin = "Game/GS/PanelGSActivity",
                                   .maskStyle = BlackAlpha};

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;

  // Filled from the activity in `OnSetArgs`; the copy button reads it at the moment of the click.
  std::string contact;

  WebPicture GMImage{this, "Activity/GM/GMImage"};
  Part<Label> GMQQ{this, "Activity/GM/GMQQ"}, ctitle{this, "Activity/Conter/ContentView/Title"},
      ctext{this, "Activity/Conter/ContentView/Content1"};
  // Hidden when the dialog only informs, and placed anew below `ctext` whenever arguments are set.
  Part<Object> btnGo{this, "Activity/Conter/ContentView/BtnGo"};
  GuideButton guideGo{this, BtnId::PanelGSActivity_BtnGo, "Activity/Conter/ContentView/BtnGo"};
  GuideButton guideCopy{this, BtnId::PanelGSActivity_CopyQQ, "Activity/GM/BtnCopy"};
};

/// The form of that sign-up. What is typed here is personal: it is sent, and never logged or kept.
class PanelGSForm final : public PanelBase {
 public:
  static constexpr DialogSpec spec{
      .panelSign = PanelName::PanelGSForm, .skin = "Game/GS/PanelGSForm", .maskStyle = BlackAlpha};

 private:
  // These numbers are sent to the server as the gender, so they must not be renumbered.
  enum Gender { Male = 1, Female = 2 };

  void OnInitDone() override;
  // Sets the value and both sprites together, so the mark shown matches what `Send` puts into the
  // form.
  void Choose(Gender gender);
  void Send();
  void SignedUp();

  Gender sexInt = Male;

  Part<TextInput> nameLabel{this, "BG/SendLabelS/nameLabel"},
      telLabel{this, "BG/SendLabelS/telLabel"}, qqLabel{this, "BG/SendLabelS/qqLabel"},
      idLabel{this, "BG/SendLabelS/idLabel"}, homeLabel{this, "BG/SendLabelS/homeLabel"};
  // The sprites sit on the buttons themselves; choosing one swaps the pictures of both.
  Part<Sprite> boyMark{this, "BG/SendLabelS/BtnBoy"}, girlMark{this, "BG/SendLabelS/BtnGril"};
  ItemStrip rewards{this, "BG/itemBg/items", {.scale = 0.8f, .perLine = 0}};
  GuideButton guideSend{this, BtnId::PanelGSForm_Send, "Foot/BtnGo"};
  GuideButton guideBoy{this, BtnId::PanelGSForm_Boy, "BG/SendLabelS/BtnBoy"};
  GuideButton guideGirl{this, BtnId::PanelGSForm_Gril, "BG/SendLabelS/BtnGril"};
};

}  // namespace game
