#pragma once
#include <memory>
#include <unordered_map>

#include "battle/model/skills/EffectInfo.h"

namespace game {

/// What flies from a unit to its target.
struct MissileInfo {
  std::string path;
  float speed = 0;  // in units of the scene a second
  std::string snd;
  void Parse(Columns& row);
};

/// How a general looks, moves, strikes and sounds, wherever he is shown.
struct GModelInfo {
  /// One of the movements of a strike, and after how many seconds it hits.
  struct AttackActionInfo {
    std::string actionName;
    float affectTime = 0;
    void Parse(Columns& row);
  };

  /// How a healer strikes when he heals.
  struct HealingAttackInfo {
    std::vector<AttackActionInfo> attackActions;
    std::optional<MissileInfo> attackMissile;
    std::vector<EffectInfo> attackCreateEffects;
    std::vector<std::string> sndHit;
    std::string sndCrit;
    void Parse(Columns& row);
  };

  /// What comes with a movement whenever it is played.
  struct ActionInfo {
    std::string name;
    std::vector<EffectInfo> effects;
    std::string snd;
    bool hasActionEffect() const { return !effects.empty(); }
    void Parse(Columns& row);
  };

  /// The resources that make his figure.
  struct Figure {
    std::string gModel, gAni, gWeapon1, gWeapon2;
    void Parse(Columns& row);
  };

  /// Another dress, with effects of its own.
  struct SkinInfo : Figure {
    struct Effect {
      std::string o, n;  // in place of the one that comes otherwise
      void Parse(Columns& row);
    };
    int id = 0;
    std::vector<Effect> effects;
    void Parse(Columns& row);
  };

  /// What he does when he is looked at.
  struct Show {
    struct ShowSkillAction {
      int id = 0;
      std::vector<std::string> actions;
      void Parse(Columns& row);
    };
    std::vector<std::string> showActions, showSnds;
    std::vector<ShowSkillAction> showSkillActions;
    const ShowSkillAction* GetShowSkillAction(int skillId) const;
    void Parse(Columns& row);
  };

  int id = 0;
  Figure figure;
  float moveSpeed = 0;
  float height = 0, radius = 0;  // of his body, in units of the scene
  std::vector<AttackActionInfo> attackActions;
  std::optional<MissileInfo> attackMissile;  // who has one strikes from afar
  std::vector<EffectInfo> attackCreateEffects;
  std::vector<std::string> sndHit;
  std::string sndMiss, sndDodge, sndBlock, sndCrit;
  std::optional<HealingAttackInfo> healingAttack;
  std::vector<ActionInfo> actions;
  std::vector<SkinInfo> skins;
  std::optional<Show> show;

  void Parse(Columns& row);

  bool isProjectileAttack() const { return attackMissile.has_value(); }
  bool hasAttackCreateEffect() const { return !attackCreateEffects.empty(); }
  const ActionInfo* GetActionByName(std::string_view name) const;
  const SkinInfo* GetSkinById(int id) const;  // returns null for 0
  const Figure& FigureWith(int skin) const;   // his own where he has no such skin
};

/// Reads the models, each when it is first asked for.
class GModelInfoList {
 public:
  /// Returns null, with one log line, for a model that is missing or broken.
  static const GModelInfo* GetGModelInfo(int key);

 private:
  static std::unique_ptr<GModelInfo> Load(int key);
  std::unordered_map<int, std::unique_ptr<GModelInfo>> cache;
};

}  // namespace game
