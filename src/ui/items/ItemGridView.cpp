/*
 * Lays items out in a grid of equal cells and fills each cell's picture, number, name and touch
 * behaviour from the options. Init stores the options, measures a cell and then shows the items;
 * ResetData swaps the items and keeps both. GetItemList and SetExIcon work on the cells by
 * position, so they belong after the items are set.
 */
#include "ui/items/ItemGridView.h"

#include "app/assets/ResourceMgr.h"
#include "app/log/Debugger.h"
#include "app/session/Session.h"
#include "engine/widgets/layout/Grid.h"
#include "player/model/PropWarehouseModel.h"
#include "ui/common/ShortNumber.h"

namespace game {

void ItemGridView::Init(Items first, ItemGridOptions with) {
  options = with;
  // Sizes come before the data, because PutBlock multiplies the cell size by the rows and columns.
  SizeCells();
  ResetData(std::move(first));
}

void ItemGridView::SizeCells() {
  const Ref<Object> grid = GetObject().Find("grid");
  const Ref<Grid> layout = grid ? grid->Get<Grid>() : Ref<Grid>();
  if (!layout) return;
  // The grid's first child is the cell that gets measured, so the skin must have at least one.
  auto& cell = grid->Child(0)->GetOrAttach<Cell>();
  const int frame = cell.bg->Width(), height = cell.bg->Height() + 10;
  int width = frame + 10;
  // A frame 90 wide makes a cell of 100 in the other styles; here it makes 170 with a number and
  // 102 without.
  if (options.style == ItemGridOptions::IconAddNumber) width = frame + (options.showNum ? 80 : 12);
  const bool hasNameBelow = options.showName && options.style != ItemGridOptions::IconAddNumber;
  layout->cellSize = {options.cellWidth > 0 ? options.cellWidth : width,
                      options.cellHeight > 0 ? options.cellHeight
                                             : height + (hasNameBelow ? cell.name->Height() : 0)};
  layout->perLine = options.perLine;
  // The layout is centred whatever the options say; PutBlock applies the chosen pivot by moving
  // the whole grid.
  layout->pivot = Pivot::Center;
  cellSize = layout->cellSize;
}

void ItemGridView::PutBlock() {
  const int count = int(items.size());
  // With everything in one line, an empty list still counts 1 per line, which avoids a division by
  // zero below.
  const int perLine = options.perLine > 0 ? options.perLine : std::max(count, 1);
  // The row count is rounded up: 8 items at 6 per line give 13 / 6 = 2 rows, so cells of 100 by
  // 100 make a block of 600 by 200.
  const Vector2 block =
      cellSize * Vector2(std::min(count, perLine), (count + perLine - 1) / perLine);
  const Vector2 part = PartOf(options.pivot);
  // The grid is centred on its position, so it moves by the distance from the pivot to the block's
  // middle. A pivot part of (0, 0.5) shifts a block of 600 by 200 to x 300, y 0. The y term has
  // the opposite sign.
  Find("grid")->SetPosition({(0.5f - part.x) * block.x, (part.y - 0.5f) * block.y, 0});
}

void ItemGridView::ResetData(Items next) {
  items = std::move(next);
  PutBlock();
  cells.Show(items, [this](Cell& cell, const ItemData& item) {
    cell.GetObject().SetName("Item" + std::to_string(cell.index));
    Fill(cell, item);
  });
}

void ItemGridView::Fill(Cell& cell, const ItemData& item) const {
  cell.name->GetObject().SetActive(options.showName);
  if (options.showName) cell.name->SetText(LogicItem::GetItemName(item));
  cell.num->GetObject().SetActive(options.showNum);
  if (options.showNum) FillNumber(*cell.num, item);
  // Scale 0 has to stay out, because the method divides by the scale.
  if (options.showNum && options.scale > 0 && options.scale < 1) KeepNumberLegible(cell);

  cell.bg->SetEnabled(options.showBg);
  const bool isSmall = options.style == ItemGridOptions::IconAddNumber;
  if (options.showBg) {
    LogicItem::SetItemBG(*cell.bg, item.type, item.id,
                         isSmall ? LogicItem::Type_55 : LogicItem::Type_88);
  }
  LogicItem::SetItemSprite(*cell.icon, item);
  LogicItem::SetSpritePerfect(*cell.icon, *cell.bg);

  Object& object = cell.GetObject();
  if (options.showTips) LogicItem::CommonItemTips(object, item);
  if (options.clickSkip) LogicItem::AddItemSkip(object, item.type, item.id);
  if (const Ref<TapBox> area = object.Get<TapBox>()) {
    // A cell with neither tips nor skip takes no touches of its own.
    area->SetEnabled(options.showTips || options.clickSkip);
  }
}

void ItemGridView::FillNumber(Label& label, const ItemData& item) const {
  const std::string number = ShortNumber(item.num, {99999, Text201});
  if (options.style == ItemGridOptions::IconList) return label.SetText(number);
  if (options.style == ItemGridOptions::IconAddNumber) return label.SetText("x" + number);

  // Coins and gold show the plain amount, without the count owned.
  if (item.type == ItemType::Coin || item.type == ItemType::Gold) return label.SetText(item.num);
  const int owned = GetModel<PropWarehouseModel>().GetPropNum(item);
  const char* color = owned >= item.num ? "00ff00" : "ff0000";
  // Owning 3 of 5 gives "[ff0000]3/5[-]", and owning 5 turns the colour to "00ff00".
  label.SetText(Format("[{0}]{1}/{2}[-]", color, owned, item.num));
}

/// Shrunk with its cell, a number would smear into the picture. It keeps the smallest size that can
/// be read, on a plate of its own.
void ItemGridView::KeepNumberLegible(Cell& cell) const {
  constexpr int kSmallestFont = 17, kMargin = 2;
  if (!cell.numPlate) return;  // it does not lie on the picture
  Object &words = cell.num->GetObject(), &plate = cell.numPlate->GetObject();
  cell.num->SetFontSize(kSmallestFont);
  cell.num->SetEffect(TextEffect::None, {});
  // The inverse cancels the cell's shrinking: at scale 0.5 the words grow by 2 and end up at their
  // full size. The margin is divided for the same reason, 4 here and 2 on the screen.
  words.SetScale(1 / options.scale);
  words.SetPosition(plate.Position() - Vector3(kMargin / options.scale, 0, 0));
  plate.SetScale(1 / options.scale);
  plate.SetActive(true);
  cell.numPlate->SetSize(cell.num->Width() + 2 * kMargin, kSmallestFont + 1);
}

std::vector<Ref<Object>> ItemGridView::GetItemList() const {
  auto all = GetObject().Find("grid")->Children();
  // The grid can have more children than items, as with an empty list and the measured first cell,
  // so the surplus is cut off the end.
  all.resize(std::min(all.size(), items.size()));
  return all;
}

void ItemGridView::SetExIcon(const std::vector<int>& marked, const std::string& sprite,
                             Vector2 size, Vector2 position) {
  const auto all = GetItemList();
  if (all.empty()) return Debugger::Log("没有初始化数据,不能添加额外图标");
  for (int i = 0; i < int(all.size()); ++i) {
    Ref<Object> mark = all[size_t(i)]->Find("exicon");
    // The list is the complete set of marked positions, counted from 0: a cell not named in it
    // loses the mark of an earlier call.
    if (std::ranges::find(marked, i) == marked.end()) {
      if (mark) mark->Destroy();
      continue;
    }
    // A mark already there is reused, and its picture, size and position are set anew.
    if (!mark) {
      mark = Object::Make("exicon", all[size_t(i)]);
      mark->PutUnder(*all[size_t(i)]);
      mark->Attach<Sprite>().SetDepth(50);
    }
    const Ref<Sprite> picture = mark->Get<Sprite>();
    ResourceMgr::SetUISprite(picture, "Public/Atlases/Public", sprite);
    picture->SetSizeOf(size);
    mark->SetPosition(Vector3(position, 0));
  }
}

}  // namespace game
