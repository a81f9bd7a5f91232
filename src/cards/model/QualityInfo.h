#pragma once
#include "app/tables/Tables.h"
#include "engine/base/Color.h"

namespace game {

/// A grade of cards. Some grades share a colour and differ by their "+n".
struct QualityInfo {
  static constexpr TableSpec spec{.name = "quality_list", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name;
  int color = 0;  // 1 to 6
  int lv = 0;     // the "+n"
  int max_lv = 0;
  std::string desc;
  int exploreRand = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("color", color);
    row("lv", lv);
    row("max_lv", max_lv);
    row("desc", desc);
    row("explore_rand", exploreRand);
  }
};

/// Finds qualities, and the colours of names.
struct QualityInfoList {
  static constexpr int blueQuality = 4, purpleQuality = 7, redQuality = 11;

  static const QualityInfo* GetQualityInfoById(int id) { return Find<QualityInfo>(id); }
  static std::vector<const QualityInfo*> GetAllQualityDic() { return All<QualityInfo>(); }

  static Color GetColorByColorId(int color);
  static std::string GetColorStrByColorId(int color);  // six hex digits
  static std::string GetColorStrByQuality(int quality);
  /// The same in the darker tones of words on paper.
  static std::string GetPaperColorStrByQuality(int quality);
  /// The mark that colours a name up to the next "[-]". It takes the number of a colour.
  static std::string GetNameColorByQualityId(int color);
};

/// How seldom a general is met.
struct RareInfo {
  static constexpr TableSpec spec{.name = "rare_list", .key = "id", .cacheAll = true};
  int id = 0;
  std::string name;
  int color = 0;
  void Parse(Columns& row) {
    row("id", id);
    row("name", name);
    row("color", color);
  }
};

struct RareInfoList {
  static const RareInfo* GetRareInfoById(int id) { return Find<RareInfo>(id); }
  static std::vector<const RareInfo*> GetAllQualityDic() { return All<RareInfo>(); }
};

}  // namespace game
