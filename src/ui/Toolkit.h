#pragma once
// What nearly every screen is written with.
#include "app/Toolkit.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/Countdown.h"
#include "ui/PanelMgr.h"
#include "ui/SceneMgr.h"
#include "ui/buttons/GuideButton.h"
#include "ui/buttons/SetLook.h"
#include "ui/buttons/Tabs.h"
#include "ui/lists/Copies.h"
#include "ui/lists/List.h"
#include "ui/motion/SlidePane.h"
