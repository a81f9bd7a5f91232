#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/cards/LineUp.h"
#include "world/rules/lords/Friendship.h"
#include "world/rules/lords/Guilds.h"
#include "world/rules/lords/Ladder.h"
#include "world/rules/lords/Person.h"

// The leaderboards, and the cards of players and guilds.
namespace game::world {
namespace {

using namespace ProtocolBuf;

enum class RankKind { Level = 1, Power, Achievement, Guild };

int BoardValue(RankKind kind, const Lord& lord) {
  if (kind == RankKind::Achievement) return lord.level * (lord.level + 20) / 20 * 5;
  return kind == RankKind::Level ? lord.level : lord.score;
}

int OwnBoardValue(RankKind kind, const Visit& visit) {
  if (kind == RankKind::Achievement) return visit.Has(ItemType::Achievement);
  return kind == RankKind::Level ? visit.Level() : SideOf(visit).power.score;
}

std::vector<Ranklist> PlayerBoard(RankKind kind, const Visit& visit) {
  const auto valueOf = [kind](const Lord& lord) { return BoardValue(kind, lord); };
  std::vector<Ranklist> board;
  for (const auto& [lord, value, rank] :
       visit.realm.cast.Ranking(valueOf, OwnBoardValue(kind, visit))) {
    Ranklist& place = board.emplace_back();
    place.set_rank(rank);
    place.set_value(value);
    WritePerson(lord, visit, place);
  }
  return board;
}

std::vector<Ranklist> GuildBoard(const Visit& visit) {
  std::vector<Ranklist> board;
  for (const GuildState& guild : AllGuilds(visit)) {
    Ranklist& place = board.emplace_back();
    place.set_value(guild.power);
    place.set_uid(std::to_string(guild.id));
    place.set_name(guild.name);
    place.set_head(std::to_string(guild.country));
    place.set_head_quality(guild.level);
  }
  for (int rank = 0; Ranklist & place : board) place.set_rank(++rank);
  return board;
}

void TellBoard(const Reqgetrank_Pb& asked, Visit& visit) {
  const RankKind kind{asked.type()};
  if (kind < RankKind::Level || kind > RankKind::Guild) return visit.Refuse();
  const bool isGuild = kind == RankKind::Guild;
  const std::vector<Ranklist> board = isGuild ? GuildBoard(visit) : PlayerBoard(kind, visit);
  const std::string ownId = isGuild ? std::to_string(visit.Main().union_id()) : visit.role.uid;
  const auto own = std::ranges::find(board, ownId, &Ranklist::uid);
  const bool isRanked = own != board.end();
  Resgetrank_Pb answer;
  answer.set_page(asked.page());
  answer.set_type(asked.type());
  answer.set_self_rank(isRanked ? own->rank() : 0);
  answer.set_self_value(!isRanked ? "0" : isGuild ? own->name() : std::to_string(own->value()));
  for (const Ranklist& place : PageOfList(board, asked.page(), asked.num())) {
    *answer.add_ranklist() = place;
  }
  visit.Answer(Msg::ResGetRank, answer);
}

void WriteSide(const Side& side, Resuserinfo_Pb& profile) {
  std::string members;
  for (const Generalinfo_Pb& general : side.generals) {
    members += (members.empty() ? "" : "|") + std::to_string(general.c_id()) + ':' +
               std::to_string(general.lv());
  }
  profile.set_mem(members);
  profile.set_score(side.power.score);
  const Goddess goddess = side.goddess.value_or(Goddess());
  profile.set_g_id(goddess.g_id());
  profile.set_g_lv(goddess.lv());
  profile.set_g_star(goddess.star());
}

void TellProfile(const Requserinfo_Pb& asked, Visit& visit) {
  Resuserinfo_Pb profile;
  if (const Lord* lord = visit.realm.cast.Find(asked.uid())) {
    profile.set_name(lord->name);
    profile.set_lv(lord->level);
    profile.set_vip_lv(lord->vipLevel);
    profile.set_head_quality(lord->quality);
    profile.set_head(lord->Head());
    profile.set_country(lord->country);
    profile.set_union_name(GuildNameOf(*lord, visit));
    WriteSide(SideOf(visit, *lord), profile);
    profile.set_title(LadderTitleOf(*lord, visit));
  } else if (Role* role = visit.realm.roles.Find(asked.uid())) {
    const Visit player(visit.realm, *role);
    CopyShared(player.Main(), profile);
    WriteSide(SideOf(player), profile);
    profile.set_title(std::as_const(role->notes).Number(kLadderTitleNote));
  } else {
    return visit.Refuse(kNoSuchLord);
  }
  profile.set_uid(asked.uid());
  visit.Answer(Msg::Resuserinfo_Pb, profile);
}

void TellGuildCard(const Reqonlyidint_Pb& asked, Visit& visit) {
  const auto guild = FindGuild(asked.id(), visit);
  if (!guild) return visit.Refuse();
  Resunionsimple_Pb answer;
  answer.set_name(guild->name);
  answer.set_lv(guild->level);
  answer.set_num(guild->Size());
  std::vector<GuildMate> members = guild->lords;
  if (guild->isOwn) members.push_back({nullptr, OwnPost(visit)});
  std::ranges::stable_sort(members, std::greater(), &GuildMate::post);
  for (const auto& [lord, post] : members) {
    if (post == kMember) break;
    Unionofficer& officer = *answer.add_unionofficer();
    WritePerson(lord, visit, officer);
    officer.set_user_lv(lord ? lord->level : visit.Level());
    officer.set_post(post);
    officer.set_is_friend(lord && FriendshipWith(*lord, visit));
  }
  visit.Answer(Msg::Resunionsimple_Pb, answer);
}

}  // namespace

void AddBoards(Handlers& handlers) {
  handlers.On(Msg::ReqGetRank, TellBoard);
  handlers.On(Msg::Requserinfo_Pb, TellProfile);
  handlers.On(Msg::Reqgetunionsimpleinfo, TellGuildCard);
}

}  // namespace game::world
