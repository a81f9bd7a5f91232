#include "client/gallery/pages/WheelsPage.h"

#include "engine/text/Format.h"

namespace game {
namespace {

constexpr int kGenerals = 7;
constexpr int kHeads = 5;

void Tell(Label& label, int chosen) { label.SetText(Format("No. {0}", chosen + 1)); }

}  // namespace

void WheelsPage::FirstFrame() {
  wheel->onInitializeItem = [](Object& item, int index) {
    Tell(*item.Find("Label")->Get<Label>(), index);
  };
  wheel->RefreshList();
  wheel->Get<CarouselCenterOnChild>()->onCenter = [this](Object& item) {
    Tell(*ofWheel, wheel->GetIndexByObject(item));
  };
  Tell(*ofWheel, wheel->GetClosestToCenterIndex());

  On(fan->onSelectChange, [this] { Tell(*ofFan, fan->selectedIndex()); });
  for (const Ref<Object>& row : FillUp(fan->GetObject(), kGenerals)) {
    const int index = row->SiblingIndex();
    row->SetName(std::to_string(index));
    Tell(*row->Find("Label")->Get<Label>(), index);
    OnTap(row, [this, index] { fan->SelectAt(index, true); });
  }
  fan->Reset(2);

  ring->onItemCallBack = [](Object& item, int index) {
    item.Find("Icon")->Get<Sprite>()->SetSpriteName(std::to_string(index % kHeads + 1));
  };
  ring->onClickItemCallBack = [this](Object&, int index) { Tell(*ofRing, index); };
  ring->SetData(kGenerals);
  Tell(*ofRing, ring->SelectedIndex());
}

}  // namespace game
