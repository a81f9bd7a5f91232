/*
 * Builds interface pieces from skins and fills them before handing them out. Most go through
 * MakePart, whose empty reference on failure is passed on to the caller in place of an error.
 * Heads and cards are looked for below the parent first, so that a screen can ask again on each
 * refresh without piling up copies. The mark of a piece keeps no state here: it is a child of the
 * icon, found again by its name.
 */
#include "ui/common/LogicCommon.h"

#include "app/assets/ResourceMgr.h"
#include "engine/objects/Engine.h"
#include "engine/text/Format.h"
#include "engine/widgets/Panel.h"
#include "ui/SpriteBase.h"

namespace game {
namespace {

// A skin that brings the component along keeps its own; otherwise one is attached. The reference
// is empty if the skin cannot be made, so test it before use.
template <class T>
Ref<T> MakePart(Object& parent, const std::string& skin, Vector3 position) {
  const Ref<Object> made = ResourceMgr::CreateGameObject(skin, parent, position);
  return made ? made->GetOrAttach<T>() : Ref<T>();
}

/// A screen's panels are renumbered when it joins its layer, so the depth that a skin gives a later
/// one may lie behind them all.
void RaiseAboveScreen(Object& object) {
  const Ref<Panel> own = object.Get<Panel>();
  const Ref<LayerSprite> screen = object.Nearest<LayerSprite>();
  // Without a panel of its own the object has no depth to raise. A screen without a parent has not
  // joined its layer yet, and a depth worked out now would not outlast the renumbering.
  if (!own || !screen || !screen->GetObject().Parent()) return;
  for (const Ref<Panel>& other : screen->GetObject().Below<Panel>(Sweep::All)) {
    // Panels inside the object do not count, or it would be lifted above its own contents.
    if (other->GetObject().IsBelow(object)) continue;
    // The depth only ever rises: from 5, with others at 3, 9 and 7, it stays 5, becomes 10 and
    // stays 10.
    own->SetDepth(std::max(own->Depth(), other->Depth() + 1));
  }
}

constexpr const char* kPieceMark = "_front";

Object& MakePieceMark(const Sprite& icon) {
  Object& mark = Object::Make(kPieceMark, icon.GetObject());
  mark.PutUnder(icon.GetObject());
  auto& sprite = mark.Attach<Sprite>();
  ResourceMgr::SetUISprite(sprite, "Public/Atlases/Public", "suipianzhezhao");
  // The native size is that of the picture, so the picture has to be set first.
  sprite.MakeNativeSize();
  sprite.SetDepth(icon.Depth() + 1);
  return mark;
}

}  // namespace

Ref<BoxTopTitle> LogicCommon::CreateSceneTopTitle(Object& parent, const std::string& title,
                                                  int helpId, BoxTopTitle::Titletype type) {
  const auto bar = MakePart<BoxTopTitle>(parent, "Public/Prefab/BoxTopTitle", {});
  if (!bar) return {};
  // This has to follow the making, because the screen is searched for upwards from the bar's place
  // below the parent.
  RaiseAboveScreen(bar->GetObject());
  bar->OutSideInit(title, type);
  bar->SetHelp(helpId);
  return bar;
}

Ref<PromptDialog> LogicCommon::OpenPromptDialog(Object& parent, PromptDialog::Kind kind,
                                                Vector3 position, const std::string& content) {
  const std::string name = Format("PromptDialog_{0}", kind);
  const auto prompt = MakePart<PromptDialog>(parent, "Public/Prefab/" + name, position);
  if (!prompt) return {};
  // The object bears the name of its skin without the folder, so prompts of different kinds can be
  // told apart below one parent.
  prompt->GetObject().SetName(name);
  prompt->OpenPrompt(kind, content);
  return prompt;
}

GPreview& LogicCommon::CreateGPreview(bool clickEnabled, bool rotateEnabled) {
  Object& object = Object::Make("GPreview");
  object.SetRenderLayer(Engine::Get().UiRoot().RenderLayer());
  GPreview& preview = object.Attach<GPreview>();
  preview.SetClickEnabled(clickEnabled);
  preview.SetRotateEnabled(rotateEnabled);
  return preview;
}

// A head that is found is filled anew but stays where it is: the position counts only for a new
// one.
Ref<CommonHead> LogicCommon::CreateCommonHead(Object& parent, Vector3 position, int id, int quality,
                                              bool isSpecial) {
  const Ref<CommonHead> known = parent.FirstBelow<CommonHead>();
  if (!known) return CreateUnCheckCommonHead(parent, position, id, quality, isSpecial);
  known->InitData(id, quality, isSpecial);
  return known;
}

Ref<CommonHead> LogicCommon::CreateUnCheckCommonHead(Object& parent, Vector3 position, int id,
                                                     int quality, bool isSpecial) {
  const auto head = MakePart<CommonHead>(parent, "Public/Prefab/CommonHead", position);
  if (head) head->InitData(id, quality, isSpecial);
  return head;
}

Ref<CommonCard> LogicCommon::CreateCommonCard(Object& parent, Vector3 position) {
  if (const Ref<CommonCard> known = parent.FirstBelow<CommonCard>()) return known;
  return MakePart<CommonCard>(parent, "Public/Prefab/CommonCard", position);
}

// The looks are derived from the ordinary atlases; the three kinds of heads share one. An atlas
// that is not there stays an empty reference instead of being asked for a look, and so does a
// value outside the enum.
Ref<Atlas> LogicCommon::GetUIAtlas(AtlasType type) {
  const auto with = [](Ref<Atlas> atlas, Look::Kind look) {
    return atlas ? atlas->With({look}) : atlas;
  };
  switch (type) {
    case AtlasType::IconGHeadGray:
      return with(ResourceMgr::GetUIAtlas(ResourceType::IconGHead), Look::Grey);
    case AtlasType::HeadCircular:
      return with(ResourceMgr::GetUIAtlas(ResourceType::IconGHead), Look::Round);
    case AtlasType::HeadCircularGray:
      return with(ResourceMgr::GetUIAtlas(ResourceType::IconGHead), Look::RoundGrey);
    case AtlasType::PublicGray:
      return with(ResourceMgr::GetUIAtlas("Public/Atlases/Public"), Look::Grey);
    case AtlasType::Public2Gray:
      return with(ResourceMgr::GetUIAtlas("Public/Atlases/Public2"), Look::Grey);
  }
  return {};
}

void LogicCommon::AddUpStoneMask(Sprite& icon) {
  // A mark that was only hidden is shown again, so an icon does not gather several.
  const Ref<Object> known = icon.GetObject().Find(kPieceMark);
  const Ref<Object> mark = known ? *known : MakePieceMark(icon);
  mark->SetActive(true);
  // The wait lets the icon get its final width first. Meanwhile the mark may have been destroyed,
  // hence the test inside.
  icon.After(0, [&icon, mark] {
    if (!mark) return;
    // A width of 49 gives the offset 20 and the scale 0.8; from 50 on it is 30 and full size.
    const bool isSmall = icon.Width() <= 49;
    mark->SetPosition(Vector3(isSmall ? 20 : 30));
    mark->SetScale(isSmall ? 0.8f : 1.0f);
  });
}

// Unless isDestroy is set, the mark stays below the parent, hidden, for AddUpStoneMask to use
// again. Without a mark nothing happens.
void LogicCommon::CacleUpStoneMask(Object& parent, bool isDestroy) {
  const Ref<Object> mark = parent.Find(kPieceMark);
  if (!mark) return;
  mark->SetActive(false);
  if (isDestroy) mark->Destroy();
}

}  // namespace game
