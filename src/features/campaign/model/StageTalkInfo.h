#pragma once
#include <string>
#include <vector>

namespace game {

/// One line of a story that is told before or after a battle.
struct StageTalkInfo {
  enum Side { Nobody = 0, Left = 1, Right = 2 };

  int id = 0;
  int sort = 0;      // up to 999 before the battle, from 1001 after it
  std::string g_id;  // the speaker's picture
  std::string content;
  int pos = Nobody;
  std::string bg_id, music, sound;  // empty = no change
  std::string show_g_name;          // the speaker
  std::string show_name;            // the title; empty = no title
};
using StageTalkInfos = std::vector<StageTalkInfo>;

struct StageTalkInfoList {
  /// Returns the lines of a stage, or of a talk that belongs to no stage. Returns an empty list,
  /// with one log line, if it has no lines.
  static StageTalkInfos GetTalk(int id);

  /// Returns the lines before (1) or after (2) the battle, in their order.
  static StageTalkInfos SortStageTalkInfos(StageTalkInfos lines, int stageSort);
};

}  // namespace game
