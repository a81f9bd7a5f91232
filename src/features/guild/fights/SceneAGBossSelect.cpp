#include "battle/model/units/NpcInfo.h"
#include "cards/model/GeneralInfo.h"
#include "features/guild/fights/BossViews.h"
#include "features/guild/model/UnionLvInfo.h"
#include "features/shared/players/PlayerHead.h"
#include "ui/tips/PressTips.h"

namespace game {
namespace {

constexpr TextId kCallTitle{3023}, kOnlyManagersCall{3024}, kBossCalled{3027};
constexpr TextId<1> kBossNeedsGuildLevel{3025};

struct BossRow : Row {
  PlayerHead head{this, "Head"};
  Part<Object> lock{this, "Lock"};
};

/// The scene in which the leader or a deputy calls a boss while no other is up. Argument 0: a
/// `Resunionnoboss_Pb`.
class SceneAGBossSelect final : public GuildScene {
 public:
  static constexpr SceneSpec spec =
      SpecOf(SceneType::SceneAGBossSelect, "Game/ArmGroup/ArmGroupBoss/SceneAGBossSelect");

 private:
  static constexpr ShortRule kActionForm{9999, Suffix199};
  static constexpr double kUntilBossIsUp = 0.3;

  void OnInitDone() override {
    ShowTitle(Text(kCallTitle));
    WireAuctionButton(*this, *btnAuction);
    OnButton("BtnUse", [this] { Call(); });
    list.OnClick([this](BossRow& row) { Select(row.index); });
    server.On(Msg::Resunionhaveboss_Pb, [this](const Resunionhaveboss_Pb& boss) {
      settings.recorder = false;
      SwitchTo(SceneType::SceneAGBoss, boss);
    });
  }

  void OnSetArgs(const Args& args) override {
    noBoss = args.Value<Resunionnoboss_Pb>(0);
    const int most = Find<UnionLvInfo>(noBoss.lv()).value_or(UnionLvInfo()).max_acion;
    action.Tell(noBoss.action());
    action.Words().SetText(Format("{0}/{1}", ShortNumber(noBoss.action(), kActionForm),
                                  ShortNumber(most, kActionForm)));
    list.Show(&bossInfos, [this](BossRow& row, const UnionBossInfo& boss) {
      const NpcInfo* npc = NpcInfoList::GetNpcInfo(boss.npcid);
      const auto general = npc ? GeneralInfoList::GetGeneralInfoById(npc->g_id) : nullptr;
      row.head.Show(general ? general->pic : 0, npc ? npc->quality : 0, false);
      row.lock->SetActive(noBoss.lv() < boss.need_union_lv);
    });
    if (!bossInfos.empty()) Select(0);
  }

  void OnHideDone() override { armModel.HadBoss = ArmGroupModel::kHintSeen; }

  void Select(int row) {
    const UnionBossInfo& boss = bossInfos.at(size_t(row));
    list.Select(row);
    details.Show(boss);
    const bool mayCall = IsManager(ArmPost(noBoss.manage()));
    const bool hasLevel = noBoss.lv() >= boss.need_union_lv,
               canPay = noBoss.action() >= boss.need_action;
    btnUse->SetActive(mayCall);
    SetUsable(*btnUse, "btn_1", hasLevel && canPay);
    tips->SetText(!mayCall   ? Text(kOnlyManagersCall)
                  : hasLevel ? ""
                             : Text(kBossNeedsGuildLevel, boss.need_union_lv));
    need->SetActive(mayCall && hasLevel);
    needCount->SetText(RedUnless(canPay, NumberText(boss.need_action)));
    // The figure takes the longest, so it gets a frame of its own.
    figureSoon = After(0, [this, &boss] { figure.Show(boss, false); });
  }

  void Call() {
    if (list.Selected() < 0) return;
    server.Ask(Msg::Reqcallboss, OnlyId(bossInfos.at(size_t(list.Selected())).id),
               [this](const Rescommon_Pb& reply) {
                 if (!IsGranted(reply)) return;
                 Done(kBossCalled);
                 After(kUntilBossIsUp, [this] { server.Send(Msg::ReqgetUnionBoss); });
               });
  }

  Resunionnoboss_Pb noBoss;
  const std::vector<UnionBossInfo> bossInfos = All<UnionBossInfo>();
  engine::Call figureSoon;
  CurrencyBox action{this, "UnionAction/Count", ItemType::UnionAction};
  List<BossRow> list{this, "PanelMove/Warp", {.marker = "PanelMove/Select"}};
  BossDetails details{this, "BossInfo"};
  BossFigure figure{this, "Figure"};
  Part<Object> btnUse{this, "BtnUse"}, btnAuction{this, "BtnAuction"}, need{this, "Need"};
  Part<Label> tips{this, "Tips"}, needCount{this, "Need/Count"};
};

}  // namespace

void AddGuildBossCall(Screens& screens) { screens.Add<SceneAGBossSelect>(); }

}  // namespace game
