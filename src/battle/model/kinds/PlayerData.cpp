/*
 * Holds the record of one battle and answers questions about it. The constructor fetches the
 * line-up that the kind names, a feature fills in its fields, and the battle later adds fighters,
 * combo skills and goddesses. Many answers are looked up through `kind()` from `type` when asked,
 * so nothing derived from the kind has to be kept in step. Changes of helper and of combo skills
 * are announced through events after the new value is in place.
 */
#include "battle/model/kinds/PlayerData.h"

#include "app/Toolkit.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/model/line_ups/CorpsListModel.h"
#include "battle/model/units/NpcInfo.h"
#include "battle/model/units/PersonModel.h"
#include "cards/model/GeneralInfo.h"
#include "cards/model/skills/SkillInfo.h"
#include "features/campaign/model/PveElitesModel.h"
#include "features/campaign/model/StageInfo.h"
#include "features/home/model/GoddessInfo.h"

namespace game {
namespace {

void FindGoddess(int id, int star, std::shared_ptr<const GoddessStarInfo>& row,
                 std::shared_ptr<SkillDetailInfo>& skill) {
  // Both outputs are overwritten even on failure, so a goddess set earlier does not linger. The
  // skill depends on the row, whose first two `show_skill` entries select it.
  const auto found = Find<GoddessStarInfo>(id, star);
  row = found ? std::make_shared<const GoddessStarInfo>(*found) : nullptr;
  skill = row ? SkillDetailInfoList::GetSkillDetailInfo(row->show_skill[0], row->show_skill[1])
              : nullptr;
  if (!skill) Log::Warn(Format("goddess {0} has no skill at {1} stars and stays away", id, star));
}

}  // namespace

PlayerData::PlayerData(PlayerType type, int sceneId) : type(type), sceneId(sceneId) {
  // `type` is already initialised here, which `kind()` needs. Elite line-ups come from a model of
  // their own; a kind without a line-up leaves `corpsModel` null.
  const std::optional<CorpsType> lineUp = kind().lineUp;
  if (lineUp == CorpsType::ELITES) {
    corpsModel = GetModel<PveElitesModel>().corpsModel;
  } else if (lineUp) {
    corpsModel = GetModel<CorpsListModel>().GetCorpsModel(*lineUp);
  }
}

// Only the two callbacks are copied here, and the constructor fetches the line-up anew. Other
// fields start at their defaults unless the kind's `retry` carries them over, so a field needed
// for a second fight must be copied there.
PlayerData PlayerData::Clone() const {
  PlayerData copy(type, sceneId);
  copy.storyteller = storyteller;
  copy.pickCards = pickCards;
  if (kind().retry) kind().retry(*this, copy);
  return copy;
}

void PlayerData::TellStory(Story when, std::function<void()> done) const {
  const bool isDue = pveTalk && pveStageInfo &&
                     (when == Story::Before ? pveStageInfo->preTalk : pveStageInfo->aftTalk);
  // `done` is called at once when there is nothing to tell, so callers can put their next step in
  // it in either case.
  if (!isDue || !storyteller) return done();
  storyteller(pveStageInfo->id, when, std::move(done));
}

// --- The helper

void PlayerData::SetAppointHelperPlayer(std::shared_ptr<const ProtocolBuf::Helplist> helper) {
  // `exchange` stores the new helper and returns the old one, so listeners already see the new
  // value. Pointers are compared: another object with equal contents counts as a change.
  if (std::exchange(helperPlayer, helper) != helper) helperChanged.Raise();
}

void PlayerData::SetAppointHelperNpc(const NpcInfo* helper) {
  if (std::exchange(helperNpc, helper) != helper) helperChanged.Raise();
}

const NpcInfo* PlayerData::npcHelperInfo() const {
  if (!pveStageInfo || !pveStageInfo->hasNpcHelper()) return nullptr;
  return NpcInfoList::GetNpcInfo(pveStageInfo->helpNpc);
}

bool PlayerData::allowSelectHelper() const {
  // On the campaign map the offered list decides, and a missing or empty list means no choice.
  // Elsewhere the stage decides, and without a stage the answer is no.
  if (type == PlayerType::PveBattle) return helperNpcList && !helperNpcList->empty();
  return pveStageInfo && pveStageInfo->allowFriendHelper();
}

// --- Who takes part

void PlayerData::UpdateComboSkillsForAttack(std::vector<int> generalIds) {
  // The ids must be stored before the filter below, since `HaveGeneralInAttackers` reads them.
  attackGenerals = std::move(generalIds);
  // Starting from the full list lets a skill return once its generals are back. A skill that needs
  // generals 3 and 7 stays for 3, 5, 7 and goes for 3, 5.
  attackComboSkills = SkillInfoList::comboSkills();
  std::erase_if(attackComboSkills, [this](const SkillInfo* skill) {
    return !std::ranges::all_of(skill->need_general,
                                [this](int general) { return HaveGeneralInAttackers(general); });
  });
  attackComboSkillsChanged.Raise();
}

std::string PlayerData::attackComboStr() const {
  std::string text;
  for (const SkillInfo* skill : attackComboSkills) {
    text += (text.empty() ? "" : "|") + std::to_string(skill->id);
  }
  return text;
}

bool PlayerData::HaveGeneralInAttackers(int generalId) const {
  return std::ranges::count(attackGenerals, generalId) > 0;
}

// Looks at the units of the present wave, whereas the attackers' test uses the ids last given to
// `UpdateComboSkillsForAttack`.
bool PlayerData::HaveGeneralInDefenders(int generalId) const {
  return std::ranges::any_of(defenders,
                             [=](const auto& unit) { return unit->generalInfo->id == generalId; });
}

bool PlayerData::HasBossInRound() const {
  return !IsPVP() && std::ranges::any_of(defenders, &PersonModel::isBoss);
}

void PlayerData::InitAttackGoddess(int id, int star, int mp) {
  FindGoddess(id, star, attackGoddessStarInfo, attackGoddessSkill);
  attackGoddessMp = mp;
}

void PlayerData::InitDefendGoddess(int id, int star, int mp) {
  FindGoddess(id, star, defendGoddessStarInfo, defendGoddessSkill);
  defendGoddessMp = mp;
}

// --- What follows from the kind

const BattleKind& PlayerData::kind() const { return KindOf(type); }
bool PlayerData::IsPVP() const { return kind().pvp; }
bool PlayerData::IsStarInWar() const { return kind().stars; }
bool PlayerData::fightEnabled() const { return !kind().editOnly; }

int PlayerData::repressLv() const {
  // A campaign stage takes precedence. Otherwise the hell stage counts for `PveNormalHell` and the
  // elite stage for other kinds.
  if (pveStageInfo) return pveStageInfo->needLv;
  const auto& elite = type == PlayerType::PveNormalHell ? pveHellStageInfo : pveEliteStageInfo;
  return elite ? elite->lv : 0;
}

const char* PlayerData::music() const {
  // The boss test comes first, because a boss stage also has `pveStageInfo` and would otherwise
  // get the ordinary stage music.
  if (type == PlayerType::LocalNpcs || (pveStageInfo && pveStageInfo->isBoss)) {
    return "scene_05combat2_music";
  }
  return pveStageInfo ? "scene_05combat1_muisc" : "scene_05combat3_music";
}

const char* PlayerData::winMusic() const { return "panel_win_music"; }
// Boss kinds play the winning music even after a defeat.
const char* PlayerData::lostMusic() const { return kind().boss ? winMusic() : "panel_lose_music"; }

}  // namespace game
