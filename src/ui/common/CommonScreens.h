#pragma once
#include "ui/Screens.h"

namespace game {

/// The dialogs that all features share.
void AddCommonScreens(Screens& screens);

/// Has toasts, alerts and the busy picture follow what the servers do, and the error log shown.
/// Call it before the first request of each session; a logout ends it.
void BeginTips();

}  // namespace game
