#include "client/gallery/parts/LookShow.h"

#include "engine/widgets/PictureWidget.h"

namespace game {

using namespace engine;

void LookShow::Created() {
  static constexpr Look kLooks[] = {{Look::Plain},
                                    {Look::Grey},
                                    {.kind = Look::Round, .diameter = 0.8f},
                                    {.kind = Look::RoundGrey, .diameter = 0.8f},
                                    {.kind = Look::Fade, .alpha = 0.4f},
                                    {Look::Blur}};
  Get<PictureWidget>()->SetLook(kLooks[kind]);
}

}  // namespace game
