#include "world/rules/CityBonus.h"

#include <cmath>

#include "app/text/TextParts.h"
#include "net/messages/Home.pb.h"
#include "net/messages/Player.pb.h"
#include "net/messages/Rewards.pb.h"

namespace game::world {
namespace {

float PrivilegeFactor(const Visit& visit) {
  const auto& until = visit.role.game.Read(Msg::Requserprivilege_Pb);
  const auto share = [&](bool holds, const char* setting) {
    return holds ? float(visit.realm.rows.Setting(setting)) / 100 : 0;
  };
  return 1 + share(until.p_7_time() > visit.Now(), "city_7_add_eft") +
         share(until.p_30_time() > visit.Now(), "city_30_add_eft") +
         share(until.p_999_time() != 0, "city_999_add_eft");
}

int RaisedByCity(int effect, int amount, const Visit& visit) {
  const int level = visit.role.game.Read(Msg::Reqgetusercityinfo).lv();
  const auto row = visit.realm.rows.Find("DB/city_lv", level, "lv");
  if (!row || !HasCity(visit)) return amount;
  const std::string bonuses = row->Text("eft_info");
  for (const TextParts& bonus : TextParts::Entries(bonuses, '|', ':', 2)) {
    if (bonus.Int(0) != effect) continue;
    const float fraction = PrivilegeFactor(visit) * float(bonus.Int(1)) / 100;
    return engine::ToInt32(std::floor((fraction + 1) * float(amount)));
  }
  return amount;
}

}  // namespace

bool HasCity(const Visit& visit) {
  constexpr int kCityRule = 45;
  const auto rule = visit.realm.rows.Find("ClientDB/unlock", kCityRule);
  return !rule || visit.Level() >= rule->Int("unlockLv");
}

Items WithCityBonus(Items rewards, const Visit& visit) {
  constexpr std::pair<ItemType, int> kEffects[] = {
      {ItemType::Coin, 58},       {ItemType::Friendship, 59},     {ItemType::UnionShare, 60},
      {ItemType::HonorPoint, 61}, {ItemType::StrengthenCard, 62}, {ItemType::Mastery, 64}};
  for (ItemData& item : rewards) {
    for (const auto& [kind, effect] : kEffects) {
      if (kind == item.type) item.num = RaisedByCity(effect, item.num, visit);
    }
  }
  return rewards;
}

int CardExpWithCityBonus(int experience, const Visit& visit) {
  constexpr int kCardExpEffect = 63;
  return RaisedByCity(kCardExpEffect, experience, visit);
}

}  // namespace game::world
