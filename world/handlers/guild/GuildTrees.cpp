// Money trees. Each day the members water the player's until it lacks one watering, his own.
#include "world/handlers/guild/GuildHandlers.h"
#include "world/rules/Vip.h"

namespace game::world {
namespace {

constexpr Report kTreeNeedsNoWater{2626}, kTreeIsNotRipe{2627};

constexpr int kCoinsForWatering = 1000, kMostCoinsForWatering = 8000;  // the latter a day
constexpr int kWateringEntry = 0, kHarvestEntry = 1;

int WateringsToRipen(const Visit& visit) {
  return visit.realm.rows.Setting("union_money_tree_need_water");
}

// In these functions a null lord is the player.

std::string WateredNote(const Lord* owner) {
  return "member/watered/" + (owner ? owner->uid : "own");
}

bool HasWatered(const Lord* owner, const Visit& visit) {
  return std::as_const(visit.role.today).Number(WateredNote(owner)) != 0;
}

int WateringsOf(const Lord* owner, const Visit& visit) {
  if (!owner) return std::as_const(visit.role.notes).Number("member/tree");
  return (owner->level + DayOf(visit.Now())) % WateringsToRipen(visit) + HasWatered(owner, visit);
}

bool CanWater(const Lord* owner, const Visit& visit) {
  return !HasWatered(owner, visit) && WateringsOf(owner, visit) < WateringsToRipen(visit);
}

std::vector<const Lord*> TreeOwners(const Visit& visit) {
  std::vector<const Lord*> owners{nullptr};
  const GuildState guild = *OwnGuild(visit);
  for (const GuildMate& mate : guild.lords) owners.push_back(mate.lord);
  return owners;
}

void WriteWaterLog(int type, const Lord* lord, Visit& visit) {
  Waterlog& entry = AddNewest(*visit.role.game.Change(Msg::Requnionwaterlog_Pb).mutable_waterlog());
  entry.set_type(type);
  entry.set_u_uid(lord ? lord->uid : visit.role.uid);
  entry.set_u_name(lord ? lord->name : visit.Main().name());
  entry.set_time(DateText(visit.Now()));
}

void TellTree(const Reqonlyuid_Pb& asked, Visit& visit) {
  const bool isOwn = asked.id() == "0" || asked.id() == visit.role.uid;
  if (!isOwn && !OwnGuild(visit)->Mate(asked.id())) return visit.Refuse(kNoSuchMember);
  const Lord* owner = isOwn ? nullptr : visit.realm.cast.Find(asked.id());
  Resunionusertree_Pb answer;
  answer.set_uid(owner ? owner->uid : visit.role.uid);
  answer.set_info(WateringsOf(owner, visit));
  answer.set_is_water(HasWatered(owner, visit));
  answer.set_num(visit.role.today.Number("member/wateringCoins"));
  answer.set_max_num(kMostCoinsForWatering);
  visit.Answer(Msg::Resgettreeinfo, answer);
}

void TellTreeOwners(Visit& visit) {
  Resunionmoneytreefriend_Pb answer;
  for (const Lord* owner : TreeOwners(visit)) {
    Moneytreefriends& entry = *answer.add_moneytreefriends();
    WritePerson(owner, visit, entry);
    entry.set_lv(owner ? owner->level : visit.Level());
    entry.set_last_login_time(owner ? LastLoginOf(*owner, visit)
                                    : DateText(visit.realm.clock.Seconds() - kMinute));
    entry.set_can_water(CanWater(owner, visit));
  }
  visit.Answer(Msg::Resunionmoneytreefriend_Pb, answer);
}

void WaterTree(const Lord* owner, Visit& visit) {
  visit.role.today.Once(WateredNote(owner));
  if (!owner) {
    ++visit.role.notes.Number("member/tree");
    return WriteWaterLog(kWateringEntry, nullptr, visit);
  }
  int& earned = visit.role.today.Number("member/wateringCoins");
  if (earned >= kMostCoinsForWatering) return;
  earned += kCoinsForWatering;
  visit.Give({ItemType::Coin, 0, kCoinsForWatering});
}

void Water(const Reqonlyuid_Pb& asked, Visit& visit) {
  const bool isAll = asked.id() == "0";
  if (isAll && !VipRight("union_water", visit)) return visit.Refuse(TooLowVip);
  auto owners = TreeOwners(visit);
  std::erase_if(owners, [&](const Lord* owner) {
    return !CanWater(owner, visit) ||
           !(isAll || asked.id() == (owner ? owner->uid : visit.role.uid));
  });
  if (owners.empty()) return visit.Refuse(kTreeNeedsNoWater);
  for (const Lord* owner : owners) WaterTree(owner, visit);
  visit.Answer(Msg::Resdowater, Granted());
}

void Harvest(Visit& visit) {
  if (std::exchange(visit.role.notes.Number("member/tree"), 0) < WateringsToRipen(visit))
    return visit.Refuse(kTreeIsNotRipe);
  const Items fruit = ParseItems(visit.realm.rows.SettingText("union_money_tree_reward"));
  Earn(fruit, visit);
  WriteWaterLog(kHarvestEntry, nullptr, visit);
  Resdodecompose_Pb answer;
  WriteItems(fruit, *answer.mutable_getitems_pb()->mutable_iteminfo());
  visit.Answer(Msg::ResdoHarvest, answer);
}

}  // namespace

void WaterByMembers(const GuildState& guild, Visit& visit) {
  int& waterings = visit.role.notes.Number("member/tree");
  for (const GuildMate& mate : guild.lords) {
    if (waterings >= WateringsToRipen(visit) - 1) return;
    ++waterings;
    WriteWaterLog(kWateringEntry, mate.lord, visit);
  }
}

bool TreeWantsCare(const Visit& visit) {
  return !HasWatered(nullptr, visit) || WateringsOf(nullptr, visit) >= WateringsToRipen(visit);
}

void AddGuildTrees(MemberHandlers& handlers) {
  handlers.On(Msg::Reqgettreeinfo, TellTree);
  handlers.On(Msg::Requnionmoneytreefriend_Pb, TellTreeOwners);
  handlers.On(Msg::Reqdowater, Water);
  handlers.On(Msg::ReqdoHarvest, Harvest);
  handlers.On(Msg::Requnionwaterlog_Pb, [](Visit& visit) {
    visit.Answer(Msg::Resunionwaterlog_Pb, visit.role.game.Read(Msg::Requnionwaterlog_Pb));
  });
}

}  // namespace game::world
