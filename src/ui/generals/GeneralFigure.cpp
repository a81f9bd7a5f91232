/*
 * Builds a figure from the model's entry for a skin and fits it with attachment points, a clip set
 * and up to two weapons. The second overload does the fitting alone, so it also serves a figure
 * that already exists. If the figure can't be created, the result is an empty reference.
 */
#include "ui/generals/GeneralFigure.h"

#include "app/assets/ResourceMgr.h"
#include "battle/model/units/GModelInfo.h"
#include "engine/motion/Clips.h"
#include "ui/generals/PersonAttachments.h"

namespace game {
namespace {

void TakeWeapon(const Object& figure, AttachmentDef hand, const std::string& name) {
  const Ref<PersonAttachments> points = figure.Get<PersonAttachments>();
  const Ref<Object> grip = points ? points->At(hand) : nullptr;
  // Checked before anything is removed, so an empty name leaves the weapon in hand.
  if (name.empty() || !grip) return;
  for (const Ref<Object>& before : grip->Children()) before->DestroyNow();
  ResourceMgr::CreateGameObject(ResourceMgr::GetPath(ResourceType::GWeapon, name), grip);
}

}  // namespace

Ref<Object> CreateGeneral(const GModelInfo& model, int skin) {
  const GModelInfo::Figure& look = model.FigureWith(skin);
  const std::string path = ResourceMgr::GetPath(ResourceType::GModel, look.gModel);
  const Ref<Object> figure = ResourceMgr::CreateGameObject(path);
  if (!figure) return {};
  return CreateGeneral(*figure, look.gAni, look.gWeapon1, look.gWeapon2);
}

Object& CreateGeneral(Object& figure, const std::string& movements, const std::string& weapon1,
                      const std::string& weapon2) {
  // The points must be there before the weapons, since TakeWeapon finds the grip through them and
  // gives up silently without them.
  figure.GetOrAttach<PersonAttachments>();
  figure.GetOrAttach<Clips>().AddSet(ResourceMgr::GetPath(ResourceType::GAni, movements));
  TakeWeapon(figure, AttachmentDef::Weapon1, weapon1);
  TakeWeapon(figure, AttachmentDef::Weapon2, weapon2);
  return figure;
}

}  // namespace game
