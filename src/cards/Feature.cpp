// Generals and their cards.
#include "ui/Feature.h"

#include "app/session/Session.h"
#include "cards/LogicCardLib.h"
#include "cards/LogicSkin.h"
#include "cards/bag/PanelCardBack.h"
#include "cards/bag/SceneCardLibrary.h"
#include "cards/growth/AdvanceResultPanel.h"
#include "cards/growth/PanelAdvLook.h"
#include "cards/growth/RebirthDialogs.h"
#include "cards/growth/SceneAdvanced.h"
#include "cards/growth/SceneCardStarUp.h"
#include "cards/growth/SceneComposition.h"
#include "cards/growth/SceneReBirth.h"
#include "cards/inherit/PanelCardSwitch.h"
#include "cards/inherit/PanelCardSwitchSelector.h"
#include "cards/inherit/PanelCardSwitchSuccess.h"
#include "cards/picker/PanelCardSelector.h"
#include "cards/shops/PanelGainSkin.h"
#include "cards/shops/PanelTrueBuyCard.h"
#include "cards/shops/SceneSkin.h"
#include "cards/shops/SceneSkinShop.h"
#include "cards/shops/SceneSoulShop.h"
#include "ui/common/LogicNotification.h"

namespace game {

// Registers the card screens, three preload steps and the source of the free draw clock. Each step
// pairs the event that reports its end with the call that starts it, so the step depends on that
// event being raised.
void AddCardsFeature(const Feature& feature) {
  Screens& screens = feature.screens;
  screens.Add<PanelCardSelector>();
  screens.Add<SceneCardLibrary, PanelCardBack>();
  screens.Add<PanelCardSwitch, PanelCardSwitchSelector, PanelCardSwitchSuccess>();
  screens.Add<SceneComposition, SceneCardStarUp>();
  screens.Add<SceneAdvanced, PanelAdvLook, PanelAdvancedReturnBox, PanelAwakeningReturnBox>();
  screens.Add<SceneReBirth, PanelReBirthDesc, PanelTrueRebirth, PanelReBirthSuccess>();
  screens.Add<SceneSoulShop, PanelTrueBuyCard>();
  screens.Add<SceneSkin, SceneSkinShop, PanelGainSkin>();

  // RefreshCardLibrary only sends the request. The event follows from TakeCards, and only for news
  // whose is_new is 1.
  feature.preload.Set<LogicCardLib>(PreloadStep::Cards, &LogicCardLib::onRefreshCardLibraryFinish,
                                    &LogicCardLib::RefreshCardLibrary);
  feature.preload.Set<LogicSkin>(PreloadStep::Skins, &LogicSkin::onRefreshSkinsFinish,
                                 &LogicSkin::RefreshSkins);
  // False keeps RefleshCardBug from being raised for this reply, while the free draw time and its
  // hint are still updated.
  feature.preload.Set<LogicCardLib>(PreloadStep::CardBag, &LogicCardLib::onRefreshCardBagFinish,
                                    [](LogicCardLib& cards) { cards.ReqCardBugInfo(false); });
  Service<FreeDrawClock>().secondsLeft = []() -> std::optional<int> {
    // Looks the logic up at each call instead of holding a pointer, so the clock can outlive it.
    // The result is empty both without the logic and when no next free draw is known.
    const auto* cards = Alive<LogicCardLib>();
    return cards ? cards->GetFreeTime() : std::nullopt;
  };
}

}  // namespace game
