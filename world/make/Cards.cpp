/*
 * Writes the tables of cards, qualities and levels, and works out the power that counts as par.
 * MakeCards goes through the generals and the qualities in which each exists; MakeCard takes the
 * fighting values from Figures, then lets WriteStep add the way to the next quality and WriteWorth
 * what the card brings when it is fed, sold or returned. ParPower uses the same Figures and talent
 * as the cards, so a change to either moves par as well.
 */
#include "world/make/Costs.h"
#include "world/make/Makers.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

using engine::Format;

/// The colours of cards, each with its first quality.
struct Colour {
  int first, number;
  const char* name;
};
constexpr Colour kColours[] = {{1, 1, "白色"}, {2, 2, "绿色"},  {4, 3, "蓝色"},
                               {7, 4, "紫色"}, {11, 5, "红色"}, {12, 6, "金色"}};

const Colour& ColourOf(int quality) {
  // Searches from the back for the last colour that starts at or below the quality: 9 finds the
  // one that starts at 7. The quality must be at least 1, or nothing is found to refer to.
  return *std::find_if(std::rbegin(kColours), std::rend(kColours),
                       [=](const Colour& colour) { return colour.first <= quality; });
}

/// The kinds of step to the next quality, as the client knows them.
enum Step { Advance = 1, Awakening = 2, Rebirth = 3 };

// Takes the quality that the step leads to, not the one it leaves, so WriteStep passes quality +
// 1.
Step StepTo(int quality) {
  if (quality == kFirstRebornQuality) return Rebirth;
  return quality == 4 || quality == 7 || quality == 11 ? Awakening : Advance;
}

/// Each awakening brings a place for a stone.
int StoneSlots(int quality) { return (quality >= 4) + (quality >= 7) + (quality >= 11); }

// Rarity 1 gives 0.85 and rarity 4 gives 1. Rarities outside that range count as the nearer end.
double TalentOf(int rarity) { return 0.8 + 0.05 * std::clamp(rarity, 1, 4); }

void WriteStep(const General& general, int quality, MadeRow& row) {
  // The way ends where the general has no card of the next quality; then the three "up_q" columns
  // hold 0.
  const bool goesOn = !general.IsMaterial() && std::ranges::count(general.qualities, quality + 1);
  const int times = StepTo(quality + 1) == Rebirth ? 3 : 1;
  const std::string costs = Format("27:{0}:{1}|1:0:{2}", kAdvanceStone, StonesToAdvance(quality),
                                   AdvancePrice(HighestLevel(quality)) * times);
  row("up_q_id", goesOn ? CardId(general.id, quality + 1) : 0)("up_q_need", goesOn ? costs : "0");
  row("up_q_type", goesOn ? int(StepTo(quality + 1)) : 0)("universal_prop", 0);
}

void WriteWorth(const General& general, int quality, MadeRow& row) {
  // Quality 5 and rarity 3 give 10 * 25 * 3 / 4 = 187 souls, cut from 187.5. Rarity 0 counts as 1,
  // or such a card would return nothing.
  const int souls = 10 * quality * quality * std::max(general.rarity, 1) / 4;
  // ExperienceOfCard shifts by quality - 3, so it may only be asked for qualities from 3 up. The
  // cards of this general keep to that; the others use the plain formula.
  const bool isFood = general.id == kExperienceGeneral;
  row("exp", isFood ? ExperienceOfCard(quality) : 100 * quality)("use_coin", 0);
  row("sell_price", isFood ? PriceOfExperienceCard(quality) : 200 * quality * quality)(
      "need_general_return", 4 * souls);
  row("card_return", Format("20:0:{0}|1:0:{1}", souls, 10 * souls));
  row("max_star", 10)("star_exp", 10 * quality);
}

