#pragma once
#include <functional>
#include <map>

#include "engine/widgets/scrolling/ScrollView.h"
#include "features/social/model/ChatData.h"
#include "ui/lists/Row.h"

namespace game {

/// Base of the rows of a chat. A row hangs from its object's place.
class ChatItemBase : public Row {
 public:
  virtual int GetItemHeight() = 0;
  virtual void SetChatData(const ChatData& line) = 0;
};

/// A list whose rows differ in height. Rows exist only near the visible window. It stands on the
/// content of a vertical scroll view; screens use it through `ChatLines`.
class WrapBoxManager final : public Component {
 public:
  static constexpr int RETAIN_NUM = 20;      // lines beyond which one goes at the far end
  static constexpr int BUFFER_HEIGHT = 200;  // rows are made this far beyond the window
  static void DescribeFields(engine::Fields& fields);

  bool StartFirst = false;  // opens at the first line instead of the last
  int maxNum = 0;
  /// Makes the rows of a line, and hands them to `AddItem` and `AddTimeItem`.
  std::function<void(int index, bool isTop)> AddItemCallBack;
  std::function<void(int index, ChatItemBase& row)> UpdateItemCallBack;

  /// Builds the list anew. A hidden list cannot be measured, and waits until it is shown again.
  void Reset();
  void AddItem(ChatItemBase& row, int index, bool isTop);
  void AddTimeItem(ChatItemBase& row, int index, bool isTop);
  /// Fills the rows that exist again.
  void UpdateList();

 private:
  using Rows = std::map<int, Ref<ChatItemBase>>;

  void LateFrame() override;
  void MoveHandler();
  void CheckNeedItem();
  void Stack(ChatItemBase& row, bool isTop);
  void DeleteItem(int index, bool isTop);
  void RestAt(Pivot end);

  Ref<ScrollView> scrollView;
  Rows ItemDic, TimeDic;  // by the index of their line
  int topIndex = -1, bottomIndex = -1;
  float topY = 0, bottomY = 0;  // the edges of the rows that exist
  float lastY = 0;
  bool isBuilding = false;
  bool isResetDue = false;
};

}  // namespace game
