/*
 * Works out what the panel of a single tech shows and allows, and arranges techs into lines for
 * the list. The constructor takes one of two paths: a member's study is bounded by the guild's
 * level and paid in guild money, while research is bounded by the post, the guild's level and tech
 * points. Fields that a path leaves alone keep their defaults, and an absent cost or time means
 * there is none to show.
 */
#include "features/guild/model/TechStudy.h"

#include "app/Toolkit.h"
#include "app/text/ListTexts.h"
#include "app/text/OutcomeTexts.h"
#include "cards/model/EffectInfoConfig.h"

namespace game {
namespace {

constexpr TextId kNotStudied{3117};
constexpr TextId kGuildResearchesFirst{3121}, kOnlyManagersResearch{3124}, kBeingResearched{3126};
constexpr TextId<1> kNeedsResearchLevel{3122}, kResearchNeedsGuildLevel{3125};

constexpr const char* kInGreen = "[00ff00]";

EffectInfoConfig AttributeOf(const UnionTechLvInfo& level) {
  return Find<EffectInfoConfig>(TextParts(level.eft, ':').Int(0)).value_or(EffectInfoConfig());
}

/// The value is shown as it is written; `form` gives its sign and unit.
std::string EffectText(const UnionTechLvInfo& level, const EffectInfoConfig& form) {
  return AttributeOf(level).name + (form.type == 1 ? "+" : "-") +
         TextParts(level.eft, ':').Text(1) + (form.value_type == 2 ? "%" : "");
}

}  // namespace

TechStudy::TechStudy(const UnionTechInfo& tech, TechLevels levels, TechMeans means,
                     bool isUserStudy)
    : level(isUserStudy ? levels.study_lv : levels.lv) {
  const auto now = Find<UnionTechLvInfo>(tech.id, level);
  // At the last level there is no next row, so the current one stands in; with neither, an empty
  // row does.
  const auto step =
      Find<UnionTechLvInfo>(tech.id, level + 1).value_or(now.value_or(UnionTechLvInfo()));
  // Sign and unit come from the current level and serve both effects; without a current row the
  // next one gives them.
  const EffectInfoConfig form = AttributeOf(now.value_or(step));
  const bool isAtTop = level >= tech.max_lv;
  current = kInGreen + (now && level > 0 ? EffectText(*now, form)
                                         : Text(isUserStudy ? kNotStudied : kNoneText));
  next = isAtTop ? kInGreen + Text(kAtTopLevel) : EffectText(step, form);

  if (isUserStudy) {
    cost = step.need_union_money;
    canPay = means.union_money >= *cost;
    hasButton = !isAtTop && tech.is_study;
    // Study must stay behind the guild: at guild level 3, a player at 2 may start, one at 3 may
    // not.
    canStart = levels.study_lv < levels.lv && canPay;
    if (levels.lv == 0) {
      tip = Text(kGuildResearchesFirst);
    } else if (levels.study_lv >= levels.lv && !isAtTop) {
      tip = Text(kNeedsResearchLevel, levels.lv + 1);
    }
    return;
  }

  isRunning = levels.isResearched;
  invitesStudy = tech.is_study && levels.lv > levels.study_lv;
  if (isRunning) tip = Text(kBeingResearched);
  // Leaves cost, time and button unset, so nothing is offered at the top.
  if (isAtTop) return;
  cost = step.need_tech;
  seconds = step.need_time * 60;
  canPay = means.tech_point >= *cost;
  hasButton = !isRunning;
  canStart = means.isManage && means.union_lv >= step.need_union_lv && canPay;
  // Keeps the tip about the running research from being replaced by a requirement below.
  if (isRunning) return;
  if (!means.isManage) {
    tip = Text(kOnlyManagersResearch);
  } else if (means.union_lv < step.need_union_lv) {
    tip = Text(kResearchNeedsGuildLevel, step.need_union_lv);
  }
}

std::vector<UnionTechItem> SwitchInfoToItem(const std::vector<UnionTechInfo>& techs,
                                            bool isUserStudy) {
  std::vector<UnionTechItem> lines;
  std::set<std::string> listed;
  for (const UnionTechInfo& first : techs) {
    // The first row of a type gathers its whole group, so later rows of that type are skipped.
    if (!listed.insert(first.type).second) continue;
    int count = 0;
    for (const UnionTechInfo& tech : techs) {
      if (tech.type != first.type || (isUserStudy && !tech.is_study)) continue;
      // The title waits for the first fitting tech, so a group without any leaves no line. Three
      // techs give a title, a pair and a single.
      if (count == 0) lines.push_back({tech.type});
      if (count++ % 2 == 0) lines.emplace_back();
      lines.back().techs.push_back(tech);
    }
  }
  return lines;
}

}  // namespace game
