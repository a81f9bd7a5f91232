#include "app/text/OutcomeTexts.h"
#include "app/text/UnitTexts.h"
#include "battle/BattleRun.h"
#include "battle/LogicPlayer.h"
#include "features/pvp/LogicBestKing.h"
#include "features/pvp/ladder/LadderResults.h"
#include "features/pvp/model/LadderRules.h"
#include "features/pvp/model/ServerSuffix.h"
#include "features/shared/players/LineUpHeads.h"
#include "features/shared/players/PlayerHead.h"
#include "login/model/SDKInterface.h"
#include "net/ToItems.h"
#include "net/messages/Arena.pb.h"
#include "player/LogicUser.h"
#include "player/model/PropWarehouseModel.h"
#include "player/model/UserModel.h"
#include "ui/items/Rewards.h"

namespace game {
namespace {

constexpr TextId kLadderTitle{4058};

constexpr int kLadderHelp = 7, kPromotionFights = 3;

/// One of the ladder's best, with the way to pay him homage.
class ItemMaxPower final : public Row {
 public:
  void InitItem(const Mssbest& data) {
    title.Show(data.title());
    nameLb->SetText(data.name() + GetServerSuffix(data.pname(), data.sname()));
    powerLb->SetText(data.score());
    head.Show(CardIds(data.mem()));
    const bool isHonored = GetModel<BestKingModel>().CheckHasWorshipByUid(data.uid());
    SetLook(btn, "btn_2", isHonored ? ButtonLook::Disabled : ButtonLook::Normal);
    OnTap(btn, [uid = data.uid()] { Open(PanelName::PanelBestKingWorship, uid); });
  }

 private:
  PlayerTitle title{this, "Icon"};
  Part<Label> nameLb{this, "Name"};
  Part<Label> powerLb{this, "Power"};
  LineUpHeads head{this, "Head"};
  Part<Object> btn{this, "Btn"};
};

/// One fight of a promotion challenge: whom it was against and how it ended, or a question mark.
class PromotionFight final : public Row {
 public:
  /// Shows an entry "npc:name:won".
  void Show(const TextParts& entry) {
    const auto npc = entry.Count() >= 2 ? Find<BestKingNpcInfo>(entry.Int(0)) : std::nullopt;
    unknown->SetActive(!npc);
    info->SetActive(npc.has_value());
    if (!npc) return;
    name->SetText(entry.Text(1) + OwnServerSuffix());
    win->SetActive(entry.Text(2) == "1");
    fail->SetActive(entry.Text(2) != "1");
    integral->SetText(npc->credit);
    power->SetText(npc->score);
    head.Show(ToInt(npc->pic), npc->pic_qua, false);
  }

 private:
  Part<Object> unknown{this, "Unknow"};
  Part<Object> info{this, "Info"};
  Part<Label> name{this, "Info/Name"};
  Part<Object> win{this, "Info/Win"};
  Part<Object> fail{this, "Info/Fail"};
  Part<Label> integral{this, "Info/Integral"};
  Part<Label> power{this, "Info/Power"};
  PlayerHead head{this, "Info/Head"};
};

/// The ladder: the player's tier or his challenge for the next one, beside the best of all zones.
class SceneBestKing final : public SceneBase {
 public:
  static constexpr SceneSpec spec{
      .type = SceneType::SceneBestKing, .skin = "Game/BestKing/SceneBestKing", .music = kPvpMusic};

 private:
  void OnInitDone() override {
    secondUpdateEnabled = true;
    LogicCommon::CreateSceneTopTitle(*skin(), Text(kLadderTitle), kLadderHelp);
    OnButton("BtnAdd", [] { Open(PanelName::PanelItemSkip, ItemType::Prop, LadderProp().id); });
    OnButton("Btn1", [] { Open(PanelName::PanelBestKingLvRank); });
    OnButton("Btn2", [] { Open(PanelName::PanelBestKingWarLog); });
    OnButton("Btn3", [] { Open(PanelName::PanelBestKingReward); });
    OnButton("Btn4", [] { SwitchTo(SceneType::SceneBestKingMall); });
    OnButton("BtnChallenge", [this] { Challenge(); });

    On(model.multsportsInfo, [this](const Resmultsports_Pb& res) { Show(res); });
    On(model.atkNumBought, [this] {
      Done(kPurchaseMade);
      ShowAttempts();
    });
    On(model.startWar, [this](std::string uid, bool isNpc) { StartFight(uid, isNpc); });
    On(model.endWar, [this](const Resmultsportsendwar_Pb& res) { TakeEnd(res); });
    On(model.getrankreward, [](const Resmultsportsgetreward_Pb& res) {
      const Items reward = BestKingRewardList::RewardOf(res.s_lv(), res.rank());
      CreditHonor(reward);
      if (!reward.empty()) ShowRewards(reward);
    });
    On(model.worshipped, [this](const Reqmultsportsworship_Pb& asked) {
      model.AddWorship(asked.uid());
      wrap.Refresh();
    });
    On(user.honor, [this] { honor.Show(user.honor); });
    On(bag.UpdateFinish, [this] { ShowAttempts(); });
    On(GetLogic<LogicUser>().onNewDay, [this] {
      if (!LogicPlayer::player()) return logic.getMultSports();
      model.atkNum = 0;
      ShowAttempts();
      isOfYesterday = true;
    });
  }

