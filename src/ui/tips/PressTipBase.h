#pragma once
#include <memory>
#include <optional>

#include "engine/input/Pointer.h"
#include "engine/widgets/Widget.h"
#include "ui/LayerMgr.h"

namespace game {

/// A small board that shows what a widget stands for while a finger rests on it. All tips of one
/// template share the board, which is filled anew only when it is to show something else.
class PressTipBase : public Component, public PointerListener {
 public:
  LayerType layerType = LayerType::Tips;
  Vector3 fixPosition{0};  // where the board stands; without one it stands above the widget

  void Pressed(bool down) override;
  void ShowDisplay();
  void HideDisplay();

  /// Ends all boards; the next tip makes a new one.
  static void ClearAllPressTip();

 protected:
  /// No path: the tip has no board.
  explicit PressTipBase(const char* templatePath, bool cacheTemplateInstance = true)
      : templatePath(templatePath), cacheTemplateInstance(cacheTemplateInstance) {}

  virtual std::shared_ptr<const void> Data() const = 0;
  /// What else decides how the data looks. The same data in another manner fills the board anew.
  virtual const void* Manner() const { return nullptr; }
  virtual void RenderDisplay(Object& display) = 0;
  virtual void SetDynamicPosition(Object& display);

  void Created() override;
  void Disabled() override { HideDisplay(); }
  void Destroyed() override;

 private:
  const char* const templatePath;
  const bool cacheTemplateInstance;  // the board outlives this widget
  bool hasShown = false;
};

/// A tip about one row of a table.
template <class Row>
class PressTip : public PressTipBase {
 public:
  using PressTipBase::PressTipBase;
  void SetData(std::shared_ptr<const Row> row) {
    if (row) data = std::move(row);
  }
  /// Rows that a table keeps are shared; the others are kept here.
  void SetData(const Row* row) {
    SetData(std::shared_ptr<const Row>(std::shared_ptr<void>(), row));
  }
  void SetData(const std::optional<Row>& row) {
    if (row) SetData(std::make_shared<const Row>(*row));
  }

 protected:
  std::shared_ptr<const void> Data() const final { return data; }
  std::shared_ptr<const Row> data;
};

/// The object's tip of a type; one of another type makes room for it.
template <std::derived_from<PressTipBase> Tip>
Tip& GetPressTipComponent(Object& target) {
  if (const Ref<Tip> known = target.Get<Tip>()) return *known;
  if (const Ref<PressTipBase> other = target.Get<PressTipBase>()) other->Destroy();
  return target.Attach<Tip>();
}

/// Has the object tell about a row. If the row was not found it tells nothing, nor what it showed
/// before.
template <std::derived_from<PressTipBase> Tip, class Found>
void AttachTip(Object& target, const Found& row) {
  if (row) return GetPressTipComponent<Tip>(target).SetData(row);
  if (const Ref<PressTipBase> old = target.Get<PressTipBase>()) old->Destroy();
}

}  // namespace game
