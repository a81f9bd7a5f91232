/*
 * Works out what a general can do in a fight, for cards and foes alike. ReadGenerals turns the
 * rows of "DB/general_list" into a map by id; the constructor of Figures scales the general's
 * Build to a quality, and WriteTo puts the shared columns into a row. Growth by level is left to
 * the callers, who also write life, attack and power themselves.
 */
#include "world/make/Figures.h"

#include <cmath>

#include "app/text/TextParts.h"
#include "world/rules/cards/Par.h"

namespace game::world {
namespace {

/// A profession at the lowest quality and level.
struct Build {
  int life, attack, defence, magicDefence;
  double reach, secondsPerBlow, crit, dodge, block;
};
// The order is that of the professions, counted from 1. A new one needs a line here and a higher
// limit in General::IsMaterial, which sends numbers above 6 to kMaterialBuild.
constexpr Build kBuilds[] = {
    {3500, 155, 80, 55, 1.9, 0.92, 0.09, 0.05, 0.05},   // blade
    {3200, 165, 60, 80, 2.8, 1.06, 0.07, 0.05, 0.05},   // near magic
    {5000, 108, 130, 95, 1.1, 1.06, 0.05, 0.03, 0.15},  // guard
    {2700, 170, 50, 50, 3.7, 0.97, 0.10, 0.08, 0.03},   // bow
    {2650, 178, 45, 85, 4.7, 1.2, 0.07, 0.05, 0.03},    // far magic
    {2950, 135, 55, 78, 4.2, 1.15, 0.05, 0.05, 0.05},   // healer
};
constexpr Build kMaterialBuild{300, 15, 5, 5, 1.9, 2, 0, 0, 0};

constexpr double kPerAdvance = 1.12;         // life and attack are multiplied by it
constexpr double kDefencePerAdvance = 0.08;  // defence grows slower, or late fights would not end
constexpr double kPace = 3;

const Build& BuildOf(const General& general) {
  return general.IsMaterial() ? kMaterialBuild : kBuilds[general.profession - 1];
}

/// Each general stands a little off the line of his profession, so that two do not hide each other.
double ReachOf(const General& general) {
  constexpr double kFarthest = 4.8, kStep = 0.1;
  const double line = BuildOf(general).reach;
  // The lines at the back lie closer together.
  const int steps = line < 3 ? general.id * 3 % 7 - 3 : 2 - general.id * 3 % 5;
  return std::min(line + kStep * steps, kFarthest);
}

// Rounds, since a fraction such as 0.07 has no exact binary form and cutting could lose one.
int TenThousandths(double value) { return int(std::lround(value * 10000)); }

}  // namespace

std::map<int, General> ReadGenerals(const MadeTables& tables) {
  std::map<int, General> generals;
  for (const engine::Xml& row : tables.Written("DB/general_list")) {
    const auto text = [&](const char* column) {
      return row.Child(column) ? row.Child(column)->Text() : "";
    };
    const auto number = [&](const char* column) { return engine::ToInt(text(column)); };
    // BuildOf uses the profession less one as an index, so a number below 1 must not get into the
    // map.
    if (number("profession") < 1) throw std::runtime_error(text("name") + " has no profession");
    generals[number("id")] = {number("id"), number("profession"), number("atk_type"),
                              number("rare_id"), ParseInts(text("q_list"))};
  }
  return generals;
}

// Keeps a reference to the general, who has to outlive the object because WriteTo reads him again.
Figures::Figures(const General& general, int quality, double talent)
    : general(general), quality(quality) {
  const Build& build = BuildOf(general);
  const int advances = quality - kLowestQuality;
  // Ten advances multiply life and attack by about 3.1, but the defences only by 1.8, and talent
  // does not touch those. Life and attack stay unrounded so that callers can scale them further.
  life = build.life * talent * std::pow(kPerAdvance, advances);
  attack = build.attack * talent * std::pow(kPerAdvance, advances);
  defence = int(build.defence * (1 + kDefencePerAdvance * advances));
  magicDefence = int(build.magicDefence * (1 + kDefencePerAdvance * advances));
}

void Figures::WriteTo(MadeRow& row) const {
  const Build& build = BuildOf(general);
  const bool isMagic = general.attackType == 2;
  row("g_id", general.id)("quality", quality)("rebirth", int(quality >= kFirstRebornQuality));
  row("atk_type", general.attackType)("blue", kFirstSpirit);
  row("def", defence)("m_def", magicDefence)("less_damage", 0);
  row("move", TenThousandths(kPace))("atk_distance", TenThousandths(ReachOf(general)));
  row("atk_speed", TenThousandths(build.secondsPerBlow));
  // Only one of the two is set, by the attack type: 2 gets "penetrate", the others "sunder".
  row("sunder", isMagic ? 0 : 500)("penetrate", isMagic ? 500 : 0)("hit", 9500);
  row("crit", TenThousandths(build.crit))("crit_damage", 2500);
  row("dodge", TenThousandths(build.dodge))("block", TenThousandths(build.block));
  row("critical_block", 300)("quickness", 0)("atk_get_red", 0)("cure", 0)("deadly", 0)("heal", 0);
}

}  // namespace game::world
