#include "features/equipment/model/Attributes.h"

#include "app/Toolkit.h"
#include "cards/model/EffectInfoConfig.h"

namespace game {
namespace {

constexpr TextId kReachNear{3241}, kReachMiddle{3242}, kReachFar{3243};
constexpr TextId<1> kCritLevel{3244}, kCritRate{3245};
constexpr TextId<1> kCritDamageLevel{3246}, kCritDamageRate{3247};
constexpr TextId<1> kSunderLevel{3248}, kSunderRate{3249};
constexpr TextId<1> kPenetrationLevel{3250}, kPenetrationRate{3251};
constexpr TextId<1> kHasteLevel{3252}, kHasteRate{3253};
constexpr TextId<1> kHitLevel{3254}, kHitRate{3255};
constexpr TextId<1> kArmourLevel{3256}, kArmourRate{3257};
constexpr TextId<1> kResistanceLevel{3258}, kResistanceRate{3259};
constexpr TextId<1> kBlockLevel{3260}, kBlockRate{3261};
constexpr TextId<1> kCriticalBlockLevel{3262}, kCriticalBlockRate{3263};
constexpr TextId<1> kDodgeLevel{3264}, kDodgeRate{3265};
constexpr TextId<1> kLessDamage{3266}, kLessDamageMeans{3267};
constexpr TextId<1> kLessMagicDamage{3268}, kLessMagicDamageMeans{3269};
constexpr TextId<1> kCureLevel{3270}, kCureRate{3271};
constexpr TextId<1> kHealingLevel{3272}, kHealingRate{3273};
constexpr TextId<1> kRegeneration{3274}, kRegenerationMeans{3275};
constexpr TextId<1> kLifeStealLevel{3276}, kLifeStealRate{3277};

constexpr int kFarthestNear = 26200, kFarthestMiddle = 45400;

AttributeLine RateLine(TextId<1> name, TextId<1> say, int level, float share) {
  return {Text(name, level), Text(say, Format("{0:0}", share * 100))};
}

/// Each further level adds less: the setting is the level that gives a half.
AttributeLine CurveLine(TextId<1> name, TextId<1> say, int level, const char* setting, float base) {
  const float whole = DBConfig::GetFloat(setting) + float(level);
  return RateLine(name, say, level, (whole != 0 ? float(level) / whole : 0) + base);
}

AttributeLine FlatLine(TextId<1> name, TextId<1> say, int value) {
  return {Text(name, value), Text(say, value)};
}

}  // namespace

std::string AttributeName(int id) {
  const auto row = EffectInfoList::GetAttributeInfoById(id);
  return row ? row->name : "";
}

std::string ReachName(int atk_distance) {
  if (atk_distance <= kFarthestNear) return Text(kReachNear);
  return Text(atk_distance <= kFarthestMiddle ? kReachMiddle : kReachFar);
}

std::vector<AttributeLine> SecondaryAttributes(const ProtocolBuf::Generalinfo_Pb& stats,
                                               const CardInfo& card) {
  const float perCrit = DBConfig::GetFloat("CritDmgLvK");
  const float critDamage = (perCrit != 0 ? float(stats.crit_damage()) / perCrit : 0) +
                           card.crit_damage + DBConfig::GetFloat("BasicCirtDmgMultiPwr");
  const float blocked = card.critical_block + (1 - DBConfig::GetFloat("BasicBlockDmgMultiPwr"));
  return {
      CurveLine(kCritLevel, kCritRate, stats.crit(), "CritLvK", card.crit),
      RateLine(kCritDamageLevel, kCritDamageRate, stats.crit_damage(), critDamage),
      CurveLine(kSunderLevel, kSunderRate, stats.sunder(), "SunderLvK", card.sunder),
      CurveLine(kPenetrationLevel, kPenetrationRate, stats.penetrate(), "PenetrationLvK",
                card.penetrate),
      CurveLine(kHasteLevel, kHasteRate, stats.quickness(), "HasteLvK", card.quickness),
      CurveLine(kHitLevel, kHitRate, stats.hit(), "HitLvK", card.hit),
      CurveLine(kArmourLevel, kArmourRate, stats.def(), "ArmorK", 0),
      CurveLine(kResistanceLevel, kResistanceRate, stats.m_def(), "ResistK", 0),
      CurveLine(kBlockLevel, kBlockRate, stats.block(), "BlockLvK", card.block),
      CurveLine(kCriticalBlockLevel, kCriticalBlockRate, stats.critical_block(), "CriticalBlockLvK",
                blocked),
      CurveLine(kDodgeLevel, kDodgeRate, stats.dodge(), "DodgeLvK", card.dodge),
      FlatLine(kLessDamage, kLessDamageMeans, stats.less_damage()),
      FlatLine(kLessMagicDamage, kLessMagicDamageMeans, stats.m_less_damage()),
      CurveLine(kCureLevel, kCureRate, stats.cure(), "CureLvK", card.cure),
      CurveLine(kHealingLevel, kHealingRate, stats.heal(), "HealLvK", card.heal),
      FlatLine(kRegeneration, kRegenerationMeans, stats.reply_red()),
      CurveLine(kLifeStealLevel, kLifeStealRate, stats.atk_get_red(), "SuckBloodLvK",
                card.atk_get_red),
  };
}

SkillTextFormula FormulaOf(const ProtocolBuf::Generalinfo_Pb& stats) {
  const std::array values{stats.atk(),        stats.red(),       stats.def(),
                          stats.m_def(),      stats.dodge(),     stats.block(),
                          stats.crit(),       stats.quickness(), stats.atk_get_red(),
                          stats.cure(),       stats.heal(),      stats.sunder(),
                          stats.penetrate(),  stats.reply_red(), stats.critical_block(),
                          stats.crit_damage()};
  return SkillTextFormula(values);
}

std::string WithSkillLevel(std::string_view levels, int skill, int level) {
  const std::string entry = Format("{0}:{1}", skill, level);
  std::string text;
  bool isListed = false;
  for (const std::string& old : SplitText(levels)) {
    const bool isIt = TextParts(old, ':').Int(0) == skill;
    isListed |= isIt;
    text += (text.empty() ? "" : "|") + (isIt ? entry : old);
  }
  return isListed ? text : text + (text.empty() ? "" : "|") + entry;
}

std::vector<int> InStandingOrder(const std::vector<int>& members) {
  std::vector<int> standing;
  for (const size_t place : {4, 2, 0, 1, 3}) {
    if (place < members.size()) standing.push_back(members[place]);
  }
  return standing;
}

}  // namespace game
