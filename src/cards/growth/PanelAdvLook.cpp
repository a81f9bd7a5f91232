/*
 * Fills a comparison of one card before and after. OnSetArgs writes at once what the arguments and
 * the two table rows give: portraits, power, growth per level and the awakening rows. Health and
 * attack also need the card's stats, taken from argument 5 or else asked of the server, and
 * ShowAttributes adds the gain to them.
 */
#include "cards/growth/PanelAdvLook.h"

#include "app/assets/ResourceMgr.h"
#include "cards/CardRequests.h"
#include "cards/model/growth/CardNeeds.h"
#include "cards/widgets/CardModelInfo.h"
#include "ui/tips/PressTips.h"

namespace game {

void PanelAdvLook::OnInitDone() {
  OnButton("BtnBack", [this] { Close(); });
}

void PanelAdvLook::OnSetArgs(const Args& args) {
  const CardRecord oldModel = args.Get<CardModel>(0);
  newInfo = args.Value<const CardInfo*>(1);
  if (!oldModel || !newInfo) return Debugger::LogError("未传入预览参数");
  oldInfo = oldModel->cardInfo;
  concatLv = args.Int(4) - 1;

  portraits[0]->GetOrAttach<CardModelInfo>().InitData(oldInfo->id);
  portraits[1]->GetOrAttach<CardModelInfo>().InitData(newInfo->id);
  score.Show(oldModel->score(), args.Int(3));
  hpGrowth.Show(oldInfo->red_add, newInfo->red_add);
  attackGrowth.Show(oldInfo->atk_add, newInfo->atk_add);
  ShowAwakening(args.Bool(2));

  if (const auto serverData = args.Get<const Generalinfo_Pb>(5)) return ShowAttributes(*serverData);
  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(oldModel->id),
             [this](auto& reply) { ShowAttributes(reply.generalinfo_pb()); });
}

void PanelAdvLook::ShowAttributes(const Generalinfo_Pb& stats) {
  // The difference in base plus, for each level gained, the difference in growth. Bases of 100 and
  // 150, growths of 10 and 12 and a concatLv of 39 give 50 + 39 * 2 = 128. The growth difference
  // becomes an integer before it is multiplied, so another order changes the result for fractions.
  const auto gain = [this](int CardInfo::*base, float CardInfo::*perLevel) {
    return newInfo->*base - oldInfo->*base +
           concatLv * ToInt32(newInfo->*perLevel - oldInfo->*perLevel);
  };
  hp.Show(stats.red(), stats.red() + gain(&CardInfo::red, &CardInfo::red_add));
  attack.Show(stats.atk(), stats.atk() + gain(&CardInfo::atk, &CardInfo::atk_add));
}

void PanelAdvLook::ShowAwakening(bool isAwaking) {
  const SkillInfo* skill = isAwaking ? AwakenedSkill(*oldInfo, *newInfo) : nullptr;
  skillRow->SetActive(skill != nullptr);
  stoneRow->SetActive(isAwaking && AwakensStoneSlot(*oldInfo, *newInfo));
  // Comes before the early return, because the stone row can change without a new skill.
  LayOutAgain(*other);
  if (!skill) return;
  skillName->SetText(skill->name);
  ResourceMgr::SetUISprite(skillIcon, ResourceType::IconSkill, skill->pic);
  auto& tip = GetPressTipComponent<PressTip_Skill>(skillIcon->GetObject());
  tip.card = newInfo;
  tip.SetData(skill);
}

}  // namespace game
