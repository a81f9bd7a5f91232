#pragma once
#include "app/tables/Tables.h"

namespace game {

enum PROFESSION {
  Near_Phy = 1,
  Near_Mag = 2,
  Tank = 3,
  Far_Phy = 4,
  Far_Mag = 5,
  Heal = 6,
  God = 7,  // this and the next are special cards, which many lists leave out
  God2 = 8,
};

/// What a general strikes with.
enum class SPECIES { Phy = 1, Mag = 2 };

/// A skill that a general has from a rebirth and a card quality on.
struct SkillCondition {
  int rebirth = 0, quality = 0, skillId = 0;
  friend bool operator==(const SkillCondition&, const SkillCondition&) = default;
};

/// A figure of history: name, looks, country and skills. Players own cards of him.
struct GeneralInfo {
  static constexpr TableSpec spec{.name = "general_list", .key = "id", .cacheAll = true};

  int id = 0;
  std::string name;
  int pic = 50;    // the number of his head among the icons
  int model = 50;  // of his `GModelInfo`
  std::string desc;
  int chapter = 0;  // of his biography; 0 = he has no biography
  int gender = 0;
  int country = 0;
  PROFESSION profession = {};
  SPECIES species = {};
  std::vector<SkillCondition> skillConditions;
  std::string equipment;
  std::string q_list;      // the qualities in which he exists, the best last
  uint8_t isShowBook = 0;  // 1 = stands in the handbook, 2 = stands there hidden
  std::vector<int> skins;  // what he can wear
  std::vector<int> in_skill;
  std::vector<int> all_general_friend;  // the combinations that he belongs to
  int rare = 0;

  // How early he strikes, and what raises it
  int pValue = 0, pAdd = 0;
  std::vector<int> pProp;  // the kind and id of a special prop, and what one adds
  int pAddnum = 0;

  void Parse(Columns& row);

  /// Return the skills that a card of a quality has, and those of a rebirth at any quality.
  std::vector<int> GetSkillByRebirthQuality(int rebirth, int quality) const;
  std::vector<int> GetSkillByRebirth(int rebirth) const;
  std::vector<SkillCondition> GetSkillConditionsByRebirthQuality(int rebirth, int quality) const;
  std::vector<SkillCondition> GetSkillConditionsByRebirth(int rebirth) const;
};

/// Finds generals.
struct GeneralInfoList {
  static const GeneralInfo* GetGeneralInfoById(int id);
  static std::vector<const GeneralInfo*> GetAllList() { return All<GeneralInfo>(); }
  static std::vector<const GeneralInfo*> GetHandbookList();
};

}  // namespace game
