/*
 * Turns the kind of a battle and the start replies into lists of orders, one for each unit to be
 * made; no model exists until the field runs an order. The attackers are listed in one call. The
 * defenders are asked for wave by wave: each call builds a short-lived `Defenders`, which takes
 * NPC ids from a row, the line-up of another player, or the survivors that an earlier battle left.
 * Asking for wave 0 also writes the wave count and offset into the shared `PlayerData`, and
 * reading a line-up sets the goddess there, so these calls do more than return a list.
 */
#include "battle/model/units/Waves.h"

#include "battle/model/kinds/PlayerData.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/model/units/UnitMaker.h"
#include "engine/base/Log.h"
#include "features/campaign_map/model/BattlenpcmemInfo.h"
#include "features/country_war/model/CountryWarNpcInfo.h"
#include "features/guild/model/UnionBossInfo.h"
#include "features/guild/model/UnionStageInfo.h"
#include "features/pvp/model/BestKingNpcInfo.h"
#include "features/pvp/model/BossBattleInfo.h"
#include "features/pvp/model/CarryNPCInfo.h"
#include "features/star_mansion/model/TreasureNpcInfo.h"
#include "net/messages/Battle.pb.h"

namespace game {
namespace {

/// Returns a share, given in ten-thousandths, of a maximum.
int CarriedPart(int parts, int maximum) { return Floor(float(parts) / 10000 * float(maximum)); }

// The order keeps the pointer, not the row, so the row must still exist when the order runs. A
// null row is accepted here and becomes a null unit later.
UnitOrder OrderNpc(Team team, const NpcInfo* row, int skill = 0) {
  return [=] { return row ? CreateMilitaryPersonModel(team, *row, skill) : nullptr; };
}

UnitOrder OrderGeneral(Team team, const ProtocolBuf::Generalinfo_Pb& record, bool leads,
                       int skill = 0) {
  // Capturing by value copies the whole record although the parameter is a reference, so the order
  // does not depend on how long the reply lives.
  return [=] { return CreateMilitaryPersonModel(team, record, leads, skill); };
}

/// The same unit with what an earlier battle has left of its life and, if given, of its spirit.
UnitOrder Wounded(UnitOrder order, int life, std::optional<int> spirit = {}) {
  return [=] {
    const auto model = order();
    if (!model) return model;
    // Rounding down can give 0: 5 parts of a maximum of 1500 are 0.75, which becomes 0 and is then
    // raised to 1.
    model->SetHp(std::max(CarriedPart(life, model->hpMax()), 1));  // he was reported alive
    // Spirit has no such lower bound; a unit may well start with 0.
    if (spirit) model->SetMp(CarriedPart(*spirit, model->mpMax));
    return model;
  };
}

UnitOrder AsHelper(UnitOrder order) {
  return [=] {
    const auto model = order();
    if (model) model->isHelper = true;
    return model;
  };
}

/// Answers who defends in one wave of one battle.
class Defenders {
 public:
  // Lives for a single call, while the orders it returns run later. They must therefore capture
  // values and never this object or its `round`.
  Defenders(PlayerData& battle, const StartReplies& replies, int round)
      : battle(battle), replies(replies), round(round) {}

