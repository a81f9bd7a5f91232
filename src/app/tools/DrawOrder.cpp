/*
 * Places drawn things among the widgets by setting their render queue, where a higher number is
 * drawn later. The queue comes from a panel, from a widget's batch or from a fixed field, and is
 * mostly set once, at the first frame or when the widget is ready.
 */
#include "app/tools/DrawOrder.h"

#include "engine/motion/Shape.h"

namespace game {

// --- UIRendererSorting

void UIRendererSorting::DescribeFields(engine::Fields& fields) {
  fields.Add("targetPanel", &UIRendererSorting::targetPanel)
      .Add("renderQueueOffset", &UIRendererSorting::renderQueueOffset);
}

void UIRendererSorting::FirstFrame() {
  const Ref<Drawable3D> drawn = GetObject().Get<Drawable3D>();
  if (!targetPanel || !drawn) return;
  // A panel without a fixed queue takes one queue per batch: first queue 3000, 4 batches and
  // offset 1 give 3005. Batches added later are not counted.
  const int behind = targetPanel->FixedQueue() ? 0 : targetPanel->BatchCount();
  drawn->SetQueue(targetPanel->FirstQueue() + behind + renderQueueOffset);
}

// --- FixTrailRenderer

void FixTrailRenderer::DescribeFields(engine::Fields& fields) {
  fields.Add("widget", &FixTrailRenderer::widget).Add("panel", &FixTrailRenderer::panel);
}

void FixTrailRenderer::Frame() {
  // The widget has no batch until it is drawn, so this tries again each frame and then switches
  // itself off.
  if (widget && !widget->Batch()) return;
  SetEnabled(false);
  ResetRenderQueue();
}

void FixTrailRenderer::ResetRenderQueue() {
  if (const Ref<DrawBatch> batch = widget ? widget->Batch() : Ref<DrawBatch>()) {
    renderQueue = batch->Queue();
  } else if (panel) {
    // With neither a batch nor a panel, the queue last taken stays, at first 3000.
    renderQueue = panel->FirstQueue();
  }
  for (const auto& drawn : GetObject().Below<Drawable3D>(Sweep::All)) drawn->SetQueue(renderQueue);
}

// --- ParticleSystemRenderQueue

void ParticleSystemRenderQueue::DescribeFields(engine::Fields& fields) {
  fields.Add("renderQueue", &ParticleSystemRenderQueue::renderQueue)
      .Add("runOnlyOnce", &ParticleSystemRenderQueue::runOnlyOnce);
}

void ParticleSystemRenderQueue::ResetUpdate() {
  const auto all = GetObject().Below<Painted>();
  // All are remembered before the first one changes, since some share a material.
  for (const Ref<Painted>& drawn : all) {
    // What is remembered already is skipped, or a second call would take `renderQueue` for its old
    // queue.
    if (!std::ranges::count(oldRenderers, drawn, &Old::drawn)) {
      oldRenderers.push_back({drawn, drawn->SharedMaterial().queue});
    }
  }
  for (const Ref<Painted>& drawn : all) drawn->SharedMaterial().queue = renderQueue;
  if (runOnlyOnce) SetEnabled(false);
}

void ParticleSystemRenderQueue::Reset() {
  for (const Old& old : oldRenderers) {
    if (old.drawn) old.drawn->SharedMaterial().queue = old.queue;
  }
}

// --- CombineMeshes

void CombineMeshes::FirstFrame() {
  GetObject().GetOrAttach<Shape>().Join();
  GetObject().SetActive(true);
}

}  // namespace game
