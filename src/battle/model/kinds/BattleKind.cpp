#include "battle/model/kinds/BattleKind.h"

#include "battle/model/kinds/BattleRequests.h"
#include "battle/model/kinds/PlayerData.h"

namespace game {
namespace {

constexpr TextId kAskQuitMapBattle{1002}, kAskQuitLadder{1003}, kAskQuitArena{4176};

template <auto... fields>
void Carry(const PlayerData& from, PlayerData& to) {
  ((to.*fields = from.*fields), ...);
}

constexpr auto MakeKinds() {
  using enum PlayerType;
  using enum CorpsType;
  using D = PlayerData;
  constexpr auto stage = Carry<&D::pveStageInfo, &D::pveStar>;
  constexpr auto rival = Carry<&D::bestKingAtkUid, &D::bestKingIsNpc, &D::bestKingNpcInfo>;
  // clang-format off
  return std::array<BattleKind, kPlayerTypeCount>{{
    {.type = LocalNpcs, .name = "LocalNpcs", .lineUp = {}, .start = Starts::AtOnce},
    {.type = PveNormal, .name = "PveNormal", .start = Starts::Stage, .end = Ends::Stage,
     .retry = stage, .stars = true, .awaitsEnd = true},
    {.type = PveBiography, .name = "PveBiography", .start = Starts::Stage, .end = Ends::Stage,
     .retry = Carry<&D::pveStageInfo, &D::pveStar, &D::warNum>, .stars = true, .awaitsEnd = true},
    {.type = PveEvt1, .name = "PveEvt1", .start = Starts::Expedition, .end = Ends::Expedition,
     .retry = stage, .stars = true, .awaitsEnd = true},
    {.type = PveEvt2, .name = "PveEvt2", .start = Starts::Expedition, .retry = stage,
     .stars = true},
    {.type = PveBattle, .name = "PveBattle", .lineUp = PVE_BATTLE, .start = Starts::MapPoint,
     .retry = Carry<&D::helperNpcList>, .stars = true, .quitQuestion = kAskQuitMapBattle},
    {.type = StateWar, .name = "StateWar", .start = Starts::City, .retry = rival, .pvp = true},
    {.type = JingZhouWar, .name = "JingZhouWar", .start = Starts::JingZhou, .retry = rival,
     .pvp = true},
    {.type = SportAttack, .name = "SportAttack", .start = Starts::Arena,
     .retry = Carry<&D::sportAtkUID>, .pvp = true, .quitQuestion = kAskQuitArena},
    {.type = SportDefend, .name = "SportDefend", .lineUp = {}},
    {.type = PveNormalSetting, .name = "PveNormalSetting", .editOnly = true},
    {.type = BossBattle, .name = "BossBattle", .lineUp = PVE_BOSS, .start = Starts::WorldBoss,
     .boss = true},
    {.type = UnionBoss, .name = "UnionBoss", .lineUp = PVE_BOSS, .start = Starts::GuildBoss,
     .boss = true},
    {.type = ArmGroup, .name = "ArmGroup", .start = Starts::Dungeon, .end = Ends::Dungeon,
     .retry = Carry<&D::unionStageInfo>, .stars = true, .againAfterWin = false, .awaitsEnd = true},
    {.type = Escort, .name = "Escort", .start = Starts::Carriage,
     .retry = Carry<&D::atkUid, &D::horseIsNpc, &D::carryNPCInfo>, .pvp = true},
    {.type = BestKing, .name = "BestKing", .start = Starts::Ladder, .retry = rival, .pvp = true,
     .quitQuestion = kAskQuitLadder},
    {.type = Country, .name = "Country", .lineUp = COUNTRY, .start = Starts::Lane,
     .retry = Carry<&D::countryUID>, .stars = true},
    {.type = KingRiches, .name = "KingRiches", .lineUp = KINGRICHES, .start = Starts::Treasure,
     .end = Ends::Treasure, .stars = true, .againAfterWin = false, .againAfterLoss = false},
    {.type = FriendFight, .name = "FriendFight", .start = Starts::Friend,
     .retry = Carry<&D::atkFriendUid, &D::atkFriendName>, .pvp = true},
    {.type = PveNormalSettingInStateWar, .name = "PveNormalSettingInStateWar", .editOnly = true},
    {.type = PveEightbattle, .name = "PveEightbattle", .start = Starts::Tower, .end = Ends::Tower,
     .retry = Carry<&D::ebId, &D::ebSkillId, &D::ebPropSkillId, &D::npcTeams>, .pvp = true,
     .againAfterWin = false},
    {.type = PveNormalElites, .name = "PveNormalElites", .lineUp = ELITES, .start = Starts::Elite,
     .end = Ends::Elite, .retry = Carry<&D::eilteId, &D::eiltePartId, &D::pveEliteStageInfo>},
    {.type = PvPUnionWar, .name = "PvPUnionWar", .start = Starts::GuildWar,
     .retry = Carry<&D::pvpUnionWarUid>, .pvp = true, .againAfterLoss = false},
    {.type = PveNormalHell, .name = "PveNormalHell", .lineUp = ELITES, .start = Starts::Elite,
     .end = Ends::Elite, .retry = Carry<&D::hellId, &D::hellPartId, &D::pveHellStageInfo>},
  }};
  // clang-format on
}

constexpr auto kKinds = MakeKinds();
static_assert(std::ranges::is_sorted(kKinds, {}, &BattleKind::type));

}  // namespace

const BattleKind& KindOf(PlayerType type) { return kKinds.at(size_t(type)); }

}  // namespace game