  UnitOrders OfKind() {
    using enum PlayerType;
    switch (battle.type) {
      case LocalNpcs:
        return LocalWave();
      case PveNormal:
      case PveBiography:
      case PveEvt1:
      case PveEvt2:
        return WaveOfRow(battle.pveStageInfo);
      case PveNormalElites:
        return WaveOfRow(battle.pveEliteStageInfo);
      case PveNormalHell:
        return WaveOfRow(battle.pveHellStageInfo);
      case ArmGroup:
        return WaveOfRow(battle.unionStageInfo);
      case PveEightbattle:
        // Each wave is made by its own call, so the first NPC of every wave gets the skill, not
        // just that of wave 0.
        return Npcs(Wave(battle.npcTeams), battle.ebSkillId);
      case PveBattle:
        return CampaignMapWave();
      case StateWar:
      case JingZhouWar:
        return LineUp("PvpAttack只有1回合！");
      case SportAttack:
        return LineUp("SportAttack只有1回合！");
      case FriendFight:
        return LineUp("FriendFight只有1回合！");
      case PvPUnionWar:
        return LineUp("PvPUnionWar只有1回合！");
      case BossBattle:
        return Boss("BossBattle只有1回合！", battle.bossId, &BossBattleInfo::npc);
      case UnionBoss:
        return Boss("UnionBoss只有1回合！", battle.unionBossId, &UnionBossInfo::npcid);
      case Escort:
        return battle.horseIsNpc ? WaveOfRow(battle.carryNPCInfo)
                                 : LineUp("Escort非NPC只有1回合！");
      case BestKing:
        return battle.bestKingIsNpc ? LadderNpcs() : LineUp("竞技场非NPC只有1回合！");
      case Country:
        return CountryWarWave();
      case KingRiches:
        return TreasureGuards();
      case SportDefend:
      case PveNormalSetting:
      case PveNormalSettingInStateWar:
        break;
    }
    // Kinds that have no defenders here end with an empty list, and their wave count stays at 0.
    return {};
  }

 private:
  // --- The ways of making a wave

  /// The first of them also gets the skill.
  static UnitOrders Npcs(std::span<const int> ids, int skill = 0) {
    UnitOrders orders;
    for (const int id : ids) {
      // The exchange hands the skill to the first id and leaves 0 for the others: ids 11 and 12
      // with skill 7 give 7 to 11 and none to 12.
      orders.push_back(
          OrderNpc(Team::Defend, NpcInfoList::GetNpcInfo(id), std::exchange(skill, 0)));
    }
    return orders;
  }

  /// Returns the ids of this wave, when so many waves were cleared in earlier battles.
  std::span<const int> Wave(const NpcTeams& waves, int cleared = 0) {
    // Only wave 0 writes the totals; later waves rely on them staying as they are. With 5 waves of
    // which 2 are cleared, the offset is 2 and 3 waves remain.
    if (round == 0) {
      battle.roundOffset = cleared;
      battle.roundMax = int(waves.size()) - cleared;
    }
    // In that example round 0 reads index 2 and round 2 reads index 4, the last. Round 3 would be
    // index 5, which gives an empty span.
    const size_t index = size_t(cleared) + size_t(round);
    return index < waves.size() ? waves[index] : std::span<const int>();
  }

  // Takes whatever tests as true when it holds a row. Without one `Wave` is not called, so the
  // wave count stays at 0.
  UnitOrders WaveOfRow(const auto& row) { return row ? Npcs(Wave(row->npcTeams)) : UnitOrders(); }

  /// Returns false, and logs the text, for any wave but the first.
  bool IsOnlyWave(const char* refusal) {
    if (round == 0) battle.roundMax = 1;
    if (round != 0) Debugger::LogError(refusal);
    return round == 0;
  }

  const ProtocolBuf::Dfdinfo& OtherPlayer() {
    // The default instance has no generals, so callers can loop over the result without a test of
    // their own. It is static, which keeps the returned reference valid.
    if (!replies.warcorpsinfo_pb) return ProtocolBuf::Dfdinfo::default_instance();
    const ProtocolBuf::Dfdinfo& side = replies.warcorpsinfo_pb->dfdinfo();
    if (side.has_goddess()) {
      battle.InitDefendGoddess(side.goddess().g_id(), side.goddess().star(), side.goddess().blue());
    }
    return side;
  }

  UnitOrders LineUp(const char* refusal) {
    UnitOrders orders;
    // Comes before `OtherPlayer`, so that a refused wave does not set the goddess again.
    if (!IsOnlyWave(refusal)) return orders;
    const ProtocolBuf::Dfdinfo& side = OtherPlayer();
    for (const auto& record : side.generalinfo_pb()) {
      orders.push_back(OrderGeneral(Team::Defend, record, record.id() == side.order()));
    }
    return orders;
  }

