/*
 * Presents the result of a card's advance: the portrait first, then old and new values side by
 * side with an effect on their rows. Both dialogs pass through `TakeCard`, `AskAttributes` and
 * `Reveal`, but differ in when they ask and in what they show before revealing. Old values come
 * from the arguments and the old row, new ones from the server's reply and the store's card.
 */
#include "cards/growth/AdvanceResultPanel.h"

#include "app/assets/ResourceMgr.h"
#include "cards/CardRequests.h"
#include "cards/growth/AwakenEffMgr.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/QualityInfo.h"
#include "cards/model/growth/CardNeeds.h"
#include "cards/widgets/CardModelInfo.h"

namespace game {
namespace {

constexpr double kSparksFirst = 0.2, kEffectFirst = 0.4;  // seconds before the next step

}  // namespace

void AdvanceResultPanel::OnInitDone() {
  mPlayAttributeChangeEffects = info->GetOrAttach<PlayAttributeChangeEffects>();
  for (Change* change : {&hp, &hpGrowth, &attack, &attackGrowth}) {
    mPlayAttributeChangeEffects->AddListItem(*change->row);
  }
  OnButton("BtnClose", [this] { Leave(); });
  OnButton("BtnMask", [this] {
    // The first tap on the mask does nothing visible; the second leaves.
    if (++clickNums >= 2) Leave();
  });
}

bool AdvanceResultPanel::TakeCard(const Args& args) {
  infoCard = CardInfoList::GetCardInfoById(args.Int(0));
  mModel = GetModel<CardLibraryModel>().GetCard(args.Int(1));
  oldAtk = args.Int(2);
  oldHP = args.Int(3);
  if (!infoCard || !mModel) return false;
  ShowPortrait();
  return true;
}

void AdvanceResultPanel::ShowPortrait() {
  mCardInfo->GetOrAttach<CardModelInfo>().InitData(mModel->cardid);
}

void AdvanceResultPanel::AskAttributes() {
  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(mModel->id), [this](auto& reply) {
    // Drawn again, because the card's `cardid` may have changed since `TakeCard`.
    ShowPortrait();
    OnAttributes(reply.generalinfo_pb().red(), reply.generalinfo_pb().atk());
  });
}

void AdvanceResultPanel::Reveal(int red, int atk, bool roundsLifeGrowth) {
  const CardInfo& now = *mModel->cardInfo;
  // Cuts the fraction off instead of rounding: with the flag, 2.75 becomes 2. The growth of attack
  // is not cut.
  const auto life = [=](float growth) { return roundsLifeGrowth ? std::trunc(growth) : growth; };
  hp.Show(oldHP, red);
  hpGrowth.Show(life(infoCard->red_add), life(now.red_add));
  attack.Show(oldAtk, atk);
  attackGrowth.Show(infoCard->atk_add, now.atk_add);
  mAnimation->SetActive(true);
  After(kEffectFirst, [this] { mPlayAttributeChangeEffects->Play(); });
}

void AdvanceResultPanel::Leave() {
  // The button and the mask both lead here; the flag keeps a second call from switching the scene
  // again.
  if (std::exchange(isLeaving, true)) return;
  SceneMgr::GetInstance().SwitchingToPrevScene();
  Close();
}

// --- The advance

void PanelAdvancedReturnBox::OnSetArgs(const Args& args) {
  if (!TakeCard(args)) return;
  // The new card may reach the store before or after this dialog opens. A `cardid` that differs
  // from the old row's means it is there; otherwise its change is awaited.
  if (mModel->cardid != infoCard->id) return Play();
  On(mModel->cardid, [this] { Play(); });
}

void PanelAdvancedReturnBox::Play() {
  // A further change of `cardid` must not ask and play again.
  if (!std::exchange(hasPlay, true)) AskAttributes();
}

// --- The awakening

void PanelAwakeningReturnBox::OnSetArgs(const Args& args) {
  if (TakeCard(args)) AskAttributes();
}

void PanelAwakeningReturnBox::OnAttributes(int red, int atk) {
  sparks->SetActive(true);
  if (const QualityInfo* quality = infoCard->qualityInfo()) {
    // The colour belongs to the quality before the awakening, as `infoCard` is the old row.
    sparks->GetOrAttach<AwakenEffMgr>().SetColor(quality->color);
  }
  After(kSparksFirst, [=, this] {
    // Comes before `Reveal`, so that the added rows are registered when the effect plays.
    AddGains();
    Reveal(red, atk, true);
  });
}

void PanelAwakeningReturnBox::AddGains() {
  if (const SkillInfo* skill = AwakenedSkill(*infoCard, *mModel->cardInfo)) {
    skillName->SetText(skill->name);
    ResourceMgr::SetUISprite(skillIcon, ResourceType::IconSkill, skill->pic);
    mPlayAttributeChangeEffects->AddListItem(*skillRow);
  } else {
    // Without a new skill, the stone's row takes the skill's place and leaves no gap.
    stoneRow->SetPosition(skillRow->Position());
  }
  if (AwakensStoneSlot(*infoCard, *mModel->cardInfo)) {
    mPlayAttributeChangeEffects->AddListItem(*stoneRow);
  }
}

}  // namespace game
