#include "client/gallery/parts/Rows.h"

#include "engine/widgets/layout/Table.h"
#include "engine/widgets/scrolling/ScrollView.h"
#include "engine/widgets/text/Label.h"

namespace game {

using namespace engine;

void Rows::Created() {
  const Ref<Object> first = GetObject().Child(0);
  for (int i = 0; i < count; ++i) {
    Object& row = i == 0 ? *first : first->Copy();
    if (const Ref<Object> name = row.Find("Name")) {
      name->Get<Label>()->SetText("No. " + std::to_string(i + 1));
    }
  }
  Get<Arrangement>()->LayOut();
  GetObject().Nearest<ScrollView>()->Remeasure();
}

}  // namespace game