  void OnSetArgs(const Args&) override {
    logic.getHonor();
    logic.getMultSports();
    honor.Show(user.honor);
  }

  // --- What it shows

  void Show(const Resmultsports_Pb& res) {
    isRise = res.up_status() == 1;
    currentLv = res.s_lv();
    endTime = isRise ? res.up_end_time() : 0;
    hint->SetActive(res.mssbest().empty());
    wrap.Show(res.mssbest(), [](ItemMaxPower& row, const Mssbest& best) { row.InitItem(best); });
    own->SetActive(!isRise);
    promotion->SetActive(isRise);
    isRise ? ShowPromotion(res.up_atk_info()) : ShowStanding(res);
    if (res.have_reward() == 1) logic.getReward();
  }

  void ShowStanding(const Resmultsports_Pb& res) {
    ShowRecord(res.credit(), res.rank(), res.win_num());
    powerNum->SetText(res.score());
    ShowAttempts();
  }

  void ShowRecord(int credit, int rank, int wins) {
    integralLbl->SetText(CreditText(credit, currentLv));
    rankNum->SetText(rank);
    winNum->SetText(wins);
    if (const auto tier = Find<BestKingLvInfo>(currentLv)) {
      lvTitle->SetText(tier->pic2);
      emblem->SetPath(tier->EmblemPath());
    }
  }

  void ShowPromotion(const std::string& up_atk_info) {
    warName->SetText(Text(kPromotionTo, TierName(currentLv + 1)));
    const TextParts entries(up_atk_info, '|');
    for (int i = 0; i < kPromotionFights; ++i) {
      Row::For<PromotionFight>(*promotionFights[i], i).Show(TextParts(entries.Text(i), ':'));
    }
    if (endTime - ServerNow() > 0) OnSecondUpdate();
  }

  void OnSecondUpdate() override {
    if (endTime < 1) return;
    const int64_t left = endTime - ServerNow();
    endTimeLabel->SetText(left > 0 ? ClockText(left) : Text(kIsOver));
    if (left > 0) return;
    endTime = 0;
    logic.getMultSports();
  }

  int FreeAttempts() const { return DBConfig::GetInt("mult_sports_free_atk_num") - model.atkNum; }

  void ShowAttempts() {
    const ItemData prop = LadderProp();
    const int owned = bag.GetPropNum(prop);
    freeLbl->SetActive(FreeAttempts() > 0);
    costLbl->SetActive(FreeAttempts() < 1);
    freeTimes->SetText(FreeAttempts());
    costTimes->SetText(Format("{0}/{1}", owned, prop.num));
    costTimes->SetColor(owned >= prop.num ? Color{1, 1, 1} : Color{1, 0, 0});
    LogicItem::SetItemSprite(*propIcon, prop);
  }

  // --- Fights

  void Challenge() {
    const ItemData prop = LadderProp();
    if (isRise) {
      Open(PanelName::PanelBestKingRiseChoose, endTime);
    } else if (FreeAttempts() < 1 && bag.GetPropNum(prop) < prop.num) {
      Open(PanelName::PanelShortcutShop, prop.id, prop.type, prop.num);
    } else {
      Open(PanelName::PanelBestKingChallengeChoose);
    }
  }

  void StartFight(const std::string& uid, bool isNpc) {
    PlayerData battle(PlayerType::BestKing, kDuelGround);
    battle.bestKingAtkUid = uid;
    battle.bestKingIsNpc = isNpc;
    if (const auto npc = isNpc ? Find<BestKingNpcInfo>(ToInt(uid)) : std::nullopt) {
      battle.bestKingNpcInfo = std::make_shared<const BestKingNpcInfo>(*npc);
    }
    const auto dropOffer = [this] {  // it is out of date, and so may be his standing
      CloseRivalChoice();
      logic.getMultSports();
    };
    const auto catchUp = [this] {
      if (std::exchange(isOfYesterday, false)) logic.getMultSports();
    };
    fight.Start(std::move(battle), {.over = [this](bool won) { Report(won ? Won : Lost); },
                                    .broken = [this] { Report(Broken); },
                                    .refused = dropOffer,
                                    .closed = catchUp});
  }

  static void CloseRivalChoice() {
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelBestKingChallengeChoose);
    PanelMgr::GetInstance().DestroyPanel(PanelName::PanelBestKingRiseChoose);
  }

