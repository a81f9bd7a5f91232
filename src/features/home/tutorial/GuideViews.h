#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/home/tutorial/GuideActions.h"
#include "ui/Toolkit.h"

namespace game {

/// Scripts count from the screen's lower left corner.
inline Vector3 GuidePoint(float x, float y) { return {x - 568, y - 320, 0}; }

/// Puts a skin of "Game/Guide/" on the tutorial's layer. Throws a `GuideFault` if there is no such
/// skin.
Ref<Object> MakeGuideView(const std::string& name, Vector3 position = {});

/// Returns the front one of the dialogs that lie behind the tutorial's layer, or null.
Ref<Object> GuideDialogInFront();

struct GuideTip {
  /// Reads style, x, y and words. Throws a `GuideFault` at once for a style without a skin, since
  /// the tip may show much later, in the midst of a screen's opening.
  GuideTip(const GuideArguments& args, size_t first);

  int style;
  Vector3 place;
  std::string text;
};
/// A bubble that fits its words, with the margins of its skin.
Ref<Object> MakeGuideTip(const GuideTip& tip);

/// Somebody talks to the player. A tap completes the words, the next one goes on.
class GuideDialogView final : public Row {
 public:
  void InitData(std::string text, const std::string& picture, const std::string& speaker,
                float maskAlpha);

 private:
  Routine Type();
  void OnClickMaskBox();

  std::string mContent;
  bool isComplete = false;

  Part<Sprite> mask{this, "panel_main/mask"};
  Part<Label> talkName{this, "panel_main/bottom/PlayerName"},
      talkContant{this, "panel_main/bottom/Content"};
  Part<PictureWidget> gTexture{this, "panel_main/GenerralPic"};
};

/// Darkens the screen but for one rectangle.
class GuideHlArea final : public Row {
 public:
  void InitData(float x, float y, int width, int height);

 private:
  Part<Object> clickBox{this, "panel_main/boxCollider"};
  Part<Sprite> area{this, "panel_main/area"}, left{this, "panel_main/area/maskleft"},
      right{this, "panel_main/area/maskright"}, up{this, "panel_main/area/maskup"},
      down{this, "panel_main/area/maskdown"};
};

}  // namespace game
