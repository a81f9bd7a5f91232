#include "engine/text/Numbers.h"
#include "world/make/Makers.h"

// What raising the city and the goddesses costs and brings.
namespace game::world {
namespace {

using engine::Format;

constexpr int kLastStep = 10;
constexpr int kTears = 51001;

std::string TearsAndCoins(int tears, int coins) {
  return Format("8:{0}:{1}|1:0:{2}", kTears, tears, coins);
}

/// Each level adds a percent to every bonus that it has, and the first seven bring a new one.
void MakeCityLevels(MadeTables& tables) {
  constexpr int kBonuses[] = {58, 59, 63, 60, 61, 62, 64};
  for (int lv = 1; lv <= kLastStep; ++lv) {
    std::string bonuses;
    for (int i = 0; i < std::min<int>(lv, std::ssize(kBonuses)); ++i) {
      bonuses += Format(i == 0 ? "{0}:{1}" : "|{0}:{1}", kBonuses[i], 2 * (lv - i));
    }
    tables.Row("DB/city_lv")("lv", lv)("need_exp", 300 * (lv - 1))("eft_info", bonuses);
  }
}

/// She heals a little from the start; life, attack and priority come with her later levels.
void MakeGoddess(int id, MadeTables& tables) {
  for (int lv = 1; lv <= kLastStep; ++lv) {
    const int risen = lv - 1;
    const std::string grown = risen > 0 ? Format("|1:{0}|2:{1}", 15 * risen, 2 * risen) : "";
    MadeRow& row = tables.Row("DB/goddess_lv");
    row("id", id)("lv", lv)("need", TearsAndCoins(lv, 2000 * lv));
    row("eft", Format("3:{0}", lv) + grown)("priority", risen);
  }
  for (int lv = 0; lv <= kLastStep; ++lv) {
    MadeRow& row = tables.Row("DB/goddess_sup_lv");
    row("id", id)("lv", lv)("need", TearsAndCoins(2 * lv, 3000 * lv));
    row("eft", Format("1:{0}|6:{1}|7:{1}", 10 * lv, 2 * lv))("priority", lv / 2);
    row("need_star", (lv + 1) / 2)("need_lv", lv);
  }
}

}  // namespace

void MakeHome(MadeTables& tables) {
  MakeCityLevels(tables);
  for (const engine::Xml& goddess : tables.Written("DB/goddess_list")) {
    MakeGoddess(engine::ToInt(goddess.Child("id")->Text()), tables);
  }
  for (int lv = 0; lv <= kLastStep; ++lv) {
    MadeRow& row = tables.Row("DB/goddess_sup_enhanced");
    row("lv", lv)("need", TearsAndCoins(3 * lv, 5000 * lv))("add_value", 500 * lv);
    row("need_star", (lv + 1) / 2)("need_lv", lv);
  }
}

}  // namespace game::world
