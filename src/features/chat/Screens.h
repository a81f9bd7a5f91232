#pragma once

namespace game {

/// Once, at start-up: the login leads into the chat, and whoever ends the session out of it.
void BeginChat();

}  // namespace game
