#include "world/handlers/social/SocialHandlers.h"
#include "world/rules/Friendship.h"
#include "world/rules/LineUp.h"

// The leaderboards, and the cards of players and guilds.
namespace game::world {
namespace {

using namespace ProtocolBuf;

enum class RankKind { Level = 1, Power, Achievement, Guild };
constexpr int kOfficerPosts[] = {10, 9, 9};  // the leader and two deputies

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
  const Resusermain_Pb& own = visit.Main();
  std::vector<Ranklist> board;
  for (const auto& [lord, value, rank] :
       visit.realm.cast.Ranking(valueOf, OwnBoardValue(kind, visit))) {
    Ranklist& place = board.emplace_back();
    place.set_rank(rank);
    place.set_value(value);
    place.set_uid(lord ? lord->uid : visit.role.uid);
    place.set_name(lord ? lord->name : own.name());
    place.set_head(lord ? lord->Head() : own.head());
    place.set_head_quality(lord ? lord->quality : own.head_quality());
  }
  return board;
}

// TODO(guild): the guild that the player has founded, on the board and on its card.
int GuildLevel(const Guild& guild, const Visit& visit) {
  return visit.realm.cast.MembersOf(guild.id).front()->level % 6 + 2;
}

std::vector<Ranklist> GuildBoard(const Visit& visit) {
  std::vector<Ranklist> board;
  for (const Guild& guild : visit.realm.cast.Guilds()) {
    int power = guild.id == visit.Main().union_id() ? SideOf(visit).power.score : 0;
    for (const Lord* member : visit.realm.cast.MembersOf(guild.id)) power += member->score;
    Ranklist& place = board.emplace_back();
    place.set_value(power);
    place.set_uid(std::to_string(guild.id));
    place.set_name(guild.name);
    place.set_head(std::to_string(guild.country));
    place.set_head_quality(GuildLevel(guild, visit));
  }
  std::ranges::stable_sort(board, std::greater(), &Ranklist::value);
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
    profile.set_union_name(visit.realm.cast.FindGuild(lord->guild)->name);
    WriteSide(SideOf(visit, *lord), profile);
  } else if (Role* role = visit.realm.roles.Find(asked.uid())) {
    const Visit player(visit.realm, *role);
    CopyShared(player.Main(), profile);
    WriteSide(SideOf(player), profile);
  } else {
    return visit.Refuse(kNoSuchLord);
  }
  profile.set_uid(asked.uid());
  profile.set_title(0);
  visit.Answer(Msg::Resuserinfo_Pb, profile);
}

void TellGuildCard(const Reqonlyidint_Pb& asked, Visit& visit) {
  const Guild* const guild = visit.realm.cast.FindGuild(asked.id());
  if (!guild) return visit.Refuse();
  const auto members = visit.realm.cast.MembersOf(guild->id);
  Resunionsimple_Pb answer;
  answer.set_name(guild->name);
  answer.set_lv(GuildLevel(*guild, visit));
  answer.set_num(int(members.size()) + (guild->id == visit.Main().union_id()));
  for (const int post : kOfficerPosts) {
    const Lord& lord = *members.at(size_t(answer.unionofficer_size()));
    Unionofficer& officer = *answer.add_unionofficer();
    officer.set_uid(lord.uid);
    officer.set_name(lord.name);
    officer.set_user_lv(lord.level);
    officer.set_head(lord.Head());
    officer.set_head_quality(lord.quality);
    officer.set_post(post);
    officer.set_is_friend(FriendshipWith(lord, visit).has_value());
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
