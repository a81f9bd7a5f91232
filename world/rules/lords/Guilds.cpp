/*
 * Lays the player's notes over the fixed guilds of the cast. A lord with a mate note counts in the
 * player's guild and is left out of his cast guild; without the note he falls back. States are
 * built afresh at each call, so they show the notes as they were then and do not follow later
 * changes.
 */
#include "world/rules/lords/Guilds.h"

#include "net/messages/Player.pb.h"
#include "world/rules/cards/LineUp.h"

namespace game::world {
namespace {

// By place among the remaining members; those after the third are plain members.
constexpr int kPostsOfTheStrongest[] = {kLeader, kDeputy, kDeputy};

/// The note holds the post + 1, since a note of 0 counts as missing.
std::string MateNote(const Lord& lord) { return "guild/mate/" + lord.uid; }

// A plain member is noted as 1 and a leader as 11. Test whether there is a value, not the post
// itself, since a member's post is 0.
std::optional<int> PostOfMate(const Lord& lord, const Visit& visit) {
  const int noted = std::as_const(visit.role.notes).Number(MateNote(lord));
  return noted > 0 ? std::optional(noted - 1) : std::nullopt;
}

GuildState CastGuild(const Guild& guild, const Visit& visit) {
  const auto members = visit.realm.cast.MembersOf(guild.id);
  // The level lies between 2 and 7: a first lord of level 62 gives 2 + 2 = 4. It is taken from the
  // cast's full list, so it stays the same when the player takes lords away.
  GuildState state{guild.id, guild.country, members.front()->level % 6 + 2, guild.name,
                   guild.notice};
  for (const Lord* lord : members) {
    if (PostOfMate(*lord, visit)) continue;
    // Counts just those who stay, so when the leader has gone the next strongest takes his post.
    const size_t place = state.lords.size();
    state.lords.push_back(
        {lord, place < std::size(kPostsOfTheStrongest) ? kPostsOfTheStrongest[place] : kMember});
    state.power += lord->score;
  }
  return state;
}

GuildState PlayersGuild(const Visit& visit) {
  const Notes& notes = visit.role.notes;
  GuildState state{visit.Main().union_id(), notes.Number("guild/country"),
                   notes.Number("guild/level"), visit.Main().union_name(),
                   notes.Text("guild/notice")};
  state.isOwn = true;
  // The player's share is the power of his campaign line-up.
  state.power = SideOf(visit).power.score;
  for (const Lord& lord : visit.realm.cast.Lords()) {
    const auto post = PostOfMate(lord, visit);
    if (!post) continue;
    // The cast runs from the weakest up, so the front insert yields the strongest first.
    state.lords.insert(state.lords.begin(), {&lord, *post});
    state.power += lord.score;
  }
  return state;
}

}  // namespace

// The pointer leads into this state's own list, so keep the state while using it.
const GuildMate* GuildState::Mate(const std::string& uid) const {
  const auto found =
      std::ranges::find(lords, uid, [](const GuildMate& mate) { return mate.lord->uid; });
  return found == lords.end() ? nullptr : &*found;
}

int OwnPost(const Visit& visit) { return std::as_const(visit.role.notes).Number("guild/post"); }

std::vector<GuildState> AllGuilds(const Visit& visit) {
  std::vector<GuildState> guilds;
  if (HasGuild(visit)) guilds.push_back(PlayersGuild(visit));
  for (const Guild& guild : visit.realm.cast.Guilds()) {
    // The player may have entered a guild of the cast, which must not appear twice. On equal power
    // the stable sort leaves his guild first.
    if (guild.id != visit.Main().union_id()) guilds.push_back(CastGuild(guild, visit));
  }
  std::ranges::stable_sort(guilds, std::greater(), &GuildState::power);
  return guilds;
}

std::optional<GuildState> FindGuild(int id, const Visit& visit) {
  // A player without a guild has the id 0, so without the first test a search for 0 would build a
  // guild for him.
  if (id != 0 && id == visit.Main().union_id()) return PlayersGuild(visit);
  const Guild* guild = visit.realm.cast.FindGuild(id);
  return guild ? std::optional(CastGuild(*guild, visit)) : std::nullopt;
}

int GuildIdOf(const Lord& lord, const Visit& visit) {
  if (PostOfMate(lord, visit)) return visit.Main().union_id();
  // A lord of the cast guild that the player now owns, but without a mate note, has been thrown
  // out and belongs nowhere.
  return lord.guild == visit.Main().union_id() ? 0 : lord.guild;
}

std::string GuildNameOf(const Lord& lord, const Visit& visit) {
  if (PostOfMate(lord, visit)) return visit.Main().union_name();
  // Guild ids of the cast start at 1, so the 0 of such a lord finds nothing and gives the empty
  // name.
  const Guild* guild = visit.realm.cast.FindGuild(GuildIdOf(lord, visit));
  return guild ? guild->name : "";
}

// Copies the state into the notes, a note for each lord in it included. Mate notes of a former
// guild are not cleared here; LeaveGuild does that.
void EnterGuild(const GuildState& guild, int post, Visit& visit) {
  visit.ChangeMain().set_union_id(guild.id);
  visit.ChangeMain().set_union_name(guild.name);
  Notes& notes = visit.role.notes;
  notes.Number("guild/country") = guild.country;
  notes.Number("guild/level") = guild.level;
  notes.Text("guild/notice") = guild.notice;
  notes.Number("guild/post") = post;
  for (const GuildMate& mate : guild.lords) SetMate(*mate.lord, mate.post, visit);
}

void LeaveGuild(Visit& visit) {
  visit.ChangeMain().set_union_id(0);
  visit.ChangeMain().set_union_name("");
  // Goes by the prefix, so the mate notes go too and those lords are back in their cast guilds. A
  // note that should outlast the guild needs another prefix.
  const auto isOfGuild = [](const auto& note) { return note.first.starts_with("guild/"); };
  std::erase_if(visit.role.notes.numbers, isOfGuild);
  std::erase_if(visit.role.notes.texts, isOfGuild);
}

void SetMate(const Lord& lord, std::optional<int> post, Visit& visit) {
  // Without a post this writes -1 + 1 = 0, which reads as no mate.
  visit.role.notes.Number(MateNote(lord)) = post.value_or(-1) + 1;
}

}  // namespace game::world
