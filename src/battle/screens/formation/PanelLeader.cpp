/*
 * Shows the cards of a line-up, lets one be tapped as its leader, and previews that leader's
 * effect and opening balls. A tap goes through SetCorpsLeader, which changes only the marks, the
 * texts and chosenCard. The line-up itself is touched in OnClickDone alone, so BtnClose drops the
 * choice.
 */
#include "battle/screens/formation/PanelLeader.h"

#include "battle/LogicCorps.h"
#include "battle/model/BattleConstants.h"
#include "battle/screens/RoundHead.h"
#include "cards/model/CardLibraryModel.h"

namespace game {
namespace {

constexpr TextId<2> kLeaderEffect{1005};
constexpr int kLeaderHelp = 10;

}  // namespace

void PanelLeader::OnInitDone() {
  OnButton("BtnClose", [this] { Close(); });
  OnButton("BtnDone", [this] { OnClickDone(); });
  OnButton("BtnHelp", [] {
    PanelMgr::GetInstance().ShowPanelInLayer(PanelName::PanelHelp, LayerType::PanelUpperPlayer,
                                             Args(kLeaderHelp));
  });
}

void PanelLeader::OnSetArgs(const Args& args) {
  corpsModel = args.Get<CorpsModel>(0);
  cards.clear();
  if (!corpsModel) return;
  for (const CorpsMember& member : corpsModel->corpsMembers()) {
    // Members whose card is not in the library are skipped, so cards can be shorter than the
    // line-up.
    if (auto card = GetModel<CardLibraryModel>().GetCard(member.cardIndex)) cards.push_back(card);
  }
  // The code below needs at least one card: it dereferences the best one and may take the front.
  if (cards.empty()) return;
  cardItems.Show(cards, [this](Slot& slot, const CardRecord& card) {
    LogicCommon::CreateCommonCard(*slot.card, {}, *card);
    slot.GetObject().SetName(Format("Slot{0}", slot.index));
    slot.leaderIcon->SetActive(card->id == corpsModel->leaderCard);
    SetTap(slot, [this, id = card->id] { SetCorpsLeader(id); });
  });
  // Of equal qualities the first wins: 4, 5, 5 gives index 1. The rows must have been shown by
  // now, as the tutorial's button is bound to one of them.
  const auto best = std::ranges::max_element(
      cards, {}, [](const CardRecord& card) { return card->cardInfo->quality; });
  guideBest.Bind(cardItems[int(best - cards.begin())].GetObject());
  // Without a leader the first card is chosen beforehand, so Done can appoint it without a tap.
  SetCorpsLeader(corpsModel->leader() ? corpsModel->leaderCard.Get() : cards.front()->id);
}

// Goes through all slots, so the old mark goes out as the new one lights up; only the chosen card
// reaches the label and the balls.
void PanelLeader::SetCorpsLeader(int cardIndex) {
  chosenCard = cardIndex;
  for (int i = 0; i < int(cards.size()); ++i) {
    const CardModel& card = *cards[size_t(i)];
    cardItems[i].leaderSelected->SetActive(card.id == cardIndex);
    if (card.id != cardIndex) continue;
    leaderEffectLabel->SetText(Text(kLeaderEffect, card.generalInfo->name,
                                    NumberText(BattleConstants::Get().leaderWeightForSkillLaunch)));
    UpdateSkillBalls(card);
  }
}

/// Shows the leader's balls in the order in which the fight makes them.
void PanelLeader::UpdateSkillBalls(const CardModel& leader) {
  using enum BallKind;
  const auto counts =
      BattleConstants::Get().SetInitSkillCount(leader.cardInfo->rebirth, leader.cardInfo->quality);
  std::vector<BallKind> row;
  const auto add = [&](int count, BallKind kind) {
    // The clamp also stops a negative count from turning into a huge size_t.
    row.insert(row.end(), size_t(std::clamp(count, 0, BattleConstants::kInitialBalls)), kind);
  };
  // The last of the second balls is added apart, as it carries no link and a plus follows it.
  // Counts of 2 second, 1 first and 1 random give Second, LastSecond, Plus, First, Random. With no
  // second balls the -1 is clamped to 0 and the plus is left out too.
  add(counts.count2 - 1, Second);
  if (counts.count2 > 0) row.insert(row.end(), {LastSecond, Plus});
  add(counts.count1, First);
  add(counts.countRandom, Random);
  skillBalls.Show(row, [&](Ball& ball, BallKind kind) {
    ball.second->SetActive(kind == Second || kind == LastSecond);
    ball.link->SetActive(kind == Second);
    ball.plus->SetActive(kind == Plus);
    ball.first->SetActive(kind == First);
    ball.random->SetActive(kind == Random);
    ball.icon->GetObject().SetActive(kind != Plus && kind != Random);
    ShowRoundHead(*ball.icon, *leader.generalInfo);
  });
}

void PanelLeader::OnClickDone() {
  // Without a line-up, a choice or a change there is nothing to save, and the panel just closes.
  if (corpsModel && chosenCard != 0 && chosenCard != corpsModel->leaderCard) {
    // Elites have their own request and are tested first; of the rest, a local line-up is changed
    // directly and others go through the server.
    if (corpsModel->type == CorpsType::ELITES) {
      GetLogic<LogicCorps>().ReqSetEliteLeader(chosenCard);
    } else if (corpsModel->isLocal()) {
      corpsModel->SetCorpsLeader(chosenCard);
    } else {
      GetLogic<LogicCorps>().ReqSetLeader(chosenCard, corpsModel->type);
    }
  }
  Close();
}

}  // namespace game
