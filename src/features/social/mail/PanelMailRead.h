#pragma once
#include "features/social/model/MailListModel.h"
#include "ui/Toolkit.h"
#include "ui/items/ItemReward.h"

namespace game {

/// One mail with its attachments, which are taken one by one or all at once.
/// Argument 0: the mail's id. Argument 1: its age in words.
class PanelMailRead final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelMailRead,
                                   .skin = "Game/Mail/PanelMailRead",
                                   .maskStyle = BlackAlpha};

  /// Returns the words of a mail's button, which takes its attachments or else deletes it.
  static std::string ButtonWord(bool hasAttachments);

 private:
  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void ReadMail(bool keepsButton);
  void TakeOrDelete();

  MailListModel& models = GetModel<MailListModel>();
  int recordId = -1;
  Part<Label> title{this, "PanelBack/GroupLabel/title"};
  Part<Label> time{this, "PanelBack/GroupLabel/time"};
  Part<Label> content{this, "PanelContent/content"};
  Part<ScrollView> contentView{this, "PanelContent"}, attachView{this, "PanelGrid"};
  Part<Object> button{this, "PanelBack/Btn_Get"};
  Part<Label> buttonLabel{this, "PanelBack/Btn_Get/Label"};
  Copies<ItemReward> attachList{this, "PanelGrid/grid"};
};

}  // namespace game
