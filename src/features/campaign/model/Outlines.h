#pragma once
#include "features/campaign/model/EliteInfo.h"

// Chapters and stages as maps and dialogs see them, whichever tier they belong to.
namespace game {

struct ChapterOutline {
  ChapterOutline(const ChapterInfo& row)
      : id(row.id), name(row.name), pic(row.pic), rewards(row.rewards) {}
  ChapterOutline(const EliteChapterInfo& row)
      : id(row.id), name(row.name), pic(row.pic), rewards(row.rewards) {}

  int id;
  std::string name, pic;
  std::vector<ChapterReward> rewards;
};

struct StageOutline {
  StageOutline(const StageInfo& row)
      : id(row.id),
        name(row.name),
        desc(row.desc),
        needLv(row.needLv),
        needAction(row.needAction),
        maxNum(row.maxNum),
        showNpc(row.showNpc),
        rewards(row.rewards),
        first_rewards(row.first_rewards),
        isBoss(row.isBoss),
        isOnce(row.isOnce),
        posStr(row.posStr) {}
  /// Every stage of the harder tiers has a boss.
  StageOutline(const EliteStageInfo& row)
      : id(row.id),
        name(row.name),
        desc(row.desc),
        needLv(row.lv),
        needAction(row.need_action),
        showNpc(row.showNpc),
        rewards(row.rewards),
        first_rewards(row.first_rewards),
        isBoss(true),
        posStr(row.bg_pos) {}

  int id;
  std::string name, desc;
  int needLv, needAction;
  int maxNum = 0;  // fights a day; 0 = any number
  std::vector<int> showNpc;
  Items rewards, first_rewards;
  bool isBoss, isOnce = false;
  std::string posStr;
};

/// What the player has of an open chapter. A scene and its dialogs share the record.
struct ChapterRecord {
  int c_id = 0;
  int num = 0;      // stars
  int use_num = 0;  // the stars that the last claimed box asks for
};
using ChapterRecords = std::vector<std::shared_ptr<ChapterRecord>>;

/// What the player has of an open stage.
struct StageRecord {
  int s_id = 0;
  int num = 0;      // stars
  int war_num = 0;  // fights today
};
using StageRecords = std::vector<std::shared_ptr<StageRecord>>;

/// The first argument of a campaign scene: what the second one names.
enum class PveOpenType { Part, Chapter, Stage };

}  // namespace game
