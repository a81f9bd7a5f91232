#pragma once
#include "app/tables/ItemTables.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"
#include "net/ServerLink.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/lists/Row.h"

namespace game {

/// What the warehouse tells of one record. Each family of items has a pane of its own, which adds
/// what can be done with it.
class PropDetail_Base : public Row {
 public:
  /// The record that was shown last is only brought up to date.
  void SetData(const PropRecord& record, const ItemTypeInfo* kind);

  virtual void OnItemCountChange();              // of the record
  virtual void OnWarehuseModelUpdateFinish() {}  // the bag has changed somehow
  void Hide() { GetObject().SetActive(false); }
  void Show() { GetObject().SetActive(true); }

 protected:
  /// Draws what is special about the family.
  virtual void Draw() = 0;
  /// A description in the colour of words on paper, unless it brings that along.
  void Explain(const std::string& text);

  ServerLink server{this};
  PropRecord prop;
  const ItemTypeInfo* kind = nullptr;

  Part<Sprite> qualitySprite{this, "Head"}, headSprite{this, "Head/Icon"};
  Part<Label> nameLabel{this, "Name"}, countLabel{this, "Count"}, typeLabel{this, "Type"},
      describeLabel{this, "Describe"};
};

}  // namespace game
