/*
 * Uses up chosen cards to raise the stars of one card. OnSetArgs finds the card and asks for its
 * stats; the answer fills the figures through InitData and then the list through getHeroData. Taps
 * and the quick choice change selectCM, after which the tiles and the experience bar are drawn
 * again. StarUp sends the choice; its answer writes the new stars to the card and asks for the
 * stats once more, which renews the whole screen.
 */
#include "cards/growth/SceneCardStarUp.h"

#include "cards/CardRequests.h"
#include "cards/model/CardLibraryModel.h"
#include "cards/model/CardTexts.h"
#include "cards/model/choosing/CardBagRules.h"
#include "cards/model/growth/GeneralStarLvInfo.h"

namespace game {
namespace {

constexpr TextId kStarUpTitle{4434}, kHasAllStars{4378};
constexpr TextId<1> kBeginsAtStar{4435};
constexpr int kQuickStarCards = 5;

/// All zeros for a star level without a row.
GeneralStarLvInfo StarRow(int star) {
  return GeneralStarLvInfoList::GeneralStarLvInfBylv(star).value_or(GeneralStarLvInfo());
}

/// The star experience that a card gives.
int CountStrExp(const CardModel& card) {
  // With a star_exp of 10 and a count_exp of 50 in its star row, a card gives 60.
  return card.cardInfo->star_exp + StarRow(card.star).count_exp;
}

std::string Percent(float value) { return NumberText(value) + "%"; }

}  // namespace

void SceneCardStarUp::OnInitDone() {
  OnButton("BtnComposition", [this] { StarUp(); });
  OnButton("BtnChoose", [this] { QuickSelect(); });
  wrap.OnClick([this](CardItem& tile) { onClickHeroItem(tile); });
}

void SceneCardStarUp::OnSetArgs(const Args& args) {
  if (!TakeCard(args, Text(kStarUpTitle), "未传入卡牌的记录ID")) return;
  // A first value from the store, so that IsAtTop has something to go by until the server's stats
  // arrive.
  star = mModel->star;
  AskAttributes();
}

void SceneCardStarUp::AskAttributes() {
  server.Ask(Msg::Reqgetgeneralinfo_Pb, StatsRequest(mModel->id), [this](auto& reply) {
    InitData(reply.generalinfo_pb());
    getHeroData();
  });
}

// --- What is shown

void SceneCardStarUp::InitData(const Generalinfo_Pb& stats) {
  // Set first, because NextStar and ShowBonus read it. At the highest star both rows below are the
  // same one.
  star = stats.star();
  const GeneralStarLvInfo now = StarRow(star), next = StarRow(NextStar());
  level->SetText(stats.lv());
  power->SetText(mModel->score());
  hp->SetText(stats.red());
  attack->SetText(stats.atk());
  priority->SetText(now.count_priority_add);

  // The setting lists the stars at which attack, health and priority bonuses begin. With 1|3|5, a
  // card of two stars shows its attack bonus, and for the other two the star they start from.
  const TextParts unlocks(DBConfig::GetString("general_star_unlock"), '|');
  ShowBonus(attackBonus, unlocks.Int(0), Percent(now.count_atk_add), Percent(next.count_atk_add));
  ShowBonus(hpBonus, unlocks.Int(1), Percent(now.count_red_add), Percent(next.count_red_add));
  ShowBonus(priorityBonus, unlocks.Int(2), NumberText(now.count_priority_add),
            NumberText(next.count_priority_add));

  const CardInfo& row = *mModel->cardInfo;
  starCount->SetText(Format("{0}/{1}", mModel->star, row.max_star));
  nowFace->GetOrAttach<CardItem>().InitData(row, mModel->lv, mModel->star);
  nextFace->GetOrAttach<CardItem>().InitData(row, mModel->lv, mModel->star + 1);
  updateExp();
}

void SceneCardStarUp::ShowBonus(Bonus& bonus, int fromStar, const std::string& now,
                                const std::string& next) {
  bonus.now->SetText(star < fromStar ? Text(kBeginsAtStar, fromStar) : now);
  bonus.next->SetText(next);
  bonus.next->GetObject().SetActive(star >= fromStar);
}

void SceneCardStarUp::getHeroData() {
  allCms =
      GetModel<CardLibraryModel>().GetCardByGidAndUniversal(mModel->id, mModel->cardInfo->g_id);
  noCards->SetActive(allCms.empty());
  wrap.Show(allCms, [this](CardItem& tile, const CardRecord& card) {
    tile.InitData(*card);
    tile.ShowWeapon(card->weapon_id);
    tile.SetIsHadUp(card->InCorps());
    tile.SetSelect(IsSelected(card));
  });
}

void SceneCardStarUp::updateExp() {
  chosenCount->SetText(int(selectCM.size()));
  // At the highest star there is nothing left to fill, and StarRow is not asked.
  if (IsAtTop()) return progress.Show(0, 0);
  // Adds what the chosen cards would give to what the card holds: 30 held and two cards worth 60
  // each show 150. The sum is passed on even if it exceeds the need.
  int exp = mModel->starExp;
  for (const CardRecord& card : selectCM) exp += CountStrExp(*card);
  progress.Show(exp, StarRow(NextStar()).need_exp);
}

// --- Choosing

void SceneCardStarUp::onClickHeroItem(const CardItem& tile) {
  if (IsAtTop()) return PanelMgr::GetInstance().Alert(Text(kHasAllStars));
  const CardRecord card = GetModel<CardLibraryModel>().GetCard(tile.recordId);
  if (!card) return;
  // The erase is also the test: a chosen card is removed, and only a count of 0 adds it, so a tap
  // cannot list it twice.
  if (std::erase(selectCM, card) == 0) selectCM.push_back(card);
  wrap.Refresh();
  updateExp();
}

void SceneCardStarUp::QuickSelect() {
  if (IsAtTop()) return PanelMgr::GetInstance().Alert(Text(kHasAllStars));
  for (const CardRecord& card : allCms) {
    // Cards tapped earlier count towards the limit: with 3 chosen at most 2 are added, with 5 or
    // more none.
    if (std::ssize(selectCM) >= kQuickStarCards) break;
    if (card->IsIdle() && !IsSelected(card)) selectCM.push_back(card);
  }
  wrap.Refresh();
  updateExp();
}

void SceneCardStarUp::StarUp() {
  if (selectCM.empty()) return;
  const auto isPrecious = [](const CardRecord& card) { return IsPrecious(*card); };
  // One precious card in the choice is enough to ask first.
  if (std::ranges::any_of(selectCM, isPrecious)) {
    return Confirm(Text(kAskUseUpPrecious), [this] { Send(); });
  }
  Send();
}

void SceneCardStarUp::Send() {
  Reqaddgeneralexp_Pb request;
  request.set_id(mModel->id);
  for (const CardRecord& card : selectCM) request.add_use_ids(card->id);
  // The stars are counted from now: the store may hear of the new ones before this answer.
  server.Ask(Msg::reqaddgeneralstarexp, request,
             [this, request, stars = mModel->star](auto& reply) {
               // The captured request names the cards that were sent, whatever is chosen by now.
               // They leave the store before AskAttributes, because its reply rebuilds the list
               // from there.
               RemoveUsed(request);
               selectCM.clear();
               allCms.clear();
               // Assigned, not added: with 2 stars at sending and an add_lv of 1 the result is 3,
               // even if the store already says 3.
               mModel->star = stars + reply.add_lv();
               mModel->starExp = reply.exp();
               Replay(*effect);
               AskAttributes();
             });
}

}  // namespace game
