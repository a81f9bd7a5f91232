/*
 * Gathers the values that let one set of code serve two campaigns. A scene or ranking is given one
 * of the two constants and reads from it the message number, the parts and the panels to open.
 */
#pragma once
#include "battle/model/kinds/PlayerType.h"
#include "ui/model/PanelName.h"
#include "ui/model/SceneType.h"

namespace game {

/// All that differs between the elite and the hell campaign.
struct EliteMode {
  // Sent with requests, and compared with the request behind a ranking reply.
  int number;     // in messages and tables
  // Part ids run from here to here plus 3: 1 to 4 for elite, 5 to 8 for hell.
  int firstPart;  // of its four, one for each country
  PlayerType battle;
  SceneType scene;
  PanelName selection, stage, boxes, ranking;
};

// EliteRanking holds these constants by reference, which works because they live as long as the
// program.
inline constexpr EliteMode kEliteMode{.number = 1,
                                      .firstPart = 1,
                                      .battle = PlayerType::PveNormalElites,
                                      .scene = SceneType::ScenePveMainElites,
                                      .selection = PanelName::PanelSelectPartElites,
                                      .stage = PanelName::PanelStageElites,
                                      .boxes = PanelName::PanelStarElitesReward,
                                      .ranking = PanelName::PanelStarElitesRank};

inline constexpr EliteMode kHellMode{.number = 2,
                                     .firstPart = 5,
                                     .battle = PlayerType::PveNormalHell,
                                     .scene = SceneType::ScenePveMainHell,
                                     .selection = PanelName::PanelSelectPartHell,
                                     .stage = PanelName::PanelStageHell,
                                     .boxes = PanelName::PanelStarHellReward,
                                     .ranking = PanelName::PanelStarHellRank};

}  // namespace game
