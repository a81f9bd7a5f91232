/*
 * Keeps a stack of rows around the visible part of a scroll view, with y growing upwards from
 * bottomY to topY. Reset makes one row at the chosen end, and CheckNeedItem then asks
 * AddItemCallBack for lines at both ends. The callback hands the rows back through AddItem and
 * AddTimeItem, which move the edges that end those loops.
 */
#include "features/shared/chat/WrapBoxManager.h"

#include "engine/widgets/Panel.h"

namespace game {
namespace {

constexpr float kLeastMove = 5;

}  // namespace

void WrapBoxManager::DescribeFields(engine::Fields& fields) {
  fields.Add("StartFirst", &WrapBoxManager::StartFirst);
}

void WrapBoxManager::Reset() {
  if (!scrollView) {
    scrollView = GetObject().Nearest<ScrollView>();
    if (!scrollView) return;
    On(scrollView->moved, [this] { MoveHandler(); });
  }
  for (const Ref<Object>& row : GetObject().Children()) row->DestroyNow();
  ItemDic.clear();
  TimeDic.clear();
  topY = bottomY = 0;
  topIndex = bottomIndex = StartFirst ? 0 : maxNum - 1;
  isResetDue = maxNum > 0 && !GetObject().IsActiveInTree();
  if (maxNum <= 0 || isResetDue) return scrollView->Remeasure();
  AddItemCallBack(topIndex, StartFirst);
  RestAt(StartFirst ? Pivot::Top : Pivot::Bottom);
  CheckNeedItem();
}

void WrapBoxManager::LateFrame() {
  if (isResetDue) Reset();
}

void WrapBoxManager::RestAt(Pivot end) {
  // CheckNeedItem calls this in the middle of its own build, so the earlier flag is put back
  // instead of being cleared. While it is set, MoveHandler ignores the movement.
  const bool wasBuilding = std::exchange(isBuilding, true);
  scrollView->contentPivot = end;
  scrollView->ResetPosition();
  isBuilding = wasBuilding;
}

void WrapBoxManager::Stack(ChatItemBase& row, bool isTop) {
  const float height = float(row.GetItemHeight());
  // A row hangs down from its position, so going up the edge moves first. From 0, a row of height
  // 40 is placed at 40 above, or at 0 below, leaving bottomY at -40.
  if (isTop) topY += height;
  row.GetObject().SetPosition({0, isTop ? topY : bottomY, 0});
  if (!isTop) bottomY -= height;
}

void WrapBoxManager::AddItem(ChatItemBase& row, int index, bool isTop) {
  Stack(row, isTop);
  ItemDic[index] = row;
  if (bottomIndex - topIndex > RETAIN_NUM) DeleteItem(isTop ? bottomIndex : topIndex, !isTop);
}

void WrapBoxManager::AddTimeItem(ChatItemBase& row, int index, bool isTop) {
  Stack(row, isTop);
  TimeDic[index] = row;
}

void WrapBoxManager::DeleteItem(int index, bool isTop) {
  for (Rows* rows : {&TimeDic, &ItemDic}) {
    const auto entry = rows->extract(index);
    if (!entry || !entry.mapped()) continue;
    const float height = float(entry.mapped()->GetItemHeight());
    isTop ? topY -= height : bottomY += height;
    entry.mapped()->GetObject().DestroyNow();
  }
  isTop ? ++topIndex : --bottomIndex;
}

void WrapBoxManager::UpdateList() {
  for (const auto& [index, row] : ItemDic) {
    if (row) UpdateItemCallBack(index, *row);
  }
}

void WrapBoxManager::MoveHandler() {
  const float y = scrollView->GetObject().Position().y;
  if (isBuilding || ItemDic.empty() || std::abs(y - lastY) <= kLeastMove) return;
  CheckNeedItem();
}

void WrapBoxManager::CheckNeedItem() {
  isBuilding = true;
  const Rect window = scrollView->Get<Panel>()->FinalRegion();
  // A window 600 high gives a reach of 500 to either side of window.y.
  const float reach = window.height / 2 + BUFFER_HEIGHT;
  while (topIndex > 0 && topY <= window.y + reach) AddItemCallBack(--topIndex, true);
  while (bottomIndex < maxNum - 1 && bottomY >= window.y - reach) {
    AddItemCallBack(++bottomIndex, false);
  }
  scrollView->Remeasure();
  if (topY - bottomY < window.height) RestAt(Pivot::Top);  // few lines hang from the top
  lastY = scrollView->GetObject().Position().y;
  isBuilding = false;
}

}  // namespace game
