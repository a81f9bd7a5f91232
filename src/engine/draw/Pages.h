#pragma once
#include <deque>
#include <memory>
#include <span>

#include "engine/draw/Page.h"

namespace engine {

/// Finds room for pictures and letters. Small ones go to the open page; when that is full, a new
/// one is opened. A full page lives on for as long as a widget shows something of it, or until
/// enough others have followed; what is needed again then is put on the open page once more.
class Pages {
 public:
  Pages();
  ~Pages();

  /// The page lives as long as somebody keeps it, so remember such a place by a weak pointer.
  PagePlace Put(int width, int height, std::span<const uint32_t> pixels);

  /// The page that the next letter goes to, if it still has room.
  const std::shared_ptr<Page>& Open();

 private:
  void OpenNew();
  void Keep(std::shared_ptr<Page> page);

  struct Packer;
  std::unique_ptr<Packer> packer;
  std::shared_ptr<Page> open;
  std::deque<std::shared_ptr<Page>> recent;
};

}  // namespace engine
