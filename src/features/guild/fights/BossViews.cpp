#include "features/guild/fights/BossViews.h"

#include "app/assets/ResourceMgr.h"
#include "battle/model/units/NpcInfo.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "engine/motion/Tween.h"
#include "ui/tips/PressTips.h"

namespace game {
namespace {

int GeneralOfBoss(const UnionBossInfo& boss) {
  const NpcInfo* npc = NpcInfoList::GetNpcInfo(boss.npcid);
  return npc ? npc->g_id : 0;
}

}  // namespace

void ItemGeneralSkill::InitData(const SkillCondition& condition) {
  const auto skill = SkillInfoList::GetSkillInfoById(condition.skillId);
  icon->SetEnabled(bool(skill));
  bg->SetEnabled(bool(skill));
  AttachTip<PressTip_Skill>(GetObject(), skill);
  if (skill) ResourceMgr::SetUISprite(*icon, ResourceType::IconSkill, skill->pic);
}

void BossDetails::Show(const UnionBossInfo& boss) {
  name->SetText(boss.name);
  desc->SetText(boss.desc);
  const auto general = GeneralInfoList::GetGeneralInfoById(GeneralOfBoss(boss));
  skills.Show(general ? general->GetSkillConditionsByRebirth(0) : std::vector<SkillCondition>(),
              [](ItemGeneralSkill& cell, const SkillCondition& skill) { cell.InitData(skill); });
  rewards.Show(boss.show_reward,
               [](ItemReward& cell, const ItemData& item) { cell.InitData(item); });
}

void BossFigure::Show(const UnionBossInfo& boss, bool shadow) {
  if (!preview) {
    preview = LogicCommon::CreateGPreview();
    preview->GetObject().PutUnder(*place);
  }
  preview->SetGeneralByGId(GeneralOfBoss(boss), shadow);
}

void WireAuctionButton(SpriteBase& scene, Object& button) {
  scene.OnButton("BtnAuction", [] { SwitchTo(SceneType::SceneAGAuction); });
  if (GetModel<ArmGroupModel>().HadBoss != ArmGroupModel::kHintLit) return;
  button.Find("Dot")->SetActive(true);
  Tween::Turn(*button.Find("Icon"), {0, 0, 12},
              {.from = Vector3(0, 0, -12), .seconds = 0.25f, .repeat = TweenRepeat::BackAndForth});
}

}  // namespace game
