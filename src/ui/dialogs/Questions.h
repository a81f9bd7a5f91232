#pragma once
#include <functional>
#include <string>

#include "engine/objects/Owner.h"

// Questions with OK and Cancel, whose answers run only while the one who asks lives. Screens have
// the same as members, without the first argument.
namespace game {

using namespace engine;

void Confirm(Owner& asker, const std::string& question, std::function<void()> ok,
             std::function<void()> cancel = {});
/// Asks before gold is spent.
void ConfirmPay(Owner& asker, const std::string& question, int gold, std::function<void()> ok);

}  // namespace game
