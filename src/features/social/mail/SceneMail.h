/*
 * Declares the mail scene, which pages through the mails of the session's MailListModel. The model
 * is held by reference, while mailList has its own copies of the mails of one page, so a change in
 * the model does not show in them. MailModelChange takes the kind of change that the model's
 * RefreshUI event carries.
 */
#pragma once
#include "features/social/LogicMail.h"
#include "ui/Toolkit.h"

namespace game {

/// The player's mails, a page at a time and the newest first.
class SceneMail final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneMail, .skin = "Game/Mail/SceneMail", .music = "scene_02home_music"};

 private:
  // The paths start at the row, so the label of the button is looked up as a child of "attach".
  struct ItemMail : Row {
    Part<Sprite> icon{this, "icon"};
    Part<Label> title{this, "labelTitle"};
    Part<Label> leaveTime{this, "leaveTime"};
    Part<Object> button{this, "attach"};
    Part<Label> buttonLabel{this, "attach/Label"};
  };

  void OnInitDone() override;
  void OnSetArgs(const Args&) override;
  void OnDestroyFront() override;

  void MailModelChange(MailChange change);
  int PageCount() const;
  void TurnTo(int page);
  void ShowPage();
  void ShowAroundList();
  void FillRow(ItemMail& row, const MailModel& mail);
  void TakeAll();
  void GetAttachByIndex();

  // A configured count of 0 or -5 becomes 1, so page arithmetic cannot meet a zero or negative
  // size.
  const int EACH_PAGE_MAIL = std::max(ClientConfig::GetInt("MailPageCount", 10), 1);
  MailListModel& mailModel = GetModel<MailListModel>();
  std::vector<MailModel> mailList;  // of the page
  int pageIndex = 0;
  bool wasCleaned = false;
  std::deque<int> mailAttachs;  // the mails that are still to be emptied

  Part<Label> counts{this, "PanelContent/Info/lblAll"};
  Part<Object> btnGet{this, "PanelContent/BtnGet"};
  Part<Object> btnClean{this, "PanelContent/BtnClean"};
  Part<Object> pageBar{this, "PanelContent/page"};
  Part<Object> left{this, "PanelContent/page/left"};
  Part<Object> right{this, "PanelContent/page/right"};
  Part<Label> pageLabel{this, "PanelContent/page/centerBG/label"};
  List<ItemMail> list{this, "PanelScrollView/Child"};
  EmptyNote noMail{this, "PanelContent"};
};

}  // namespace game
