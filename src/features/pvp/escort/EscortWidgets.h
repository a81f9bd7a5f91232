#pragma once
#include "app/text/ListTexts.h"
#include "engine/widgets/PictureWidget.h"
#include "features/pvp/LogicEscort.h"
#include "features/pvp/PvpScreens.h"
#include "ui/generals/HeadText.h"
#include "ui/items/ItemStrip.h"

namespace game {

/// How all lists of items look in the escort's dialogs.
inline constexpr ItemGridOptions kEscortGrid{.perLine = 5, .pivot = Pivot::Center};

/// A lord's head in a ring that grows finer with a level. The head is the ring's child "Tx".
class EscortPortrait {
 public:
  EscortPortrait(PartOwner* owner, const std::string& path)
      : ring(owner, path), head(owner, path + "/Tx") {}

  void ShowLevel(int level) {
    ring->SetPath(Format("ImgEscort/{0}", ClientConfig::GetCarryPicTypeByLv(level)));
  }
  void ShowHead(int picture) { head->SetSpriteName(std::to_string(picture)); }

  /// A text without a picture's number gets the plain head.
  void ShowHead(std::string_view text) {
    constexpr int kRecruit = 50;
    ShowHead(HeadText::Parse(text, {kRecruit, kRecruit}).id);
  }

 private:
  Part<PictureWidget> ring;
  Part<Sprite> head;
};

}  // namespace game
