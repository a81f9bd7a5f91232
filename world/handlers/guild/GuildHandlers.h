#pragma once

// The parts of the feature "guild", and what they share. Notes under "guild/" belong to the
// player's guild; those under "member/" are his own and stay when he leaves it.
#include "app/text/TextParts.h"
#include "engine/text/Dates.h"
#include "engine/text/Format.h"
#include "net/messages/Cards.pb.h"
#include "net/messages/Common.pb.h"
#include "net/messages/Guild.pb.h"
#include "net/messages/Player.pb.h"
#include "world/handlers/Handlers.h"
#include "world/rules/Calendar.h"
#include "world/rules/Claims.h"
#include "world/rules/lords/Guilds.h"
#include "world/rules/lords/Person.h"

namespace game::world {

using namespace ProtocolBuf;
using engine::Format;

inline constexpr Report kNotInAGuild{2601}, kPostIsTooLow{2602}, kNoSuchMember{2603};
inline constexpr Report kGuildLevelIsTooLow{2604}, kBadWords{2605};

/// Registers handlers that refuse a player without a guild, or with too low a post.
class MemberHandlers {
 public:
  explicit MemberHandlers(Handlers& all) : all(all) {}

  template <class Body, class... Replies, class Handle>
  void On(RequestId<GameServer, Body, Replies...> request, Handle handle, Post least = kMember) {
    if constexpr (std::is_same_v<Body, NoBody>) {
      all.On(request, [=](Visit& visit) {
        if (Admits(least, visit)) handle(visit);
      });
    } else {
      all.On(request, [=](const Body& asked, Visit& visit) {
        if (Admits(least, visit)) handle(asked, visit);
      });
    }
  }

  static bool Admits(Post least, Visit& visit) {
    if (HasGuild(visit) && OwnPost(visit) >= least) return true;
    visit.Refuse(HasGuild(visit) ? kPostIsTooLow : kNotInAGuild);
    return false;
  }

  Handlers& all;
};

void AddGuildMembership(MemberHandlers& handlers);
void AddGuildBosses(MemberHandlers& handlers);
void AddGuildAuctions(MemberHandlers& handlers);
void AddGuildStages(MemberHandlers& handlers);
void AddGuildRiches(MemberHandlers& handlers);
void AddGuildTechs(MemberHandlers& handlers);
void AddGuildTrees(MemberHandlers& handlers);
void AddGuildGifts(MemberHandlers& handlers);
void AddGuildWars(MemberHandlers& handlers);

// --- The guild's life (Guild.cpp)

// Conditions on which a guild takes lords in, as they are noted: "1", "2|least power" or "3".
inline constexpr const char *kByApproval = "1", *kWithoutCondition = "3";

/// Gives the player a guild, with all that its members have done before he came. Without members it
/// is one that he founds.
void SettleInGuild(const GuildState& guild, int post, const std::string& condition, Visit& visit);

enum class Logged {
  Founded = 1,
  Levelled,
  Joined,
  Left,
  Fired,
  Announced,
  HandedOver,
  Donated,
  Appointed,
  PaidSalary,
  OpenedStage,
  SentGift,
  CalledBoss,
  BossFell,
  BossFled,
  SignedUp,
  Impeached
};

/// `content` holds the entry's arguments, joined by "|".
void WriteLog(Logged kind, const std::string& content, Visit& visit, int secondsAgo = 0);
/// Returns "name|post" of the player, with which most entries begin.
std::string SignedByPlayer(const Visit& visit);
/// Sends a system line to the guild's chat. No refusal takes it back, so it comes last.
void SayToGuild(const std::string& line, Visit& visit);

/// Gives a reward. Guild experience, tech and action points go to the guild, and guild money also
/// counts towards the player's level as a member.
void Earn(const Items& reward, Visit& visit);
int MemberLevel(int experience, const Visit& visit);
int OwnMemberLevel(const Visit& visit);
inline int GuildLevel(const Visit& visit) {
  return std::as_const(visit.role.notes).Number("guild/level");
}

inline std::string DateText(int moment) { return engine::WallTime::OnDevice(moment).Text(); }
/// Returns whether typed words are not blank, have at most so many characters, and hold no
/// separator or mark.
bool ArePlainWords(const std::string& words, size_t most);

/// Puts a new record before the others, and drops the oldest beyond a hundred.
template <class Record>
Record& AddNewest(google::protobuf::RepeatedPtrField<Record>& records) {
  constexpr int kMostRecords = 100;
  if (records.size() >= kMostRecords) records.RemoveLast();
  records.Add();
  std::rotate(records.pointer_begin(), records.pointer_end() - 1, records.pointer_end());
  return records[0];
}

/// Returns the record with this value in a field, or null.
auto* RecordWith(auto& records, const auto& value, auto field) {
  const auto found = std::ranges::find(records, value, field);
  return found == records.end() ? nullptr : &*found;
}

void EraseRecords(auto& records, auto isGone) {
  records.erase(std::remove_if(records.begin(), records.end(), isGone), records.end());
}

// --- What the members do each day, and the reasons for red dots

void LeaveApplication(const GuildState& guild, Visit& visit);
/// Those who had applied from the guild that is the enemy now take it back.
void WithdrawEnemysApplications(Visit& visit);
void RaiseBoss(int id, Visit& visit);
/// The members wound the boss for some days. The last blow is left to the player.
void WoundBossByMembers(const GuildState& guild, int days, Visit& visit);
void PutUpLots(const Items& items, Visit& visit);
bool HasOpenLots(const Visit& visit);
void OpenMembersStage(const GuildState& guild, Visit& visit);
int StagesToFight(const Visit& visit);
void PayMembersSalaries(const GuildState& guild, Visit& visit);
bool HasSalary(const Visit& visit);
void BeginResearch(const GuildState& guild, Visit& visit);
/// The leader researches what the guild can pay for, unless that is the player's to decide.
void ResearchByLeader(Visit& visit);
bool MayDonate(const Visit& visit);
void WaterByMembers(const GuildState& guild, Visit& visit);
bool TreeWantsCare(const Visit& visit);
void SendMembersGift(const GuildState& guild, Visit& visit);
int GiftsToGrab(Visit& visit);
/// Tells the chat of the gifts that it has not heard of.
void AnnounceGifts(Visit& visit);
bool WarWantsHim(const Visit& visit);
/// Returns whether a lord belongs to the guild that the player's has fought last.
bool IsWarEnemy(const Lord& lord, const Visit& visit);

}  // namespace game::world
