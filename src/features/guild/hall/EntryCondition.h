#pragma once

#include "engine/widgets/text/TextInput.h"
#include "features/guild/model/UnionCheckTypeInfo.h"
#include "ui/Toolkit.h"

namespace game {

/// Picks what a guild asks of those who want to join: a kind and, for the second one, an amount.
class EntryCondition {
 public:
  EntryCondition(SpriteBase* screen, const std::string& path);

  /// Wires the buttons. `index` is the place of a kind in its table.
  void Begin(int index);
  /// Shows a condition as the server writes it: "kind|amount".
  void Show(const std::string& condition);

  int Kind() const { return AddTypeList.empty() ? 0 : AddTypeList[size_t(AddTypeIndex)].id; }
  int Amount() { return ToInt(input->Value()); }

 private:
  void Choose(int index);
  void Step(int by);
  void CheckTyped();

  SpriteBase& screen;
  const std::vector<UnionCheckTypeInfo> AddTypeList = All<UnionCheckTypeInfo>();
  int AddTypeIndex = 0;
  Part<Label> name;
  Part<Object> amountRow;
  Part<TextInput> input;
};

}  // namespace game
