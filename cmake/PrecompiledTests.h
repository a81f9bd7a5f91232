// What every test is written with, parsed once.
#pragma once
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "Precompiled.h"
#include "engine/objects/Engine.h"
