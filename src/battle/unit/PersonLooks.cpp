// What is seen of a unit: the effects on it, and how far it has faded.
#include "battle/field/AniOnce.h"
#include "battle/field/Battlefield3D.h"

namespace game {

// --- Effects

Ref<Object> Person::PointOf(const EffectInfo& effect) const {
  // The cast to an unsigned type turns a negative attachment into a huge number, so one comparison
  // rejects both ends of the range.
  const bool isPoint = size_t(effect.attachment) < PersonAttachments::kPoints;
  return isPoint ? personAttachments.At(AttachmentDef(effect.attachment)) : nullptr;
}

Ref<Object> Person::BorrowFor(const EffectInfo& effect) {
  if (removed) return nullptr;
  const std::string path = personModel.SkinEffect(effect.path);
  const Ref<Object> point = PointOf(effect);
  if (!point) {
    Debugger::LogError(Format("添加特效时，特效不存在，path={0}", path));
    return nullptr;
  }
  Object& object = battle.pool.BorrowGameObject(EffectInfo::GetEffectName(path), *point);
  object.SetRenderLayer(GetObject().RenderLayer());
  // RemoveEffectFromBody searches by the name from the original path. With the name of the skinned
  // path, an effect changed by a skin would not be found there.
  object.SetName(EffectInfo::GetEffectName(effect.path));  // whatever its skin shows for it
  return object;
}

Ref<Object> Person::AddEffectToBody(const EffectInfo& effectInfo) {
  const Ref<Object> effect = BorrowFor(effectInfo);
  // A length of -1 means that no AniOnce ends the effect; it hangs on the body until
  // RemoveEffectFromBody takes it off.
  if (effect && effectInfo.length != -1) effect->Attach<AniOnce>(effectInfo.length);
  return effect;
}

void Person::RemoveEffectFromBody(const EffectInfo& effectInfo) {
  const Ref<Object> point = PointOf(effectInfo);
  if (!point) {
    return Debugger::LogError(Format("删除特效时，挂点不存在，gModel={0},attachment={1},path={2}",
                                     personModel.gModelInfo->id, effectInfo.attachment,
                                     effectInfo.path));
  }
  const std::string name = EffectInfo::GetEffectName(effectInfo.path);
  for (const Ref<Object>& hung : point->Children()) {
    // Stops at the first match, so an effect that was added twice needs two removals. Leaving at
    // once also means the loop doesn't go on after a child has been returned.
    if (hung->Name() == name) return BattlePool::Return(hung);
  }
}

Ref<Object> Person::AddEffectToBattle(const EffectInfo& effectInfo, bool effectFront) {
  const Ref<Object> effect = BorrowFor(effectInfo);
  if (!effect) return nullptr;
  // The effect was borrowed onto the unit's own point and is now moved under the battlefield, so
  // it stays at this place when the unit walks on.
  Vector3 place = personAttachments.GetBattlePoint(AttachmentDef(effectInfo.attachment));
  if (effectFront) place.z -= radius();
  effect->PutUnder(battle.GetObject(), place);
  effect->SetRenderLayer(GetObject().RenderLayer());
  effect->Attach<AniOnce>(effectInfo.length);
  return effect;
}

// --- The figure

void Person::ShowSide() {
  const Ref<Object> shadow = personAttachments.shadowGo();
  if (!shadow) return;
  shadow->Find("Ours")->SetActive(team() == Team::Attack);
  shadow->Find("Theirs")->SetActive(team() != Team::Attack);
}

void Person::SetInvisible(bool value) {
  constexpr float kOursInvisible = 0.5f, kTheirsInvisible = 0.0001f;
  (value ? PersonEvent.InvisibleStart : PersonEvent.InvisibleEnd).Raise();
  // The event goes out first, so listeners still see the old alpha. Units of Team::Attack stay
  // half visible, the others all but vanish.
  SetAlpha(!value ? 1 : team() == Team::Attack ? kOursInvisible : kTheirsInvisible);
}

void Person::SetAlpha(float value) {
  alpha = value;
  ShowAlpha();
}

void Person::ShowAlpha() {
  // Both factors are kept apart and multiplied: an alpha of 0.5 with 0.4 faded shows as 0.3. The
  // shadow follows alpha alone and doesn't fade.
  GetObject().SetAlpha(alpha * (1 - faded));
  if (const Ref<Object> shadow = personAttachments.shadowGo()) shadow->SetAlpha(alpha);
}

void Person::FadeOut() {
  constexpr float kAlphaPerSecond = 0.5f;
  if (fade.IsPending() || !GetObject().IsActive()) return;
  // Runs every frame and takes two seconds from 0 to 1. The cap at 1 keeps the alpha in ShowAlpha
  // from turning negative. At the end the call cancels itself and switches the figure off.
  fade = Every(0, 0, [this] {
    faded = std::min(faded + kAlphaPerSecond * Time().FrameTime(), 1.0f);
    ShowAlpha();
    if (faded < 1) return;
    fade.Cancel();
    GetObject().SetActive(false);
  });
}

// Leaves alpha alone, so a unit that is invisible comes back with the alpha of its invisibility.
void Person::StopFadeOut() {
  fade.Cancel();
  faded = 0;
  ShowAlpha();
  GetObject().SetActive(true);
}

void Person::SetLayer(int layer) {
  GetObject().SetRenderLayer(layer);
  if (const Ref<Object> ground = personAttachments.At(AttachmentDef::UnderFeet)) {
    ground->SetRenderLayer(layer);
  }
}

}  // namespace game
