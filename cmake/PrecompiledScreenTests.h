// What the tests of screens and controllers are written with, parsed once.
#pragma once
#include "PrecompiledTests.h"
#include "PrecompiledToolkit.h"
