/*
 * Turns descriptions of foes into rows of the "npc" tables and keeps their numbers apart.
 * MakeListedFoes adds foes under numbers that its list fixes, while features ask Numbered, which
 * reuses an equal foe or takes the next free number of a block. Both go through Add, which notes
 * each number as taken. Listed foes whose numbers lie in such a block have to be added first, or
 * Add may find the number gone and throw.
 */
#include "world/make/Foes.h"

#include "world/make/Makers.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

/// A boss shows his life in layers: one more with every ten levels, and at least one for each
/// general whose life he has.
int LayersOfLife(const Foe& foe) {
  // A boss of level 45 has 5 layers, but 8 if he has the life of eight.
  return foe.isBoss ? std::max(1 + foe.level / 10, int(foe.life)) : 0;
}

}  // namespace

MadeRow& Foes::Add(int id, const Foe& foe) {
  using engine::Format;
  if (!taken.insert(id).second) throw std::runtime_error(Format("there are two foes {0}", id));
  if (!generals.contains(foe.general)) {
    throw std::runtime_error(Format("foe {0}: there is no general {1}", id, foe.general));
  }
  // The reference that Figures keeps is to the map in this object, so it stays valid until the row
  // is written.
  const Figures figures(generals.at(foe.general),
                        foe.quality ? foe.quality : QualityFor(foe.level));
  const auto grown = [&](double atFirst) {
    return AtLevel(atFirst, atFirst * Figures::kPerLevel, foe.level) * ParFactor(foe.level);
  };
  // The factor is applied before the one cut to a whole number, and the score below follows from
  // the values as written.
  const int life = int(grown(figures.life) * foe.life);
  const int attack = int(grown(figures.attack) * foe.attack);
  // A table holds a hundred numbers: 24000 to 24099 go to "DB/npc_241".
  MadeRow& row = tables.Row(Format("DB/npc_{0}", id / 100 + 1));
  row("id", id)("lv", foe.level)("mod_size", foe.size)("boss_lv", LayersOfLife(foe));
  row("red", life)("atk", attack)("m_less_damage", 0);
  row("score", PowerOf(life, attack, figures.defence + figures.magicDefence));
  figures.WriteTo(row);
  for (const char* column :
       {"suner_lv", "penetrate_lv", "hit_lv", "crit_lv", "crit_damage_lv", "dodge_lv", "block_lv",
        "critical_block_lv", "quickness_lv", "atk_get_red_lv", "cure_lv", "deadly_lv", "heal_lv"}) {
    row(column, 0);
  }
  return row;
}

int Foes::Numbered(int block, const Foe& foe) {
  // Finds only foes made by this function. One from the list may have had columns overridden, so
  // an equal description does not make him the same.
  const auto known = numbered.find({block, foe});
  if (known != numbered.end()) return known->second;
  int id = block * 1000;
  while (taken.contains(id)) ++id;
  // A block has a thousand numbers; the search must not run on into the next one.
  if (id / 1000 != block) throw std::runtime_error(engine::Format("block {0} is full", block));
  Add(id, foe);
  // Noted only after Add has succeeded, so a foe that throws is not remembered.
  return numbered[{block, foe}] = id;
}

void MakeListedFoes(MadeTables& tables, Foes& foes) {
  for (const ListLine& line : tables.List("foes")) {
    if (line.Word(0) != "called") {
      const Foe foe{line.Int(1), line.Int(2), line.Float(3), line.Float(4)};
      foes.Add(line.Int(0), foe).Override(line);
      continue;
    }
    // A "called" line makes one foe for each quality, at the highest level of that quality:
    // general 41 in quality 7 is number 4107. The line's overrides apply to each of them.
    for (int quality = 1; quality <= kHighestQuality; ++quality) {
      Foe foe{line.Int(1), HighestLevel(quality), line.Float(2), line.Float(3)};
      foe.quality = quality;
      foes.Add(foe.general * 100 + quality, foe).Override(line);
    }
  }
}

}  // namespace game::world
