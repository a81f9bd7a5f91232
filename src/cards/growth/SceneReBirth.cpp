/*
 * Runs the page on which a general is reborn. OnSetArgs takes the card and fills the view of him
 * afterwards, TakeDetails adds the skill condition once the server's details are in, and a tap on
 * BtnDo goes through WhyNot and a confirming dialog before RequestUpgrade is called. OnUpgraded
 * then shows the result and leaves the page.
 */
#include "cards/growth/SceneReBirth.h"

#include "app/text/OutcomeTexts.h"
#include "cards/growth/RebirthDialogs.h"
#include "cards/model/growth/CardNeeds.h"
#include "engine/base/WhileAlive.h"
#include "net/messages/Equipment.pb.h"

namespace game {
namespace {

constexpr TextId kRebirthTitle{3438}, kConditionsUnmet{3436};
constexpr TextId<1> kSkillsMustReach{3437};

}  // namespace

void SceneReBirth::OnInitDone() {
  OnButton("BtnAbout", [] { Open<PanelReBirthDesc>(); });
  OnButton("BtnDo", [this] { AskRebirth(); });
}

void SceneReBirth::OnSetArgs(const Args& args) {
  if (!TakeCard(args, Text(kRebirthTitle), "未传入卡牌的记录ID")) return;
  ShowUpgrade();
  // Nothing leads back to this page, since he may be reborn or gone by then; but who feeds him
  // for his rebirth comes back to it.
  SetTap(mReqLevel.GoButton(), [this] {
    settings.recorder = true;
    SwitchTo(SceneType::SceneComposition, mModel->id, mModel);
  });
  SetTap(mReqSkill.GoButton(),
         [this] { SwitchTo(SceneType::SceneCardInfo, mModel->id, kSkillPage); });

  // Without a next row or a rebirth entry for it, the face of the reborn general stays hidden, and
  // WhyNot refuses.
  const CardInfo* next = NextRow(*before);
  if (next) rebirthInfo = general_card_rebirthInfoList::GetRebirthByNum(next->rebirth);
  FaceAfter().GetObject().SetActive(rebirthInfo.has_value());
  if (!rebirthInfo) return;
  FaceAfter().InitData(*next, rebirthInfo->lv, mModel->star);
  FaceAfter().SetFrame(rebirthInfo->e_qua);
}

// The base class takes the details first; the row then sets the number of ready skills against the
// number of skill conditions for his present rebirth.
void SceneReBirth::TakeDetails(const Resgetgeneral_Pb& details) {
  CardUpgradeScene::TakeDetails(details);
  const int level = ClientConfig::GetInt("Rbneedskilllv");
  const auto skills = mModel->generalInfo->GetSkillConditionsByRebirth(before->rebirth);
  mReqSkill.Show(Text(kSkillsMustReach, level), CountReadySkills(details.skill_lv(), level),
                 int(skills.size()));
}

/// Too few level-up stones do not block: the server decides about those.
std::optional<std::string> SceneReBirth::WhyNot() {
  const auto blocks = [](const ItemData& item) { return item.type != ItemType::CardLevelUpStone; };
  // The order decides which reason is heard: unmet equipment or skills come before missing
  // materials, and the level comes last.
  if (!rebirthInfo || !mReqEquip.IsMet() || !mReqSkill.IsMet()) return Text(kConditionsUnmet);
  if (std::ranges::any_of(lacking, blocks)) return Text(kTooFewMaterials);
  if (!mReqLevel.IsMet()) return Text(kConditionsUnmet);
  return std::nullopt;
}

void SceneReBirth::AskRebirth() {
  if (IsWaiting()) return;
  if (const auto why = WhyNot()) return Warn(*why);
  Open<PanelTrueRebirth>().reBirthTrue = WhileAlive(this, [this] { RequestUpgrade(); });
}

void SceneReBirth::OnUpgraded() {
  // rebirthInfo can be dereferenced here because AskRebirth goes no further while it is empty.
  Open<PanelReBirthSuccess>(mModel->generalInfo, *rebirthInfo);
  After(0, [] { SceneMgr::GetInstance().SwitchingToPrevScene(); });
}

}  // namespace game
