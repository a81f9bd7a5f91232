#pragma once
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/draw/pictures/Page.h"

namespace engine {

/// Finds room for pictures and letters. Small ones go to the open page; when that is full, a new
/// one is opened. A page lives on for as long as a widget shows something of it, or until enough
/// others have been shown since; what is needed again then is put on the open page once more.
class Pages : public Referable {
 public:
  Pages();
  ~Pages();

  /// The page lives as long as somebody keeps it, so remember such a place by a weak pointer.
  PagePlace Put(Pixels pixels);

  /// The page that the next letter goes to, if it still has room.
  const std::shared_ptr<Page>& Open();

  /// Counts up when the window changes its size. Places of an earlier edition are of no more use.
  int Edition() const { return edition; }

 private:
  void OpenNew();
  void Keep(const std::shared_ptr<Page>& page);

  struct Packer;
  std::unique_ptr<Packer> packer;
  std::shared_ptr<Page> open;
  std::vector<std::shared_ptr<Page>> kept;
  /// They have only the textures of pages that were let go of. A new page of the same size writes
  /// over one, which is much faster than having the driver clear new memory.
  std::vector<std::shared_ptr<Page>> spares;
  int edition = 0;
};

}  // namespace engine
