#pragma once
#include "cards/model/choosing/CardChoice.h"
#include "ui/PanelMgr.h"

namespace game {

/// Lets the player choose some of his generals. The answer comes only while the asker lives.
///
///     PickCards(*this, {.selectLimit = 5, .hadSelectRecords = members,
///                       .OnClickBack = [this](auto& records) { SetMembers(records); }});
inline void PickCards(Owner& asker, CardChoice choice, LayerType layer = LayerType::Panel) {
  choice.OnClickBack = [asker = Ref<Owner>(asker),
                        answer = std::move(choice.OnClickBack)](const std::vector<int>& records) {
    if (asker && answer) answer(records);
  };
  PanelMgr::GetInstance().ShowPanelInLayer(PanelName::PanelCardSelector, layer,
                                           Args(std::move(choice)));
}

}  // namespace game