  /// Reads "id:life|id:life", or with the spirit as a third field. The fallen stay away.
  static UnitOrders Survivors(std::string_view text, bool withSpirit) {
    UnitOrders orders;
    for (const TextParts& entry : TextParts::Entries(text, '|', ':', withSpirit ? 3 : 2)) {
      // Has to be tested before `Wounded`, which would raise a life of 0 to 1. From
      // "101:5000|102:0" only 101 comes, with half of its life.
      if (entry.Int(1) < 1) continue;
      const UnitOrder whole = OrderNpc(Team::Defend, NpcInfoList::GetNpcInfo(entry.Int(0)));
      orders.push_back(
          Wounded(whole, entry.Int(1), withSpirit ? std::optional(entry.Int(2)) : std::nullopt));
    }
    return orders;
  }

  /// Goes on where an earlier battle stopped: "waves cleared,survivors", or "0".
  UnitOrders Carried(const NpcTeams& waves, const std::string& text) {
    // Nothing is carried over, so all waves are fought from the first, with whole units.
    if (text.empty() || text == "0") return Npcs(Wave(waves));
    const TextParts carried(text, ',');
    const int cleared = carried.Int(0);
    // At least one wave must be left: of 5 waves, 4 may be cleared but not 5. The return comes
    // before `Wave`, so a text that does not fit leaves the wave count at 0.
    if (!carried.IsInt(0) || cleared < 0 || cleared >= int(waves.size())) {
      Log::Error(Format("\"{0}\" does not fit a battle of {1} waves", text, waves.size()));
      return {};
    }
    // Needed on wave 0 too, although its ids go unused there, because this call sets the wave
    // count and offset.
    const std::span<const int> ids = Wave(waves, cleared);
    // With "2,101:5000:2500" and 5 waves, round 0 brings NPC 101 with half its life and a quarter
    // of its spirit in place of the wave at index 2. Round 1 brings the wave at index 3 whole.
    return round == 0 ? Survivors(carried.Text(1), true) : Npcs(ids);
  }

  // --- The kinds that need more than a line

  UnitOrders LocalWave() {
    // Fewer than three numbers mean that there is no goddess.
    if (const auto& goddess = battle.localGoddessDefender; goddess.size() >= 3) {
      battle.InitDefendGoddess(goddess[0], goddess[1], goddess[2]);
    }
    UnitOrders orders;
    for (const int id : Wave(battle.localNpcsDefenders)) {
      orders.push_back(OrderNpc(Team::Defend, LocalNpcInfoList::GetLocalNpcInfo(id)));
    }
    return orders;
  }

  template <class Row>
  UnitOrders Boss(const char* refusal, int id, int Row::*npc) {
    const auto row = Find<Row>(id);
    // The wave is checked first, so the count becomes 1 even when the row is missing. The member
    // pointer names the column that holds the NPC's id.
    return IsOnlyWave(refusal) && row ? Npcs(std::array{(*row).*npc}) : UnitOrders();
  }

  UnitOrders CampaignMapWave() {
    const auto& reply = replies.resstartbattlewar_Pb;
    const auto* row = reply ? BattlenpcmemInfoList::GetBattlenpcmemInfoById(reply->war()) : nullptr;
    return row ? Carried(row->npcTeams, reply->npc_info()) : UnitOrders();
  }

  UnitOrders CountryWarWave() {
    const auto& reply = replies.rescwstartwar_Pb;
    // Without this reply the defenders are taken from the other one, as for a player.
    if (!reply || reply->is_npc() != 1) return LineUp("Country非NPC只有1回合！");
    const auto row = Find<CountryWarNpcInfo>(ToInt(reply->npc_id()));
    return row ? Carried(row->npcTeams, reply->cur_info()) : UnitOrders();
  }

  UnitOrders LadderNpcs() {
    const auto& row = battle.bestKingNpcInfo;
    if (!IsOnlyWave("BestKing只有1回合！") || !row) return {};
    // An id of 0 stands for no goddess.
    if (row->goddess_id != 0) battle.InitDefendGoddess(row->goddess_id, row->goddess_star, 0);
    return Npcs(row->npcTeam);
  }

