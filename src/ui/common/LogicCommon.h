#pragma once
#include "net/LogicBase.h"
#include "ui/common/BoxTopTitle.h"
#include "ui/generals/CommonCard.h"
#include "ui/generals/CommonHead.h"
#include "ui/generals/GPreview.h"
#include "ui/tips/PromptDialog.h"

namespace game {

/// Makes the pieces that all screens are built from: the bar above a scene, heads and cards of
/// generals, and the mark of a piece.
class LogicCommon final : public LogicBase {
 public:
  /// Returns an empty reference if the bar cannot be made. `helpId` 0 stands for no help.
  static Ref<BoxTopTitle> CreateSceneTopTitle(
      Object& parent, const std::string& title, int helpId = 0,
      BoxTopTitle::Titletype type = BoxTopTitle::Titletype::scenetype);

  /// A message inside a screen. Returns null, and logs, for a kind without a skin.
  static Ref<PromptDialog> OpenPromptDialog(Object& parent, PromptDialog::Kind kind,
                                            Vector3 position, const std::string& content);

  /// An empty place for a general on the interface's layer, to be put below a screen's skin:
  ///
  ///     GPreview& preview = LogicCommon::CreateGPreview();
  ///     preview.GetObject().PutUnder(*place);
  static GPreview& CreateGPreview(bool clickEnabled = true, bool rotateEnabled = true);

  /// The head that is below the parent already, or a new one at the place.
  static Ref<CommonHead> CreateCommonHead(Object& parent, Vector3 position, int id, int quality,
                                          bool isSpecial = false);
  /// Makes a new one each time.
  static Ref<CommonHead> CreateUnCheckCommonHead(Object& parent, Vector3 position, int id,
                                                 int quality, bool isSpecial = false);

  /// The card that is below the parent already, or a new one at the place; `InitData` fills it.
  static Ref<CommonCard> CreateCommonCard(Object& parent, Vector3 position);
  /// The same, filled with whatever `InitData` takes.
  template <class... Shown>
    requires(sizeof...(Shown) > 0)
  static Ref<CommonCard> CreateCommonCard(Object& parent, Vector3 position, const Shown&... shown) {
    const Ref<CommonCard> card = CreateCommonCard(parent, position);
    if (card) card->InitData(shown...);
    return card;
  }

  /// Pictures without colour or cut to a circle, under their usual names.
  enum class AtlasType {
    IconGHeadGray = 1,
    HeadCircular = 2,
    HeadCircularGray = 3,
    PublicGray = 4,
    Public2Gray = 5
  };
  static Ref<Atlas> GetUIAtlas(AtlasType type);

  /// Marks the head on an icon as a piece of the general. Its place follows the icon's size, which
  /// is mostly set a moment later.
  static void AddUpStoneMask(Sprite& icon);
  static void CacleUpStoneMask(Object& parent, bool isDestroy = false);
};

}  // namespace game
