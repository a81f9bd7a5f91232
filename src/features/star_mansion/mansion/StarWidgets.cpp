/*
 * Fills the lines, lamps and threads of the star board from values handed in, and keeps no game
 * state of its own.
 */
#include "features/star_mansion/mansion/StarWidgets.h"

#include "app/text/ButtonTexts.h"

namespace game {

void BonusLines::Show(const StarBonuses& bonuses) {
  lines.Show(bonuses, [](Line& line, const StarBonus& bonus) {
    line.name->SetText(bonus.name);
    line.value->SetText(bonus.value);
  });
}

void MansionItem::Show(const StarMansionInfo& row, const Mansion* record, bool isPayable) {
  const Color dim{0.5f, 0.5f, 0.5f}, green{0, 1, 0}, white{1, 1, 1};
  const bool isOpen = record && record->isActive;
  // A closed mansion grants nothing, even if it has a record.
  const StarBonuses granted = isOpen ? record->Granted() : StarBonuses();
  GetObject().SetName(std::to_string(row.id));
  lamp->SetSpriteName(isOpen ? "smnState_1_n" : "smnState_1_d");
  glow->SetActive(isOpen);
  name->SetText(row.name);
  name->SetColor(isOpen ? white : dim);
  // The state label takes the place of the bonus lines, so an open mansion without bonuses still
  // reads as activated.
  state->GetObject().SetActive(granted.empty());
  state->SetText(Text(isOpen ? kActivated : kNotActivated));
  state->SetColor(isOpen ? green : dim);
  bonuses.Show(granted);
  red->SetActive(isPayable);
}

void LightStar(Object& star, bool isLit) {
  star.Find("Lamp")->Get<Sprite>()->SetSpriteName(isLit ? "lamp" : "lamp-dark");
  star.Find("Glow")->SetActive(isLit);
}

void LightThreads(Object& threads, const std::function<bool(int star)>& isLit) {
  // Three threads ask for stars 1, 2 and 3; star 0 has no thread leading to it.
  for (int i = 0; i < threads.ChildCount(); ++i) {
    threads.Child(i)->Get<Sprite>()->SetSpriteName(isLit(i + 1) ? "thread" : "thread-dark");
  }
}

void ShowRedDot(Object& button, bool isShown) {
  const Ref<Object> red = button.Find("Red");
  // A button without a red dot is logged and otherwise left as it is.
  red ? red->SetActive(isShown) : Debugger::LogError("没有红点预设");
}

}  // namespace game
