/*
 * Writes an amount in its short form on a label, while the tip on that label's object receives the
 * full number.
 */
#include "ui/common/CurrencyBox.h"

#include "ui/tips/PressTips.h"

namespace game {

Label& CurrencyBox::Words() {
  const Ref<Label> label = part->FirstBelow<Label>(Sweep::All);
  return label ? *label : part->GetOrAttach<Label>();
}

void CurrencyBox::Tell(int amount) {
  GetPressTipComponent<PressTip_Coin>(Words().GetObject()).SetData({type, 1, amount});
}

void CurrencyBox::Show(int amount) {
  Tell(amount);
  Words().SetText(ShortNumber(amount, rule));
}

}  // namespace game
