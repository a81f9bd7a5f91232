#pragma once
#include <deque>

#include "features/shared/chat/WrapBoxManager.h"
#include "ui/Toolkit.h"

namespace game {

/// The lines of a channel or a private talk as slips of paper, the player's own on the right, with
/// the time above each line that follows a pause. The skin to begin with is "Game/Chat/Lines".
class ChatLines {
 public:
  ChatLines(PartOwner* owner, std::string path) : box(owner, std::move(path)) {}

  /// Keeps only the pointer, so call it again whenever lines come or go. Null empties the view.
  void Show(const std::deque<ChatData>* lines);
  void Refill() { box->UpdateList(); }

 private:
  void AddLine(int index, bool isTop);

  Part<WrapBoxManager> box;
  const std::deque<ChatData>* shown = nullptr;
};

/// A row of the list of system lines, with the skin "Game/Chat/SystemItem".
class SystemItem final : public Row {
 public:
  void InitData(const ChatData& line);

 private:
  Part<Label> content{this, "Content"};
  Part<Object> slip{this, "Texture"};
};

}  // namespace game
