#pragma once
#include "engine/widgets/PictureWidget.h"
#include "features/pvp/model/BestKingTitleInfo.h"
#include "ui/Toolkit.h"
#include "ui/common/LogicCommon.h"
#include "ui/generals/CommonHead.h"
#include "ui/generals/HeadText.h"

namespace game {

/// Another player's portrait, made below a node of the skin, whose scale it takes.
class PlayerHead {
 public:
  /// The kinds of head text that get their own frame.
  enum Special { UnlessGeneral, OnlyKindS };

  PlayerHead(PartOwner* owner, std::string path, Special rule = UnlessGeneral)
      : place(owner, std::move(path)), rule(rule) {}

  void Show(std::string_view text, int quality) {
    const HeadText head = HeadText::Parse(text);
    Show(head.id, quality, rule == OnlyKindS ? head.kind == "s" : head.kind != "g");
  }
  void Show(int id, int quality, bool isSpecial) {
    LogicCommon::CreateCommonHead(*place, {}, id, quality, isSpecial && id != 0);
  }
  Object& operator*() { return *place; }
  Object* operator->() { return &*place; }

 private:
  Part<Object> place;
  const Special rule;
};

/// The emblem of a player's ladder title, with its child "Name". It is hidden if he has no title.
class PlayerTitle {
 public:
  PlayerTitle(PartOwner* owner, const std::string& path)
      : emblem(owner, path), name(owner, path + "/Name") {}

  void Show(int titleId) {
    const auto title = titleId > 0 ? Find<BestKingTitleInfo>(titleId) : std::nullopt;
    emblem->GetObject().SetActive(title.has_value());
    if (title) {
      emblem->SetPath(title->EmblemPath());
      name->SetText(title->name);
    } else if (titleId > 0) {
      Log::Error(Format("BestKingTitleList配置获取失败！titleId={0}", titleId));
    }
  }

 private:
  Part<PictureWidget> emblem;
  Part<Label> name;
};

}  // namespace game
