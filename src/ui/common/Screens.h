#pragma once
#include "ui/Screens.h"

namespace game {

/// The dialogs that all features share.
void AddCommonScreens(Screens& screens);

/// Once, at start-up: what the floors below need of the screens.
void BeginScreens();

/// Has toasts, alerts and the busy picture follow what the servers do. Call it before the first
/// request of each session; a logout ends it.
void BeginTips();

}  // namespace game
