#pragma once

#include <optional>

#include "features/guild/model/UnionTechInfo.h"

namespace game {

/// How far a tech has come, for the guild and for the player.
struct TechLevels {
  int lv = 0, study_lv = 0;
  bool isResearched = false;  // the guild is at its next level just now
  int end_time = 0;
};

/// What there is to pay and to decide with.
struct TechMeans {
  int tech_point = 0, union_money = 0, union_lv = 0;
  bool isManage = false;
};

/// The next level of a tech, as the guild's research or as the player's own study.
struct TechStudy {
  TechStudy(const UnionTechInfo& tech, TechLevels levels, TechMeans means, bool isUserStudy);

  int level = 0;
  std::string current, next;  // the effects
  bool hasButton = false, canStart = false;
  std::string tip;
  std::optional<int> cost, seconds;
  bool canPay = false;
  bool invitesStudy = false;  // the guild is ahead of the player
  bool isRunning = false;
};

/// A line of the list of techs: the title of a group, or one or two of its techs.
struct UnionTechItem {
  std::string title;
  std::vector<UnionTechInfo> techs = {};
};

/// Groups techs by their type, in the order of the types' first rows.
std::vector<UnionTechItem> SwitchInfoToItem(const std::vector<UnionTechInfo>& techs,
                                            bool isUserStudy);

}  // namespace game
