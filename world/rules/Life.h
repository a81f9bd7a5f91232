#pragma once
#include "world/Visit.h"

// What happens to a role without his asking: his start, his days, the beat.
namespace game::world {

/// The start that a zone names in platform.json; empty for the plain one.
std::string StartOf(const std::string& zone, const Realm& realm);
/// Returns whether a start brings its own name, so that its role is there without being created.
bool IsReadyMade(const std::string& start, Realm& realm);

/// Makes and saves a role, with all that his start and the features give him. A ready-made one
/// keeps the name and the country of his start.
Role& BeginRole(Realm& realm, const Accounts::Session& owner, const std::string& name = "",
                int country = 0);

/// Brings a role up to his clock: turns the day, and lets stamina and skill points come back.
void CatchUp(Visit& visit);
/// The part of it that lets stamina and skill points come back.
void ComeBack(Visit& visit);

/// Tells him why he has to log in anew. Only there does the client set its clock.
void SendToLogin(const std::string& why, Visit& visit);

/// Runs the features' beats, unless that was done in this second. It takes the lock itself, and
/// does nothing while a request holds it.
void Beat(Realm& realm);

/// Runs a change that no request asked for. The role is saved, and told with his next reply.
void Visiting(Realm& realm, Role& role, const Hooks::Step& change);

}  // namespace game::world
