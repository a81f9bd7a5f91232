#include "features/guild/hall/EntryCondition.h"

namespace game {
namespace {

constexpr TextId kAmountBelowZero{3069}, kAmountTooHigh{3070};

constexpr int kAmountStep = 1000, kHighestAmount = 10000000;

}  // namespace

EntryCondition::EntryCondition(SpriteBase* screen, const std::string& path)
    : screen(*screen),
      name(screen, path + "/CheckLbl"),
      amountRow(screen, path + "/CheckAdd"),
      input(screen, path + "/CheckAdd/Other") {}

void EntryCondition::Begin(int index) {
  screen.OnButton("BtnLeft", [this] { Choose(AddTypeIndex - 1); });
  screen.OnButton("BtnRight", [this] { Choose(AddTypeIndex + 1); });
  screen.OnButton("BtnSubtract", [this] { Step(-kAmountStep); });
  screen.OnButton("BtnAdd", [this] { Step(kAmountStep); });
  input->SetValue("0");
  screen.On(input->changed, [this] { CheckTyped(); });
  Choose(index);
}

void EntryCondition::Show(const std::string& condition) {
  const TextParts parts(condition, '|');
  const auto kind = std::ranges::find(AddTypeList, parts.Int(0), &UnionCheckTypeInfo::id);
  if (kind != AddTypeList.end()) Choose(int(kind - AddTypeList.begin()));
  if (parts.Int(0) == UnionCheckTypeInfo::kLeastPower)
    input->SetValue(std::to_string(parts.Int(1)));
}

void EntryCondition::Choose(int index) {
  const int count = int(AddTypeList.size());
  if (count == 0) return;
  AddTypeIndex = (index + count) % count;
  name->SetText(AddTypeList[size_t(AddTypeIndex)].name);
  amountRow->SetActive(AddTypeIndex == 1);
}

void EntryCondition::Step(int by) {
  input->SetValue(std::to_string(std::clamp(Amount() + by, 0, kHighestAmount)));
}

void EntryCondition::CheckTyped() {
  const int typed = Amount();  // the field is too short for more than an int holds
  if (typed < 0) Warn(kAmountBelowZero);
  if (typed > kHighestAmount) Warn(kAmountTooHigh);
  input->SetValue(std::to_string(std::clamp(typed, 0, kHighestAmount)));
}

}  // namespace game