void MakeCard(const General& general, int quality, MadeTables& tables) {
  const Figures figures(general, quality, TalentOf(general.rarity));
  MadeRow& row = tables.Row(Format("DB/general_card_{0}", quality));
  row("id", CardId(general.id, quality))("max_lv", HighestLevel(quality));
  const int lifeStep = int(figures.life * Figures::kPerLevel);
  const double attackStep = figures.attack * Figures::kPerLevel;
  row("red", int(figures.life))("red_add", lifeStep)("get_red", int(figures.life / 150));
  // Cut to one decimal: an attack of 155 grows by 10.85 a level and is written as 10.8.
  row("atk", int(figures.attack))("atk_add", float(int(attackStep * 10) / 10.0));
  row("score", PowerOf(figures.life, figures.attack, figures.defence + figures.magicDefence));
  row("score_add", PowerOf(lifeStep, attackStep))("rune_num", StoneSlots(quality));
  figures.WriteTo(row);
  WriteStep(general, quality, row);
  WriteWorth(general, quality, row);
}

}  // namespace

void MakeCards(MadeTables& tables) {
  for (const auto& [id, general] : ReadGenerals(tables)) {
    for (const int quality : general.qualities) MakeCard(general, quality, tables);
  }
  for (int quality = 1; quality <= kHighestQuality; ++quality) {
    const Colour& colour = ColourOf(quality);
    // Quality 9 is the second above 7, where its colour starts, so its name ends in "+2". The
    // first quality of a colour bears the plain name.
    const int plus = quality - colour.first;
    const std::string name = plus == 0 ? colour.name : Format("{0}+{1}", colour.name, plus);
    MadeRow& row = tables.Row("DB/quality_list");
    row("id", quality)("name", name)("desc", name)("color", colour.number)("lv", plus);
    row("max_lv", HighestLevel(quality))("explore_rand", 5 * quality);
  }
}

// Sums the power of five fixed generals at the lowest quality that allows the level. Each must
// have a row in "DB/general_list", or at() throws.
int ParPower(const MadeTables& tables, int level) {
  const std::map<int, General> generals = ReadGenerals(tables);
  int power = 0;
  for (const int id : {41, 42, 43, 44, 45}) {
    const General& general = generals.at(id);
    const Figures figures(general, QualityFor(level), TalentOf(general.rarity));
    // Defence counts once, in the power at level 1, since only life and attack grow with the
    // level.
    power += PowerOf(figures.life, figures.attack, figures.defence + figures.magicDefence) +
             PowerOf(figures.life * Figures::kPerLevel, figures.attack * Figures::kPerLevel) *
                 (level - 1);
  }
  return int(power * ParFactor(level));
}

// The columns grow at different paces: "max_action" is 70 at level 10 and 190 at level 30, where
// its extra part reaches the cap of 80.
void MakeLevels(MadeTables& tables) {
  for (int level = 1; level <= kHighestPlayerLevel; ++level) {
    MadeRow& row = tables.Row("DB/user_lv");
    row("lv", level)("need_exp", PlayerExperience(level));
    // Who comes each third day finds more than who comes each morning.
    row("max_action", 50 + 2 * level + std::clamp(4 * (level - 10), 0, 80))("get_action",
                                                                            level > 1 ? 10 : 0);
    // The integer divisions make steps: level 23 gives 80 and 30, the same as level 20.
    row("g_s_num", 60 + level / 5 * 5)("friend_num", 20 + level / 10 * 5);
  }
  // Both passes write the same numbers, and the total starts again at 0 for the second.
  for (const int rebirth : {0, 1}) {
    int total = 0;
    for (int level = 1; level <= kHighestCardLevel; ++level) {
      total += CardExperience(level);
      // What a reset gives back is rounded down to whole manuals of 500. The first one comes at
      // level 9, where the total is 580; below that the column holds "0".
      const int manuals = total / ExperienceOfCard(3);
      MadeRow& row = tables.Row("DB/general_card_lv");
      row("lv", level)("rebirth", rebirth)("need_exp", CardExperience(level))("exp", total);
      row("coin", SmallStepPrice(level));
      row("reset_get", manuals > 0 ? Format("12:{0}:{1}", kManual, manuals) : "0");
    }
  }
}

}  // namespace game::world
