#pragma once
// What nearly every feature is written with: the session, tables, texts, items and times.
#include "app/session/Session.h"
#include "app/session/Watched.h"
#include "app/tables/Settings.h"
#include "app/tables/Tables.h"
#include "app/text/ItemData.h"
#include "app/text/Localization.h"
#include "app/text/TextParts.h"
#include "app/time/ClockText.h"
#include "engine/base/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Numbers.h"
