#pragma once

#include "features/guild/GuildScene.h"
#include "features/guild/model/UnionBossInfo.h"
#include "ui/items/ItemReward.h"

namespace game {

struct SkillCondition;

/// A skill's icon, which tells about the skill while a finger rests on it.
struct ItemGeneralSkill : Row {
  void InitData(const SkillCondition& condition);
  Part<Sprite> bg{this, "bg"}, icon{this, "icon"};
};

/// Who a boss is, what he can do and what he leaves; on the skin "BossInfo".
class BossDetails {
 public:
  BossDetails(PartOwner* owner, const std::string& path)
      : name(owner, path + "/Name"),
        desc(owner, path + "/Desc"),
        skills(owner, path + "/gridSkill"),
        rewards(owner, path + "/gridReward") {}

  void Show(const UnionBossInfo& boss);

 private:
  Part<Label> name, desc;
  Copies<ItemGeneralSkill> skills;
  Copies<ItemReward> rewards;
};

/// A boss in person, on a node of the skin.
class BossFigure {
 public:
  BossFigure(PartOwner* owner, std::string path) : place(owner, std::move(path)) {}
  void Show(const UnionBossInfo& boss, bool shadow);

 private:
  Part<Object> place;
  Ref<GPreview> preview;
};

/// Leads to the auction, and wobbles while that has news.
void WireAuctionButton(SpriteBase& scene, Object& button);

}  // namespace game