  UnitOrders TreasureGuards() {
    const char* refusal = "只有1回合！";
    const bool isCarried = !battle.npcIds.empty() && battle.npcIds != "0";
    // Carried survivors win over an NPC row, and a player defends only when neither is given. So
    // `npcIds` "7:4000" brings NPC 7 with 40% of its life, whatever `npcWarId` says.
    const bool isPlayer = !isCarried && battle.npcWarId == 0;
    // Returns before the check below because `LineUp` makes the same check itself.
    if (isPlayer && !battle.treasureSurvivors) return LineUp(refusal);
    if (!IsOnlyWave(refusal)) return {};
    if (isPlayer) return SurvivingGenerals(*battle.treasureSurvivors);
    // Read for carried survivors as well, since their goddess is found only in this row. If it is
    // missing they still fight, without her.
    const auto row = Find<TreasureNpcInfo>(battle.npcWarId);
    if (row && row->goddess_id != 0)
      battle.InitDefendGoddess(row->goddess_id, row->goddess_star, 0);
    if (isCarried) return Survivors(battle.npcIds, false);
    return row ? Npcs(row->mem) : UnitOrders();
  }

  UnitOrders SurvivingGenerals(const std::vector<std::pair<int, int>>& cards) {
    UnitOrders orders;
    const ProtocolBuf::Dfdinfo& side = OtherPlayer();
    // The units stand in the order of the cards, not of the records. Cards are matched by `c_id`,
    // while the leader is recognised by `id`; a card that matches no record adds nobody.
    for (const auto& [cardId, life] : cards) {
      for (const auto& record : side.generalinfo_pb()) {
        if (record.c_id() != cardId || life < 1) continue;
        orders.push_back(
            Wounded(OrderGeneral(Team::Defend, record, record.id() == side.order()), life));
      }
    }
    return orders;
  }

  PlayerData& battle;
  const StartReplies& replies;
  int round;
};

UnitOrders LocalAttackers(PlayerData& battle) {
  if (const auto& goddess = battle.localGoddessAttacker; goddess.size() >= 3) {
    battle.InitAttackGoddess(goddess[0], goddess[1], goddess[2]);
  }
  UnitOrders orders;
  for (const int id : battle.localNpcsAttackers) {
    orders.push_back(OrderNpc(Team::Attack, LocalNpcInfoList::GetLocalNpcInfo(id)));
  }
  return orders;
}

}  // namespace

UnitOrders PrepareData_Attack(PlayerData& battle, const StartReplies& replies) {
  constexpr int kHelperIsGeneral = 1;
  // Must come before the test of the reply, as local battles take their attackers from `battle`
  // alone.
  if (battle.type == PlayerType::LocalNpcs) return LocalAttackers(battle);
  UnitOrders orders;
  if (!replies.warcorpsinfo_pb) return orders;
  const ProtocolBuf::Atkinfo& side = replies.warcorpsinfo_pb->atkinfo();
  if (side.has_goddess()) {
    battle.InitAttackGoddess(side.goddess().g_id(), side.goddess().star(), side.goddess().blue());
  }
  const bool isTower = battle.type == PlayerType::PveEightbattle;
  for (const auto& record : side.generalinfo_pb()) {
    // The list is empty only for the first record, so that general alone gets the extra skill.
    const int skill = isTower && orders.empty() ? battle.ebPropSkillId : 0;
    orders.push_back(OrderGeneral(Team::Attack, record, record.id() == side.order(), skill));
  }
  if (isTower) return orders;

  const ProtocolBuf::Helpinfo& help = replies.warcorpsinfo_pb->helpinfo();
  // An appointed NPC goes before the other one. Both are used only if the reply does not name a
  // general as helper.
  const NpcInfo* npc =
      battle.appointHelperNpc() ? battle.appointHelperNpc() : battle.npcHelperInfo();
  if (help.type() == kHelperIsGeneral) {
    orders.push_back(AsHelper(OrderGeneral(Team::Attack, help.generalinfo_pb(), false)));
  } else if (npc) {
    orders.push_back(AsHelper(OrderNpc(Team::Attack, npc)));
  }
  return orders;
}

UnitOrders PrepareData_Defend(PlayerData& battle, const StartReplies& replies, int round) {
  // Clears what the battle before left, so that a wave 0 without data reports 0 waves. On later
  // waves the numbers must stay.
  if (round == 0) battle.roundMax = battle.roundOffset = 0;
  return Defenders(battle, replies, round).OfKind();
}

}  // namespace game
