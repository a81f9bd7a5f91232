#include "features/rewards/welfare/PanelCumulativeNum.h"

#include "app/assets/ResourceMgr.h"
#include "app/text/PackedItems.h"
#include "app/tools/OrderBy.h"
#include "player/model/Unlock.h"
#include "ui/common/LogicController.h"

namespace game {
namespace {

constexpr size_t kMostCountedRewards = 3;

void LogMissingCounts(int replyId) {
  Log::Warn(Format("SceneCumulativeNum.OnReceiveData,空回包！, resId ={0}", replyId));
}

}  // namespace

void PanelCumulativeNum::OnInitDone() {
  pages.OnClick([this](SideItem& item) {
    if (item.index != page) SelectPage(item.index);
  });
  server.OnAny(Msg::ResgetCountNumInfo_Pb,
               [this](const Resgetcountnuminfo_Pb* reply, const Answer& answer) {
                 reply ? TakeTargets(*reply) : LogMissingCounts(answer.id);
               });
  server.OnAny(Msg::ResdoGetReward_Pb, [this](const Rescommon_Pb* reply, const Answer& answer) {
    if (!reply) return LogMissingCounts(answer.id);
    const auto& asked = answer.Asked<Reqgetcountnumreward_Pb>();
    if (IsNoRefusal(*reply)) MarkClaimed(asked.e_type(), asked.num());
  });
  AskEachDay([this] {
    OnSetArgs(args());
    OnShowDone();
  });
}

void PanelCumulativeNum::OnSetArgs(const Args& args) {
  const ActivityView activity(args, ActivityId::TotalTimes);
  closing = activity.End();
  time->SetText(activity.Period("yyyy/MM/dd HH:mm", "—"));
}

void PanelCumulativeNum::OnShowDone() { server.Send(Msg::ReqgetCountNumInfo_Pb); }

void PanelCumulativeNum::TakeTargets(const Resgetcountnuminfo_Pb& reply) {
  kinds.clear();
  for (const Actcountnuminfo& record : reply.actcountnuminfo()) {
    auto kind = std::ranges::find(kinds, record.e_type(), &Kind::e_type);
    if (kind == kinds.end()) {
      const auto info = ActivityCountNumInfoList::GetInfoByCondition(record.e_type());
      kind = kinds.insert(kind, {record.e_type(), info.value_or(ActivityCountNumInfo()), {}});
    }
    Items reward = ParseLetteredItems(record.reward());
    reward.resize(std::min(reward.size(), kMostCountedRewards));
    const auto unclaimed = record.user_num() >= record.num() ? Target::doReward : Target::goScene;
    kind->targets.push_back({record.num(), record.user_num(), std::move(reward),
                             record.is_use() == 1 ? Target::overReward : unclaimed});
  }
  pages.Show(&kinds, [this](SideItem& item, const Kind& kind) {
    item.Show(kind.info.desc, item.index == page);
  });
  SelectPage(0);
}

void PanelCumulativeNum::SelectPage(int index) {
  page = index;
  pages.Refresh();
  ShowTargets();
}

void PanelCumulativeNum::ShowTargets() {
  hasClaim = std::ranges::any_of(kinds, [](const Kind& one) {
    return std::ranges::count(one.targets, Target::doReward, &Target::butType) > 0;
  });
  SetRewardDot(hintCumulativeNum, hasClaim);
  Kind kind = page < std::ssize(kinds) ? kinds[size_t(page)] : Kind();
  std::ranges::stable_sort(kind.targets, OrderBy(Desc(&Target::butType), Asc(&Target::num)));
  rows.Show(kind.targets,
            [this, kind](ItemCumulativeNum& row, const Target& one) { Fill(row, kind, one); });
}

void PanelCumulativeNum::Fill(ItemCumulativeNum& row, const Kind& kind, const Target& target) {
  const ClaimState state =
      ClaimStateOf(target.butType == Target::doReward, target.butType == Target::overReward);
  row.Show(kind.info.name, target.reward, state,
           [this, e_type = kind.e_type, num = target.num] { Claim(e_type, num); });
  row.icoSprite->SetSpriteName(kind.info.pic);
  row.numLabel->SetText(Format("{0}/{1}", target.user_num, target.num));
  row.paleButton->SetActive(false);
  row.btnGo->SetActive(state == ClaimState::Locked && !kind.info.go_show.empty());
  row.OnTap(row.btnGo, [this, info = kind.info] { GoAndDo(info); });
}

void PanelCumulativeNum::GoAndDo(const ActivityCountNumInfo& info) {
  if (!CheckUnlock(info.unlock_id, true)) return;
  GetLogic<LogicController>().ExecuteController(info.go_show);
}

void PanelCumulativeNum::Claim(const std::string& e_type, int num) {
  Reqgetcountnumreward_Pb request;
  request.set_num(num);
  request.set_e_type(e_type);
  server.Send(Msg::ReqdoGetReward_Pb, request);
}

void PanelCumulativeNum::MarkClaimed(const std::string& e_type, int num) {
  const auto kind = std::ranges::find(kinds, e_type, &Kind::e_type);
  if (kind == kinds.end()) return;
  const auto target = std::ranges::find(kind->targets, num, &Target::num);
  if (target == kind->targets.end()) return;

  target->butType = Target::overReward;
  CreditAndShow(target->reward, {ItemType::GeneralSoul});
  ShowTargets();
}

}  // namespace game
