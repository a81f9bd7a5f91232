// Generals and their cards.
#include "login/enter/Feature.h"

#include "cards/LogicCardLib.h"
#include "cards/LogicSkin.h"

namespace game {

void AddCardsFeature(const Feature& feature) {
  feature.preload.Set<LogicCardLib>(PreloadStep::Cards, &LogicCardLib::onRefreshCardLibraryFinish,
                                    &LogicCardLib::RefreshCardLibrary);
  feature.preload.Set<LogicSkin>(PreloadStep::Skins, &LogicSkin::onRefreshSkinsFinish,
                                 &LogicSkin::RefreshSkins);
  feature.preload.Set<LogicCardLib>(PreloadStep::CardBag, &LogicCardLib::onRefreshCardBagFinish,
                                    [](LogicCardLib& cards) { cards.ReqCardBugInfo(false); });
}

}  // namespace game
