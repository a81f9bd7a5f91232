#pragma once

#include <map>
#include <string>
#include <vector>

namespace game {

/// A member's post in his guild.
enum class ArmPost { Mass = 0, Mamager = 9, Admin = 10 };

/// Returns whether a post is that of the leader or of a deputy.
constexpr bool IsManager(ArmPost post) {
  return post == ArmPost::Admin || post == ArmPost::Mamager;
}

/// The player's own guild.
struct UnionData {
  int id = 0;
  std::string name;
  int county = 0;  // its country
  int lv = 0, curExp = 0, memNum = 0;
  std::string desc;  // the announcement
  int action = 0;    // the points that calling a boss costs
};

struct UnionMember {
  std::string uid, mem_name;
  int user_lv = 0, head_quality = 0;
  std::string head;
  ArmPost post = ArmPost::Mass;
  int mem_lv = 0;  // 0 = not told
  int mem_exp = 0, avg_exp = 0, day_exp = 0;
  std::string last_time;  // of his last login
  int mem_title = 1;      // from the ladder
};

/// A guild that the player may join.
struct CanAddUnionData {
  int id = 0;
  std::string name;
  int lv = 0, num = 0, country = 0;
  bool hasReq = false;  // he has applied
  std::string desc;
};

}  // namespace game
