#pragma once
#include "engine/widgets/scrolling/ScrollView.h"
#include "ui/PanelBase.h"
#include "ui/model/PanelHelpInfo.h"

namespace game {

/// The book that explains the game: a column of topics and the page of the chosen one. It is opened
/// at a topic.
class PanelHelp final : public PanelBase {
 public:
  static constexpr DialogSpec spec{.panelSign = PanelName::PanelHelp,
                                   .skin = "Game/Help/PanelHelp",
                                   .layerType = LayerType::PanelUpperPlayer,
                                   .showStyle = Nomal,
                                   .maskStyle = None,
                                   .isCloseWhenClick = false,
                                   .endsWithScene = true};

 private:
  struct Topic {
    PanelHelpInfo info;
    Ref<Object> button;
  };

  void OnInitDone() override;
  void OnSetArgs(const Args& args) override;
  void MakeButtons();
  void Choose(int topic);
  void ShowPage(const std::string& name);
  void Centre(const Object& button);

  Part<Object> btnItem{this, "PanelContent/BtnsScrollView/BtnItem"};
  Part<Object> buttons{this, "PanelContent/BtnsScrollView/Child"};
  Part<ScrollView> btnsScrollView{this, "PanelContent/BtnsScrollView"};
  Part<ScrollView> detailPanel{this, "PanelContent/HelpDetailPanel"};

  std::vector<Topic> topics;
  Vector3 startPos{0};  // of the column of topics
};

}  // namespace game
