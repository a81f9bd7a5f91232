/*
 * Writes the tables by which equipment and weapons grow: refining, forging with its master levels,
 * and the four positions of a weapon. MakeEquipment starts the three parts, which do not depend on
 * each other; only forging is repeated for each profession. Rows link to the next level by its id,
 * with 0 at the end, except in refining and the master levels, which have no such link. Prices in
 * coins follow SmallStepPrice, so a change there moves refining and forging together.
 */
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/rules/cards/ForgeIds.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using engine::Format;

constexpr int kRefiningStone = 2301, kWeaponEssence = 2304;
constexpr int kEquipmentSlots = 4;

/// Something that adds so much to an attribute with each level.
struct Gain {
  int attribute, perLevel;
  // Gives the whole gain up to the level, not that of the last step: 12 a level for attribute 1 is
  // "1:60" at level 5.
  std::string At(int level) const { return Format("{0}:{1}", attribute, perLevel * level); }
};

/// A step costs three stones, later more. A reset returns two for each.
void MakeRefiningCosts(MadeTables& tables) {
  constexpr int kHighestRefining = 25;
  for (int slot = 1; slot <= kEquipmentSlots; ++slot) {
    for (int lv = 0; lv <= kHighestRefining; ++lv) {
      MadeRow& row = tables.Row("DB/new_equip_refining_need");
      row("id", slot * 100 + lv)("pos", slot)("lv", lv);
      // The need is that of the step away from this level, while "recycled" looks back. At level
      // 12 the next step costs 5 stones, and a reset returns 24 of the 45 spent so far.
      row("need",
          Format("8:{0}:{1}|1:0:{2}", kRefiningStone, 3 + lv / 5, SmallStepPrice(5 + 2 * lv)));
      row("recycled", lv == 0 ? "" : Format("8:{0}:{1}", kRefiningStone, 2 * lv));
    }
  }
}

void MakeForge(int profession, MadeTables& tables) {
  constexpr int kHighestForging = 100;
  constexpr Gain kParts[kEquipmentSlots] = {{2, 2}, {1, 12}, {1, 18}, {2, 1}};
  for (int part = 1; part <= kEquipmentSlots; ++part) {
    for (int lv = 0, iron = 0, coins = 0; lv <= kHighestForging; ++lv) {
      // Here the price is that of reaching this level, so level 0 costs nothing.
      const int ironNow = lv == 0 ? 0 : 1 + lv / 10,
                coinsNow = lv == 0 ? 0 : SmallStepPrice(10 + lv) / 2;
      const auto items = [=](int bars, int money) {
        return lv == 0 ? "0" : Format("8:{0}:{1}|1:0:{2}", kForgingIron, bars, money);
      };
      MadeRow& row = tables.Row("DB/new_equip_forge");
      row("id", ForgeId(profession, part, lv))("pos", part)("profession", profession)("lv", lv);
      row("eft", lv == 0 ? "" : kParts[part - 1].At(lv))("need_prop", items(ironNow, coinsNow));
      // Adds this level's price to the running totals before writing them, so a reset returns all
      // that was spent. Level 10 gives "8:2302:11|1:0:7750": nine steps of one bar and one of two.
      row("reset_back", items(iron += ironNow, coins += coinsNow));
      row("next_id", lv == kHighestForging ? 0 : ForgeId(profession, part, lv + 1));
    }
  }
  // Ends at the master level that four pieces forged to 100 allow. Part 0 is free for these ids,
  // since the pieces count from 1.
  for (int lv = 0; lv <= kHighestForging * kEquipmentSlots / kForgeLevelsOfMaster; ++lv) {
    MadeRow& row = tables.Row("DB/new_equip_forge_master");
    row("id", ForgeId(profession, 0, lv))("lv", lv)("f_lv", lv * 10)("profession", profession);
    row("eft", Format("1:{0}|2:{0}|3:{0}|4:{0}", 5 * lv));
    // At level 2 this is "1:4_30|2:7_6|3:6_6|4:15_30".
    row("eft_extra", lv == 0 ? "" : Format("1:4_{0}|2:7_{1}|3:6_{1}|4:15_{0}", 15 * lv, 3 * lv));
  }
}

/// All weapons share four positions, whose rows are numbered position * 100 + level.
void MakeWeaponLevels(MadeTables& tables) {
  struct Position {
    const char *name, *pic;
    Gain gain;
    // Worked out from the gain with PowerOf; whoever changes a gain below has to change the figure
    // beside it too.
    int powerPerLevel;
  };
  constexpr Position kPositions[] = {{"锋刃", "sabre", {2, 20}, PowerOf(0, 20)},
                                     {"器魂", "weapon-soul", {1, 240}, PowerOf(240, 0)},
                                     {"护手", "mirror", {6, 4}, PowerOf(0, 0, 4)},
                                     {"铭文", "inscription", {7, 4}, PowerOf(0, 0, 4)}};
  constexpr int kHighestPosition = 10;
  for (int first = 100; const Position& position : kPositions) {
    for (int lv = 0; lv <= kHighestPosition; ++lv) {
      const bool isLast = lv == kHighestPosition;
      MadeRow& row = tables.Row("DB/weapon_cultivate");
      row("id", first + lv)("name", position.name)("desc", "")("pic", position.pic)("lv", lv);
      // Spreads the qualities 1 to 15 over the levels 0 to 10: level 3 gets 1 + 42 / 10 = 5.
      row("quality", 1 + lv * 14 / kHighestPosition)("next_id", isLast ? 0 : first + lv + 1);
      row("next_need",
          isLast ? "0" : Format("20:0:{0}|8:{1}:{2}", 40 * (lv + 1), kWeaponEssence, lv + 1));
      row("add", position.gain.At(lv))("add_score", position.powerPerLevel)(
          "all_score", position.powerPerLevel * lv);
    }
    first += 100;
  }
  // Runs to 40, the levels of the four positions together. The value rises with each fourth one: 1
  // to 4 give 1, 5 gives 2, and 40 gives 10.
  for (int lv = 1; lv <= kHighestPosition * std::ssize(kPositions); ++lv) {
    tables.Row("DB/weapon_priority_lv")("id", lv)("lv", lv)("w_id", "1|2|3|4")("priority_value",
                                                                               (lv + 3) / 4);
  }
}

}  // namespace

void MakeEquipment(MadeTables& tables) {
  MakeRefiningCosts(tables);
  for (int profession = 1; profession <= kForgedProfessions; ++profession)
    MakeForge(profession, tables);
  MakeWeaponLevels(tables);
}

}  // namespace game::world
