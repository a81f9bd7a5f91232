#include "client/gallery/parts/PageLink.h"

#include "client/gallery/Gallery.h"

namespace game {

void PageLink::Clicked() { Gallery::Open(page); }

}  // namespace game
