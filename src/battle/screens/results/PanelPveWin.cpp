/*
 * Settles a won stage along two paths that run side by side. Settle starts the star animation and
 * reports the result; the animation ends by sliding in the sheet with the buttons, while the
 * answer fills in the rewards and updates the player's models whenever it comes. Both ways out,
 * returning and fighting again, meet in OnEnd, which passes `end` to the onWin hook before the
 * battle is closed.
 */
#include "battle/screens/results/PanelPveWin.h"

#include "app/sound/SoundMgr.h"
#include "battle/LogicPlayer.h"
#include "battle/model/kinds/BattleKind.h"
#include "battle/screens/Player.h"
#include "engine/widgets/scrolling/DragScroll.h"
#include "features/campaign/model/PveModel.h"
#include "features/star_mansion/model/KingRichesModel.h"
#include "net/messages/Campaign.pb.h"
#include "player/model/CreditPlayer.h"
#include "player/model/UserModel.h"
#include "ui/common/HoldTouches.h"

namespace game {
namespace {

constexpr TextId kNoFightsLeft{4174}, kFirstVipLevel{21001};

}  // namespace

void PanelPveWin::OnInitDone() {
  OnSettled("BtnReturn", [this] { OnEnd({}); });
  OnSettled("BtnChallenge", [this] { FightAgain(); });
}

void PanelPveWin::Settle(Player& battle, const Args& args) {
  const PlayerData& data = battle.playerData;
  stageId = args.Int(0);
  // PlayStarAnimation uses this as the bound for its indexes, so it must not exceed the stars on
  // the panel.
  star = std::clamp(args.Int(1), 0, stars.Count());
  btnChallenge->SetActive(data.kind().againAfterWin &&
                          !(data.pveStageInfo && data.pveStageInfo->isOnce));
  awaitsReply = data.kind().awaitsEnd;
  Start([this] { return PlayStarAnimation(); });
  // The type is copied into the callback, so the later answer does not have to reach back into the
  // battle's data.
  ReportEnd(stageId, [this, type = data.type](const BattleEnd* answer) { TakeEnd(answer, type); });
}

/// Each piece starts its own tween when it is shown.
Routine PanelPveWin::PlayStarAnimation() {
  constexpr float kVerdictSeconds = 0.4f;
  // With no stars there is nothing to wait for, and the sheet slides in at once.
  if (star > 0) co_await RealSeconds(kVerdictSeconds);
  for (int i = 0; i < star; ++i) {
    stars[i]->SetActive(true);
    co_await RealSeconds(stars[i]->Get<Tween>()->Duration());
    starEffects[i]->SetActive(true);
    Service<SoundMgr>().PlaySound(Format("UI/Click_ActiveSkill2_{0}", i + 1));
  }
  const Ref<Tween> slide = Tween::Find(*mInfoSprite, TweenKind::Position);
  slide->SetEnabled(true);
  HoldTouches(slide->Duration());  // it brings the buttons
  co_await RealSeconds(slide->Duration());
  // The guide gets the buttons only now, when they have reached their final place.
  guideBack.Bind(btnReturn);
  guideChallenge.Bind(btnChallenge);
}

// --- The server's answer

void PanelPveWin::TakeEnd(const BattleEnd* answer, PlayerType type) {
  if (!answer) return EndPlayer();
  end = *answer;
  // From here on the result is known, and `end` holds what onWin will be given.
  awaitsReply = false;
  UpdateReward(end.rewards);
  CreditPlayer(end.rewards, {ItemType::GeneralSoul});  // no news of the server tells of souls
  GetModel<KingRichesModel>().Credit(end.rewards);
  const bool isElite = KindOf(type).lineUp == CorpsType::ELITES;
  if (end.resendwar_Pb && !isElite) PassStage(*end.resendwar_Pb);
}

void PanelPveWin::PassStage(const Resendwar_Pb& reply) const {
  PveModel& campaign = GetModel<PveModel>();
  campaign.UnlockPart({reply.part().begin(), reply.part().end()});
  campaign.PassStage(stageId);
  // Without a stage in the reply there is nothing to announce, and reply.stage(0) below needs at
  // least one. The VIP step is skipped as well.
  if (reply.stage().empty()) return;
  TellGuide("PassStage", stageId);
  TellGuide("UnlockStage", reply.stage(0));
  UserModel& user = GetModel<UserModel>();
  if (user.vipLv == 0 && stageId == DBConfig::GetInt("vip1_need_stage")) {
    user.vipLv = 1;
    Warn(kFirstVipLevel);
  }
}

void PanelPveWin::UpdateReward(const Items& items) {
  constexpr size_t kOneLine = 6;
  constexpr float kAboveOneLine = 84;
  rewards.Show(items);
  if (!rewards.View()) return;
  for (const Ref<Object>& cell : rewards.View()->GetItemList()) cell->GetOrAttach<DragScroll>();
  // Six items still count as one line and are centred, with the heading moved to suit; a seventh
  // makes the list start from the top.
  const bool isOneLine = items.size() <= kOneLine;
  scrollView->contentPivot = isOneLine ? Pivot::Center : Pivot::Top;
  if (isOneLine) {
    Object& heading = *mInfoSprite->Find("Heading");
    heading.SetPosition({heading.Position().x, kAboveOneLine, 0});
  }
  scrollView->ResetPosition();
}

// --- Leaving

void PanelPveWin::FightAgain() {
  const Ref<Player> battle = LogicPlayer::player();
  if (!battle) return EndPlayer();
  PlayerData again = battle->playerData.Clone();
  again.pveTalk = false;
  // The next fight carries the better result: 2 stars now after 3 before stay 3.
  again.pveStar = std::max(again.pveStar, star);
  // The count goes up only for a PveBiography battle, and the raised value travels with the copy.
  // With a maxNum of 3, a warNum of 2 becomes 3, so no fight is left and the panel leaves as if by
  // return.
  if (again.type == PlayerType::PveBiography && ++again.warNum >= again.pveStageInfo->maxNum) {
    Warn(kNoFightsLeft);
    return OnEnd({});
  }
  OnEnd(std::move(again));
}

void PanelPveWin::OnEnd(std::optional<PlayerData> again) {
  // The hook runs before EndPlayer because it may still ask the battle.
  if (onWin) RunHook([&] { onWin(end, again.has_value()); });
  EndPlayer(std::move(again));
}

}  // namespace game
