#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/rules/cards/OwnEquipment.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

/// A slot of a general's own equipment, and how much of which attribute it gives for each point.
struct OwnSlot {
  const char *name, *pic;
  int attribute;
  double perPoint;
};
constexpr int kLife = 1, kAttack = 2, kDefence = 6, kMagicDefence = 7;
constexpr OwnSlot kOwnSlotKinds[kOwnSlots] = {{"佩剑", "sword", kAttack, 1},
                                              {"战盔", "helmet", kLife, 11},
                                              {"铠甲", "armour", kDefence, 0.1},
                                              {"披风", "cape", kMagicDefence, 0.1},
                                              {"战靴", "boots", kLife, 11}};

constexpr int kHighestSkillLevel = 100, kSkillLevelAfterRebirth = 10, kPowerOfSkillLevel = 5;
constexpr int kHighestStar = 10;

/// The qualities that a piece goes through: one for each colour, and three after the rebirth. The
/// last one ends the table.
constexpr int kPieceQualities[] = {
    1, 4, 7, 11, 12, kFirstRebornQuality, 16, 18, kHighestQuality + 1};

/// A piece of a quality in between, from an older save, joins the others at the next.
int NextPieceQuality(int quality) { return *std::ranges::upper_bound(kPieceQualities, quality); }

std::string CoinsOrNothing(int coins) { return coins > 0 ? engine::Format("1:0:{0}", coins) : "0"; }

/// Fine pieces are raised with steel, too.
int SteelToRaise(int from, int to) {
  constexpr int kFine = 9;
  int steel = 0;
  for (; from < to; ++from) steel += from >= kFirstRebornQuality ? 2 : from >= kFine ? 1 : 0;
  return steel;
}
std::string WithSteel(const std::string& coins, int steel) {
  return steel > 0 ? coins + engine::Format("|8:{0}:{1}", kForgingIron, steel) : coins;
}

/// All five pieces add about a tenth to a card, at the levels that suit its quality.
int PieceValue(const OwnSlot& slot, int steps) {
  return std::max(int(slot.perPoint * steps * (steps + 16) / 18), std::min(steps, 1));
}

int PiecePower(const OwnSlot& slot, int steps) {
  const int value = PieceValue(slot, steps);
  return slot.attribute == kLife     ? PowerOf(value, 0)
         : slot.attribute == kAttack ? PowerOf(0, value)
                                     : PowerOf(0, 0, value);
}

/// The coins for each of the five steps that lead from one quality to another. The first pieces
/// cost half, since a newcomer raises five at once.
int PieceStepPrice(int from, int to) {
  constexpr int kAllSteps = kOwnSlots * kLevelsOfPiece;
  int coins = 0;
  for (; from < to; ++from)
    coins += SmallStepPrice(HighestLevel(from)) / kAllSteps * (from < kPieceQualities[1] ? 1 : 2);
  return coins;
}

void MakeOwnSlot(int index, MadeTables& tables) {
  const OwnSlot& slot = kOwnSlotKinds[index];
  for (int quality = 1, powerBefore = 0; quality <= kHighestQuality; ++quality) {
    const int rebirth = quality >= kFirstRebornQuality, id = PieceId(index, quality);
    const int first = rebirth ? kFirstRebornQuality : 1;  // with which a card begins its life
    const int next = NextPieceQuality(quality), price = PieceStepPrice(quality, next);
    const bool isLast = next > kHighestQuality || next == kFirstRebornQuality;
    MadeRow& piece = tables.Row("DB/equipment_list");
    piece("id", id)("name", slot.name)("desc", "")("pic", slot.pic)("quality", quality);
    piece("max_lv", kLevelsOfPiece)("next_id", isLast ? 0 : PieceId(index, next));
    piece("rebirth", rebirth)("need", CoinsOrNothing(price));
    piece("next_need",
          isLast ? "0" : WithSteel(CoinsOrNothing(price), SteelToRaise(quality, next)));

    int spent = kLevelsOfPiece * PieceStepPrice(first, quality), before = powerBefore;
    for (int lv = 1; lv <= kLevelsOfPiece; ++lv, spent += price) {
      const int steps = (quality - 1) * kLevelsOfPiece + (lv - 1) * (next - quality);
      const int power = PiecePower(slot, steps);
      MadeRow& level = tables.Row(engine::Format("DB/equipment_enhanced_{0}", quality));
      level("e_id", id)("lv", lv)("rebirth", rebirth);
      level("reset_get", WithSteel(CoinsOrNothing(spent), SteelToRaise(first, quality)));
      level("add", engine::Format("{0}:{1}", slot.attribute, PieceValue(slot, steps)));
      level("add_score", power - std::exchange(before, power))("all_score", power);
    }
    if (std::ranges::count(kPieceQualities, quality)) powerBefore = before;
  }
}

void MakeSkillLevels(int rebirth, MadeTables& tables) {
  const int first = rebirth == 0 ? 1 : kSkillLevelAfterRebirth;
  int spent = 0;
  for (int lv = 1; lv <= kHighestSkillLevel; ++lv) {
    const int price = SmallStepPrice(lv) / 2;
    if (lv > first) spent += price;
    MadeRow& row = tables.Row("DB/skill_lv");
    row("lv", lv)("rebirth", rebirth)("need_lv", lv)("need_point", 1)("need_coin", price);
    row("add_score", kPowerOfSkillLevel)("reset_get", CoinsOrNothing(spent));
  }
}

/// Attack grows from the first star on, life from the third, the first strike from the fifth.
void MakeStars(MadeTables& tables) {
  int experience = 0, life = 0, attack = 0, priority = 0;
  for (int star = 1; star <= kHighestStar; ++star) {
    const int need = 20 * star + 20;
    const int lifeStep = star >= 3 ? 150 : 0, attackStep = 120, priorityStep = star >= 5;
    MadeRow& row = tables.Row("DB/general_star_lv");
    row("lv", star)("show", 1)("need_exp", need)("count_exp", experience += need);
    row("red_add", lifeStep)("count_red_add", life += lifeStep);
    row("atk_add", attackStep)("count_atk_add", attack += attackStep);
    row("priority_add", priorityStep)("count_priority_add", priority += priorityStep);
  }
}

}  // namespace

void MakeGrowth(MadeTables& tables) {
  for (int slot = 0; slot < kOwnSlots; ++slot) MakeOwnSlot(slot, tables);
  for (const int rebirth : {0, 1}) MakeSkillLevels(rebirth, tables);
  MakeStars(tables);
  MadeRow& rebirth = tables.Row("DB/general_card_rebirth");
  rebirth("num", 1)("pic", "rebirth_num_1")("lv", HighestLevel(kFirstRebornQuality - 1));
  rebirth("e_qua", kFirstRebornQuality)("s_lv", kSkillLevelAfterRebirth);
}

}  // namespace game::world