  enum Outcome { NoFight, Won, Lost, Broken };

  void Report(Outcome how) {
    CloseRivalChoice();
    outcome = how;
    logic.endWar();
  }

  void TakeEnd(const Resmultsportsendwar_Pb& res) {
    const Outcome how = std::exchange(outcome, NoFight);
    if (how == NoFight) return;
    const int aim = currentLv + 1;  // the next main info may have moved him before he has settled
    const bool opensPromotion = res.is_open_up() == 1, endsPromotion = res.is_up_over() == 1;
    ++model.atkNum;
    ShowAttempts();
    if (opensPromotion && !isRise) SDKInterface::GetInstance().OnMultSportsLvUpStart(aim);
    if (opensPromotion || endsPromotion || isRise) {
      logic.getMultSports();
    } else {
      if (res.new_s_lv() != 0) model.s_lv = currentLv = res.new_s_lv();
      ShowRecord(std::max(0, res.credit() + res.up_credit()), res.rank(), res.win_num());
    }

    if (how == Broken) return Settle(res, aim);
    const auto settle = [self = Ref(*this), res, aim] {
      if (LogicPlayer::player()) GetLogic<LogicPlayer>().Stop();
      if (self) Settle(res, aim);
    };
    if (how == Won) {
      const Items spoils = ToItems(res.getitems_pb().iteminfo());
      Open<PanelBestKingWarWin>(res.credit(), res.up_credit(), spoils).clickCallback = settle;
    } else {
      Open<PanelBestKingWarFail>(res.credit(), endsPromotion ? 0 : res.up_credit()).clickCallback =
          settle;
    }
  }

  /// Tells what a fight has meant for the promotion to the tier `aim`.
  static void Settle(const Resmultsportsendwar_Pb& res, int aim) {
    if (res.is_open_up() == 1) Open<PanelBestKingOpenNewLv>();
    if (res.is_up_over() != 1) return;
    if (res.new_s_lv() != 0) {
      Open<PanelBestKingRiseSuccess>(res.new_s_lv());
      SDKInterface::GetInstance().OnMultSportsLvUpComplete(aim);
    } else {
      Open<PanelBestKingRiseFail>(res.credit(), res.up_credit());
      SDKInterface::GetInstance().OnMultSportsLvUpFailed(aim);
    }
  }

  LogicBestKing& logic = GetLogic<LogicBestKing>();
  BestKingModel& model = GetModel<BestKingModel>();
  UserModel& user = GetModel<UserModel>();
  PropWarehouseModel& bag = GetModel<PropWarehouseModel>();
  int currentLv = 0;
  bool isRise = false;         // a promotion challenge is on
  bool isOfYesterday = false;  // midnight came in a fight or its line-up
  int endTime = 0;             // of that challenge; 0 = nothing is counted down
  Outcome outcome = NoFight;   // of the fight whose report is under way
  BattleRun fight{this};

  CurrencyBox honor{this, "Honor/Count", ItemType::HonorPoint};
  List<ItemMaxPower> wrap{this, "Move/PanelMove/Items"};
  Part<Object> hint{this, "Hint"};
  Part<Object> own{this, "MySelfInfo"};
  Part<PictureWidget> emblem{this, "MySelfInfo/Icon"};
  Part<Label> lvTitle{this, "MySelfInfo/LvTitle"};
  Part<Label> winNum{this, "MySelfInfo/WinNum"};
  Part<Label> rankNum{this, "MySelfInfo/RankNum"};
  Part<Label> integralLbl{this, "MySelfInfo/IntegralNum"};
  Part<Label> powerNum{this, "MySelfInfo/PowerNum"};
  Part<Object> freeLbl{this, "MySelfInfo/Free"};
  Part<Label> freeTimes{this, "MySelfInfo/Free/Times"};
  Part<Object> costLbl{this, "MySelfInfo/Cost"};
  Part<Label> costTimes{this, "MySelfInfo/Cost/Times"};
  Part<Sprite> propIcon{this, "MySelfInfo/Cost/BtnAdd"};
  Part<Object> promotion{this, "WaringInfo"};
  Part<Label> warName{this, "WaringInfo/WarName"};
  Part<Label> endTimeLabel{this, "WaringInfo/Time"};
  Parts<Object> promotionFights{this, "WaringInfo/Item{0}", 1, kPromotionFights};
  GuideButton guideChallenge{this, BtnId::SceneBestKing_Challenge, "BtnChallenge"};
};

}  // namespace

void AddLadderScene(Screens& screens) {
  screens.Add<SceneBestKing, PanelBestKingWarWin, PanelBestKingWarFail, PanelBestKingOpenNewLv,
              PanelBestKingRiseSuccess, PanelBestKingRiseFail>();
}

}  // namespace game
