#pragma once
#include "features/campaign/model/StageTalkInfo.h"
#include "features/campaign/widgets/PaintedPlace.h"
#include "ui/Toolkit.h"

namespace game {

/// A story over the battle: a speaker, and his words as they type themselves out. A tap completes
/// the line or brings the next.
class StageTalkView final : public SpriteBase {
 public:
  struct Look {
    bool noBG = false;   // the lines do not change the background
    bool isMask = true;  // what lies behind is darkened
  };

  StageTalkView() { SetMainSkinPath("Game/StageTalk/UIStageTalk"); }

  /// Takes at least one line. `end` runs once, after the view has gone.
  void ShowStageTalk(StageTalkInfos lines, Look look, std::function<void()> end);

 private:
  void OnInitDone() override;
  void UpdateNextStageTalk();
  void SetBG(const std::string& name);
  void SetSpeaker(const StageTalkInfo& line);
  void MarqueeEffect();
  void SetContent(std::string_view text);
  void ClickNext();
  void BringMusicBack() const;
  void End();

  StageTalkInfos stageTalkInfo;
  size_t RecTalkNum = 0;  // lines begun
  std::string contectStr;
  size_t typed = 0;  // UTF-16 units of it
  Call marquee;
  bool isTyping = false, noBG = false;
  float volumeBefore = 1;  // of the music
  std::function<void()> onEnd;

  Part<Object> mPanelMain{this, "panel_main"};
  Part<Object> maskBG{this, "panel_main/BG_Back"};
  PaintedPlace BG{this, "panel_main/BG"};
  Part<Label> missionName{this, "panel_main/Top/TitleSceneName"};
  Part<Sprite> GenerralSprite{this, "panel_main/bottom/GenerralPic"};
  Part<Object> bottoms{this, "panel_main/bottom/bottomgos"};
  Part<Object> namePlate{this, "panel_main/bottom/bottomgos/NamePlate"};
  Part<Label> talkName{this, "panel_main/bottom/bottomgos/PlayerName"};
  Part<Label> content{this, "panel_main/bottom/bottomgos/PanelScrollView/Content"};
};

}  // namespace game
