/*
 * Shows the soul balance of the UserModel and keeps it current. Created draws the present balance
 * first and then listens, so the note with the difference appears for later changes but not at the
 * start.
 */
#include "cards/widgets/SoulCounter.h"

#include "engine/motion/Tween.h"
#include "player/model/UserModel.h"
#include "ui/tips/PressTips.h"

namespace game {
namespace {

constexpr int kMostSoulsInFull = 100000, kWan = 10000;

}  // namespace

void SoulCounter::Created() {
  auto& souls = GetModel<UserModel>().general_return;
  InitSoulData(souls);
  On(souls, [this](int before, int now) {
    InitSoulData(now);
    ShowChange(now - before);
  });
}

void SoulCounter::InitSoulData(int souls) {
  const bool isShortened = souls > kMostSoulsInFull;
  // Above 100000 the number counts whole ten thousands, rounded down: 123456 reads 12 with the
  // mark behind it, while 100000 still stands in full.
  soulNum->SetText(isShortened ? souls / kWan : souls);
  wan->SetActive(isShortened);
  // The mark follows the number's width, so the text must be set before this.
  wan->SetPosition(soulNum->GetObject().Position() + Vector3(soulNum->Width(), 0, 0));
  GetPressTipComponent<PressTip_Coin>(soulNum->GetObject())
      .SetData({ItemType::GeneralSoul, 1, souls});
}

void SoulCounter::ShowChange(int change) {
  soulTips->SetActive(true);
  soulTips->GetOrAttach<NumberTips>().SetNumber(change);
  Tween::FadeTo(*soulTips, 0.5f, {.from = Vector3(1), .seconds = 0.5f, .finished = [this] {
                                    soulTips->SetActive(false);
                                  }});
}

}  // namespace game
