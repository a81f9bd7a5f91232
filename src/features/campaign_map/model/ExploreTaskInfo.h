#pragma once
#include "app/tables/Tables.h"

namespace game {

/// A task on which generals are sent away for a time.
struct ExploreTaskInfo {
  static constexpr TableSpec spec{.name = "explore_task", .key = "id"};
  int id = 0;
  std::string pic, diff, title, content;
  std::string need_time;  // the milestones; the third field of each is its minute
  int success_rand = 0;   // percent, as all chances
  std::string success_reward;
  std::string lose_reward;  // "stage:kind:id:count|...", paid whatever the outcome
  int need_lv = 0, need_card_num = 0;
  std::string profession_rand;  // "profession:bonus|..."
  int card_lv_rand = 0, rand = 0, keep_time = 0;
  std::string success_show, lose_show;
  int double_need_gold = 0;

  bool IsHard() const { return diff == "2"; }
  /// Returns the minutes of the milestones, rising; the last is the whole duration.
  std::vector<int> Milestones() const;
  int Minutes() const;
  /// Returns the number of milestones that lie before a minute of the task.
  int StageAt(double elapsedMinutes) const;
  Items StageReward(int stage, bool isDoubled) const;
  Items ExtraReward(bool isDoubled) const;

  void Parse(Columns& row) {
    row("id", id);
    row("pic", pic);
    row("diff", diff);
    row("title", title);
    row("content", content);
    row("need_time", need_time);
    row("success_rand", success_rand);
    row("success_reward", success_reward);
    row("lose_reward", lose_reward);
    row("need_lv", need_lv);
    row("need_card_num", need_card_num);
    row.Optional("profession_rand", profession_rand);
    row("card_lv_rand", card_lv_rand);
    row("rand", rand);
    row("keep_time", keep_time);
    row("success_show", success_show);
    row("lose_show", lose_show);
    row("double_need_gold", double_need_gold);
  }
};

/// One of the five places that hold a task each.
struct ExploreTaskPosInfo {
  static constexpr TableSpec spec{.name = "explore_task_pos", .key = "id"};
  int id = 0;
  std::string pic, name;
  int need_gold = 0;
  std::string bg_pic;  // hides the place while it is locked
  int need_vip = 0;

  void Parse(Columns& row) {
    row("id", id);
    row("pic", pic);
    row("name", name);
    row("need_gold", need_gold);
    row("bg_pic", bg_pic);
    row("need_vip", need_vip);
  }
};

}  // namespace game
