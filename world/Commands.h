#pragma once

namespace engine {
class Play;
class PlayLine;
}  // namespace engine

namespace game {

class LocalWorld;

/// What a play says behind "server", and a person to the world's own program: "stop", "slow 2",
/// "push 18 {coin: 5}".
void Command(LocalWorld& world, engine::PlayLine& line);

/// Adds the steps that steer the world to a play, whose clock it then lives by, and those that look
/// at what goes between it and the client: "send", "sendwar", "record", "logged" and "discreet".
void AddWorldSteps(engine::Play& play, LocalWorld& world);

}  // namespace game
