#pragma once
#include "login/LoginScreens.h"
#include "support/ScreenTest.h"

namespace game {

/// The screens of the login road.
class LoginTest : public ScreenTest {
 protected:
  LoginTest() { AddLoginScreens(Screens::All()); }
};

}  // namespace game
